/*
 * Opens the gym's records, fills them with their history and joins the answers of six parts into
 * one list.
 */
import type { Person } from '../../src/core/staff';
import type { Practice, Profile } from '../practice';
import { desk } from './desk';
import { floor } from './floor';
import { writeHistory } from './history';
import { members } from './members';
import { money } from './money';
import { openRecords } from './records';
import { setup } from './setup';
import { training } from './training';

export const practice: Practice = {
  name: 'Simba Fitness',
  location: 'Thika Road, Nairobi',
  answers: (staff: Person[], profile: Profile) => {
    const records = openRecords(staff, profile);
    // Comes before the parts, as training looks its members up by name while it is being built.
    writeHistory(records);
    return [desk, members, training, money, floor, setup].flatMap(part => part(records));
  },
};
