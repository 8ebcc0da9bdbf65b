/*
 * Describes a practice cleaning business: opening its answers builds one set of records, fills it
 * with a history, and hands that same set to the visit, money and office answers.
 */
import type { Practice } from '../practice';
import { writeHistory } from './history';
import { moneyAnswers } from './money';
import { officeAnswers } from './office';
import { openRecords } from './records';
import { visitAnswers } from './visits';

export const practice: Practice = {
  name: 'Usafi Cleaners',
  location: 'Nairobi',
  hint: 'Amina leads a crew: PIN 1234',
  answers: (staff, profile) => {
    const records = openRecords(profile);
    writeHistory(records, staff);
    return [visitAnswers, moneyAnswers, officeAnswers].flatMap(answers => answers(records));
  },
};
