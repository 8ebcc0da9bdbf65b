import { addDays, money, sum, today } from '../../src/kit/format';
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
import { cycleOf, lastMonth, type Span } from '../../src/verticals/dairy/periods';
import { byId, cents, nextId, on, refuse, totalOf } from '../practice';
import {
  type Collection,
  inSpan,
  litresOf,
  type Payout,
  type PayoutLine,
  type Records,
  worthOf,
} from './records';

const checkDays = ({ date_from, date_to }: Span) =>
  date_to < date_from && refuse('The period ends before it begins');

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
  const linesOf = ({ lines }: Payout) =>
    lines.map(line => {
      const { name: farmer, farmer_number } = records.farmer(line.farmer_id);
      return { ...line, farmer, farmer_number };
    });

  return [
    on(
      dairyPayoutCalculate,
      span => {
        checkDays(span);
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
        if (!payout.lines.length) refuse('There is nothing to pay');
        records.release(payout, who);
        return { payout_id };
      },
      'payout_id',
    ),
    on(dairyPayroll, () => {
      const period_from = lastMonth().date_from;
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

interface Paid extends Pick<PayoutLine, 'advances' | 'inputs'> {
  milk: Collection[];
  /** Of a payout that was made. */
  id?: number;
  date?: string;
  method?: string;
  net?: number;
}

/** What a farmer is told of his milk and his money. */
function statements(records: Records) {
  const { collections, rejections } = records;

  /** The payouts that a farmer had, and those that his unpaid milk will bring, cycle by cycle. */
  const payoutsOf = (farmer_id: number): Paid[] => {
    const own = collections.filter(one => one.farmer_id === farmer_id);
    const unpaid = own.filter(one => !one.payout_id);
    const debts = structuredClone(records.debtsOf(farmer_id));
    return [
      ...records.payouts.filter(isReleased).flatMap(({ id, released_at: date, lines }) => {
        const line = lines.find(one => one.farmer_id === farmer_id);
        return line ? { ...line, id, date, milk: own.filter(one => one.payout_id === id) } : [];
      }),
      ...[...new Set(unpaid.map(one => cycleOf(one.date).date_from))].map(first => {
        const milk = inSpan(unpaid, cycleOf(first));
        return { milk, ...records.deduct(debts, totalOf(milk, worthOf)) };
      }),
    ];
  };
  /** What of a payout is for the milk of these days. The parts of all days add up to the whole. */
  const partOf = ({ milk, ...payout }: Paid, { date_from, date_to }: Span) => {
    const worth = (days: Partial<Span>) => sum(inSpan(milk, days), worthOf);
    const gross = worth({ date_from, date_to });
    if (!gross) return [];
    const upTo = (day: string, amount: number) =>
      cents((amount * worth({ date_to: day })) / worth({}));
    const part = (amount: number) =>
      cents(upTo(date_to, amount) - upTo(addDays(date_from, -1), amount));
    const [advances, inputs] = [part(payout.advances), part(payout.inputs)];
    const net = cents(gross - advances - inputs);
    return { ...payout, advances, inputs, net, of: net === payout.net ? undefined : payout.net };
  };

  return [
    on(
      dairyStatement,
      ({ farmer_id, ...span }) => {
        const { name, ...farmer } = records.farmer(farmer_id);
        checkDays(span);
        const own = <T extends { farmer_id: number }>(list: readonly T[]) =>
          list.filter(one => one.farmer_id === farmer_id);
        const milk = own(inSpan(collections, span));
        const gross = totalOf(milk, worthOf);
        const parts = payoutsOf(farmer_id).flatMap(one => partOf(one, span));
        const paid = parts.filter(one => one.id);
        const next = parts.filter(one => !one.id);
        const deductions = [
          { label: 'Advances and loans', amount: totalOf(paid, one => one.advances) },
          { label: 'Inputs on credit', amount: totalOf(paid, one => one.inputs) },
          { label: 'Advances, off the next payout', amount: totalOf(next, one => one.advances) },
          { label: 'Inputs, off the next payout', amount: totalOf(next, one => one.inputs) },
        ].filter(one => one.amount > 0);
        return {
          farmer: name,
          ...farmer,
          deliveries: milk.map(one => ({
            ...one,
            rate: one.price_per_litre,
            amount: worthOf(one),
          })),
          total_litres: litresOf(milk),
          gross,
          deductions,
          net: cents(gross - totalOf(deductions)),
          rejected_litres: sum(own(inSpan(rejections, span)), one => one.litres_rejected),
          payments: paid.map(({ id = 0, date = '', method = '', net, of }) => ({
            id,
            date,
            method,
            net,
            of,
          })),
        };
      },
      'farmer_id',
      'date_from',
      'date_to',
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
            farmer_number: farmer(one.farmer_id).farmer_number,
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
        if (!(amount > 0)) refuse('Enter amount');
        const { recovery_method, instalment_amount, deduction_cap_pct } = terms;
        const id = nextId(advances);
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
    on(dairyProducts, () => ({ products })),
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
        if (product.stock_qty < quantity) refuse(`Only ${product.stock_qty} in stock`);
        product.stock_qty -= quantity;
        const id = nextId(issues);
        const amount = cents(quantity * product.unit_price);
        const date = today();
        issues.push({ id, farmer_id, product_id, quantity, amount, recovered: 0, date });
        const detail = `${product.name} x${quantity} to ${farmer(farmer_id).name}`;
        log('input.issue', id, detail, who.name);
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
        isPositive(quantity);
        const product = byId(products, product_id, 'product');
        product.stock_qty += quantity;
        return { name: product.name, new_stock_qty: product.stock_qty };
      },
      'product_id',
    ),
  ];
}
