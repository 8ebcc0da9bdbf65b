/*
 * Lists what the workshop spent, grouped by category, and offers the form that records a new
 * expense. The list screen first totals each category from the loaded answer, then uses those
 * totals both to order the rows and to head their sections. The form picks from the same
 * categories and saves through its own call.
 */
import {
  Button,
  EntryForm,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { CATEGORIES, type Expense, tailorExpenseSave, tailorExpenses } from './calls';

/**
 * A category that is not in the table is shown by its raw key instead of as a blank.
 */
const labelOf = (category: string) => (CATEGORIES as Record<string, string>)[category] ?? category;

/** What the workshop spent, the dearest category first. */
export function ExpensesScreen({ go }: ScreenProps) {
  const expenses = useLoad(tailorExpenses);
  // Empty until the answer arrives, so the totals below can be worked out on each render.
  const list = expenses.data?.expenses ?? [];
  const spent: Record<string, number> = {};
  // Two thread entries of 200 and 400 make 600, which puts them above a single rent entry of 500.
  // The rows are sorted from a copy, as sort would otherwise reorder the loaded answer, and
  // entries of one category keep their order because sort is stable.
  for (const { category, amount } of list) spent[category] = (spent[category] ?? 0) + amount;
  const spentOn = (category: string) => spent[category] ?? 0;
  return (
    <RecordList
      title="Expenses"
      action={<Button small label="+ New expense" onPress={() => go('new-expense')} />}
      load={expenses}
      rows={answer =>
        [...(answer.expenses ?? [])].sort((a, b) => spentOn(b.category) - spentOn(a.category))
      }
      head={({ total = 0 }) => {
        // Capital spending is part of the total, so operating is what remains: a total of 10,000
        // with 6,000 of capital leaves 4,000.
        const capital = sum(list, one => (one.is_capital ? one.amount : 0));
        return (
          <StatGrid
            stats={[
              { label: 'Total expenses', value: wholeMoney(total) },
              { label: 'Operating', value: wholeMoney(total - capital) },
              { label: 'Capital', value: wholeMoney(capital) },
            ]}
          />
        );
      }}
      section={({ category }) => `${labelOf(category)} (${wholeMoney(spentOn(category))})`}
      empty="No expenses recorded"
      row={(expense: Expense) => ({
        key: expense.id,
        title: expense.expense_date,
        lines: [expense.notes],
        right: wholeMoney(expense.amount),
        under: expense.is_capital ? 'Capital' : undefined,
      })}
    />
  );
}

/**
 * Built once when the module loads, in the order in which the categories are written.
 */
const CHOICES = Object.entries(CATEGORIES).map(([value, label]) => ({ value, label }));

/** Records what was spent. */
export function NewExpenseScreen() {
  return (
    <Page title="New expense">
      <EntryForm
        fields={{
          category: { label: 'Category', options: CHOICES, need: 'What was it for?' },
          amount: { label: 'Amount (KSh)', kind: 'amount', big: true, need: 'Enter the amount' },
          notes: { label: 'Notes', kind: 'note' },
          is_capital: {
            label: 'Capital spending',
            note: 'Buys something that lasts, such as a machine',
            kind: 'toggle',
          },
        }}
        call={tailorExpenseSave}
        button="Save expense"
        done={(_, { category, amount }) => [
          `${labelOf(category)} -- ${wholeMoney(amount)} recorded`,
        ]}
      />
    </Page>
  );
}
