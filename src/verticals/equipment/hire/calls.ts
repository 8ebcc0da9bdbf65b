import { call, listCall, makeCall } from '../../../api/call';

export type Method = 'cash' | 'mpesa' | 'bank';

/** A number of identical units. */
export interface Item {
  id: number;
  name: string;
  category?: string;
  /** For one unit. */
  daily_rate: number;
  deposit?: number;
  replacement_value?: number;
  /** Units owned. */
  quantity_total: number;
  /** Units free: today, or on every day that was asked for. */
  quantity_available: number;
}

/** Some units of one item, for one customer, from one day to another. */
export interface Booking {
  id: number;
  customer_name: string;
  item: string;
  quantity: number;
  out_date?: string;
  /** The day on which it is due back. */
  return_date?: string;
}

interface ReadyBooking extends Booking {
  customer_phone?: string;
  total_amount: number;
}

interface OutBooking extends Booking {
  total_amount: number;
  /** Both say the same. */
  overdue?: boolean;
  is_overdue?: boolean;
}

interface LateBooking extends Booking {
  phone?: string;
  customer_phone?: string;
  total_amount?: number;
  days_overdue?: number;
}

interface BookingEntry {
  customer_name: string;
  customer_phone?: string;
  item_id: number;
  quantity: number;
  out_date?: string;
  return_date?: string;
  /** The deposit was taken when booking. */
  deposit?: boolean;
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
interface Assignment {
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

interface MyAssignment extends Omit<Booking, 'return_date'> {
  role?: string;
  assigned_at?: string;
}

interface CrewLoad extends Omit<Booking, 'id'> {
  /** "dispatch", or else it is fetched. */
  type?: string;
  address?: string;
  role?: string;
}

interface Days {
  start_date?: string;
  end_date?: string;
}

/** Where only one of the two counts came, it stands for both. */
export const equipmentItems = listCall<Days, Item>('/equipment/items', 'items', {
  names: {
    quantity_total: ['quantity', 'total', 'available', 'available_qty'],
    quantity_available: ['available', 'available_qty', 'quantity', 'total'],
  },
});
export const equipmentBook = call<BookingEntry, { item?: string; quantity?: number }>(
  '/equipment/book',
);
export const equipmentHold = call<HoldEntry>('/equipment/hold');

export const equipmentOut = listCall<void, OutBooking>('/equipment/out', 'bookings', {
  names: { item: ['item_name', 'name'] },
});
export const equipmentDue = listCall<void, Booking>('/equipment/due', 'bookings');
export const equipmentOverdue = listCall<void, LateBooking>('/equipment/overdue', 'bookings');
export const equipmentReady = listCall<void, ReadyBooking>('/equipment/ready', 'bookings');
export const equipmentDispatch = call<{ booking_id: number; crew_notes?: string }>(
  '/equipment/dispatch',
  { once: true },
);
export const equipmentReturn = call<
  ReturnEntry,
  {
    customer_name: string;
    item: string;
    quantity: number;
    quantity_returned: number;
    shortfall_qty?: number;
  }
>('/equipment/return', { once: true });

/** What is out, and what of it comes back today. */
export const equipmentToday = makeCall<void, { out: OutBooking[]; due: Booking[] }>(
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
);
export const equipmentAssignments = listCall<void, Assignment>(
  '/equipment/crew/assignments',
  'assignments',
);
export const equipmentAssign = call<{ booking_id: number; staff_id: number }>(
  '/equipment/crew/assign',
  { once: true },
);
export const equipmentUnassign = call<{ assignment_id: number }>('/equipment/crew/unassign', {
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
