/*
 * Opens one set of records for the yard, writes its history into it, then gives the same set to
 * four makers of handlers, so that each sees what the others change.
 */
import type { Practice } from '../practice';
import { customers } from './customers';
import { hire } from './hire';
import { writeHistory } from './history';
import { money } from './money';
import { openRecords } from './records';
import { stock } from './stock';

export const practice: Practice = {
  name: 'Tamasha Hire',
  location: 'Thika Road',
  answers: (staff, profile) => {
    const records = openRecords(staff, profile);
    writeHistory(records);
    return [hire, money, stock, customers].flatMap(answers => answers(records));
  },
};
