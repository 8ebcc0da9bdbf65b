/*
 * Holds the opening data of the workshop as text tables, which openRecords turns into live
 * records. Days are stored as distances from today, so the same rows stay recent whenever the
 * books are opened. Tables refer to each other by plain numbers: cloth names a material, a worker
 * or author is a staff id, and brought cloth names its order. Costs, margins and order numbers are
 * left out because they are derived later, so a changed price or id here moves every figure built
 * on it.
 */
import type { ClothLine, Measures } from '../../src/verticals/tailor/counter/calls';
import type { AuditEntry, JobType, Machine } from '../../src/verticals/tailor/office/calls';
import type { Material } from '../../src/verticals/tailor/orders';
import { table } from '../practice';

/** What the workshop's books begin with. Days count back from today. */

export const MATERIALS = table<Material & { cost: number }>()(`
  id | name               | cost | unit
   1 | Ankara wax print   |  450 | metre
   2 | Cotton poplin      |  280 | metre
   3 | Suiting wool blend |  950 | metre
   4 | Gabardine          |  420 | metre
   5 | Chiffon            |  350 | metre
   6 | Lining             |  180 | metre
   7 | Zip and buttons    |  120 | set
`);

/**
 * Rows carry no id: openRecords numbers them by position, so Dress becomes 1 and Alteration 7. A
 * row put in the middle would shift the ids after it.
 */
export const JOB_TYPES = table<Omit<JobType, 'id'>>()(`
  name           | default_labour_hours | default_price
  Dress          |                    7 |          5500
  Suit           |                   16 |         14500
  Shirt          |                    3 |          2400
  Trousers       |                    4 |          3400
  Skirt          |                    3 |          2300
  School uniform |                    3 |          2400
  Alteration     |                    1 |           500
`);

/**
 * Looked up by the exact customer_name of an order. A name that is not listed gives an empty
 * phone, as happens for orders 9 and 17.
 */
export const PHONES: Record<string, string> = {
  'Grace Wambui': '0722 000 411',
  'Hassan Omar': '0722 000 412',
  'Lucy Njeri': '0722 000 413',
  'Peter Kamau': '0722 000 414',
  'Baraka Academy': '0722 000 415',
  'Faith Atieno': '0722 000 416',
  'Samuel Kiptoo': '0722 000 417',
  'Mercy Chebet': '0722 000 418',
};

/**
 * One row of the opening orders, in the short form that openRecords expands into a Job. Optional
 * fields are cells that may stay blank.
 */
interface Start {
  /**
   * The printed number is 100 more, so 5 is T-105. Brought cloth, the opening fittings and the
   * audit texts rely on these ids.
   */
  id: number;
  customer_name: string;
  description: string;
  /**
   * Days ago. The deposit enters the drawer on this day.
   */
  taken: number;
  /**
   * Days ago as well, so a date ahead is negative: -8 is due in eight days. Without a value the
   * job gets 'False' as its collection date.
   */
  promised?: number;
  /**
   * The day's figures treat every status but ready and collected as work in progress.
   */
  status: string;
  /**
   * Counts as revenue in full on the day of collection, however much has been paid.
   */
  quoted_price: number;
  deposit_amount?: number;
  /**
   * Turned into money by the two rates in the settings: 16 hours make 4,640 of labour at 290 and
   * 960 of overhead at 60.
   */
  hours: number;
  /** The shop's own, as "material:quantity". */
  cloth?: string;
  /**
   * A staff id; a job without one shows an empty worker name.
   */
  worker_id?: number;
  /**
   * What was paid on top of the deposit. The drawer dates it on the day of collection or, for an
   * order still in the shop, on the day it was taken in.
   */
  balance_paid?: number;
  /**
   * Days ago, where 0 is today and differs from blank. The profit figures find an order by this
   * day, so a collected row needs it.
   */
  collected?: number;
}

/**
 * Worked through for order 1: the cloth 3:3.5 6:2 7:1 costs 3,325 + 360 + 120 = 3,805. With 4,640
 * of labour and 960 of overhead the total is 9,405, which leaves a margin of 5,095 on 14,500. Each
 * material id has to exist in MATERIALS and each quantity has to be above 0, or pricing refuses
 * the line while the books are being opened. Cloth that the customer brought is listed apart and
 * costs nothing.
 */
export const ORDERS = table<Start>()(`
  id | customer_name  | description                     | taken | promised | status    | quoted_price | deposit_amount | hours | cloth         | worker_id | balance_paid | collected
   1 | Hassan Omar    | Suit — two-piece, navy          |    98 |       84 | ready     |        14500 |           7500 |    16 | 3:3.5 6:2 7:1 |         3 |              |
   2 | Lucy Njeri     | Dress — long, Ankara            |    66 |       56 | ready     |         5200 |           2600 |     7 | 1:4 7:1       |         4 |       1000.5 |
   3 | Baraka Academy | School uniform — 20 sets        |    52 |       31 | collected |        46000 |          23000 |    56 | 2:30 4:24     |         4 |        15000 |        30
   4 | Peter Kamau    | Trousers — grey                 |    45 |       36 | collected |         3400 |           1700 |     4 | 4:1.5 7:1     |         3 |         1700 |        35
   5 | Faith Atieno   | Dress — bridesmaid, lilac       |    40 |       30 | collected |         4300 |           2000 |    10 | 5:4 6:3 7:1   |         4 |         2300 |        28
   6 | Samuel Kiptoo  | Shirt — white, long sleeves     |    30 |       22 | collected |         2400 |           1200 |     3 | 2:2 7:1       |         3 |         1200 |        21
   7 | Grace Wambui   | Skirt — pleated                 |    26 |       18 | collected |         2300 |           1000 |     3 | 4:2 7:1       |         4 |         1300 |        16
   8 | Mercy Chebet   | Dress — kitenge, short          |    24 |       14 | collected |         5500 |           3000 |     7 | 1:3 7:1       |         3 |         2500 |        12
   9 | Joseph Maina   | Alteration — waist taken in     |    15 |       10 | collected |          500 |                |     1 |               |         4 |          500 |         9
  10 | Hassan Omar    | Shirt — kanzu, cream            |    20 |        9 | collected |         3100 |           1600 |     4 | 2:3.5         |         3 |         1500 |         5
  11 | Faith Atieno   | Suit — skirt suit, black        |    22 |        8 | sewing    |        13200 |           6600 |    15 | 3:3 6:2 7:1   |         3 |              |
  12 | Samuel Kiptoo  | Trousers — khaki, two pairs     |    16 |        4 | cutting   |         6500 |           3000 |     8 | 4:3 7:2       |         4 |              |
  13 | Lucy Njeri     | Dress — school prize day        |    14 |        3 | ready     |         4800 |           2400 |     6 | 2:3 7:1       |         4 |              |
  14 | Peter Kamau    | Suit — three-piece, charcoal    |    13 |        0 | collected |        17800 |           9000 |    19 | 3:4 6:2.5 7:1 |         3 |         8800 |         0
  15 | Grace Wambui   | Dress — church, blue            |    12 |        1 | fitting   |         5500 |         2500.5 |     7 | 5:3.5 6:2 7:1 |         1 |              |
  16 | Mercy Chebet   | Skirt — office, grey            |    10 |        0 | ready     |         2300 |           1200 |     3 | 4:1.5 7:1     |         4 |         1100 |
  17 | Joseph Maina   | Trousers — black                |     9 |        0 | sewing    |         3400 |           1700 |     4 | 4:1.5 7:1     |         3 |              |
  18 | Faith Atieno   | Shirt — two, checked            |     8 |        0 | collected |         4600 |           2300 |     6 | 2:4 7:2       |         4 |         2300 |         0
  19 | Baraka Academy | School uniform — 12 sports sets |     6 |       -8 | cutting   |        27500 |          14000 |    34 | 2:18 4:10     |         4 |              |
  20 | Hassan Omar    | Dress — gift, own kitenge       |     4 |       -3 | sewing    |         2200 |           1000 |     7 | 7:1           |         1 |              |
  21 | Samuel Kiptoo  | Suit — wedding, beige           |     3 |      -11 | measured  |        15200 |           7600 |    17 | 3:3.5 6:2 7:1 |           |              |
  22 | Lucy Njeri     | Alteration — three hems         |     1 |          | measured  |          900 |                |     2 |               |           |              |
  23 | Grace Wambui   | Skirt — kitenge, wrap           |     0 |      -10 | measured  |         2400 |           1200 |     3 | 1:2           |           |              |
`);

/** Cloth that customers brought. */
export const OWN_CLOTH = table<ClothLine & { order_id: number }>()(`
  order_id | description              | quantity | condition
        11 | Black wool, her mother’s |        2 | minor_wear
        20 | Kitenge, green and gold  |        5 | good
        12 | Khaki twill              |        3 | stained
`);

/**
 * Rows are found by phone and not by name, so one number can serve a family, as in the first three
 * rows. A person measured twice has two rows, and the lookup sorts them by date, so their order
 * here is free. A blank cell is a measure that was not taken.
 */
export const MEASURED = table<
  Measures & { customer_name: string; customer_phone: string; ago: number }
>()(`
  customer_name | customer_phone | ago | chest | waist | hips | shoulder | sleeve | inseam | outseam | neck | back_length
  Grace Wambui  | 0722 000 411   |  12 |    96 |    78 |  104 |       40 |     58 |        |         |      |          41
  Zawadi Wambui | 0722 000 411   |  60 |    64 |    58 |   68 |       29 |     42 |        |         |      |
  Grace Wambui  | 0722 000 411   | 210 |    94 |    75 |  102 |       40 |     58 |        |         |      |          41
  Hassan Omar   | 0722 000 412   |  98 |   108 |    96 |      |       47 |     64 |     80 |     106 |   41 |
  Peter Kamau   | 0722 000 414   |  13 |   102 |    90 |      |       45 |   62.5 |     81 |     107 |   40 |
  Samuel Kiptoo | 0722 000 417   |   3 |    99 |    86 |      |       45 |     62 |     79 |     104 |   39 |
`);

/**
 * Listed from the oldest to the newest, because the expenses screen simply reverses the list. The
 * profit figures place each row by its day.
 */
export const EXPENSES = table<{
  category: string;
  amount: number;
  /**
   * Days ago; it becomes expense_date.
   */
  ago: number;
  /**
   * Fixed text: a month named here does not move along with the days.
   */
  notes: string;
  /**
   * Becomes the flag is_capital: 'yes' gives true and a blank gives false.
   */
  lasts?: 'yes';
}>()(`
  category    | amount | ago | notes                | lasts
  rent        |  12000 |  31 | December             |
  electricity |   2350 |  24 | Tokens               |
  thread      |   1480 |  17 | Black, white, navy   |
  needles     |    350 |  17 | Size 14 and 16       |
  transport   |    600 |  11 | Cloth from Eastleigh |
  other       |  18500 |   9 | Cutting table        | yes
  rent        |  12000 |   0 | January              |
  thread      |  420.5 |   0 | Gold thread          |
`);

/**
 * Numbered by position like the job types, so the overlocker is machine 3. The two totals are only
 * starting points, and each repair adds to them.
 */
export const MACHINES = table<Omit<Machine, 'id'>>()(`
  name               | machine_type | status  | total_repair_cost | total_downtime_hours
  Butterfly 1        | straight     | working |              1800 |                    6
  Butterfly 2        | straight     | working |                 0 |                    0
  Overlocker         | overlock     | repair  |              3200 |                 12.5
  Embroidery machine | embroidery   | working |                 0 |                    0
`);

/** What is said of an exception; who made it and when is known. */
export type Entry = Omit<AuditEntry, 'id' | 'user_name' | 'create_date'>;

/**
 * Oldest first, since the audit screen reverses the list. The values are plain text and do not
 * follow the tables: the 5,560 of T-105 is its cloth at 2,060, labour at 2,900 and overhead at
 * 600, so a new price or rate would have to be copied here by hand. The author is a staff id,
 * turned into a name on opening.
 */
export const AUDIT = table<Entry & { ago: number; time: string; by: number }>()(`
  ago | time  | entry_type            | order_number | description                               | old_value | new_value | by
   99 | 16:20 | material_price_change |              | Suiting wool blend went up                | KSh 880   | KSh 950   |  1
   40 | 11:05 | price_override        | T-105        | Price below cost for a bridesmaid         | KSh 5,560 | KSh 4,300 |  1
   14 | 09:40 | date_change           | T-111        | Needed sooner: the customer is travelling | 2 weeks   | 1 week    |  2
    1 | 13:15 | deposit_waiver        | T-122        | Taken in without a deposit                |           |           |  2
`);
