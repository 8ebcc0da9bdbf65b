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
  money,
  Note,
  Page,
  Picker,
  readWhole,
  type ScreenProps,
  said,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { METHODS, methodOf, PAYMENTS } from '../looks';
import {
  type PaymentMethod,
  type Product,
  waterCustomers,
  waterProducts,
  waterSell,
} from './calls';

const WALK_IN = 0;

const saleText = (
  product: Product | undefined,
  quantity: number,
  amount?: number,
  method?: PaymentMethod,
) =>
  join(
    `${product?.name} x ${quantity}`,
    amount === undefined ? undefined : money(amount),
    methodOf(method),
  );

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
    {
      customer: WALK_IN as number | undefined,
      product: 0,
      quantity: '1',
      payment: 'cash' as PaymentMethod | 'account',
    },
    { about: false },
  );
  const { customer, payment } = entry;
  const product = products.data?.find(({ id }) => id === entry.product);
  const quantity = readWhole(entry.quantity);
  const onAccount = payment === 'account';

  const save = useSave(waterSell, {
    form,
    done: ({ amount }, { customer_id, quantity, payment_method }) => {
      const buyer = customers.data?.find(({ id }) => id === customer_id);
      said('Sale recorded', join(buyer?.name, saleText(product, quantity, amount, payment_method)));
      back();
    },
  });
  const sale = product &&
    isValid(quantity) &&
    quantity > 0 &&
    customer !== undefined &&
    (customer || !onAccount) && {
      customer_id: customer || undefined,
      product_id: product.id,
      quantity,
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
      <Products load={products} price={formatAmount} {...bind('product')} />
      <Field label="Quantity" kind="count" hint="1" {...bind('quantity')} />
      <Choices label="Payment" options={PAYMENTS} {...bind('payment')} />
      {onAccount && !customer ? <Note>Choose the customer who will pay for it.</Note> : null}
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
      said('Refill recorded', saleText(product, quantity, amount, payment_method));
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
