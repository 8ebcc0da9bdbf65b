import { call } from '../../../api/call';
import type { Period } from '../calls';

/** What came in, what went out and what is left. */

interface Takings {
  total: number;
  cash: number;
  mpesa: number;
  ota: number;
  owed: number;
  by_staff?: { name: string; total: number; count: number }[];
}

export interface Closed {
  expected: number;
  counted: number;
  /** Below 0 when cash is missing. */
  variance: number;
}

interface Earned {
  gross?: number;
  commission?: number;
  net?: number;
}

interface ChannelRevenue extends Earned {
  channel: string;
  bookings: number;
  /** In percent. */
  commission_rate?: number;
}

export type ExpenseCategory = 'cleaning' | 'supplies' | 'maintenance' | 'utilities' | 'other';

interface ProfitStatement {
  revenue: number;
  ota_commission: number;
  cleaning: number;
  expenses: number;
  gross_profit: number;
  margin_pct: number;
}

export interface PropertyStatement {
  name: string;
  revenue: number;
  commission: number;
  expenses: number;
  net: number;
}

export const bnbTakings = call<void, Takings>('/bnb/money', { for: 'day' });
export const bnbOwed = call<
  void,
  {
    total: number;
    items: { guest: string; amount_due: number; room: string; days_overdue?: number }[];
  }
>('/bnb/owed', { only: { day: ['total'] } });
export const bnbCloseDay = call<
  { counted_cash: number; notes: string; client_ref?: string },
  Closed
>('/bnb/dayclose', { for: 'day', reference: 'client_ref', prefix: 'dayclose' });

export const bnbOccupancy = call<
  { period: Period },
  {
    rate: number;
    by_room: {
      room: string;
      rate?: number;
      nights_occupied?: number;
      nights_sold?: number;
      nights_available: number;
    }[];
  }
>('/bnb/occupancy');
export const bnbRoomRevenue = call<
  { period: Period },
  { by_room: (Earned & { room: string; type?: string; nights: number })[] }
>('/bnb/revenue/room', { for: 'business' });
export const bnbChannelRevenue = call<{ period: Period }, { by_channel: ChannelRevenue[] }>(
  '/bnb/revenue/channel',
  { for: 'business' },
);

export const bnbExpense = call<
  { description: string; amount: number; category: ExpenseCategory; client_ref?: string },
  { id?: number }
>('/bnb/expense', { reference: 'client_ref', prefix: 'exp' });
export const bnbCommissions = call<
  { period: Period },
  { total_commission: number; by_channel: Omit<ChannelRevenue, 'commission_rate'>[] }
>('/bnb/commissions', { for: 'business' });
export const bnbProfit = call<{ period: Period }, ProfitStatement>('/bnb/profit', {
  for: 'business',
});
export const bnbStaffPay = call<
  { period: Period },
  { by_staff: { id?: number; name: string; role?: string; shifts: number; pay?: number }[] }
>('/bnb/staff/pay', { for: 'business' });
export const bnbOwnerStatement = call<{ period: Period }, { by_property: PropertyStatement[] }>(
  '/bnb/owner-statement',
  { for: 'business' },
);
