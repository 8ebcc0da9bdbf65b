/*
 * Puts the practice farm together: poultry opens new records, writes the history into them and
 * hands the same object to each section, so what one handler changes the others see at their next
 * call.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { birds, daily } from './birds';
import { writeHistory } from './history';
import { money } from './money';
import { openRecords } from './records';
import { reports } from './reports';
import { setup } from './setup';

export const practice: Practice = {
  name: 'Kuku Bora Farm',
  location: 'Kiambu',
  answers: poultry,
};

function poultry(staff: Person[], profile: Profile) {
  const records = openRecords();
  writeHistory(records, staff);
  return [
    ...birds(records),
    ...daily(records),
    ...money(records),
    ...reports(records),
    ...setup(records, staff, profile),
  ];
}
