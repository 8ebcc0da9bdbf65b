/*
 * Puts a form for recording a running cost above the list of costs already recorded. The list is
 * filled by one load and the form sends through a call of its own, so the two hand nothing to each
 * other on this screen. Both speak of the same categories: the form offers a fixed set of words,
 * and each row makes its category readable for the title.
 */
import {
  EntryForm,
  FormCard,
  humanize,
  join,
  RecordList,
  useLoad,
  wholeMoney,
  wordChoices,
} from '../../../kit';
import { salonExpenseSave, salonExpenses } from './calls';

const CATEGORIES = wordChoices([
  'rent',
  'utilities',
  'products',
  'equipment',
  'insurance',
  'marketing',
  'training',
  'other',
]);

/** What it costs to run the salon. */
export function ExpenseScreen() {
  const expenses = useLoad(salonExpenses);
  return (
    <RecordList
      title="Expenses"
      line="Record and review salon running costs."
      above={
        <FormCard>
          <ExpenseForm />
        </FormCard>
      }
      load={expenses}
      rows={answer => answer.expenses}
      section={() => 'Recent expenses'}
      empty="No expenses recorded yet"
      row={({ id, category, date, note, amount }) => ({
        key: id,
        title: humanize(category),
        lines: [join(date, note)],
        right: wholeMoney(amount),
      })}
    />
  );
}

/**
 * Category starts at rent and the note carries no need, so an amount is the one thing that must be
 * typed.
 */
const ExpenseForm = () => (
  <EntryForm
    title="Add expense"
    fields={{
      category: { label: 'Category', options: CATEGORIES, start: 'rent' },
      amount: {
        label: 'Amount (KSh)',
        kind: 'amount',
        need: 'Enter a valid amount greater than zero.',
        hint: '0.00',
      },
      note: { label: 'Note (optional)', kind: 'note', hint: 'e.g. Monthly rent payment' },
    }}
    call={salonExpenseSave}
    lacks="Validation"
    button="Record Expense"
    refused="Could not save expense"
    // The list is not for everybody who records one.
    done={() => ['Expense recorded']}
  />
);
