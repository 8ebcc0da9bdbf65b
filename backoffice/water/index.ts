/*
 * Builds the water station's practice: each call of water opens fresh records for the given staff,
 * writes the history into them, and gathers the answers of every part over that one set of
 * records.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { accounts, counter } from './counter';
import { writeHistory } from './history';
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
  writeHistory(records);
  const parts = [counter, accounts, sending, riding, planning, today, containers, plant, profit];
  return parts.flatMap(part => part(records));
}
