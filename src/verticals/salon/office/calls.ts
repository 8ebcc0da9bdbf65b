import { call, listCall } from '../../../api/call';
import type { Service } from '../desk/calls';

/** What stands behind the salon's day: its people, its stock, its set-up. */

interface Overview {
  revenue_today: number;
  sessions_today: number;
  appointments_remaining: number;
  walkin_queue: number;
  staff_count: number;
}

interface AuditEntry {
  type: string;
  id: number;
  action: string;
  detail: string;
  timestamp?: string;
  user: string;
}

export interface BackBarItem {
  id: number;
  name: string;
  qty: number;
  unit: string;
  threshold: number;
}

export interface Attendance {
  id: number;
  name: string;
  clock_in?: string;
  clock_out?: string;
  hours?: number;
}

export interface StaffMember {
  id: number;
  name: string;
  phone?: string;
  role?: string;
  active?: boolean;
}

interface Utilisation {
  id: number;
  name: string;
  utilisation_pct: number;
  booked_hours: number;
  available_hours: number;
}

interface Settings {
  business_name: string;
  business_phone: string;
  business_hours: string;
  mpesa_till: string;
  currency: string;
  appointment_reminder_hours: string;
}

export const salonOverview = call<void, Overview>('/salon/dashboard', { for: 'day' });
export const salonAudit = call<{ days: number }, { entries: AuditEntry[] }>('/salon/audit', {
  for: 'business',
});

/** With id 0 it adds a service. */
export const salonServiceSave = call<Required<Service>>('/salon/services/save', {
  for: 'business',
});

export const salonBackBar = listCall<void, BackBarItem>('/salon/backbar');
export const salonBackBarSave = call<Omit<BackBarItem, 'id'>>('/salon/backbar/save');
export const salonRestock = call<{ item_id: number; qty: number }>('/salon/backbar/restock');

export const salonAttendance = listCall<void, Attendance>('/salon/attendance/today', 'staff');
export const salonClock = call<{ staff_id: number; action: 'in' | 'out' }>(
  '/salon/attendance/clock',
  { once: true },
);
/** The salon's own list of its people. How they sign in is no part of it. */
export const salonStaff = listCall<void, StaffMember>('/salon/staff', 'staff', { for: 'owner' });
/** With id 0 it adds somebody. */
export const salonStaffSave = call<Required<StaffMember>>('/salon/staff/save', { for: 'owner' });
export const salonUtilisation = listCall<{ period: 'day' | 'week' | 'month' }, Utilisation>(
  '/salon/utilisation',
  'items',
  { for: 'day' },
);

export const salonSettings = call<void, Settings>('/salon/settings');
/** Takes back all that was read, also what the form does not show. */
export const salonSettingsSave = call<Settings>('/salon/settings/save', { for: 'business' });
