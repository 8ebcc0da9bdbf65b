/*
 * Opens one set of records for each `jobcosting` call and hands it to the four groups of handlers,
 * so a payment taken in one changes the balances another reads.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { money } from './money';
import { office } from './office';
import { orders } from './orders';
import { prices } from './prices';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Fundi Bora Workshop',
  location: 'Nakuru',
  answers: jobcosting,
};

function jobcosting(staff: Person[], profile: Profile) {
  const records = openRecords(staff);
  return [
    ...orders(records),
    ...money(records),
    ...office(records, staff, profile),
    ...prices(records),
  ];
}
