import {
  Button,
  Choices,
  Field,
  FormButtons,
  type FormProps,
  humanize,
  isValid,
  Loaded,
  Page,
  Picker,
  RecordList,
  Rows,
  readAmount,
  readWhole,
  SectionLabel,
  said,
  sum,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import {
  listClients,
  listExpenses,
  listFormulas,
  listServices,
  type Service,
  saveExpense,
  saveFormula,
  saveService,
} from './calls';
import { Figures, kes } from './looks';

/** What was mixed for a client, and what was mixed now. */
export function FormulaCards() {
  const clients = useLoad(listClients, {});
  const { entry, bind, clear } = useDraft({
    client: undefined as number | undefined,
    formula: '',
    notes: '',
  });
  const cards = useLoad(listFormulas, entry.client ? { client_id: entry.client } : null);
  const save = useSave(saveFormula, {
    refused: 'Failed to save',
    reload: cards.reload,
    done: () => {
      said('Saved');
      clear('formula', 'notes');
    },
  });
  return (
    <Page title="Formula cards">
      <Loaded load={clients}>
        {list => (
          <Picker
            label="Select client"
            hint="Search client…"
            empty="No clients found"
            options={list.map(({ id, name = '', phone }) => ({
              value: id,
              label: name,
              sub: phone,
            }))}
            {...bind('client')}
          />
        )}
      </Loaded>
      {entry.client ? (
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
          <SectionLabel>Record new formula</SectionLabel>
          <Field label="Formula / mix recipe" kind="note" {...bind('formula')} />
          <Field label="Notes (optional)" {...bind('notes')} />
          <Button
            label="Save Formula"
            busyLabel="Saving…"
            {...save.button(
              entry.formula.trim() && {
                client_id: entry.client,
                formula: entry.formula,
                notes: entry.notes,
              },
            )}
          />
        </>
      ) : null}
    </Page>
  );
}

/** What the salon does: price and time. */
export function Services() {
  const services = useLoad(listServices);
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
      open={(service, close) => (
        <ServiceForm service={service} reload={services.reload} onClose={close} />
      )}
    />
  );
}

function ServiceForm({ service, reload, onClose }: FormProps & { service: Service }) {
  const { entry, bind } = useDraft({
    price: String(service.price ?? ''),
    duration: String(service.duration_min ?? ''),
  });
  const save = useSave(saveService, {
    refused: 'Failed to save',
    reload,
    done: () => {
      said('Saved');
      onClose();
    },
  });
  const price = readAmount(entry.price);
  const duration = readWhole(entry.duration, 0);
  return (
    <>
      <Field label="Price (KES)" kind="amount" {...bind('price')} />
      <Field label="Duration (min)" kind="whole" {...bind('duration')} />
      <FormButtons
        label="Save"
        onCancel={onClose}
        {...save.button(
          isValid(price) &&
            isValid(duration) && { id: service.id, price, duration_min: duration || undefined },
          service.id,
        )}
      />
    </>
  );
}

const CATEGORIES = ['supplies', 'rent', 'utilities', 'marketing', 'staff', 'other'].map(value => ({
  value,
  label: humanize(value),
}));

/** What the salon has spent in the last 30 days. */
export function Expenses() {
  const expenses = useLoad(listExpenses, { days: 30 });
  const { entry, bind, clear } = useDraft({ category: 'supplies', amount: '', description: '' });
  const save = useSave(saveExpense, {
    refused: 'Failed to save',
    reload: expenses.reload,
    done: () => {
      said('Saved');
      clear('amount', 'description');
    },
  });
  const { category, description } = entry;
  const amount = readAmount(entry.amount);
  return (
    <RecordList
      title="Expenses"
      above={
        <>
          <Choices label="Record expense" options={CATEGORIES} {...bind('category')} />
          <Field label="Amount (KES)" kind="amount" {...bind('amount')} />
          <Field label="Description (optional)" {...bind('description')} />
          <Button
            label="Record Expense"
            busyLabel="Saving…"
            {...save.button(isValid(amount) && { category, amount, description })}
          />
        </>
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
