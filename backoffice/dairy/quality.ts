/*
 * Answers the calls about milk quality: recording tests, turning milk away, correcting
 * collections, and reporting trends and losses. The three parts work on the same records object,
 * so a test or an approved correction changes the very collection that a later payout prices.
 * These handlers reprice or correct milk until it carries a payout_id; after that its figures stay
 * as they were paid. A correction takes two calls: a request that stores the old and the new
 * value, and an approval that applies the new one. The reports read the tables and change nothing.
 */
import { addDays, humanize, money, today } from '../../src/kit/format';
import type { Band } from '../../src/verticals/dairy/milk/calls';
import {
  bandOf,
  dairyCorrectable,
  dairyCorrectionApprove,
  dairyCorrectionRequest,
  dairyCorrections,
  dairyQualityRecord,
  dairyQualityTrend,
  dairyReject,
  dairySpoilage,
} from '../../src/verticals/dairy/quality/calls';
import { byId, cents, day, nextId, now, on, refuse, sum } from '../practice';
import { inSpan, type QualityTest, type Records, worthOf } from './records';

export const quality = (records: Records) =>
  [testing, corrections, losses].flatMap(part => part(records));

/** Testing milk, and turning it away. */
function testing(records: Records) {
  const { collections, rejections, tests } = records;
  return [
    on(
      dairyQualityRecord,
      ({ collection_id, ...readings }) => {
        const milk = byId(collections, collection_id, 'collection');
        const { farmer_id, litres } = milk;
        const band = bandOf(readings.butterfat, readings.snf);
        tests.push({
          id: nextId(tests),
          collection_id,
          farmer_id,
          date: today(),
          ...readings,
          band,
        });
        // Paid milk keeps the band and price it was paid at, though the test is still stored.
        // Unpaid milk is repriced at once: at rates of 52 and 48, 20 litres moved from band a to b
        // fall from 1,040 to 960.
        if (!milk.payout_id)
          Object.assign(milk, { quality_band: band, price_per_litre: records.rateOf(band) });
        const { butterfat } = readings;
        return { farmer: records.farmer(farmer_id).name, litres, band, butterfat };
      },
      'collection_id',
      'butterfat',
      'snf',
    ),

    on(
      dairyReject,
      (entry, who) => {
        const { farmer_id, litres_rejected, litres_accepted, shift, quality_band, reason } = entry;
        const { name } = records.farmer(farmer_id);
        // Written as a negation so that a missing or NaN figure is refused too; `litres_rejected
        // <= 0` would let those through.
        if (!(litres_rejected > 0)) refuse('How many litres were turned away?');
        const id = nextId(rejections);
        const what = { litres_rejected, reason, recorded_at: now() };
        rejections.push({ id, farmer_id, date: day(), shift, ...what });
        records.log('rejection', id, `${name}, ${litres_rejected}L: ${reason}`, who.name);
        // When milk is turned away in part, the good litres go in as an ordinary collection. The
        // rejected ones stay out of collections, so they are neither paid for nor counted as
        // spoilage.
        if (litres_accepted > 0)
          records.collect({ farmer_id, litres: litres_accepted, shift, quality_band }, who);
        return { id };
      },
      'farmer_id',
      'test_type',
      'reason',
      'shift',
    ),
  ];
}

/** Putting right what was written down wrongly. */
function corrections(records: Records) {
  const { collections, corrections } = records;
  const collection = (id: number) => byId(collections, id, 'collection');
  // Guards both the request and the approval, because a payout can be released between the two.
  const unpaid = (id: number) => {
    const milk = collection(id);
    return milk.payout_id ? refuse('This milk is paid out already') : milk;
  };
  return [
    on(dairyCorrections, () =>
      corrections
        .map(one => {
          const { farmer_id, date, shift } = collection(one.collection_id);
          // Spreading false adds nothing, so the two numeric litre fields appear on litre
          // corrections alone.
          return {
            ...one,
            ...(one.field_changed === 'litres' && {
              original_litres: Number(one.old_value),
              corrected_litres: Number(one.new_value),
            }),
            farmer_name: records.farmer(farmer_id).name,
            collection_date: date,
            collection_shift: shift,
          };
        })
        .reverse(),
    ),
    on(dairyCorrectable, () => ({
      collections: collections
        .filter(milk => !milk.payout_id)
        .map(milk => {
          const { name: farmer, farmer_number } = records.farmer(milk.farmer_id);
          return { ...milk, farmer, farmer_number };
        })
        .reverse(),
    })),
    on(
      dairyCorrectionRequest,
      ({ collection_id, field_changed = 'litres', corrected_litres, reason, ...asked }, who) => {
        const milk = unpaid(collection_id);
        const old_value = String(milk[field_changed]);
        // An explicit new_value wins, then corrected_litres, where 0 counts as a figure. With
        // neither, the request repeats the old value.
        const new_value = asked.new_value ?? String(corrected_litres ?? old_value);
        // One open request per collection: a second would hold an old_value that approving the
        // first can make stale.
        const waits = corrections.some(
          one => one.collection_id === milk.id && one.status === 'pending',
        );
        if (waits) refuse('A correction of this collection is waiting already');
        const id = nextId(corrections);
        const change = { field_changed, old_value, new_value, reason, requested_by: who.name };
        corrections.push({ id, collection_id, ...change, status: 'pending' });
        return { id };
      },
      'reason',
    ),
    on(
      dairyCorrectionApprove,
      ({ correction_id, action }, who) => {
        const correction = byId(corrections, correction_id, 'correction');
        if (correction.status !== 'pending')
          refuse(`This correction is ${correction.status} already`);
        // Rejecting comes before the payout check, so a request left open on paid milk can still
        // be closed.
        if (action === 'reject') {
          correction.status = 'rejected';
          return {};
        }
        const milk = unpaid(correction.collection_id);
        // The worth has to be taken before the change, because the same object is altered below.
        const before = worthOf(milk);
        const { field_changed, new_value, old_value } = correction;
        // Litres must become a number again, or sums over the collections would join texts.
        if (field_changed === 'litres') milk.litres = Number(new_value);
        else Object.assign(milk, { [field_changed]: new_value });
        // A new band brings a new price, at the rates of today and not those of the day the milk
        // came in.
        if (field_changed === 'quality_band')
          milk.price_per_litre = records.rateOf(milk.quality_band);
        correction.status = 'approved';
        // Negative when the farmer loses: 20 litres corrected to 18 at 52 give 936 - 1,040 = -104.
        const payout_adjustment = cents(worthOf(milk) - before);
        const change = `${humanize(field_changed)} ${old_value} to ${new_value}`;
        records.log(
          'correction',
          correction.id,
          `${change}, ${money(payout_adjustment)}`,
          who.name,
        );
        return { payout_adjustment };
      },
      'action',
    ),
  ];
}

/**
 * Rounds to two decimals. An empty list gives 0, where dividing would give NaN.
 */
const average = (list: QualityTest[], of: (test: QualityTest) => number) =>
  list.length ? Number((sum(list, of) / list.length).toFixed(2)) : 0;

/** How good the milk was, and how much was lost. */
function losses(records: Records) {
  const { collections, rejections, tests } = records;
  return [
    on(
      dairyQualityTrend,
      ({ days, farmer_id }) => {
        // Today is one of the days, so 7 days start 6 days back.
        const span = { date_from: addDays(today(), 1 - days) };
        const own = inSpan(tests, span).filter(one => !farmer_id || one.farmer_id === farmer_id);
        const inBand = (band: Band) => own.filter(one => one.band === band).length;
        return {
          avg_butterfat: average(own, one => one.butterfat),
          avg_snf: average(own, one => one.snf),
          count: own.length,
          band_distribution: { a: inBand('a'), b: inBand('b'), c: inBand('c') },
          tests: own.map(one => ({ ...one, farmer: records.farmer(one.farmer_id).name })).reverse(),
        };
      },
      'days',
    ),

    on(dairySpoilage, () => {
      const span = { date_from: addDays(today(), -29), date_to: today() };
      const bought = inSpan(collections, span);
      const refused = inSpan(rejections, span);
      const { collected, delivered, lost, pct } = records.balance(span);
      const days = Array.from({ length: 30 }, (_, ago) => addDays(today(), -ago));
      // The cost puts the lost litres at the average price paid in the span: 4 lost of 100
      // collected, worth 5,000 in all, cost 200. With nothing collected it is 0, which avoids a
      // division by zero. If more was delivered than collected, the loss and its cost are
      // negative.
      return {
        period_from: span.date_from,
        period_to: span.date_to,
        spoilage_pct: pct,
        total_spoilage: lost,
        spoilage_cost: collected ? cents((lost * sum(bought, worthOf)) / collected) : 0,
        total_collected: collected,
        total_delivered: delivered,
        total_rejected: sum(refused, one => one.litres_rejected),
        rejection_breakdown: [...new Set(refused.map(one => one.reason))].map(reason => {
          const own = refused.filter(one => one.reason === reason);
          return { reason, count: own.length, litres: sum(own, one => one.litres_rejected) };
        }),
        daily: days.map(date => ({ date, ...records.balance({ date_from: date, date_to: date }) })),
      };
    }),
  ];
}
