import type { Person } from '../../src/core/staff';
import { cameIn, during, type Practice, sum } from '../practice';
import { accounts, counter } from './counter';
import { containers, plant, profit, today } from './office';
import { openRecords } from './records';
import { planning, riding, sending } from './rounds';

export const practice: Practice = {
  name: 'Chemchemi Water',
  location: 'Kilimani, Nairobi',
  answers: water,
};

function water(staff: Person[]) {
  const records = openRecords(staff);
  const { sales, payments } = records;
  const paid = (date: string) => [
    ...during(sales, one => one.sold_at, date, date).filter(one => one.method !== 'account'),
    ...during(payments, one => one.paid_at, date, date),
  ];
  return [
    ...counter(records),
    ...accounts(records),
    ...sending(records),
    ...riding(records),
    ...planning(records),
    ...today(records),
    ...containers(records),
    ...plant(records),
    ...profit(records),
    cameIn(date => sum(paid(date), one => one.amount)),
  ];
}
