/*
 * Describes one practice school and answers its calls. The books are opened first, the history is
 * written into them, and then four groups of answers read and change those same books.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { writeHistory } from './history';
import { lessons } from './lessons';
import { money } from './money';
import { openRecords } from './records';
import { school } from './school';
import { students } from './students';

export const practice: Practice = {
  name: 'Safari Driving School',
  location: 'Eldoret',
  answers: driving,
};

function driving(staff: Person[], profile: Profile) {
  const records = openRecords(staff, profile);
  writeHistory(records);
  return [students, lessons, money, school].flatMap(answers => answers(records));
}
