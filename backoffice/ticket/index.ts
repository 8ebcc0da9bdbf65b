/*
 * Puts the ticket business together: each call of answers opens new records, writes the history
 * into them and hands the same records to all groups, so a sale made through one shows in the
 * figures of another.
 */
import type { Practice } from '../practice';
import { eventAnswers } from './events';
import { gateAnswers, sellingAnswers } from './gate';
import { writeHistory } from './history';
import { moneyAnswers, reportAnswers } from './money';
import { openRecords } from './records';
import { setupAnswers } from './setup';

export const practice: Practice = {
  name: 'Sherehe Events',
  location: 'Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    writeHistory(records);
    return [
      ...eventAnswers(records),
      ...sellingAnswers(records),
      ...gateAnswers(records),
      ...moneyAnswers(records),
      ...reportAnswers(records),
      ...setupAnswers(records, profile),
    ];
  },
};
