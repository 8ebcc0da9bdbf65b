/*
 * Presents the tour operator as a practice: a name, a place and the function that builds its
 * answers.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { writeHistory } from './history';
import { money } from './money';
import { office } from './office';
import { openRecords } from './records';
import { trips } from './trips';

export const practice: Practice = {
  name: 'Savanna Trails',
  location: 'Nairobi',
  answers: tours,
};

function tours(staff: Person[], profile: Profile) {
  const records = openRecords(staff);
  // Fills the tables in place, before any answer can read them.
  writeHistory(records);
  return [...trips(records), ...money(records), ...office(records, staff, profile)];
}
