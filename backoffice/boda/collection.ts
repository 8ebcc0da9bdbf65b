/*
 * Takes in the riders' daily payments and shows the day to those who collect and to the owner. A
 * payment is stored through remit, and a correction is added to it rather than written over its
 * amount, so sums go through amountOf. The day's answer and the owner's share one set of totals
 * and therefore agree. The alerts are built from the same records each time the owner looks.
 */
import { daysBetween, today } from '../../src/kit/format';
import {
  bodaCorrect,
  bodaDay,
  bodaOwner,
  bodaPayers,
  bodaRemit,
  bodaRemittances,
} from '../../src/verticals/boda/collection/calls';
import { byId, cents, day, during, on, refuse, startOf, sum, totalOf } from '../practice';
import type { Records } from './records';

/** So many days back a remittance can be put right. */
const CORRECTABLE = 14;

export function collection(records: Records) {
  const { riders, bikes, remittances, riderOf, bikeWith, bikeOn, amountOf, standing } = records;

  // Goes by the bike he has now. The list of remittances looks up the bike of the payment's own
  // day instead, so an older payment keeps its plate when the rider changes bikes.
  const plateOf = (rider_id: number) => bikeWith(rider_id)?.plate ?? '';

  // It may use collectedFrom, which is declared below, because it does not run before an answer is
  // asked for.
  const totals = () => {
    const list = records.dayRiders();
    // The shortfall is added up rider by rider, not taken as target less collected.
    return {
      list,
      total_target: sum(list, one => one.target),
      total_collected: collectedFrom(today()),
      total_shortfall: sum(list, one => one.shortfall),
    };
  };
  const collectedFrom = (from: string) => totalOf(during(remittances, from), amountOf);

  // Among the payers, a rider who has left stays on the list as long as he owes something. The
  // remittances are filtered into a new array before sorting, so the stored order stays.
  return [
    on(bodaDay, () => {
      const { list, ...sums } = totals();
      return {
        ...sums,
        rider_count: list.length,
        remittance_count: remittances.filter(({ date }) => date === today()).length,
        riders: list,
      };
    }),
    on(bodaPayers, () => ({
      riders: riders
        .map(rider => ({ rider, ...standing(rider) }))
        .filter(({ rider, owed }) => rider.status === 'active' || owed)
        .map(({ rider: { id, name }, target, paid_today }) => ({
          id,
          name,
          bike_plate: plateOf(id),
          target,
          collected: paid_today,
        })),
    })),
    on(
      bodaRemit,
      ({ rider_id, amount, method, notes }) => {
        records.remit({ rider_id, amount, method, notes });
        // Read after the payment is stored, so that today's total and shortfall include it.
        const { paid_today: today_total, short_today: shortfall } = standing(riderOf(rider_id));
        return { today_total, shortfall, is_short: shortfall > 0 };
      },
      'rider_id',
      'amount',
      'method',
    ),
    on(bodaRemittances, () => ({
      remittances: remittances
        .filter(({ date }) => date > day(CORRECTABLE))
        .sort((a, b) => b.at.localeCompare(a.at))
        .map(one => ({
          id: one.id,
          rider_name: riderOf(one.rider_id).name,
          bike_plate: bikes.find(({ id }) => id === bikeOn(one.rider_id, one.date))?.plate,
          amount: amountOf(one),
          method: one.method as 'cash',
          recorded_at: one.at,
          corrected: one.corrections.length > 0,
        })),
    })),
    on(
      bodaCorrect,
      ({ remittance_id, new_amount, reason }) => {
        const remittance = byId(remittances, remittance_id, 'remittance');
        // Has to be read before the correction is added, or the difference would be lost.
        const original_amount = amountOf(remittance);
        // Zero is allowed, for a payment that never came in; a negative or unreadable number is
        // not.
        if (!(new_amount >= 0)) refuse('How much was it?');
        remittance.corrections.push({ new_amount, reason, date: today() });
        // From 500 down to 450 the difference is -50.
        return {
          rider_name: riderOf(remittance.rider_id).name,
          original_amount,
          new_amount,
          difference: cents(new_amount - original_amount),
        };
      },
      'new_amount',
      'reason',
    ),
    on(bodaOwner, () => {
      const { list, total_target, total_collected, total_shortfall } = totals();
      const behind = records.behind();
      // Three papers for each bike, in days left. One without a date gets 99, beyond the 30 days
      // that count as expiring, so it shows up in neither number. A paper that ends today has 0
      // left and is expiring, not expired.
      const left = bikes
        .flatMap(bike => [bike.insurance_expiry, bike.inspection_expiry, bike.licence_expiry])
        .map(expiry => (expiry ? daysBetween(today(), expiry) : 99));
      // The worst debt is the first entry, so this relies on behind giving the largest first.
      // Riders with no target today are not named as missing.
      return {
        collected: total_collected,
        target: total_target,
        shortfall: total_shortfall,
        collected_this_month: collectedFrom(startOf('month')),
        rider_count: list.length,
        bikes_earning: bikes.filter(({ status }) => status === 'earning').length,
        bikes_idle: bikes.filter(({ status }) => status === 'idle').length,
        not_in: list
          .filter(({ collected, target }) => !collected && target)
          .map(({ id, name, bike_plate }) => ({ id, name, bike_plate })),
        total_arrears: sum(behind, one => one.owed),
        worst_arrears: behind[0] && { name: behind[0].rider.name, owed: behind[0].owed },
        documents_expired: left.filter(days => days < 0).length,
        documents_expiring: left.filter(days => days >= 0 && days < 30).length,
        documents: bikes,
        alerts: alertsOf(records),
      };
    }),
  ];
}

/** What the owner has to look at, the worst first. */
function alertsOf({ riders, bikes, bikeWith, behind }: Records) {
  // Takes the severity first and gives back a function for map, so each group below is marked in
  // its last step.
  const alert = (severity: 'critical' | 'high' | 'medium' | 'low') => (message: string) => ({
    severity,
    message,
  });
  // The order of the groups is the order of severity; nothing sorts them afterwards. A rider whose
  // guarantor had notice but has no phone on file appears in two groups.
  return [
    ...bikes
      .filter(({ status }) => status === 'stolen')
      .map(({ plate }) => `${plate} is stolen`)
      .map(alert('critical')),
    ...behind()
      .filter(({ stage }) => stage === 'guarantor')
      .map(({ rider }) => `${rider.name} still owes after the notice to his guarantor`)
      .map(alert('high')),
    ...behind()
      .filter(({ rider }) => !rider.guarantor_name || !rider.guarantor_phone)
      .map(({ rider }) => `${rider.name} is behind and has no guarantor on file`)
      .map(alert('medium')),
    ...riders
      .filter(({ id, status }) => status === 'active' && !bikeWith(id))
      .map(({ name }) => `${name} has no bike`)
      .map(alert('low')),
  ];
}
