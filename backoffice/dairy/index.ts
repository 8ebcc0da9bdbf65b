/*
 * Sets up one dairy to practise on: it opens a single set of records for the staff, writes the
 * history into it and lets every part answer from that same set. The standalone part comes last,
 * because it is handed the other answers too.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { buyers } from './buyers';
import { writeHistory } from './history';
import { milk } from './milk';
import { office } from './office';
import { payout } from './payout';
import { quality } from './quality';
import { openRecords } from './records';
import { standalone } from './standalone';

export const practice: Practice = {
  name: 'Gatundu Dairy',
  location: 'Gatundu, Kiambu',
  answers: dairy,
};

function dairy(staff: Person[]) {
  const records = openRecords(staff);
  writeHistory(records);
  const answers = [milk, quality, payout, buyers, office].flatMap(part => part(records));
  return [...answers, ...standalone(records, answers)];
}
