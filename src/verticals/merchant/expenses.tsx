import {
  Button,
  Choices,
  Field,
  FormCard,
  humanize,
  isValid,
  money,
  Note,
  RecordList,
  readAmount,
  type ScreenProps,
  StatGrid,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { merchantExpense, merchantExpenses } from './calls';
import { isOwner } from './who';

const CATEGORIES = ['stock', 'transport', 'rent', 'licence', 'other'].map(value => ({
  value,
  label: humanize(value),
}));

/** What the shop spent today. */
export function ExpensesScreen({ me }: ScreenProps) {
  const expenses = useLoad(merchantExpenses);
  return (
    <RecordList
      title="Expenses"
      above={<ExpenseForm reload={expenses.reload} />}
      load={expenses}
      head={({ total }) =>
        isOwner(me) ? <StatGrid stats={[{ label: 'Spent today', value: money(total) }]} /> : null
      }
      rows={answer => answer.expenses}
      section={() => 'Recorded today'}
      empty="Nothing recorded today."
      row={expense => ({
        title: humanize(expense.category),
        lines: [expense.description],
        right: money(expense.amount),
      })}
      below={
        expenses.data?.expenses?.length ? (
          <Note>A recorded expense cannot be changed. Add a correcting entry if you need to.</Note>
        ) : null
      }
    />
  );
}

function ExpenseForm({ reload }: { reload: () => Promise<boolean> }) {
  const {
    entry: { category, amount, description },
    bind,
    clear,
  } = useDraft({
    category: '',
    amount: '',
    description: '',
  });
  const save = useSave(merchantExpense, { reload, done: () => clear() });
  const spent = readAmount(amount, 0);
  const ready = category && isValid(spent) && spent > 0;
  return (
    <FormCard>
      <Choices label="Category" options={CATEGORIES} {...bind('category')} />
      <Field big label="Amount" kind="amount" hint="0" {...bind('amount')} />
      <Field
        label="What for? (optional)"
        hint="e.g. matatu to the market"
        {...bind('description')}
      />
      <Button
        label="Record expense"
        disabled={!ready}
        busy={save.sending()}
        onPress={() => ready && save.send({ category, amount: spent, description })}
      />
    </FormCard>
  );
}
