/*
 * Describes the courier practice and, for a given staff list, opens one set of books that its five
 * groups of answers share, so a parcel recorded by one is seen by the others.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { cash, earnings } from './money';
import { counter, overview, trips } from './parcels';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Haraka Parcels',
  location: 'Luthuli Avenue, Nairobi',
  answers: courier,
};

function courier(staff: Person[]) {
  const books = openRecords(staff);
  return [counter, overview, trips, cash, earnings].flatMap(answers => answers(books));
}
