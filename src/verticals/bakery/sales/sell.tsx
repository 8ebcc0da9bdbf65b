/*
 * Takes a sale at the counter, prices it from the recipe list on the phone and hands it to the
 * outbox. The draft becomes a `sale` once a known product and a quantity of at least 1 are there,
 * and that decides what the button says and whether it has anything to send. The closing message
 * prefers the server's figures and falls back to the phone's when no answer came.
 */
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  asksWho,
  Button,
  Choices,
  cents,
  choicesOf,
  Field,
  isValid,
  join,
  Loaded,
  LoadFailure,
  labelOf,
  money,
  Note,
  Page,
  readWhole,
  said,
  Tip,
  useDraft,
  useLoad,
} from '../../../kit';
import { bakeryRecipes } from '../recipes/calls';
import { priceOf } from '../recipes/costs';
import { bakeryCustomers, bakerySell, PAYMENTS, type Payment } from './calls';

/** Sells over the counter: what, how many, how it was paid. */
export function RecordSaleScreen() {
  const recipes = useLoad(bakeryRecipes, undefined, {
    keep: true,
    refused: 'Could not load products',
  });
  // Selling does not wait for this list. Without it there are no names to suggest or compare with,
  // and the failure is shown at the bottom of the page.
  const customers = useLoad(bakeryCustomers, undefined, { keep: true });
  // Product 0 means none is picked yet, which the button's label relies on. With one piece and
  // cash filled in, picking a product is enough for a complete sale.
  const { entry, bind, form } = useDraft(
    { product: 0, quantity: '1', payment: 'cash' as Payment, customer: '' },
    { about: false },
  );
  const products = recipes.data?.recipes ?? [];
  const typed = readWhole(entry.quantity, 0);
  // An unreadable quantity becomes 0 and so fails the test for at least 1 below.
  const quantity = isValid(typed) ? typed : 0;
  const customer = entry.customer.trim();

  /** What is sold, and for how much, as far as the phone knows. */
  const known = (recipe_id: number, quantity: number) => {
    const product = products.find(({ id }) => id === recipe_id);
    // Undefined where the product is not in the loaded list. At a price of 85.5, three pieces make
    // 256.5.
    return product && { product: product.name, amount: cents(priceOf(product) * quantity) };
  };
  const sale = quantity >= 1 && known(entry.product, quantity);
  const save = useOutbox(bakerySell, {
    form,
    // Works from the sale it is given, not from the draft, which may have moved on. The 1 is a
    // filler, as just the name is used.
    title: ({ recipe_id, quantity, payment, customer }) =>
      join(`${known(recipe_id, 1)?.product} x ${quantity}`, labelOf(PAYMENTS, payment), customer),
    refused: 'Sale not recorded',
    done: (answer, sale) => {
      const shown = known(sale.recipe_id, sale.quantity);
      // The order matters: the answer comes last and overrides the phone's name and amount. If the
      // phone had 256.5 and the answer says 270, the message gives 270 and adds "not 256.5".
      // Spreading a missing answer changes nothing.
      const sold = { ...shown, customer: sale.customer, ...answer };
      said(
        join(
          `${sold.product} x ${sale.quantity}`,
          money(sold.amount),
          shown && sold.amount !== shown.amount && `not ${money(shown.amount)}`,
          labelOf(PAYMENTS, sale.payment),
          sold.customer,
          !answer && 'saved on the phone, will sync',
        ),
      );
      // The next customer pays what a product costs now, and whoever is new is known.
      if (answer) recipes.reload();
      if (answer && sale.customer) customers.reload();
    },
  });
  const button = save.button(
    sale && { recipe_id: entry.product, quantity, payment: entry.payment, customer },
  );
  /** On credit, a first name may be that of somebody known. Here they are known by the name alone. */
  const isOpen = async () =>
    entry.payment === 'not_paid' &&
    asksWho(
      { name: customer, phone: '' },
      customers.data?.customers?.map(({ name }) => ({ name })),
    );
  // The button's own `onPress` must stay after the spread, or it would be replaced and the
  // question about the name skipped. When `isOpen` comes back true the press ends there and
  // nothing is sent. Other ways to pay go straight on.
  return (
    <Page
      title="Record sale"
      footer={
        <>
          {sale && entry.payment === 'not_paid' && !customer ? (
            <Tip tone="warn" title="Without a name nobody knows who owes it" />
          ) : null}
          <Button
            label={
              sale
                ? `Record the sale · ${money(sale.amount)}`
                : entry.product
                  ? 'Enter how many first'
                  : 'Select a product first'
            }
            {...button}
            onPress={async () => (await isOpen()) || button.onPress()}
          />
        </>
      }
    >
      <Loaded load={recipes}>
        {() =>
          products.length ? (
            <Choices
              label="Product"
              options={choicesOf(products, one => money(cents(priceOf(one))))}
              {...bind('product')}
            />
          ) : (
            <Note>No products yet. Add a recipe first, then come back here to record a sale.</Note>
          )
        }
      </Loaded>
      <Field big label="Quantity" kind="count" {...bind('quantity')} />
      {sale ? <Tip title={`${sale.product} × ${quantity}`} body={money(sale.amount)} /> : null}
      <Choices label="Payment" options={PAYMENTS} {...bind('payment')} />
      <Field
        label="Customer"
        kind="name"
        hint="Shop counter"
        suggest={customers.data?.customers}
        {...bind('customer')}
      />
      <LoadFailure load={customers} title="Could not load the customers to suggest" />
    </Page>
  );
}
RecordSaleScreen.needs = [bakeryRecipes, bakeryCustomers];
