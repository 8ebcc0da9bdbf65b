/*
 * Records a business cost and lists recent ones beneath the form. The entry form sits permanently
 * above the list instead of opening from a button, and it answers each save with a line built from
 * what was entered.
 */
import { EntryForm, money, RecordList, useLoad } from '../../../kit';
import { laundryStandaloneExpenseSave, laundryStandaloneExpenses } from './calls';

/**
 * Plain strings, with no separate value beside the label as in the prepaid item types, so
 * rewording one changes the category itself.
 */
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
export function RecordExpenseScreen() {
  // The heading 'Last 7 days' is written out separately below, so change both together.
  const expenses = useLoad(laundryStandaloneExpenses, { days: 7 });
  return (
    <RecordList
      title="Record expense"
      line="One cost, entered once. Reaches profit the same day."
      above={
        <EntryForm
          fields={{
            category: { label: 'Category', options: CATEGORIES, need: 'Choose a category' },
            amount: {
              label: 'Amount (KSh)',
              kind: 'amount',
              need: 'Enter the amount',
              big: true,
              hint: '0',
            },
            description: { label: 'Description (optional)', hint: 'e.g. 20 litres of detergent' },
          }}
          call={laundryStandaloneExpenseSave}
          button="Record it"
          done={(_, { category, amount }) => [`Recorded: ${category} — ${money(amount)}`]}
        />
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
