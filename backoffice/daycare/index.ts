/*
 * Puts the daycare practice together: one set of records is opened for the staff and handed to
 * each part, whose answers are joined into one list. standalone comes last because it needs that
 * finished list.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { care } from './care';
import { door, presence } from './door';
import { fees } from './fees';
import { business, office, roll } from './office';
import { openRecords } from './records';
import { standalone } from './standalone';

export const practice: Practice = {
  name: 'Jua Kali Kids',
  location: 'South B, Nairobi',
  answers: daycare,
};

function daycare(staff: Person[]) {
  const records = openRecords(staff);
  const parts = [door, presence, fees, care, roll, business, office];
  const answers = parts.flatMap(part => part(records));
  return [...answers, ...standalone(records, answers)];
}
