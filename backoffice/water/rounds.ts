/*
 * Answers the calls of a water delivery business from one shared set of records. The office side
 * sends a rider out with a round, adds ad hoc stops and settles cash and empties when he is back.
 * The rider's side shows him his round and lets him mark his own pending stops as delivered or
 * failed. The planning side reports failed stops and keeps the standing orders. Counts, cash and
 * pay are worked out from the records at each call, so what one side writes shows up on the
 * others.
 */
import { join } from '../../src/kit/format';
import * as calls from '../../src/verticals/water/rounds/calls';
import { byId, cents, day, during, nextId, on, refuse, sum, totalOf } from '../practice';
import type { Records, RoundStop } from './records';

/**
 * Gives 0 for a pending stop and 1 for any other, so that the subtraction in the sort for
 * calls.waterMyRound puts pending stops first. Stops of the same group keep their order, as the
 * sort is stable.
 */
const done = (stop: calls.Stop) => Number(stop.delivery_status !== 'pending');

/** What a rider earns for a stop. */
const [STANDARD, AD_HOC] = [30, 50];

/** From so many failures in 30 days on, a customer is pointed out. */
const OFTEN = 3;

/** The riders are sent out, and hand in what they bring back. */
export function sending(records: Records) {
  const { customerOf, productOf, nameOf } = records;
  const { roundOf, current, stopsOf, statusOf, cashOf, emptiesOf } = records;
  const count = (list: RoundStop[], status: string) =>
    list.filter(stop => stop.status === status).length;

  return [
    on(calls.waterRounds, () =>
      current().map(round => {
        const own = stopsOf(round);
        return {
          round_id: round.id,
          rider_name: round.rider_name,
          status: statusOf(round),
          stops_total: own.length,
          delivered_count: count(own, 'delivered'),
          failed_count: count(own, 'failed'),
          pending_count: count(own, 'pending'),
          total_litres: sum(own, stop => stop.sale?.litres),
          total_empties: emptiesOf(round),
          total_cash: cashOf(round),
          stops: own.map(stop => ({
            customer_name: nameOf(stop.customer_id),
            product: productOf(stop.product_id).name,
            qty_ordered: stop.quantity,
            delivery_status: stop.status,
            failure_reason: stop.reason,
            empties: stop.empties,
          })),
        };
      }),
    ),
    on(calls.waterIssue, ({ rider_id, items }) => {
      // A rider settles one round before he gets the next: a round of his without closed stops the
      // issue, whatever its date.
      const open = records.rounds.find(round => round.rider_id === rider_id && !round.closed);
      if (open) {
        const { rider_name, date: round_date } = open;
        refuse('guard_unreconciled', { rider_name, round_date });
      }
      // One item above 0 is enough. An empty list and a list of zeros are both refused before a
      // round is made.
      if (!items.some(item => item.quantity > 0)) refuse('Nothing to issue');
      const round = records.issue(rider_id, items);
      return { rider: round.rider_name, stops_from_standing_orders: stopsOf(round).length };
    }),

    on(
      calls.waterAdHoc,
      ({ customer_id, product_id, quantity, round_id, promised_time, ...caller }) => {
        const round = roundOf(round_id);
        // Written as a negated >= so that a missing quantity or NaN is refused too; quantity < 1
        // would let both through.
        if (!(quantity >= 1)) refuse('How many?');
        const product = productOf(product_id);
        // A name of blanks alone trims down to '', and is then refused unless a customer_id comes
        // with it.
        const name = caller.customer_name?.trim() ?? '';
        if (!customer_id && !name) refuse('Who is it for?');
        // A given customer_id wins, and the typed name and phone are ignored. The checks stand
        // above this step because a refused call must not leave a new customer behind.
        const customer = customer_id
          ? customerOf(customer_id)
          : records.newCustomer({ name, phone: caller.customer_phone });
        // The id comes from customer, since the caller's customer_id is empty for somebody new.
        const stop = { round_id, customer_id: customer.id, product_id, quantity, promised_time };
        records.addStop({ ...stop, is_adhoc: true });
        return {
          customer: customer.name,
          quantity,
          product: product.name,
          rider: round.rider_name,
          promised_time,
        };
      },
    ),

    on(
      calls.waterReconcile,
      ({ round_id, cash_remitted, empties_returned }) => {
        const round = roundOf(round_id);
        records.reconcile(round, cash_remitted, empties_returned);
        // What was due less what was handed in: 1200 due and 1000 remitted give 200, while 1300
        // remitted give -100.
        return {
          rider: round.rider_name,
          cash_shortfall: cents(cashOf(round) - cash_remitted),
          empties_shortfall: emptiesOf(round) - empties_returned,
        };
      },
      'cash_remitted',
      'empties_returned',
    ),
    on(calls.waterVariance, () => {
      const list = current().map(round => {
        // An open round counts as 0 remitted, so its whole expected cash is in shortfall and in
        // the totals below, though its status reads pending.
        const actual_remitted = round.closed?.cash ?? 0;
        const shortfall = cents(cashOf(round) - actual_remitted);
        // With 900 expected, 850 remitted leaves 50 and is short, 950 leaves -50 and is overpaid,
        // and 900 leaves 0 and is clear.
        const closed = shortfall ? (shortfall > 0 ? 'short' : 'overpaid') : 'clear';
        return {
          round_id: round.id,
          rider_name: round.rider_name,
          status: round.closed ? closed : 'pending',
          expected_cash: cashOf(round),
          actual_remitted,
          shortfall,
        };
      });
      return {
        rounds: list,
        total_expected: totalOf(list, one => one.expected_cash),
        total_remitted: totalOf(list, one => one.actual_remitted),
        total_shortfall: totalOf(list, one => one.shortfall),
      };
    }),
  ];
}

/** A rider's own way: what he brings, and what it earns. */
export function riding(records: Records) {
  const { stops, customerOf, productOf, roundOf, current, stopsOf, statusOf } = records;

  // Joins a stop with its customer and product for the rider's screen. payment_status stays
  // undefined until there is a sale; after that each method but account reads as paid.
  const riderStop = (stop: RoundStop): calls.Stop => {
    const { name, phone, address, landmark, notes } = customerOf(stop.customer_id);
    return {
      id: stop.id,
      customer_name: name,
      phone,
      address,
      landmark,
      notes: join(notes, stop.promised_time && `Promised: ${stop.promised_time}`),
      is_adhoc: stop.is_adhoc,
      product_name: productOf(stop.product_id).name,
      quantity_ordered: stop.quantity,
      // Before the visit: what should come back.
      empties_collected:
        stop.status === 'pending'
          ? records.heldBy(stop.customer_id, stop.product_id).length
          : stop.empties,
      delivery_status: stop.status,
      quantity_delivered: stop.sale?.quantity,
      payment_status: stop.sale && (stop.sale.method === 'account' ? 'account' : 'paid'),
      failure_reason: stop.reason,
      reschedule: stop.reschedule,
    };
  };

  /** For all that a rider has delivered today, on whichever round. */
  const payOf = (rider_id: number) => {
    const own = stops.filter(stop => roundOf(stop.round_id).rider_id === rider_id);
    // Picked by the time of sale and not by the date of the round, so a stop from an older round
    // counts on the day it is delivered.
    const delivered = during(own, stop => stop.sale?.sold_at, day());
    const adhoc_today = delivered.filter(stop => stop.is_adhoc).length;
    // Ad hoc stops are taken off here so that none is paid twice: 12 delivered with 2 ad hoc give
    // 10 * 30 + 2 * 50 = 400.
    const drops_today = delivered.length - adhoc_today;
    return {
      drops_today,
      rate_standard: STANDARD,
      adhoc_today,
      rate_adhoc: AD_HOC,
      total_pay: drops_today * STANDARD + adhoc_today * AD_HOC,
    };
  };

  // The gate for both delivering and failing: the stop must be on a round of this rider and still
  // pending, so it can't be settled twice. It returns the record itself, not a copy, and the
  // callers change it.
  const openStop = (id: number, rider_id: number) => {
    const stop = byId(stops, id, 'stop');
    if (roundOf(stop.round_id).rider_id !== rider_id)
      refuse("This stop is on another rider's round");
    if (stop.status !== 'pending') refuse(`This stop is ${stop.status} already`);
    return stop;
  };

  return [
    on(calls.waterMyRound, (_, who): calls.MyRound => {
      // If current() holds several rounds of this rider, the last in the list is shown.
      const round = current().findLast(one => one.rider_id === who.id);
      if (!round) return { round_id: 0, status: '', date: day(), stops: [] };
      return {
        round_id: round.id,
        status: statusOf(round),
        date: round.date,
        // Where to go next comes first.
        stops: stopsOf(round)
          .map(riderStop)
          .sort((a, b) => done(a) - done(b)),
        pay: payOf(who.id),
      };
    }),
    on(calls.waterDeliver, (entry, who) => {
      const stop = openStop(entry.stop_id, who.id);
      if (!(entry.quantity_delivered >= 1)) refuse('How many were delivered?');
      // A payment_status of account overrides payment_method; otherwise a missing method is taken
      // as cash.
      const method =
        entry.payment_status === 'account' ? 'account' : (entry.payment_method ?? 'cash');
      const { quantity_delivered: quantity, empties_collected: empties } = entry;
      records.deliver(stop, { quantity, empties, method });
      return {};
    }),
    on(
      calls.waterFail,
      ({ stop_id, failure_reason: reason, reschedule }, who) => {
        // openStop runs before Object.assign writes, so a refused stop stays as it was.
        Object.assign(openStop(stop_id, who.id), { status: 'failed', reason, reschedule });
        return {};
      },
      'failure_reason',
    ),
  ];
}

/** What goes out by itself, and where nobody opened. */
export function planning(records: Records) {
  const { customers, orders, stops, customerOf, productOf, nameOf, roundOf } = records;
  return [
    on(
      calls.waterFailed,
      ({ date_from, date_to }) => {
        // A stop is dated by its round. Without to, the range has no end given. Reversing puts the
        // stops added last in front.
        const failed = (from: string, to?: string) =>
          during(
            stops.filter(stop => stop.status === 'failed'),
            stop => roundOf(stop.round_id).date,
            from,
            to,
          ).toReversed();
        const deliveries = failed(date_from, date_to).map(stop => ({
          id: stop.id,
          customer_name: nameOf(stop.customer_id),
          rider_name: roundOf(stop.round_id).rider_name,
          date: roundOf(stop.round_id).date,
          failure_reason: stop.reason ?? '',
          rescheduled: Boolean(stop.reschedule),
        }));
        // Patterns ignore the dates asked for and look at the last 30 days: day(29) and today are
        // both in.
        const patterns = customers.flatMap(({ id, name: customer_name }) => {
          const reasons = failed(day(29)).flatMap(stop =>
            stop.customer_id === id ? [stop.reason ?? 'other'] : [],
          );
          const times = (reason: string) => reasons.filter(one => one === reason).length;
          // Sorts the reasons by how often each occurs and takes the first: [a, b, b] becomes [b,
          // b, a] and gives b. In a tie, the reason of the stop that comes first in failed() wins.
          const [most_common_reason = ''] = reasons.toSorted((a, b) => times(b) - times(a));
          return reasons.length < OFTEN
            ? []
            : [{ customer_name, most_common_reason, fail_count: reasons.length }];
        });
        return { deliveries, count: deliveries.length, patterns };
      },
      'date_from',
      'date_to',
    ),
    on(calls.waterOrders, () =>
      orders.map(order => ({
        ...order,
        customer_name: nameOf(order.customer_id),
        product_name: productOf(order.product_id).name,
      })),
    ),
    on(calls.waterOrderSave, ({ order_id, ...entry }) => {
      // Both results are dropped: the lookups are here for what they do with an unknown id, and so
      // come before any write.
      customerOf(entry.customer_id);
      productOf(entry.product_id);
      if (!(entry.quantity > 0)) refuse('How many?');
      // An order_id changes that order in place, and fields not sent keep their value. Without
      // one, a new order is added.
      if (order_id) Object.assign(byId(orders, order_id, 'standing order'), entry);
      else orders.push({ id: nextId(orders), ...entry });
      return {};
    }),
  ];
}
