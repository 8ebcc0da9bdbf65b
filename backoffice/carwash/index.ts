import { cameIn, type Practice } from '../practice';
import { host } from './host';
import { office } from './office';
import { openRecords } from './records';
import { yard } from './yard';

export const practice: Practice = {
  name: 'Sparkle Car Wash',
  location: 'Ngong Road, Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    return [
      ...host(records),
      ...yard(records, profile),
      ...office(records),
      cameIn(date => records.amount(records.paidFrom(date, date))),
    ];
  },
};
