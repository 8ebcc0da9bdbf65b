/*
 * Shows the courier's takings, delivery record, profit and revenue shares as read-only pages. Each
 * screen makes one load and hands it to Loaded or RecordList, which passes the answer on to the
 * render functions given here. The amounts come ready from the server; the one amount added up
 * here is the day's total with its COD. The screens share no state, and the two revenue lists
 * differ only in the call and the field they read. An answer without figures gives a short note in
 * place of a page of zeros.
 */
import {
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  StatGrid,
  signTone,
  useLoad,
} from '../../kit';
import {
  courierBySender,
  courierByZone,
  courierMoney,
  courierPerformance,
  courierProfit,
  type Share,
} from './calls';
import { COD, codLine, onTimeTone } from './looks';

/** What came in today, and who brought it. */
export function MoneyTodayScreen() {
  const day = useLoad(courierMoney);
  return (
    <Page title="Money today">
      <Loaded load={day}>
        {({ total = 0, by_method, owed = 0, delivery_fees, cod_collected = 0, by_rider = [] }) =>
          total > 0 || cod_collected > 0 ? (
            <>
              <StatGrid stats={[{ label: 'Total collected', value: money(total) }]} />
              <StatGrid
                stats={[
                  { label: 'Cash', value: money(by_method?.cash ?? 0) },
                  { label: 'M-Pesa', value: money(by_method?.mpesa ?? 0) },
                  { label: 'COD owed', value: money(owed), tone: owed > 0 ? COD : 'good' },
                ]}
              />
              <Lines
                lines={[
                  { label: 'Delivery fees', value: money(delivery_fees) },
                  { label: 'COD collected', value: money(cod_collected) },
                  { label: 'Total', value: money(total + cod_collected), strong: true },
                ]}
              />
              {by_rider.length ? (
                <Rows
                  label="By rider"
                  rows={by_rider.map(({ id, name, deliveries, fees, cod }) => ({
                    key: id,
                    title: name,
                    lines: [`${deliveries} deliveries`],
                    right: money(fees),
                    under: codLine(cod),
                    underTone: COD,
                  }))}
                />
              ) : null}
            </>
          ) : (
            <Note>No money recorded yet today. It updates as parcels are delivered.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * The two counts are added only to see whether there is anything to show, so failures without a
 * single delivery still give the figures. The percentages are not worked out from those counts but
 * shown as the server sent them. On time takes its colour from onTimeTone: 80 is good, 79 gets the
 * COD colour.
 */
export function PerformanceScreen() {
  const performance = useLoad(courierPerformance);
  return (
    <Page title="Delivery performance">
      <Loaded load={performance}>
        {({ on_time_pct = 0, failed_pct = 0, total_delivered = 0, total_failed = 0 }) =>
          total_delivered + total_failed ? (
            <>
              <StatGrid
                stats={[
                  { label: 'On time', value: `${on_time_pct}%`, tone: onTimeTone(on_time_pct) },
                  { label: 'Failed', value: `${failed_pct}%`, tone: 'bad' },
                ]}
              />
              <StatGrid
                stats={[
                  { label: 'Delivered', value: total_delivered },
                  { label: 'Failed', value: total_failed },
                ]}
              />
            </>
          ) : (
            <Note>Not enough data yet. Deliver 10 parcels to see trends.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Revenue decides between statement and note: 0 or a missing value gives the note. The minus
 * before rider pay and expenses is only text put in front, so both must arrive as positive
 * amounts. Net profit is the server's own figure and isn't recomputed from the lines above it;
 * signTone colours it by that value.
 */
export function PnlScreen() {
  const profit = useLoad(courierProfit);
  return (
    <Page title="Profit & Loss">
      <Loaded load={profit}>
        {({ delivery_fees, revenue, rider_pay, expenses, net_profit = 0, margin_pct }) =>
          revenue ? (
            <Lines
              lines={[
                { label: 'Delivery fees', value: money(delivery_fees) },
                { label: 'Total revenue', value: money(revenue), tone: 'good', strong: true },
                { label: 'Rider pay', value: `-${money(rider_pay)}`, tone: 'bad' },
                { label: 'Expenses', value: `-${money(expenses)}`, tone: 'bad' },
                {
                  label: 'Net profit',
                  value: money(net_profit),
                  note: `Margin: ${margin_pct}%`,
                  tone: signTone(net_profit),
                  strong: true,
                },
              ]}
            />
          ) : (
            <Note>No transactions yet this period.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * One row for both revenue lists, so a change here shows in each. With 12 parcels and a share_pct
 * of 30, the line reads "12 parcels · 30%".
 */
const shareOf = ({ id, name, parcels, share_pct, revenue }: Share) => ({
  key: id,
  title: name,
  lines: [`${parcels} parcels · ${share_pct}%`],
  right: money(revenue),
});
/**
 * Without lines there is no head, so the empty text isn't topped by a total. The total is the
 * answer's own field, not a sum of the lines shown.
 */
const totalOf = (lines: Share[] | undefined, total?: number) =>
  lines?.length ? <StatGrid stats={[{ label: 'Total', value: money(total) }]} /> : null;
const NONE = 'No deliveries yet this period.';

export function RevenueSenderScreen() {
  const revenue = useLoad(courierBySender);
  return (
    <RecordList
      title="Revenue by sender"
      load={revenue}
      head={({ senders, total }) => totalOf(senders, total)}
      rows={answer => answer.senders}
      empty={NONE}
      row={shareOf}
    />
  );
}

export function RevenueZoneScreen() {
  const revenue = useLoad(courierByZone);
  return (
    <RecordList
      title="Revenue by zone"
      load={revenue}
      head={({ zones, total }) => totalOf(zones, total)}
      rows={answer => answer.zones}
      empty={NONE}
      row={shareOf}
    />
  );
}
