import {
  brand,
  formatAmount,
  formatDay,
  formatTime,
  Loaded,
  Page,
  RecordList,
  StatGrid,
  tw,
  useChoice,
  useLoad,
} from '../../../kit';
import { salonAudit, salonOverview } from './calls';

/** What now: who is still to come, who waits, who is here. */
export function DashboardOverviewScreen() {
  // The dash appears only for a count that is absent; because of ??, a real 0 is still shown as 0.
  // The walk-in queue is coloured only when somebody is in it, so 0 and an absent count both stay
  // plain.
  const now = useLoad(salonOverview);
  return (
    <Page title="Dashboard" line="Today at a glance">
      <Loaded load={now}>
        {({ revenue_today, walkin_queue, ...counts }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Revenue today', value: formatAmount(revenue_today), tone: 'primary' },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Sessions today', value: counts.sessions_today ?? '—' },
                { label: 'Appointments left', value: counts.appointments_remaining ?? '—' },
                {
                  label: 'Walk-in queue',
                  value: walkin_queue ?? '—',
                  tone: walkin_queue ? tw.amber500 : undefined,
                },
                { label: 'Staff on duty', value: counts.staff_count ?? '—' },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What was done to sessions and appointments, and by whom. */
export function AuditScreen() {
  const [days, chips] = useChoice('7', { 7: '7d', 14: '14d', 30: '30d' });
  // The choice is kept as text, as it comes from the keys of the chips, while the call takes a
  // number; '14' becomes 14 here.
  const audit = useLoad(salonAudit, { days: Number(days) });
  return (
    <RecordList
      title="Audit log"
      above={chips}
      load={audit}
      rows={answer => answer.entries}
      empty="No audit entries"
      row={({ type, action, detail, timestamp, user }) => {
        // The timestamp is optional, and && keeps an absent one away from the date and time
        // formatters. The line then names only the user.
        const when =
          timestamp &&
          `${formatDay(timestamp, { day: 'numeric', month: 'short' })} ${formatTime(timestamp)}`;
        // Only the type 'session' gets the S; whatever else arrives is shown as an A.
        return {
          title: action,
          lines: [detail, `${when ?? ''} by ${user}`],
          pill:
            type === 'session'
              ? { text: 'S', fill: brand.washGreen }
              : { text: 'A', fill: tw.blue50 },
        };
      }}
    />
  );
}
