import type { Practice } from '../practice';
import { collectionAnswers } from './collection';
import { writeHistory } from './history';
import { householdAnswers, zoneAnswers } from './households';
import { moneyAnswers } from './money';
import { officeAnswers } from './office';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Safi Collectors',
  location: 'Kahawa',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    writeHistory(records);
    return [
      ...collectionAnswers(records),
      ...householdAnswers(records),
      ...zoneAnswers(records),
      ...moneyAnswers(records),
      ...officeAnswers(records, profile),
    ];
  },
};
