/*
 * Declares the calls by which the front desk screens reach the server, with the shape of what goes
 * out and what comes back. Each constant ties a path under /salon to its types, so a screen can
 * hand it to useLoad, useSave or useOutbox and work with typed data. Optional fields are ones the
 * server may leave out, and the screens supply the fallback. Only salonBook brings its own reading
 * of the answer, because a clash there has to end as a failure.
 */
import { call, listCall, Refusal } from '../../../api/call';

/** What the front desk reads and writes. Times of day are numbers of hours: 14.5 is 2:30 PM. */

export interface Service {
  id: number;
  name: string;
  /** Missing or 0 where it depends. */
  price?: number;
  /** In minutes. */
  duration?: number;
  commission_percent?: number;
  active?: boolean;
}

export type Method = 'cash' | 'mpesa' | 'card' | 'credit';

/** One finished service: who did it for whom, and what was paid. */
export interface SessionEntry {
  customer_name: string;
  stylist_id: number;
  service_id: number;
  /** Left out, it is the service's price. */
  amount?: number;
  payment_status: 'paid' | 'unpaid';
  payment_method: Method;
  tip_amount: number;
  notes: string;
}

/**
 * Carries names where SessionEntry carries ids, so RecordScreen can word its confirmation from the
 * answer alone.
 */
interface Recorded {
  service: string;
  amount: number;
  stylist: string;
  payment_method: string;
  tip_amount: number;
}

interface DaySummary {
  total_sessions: number;
  total_collected: number;
  /**
   * A method may be missing from it, or the whole object may be; the dashboard shows its four
   * tiles only where the object is there.
   */
  by_method?: Partial<Record<Method, number>>;
  tips_total: number;
  unpaid_count: number;
  stylists: { id: number; name: string; sessions: number; tips?: number; collected?: number }[];
}

export interface Appointment {
  id: number;
  time_start: number;
  /** In minutes. */
  duration?: number;
  /**
   * Any string is accepted: statusPill gives one it has no colours for the look of a booked
   * appointment.
   */
  status: string;
  client_name: string;
  service_name: string;
}

export interface Column {
  id: number;
  name: string;
  appointments?: Appointment[];
}

interface BookingEntry {
  client_name: string;
  client_phone: string;
  service_id: number;
  stylist_id: number;
  appt_date: string;
  time_start: number;
  notes: string;
}

interface MyDay {
  appointments: Appointment[];
  sessions: { id: number; customer?: string; service: string; commission?: number }[];
  totals: { sessions?: number; collected?: number; commission?: number };
}

export interface WalkIn {
  id: number;
  position: number;
  client_name: string;
  service?: string;
  /** In minutes. */
  estimated_wait: number;
  added_time: string;
}

export const salonServices = listCall<void, Service>('/salon/services', 'services', {
  only: { business: ['commission_percent'] },
});
export const salonDay = call<void, DaySummary>('/salon/day', { for: 'day' });
export const salonRecord = call<SessionEntry, Recorded>('/salon/record');

export const salonDiary = call<{ target_date: string }, { stylists: Column[] }>('/salon/diary');
/** A `conflict` says, in whatever form, that somebody has the stylist then. */
export const salonBook = call<BookingEntry, { conflict?: unknown }>('/salon/book', {
  read: answer => {
    // An empty answer is read as an empty object, since destructuring null or undefined would
    // throw.
    const { success, conflict } = (answer ?? {}) as { success?: boolean; conflict?: unknown };
    // Both parts count: an answer that has a conflict and also success passes as booked.
    if (conflict && !success) throw new Refusal({ conflict });
    return {};
  },
});
export const salonMyDiary = call<void, MyDay>('/salon/my-diary');

export const salonWalkins = listCall<void, WalkIn>('/salon/walkin/queue', 'queue');
/**
 * `service_id` is null where no service was picked; AddForm turns its own 0 into that.
 */
export const salonWalkinAdd = call<{ client_name: string; service_id: number | null }>(
  '/salon/walkin/add',
);
export const salonWalkinSeat = call<{ walkin_id: number; stylist_id: number }>(
  '/salon/walkin/seat',
  { once: true },
);
export const salonWalkinCancel = call<{ walkin_id: number }>('/salon/walkin/cancel', {
  once: true,
});
