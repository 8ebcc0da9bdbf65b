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
import { bakeryPriceList } from '../recipes/calls';
import { amountFor, listPrice } from '../recipes/costs';
import { bakeryCustomers, bakerySell, PAYMENTS, type Payment } from './calls';

/** Sells over the counter: what, how many, how it was paid. */
export function RecordSale() {
  const list = useLoad(bakeryPriceList, undefined, {
    keep: true,
    refused: 'Could not load products',
  });
  const customers = useLoad(bakeryCustomers, undefined, { keep: true });
  const { entry, bind, clear } = useDraft(
    { product: 0, quantity: '1', payment: 'cash' as Payment, customer: '' },
    { about: false },
  );
  const products = list.data?.products ?? [];
  const product = products.find(({ id }) => id === entry.product);
  const typed = readWhole(entry.quantity, 0);
  const quantity = isValid(typed) ? typed : 0;
  const isReady = product && quantity >= 1;

  const regulars = customers.data?.customers ?? [];
  const regular = (typed: string) =>
    regulars.find(({ name }) => name.toLowerCase() === typed.toLowerCase());
  const customer = entry.customer.trim();
  const buyer = regular(customer);

  /** What is sold, and for how much, as far as the phone knows. */
  const known = (recipe_id: number, count: number, customer: string) => {
    const one = products.find(({ id }) => id === recipe_id);
    return {
      product: one?.name,
      amount: one ? amountFor(one, count, regular(customer)?.is_wholesale) : 0,
    };
  };
  const { amount } = known(entry.product, quantity, customer);
  const save = useOutbox(bakerySell, {
    title: sale => `${known(sale.recipe_id, 1, '').product} x ${sale.quantity}`,
    refused: 'Sale not recorded',
    done: (answer, sale) => {
      clear();
      const shown = known(sale.recipe_id, sale.quantity, sale.customer);
      const sold = answer ?? { ...shown, customer: sale.customer };
      said(
        join(
          `${sold.product} x ${sale.quantity}`,
          money(sold.amount),
          sold.amount !== shown.amount && 'the price has changed',
          PAYMENTS.find(({ value }) => value === sale.payment)?.label,
          sold.customer,
          !answer && 'saved on the phone, will sync',
        ),
      );
      // The next customer pays what the list says now.
      if (answer) list.reload();
    },
  });
  return (
    <Page
      title="Record sale"
      footer={
        <>
          {isReady && entry.payment === 'not_paid' && !customer ? (
            <Tip tone="warn" title="Without a name nobody knows who owes it" />
          ) : null}
          <Button
            label={isReady ? `Record the sale · ${money(amount)}` : 'Select a product first'}
            {...save.button(
              isReady && { recipe_id: product.id, quantity, payment: entry.payment, customer },
            )}
          />
        </>
      }
    >
      <Loaded load={list}>
        {() =>
          products.length ? (
            <Choices
              label="Product"
              options={choicesOf(products, one => money(listPrice(one, buyer?.is_wholesale)))}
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
        note={buyer?.is_wholesale ? 'Pays the wholesale price' : undefined}
        suggest={regulars}
        {...bind('customer')}
      />
      <LoadFailure load={customers} title="Could not load the customers to suggest" />
      {isReady ? <Tip title={`${product.name} × ${quantity}`} body={money(amount)} /> : null}
    </Page>
  );
}
RecordSale.needs = [bakeryPriceList, bakeryCustomers];
