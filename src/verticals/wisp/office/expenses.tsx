/*
 * Records expenses and shows them by category, by node and as recurring costs. The first screen
 * sets an entry form above the recent expenses, so that both are at hand together. The category
 * screen reloads by the period picked in its chips. The upstream and recurring screens take no
 * input and show the totals that come with their answers.
 */
import {
  EntryForm,
  FormCard,
  formatNumber,
  join,
  may,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
  visible,
  wholeMoney,
} from '../../../kit';
import { total, useReportPeriod } from '../report';
import {
  CATEGORIES,
  wispExpense,
  wispExpenses,
  wispExpensesByCategory,
  wispRecurring,
  wispUpstream,
} from './calls';

/**
 * The form requires an amount and marks the category as staying, which suits several entries of
 * one kind in a row. A category that was not chosen is sent as '' because ExpenseEntry requires a
 * string.
 */
export function RecordExpenseScreen({ me }: ScreenProps) {
  // Loaded for the list under the form. The rows pass through `visible` with the signed-in person,
  // and the text for an empty list follows suit: it speaks of today for those without 'business'.
  const expenses = useLoad(wispExpenses);
  return (
    <RecordList
      title="Record an expense"
      above={
        <FormCard>
          <EntryForm
            title="New"
            fields={{
              amount: { label: 'Amount (KSh)', kind: 'amount', need: 'Enter the amount' },
              category: {
                label: 'Category',
                options: CATEGORIES,
                stays: true,
              },
              description: { label: 'What was it for' },
              supplier: { label: 'Supplier (optional)' },
            }}
            call={wispExpense}
            entry={({ category = '', ...typed }) => ({ ...typed, category })}
            button="Save expense"
            busyLabel="Saving…"
            refused="Failed"
            done={() => ['Done.']}
          />
        </FormCard>
      }
      load={expenses}
      rows={answer => visible(answer.expenses, me)}
      empty={may('business', me) ? 'No expenses recorded yet.' : 'No expenses today.'}
      section={() => 'Recent'}
      row={one => ({
        key: one.id,
        title: one.description,
        lines: [join(one.date, one.category), one.supplier],
        right: wholeMoney(one.amount),
        rightTone: 'warn',
      })}
    />
  );
}

/**
 * The period is part of the request, so the rows and the total on top come from one answer and
 * cover the same span. Rows are keyed by category name, which must therefore be unique within an
 * answer.
 */
export function ExpensesByCategoryScreen() {
  // The hook gives both the chosen period and the chips that change it; the chips have to be
  // shown, or the period could not be changed from this screen.
  const [period, chips] = useReportPeriod();
  return (
    <RecordList
      title="Expenses by category"
      above={chips}
      load={useLoad(wispExpensesByCategory, { period })}
      rows={answer => answer.categories}
      empty="No expenses in this period."
      head={answer => <StatGrid stats={[total('Total', answer.total, 'warn')]} />}
      row={one => ({
        key: one.category,
        title: one.category,
        lines: [`${one.count} entries`],
        right: wholeMoney(one.amount),
        rightTone: 'warn',
      })}
    />
  );
}

/** What the links cost that the business buys for its nodes. */
export const UpstreamCostScreen = () => (
  <RecordList
    title="Upstream cost"
    load={useLoad(wispUpstream)}
    rows={answer => answer.nodes}
    empty="No nodes with upstream configured."
    head={({ total_spent, expected_monthly }) => (
      <StatGrid
        stats={[
          total('Spent on bandwidth', total_spent, 'warn'),
          total('Expected monthly', expected_monthly),
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.name,
      lines: [join(one.provider, `${one.bandwidth} Mbps`, `${one.subscribers} subscribers`)],
      right: wholeMoney(one.monthly_cost),
      rightTone: 'warn',
    })}
  />
);

/**
 * Both figures on top come from the answer. The rows show each amount for its own recurring
 * period, so adding them up need not give the monthly equivalent.
 */
export const RecurringExpensesScreen = () => (
  <RecordList
    title="Recurring expenses"
    load={useLoad(wispRecurring)}
    rows={answer => answer.expenses}
    empty="No recurring expenses set up."
    head={answer => (
      <StatGrid
        stats={[
          { label: 'Recurring', value: formatNumber(answer.count) },
          {
            label: 'Monthly equivalent',
            value: wholeMoney(answer.monthly_equivalent),
            tone: 'warn',
          },
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.description,
      lines: [join(one.category, one.recurring_period), one.supplier],
      right: wholeMoney(one.amount),
      rightTone: 'warn',
    })}
  />
);
