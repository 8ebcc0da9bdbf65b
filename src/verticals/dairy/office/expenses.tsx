/*
 * Lists the expenses under a heading for each category and offers a form for a new one. One load
 * feeds the month's figure, the rows and the headings. The headings reckon their totals from the
 * loaded list, while the month's total, count and cost per litre come ready from the server.
 */
import { EntryForm, labelOf, RecordList, StatGrid, sum, useLoad, wholeMoney } from '../../../kit';
import { dairyExpenseSave, dairyExpenses } from './calls';

/**
 * The values are sent to the server and the labels are for the form and its closing message.
 * Headings in the list use the label from the answer instead, so a category that is absent here
 * can still be shown.
 */
export const CATEGORIES = [
  { value: 'wages', label: 'Wages' },
  { value: 'electricity', label: 'Electricity' },
  { value: 'cooling', label: 'Cooling' },
  { value: 'transport', label: 'Transport' },
  { value: 'reagents', label: 'Reagents' },
  { value: 'cans', label: 'Cans' },
  { value: 'rent', label: 'Rent' },
  { value: 'licences', label: 'Licences' },
  { value: 'kdb_levy', label: 'KDB Levy' },
];

const OFTEN = [
  { value: 'weekly', label: 'Weekly' },
  { value: 'monthly', label: 'Monthly' },
];

/** What it costs to run the centre. */
export function ExpensesScreen() {
  const load = useLoad(dairyExpenses);
  // Kept outside the list because a heading is made from a single row but needs all the others of
  // its category.
  const all = load.data?.expenses ?? [];
  return (
    <RecordList
      title="Expenses"
      add={{
        label: '+ Add',
        // "How often" is asked only while the recurring toggle is on. Without a choice the period
        // would be missing from the entry, so it is filled with an empty text before sending.
        form: close => (
          <EntryForm
            title="New expense"
            fields={{
              category: { label: 'Category', options: CATEGORIES, need: 'Choose the category' },
              amount: {
                label: 'Amount (KSh)',
                kind: 'amount',
                hint: '0',
                need: 'Enter the amount',
              },
              description: { label: 'Description (optional)', kind: 'note', hint: 'Description' },
              recurring: { label: 'Recurring', kind: 'toggle' },
              recurring_period: {
                label: 'How often',
                options: OFTEN,
                when: { recurring: true },
              },
            }}
            call={dairyExpenseSave}
            entry={({ recurring_period = '', ...typed }) => ({ ...typed, recurring_period })}
            button="Save Expense"
            done={(_, { category, amount }) => [
              `Expense saved - ${labelOf(CATEGORIES, category)} ${wholeMoney(amount)}`,
            ]}
            onClose={close}
          />
        ),
      }}
      load={load}
      head={({ summary: { total, count = 0, cost_per_litre = 0 } = {} }) => (
        <StatGrid
          stats={[
            {
              label: 'This Month',
              value: wholeMoney(total),
              sub: `${count} expenses - KSh ${cost_per_litre}/litre handled`,
            },
          ]}
        />
      )}
      rows={answer => answer.expenses}
      section={({ category }) => {
        // Rows of one category must yield the same text, since that text is their heading. Two
        // wages of 300 and 200 both give a total of 500 and a count of 2. The group holds at least
        // the row itself, because rows and `all` come from the same answer.
        const group = all.filter(one => one.category === category);
        return `${group[0]?.category_label} · ${wholeMoney(sum(group, one => one.amount))} (${group.length})`;
      }}
      empty="No expenses recorded for this period"
      row={one => ({
        key: one.id,
        title: one.description || one.category_label,
        lines: [`${one.date}${one.recurring ? ' (recurring)' : ''}`],
        right: wholeMoney(one.amount),
      })}
    />
  );
}
