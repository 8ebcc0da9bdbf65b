/*
 * Fills the landlord's records with homes, tenants, four months of rent and the caretaker's work.
 * It goes mostly through the records' own functions, and the order counts: homes must exist before
 * tenants can move in, and tenants before they are billed and pay. The tables refer to each other
 * by home number and tenant name, and dates are given as days or months back, so the history moves
 * along with today.
 */
import type { Condition } from '../../src/verticals/landlord/calls';
import { byId, byName, cents, day, startOf, table } from '../practice';
import type { Records } from './records';

/** What the landlord's books begin with. */

interface Home {
  property_id: number;
  number: string;
  unit_type: string;
  /** For a month, as the charges. */
  rent: number;
  /**
   * Split into 300 for garbage and the rest for security, so it has to stay above 300.
   */
  charges: number;
  /** For so many days. */
  vacant?: number;
}

/**
 * The row's position gives the unit's id and its meter readings; the number is what the other
 * tables point to.
 */
const HOMES = table<Home>()(`
  property_id | number | unit_type  | rent  | charges | vacant
  1           | A1     | 2 bedroom  | 25000 | 1500    |
  1           | A2     | 2 bedroom  | 25000 | 1500    |
  1           | A3     | 1 bedroom  | 18000 | 1200    |
  1           | A4     | 1 bedroom  | 18000 | 1200    | 47
  1           | A5     | Bedsitter  |  9500 |  650.5  |
  2           | B1     | 1 bedroom  | 16500 | 1000    |
  2           | B2     | 1 bedroom  | 16500 | 1000    |
  2           | B3     | Bedsitter  |  9000 |  600    |
  2           | B4     | Bedsitter  |  9000 |  600    | 18
  2           | B5     | Bedsitter  |  9000 |  600    | 6
  3           | S1     | Shop       | 32000 | 2500    |
  3           | S2     | Shop       | 28000 | 2500    |
`);

/**
 * The name must be unique, as the payments below are found by it, and the unit must be a number
 * from the homes.
 */
interface Start {
  name: string;
  unit: string;
  /** How long they have lived there. */
  months: number;
  /** What part came in of the rent of each of the last months, this one last. */
  paid: number[];
  /** In how many days the lease ends. */
  ends?: number;
}

/**
 * Each paid list has four parts, one per billed month. A part of 1.2 pays more than the invoice, 0
 * pays nothing.
 */
const TENANTS: Start[] = [
  { name: 'Grace Njeri', unit: 'A1', months: 26, paid: [1, 1, 1, 1] },
  { name: 'Peter Otieno', unit: 'A2', months: 11, paid: [1, 1, 1, 0.5], ends: 24 },
  { name: 'Mary Wambui', unit: 'A3', months: 14, paid: [1, 0, 0, 0] },
  { name: 'Kevin Mutua', unit: 'A5', months: 8, paid: [1, 1, 1, 1] },
  { name: 'Halima Abdi', unit: 'B1', months: 19, paid: [1, 1, 1, 1.2] },
  { name: 'Joseph Kariuki', unit: 'B2', months: 7, paid: [1, 1, 1, 0] },
  { name: 'Lucy Chebet', unit: 'B3', months: 5, paid: [1, 1, 1, 1] },
  { name: 'Samuel Kimani', unit: 'S1', months: 31, paid: [1, 1, 1, 1], ends: 340 },
  { name: 'Esther Auma', unit: 'S2', months: 4, paid: [1, 1, 0.4, 0] },
];

/**
 * The repair of 4 days ago belongs to the third issue below, which is closed with the same day and
 * cost; change them together.
 */
const EXPENSES = [
  { ago: 0, category: 'Garbage', amount: 3500, property_id: 1, note: 'Collection for the month' },
  { ago: 4, category: 'Repairs', amount: 4500, property_id: 2, note: 'Roof of B3' },
  { ago: 9, category: 'Electricity', amount: 2840.5, property_id: 1, note: 'Stairs and pump' },
  { ago: 16, category: 'Security', amount: 12000, note: 'Night guard' },
  { ago: 23, category: 'Water', amount: 8600, property_id: 2, note: 'Two bowsers' },
  { ago: 34, category: 'Caretaker', amount: 15000, note: 'Wages' },
  { ago: 46, category: 'Security', amount: 12000, note: 'Night guard' },
  { ago: 65, category: 'Caretaker', amount: 15000, note: 'Wages' },
  { ago: 80, category: 'Land rates', amount: 21000, property_id: 3, note: 'County' },
];

/**
 * The order gives the ids, and the last line of writeHistory picks the third row by its id.
 */
const ISSUES = table<{ ago: number; unit: string; what: string; who: string; how_bad: string }>()(`
  ago | unit | what          | who            | how_bad
  1   | B2   | Blocked drain | Joseph Kariuki | Cannot use the bathroom
  5   | A1   | Socket sparks | Grace Njeri    | She has switched it off
  8   | B3   | Roof leaks    | Lucy Chebet    | Water on the bed
`);

const INSPECTIONS = table<{ ago: number; unit: string; condition: Condition; notes: string }>()(`
  ago | unit | condition | notes
  46  | A4   | fair      | Kitchen tap drips, walls need paint
  6   | B5   | good      | Clean, all keys returned
`);

const monthsAgo = (months: number) => startOf('month', -months);

/** Four months of rent, and what the caretaker has seen to. */
export function writeHistory(records: Records, caretaker = '') {
  const { units, tenants, expenses, issues, inspections, deposits, lateFees } = records;
  const { unitCalled, moveIn, lease, bill, billsOf, pay } = records;

  HOMES.forEach(({ rent, charges, vacant = 0, ...home }, i) => {
    // Most rents were looked at this year; two come up now.
    const reviewed = { A1: 13, B1: 11 }[home.number] ?? 6;
    // The second reading is 4 to 10 higher than the first: the fourth home has 1611, then 1611 + 4
    // + 4.5 = 1619.5.
    const last = 1200 + i * 137;
    // Rent and charges do not go onto the unit as they are: the rent becomes the first dated entry
    // of rents, and charges of 650.5 become rates of 300 and 350.5.
    units.push({
      id: i + 1,
      ...home,
      rents: [{ from: monthsAgo(reviewed), rent }],
      rates: [
        { name: 'Garbage', amount: 300 },
        { name: 'Security', amount: charges - 300 },
      ],
      vacant_since: day(vacant),
      readings: [
        { date: day(41), reading: last },
        { date: day(11), reading: last + 4 + (i % 5) * 1.5 },
      ],
    });
  });
  // Serves the tenants of the table and the one who comes today. The deposit is one month's rent.
  // As day counts backwards, ends changes sign: 24 becomes a date 24 days ahead.
  const settle = (name: string, number: string, phone: string, date: string, ends?: number) => {
    const unit = unitCalled(number);
    const rent = records.rentOf(unit);
    const tenant = moveIn(unit, name, phone, date);
    lease(tenant, date, rent, ends ? day(-ends) : undefined);
    deposits.push({ tenant_id: tenant.id, date, type: 'received', amount: rent });
  };
  for (const { name, unit, months, ends } of TENANTS)
    settle(name, unit, `0712 000 ${400 + unitCalled(unit).id}`, monthsAgo(months), ends);
  // This one has just been reviewed.
  records.setRent(unitCalled('S1'), 33500, monthsAgo(0), monthsAgo(0));

  // Runs from the oldest month to this one, so i = 0 reads the part paid three months ago and i =
  // 3 this month's.
  [3, 2, 1, 0].forEach((ago, i) => {
    const first = monthsAgo(ago);
    const period = first.slice(0, 7);
    // Has to come before the payments, which look up the invoice of this period.
    bill(period, first);
    for (const tenant of tenants) {
      const share = byName(TENANTS, tenant.name).paid[i] ?? 0;
      const invoice = billsOf(tenant).find(one => one.period === period);
      // Without an invoice the amount is 0 and no payment is made. An invoice of 26500 at 0.5
      // gives 13250.
      const amount = cents((invoice?.amount ?? 0) * share);
      if (amount > 0) pay(tenant, { amount, method: tenant.id % 3 ? 'mpesa' : 'cash' }, first);
    }
  });
  lateFees.fee_amount = 500;
  // Somebody came today, and has no invoice yet.
  settle('Daniel Mwangi', 'B5', '0712 000 420', day());

  for (const { ago, ...expense } of EXPENSES) records.spend(expense, day(ago));
  // The table runs from new to old; this puts the list itself in date order, oldest first.
  expenses.sort((a, b) => a.date.localeCompare(b.date));

  // Swaps ago and unit for a date and a unit_id and keeps the other columns. Ids start at 1 in
  // each list.
  const seen = <Row extends { ago: number; unit: string }>(
    { ago, unit, ...row }: Row,
    i: number,
  ) => ({
    ...row,
    id: i + 1,
    unit_id: unitCalled(unit).id,
    date: day(ago),
    by: caretaker,
  });
  issues.push(...ISSUES.map(seen));
  inspections.push(...INSPECTIONS.map(seen));
  // Can only follow the push of the issues, where the row gets its id.
  Object.assign(byId(issues, 3), { mended: day(4), cost: 4500 });
}
