import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  humanize,
  isValid,
  join,
  notice,
  RecordList,
  readAmount,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { salonExpenseSave, salonExpenses } from './calls';

const CATEGORIES = [
  'rent',
  'utilities',
  'products',
  'equipment',
  'insurance',
  'marketing',
  'training',
  'other',
].map(value => ({ value, label: humanize(value) }));

const labelOf = (category: string) =>
  CATEGORIES.find(({ value }) => value === category)?.label ?? category;

/** What it costs to run the salon. */
export function SalonExpenseScreen() {
  const expenses = useLoad(salonExpenses);
  return (
    <RecordList
      title="Expenses"
      line="Record and review salon running costs."
      add={{
        label: '+ Add expense',
        form: close => <ExpenseForm reload={expenses.reload} onClose={close} />,
      }}
      load={expenses}
      rows={answer => answer.expenses}
      section={() => 'Recent expenses'}
      empty="No expenses recorded yet"
      row={({ id, category, date, note, amount }) => ({
        key: id,
        title: labelOf(category),
        lines: [join(date, note)],
        right: wholeMoney(amount),
      })}
    />
  );
}

function ExpenseForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({ category: 'rent', amount: '', note: '' });
  const save = useSave(salonExpenseSave, {
    refused: 'Could not save expense',
    reload,
    done: onClose,
  });
  const submit = () => {
    const amount = readAmount(entry.amount);
    if (!isValid(amount) || amount === 0)
      notice('Validation', 'Enter a valid amount greater than zero.');
    else save.send({ category: entry.category, amount, note: entry.note.trim() });
  };
  return (
    <>
      <SectionLabel>Add expense</SectionLabel>
      <Choices label="Category" options={CATEGORIES} {...bind('category')} />
      <Field label="Amount (KSh)" kind="amount" hint="0.00" {...bind('amount')} />
      <Field
        label="Note (optional)"
        kind="note"
        hint="e.g. Monthly rent payment"
        {...bind('note')}
      />
      <FormButtons
        label="Record Expense"
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
