import { may } from '../../src/api/rights';
import * as calls from '../../src/verticals/courier/calls';
import { byId, day, now, on, openOf, percent, refuse, sum, totalOf } from '../practice';
import { DAYS, isLate, isToday, PAST, type Records, type Sent } from './records';

/** What a rider earns for each parcel that he delivers. */
const RATE = 50;
/** Rent, fuel and airtime of the last 30 days. */
const EXPENSES = 8000 + 4350 + 600;

const cod = (list: Sent[]) => sum(list, one => one.cod_amount);
const fees = (list: Sent[]) => sum(list, one => one.delivery_fee);

/** The cash that riders collect for senders. */
export function cash(books: Records) {
  const { crew, cashOf, payments } = books;

  const bring = (rider_id: number, amount: number, method: calls.Handover['method']) => {
    if (!Number.isInteger(amount) || amount <= 0) refuse('The amount is a whole number above 0');
    books.bring(rider_id, amount, method, now());
  };

  /** A rider's day: what he still held in the morning, and what he has had with him since. */
  const reconOf = ({ id, name }: { id: number; name: string }) => {
    const mine = books.ofToday().filter(({ rider_id }) => rider_id === id);
    const brought = payments.filter(
      one => one.rider_id === id && isToday(one.at) && !one.taken_back,
    );
    const handed_over = totalOf(brought);
    const before = books.oldCash(id) + handed_over;
    return {
      id,
      name,
      dispatched_cod: before + cod(mine),
      returned_cod: cod(mine.filter(({ state }) => ['failed', 'returned'].includes(state))),
      expected: before + cod(mine.filter(({ state }) => state === 'delivered')),
      handed_over,
      variance: cashOf(id),
    };
  };

  return [
    on(calls.courierMyCod, (_, who) => {
      const id = books.riderFor(who)?.id ?? 0;
      const total_outstanding = Math.max(0, cashOf(id));
      const own = books
        .delivered()
        .filter(one => one.rider_id === id)
        .map(parcel => ({ parcel, amount: parcel.cod_amount }));
      return {
        total_outstanding,
        parcels_with_cod: openOf(own, totalOf(own) - total_outstanding)
          .filter(({ open }) => open)
          .map(({ parcel, open }) => ({ ...books.look(parcel), cod_amount: open })),
      };
    }),
    on(calls.courierExpected, ({ rider_id }) => ({ expected: Math.max(0, cashOf(rider_id)) })),
    on(calls.courierHandover, ({ rider_id, amount, method }) => {
      const { name } = byId(crew(), rider_id, 'rider');
      const expected = cashOf(rider_id);
      if (expected <= 0) refuse(`${name} has handed everything over already`);
      bring(rider_id, amount, method);
      return { variance: expected - amount };
    }),
    on(calls.courierHandovers, () => ({
      handovers: payments
        .slice(-5)
        .reverse()
        .map(({ rider_id, at, ...one }) => ({
          ...one,
          name: byId(books.riders, rider_id).name,
          time: at,
        })),
    })),
    on(calls.courierHandoverBack, ({ handover_id }, who) => {
      const handover = byId(payments, handover_id, 'handover');
      if (!isToday(handover.at) && !may('business', who)) refuse(PAST);
      if (handover.taken_back) refuse('This is taken back already');
      handover.taken_back = true;
      return {};
    }),
    on(calls.courierOwed, () => {
      const riders = books.debtors();
      return { riders, total: books.codOwed() };
    }),
    on(calls.courierSettle, ({ rider_id, amount, method }) => {
      const debt = books.debtors().find(({ id }) => id === rider_id)?.amount;
      if (!debt) refuse('This is settled already');
      if (debt !== amount) refuse('The amount has changed. Look again.');
      bring(rider_id, amount, method);
      return {};
    }),
    on(calls.courierCodRecon, () => {
      const riders = books.riders.map(reconOf).filter(one => one.dispatched_cod || one.handed_over);
      return {
        riders,
        total_dispatched: sum(riders, one => one.dispatched_cod),
        total_returned: sum(riders, one => one.returned_cod),
        total_expected: sum(riders, one => one.expected),
        total_handed: sum(riders, one => one.handed_over),
        // What one brought too much does not pay for another.
        variance: books.codOwed() || sum(riders, one => one.variance),
      };
    }),
  ];
}

/** What the business earns, and its riders with it. */
export function earnings(books: Records) {
  const inPeriod = (moment = '') => moment > new Date(day(DAYS)).toISOString();
  const delivered = () => books.delivered().filter(({ ended_at }) => inPeriod(ended_at));

  /** What each of them brought in, the most first. */
  const shares = (list: { id: number; name: string }[], of: (one: Sent) => number) => {
    const total = fees(delivered());
    return list
      .map(({ id, name }) => {
        const own = delivered().filter(one => of(one) === id);
        const revenue = fees(own);
        return { id, name, parcels: own.length, share_pct: percent(revenue, total), revenue };
      })
      .filter(({ parcels }) => parcels)
      .sort((a, b) => b.revenue - a.revenue);
  };

  return [
    on(calls.courierMyEarnings, (_, who) => {
      const id = books.riderFor(who)?.id;
      const deliveries_count = delivered().filter(one => one.rider_id === id).length;
      return { total: deliveries_count * RATE, deliveries_count, rate: RATE };
    }),
    on(calls.courierMoney, () => {
      const today = books.delivered().filter(one => isToday(one.ended_at));
      const paidBy = (method: string) => fees(today.filter(one => one.paid_method === method));
      return {
        total: fees(today),
        by_method: { cash: paidBy('cash'), mpesa: paidBy('mpesa') },
        owed: books.codOwed(),
        delivery_fees: fees(today),
        cod_collected: cod(today),
        by_rider: books.riders
          .map(({ id, name }) => ({ id, name, own: today.filter(one => one.rider_id === id) }))
          .filter(({ own }) => own.length)
          .map(({ own, ...rider }) => ({
            ...rider,
            deliveries: own.length,
            fees: fees(own),
            cod: cod(own),
          })),
      };
    }),
    on(calls.courierPerformance, () => {
      const done = delivered();
      const failed = books.parcels.flatMap(one =>
        [...(one.failures ?? []), one.fail_reason && one.ended_at].filter(inPeriod),
      );
      return {
        on_time_pct: percent(done.filter(one => !isLate(one)).length, done.length),
        failed_pct: percent(failed.length, done.length + failed.length),
        total_delivered: done.length,
        total_failed: failed.length,
      };
    }),
    on(calls.courierProfit, () => {
      const revenue = fees(delivered());
      const rider_pay = delivered().length * RATE;
      const net_profit = revenue - rider_pay - EXPENSES;
      return {
        delivery_fees: revenue,
        revenue,
        rider_pay,
        expenses: EXPENSES,
        net_profit,
        margin_pct: percent(net_profit, revenue),
      };
    }),
    on(calls.courierBySender, () => ({
      senders: shares(books.senders, one => one.sender_id),
      total: fees(delivered()),
    })),
    on(calls.courierByZone, () => ({
      zones: shares(books.zones, one => one.zone_id),
      total: fees(delivered()),
    })),
  ];
}
