/*
 * Runs the salon behind the chair: attendance, staff, services, back bar supplies, settings, the
 * audit list and how busy each stylist is. It reads and changes the shared records in place, and
 * keeps only one thing of its own, the role and active mark saved for a person. Three helpers are
 * returned beside the answers, because the standalone app works with the same clockings, supplies
 * and working hours.
 */
import { addDays, formatTime, money } from '../../src/kit/format';
import {
  type StaffMember,
  salonAttendance,
  salonAudit,
  salonBackBar,
  salonBackBarSave,
  salonClock,
  salonOverview,
  salonRestock,
  salonServiceSave,
  salonSettings,
  salonSettingsSave,
  salonStaff,
  salonStaffSave,
  salonUtilisation,
} from '../../src/verticals/salon/office/calls';
import {
  byId,
  day,
  eveningOf,
  type Hire,
  nextId,
  now,
  on,
  refuse,
  startOf,
  sum,
} from '../practice';
import { checkRate, collected, isOn, isToCome, type Records, roleOf, tenth } from './records';

/** What a stylist can be booked for on one day. */
const HOURS = 8;

/**
 * A status without an entry, such as confirmed or done, is listed as booked.
 */
const WORDS: Record<string, string> = {
  booked: 'Appointment booked',
  no_show: 'Client did not come',
  cancelled: 'Appointment cancelled',
};

export function office(records: Records, hire: Hire) {
  const { staff, services, sessions, appointments, backBar, clockings, walkins, settings } =
    records;
  const { profile, nameOf, serviceOf, durationOf, done } = records;

  /** Today's. After midnight that is still the evening before. */
  const clocking = (staff_id: number) =>
    clockings.findLast(one => one.staff_id === staff_id && eveningOf(one.in) === eveningOf());
  const restock = (item_id: number, quantity: number) => {
    if (!(quantity > 0)) refuse('How much came in?');
    const item = byId(backBar, item_id, 'item');
    // Rounding to three decimals removes the noise of binary fractions: 0.1 + 0.2 is stored as
    // 0.3.
    item.qty = Math.round((item.qty + quantity) * 1000) / 1000;
    return {};
  };

  /** How much of a stylist's time was taken: by appointments, and by who came without one. */
  const utilisation = (from: string) => {
    // Days are counted back from today as far as from, at most 400. A longer period still counts
    // 400 days of 8 hours.
    const days = Array.from({ length: 400 }, (_, i) => addDays(day(), -i)).filter(
      one => one >= from,
    );
    return staff.map(({ id, name }) => {
      const booked = appointments.filter(
        one => one.stylist_id === id && isOn(one) && one.date >= from && one.date <= day(),
      );
      // Only sessions without an appointment are added, or a booked service that was done would
      // take its time twice.
      const others = records.walkedIn(done(from, day(), id));
      // One haircut of 30 minutes and cornrows of 90 make 2 hours, which is 25% of a single day of
      // 8.
      const booked_hours = sum([...booked, ...others], durationOf) / 60;
      const available_hours = days.length * HOURS;
      const utilisation_pct = (booked_hours / available_hours) * 100;
      return { id, name, utilisation_pct, booked_hours, available_hours };
    });
  };

  /** What the salon's own list says of people, beside how they sign in. */
  const own: Record<number, Pick<StaffMember, 'role' | 'active'>> = {};

  const answers = [
    on(salonOverview, () => ({
      revenue_today: collected(done(day())),
      sessions_today: done(day()).length,
      appointments_remaining: appointments.filter(one => one.date === day() && isToCome(one))
        .length,
      walkin_queue: walkins.length,
      staff_count: staff.filter(({ id }) => clocking(id) && !clocking(id)?.out).length,
    })),
    on(salonAudit, ({ days }) => {
      // Midnight is read as local time and turned into UTC, because the entries are compared with
      // it as text. In Nairobi that is 21:00 UTC of the day before. With days at 1 the list starts
      // today.
      const from = new Date(`${day(days - 1)}T00:00`).toISOString();
      return {
        entries: [
          ...sessions.map(session => ({
            type: 'session',
            id: session.id,
            action: 'Session recorded',
            detail: `${session.client?.name ?? 'Walk-in'}, ${serviceOf(session).name}, ${money(session.amount)}`,
            timestamp: session.at,
            user: session.by,
          })),
          ...appointments.map(one => ({
            type: 'appointment',
            id: one.id,
            action: WORDS[one.status] ?? 'Appointment booked',
            detail: `${one.client.name}, ${serviceOf(one).name} with ${nameOf(one.stylist_id)}`,
            timestamp: one.made_at,
            user: one.by,
          })),
        ]
          .filter(entry => entry.timestamp >= from)
          .sort((a, b) => b.timestamp.localeCompare(a.timestamp)),
      };
    }),

    on(
      salonServiceSave,
      ({ id, ...entry }) => {
        // Checked first, so that a refused rate neither changes a service nor adds one.
        checkRate(entry.commission_percent);
        if (id) Object.assign(byId(services, id, 'service'), entry);
        else services.push({ id: nextId(services), ...entry });
        return {};
      },
      'name',
    ),

    on(salonBackBar, () => backBar),
    on(
      salonBackBarSave,
      item => {
        backBar.push({ id: nextId(backBar), brand: '', ...item });
        return {};
      },
      'name',
      'unit',
    ),
    on(salonRestock, ({ item_id, qty }) => restock(item_id, qty)),

    on(salonAttendance, () =>
      staff.map(({ id, name }) => {
        // A person who has not clocked in gets 0 hours, and one who is still in is counted up to
        // now: in at 07:40, at 10:10 that is 2.5.
        const { in: start, out } = clocking(id) ?? {};
        return {
          id,
          name,
          clock_in: formatTime(start),
          clock_out: formatTime(out),
          hours: start ? tenth((Date.parse(out ?? now()) - Date.parse(start)) / 3_600_000) : 0,
        };
      }),
    ),
    on(salonClock, ({ staff_id, action }) => {
      const { name } = byId(staff, staff_id, 'person');
      // This is the latest clocking, so someone who went out can come in again: that adds a second
      // entry and leaves the first as it is.
      const today = clocking(staff_id);
      if (action === 'in' && today && !today.out) refuse(`${name} is clocked in already`);
      if (action === 'out' && (!today || today.out)) refuse(`${name} is not clocked in`);
      if (today && action === 'out') today.out = now();
      else clockings.push({ staff_id, in: now() });
      return {};
    }),
    on(salonStaff, () =>
      staff.map(person => ({
        id: person.id,
        name: person.name,
        phone: person.phone,
        role: roleOf(person),
        active: true,
        ...own[person.id],
      })),
    ),
    on(
      salonStaffSave,
      ({ id, name, phone, role, active }) => {
        const person = id
          ? byId(staff, id, 'person')
          : hire({ name, roles: { salon: 'attendant' } });
        Object.assign(person, { name, phone });
        // The role is saved beside the person and not in the roles they sign in with, so it
        // changes this list but not what roleOf returns.
        own[person.id] = { role, active };
        return {};
      },
      'name',
    ),
    on(salonUtilisation, ({ period }) => utilisation(startOf(period))),

    on(salonSettings, () => ({
      ...settings,
      business_name: profile.business_name ?? '',
      business_phone: profile.owner_phone ?? '',
    })),
    on(salonSettingsSave, ({ business_name, business_phone, ...rest }) => {
      // Name and phone belong to the profile and are split off here, so that settings does not
      // hold a second copy of them.
      Object.assign(profile, { business_name, owner_phone: business_phone });
      Object.assign(settings, rest);
      return {};
    }),
  ];
  return { answers, clocking, restock, utilisation };
}
