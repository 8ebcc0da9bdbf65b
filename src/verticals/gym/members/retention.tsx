/*
 * Shows who stays away, whose membership has lapsed, and how many of each month's newcomers
 * remain. The absence and cohort screens send the chosen span with their request, while the lapsed
 * list is loaded whole and narrowed here. The two member lists offer a reminder and a call on each
 * row, and the reminders already sent are remembered by the mounted component alone.
 */
import type { ReactNode } from 'react';
import {
  callTo,
  formatNumber,
  join,
  RecordList,
  type RowItem,
  useChoice,
  useLoad,
} from '../../../kit';
import { shortDay } from '../looks';
import { useReminders } from '../reach';
import { type Absentee, gymAtRisk, gymCohorts, gymLapsed, type Lapsed } from './calls';

/**
 * A missing days_absent means that no visit is known, which is different from 0 days and has to be
 * tested as undefined. With 21 days the right side reads "21d", and the line below appears only if
 * there is a date.
 */
const absence = ({ days_absent, last_attendance_date: last }: Absentee): Partial<RowItem> =>
  days_absent === undefined
    ? { right: 'Never', under: 'Never attended' }
    : { right: `${days_absent}d`, under: last && `Last: ${shortDay(last)}` };

/** Members who have paid and stay away: they are the next ones to leave. */
export function AtRiskScreen() {
  // The choices are object keys and therefore strings, so the number is made once, where it is
  // handed on.
  const [days, chips] = useChoice('14', { 7: '7 days', 14: '14 days', 30: '30 days' }, 'Absent');
  // Each choice begins with nobody reminded.
  return <Absent key={days} days={Number(days)} chips={chips} />;
}

/**
 * Stands apart from AtRiskScreen so that the key there can mount it anew. The choice itself lives
 * in the parent and survives that, while the list of reminded members in useReminders starts
 * empty.
 */
function Absent({ days, chips }: { days: number; chips: ReactNode }) {
  // The span is applied by the request. The rows are not filtered again here.
  const absent = useLoad(gymAtRisk, { days });
  const remind = useReminders();
  return (
    <RecordList
      title="At risk"
      line={({ count }) => [`${formatNumber(count)} at risk`, count ? 'bad' : 'good']}
      above={chips}
      load={absent}
      failed="Could not load at-risk list"
      rows={answer => answer.members}
      empty={['No at-risk members', `All active members have attended in the last ${days} days`]}
      emptyTone="good"
      row={member => ({
        key: member.id,
        title: member.name,
        lines: [join(member.phone, member.plan)],
        ...absence(member),
        rightTone: 'bad',
        actions: [remind(member), ...callTo(member.phone)],
      })}
    />
  );
}

/**
 * Days until expiry are negative once a membership has ended: -12 becomes 12 days since.
 */
const daysSince = ({ days_until_expiry }: Lapsed) => Math.abs(days_until_expiry);

/** Whose membership has ended, the longest ago first. */
export function ArrearsScreen({ all }: { all?: boolean }) {
  const lapsed = useLoad(gymLapsed);
  // The starting chip depends on how the screen is opened: everything with `all`, otherwise the
  // last 30 days. "All" is a limit like the others, so the filter below needs no special case for
  // it.
  const [days, chips] = useChoice(
    all ? '9999' : '30',
    { 7: 'This week', 30: 'This month', 9999: 'All' },
    'Lapsed',
  );
  const remind = useReminders();
  // The filter yields a new array, so sorting in place leaves the loaded data alone. The sort uses
  // the signed days: -40 comes before -5, which puts the longest lapse on top. The count in the
  // heading is taken from this same list and follows the chip.
  const shown = (lapsed.data?.members ?? [])
    .filter(member => daysSince(member) <= Number(days))
    .sort((a, b) => a.days_until_expiry - b.days_until_expiry);
  return (
    <RecordList
      title="Arrears"
      line={() => [`${shown.length} lapsed`, shown.length ? 'bad' : 'good']}
      above={chips}
      load={lapsed}
      rows={() => shown}
      empty="No lapsed members"
      emptyTone="good"
      row={member => ({
        key: member.id,
        title: member.name,
        lines: [join(member.phone, member.plan)],
        right: `${daysSince(member)}d`,
        rightTone: 'bad',
        under: `Expired ${shortDay(member.expiry_date)}`,
        actions: [remind(member), ...callTo(member.phone)],
      })}
    />
  );
}

/** How many of those who joined in a month are still there. */
export function CohortsScreen() {
  const [months, chips] = useChoice('6', { 6: 'Last 6 months', 12: 'Last 12 months' });
  // The month count is part of the request, as a number.
  const cohorts = useLoad(gymCohorts, { months: Number(months) });
  // The percentage arrives ready and only picks the pill's colour: 70 and above is good, 40 up to
  // 70 is warn, below 40 is bad. The month serves as the row's key, so it must not occur twice in
  // an answer.
  return (
    <RecordList
      title="Cohorts"
      line="Who joined, and who stayed"
      above={chips}
      load={cohorts}
      rows={answer => answer.cohorts}
      empty="Not enough data yet — cohorts show after 2 months"
      row={({ month, joined, still_active, retention_pct: kept }) => ({
        key: month,
        title: month,
        lines: [`${joined} joined · ${still_active} remain`],
        pill: { text: `${kept}%`, ink: kept >= 70 ? 'good' : kept >= 40 ? 'warn' : 'bad' },
      })}
    />
  );
}
