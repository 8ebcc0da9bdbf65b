/*
 * Reports attendance in four read-only screens: today at all sites, today for those who look after
 * a site, the marks of this month, and what came against what was deployed. The two views of today
 * share one call and differ in layout and colouring. The two monthly ones ask for the span that
 * monthToDate gives. Marking is left to another screen, which the site view links to.
 */
import {
  humanize,
  Loaded,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
} from '../../../kit';
import { monthToDate } from '../looks';
import { labourHistory, labourReconcile, labourToday } from './calls';
import { MARKS } from './marks';

/** Who came today, at every site. */
export function AttendanceTodayScreen() {
  // The totals are added up here from the sites' own counts, so they agree with the rows below.
  // Late counts as having come and is coloured good, while a half day is coloured bad. A status
  // unknown to MARKS leaves its text blank instead of failing.
  const day = useLoad(labourToday);
  return (
    <Page title="Attendance Today" line={day.data?.date}>
      <Loaded load={day}>
        {({ sites = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Present', value: sum(sites, ({ present }) => present), tone: 'good' },
                { label: 'Absent', value: sum(sites, ({ absent }) => absent), tone: 'bad' },
                { label: 'Expected', value: sum(sites, ({ total }) => total) },
              ]}
            />
            {sites.map(site => (
              <Rows
                key={site.site_id}
                label={site.site_name}
                rows={[
                  {
                    title: `${site.present} present · ${site.absent} absent`,
                    right: `${site.marked}/${site.total} marked`,
                  },
                  ...(site.entries ?? []).map(one => ({
                    title: one.worker_name,
                    right: MARKS[one.status]?.text,
                    rightTone: ['present', 'late'].includes(one.status) ? 'good' : 'bad',
                  })),
                ]}
              />
            ))}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Today at the sites of whoever looks after them. */
export function MySiteAttendanceScreen({ go }: ScreenProps) {
  // The list of sites is not narrowed here: it shows whatever the call returns for this person,
  // and an empty one gives the note. Only "present" is coloured good, so late shows as bad, unlike
  // in the view of all sites. The button passes no site, as that is picked on the marking screen.
  const day = useLoad(labourToday);
  return (
    <Page title="My Site">
      <Loaded load={day}>
        {({ sites = [] }) =>
          sites.length ? (
            sites.map(site => (
              <Rows
                key={site.site_id}
                label={site.site_name}
                rows={[
                  {
                    title: `${site.present} present · ${site.absent} absent · ${site.marked}/${site.total} marked`,
                    actions: [
                      { label: 'Mark Attendance', onPress: () => go('labour-mark-attendance') },
                    ],
                  },
                  ...(site.entries ?? []).map(one => ({
                    title: one.worker_name,
                    right: humanize(one.status),
                    rightTone: one.status === 'present' ? 'good' : 'bad',
                  })),
                ]}
              />
            ))
          ) : (
            <Note>No sites assigned to you</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Just the two clear cases. Late, half day and any other status fall back to 'warn' where this is
 * read.
 */
const INK: Record<string, string> = { present: 'good', absent: 'bad' };

/** Every mark of this month. */
export function AttendanceHistoryScreen() {
  // The figures at the head come from the server's summary and not from the rows, so a search
  // narrows the list and leaves them as they are. A missing summary gives zeros.
  const history = useLoad(labourHistory, monthToDate());
  return (
    <RecordList
      title="Attendance History"
      load={history}
      head={({ summary = {} }) => (
        <StatGrid
          stats={[
            { label: 'Records', value: summary.total ?? 0 },
            { label: 'Present', value: summary.present ?? 0, tone: 'good' },
            { label: 'Rate', value: `${summary.present_rate ?? 0}%` },
          ]}
        />
      )}
      rows={({ records }) => records}
      search={{ hint: 'Search a worker or site', texts: one => [one.worker_name, one.site_name] }}
      row={one => ({
        title: one.worker_name,
        lines: [one.site_name],
        right: one.date,
        under: humanize(one.status),
        underTone: INK[one.status] ?? 'warn',
      })}
    />
  );
}

/** How much of what was deployed came, site by site. Every month counts as 30 days. */
export function AttendanceReconciliationScreen() {
  // The rate sets days present against workers times 30: with 10 deployed and 240 present it is
  // 240 / 300, or 80%. A site with nobody deployed shows 0%, which also avoids dividing by zero.
  const sites = useLoad(labourReconcile, monthToDate());
  return (
    <RecordList
      title="Attendance Reconciliation"
      line="Deployed vs Present — this month"
      load={sites}
      row={({ site_id, site_name, deployed, present, absent }) => ({
        key: site_id,
        title: site_name,
        lines: [`Deployed ${deployed} · Present ${present} · Absent ${absent}`],
        right: `${deployed > 0 ? Math.round((present / (deployed * 30)) * 100) : 0}%`,
        under: 'Rate',
      })}
    />
  );
}
