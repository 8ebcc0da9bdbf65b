/*
 * Answers the calls about animals, cuts and carcasses. Lists are built anew from the shared tables
 * on each call, with sold, left and wasted weights derived from the sales, while saves change
 * those tables in place.
 */
import { money } from '../../src/kit/format';
import * as calls from '../../src/verticals/butchery/calls';
import { cents, isSame, on, percent, sum } from '../practice';
import { keep, newest, type Records } from './records';

/** The carcasses that come in, and the cuts that are sold from them. */
export function meat(records: Records) {
  const { animals, cuts, carcasses, log, animalName, soldOf, leftOf, wasteOf } = records;
  const cutFrom = (one: (typeof carcasses)[number]) => ({
    ...one,
    sold_kg: soldOf(one),
    yield_pct: percent(soldOf(one), one.weight_kg),
  });

  return [
    on(calls.butcheryAnimals, () => ({ animals: animals.filter(({ active }) => active) })),
    on(calls.butcheryAnimalSave, ({ id, ...entry }) => {
      // One that was switched off comes back with its cuts when it is added again.
      const known = animals.find(({ name }) => isSame(name, entry.name));
      // The id sent wins, then that of an animal with the same name; with neither, a new one is
      // added. An entry that carries its own active value overrides the true before it.
      return keep(animals, { active: true, ...entry, id: id ?? known?.id }, 'animal type');
    }),
    on(calls.butcheryCuts, () => ({
      cuts: cuts.map(cut => ({ ...cut, animal_type: animalName(cut.animal_type_id) })),
    })),
    on(calls.butcheryCutSave, (entry, who) => {
      // Sales keep the amount they were made at, so a new price touches only later ones.
      log(who.name, 'Cut', `${entry.name}: ${money(entry.price_per_kg)} a kilo`);
      return keep(cuts, entry, 'cut');
    }),

    on(calls.butcheryCarcassReceive, ({ uuid: _, ...entry }, who) => ({
      total_cost: records.receive(entry, who.name),
    })),
    on(calls.butcheryCarcasses, () => ({
      carcasses: newest(carcasses).map(one => ({
        ...cutFrom(one),
        animal_type: animalName(one.animal_type_id),
        status: leftOf(one) ? 'active' : 'finished',
        total_cost: cents(one.weight_kg * one.cost_per_kg),
        remaining_kg: leftOf(one),
      })),
    })),
    on(calls.butcheryYield, () => {
      // Carcasses still being sold are left out, as their yield is not final. The average goes by
      // weight: 80 of 100 kg and 45 of 50 kg give 125 / 150, about 83 percent, not the 85 between
      // 80 and 90.
      const finished = newest(carcasses).filter(one => !leftOf(one));
      const bought = sum(finished, one => one.weight_kg);
      return {
        avg_yield: percent(sum(finished, soldOf), bought),
        carcasses: finished.map(one => ({
          ...cutFrom(one),
          waste_kg: wasteOf(one),
          animal: animalName(one.animal_type_id),
        })),
      };
    }),
  ];
}
