import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { counter } from './counter';
import { office } from './office';
import { openRecords } from './records';
import { rounds } from './rounds';

export const practice: Practice = {
  name: 'Chemchemi Water',
  location: 'Kilimani, Nairobi',
  answers: water,
};

function water(staff: Person[]) {
  const records = openRecords(staff);
  return [...counter(records), ...rounds(records), ...office(records)];
}
