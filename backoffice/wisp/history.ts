import type { Person } from '../../src/core/staff';
import { addDays } from '../../src/kit/format';
import { byName, day, nextId } from '../practice';
import type { Books, Subscriber } from './records';

/** What the provider's books begin with. */

export const PACKAGES: {
  name: string;
  down: number;
  up: number;
  price: number;
  cap?: number;
  active?: boolean;
  description?: string;
}[] = [
  {
    name: 'Home 5',
    down: 5,
    up: 2,
    price: 1500,
    description: 'Browsing and calls for a small home',
  },
  { name: 'Home 10', down: 10, up: 3, price: 2500, description: 'Films on two screens' },
  { name: 'Family 20', down: 20, up: 5, price: 3500 },
  { name: 'Business 40', down: 40, up: 20, price: 6500, description: 'Shops, clinics and schools' },
  { name: 'Student 4', down: 4, up: 1, price: 1000, cap: 50 },
  {
    name: 'Starter 2',
    down: 2,
    up: 1,
    price: 800,
    cap: 20,
    active: false,
    description: 'No longer sold',
  },
];

/** Each with who sells the link to it. */
export const NODES = [
  {
    name: 'Kikuyu mast',
    type: 'tower',
    location: 'Kikuyu town',
    upstream_provider: 'Savanna Carrier',
    upstream_bandwidth: 200,
    upstream_cost: 9000,
  },
  {
    name: 'Regen rooftop',
    type: 'rooftop',
    location: 'Regen centre',
    upstream_provider: 'Savanna Carrier',
    upstream_bandwidth: 100,
    upstream_cost: 5500,
  },
  {
    name: 'Gitaru fibre hub',
    type: 'fibre',
    location: 'Gitaru',
    upstream_provider: 'Rift Backbone',
    upstream_bandwidth: 100,
    upstream_cost: 4500,
  },
];

/** Whoever is on a fibre hub has fibre, and all others are wireless, where nothing else is said. */
export const SUBSCRIBERS: {
  name: string;
  plan: string;
  node: string;
  type?: string;
  location: string;
}[] = [
  { name: 'Grace Njeri', plan: 'Home 10', node: 'Kikuyu mast', location: 'Ondiri Estate, B4' },
  { name: 'Peter Mwangi', plan: 'Family 20', node: 'Kikuyu mast', location: 'Thogoto, gate 12' },
  {
    name: 'Kikuyu Dental Clinic',
    plan: 'Business 40',
    node: 'Gitaru fibre hub',
    location: 'Station Road',
  },
  { name: 'Mary Achieng', plan: 'Home 5', node: 'Regen rooftop', location: 'Regen Flats, 3A' },
  { name: 'Joseph Kiptoo', plan: 'Home 10', node: 'Regen rooftop', location: 'Regen Flats, 5C' },
  {
    name: 'Faith Mutheu',
    plan: 'Student 4',
    node: 'Regen rooftop',
    type: 'wifi',
    location: 'Hostel block B',
  },
  {
    name: 'St. Joseph Academy',
    plan: 'Business 40',
    node: 'Gitaru fibre hub',
    location: 'Gitaru junction',
  },
  { name: 'Samuel Gichuru', plan: 'Home 10', node: 'Kikuyu mast', location: 'Ondiri Estate, C1' },
  { name: 'Halima Yusuf', plan: 'Home 5', node: 'Kikuyu mast', location: 'Kikuyu market' },
  { name: 'Daniel Ouma', plan: 'Family 20', node: 'Gitaru fibre hub', location: 'Gitaru, house 7' },
  { name: 'Ruth Wanjala', plan: 'Home 10', node: 'Gitaru fibre hub', location: 'Gitaru, house 9' },
  { name: 'Brian Kimani', plan: 'Home 5', node: 'Regen rooftop', location: 'Regen centre' },
  {
    name: 'Esther Naliaka',
    plan: 'Student 4',
    node: 'Regen rooftop',
    type: 'wifi',
    location: 'Hostel block A',
  },
  { name: 'Tabitha Salon', plan: 'Home 10', node: 'Kikuyu mast', location: 'Kikuyu town' },
  { name: 'John Karanja', plan: 'Family 20', node: 'Kikuyu mast', location: 'Thogoto, gate 3' },
  { name: 'Lucy Chebet', plan: 'Home 10', node: 'Kikuyu mast', location: 'Ondiri Estate, A2' },
];

/**
 * How many invoices they got, how many of the newest are unpaid, and how many periods ago the last one
 * was: who got none since then is off, or has left.
 */
export const BILLED: Record<string, { months: number; unpaid?: number; last?: number }> = {
  'Grace Njeri': { months: 4 },
  'Peter Mwangi': { months: 4 },
  'Kikuyu Dental Clinic': { months: 4 },
  'Mary Achieng': { months: 4, unpaid: 1 },
  'Joseph Kiptoo': { months: 3 },
  'Faith Mutheu': { months: 3, unpaid: 1 },
  'St. Joseph Academy': { months: 4 },
  'Samuel Gichuru': { months: 3, unpaid: 1, last: 1 },
  'Halima Yusuf': { months: 3 },
  'Daniel Ouma': { months: 3 },
  'Ruth Wanjala': { months: 2 },
  'Brian Kimani': { months: 2, unpaid: 1, last: 2 },
  'Esther Naliaka': { months: 2 },
  'Tabitha Salon': { months: 3, unpaid: 2 },
  'John Karanja': { months: 2, last: 2 },
};

/** What recurs comes every thirty days. */
export const EXPENSES: {
  description: string;
  category: string;
  amount: number;
  supplier: string;
  ago: number;
  recurs?: string;
}[] = [
  {
    description: 'Diesel for the mast generator',
    category: 'electricity',
    amount: 1850,
    supplier: 'Kikuyu Petrol',
    ago: 0,
  },
  { description: 'Boda to Gitaru', category: 'transport', amount: 400, supplier: '', ago: 2 },
  {
    description: 'Patch cables and connectors',
    category: 'equipment',
    amount: 2350,
    supplier: 'Luthuli Electronics',
    ago: 6,
  },
  {
    description: 'Link from Savanna Carrier',
    category: 'bandwidth',
    amount: 14500,
    supplier: 'Savanna Carrier',
    ago: 8,
    recurs: 'monthly',
  },
  {
    description: 'Link from Rift Backbone',
    category: 'bandwidth',
    amount: 4500,
    supplier: 'Rift Backbone',
    ago: 8,
    recurs: 'monthly',
  },
  {
    description: 'Office rent',
    category: 'rent',
    amount: 6000,
    supplier: 'Mama Wambui',
    ago: 10,
    recurs: 'monthly',
  },
  {
    description: 'Electricity, all masts',
    category: 'electricity',
    amount: 2400,
    supplier: '',
    ago: 14,
    recurs: 'monthly',
  },
  {
    description: 'Mast climbed and tightened',
    category: 'maintenance',
    amount: 1500,
    supplier: 'Kamau Riggers',
    ago: 19,
  },
];

interface Fault {
  /** Which subscriber has it, and who on the staff list mends it. */
  who: number;
  by: number;
  /** Days since it was reported, and until it was fixed. */
  ago: number;
  took?: number;
  status: string;
  what: string;
}

export const FAULTS: Fault[] = [
  { who: 2, ago: 0, status: 'open', by: 1, what: 'No connection since the rain last night' },
  { who: 5, ago: 1, status: 'assigned', by: 3, what: 'Slow every evening after eight' },
  { who: 10, ago: 3, status: 'escalated', by: 2, what: 'Fibre cut at the new road' },
  { who: 1, ago: 9, took: 1, status: 'resolved', by: 3, what: 'Router does not start' },
  { who: 9, ago: 14, took: 2, status: 'resolved', by: 4, what: 'Dish moved by the wind' },
  { who: 7, ago: 20, status: 'resolved', by: 3, what: 'Password forgotten' },
];

interface Unit {
  type: string;
  model: string;
  condition: string;
  purchase_cost: number;
  /** None for what is in stock. */
  subscriber_id?: number;
}
const RADIO = { type: 'radio', model: 'SkyLink 5', condition: 'good', purchase_cost: 4500 };
const ONU = { type: 'onu', model: 'FibreBox 1', condition: 'good', purchase_cost: 3200 };
const ROUTER = { type: 'router', model: 'HomeSpot 2', condition: 'faulty', purchase_cost: 2200 };
export const UNITS: Unit[] = [
  ...[1, 2, 4, 5, 8, 9, 12, 14].map(subscriber_id => ({ ...RADIO, subscriber_id })),
  ...[3, 7, 10, 11].map(subscriber_id => ({ ...ONU, subscriber_id })),
  { ...ROUTER, subscriber_id: 6 },
  { ...ROUTER, condition: 'good', subscriber_id: 13 },
  { ...RADIO, condition: 'new' },
  { ...RADIO, condition: 'new' },
  ROUTER,
  { type: 'radio', model: 'SkyLink 3', condition: 'written_off', purchase_cost: 3800 },
];

export const MESSAGES = [
  {
    subscriber_id: 4,
    ago: 1,
    channel: 'sms',
    body: 'Your internet bill of KSh 1,500 is late. Paybill 522 900.',
    delivered: true,
  },
  {
    subscriber_id: 10,
    ago: 2,
    channel: 'whatsapp',
    body: 'The fibre at the new road is cut. We are on it.',
    delivered: true,
  },
  {
    subscriber_id: 14,
    ago: 3,
    channel: 'sms',
    body: 'Your internet bill of KSh 2,500 is late. Paybill 522 900.',
    delivered: false,
  },
  {
    subscriber_id: 8,
    ago: 12,
    channel: 'sms',
    body: 'Your internet is off until the bill is paid.',
    delivered: true,
  },
];

/** Signs everybody up, and bills them month by month. */
export function writeHistory(books: Books, staff: Person[]) {
  const { config, periodStart, packages, nodes, subscribers, installations } = books;
  const { invoices, payments, suspensions, bill, suspend } = books;

  SUBSCRIBERS.forEach(({ name, plan, node, type, location }, i) => {
    const { months = 0, unpaid = 0, last = 0 } = BILLED[name] ?? {};
    const { id: node_id, type: link } = byName(nodes, node);
    const id = i + 1;
    const joined = months ? periodStart(last + months - 1) : day(1);
    const subscriber: Subscriber = {
      id,
      name,
      phone: `0722 000 ${700 + id}`,
      package_id: byName(packages, plan).id,
      node_id,
      connection_type: type ?? (link === 'fibre' ? 'fibre' : 'wireless'),
      location,
      joined,
      connected: months ? joined : undefined,
      service_status: last && !unpaid ? 'terminated' : 'active',
    };
    subscribers.push(subscriber);
    installations.push({
      id,
      subscriber_id: id,
      day: addDays(joined, months ? -3 : 0),
      status: months ? 'done' : 'requested',
      fee: config.wisp_installation_fee_default,
      scheduled: months ? joined : undefined,
      staff_id: 1 + (id % staff.length),
    });
    for (let ago = last + months - 1; ago >= last; ago--) {
      const start = periodStart(ago);
      const amount = bill(subscriber, start, addDays(periodStart(ago - 1), -1), start);
      if (ago - last < unpaid) continue;
      const method = (['mpesa', 'mpesa', 'cash', 'mpesa', 'bank'] as const)[i % 5] ?? 'mpesa';
      payments.push({
        id: nextId(payments),
        subscriber_id: id,
        amount,
        method,
        reference: method === 'cash' ? undefined : `TL${id}${ago}K7Q${i}XP`,
        day: addDays(start, i % 9),
        auto: method === 'mpesa',
      });
    }
    if (last && unpaid)
      suspend(subscriber, 'non_payment', addDays(periodStart(last), 6), staff[0]?.name);
  });
  // One paid for next month already, one was billed by mistake, one was off until she paid.
  payments.push({
    id: nextId(payments),
    subscriber_id: 5,
    amount: 2500,
    method: 'mpesa',
    day: day(0),
    reference: 'TLA5QX77RP',
    auto: true,
  });
  invoices.push({
    id: nextId(invoices),
    subscriber_id: 15,
    day: periodStart(1),
    start: periodStart(1),
    end: addDays(periodStart(), -1),
    total: 3500,
    cancelled: true,
  });
  suspensions.unshift({
    id: nextId(suspensions),
    subscriber_id: 9,
    day: addDays(periodStart(1), 6),
    reason: 'non_payment',
    resumed: addDays(periodStart(1), 8),
  });
}
