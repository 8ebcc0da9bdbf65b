/*
 * Shows two read-only views of the gym: the figures of the day and month, and the list of people
 * on the floor. The dashboard loads its figures once when it opens and hides the money from those
 * without the business right. The floor list keeps itself fresh with a timer that lives as long as
 * the screen.
 */
import { useEffect } from 'react';
import {
  formatNumber,
  formatTime,
  join,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../../kit';
import { gymDashboard, gymInNow } from './calls';

/** The day and the month at a glance; each figure leads to the people behind it. */
export function DashboardScreen({ link, me }: ScreenProps) {
  // Decides on all the money here: MRR and the month to date. Without the right those entries are
  // false, and the counts of people remain.
  const seesMonth = may('business', me);
  const dashboard = useLoad(gymDashboard);
  return (
    <Page title="Today">
      <Loaded load={dashboard} failed="Could not load dashboard">
        {({ renewals_due_7d = 0, expired_not_renewed = 0, ...now }) => {
          // Missing revenue counts as 0, so the sum below does not turn into NaN.
          const { mtd_revenue = 0, last_month_revenue: last = 0 } = now;
          // The change in whole percent: 90,000 after 120,000 gives -25. Without revenue last
          // month it is 0, since dividing by zero would give Infinity or NaN. A minus comes with
          // the number, while the plus is added where it is shown, so no change reads +0%.
          const change = last > 0 ? Math.round(((mtd_revenue - last) / last) * 100) : 0;
          return (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'Active members',
                    value: formatNumber(now.active_members),
                    tone: 'good',
                  },
                  seesMonth && { label: 'MRR', value: money(now.mrr) },
                  { label: 'In today', value: formatNumber(now.today_checkins) },
                  {
                    label: 'On the floor now',
                    value: formatNumber(now.capacity_now),
                    onPress: link('innow'),
                  },
                ]}
              />
              <StatGrid
                stats={[
                  seesMonth && {
                    label: 'Month to date',
                    value: money(mtd_revenue),
                    sub: `${change < 0 ? '' : '+'}${change}% vs last month (${money(last)})`,
                    subTone: change < 0 ? 'bad' : 'good',
                  },
                ]}
              />
              <StatGrid
                stats={[
                  {
                    label: 'Renewals due (7d)',
                    value: formatNumber(renewals_due_7d),
                    tone: renewals_due_7d ? 'warn' : 'good',
                    onPress: link('renewals'),
                  },
                  {
                    label: 'Expired, not renewed',
                    value: formatNumber(expired_not_renewed),
                    tone: expired_not_renewed ? 'bad' : 'good',
                    onPress: link('arrears', { all: true }),
                  },
                ]}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

const REFRESH_MS = 30_000;

/**
 * 45 gives "45 min", 60 gives "1h" and 135 gives "2h 15m". On a full hour the remainder is 0,
 * which the filter drops, so no "0m" is shown.
 */
const timeOnFloor = (minutes: number) =>
  minutes < 60
    ? `${minutes} min`
    : [`${Math.floor(minutes / 60)}h`, minutes % 60 && `${minutes % 60}m`]
        .filter(Boolean)
        .join(' ');

/** Who is on the floor, looked at again every half minute. */
export function InNowScreen() {
  const now = useLoad(gymInNow);
  // Taken out so that the effect depends on this function alone; with the whole load as
  // dependency, each new answer could restart the timer.
  const { reload } = now;
  useEffect(() => {
    const timer = setInterval(reload, REFRESH_MS);
    // Stops the timer when the screen closes or reload changes; otherwise old timers would go on
    // asking beside the new one.
    return () => clearInterval(timer);
  }, [reload]);
  return (
    <RecordList
      title={now.data ? `${now.data.count ?? 0} in now` : 'In now'}
      load={now}
      rows={answer => answer.members}
      empty="Nobody checked in yet"
      row={visitor => ({
        key: visitor.id,
        title: visitor.name,
        lines: [
          join(`In at ${formatTime(visitor.checked_in_at)}`, timeOnFloor(visitor.elapsed_minutes)),
        ],
        right: visitor.member_number,
      })}
    />
  );
}
