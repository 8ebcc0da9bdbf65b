import type { Practice } from '../practice';
import { main } from './main';
import { openRecords } from './records';
import { reports } from './reports';
import { yard } from './yard';

export const practice: Practice = {
  name: 'Sparkle Car Wash',
  location: 'Ngong Road, Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    return [...main(records), ...yard(records, profile), ...reports(records)];
  },
};
