/*
 * Lists the expenses with their total and records new ones. The form keeps its typed values in
 * `useFields`, turns them into either an entry or a refusal on each render, and gives the result
 * to the save button. When the save is done, `onClose` puts the form away.
 */
import {
  FormButtons,
  type FormProps,
  formatDay,
  humanize,
  Lines,
  money,
  plural,
  RecordList,
  SectionLabel,
  sum,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryExpenses, laundrySaveExpense } from './calls';

/**
 * The value is the label in lower case, 'Rent' becoming 'rent', as `Expense` keeps it; the list
 * turns it back with `humanize`.
 */
const CATEGORIES = [
  'Rent',
  'Water',
  'Electricity',
  'Gas',
  'Wages',
  'Repairs',
  'Licences',
  'Insurance',
  'Other',
].map(label => ({ value: label.toLowerCase(), label }));

/** What the laundry spends, entered once. */
export function ExpensesScreen() {
  const expenses = useLoad(laundryExpenses);
  // Before the load there is no data to add up, and the total is drawn only once there is at least
  // one expense.
  const total = sum(expenses.data, expense => expense.amount);
  return (
    <RecordList
      title="Expenses"
      line={items => plural(items.length, 'expense')}
      add={{
        label: '+ Record',
        form: onClose => <ExpenseForm onClose={onClose} />,
      }}
      load={expenses}
      empty={['No expenses', 'Record an expense to get started']}
      row={expense => ({
        key: expense.id,
        title: humanize(expense.category),
        lines: [expense.notes],
        right: money(expense.amount),
        under: expense.date && formatDay(expense.date, { day: 'numeric', month: 'short' }),
      })}
      below={
        expenses.data?.length ? (
          <Lines lines={[{ label: 'Total', value: money(total), strong: true }]} />
        ) : null
      }
    />
  );
}

function ExpenseForm({ onClose }: FormProps) {
  const { fields, typed, isReadable, form } = useFields({
    category: { label: 'Category', options: CATEGORIES },
    amount: { label: 'Amount (KSh)', kind: 'amount' },
    notes: { label: 'Notes (optional)', kind: 'note' },
  });
  const save = useSave(laundrySaveExpense, {
    form,
    refused: 'Could not save expense',
    done: onClose,
  });
  const { category, amount, notes } = typed;
  // Becomes the entry to send or a title and text saying why not. A category with amount 0 passes
  // the first check, as 0 is not undefined, and then fails `amount > 0`. Notes are never required.
  const expense =
    !category || amount === undefined
      ? (['Missing fields', 'Category and amount are required'] as const)
      : isReadable && amount > 0
        ? { category, amount, notes }
        : (['Invalid amount', 'Enter a valid amount'] as const);
  return (
    <>
      <SectionLabel>Record expense</SectionLabel>
      {fields}
      <FormButtons label="Save" {...save.button(expense)} onCancel={onClose} />
    </>
  );
}
