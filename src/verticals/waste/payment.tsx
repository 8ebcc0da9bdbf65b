/*
 * Picks a household and records what it pays. The chosen id leads: it finds the household in the
 * loaded list, which gives the starting amount and the balance, and it tells the form whose entry
 * it holds. With an id but no list a payment can still be sent, only without balance and name.
 */
import {
  choicesOf,
  EntryForm,
  join,
  LoadFailure,
  money,
  Overpaid,
  Page,
  Picker,
  Tip,
  useChosen,
  useLoad,
} from '../../kit';
import { METHODS, wasteHouseholds, wastePayment } from './calls';

/** Takes a household's fee. Several may have one name, so each is shown with its zone and gate. */
export function RecordPaymentScreen({ household_id }: { household_id?: number }) {
  const loaded = useLoad(wasteHouseholds);
  const [chosen, choose] = useChosen(household_id);
  const { households = [] } = loaded.data ?? {};
  const household = households.find(({ id }) => id === chosen);
  // With no household found, `balance` stays undefined and hides the Overpaid note, while a
  // balance of 0 keeps it. A fee of 0 leaves the amount blank, and 450.5 starts it at 450, as the
  // field takes whole numbers.
  const { balance, fee = 0 } = household ?? {};
  const options = choicesOf(households, ({ zone, gate_ref, balance = 0 }) =>
    join(zone, gate_ref, balance > 0 && `Owes ${money(balance)}`),
  );
  return (
    <Page title="Record Payment">
      <LoadFailure load={loaded} />
      <Picker
        label="Household"
        hint="Search household..."
        // Whoever it was opened for can pay without the list.
        options={
          chosen && !household ? [{ value: chosen, label: 'Household' }, ...options] : options
        }
        value={chosen}
        onChange={choose}
      />
      {balance && balance > 0 ? <Tip tone="bad" title={`Owes: ${money(balance)}`} /> : null}
      {chosen ? (
        <EntryForm
          id={chosen}
          fields={{
            amount: {
              label: 'Amount (KSh) *',
              kind: 'whole',
              start: Math.floor(fee) || '',
              need: 'Enter the amount',
              zero: true,
              big: true,
            },
            method: { label: 'Method', options: METHODS, start: 'mpesa', stays: true },
            reference: { label: 'M-Pesa code', kind: 'reference', when: { method: 'mpesa' } },
            period_covered: { label: 'Period covered (e.g. Aug 2026)' },
          }}
          call={wastePayment}
          entry={({ reference = '', ...typed }) => ({ household_id: chosen, ...typed, reference })}
          button="Record Payment"
          done={({ household_balance: left }, { amount }) => {
            // Clearing the choice takes the form away, ready for the next household. The lines
            // below can still name the one that paid, because `household` is a constant of the
            // render this function belongs to.
            choose(undefined);
            return [
              `Payment recorded!${left === undefined ? '' : ` Balance: ${money(left)}`}`,
              join(money(amount), household?.name, household?.zone, household?.gate_ref),
            ];
          }}
        >
          {({ amount }) =>
            balance === undefined ? null : <Overpaid amount={amount} owed={balance} />
          }
        </EntryForm>
      ) : null}
    </Page>
  );
}
