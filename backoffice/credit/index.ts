/*
 * Opens one set of records for the staff and the business, and hands it to four makers of answers,
 * so that all work on the same book.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { counter } from './counter';
import { customers, reports, settings } from './office';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Mzee Hardware',
  location: 'Karatina',
  answers: credit,
};

function credit(staff: Person[], profile: Profile) {
  const records = openRecords(staff, profile);
  return [counter, customers, reports, settings].flatMap(answers => answers(records));
}
