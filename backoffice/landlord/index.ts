import type { Person } from '../../src/core/staff';
import { cameIn, during, type Practice, totalOf } from '../practice';
import { homes } from './homes';
import { openRecords } from './records';
import { rent } from './rent';
import { reports } from './reports';

export const practice: Practice = {
  name: 'Baraka Rentals',
  location: 'Kasarani',
  answers: (staff: Person[]) => {
    const records = openRecords(staff);
    return [
      ...[rent, homes, reports].flatMap(answers => answers(records)),
      cameIn(date => totalOf(during(records.payments, date, date))),
    ];
  },
};
