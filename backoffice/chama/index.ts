import type { Practice } from '../practice';
import { moneyAnswers } from './money';
import { groupAnswers, lendingAnswers, reportAnswers } from './office';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Umoja Savings Group',
  location: 'Nakuru',
  answers: staff => {
    const records = openRecords(staff[0]?.name);
    return [moneyAnswers, lendingAnswers, groupAnswers, reportAnswers].flatMap(answers =>
      answers(records),
    );
  },
};
