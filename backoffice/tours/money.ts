/*
 * Answers the calls about money: taking payments and expenses, and reporting what was collected,
 * held, owed and earned. Two of the answers write, by pushing to the shared payments and expenses
 * tables. The reports keep no totals of their own but work them out from those tables on each
 * call, so a new entry shows at once. Amounts are in shillings, since the helpers from the records
 * convert dollar quotes before anything is added up.
 */
import { may } from '../../src/api/rights';
import { daysBetween, money as shillings, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/tours/calls';
import { cents, dayAt, during, nextId, now, on, refuse, totalOf } from '../practice';
import { byDeparture, hasLeft, isOver, type Records, type Trip } from './records';

/**
 * Adds up amounts per key. Each step goes through cents, so that fractions do not pile up in the
 * running sum. An empty list gives an empty object, without any zero entries.
 */
const sumBy = <T>(list: T[], key: (item: T) => string, amount: (item: T) => number) => {
  const sums: Record<string, number> = {};
  for (const item of list) sums[key(item)] = cents((sums[key(item)] ?? 0) + amount(item));
  return sums;
};

/** What is paid, held, owed and spent, and what the trips leave over. */
export function money(records: Records) {
  const { trips, vehicles, services, payments, expenses, tripOf, clientOf } = records;
  const { priceOf, costsOf, paidOf, balanceOf, depositOf, marginOf, signed, spentOn } = records;

  const accounts = (list: Trip[]) =>
    records.rowsOf(list).map(trip => ({
      ...trip,
      trip_id: trip.id,
      trip: trip.name,
      deposit: depositOf(trip),
    }));
  const held = () => accounts(trips.filter(trip => depositOf(trip) > 0));
  // Days since the oldest deposit of a trip. The 0 covers a trip with no payment of that type,
  // where Math.max would otherwise give minus infinity.
  const ageOf = (id: number) =>
    Math.max(
      ...payments
        .filter(one => one.trip_id === id && one.payment_type === 'deposit')
        .map(one => daysBetween(dayAt(one.at), today())),
      0,
    );

  /** Trips earn once they have left. What was spent on a cancelled one is a loss. */
  const earning = () =>
    trips.filter(trip => hasLeft(trip) || (trip.status === 'cancelled' && costsOf(trip) > 0));

  return [
    on(calls.toursPayment, (entry, who) => {
      const trip = tripOf(entry.trip_id);
      const isRefund = entry.payment_type === 'refund';
      // Written as a negated test so that a missing amount or NaN is refused as well as zero and
      // less.
      if (!(entry.amount > 0)) refuse('Amount required');
      if (isRefund && entry.amount > paidOf(trip))
        refuse(`Only ${shillings(paidOf(trip))} was paid for this trip`);
      if (isRefund && !may('day', who)) refuse('A supervisor gives money back');
      // A cancelled trip takes no more money, but can still be refunded.
      if (!isRefund && trip.status === 'cancelled') refuse('This trip was cancelled');
      // After the trip nobody pays it again: what goes back was too much, or comes off the price.
      if (isRefund && isOver(trip))
        records.lowerPrice(trip, Math.max(0, entry.amount + Math.min(0, balanceOf(trip))));
      // Added only after the price was lowered, because balanceOf reads this table. Say a finished
      // trip cost 100000 and 110000 was paid: a refund of 15000 first uses up the 10000 paid too
      // much, then lowers the price by 5000, and the balance ends at 0.
      const record = { ...entry, id: nextId(payments), at: now(), by: who.id };
      payments.push(record);
      // Whoever pays, comes.
      if (trip.status === 'inquiry') trip.status = 'confirmed';
      // Worked out after the status has changed, as an inquiry has a balance of 0. A first payment
      // of 50000 on a quote of 140000 thus returns 90000.
      return { trip_balance: balanceOf(trip) };
    }),
    on(calls.toursExpense, (entry, who) => {
      const trip = tripOf(entry.trip_id);
      // The status of the trip does not matter here: costs on a cancelled one are taken too, and
      // earning then counts them as a loss.
      if (!(entry.amount > 0)) refuse('Amount required');
      const record = { ...entry, id: nextId(expenses), at: now(), by: who.id };
      expenses.push(record);
      return { trip_total_costs: costsOf(trip), trip_margin: records.marginShare(trip) };
    }),
    on(calls.toursMoney, () => {
      const now = during(payments, one => one.at, today());
      // Refunds count as negative through signed, so a day, a method or a person can end below
      // zero.
      return {
        collected: totalOf(now, signed),
        by_method: sumBy(now, one => one.method, signed),
        by_person: sumBy(now, one => records.personName(one.by), signed),
      };
    }),
    on(calls.toursDeposits, () => ({ total: totalOf(trips, depositOf), deposits: held() })),
    on(calls.toursOwed, () => {
      // Trips that were overpaid are left out, so they do not reduce the total that others owe.
      const owed = accounts(trips.filter(trip => balanceOf(trip) > 0));
      return { total: totalOf(owed, ({ balance }) => balance), owed };
    }),
    on(calls.toursPayments, () => ({ payments: records.paid() })),
    on(calls.toursDepositAging, () => {
      const deposits = held().map(one => ({ ...one, age_days: ageOf(one.id) }));
      // The upper limits belong to their group: 7 days is still 0_7, 8 is 8_30, and 61 is the
      // first in 60+.
      const age = (days: number) =>
        days <= 7 ? '0_7' : days <= 30 ? '8_30' : days <= 60 ? '31_60' : '60+';
      // The zeros come before the spread, so that each group is present even when no deposit falls
      // into it.
      return {
        total: totalOf(deposits, one => one.deposit),
        by_age: {
          '0_7': 0,
          '8_30': 0,
          '31_60': 0,
          '60+': 0,
          ...sumBy(
            deposits,
            one => age(one.age_days),
            one => one.deposit,
          ),
        },
        deposits,
      };
    }),
    on(calls.toursCosting, ({ id }) => {
      const trip = tripOf(id);
      return {
        trip: trip.name,
        quoted: records.quoteOf(trip),
        total_costs: costsOf(trip),
        margin: marginOf(trip),
        margin_pct: records.marginShare(trip),
        costs_by_type: Object.entries(
          sumBy(
            spentOn([trip]),
            one => one.cost_type,
            one => one.amount,
          ),
        ).map(([type, amount]) => ({ type, amount })),
      };
    }),
    on(calls.toursTripProfit, () => {
      const list = byDeparture(earning()).reverse();
      // A cancelled trip in this list has a price of 0, so it brings no revenue and its costs
      // lower the margin.
      return {
        totals: {
          revenue: totalOf(list, priceOf),
          costs: totalOf(list, costsOf),
          margin: totalOf(list, marginOf),
        },
        trips: list.map(trip => ({
          ...trip,
          client: clientOf(trip),
          service: services.find(one => one.id === trip.service_id)?.name ?? 'Tailor-made',
          margin_pct: records.marginShare(trip),
          margin: marginOf(trip),
        })),
      };
    }),
    on(calls.toursMonthlyProfit, () => {
      // Compares year and month as text, so the same month of another year does not match.
      const isOfMonth = (date: string) => date.slice(0, 7) === today().slice(0, 7);
      // A trip counts in full in the month it departs, even if it returns in the next.
      const list = earning().filter(trip => isOfMonth(trip.departure));
      const maintenance = totalOf(
        vehicles.flatMap(one => one.maintenance).filter(({ date }) => isOfMonth(date)),
        ({ cost }) => cost,
      );
      // Maintenance belongs to no trip, so it is missing from gross and from the costs by type,
      // and comes off in net.
      const gross = totalOf(list, marginOf);
      return {
        revenue: totalOf(list, priceOf),
        total_costs: totalOf(list, costsOf),
        gross,
        net: cents(gross - maintenance),
        trip_count: list.length,
        costs_by_type: sumBy(
          spentOn(list),
          one => one.cost_type,
          one => one.amount,
        ),
      };
    }),
  ];
}
