/*
 * Runs the front desk for the day: the sessions done, the diary of appointments and the queue of
 * people who walk in. Handlers check the entry and leave the recording of sessions and bookings to
 * the shared records, and the totals are then drawn from those sessions. The queue is handled here
 * directly, as an array whose order is the order of waiting. Who is asking matters too: it decides
 * which diaries are shown and whose name goes with a new entry.
 */
import { may } from '../../src/api/rights';
import { formatTime } from '../../src/kit/format';
import {
  type Appointment,
  salonBook,
  salonDay,
  salonDiary,
  salonMyDiary,
  salonRecord,
  salonServices,
  salonWalkinAdd,
  salonWalkinCancel,
  salonWalkinSeat,
  salonWalkins,
} from '../../src/verticals/salon/desk/calls';
import { byId, day, nextId, now, on, refuse } from '../practice';
import { collected, earned, type Records } from './records';

export function desk(records: Records) {
  const { staff, services, appointments, walkins } = records;
  const { nameOf, serviceOf, durationOf, clientFor, done, byStylist } = records;

  const shown = (one: (typeof appointments)[number]): Appointment => ({
    id: one.id,
    time_start: one.time_start,
    duration: durationOf(one),
    status: one.status,
    client_name: one.client.name,
    service_name: serviceOf(one).name,
  });
  // Cancelled appointments are left out, while a no-show keeps its place. Start times are hours as
  // numbers, 9.5 for half past nine, so they sort by subtraction. The filter makes a new list, and
  // the sort does not disturb the shared one.
  const diaryOf = (stylist_id: number, date: string) =>
    appointments
      .filter(
        one => one.stylist_id === stylist_id && one.date === date && one.status !== 'cancelled',
      )
      .sort((a, b) => a.time_start - b.time_start)
      .map(shown);
  /** Nobody gets the id of somebody who has left. */
  let lastWalkin = nextId(walkins) - 1;
  // Both seating and cancelling end here. Somebody taken off the queue already is refused, so a
  // second click on the same person does not remove the next one.
  const leave = (walkin_id: number) => {
    const waiting =
      walkins.find(({ id }) => id === walkin_id) ?? refuse('Not in the queue any more');
    // Removes in place, as the queue is shared. Those behind move up, since positions are counted
    // from the array when it is shown.
    walkins.splice(walkins.indexOf(waiting), 1);
    return {};
  };

  return [
    on(salonServices, () => services),
    on(salonDay, () => {
      // All the figures below come from this one list, so the totals and the rows for the stylists
      // agree.
      const today = done(day());
      const by = (method: string) => collected(today, method);
      return {
        total_sessions: today.length,
        total_collected: collected(today),
        by_method: {
          cash: by('cash'),
          mpesa: by('mpesa'),
          card: by('card'),
          credit: by('credit') + by('voucher'),
        },
        tips_total: earned(today).tips,
        unpaid_count: today.filter(session => !session.is_paid).length,
        stylists: byStylist(today).map(({ own, ...stylist }) => ({
          ...stylist,
          sessions: own.length,
          tips: earned(own).tips,
          collected: collected(own),
        })),
      };
    }),
    on(
      salonRecord,
      (entry, who) => {
        const { customer_name: name, payment_method: method, tip_amount: tip } = entry;
        // The result is not used; the call is there to stop an unknown stylist before anything is
        // recorded.
        byId(staff, entry.stylist_id, 'stylist');
        // An empty name or "Walk-in" leaves the client undefined, so that these sessions are not
        // all gathered under one client.
        const session = records.record(
          {
            client: name && name !== 'Walk-in' ? clientFor(name) : undefined,
            stylist_id: entry.stylist_id,
            service_id: entry.service_id,
            amount: entry.amount,
            tip,
            method,
            is_paid: entry.payment_status === 'paid',
          },
          who.name,
        );
        // The amount is read back from the recorded session, not from the entry, so the answer
        // shows what is in the books.
        return {
          service: serviceOf(session).name,
          amount: session.amount,
          stylist: nameOf(session.stylist_id),
          payment_method: method,
          tip_amount: tip,
        };
      },
      'payment_status',
      'payment_method',
    ),

    on(salonDiary, ({ target_date }, who) => ({
      // A stylist sees her own diary.
      stylists: staff
        .filter(({ id }) => may('day', who) || id === who.id)
        .map(({ id, name }) => ({ id, name, appointments: diaryOf(id, target_date) })),
    })),
    on(
      salonBook,
      ({ client_name, client_phone, appt_date: date, ...entry }, who) => {
        // Finds the client before booking, because an appointment holds the client itself and not
        // just a name.
        const client = clientFor(client_name, client_phone);
        records.appoint({ ...entry, date, client }, who.name);
        return {};
      },
      'client_name',
      'appt_date',
    ),
    on(salonMyDiary, (_, who) => {
      // The range starts and ends today, and the third argument keeps to the sessions of the
      // person asking.
      const own = done(day(), day(), who.id);
      const { sessions, commission } = earned(own);
      return {
        appointments: diaryOf(who.id, day()),
        sessions: own.map(session => ({
          id: session.id,
          customer: session.client?.name,
          service: serviceOf(session).name,
          commission: session.commission,
        })),
        totals: { sessions, collected: collected(own), commission },
      };
    }),

    on(salonWalkins, () =>
      walkins.map((one, i) => ({
        id: one.id,
        position: i + 1,
        client_name: one.client_name,
        service: one.service_id ? serviceOf(one).name : '',
        estimated_wait: 10 + 15 * i,
        added_time: formatTime(one.at),
      })),
    ),
    on(
      salonWalkinAdd,
      ({ client_name, service_id }) => {
        const at = now();
        // The number is raised before it is used, so it is new even when the last in the queue has
        // left. A service of 0 means none was chosen, and the list then shows an empty name. New
        // people join at the end: the third is told 10 + 15 * 2 = 40.
        walkins.push({ id: ++lastWalkin, client_name, service_id: service_id ?? 0, at });
        return {};
      },
      'client_name',
    ),
    on(salonWalkinSeat, ({ walkin_id, stylist_id }) => {
      // Checked before leaving, so that a wrong stylist does not cost the person their place in
      // the queue.
      byId(staff, stylist_id, 'stylist');
      return leave(walkin_id);
    }),
    on(salonWalkinCancel, ({ walkin_id }) => leave(walkin_id)),
  ];
}
