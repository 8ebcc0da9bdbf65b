import {
  Choices,
  Field,
  type FormProps,
  formatDay,
  humanize,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  readWhole,
  StatGrid,
  sum,
  useLoad,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { equipmentExpense, equipmentExpenses } from './calls';

const CATEGORIES = [
  'transport',
  'repair',
  'cleaning',
  'storage',
  'insurance',
  'wages',
  'other',
].map(value => ({ value, label: humanize(value) }));

/** What the yard spends, with a sum for each category. */
export function EquipmentExpenseScreen() {
  const expenses = useLoad(equipmentExpenses);
  return (
    <RecordList
      title="Expenses"
      add={{
        label: '+ Record Expense',
        form: close => <ExpenseForm reload={expenses.reload} onClose={close} />,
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
        lines: [join(expense.note, expense.reference)],
        right: money(expense.amount),
        under: expense.date && formatDay(expense.date),
      })}
    />
  );
}

const ExpenseForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Record Expense"
    start={{ category: 'transport', amount: '', note: '', booking: '' }}
    call={equipmentExpense}
    entry={({ category, amount: typed, note, booking }) => {
      const amount = readAmount(typed);
      const booking_id = readWhole(booking.replace('#', ''), undefined);
      if (!isValid(amount) || amount <= 0) return 'Enter a valid amount';
      if (!isValid(booking_id)) return 'Enter the number of the booking, such as 12';
      return { category, amount, note: note.trim() || undefined, booking_id };
    }}
    button={['Record Expense']}
    done={() => ['Saved', 'Expense recorded']}
  >
    {({ bind }) => (
      <>
        <Choices label="Category" options={CATEGORIES} {...bind('category')} />
        <Field big label="Amount (KSh)" kind="amount" hint="0" {...bind('amount')} />
        <Field label="Note" hint="Optional note" {...bind('note')} />
        <Field
          label="Booking ID (optional)"
          kind="code"
          hint="Link to booking"
          {...bind('booking')}
        />
      </>
    )}
  </EntryForm>
);
