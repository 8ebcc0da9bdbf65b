import type { Formula } from '../../src/verticals/salon/clients/calls';
import type { Method, Service } from '../../src/verticals/salon/desk/calls';
import type { Product } from '../../src/verticals/salon/money/calls';
import type { BackBarItem } from '../../src/verticals/salon/office/calls';
import { at, byId, byName, day, nextId, table } from '../practice';
import type { Appointment, Client, Records, Status } from './records';

/** What the salon's books begin with. */

export const SERVICES = table<Required<Omit<Service, 'active'>>>()(`
  id | name              | price | duration | commission_percent
  1  | Haircut           | 500   | 30       | 40
  2  | Haircut and beard | 800   | 45       | 40
  3  | Wash and blow-dry | 800   | 45       | 35
  4  | Cornrows          | 1200  | 90       | 40
  5  | Retouch           | 2000  | 90       | 35
  6  | Box braids        | 3500  | 240      | 40
  7  | Colour            | 3200  | 120      | 30
  8  | Manicure          | 750   | 45       | 37.5
  9  | Wedding trial     | 0     | 60       | 40
  10 | Perm              | 2800  | 120      | 30
`);

export const CLIENTS = table<Omit<Client, 'birth_month'>>()(`
  id | name            | phone
  1  | Mary Atieno     | 0711 204 118
  2  | Grace Njeri     | 0722 310 552
  3  | Fatuma Ali      | 0733 405 090
  4  | Esther Wambui   | 0712 118 307
  5  | Lucy Nekesa     | 0720 664 215
  6  | Ann Wairimu     | 0701 932 440
  7  | Beatrice Chebet | 0715 570 981
  8  | Caroline Mwende | 0724 083 366
  9  | Janet Moraa     | 0710 447 129
  10 | Nancy Kemunto   | 0728 291 704
  11 | Joseph Kiprop   | 0723 650 018
  12 | Peter Ochieng   | 0702 355 871
  13 | Rose Adhiambo   | 0714 809 253
  14 | Hellen Wangari  | 0721 146 630
  15 | Victor Omondi   | 0705 778 192
`);
const REGULARS = 12;

export const PRODUCTS = table<Required<Product>>()(`
  id | name                 | price | stock_qty
  1  | Argan oil 100 ml     | 850   | 9
  2  | Edge control         | 450   | 2
  3  | Leave-in conditioner | 1200  | 6
  4  | Braiding hair        | 180.5 | 40
  5  | Satin bonnet         | 350   | 0
`);

export const BACK_BAR = table<BackBarItem & { brand?: string }>()(`
  id | name             | qty | unit   | threshold | brand
  1  | Relaxer, regular | 6   | tubs   | 3         | Nywele
  2  | Relaxer, mild    | 1   | tubs   | 2         | Nywele
  3  | Developer 20 vol | 2.5 | litres | 2         | Rangi
  4  | Shampoo          | 12  | litres | 5         | Nywele
  5  | Gloves           | 40  | pairs  | 50        |
  6  | Neck strips      | 4   | rolls  | 4         |
`);

export const FORMULAS = table<
  Formula & { id: number; client: string; stylist_id: number; ago: number }
>()(`
  id | client        | formula_text                      | relaxer_strength | products_used   | notes                      | stylist_id | ago
  1  | Fatuma Ali    | 6.35 + 7.3 (1:1), 20 vol, 35 min  | none             | Rangi 6.35, 7.3 | Sensitive at the temples   | 3          | 6
  2  | Grace Njeri   | Regrowth only, 15 min             | mild             | Nywele mild     |                            | 3          | 12
  3  | Nancy Kemunto | 4.0 to the roots, 5.4 to the ends | none             | Rangi 4.0, 5.4  | Wants it lighter next time | 2          | 20
  4  | Grace Njeri   | Whole head, 20 min                | regular          | Nywele regular  | A little too strong        | 3          | 61
`);

export const EXPENSES = table<{
  id: number;
  category: string;
  amount: number;
  ago: number;
  note?: string;
}>()(`
  id | category  | amount | ago | note
  6  | products  | 4350.5 | 2   | Relaxer and gloves
  5  | utilities | 2800   | 4   | Electricity tokens
  4  | marketing | 1500   | 9   | Flyers for the estate
  3  | utilities | 900    | 13  | Water
  2  | rent      | 28000  | 18  |
  1  | equipment | 5200   | 24  | New clipper
`);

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

const METHODS: Method[] = ['mpesa', 'cash', 'mpesa', 'card', 'cash'];

/** Five weeks of six visits a day, the visits of three who stay away, and the diary from today on. */
export function writeHistory(records: Records) {
  const { clients, services, appointments, takings, shifts, nameOf, record, durationOf } = records;
  const after = (ago: number, hours: number) => at(ago, `${Math.floor(hours)}:${(hours % 1) * 60}`);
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

  for (const [name, visits] of Object.entries(STAYED_AWAY))
    for (const ago of visits)
      finish({ client: byName(clients, name), stylist_id: 3, service_id: 5 }, ago, 10, ago);
  // That money was banked long ago.
  takings.splice(0);

  let turn = 0;
  for (let ago = 35; ago > 0; ago--) {
    for (const { stylist_id, time_start } of VISITS) {
      turn += 1;
      const known = turn % 4 === 0 && byId(clients, ((turn / 4) % REGULARS) + 1);
      const visit = { stylist_id, service_id: known ? 3 + ((turn / 4) % 6) : 1 + (turn % 2) };
      const status = turn % 44 === 0 ? 'no_show' : turn % 68 === 0 ? 'cancelled' : 'done';
      if (known) book({ ...visit, client: known, time_start, status }, ago);
      if (!known || status === 'done')
        finish({ ...visit, client: known || undefined }, ago, time_start, turn);
    }
    shifts.push({ closed_at: at(ago, '19:30'), float: 2000 });
  }
  for (const { ahead, client: name, by, service, start, status } of DIARY) {
    const client = byName(clients, name);
    const visit = { client, stylist_id: by, service_id: byName(services, service).id };
    book({ ...visit, time_start: start, status }, -ahead);
    if (status === 'done') finish(visit, 0, start, client.id + 3);
  }
  finish({ stylist_id: 4, service_id: 1 }, 0, 9.5, 12);
}
