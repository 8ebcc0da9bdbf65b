import { formatDay, join, RecordList, StatGrid, useLoad } from '../../../kit';
import { dairyExpenseSave } from '../office/calls';
import { AddForm } from './addForm';
import { listExpenses } from './calls';
import { kes } from './looks';

/** What the centre has spent lately. */
export function Expenses() {
  const expenses = useLoad(listExpenses, { days: 30 }, { refused: 'Failed to load expenses' });
  return (
    <RecordList
      title="Expenses"
      load={expenses}
      head={({ total, expenses: list = [] }) => (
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
        title: category || description || String(id),
        lines: [join(date && formatDay(date), description)],
        right: kes(amount),
        rightTone: 'warn',
      })}
      add={{
        label: 'Record expense',
        form: close => (
          <AddForm
            title="Record expense"
            fields={{
              category: { label: 'Category', hint: 'e.g. Fuel, Repairs, Labour' },
              amount: { label: 'Amount (KES)', kind: 'amount', hint: 'e.g. 1500', big: true },
              description: { label: 'Description (optional)', kind: 'note', hint: 'Details…' },
            }}
            read={({ category, amount, description }) =>
              category &&
              amount && { category, amount, description, recurring: false, recurring_period: '' }
            }
            call={dairyExpenseSave}
            button={['Record expense', 'Category and amount required', 'Saving…']}
            refused="Failed to save expense"
            done={({ amount, category }) => [
              'Recorded',
              `${kes(amount)} recorded under "${category}".`,
            ]}
            reload={expenses.reload}
            onClose={close}
          />
        ),
      }}
    />
  );
}
