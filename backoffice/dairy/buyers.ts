/*
 * Answers the calls about those who buy the milk: who they are and what they owe, deliveries,
 * payments, the age of debts, and how collected milk compares with sold milk. The handlers share
 * the lists in one `records` object and leave balances, unpaid deliveries and milk totals to its
 * methods. The reconciliation splits what was sold over the routes by what each collected.
 */
import { money, sum, today } from '../../src/kit/format';
import {
  dairyAging,
  dairyBuyerPayment,
  dairyBuyerSave,
  dairyBuyers,
  dairyDeliver,
  dairyReconciliation,
} from '../../src/verticals/dairy/buyers/calls';
import { thisMonth } from '../../src/verticals/dairy/periods';
import { byId, nextId, on, refuse, totalOf } from '../practice';
import { inSpan, litresOf, type Records } from './records';

export function buyers(records: Records) {
  const { buyers, deliveries, payments, collections, rejections, routes } = records;

  return [
    on(dairyBuyers, () =>
      buyers.map(buyer => ({
        ...buyer,
        phone: buyer.contact_phone,
        rate_per_litre: buyer.price_per_litre,
        total_litres_delivered: litresOf(deliveries.filter(one => one.buyer_id === buyer.id)),
        outstanding_balance: records.balanceOf(buyer.id),
      })),
    ),
    on(
      dairyBuyerSave,
      ({ buyer_id, ...entry }) => {
        const id = buyer_id || nextId(buyers);
        // Written as a negation so that a missing price or NaN is refused as well as 0; it runs
        // before either write.
        if (!(entry.price_per_litre > 0)) refuse('Price per litre is required');
        if (buyer_id) Object.assign(byId(buyers, buyer_id, 'buyer'), entry);
        else buyers.push({ id, ...entry });
        return { id };
      },
      'name',
    ),
    on(
      dairyDeliver,
      ({ buyer_id, litres }, who) => {
        if (!(litres > 0)) refuse('How many litres?');
        const invoice_amount = records.deliver(buyer_id, litres, who);
        return { buyer_name: records.buyer(buyer_id).name, litres, invoice_amount };
      },
      'buyer_id',
    ),
    on(
      dairyBuyerPayment,
      ({ buyer_id, amount, method }, who) => {
        // Looked up before the payment is added, because the name is needed for the log and the
        // answer.
        const { name } = records.buyer(buyer_id);
        if (!(amount > 0)) refuse('Enter amount');
        const id = nextId(payments);
        payments.push({ id, buyer_id, date: today(), amount });
        records.log('buyer.payment', id, `${money(amount)} from ${name}`, who.name);
        return { buyer: name, amount, method };
      },
      'buyer_id',
      'method',
    ),
    on(dairyAging, () => {
      const rows = buyers
        .map(({ id, name, payment_terms }) => {
          const open = records.unpaid(id);
          /** What is so many days past its terms. */
          const late = (from: number, to: number) =>
            totalOf(open, one => (one.days >= from && one.days <= to ? one.amount : 0));
          // Each bucket includes both ends: 7 days late falls in `1_7_days`, 8 in the next, and
          // what is not yet past its terms in `current`.
          return {
            buyer_id: id,
            buyer_name: name,
            payment_terms,
            total_outstanding: totalOf(open),
            current: late(Number.NEGATIVE_INFINITY, 0),
            '1_7_days': late(1, 7),
            '8_14_days': late(8, 14),
            '15_30_days': late(15, 30),
            over_30_days: late(31, Number.POSITIVE_INFINITY),
          };
        })
        .filter(row => row.total_outstanding > 0);
      const grand_total = totalOf(rows, row => row.total_outstanding);
      return { grand_total, buyer_count: rows.length, buyers: rows };
    }),
    on(dairyReconciliation, asked => {
      const span = { ...thisMonth(), ...asked };
      // Equal dates pass, as a period of one day.
      if (span.date_to < span.date_from) refuse('The period ends before it begins');
      const { collected, delivered, lost, pct } = records.balance(span);
      const milk = inSpan(collections, span);
      // The milk of all routes is sold from one tank, so each has its share of what was sold.
      let before = 0;
      const shares = [...routes.map(route => route.name), 'No route'].map(route => {
        const own = litresOf(milk.filter(one => records.routeOf(one.farmer_id) === route));
        // Rounds the running total rather than each share, so that rounding errors do not pile up.
        // With 300 collected, 100 sold and three routes of 100, the totals 33.3, 66.7 and 100 give
        // 33.3, 33.4 and 33.3; rounding each alone would make 99.9. Nothing collected gives 0
        // instead of a division by zero.
        const soldUpTo = (litres: number) =>
          collected ? Math.round((litres / collected) * delivered * 10) / 10 : 0;
        const sold = litresOf([{ litres: soldUpTo(before + own) - soldUpTo(before) }]);
        before += own;
        return { route, collected: own, sold, loss: litresOf([{ litres: own - sold }]) };
      });
      // Routes that collected nothing have no share of the sales, so leaving them out changes no
      // sum.
      return {
        ...span,
        total_collected: collected,
        total_sold: delivered,
        total_rejected: sum(inSpan(rejections, span), one => one.litres_rejected),
        total_loss: lost,
        loss_pct: pct,
        routes: shares.filter(one => one.collected > 0),
      };
    }),
  ];
}
