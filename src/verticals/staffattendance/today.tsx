/*
 * Shows who is at work today and lets people clock in and out. Each screen loads its own answer,
 * and `dayRow` turns a person into a row whose colour comes from `STATUS`; `shiftRow` builds on it
 * and adds times and hours. The clock screen passes the chosen person to `ClockCard`, which sends
 * the call. On the dashboard the figures lead on to other screens, and the cost is left out only
 * when the answer has none, so a cost of 0 is still shown.
 */
import { useState } from 'react';
import {
  Alerts,
  Button,
  Choices,
  choicesOf,
  FormCard,
  formatDay,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  type PillLook,
  RecordList,
  Row,
  type RowItem,
  Rows,
  type ScreenProps,
  StatGrid,
  Tip,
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

type Status = Attendance['status'];
/**
 * The status is taken out because the lists of who is in come already sorted by it. The rows are
 * then told the status by whoever draws them.
 */
type Day = Omit<Attendance, 'status'>;

/**
 * `not_in` has no ink on purpose of the rows: `dayRow` falls back to the faint tone for it.
 */
const STATUS: Record<Status, PillLook> = {
  not_in: { text: 'Not yet in' },
  in: { text: 'Clocked in', ink: 'good' },
  out: { text: 'Clocked out', ink: 'ink' },
};

/** One line about somebody's day, in the colour of how it stands. */
const dayRow = (one: Day, status: Status, right?: string, late = 'm'): RowItem => ({
  key: one.id,
  title: one.name,
  right,
  rightTone: STATUS[status]?.ink ?? 'faint',
  pill: one.late_minutes > 0 && { text: `${one.late_minutes}${late}`, ink: 'warn' },
});

/**
 * A missing time is dropped together with its dash: 08:00 alone while somebody is in, 08:00 -
 * 17:00 once they have left. Zero hours are not shown, so a running shift has no second line.
 */
const shiftRow = (one: Day, status: Status, late?: string): RowItem => ({
  ...dayRow(one, status, [one.clock_in, one.clock_out].filter(Boolean).join(' - '), late),
  under: one.hours > 0 ? `${one.hours}h` : undefined,
});

/** Where people come and go: a tap on the name, and one on the button. */
export function ClockInOutScreen() {
  // Keeps the id and not the person, so that the card follows the newest answer: after clocking
  // in, the same id finds the new status.
  const [chosen, choose] = useState<number>();
  return (
    <Page title="Clock in / out">
      <Loaded load={useLoad(attendanceToday)}>
        {({ staff = [] }) => {
          if (!staff.length) return <Note>Add staff first to start clocking.</Note>;
          // Finds nobody before the first choice, or when the chosen person is no longer in the
          // list. The card is then left out.
          const person = staff.find(({ id }) => id === chosen);
          return (
            <>
              <Choices
                quiet
                label="Staff"
                options={choicesOf(staff, ({ status, clock_in, hours }) =>
                  status === 'in' ? `In ${clock_in}` : status === 'out' ? `${hours}h` : 'Not in',
                )}
                value={chosen}
                onChange={choose}
              />
              {person ? <ClockCard person={person} /> : null}
              <Rows
                label="Today"
                rows={staff.map(
                  one => one.status !== 'not_in' && shiftRow(one, one.status, 'm late'),
                )}
                empty="Nobody has clocked in yet today."
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * Shows one person's day and the one step that can follow it. Somebody not in can clock in at
 * once, somebody in is asked before clocking out, and somebody who is out gets a note in place of
 * the button.
 */
function ClockCard({ person }: { person: Attendance }) {
  const { id, name, status, late_minutes } = person;
  const clock = useSave(attendanceClock, { refused: 'Could not clock' });
  // Anything but `not_in` gives 'out', but with the status `out` no button is drawn, so the action
  // is not sent then.
  const action = status === 'not_in' ? 'in' : 'out';
  return (
    <FormCard>
      <Row last item={{ title: name, pill: STATUS[status] }} />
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
    </FormCard>
  );
}

/**
 * A person has one status, so the three counts made with this add up to the whole staff.
 */
const count = (staff: Attendance[], status: Status) =>
  staff.filter(one => one.status === status).length;

/**
 * Lists the whole staff, also those who have not come, with the counts above the rows.
 */
export const TodayScreen = () => (
  <RecordList
    title="Today's Attendance"
    line={({ date }) => (date ? formatDay(date) : '')}
    load={useLoad(attendanceToday)}
    rows={answer => answer.staff}
    empty="Nobody has clocked in yet today."
    head={({ staff = [] }) => {
      // Counted apart from the status: somebody who came late and is still here stands under both
      // Late and Here. With nobody late the figure is left out.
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
    row={one => {
      const { status, clock_in, clock_out, hours } = one;
      // Somebody who has left reads as 08:00 - 17:00 (9h). For `not_in` there are no times to
      // show, so the row below takes its own words instead of this text.
      const times = status === 'in' ? `In ${clock_in}` : `${clock_in} - ${clock_out} (${hours}h)`;
      return dayRow(one, status, status === 'not_in' ? 'Not yet in' : times);
    }}
  />
);

/**
 * Decides by the number of people expected: at 0 it asks for staff to be added, without figures or
 * lists. The figures come from the counts in the answer and not from the length of the lists, so a
 * missing list does not change them.
 */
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
            <Present label="Present" people={present} status="in" />
            <Present label="Not yet in" people={not_yet} status="not_in" />
            <Present label="Clocked out" people={clocked_out} status="out" />
          </>
        ) : (
          <Note>No staff registered. Add staff first.</Note>
        )
      }
    </Loaded>
  </Page>
);

/**
 * Draws nothing for a missing or empty list, so no heading stands without rows.
 */
const Present = (props: { label: string; people?: Day[]; status: Status }) =>
  props.people?.length ? (
    <Rows label={props.label} rows={props.people.map(one => shiftRow(one, props.status))} />
  ) : null;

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
            rows={staff.map(one => ({
              ...dayRow(one, one.status, one.clock_in || 'Not in'),
              onPress: link('ClockInOut'),
            }))}
          />
        </>
      )}
    </Loaded>
  </Page>
);
