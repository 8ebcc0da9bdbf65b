/*
 * Draws the butchery's dashboard, profit statement, expense list and the menu that leads to the
 * reports. The three screens with figures load one answer each through useLoad and draw from it
 * inside Loaded or RecordList. Sums, margins and totals arrive in that answer and are only
 * formatted here, so a wrong figure is not to be looked for in this code. The menu loads nothing:
 * it hands a screen's key to go.
 */
import {
  EntryForm,
  join,
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  useChoice,
  useLoad,
} from '../../kit';
import {
  butcheryDashboard,
  butcheryExpenseSave,
  butcheryExpenses,
  butcheryProfit,
  CATEGORIES,
} from './calls';
import { kilos } from './looks';

/**
 * The chosen key goes to the server as the period, while the value is what can be shown for it; a
 * change to a value leaves the request alone, a change to a key does not.
 */
const PERIODS = { day: 'day', week: 'week', month: 'month', quarter: 'quarter', year: 'year' };

/** How today goes, and the week so far. */
export function DashboardScreen({ go }: ScreenProps) {
  // An answer without today still draws the first grid, with 0 sales. Without week the second
  // block is left out, but an empty week still draws its heading, because an empty array counts as
  // true.
  const dashboard = useLoad(butcheryDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({ today, week }) => (
          <>
            <StatGrid
              label="Today"
              stats={[
                { label: 'Revenue', value: money(today?.total_revenue), tone: 'good' },
                { label: 'Weight', value: kilos(today?.total_kg) },
                { label: 'Sales', value: today?.sale_count ?? 0, onPress: () => go('today') },
              ]}
            />
            {week ? (
              <Rows
                label="This Week"
                rows={week.map(({ day, kg, revenue }) => ({
                  title: day,
                  lines: [kilos(kg)],
                  right: money(revenue),
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What is left of the takings. */
export function ProfitScreen() {
  // The chips are drawn outside Loaded, so another period can be picked whatever state the load is
  // in.
  const [period, chips] = useChoice('month', PERIODS);
  // The period is part of the request, so the figures belong to the chosen chip; the first request
  // asks for the month.
  const profit = useLoad(butcheryProfit, { period });
  return (
    <Page title="Profit & Loss">
      {chips}
      <Loaded load={profit}>
        {({ revenue, carcass_cost, gross_margin, expenses, net_profit }) => (
          <Lines
            lines={[
              { label: 'Revenue', value: money(revenue) },
              { label: 'Carcass Cost', value: money(carcass_cost) },
              {
                label: 'Gross Margin',
                value: money(gross_margin),
                tone: signTone(gross_margin),
                strong: true,
              },
              { label: 'Expenses', value: money(expenses) },
              {
                label: 'Net Profit',
                value: money(net_profit),
                tone: signTone(net_profit),
                strong: true,
              },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The first word of each entry must be a key of the butchery's screen table, since it is passed to
 * go as it stands. The rows appear in this order.
 */
const REPORTS = [
  ['dashboard', 'Dashboard', 'Today + weekly overview'],
  ['profit', 'Profit & Loss', 'Revenue, costs, and margins'],
  ['yield', 'Carcass Yield', 'Yield % per carcass'],
  ['variance', 'Variance', 'Expected vs collected'],
  ['expenses', 'Expenses', 'Monthly expense breakdown'],
] as const;

export const ReportsScreen = ({ go }: ScreenProps) => (
  <Page title="Reports">
    <Rows
      rows={REPORTS.map(([key, title, line]) => ({ title, lines: [line], onPress: () => go(key) }))}
    />
  </Page>
);

/** What was spent beside the carcasses. */
export function ExpensesScreen() {
  // One answer feeds both the rows and the total above them; the total is not added up from the
  // rows.
  const expenses = useLoad(butcheryExpenses);
  return (
    <RecordList
      title="Expenses"
      add={{
        label: 'Record Expense',
        // The form gets its close function from the list. The category starts as transport, so
        // only the description and the amount have a prompt for being left empty.
        form: close => (
          <EntryForm
            title="Record Expense"
            fields={{
              category: { label: 'Category', options: CATEGORIES, start: 'transport', stays: true },
              description: { label: 'Description', need: 'What was it for?' },
              amount: { label: 'Amount', kind: 'amount', need: 'Enter the amount' },
            }}
            call={butcheryExpenseSave}
            button="Save"
            // The list is not for everybody who records one.
            done={() => ['Expense recorded']}
            onClose={close}
          />
        ),
      }}
      load={expenses}
      rows={answer => answer.expenses}
      head={({ total }) => (
        <StatGrid stats={[{ label: 'This Month', value: money(total), tone: 'bad' }]} />
      )}
      row={({ id, description, category, date, amount }) => ({
        key: id,
        title: description,
        lines: [join(category, date)],
        right: money(amount),
        rightTone: 'bad',
      })}
    />
  );
}
