import type { Practice } from '../practice';
import { host } from './host';
import { openRecords } from './records';
import { standalone } from './standalone';

export const practice: Practice = {
  name: 'Sparkle Car Wash',
  location: 'Ngong Road, Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    return [...host(records), ...standalone(records, profile)];
  },
};
