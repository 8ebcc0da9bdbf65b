import { call } from '../../../api/call';

export interface GymClass {
  id: number;
  name: string;
  time: string;
  trainer: string;
  booked: number;
  capacity: number;
  /** A status of "waitlisted" is a place on the waiting list. */
  bookings?: { id: number; member_name: string; status: string }[];
}

/** Today's classes. */
export const gymClasses = call<void, { classes: GymClass[] }>('/gym/class/list');
/** Books a place, or for a full class one on its waiting list. */
export const gymClassBook = call<{ class_id: number; member_id: number }>('/gym/class/book', {
  once: true,
});
export const gymClassCancel = call<{ booking_id: number }>('/gym/class/cancel', { once: true });

export interface Attendance {
  name: string;
  trainer: string;
  capacity: number;
  attended: number;
  no_show: number;
}

export const gymClassAttendance = call<void, { classes: Attendance[] }>('/gym/class/attendance');

export interface Package {
  id: number;
  member_name: string;
  package_name: string;
  sessions_total: number;
  sessions_used: number;
  /** What it has earned the trainer so far. */
  total_commission: number;
}

export interface Client {
  id: number;
  member_name: string;
  member_number: string;
  sessions_total: number;
  sessions_used: number;
  sessions_remaining: number;
  earnings: number;
}

/** The packages and clients of the trainer who is signed in. */
export const gymTrainerMyClients = call<
  void,
  { packages: Package[]; clients: Client[]; total_earned: number }
>('/gym/training/mine');
export const gymPtRecord = call<{ package_id: number }>('/gym/training/record');

export interface Trainer {
  id: number;
  name: string;
  sessions: number;
  active_packages: number;
  revenue: number;
  commission: number;
  unsettled: number;
  /** A fraction: 0.6 is 60%. */
  commission_rate: number;
}

export const gymTrainerCommission = call<void, { trainers: Trainer[] }>(
  '/gym/training/commission',
  { for: 'business' },
);
