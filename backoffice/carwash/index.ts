/*
 * Opens one set of records per call of answers and shares it among the groups, so what one group
 * writes the others read.
 */
import type { Practice } from '../practice';
import { main } from './main';
import { openRecords } from './records';
import { standalone } from './standalone';
import { reports } from './standaloneReports';

export const practice: Practice = {
  name: 'Sparkle Car Wash',
  location: 'Ngong Road, Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    return [...main(records), ...standalone(records, profile), ...reports(records)];
  },
};
