/*
 * Answers the calls about money owed to and by farmers: payouts, statements, advances, and inputs
 * on credit with their stock. A payout goes through two calls, first calculated and kept in the
 * records, then released by its id; payroll and the past part of a statement count released ones
 * only. Advances and issues start with nothing recovered, and their open part is asked from the
 * records each time. Handlers check the input first and then change the shared lists.
 */
import { addDays, money, spanFrom, sum, today } from '../../src/kit/format';
import {
  dairyAdvanceIssue,
  dairyAdvances,
  dairyFarmerCredit,
  dairyInputIssue,
  dairyPayoutApprove,
  dairyPayoutCalculate,
  dairyPayroll,
  dairyProducts,
  dairyRestock,
  dairyStatement,
  dairyStock,
} from '../../src/verticals/dairy/payout/calls';
import { cycleOf, lastMonth, type Span, thisMonth } from '../../src/verticals/dairy/periods';
import { byId, cents, nextId, on, refuse, totalOf } from '../practice';
import { inSpan, litresOf, type Payout, type Records, worthOf } from './records';

/**
 * The dates compare as text, year first. A period of a single day passes.
 */
const checkDays = ({ date_from, date_to }: Span) =>
  date_to < date_from && refuse('The period ends before it begins');

/**
 * Callers ignore the result: what matters is that refuse stops them. Both 0 and 1.5 are refused,
 * as is NaN.
 */
const isPositive = (quantity: number) =>
  (Number.isInteger(quantity) && quantity > 0) || refuse('Enter a valid quantity');

const isReleased = ({ status }: Payout) => status === 'released';

export const payout = (records: Records) =>
  [payouts, statements, lending, inputs].flatMap(part => part(records));

/** What the farmers are paid, half month by half month. */
function payouts(records: Records) {
  const sums = ({ lines }: Payout) => ({
    farmer_count: lines.length,
    total_gross: totalOf(lines, line => line.gross),
    total_deductions: totalOf(lines, line => line.deductions),
    total_net: totalOf(lines, line => line.net),
  });
  // Adds the name to copies of the lines, so that the payout in the records stays as it was
  // calculated.
  const linesOf = ({ lines }: Payout) =>
    lines.map(line => ({ ...line, farmer: records.farmer(line.farmer_id).name }));

  return [
    on(
      dairyPayoutCalculate,
      span => {
        checkDays(span);
        // The payout stays in the records with its id, for dairyPayoutApprove looks it up there.
        const payout = records.calculate(span);
        return { payout_id: payout.id, ...sums(payout), lines: linesOf(payout) };
      },
      'date_from',
      'date_to',
    ),
    on(
      dairyPayoutApprove,
      ({ payout_id }, who) => {
        const payout = byId(records.payouts, payout_id, 'payout');
        // A span without milk to pay for can be calculated, but a payout with no lines stops here,
        // before anything is released.
        if (!payout.lines.length) refuse('There is nothing to pay');
        records.release(payout, who);
        return { payout_id };
      },
      'payout_id',
    ),
    on(dairyPayroll, () => {
      const period_from = lastMonth().date_from;
      // Goes by the end of the payout, so one that began earlier but ended within last month is
      // still in. filter has made a new list, which reverse may turn round.
      const runs = records.payouts
        .filter(one => isReleased(one) && one.date_to >= period_from)
        .reverse();
      const lines = runs.flatMap(one => one.lines);
      return {
        period_from,
        period_to: today(),
        grand_net: totalOf(lines, line => line.net),
        unique_farmers: new Set(lines.map(line => line.farmer_id)).size,
        payout_count: runs.length,
        runs: runs.map(one => ({
          payout_id: one.id,
          period: `${one.date_from} to ${one.date_to}`,
          ...sums(one),
          lines: linesOf(one),
        })),
      };
    }),
  ];
}

/** The days that a statement was asked for: a month, or from one day to another. */
function daysAsked({ period, ...days }: { period?: string } & Partial<Span>): Span {
  // Without a month, this month is the default, and either day that was given replaces its own end
  // of it.
  if (!period) return { ...thisMonth(), ...days };
  if (!/^\d{4}-\d\d$/.test(period)) refuse('Type a month such as 2027-01');
  const date_from = `${period}-01`;
  // The last day is the day before the first of the next month, so the length of the month never
  // has to be known: 2027-02 goes to 2027-03-01 and back to 2027-02-28.
  return { date_from, date_to: addDays(spanFrom(date_from, 'month', 1), -1) };
}

/** What a farmer is told of his milk and his money. */
function statements(records: Records) {
  /** What came off his payouts, and what will come off the next: each on the last day that it pays for. */
  const debitsOf = (farmer_id: number) => {
    const unpaid = records.collections.filter(one => one.farmer_id === farmer_id && !one.payout_id);
    // A statement only looks ahead. deduct works on this copy, which passes through all the unpaid
    // cycles in turn, and the real debts stay as they are.
    const debts = structuredClone(records.debtsOf(farmer_id));
    // One entry for each cycle that still has unpaid milk, known by its first day, however many
    // collections lie in it.
    const cycles = [...new Set(unpaid.map(({ date }) => cycleOf(date).date_from))];
    return [
      ...records.payouts
        .filter(isReleased)
        .flatMap(({ date_to: date, lines }) =>
          lines
            .filter(line => line.farmer_id === farmer_id)
            .map(({ advances, inputs }) => ({ date, advances, inputs })),
        ),
      ...cycles.map(first => {
        const milk = inSpan(unpaid, cycleOf(first));
        // Dated by the last milk of the cycle so far. Every cycle here comes from an unpaid
        // collection, so the first day only stands in for a list that is empty.
        const { date = first } = milk.at(-1) ?? {};
        return { date, ...records.deduct(debts, totalOf(milk, worthOf)) };
      }),
    ];
  };

  return [
    on(
      dairyStatement,
      ({ farmer_id, ...asked }) => {
        const { name: farmer_name, location: route } = records.farmer(farmer_id);
        const span = daysAsked(asked);
        checkDays(span);
        const milk = inSpan(records.collections, span).filter(one => one.farmer_id === farmer_id);
        // A deduction belongs wholly to the statement that holds its date. What came off a payout
        // for the 1st to the 15th is missing from a statement that ends on the 10th and stands in
        // full in one that holds the 15th.
        const debits = inSpan(debitsOf(farmer_id), span);
        const gross_value = totalOf(milk, worthOf);
        const deductions = {
          'Advances and loans': totalOf(debits, one => one.advances),
          'Inputs on credit': totalOf(debits, one => one.inputs),
        };
        // Summed before the kinds that are 0 are dropped from the list shown, which therefore
        // always adds up to this total.
        const total_deductions = totalOf(Object.values(deductions), amount => amount);
        return {
          farmer_name,
          period: `${span.date_from} to ${span.date_to}`,
          route,
          total_litres: litresOf(milk),
          gross_value,
          total_deductions,
          net_paid: cents(gross_value - total_deductions),
          deductions: Object.fromEntries(
            Object.entries(deductions).filter(([, amount]) => amount > 0),
          ),
          daily: milk.map(({ date, shift, litres, price_per_litre: rate, quality_band: band }) => ({
            date,
            shift,
            rate,
            band,
            litres,
          })),
          rejected_litres: sum(inSpan(records.rejections, span), one =>
            one.farmer_id === farmer_id ? one.litres_rejected : 0,
          ),
        };
      },
      'farmer_id',
    ),
  ];
}

/** Money lent to farmers. */
function lending({ advances, farmer, outstanding, log }: Records) {
  return [
    on(
      dairyAdvances,
      ({ status }) => ({
        advances: advances
          .filter(one => one.status === status)
          .map(one => ({
            ...one,
            farmer: farmer(one.farmer_id).name,
            balance: outstanding(one),
            date_issued: one.date,
          }))
          .reverse(),
      }),
      'status',
    ),
    on(
      dairyAdvanceIssue,
      ({ farmer_id, amount, advance_type: type, ...terms }, who) => {
        const { name } = farmer(farmer_id);
        // Refuses NaN as well as 0 and less, before an id is taken or anything is written.
        if (!(amount > 0)) refuse('Enter amount');
        const { recovery_method, instalment_amount, deduction_cap_pct } = terms;
        const id = nextId(advances);
        // Begins as active with nothing recovered, so it shows at once when dairyAdvances is asked
        // for that status.
        advances.push({
          id,
          farmer_id,
          amount,
          type,
          recovery_method,
          instalment_amount,
          deduction_cap_pct,
          recovered: 0,
          date: today(),
          status: 'active',
        });
        log('advance', id, `${money(amount)} to ${name}`, who.name);
        return { amount, farmer: name };
      },
      'farmer_id',
      'amount',
    ),
  ];
}

/** Feed and medicine, on credit. */
function inputs({ products, issues, farmer, inputCredit, outstanding, log }: Records) {
  return [
    on(dairyProducts, () =>
      products.map(product => ({
        ...product,
        price: product.unit_price,
        stock: product.stock_qty,
      })),
    ),
    on(
      dairyFarmerCredit,
      ({ farmer_id }) => ({ credit_balance: inputCredit(farmer_id) }),
      'farmer_id',
    ),
    on(
      dairyInputIssue,
      ({ farmer_id, product_id, quantity }, who) => {
        isPositive(quantity);
        const product = byId(products, product_id, 'product');
        // Checked before the stock is lowered, so an issue can empty the stock but not take it
        // below zero: with 3 left, 3 pass and 4 are refused.
        if (product.stock_qty < quantity) refuse(`Only ${product.stock_qty} in stock`);
        product.stock_qty -= quantity;
        const id = nextId(issues);
        const amount = cents(quantity * product.unit_price);
        const date = today();
        issues.push({ id, farmer_id, product_id, quantity, amount, recovered: 0, date });
        const detail = `${product.name} x${quantity} to ${farmer(farmer_id).name}`;
        log('input.issue', id, detail, who.name);
        // The credit balance is asked for after the issue was added, so it includes this purchase.
        return {
          product_name: product.name,
          quantity,
          total_amount: amount,
          farmer_credit_balance: inputCredit(farmer_id),
        };
      },
      'farmer_id',
      'product_id',
    ),
    on(dairyStock, () => {
      // What is still owed is gathered product by product from all issues, including those of
      // products now out of stock, whose own stock_value is 0.
      const stocked = products.map(product => {
        const own = issues.filter(one => one.product_id === product.id);
        return {
          ...product,
          stock_value: cents(product.stock_qty * product.unit_price),
          total_issued: sum(own, one => one.quantity),
          outstanding: totalOf(own, outstanding),
        };
      });
      return {
        total_stock_value: sum(stocked, one => one.stock_value),
        total_outstanding_credit: sum(stocked, one => one.outstanding),
        products: stocked,
      };
    }),
    on(
      dairyRestock,
      ({ product_id, quantity }) => {
        // Must be a whole number above 0, so a restock can't be used to lower the stock.
        isPositive(quantity);
        const product = byId(products, product_id, 'product');
        product.stock_qty += quantity;
        return { name: product.name, new_stock_qty: product.stock_qty };
      },
      'product_id',
    ),
  ];
}
