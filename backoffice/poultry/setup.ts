import type { Person } from '../../src/core/staff';
import * as calls from '../../src/verticals/poultry/calls';
import { byId, cents, isSame, nextId, now, on, type Profile, refuse } from '../practice';
import { FLOCKS, TYPES } from './history';
import { isOpen, positive, type Records } from './records';

/** What the farm works with. */
export function setup(records: Records, staff: Person[], profile: Profile) {
  const { flocks, feeds, expenses, prices, vaccines, rules, birdTypes, openFlock, feedLine } =
    records;
  return [
    on(calls.poultrySetup, () => ({
      ...rules,
      business_name: profile.business_name ?? '',
      bird_types: birdTypes,
      feed_types: feeds,
      selling_prices: prices,
      vaccines: [...vaccines]
        .sort((a, b) => Number(a.done) - Number(b.done) || a.due.localeCompare(b.due))
        .map(({ flock_id, ...one }) => ({ ...one, flock: byId(flocks, flock_id).name })),
      flock_count: flocks.length,
      vaccine_count: vaccines.length,
      staff_count: staff.length,
      egg_count: records.of('eggs').length,
    })),
    on(calls.poultrySetupSave, entry => {
      if (entry.day_rollover_hour > 23) refuse('The hour is from 0 to 23');
      Object.assign(rules, entry);
      return {};
    }),
    on(
      calls.poultryBirdTypeSave,
      entry => {
        // A new flock is given its type by this name alone.
        if (birdTypes.some(one => isSame(one.name, entry.name)))
          refuse(`There is a bird type ${entry.name} already`);
        birdTypes.push({ ...entry, id: nextId(birdTypes) });
        return {};
      },
      'name',
    ),
    on(calls.poultryPriceSave, ({ product_type, price }) => {
      positive(price);
      records.setPrice(product_type, price);
      return {};
    }),
    on(calls.poultryVaccineSave, entry => {
      openFlock(entry.flock_id);
      vaccines.push({ ...entry, id: nextId(vaccines), done: false });
      return {};
    }),
    on(calls.poultryVaccineDone, ({ id }) => {
      const vaccine = byId(vaccines, id, 'vaccination');
      if (vaccine.done) refuse('This was given already');
      vaccine.done = true;
      return {};
    }),
    on(calls.poultryFeeds, () => ({ feeds: feeds.map(feedLine) })),
    on(
      calls.poultryFeedBought,
      ({ name, quantity_kg, amount }) => {
        positive(quantity_kg);
        positive(amount);
        const known = feeds.find(one => isSame(one.name, name));
        const feed = known ?? { id: nextId(feeds), name, price_per_kg: 0, bought: 0 };
        if (!known) feeds.push(feed);
        feed.bought = cents(feed.bought + quantity_kg);
        feed.price_per_kg = cents(amount / quantity_kg);
        const description = `${quantity_kg}kg ${feed.name}`;
        expenses.push({ at: now(), category: 'feed', description, amount });
        return {};
      },
      'name',
    ),
    on(calls.poultryPrograms, () => ({
      programs: birdTypes.map(({ breed, ...type }) => ({
        ...type,
        feed_program: TYPES.slice(type.id - 1, type.id).map(({ feed, grams }) => ({
          feed_type: feed,
          grams_per_bird: grams,
        })),
      })),
    })),
    on(calls.poultryStaff, () => ({
      staff: staff.map(({ id, name, role = 'owner' }) => ({
        id,
        name,
        role,
        assigned_flocks: flocks
          .filter(isOpen)
          .filter(flock => FLOCKS[flock.id - 1]?.by === id)
          .map(flock => flock.name),
      })),
    })),
  ];
}
