import { cameIn, type Practice, totalOf } from '../practice';
import { writeHistory } from './history';
import { host } from './host';
import { crew, customers, reports } from './office';
import { openRecords } from './records';
import { yard } from './yard';

export const practice: Practice = {
  name: 'Sparkle Car Wash',
  location: 'Ngong Road, Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff);
    writeHistory(records);
    return [
      ...host(records),
      ...yard(records, profile),
      ...reports(records),
      ...customers(records),
      ...crew(records),
      cameIn(date => totalOf(records.paidFrom(date, date))),
    ];
  },
};
