/*
 * Answers the calls about money: the cash riders collect on delivery and hand in, and what the
 * business earns in fees. Nothing here keeps a balance. What a rider holds is the COD of his
 * delivered parcels less his payments, so adding a payment is the only change this code makes and
 * each figure follows from it. The earnings half only reads, and counts a fee once its parcel is
 * delivered.
 */
import * as calls from '../../src/verticals/courier/calls';
import { now, on, openOf, percent, refuse, totalOf } from '../practice';
import { isLate, isToday, type Records, type Sent } from './records';

/** What a rider earns for each parcel that he delivers. */
const RATE = 50;
/** Rent, fuel and airtime. */
const EXPENSES = 8000 + 4350 + 600;

/**
 * Adds up what the parcels are to bring in, whatever their state. Callers filter by state first to
 * get cash that was really collected.
 */
const cod = (list: Sent[]) => totalOf(list, one => one.cod_amount);
const fees = (list: Sent[]) => totalOf(list, one => one.delivery_fee);

/** The cash that riders collect for senders. */
export function cash({ riders, ofToday, delivered, payments, cashOf, debtors, look }: Records) {
  /** A rider's day, with what he still held in the morning. */
  const reconOf = ({ id, name }: { id: number; name: string }) => {
    // Today's list also has open parcels from earlier days, so cash still to be collected on them
    // is counted as dispatched.
    const mine = ofToday().filter(({ rider }) => rider?.id === id);
    const handed_over = totalOf(payments.filter(one => one.rider_id === id && isToday(one.at)));
    // cashOf has already taken off today's payments, so they are added back to get what he had to
    // hand in. With 5000 collected and 1800 brought today, cashOf gives 3200, expected is 5000 and
    // the variance 3200.
    const expected = cashOf(id) + handed_over;
    const returned_cod = cod(mine.filter(({ state }) => state === 'failed'));
    return {
      id,
      name,
      dispatched_cod: expected + cod(mine.filter(({ state }) => state !== 'delivered')),
      returned_cod,
      expected,
      handed_over,
      variance: cashOf(id),
    };
  };

  // The one way cash comes in here, for a handover as for a settlement. cashOf adds up the
  // payments at each call, so nothing else needs updating.
  const bring = ({ rider_id, amount }: { rider_id: number; amount: number }) =>
    payments.push({ rider_id, amount, at: now() });

  return [
    on(calls.courierMyCod, (_, { id }) => {
      // All his delivered parcels, not just today's, because they are set against all the payments
      // he ever made; both sides must span the same time.
      const own = delivered()
        .filter(({ rider }) => rider?.id === id)
        .map(parcel => ({ parcel, amount: parcel.cod_amount }));
      const open = openOf(own, totalOf(payments.filter(({ rider_id }) => rider_id === id)));
      // A rider who brought too much has a negative balance, shown to him as 0. In the list,
      // cod_amount is replaced by the part still open, so a parcel that is partly paid shows just
      // the rest.
      return {
        total_outstanding: Math.max(0, cashOf(id)),
        parcels_with_cod: open
          .filter(one => one.open)
          .map(one => ({ ...look(one.parcel), cod_amount: one.open })),
      };
    }),
    on(calls.courierExpected, ({ rider_id }) => ({ expected: Math.max(0, cashOf(rider_id)) })),
    on(calls.courierHandover, handover => {
      // Must come before cashOf, so that the variance is what remains afterwards: 3200 held and
      // 3000 brought leaves 200, while 3500 brought gives -300.
      bring(handover);
      return { variance: cashOf(handover.rider_id) };
    }),
    on(calls.courierOwed, () => ({ riders: debtors(), total: totalOf(debtors()) })),
    on(calls.courierSettle, debt => {
      // Stops a settlement sent twice: after 3200 is paid the balance is 0, and the second 3200 is
      // refused. A smaller sum than he holds is accepted.
      if (cashOf(debt.rider_id) < debt.amount) refuse('This is settled already');
      bring(debt);
      return {};
    }),
    on(calls.courierCodRecon, () => {
      // Goes through everybody who ever rode, so cash held by someone who has left still shows.
      // Riders with nothing sent out and nothing handed in are dropped.
      const list = riders.map(reconOf).filter(one => one.dispatched_cod || one.handed_over);
      return {
        riders: list,
        total_dispatched: totalOf(list, one => one.dispatched_cod),
        total_returned: totalOf(list, one => one.returned_cod),
        total_expected: totalOf(list, one => one.expected),
        total_handed: totalOf(list, one => one.handed_over),
        variance: totalOf(list, one => one.variance),
      };
    }),
  ];
}

/** What the business earns, and its riders with it. */
export function earnings({ parcels, riders, senders, zones, delivered, debtors }: Records) {
  /** What each of them brought in, the most first. */
  const shares = (list: { id: number; name: string }[], of: (one: Sent) => number) =>
    list
      .map(({ id, name }) => {
        // of picks the id to group by, which lets the same code serve senders and zones.
        const own = delivered().filter(one => of(one) === id);
        const revenue = fees(own);
        // The share is of all delivered fees, not of the number of parcels: 500 out of 2000 is 25
        // per cent.
        const share_pct = percent(revenue, fees(delivered()));
        return { id, name, parcels: own.length, share_pct, revenue };
      })
      .filter(one => one.parcels)
      .sort((a, b) => b.revenue - a.revenue);

  return [
    on(calls.courierMyEarnings, (_, who) => {
      // Pay is a flat rate for each delivered parcel, so 12 deliveries give 600; failed trips earn
      // nothing.
      const deliveries_count = delivered().filter(({ rider }) => rider?.id === who.id).length;
      return { total: deliveries_count * RATE, deliveries_count, rate: RATE };
    }),
    on(calls.courierMoney, () => {
      // The day of delivery counts, not the day of intake: a parcel taken in yesterday and
      // delivered today is today's money.
      const today = delivered().filter(one => isToday(one.ended_at));
      return {
        total: fees(today),
        // Parcels are paid for in cash.
        by_method: { cash: fees(today) },
        owed: totalOf(debtors()),
        delivery_fees: fees(today),
        cod_collected: cod(today),
        by_rider: riders
          .map(({ id, name }) => ({ id, name, own: today.filter(one => one.rider?.id === id) }))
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
      // Counted by reason and not by state, since a parcel that did not arrive may be failed or
      // returned. Open parcels are in neither percentage.
      const failed = parcels.filter(({ fail_reason }) => fail_reason).length;
      return {
        on_time_pct: percent(done.filter(one => !isLate(one)).length, done.length),
        failed_pct: percent(failed, done.length + failed),
        total_delivered: done.length,
        total_failed: failed,
      };
    }),
    on(calls.courierProfit, () => {
      const revenue = fees(delivered());
      const rider_pay = delivered().length * RATE;
      // EXPENSES is a fixed 12,950 however many parcels there are. With 100 delivered for 20,000
      // in fees, riders get 5000 and 2050 is left, about 10 per cent; with few parcels the result
      // is below zero.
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
      senders: shares(senders, one => one.sender_id),
      total: fees(delivered()),
    })),
    on(calls.courierByZone, () => ({
      zones: shares(zones, one => one.zone_id),
      total: fees(delivered()),
    })),
  ];
}
