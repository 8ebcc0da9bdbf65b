/*
 * Lists the recorded expenses under a grid of sums by category, and opens a form to add another.
 * The grid is worked out from the same loaded list as the rows, so the two agree. The form takes
 * its choices from CATEGORIES, while the grid takes its categories from the expenses themselves,
 * so a category outside CATEGORIES still gets a sum.
 */
import {
  EntryForm,
  type FormProps,
  humanize,
  money,
  RecordList,
  StatGrid,
  sum,
  useLoad,
  wordChoices,
} from '../../../kit';
import { equipmentExpense, equipmentExpenses } from './calls';

const CATEGORIES = wordChoices([
  'transport',
  'repair',
  'cleaning',
  'storage',
  'insurance',
  'wages',
  'other',
]);

/** What the yard spends, with a sum for each category. */
export function ExpenseScreen() {
  const expenses = useLoad(equipmentExpenses);
  // The Set keeps one of each category, in the order they first appear, and the sum counts the
  // other categories as 0. Repairs of 200 and 300 beside a transport cost of 100 give Repair 500
  // and Transport 100. An empty list gets no grid.
  return (
    <RecordList
      title="Expenses"
      add={{
        label: '+ Record Expense',
        form: close => <ExpenseForm onClose={close} />,
      }}
      load={expenses}
      head={list =>
        list.length ? (
          <StatGrid
            stats={[...new Set(list.map(expense => expense.category))].map(category => ({
              label: humanize(category),
              value: money(
                sum(list, expense => (expense.category === category ? expense.amount : 0)),
              ),
            }))}
          />
        ) : null
      }
      empty="No expenses recorded"
      row={(expense, i) => ({
        key: expense.id ?? i,
        title: humanize(expense.category),
        lines: [expense.note],
        right: money(expense.amount),
        under: expense.date,
      })}
    />
  );
}

/**
 * The booking field is sent as booking_id, and a blank note is sent as undefined instead of an
 * empty string. The starting category has to be one of CATEGORIES.
 */
const ExpenseForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Record Expense"
    fields={{
      category: { label: 'Category', options: CATEGORIES, start: 'transport' },
      amount: {
        label: 'Amount (KSh)',
        kind: 'amount',
        need: 'Enter a valid amount',
        big: true,
        hint: '0',
      },
      note: { label: 'Note', hint: 'Optional note' },
      booking: { label: 'Booking ID (optional)', kind: 'whole', hint: 'Link to booking' },
    }}
    call={equipmentExpense}
    entry={({ booking: booking_id, note, ...typed }) => ({
      ...typed,
      note: note || undefined,
      booking_id,
    })}
    button="Record Expense"
    lacks="Error"
    done={() => ['Saved', 'Expense recorded']}
  />
);
