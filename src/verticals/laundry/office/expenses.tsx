import {
  EntryForm,
  type FormProps,
  formatDay,
  humanize,
  Lines,
  money,
  plural,
  RecordList,
  sum,
  useLoad,
} from '../../../kit';
import { laundryExpenses, laundrySaveExpense } from './calls';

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
export function LaundryExpensesScreen() {
  const expenses = useLoad(laundryExpenses);
  const total = sum(expenses.data, expense => expense.amount);
  return (
    <RecordList
      title="Expenses"
      line={items => plural(items.length, 'expense')}
      add={{
        label: '+ Record',
        form: onClose => <ExpenseForm reload={expenses.reload} onClose={onClose} />,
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

const ExpenseForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Record expense"
    fields={{
      category: {
        label: 'Category',
        options: CATEGORIES,
        need: 'Category and amount are required',
      },
      amount: { label: 'Amount (KSh)', kind: 'amount', need: 'Enter a valid amount' },
      notes: { label: 'Notes (optional)', kind: 'note' },
    }}
    call={laundrySaveExpense}
    refused="Could not save expense"
    button="Save"
  />
);
