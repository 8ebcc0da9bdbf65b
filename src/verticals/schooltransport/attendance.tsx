/*
 * Shows attendance in four ways: today's absent children, boarding per day, a rate per child, and
 * averages per route. Each screen loads one answer and lays it out without changing anything on
 * the server. The first three pick their rows out of the answer for a `RecordList`, while the
 * report has a figure above its rows and so builds its own page. In the summary a rate of 80 is
 * good and 79 is bad; a missing rate shows as 0% and is bad too.
 */
import {
  join,
  Loaded,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import {
  transportAbsent,
  transportAttendanceReport,
  transportRegister,
  transportSummary,
} from './calls';

/** Who did not board this morning. */
export const AbsentChildrenScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Absent Children"
    load={useLoad(transportAbsent)}
    line={({ date }) => (date ? `Date: ${date}` : 'Today')}
    rows={answer => answer.absent}
    empty="All children boarded today"
    row={({ child_id, name, route, stop, days_absent_this_term, parent_phone }) => ({
      key: child_id,
      title: name,
      lines: [
        join(route, stop && `Stop: ${stop}`, `${days_absent_this_term} days absent this term`),
        parent_phone && `Parent: ${parent_phone}`,
      ],
      // The key is `childId` here, though the answer calls it `child_id`.
      onPress: () => go('childDetail', { childId: child_id }),
    })}
  />
);

/** How many boarded, day by day. */
export const AttendanceRegisterScreen = () => (
  <RecordList
    title="Attendance Register"
    load={useLoad(transportRegister)}
    rows={answer => answer.days}
    empty="No attendance records"
    row={({ date, boarded, absent }) => ({
      key: date,
      title: date,
      lines: [join(`Boarded: ${boarded}`, `Absent: ${absent}`)],
    })}
  />
);

/** How often each child comes. */
export const AttendanceSummaryScreen = () => (
  <RecordList
    title="Attendance Summary"
    load={useLoad(transportSummary)}
    rows={answer => answer.children}
    empty="No attendance data"
    row={({ name, rate_pct, route, days_present, days_absent }) => ({
      title: name,
      lines: [join(route, `Present: ${days_present}`, `Absent: ${days_absent}`)],
      right: `${rate_pct ?? 0}%`,
      rightTone: rate_pct >= 80 ? 'good' : 'bad',
    })}
  />
);

/**
 * Averages for the whole business, then one row per route.
 */
export function AttendanceReportScreen() {
  // The defaults below let an answer without figures show 0% and no routes.
  const report = useLoad(transportAttendanceReport);
  return (
    <Page title="Attendance Report">
      <Loaded load={report}>
        {({ avg_attendance = 0, by_route = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Average Attendance', value: `${avg_attendance}%`, tone: 'primary' },
              ]}
            />
            <Rows
              label="By Route"
              rows={by_route.map(({ route, rate_pct, present, total }) => ({
                title: `${route} — ${rate_pct}%`,
                lines: [join(`Present: ${present}`, `Total records: ${total}`)],
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
