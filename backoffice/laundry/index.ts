import type { Person } from '../../src/core/staff';
import { counter } from './counter';
import { office } from './office';
import { openRecords } from './records';
import { standalone } from './standalone';

export function laundry(staff: Person[]) {
  const records = openRecords(staff);
  return [...counter(records), ...office(records), ...standalone(records)];
}
