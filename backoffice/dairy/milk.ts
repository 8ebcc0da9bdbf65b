/*
 * Answers the calls about farmers, milk taken in and the day's figures from the records in memory.
 * The scale's handlers write farmers and collections, and the dashboard reads the same lists, so a
 * new entry shows at the next call. Nothing is stored as a total: sums are made afresh from the
 * lists each time. What a person sees depends on his rights, both in the day's list and in the
 * alerts.
 */
import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { money, plural, sum, today, wholeMoney } from '../../src/kit/format';
import {
  type Alert,
  type Band,
  dairyCollect,
  dairyDashboard,
  dairyFarmerSave,
  dairyFarmers,
  dairyRates,
  dairyToday,
} from '../../src/verticals/dairy/milk/calls';
import { type Span, thisCycle, thisMonth } from '../../src/verticals/dairy/periods';
import { byId, cents, nextId, on, refuse, totalOf } from '../practice';
import { type Collection, inSpan, litresOf, numberOf, type Records, worthOf } from './records';

const ofToday = <T extends { date: string }>(list: readonly T[]) =>
  list.filter(one => one.date === today());
/**
 * Counts farmers, not entries: one who comes in the morning and in the evening counts once.
 */
const count = (list: readonly { farmer_id: number }[]) =>
  new Set(list.map(one => one.farmer_id)).size;
const value = (list: readonly Collection[]) => totalOf(list, worthOf);

export const milk = (records: Records) => [...scale(records), ...overview(records)];

/** What happens at the scale. */
function scale(records: Records) {
  // These are the lists of the records themselves, not copies. They must be changed in place, for
  // a list put in their stead would not reach the handlers.
  const { farmers, collections, rejections } = records;

  const shown = (milk: Collection) => ({
    id: milk.id,
    farmer: records.farmer(milk.farmer_id).name,
    litres: milk.litres,
    shift: milk.shift,
    quality_band: milk.quality_band,
    price_per_litre: milk.price_per_litre,
    amount: worthOf(milk),
    net_amount: worthOf(milk),
    recorded_at: milk.recorded_at,
  });

  return [
    on(dairyFarmers, () => {
      const broughtBy = (id: number, span: Span) =>
        litresOf(inSpan(collections, span).filter(one => one.farmer_id === id));
      return farmers.map(farmer => ({
        ...farmer,
        route: farmer.location,
        total_litres: broughtBy(farmer.id, thisCycle()),
        month_litres: broughtBy(farmer.id, thisMonth()),
      }));
    }),
    on(
      dairyFarmerSave,
      ({ farmer_id, ...entry }, who) => {
        // Without a farmer_id this is a new farmer, who gets the next id and, if no number was
        // typed, one made from that id.
        const id = farmer_id || nextId(farmers);
        const farmer_number = entry.farmer_number || numberOf(id);
        // Leaves out the farmer himself, so that he can be saved with his number unchanged. The
        // check comes before any write, so a number already taken changes nothing.
        const other = farmers.find(one => one.farmer_number === farmer_number && one.id !== id);
        if (other) refuse(`${farmer_number} is the number of ${other.name}`);
        // farmer_number is put in after entry, so that a blank number in the form can't overwrite
        // the one worked out above.
        if (farmer_id) Object.assign(byId(farmers, farmer_id, 'farmer'), entry, { farmer_number });
        else farmers.push({ ...entry, id, farmer_number, status: 'active' });
        records.log('farmer', id, `${entry.name} ${farmer_id ? 'updated' : 'added'}`, who.name);
        return { name: entry.name, farmer_number };
      },
      'name',
    ),

    on(dairyRates, () => ({ rates: records.rates })),
    on(
      dairyCollect,
      ({ farmer_id, litres, shift, quality_band }, who) => {
        // Put as a negation so that NaN is refused too; litres <= 0 would let it through.
        if (!(litres > 0)) refuse('How many litres?');
        const entry = { farmer_id, litres, shift, quality_band };
        return { amount: worthOf(records.collect(entry, who)) };
      },
      'farmer_id',
      'shift',
      'quality_band',
    ),
    on(dairyToday, ({ shift }, who) => {
      // A clerk sees what he took in himself.
      const own = ofToday(collections).filter(
        one => (!shift || one.shift === shift) && (may('day', who) || one.recorded_by === who.id),
      );
      // Narrowed by shift alone: unlike the collections, refusals are shown to a clerk whoever
      // wrote them down.
      const refused = ofToday(rejections).filter(one => !shift || one.shift === shift);
      // A band without milk gives no entry at all. With milk in a and c only, the result has the
      // keys a and c, and count is the number of farmers in each.
      const breakdown = (['a', 'b', 'c'] as Band[]).flatMap(band => {
        const part = own.filter(one => one.quality_band === band);
        return part.length ? [[band, { count: count(part), litres: litresOf(part) }]] : [];
      });
      // reverse works in place, but on the new list that map made, so the records keep their
      // order.
      return {
        collections: own.map(shown).reverse(),
        farmer_count: count(own),
        total_litres: litresOf(own),
        rejections: {
          count: refused.length,
          litres: sum(refused, one => one.litres_rejected),
          items: refused.map(one => ({ ...one, farmer: records.farmer(one.farmer_id).name })),
        },
        quality_breakdown: Object.fromEntries(breakdown),
      };
    }),
  ];
}

/** How the centre stands. */
function overview(records: Records) {
  const { farmers, collections, rejections, deliveries, corrections, products, buyers } = records;

  /** What would otherwise be found out too late. Corrections wait for the owner alone. */
  const alerts = (who: Person): Alert[] => {
    // A cycle counts as unpaid only from the day after its end: dates compare as text, and one
    // that ends today is still left alone. With no lines to pay there is no alert either.
    const cycle = records.due();
    const due = cycle.date_to < today() ? records.payoutLines(cycle) : [];
    const waiting = may('owner', who)
      ? corrections.filter(one => one.status === 'pending').length
      : 0;
    // Adds up only what is past its day: a bill with days at 0 or below is open but not late, and
    // a buyer with nothing late drops out.
    const late = buyers
      .map(({ id, name }) => ({
        name,
        amount: sum(records.unpaid(id), one => (one.days > 0 ? one.amount : 0)),
      }))
      .filter(one => one.amount > 0);
    // Uses <= 0, so a product whose stock has fallen below zero is reported as well.
    const out = products.filter(product => product.stock_qty <= 0);
    return [
      ...(due.length
        ? [
            {
              message: `${cycle.date_from} to ${cycle.date_to} is not paid out: ${wholeMoney(sum(due, one => one.net))} to ${plural(due.length, 'farmer')}`,
              critical: true,
              screen: 'dairy-payout',
              params: { ...cycle },
            },
          ]
        : []),
      ...(waiting
        ? [{ message: `${plural(waiting, 'correction')} to decide`, screen: 'dairy-corrections' }]
        : []),
      ...late.map(({ name, amount }) => ({
        message: `${name} is late with ${money(cents(amount))}`,
        screen: 'dairy-aging',
      })),
      ...out.map(({ name }) => ({ message: `${name} is out of stock`, screen: 'dairy-stock' })),
    ];
  };

  return [
    on(dairyDashboard, (_, who) => {
      const day = ofToday(collections);
      const month = inSpan(collections, thisMonth());
      const sold = inSpan(deliveries, thisMonth());
      const cycle = inSpan(collections, thisCycle());
      const inShift = (shift: string) => litresOf(day.filter(one => one.shift === shift));
      return {
        litres: litresOf(day),
        shifts: { morning: inShift('morning'), evening: inShift('evening') },
        farmers: count(day),
        amount: value(day),
        rejected: sum(ofToday(rejections), one => one.litres_rejected),
        month: {
          litres: litresOf(month),
          amount: value(month),
          delivered: litresOf(sold),
          revenue: totalOf(sold),
        },
        alerts: alerts(who),
        top_farmers: farmers
          .map(({ id, name }) => {
            // Ranked by the litres of the running cycle, not of today. Farmers without milk are
            // dropped before the first five are taken, so the list may be shorter, and equal
            // litres keep the order of the farmers.
            const own = cycle.filter(one => one.farmer_id === id);
            return { id, name, litres: litresOf(own), amount: value(own) };
          })
          .filter(one => one.litres > 0)
          .sort((a, b) => b.litres - a.litres)
          .slice(0, 5),
      };
    }),
  ];
}
