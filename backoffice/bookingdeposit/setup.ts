/*
 * Lists and saves the services, items and settings that bookings draw on. Stock figures are worked
 * out from the bookings at each call, while saves change the shared records, so the next booking
 * already uses them.
 */
import {
  bdItemSave,
  bdItems,
  bdServiceSave,
  bdServices,
  bdSettings,
  bdSettingsSave,
  bdStock,
} from '../../src/verticals/bookingdeposit/calls';
import { byId, nextId, on, refuse } from '../practice';
import type { Records } from './records';

/** What is offered, what of it is in the store, and how customers may pay. */
export function setupAnswers(records: Records) {
  const { services, items, outOn } = records;
  // Without dates this looks at today: 6 tents owned and 2 out leave 4.
  const stocked = (date?: string, until?: string) =>
    items.map(item => ({
      ...item,
      quantity_available: item.quantity_owned - outOn(item.id, date, until),
    }));

  return [
    on(bdServices, () => ({ services })),
    on(
      bdServiceSave,
      ({ service_id, ...entry }) => {
        // With an id the entry is merged into the existing service; without one it is added under
        // a new id.
        if (service_id) Object.assign(byId(services, service_id, 'service'), entry);
        else services.push({ ...entry, id: nextId(services) });
        return {};
      },
      'name',
    ),
    on(bdItems, ({ date, until }) => ({ items: stocked(date, until) })),
    on(
      bdItemSave,
      ({ item_id, ...entry }) => {
        if (item_id) Object.assign(byId(items, item_id, 'item'), entry);
        else items.push({ ...entry, id: nextId(items) });
        return {};
      },
      'name',
    ),
    on(bdStock, () => ({
      items: stocked().map(({ name, quantity_owned: owned, quantity_available: available }) => ({
        name,
        owned,
        available,
        out: owned - available,
      })),
    })),
    on(bdSettings, () => records.settings),
    on(bdSettingsSave, entry => {
      // An unset share passes, and add then uses 50.
      if ((entry.default_deposit_pct ?? 0) > 100) refuse('A deposit is at most 100%');
      // Replaces the settings as a whole. Deposits already agreed stay as they are, because add
      // works them out once.
      records.settings = { ...entry };
      return {};
    }),
  ];
}
