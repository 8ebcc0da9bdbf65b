/*
 * Puts the field service practice together: one set of records is opened per call and handed to
 * all four groups of answers, so a change through one shows in the others.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { customers } from './customers';
import { jobs } from './jobs';
import { money } from './money';
import { office } from './office';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Mwangaza Repairs',
  location: 'Nakuru',
  answers: fieldService,
};

function fieldService(staff: Person[]) {
  const records = openRecords(staff);
  return [...jobs(records), ...customers(records), ...money(records), ...office(records)];
}
