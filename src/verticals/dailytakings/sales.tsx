/*
 * Two lists of today's sales: one for everybody or one chosen person, with a button to void, and
 * one of a person's own entries, which can only be read. Both draw their rows with `saleRow` and
 * their sums with `dayTotals`, so a change to either function shows on both screens.
 */
import {
  formatTime,
  join,
  may,
  money,
  plural,
  RecordList,
  type RowItem,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSave,
} from '../../kit';
import {
  type DaySales,
  dailyMyEntries,
  dailyToday,
  dailyVoid,
  METHODS,
  type OwnSale,
  type Sale,
} from './calls';

const VOID = { text: 'VOID', ink: 'bad' };

/**
 * The `Partial` lets one function draw both kinds of sale, as a person's own entries need not name
 * who took them. A voided sale in the answer keeps its row, struck through and with a second pill.
 * A method that METHODS doesn't list is labelled "Cash".
 */
const saleRow = (sale: OwnSale & Partial<Sale>): RowItem => ({
  key: sale.id,
  title: money(sale.amount),
  lines: [join(sale.staff_name, sale.category_name, formatTime(sale.create_date))],
  struck: sale.voided,
  tint: sale.voided ? 'bad' : undefined,
  pill: [
    { text: METHODS.find(method => method.value === sale.method)?.label ?? 'Cash' },
    sale.voided && VOID,
  ],
});

const dayTotals = (day: Partial<DaySales<OwnSale>>, tone?: string) => (
  <StatGrid
    stats={[
      { label: 'Total', value: money(day.total), tone },
      { label: 'Cash', value: money(day.cash_total), tone },
      { label: 'M-Pesa', value: money(day.mpesa_total), tone },
    ]}
  />
);

/** The day's sales, of everybody or of one person, and the way to void a wrong one. */
export function TodayScreen({ me, staffFilter: staff_id }: ScreenProps & { staffFilter?: number }) {
  // No filter, or a filter of 0, becomes undefined and asks for no particular person. With a
  // filter, the name in the line under the title is taken from the first sale, so a day without
  // sales shows the count alone.
  const day = useLoad(dailyToday, { staff_id: staff_id || undefined });
  // One save serves the buttons of all rows, and each row hands over its own sale id. The button
  // is offered only to those with the "business" right, and not on a sale that is already void.
  const voiding = useSave(dailyVoid, { refused: 'Could not void the sale' });
  // Names the role and not the person, as in "Voided by manager". Without a role it falls back to
  // "owner".
  const reason = `Voided by ${me?.role || 'owner'}`;
  return (
    <RecordList
      title="Today's Sales"
      line={({ sales = [] }) =>
        join(plural(sales.length, 'sale'), staff_id && sales[0]?.staff_name)
      }
      load={day}
      head={dayTotals}
      rows={answer => answer.sales}
      empty="No sales recorded today"
      row={sale => ({
        ...saleRow(sale),
        actions:
          may('business', me) && !sale.voided
            ? [
                {
                  label: 'Void',
                  danger: true,
                  ...voiding.button({ sale_id: sale.id, reason }, sale.id),
                },
              ]
            : [],
      })}
    />
  );
}

/** What the person at the till has recorded today. */
export function MyEntriesScreen() {
  const day = useLoad(dailyMyEntries);
  return (
    <RecordList
      title="My Entries"
      line={({ sales = [] }) => `${plural(sales.length, 'entry', 'entries')} today`}
      load={day}
      head={answer => dayTotals(answer, 'good')}
      rows={answer => answer.sales}
      empty="You haven't recorded any sales today"
      row={saleRow}
    />
  );
}
