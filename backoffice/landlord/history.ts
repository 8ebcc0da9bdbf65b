import { byName, cents, day, startOf } from '../practice';
import type { Records } from './records';

/** What the landlord's books begin with. */

/** Rent and charges are for a month; a home is vacant for so many days. */
const HOMES = [
  { property_id: 1, number: 'A1', unit_type: '2 bedroom', rent: 25000, charges: 1500 },
  { property_id: 1, number: 'A2', unit_type: '2 bedroom', rent: 25000, charges: 1500 },
  { property_id: 1, number: 'A3', unit_type: '1 bedroom', rent: 18000, charges: 1200 },
  { property_id: 1, number: 'A4', unit_type: '1 bedroom', rent: 18000, charges: 1200, vacant: 47 },
  { property_id: 1, number: 'A5', unit_type: 'Bedsitter', rent: 9500, charges: 650.5 },
  { property_id: 2, number: 'B1', unit_type: '1 bedroom', rent: 16500, charges: 1000 },
  { property_id: 2, number: 'B2', unit_type: '1 bedroom', rent: 16500, charges: 1000 },
  { property_id: 2, number: 'B3', unit_type: 'Bedsitter', rent: 9000, charges: 600 },
  { property_id: 2, number: 'B4', unit_type: 'Bedsitter', rent: 9000, charges: 600, vacant: 18 },
  { property_id: 2, number: 'B5', unit_type: 'Bedsitter', rent: 9000, charges: 600, vacant: 6 },
  { property_id: 3, number: 'S1', unit_type: 'Shop', rent: 32000, charges: 2500 },
  { property_id: 3, number: 'S2', unit_type: 'Shop', rent: 28000, charges: 2500 },
];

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

const monthsAgo = (months: number) => startOf('month', -months);

/** Four months of rent, and what the caretaker has seen to. */
export function writeHistory(records: Records, caretaker = '') {
  const { units, tenants, expenses, issues, inspections, deposits, lateFees } = records;
  const { unitCalled, moveIn, lease, bill, billsOf, pay } = records;

  HOMES.forEach(({ rent, charges, vacant = 0, ...home }, i) => {
    // Most rents were looked at this year; two come up now.
    const reviewed = { A1: 13, B1: 11 }[home.number] ?? 6;
    const last = 1200 + i * 137;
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

  [3, 2, 1, 0].forEach((ago, i) => {
    const first = monthsAgo(ago);
    const period = first.slice(0, 7);
    bill(period, first);
    for (const tenant of tenants) {
      const share = byName(TENANTS, tenant.name).paid[i] ?? 0;
      const invoice = billsOf(tenant).find(one => one.period === period);
      const amount = cents((invoice?.amount ?? 0) * share);
      if (amount > 0) pay(tenant, { amount, method: tenant.id % 3 ? 'mpesa' : 'cash' }, first);
    }
  });
  lateFees.fee_amount = 500;
  // Somebody came today, and has no invoice yet.
  settle('Daniel Mwangi', 'B5', '0712 000 420', day());

  for (const { ago, ...expense } of EXPENSES) records.spend(expense, day(ago));
  expenses.sort((a, b) => a.date.localeCompare(b.date));

  issues.push(
    {
      id: 1,
      unit_id: unitCalled('B2').id,
      what: 'Blocked drain',
      who: 'Joseph Kariuki',
      how_bad: 'Cannot use the bathroom',
      date: day(1),
      by: caretaker,
    },
    {
      id: 2,
      unit_id: unitCalled('A1').id,
      what: 'Socket sparks',
      who: 'Grace Njeri',
      how_bad: 'She has switched it off',
      date: day(5),
      by: caretaker,
    },
    {
      id: 3,
      unit_id: unitCalled('B3').id,
      what: 'Roof leaks',
      who: 'Lucy Chebet',
      how_bad: 'Water on the bed',
      date: day(8),
      by: caretaker,
      mended: day(4),
      cost: 4500,
    },
  );
  inspections.push(
    {
      id: 1,
      unit_id: unitCalled('A4').id,
      date: day(46),
      condition: 'fair',
      notes: 'Kitchen tap drips, walls need paint',
      by: caretaker,
    },
    {
      id: 2,
      unit_id: unitCalled('B5').id,
      date: day(6),
      condition: 'good',
      notes: 'Clean, all keys returned',
      by: caretaker,
    },
  );
}
