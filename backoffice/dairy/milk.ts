import { sum } from '../../src/kit/format';
import { dairyFarmerSave, dairyFarmers } from '../../src/verticals/dairy/milk/calls';
import { thisCycle } from '../../src/verticals/dairy/periods';
import { byId, nextId, on } from '../practice';
import { during, numberOf, type Records } from './records';

export function milk(records: Records) {
  const { farmers, collections } = records;
  return [
    on(dairyFarmers, () => {
      const cycle = during(collections, thisCycle());
      return {
        farmers: farmers.map(farmer => ({
          ...farmer,
          total_litres: sum(cycle, one => (one.farmer_id === farmer.id ? one.litres : 0)),
        })),
      };
    }),
    on(
      dairyFarmerSave,
      ({ farmer_id, ...entry }, who) => {
        const id = farmer_id || nextId(farmers);
        const farmer_number = entry.farmer_number || numberOf(id);
        if (farmer_id) Object.assign(byId(farmers, farmer_id, 'farmer'), entry, { farmer_number });
        else farmers.push({ ...entry, id, farmer_number, status: 'active' });
        records.log('farmer', id, `${entry.name} ${farmer_id ? 'updated' : 'added'}`, who.name);
        return { name: entry.name, farmer_number };
      },
      'name',
    ),
  ];
}
