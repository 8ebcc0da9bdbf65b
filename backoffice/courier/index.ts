import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { money } from './money';
import { parcels } from './parcels';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Haraka Parcels',
  location: 'Luthuli Avenue, Nairobi',
  answers: courier,
};

function courier(staff: Person[]) {
  const books = openRecords(staff);
  return [...parcels(books), ...money(books)];
}
