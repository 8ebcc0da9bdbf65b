/*
 * Joins the landlord's answers over one set of books, opened afresh on each call of `answers`, so
 * that what one part saves the others show.
 */
import type { Practice } from '../practice';
import { homes } from './homes';
import { openRecords } from './records';
import { rent } from './rent';
import { reports } from './reports';

export const practice: Practice = {
  name: 'Baraka Rentals',
  location: 'Kasarani',
  answers: ([owner]) => {
    const records = openRecords();
    return [...homes(records), ...rent(records), ...reports(records, owner?.name ?? '')];
  },
};
