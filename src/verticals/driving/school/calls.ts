/*
 * Declares the driving school's server calls and the shapes of what they send and answer. Screens
 * hand the read calls to useLoad, and forms hand the write calls to useSave or EntryForm. A
 * listCall also names the field of the answer that holds the list, so its screens work on that
 * array directly, while a plain call gives them the whole answer. The fields named under
 * only.business are the money and commission figures and the count of payments.
 */
import { call, listCall } from '../../../api/call';
import type { Span } from '../../../kit/format';
import type { Lesson } from '../lessons/calls';

interface Dashboard {
  today: { lessons_total: number; lessons_attended: number; lessons_remaining: number };
  month: { revenue: number; payments_count: number };
  /** Counts of students. */
  students: { active: number; near_end: number; arrears: number };
  /**
   * The dashboard picks a colour and a target screen by type, and still shows a row for a type
   * that it does not know.
   */
  alerts: { type: string; message: string }[];
}

export const drivingDashboard = call<void, Dashboard>('/driving/dashboard', {
  only: { business: ['revenue', 'payments_count'] },
});

export interface Vehicle {
  id: number;
  plate: string;
  make_model: string;
  class_id: number;
  class_name: string;
  dual_controls: boolean;
  assigned_instructor_name?: string;
  /**
   * A missing or zero reading leaves the vehicle without a km figure in the register and keeps it
   * out of the service list.
   */
  current_km?: number;
  /** The reading at which the next service falls due. */
  next_service_km?: number;
  fuel_type: string;
}

/**
 * What the form for a new vehicle sends. The fuel is limited to two values here, while a Vehicle
 * that is read back may hold any string.
 */
interface VehicleEntry {
  plate: string;
  make_model: string;
  class_id: number;
  fuel_type: 'petrol' | 'diesel';
  current_km: number;
}

interface VehicleUse {
  id: number;
  plate: string;
  make_model: string;
  lessons_count: number;
  total_hours: number;
  fuel_cost: number;
  cost_per_lesson: number;
}

interface FuelEntry {
  id: number;
  vehicle_plate: string;
  litres: number;
  date: string;
  mileage_at?: number;
  recorded_by?: string;
  cost: number;
}

export const drivingVehicles = call<void, { vehicles: Vehicle[]; alerts: { message: string }[] }>(
  '/driving/vehicles',
);
export const drivingAddVehicle = call<VehicleEntry>('/driving/vehicles/create');
export const drivingUtilisation = listCall<{ period: Span }, VehicleUse>(
  '/driving/vehicles/utilisation',
  'vehicles',
  { only: { business: ['fuel_cost', 'cost_per_lesson'] } },
);
export const drivingFuel = listCall<void, FuelEntry>('/driving/vehicles/fuel/list', 'entries');
/**
 * The reading goes out as mileage, while the log reads its own from mileage_at.
 */
export const drivingAddFuel = call<{
  vehicle_id: number;
  litres: number;
  cost: number;
  mileage: number;
}>('/driving/vehicles/fuel');

interface StaffMember {
  id: number;
  /**
   * This, and not id, is what the staff register passes on as instructor_id to the lesson log.
   */
  user_id?: number;
  name: string;
  role: string;
  phone: string;
  /** In shillings for each lesson. */
  commission_rate: number;
}

interface LessonLog {
  /** How many lessons each instructor had in the period. */
  by_instructor: { id: number; name: string; attended: number; absent: number; total: number }[];
  /**
   * These lessons come without duration_hours, so code that needs the length of a lesson cannot
   * take it from here.
   */
  lessons: Omit<Lesson, 'duration_hours'>[];
}

export const drivingStaff = listCall<void, StaffMember>('/driving/staff/list', 'staff', {
  only: { business: ['commission_rate'] },
});
export const drivingLessonLog = call<{ period: Span; instructor_id?: number }, LessonLog>(
  '/driving/staff/lessons',
);

/** A stored record may lack any of these. */
export interface Settings {
  /**
   * Where a value is absent, the settings form falls back on 19, 1, 14, 2, 6 and 15 for the six
   * numbers in this order, on false for the deduction and on true for the receipts.
   */
  day_rollover_hour?: number;
  default_lesson_duration?: number;
  at_risk_threshold_days?: number;
  near_end_threshold?: number;
  max_lessons_per_vehicle_per_day?: number;
  fuel_rate_per_km?: number;
  cancellation_deducts_lesson?: boolean;
  receipt_auto_send?: boolean;
}

interface School {
  business: { name?: string; phone?: string; city?: string };
  classes: { id: number; code: string; name: string; active: boolean }[];
  packages: {
    id: number;
    name: string;
    class_id: number;
    class_name: string;
    lesson_count: number;
    price: number;
    active: boolean;
  }[];
  settings: Settings;
}

/**
 * One answer serves several screens: the settings, the business profile, the classes and packages,
 * and the choice of class for a new vehicle.
 */
export const drivingSchool = call<void, School>('/driving/settings');
/**
 * Since each field of Settings is optional, the type check does not notice one that a caller
 * leaves out. The forms spread the loaded record first, which carries along the fields that they
 * do not show.
 */
export const drivingSaveSettings = call<Settings>('/driving/settings/save', {
  for: 'business',
  once: true,
});
export const drivingSetup = call<
  void,
  {
    done: number;
    total: number;
    complete: boolean;
    steps: { key: string; label: string; done: boolean }[];
  }
>('/driving/setup/progress');
