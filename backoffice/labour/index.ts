/*
 * Opens one set of records per call of labour and hands it to four groups of answers, so what one
 * group writes the others read.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { attendance } from './attendance';
import { begin } from './history';
import { money } from './money';
import { office } from './office';
import { people } from './people';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Ngao Guards & Cleaners',
  location: 'Nairobi',
  answers: labour,
};

function labour(_: Person[], profile: Profile) {
  // Written into the caller's own object, which office later changes too.
  Object.assign(profile, { phone: '020 555 0140', email: 'office@ngao.example' });
  const records = openRecords(begin());
  return [
    ...people(records),
    ...attendance(records),
    ...money(records),
    ...office(records, profile),
  ];
}
