/*
 * Holds the starting data of an internet provider as small text tables, and turns it into records.
 * The tables give times as days or periods ago instead of dates, so the history moves along with
 * today. writeHistory first loads packages, nodes and the other plain lists, then walks through
 * the subscribers and derives the installation, invoices, payments and suspension of each from one
 * row. A few special cases are added at the end, and they rely on what the loop has already
 * written. The tables refer to subscribers by row number, so the order of rows matters.
 */
import type { Person } from '../../src/core/staff';
import { addDays } from '../../src/kit/format';
import type { Unit } from '../../src/verticals/wisp/network/calls';
import type { Package } from '../../src/verticals/wisp/subscribers/calls';
import { byName, day, nextId, table } from '../practice';
import {
  type Expense,
  type Fault,
  filed,
  type Message,
  type Past,
  type Records,
  type Subscriber,
} from './records';

/** What the provider's books begin with. */

const PACKAGES = table<
  Omit<Package, 'active' | 'data_cap' | 'description'> & Partial<Package> & { sold?: 'no' }
>()(`
  id | name        | speed_down | speed_up | monthly_price | data_cap | sold | description
   1 | Home 5      |          5 |        2 |          1500 |          |      | Browsing and calls for a small home
   2 | Home 10     |         10 |        3 |          2500 |          |      | Films on two screens
   3 | Family 20   |         20 |        5 |          3500 |          |      |
   4 | Business 40 |         40 |       20 |          6500 |          |      | Shops, clinics and schools
   5 | Student 4   |          4 |        1 |          1000 |       50 |      |
   6 | Starter 2   |          2 |        1 |           800 |       20 | no   | No longer sold
`);

/** Each with who sells the link to it. */
const NODES = table<Records['nodes'][number]>()(`
  id | name             | type    | location     | upstream_provider | upstream_bandwidth | upstream_cost
   1 | Kikuyu mast      | tower   | Kikuyu town  | Savanna Carrier   |                200 |          9000
   2 | Regen rooftop    | rooftop | Regen centre | Savanna Carrier   |                100 |          5500
   3 | Gitaru fibre hub | fibre   | Gitaru       | Rift Backbone     |                100 |          4500
`);

/**
 * One row of SUBSCRIBERS. The numbers left blank are filled in by the defaults in writeHistory,
 * which treat them as 0.
 */
interface Served {
  name: string;
  /**
   * Must match the name of a package exactly, since it is looked up by name. The monthly price
   * comes from there too.
   */
  plan: string;
  /**
   * Must match a name in NODES; the node's type then decides the connection where type is blank.
   */
  node: string;
  /** Whoever is on a fibre hub has fibre, and all others are wireless, where nothing else is said. */
  type?: string;
  location: string;
  /** How many invoices they got, and how many of the newest are unpaid. */
  months?: number;
  /**
   * Counted back from the newest invoice, so it should not be above months.
   */
  unpaid?: number;
  /** How many periods ago the last invoice was: who got none since then is off, or has left. */
  last?: number;
}

/**
 * The row number becomes the subscriber's id, and FAULTS, UNITS, DEPOSITS, MESSAGES and the
 * promises in billing.ts point to it. Add new rows at the end: one put in between shifts the ids
 * after it, and with them the payment methods and dates.
 */
const SUBSCRIBERS = table<Served>()(`
  name                 | plan        | node             | type | location          | months | unpaid | last
  Grace Njeri          | Home 10     | Kikuyu mast      |      | Ondiri Estate, B4 |      4 |        |
  Peter Mwangi         | Family 20   | Kikuyu mast      |      | Thogoto, gate 12  |      4 |        |
  Kikuyu Dental Clinic | Business 40 | Gitaru fibre hub |      | Station Road      |      4 |        |
  Mary Achieng         | Home 5      | Regen rooftop    |      | Regen Flats, 3A   |      4 |      1 |
  Joseph Kiptoo        | Home 10     | Regen rooftop    |      | Regen Flats, 5C   |      3 |        |
  Faith Mutheu         | Student 4   | Regen rooftop    | wifi | Hostel block B    |      3 |      1 |
  St. Joseph Academy   | Business 40 | Gitaru fibre hub |      | Gitaru junction   |      4 |        |
  Samuel Gichuru       | Home 10     | Kikuyu mast      |      | Ondiri Estate, C1 |      3 |      1 |    1
  Halima Yusuf         | Home 5      | Kikuyu mast      |      | Kikuyu market     |      3 |        |
  Daniel Ouma          | Family 20   | Gitaru fibre hub |      | Gitaru, house 7   |      3 |        |
  Ruth Wanjala         | Home 10     | Gitaru fibre hub |      | Gitaru, house 9   |      2 |        |
  Brian Kimani         | Home 5      | Regen rooftop    |      | Regen centre      |      2 |      1 |    2
  Esther Naliaka       | Student 4   | Regen rooftop    | wifi | Hostel block A    |      2 |        |
  Tabitha Salon        | Home 10     | Kikuyu mast      |      | Kikuyu town       |      3 |      2 |
  John Karanja         | Family 20   | Kikuyu mast      |      | Thogoto, gate 3   |      2 |        |    2
  Lucy Chebet          | Home 10     | Kikuyu mast      |      | Ondiri Estate, A2 |        |        |
`);

/**
 * ago is in days, and filed turns the rows into records when the history is written.
 */
const EXPENSES = table<Past<Expense>>()(`
  ago | category    | amount | recurring_period | supplier            | description
    0 | electricity |   1850 |                  | Kikuyu Petrol       | Diesel for the mast generator
    2 | transport   |    400 |                  |                     | Boda to Gitaru
    6 | equipment   |   2350 |                  | Luthuli Electronics | Patch cables and connectors
    8 | bandwidth   |  14500 | monthly          | Savanna Carrier     | Link from Savanna Carrier
    8 | bandwidth   |   4500 | monthly          | Rift Backbone       | Link from Rift Backbone
   10 | rent        |   6000 | monthly          | Mama Wambui         | Office rent
   14 | electricity |   2400 | monthly          |                     | Electricity, all masts
   19 | maintenance |   1500 |                  | Kamau Riggers       | Mast climbed and tightened
`);

/**
 * staff_id refers to the people passed to writeHistory, so ids 1 to 4 should exist there.
 */
const FAULTS = table<Past<Fault>>()(`
  subscriber_id | staff_id | ago | took | status    | description
              2 |        1 |   0 |      | open      | No connection since the rain last night
              5 |        3 |   1 |      | assigned  | Slow every evening after eight
             10 |        2 |   3 |      | escalated | Fibre cut at the new road
              1 |        3 |   9 |    1 | resolved  | Router does not start
              9 |        4 |  14 |    2 | resolved  | Dish moved by the wind
              7 |        3 |  20 |      | resolved  | Password forgotten
`);

const RADIO = { type: 'radio', model: 'SkyLink 5', condition: 'good', purchase_cost: 4500 };
/**
 * Given below to subscribers 3, 7, 10 and 11, the four on the fibre hub.
 */
const ONU = { type: 'onu', model: 'FibreBox 1', condition: 'good', purchase_cost: 3200 };
/**
 * Faulty unless said otherwise: the unit of subscriber 13 overrides the condition, which works
 * because it is written after the spread.
 */
const ROUTER = { type: 'router', model: 'HomeSpot 2', condition: 'faulty', purchase_cost: 2200 };
/**
 * Units without a subscriber_id are not with anybody. The position in this list sets the id and
 * the serial number, so new units belong at the end.
 */
const UNITS: Omit<Unit, 'id' | 'serial_number'>[] = [
  ...[1, 2, 4, 5, 8, 9, 12, 14].map(subscriber_id => ({ ...RADIO, subscriber_id })),
  ...[3, 7, 10, 11].map(subscriber_id => ({ ...ONU, subscriber_id })),
  { ...ROUTER, subscriber_id: 6 },
  { ...ROUTER, condition: 'good', subscriber_id: 13 },
  { ...RADIO, condition: 'new' },
  { ...RADIO, condition: 'new' },
  ROUTER,
  { type: 'radio', model: 'SkyLink 3', condition: 'written_off', purchase_cost: 3800 },
];

interface Deposit {
  subscriber_id: number;
  ago: number;
  amount: number;
  /** "held", "deducted" or "refunded". */
  status: string;
  deduction_reason?: string;
}

/**
 * Not copied into the records: network.ts reads this table directly, and totals it by the exact
 * words in status.
 */
export const DEPOSITS = table<Deposit>()(`
  subscriber_id | ago | amount | status   | deduction_reason
              3 |  98 |   3000 | held     |
             11 |  42 |   3000 | held     |
             13 |  40 |   3000 | held     |
             12 |  30 |   3000 | deducted | Power supply missing
             15 |  14 |   3000 | refunded |
`);

const MESSAGES = table<Past<Message>>()(`
  subscriber_id | ago | channel  | lost | body
              4 |   1 | sms      |      | Your internet bill of KSh 1,500 is late. Paybill 522 900.
             10 |   2 | whatsapp |      | The fibre at the new road is cut. We are on it.
             14 |   3 | sms      | yes  | Your internet bill of KSh 2,500 is late. Paybill 522 900.
              8 |  12 | sms      |      | Your internet is off until the bill is paid.
`);

/** Signs everybody up, and bills them month by month. */
export function writeHistory(records: Records, staff: Person[]) {
  const { config, periodStart, packages, subscribers, installations } = records;
  const { invoices, payments, suspensions, bill, suspend, log } = records;

  // The defaults come before the row, so a value in the table wins over them. sold is taken out
  // and becomes active, which is false only for "no". Packages go in first because the loop over
  // subscribers looks up plans and prices in them.
  for (const { sold, ...one } of PACKAGES)
    packages.push({ data_cap: 0, description: '', ...one, active: sold !== 'no' });
  records.nodes.push(...NODES);
  records.faults.push(...filed(FAULTS));
  records.expenses.push(...filed(EXPENSES));
  records.messages.push(...filed(MESSAGES));
  records.templates.push({
    id: 1,
    name: 'Bill is due',
    channel: 'sms',
    body: 'Your internet bill is due. Paybill 522 900.',
  });
  UNITS.forEach((unit, i) => {
    // The first two letters of the type and a number that grows by 37 with each unit: the first
    // radio gets RA40210, and the ninth unit, an onu, gets ON40506.
    const serial_number = `${unit.type.slice(0, 2).toUpperCase()}${40210 + i * 37}`;
    records.units.push({ ...unit, id: i + 1, serial_number });
  });

  SUBSCRIBERS.forEach((one, i) => {
    const { name, plan, node, type, location, months = 0, unpaid = 0, last = 0 } = one;
    const id = i + 1;
    const { id: node_id, type: link } = byName(NODES, node);
    // The start of the oldest invoiced period. With 3 months and last 1, that is 3 periods ago,
    // and invoices follow for 3, 2 and 1. Somebody without invoices joined yesterday and still
    // waits for the installation.
    const joined = months ? periodStart(last + months - 1) : day(1);
    // No invoice of late and nothing unpaid means the subscriber has left, as in row 15. If
    // something is unpaid, he starts as active here and is suspended after the loop over his
    // invoices.
    const subscriber: Subscriber = {
      id,
      name,
      phone: `0722 000 ${700 + id}`,
      package_id: byName(packages, plan).id,
      node_id,
      connection_type: type ?? (link === 'fibre' ? 'fibre' : 'wireless'),
      location,
      joined,
      connection_date: months ? joined : undefined,
      service_status: last && !unpaid ? 'terminated' : 'active',
    };
    subscribers.push(subscriber);
    // Jobs are dealt out in turn: with 4 on the staff, subscriber 4 gets id 1 and subscriber 5
    // gets id 2. This needs staff ids that run from 1 without gaps.
    installations.push({
      id,
      subscriber_id: id,
      requested_date: addDays(joined, months ? -3 : 0),
      status: months ? 'done' : 'requested',
      fee_amount: config.wisp_installation_fee_default,
      scheduled_date: months ? joined : undefined,
      staff_id: 1 + (id % staff.length),
    });
    // Runs from the oldest period to the newest, so invoices are added in order of time. With
    // months and last both 0 it starts at -1 and does nothing.
    for (let ago = last + months - 1; ago >= last; ago--) {
      bill(subscriber, ago, periodStart(ago));
      // The newest invoices stay without a payment. With 3 months and 2 unpaid, the one from 2
      // periods ago is paid, and those from 1 and 0 are not.
      if (ago - last < unpaid) continue;
      // Chosen by row, so a subscriber pays the same way each month. The index stays within 0 to
      // 4; the fallback only satisfies the type.
      const method = (['mpesa', 'mpesa', 'cash', 'mpesa', 'bank'] as const)[i % 5] ?? 'mpesa';
      // The id is asked for anew each time, after the payment before it is in the list. The date
      // falls 0 to 8 days into the period, depending on the row.
      payments.push({
        id: nextId(payments),
        subscriber_id: id,
        amount: byName(packages, plan).monthly_price,
        method,
        reference: method === 'cash' ? undefined : `TL${id}${ago}K7Q${i}XP`,
        date: addDays(periodStart(ago), i % 9),
        auto_matched: method === 'mpesa',
      });
    }
    // Applies to rows 8 and 12: cut off six days into the last period they were billed for.
    if (last && unpaid) suspend(subscriber, 'non_payment', addDays(periodStart(last), 6));
    log('subscriber', `${name} signed up`, staff[0]?.name, joined);
  });
  // One paid for next month already, one was billed by mistake, one was off until she paid.
  payments.push({
    id: nextId(payments),
    subscriber_id: 5,
    amount: 2500,
    method: 'mpesa',
    date: day(),
    reference: 'TLA5QX77RP',
    auto_matched: true,
  });
  // Row 15 is the one who left. He is billed for a period after his last, and the next step
  // cancels that invoice by taking the last in the list, so nothing may be billed in between.
  const [left] = subscribers.filter(one => one.service_status === 'terminated');
  if (left) bill(left, 1, periodStart(1));
  Object.assign(invoices.at(-1) ?? {}, { cancelled: true });
  // Put in front, because lifting a suspension looks for a subscriber's last entry, and this old
  // one must not hide a later one. It already has its end, two days after it began.
  suspensions.unshift({
    id: nextId(suspensions),
    subscriber_id: 9,
    date: addDays(periodStart(1), 6),
    reason: 'non_payment',
    resumed_date: addDays(periodStart(1), 8),
  });
}
