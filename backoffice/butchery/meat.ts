import { money } from '../../src/kit/format';
import * as calls from '../../src/verticals/butchery/calls';
import { byId, cents, now, on, percent, refuse, sum } from '../practice';
import { checkName, keep, newest, type Records } from './records';

/** The carcasses that come in, and the cuts that are sold from them. */
export function meat(records: Records) {
  const { animals, cuts, carcasses, log, animalName, soldOf, leftOf, wasteOf } = records;
  const cutFrom = (one: (typeof carcasses)[number]) => ({
    id: one.id,
    weight_kg: one.weight_kg,
    sold_kg: soldOf(one),
    waste_kg: wasteOf(one),
    yield_pct: percent(soldOf(one), one.weight_kg),
  });

  return [
    on(calls.butcheryAnimals, () => ({ animals })),
    on(calls.butcheryAnimalSave, entry => {
      checkName(animals, entry.id, entry.name);
      return keep(animals, { active: true, ...entry }, 'animal type');
    }),
    on(calls.butcheryCuts, () => ({
      cuts: cuts.map(cut => ({ ...cut, animal_type: animalName(cut.animal_type_id) })),
    })),
    on(calls.butcheryCutSave, (entry, who) => {
      checkName(cuts, entry.id, entry.name);
      byId(animals, entry.animal_type_id, 'animal type');
      if (!(entry.price_per_kg > 0)) refuse('A price is needed');
      log(who.name, 'Cut', `${entry.name}: ${money(entry.price_per_kg)} a kilo`);
      return keep(cuts, entry, 'cut');
    }),

    on(calls.butcheryCarcassReceive, ({ uuid: _, ...entry }, who) => {
      byId(animals, entry.animal_type_id, 'animal type');
      if (!(entry.weight_kg > 0 && entry.cost_per_kg > 0)) refuse('Weight and cost are needed');
      return { total_cost: records.receive(entry, who.name) };
    }),
    on(calls.butcheryCarcasses, () => ({
      carcasses: newest(carcasses).map(one => ({
        ...cutFrom(one),
        animal_type: animalName(one.animal_type_id),
        status: one.finished_at ? 'finished' : 'active',
        total_cost: cents(one.weight_kg * one.cost_per_kg),
        remaining_kg: leftOf(one),
      })),
    })),
    on(calls.butcheryCarcassFinish, ({ id }, who) => {
      const carcass = byId(carcasses, id, 'carcass');
      if (carcass.finished_at) refuse('This carcass was finished already');
      carcass.finished_at = now();
      const waste_kg = wasteOf(carcass);
      log(who.name, 'Carcass', `Finished with ${waste_kg}kg of waste`);
      return { waste_kg };
    }),
    on(calls.butcheryYield, () => {
      const finished = newest(carcasses).filter(one => one.finished_at);
      const bought = sum(finished, one => one.weight_kg);
      return {
        avg_yield: percent(sum(finished, soldOf), bought),
        carcasses: finished.map(one => ({
          ...cutFrom(one),
          animal: animalName(one.animal_type_id),
        })),
      };
    }),
  ];
}
