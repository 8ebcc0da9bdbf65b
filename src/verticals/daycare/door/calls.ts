import { call } from '../../../api/call';
import { orAlready } from '../calls';

export interface Arrival {
  child_name?: string;
  check_in_time?: string;
  already_on_site?: boolean;
}

export const daycareCheckin = orAlready(
  call<{ child_id: number; dropped_off_by: string }, Arrival>('/daycare/checkin', { once: true }),
  'already_on_site',
);

interface CheckoutEntry {
  attendance_id: number;
  collected_by: string;
  /** For somebody who is not on the child's list. */
  override_reason?: string;
  approved_by_staff_id?: number;
}

interface Departure {
  child_name?: string;
  check_out_time?: string;
  override_logged?: boolean;
  already_collected?: boolean;
}

export const daycareCheckout = orAlready(
  call<CheckoutEntry, Departure>('/daycare/checkout', { once: true }),
  'already_collected',
);

/** A child that went home with somebody who is not on its list. */
export interface Override {
  child_name: string;
  collector_name: string;
  date: string;
  approved_by: string;
  reason?: string;
  collector_id?: string;
  relation?: string;
  time?: string;
  notes?: string;
}

export const daycareOverrides = call<void, { overrides: Override[] }>('/daycare/override/list', {
  for: 'business',
});

export interface OnSiteRoom {
  /** Both are the room's name. */
  name: string;
  room: string;
  children_count: number;
  enrolled: number;
  staff_count: number;
  /** Children to staff at this moment. */
  ratio: string;
  ratio_ok: boolean;
  breach: boolean;
  /** How many more staff the room needs. */
  shortfall: number;
  /** The most children for one of the staff. */
  ratio_limit: number;
  children: {
    id: number;
    name: string;
    check_in_time: string;
    dropped_off_by: string;
    parent_phone: string;
  }[];
  staff: { id: number; name: string }[];
}

export const daycareOnsite = call<
  void,
  { rooms: OnSiteRoom[]; total_on_site: number; timestamp: string }
>('/daycare/onsite');

export const daycareAbsence = call<{ child_id: number; reason: string }>('/daycare/absence', {
  once: true,
});

/** In percent. */
interface AttendanceRates {
  per_child: { name: string; attendance_pct?: number; trend?: string; unexplained?: number }[];
  per_class: { room_name: string; avg_pct?: number }[];
  per_term: { term_name: string; avg_daily_pct?: number }[];
}

export const daycareAttendanceRates = call<void, AttendanceRates>('/daycare/attendance/rates', {
  for: 'business',
});

/** The room of the teacher who asks. */
export const daycareMyRoom = call<
  void,
  {
    room?: { name: string };
    children: {
      name: string;
      allergies?: string[];
      status: string;
      daily_report_sent?: boolean;
    }[];
  }
>('/daycare/myroom');
