import type { Person } from '../../src/core/staff';
import { writeHistory } from './history';
import { learning } from './learning';
import { money } from './money';
import { openRecords } from './records';
import { school } from './school';

export function driving(staff: Person[]) {
  const records = openRecords(staff);
  writeHistory(records);
  return [...learning(records), ...money(records), ...school(records)];
}
