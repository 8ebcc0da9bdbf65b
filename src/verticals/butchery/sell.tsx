/*
 * Records one sale at the counter. The cut sits in a draft of its own and the weight, payment and
 * customer in the form fields; both are handed to the outbox, which sends the sale. The price on
 * the button comes from the loaded cuts, and the message after saving compares it with the amount
 * the server answers. The cuts are then loaded again for the next sale.
 */
import { useOutbox } from '../../core/offline/useOutbox';
import {
  Button,
  Choices,
  cents,
  choicesOf,
  join,
  Loaded,
  labelOf,
  money,
  Note,
  Page,
  said,
  useDraft,
  useFields,
  useLoad,
} from '../../kit';
import {
  butcheryCustomers,
  butcheryCuts,
  butcherySaleRecord,
  PAYMENTS,
  type SaleEntry,
} from './calls';
import { customerChoices } from './looks';

/** Sells over the counter: which cut, how much, how it was paid. */
export function RecordSaleScreen() {
  const loadedCuts = useLoad(butcheryCuts, undefined, { keep: true });
  const loadedCustomers = useLoad(butcheryCustomers, undefined, { keep: true });
  // A cut that is no longer sold stays in the answer but cannot be picked here. Until the answer
  // is there, the list is empty.
  const cuts = (loadedCuts.data?.cuts ?? []).filter(({ active }) => active);
  const customers = loadedCustomers.data?.customers ?? [];
  // No cut is chosen at the start: 0 stands for none, and the button waits until the id matches a
  // cut in the list.
  const chosen = useDraft({ cut_id: 0 }, { about: false });
  const { cut_id } = chosen.entry;
  const { fields, typed, missing, isReadable, form } = useFields({
    weight_kg: {
      label: 'Weight',
      kind: 'quantity',
      after: 'kg',
      big: true,
      need: 'Weigh it',
      about: false,
    },
    payment: { label: 'Payment', options: PAYMENTS, start: 'cash' },
    customer_id: {
      label: 'Customer',
      options: customerChoices(customers),
      when: { payment: 'credit' },
    },
  });
  const cutOf = (id?: number) => cuts.find(cut => cut.id === id);
  /** How it was paid, and who owes it. */
  const paidBy = ({ payment, customer_id }: SaleEntry) =>
    join(labelOf(PAYMENTS, payment), customers.find(({ id }) => id === customer_id)?.name);
  // At 650 a kilo, 1.5 kg comes to 975. An unknown cut or a missing weight gives 0 instead of NaN.
  const priceOf = (id?: number, weight = 0) => cents((cutOf(id)?.price_per_kg ?? 0) * weight);
  const save = useOutbox(butcherySaleRecord, {
    form: [chosen.form, form],
    title: sale => join(cutOf(sale.cut_id)?.name, `${sale.weight_kg}kg`, paidBy(sale)),
    refused: 'Sale not recorded',
    // Without an answer there is no amount to report, so neither the message nor the reload
    // follows.
    done: (answer, sale) => {
      if (!answer) return;
      // Worked out before the reload, from the prices the seller saw. If the list gave 975 and the
      // server answers 900, the message shows 900 and adds "not" 975; without an amount in the
      // answer, the two are equal.
      const asked = priceOf(sale.cut_id, sale.weight_kg);
      const { amount = asked } = answer;
      said(
        join(
          `${sale.weight_kg}kg ${cutOf(sale.cut_id)?.name}`,
          money(amount),
          amount !== asked && `not ${money(asked)}`,
          paidBy(sale),
        ),
      );
      // The next customer pays what the list says now.
      loadedCuts.reload();
    },
  });

  const { customer_id, ...sale } = typed;
  const isCredit = sale.payment === 'credit';
  // The id must belong to a loaded customer; one that is not in the list does not count as a
  // buyer.
  const buyer = customers.some(({ id }) => id === customer_id);
  // Only a credit sale needs a buyer. The result may be the cut itself and not true, so use it
  // only as a yes or no.
  const isReady = isReadable && !missing && cutOf(cut_id) && (!isCredit || buyer);
  return (
    <Page
      title="Record Sale"
      footer={
        <Button
          label={
            isReady ? `Record sale · ${money(priceOf(cut_id, sale.weight_kg))}` : 'Record sale'
          }
          {...save.button(isReady && { cut_id, ...sale, customer_id })}
        />
      }
    >
      <Loaded load={loadedCuts}>
        {() =>
          cuts.length ? (
            <>
              <Choices
                label="Cut"
                options={choicesOf(cuts, cut =>
                  join(`${money(cut.price_per_kg)}/kg`, cut.animal_type),
                )}
                {...chosen.bind('cut_id')}
              />
              {fields}
            </>
          ) : (
            <Note>No cuts yet. Add them under Cuts & Prices.</Note>
          )
        }
      </Loaded>
      {isCredit ? (
        <Loaded load={loadedCustomers}>
          {() =>
            customers.length ? null : (
              <Note>Nobody buys on credit yet. Add them under Credit Customers.</Note>
            )
          }
        </Loaded>
      ) : null}
    </Page>
  );
}
// The same two calls that are loaded with keep above: the cuts give the price, the customers the
// buyer on credit.
RecordSaleScreen.needs = [butcheryCuts, butcheryCustomers];
