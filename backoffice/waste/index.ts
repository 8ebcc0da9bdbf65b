/*
 * Opens the books for the staff, writes the past into them, then gives that same object to both
 * sets of answers.
 */
import type { Practice } from '../practice';
import { fieldAnswers } from './field';
import { writeHistory } from './history';
import { officeAnswers } from './office';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Safi Collectors',
  location: 'Kahawa',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    writeHistory(records);
    return [...fieldAnswers(records), ...officeAnswers(records, profile)];
  },
};
