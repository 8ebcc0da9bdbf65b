/*
 * Records sales in two ways through the same waterSell call. The counter sale names a customer or
 * a walk-in, may go on account, and returns to the previous screen once saved. The refill is for
 * walk-ins, is marked paid at once, and stays open for the next one. Each screen builds its entry
 * during rendering, leaves it falsy until it is complete, and hands it to the save button. The
 * amount reported afterwards comes from the server's answer.
 */
import {
  Button,
  Choices,
  choicesOf,
  colors,
  Field,
  formatAmount,
  isValid,
  join,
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
  useFields,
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

/**
 * A choice of its own, so that "Walk-in" can be told from no choice at all. It must not match a
 * real customer id, and it is turned into undefined before the sale is sent.
 */
const WALK_IN = 0;
/**
 * A title and an explanation, given to the save button in place of a sale when nobody is there to
 * owe the money.
 */
const NO_BUYER = ['On account', 'Choose the customer who will pay for it.'] as const;

const saleText = (product: Product | undefined, quantity: number, amount?: number) =>
  join(`${product?.name} x ${quantity}`, amount === undefined ? undefined : money(amount));

/** A sale over the counter: to whoever walks in, or to a customer, who may pay later. */
export function SellScreen({ back }: ScreenProps) {
  const customers = useLoad(waterCustomers, undefined, { keep: true });
  const products = useLoad(waterProducts, undefined, { keep: true });
  const { fields, typed, isReadable, form } = useFields({
    customer_id: {
      label: 'Customer',
      options: [{ value: WALK_IN, label: 'Walk-in' }, ...choicesOf(customers.data)],
      start: WALK_IN,
      about: false,
    },
    product_id: {
      label: 'Product',
      options: choicesOf(products.data, ({ price }) =>
        price === undefined ? undefined : formatAmount(price),
      ),
    },
    quantity: { label: 'Quantity', kind: 'count', start: '1', hint: '1' },
    payment: {
      label: 'Payment',
      options: [{ value: 'paid', label: 'Paid', fill: tw.green600 }, ON_ACCOUNT],
      start: 'paid',
    },
  });
  const { customer_id, product_id, quantity, payment } = typed;
  const on_account = payment === 'account';
  const save = useSave(waterSell, {
    form,
    // Works from the sale that was sent, not from what the fields hold by now. A walk-in sale has
    // no customer_id, so no buyer is found and the message starts with the product.
    done: ({ amount }, sold) => {
      const buyer = customers.data?.find(({ id }) => id === sold.customer_id);
      const product = products.data?.find(({ id }) => id === sold.product_id);
      const how = sold.on_account ? 'On account' : 'Paid';
      said('Sale recorded', join(buyer?.name, saleText(product, sold.quantity, amount), how));
      back();
    },
  });
  // The customer is compared with undefined because WALK_IN is 0 and would fail a plain truth
  // test; the product and quantity do use one, so a quantity of 0 blocks the sale. Walk-in,
  // product 4, quantity 2, paid becomes customer_id undefined, product_id 4, quantity 2,
  // on_account false.
  const sale = isReadable &&
    customer_id !== undefined &&
    product_id &&
    quantity && {
      customer_id: customer_id || undefined,
      product_id,
      quantity,
      on_account,
    };

  // The check for a buyer comes before the sale itself, since a walk-in sale on account is
  // otherwise complete and would be sent with no customer to bill.
  return (
    <Page
      title="Record sale"
      line="Customer, product, quantity."
      footer={
        <Button
          label="Record sale"
          {...save.button(on_account && !customer_id ? NO_BUYER : sale)}
        />
      }
    >
      <LoadFailure load={customers} title="Could not load customers" />
      <LoadFailure load={products} title="Could not load products" />
      {fields}
    </Page>
  );
}

/** Fills what a walk-in brings, one after the other. */
export function RefillScreen() {
  const products = useLoad(waterProducts, undefined, { keep: true });
  // Product 0 stands for nothing chosen yet. The quantity is kept as typed text and turned into a
  // number below.
  const { entry, bind, form } = useDraft(
    {
      product: 0,
      quantity: '1',
      container: 'own' as 'own' | 'station',
      method: 'cash' as PaymentMethod,
    },
    { about: false },
  );
  // A product without the is_delivery field counts as a counter product and is offered too.
  const refills = products.data?.filter(product => !product.is_delivery);
  // Searched among the refills rather than all products, so an id that belongs to a delivery
  // product yields nothing.
  const product = refills?.find(({ id }) => id === entry.product);
  const quantity = readWhole(entry.quantity);
  // Needs a known product and a valid quantity above 0; '3' passes, '0' does not. The "as const"
  // keeps 'paid' a literal type, which SaleEntry asks for, where a plain string would be refused.
  const refill = product &&
    isValid(quantity) &&
    quantity > 0 && {
      product_id: product.id,
      quantity,
      payment_status: 'paid' as const,
      payment_method: entry.method,
      container_source: entry.container,
    };
  // An estimate for the button and the quantity note: a price of 50 and a quantity of 3 show 150.
  // It is empty while the refill is incomplete or the product has no price, and it is not sent
  // with the sale.
  const amount = refill && product.price ? money(product.price * refill.quantity) : '';
  const save = useSave(waterSell, {
    form,
    // This quantity is the one that was sent and hides the outer one, which follows the field.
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
          label={refill ? join('Record refill', amount) : 'Select a product'}
          {...save.button(refill)}
        />
      }
    >
      <Loaded load={products} failed="Could not load products">
        {() =>
          refills?.length ? (
            <Choices
              label="Product"
              options={choicesOf(refills, ({ price }) =>
                price === undefined ? undefined : money(price),
              )}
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
    </Page>
  );
}
