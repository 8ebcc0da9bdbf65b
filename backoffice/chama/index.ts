/*
 * Sets up the savings group's practice: its records are opened once, and the eight groups of
 * answers share them, so each sees the others' changes.
 */
import type { Practice } from '../practice';
import { dues, overview, pot } from './money';
import { group, investing, lending, reports, welfare } from './office';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Umoja Savings Group',
  location: 'Nakuru',
  answers: staff => {
    const records = openRecords(staff[0]?.name);
    return [overview, dues, pot, lending, welfare, investing, group, reports].flatMap(answers =>
      answers(records),
    );
  },
};
