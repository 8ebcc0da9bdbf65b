/*
 * Joins the answers of counter, office and standalone over a single set of records, opened for the
 * given staff on each call, so that all three work on the same books.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { counter } from './counter';
import { office } from './office';
import { openRecords } from './records';
import { standalone } from './standalone';

export const practice: Practice = {
  name: 'Usafi Laundry',
  location: 'Kilimani, Nairobi',
  answers: laundry,
};

function laundry(staff: Person[]) {
  const records = openRecords(staff);
  return [...counter(records), ...office(records), ...standalone(records)];
}
