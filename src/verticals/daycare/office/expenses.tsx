/*
 * Lists what the daycare has spent and opens a form, from the add button, to record one more. One
 * call feeds the list and another takes the form's entry. Both are handed to shared kit
 * components, so what stands here is the labels, the fields and how an expense becomes a row.
 */
import { EntryForm, type FormProps, formatDay, RecordList, useLoad } from '../../../kit';
import { daycareExpense, daycareExpenses } from './calls';

const CATEGORIES = [
  'Rent',
  'Wages',
  'Food',
  'Utilities',
  'Supplies',
  'Transport',
  'Licences',
  'Insurance',
  'Maintenance',
];

/** What the daycare spends. */
export function ExpenseScreen() {
  const expenses = useLoad(daycareExpenses);
  return (
    <RecordList
      title="Expenses"
      add={{
        label: '+ Add Expense',
        form: close => <ExpenseForm onClose={close} />,
      }}
      load={expenses}
      rows={answer => answer.expenses}
      empty="No expenses recorded yet."
      row={({ category, amount, note, date }) => ({
        title: category,
        lines: [note, formatDay(date)],
        right: String(amount),
      })}
    />
  );
}

/**
 * One sentence serves the three required fields, so whichever is left empty, the message names
 * them all. The note has no such text.
 */
const MISSING = 'Category, amount, and date are required';

const ExpenseForm = (form: FormProps) => (
  <EntryForm
    {...form}
    fields={{
      category: { label: 'Category', options: CATEGORIES, need: MISSING },
      amount: { label: 'Amount', kind: 'amount', need: MISSING, hint: '0.00' },
      note: { label: 'Note', kind: 'note', hint: 'Optional note' },
      date: { label: 'Date (YYYY-MM-DD)', kind: 'day', need: MISSING },
    }}
    call={daycareExpense}
    button="Save Expense"
    lacks="Error"
    done={() => ['Expense recorded successfully']}
  />
);
