import { call, listCall, makeCall } from '../../../api/call';
import type { Customer } from '../customers/calls';
import type { Booking, BookingEntry, Item, ReturnEntry } from '../hire/calls';
import type { Expense, ExpenseEntry, PaymentEntry, SettleEntry, Settlement } from '../money/calls';
import type { ItemEntry, Subhire, SubhireEntry } from '../stock/calls';

/** What the yard's own app reads and writes. It shares the server's paths with the host shell's screens. */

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

const bookings = (path: string) => listCall<void, Booking>(path, 'bookings');

export const readDashboard = call<void, Dashboard>('/equipment/dashboard');
export const listItems = listCall<{ start_date?: string; end_date?: string }, Item>(
  '/equipment/items',
);

export const book = call<BookingEntry, Booking>('/equipment/book');
export const listReady = bookings('/equipment/ready');
export const dispatch = call<{ booking_id: number; crew_notes: string }>('/equipment/dispatch', {
  once: true,
});
export const listOut = bookings('/equipment/out');
export const listOverdue = bookings('/equipment/overdue');
export const countIn = call<ReturnEntry, Booking & { quantity_returned: number }>(
  '/equipment/return',
  { once: true },
);

/** What goes out today, and what is due back. */
export const readLoads = makeCall<void, (Booking & { goesOut: boolean })[]>(
  'loads of today',
  async (_, signal) => {
    const [ready, due] = await Promise.all([
      listReady(undefined, signal),
      bookings('/equipment/due')(undefined, signal),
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
    bookings('/equipment/unpaid')(undefined, signal),
    bookings('/equipment/payments/outstanding')(undefined, signal),
  ]);
  return [...deposits, ...hires.filter(hire => !deposits.some(({ id }) => id === hire.id))];
});
export const payDeposit = call<PaymentEntry, { owing: number }>('/equipment/deposit');
export const payHire = call<PaymentEntry, { owing: number }>('/equipment/payment');

export const listDamaged = bookings('/equipment/damaged');
export const chargeDamage = call<
  { booking_id: number; damage_charge: number; description: string },
  { deposit_remaining: number }
>('/equipment/damage', { once: true });
export const listUnsettled = bookings('/equipment/unsettled');
export const settle = call<SettleEntry, Settlement>('/equipment/settle', { once: true });

export const saveItem = call<ItemEntry, { name: string }>('/equipment/item/save');
export const writeOff = call<
  { item_id: number; quantity: number; reason: string },
  { quantity_available: number }
>('/equipment/writeoff');

/** The items with how much of each is out. The plain list will do where the server has no figures. */
export const readUse = makeCall<void, ItemUse[]>('/equipment/utilisation', async (_, signal) => {
  try {
    return await listCall<void, ItemUse>('/equipment/utilisation')(undefined, signal);
  } catch {
    return listItems({}, signal);
  }
});

export const listSubhires = listCall<void, Subhire>('/equipment/subhires', 'subhires');
export const saveSubhire = call<SubhireEntry>('/equipment/subhire');
export const listCustomers = listCall<void, Customer>('/equipment/customers', 'customers');
export const listExpenses = listCall<void, Expense>('/equipment/expenses', 'expenses');
export const saveExpense = call<ExpenseEntry>('/equipment/expense');
export const readProfit = call<{ period: Period }, Profit>('/equipment/profit/summary');
