import { call, makeCall } from '../../../api/call';
import { type Booking, equipmentDue, equipmentItems, equipmentReady } from '../hire/calls';
import { equipmentUtilisation, type ItemUse } from '../stock/calls';

/** What the yard's standalone app reads beside the calls that it shares with the main app. */

interface Dashboard {
  out: number;
  returning_today: number;
  overdue: number;
  deposits_held: number;
  revenue_mtd: number;
  unsettled?: number;
}

/** The server calls some of these figures by one of several names. */
interface Profit {
  revenue?: number;
  revenue_mtd?: number;
  hire_revenue?: number;
  expenses?: number;
  total_expenses?: number;
  gross_profit?: number;
  net_profit?: number;
  by_item?: { name?: string; item?: string; revenue?: number; amount?: number }[];
}

export const equipmentStandaloneDashboard = call<void, Dashboard>('/equipment/dashboard', {
  for: 'business',
});

/** What goes out today, and what is due back. */
export const equipmentStandaloneLoads = makeCall<void, (Booking & { goesOut: boolean })[]>(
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

/** The items with how much of each is out. The plain list will do where the server has no figures. */
export const equipmentStandaloneUse = makeCall<void, ItemUse[]>(
  equipmentUtilisation,
  async (_, signal) => {
    try {
      return (await equipmentUtilisation({ period: 'month' }, signal)).items ?? [];
    } catch {
      return equipmentItems({}, signal);
    }
  },
);

export const equipmentStandaloneProfitSummary = call<
  { period: 'week' | 'month' | 'quarter' | 'year' },
  Profit
>('/equipment/profit/summary', { for: 'business' });
