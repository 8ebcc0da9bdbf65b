/*
 * Puts the bakery together. Each call of answers opens records, lets tell fill them and gives that
 * same object to every group, so that a change made through one is seen by the others.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { tell } from './history';
import { books, results } from './office';
import { baking, ordering } from './production';
import { recipes } from './recipes';
import { openRecords } from './records';
import { sales } from './sales';

export const practice: Practice = {
  name: 'Mkate Mtamu Bakery',
  location: 'Thika',
  answers: bakery,
};

function bakery(staff: Person[]) {
  const records = openRecords();
  tell(records, staff);
  return [
    ...recipes(records),
    ...ordering(records),
    ...baking(records),
    ...sales(records, staff),
    ...results(records),
    ...books(records),
  ];
}
