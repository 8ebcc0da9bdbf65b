/*
 * Shows and changes what the farm works with: its rules, bird types and feed prices. Changes are
 * made inside the shared objects and lists, never by replacing them, because the other sections
 * hold on to the same ones and would go on reading the old.
 */
import type { Person } from '../../src/core/staff';
import * as calls from '../../src/verticals/poultry/calls';
import { cents, isSame, nextId, on, type Profile, refuse } from '../practice';
import { isOpen, positive, type Records, TYPES } from './records';

/** What the farm works with. */
export function setup(records: Records, staff: Person[], profile: Profile) {
  const { flocks, feeds, expenses, prices, rules, birdTypes } = records;
  return [
    on(calls.poultrySetup, () => ({
      ...rules,
      business_name: profile.business_name ?? '',
      bird_types: birdTypes,
      feed_types: feeds,
      selling_prices: prices,
      flock_count: flocks.length,
      vaccine_count: expenses.filter(({ category }) => category === 'vaccine').length,
      staff_count: staff.length,
      egg_count: records.of('eggs').length,
    })),
    on(calls.poultrySetupSave, entry => {
      // Checked before anything is assigned, so a wrong hour leaves the other rules as they were
      // too.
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
        // A type added here has no row in TYPES, so its feed_program in poultryPrograms comes out
        // empty.
        birdTypes.push({ ...entry, id: nextId(birdTypes) });
        return {};
      },
      'name',
    ),
    on(calls.poultryFeeds, () => ({ feeds })),
    on(
      calls.poultryFeedBought,
      ({ name, quantity_kg, amount }) => {
        positive(quantity_kg);
        positive(amount);
        const known = feeds.find(one => isSame(one.name, name));
        // The price is that of the last purchase, not an average: 50 kg for 2,600 makes 52 a kilo.
        // The checks above keep the quantity from being 0.
        const price_per_kg = cents(amount / quantity_kg);
        // A known feed keeps its id, so log entries that point to it still find its name.
        if (known) known.price_per_kg = price_per_kg;
        else feeds.push({ id: nextId(feeds), name, price_per_kg });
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
      staff: staff.map(({ role = 'owner', ...person }) => ({
        ...person,
        role,
        assigned_flocks: flocks
          .filter(flock => isOpen(flock) && flock.keeper === person.id)
          .map(({ name }) => name),
      })),
    })),
  ];
}
