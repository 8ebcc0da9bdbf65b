import type { Person } from '../../src/core/staff';
import type { Source } from '../../src/verticals/bnb/calls';
import type { Priority } from '../../src/verticals/bnb/rooms/calls';
import { byName, cents, day } from '../practice';
import { type Records, stamp } from './records';

/** What the practice house has seen in the last weeks. Days are counted back from today. */

export const ROOMS: {
  name: string;
  type: string;
  property_id: number;
  floor: string;
  notes?: string;
}[] = [
  { name: 'Baobab', type: 'Double', property_id: 1, floor: 'Ground', notes: 'Faces the garden' },
  { name: 'Coral', type: 'Double', property_id: 1, floor: 'Ground' },
  { name: 'Dhow', type: 'Double', property_id: 1, floor: 'First' },
  { name: 'Mango', type: 'Family', property_id: 1, floor: 'First', notes: 'Cot in the cupboard' },
  { name: 'Kasuku', type: 'Single', property_id: 1, floor: 'First' },
  { name: 'Tausi', type: 'Single', property_id: 1, floor: 'First' },
  { name: 'Mnazi', type: 'Family', property_id: 2, floor: 'Ground' },
  { name: 'Chui', type: 'Double', property_id: 2, floor: 'Ground' },
  { name: 'Ndovu', type: 'Single', property_id: 2, floor: 'First' },
];

export const ISSUES: {
  room: string;
  description: string;
  priority: Priority;
  /** Days since it was reported. */
  ago: number;
  /** What the repair cost. */
  cost?: number;
}[] = [
  { room: 'Tausi', description: 'Water comes through the ceiling', priority: 'urgent', ago: 8 },
  { room: 'Dhow', description: 'Window does not close', priority: 'medium', ago: 3 },
  { room: 'Coral', description: 'Shower head loose', priority: 'low', ago: 12, cost: 450 },
  { room: 'Mnazi', description: 'Fan is dead', priority: 'high', ago: 18, cost: 2800 },
];

interface Stay {
  room: string;
  /** Days since the check-in. */
  ago: number;
  nights: number;
  guest: string;
  via: Source;
  /** Two, where nothing is said. */
  people?: number;
  /** What became of it. */
  what?: 'cancelled' | 'no-show' | 'left' | 'prepaid';
  /** Still to be paid. */
  owes?: number;
}

const STAYS: Stay[] = [
  { room: 'Baobab', ago: 29, nights: 3, guest: 'Lena Vogt', via: 'airbnb' },
  { room: 'Coral', ago: 28, nights: 2, guest: 'Mercy Wambui', via: 'direct', people: 1 },
  { room: 'Dhow', ago: 27, nights: 4, guest: 'Ruth Nabwire', via: 'booking-com' },
  { room: 'Mango', ago: 26, nights: 3, guest: 'Faith Chebet', via: 'direct', people: 4 },
  { room: 'Baobab', ago: 25, nights: 2, guest: 'Peter Mwangi', via: 'walk-in' },
  { room: 'Mnazi', ago: 25, nights: 4, guest: 'Esther Njoki', via: 'airbnb', people: 4 },
  { room: 'Coral', ago: 24, nights: 3, guest: 'Hassan Juma', via: 'airbnb' },
  { room: 'Tausi', ago: 23, nights: 2, guest: 'Ali Omar', via: 'walk-in', people: 1 },
  { room: 'Kasuku', ago: 22, nights: 5, guest: 'Samuel Kiptoo', via: 'direct', people: 1 },
  { room: 'Baobab', ago: 21, nights: 4, guest: 'Tom Barasa', via: 'booking-com' },
  { room: 'Dhow', ago: 20, nights: 2, guest: 'Grace Akinyi', via: 'direct' },
  {
    room: 'Mnazi',
    ago: 20,
    nights: 2,
    guest: 'Marco Conti',
    via: 'other-ota',
    people: 3,
    what: 'cancelled',
  },
  { room: 'Chui', ago: 20, nights: 4, guest: 'Lena Vogt', via: 'airbnb' },
  { room: 'Mango', ago: 19, nights: 3, guest: 'Peter Mwangi', via: 'walk-in', people: 3 },
  { room: 'Ndovu', ago: 19, nights: 3, guest: 'Mercy Wambui', via: 'direct', people: 1 },
  { room: 'Coral', ago: 18, nights: 5, guest: 'Ruth Nabwire', via: 'direct' },
  {
    room: 'Kasuku',
    ago: 17,
    nights: 2,
    guest: 'Hassan Juma',
    via: 'booking-com',
    people: 1,
    what: 'no-show',
  },
  { room: 'Tausi', ago: 17, nights: 4, guest: 'Ali Omar', via: 'direct', people: 1 },
  { room: 'Dhow', ago: 16, nights: 3, guest: 'Marco Conti', via: 'airbnb' },
  { room: 'Mnazi', ago: 16, nights: 2, guest: 'Faith Chebet', via: 'direct', people: 4 },
  { room: 'Baobab', ago: 15, nights: 3, guest: 'Samuel Kiptoo', via: 'other-ota', people: 1 },
  { room: 'Kasuku', ago: 14, nights: 3, guest: 'Esther Njoki', via: 'walk-in', people: 1 },
  { room: 'Mango', ago: 13, nights: 4, guest: 'Grace Akinyi', via: 'airbnb', people: 4 },
  { room: 'Chui', ago: 13, nights: 2, guest: 'Tom Barasa', via: 'direct' },
  { room: 'Coral', ago: 12, nights: 2, guest: 'Lena Vogt', via: 'walk-in' },
  { room: 'Tausi', ago: 12, nights: 3, guest: 'Mercy Wambui', via: 'booking-com', people: 1 },
  { room: 'Baobab', ago: 11, nights: 2, guest: 'Peter Mwangi', via: 'direct' },
  { room: 'Dhow', ago: 10, nights: 4, guest: 'Ali Omar', via: 'airbnb' },
  { room: 'Mnazi', ago: 10, nights: 3, guest: 'Ruth Nabwire', via: 'direct', people: 4 },
  { room: 'Coral', ago: 9, nights: 1, guest: 'Marco Conti', via: 'walk-in', people: 1 },
  { room: 'Kasuku', ago: 9, nights: 4, guest: 'Samuel Kiptoo', via: 'direct', people: 1 },
  { room: 'Baobab', ago: 8, nights: 3, guest: 'Hassan Juma', via: 'direct', owes: 2500 },
  { room: 'Chui', ago: 8, nights: 5, guest: 'Esther Njoki', via: 'walk-in', owes: 6500 },
  { room: 'Mango', ago: 7, nights: 2, guest: 'Tom Barasa', via: 'airbnb', people: 3 },
  { room: 'Coral', ago: 6, nights: 2, guest: 'Faith Chebet', via: 'booking-com', what: 'no-show' },
  { room: 'Ndovu', ago: 6, nights: 3, guest: 'Grace Akinyi', via: 'direct' },
  { room: 'Dhow', ago: 5, nights: 2, guest: 'Mercy Wambui', via: 'direct' },
  { room: 'Mnazi', ago: 5, nights: 3, guest: 'Marco Conti', via: 'airbnb', people: 4 },
  { room: 'Mango', ago: 4, nights: 3, guest: 'Peter Mwangi', via: 'booking-com', people: 4 },
  { room: 'Baobab', ago: 3, nights: 5, guest: 'Lena Vogt', via: 'direct' },
  { room: 'Kasuku', ago: 3, nights: 2, guest: 'Ali Omar', via: 'walk-in', people: 1 },
  { room: 'Coral', ago: 2, nights: 2, guest: 'Ruth Nabwire', via: 'direct', owes: 3000 },
  {
    room: 'Ndovu',
    ago: 2,
    nights: 2,
    guest: 'Samuel Kiptoo',
    via: 'walk-in',
    people: 1,
    what: 'left',
  },
  { room: 'Chui', ago: 1, nights: 3, guest: 'Tom Barasa', via: 'airbnb' },
  { room: 'Coral', ago: 0, nights: 2, guest: 'Grace Akinyi', via: 'airbnb' },
  { room: 'Dhow', ago: 0, nights: 3, guest: 'Hassan Juma', via: 'direct', what: 'prepaid' },
  { room: 'Mango', ago: -2, nights: 3, guest: 'Faith Chebet', via: 'direct', people: 4 },
  { room: 'Baobab', ago: -4, nights: 3, guest: 'Esther Njoki', via: 'booking-com' },
  { room: 'Mnazi', ago: -6, nights: 4, guest: 'Marco Conti', via: 'airbnb', people: 3 },
];

export const GUESTS = [
  {
    name: 'Grace Akinyi',
    phone: '0700 510 201',
    nationality: 'Kenyan',
    email: 'grace@example.com',
    preferences: 'Ground floor, please',
  },
  { name: 'Peter Mwangi', phone: '0700 510 202', nationality: 'Kenyan' },
  {
    name: 'Lena Vogt',
    phone: '+49 151 0000 203',
    nationality: 'German',
    email: 'lena@example.com',
    preferences: 'Late breakfast',
  },
  { name: 'Hassan Juma', phone: '0700 510 204', nationality: 'Tanzanian' },
  {
    name: 'Faith Chebet',
    phone: '0700 510 205',
    nationality: 'Kenyan',
    email: 'faith@example.com',
    preferences: 'Cot for the baby',
  },
  { name: 'Samuel Kiptoo', phone: '0700 510 206', nationality: 'Kenyan' },
  {
    name: 'Mercy Wambui',
    phone: '0700 510 207',
    nationality: 'Kenyan',
    email: 'mercy@example.com',
  },
  { name: 'Ali Omar', phone: '0700 510 208', nationality: 'Kenyan' },
  {
    name: 'Ruth Nabwire',
    phone: '+256 700 000 209',
    nationality: 'Ugandan',
    preferences: 'No fish',
  },
  { name: 'Tom Barasa', phone: '0700 510 210', nationality: 'Kenyan' },
  { name: 'Esther Njoki', phone: '0700 510 211', nationality: 'Kenyan' },
  { name: 'Marco Conti', nationality: 'Italian', email: 'marco@example.com' },
].map(({ phone = '', email = '', preferences = '', ...guest }, i) => ({
  id: i + 1,
  ...guest,
  phone,
  email,
  preferences,
  id_number: guest.nationality === 'Kenyan' ? `2${i}410${i}7${i}` : '',
}));

/** A month of stays, from those that are over to those that are only booked. */
export function writeHistory(records: Records, staff: Person[]) {
  const { rooms, guests, owingOf, book, pay, enter, leave, clean } = records;

  for (const { room, ago, nights, guest, via: source, people = 2, what, owes = 0 } of STAYS) {
    const room_id = byName(rooms, room).id;
    const guest_id = byName(guests, guest).id;
    const [checkin, checkout] = [day(ago), day(ago - nights)];
    const deposit = source === 'direct' && nights > 2 ? 2000 : 0;
    const stay = { guest_id, room_id, checkin, checkout, source, num_guests: people };
    const booking = book(stay, deposit);
    const by = staff[guest_id % 2 ? 1 : 0]?.name ?? staff[0]?.name ?? '';
    const method = guest_id % 3 ? 'cash' : 'mpesa';
    if (what === 'cancelled' || what === 'no-show') booking.status = what;
    if (what === 'prepaid') pay(booking, 5000, by, { method: 'mpesa', date: stamp(0, '07:40') });
    if (ago < 1 || booking.status !== 'confirmed') continue;
    const then = { date: stamp(ago, '14:30'), counted: true };
    const later = what === 'left' ? 2000 : 0;
    enter(booking, by, then);
    pay(booking, cents(owingOf(booking) + deposit - later - owes), by, { ...then, method });
    const gone = ago - nights;
    if (gone < 1 && what !== 'left') continue;
    const atNoon = { date: stamp(gone, '10:30'), counted: gone > 0 };
    pay(booking, later, by, atNoon);
    const turnover = leave(booking, by, { ...atNoon, method });
    if (room === 'Kasuku' && gone === 1) turnover.date = day(gone);
    else if (room === 'Mango' && gone === 1) turnover.state = 'in_progress';
    else clean(turnover, day(gone));
  }
}
