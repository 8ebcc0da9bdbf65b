/*
 * Shows the bakery's figures without changing them: the profit statement for a chosen period, the
 * dashboard of the day, and the ingredients with their prices. Sums and counts arrive ready from
 * the server, and the code here formats them, picks colours and supplies defaults for parts that
 * are missing. The dashboard also leads on, as its tiles open the screens where the details are.
 */
import {
  Bars,
  join,
  Lines,
  Loaded,
  Note,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  usePeriod,
  wholeMoney,
} from '../../../kit';
import { percent } from '../looks';
import { bakeryDashboard, bakeryProfit, bakeryStock } from './calls';

/** The statement as the server lays it out, row by row. */
export function ProfitScreen() {
  // The period is both the query of the load below and the word in the closing note, so the two
  // agree when another chip is chosen.
  const [period, chips] = usePeriod();
  const profit = useLoad(bakeryProfit, { period }, { refused: 'Could not load profit data' });
  // The minus sign is put before the formatted absolute amount, so −1200 is formatted as 1200 with
  // the sign in front. A bar's length is read from the leading digits of w: "45%" gives 45, while
  // "1%" or a text without a number gives 2, so that even the smallest share stays visible. The
  // tone of the bars depends on the exact label "Owner drawings", which must match what the server
  // sends.
  return (
    <Page title="Profit & loss">
      {chips}
      <Loaded load={profit}>
        {({ has_data, pnl = [], stats = [], expense_split = [], cash = [] }) =>
          has_data ? (
            <>
              <Lines
                lines={pnl.map(row => ({
                  label: row.label,
                  value: `${row.amount < 0 ? '−' : ''}${wholeMoney(Math.abs(row.amount))}`,
                  note: row.note,
                  strong: row.bold || Boolean(row.bg),
                  tone: row.color,
                }))}
              />
              <StatGrid
                stats={stats.map(({ k, v, sub, ink }) => ({ label: k, value: v, sub, tone: ink }))}
              />
              <Bars
                label="Where the money went"
                bars={expense_split.map(({ k, v, pct, w }) => ({
                  label: k,
                  value: join(v, pct),
                  share: Math.max(2, Number.parseInt(w, 10) || 0),
                  tone: k === 'Owner drawings' ? 'dim' : undefined,
                }))}
              />
              <Lines
                label="Cash position"
                lines={cash.map(({ k, v }) => ({ label: k, value: v }))}
              />
            </>
          ) : (
            <Note>
              No sales or expenses recorded this period. Record a sale or a batch to see your P&L.
            </Note>
          )
        }
      </Loaded>
      <Note>
        {`The figures are ${period}'s. Switch to a different period to see the same lines over a longer or shorter range.`}
      </Note>
    </Page>
  );
}

/** How today goes, and what needs the owner. */
export function DashboardScreen({ go }: ScreenProps) {
  const dashboard = useLoad(bakeryDashboard);
  // Counts and lists have defaults, so an answer without them shows zeros and leaves out the two
  // lists. The profit of the month has none on purpose: undefined means that it was not sent, and
  // the whole month is then left out, whereas a profit of 0 is shown, in the good tone. The
  // remaining fields are gathered in sums.
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({
          orders_due = 0,
          below_margin_count = 0,
          mtd_profit,
          orders_due_list = [],
          below_margin_list = [],
          ...sums
        }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Today',
                  value: wholeMoney(sums.today_sales),
                  sub: plural(sums.today_sale_count, 'sale'),
                  tone: 'good',
                  // The takings screen is named by its route, as are the two below; renaming a
                  // route means changing it here.
                  onPress: () => go('takings'),
                },
                {
                  label: 'Orders due',
                  value: orders_due,
                  sub: 'To deliver today',
                  tone: orders_due > 0 ? 'warn' : 'ink',
                  onPress: () => go('orders'),
                },
                {
                  label: 'Below margin',
                  value: below_margin_count,
                  sub: 'Products under their target',
                  tone: below_margin_count > 0 ? 'warn' : 'good',
                  onPress: () => go('range'),
                },
              ]}
            />
            {orders_due_list.length ? (
              <Rows
                label="Due today"
                rows={orders_due_list.map(order => ({
                  title: order.customer,
                  lines: [order.description],
                  right: wholeMoney(order.total),
                }))}
              />
            ) : null}
            {below_margin_list.length ? (
              <Rows
                label="Below target margin"
                rows={below_margin_list.map(({ name, margin }) => ({
                  title: name,
                  right: percent(margin),
                  rightTone: 'warn',
                }))}
              />
            ) : null}
            {mtd_profit === undefined ? null : (
              <StatGrid
                stats={[
                  { label: 'MTD revenue', value: wholeMoney(sums.mtd_revenue) },
                  { label: 'MTD expenses', value: wholeMoney(sums.mtd_expenses), tone: 'warn' },
                  {
                    label: 'MTD profit',
                    value: wholeMoney(mtd_profit),
                    tone: mtd_profit < 0 ? 'warn' : 'good',
                  },
                ]}
              />
            )}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What to buy, at what price, and from whom. */
export function StockScreen() {
  // Loaded without a query: the search below works on the names and suppliers of the items in this
  // answer.
  const stock = useLoad(bakeryStock);
  // A pack without a unit is taken to be in grams, so a size of 500 reads "500g". An empty
  // supplier is spelled out as "No supplier", which tells the buyer that one still has to be
  // found. The price on the right is for the whole pack.
  return (
    <RecordList
      title="Ingredient stock & shopping"
      load={stock}
      rows={answer => answer.items}
      empty="No ingredients yet"
      search={{ hint: 'Search an ingredient', texts: one => [one.name, one.supplier] }}
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          join(
            `${one.pack_size}${one.pack_unit || 'g'}`,
            one.category,
            one.supplier || 'No supplier',
          ),
        ],
        right: wholeMoney(one.buy_price),
      })}
    />
  );
}
