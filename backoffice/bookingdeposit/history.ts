import { byId, byName, day, sum } from '../practice';
import type { Records } from './records';

/** Two months of events, of which some are still to come. */

interface Start {
  customer: string;
  /** The day of the event, from today. */
  inDays: number;
  service?: string;
  items?: Record<string, number>;
  /** How many days ago the deposit was paid, and the rest. */
  deposit?: number;
  rest?: number;
}

const BOOKINGS: Start[] = [
  {
    customer: 'Naomi Wambui',
    inDays: -27,
    service: 'Wedding décor',
    items: { '100-seater tent': 2 },
    deposit: 40,
    rest: 28,
  },
  { customer: 'Kiprotich Langat', inDays: -22, service: 'Birthday set-up', deposit: 30, rest: 22 },
  {
    customer: 'St. Mary’s Parish',
    inDays: -19,
    items: { '100-seater tent': 3, 'Plastic chair': 250 },
    deposit: 26,
    rest: 18,
  },
  { customer: 'Mercy Atieno', inDays: -15, service: 'Funeral set-up', deposit: 17, rest: 15 },
  {
    customer: 'Rotary Nakuru',
    inDays: -12,
    service: 'Sound and MC',
    items: { 'Plastic chair': 120, 'Round table': 12 },
    deposit: 20,
    rest: 12,
  },
  {
    customer: 'Ali Hassan',
    inDays: -8,
    service: 'Birthday set-up',
    items: { 'Plastic chair': 50 },
    deposit: 12,
  },
  {
    customer: 'Jane Nyambura',
    inDays: -5,
    service: 'Funeral set-up',
    items: { '100-seater tent': 1, 'Plastic chair': 100 },
    deposit: 6,
  },
  { customer: 'Paul Odhiambo', inDays: -3, service: 'Birthday set-up', deposit: 9, rest: 3 },
  {
    customer: 'Naomi Wambui',
    inDays: -1,
    items: { '100-seater tent': 1, 'Plastic chair': 80 },
    deposit: 5,
  },
  {
    customer: 'St. Mary’s Parish',
    inDays: 0,
    service: 'Sound and MC',
    items: { '100-seater tent': 2, 'Plastic chair': 200, Generator: 1 },
    deposit: 11,
    rest: 0,
  },
  {
    customer: 'Beatrice Moraa',
    inDays: 0,
    service: 'Birthday set-up',
    items: { 'Plastic chair': 40, 'Round table': 4 },
    deposit: 8,
  },
  { customer: 'Mercy Atieno', inDays: 1, service: 'Birthday set-up', deposit: 2 },
  {
    customer: 'Kiprotich Langat',
    inDays: 2,
    items: { '100-seater tent': 2, 'Plastic chair': 150, 'Round table': 15 },
    deposit: 4,
  },
  {
    customer: 'Jane Nyambura',
    inDays: 5,
    service: 'Wedding décor',
    items: { 'Chair cover': 120 },
    deposit: 13,
  },
  { customer: 'Rotary Nakuru', inDays: 7, service: 'Sound and MC', deposit: 0 },
  { customer: 'Paul Odhiambo', inDays: 8, items: { 'Plastic chair': 60 } },
  {
    customer: 'Ali Hassan',
    inDays: 12,
    service: 'Wedding décor',
    items: { '100-seater tent': 3, 'Plastic chair': 300, 'Chair cover': 300 },
    deposit: 1,
  },
  { customer: 'Beatrice Moraa', inDays: 15, service: 'Funeral set-up' },
  {
    customer: 'Naomi Wambui',
    inDays: 21,
    service: 'Wedding décor',
    items: { Generator: 1 },
    deposit: 3,
  },
  {
    customer: 'St. Mary’s Parish',
    inDays: 26,
    items: { '100-seater tent': 4, 'Plastic chair': 400 },
  },
];
const PLACES = ['Nakuru Athletic Club', 'Njoro', 'Lake View Gardens', 'Gilgil'];
/** Called off by the customer, and what was kept of the deposit. */
const CANCELLED = [
  { booking: 6, ago: 10, charge: 2500 },
  { booking: 14, ago: 1, charge: 5000 },
];

/** Books them all, with what was paid and called off. */
export function writeHistory({ customers, services, items, bookings, add, pay, cancel }: Records) {
  for (const { customer, inDays, service, items: wanted = {}, deposit, rest } of BOOKINGS) {
    const offer = service ? byName(services, service) : undefined;
    const pieces = Object.entries(wanted).map(([name, quantity]) => {
      const { id: item_id, price } = byName(items, name);
      return { item_id, quantity, price };
    });
    const booking = add(byName(customers, customer).id, offer?.id, pieces, {
      event_date: day(-inDays),
      time_start: '10:00',
      time_end: '17:00',
      location: PLACES[bookings.length % PLACES.length],
      total_amount: (offer?.price ?? 0) + sum(pieces, one => one.price * one.quantity),
    });
    const half = booking.deposit_amount;
    if (deposit !== undefined) pay(booking, 'deposit', half, 'mpesa', { date: day(deposit) });
    if (rest !== undefined)
      pay(booking, 'balance', booking.total_amount - half, 'cash', { date: day(rest) });
  }
  for (const { booking, ago, charge } of CANCELLED)
    cancel(byId(bookings, booking), charge, 'mpesa', day(ago));
}
