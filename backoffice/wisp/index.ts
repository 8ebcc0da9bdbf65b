import type { Practice } from '../practice';
import { arrearsAnswers, billingAnswers } from './billing';
import { jobAnswers, networkAnswers } from './network';
import { expenseAnswers, reportAnswers, setupAnswers } from './office';
import { openRecords } from './records';
import { messageAnswers, subscriberAnswers } from './subscribers';

export const practice: Practice = {
  name: 'Kikuyu Wireless',
  location: 'Kikuyu',
  answers: (staff, profile) => {
    const records = openRecords(staff, profile);
    return [
      ...subscriberAnswers(records),
      ...messageAnswers(records),
      ...billingAnswers(records),
      ...arrearsAnswers(records),
      ...networkAnswers(records),
      ...jobAnswers(records),
      ...expenseAnswers(records),
      ...reportAnswers(records),
      ...setupAnswers(records),
    ];
  },
};
