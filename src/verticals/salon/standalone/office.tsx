/*
 * Keeps the salon's records behind the scenes: formula cards per client, the service list with
 * prices and durations, and expenses. Each screen pairs a loaded list with an `EntryForm` that
 * saves to the matching call. The forms' `entry` functions add the id of the client or service to
 * the typed fields, since the form itself holds only what the user edits. The expense form needs
 * no such id and sends its fields as they are.
 */
import {
  EntryForm,
  FormCard,
  type FormProps,
  humanize,
  Loaded,
  Page,
  Picker,
  RecordList,
  Rows,
  sum,
  useChosen,
  useLoad,
  wordChoices,
} from '../../../kit';
import {
  type Service,
  salonStandaloneClients,
  salonStandaloneExpenseSave,
  salonStandaloneExpenses,
  salonStandaloneFormulaSave,
  salonStandaloneFormulas,
  salonStandaloneServiceSave,
  salonStandaloneServices,
} from './calls';
import { clientChoices } from './desk';
import { Figures, kes } from './looks';

/** What was mixed for a client, and what was mixed now. */
export function FormulaCardsScreen() {
  // The argument is an empty object because `search` is optional but the call still takes one. The
  // picker gets its options from this one list.
  const clients = useLoad(salonStandaloneClients, {});
  // Holds the id of the picked client. It drives the history request, the visibility of the form
  // and the `client_id` that is saved, so the three cannot point at different clients.
  const [client, choose] = useChosen<number>();
  // Null stands in for the arguments until a client is picked, as there is no id to ask with. The
  // history and the form are rendered under the same test, so neither appears before then.
  const cards = useLoad(salonStandaloneFormulas, client ? { client_id: client } : null);
  return (
    <Page title="Formula cards">
      <Loaded load={clients}>
        {list => (
          <Picker
            label="Select client"
            hint="Search client…"
            empty="No clients found"
            options={clientChoices(list)}
            value={client}
            onChange={choose}
          />
        )}
      </Loaded>
      {client ? (
        <>
          <Loaded load={cards} failed="Failed to load history">
            {list => (
              <Rows
                label="Formula history"
                empty="No formula history"
                rows={list.map(({ id, formula, notes, date }) => ({
                  key: id,
                  title: formula,
                  lines: [notes, date],
                }))}
              />
            )}
          </Loaded>
          <EntryForm
            id={client}
            title="Record new formula"
            fields={{
              formula: {
                label: 'Formula / mix recipe',
                kind: 'note',
                need: true,
              },
              notes: { label: 'Notes (optional)' },
            }}
            call={salonStandaloneFormulaSave}
            entry={typed => ({ client_id: client, ...typed })}
            refused="Failed to save"
            button="Save Formula"
            busyLabel="Saving…"
            done={() => ['Saved']}
          />
        </>
      ) : null}
    </Page>
  );
}

/** What the salon does: price and time. */
export function ServicesScreen() {
  // Opening a row hands its whole service to `ServiceForm`, along with the function that closes
  // it. A service without a price has nothing on the right, while one priced at 0 shows that
  // amount.
  const services = useLoad(salonStandaloneServices);
  return (
    <RecordList
      title="Services & durations"
      load={services}
      empty="No services found"
      row={({ id, name, duration_min, price }) => ({
        key: id,
        title: name,
        lines: [duration_min ? `${duration_min} min` : undefined],
        right: kes(price),
      })}
      open={(service, close) => <ServiceForm service={service} onClose={close} />}
    />
  );
}

/**
 * Edits the price and duration of one existing service; the name is not among the fields. The
 * remaining props, `onClose` among them, pass straight through to `EntryForm`. The id comes from
 * the service and not from the form, so saving needs a service that already exists.
 * `ServicesScreen` can use this constant although it is declared later, because the reference runs
 * at render, after the module has loaded.
 */
const ServiceForm = ({ service, ...form }: FormProps & { service: Service }) => (
  <EntryForm
    {...form}
    record={service}
    fields={{
      price: { label: 'Price (KES)', kind: 'amount', need: 'Enter the price', zero: true },
      duration_min: { label: 'Duration (min)', kind: 'whole', zero: false },
    }}
    call={salonStandaloneServiceSave}
    entry={typed => ({ id: service.id, ...typed })}
    button="Save"
    refused="Failed to save"
    done={() => ['Saved']}
  />
);

/**
 * The form starts on 'supplies', so that word has to stay in this list or the start value would
 * match no option.
 */
const CATEGORIES = wordChoices(['supplies', 'rent', 'utilities', 'marketing', 'staff', 'other']);

/** What the salon has spent in the last 30 days. */
export function ExpensesScreen() {
  // The 30 here and the "Total (30d)" label below must change together. The total is summed from
  // the loaded rows, so it agrees with the count beside it. A row without an amount shows as 0
  // rather than blank, and one without a category is titled "Expense".
  const expenses = useLoad(salonStandaloneExpenses, { days: 30 });
  return (
    <RecordList
      title="Expenses"
      above={
        <FormCard>
          <EntryForm
            title="Record expense"
            fields={{
              category: { label: 'Category', options: CATEGORIES, start: 'supplies', stays: true },
              amount: { label: 'Amount (KES)', kind: 'amount', need: true },
              description: { label: 'Description (optional)' },
            }}
            call={salonStandaloneExpenseSave}
            button="Record Expense"
            refused="Failed to save"
            done={() => ['Saved']}
          />
        </FormCard>
      }
      load={expenses}
      head={list => (
        <Figures
          stats={[
            { label: 'Total (30d)', value: kes(sum(list, expense => expense.amount)) },
            { label: 'Count', value: list.length },
          ]}
        />
      )}
      section={() => 'Recent expenses'}
      empty="No expenses"
      row={expense => ({
        key: expense.id,
        title: humanize(expense.category || 'Expense'),
        lines: [expense.description, expense.date],
        right: kes(expense.amount ?? 0),
        rightTone: 'bad',
      })}
    />
  );
}
