/*
 * Keeps the butchery's tables in memory and holds the rules by which they change. The tables are
 * opened first, then the carcass methods over them, then the till, which asks the carcass methods
 * what is in stock. A sale stores its amount, its commission and the carcasses it was cut from;
 * stock, waste, balances and day totals are derived from the rows each time. All methods share the
 * same arrays, so these must be changed in place and never replaced.
 */
import type { Person } from '../../src/core/staff';
import { dayOf, money } from '../../src/kit/format';
import {
  type Animal,
  type CustomerEntry,
  type CutEntry,
  type ExpenseEntry,
  PAYMENTS,
  type Payment,
  type RuleEntry,
} from '../../src/verticals/butchery/calls';
import { at, byId, byName, cents, nextId, now, sum, totalOf } from '../practice';

/** The butchery's books: every figure on its screens follows from these tables. */

type Stored<T> = Omit<T, 'id'> & { id: number };
type Cut = Stored<CutEntry>;

interface Carcass {
  id: number;
  animal_type_id: number;
  weight_kg: number;
  cost_per_kg: number;
  source: string;
  /**
   * Moments are sorted as text by newest, so they all need the same format.
   */
  at: string;
  /**
   * Unset while the carcass is still being sold; the next delivery of the same animal sets it.
   */
  finished_at?: string;
}

interface Sale {
  cut_id: number;
  weight_kg: number;
  /**
   * Fixed at the price of that moment, so later price changes leave it alone.
   */
  amount: number;
  payment: Payment;
  customer_id?: number;
  at: string;
  by: number;
  /** By the rule of that moment: what is earned stays, whatever the rules become. */
  commission: number;
  /** The carcasses that it was cut from. */
  from: { carcass: Carcass; kg: number }[];
}

/**
 * Credit is not a method here: a debt cannot be paid with another debt.
 */
interface Repayment {
  customer_id: number;
  amount: number;
  method: 'cash' | 'mpesa';
  reference: string;
  at: string;
}

/**
 * The position gives the id, so moving a line renumbers the cuts.
 */
const CUTS = [
  { name: 'Beef on bone', animal: 'Beef', price_per_kg: 650 },
  { name: 'Steak', animal: 'Beef', price_per_kg: 800 },
  { name: 'Mince', animal: 'Beef', price_per_kg: 750 },
  { name: 'Beef ribs', animal: 'Beef', price_per_kg: 680 },
  { name: 'Liver', animal: 'Beef', price_per_kg: 700 },
  { name: 'Goat on bone', animal: 'Goat', price_per_kg: 900 },
  { name: 'Goat ribs', animal: 'Goat', price_per_kg: 950 },
  { name: 'Mutton on bone', animal: 'Mutton', price_per_kg: 880 },
];

/**
 * A phone that is left out is filled in when the tables open, while an empty one stays empty.
 */
const CUSTOMERS: (Omit<CustomerEntry, 'id' | 'phone'> & { phone?: string })[] = [
  { name: 'Samuel Kiprop', business_name: 'Kwetu Hotel', customer_type: 'hotel' },
  { name: 'Halima Abdi', business_name: 'Highway Grill', customer_type: 'restaurant' },
  { name: 'Sister Agnes', business_name: "St. Mary's School", customer_type: 'institution' },
  { name: 'Joseph Kariuki', phone: '', business_name: '', customer_type: 'walk_in' },
  { name: 'Grace Wambui', business_name: 'Baraka Kiosk', customer_type: 'kiosk' },
];

const EXPENSES: (Pick<ExpenseEntry, 'description' | 'category' | 'amount'> & { ago: number })[] = [
  { description: 'Boda from the slaughterhouse', category: 'transport', amount: 450, ago: 0 },
  { description: 'Wrapping paper', category: 'supplies', amount: 620.5, ago: 2 },
  { description: 'Casual, one week', category: 'wages', amount: 3500, ago: 5 },
  { description: 'Electricity, cold room', category: 'utilities', amount: 2800, ago: 9 },
  { description: 'Casual, one week', category: 'wages', amount: 3500, ago: 12 },
  { description: 'Knives sharpened', category: 'other', amount: 300, ago: 14 },
  { description: 'Shop rent', category: 'rent', amount: 15000, ago: 18 },
  { description: 'Water', category: 'utilities', amount: 750, ago: 21 },
  { description: 'Pickup from Isiolo', category: 'transport', amount: 2400, ago: 26 },
];

/** To the gram. */
export const grams = (kg: number) => Math.round(kg * 1000) / 1000;
/**
 * Rounding the sum removes the drift of floating point: 0.1 + 0.2 becomes 0.3 again. Stock is
 * compared with zero, so a stray fraction would keep a sold out carcass in stock.
 */
export const sumKg = <T>(list: readonly T[], kg: (item: T) => number) => grams(sum(list, kg));

export const isOn = (date: string) => (record: { at: string }) =>
  dayOf(new Date(record.at)) === date;
/**
 * The first day itself counts, and there is no upper end.
 */
export const isSince = (first: string) => (record: { at: string }) =>
  dayOf(new Date(record.at)) >= first;

export const labelOf = (payment: Payment) =>
  PAYMENTS.find(({ value }) => value === payment)?.label ?? payment;

/**
 * Sorts a copy, because sorting the table itself would change the order in which carcasses are
 * sold.
 */
export const newest = <T extends { at: string }>(list: readonly T[]) =>
  [...list].sort((a, b) => b.at.localeCompare(a.at));

/** Changes the record with this id, or adds one. */
export const keep = <T extends { id: number }>(
  list: T[],
  entry: Omit<T, 'id'> & { id?: number },
  what: string,
) => {
  // An id of 0 counts as none and adds a record. A change is merged into the existing object, so
  // fields that were not sent stay and references to it remain good.
  if (entry.id) Object.assign(byId(list, entry.id, what), entry);
  else list.push({ ...entry, id: nextId(list) } as T);
  return {};
};

export function openRecords(staff: Person[]) {
  const tables = openTables(staff);
  const meat = openMeat(tables);
  return { ...tables, ...meat, ...openTill(tables, meat) };
}

/**
 * Derived from the code, so a table or method added to one of the parts is known to all users of
 * the type.
 */
export type Records = ReturnType<typeof openRecords>;

function openTables(staff: Person[]) {
  const animals: (Animal & { active: boolean })[] = [
    { id: 1, name: 'Beef', active: true },
    { id: 2, name: 'Goat', active: true },
    { id: 3, name: 'Mutton', active: true },
  ];
  const cuts: Cut[] = CUTS.map(({ animal, ...cut }, i) => ({
    ...cut,
    id: i + 1,
    animal_type_id: byName(animals, animal).id,
    active: true,
  }));
  // The spread comes after the default phone, so the third customer gets a number ending in 603,
  // but the one with an empty phone keeps it empty.
  const customers: Stored<CustomerEntry>[] = CUSTOMERS.map((customer, i) => ({
    phone: `0722 000 ${601 + i}`,
    ...customer,
    id: i + 1,
  }));
  const steak = byName(cuts, 'Steak');
  // An id of 0 means any: the first rule covers everything, the second all goat, the third steak
  // alone.
  const rules: Stored<RuleEntry>[] = [
    { id: 1, rate: 2.5, type: 'percent', cut_id: 0, animal_type_id: 0 },
    { id: 2, rate: 20, type: 'flat', cut_id: 0, animal_type_id: byName(animals, 'Goat').id },
    { id: 3, rate: 4, type: 'percent', cut_id: steak.id, animal_type_id: steak.animal_type_id },
  ];
  const carcasses: Carcass[] = [];
  const sales: Sale[] = [];
  const repayments: Repayment[] = [];
  const expenses = EXPENSES.map(({ ago, ...spent }, i) => ({
    ...spent,
    id: i + 1,
    at: at(ago, '11:00'),
  }));
  const closes: { day: string; expected: number; variance: number }[] = [];
  const audit: { at: string; user: string; model: string; action: string }[] = [];

  const log = (user: string, model: string, action: string, at = now()) =>
    audit.push({ at, user, model, action });

  return {
    staff,
    animals,
    cuts,
    customers,
    rules,
    carcasses,
    sales,
    repayments,
    expenses,
    closes,
    audit,
    log,
  };
}

type Tables = ReturnType<typeof openTables>;

/** The carcasses: what was cut from each, and what is left. */
function openMeat({ animals, carcasses, sales, log }: Tables) {
  const animalName = (id: number) => animals.find(one => one.id === id)?.name ?? '';
  // Parts are matched by object, not by id, so a copy of a carcass would seem unsold. Pass the one
  // from the table.
  const soldOf = (carcass: Carcass) =>
    sumKg(
      sales.flatMap(sale => sale.from.filter(part => part.carcass === carcass)),
      part => part.kg,
    );
  const leftOf = (carcass: Carcass) =>
    carcass.finished_at ? 0 : grams(carcass.weight_kg - soldOf(carcass));
  // Zero until the carcass is finished. Of 100 kg with 85 sold, 15 are left and none is waste;
  // once finished, none is left and 15 are waste.
  const wasteOf = (carcass: Carcass) =>
    grams(carcass.weight_kg - soldOf(carcass) - leftOf(carcass));
  // In the order of the table, which is the order of receipt; sell relies on it.
  const stockOf = (animal: number) =>
    carcasses.filter(one => one.animal_type_id === animal && leftOf(one) > 0);

  // The limit is a fifth of the carcass's own weight: of 100 kg, 15 left are written off, while 20
  // or 25 stay in stock and are sold before the new one.
  const receive = (entry: Omit<Carcass, 'id' | 'at'>, user = '', at = now()) => {
    // The next one comes when the last is sold: the little that is left of it is bones and trimmings.
    for (const one of stockOf(entry.animal_type_id))
      if (leftOf(one) < one.weight_kg / 5) one.finished_at = at;
    carcasses.push({ ...entry, id: nextId(carcasses), at });
    log(user, 'Carcass', `Received ${entry.weight_kg}kg from ${entry.source || 'unknown'}`, at);
    return cents(entry.weight_kg * entry.cost_per_kg);
  };
  return { animalName, soldOf, leftOf, wasteOf, stockOf, receive };
}

/** Sales, payments of what is owed, and the count in the evening. */
function openTill(tables: Tables, { leftOf, stockOf }: ReturnType<typeof openMeat>) {
  const { cuts, rules, sales, repayments, closes, log } = tables;
  const repay = (entry: Omit<Repayment, 'at'>, at = now()) => repayments.push({ ...entry, at });

  /** A rule for the cut goes before one for the animal, and that before one for all. */
  const commissionOn = ({ id, animal_type_id }: Cut, kg: number, amount: number) => {
    // Steak takes its own 4 percent: 1 kg at 800 earns 32. Goat on bone earns a flat 20 a kilo, so
    // 2 kg earn 40. Mince falls through to 2.5 percent: 2 kg for 1,500 earn 37.50. The test for no
    // cut_id in the second step matters because the steak rule names beef too, and would otherwise
    // serve all beef cuts.
    const rule =
      rules.findLast(one => one.cut_id === id) ??
      rules.findLast(one => !one.cut_id && one.animal_type_id === animal_type_id) ??
      rules.findLast(one => !one.cut_id && !one.animal_type_id);
    if (!rule) return 0;
    return cents(rule.type === 'flat' ? rule.rate * kg : (rule.rate / 100) * amount);
  };

  /** The oldest carcass is sold first. */
  const sell = (
    { cut_id, weight_kg, ...entry }: Omit<Sale, 'amount' | 'commission' | 'from' | 'at'>,
    at = now(),
  ) => {
    const cut = byId(cuts, cut_id, 'cut');
    let open = weight_kg;
    // Selling 6 kg with 4 left on the oldest carcass takes 4 from it and 2 from the next. If the
    // stock runs out, the parts add up to less than the weight, while the sale is still charged in
    // full.
    const from = stockOf(cut.animal_type_id).flatMap(carcass => {
      const kg = Math.min(open, leftOf(carcass));
      open = grams(open - kg);
      return kg > 0 ? [{ carcass, kg }] : [];
    });
    const amount = cents(weight_kg * cut.price_per_kg);
    const commission = commissionOn(cut, weight_kg, amount);
    // Pushed last: what is left is worked out from the sales, so this one must not count before
    // its parts are chosen.
    sales.push({ ...entry, cut_id, weight_kg, amount, commission, at, from });
    return amount;
  };

  // Below zero when more was repaid than bought.
  const balanceOf = (id: number) =>
    cents(
      totalOf(sales.filter(sale => sale.customer_id === id)) -
        totalOf(repayments.filter(one => one.customer_id === id)),
    );

  // Revenue goes by what was sold, the payment totals by what came in. With cash sales of 1,000, a
  // credit sale of 500 and a debt of 300 repaid in cash, revenue is 1,500, cash 1,300 and credit
  // 500.
  const totalsOf = (date: string) => {
    const sold = sales.filter(isOn(date));
    const paid = repayments.filter(isOn(date));
    /** With what was paid of debts: it lies in the drawer too. */
    const came = (payment: Payment) =>
      totalOf([
        ...sold.filter(sale => sale.payment === payment),
        ...paid.filter(one => one.method === payment),
      ]);
    return {
      total_revenue: totalOf(sold),
      total_kg: sumKg(sold, sale => sale.weight_kg),
      cash: came('cash'),
      mpesa: came('mpesa'),
      credit: came('credit'),
    };
  };

  const close = (date: string, counted: number, user = '', at = now()) => {
    const { cash, mpesa } = totalsOf(date);
    // Covers cash and mobile money, so the counted sum has to hold both: 9,950 against 10,000 is a
    // variance of -50.
    const expected = cents(cash + mpesa);
    const variance = cents(counted - expected);
    const old = closes.findIndex(one => one.day === date);
    // A day has one close. Closing it again replaces the figures, but the log keeps a line for
    // both.
    if (old >= 0) closes.splice(old, 1);
    closes.push({ day: date, expected, variance });
    log(user, 'Day', `Closed with a variance of ${money(variance)}`, at);
    return variance;
  };

  const saleLine = (sale: Sale) => ({
    cut: byId(cuts, sale.cut_id, 'cut').name,
    weight_kg: sale.weight_kg,
    payment_status: labelOf(sale.payment),
    amount: sale.amount,
  });
  return { repay, sell, balanceOf, totalsOf, close, saleLine };
}
