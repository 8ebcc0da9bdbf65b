import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  notice,
  RecordList,
  readAmount,
  readDay,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareExpense, daycareExpenses } from './calls';

const CATEGORIES = [
  'Rent',
  'Wages',
  'Food',
  'Utilities',
  'Supplies',
  'Transport',
  'Licences',
  'Insurance',
  'Maintenance',
];

/** What the daycare spends. */
export function DaycareExpenseScreen() {
  const expenses = useLoad(daycareExpenses);
  return (
    <RecordList
      title="Expenses"
      add={{
        label: '+ Add Expense',
        form: close => <ExpenseForm reload={expenses.reload} onClose={close} />,
      }}
      load={expenses}
      rows={answer => answer.expenses}
      empty="No expenses recorded yet."
      row={({ category, amount, note, date }) => ({
        title: category,
        lines: [note, date],
        right: String(amount),
      })}
    />
  );
}

function ExpenseForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({ category: '', amount: '', note: '', date: '' });
  const save = useSave(daycareExpense, {
    reload,
    done: () => {
      said('Expense recorded successfully');
      onClose();
    },
  });
  const submit = () => {
    const { category, note } = entry;
    const [amount, date] = [readAmount(entry.amount), readDay(entry.date)];
    if (!category || !amount || amount === 'empty' || date === 'empty')
      notice('Error', 'Category, amount, and date are required');
    else if (isValid(amount) && isValid(date)) save.send({ category, amount, note, date });
  };
  return (
    <>
      <Choices label="Category" options={CATEGORIES} {...bind('category')} />
      <Field label="Amount" kind="amount" hint="0.00" {...bind('amount')} />
      <Field label="Note" kind="note" hint="Optional note" {...bind('note')} />
      <Field label="Date (YYYY-MM-DD)" kind="day" {...bind('date')} />
      <FormButtons label="Save Expense" busy={save.sending()} onPress={submit} onCancel={onClose} />
    </>
  );
}
