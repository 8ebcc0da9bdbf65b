import type { Method } from '../../src/verticals/salon/desk/calls';
import { at, byId, day, nextId } from '../practice';
import type { Appointment, Client, Records, Status } from './records';

/** What the salon's books begin with. */

export const SERVICES: [name: string, price: number, minutes: number, commission: number][] = [
  ['Haircut', 500, 30, 40],
  ['Haircut and beard', 800, 45, 40],
  ['Wash and blow-dry', 800, 45, 35],
  ['Cornrows', 1200, 90, 40],
  ['Retouch', 2000, 90, 35],
  ['Box braids', 3500, 240, 40],
  ['Colour', 3200, 120, 30],
  ['Manicure', 750, 45, 37.5],
  ['Wedding trial', 0, 60, 40],
  ['Perm', 2800, 120, 30],
];

/** The last three have not come for a while. */
export const CLIENTS: [name: string, phone: string][] = [
  ['Mary Atieno', '0711 204 118'],
  ['Grace Njeri', '0722 310 552'],
  ['Fatuma Ali', '0733 405 090'],
  ['Esther Wambui', '0712 118 307'],
  ['Lucy Nekesa', '0720 664 215'],
  ['Ann Wairimu', '0701 932 440'],
  ['Beatrice Chebet', '0715 570 981'],
  ['Caroline Mwende', '0724 083 366'],
  ['Janet Moraa', '0710 447 129'],
  ['Nancy Kemunto', '0728 291 704'],
  ['Joseph Kiprop', '0723 650 018'],
  ['Peter Ochieng', '0702 355 871'],
  ['Rose Adhiambo', '0714 809 253'],
  ['Hellen Wangari', '0721 146 630'],
  ['Victor Omondi', '0705 778 192'],
];
const REGULARS = 12;

export const PRODUCTS: [name: string, price: number, stock: number][] = [
  ['Argan oil 100 ml', 850, 9],
  ['Edge control', 450, 2],
  ['Leave-in conditioner', 1200, 6],
  ['Braiding hair', 180.5, 40],
  ['Satin bonnet', 350, 0],
];

export const BACK_BAR: [
  name: string,
  qty: number,
  unit: string,
  threshold: number,
  brand: string,
][] = [
  ['Relaxer, regular', 6, 'tubs', 3, 'Nywele'],
  ['Relaxer, mild', 1, 'tubs', 2, 'Nywele'],
  ['Developer 20 vol', 2.5, 'litres', 2, 'Rangi'],
  ['Shampoo', 12, 'litres', 5, 'Nywele'],
  ['Gloves', 40, 'pairs', 50, ''],
  ['Neck strips', 4, 'rolls', 4, ''],
];

export const FORMULAS: [string, string, string, string, string, number, number][] = [
  [
    'Fatuma Ali',
    '6.35 + 7.3 (1:1), 20 vol, 35 min',
    'none',
    'Rangi 6.35, 7.3',
    'Sensitive at the temples',
    3,
    6,
  ],
  ['Grace Njeri', 'Regrowth only, 15 min', 'mild', 'Nywele mild', '', 3, 12],
  [
    'Nancy Kemunto',
    '4.0 to the roots, 5.4 to the ends',
    'none',
    'Rangi 4.0, 5.4',
    'Wants it lighter next time',
    2,
    20,
  ],
  ['Grace Njeri', 'Whole head, 20 min', 'regular', 'Nywele regular', 'A little too strong', 3, 61],
];

export const EXPENSES: [category: string, amount: number, note: string, ago: number][] = [
  ['products', 4350.5, 'Relaxer and gloves', 2],
  ['utilities', 2800, 'Electricity tokens', 4],
  ['marketing', 1500, 'Flyers for the estate', 9],
  ['utilities', 900, 'Water', 13],
  ['rent', 28000, '', 18],
  ['equipment', 5200, 'New clipper', 24],
];

/** Who works when on an ordinary day, one visit each. */
const VISITS: [stylist: number, start: number][] = [
  [3, 9],
  [4, 9.5],
  [2, 11],
  [4, 14],
  [3, 14.5],
  [1, 16],
];

/** Today and the days after: client, stylist, service, start, how far it is. */
const DIARY: [client: number, stylist: number, service: number, start: number, Status][][] = [
  [
    [1, 3, 4, 8, 'done'],
    [11, 4, 2, 8.5, 'done'],
    [2, 2, 5, 8, 'done'],
    [6, 1, 1, 9, 'done'],
    [4, 3, 3, 10, 'in_chair'],
    [12, 4, 1, 10.5, 'arrived'],
    [3, 1, 7, 13, 'confirmed'],
    [5, 3, 8, 14.5, 'booked'],
    [9, 4, 6, 15, 'booked'],
  ],
  [
    [7, 3, 6, 9, 'confirmed'],
    [10, 2, 5, 11, 'booked'],
  ],
  [[8, 3, 3, 10, 'booked']],
  [[6, 4, 4, 12, 'booked']],
];

const METHODS: Method[] = ['mpesa', 'cash', 'mpesa', 'card', 'cash'];

/** Five weeks of six visits a day, the visits of three who stay away, and the diary from today on. */
export function writeHistory(records: Records) {
  const { clients, services, appointments, takings, shifts, nameOf, record, durationOf, inTill } =
    records;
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
  const client = (id: number) => byId(clients, id);

  for (const [id, visits] of [
    [13, [131, 108, 87, 65]],
    [14, [122, 94, 63]],
    [15, [99, 84, 71, 56]],
  ] as const)
    for (const ago of visits)
      finish({ client: client(id), stylist_id: 3, service_id: 5 }, ago, 10, ago);
  // That money was banked long ago.
  takings.splice(0);

  let turn = 0;
  for (let ago = 35; ago > 0; ago--) {
    for (const [stylist_id, time_start] of VISITS) {
      turn += 1;
      const known = turn % 4 === 0 && client(((turn / 4) % REGULARS) + 1);
      const visit = { stylist_id, service_id: known ? 3 + ((turn / 4) % 6) : 1 + (turn % 2) };
      const status = turn % 44 === 0 ? 'no_show' : turn % 68 === 0 ? 'cancelled' : 'done';
      if (known) book({ ...visit, client: known, time_start, status }, ago);
      if (!known || status === 'done')
        finish({ ...visit, client: known || undefined }, ago, time_start, turn);
    }
    const expected = inTill('cash');
    shifts.push({
      id: shifts.length + 1,
      closed_at: at(ago, '19:30'),
      expected,
      counted: expected - (ago % 9 === 3 ? 50 : 0),
      float: 2000,
    });
  }
  for (const [ahead, visits] of DIARY.entries())
    for (const [id, stylist_id, service_id, time_start, status] of visits) {
      const visit = { client: client(id), stylist_id, service_id };
      book({ ...visit, time_start, status }, -ahead);
      if (status === 'done') finish(visit, 0, time_start, id + 3);
    }
  finish({ stylist_id: 4, service_id: 1 }, 0, 9.5, 12);
}
