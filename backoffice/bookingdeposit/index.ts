/*
 * Opens new records at each call of answers, writes the history into them and passes that one
 * object to the four groups, so that they share bookings, stock and settings.
 */
import type { Practice } from '../practice';
import { bookingAnswers, customerAnswers } from './bookings';
import { writeHistory } from './history';
import { moneyAnswers } from './money';
import { openRecords } from './records';
import { setupAnswers } from './setup';

export const practice: Practice = {
  name: 'Sherehe Events',
  location: 'Nakuru',
  answers: () => {
    const records = openRecords();
    writeHistory(records);
    return [
      ...bookingAnswers(records),
      ...customerAnswers(records),
      ...moneyAnswers(records),
      ...setupAnswers(records),
    ];
  },
};
