import type { Practice } from '../practice';
import { counter } from './counter';
import { writeHistory } from './history';
import { money, places, today } from './office';
import { openRecords } from './records';
import { setup } from './setup';

export const practice: Practice = {
  name: 'Mto Safi Refills',
  location: 'Kawangware, Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    writeHistory(records);
    return [
      ...counter(records),
      ...today(records),
      ...places(records),
      ...money(records),
      ...setup(records, profile),
    ];
  },
};
