import type { Person } from '../../src/core/staff';
import { cameIn, during, type Practice, sum } from '../practice';
import { buyers } from './buyers';
import { writeHistory } from './history';
import { milk, overview } from './milk';
import { costs, reports, roads, rules, writing } from './office';
import { inputs, lending, payouts, statements } from './payout';
import { corrections, losses, testing } from './quality';
import { openRecords } from './records';
import { standalone } from './standalone';

const PARTS = [
  ...[milk, overview, testing, corrections, losses, payouts, statements, lending, inputs],
  ...[buyers, costs, reports, roads, writing, rules],
];

export const practice: Practice = {
  name: 'Gatundu Dairy',
  location: 'Gatundu, Kiambu',
  answers: dairy,
};

function dairy(staff: Person[]) {
  const records = openRecords(staff);
  writeHistory(records);
  const answers = PARTS.flatMap(part => part(records));
  return [
    ...answers,
    ...standalone(records, answers),
    cameIn(date =>
      sum(
        during(records.payments, one => one.date, date, date),
        one => one.amount,
      ),
    ),
  ];
}
