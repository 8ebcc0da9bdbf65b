/*
 * Fills empty books with a believable past and a diary for the coming days. The visits go through
 * the same record function as a real session, so prices and other figures follow the usual rules.
 * A running count called turn decides by remainders who comes, what they have done and how they
 * pay, which gives the same pattern at each start. Clients and services have to be in the records
 * already, since they are looked up by name or id. Past days are written from the oldest to
 * yesterday, and today comes last.
 */
import type { Method } from '../../src/verticals/salon/desk/calls';
import { at, byId, byName, day, nextId, table } from '../practice';
import type { Appointment, Client, Records, Status } from './records';

const REGULARS = 12;

/** Who works when on an ordinary day, one visit each. */
const VISITS = [
  { stylist_id: 3, time_start: 9 },
  { stylist_id: 4, time_start: 9.5 },
  { stylist_id: 2, time_start: 11 },
  { stylist_id: 4, time_start: 14 },
  { stylist_id: 3, time_start: 14.5 },
  { stylist_id: 1, time_start: 16 },
];

/** Today and the days after. */
const DIARY = table<{
  /**
   * Days from today, so 0 is today and 1 is tomorrow.
   */
  ahead: number;
  client: string;
  by: number;
  service: string;
  start: number;
  status: Status;
}>()(`
  ahead | client          | by | service           | start | status
  0     | Mary Atieno     | 3  | Cornrows          | 8     | done
  0     | Joseph Kiprop   | 4  | Haircut and beard | 8.5   | done
  0     | Grace Njeri     | 2  | Retouch           | 8     | done
  0     | Ann Wairimu     | 1  | Haircut           | 9     | done
  0     | Esther Wambui   | 3  | Wash and blow-dry | 10    | in_chair
  0     | Peter Ochieng   | 4  | Haircut           | 10.5  | arrived
  0     | Fatuma Ali      | 1  | Colour            | 13    | confirmed
  0     | Lucy Nekesa     | 3  | Manicure          | 14.5  | booked
  0     | Janet Moraa     | 4  | Box braids        | 15    | booked
  1     | Beatrice Chebet | 3  | Box braids        | 9     | confirmed
  1     | Nancy Kemunto   | 2  | Retouch           | 11    | booked
  2     | Caroline Mwende | 3  | Wash and blow-dry | 10    | booked
  3     | Ann Wairimu     | 4  | Cornrows          | 12    | booked
`);

/** Those who have not come for a while, and how many days ago they did. */
const STAYED_AWAY = {
  'Rose Adhiambo': [131, 108, 87, 65],
  'Hellen Wangari': [122, 94, 63],
  'Victor Omondi': [99, 84, 71, 56],
};

/**
 * Taken in turn by remainder, so mpesa and cash come up twice in five visits and card once.
 */
const METHODS: Method[] = ['mpesa', 'cash', 'mpesa', 'card', 'cash'];

/** Five weeks of six visits a day, the visits of three who stay away, and the diary from today on. */
export function writeHistory(records: Records) {
  const { clients, services, appointments, takings, shifts, nameOf, record, durationOf } = records;
  // Turns hours as a number into a time of day: 9.5 becomes "9:30".
  const after = (ago: number, hours: number) => at(ago, `${Math.floor(hours)}:${(hours % 1) * 60}`);
  // A negative number of days means a day ahead. The booking is dated two days before a past
  // visit, and two days before today for one still to come, so that it is never made in the
  // future.
  const book = (
    visit: Pick<Appointment, 'client' | 'stylist_id' | 'service_id' | 'time_start' | 'status'>,
    ago: number,
  ) =>
    appointments.push({
      ...visit,
      id: nextId(appointments),
      date: day(ago),
      made_at: at(Math.max(0, ago) + 2, '16:00'),
      by: nameOf(2),
    });
  // The session is recorded at the end of the visit, which is its start plus the minutes it takes.
  // The turn adds the exceptions: 100 off the price at 4, 23 and 42, a tip at 4, 9 and 14, and no
  // payment yet at 5, 26 and 47.
  const finish = (
    visit: { client?: Client; stylist_id: number; service_id: number },
    ago: number,
    start: number,
    turn: number,
  ) =>
    record(
      {
        ...visit,
        amount: turn % 19 === 4 ? serviceAmount(visit.service_id) - 100 : undefined,
        tip: turn % 5 === 4 ? 100 : 0,
        method: METHODS[turn % METHODS.length] ?? 'cash',
        is_paid: turn % 21 !== 5,
      },
      nameOf(visit.stylist_id),
      after(ago, start + durationOf(visit) / 60),
    );
  const serviceAmount = (id: number) => byId(services, id).price;

  // The number of days ago also serves as the turn, which varies the payment among these visits.
  for (const [name, visits] of Object.entries(STAYED_AWAY))
    for (const ago of visits)
      finish({ client: byName(clients, name), stylist_id: 3, service_id: 5 }, ago, 10, ago);
  // That money was banked long ago.
  takings.splice(0);

  let turn = 0;
  for (let ago = 35; ago > 0; ago--) {
    for (const { stylist_id, time_start } of VISITS) {
      turn += 1;
      // One visit in four belongs to a regular, and the others have no client. Turn 4 gives client
      // 2, turn 44 client 12, and turn 48 starts again with client 1.
      const known = turn % 4 === 0 && byId(clients, ((turn / 4) % REGULARS) + 1);
      // Regulars go through services 3 to 8, the others alternate between 1 and 2.
      const visit = { stylist_id, service_id: known ? 3 + ((turn / 4) % 6) : 1 + (turn % 2) };
      // Both 44 and 68 are multiples of 4, so a missed or cancelled visit falls on a regular, who
      // has an appointment to miss.
      const status = turn % 44 === 0 ? 'no_show' : turn % 68 === 0 ? 'cancelled' : 'done';
      if (known) book({ ...visit, client: known, time_start, status }, ago);
      // A visit without a client has no booking and took place; a booked one leaves a session if
      // it was done.
      if (!known || status === 'done')
        finish({ ...visit, client: known || undefined }, ago, time_start, turn);
    }
    shifts.push({ closed_at: at(ago, '19:30'), float: 2000 });
  }
  for (const { ahead, client: name, by, service, start, status } of DIARY) {
    const client = byName(clients, name);
    const visit = { client, stylist_id: by, service_id: byName(services, service).id };
    book({ ...visit, time_start: start, status }, -ahead);
    // Those in the chair, arrived or booked have no session yet. The client's id stands in for the
    // turn to vary the payment.
    if (status === 'done') finish(visit, 0, start, client.id + 3);
  }
  // A visit today without a client or a booking. Turn 12 meets none of the exceptions, so it is
  // paid in full, by mpesa and without a tip.
  finish({ stylist_id: 4, service_id: 1 }, 0, 9.5, 12);
}
