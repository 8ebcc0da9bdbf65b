import {
  choicesOf,
  EntryForm,
  join,
  Loaded,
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
export function RecordPayment({ household_id }: { household_id?: number }) {
  const loaded = useLoad(wasteHouseholds);
  const [chosen, choose] = useChosen(household_id);
  return (
    <Page title="Record Payment">
      <Loaded load={loaded}>
        {({ households = [] }) => {
          const household = households.find(({ id }) => id === chosen);
          return (
            <>
              <Picker
                label="Household"
                hint="Search household..."
                options={choicesOf(households, ({ zone, gate_ref, balance }) =>
                  join(zone, gate_ref, balance > 0 && `Owes ${money(balance)}`),
                )}
                value={chosen}
                onChange={choose}
              />
              {household ? (
                <>
                  {household.balance > 0 ? (
                    <Tip tone="bad" title={`Owes: ${money(household.balance)}`} />
                  ) : null}
                  <EntryForm
                    id={household.id}
                    fields={{
                      amount: {
                        label: 'Amount (KSh) *',
                        kind: 'whole',
                        start: household.fee || '',
                        need: 'Enter the amount',
                        big: true,
                      },
                      method: { label: 'Method', options: METHODS, start: 'mpesa', stays: true },
                      reference: {
                        label: 'M-Pesa code',
                        kind: 'capitals',
                        when: { method: 'mpesa' },
                      },
                      period_covered: { label: 'Period covered (e.g. Aug 2026)' },
                    }}
                    call={wastePayment}
                    entry={({ reference = '', ...typed }) => ({
                      household_id: household.id,
                      ...typed,
                      reference,
                    })}
                    button="Record Payment"
                    done={({ household_balance }, { amount }) => {
                      choose(undefined);
                      return [
                        `Payment recorded! Balance: ${money(household_balance)}`,
                        join(money(amount), household.name, household.zone, household.gate_ref),
                      ];
                    }}
                  >
                    {({ amount }) => <Overpaid amount={amount} owed={household.balance} />}
                  </EntryForm>
                </>
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
