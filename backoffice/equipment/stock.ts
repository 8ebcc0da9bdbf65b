/*
 * Answers the screens for items, kits, seasonal rates, repairs, sub-hires and utilisation. Items,
 * rates, expenses and sub-hires are the shared tables of the records, changed in place, so a saved
 * item or rate reaches later bookings and a repair bill reaches the profit statement. Kits and
 * repairs live in this closure alone. New rates, repairs, expenses and sub-hires go to the front
 * of their lists, which keeps the newest first.
 */
import { daysBetween } from '../../src/kit/format';
import * as calls from '../../src/verticals/equipment/stock/calls';
import { byId, day, nextId, on, refuse, startOf, sum, table } from '../practice';
import { costOf, type Hire, type Records } from './records';

/** What the yard owns, mends and hires from others. */
export function stock(records: Records) {
  const { items, rates, hires, expenses, subhires, itemOf, outOf, free } = records;

  // The item_id values point into the items table. The first kit comes to 100 × 15 + 6000 + 10 ×
  // 150 = 9000 a day, with a deposit of 1000 + 3000 + 1000 = 5000. Both sums are sent before the
  // discount, which travels beside them as discount_pct.
  const kits = [
    {
      id: 1,
      name: 'Wedding package',
      discount_pct: 10,
      items: [
        { item_id: 1, quantity: 100 },
        { item_id: 2, quantity: 1 },
        { item_id: 3, quantity: 10 },
      ],
    },
    {
      id: 2,
      name: 'Sound and light',
      discount_pct: 0,
      items: [4, 5].map(item_id => ({ item_id, quantity: 1 })),
    },
  ];
  // Newest first; the index sets the status, so the top row alone is still in repair.
  const repairs = table<{
    id: number;
    item_id: number;
    description: string;
    cost: number;
    technician?: string;
    ago: number;
  }>()(`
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
    // Days before the period are cut off, and both end days count: 5 chairs sent on the 3rd and
    // returned on the 5th give (2 + 1) × 5 = 15. A hire returned before the period gives zero or
    // less, which is raised to 0.
    const start = hire.dispatched > from ? hire.dispatched : from;
    return Math.max(0, daysBetween(start, hire.returned ?? day()) + 1) * hire.quantity;
  };

  return [
    on(
      calls.equipmentItemSave,
      ({ id, item_id = id, quantity_total: owned, deposit_required, ...entry }) => {
        // Either id or item_id marks an existing item; with neither, a blank one is made.
        const empty = { name: '', category: '', owned, daily_rate: 0, deposit: 0 };
        const item = item_id
          ? itemOf({ item_id })
          : { id: nextId(items), ...empty, replacement_value: 0 };
        // The new item must be in the table before free() runs below, since that looks it up by
        // id.
        if (!item_id) items.push(item);
        const { deposit, replacement_value } = item;
        // Changes the shared record itself, so free() already sees the new count. Later sources
        // win: the stored replacement value gives way to one in the entry, and the old deposit
        // stays when none is sent.
        Object.assign(item, { replacement_value }, entry, {
          owned,
          deposit: deposit_required ?? deposit,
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
        const item = itemOf({ item_id });
        // Units with customers cannot be written off. With 400 chairs owned and 100 out, at most
        // 300 can go.
        const left = item.owned - outOf(item_id);
        if (quantity > left) refuse(`Only ${left} are in the yard`);
        item.owned -= quantity;
        return { quantity_available: free(item_id) };
      },
      'item_id',
      'quantity',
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
        if (entry.discount_pct > 100) refuse('A discount is at most 100 percent');
        // An existing kit takes over the fields sent and keeps its id.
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
        // Goes to the front because priceOf takes the first season that covers the out date, so
        // where seasons overlap the newest one wins. Hires already booked keep the price stored on
        // them.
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
        const { cost, description } = entry;
        const note = `${itemOf(entry).name}: ${description}`;
        // A repair without a cost adds no expense, so the statement holds no empty rows.
        if (cost)
          expenses.unshift({
            id: nextId(expenses),
            category: 'repair',
            amount: cost,
            note,
            date: day(),
            reference: '',
          });
        // The bill is the end of a repair.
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
      ({ out_date = '', return_date = '', vendor_phone = '', ...entry }) => {
        if (return_date && return_date < out_date) refuse('The return date is before the out date');
        // The return date may stay empty: costOf then counts up to today, so the cost grows daily,
        // and the sub-hire is listed as out.
        const dates = { out_date: out_date || day(), return_date };
        subhires.unshift({ id: nextId(subhires), ...entry, vendor_phone, ...dates });
        return { success: true };
      },
      'item_description',
    ),

    on(calls.equipmentUtilisation, ({ period }) => {
      const from = startOf(period);
      const rows = items.map(({ id, name, owned }) => {
        const hired_days = sum(hires, hire => (hire.item_id === id ? daysOut(hire, from) : 0));
        // Unit-days, with today included: 2 generators over 10 days give 20, so one of them out
        // for 5 days is 25 percent. It uses the number owned now, and an item with none owned
        // shows 0 instead of dividing by zero.
        const available_days = owned * (daysBetween(from, day()) + 1);
        return {
          id,
          name,
          hired_days,
          available_days,
          utilisation: available_days ? (hired_days / available_days) * 100 : 0,
          quantity_total: owned,
          quantity_available: free(id),
        };
      });
      // A plain mean over the items: the single carpet weighs as much as 600 plates.
      return { items: rows, average: sum(rows, row => row.utilisation) / rows.length };
    }),
  ];
}
