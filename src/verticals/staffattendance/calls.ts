/*
 * Declares the server calls of staff attendance as typed functions built by call, together with
 * the shapes that go out and come back. The first type argument is what is sent, void where
 * nothing is, and the second is the answer, left out for calls that only write. The options say
 * whom a call is for, which fields only one role receives, and which calls are marked once.
 * Reports over a span of time share ByPeriod, and records of work extend Times. Pay rates, rota
 * days, profile and settings use one shape for reading and saving, so a changed field affects both
 * directions.
 */
import { call } from '../../api/call';

/** What staff attendance asks of the server. Times of day and lengths of time are hours: 7.5 is 7:30. */

export type Period = 'week' | 'month';
type ByPeriod = { period: Period };

/** When somebody came and went. Times come as the server writes them. */
interface Times {
  /**
   * Either time may be missing while hours is always there, so whoever shows a record must allow
   * for a gap.
   */
  clock_in?: string;
  clock_out?: string;
  hours: number;
}

export interface Attendance extends Times {
  id: number;
  name: string;
  status: 'not_in' | 'in' | 'out';
  late_minutes: number;
}

/**
 * The status is left out because the list a person stands in already tells it: present, not_yet or
 * clocked_out.
 */
type Listed = Omit<Attendance, 'status'>[];

interface Present {
  count_in: number;
  count_expected: number;
  count_not_yet: number;
  count_out: number;
  present: Listed;
  not_yet: Listed;
  clocked_out: Listed;
}

interface Dashboard {
  today_present: number;
  today_absent: number;
  today_late: number;
  /** Only the owner is told. */
  labour_cost_today?: number;
  alerts: { type: string; message: string }[];
  staff: Attendance[];
}

export const attendanceToday = call<void, { date: string; staff: Attendance[] }>(
  '/attendance/today',
);
export const attendancePresent = call<void, Present>('/attendance/present');
/**
 * Because of this limit labour_cost_today is optional in Dashboard, and code that shows it must
 * cope with undefined.
 */
export const attendanceDashboard = call<void, Dashboard>('/attendance/dashboard', {
  only: { owner: ['labour_cost_today'] },
});
export const attendanceClock = call<{ staff_id: number; action: 'in' | 'out' }>(
  '/attendance/clock',
  { once: true },
);

interface Shift extends Times {
  id: number;
  staff_name: string;
  date: string;
  late_minutes: number;
}

interface Absence {
  id: number;
  staff_name: string;
  date: string;
  reason: string;
  note?: string;
}

export const attendanceHistory = call<ByPeriod, { total_records: number; records: Shift[] }>(
  '/attendance/history',
);
/**
 * The action has a single allowed value, yet the caller still has to send it.
 */
export const attendanceAbsences = call<{ action: 'list' }, { absences: Absence[] }>(
  '/attendance/absence',
);

interface Late {
  name: string;
  late_count: number;
  avg_late_minutes: number;
  total_lost_hours: number;
}

interface Punctuality {
  name: string;
  on_time_pct: number;
  total_late_days: number;
  total_days: number;
}

interface Rate {
  name: string;
  actual_days: number;
  expected_days: number;
  rate_pct: number;
}

interface Overtime {
  name: string;
  regular_hours: number;
  overtime_hours: number;
  overtime_cost: number;
}

interface Variance {
  id: number;
  name: string;
  scheduled: number;
  actual: number;
  gap: number;
  cost_of_gap: number;
}

export const attendanceLate = call<ByPeriod, { staff: Late[] }>('/attendance/late');
export const attendancePunctuality = call<ByPeriod, { staff: Punctuality[] }>(
  '/attendance/punctuality',
);
export const attendanceRate = call<ByPeriod, { overall_rate: number; staff: Rate[] }>(
  '/attendance/rate',
);
export const attendanceLabourCost = call<
  ByPeriod,
  { total_cost: number; by_person: { name: string; hours: number; cost: number }[] }
>('/attendance/labour-cost', { for: 'business' });
export const attendanceOvertime = call<
  ByPeriod,
  {
    total_overtime_hours: number;
    total_overtime_cost: number;
    threshold: number;
    staff: Overtime[];
  }
>('/attendance/overtime', { for: 'business' });
export const attendanceVariance = call<
  ByPeriod,
  { total_gap: number; total_cost: number; staff: Variance[] }
>('/attendance/variance', { for: 'business' });

interface Day extends Times {
  date: string;
}

/**
 * Takes only a period and no staff_id, unlike attendanceStatement, where a person may be named.
 */
export const attendanceMyHours = call<
  ByPeriod,
  { total_hours: number; days_worked: number; total_pay: number; days: Day[] }
>('/attendance/my-hours');

export type RateType = 'daily' | 'hourly' | 'monthly';

/**
 * An amount means nothing without its rate_type: 500 may be for an hour, a day or a month.
 */
interface Pay {
  id: number;
  name: string;
  days_worked: number;
  hours: number;
  rate_amount: number;
  rate_type: RateType;
  gross: number;
  advances: number;
  net: number;
}

/**
 * Shared by the pay summary and the payroll, of which only the payroll is restricted to business.
 */
export interface PayList {
  total_gross: number;
  total_net: number;
  staff: Pay[];
}

/**
 * In Pay, advances is a sum; here it is the list, and the sum is advances_total. Without the Omit
 * the interface would not compile, as a list cannot stand in for a number.
 */
interface Statement extends Omit<Pay, 'id' | 'hours' | 'advances'> {
  total_hours: number;
  advances_total: number;
  days: Day[];
  advances: { id: number; date: string; amount: number; note?: string }[];
}

export const attendancePaySummary = call<ByPeriod, PayList>('/attendance/pay-summary');
export const attendancePayroll = call<ByPeriod, PayList>('/attendance/payroll', {
  for: 'business',
});
export const attendanceStatement = call<ByPeriod & { staff_id?: number }, Statement>(
  '/attendance/pay-statement',
);

interface Advance {
  id: number;
  staff_name: string;
  date: string;
  note?: string;
  amount: number;
  /** "active", or any other word for one that was paid back or taken off the pay. */
  status: string;
}

export interface AdvanceEntry {
  staff_id: number;
  amount: number;
  note: string;
}

export interface RepayEntry {
  action: 'repay';
  advance_id: number;
}

export const attendanceAdvances = call<void, { advances: Advance[] }>('/attendance/advances');
/**
 * Uses the same path as attendanceRepay. The body tells them apart: a repayment carries the action
 * "repay" and an advance_id, a new advance has a person, an amount and a note.
 */
export const attendanceAdvance = call<AdvanceEntry>('/attendance/advance', {
  for: 'business',
});
export const attendanceRepay = call<RepayEntry>('/attendance/advance', {
  for: 'business',
  once: true,
});

/**
 * A shift from 22 to 6 lasts 8 hours: 24 has to be added to an end that lies before the start.
 * Both hours are required even on a day that is_off.
 */
export interface RotaDay {
  day: string;
  start: number;
  /** Before the start, it is on the next morning. */
  end: number;
  is_off: boolean;
}

export interface Rota {
  id: number;
  name: string;
  days: RotaDay[];
}

export const attendanceSchedule = call<void, { day_start: number; day_end: number; staff: Rota[] }>(
  '/attendance/schedule',
);
/**
 * Takes the days in the shape attendanceSchedule gives them, so an edited rota can be sent back
 * without conversion.
 */
export const attendanceScheduleSave = call<{ staff_id: number; days: RotaDay[] }>(
  '/attendance/schedule/save',
  { once: true },
);

export interface PayRate {
  rate_type: RateType;
  rate_amount: number;
  overtime_multiplier: number;
}

export const attendancePayRates = call<
  void,
  { staff: (PayRate & { id: number; name: string; role?: string })[] }
>('/attendance/pay-rates', { for: 'business' });
/**
 * Narrower than reading: the rates can be listed for business, but saving one is for the owner.
 */
export const attendancePayRateSave = call<PayRate & { staff_id: number }>(
  '/attendance/pay-rates/save',
  { for: 'owner', once: true },
);

export interface BusinessProfile {
  business_name?: string;
  owner_name?: string;
  owner_phone?: string;
  city?: string;
  currency?: string;
}

/**
 * No field is optional, so a save has to send the full set, not just what changed. day_start is in
 * hours, 8.5 being 8:30, while late_threshold is in minutes; mixing them up would still compile.
 */
export interface Settings {
  day_start: number;
  day_end: number;
  /** Minutes. */
  late_threshold: number;
  overtime_after: number;
  pay_period: string;
  auto_clock_out: boolean;
  /** When the next working day begins. */
  day_rollover: number;
}

export const attendanceProfile = call<void, BusinessProfile>('/attendance/profile');
export const attendanceProfileSave = call<BusinessProfile>('/attendance/profile/save', {
  once: true,
});
export const attendanceSettings = call<void, Settings>('/attendance/settings');
export const attendanceSettingsSave = call<Settings>('/attendance/settings/save', {
  for: 'owner',
  once: true,
});
