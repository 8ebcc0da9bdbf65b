/*
 * Sets up the practice and its answers. The history is written before the answers are built, and
 * all five groups get the same records object, so what one changes the others can see.
 */
import type { Practice } from '../practice';
import { clientAnswers } from './clients';
import { writeHistory } from './history';
import { moneyAnswers } from './money';
import { officeAnswers, overview } from './office';
import { openRecords } from './records';
import { timeAnswers } from './time';

export const practice: Practice = {
  name: 'Kamau & Otieno Advocates',
  location: 'Nairobi',
  answers: staff => {
    // Reading practice here works because answers runs only after the constant is set.
    const records = openRecords(staff, practice.name);
    writeHistory(records);
    return [
      ...overview(records),
      ...clientAnswers(records),
      ...timeAnswers(records),
      ...moneyAnswers(records),
      ...officeAnswers(records),
    ];
  },
};
