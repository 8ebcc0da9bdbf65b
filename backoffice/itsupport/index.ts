/*
 * Opens the books once for the given staff and hands the same tables to all three groups of
 * answers, so they share every change.
 */
import type { Person } from '../../src/core/staff';
import type { Practice } from '../practice';
import { desk } from './desk';
import { office } from './office';
import { openRecords } from './records';
import { reports } from './reports';

export const practice: Practice = {
  name: 'Tekno Support',
  location: 'Nakuru',
  answers: (staff: Person[]) => {
    const records = openRecords(staff);
    return [...desk(records), ...office(records), ...reports(records)];
  },
};
