import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  formatDay,
  humanize,
  isValid,
  Lines,
  money,
  notice,
  plural,
  RecordList,
  readAmount,
  SectionLabel,
  sum,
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
  const total = sum(expenses.data, expense => expense.amount);
  return (
    <RecordList
      title="Expenses"
      line={items => plural(items.length, 'expense')}
      add={{
        label: '+ Record',
        form: close => <ExpenseForm reload={expenses.reload} onClose={close} />,
      }}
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
        expenses.data?.length ? (
          <Lines lines={[{ label: 'Total', value: money(total), strong: true }]} />
        ) : null
      }
    />
  );
}

function ExpenseForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({ category: '', amount: '', notes: '' });
  const save = useSave(laundrySaveExpense, {
    refused: 'Could not save expense',
    reload,
    done: onClose,
  });
  const submit = () => {
    const amount = readAmount(entry.amount);
    if (!entry.category || amount === 'empty')
      notice('Missing fields', 'Category and amount are required');
    else if (!isValid(amount) || amount === 0) notice('Invalid amount', 'Enter a valid amount');
    else save.send({ category: entry.category, amount, notes: entry.notes.trim() });
  };
  return (
    <>
      <SectionLabel>Record expense</SectionLabel>
      <Choices label="Category" options={CATEGORIES} {...bind('category')} />
      <Field label="Amount (KSh)" kind="amount" {...bind('amount')} />
      <Field label="Notes (optional)" kind="note" {...bind('notes')} />
      <FormButtons label="Save" busy={save.sending()} onPress={submit} onCancel={onClose} />
    </>
  );
}
