/*
 * Joins the four groups of calls into one practice; tailor opens the records once and hands the
 * same object to each group, so a change made in one shows in the others.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { counter } from './counter';
import { money } from './money';
import { office } from './office';
import { openRecords } from './records';
import { workshop } from './workshop';

export const practice: Practice = {
  name: 'Sindano Tailors',
  location: 'Thika',
  answers: tailor,
};

function tailor(staff: Person[], profile: Profile) {
  const records = openRecords(staff, profile);
  return [
    ...counter(records),
    ...workshop(records),
    ...money(records),
    ...office(records, profile),
  ];
}
