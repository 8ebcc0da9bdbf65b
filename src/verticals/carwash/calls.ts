/*
 * Defines the car wash's requests and the shapes of their answers. The screens load or send
 * through these calls, and each `for` names who may use one: 'day' for the day's money, 'business'
 * for the week and for corrections. Calls without it, such as recording a wash, name no such limit
 * here.
 */
import { call, listCall, makeCall } from '../../api/call';
import { getTeam, type Person } from '../../core/staff';

/** One washed vehicle. */
export interface Wash {
  id: number;
  plate: string;
  service: string;
  attendant: string;
  amount: number;
  payment_status?: 'paid' | 'unpaid';
  recorded_at?: string;
}

export interface Service {
  id: number;
  name: string;
  price: number;
  description?: string;
}

export interface WashEntry {
  plate: string;
  service_id: number;
  attendant_id: number;
  payment_status: 'paid' | 'unpaid';
  /**
   * Not something the form asks for; it goes out with the wash as a UUID.
   */
  client_uuid?: string;
}

export const carwashServices = listCall<void, Service>('/carwash/services', 'services', {
  names: { price: ['base_price'], description: ['desc'] },
});
/** What a wash is put together from, as one answer. */
export const carwashChoices = makeCall<void, { services: Service[]; staff: Person[] }>(
  'services and staff',
  async (_, signal) => {
    // Both requests start at once and share the signal, so cancelling stops the two together. If
    // either fails, the whole answer fails: a wash needs a service and an attendant.
    const [services, staff] = await Promise.all([
      carwashServices(undefined, signal),
      getTeam({ kind: 'carwash' }, signal),
    ]);
    return { services, staff };
  },
);
/**
 * The reference travels with the wash, so that one sent twice, directly and again from the queue,
 * is counted once.
 */
export const carwashRecord = call<WashEntry>('/carwash/record', { reference: 'client_uuid' });
export const carwashToday = call<void, { washes: Wash[]; count: number }>('/carwash/today');

export interface DaySummary {
  collected: number;
  /** How much of it came in cash and how much by mobile money, where the server knows. */
  cash?: number | null;
  /**
   * If one share is known the other follows from the total: with 1,000 collected and 700 in cash,
   * 300 is mobile. Zero is a known share, null is not.
   */
  mobile?: number | null;
  total_cars: number;
  owed: number;
  attendants: { id: number; name: string; cars: number; collected: number }[];
}

export interface WeekSummary {
  days: { day: string; total: number }[];
  total: number;
  /**
   * Null or 0 leaves nothing to compare with, so no percentage is shown.
   */
  previous_total?: number | null;
}

interface AttendantDay {
  as_of?: string;
  cars?: number | null;
  collected?: number | null;
  /**
   * The attendant is left out because all these washes belong to the one who was asked for.
   */
  washes: Omit<Wash, 'attendant'>[];
}

export const carwashDay = call<void, DaySummary>('/carwash/day', { for: 'day' });
export const carwashWeek = call<void, WeekSummary>('/carwash/week', { for: 'business' });
export const carwashUnpaid = call<void, { washes: Wash[]; total: number }>('/carwash/unpaid', {
  for: 'day',
});
export const carwashSettle = call<{ id: number; method?: 'cash' }>('/carwash/settle', {
  for: 'day',
  once: true,
});
export const carwashAttendant = call<{ staff_id: number }, AttendantDay>('/carwash/attendant', {
  for: 'day',
});
/** Adds a correction that points at the wash, which itself stays in the log. */
export const carwashCorrect = call<{ id: number; service_id: number; reason: string }>(
  '/carwash/correct',
  { for: 'business' },
);
