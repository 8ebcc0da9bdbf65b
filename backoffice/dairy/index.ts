import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { milk } from './milk';
import { openRecords } from './records';

export const practice: Practice = {
  name: 'Gatundu Dairy',
  location: 'Gatundu, Kiambu',
  answers: dairy,
};

function dairy(staff: Person[]) {
  const records = openRecords(staff);
  return [...milk(records)];
}
