import type { Person } from '../../src/core/staff';
import { cameIn, type Practice, type Profile, sum } from '../practice';
import { customers } from './customers';
import { hire } from './hire';
import { money } from './money';
import { openRecords } from './records';
import { standalone } from './standalone';
import { stock } from './stock';

export const practice: Practice = {
  name: 'Tamasha Hire',
  location: 'Thika Road',
  answers: equipment,
};

function equipment(staff: Person[], profile: Profile) {
  const records = openRecords(staff, profile);
  const paidOn = (date: string) =>
    records.payments.filter(one => one.date === date && !one.isDeposit);
  return [
    ...[hire, money, stock, customers, standalone].flatMap(answers => answers(records)),
    cameIn(date => sum(paidOn(date), one => one.amount)),
  ];
}
