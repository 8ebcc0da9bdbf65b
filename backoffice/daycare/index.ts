import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { care } from './care';
import { door } from './door';
import { fees } from './fees';
import { office } from './office';
import { openRecords } from './records';
import { standalone } from './standalone';

export const practice: Practice = {
  name: 'Jua Kali Kids',
  location: 'South B, Nairobi',
  answers: daycare,
};

function daycare(staff: Person[]) {
  const records = openRecords(staff);
  return [
    ...door(records),
    ...fees(records),
    ...care(records),
    ...office(records),
    ...standalone(records),
  ];
}
