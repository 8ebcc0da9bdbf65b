import { call, listCall, makeCall } from '../../../api/call';

export type Method = 'cash' | 'mpesa' | 'bank';

/** A number of identical units. */
export interface Item {
  id: number;
  name: string;
  category?: string;
  /** For one unit, as are the deposit and the replacement value. */
  daily_rate?: number;
  deposit?: number;
  replacement_value?: number;
  /** Units owned. */
  quantity_total?: number;
  /** Units free: today, or on every day that was asked for. */
  quantity_available?: number;
  /** Units in customers' hands, and those that stand in the yard, promised or not. */
  out?: number;
  in_yard?: number;
  /** Who is to get some next. `spare` units more could go on those days. */
  promised?: { customer_name: string; quantity: number; out_date: string; spare: number }[];
}

/** Some units of one item, for one customer, from one day to another. */
export interface Booking {
  id: number;
  customer_name: string;
  customer_phone?: string;
  phone?: string;
  item: string;
  item_name?: string;
  name?: string;
  quantity: number;
  out_date?: string;
  /** The day on which it is due back. */
  return_date?: string;
  total_amount?: number;
  total_paid?: number;
  owing?: number;
  /** What is still to be taken of the deposit that was asked. */
  deposit_required?: number;
  /** What was taken of it, and is held. */
  deposit_amount?: number;
  overdue?: boolean;
  is_overdue?: boolean;
  days_overdue?: number;
  damage_notes?: string;
  damage_charge?: number;
  cleaning_charge?: number;
  late_charge?: number;
  replacement_value?: number;
  /** Pieces that did not come back and were not charged for yet. */
  shortfall_qty?: number;
}

export interface BookingEntry {
  customer_name: string;
  customer_phone?: string;
  item_id?: number;
  /** In place of an item; `quantity` is then the number of kits. */
  kit_id?: number;
  quantity: number;
  out_date?: string;
  return_date?: string;
  /** The deposit was taken when booking, in this way. */
  deposit?: boolean;
  payment_method?: Method;
  reference?: string;
  /** The deposit that is asked, where it isn't the item's own. */
  deposit_amount?: number;
  payment_status?: 'unpaid';
  notes?: string;
}

export interface HoldEntry {
  item_id: number;
  quantity: number;
  start_date: string;
  end_date: string;
  customer_name: string;
}

interface ReturnEntry {
  booking_id: number;
  /** All of them when left out. */
  quantity_returned?: number;
  damage_notes?: string;
  cleaning_needed?: boolean;
}

/** Who works on a booking. */
export interface Assignment {
  id: number;
  booking_id: number;
  staff_id: number;
  staff_name: string;
  role?: string;
}

/** The bookings that go out next, and who may work on them. */
export interface Crew {
  ready: Booking[];
  staff: { id: number; name: string }[];
  assignments: Assignment[];
}

interface MyAssignment {
  id: number;
  customer_name: string;
  role?: string;
  item: string;
  quantity: number;
  out_date?: string;
  assigned_at?: string;
}

interface CrewLoad {
  customer_name: string;
  /** "dispatch", or else it is fetched. */
  type?: string;
  item: string;
  quantity: number;
  address?: string;
  out_date?: string;
  return_date?: string;
  role?: string;
}

const bookings = (path: string) =>
  listCall<void, Booking>(path, 'bookings', {
    only: { business: ['deposit_amount', 'deposit_required', 'damage_charge'] },
  });

interface ItemAsked {
  start_date?: string;
  end_date?: string;
  customer_name?: string;
}

/** Other names under which a server may count what is owned, and what is free on the days asked for. */
type Counted = Partial<Record<'quantity' | 'total' | 'available' | 'available_qty', number>>;

const counted = listCall<ItemAsked, Item & Counted>('/equipment/items');

/** With a name, what is free for that customer: their own holds are. */
export const equipmentItems = makeCall<ItemAsked, Item[]>(counted, async (asked, signal) =>
  (await counted(asked, signal)).map(({ quantity, total, available, available_qty, ...item }) => ({
    ...item,
    quantity_total: item.quantity_total ?? quantity ?? total,
    quantity_available: available ?? available_qty ?? item.quantity_available,
  })),
);
export const equipmentBook = call<BookingEntry, Booking>('/equipment/book');
export const equipmentHold = call<HoldEntry>('/equipment/hold');

export const equipmentOut = bookings('/equipment/out');
export const equipmentDue = bookings('/equipment/due');
export const equipmentOverdue = bookings('/equipment/overdue');
export const equipmentReady = bookings('/equipment/ready');
export const equipmentDispatch = call<{ booking_id: number; crew_notes?: string }>(
  '/equipment/dispatch',
  { once: true },
);
export const equipmentReturn = call<ReturnEntry, Booking & { quantity_returned: number }>(
  '/equipment/return',
  { once: true },
);

/** What is out, and what of it comes back today. */
export const equipmentToday = makeCall<void, { out: Booking[]; due: Booking[] }>(
  'out and due',
  async (_, signal) => {
    const [out, due] = await Promise.all([
      equipmentOut(undefined, signal),
      equipmentDue(undefined, signal),
    ]);
    return { out, due };
  },
);

export const equipmentCrewList = listCall<void, { id: number; name: string }>(
  '/equipment/crew/list',
  'staff',
  { for: 'day' },
);
export const equipmentAssignments = listCall<void, Assignment>(
  '/equipment/crew/assignments',
  'assignments',
  { for: 'day' },
);
export const equipmentAssign = call<{ booking_id: number; staff_id: number }>(
  '/equipment/crew/assign',
  { for: 'day', once: true },
);
export const equipmentUnassign = call<{ assignment_id: number }>('/equipment/crew/unassign', {
  for: 'day',
  once: true,
});

export const equipmentCrew = makeCall<void, Crew>(
  'ready, staff and assignments',
  async (_, signal) => {
    const [ready, staff, assignments] = await Promise.all([
      equipmentReady(undefined, signal),
      equipmentCrewList(undefined, signal),
      equipmentAssignments(undefined, signal),
    ]);
    return { ready, staff, assignments };
  },
);

export const equipmentMyPay = call<
  void,
  { this_month: number; count: number; assignments: MyAssignment[] }
>('/equipment/crew/mypay');
export const equipmentMyLoads = listCall<void, CrewLoad>('/equipment/myloads', 'loads');
