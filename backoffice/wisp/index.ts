/*
 * Puts the provider together: one set of records is opened, filled with its history and handed to
 * each group of answers, which therefore share their state.
 */
import type { Practice } from '../practice';
import { arrearsAnswers, billingAnswers } from './billing';
import { writeHistory } from './history';
import { jobAnswers, networkAnswers } from './network';
import { expenseAnswers, reportAnswers, setupAnswers } from './office';
import { openRecords } from './records';
import { messageAnswers, subscriberAnswers } from './subscribers';

export const practice: Practice = {
  name: 'Kikuyu Wireless',
  location: 'Kikuyu',
  answers: (staff, profile) => {
    const records = openRecords(staff, profile);
    // Must come before the answers are built, as jobAnswers reads the faults right away.
    writeHistory(records, staff);
    return [
      subscriberAnswers,
      messageAnswers,
      billingAnswers,
      arrearsAnswers,
      networkAnswers,
      jobAnswers,
      expenseAnswers,
      reportAnswers,
      setupAnswers,
    ].flatMap(part => part(records));
  },
};
