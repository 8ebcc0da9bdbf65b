/*
 * Opens one set of records from the staff, fills it with a history of stays, and joins five groups
 * of answers over it into one practice.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { bookings } from './bookings';
import { desk } from './desk';
import { writeHistory } from './history';
import { money } from './money';
import { openRecords } from './records';
import { rooms } from './rooms';
import { setup } from './setup';

export const practice: Practice = {
  name: 'Mvuli House',
  location: 'Diani Beach',
  answers: bnb,
};

function bnb(staff: Person[]) {
  const records = openRecords(staff);
  // Runs before the answers are built, on the same records they read.
  writeHistory(records, staff);
  return [
    ...desk(records),
    ...bookings(records),
    ...rooms(records),
    ...money(records),
    ...setup(records),
  ];
}
