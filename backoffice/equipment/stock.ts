import { addDays, daysBetween } from '../../src/kit/format';
import * as calls from '../../src/verticals/equipment/stock/calls';
import { byId, day, nextId, on, refuse, startOf, sum, table } from '../practice';
import { costOf, type Hire, type Records } from './records';

/** What the yard owns, mends and hires from others. */
export function stock(records: Records) {
  const { items, kits, rates, hires, expenses, subhires } = records;
  const { itemOf, away, lostOf, stockOf, free, itemAnswer } = records;

  const repairs = table<
    Omit<calls.RepairEntry, 'technician'> & { id: number; ago: number; technician?: string }
  >()(`
    id | item_id | description              | cost | technician   | ago
    3  | 5       | Two lamps flicker        | 0    |              | 2
    2  | 6       | New carburettor          | 3500 | Musa Barasa  | 15
    1  | 2       | Torn side wall stitched  | 0    | Amina Hassan | 22
  `).map(({ ago, technician = '', ...repair }, i) => ({
    ...repair,
    technician,
    date: day(ago),
    status: i ? 'done' : 'in_repair',
  }));

  /** On how many days since then its units were out, unit by unit. */
  const daysOut = (hire: Hire, from: string) => {
    if (!hire.dispatched) return 0;
    const end = [hire.returned ?? addDays(day(), 1), addDays(hire.dispatched, 1)].sort()[1] ?? '';
    const start = [hire.dispatched, from].sort()[1] ?? '';
    return Math.max(0, daysBetween(start, end)) * hire.quantity;
  };

  return [
    on(
      calls.equipmentItemSave,
      ({ id, item_id = id, quantity_total, deposit_required, ...entry }) => {
        if (item_id && quantity_total < away(item_id))
          refuse(`${away(item_id)} of them are not in the yard`);
        const none = { owned: 0, name: '', category: '', daily_rate: 0 };
        const item = item_id
          ? itemOf({ item_id })
          : { id: nextId(items), ...none, deposit: 0, replacement_value: 0 };
        if (!item_id) items.push(item);
        Object.assign(item, entry, {
          owned: quantity_total + lostOf(item.id),
          deposit: deposit_required ?? item.deposit,
        });
        return { name: item.name, quantity_available: free(item.id) };
      },
      'name',
      'quantity_total',
      'daily_rate',
    ),
    on(
      calls.equipmentWriteOff,
      ({ item_id, quantity }) => {
        const left = stockOf(item_id) - away(item_id);
        if (!(quantity > 0)) refuse('Enter a valid quantity');
        if (quantity > left) refuse(`Only ${left} are in the yard`);
        itemOf({ item_id }).owned -= quantity;
        return { quantity_available: free(item_id) };
      },
      'item_id',
      'reason',
    ),

    on(calls.equipmentKits, () =>
      kits.map(kit => ({
        ...kit,
        items_count: kit.items.length,
        total_daily_rate: sum(kit.items, part => itemOf(part).daily_rate * part.quantity),
        deposit: sum(kit.items, part => itemOf(part).deposit * part.quantity),
      })),
    ),
    on(
      calls.equipmentKitSave,
      ({ kit_id, ...entry }) => {
        entry.items.forEach(itemOf);
        if (entry.discount_pct > 100) refuse('A discount is at most 100 percent');
        if (kit_id) Object.assign(byId(kits, kit_id, 'kit'), entry);
        else kits.push({ id: nextId(kits), ...entry });
        return { success: true };
      },
      'name',
    ),

    on(calls.equipmentRates, () =>
      rates.map(rate => ({
        ...rate,
        active: rate.start_date <= day() && rate.end_date >= day(),
      })),
    ),
    on(
      calls.equipmentRateSave,
      ({ name = '', start_date = '', end_date = '', multiplier = 1 }) => {
        if (end_date < start_date) refuse('The end date is before the start date');
        rates.unshift({ id: nextId(rates), name, start_date, end_date, multiplier });
        return { success: true };
      },
      'name',
      'start_date',
      'end_date',
    ),

    on(calls.equipmentRepairs, () => ({
      logs: repairs.map(repair => ({ ...repair, item_name: itemOf(repair).name })),
    })),
    on(
      calls.equipmentRepair,
      entry => {
        const { name } = itemOf(entry);
        const { cost, description } = entry;
        // The bill is the end of a repair, and one of the yard's expenses.
        if (cost) {
          for (const repair of repairs)
            if (repair.item_id === entry.item_id) repair.status = 'done';
          expenses.unshift({
            id: nextId(expenses),
            category: 'repair',
            amount: cost,
            note: `${name}: ${description}`,
            date: day(),
            reference: '',
          });
        }
        const status = cost ? 'done' : 'in_repair';
        repairs.unshift({ id: nextId(repairs), ...entry, date: day(), status });
        return { success: true };
      },
      'item_id',
      'description',
    ),

    on(calls.equipmentSubhires, () =>
      subhires.map(one => ({
        ...one,
        supplier_name: one.vendor_name,
        total_cost: costOf(one),
        status: one.return_date && one.return_date < day() ? 'returned' : 'out',
      })),
    ),
    on(
      calls.equipmentSubhire,
      entry => {
        const { out_date, return_date = '', item_description, quantity, cost_per_day } = entry;
        if (return_date && return_date < out_date) refuse('The return date is before the out date');
        subhires.unshift({
          id: nextId(subhires),
          vendor_name: entry.vendor_name ?? entry.supplier_name ?? '',
          vendor_phone: entry.vendor_phone ?? '',
          item_description,
          quantity,
          cost_per_day,
          out_date: out_date || day(),
          return_date,
        });
        return { success: true };
      },
      'item_description',
    ),

    on(calls.equipmentUtilisation, ({ period = 'month' }) => {
      const from = startOf(period);
      const rows = items.map(item => {
        const hired_days = sum(hires, hire => (hire.item_id === item.id ? daysOut(hire, from) : 0));
        const available_days = stockOf(item.id) * (daysBetween(from, day()) + 1);
        const utilisation = available_days ? (hired_days / available_days) * 100 : 0;
        return { ...itemAnswer(item), hired_days, available_days, utilisation };
      });
      return { items: rows, average: sum(rows, row => row.utilisation) / rows.length };
    }),
  ];
}
