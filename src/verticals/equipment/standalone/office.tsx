/*
 * Three back-office screens share one path: useLoad runs a call, and its result goes whole to
 * RecordList or Loaded, which draws it. The customer and expense screens are lists described by
 * props, where a row function turns one record into the text and tones to show. The expense list
 * also opens a form that sends a new record through a call of its own. The profit screen differs
 * in that its load depends on a period the user picks, and it works out some figures itself when
 * the answer lacks them.
 */
import {
  cents,
  EntryForm,
  type FormProps,
  humanize,
  join,
  Lines,
  Loaded,
  money,
  Page,
  plural,
  RecordList,
  StatGrid,
  signTone,
  sum,
  useChoice,
  useLoad,
} from '../../../kit';
import { equipmentCustomers } from '../customers/calls';
import { equipmentExpense, equipmentExpenses } from '../money/calls';
import { equipmentStandaloneProfitSummary } from './calls';

/** What each customer has spent, and how their hires went. */
export function CustomersScreen() {
  // The shortfall and late parts become text only when their counts are not zero. A customer with
  // 2 late returns gets "2 late", while a count of 0 hands join the 0 itself, because && returns
  // its left side.
  const customers = useLoad(equipmentCustomers);
  return (
    <RecordList
      title="Customers"
      load={customers}
      search={{ hint: 'Search a customer', texts: ({ name, phone }) => [name, phone] }}
      empty={['No customers yet', 'Customers appear here once their first booking is created.']}
      row={customer => ({
        key: customer.id,
        title: customer.name,
        lines: [
          join(
            plural(customer.hire_count, 'hire'),
            customer.phone,
            customer.total_shortfall && `${customer.total_shortfall} shortfall`,
            customer.late_returns && `${customer.late_returns} late`,
          ),
        ],
        right: money(customer.lifetime_spend),
        rightTone: 'primary',
      })}
    />
  );
}

/**
 * This list is shared: the expense form below adds 'Other' after these entries, while the sample
 * expense form offers them as they stand. Both forms start on the literal 'Crew wages', so
 * renaming that entry means changing the starting value in both places too.
 */
export const COSTS = [
  'Crew wages',
  'Transport and fuel',
  'Repairs',
  'Cleaning',
  'Store rent',
  'Sub-hire',
];

/** What the yard spends. */
export function ExpensesScreen() {
  // The total above the list is summed here from the loaded expenses, so it covers what the call
  // returned and nothing else: 3,200 and 800 give 4,000. With an empty list the head is null,
  // which leaves only the empty message. An expense without a description takes its category as
  // title, and one without an id falls back to its place in the list as key.
  const expenses = useLoad(equipmentExpenses);
  return (
    <RecordList
      title="Expenses"
      add={{
        label: 'Record expense',
        // The list hands over its own close function, which reaches EntryForm as onClose through
        // the spread in ExpenseForm.
        form: close => <ExpenseForm onClose={close} />,
      }}
      load={expenses}
      head={list =>
        list.length ? (
          <StatGrid
            stats={[
              { label: 'Total recorded', value: money(sum(list, expense => expense.amount)) },
            ]}
          />
        ) : null
      }
      empty={[
        'No expenses recorded',
        'Record yard costs here so profit calculations are accurate.',
      ]}
      row={(expense, i) => ({
        key: expense.id ?? i,
        title: expense.description || humanize(expense.category),
        lines: [join(humanize(expense.category), expense.date, expense.reference)],
        right: money(expense.amount),
        rightTone: 'bad',
      })}
    />
  );
}

/**
 * The typed description is sent twice, under its own name and as note, and the closing message
 * then reads note back from the entry. Only the description and the amount carry a need text; the
 * category already has a starting value and the reference is marked optional. The closing message
 * puts the category in lower case, so "Transport and fuel" reads "transport and fuel" after the
 * amount.
 */
const ExpenseForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Record expense"
    fields={{
      description: {
        label: 'What was it for',
        hint: 'Lorry fuel, trip to Machakos',
        need: 'What was it for?',
      },
      amount: { label: 'Amount (KES)', kind: 'amount', hint: '3200', need: 'Enter a valid amount' },
      category: { label: 'Category', options: [...COSTS, 'Other'], start: 'Crew wages' },
      reference: { label: 'Reference (booking / vehicle)', hint: 'Optional' },
    }}
    call={equipmentExpense}
    entry={typed => ({ ...typed, note: typed.description })}
    button="Record it"
    refused="Save failed"
    done={(_, { note, amount, category }) => [join(note, money(amount), category.toLowerCase())]}
  />
);

/** What is left of the hires, and which items brought it. */
export function ProfitScreen() {
  // The period starts as 'month'. The hook returns the current choice together with the chips that
  // change it, so the two cannot drift apart.
  const [period, chips] = useChoice('month', {
    week: 'week',
    month: 'month',
    quarter: 'quarter',
    year: 'year',
  });
  // The chosen period goes along as the argument of the call, and the same value is printed in the
  // P&L label so the reader can tell which span the figures belong to.
  const profit = useLoad(equipmentStandaloneProfitSummary, { period });
  // The chips stand outside Loaded, so they stay on the page whatever state the load is in and
  // another period can still be picked.
  return (
    <Page title="Profit">
      {chips}
      <Loaded load={profit}>
        {({ by_item = [], ...sums }) => {
          // The sum may arrive under any of three names, and || takes the first that is neither
          // missing nor zero. With revenue 0 and revenue_mtd 45,000 the result is 45,000; if all
          // three are missing or zero, it is 0.
          const revenue = sums.revenue || sums.revenue_mtd || sums.hire_revenue || 0;
          // Expenses follow the same rule with two names, ending in 0 so that the subtraction
          // below always has a number to work with when both are absent.
          const expenses = sums.expenses || sums.total_expenses || 0;
          // Here ?? is used instead of ||, because a reported net profit of 0 is a real answer and
          // must be kept. Only a missing one is worked out: revenue 45,000 less expenses 12,000
          // gives 33,000. The result can be negative, which is why its tone is taken from its
          // sign.
          const net = sums.net_profit ?? cents(revenue - expenses);
          // Gross profit falls back to the full revenue when none is reported, so expenses then
          // show up only in the net line. In the second block an item is labelled by name, then by
          // item, then by nothing, and its value is revenue unless that is missing or zero, in
          // which case amount is used. A by_item left out of the answer has already become an
          // empty list.
          return (
            <>
              <Lines
                label={`P&L · ${period}`}
                lines={[
                  { label: 'Hire revenue', value: money(revenue), tone: 'primary' },
                  { label: 'Total expenses', value: money(expenses), tone: 'bad' },
                  { label: 'Gross profit', value: money(sums.gross_profit ?? revenue) },
                  {
                    label: 'Net profit',
                    value: money(net),
                    tone: signTone(net),
                    strong: true,
                  },
                ]}
              />
              <Lines
                label="By item"
                lines={by_item.map(item => ({
                  label: item.name ?? item.item ?? '',
                  value: money(item.revenue || item.amount),
                  tone: 'primary',
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
