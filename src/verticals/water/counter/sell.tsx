import {
  Button,
  Choices,
  type ChoicesProps,
  choicesOf,
  colors,
  Field,
  formatAmount,
  isValid,
  join,
  type Load,
  Loaded,
  LoadFailure,
  labelOf,
  money,
  Note,
  Page,
  readWhole,
  type ScreenProps,
  said,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { METHODS, ON_ACCOUNT } from '../looks';
import {
  type PaymentMethod,
  type Product,
  waterCustomers,
  waterProducts,
  waterSell,
} from './calls';

const WALK_IN = 0;

const saleText = (product: Product | undefined, quantity: number, amount?: number) =>
  join(`${product?.name} x ${quantity}`, amount === undefined ? undefined : money(amount));

interface ProductsProps extends Omit<ChoicesProps<number>, 'label' | 'options'> {
  load: Load<Product[]>;
  offered?: Product[];
  price: (price: number) => string;
}

const Products = ({ load, offered = load.data, price: write, ...field }: ProductsProps) => (
  <Loaded load={load} failed="Could not load products">
    {() =>
      offered?.length ? (
        <Choices
          label="Product"
          options={choicesOf(offered, ({ price }) =>
            price === undefined ? undefined : write(price),
          )}
          {...field}
        />
      ) : (
        <Note>No products yet. Add a product first.</Note>
      )
    }
  </Loaded>
);

/** A sale over the counter: to whoever walks in, or to a customer, who may pay later. */
export function SellScreen({ back }: ScreenProps) {
  const customers = useLoad(waterCustomers, undefined, { keep: true });
  const products = useLoad(waterProducts, undefined, { keep: true });
  const { entry, bind, form } = useDraft(
    { customer: WALK_IN, product: 0, quantity: '1', payment: 'paid' as 'paid' | 'account' },
    { about: false },
  );
  const { customer } = entry;
  const product = products.data?.find(({ id }) => id === entry.product);
  const quantity = readWhole(entry.quantity);
  const on_account = entry.payment === 'account';

  const save = useSave(waterSell, {
    form,
    done: ({ amount }, { customer_id, quantity, on_account }) => {
      const buyer = customers.data?.find(({ id }) => id === customer_id);
      const how = on_account ? 'On account' : 'Paid';
      said('Sale recorded', join(buyer?.name, saleText(product, quantity, amount), how));
      back();
    },
  });
  const sale = product &&
    isValid(quantity) &&
    quantity > 0 &&
    (customer || !on_account) && {
      customer_id: customer || undefined,
      product_id: product.id,
      quantity,
      on_account,
    };

  return (
    <Page
      title="Record sale"
      line="Customer, product, quantity."
      footer={<Button label="Record sale" {...save.button(sale)} />}
    >
      <LoadFailure load={customers} title="Could not load customers" />
      <Choices
        label="Customer"
        options={[{ value: WALK_IN, label: 'Walk-in' }, ...choicesOf(customers.data)]}
        {...bind('customer')}
      />
      <Products load={products} price={formatAmount} {...bind('product')} />
      <Field label="Quantity" kind="count" hint="1" {...bind('quantity')} />
      <Choices
        label="Payment"
        options={[{ value: 'paid', label: 'Paid', fill: tw.green600 }, ON_ACCOUNT]}
        {...bind('payment')}
      />
      {on_account && !customer ? <Note>Choose the customer who will pay for it.</Note> : null}
    </Page>
  );
}

/** Fills what a walk-in brings, one after the other. */
export function RefillScreen() {
  const products = useLoad(waterProducts, undefined, { keep: true });
  const { entry, bind, form } = useDraft(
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
    form,
    done: ({ amount }, { quantity, payment_method }) => {
      const how = labelOf(METHODS, payment_method);
      said('Refill recorded', join(saleText(product, quantity, amount), how));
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
      <Products load={products} offered={refills} price={money} {...bind('product')} />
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
    </Page>
  );
}
