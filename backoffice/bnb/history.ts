import type { Source } from '../../src/verticals/bnb/calls';
import type { Priority } from '../../src/verticals/bnb/rooms/calls';

/** What the practice house has seen in the last weeks. Days are counted back from today. */

/** Name, room type, property, floor, notes. */
export const ROOMS: [string, number, number, string, string?][] = [
  ['Baobab', 2, 1, 'Ground', 'Faces the garden'],
  ['Coral', 2, 1, 'Ground'],
  ['Dhow', 2, 1, 'First'],
  ['Mango', 3, 1, 'First', 'Cot in the cupboard'],
  ['Kasuku', 1, 1, 'First'],
  ['Tausi', 1, 1, 'First'],
  ['Mnazi', 3, 2, 'Ground'],
  ['Chui', 2, 2, 'Ground'],
  ['Ndovu', 1, 2, 'First'],
];

/** Room, what is broken, how urgent it is, days since it was reported, and what the repair cost. */
export const ISSUES: [number, string, Priority, number, number?][] = [
  [6, 'Water comes through the ceiling', 'urgent', 8],
  [3, 'Window does not close', 'medium', 3],
  [2, 'Shower head loose', 'low', 12, 450],
  [7, 'Fan is dead', 'high', 18, 2800],
];

type What = 'cancelled' | 'no-show' | 'left' | 'prepaid';

/** Room, days since the check-in, nights, guest, source, people; then what became of it, or what is owed. */
type Stay = [
  room: number,
  ago: number,
  nights: number,
  guest: number,
  source: Source,
  people: number,
  what?: What | number,
];

export const STAYS: Stay[] = [
  [1, 29, 3, 3, 'airbnb', 2],
  [2, 28, 2, 7, 'direct', 1],
  [3, 27, 4, 9, 'booking-com', 2],
  [4, 26, 3, 5, 'direct', 4],
  [1, 25, 2, 2, 'walk-in', 2],
  [7, 25, 4, 11, 'airbnb', 4],
  [2, 24, 3, 4, 'airbnb', 2],
  [6, 23, 2, 8, 'walk-in', 1],
  [5, 22, 5, 6, 'direct', 1],
  [1, 21, 4, 10, 'booking-com', 2],
  [3, 20, 2, 1, 'direct', 2],
  [7, 20, 2, 12, 'other-ota', 3, 'cancelled'],
  [8, 20, 4, 3, 'airbnb', 2],
  [4, 19, 3, 2, 'walk-in', 3],
  [9, 19, 3, 7, 'direct', 1],
  [2, 18, 5, 9, 'direct', 2],
  [5, 17, 2, 4, 'booking-com', 1, 'no-show'],
  [6, 17, 4, 8, 'direct', 1],
  [3, 16, 3, 12, 'airbnb', 2],
  [7, 16, 2, 5, 'direct', 4],
  [1, 15, 3, 6, 'other-ota', 1],
  [5, 14, 3, 11, 'walk-in', 1],
  [4, 13, 4, 1, 'airbnb', 4],
  [8, 13, 2, 10, 'direct', 2],
  [2, 12, 2, 3, 'walk-in', 2],
  [6, 12, 3, 7, 'booking-com', 1],
  [1, 11, 2, 2, 'direct', 2],
  [3, 10, 4, 8, 'airbnb', 2],
  [7, 10, 3, 9, 'direct', 4],
  [2, 9, 1, 12, 'walk-in', 1],
  [5, 9, 4, 6, 'direct', 1],
  [1, 8, 3, 4, 'direct', 2, 2500],
  [8, 8, 5, 11, 'walk-in', 2, 6500],
  [4, 7, 2, 10, 'airbnb', 3],
  [2, 6, 2, 5, 'booking-com', 2, 'no-show'],
  [9, 6, 3, 1, 'direct', 2],
  [3, 5, 2, 7, 'direct', 2],
  [7, 5, 3, 12, 'airbnb', 4],
  [4, 4, 3, 2, 'booking-com', 4],
  [1, 3, 5, 3, 'direct', 2],
  [5, 3, 2, 8, 'walk-in', 1],
  [2, 2, 2, 9, 'direct', 2, 3000],
  [9, 2, 2, 6, 'walk-in', 1, 'left'],
  [8, 1, 3, 10, 'airbnb', 2],
  [2, 0, 2, 1, 'airbnb', 2],
  [3, 0, 3, 4, 'direct', 2, 'prepaid'],
  [4, -2, 3, 5, 'direct', 4],
  [1, -4, 3, 11, 'booking-com', 2],
  [7, -6, 4, 12, 'airbnb', 3],
];

export const GUESTS = [
  ['Grace Akinyi', '0700 510 201', 'Kenyan', 'grace@example.com', 'Ground floor, please'],
  ['Peter Mwangi', '0700 510 202', 'Kenyan'],
  ['Lena Vogt', '+49 151 0000 203', 'German', 'lena@example.com', 'Late breakfast'],
  ['Hassan Juma', '0700 510 204', 'Tanzanian'],
  ['Faith Chebet', '0700 510 205', 'Kenyan', 'faith@example.com', 'Cot for the baby'],
  ['Samuel Kiptoo', '0700 510 206', 'Kenyan'],
  ['Mercy Wambui', '0700 510 207', 'Kenyan', 'mercy@example.com'],
  ['Ali Omar', '0700 510 208', 'Kenyan'],
  ['Ruth Nabwire', '+256 700 000 209', 'Ugandan', '', 'No fish'],
  ['Tom Barasa', '0700 510 210', 'Kenyan'],
  ['Esther Njoki', '0700 510 211', 'Kenyan'],
  ['Marco Conti', '', 'Italian', 'marco@example.com'],
].map(([name = '', phone = '', nationality = '', email = '', preferences = ''], i) => ({
  id: i + 1,
  name,
  phone,
  nationality,
  email,
  preferences,
  id_number: nationality === 'Kenyan' ? `2${i}410${i}7${i}` : '',
}));
