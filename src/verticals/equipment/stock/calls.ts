import { call, listCall } from '../../../api/call';
import type { Period } from '../money/calls';

export const CATEGORIES = [
  'tent',
  'chair',
  'table',
  'sound',
  'lighting',
  'generator',
  'crockery',
  'other',
];

interface ItemEntry {
  /** Left out for a new item; the yard's standalone app calls it `item_id`. */
  id?: number;
  item_id?: number;
  name: string;
  category: string;
  quantity_total: number;
  daily_rate: number;
  deposit_required?: number;
  replacement_value?: number;
}

interface KitLine {
  item_id: number;
  quantity: number;
}

/** Items that go out together, for less than each by itself. */
export interface Kit {
  id: number;
  name: string;
  /** In percent. */
  discount_pct?: number;
  items_count?: number;
  /** Before the discount. */
  total_daily_rate?: number;
  deposit?: number;
  items?: KitLine[];
}

interface KitEntry {
  kit_id?: number;
  name: string;
  discount_pct: number;
  items: KitLine[];
}

/** Days on which hiring costs more, or less. */
interface Rate {
  id: number;
  name: string;
  active?: boolean;
  start_date?: string;
  end_date?: string;
  multiplier?: number;
}

export interface Repair {
  id: number;
  item_name?: string;
  status?: string;
  description?: string;
  date?: string;
  technician?: string;
  cost?: number;
}

interface RepairEntry {
  item_id: number;
  description: string;
  cost: number;
  technician: string;
}

/** What the yard itself hires from another yard. */
export interface Subhire {
  id?: number;
  item_description?: string;
  vendor_name?: string;
  vendor_phone?: string;
  /** The yard's standalone app reads this name. */
  supplier_name?: string;
  quantity?: number;
  cost_per_day?: number;
  total_cost?: number;
  out_date?: string;
  return_date?: string;
  status?: string;
}

interface SubhireEntry {
  vendor_name: string;
  supplier_name?: string;
  vendor_phone?: string;
  item_description: string;
  quantity: number;
  cost_per_day: number;
  out_date: string;
  return_date?: string;
  notes?: string;
}

export interface ItemUse {
  id?: number;
  name: string;
  /** How much of it is out now, in percent. */
  utilisation_pct?: number;
  quantity_total?: number;
  quantity_available?: number;
}

interface Utilisation {
  average?: number;
  /** With the part of its days on which each was hired, in percent. */
  items?: (ItemUse & { utilisation?: number; hired_days?: number; available_days?: number })[];
}

export const equipmentItemSave = call<ItemEntry, { name?: string; quantity_available?: number }>(
  '/equipment/item/save',
  { for: 'business' },
);
export const equipmentWriteOff = call<
  { item_id: number; quantity: number; reason: string },
  { quantity_available?: number }
>('/equipment/writeoff', { for: 'business' });

export const equipmentKits = listCall<void, Kit>('/equipment/kits', 'kits');
export const equipmentKitSave = call<KitEntry>('/equipment/kit/save', { for: 'business' });

export const equipmentRates = listCall<void, Rate>('/equipment/rates', 'rates');
export const equipmentRateSave = call<Omit<Rate, 'id' | 'active'>>('/equipment/rate/save', {
  for: 'business',
});

export const equipmentRepairs = call<void, { logs?: Repair[] }>('/equipment/maintenance/list', {
  names: { logs: ['maintenance'] },
});
export const equipmentRepair = call<RepairEntry>('/equipment/maintenance');

export const equipmentSubhires = listCall<void, Subhire>('/equipment/subhires', 'subhires', {
  names: {
    vendor_name: ['vendor'],
    supplier_name: ['supplier'],
    item_description: ['item'],
    cost_per_day: ['cost'],
  },
});
export const equipmentSubhire = call<SubhireEntry>('/equipment/subhire');

export const equipmentUtilisation = call<{ period: Period }, Utilisation>(
  '/equipment/utilisation',
  { for: 'business', names: { items: ['utilisation'] } },
);
