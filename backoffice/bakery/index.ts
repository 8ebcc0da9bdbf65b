import type { Person } from '../../src/core/staff';
import { cameIn, during, type Practice } from '../practice';
import { tell } from './history';
import { office } from './office';
import { production } from './production';
import { recipes } from './recipes';
import { openRecords } from './records';
import { sales } from './sales';

export const practice: Practice = {
  name: 'Mkate Mtamu Bakery',
  location: 'Thika',
  answers: bakery,
};

function bakery(staff: Person[]) {
  const records = openRecords();
  tell(records, staff);
  return [
    ...recipes(records),
    ...production(records),
    ...sales(records),
    ...office(records),
    cameIn(date => records.totalOf(during(records.received(), one => one.at, date, date))),
  ];
}
