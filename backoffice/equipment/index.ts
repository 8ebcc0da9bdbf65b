import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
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
  return [hire, money, stock, customers, standalone].flatMap(answers => answers(records));
}
