/*
 * Shows what was spent in the last 30 days and records new expenses. One load feeds the total, the
 * number of entries and the rows; the form sends through the main app's call, with empty texts
 * taken out first.
 */
import {
  EntryForm,
  formatDay,
  join,
  labelOf,
  RecordList,
  StatGrid,
  sum,
  useLoad,
} from '../../../kit';
import { dairyExpenseSave } from '../office/calls';
import { CATEGORIES } from '../office/expenses';
import { dairyStandaloneExpenses, filled } from './calls';
import { kes } from './looks';

/** What was recorded in the main app has a code. */
const nameOf = (category?: string) => labelOf(CATEGORIES, category) ?? category;

/**
 * Shared by both required fields, so the same words appear whichever of them is missing.
 */
const NEED = 'Category and amount required';

/** What the centre has spent lately. */
export function ExpensesScreen() {
  const expenses = useLoad(
    dairyStandaloneExpenses,
    { days: 30 },
    { refused: 'Failed to load expenses' },
  );
  // A total in the answer goes first; without one the amounts are added up, so 1500 and 700 show
  // 2200. A row is titled by its category, then by its description, and by its id when both are
  // empty.
  return (
    <RecordList
      title="Expenses"
      load={expenses}
      head={({ expenses: list = [], total = sum(list, one => one.amount) }) => (
        <StatGrid
          stats={[
            { label: 'Total (30 days)', value: kes(total), tone: 'warn' },
            { label: 'Entries', value: list.length },
          ]}
        />
      )}
      rows={answer => answer.expenses}
      section={() => 'Recent expenses'}
      empty="No expenses in the last 30 days."
      row={({ id, category, description, date, amount }) => ({
        key: id,
        title: nameOf(category) || description || String(id),
        lines: [join(date && formatDay(date), description)],
        right: kes(amount),
        rightTone: 'warn',
      })}
      add={{
        label: 'Record expense',
        // The category is free text here, which is why nameOf falls back to the category itself
        // when no label is found. A description left empty is dropped by filled and not sent as
        // ''.
        form: close => (
          <EntryForm
            title="Record expense"
            fields={{
              category: { label: 'Category', hint: 'e.g. Fuel, Repairs, Labour', need: NEED },
              amount: {
                label: 'Amount (KES)',
                kind: 'amount',
                hint: 'e.g. 1500',
                big: true,
                need: NEED,
              },
              description: { label: 'Description (optional)', kind: 'note', hint: 'Details…' },
            }}
            call={dairyExpenseSave}
            entry={filled}
            button="Record expense"
            tells
            busyLabel="Saving…"
            refused="Failed to save expense"
            done={(_, { amount, category }) => [
              'Recorded',
              `${kes(amount)} recorded under "${category}".`,
            ]}
            onClose={close}
          />
        ),
      }}
    />
  );
}
