import {
  Button,
  Choices,
  Field,
  isValid,
  money,
  RecordList,
  readAmount,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { listExpenses, saveExpense } from './calls';

const CATEGORIES = [
  'Detergent',
  'Electricity',
  'Water',
  'Repairs',
  'Packaging',
  'Staff',
  'Fuel',
  'Other',
];

/** Takes one cost at a time, above those of the last days. */
export function RecordExpense() {
  const expenses = useLoad(listExpenses, { days: 7 });
  const { entry, bind, clear } = useDraft({ category: '', amount: '', description: '' });
  const save = useSave(saveExpense, {
    reload: expenses.reload,
    done: (_, { category, amount }) => {
      said(`Recorded: ${category} — ${money(amount)}`);
      clear();
    },
  });
  const { category } = entry;
  const amount = readAmount(entry.amount, 0);
  const ready = category && isValid(amount) && amount > 0;
  const record = () =>
    ready && save.send({ category, amount, description: entry.description.trim() });
  return (
    <RecordList
      title="Record expense"
      line="One cost, entered once. Reaches profit the same day."
      above={
        <>
          <Choices label="Category" options={CATEGORIES} {...bind('category')} />
          <Field label="Amount (KSh)" kind="amount" big hint="0" {...bind('amount')} />
          <Field
            label="Description (optional)"
            hint="e.g. 20 litres of detergent"
            {...bind('description')}
          />
          <Button label="Record it" disabled={!ready} busy={save.sending()} onPress={record} />
        </>
      }
      load={expenses}
      section={() => 'Last 7 days'}
      row={expense => ({
        key: expense.id,
        title: expense.category,
        lines: [expense.description],
        right: money(expense.amount),
        rightTone: 'bad',
      })}
    />
  );
}
