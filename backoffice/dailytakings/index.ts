/*
 * Sets up the practice shop: one set of records goes to five groups of answers, which are joined
 * into a single list.
 */
import type { Person } from '../../src/core/staff';
import type { Hire, Practice, Profile } from '../practice';
import { selling, till } from './counter';
import { reports, settings, team } from './office';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Corner Duka',
  location: 'Umoja, Nairobi',
  hint: 'then PIN 1111 (staff: 1234)',
  answers: dailytakings,
};

function dailytakings(staff: Person[], business: Profile, hire: Hire) {
  const records = openRecords(staff, business);
  // Only `team` uses `hire`; the other four ignore the second argument.
  return [selling, till, reports, settings, team].flatMap(answers => answers(records, hire));
}
