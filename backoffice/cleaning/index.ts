import type { Practice } from '../practice';
import { billAnswers, paymentAnswers } from './money';
import { clientAnswers, messageAnswers, officeAnswers } from './office';
import { openRecords } from './records';
import { planAnswers, visitAnswers } from './visits';

const PARTS = [
  ...[visitAnswers, planAnswers, paymentAnswers, billAnswers],
  ...[officeAnswers, clientAnswers, messageAnswers],
];

export const practice: Practice = {
  name: 'Usafi Cleaners',
  location: 'Nairobi',
  hint: 'Amina leads a crew: PIN 1234',
  answers: (staff, profile) => {
    const records = openRecords(staff, profile);
    return PARTS.flatMap(answers => answers(records));
  },
};
