/*
 * Fills newly opened records with a fixed set of past movements. The text table is parsed into
 * typed rows, then writeHistory turns names into ids and ages into dates and passes each row to
 * move, the same function the counter uses. Rows are played in the order they are written, from
 * the oldest to today's.
 */
import { byName, day, table } from '../practice';
import type { Movement, Records } from './records';

/**
 * The three picked fields keep the names they have in Movement, so they can be spread straight
 * into move. The others need translating first.
 */
interface Past extends Pick<Movement, 'action' | 'quantity' | 'by'> {
  /**
   * Days before today, with 0 for today itself, so the history keeps its distance from the present
   * whenever it is written.
   */
  ago: number;
  customer: string;
  type: string;
  credit?: 'yes';
  /** Where it was corrected: how many it said before, and why. */
  from?: number;
  /**
   * This column, not the earlier quantity, decides whether a row counts as corrected.
   */
  reason?: string;
}

/**
 * Keep the rows oldest first and each customer's story consistent, because they are replayed as
 * they stand. Mama Njeri Shop takes 8 crates 22 days ago, and the 7 returned and 1 damaged 13 days
 * ago account for them. The row with quantity 0 is a voided entry: it once said 2, and the row
 * below it holds the 2 that count. The numbers under "by" are staff ids, which the reports compare
 * with the person asking.
 */
const PAST = table<Past>()(`
  ago | customer        | type         | action   | quantity | by | credit | from | reason
   74 | Peter Mwangi    | 20L Jerrycan | issued   |        4 |  3 |        |      |
   66 | Samuel Kiprop   | Soda crate   | issued   |        2 |  4 |        |      |
   47 | Joyce Wambui    | 20L Jerrycan | issued   |        3 |  3 |        |      |
   38 | Daniel Musyoka  | 20L Jerrycan | issued   |        2 |  4 | yes    |      |
   29 | Mama Njeri Shop | Soda crate   | issued   |        6 |  3 |        |      |
   28 | Kibanda Hotel   | 20L Jerrycan | issued   |       10 |  3 |        |      |
   27 | Faith Academy   | Dispenser    | issued   |        4 |  2 |        |      |
   25 | Bidii Butchery  | 20L Jerrycan | issued   |        5 |  4 |        |      |
   22 | Mama Njeri Shop | Soda crate   | returned |        6 |  3 |        |      |
   22 | Mama Njeri Shop | Soda crate   | issued   |        8 |  3 |        |    9 | One crate stayed on the shelf
   21 | Kibanda Hotel   | 20L Jerrycan | returned |        9 |  4 |        |      |
   21 | Kibanda Hotel   | 20L Jerrycan | lost     |        1 |  4 |        |      |
   20 | Kibanda Hotel   | 20L Jerrycan | issued   |       12 |  4 |        |      |
   18 | Bidii Butchery  | 20L Jerrycan | returned |        5 |  3 |        |      |
   17 | Grace Achieng   | 20L Jerrycan | issued   |        2 |  3 |        |      |
   15 | Neema Clinic    | 20L Jerrycan | issued   |        6 |  2 |        |      |
   14 | Faith Academy   | Dispenser    | returned |        2 |  2 |        |      |
   13 | Mama Njeri Shop | Soda crate   | returned |        7 |  3 |        |      |
   13 | Mama Njeri Shop | Soda crate   | damaged  |        1 |  3 |        |      |
   12 | Mama Njeri Shop | Soda crate   | issued   |        8 |  3 |        |      |
   10 | Hassan Ali      | 20L Jerrycan | issued   |        3 |  4 |        |      |
    9 | Grace Achieng   | 20L Jerrycan | returned |        2 |  3 |        |      |
    8 | Neema Clinic    | 20L Jerrycan | returned |        4 |  4 |        |      |
    6 | Uptown Salon    | 20L Jerrycan | issued   |        4 |  3 |        |      |
    5 | Bidii Butchery  | Soda crate   | issued   |        3 |  4 |        |      |
    4 | Kibanda Hotel   | 20L Jerrycan | returned |        8 |  3 |        |      |
    3 | Hassan Ali      | 20L Jerrycan | returned |        1 |  4 |        |      |
    2 | Faith Academy   | Dispenser    | issued   |        1 |  2 |        |      |
    1 | Grace Achieng   | 20L Jerrycan | issued   |        3 |  3 |        |      |
    1 | Bidii Butchery  | Soda crate   | lost     |        1 |  4 |        |      |
    0 | Kibanda Hotel   | 20L Jerrycan | issued   |        6 |  3 |        |      |
    0 | Mama Njeri Shop | Soda crate   | returned |        5 |  4 |        |      |
    0 | Uptown Salon    | 20L Jerrycan | issued   |        0 |  3 |        |    2 | Recorded twice
    0 | Uptown Salon    | 20L Jerrycan | issued   |        2 |  3 |        |      |
    0 | Hassan Ali      | 20L Jerrycan | damaged  |        1 |  4 |        |      |
    0 | Neema Clinic    | 20L Jerrycan | returned |        2 |  1 |        |      |
`);

/** What the books begin with. */
export function writeHistory({ types, customers, move }: Records) {
  // Naming the other columns here leaves only action, quantity and by in entry. A blank "from"
  // becomes 0.
  for (const { ago, customer, type, credit, from = 0, reason, ...entry } of PAST) {
    const customer_id = byName(customers, customer).id;
    const type_id = byName(types, type).id;
    // The crate row with quantity 8 gives a "from" of 9 and its reason, which the audit report
    // later lists as a change from 9 to 8.
    const corrected = reason ? { from, reason } : undefined;
    // Calls move directly, without the counter's check for a positive quantity, which the voided
    // row with 0 would not pass.
    move({ ...entry, corrected, date: day(ago), customer_id, type_id }, credit === 'yes');
  }
}
