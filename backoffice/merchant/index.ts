/*
 * Joins the sections into one practice. They all get the same records, so a sale entered at the
 * counter shows in takings and debts.
 */
import type { Practice } from '../practice';
import { openRecords } from './records';
import { counter, customers, takings } from './sales';
import { jobs, savings, shop } from './shop';

/** The shop that guests try. */
export const practice: Practice = {
  name: 'Mama Njeri Shop',
  location: 'Kawangware',
  answers: merchant,
};

function merchant() {
  const records = openRecords();
  return [counter, takings, customers, shop, savings, jobs].flatMap(answers => answers(records));
}
