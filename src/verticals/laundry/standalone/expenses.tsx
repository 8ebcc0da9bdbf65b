import { Button, money, RecordList, said, useFields, useLoad, useSave } from '../../../kit';
import { listExpenses, saveExpense } from './calls';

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
export function RecordExpense() {
  const expenses = useLoad(listExpenses, { days: 7 });
  const { fields, typed, isReadable, clear } = useFields({
    category: { label: 'Category', options: CATEGORIES },
    amount: { label: 'Amount (KSh)', kind: 'amount', ifEmpty: 0, big: true, hint: '0' },
    description: { label: 'Description (optional)', hint: 'e.g. 20 litres of detergent' },
  });
  const save = useSave(saveExpense, {
    reload: expenses.reload,
    done: (_, { category, amount }) => {
      said(`Recorded: ${category} — ${money(amount)}`);
      clear();
    },
  });
  const { category } = typed;
  const expense = isReadable && category && typed.amount > 0 && { ...typed, category };
  return (
    <RecordList
      title="Record expense"
      line="One cost, entered once. Reaches profit the same day."
      above={
        <>
          {fields}
          <Button label="Record it" {...save.button(expense)} />
        </>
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
