/*
 * Records what the shop spends and lists today's expenses below the form. The form and the list
 * are separate: `ExpenseForm` saves through its own call, while the total and the rows both come
 * from the loaded answer.
 */
import {
  Button,
  FormCard,
  humanize,
  money,
  Note,
  RecordList,
  StatGrid,
  said,
  useFields,
  useLoad,
  useSave,
  wordChoices,
} from '../../kit';
import { merchantExpense, merchantExpenses } from './calls';

const CATEGORIES = wordChoices(['stock', 'transport', 'rent', 'licence', 'other']);

/** What the shop spent today. */
export function ExpensesScreen() {
  const expenses = useLoad(merchantExpenses);
  // Undefined until an answer brings a total. The comparison is with undefined, so a day with 0
  // spent still shows its figure.
  const total = expenses.data?.total;
  return (
    <RecordList
      title="Expenses"
      above={
        <>
          {total === undefined ? null : (
            <StatGrid stats={[{ label: 'Spent today', value: money(total) }]} />
          )}
          <ExpenseForm />
        </>
      }
      load={expenses}
      rows={answer => answer.expenses}
      section={() => 'Recorded today'}
      empty="Nothing recorded today."
      row={({ category, description, amount }) => ({
        title: humanize(category),
        lines: [description],
        right: money(amount),
      })}
      below={
        expenses.data?.expenses?.length ? (
          <Note>A recorded expense cannot be changed. Add a correcting entry if you need to.</Note>
        ) : null
      }
    />
  );
}

function ExpenseForm() {
  const { fields, typed, isReadable, form } = useFields({
    category: { label: 'Category', options: CATEGORIES },
    amount: { label: 'Amount', kind: 'amount', big: true, hint: '0', ifEmpty: 0 },
    description: { label: 'What for? (optional)', hint: 'e.g. matatu to the market' },
  });
  const save = useSave(merchantExpense, {
    form,
    done: (_, { amount }) => {
      said(`${money(amount)} recorded.`);
    },
  });
  const { category, amount } = typed;
  // False or empty until the fields can be read, a category is chosen and the amount is above
  // zero. A blank amount counts as 0 through `ifEmpty` and so fails the last test. The description
  // is optional and holds nothing back.
  const expense = isReadable && category && amount > 0 && { ...typed, category };
  return (
    <FormCard>
      {fields}
      <Button label="Record expense" {...save.button(expense)} />
    </FormCard>
  );
}
