/*
 * Puts the fleet's practice together by joining the answers of its parts into one list.
 */
import type { Practice } from '../practice';
import { arrears } from './arrears';
import { bikes } from './bikes';
import { collection } from './collection';
import { money } from './money';
import { openRecords } from './records';
import { riders } from './riders';
import { standalone } from './standalone';

export const practice: Practice = {
  name: 'Kasarani Riders',
  location: 'Kasarani, Nairobi',
  answers: boda,
};

function boda() {
  // Opened once for each call of boda and handed to all parts, so that a payment taken by one
  // shows in the others.
  const records = openRecords();
  return [
    ...collection(records),
    ...arrears(records),
    ...riders(records),
    ...bikes(records),
    ...money(records),
    ...standalone(records),
  ];
}
