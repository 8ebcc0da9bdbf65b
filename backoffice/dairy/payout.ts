import { money, sum, today } from '../../src/kit/format';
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
import { lastMonth } from '../../src/verticals/dairy/periods';
import { byId, cents, nextId, on, refuse } from '../practice';
import { during, litresOf, type Payout, type Records, worthOf } from './records';

export function payout(records: Records) {
  const { collections, rejections, advances, issues, payouts, products } = records;
  const nameOf = (farmer_id: number) => records.farmer(farmer_id).name;

  const sums = ({ lines }: Payout) => ({
    farmer_count: lines.length,
    total_gross: cents(sum(lines, line => line.gross)),
    total_deductions: cents(sum(lines, line => line.deductions)),
    total_net: cents(sum(lines, line => line.net)),
  });
  const released = () => payouts.filter(one => one.status === 'released');
  const isPositive = (quantity: number) =>
    (Number.isInteger(quantity) && quantity > 0) || refuse('Enter a valid quantity');

  return [
    on(
      dairyPayoutCalculate,
      span => {
        if (span.date_to < span.date_from) refuse('The period ends before it begins');
        const payout = records.calculate(span);
        const lines = payout.lines.map(line => ({ ...line, farmer: nameOf(line.farmer_id) }));
        return { payout_id: payout.id, ...sums(payout), lines };
      },
      'date_from',
      'date_to',
    ),
    on(
      dairyPayoutApprove,
      ({ payout_id }, who) => {
        const payout = byId(payouts, payout_id, 'payout');
        if (!payout.lines.length) refuse('There is nothing to pay');
        records.release(payout, who);
        return { payout_id };
      },
      'payout_id',
    ),
    on(dairyPayroll, () => {
      const period_from = lastMonth().date_from;
      const runs = released()
        .filter(one => one.date_to >= period_from)
        .reverse();
      const lines = runs.flatMap(one => one.lines);
      return {
        period_from,
        period_to: today(),
        grand_net: cents(sum(lines, line => line.net)),
        unique_farmers: new Set(lines.map(line => line.farmer_id)).size,
        payout_count: runs.length,
        runs: runs.map(one => ({
          payout_id: one.id,
          period: `${one.date_from} to ${one.date_to}`,
          ...sums(one),
          lines: one.lines.map(line => ({ ...line, farmer: nameOf(line.farmer_id) })),
        })),
      };
    }),

    on(
      dairyStatement,
      ({ farmer_id, ...span }) => {
        const { name, ...farmer } = records.farmer(farmer_id);
        const own = <T extends { farmer_id: number }>(list: readonly T[]) =>
          list.filter(one => one.farmer_id === farmer_id);
        const milk = own(during(collections, span));
        const gross = cents(sum(milk, worthOf));
        // What a payout took off belongs to the last day that it paid for.
        const paid = released()
          .filter(one => one.date_to >= span.date_from && one.date_to <= span.date_to)
          .flatMap(one =>
            own(one.lines).map(line => ({ ...line, id: one.id, date: one.released_at })),
          );
        const open = milk.filter(one => !one.payout_id);
        const next = records.deduct(farmer_id, cents(sum(open, worthOf)));
        const deductions = [
          { label: 'Advances and loans', amount: sum(paid, line => line.advances) },
          { label: 'Inputs on credit', amount: sum(paid, line => line.inputs) },
          { label: 'Advances, off the next payout', amount: next.advances },
          { label: 'Inputs, off the next payout', amount: next.inputs },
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
          net: cents(gross - sum(deductions, one => one.amount)),
          rejected_litres: sum(own(during(rejections, span)), one => one.litres_rejected),
          payments: paid.map(({ id, date = '', method, net }) => ({ id, date, method, net })),
        };
      },
      'farmer_id',
      'date_from',
      'date_to',
    ),

    on(
      dairyAdvances,
      ({ status }) => ({
        advances: advances
          .filter(one => one.status === status)
          .map(one => ({
            ...one,
            farmer: nameOf(one.farmer_id),
            balance: records.outstanding(one),
            date_issued: one.date,
          }))
          .reverse(),
      }),
      'status',
    ),
    on(
      dairyAdvanceIssue,
      ({ farmer_id, amount, advance_type: type, ...terms }, who) => {
        const farmer = nameOf(farmer_id);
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
        records.log('advance', id, `${money(amount)} to ${farmer}`, who.name);
        return { amount, farmer };
      },
      'farmer_id',
      'amount',
    ),

    on(dairyProducts, () => ({ products })),
    on(
      dairyFarmerCredit,
      ({ farmer_id }) => ({ credit_balance: records.inputCredit(farmer_id) }),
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
        const detail = `${product.name} x${quantity} to ${nameOf(farmer_id)}`;
        records.log('input.issue', id, detail, who.name);
        return {
          product_name: product.name,
          quantity,
          total_amount: amount,
          farmer_credit_balance: records.inputCredit(farmer_id),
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
          outstanding: cents(sum(own, records.outstanding)),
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
