import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { writeHistory } from './history';
import { learning } from './learning';
import { money } from './money';
import { openRecords } from './records';
import { school } from './school';

export const practice: Practice = {
  name: 'Safari Driving School',
  location: 'Eldoret',
  answers: driving,
};

function driving(staff: Person[], profile: Profile) {
  const records = openRecords(staff, profile);
  writeHistory(records);
  return [...learning(records), ...money(records), ...school(records)];
}
