/*
 * Opens one set of records, fills it with its history and hands it to each group of answers. They
 * share that one object, so what is changed through one group shows in the others, the standalone
 * app included.
 */
import type { Person } from '../../src/core/staff';
import type { Hire, Practice, Profile } from '../practice';
import { clientBooks } from './clients';
import { desk } from './desk';
import { writeHistory } from './history';
import { money } from './money';
import { office } from './office';
import { openRecords } from './records';
import { standalone } from './standalone';

export const practice: Practice = {
  name: 'Malkia Salon',
  location: 'Umoja, Nairobi',
  answers: salon,
};

function salon(staff: Person[], profile: Profile, hire: Hire) {
  const records = openRecords(staff, profile);
  writeHistory(records);
  const books = clientBooks(records);
  const back = office(records, hire);
  return [
    ...desk(records),
    ...books.answers,
    ...money(records),
    ...back.answers,
    ...standalone(records, books, back),
  ];
}
