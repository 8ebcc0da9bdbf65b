import { daysBetween } from '../../src/kit/format';
import { at, cents, day, now, percent, sum, totalOf } from '../practice';
import { type Books, type Flock, isOpen, isSince, newest } from './records';

/** What the birds cost, and what they are worth. */
export function economics(records: Books) {
  const { flocks, expenses, rules, typeOf, deadIn, aliveIn, eggsOf, fedTo } = records;

  const ageOf = ({ placed, closed = day() }: Flock) => daysBetween(placed, closed);
  const deadShare = (flock: Flock) => percent(deadIn(flock), flock.initial_count);
  /** A vaccine is paid by the birds that got it: those of one flock, or all that were there. */
  const vaccineOf = (flock: Flock, first?: string) => {
    const spent = expenses.filter(one => one.category === 'vaccine').filter(isSince(first));
    const shares = spent.map(({ at, amount, flock_id }) => {
      if (flock_id) return flock_id === flock.id ? amount : 0;
      const all = sum(flocks, one => records.thereAt(one, at));
      return all ? (amount * records.thereAt(flock, at)) / all : 0;
    });
    return totalOf(shares, one => one);
  };
  const costOf = (flock: Flock, first?: string) => {
    const [feed, vaccine] = [fedTo(flock, first).cost, vaccineOf(flock, first)];
    return { feed, vaccine, total: cents(feed + vaccine) };
  };
  const marginOf = (income: number, cost: number) =>
    income ? percent(income - cost, income) : undefined;
  const eggPrice = () => records.priceOf('eggs') / rules.default_tray_size;

  /** The cost of an egg that can be sold, and no figure where there is none. */
  const eggCost = (flock: Flock, first?: string) => {
    const { total: total_eggs, good } = eggsOf(flock, first);
    const cost = costOf(flock, first).total;
    const income = cents(good * eggPrice());
    const each = good ? cost / good : undefined;
    return {
      flock_id: flock.id,
      flock: flock.name,
      current_count: aliveIn(flock),
      total_eggs,
      cost_per_egg: each,
      cost_per_tray: each && each * rules.default_tray_size,
      margin_pct: each && marginOf(income, cost),
      selling_price: records.priceOf('eggs'),
      below_cost: total_eggs > 0 && cost > income,
      income,
      cost,
    };
  };
  /** How many eggs a hundred hens laid a day in the last week, or in that before they left. */
  const henDay = (flock: Flock) => {
    const last = flock.closed ? daysBetween(flock.closed, day()) : 0;
    const days = Array.from({ length: Math.min(7, ageOf(flock)) }, (_, i) => last + i);
    // Who was sold or died since has laid, too.
    const hens = sum(days, ago => records.thereAt(flock, at(ago, '00:00')));
    return percent(eggsOf(flock, day(days.at(-1))).total, hens);
  };
  /** What a bird weighed at the last weighing before a moment. */
  const kilosAt = (flock: Flock, moment = now()) => {
    const last = newest(records.of('weight', flock)).find(({ at }) => at <= moment);
    return last ? last.grams / last.birds / 1000 : 0;
  };
  /** How much feed made a kilo of bird, also of those that were sold. */
  const feedRatio = (flock: Flock) => {
    const sold = sum(records.soldFrom(flock), ({ at, birds = 0 }) => birds * kilosAt(flock, at));
    const grown = aliveIn(flock) * kilosAt(flock) + sold;
    return grown ? Math.round((fedTo(flock).kg / grown) * 100) / 100 : undefined;
  };

  /** The layers that are there, and those that laid in the period. */
  const layers = (first?: string) =>
    flocks
      .filter(flock => typeOf(flock).category === 'layer')
      .filter(flock => isOpen(flock) || (first && eggsOf(flock, first).total));

  return { ageOf, deadShare, costOf, marginOf, eggCost, henDay, feedRatio, layers };
}
