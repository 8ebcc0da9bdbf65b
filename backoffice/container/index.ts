/*
 * Puts the practice together: each call to answers opens one set of records and shares it among
 * all the handler groups.
 */
import type { Practice } from '../practice';
import { counter } from './counter';
import { writeHistory } from './history';
import { reports, today } from './office';
import { openRecords } from './records';
import { setup } from './setup';

export const practice: Practice = {
  name: 'Mto Safi Refills',
  location: 'Kawangware, Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    // Runs before the handlers are returned, so their first answers include the history.
    writeHistory(records);
    return [
      ...counter(records),
      ...today(records),
      ...reports(records),
      ...setup(records, profile),
    ];
  },
};
