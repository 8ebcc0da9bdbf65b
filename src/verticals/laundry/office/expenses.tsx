import { useState } from 'react';
import {
  Button,
  Choices,
  Field,
  FormButtons,
  formatDay,
  humanize,
  isRead,
  Lines,
  money,
  notice,
  plural,
  RecordList,
  readAmount,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryExpenses, laundrySaveExpense } from './calls';

const CATEGORIES = [
  'Rent',
  'Water',
  'Electricity',
  'Gas',
  'Wages',
  'Repairs',
  'Licences',
  'Insurance',
  'Other',
].map(label => ({ value: label.toLowerCase(), label }));

/** What the laundry spends, entered once. */
export function LaundryExpensesScreen() {
  const expenses = useLoad(laundryExpenses);
  const [adding, setAdding] = useState(false);
  const list = expenses.data ?? [];
  const total = list.reduce((sum, expense) => sum + (expense.amount ?? 0), 0);
  return (
    <RecordList
      title="Expenses"
      line={items => plural(items.length, 'expense')}
      action={adding ? null : <Button small label="+ Record" onPress={() => setAdding(true)} />}
      above={
        adding ? <ExpenseForm reload={expenses.reload} onClose={() => setAdding(false)} /> : null
      }
      load={expenses}
      empty={['No expenses', 'Record an expense to get started']}
      row={expense => ({
        key: expense.id,
        title: humanize(expense.category),
        lines: [expense.notes],
        right: money(expense.amount),
        under: expense.date && formatDay(expense.date, { day: 'numeric', month: 'short' }),
      })}
      below={
        list.length ? (
          <Lines lines={[{ label: 'Total', value: money(total), strong: true }]} />
        ) : null
      }
    />
  );
}

interface ExpenseFormProps {
  reload: () => Promise<boolean>;
  onClose: () => void;
}

function ExpenseForm({ reload, onClose }: ExpenseFormProps) {
  const [entry, edit] = useDraft({ category: '', amount: '', notes: '' });
  const save = useSave(laundrySaveExpense, {
    refused: 'Could not save expense',
    reload,
    done: onClose,
  });
  const submit = () => {
    const amount = readAmount(entry.amount);
    if (!entry.category || amount === 'empty')
      notice('Missing fields', 'Category and amount are required');
    else if (!isRead(amount) || amount === 0) notice('Invalid amount', 'Enter a valid amount');
    else save.send({ category: entry.category, amount, notes: entry.notes.trim() });
  };
  return (
    <>
      <SectionLabel>Record expense</SectionLabel>
      <Choices
        label="Category"
        options={CATEGORIES}
        value={entry.category}
        onChange={category => edit({ category })}
      />
      <Field
        label="Amount (KSh)"
        kind="amount"
        value={entry.amount}
        onChange={amount => edit({ amount })}
      />
      <Field
        label="Notes (optional)"
        kind="note"
        value={entry.notes}
        onChange={notes => edit({ notes })}
      />
      <FormButtons label="Save" busy={save.sending()} onSave={submit} onCancel={onClose} />
    </>
  );
}
