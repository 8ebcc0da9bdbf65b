import {
  Button,
  Choices,
  choicesOf,
  colors,
  Field,
  formatAmount,
  formatTime,
  isValid,
  join,
  type Load,
  Loaded,
  LoadFailure,
  money,
  Note,
  Page,
  Picker,
  Rows,
  readOpen,
  readWhole,
  type ScreenProps,
  said,
  sum,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { METHODS, methodOf, PAYMENTS } from '../looks';
import {
  type PaymentMethod,
  type Sold,
  waterCustomers,
  waterPrepaid,
  waterProducts,
  waterSell,
  waterSold,
} from './calls';

const WALK_IN = 0;

/** Shows whether a sale is in the books, when its answer got lost. */
function SoldToday({ load }: { load: Load<Sold[]> }) {
  return (
    <Loaded load={load}>
      {list => (
        <Rows
          label="Sold today"
          empty="Nothing yet"
          rows={list.slice(0, 5).map(sale => ({
            key: sale.id,
            title: `${sale.product_name} x ${sale.quantity}`,
            lines: [join(formatTime(sale.sold_at), sale.customer_name, methodOf(sale.method))],
            right: money(sale.amount),
          }))}
        />
      )}
    </Loaded>
  );
}

/** A sale over the counter: to whoever walks in, or to a customer, who may pay later. */
export function WaterSellScreen({ back }: ScreenProps) {
  const sold = useLoad(waterSold);
  const customers = useLoad(waterCustomers, undefined, { keep: true });
  const products = useLoad(waterProducts, undefined, { keep: true });
  const { entry, bind, clear } = useDraft(
    {
      customer: WALK_IN as number | undefined,
      product: 0,
      quantity: '1',
      payment: 'cash' as PaymentMethod | 'account',
    },
    { about: 'customer' },
  );
  const { customer, payment } = entry;
  const packages = useLoad(waterPrepaid, customer ? undefined : null);
  const product = products.data?.find(({ id }) => id === entry.product);
  const quantity = readWhole(entry.quantity);
  const count = isValid(quantity) ? quantity : 0;
  const left = sum(
    packages.data?.filter(one => one.customer_id === customer && one.product_id === product?.id),
    one => one.remaining,
  );
  const prepaid = Math.min(left, count);
  // What a package pays for is paid already.
  const hasPrice = !customer || packages.data !== undefined;
  const onAccount = payment === 'account';

  const save = useSave(waterSell, {
    done: ({ amount }) => {
      said('Sale recorded', join(`${product?.name} x ${count}`, money(amount), methodOf(payment)));
      clear();
      back();
      // Whoever lands here stays here.
      readOpen();
    },
  });
  const sale = product &&
    hasPrice &&
    count > 0 &&
    customer !== undefined &&
    (customer || !onAccount) && {
      customer_id: customer || undefined,
      product_id: product.id,
      quantity: count,
      on_account: onAccount,
      ...(payment !== 'account' && { payment_method: payment }),
    };

  return (
    <Page
      title="Record sale"
      line="Customer, product, quantity."
      footer={<Button label="Record sale" {...save.button(sale)} />}
    >
      <LoadFailure load={customers} title="Could not load customers" />
      <Picker
        label="Customer"
        options={[
          { value: WALK_IN, label: 'Walk-in' },
          ...choicesOf(customers.data, ({ phone }) => phone),
        ]}
        {...bind('customer')}
      />
      <Loaded load={products} failed="Could not load products">
        {list => (
          <Choices
            label="Product"
            options={choicesOf(list, ({ price }) =>
              price === undefined ? undefined : formatAmount(price),
            )}
            {...bind('product')}
          />
        )}
      </Loaded>
      <Field
        label="Quantity"
        kind="count"
        hint="1"
        note={
          product && hasPrice
            ? join(
                prepaid > 0 && `${prepaid} from the prepaid package`,
                money((product.price ?? 0) * (count - prepaid)),
              )
            : undefined
        }
        {...bind('quantity')}
      />
      <LoadFailure load={packages} title="Could not load prepaid packages" />
      <Choices label="Payment" options={PAYMENTS} {...bind('payment')} />
      {onAccount && !customer ? <Note>Choose the customer who will pay for it.</Note> : null}
      <SoldToday load={sold} />
    </Page>
  );
}

/** Fills what a walk-in brings, one after the other. */
export function WaterRefillScreen() {
  const sold = useLoad(waterSold);
  const products = useLoad(waterProducts, undefined, { keep: true });
  const { entry, bind, clear } = useDraft(
    {
      product: 0,
      quantity: '1',
      container: 'own' as 'own' | 'station',
      method: 'cash' as PaymentMethod,
    },
    { about: false },
  );
  const refills = products.data?.filter(product => !product.is_delivery);
  const product = refills?.find(({ id }) => id === entry.product);
  const quantity = readWhole(entry.quantity);
  const refill = product &&
    isValid(quantity) &&
    quantity > 0 && {
      product_id: product.id,
      quantity,
      payment_status: 'paid' as const,
      payment_method: entry.method,
      container_source: entry.container,
    };
  const amount = refill ? money((product.price ?? 0) * refill.quantity) : '';
  const save = useSave(waterSell, {
    done: ({ amount }, { quantity, payment_method }) => {
      said(
        'Refill recorded',
        join(`${product?.name} x ${quantity}`, money(amount), methodOf(payment_method)),
      );
      clear();
      readOpen();
    },
  });

  return (
    <Page
      title="Record refill"
      line="Walk-in customer, one tap."
      footer={
        <Button
          label={refill ? `Record refill · ${amount}` : 'Select a product'}
          {...save.button(refill)}
        />
      }
    >
      <Loaded load={products} failed="Could not load products">
        {() =>
          refills?.length ? (
            <Choices
              label="Product"
              options={choicesOf(refills, ({ price }) => money(price))}
              {...bind('product')}
            />
          ) : (
            <Note>No products yet. Add a product first.</Note>
          )
        }
      </Loaded>
      <Field label="Quantity" kind="count" hint="1" note={amount} {...bind('quantity')} />
      <Choices
        label="Container"
        options={[
          { value: 'own', label: 'Own container', fill: tw.green600 },
          { value: 'station', label: 'Station container', fill: colors.ink },
        ]}
        {...bind('container')}
      />
      <Choices label="Payment" options={METHODS} {...bind('method')} />
      <SoldToday load={sold} />
    </Page>
  );
}
