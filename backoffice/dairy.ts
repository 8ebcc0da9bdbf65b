/*
 * Answers two calls for a practice dairy, listing the farmers and saving one. Both work on one
 * array, made anew by each call of `dairy`, so a saved farmer shows up in the next list.
 */
import { dairyFarmerSave, dairyFarmers, type Farmer } from '../src/verticals/dairy/calls';
import { byId, nextId, on, type Practice } from './practice';

export const practice: Practice = {
  name: 'Gatundu Dairy',
  location: 'Gatundu, Kiambu',
  answers: dairy,
};

function dairy() {
  const farmers: Farmer[] = [
    {
      id: 1,
      name: 'Grace Wambui',
      phone: '+254700000201',
      farmer_number: 'F-001',
      location: 'Gatundu',
      payment_method: 'mpesa',
      status: 'active',
      total_litres: 312,
    },
    {
      id: 2,
      name: 'Peter Njoroge',
      phone: '+254700000202',
      farmer_number: 'F-002',
      location: 'Ichaweri',
      payment_method: 'bank',
      status: 'active',
      total_litres: 148.5,
    },
    {
      id: 3,
      name: 'Mary Muthoni',
      farmer_number: 'F-003',
      location: 'Gatundu',
      payment_method: 'cash',
      status: 'dormant',
      total_litres: 0,
    },
  ];
  return [
    on(dairyFarmers, () => ({ farmers })),
    on(
      dairyFarmerSave,
      ({ farmer_id, ...entry }) => {
        // A missing or 0 `farmer_id` means a new farmer.
        const id = farmer_id || nextId(farmers);
        // A blank number is made from the id, padded to three digits: 4 gives F-004 and 1000 gives
        // F-1000.
        const farmer_number = entry.farmer_number || `F-${String(id).padStart(3, '0')}`;
        // The number is set after `entry`, so a blank one there cannot overwrite it.
        if (farmer_id) Object.assign(byId(farmers, farmer_id, 'farmer'), entry, { farmer_number });
        else farmers.push({ ...entry, id, farmer_number, status: 'active', total_litres: 0 });
        return { name: entry.name, farmer_number };
      },
      'name',
    ),
  ];
}
