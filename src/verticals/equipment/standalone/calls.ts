import { call, listCall, makeCall } from '../../../api/call';
import {
  type Booking,
  equipmentDue,
  equipmentItems,
  equipmentReady,
  type Item,
} from '../hire/calls';
import { type ExpenseEntry, equipmentOutstanding, equipmentUnpaid } from '../money/calls';
import type { SubhireEntry } from '../stock/calls';

/** What the yard's own app reads and writes beside the calls that it shares with the host shell's screens. */

export interface Dashboard {
  out: number;
  returning_today: number;
  overdue: number;
  deposits_held: number;
  revenue_mtd: number;
  unsettled?: number;
}

export interface ItemUse extends Item {
  /** How much of it is out, in percent. */
  utilisation_pct?: number;
}

export type Period = 'week' | 'month' | 'quarter' | 'year';

export interface Profit {
  revenue: number;
  expenses: number;
  gross_profit: number;
  net_profit: number;
  by_item: { name: string; revenue: number }[];
}

export const readDashboard = call<void, Dashboard>('/equipment/dashboard', { for: 'business' });

/** What goes out today, and what is due back. */
export const readLoads = makeCall<void, (Booking & { goesOut: boolean })[]>(
  'loads of today',
  async (_, signal) => {
    const [ready, due] = await Promise.all([
      equipmentReady(undefined, signal),
      equipmentDue(undefined, signal),
    ]);
    return [
      ...ready.map(booking => ({ ...booking, goesOut: true })),
      ...due.map(booking => ({ ...booking, goesOut: false })),
    ];
  },
);

/** Every booking with money still to take: its deposit, its hire or both. */
export const listToPay = makeCall<void, Booking[]>('bookings to pay', async (_, signal) => {
  const [deposits, hires] = await Promise.all([
    equipmentUnpaid(undefined, signal),
    equipmentOutstanding(undefined, signal),
  ]);
  return [...deposits, ...hires.filter(hire => !deposits.some(({ id }) => id === hire.id))];
});

/** The items with how much of each is out. The plain list will do where the server has no figures. */
export const readUse = makeCall<void, ItemUse[]>('/equipment/utilisation', async (_, signal) => {
  try {
    return await listCall<void, ItemUse>('/equipment/utilisation')(undefined, signal);
  } catch {
    return equipmentItems({}, signal);
  }
});

export const saveSubhire = call<SubhireEntry>('/equipment/subhire', { for: 'day' });
export const saveExpense = call<ExpenseEntry>('/equipment/expense', { for: 'business' });
export const readProfit = call<{ period: Period }, Profit>('/equipment/profit/summary', {
  for: 'business',
});
