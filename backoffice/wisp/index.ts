import type { Practice } from '../practice';
import { billingAnswers } from './billing';
import { networkAnswers } from './network';
import { officeAnswers } from './office';
import { openRecords } from './records';
import { subscriberAnswers } from './subscribers';

export const practice: Practice = {
  name: 'Kikuyu Wireless',
  location: 'Kikuyu',
  answers: (staff, profile) => {
    const records = openRecords(staff, profile);
    return [subscriberAnswers, billingAnswers, networkAnswers, officeAnswers].flatMap(answers =>
      answers(records),
    );
  },
};
