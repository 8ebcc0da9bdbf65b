/*
 * Opens fresh books for the given staff, fills them with past trade, and only then builds the
 * answers, which all read and change that one set of books in memory.
 */
import type { Practice } from '../practice';
import { counter } from './counter';
import { customerAnswers } from './customers';
import { writeHistory } from './history';
import { meat } from './meat';
import { crew, reports, setup } from './office';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Baraka Butchery',
  location: 'Nairobi',
  answers: staff => {
    const records = openRecords(staff);
    writeHistory(records);
    return [
      ...counter(records),
      ...meat(records),
      ...customerAnswers(records),
      ...reports(records),
      ...crew(records),
      ...setup(records),
    ];
  },
};
