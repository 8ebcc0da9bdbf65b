import type { ReactNode } from 'react';
import type { Call } from '../../api/call';
import {
  Bars,
  formatDay,
  formatNumber,
  join,
  Loaded,
  money,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  signTone,
  spanFrom,
  sum,
  useChoice,
  useLoad,
} from '../../kit';
import type { Answer } from '../../kit/useLoad';
import { type LogEntry, type Period, poultryCost, poultryLog, poultryMoney } from './calls';
import { logRow, recorderOf } from './daily';
import { kilos, words } from './looks';

const PERIODS: Record<Period, string> = { week: 'week', month: 'month', quarter: 'quarter' };

interface ReportProps<A> {
  title: string;
  call: Call<{ period: Period }, A>;
  children: (answer: Answer<A>, period: Period) => ReactNode;
}

/** What the server tells about a period. */
function Report<A>({ title, call, children }: ReportProps<A>) {
  const [period, chips] = useChoice('month', PERIODS);
  return (
    <Page title={title}>
      {chips}
      <Loaded load={useLoad(call, { period })}>{answer => children(answer, period)}</Loaded>
    </Page>
  );
}

/** The records of one type, put together by what they have in common. */
function grouped(entries: LogEntry[] = [], type: string, by: (entry: LogEntry) => string) {
  const groups = new Map<string, LogEntry[]>();
  for (const entry of entries.filter(one => one.type === type))
    groups.set(by(entry), [...(groups.get(by(entry)) ?? []), entry]);
  return [...groups];
}

export const ProductionTrends = () => (
  <Report title="Production Trends" call={poultryLog}>
    {({ entries }, period) => (
      <Bars
        label={period === 'week' ? 'Eggs a day' : 'Eggs a week'}
        empty="No eggs in this period"
        bars={grouped(entries, 'eggs', ({ day = '' }) =>
          period === 'week' ? day : spanFrom(day, 'week'),
        ).map(([first, list]) => {
          const good = sum(list, one => one.good_eggs);
          const broken = sum(list, one => one.broken_eggs);
          return {
            label: `${period === 'week' ? '' : 'From '}${formatDay(first)}`,
            value: formatNumber(good + broken),
            amount: good + broken,
            note: `${formatNumber(good)} good, ${formatNumber(broken)} broken`,
          };
        })}
      />
    )}
  </Report>
);

export const MortalityReport = () => (
  <Report title="Mortality Report" call={poultryLog}>
    {({ entries }) => (
      <Rows
        empty="No bird died in this period"
        rows={grouped(entries, 'mortality', ({ flock }) => flock).map(([flock, list]) => ({
          title: flock,
          lines: grouped(list, 'mortality', ({ cause }) => words(cause)).map(
            ([cause, some]) => `${cause}: ${sum(some, one => one.count)}`,
          ),
          right: `${sum(list, one => one.count)} dead`,
          rightTone: 'bad',
        }))}
      />
    )}
  </Report>
);

export const FeedReport = () => (
  <Report title="Feed Consumption" call={poultryLog}>
    {({ entries }) => (
      <Bars
        empty="No feed was given in this period"
        bars={grouped(entries, 'feed', one => one.feed_type ?? '').map(([feed, list]) => {
          const amount = sum(list, one => one.quantity_kg);
          const flocks = new Set(list.map(({ flock }) => flock));
          return {
            label: feed,
            value: `${kilos(amount)} kg`,
            amount,
            note: join(money(sum(list, one => one.cost)), [...flocks].join(', ')),
          };
        })}
      />
    )}
  </Report>
);

export const ExpenseReport = () => (
  <Report title="Expense Report" call={poultryMoney}>
    {({ spent = {} }) => {
      const all = Object.entries(spent);
      return (
        <Bars
          label={`In all ${money(sum(all, ([, amount]) => amount))}`}
          empty="Nothing was spent in this period"
          bars={all.map(([label, amount]) => ({ label, value: money(amount), amount }))}
        />
      );
    }}
  </Report>
);

/** What the eggs of each flock are worth, less what it ate and was given. */
export const FlockProfit = () => (
  <Report title="Flock P&L" call={poultryCost}>
    {({ per_flock = [] }) => (
      <Rows
        empty="No data"
        rows={per_flock.map(({ flock_id, flock, total_eggs, income, cost }) => ({
          key: flock_id,
          title: flock,
          lines: [
            `${plural(total_eggs, 'egg')}, worth ${money(income)}`,
            `Feed and vaccines ${money(cost)}`,
          ],
          right: money(income - cost),
          rightTone: signTone(income - cost),
        }))}
      />
    )}
  </Report>
);

/** What the person who looks has recorded. */
export function WorkLog({ me }: ScreenProps) {
  const [period, chips] = useChoice('month', PERIODS);
  return (
    <RecordList
      title="My Work Log"
      above={chips}
      load={useLoad(poultryLog, { period })}
      rows={({ entries }) => entries?.filter(one => recorderOf(one) === me?.name)}
      empty="You have recorded nothing in this period"
      section={({ day }) => formatDay(day)}
      row={logRow}
    />
  );
}
