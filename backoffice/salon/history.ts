import type { Method } from '../../src/verticals/salon/desk/calls';
import { at, byId, byName, day, nextId } from '../practice';
import type { Appointment, Client, Records, Status } from './records';

/** What the salon's books begin with. */

export const SERVICES = [
  { name: 'Haircut', price: 500, duration: 30, commission_percent: 40 },
  { name: 'Haircut and beard', price: 800, duration: 45, commission_percent: 40 },
  { name: 'Wash and blow-dry', price: 800, duration: 45, commission_percent: 35 },
  { name: 'Cornrows', price: 1200, duration: 90, commission_percent: 40 },
  { name: 'Retouch', price: 2000, duration: 90, commission_percent: 35 },
  { name: 'Box braids', price: 3500, duration: 240, commission_percent: 40 },
  { name: 'Colour', price: 3200, duration: 120, commission_percent: 30 },
  { name: 'Manicure', price: 750, duration: 45, commission_percent: 37.5 },
  { name: 'Wedding trial', price: 0, duration: 60, commission_percent: 40 },
  { name: 'Perm', price: 2800, duration: 120, commission_percent: 30 },
];

export const CLIENTS = [
  { name: 'Mary Atieno', phone: '0711 204 118' },
  { name: 'Grace Njeri', phone: '0722 310 552' },
  { name: 'Fatuma Ali', phone: '0733 405 090' },
  { name: 'Esther Wambui', phone: '0712 118 307' },
  { name: 'Lucy Nekesa', phone: '0720 664 215' },
  { name: 'Ann Wairimu', phone: '0701 932 440' },
  { name: 'Beatrice Chebet', phone: '0715 570 981' },
  { name: 'Caroline Mwende', phone: '0724 083 366' },
  { name: 'Janet Moraa', phone: '0710 447 129' },
  { name: 'Nancy Kemunto', phone: '0728 291 704' },
  { name: 'Joseph Kiprop', phone: '0723 650 018' },
  { name: 'Peter Ochieng', phone: '0702 355 871' },
  { name: 'Rose Adhiambo', phone: '0714 809 253' },
  { name: 'Hellen Wangari', phone: '0721 146 630' },
  { name: 'Victor Omondi', phone: '0705 778 192' },
];
const REGULARS = 12;

export const PRODUCTS = [
  { name: 'Argan oil 100 ml', price: 850, stock_qty: 9 },
  { name: 'Edge control', price: 450, stock_qty: 2 },
  { name: 'Leave-in conditioner', price: 1200, stock_qty: 6 },
  { name: 'Braiding hair', price: 180.5, stock_qty: 40 },
  { name: 'Satin bonnet', price: 350, stock_qty: 0 },
];

export const BACK_BAR = [
  { name: 'Relaxer, regular', qty: 6, unit: 'tubs', threshold: 3, brand: 'Nywele' },
  { name: 'Relaxer, mild', qty: 1, unit: 'tubs', threshold: 2, brand: 'Nywele' },
  { name: 'Developer 20 vol', qty: 2.5, unit: 'litres', threshold: 2, brand: 'Rangi' },
  { name: 'Shampoo', qty: 12, unit: 'litres', threshold: 5, brand: 'Nywele' },
  { name: 'Gloves', qty: 40, unit: 'pairs', threshold: 50, brand: '' },
  { name: 'Neck strips', qty: 4, unit: 'rolls', threshold: 4, brand: '' },
];

export const FORMULAS = [
  {
    client: 'Fatuma Ali',
    formula_text: '6.35 + 7.3 (1:1), 20 vol, 35 min',
    relaxer_strength: 'none',
    products_used: 'Rangi 6.35, 7.3',
    notes: 'Sensitive at the temples',
    stylist_id: 3,
    ago: 6,
  },
  {
    client: 'Grace Njeri',
    formula_text: 'Regrowth only, 15 min',
    relaxer_strength: 'mild',
    products_used: 'Nywele mild',
    notes: '',
    stylist_id: 3,
    ago: 12,
  },
  {
    client: 'Nancy Kemunto',
    formula_text: '4.0 to the roots, 5.4 to the ends',
    relaxer_strength: 'none',
    products_used: 'Rangi 4.0, 5.4',
    notes: 'Wants it lighter next time',
    stylist_id: 2,
    ago: 20,
  },
  {
    client: 'Grace Njeri',
    formula_text: 'Whole head, 20 min',
    relaxer_strength: 'regular',
    products_used: 'Nywele regular',
    notes: 'A little too strong',
    stylist_id: 3,
    ago: 61,
  },
];

export const EXPENSES = [
  { category: 'products', amount: 4350.5, note: 'Relaxer and gloves', ago: 2 },
  { category: 'utilities', amount: 2800, note: 'Electricity tokens', ago: 4 },
  { category: 'marketing', amount: 1500, note: 'Flyers for the estate', ago: 9 },
  { category: 'utilities', amount: 900, note: 'Water', ago: 13 },
  { category: 'rent', amount: 28000, note: '', ago: 18 },
  { category: 'equipment', amount: 5200, note: 'New clipper', ago: 24 },
];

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
const DIARY: { client: string; by: number; service: string; at: number; status: Status }[][] = [
  [
    { client: 'Mary Atieno', by: 3, service: 'Cornrows', at: 8, status: 'done' },
    { client: 'Joseph Kiprop', by: 4, service: 'Haircut and beard', at: 8.5, status: 'done' },
    { client: 'Grace Njeri', by: 2, service: 'Retouch', at: 8, status: 'done' },
    { client: 'Ann Wairimu', by: 1, service: 'Haircut', at: 9, status: 'done' },
    { client: 'Esther Wambui', by: 3, service: 'Wash and blow-dry', at: 10, status: 'in_chair' },
    { client: 'Peter Ochieng', by: 4, service: 'Haircut', at: 10.5, status: 'arrived' },
    { client: 'Fatuma Ali', by: 1, service: 'Colour', at: 13, status: 'confirmed' },
    { client: 'Lucy Nekesa', by: 3, service: 'Manicure', at: 14.5, status: 'booked' },
    { client: 'Janet Moraa', by: 4, service: 'Box braids', at: 15, status: 'booked' },
  ],
  [
    { client: 'Beatrice Chebet', by: 3, service: 'Box braids', at: 9, status: 'confirmed' },
    { client: 'Nancy Kemunto', by: 2, service: 'Retouch', at: 11, status: 'booked' },
  ],
  [{ client: 'Caroline Mwende', by: 3, service: 'Wash and blow-dry', at: 10, status: 'booked' }],
  [{ client: 'Ann Wairimu', by: 4, service: 'Cornrows', at: 12, status: 'booked' }],
];

/** Those who have not come for a while, and how many days ago they did. */
const STAYED_AWAY = {
  'Rose Adhiambo': [131, 108, 87, 65],
  'Hellen Wangari': [122, 94, 63],
  'Victor Omondi': [99, 84, 71, 56],
};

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
    for (const { client: name, by, service, at, status } of visits) {
      const client = byName(clients, name);
      const visit = { client, stylist_id: by, service_id: byName(services, service).id };
      book({ ...visit, time_start: at, status }, -ahead);
      if (status === 'done') finish(visit, 0, at, client.id + 3);
    }
  finish({ stylist_id: 4, service_id: 1 }, 0, 9.5, 12);
}
