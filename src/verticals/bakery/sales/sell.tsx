import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  join,
  Loaded,
  LoadFailure,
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
import { isSold, priceOf } from '../recipes/costs';
import { bakeryCustomers, bakerySell, PAYMENTS, type Payment } from './calls';

const labelOf = (payment: Payment) => PAYMENTS.find(({ value }) => value === payment)?.label;

/** Sells over the counter: what, how many, how it was paid. */
export function RecordSaleScreen() {
  const recipes = useLoad(bakeryRecipes, undefined, {
    keep: true,
    refused: 'Could not load products',
  });
  const customers = useLoad(bakeryCustomers, undefined, { keep: true });
  const { entry, bind, form } = useDraft(
    { product: 0, quantity: '1', payment: 'cash' as Payment, customer: '' },
    { about: false },
  );
  const products = recipes.data?.recipes?.filter(isSold) ?? [];
  const typed = readWhole(entry.quantity, 0);
  const quantity = isValid(typed) ? typed : 0;
  const customer = entry.customer.trim();

  /** What is sold, and for how much, as far as the phone knows. */
  const known = (recipe_id: number, quantity: number) => {
    const product = products.find(({ id }) => id === recipe_id);
    return product && { product: product.name, amount: priceOf(product, quantity) };
  };
  const sale = quantity >= 1 && known(entry.product, quantity);
  const save = useOutbox(bakerySell, {
    form,
    title: ({ recipe_id, quantity, payment, customer }) =>
      join(`${known(recipe_id, 1)?.product} x ${quantity}`, labelOf(payment), customer),
    refused: 'Sale not recorded',
    done: (answer, sale) => {
      const shown = known(sale.recipe_id, sale.quantity);
      const sold = { ...shown, customer: sale.customer, ...answer };
      said(
        join(
          `${sold.product} x ${sale.quantity}`,
          money(sold.amount),
          shown && sold.amount !== shown.amount && `not ${money(shown.amount)}`,
          labelOf(sale.payment),
          sold.customer,
          !answer && 'saved on the phone, will sync',
        ),
      );
      // The next customer pays what a product costs now.
      if (answer) recipes.reload();
    },
  });
  return (
    <Page
      title="Record sale"
      footer={
        <>
          {sale && entry.payment === 'not_paid' && !customer ? (
            <Tip tone="warn" title="Without a name nobody knows who owes it" />
          ) : null}
          {entry.product && !sale ? <Tip tone="warn" title="Enter how many first" /> : null}
          <Button
            label={sale ? `Record the sale · ${money(sale.amount)}` : 'Select a product first'}
            {...save.button(
              sale && { recipe_id: entry.product, quantity, payment: entry.payment, customer },
            )}
          />
        </>
      }
    >
      <Loaded load={recipes}>
        {() =>
          products.length ? (
            <Choices
              label="Product"
              options={choicesOf(products, one => money(priceOf(one)))}
              {...bind('product')}
            />
          ) : (
            <Note>No products yet. Add a recipe first, then come back here to record a sale.</Note>
          )
        }
      </Loaded>
      <Field big label="Quantity" kind="count" {...bind('quantity')} />
      <Choices label="Payment" options={PAYMENTS} {...bind('payment')} />
      <Field
        label="Customer"
        kind="name"
        hint="Shop counter"
        suggest={customers.data?.customers}
        {...bind('customer')}
      />
      <LoadFailure load={customers} title="Could not load the customers to suggest" />
      {sale ? <Tip title={`${sale.product} × ${quantity}`} body={money(sale.amount)} /> : null}
    </Page>
  );
}
RecordSaleScreen.needs = [bakeryRecipes, bakeryCustomers];
