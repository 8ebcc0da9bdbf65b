/*
 * Covers the salon's people in three screens: today's attendance with clocking in and out, the
 * staff list with its form, and how much of each stylist's time is booked. Each screen has its own
 * load. Attendance works out a person's next step from the two clock times, staff uses one form
 * for adding and editing, and utilisation takes the colours of its rows and its legend from one
 * function.
 */
import {
  colors,
  EntryForm,
  type FormProps,
  join,
  Lines,
  RecordList,
  tw,
  useChoice,
  useLoad,
  useSave,
} from '../../../kit';
import { clockOut, initialOf } from '../looks';
import {
  type Attendance,
  type StaffMember,
  salonAttendance,
  salonClock,
  salonStaff,
  salonStaffSave,
  salonUtilisation,
} from './calls';

const DONE = { text: 'Done', ink: 'good' };

/** Who came when today, and who is still here. */
export function AttendanceScreen() {
  const log = useLoad(salonAttendance);
  const clock = useSave(salonClock);
  // Gives the part of a row that depends on how far the person's day has come. No clock_in offers
  // Clock In, a clock_in alone offers Clock Out, and both times give the Done pill with no button,
  // so nobody clocks in twice on one record.
  const next = ({ id: staff_id, name, clock_in, clock_out }: Attendance) => {
    if (clock_in && clock_out) return { pill: DONE };
    const action = clock_in ? 'out' : 'in';
    // Every row shares a single save, so the staff id goes along to tell the buttons apart. The
    // last argument is filled only for clocking out; without a clock_in it stays empty and
    // clocking in carries no such step.
    const button = clock.button(
      { staff_id, action },
      staff_id,
      clock_in && clockOut(name, clock_in),
    );
    const label = clock_in ? 'Clock Out' : 'Clock In';
    return { actions: [{ label, secondary: action === 'out', ...button }] };
  };
  return (
    <RecordList
      title="Staff attendance"
      line="Today's clock-in / clock-out log"
      load={log}
      empty="No staff records for today"
      row={person => ({
        key: person.id,
        lead: initialOf(person.name),
        title: person.name,
        lines: [
          join(`In: ${person.clock_in || '—'}`, `Out: ${person.clock_out || '—'}`),
          person.hours ? `${person.hours} hrs worked` : undefined,
        ],
        ...next(person),
      })}
    />
  );
}

/** The people of the salon. */
export function StaffScreen() {
  const staff = useLoad(salonStaff);
  // One function serves both ways in: a row opens it with its person, and the add button with an
  // empty object.
  const form = (person: Partial<StaffMember>, close: () => void) => (
    <StaffForm person={person} onClose={close} />
  );
  return (
    <RecordList
      title="Staff"
      add={{ label: '+ Add', form: close => form({}, close) }}
      load={staff}
      empty="No staff yet — add your first team member"
      row={({ id, name = '', phone, role, active }) => ({
        key: id,
        lead: name.charAt(0) || '?',
        title: name,
        faint: !active,
        lines: [join(role || 'attendant', phone, !active && 'Inactive')],
      })}
      open={form}
    />
  );
}

/**
 * The value is what gets saved and the label is what the form shows, so a Stylist is stored as
 * 'attendant'. Labels may be reworded freely, but the values are also used by the form's start and
 * by the list's fallback.
 */
const ROLES = [
  { value: 'owner', label: 'Owner' },
  { value: 'supervisor', label: 'Supervisor' },
  { value: 'attendant', label: 'Stylist' },
];

/**
 * A person without an id is sent with id 0, which adds somebody. As no field shows active, the
 * stored value goes back with the rest, and a new person starts as active.
 */
const StaffForm = ({ person, ...form }: FormProps & { person: Partial<StaffMember> }) => (
  <EntryForm
    {...form}
    record={person}
    title={person.id ? 'Edit staff' : 'New staff member'}
    fields={{
      name: { label: 'Full name', kind: 'name', need: true },
      phone: { label: 'Phone', kind: 'phone' },
      role: { label: 'Role', options: ROLES, start: 'attendant' },
    }}
    call={salonStaffSave}
    entry={typed => ({ id: person.id ?? 0, active: person.active ?? true, ...typed })}
    button="Save"
  />
);

/**
 * Both limits belong to the higher band: 70 is primary, 69 and 40 are amber, and 39 is red.
 */
const toneOf = (percent: number) =>
  percent >= 70 ? colors.primary : percent >= 40 ? tw.amber500 : tw.red500;

/**
 * Each number is the lowest of its band and is run through toneOf for the dot, so the legend's
 * colours match the rows. The texts repeat the limits, however, so a change of limit has to be
 * made here too.
 */
const LEGEND: [percent: number, text: string][] = [
  [70, 'Above 70% (good)'],
  [40, '40–70% (moderate)'],
  [0, 'Below 40% (low)'],
];

/** How much of each stylist's time is booked. */
export function UtilisationScreen() {
  const [period, chips] = useChoice('day', { day: 'Day', week: 'Week', month: 'Month' });
  // The period is part of the load, so the chips decide which hours are asked for.
  const hours = useLoad(salonUtilisation, { period });
  return (
    <RecordList
      title="Utilisation"
      line="Booked vs available hours"
      above={chips}
      load={hours}
      empty="No data for this period"
      row={({ id, name, utilisation_pct: percent, booked_hours, available_hours }) => ({
        key: id,
        title: name,
        lines: [`Booked: ${booked_hours.toFixed(1)}h · Available: ${available_hours.toFixed(1)}h`],
        share: percent,
        shareTone: toneOf(percent),
        right: `${Math.round(percent)}%`,
        rightTone: toneOf(percent),
      })}
      below={
        <Lines lines={LEGEND.map(([from, label]) => ({ label, value: '●', tone: toneOf(from) }))} />
      }
    />
  );
}
