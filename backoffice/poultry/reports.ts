/*
 * Answers the reports by reading the lists and the figures per flock, and changes nothing. Where a
 * period is asked for, startOf turns it into a first day, and since, eggsOf or fedTo take the
 * entries from there.
 */
import * as calls from '../../src/verticals/poultry/calls';
import { dayAt, on, startOf, totalOf } from '../practice';
import { type Records, since } from './records';

/** What the farm's reports say of a period. */
export function reports(records: Records) {
  const { feeds, flocks, log, expenses, costOf, eggsOf, fedTo } = records;
  const spent = (period: calls.ReportPeriod) => since(startOf(period), expenses);
  // The reports per flock go through the whole list, so closed flocks keep their line. The cost in
  // poultryFlockPl takes no period and covers all that was logged for the flock.
  return [
    on(calls.poultryFeedPrices, () => ({ feeds })),
    on(calls.poultryVaccines, ({ period }) => ({
      bought: spent(period)
        .filter(({ category }) => category === 'vaccine')
        .map(({ at }) => dayAt(at)),
    })),
    on(calls.poultryFlockPl, () => ({
      flocks: flocks.map(flock => ({ flock: flock.name, cost: costOf(flock) })),
    })),
    on(calls.poultryProduction, ({ period }) => ({
      flocks: flocks.map(flock => ({ flock: flock.name, ...eggsOf(flock, startOf(period)) })),
    })),
    on(calls.poultryExpenses, ({ period }) => ({
      total: totalOf(spent(period)),
      expenses: spent(period),
    })),
    on(calls.poultryDeaths, ({ period }) => ({
      deaths: since(startOf(period), log).filter(({ type }) => type === 'mortality'),
    })),
    on(calls.poultryFeedUse, ({ period }) => ({
      flocks: flocks.map(flock => ({ flock: flock.name, kg: fedTo(flock, startOf(period)) })),
    })),
  ];
}
