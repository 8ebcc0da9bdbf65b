/*
 * Opens one set of records for the staff and business and hands it to four groups of answers, so
 * that what one saves the others read.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { office } from './office';
import { pay } from './pay';
import { openRecords } from './records';
import { reports } from './reports';
import { today } from './today';

export const practice: Practice = {
  name: 'Tumaini Hardware',
  location: 'Eldoret',
  answers: attendance,
};

function attendance(staff: Person[], business: Profile) {
  const records = openRecords(staff, business);
  return [today, reports, pay, office].flatMap(answers => answers(records));
}
