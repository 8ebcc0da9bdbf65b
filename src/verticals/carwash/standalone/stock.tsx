/*
 * Shows the consumables with their reorder points, and the expenses with a form to add one. Both
 * screens load a single answer and let `RecordList` lay it out. Figures above the lists come from
 * the answer's `stats`, apart from the number of items, which falls back to the length of the
 * list.
 */
import { EntryForm, FormCard, join, money, RecordList, StatGrid, useLoad } from '../../../kit';
import {
  carwashStandaloneExpenseSave,
  carwashStandaloneExpenses,
  carwashStandaloneStock,
} from './calls';

/** What the wash uses up, and what runs low. */
export function StockScreen() {
  // The low-stock figure is taken from `stats` and not counted from the rows; a missing or zero
  // figure shows 0 in the good tone.
  const stock = useLoad(carwashStandaloneStock);
  return (
    <RecordList
      title="Stock on hand"
      load={stock}
      rows={({ items }) => items}
      empty="No stock items configured yet."
      head={({ items = [], stats }) => (
        <StatGrid
          stats={[
            { label: 'Items tracked', value: stats?.items_count ?? items.length },
            {
              label: 'Low stock',
              value: stats?.low_stock ?? 0,
              tone: stats?.low_stock ? 'warn' : 'good',
            },
          ]}
        />
      )}
      section={() => 'Consumables'}
      row={({ name, current_qty = 0, reorder_point = 0 }) => {
        // Reaching the reorder point already counts as low: 5 on hand with a reorder point of 5 is
        // "Low", 6 is "OK". With both missing, 0 against 0 is low too.
        const low = current_qty <= reorder_point;
        return {
          title: name,
          lines: [`Reorder at ${reorder_point}`],
          right: `${current_qty} on hand`,
          rightTone: low ? 'warn' : undefined,
          pill: low ? { text: 'Low', ink: 'warn' } : { text: 'OK', ink: 'good' },
        };
      }}
    />
  );
}

/**
 * The chosen text itself is sent as the category, so rewording an option changes what new expenses
 * are stored under.
 */
const CATEGORIES = ['Water', 'Power', 'Soap & chemicals', 'Cloths & sponges', 'Other'];

/** Takes one cost at a time, above the recent ones. */
export function ExpensesScreen() {
  // The weekly total waits for the answer, but the form isn't tied to it. The confirmation is put
  // together from the values that were entered, not from the reply.
  const expenses = useLoad(carwashStandaloneExpenses);
  return (
    <RecordList
      title="Expenses"
      above={
        <>
          {expenses.data && (
            <StatGrid
              stats={[
                {
                  label: 'Spent this week',
                  value: money(expenses.data.stats?.total),
                  tone: 'warn',
                },
              ]}
            />
          )}
          <FormCard>
            <EntryForm
              title="Record an expense"
              fields={{
                category: { label: 'Category', options: CATEGORIES, need: true },
                amount: { label: 'Amount (KSh)', kind: 'amount', need: true, zero: true },
                note: { label: 'Note (optional)' },
              }}
              call={carwashStandaloneExpenseSave}
              button="Record expense"
              done={(_, { category, amount }) => [`${category}: ${money(amount)} recorded`]}
            />
          </FormCard>
        </>
      }
      load={expenses}
      rows={answer => answer.expenses}
      section={() => 'Recent expenses'}
      row={({ category, note, date, amount }) => ({
        title: category,
        lines: [join(note, date)],
        right: money(amount),
        rightTone: 'warn',
      })}
    />
  );
}
