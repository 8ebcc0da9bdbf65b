import {
  Button,
  FormCard,
  humanize,
  join,
  may,
  money,
  Note,
  RecordList,
  type ScreenProps,
  StatGrid,
  useFields,
  useLoad,
  useSave,
  wordChoices,
} from '../../kit';
import { type Expense, merchantExpense, merchantExpenses } from './calls';

const CATEGORIES = wordChoices(['stock', 'transport', 'rent', 'licence', 'other']);

/** What takes an expense back: nobody can change one. */
const oppositeOf = ({ category, amount, description }: Expense): Expense => ({
  category,
  amount: -amount,
  description: join('Correction', description),
});

/** The expenses that still count. Only its looks tie a correction to what it takes back. */
function standing(all: readonly Expense[] = []) {
  const looksOf = ({ category, amount, description }: Expense) =>
    join(category, amount, description);
  const looks = all.map(looksOf);
  return all.filter(expense => {
    const at = looks.indexOf(looksOf(oppositeOf(expense)));
    if (at >= 0) looks[at] = '';
    return at < 0 && expense.amount > 0;
  });
}

/** What the shop spent today. */
export function ExpensesScreen({ me }: ScreenProps) {
  const expenses = useLoad(merchantExpenses);
  const correction = useSave(merchantExpense);
  const counting = standing(expenses.data?.expenses);
  const correct = (expense: Expense, row: number) => {
    const what = join(humanize(expense.category), expense.description, money(expense.amount));
    const text = `${what}\nThe opposite is recorded, so that it no longer counts. Then record it the right way.`;
    return {
      label: 'Correct',
      ...correction.button(oppositeOf(expense), row, ['Correct this expense?', text, 'Correct']),
    };
  };
  return (
    <RecordList
      title="Expenses"
      above={<ExpenseForm />}
      load={expenses}
      head={({ total }) =>
        total === undefined ? null : (
          <StatGrid stats={[{ label: 'Spent today', value: money(total) }]} />
        )
      }
      rows={answer => answer.expenses}
      section={() => 'Recorded today'}
      empty="Nothing recorded today."
      row={(expense, i) => ({
        title: humanize(expense.category),
        lines: [expense.description],
        right: money(expense.amount),
        struck: expense.amount > 0 && !counting.includes(expense),
        actions: may('business', me) && counting.includes(expense) ? [correct(expense, i)] : [],
      })}
      below={
        may('business', me) && expenses.data?.expenses?.length ? (
          <Note>A recorded expense cannot be changed. “Correct” records the opposite.</Note>
        ) : null
      }
    />
  );
}

function ExpenseForm() {
  const { fields, typed, isReadable, clear } = useFields({
    category: { label: 'Category', options: CATEGORIES },
    amount: { label: 'Amount', kind: 'amount', big: true, hint: '0', ifEmpty: 0 },
    description: { label: 'What for? (optional)', hint: 'e.g. matatu to the market' },
  });
  const save = useSave(merchantExpense, { done: () => clear() });
  const { category, amount } = typed;
  const expense = isReadable && category && amount > 0 && { ...typed, category };
  return (
    <FormCard>
      {fields}
      <Button label="Record expense" {...save.button(expense)} />
    </FormCard>
  );
}
