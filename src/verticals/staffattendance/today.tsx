import {
  Alerts,
  Button,
  formatDay,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  type RowItem,
  Rows,
  type ScreenProps,
  StatGrid,
  Tip,
  tw,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Attendance,
  attendanceClock,
  attendanceDashboard,
  attendancePresent,
  attendanceToday,
} from './calls';
import { byName } from './looks';

const STATUS = {
  not_in: { text: 'Not yet in' },
  in: { text: 'Clocked in', ink: 'good' },
  out: { text: 'Clocked out', ink: tw.blue600 },
};

/** How somebody's day stands. */
const dayRow = (one: Omit<Attendance, 'status'> & { status?: Attendance['status'] }): RowItem => ({
  key: one.id,
  title: one.name,
  lines: [[one.clock_in, one.clock_out].filter(Boolean).join(' - ')],
  pill: one.status && STATUS[one.status],
  right: one.hours > 0 ? `${one.hours}h` : undefined,
  under: one.late_minutes > 0 ? `${one.late_minutes}m late` : undefined,
  underTone: 'warn',
});

/** Where people come and go: a tap on the name, and one on the button. */
export const ClockInOutScreen = () => (
  <RecordList
    title="Clock in / out"
    load={useLoad(attendanceToday)}
    rows={({ staff }) => staff}
    empty="Add staff first to start clocking."
    search={byName}
    row={dayRow}
    open={person => <ClockCard person={person} />}
  />
);

function ClockCard({ person }: { person: Attendance }) {
  const { id, name, status, late_minutes } = person;
  const clock = useSave(attendanceClock, { refused: 'Could not clock' });
  const action = status === 'not_in' ? 'in' : 'out';
  return (
    <>
      {status === 'in' ? (
        <Lines lines={[{ label: 'Clocked in', value: person.clock_in ?? '' }]} />
      ) : null}
      {status === 'out' ? (
        <Lines
          lines={[
            { label: 'In', value: person.clock_in ?? '' },
            { label: 'Out', value: person.clock_out ?? '' },
            { label: 'Hours', value: `${person.hours}h` },
          ]}
        />
      ) : null}
      {late_minutes > 0 ? <Tip tone="warn" title={`${late_minutes} min late`} /> : null}
      {status === 'out' ? (
        <Note>Already clocked out today.</Note>
      ) : (
        <Button
          label={`Clock ${action} ${name}`}
          {...clock.button(
            { staff_id: id, action },
            id,
            // It stands where "Clock in" was: who presses twice would end the day.
            action === 'out' && [`Clock out ${name}?`, `In since ${person.clock_in}.`, 'Clock out'],
          )}
        />
      )}
    </>
  );
}

const count = (staff: Attendance[], status: Attendance['status']) =>
  staff.filter(one => one.status === status).length;

export const TodayScreen = () => (
  <RecordList
    title="Today's Attendance"
    line={({ date }) => (date ? formatDay(date) : '')}
    load={useLoad(attendanceToday)}
    rows={answer => answer.staff}
    empty="Nobody has clocked in yet today."
    head={({ staff = [] }) => {
      const late = staff.filter(({ late_minutes }) => late_minutes > 0).length;
      return (
        <StatGrid
          stats={[
            { label: 'Here', value: count(staff, 'in'), tone: 'good' },
            { label: 'Left', value: count(staff, 'out') },
            { label: 'Not in', value: count(staff, 'not_in'), tone: 'faint' },
            late > 0 && { label: 'Late', value: late, tone: 'warn' },
          ]}
        />
      );
    }}
    row={dayRow}
  />
);

export const WhoIsInScreen = () => (
  <Page title="Who is in now">
    <Loaded load={useLoad(attendancePresent)}>
      {({ count_in = 0, count_expected = 0, present, not_yet, clocked_out, ...counts }) =>
        count_expected ? (
          <>
            <Note>{`${count_in} of ${count_expected} here`}</Note>
            <StatGrid
              stats={[
                { label: 'Here', value: count_in, tone: 'good' },
                { label: 'Not yet', value: counts.count_not_yet ?? 0, tone: 'faint' },
                { label: 'Left', value: counts.count_out ?? 0 },
              ]}
            />
            {Object.entries({ Present: present, 'Not yet in': not_yet, 'Clocked out': clocked_out })
              .filter(([, people]) => people?.length)
              .map(([label, people]) => (
                <Rows
                  key={label}
                  label={label}
                  rows={(people ?? []).map(one => dayRow({ ...one, status: undefined }))}
                />
              ))}
          </>
        ) : (
          <Note>No staff registered. Add staff first.</Note>
        )
      }
    </Loaded>
  </Page>
);

/** How the day stands, and what needs a look. */
export const DashboardScreen = ({ link }: ScreenProps) => (
  <Page title="Dashboard">
    <Loaded load={useLoad(attendanceDashboard)}>
      {({
        alerts = [],
        staff = [],
        today_present = 0,
        today_absent = 0,
        today_late = 0,
        labour_cost_today: cost,
      }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Present', value: today_present, tone: 'good', onPress: link('WhoIsIn') },
              { label: 'Absent', value: today_absent, tone: 'bad', onPress: link('WhoIsIn') },
              { label: 'Late', value: today_late, tone: 'warn', onPress: link('Late') },
              cost !== undefined && {
                label: 'Cost',
                value: money(cost),
                onPress: link('LabourCost'),
              },
            ]}
          />
          <Alerts
            label="Alerts"
            alerts={alerts.map(({ type, message }) => `${type === 'late' ? '⚠' : 'ℹ'} ${message}`)}
          />
          <Rows
            label="Today"
            empty="Add staff and set working hours to get started."
            rows={staff.map(one => ({ ...dayRow(one), onPress: link('ClockInOut') }))}
          />
        </>
      )}
    </Loaded>
  </Page>
);
