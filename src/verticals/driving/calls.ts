/*
 * Pairs the paths of the driving school's server with the types of what is sent and what comes
 * back, so that screens call typed functions. `call` gives the whole answer, `listCall` also names
 * the field that holds the list, and `makeCall` wraps a function of our own, as `studentsFor` does
 * to join two reads. Types are gone at run time, so a field marked optional has to be expected
 * missing by whoever shows it.
 */
import { call, done, listCall, makeCall } from '../../api/call';

/** Money is in shillings, distances in kilometres, days are "YYYY-MM-DD" and times "HH:MM". */

export type Period = 'day' | 'week' | 'month' | 'quarter' | 'year';

// Dashboard

interface Dashboard {
  today: { lessons_total: number; lessons_attended: number; lessons_remaining: number };
  /**
   * Both names are repeated as strings in `drivingDashboard`, so a rename here has to be made
   * there as well.
   */
  month: { revenue: number; payments_count: number };
  /** Counts of students. */
  students: { active: number; near_end: number; arrears: number };
  alerts: { type: string; message: string }[];
}

/**
 * The request is marked for "day", while the two money figures are listed apart under "business".
 * A new figure that belongs with them has to be added to that list too.
 */
export const drivingDashboard = call<void, Dashboard>('/driving/dashboard', {
  for: 'day',
  only: { business: ['revenue', 'payments_count'] },
});

// Students

export interface Student {
  id: number;
  name: string;
  phone: string;
  class_id?: number;
  /** The licence class's short code. */
  class_code: string;
  package_name: string;
  /** "active", "completed" or another. */
  status: string;
  lessons_remaining: number;
  balance_owed: number;
}

/** All that the school knows of one student. */
export interface StudentRecord extends Student {
  email?: string;
  id_number?: string;
  instructor_name?: string;
  enrolled_date: string;
  exam_date?: string;
  lessons_completed: number;
  package_lessons: number;
  total_paid: number;
  total_due: number;
  /** In percent; 0 before the first mock exam. */
  mock_score?: number;
  theory_completed: boolean;
  /** Missing before the first lesson. */
  last_lesson_date?: string;
}

/**
 * The lists are not optional even where `student` is, so a caller has to check `student` itself
 * and cannot tell an unknown id from empty lists.
 */
interface StudentFile {
  /** Missing when nobody has that id. */
  student?: StudentRecord;
  lessons: Lesson[];
  payments: {
    id: number;
    amount: number;
    method: string;
    payment_date: string;
    recorded_by?: string;
  }[];
}

/**
 * Unlike in `StudentRecord`, `id_number` and `email` are required here. A form that leaves them
 * blank passes an empty string.
 */
interface Enrolment {
  name: string;
  phone: string;
  class_id: number;
  package_id: number;
  id_number: string;
  email: string;
}

/**
 * Both filters are optional and can be given alone: `studentsFor` sends a status without a search.
 */
export const drivingStudents = listCall<{ search?: string; status?: string }, Student>(
  '/driving/students',
  'students',
);
export const drivingStudent = call<{ id: number }, StudentFile>('/driving/students/detail');
export const drivingEnrol = call<Enrolment, { id: number; ref: string }>(
  '/driving/students/create',
);

/** Whom a form can be about: the active students, and the one it was opened for, active or not. */
export const studentsFor = makeCall<{ opened?: number }, Student[]>(
  'students for a form',
  async ({ opened }, signal) => {
    // The caller's signal is handed to this read and to the one below, so a cancelled load
    // concerns whichever is under way.
    const students = await drivingStudents({ status: 'active' }, signal);
    // Without an id, or with 0, the active students are enough. With active ids 1 and 7, opening
    // for 7 returns the list as it is, while opening for 9 costs a second read.
    if (!opened || students.some(({ id }) => id === opened)) return students;
    const { student } = await drivingStudent({ id: opened }, signal);
    // The added student goes first, and cannot appear twice because the check above found no such
    // id in the list. An id that nobody has leaves the active students alone.
    return student ? [student, ...students] : students;
  },
);

/**
 * The three fields that the student lists share, plus the ones named.
 * `ListedStudent<'balance_owed'>` has `id`, `name`, `class_code` and `balance_owed`. A field that
 * is optional in `StudentRecord` stays optional here.
 */
type ListedStudent<Field extends keyof StudentRecord> = Pick<
  StudentRecord,
  'id' | 'name' | 'class_code' | Field
>;

/**
 * `last_lesson_date` may be missing, so a row must also make sense for a student who has had no
 * lesson.
 */
export const drivingAtRisk = listCall<void, ListedStudent<'last_lesson_date'>>(
  '/driving/students/atrisk',
  'students',
  { for: 'day' },
);
export const drivingNearEnd = listCall<void, ListedStudent<'package_name' | 'lessons_remaining'>>(
  '/driving/students/nearend',
  'students',
);
export const drivingOverdue = listCall<
  void,
  ListedStudent<'total_paid' | 'total_due' | 'balance_owed'>
>('/driving/students/overdue', 'students', { for: 'day' });
export const drivingLapsed = listCall<
  void,
  ListedStudent<'last_lesson_date' | 'lessons_remaining'>
>('/driving/students/lapsed', 'students', { for: 'day' });

// Lessons

export interface Lesson {
  id: number;
  scheduled_date: string;
  scheduled_time: string;
  student_name: string;
  instructor_name: string;
  vehicle_plate: string;
  duration_hours: number;
  /** "scheduled", "attended", "absent", "cancelled" or another. */
  status: string;
}

interface LessonEntry {
  student_id: number;
  instructor_id: number;
  vehicle_id: number;
  date: string;
  time: string;
  /** In hours. */
  duration: number;
  notes: string;
}

/**
 * The counts come beside the lessons, which is why this is a `call` and not a `listCall`.
 */
export const drivingToday = call<
  void,
  { lessons: Lesson[]; stats: { total: number; attended: number; remaining: number } }
>('/driving/lessons/today');
/**
 * The lessons arrive already grouped by day, and the answer repeats the bounds of the week it
 * covers.
 */
export const drivingWeek = call<
  { week_start: string },
  { week_start: string; week_end: string; days: { date: string; lessons: Lesson[] }[] }
>('/driving/lessons/week');
export const drivingSchedule = call<LessonEntry>('/driving/lessons/schedule', { read: done });
/**
 * "scheduled" is not among the statuses that can be sent, so the type offers no way to undo a
 * mark.
 */
export const drivingAttend = call<{
  lesson_id: number;
  status: 'attended' | 'absent' | 'cancelled';
}>('/driving/lessons/attend', { read: done, once: true });
/**
 * One request covers one topic and the whole group of students who sat through it.
 */
export const drivingTheory = call<{ topic: string; student_ids: number[] }>(
  '/driving/theory/record',
  { read: done },
);

// Money

export type PaymentMethod = 'cash' | 'mpesa' | 'bank';

/**
 * `client_ref` is optional for callers because `drivingPay` names it as its `reference`. The
 * string there and the field here must stay the same.
 */
interface PaymentEntry {
  student_id: number;
  amount: number;
  method: PaymentMethod;
  /** An M-Pesa code or a receipt number. */
  ref: string;
  client_ref?: string;
}

/**
 * There is no field for bank payments, although `PaymentMethod` allows them, so cash plus M-Pesa
 * cannot stand in for `total`.
 */
interface Takings {
  total: number;
  cash: number;
  mpesa: number;
  by_person: { name: string; amount: number }[];
  payments: {
    id: number;
    student_id: number;
    student_name: string;
    method: string;
    reference?: string;
    recorded_by?: string;
    amount: number;
  }[];
}

/**
 * `by_age` is typed by plain strings, so a misspelt age compiles and reads as undefined.
 */
interface Arrears {
  total: number;
  /** The largest debt first. */
  students: (ListedStudent<'balance_owed'> & { days_enrolled: number })[];
  /** What is outstanding by age in days: "0_7", "8_14", "15_30", "31_60" and "60_plus". */
  by_age: Record<string, number>;
}

/**
 * With 5,000 expected and 4,800 counted, `variance` is -200; a drawer with too much in it gives a
 * number above 0.
 */
interface Shift {
  id: number;
  date: string;
  expected_cash: number;
  counted_cash: number;
  /** Below 0 when the drawer was short. */
  variance: number;
  closed_by?: string;
}

export interface ShiftResult {
  expected: number;
  counted: number;
  variance: number;
}

export const drivingPay = call<PaymentEntry, { receipt_ref: string; balance_owed: number }>(
  '/driving/payments/create',
  { reference: 'client_ref', prefix: 'PAY' },
);
export const drivingTakings = call<void, Takings>('/driving/money/today', { for: 'day' });
export const drivingArrears = call<void, Arrears>('/driving/money/arrears', { for: 'day' });
/**
 * `unpaid_only` has no default here, so the caller states which of the two lists it wants.
 */
export const drivingInstalments = listCall<
  { unpaid_only: boolean },
  { id: number; student_id: number; student_name: string; due_date: string; amount: number }
>('/driving/instalments', 'instalments', { for: 'day' });
export const drivingBalances = call<
  void,
  {
    students: ListedStudent<
      'package_name' | 'lessons_remaining' | 'lessons_completed' | 'package_lessons'
    >[];
    summary: { total: number; near_end: number };
  }
>('/driving/packages/balances');
/**
 * Only the count and the notes are sent. What the drawer should have held comes back in the
 * answer, together with the difference.
 */
export const drivingCloseShift = call<{ counted_cash: number; notes: string }, ShiftResult>(
  '/driving/shift/close',
  { for: 'day' },
);
export const drivingShifts = call<{ period: Period }, { total_variance: number; shifts: Shift[] }>(
  '/driving/shift/history',
  { for: 'day' },
);

// Vehicles

export interface Vehicle {
  id: number;
  plate: string;
  make_model: string;
  class_id: number;
  class_name: string;
  dual_controls: boolean;
  assigned_instructor_name?: string;
  /**
   * The last known reading, against which the fuel form checks a new mileage. It may be missing,
   * and then there is nothing to compare with.
   */
  current_km?: number;
  /** The reading at which the next service falls due. */
  next_service_km?: number;
  fuel_type: string;
}

/**
 * `fuel_type` is one of two words on the way in but a plain string in `Vehicle`, so a screen that
 * shows it must cope with others.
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

/**
 * Alerts about the vehicles travel with the list, so the answer is an object and callers take
 * `vehicles` out of it.
 */
export const drivingVehicles = call<void, { vehicles: Vehicle[]; alerts: { message: string }[] }>(
  '/driving/vehicles',
);
export const drivingAddVehicle = call<VehicleEntry>('/driving/vehicles/create', {
  for: 'business',
  read: done,
});
export const drivingUtilisation = listCall<{ period: Period }, VehicleUse>(
  '/driving/vehicles/utilisation',
  'vehicles',
  { for: 'business' },
);
export const drivingFuel = listCall<void, FuelEntry>('/driving/vehicles/fuel/list', 'entries');
/**
 * `mileage` is required when a fill-up is recorded, yet comes back as the optional `mileage_at`.
 * The paths differ as well: the list lies under `/list`.
 */
export const drivingAddFuel = call<{
  vehicle_id: number;
  litres: number;
  cost: number;
  mileage: number;
}>('/driving/vehicles/fuel', { read: done });

// Instructors. Everywhere an instructor is named by the `user_id` of the staff member.

interface StaffMember {
  /**
   * Not the id that lessons and earnings refer to; that is `user_id` below. Both are numbers, so
   * the compiler does not notice when they are mixed up.
   */
  id: number;
  /**
   * May be missing. Such a person cannot be named as an instructor and has to be left out of any
   * choice of one.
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
  lessons: Lesson[];
}

interface Earning {
  instructor_id: number;
  instructor_name: string;
  lessons_taught: number;
  commission_rate: number;
  total_earned: number;
}

/**
 * The rows carry the instructor's id beside the name, so two periods can be compared by id even
 * when names are alike.
 */
interface Reconciliation {
  total_lessons: number;
  total_fees: number;
  total_gap: number;
  instructors: {
    instructor_id: number;
    instructor_name: string;
    lessons_taught: number;
    fees_received: number;
    student_count: number;
    /** Taught but not paid for, in shillings. */
    gap: number;
  }[];
}

/**
 * The rate is listed apart under "business", while the names and phones are not.
 */
export const drivingStaff = listCall<void, StaffMember>('/driving/staff/list', 'staff', {
  only: { business: ['commission_rate'] },
});
/**
 * Without `instructor_id` the request names no one, and the answer has a row of counts for each
 * instructor.
 */
export const drivingLessonLog = call<{ period: Period; instructor_id?: number }, LessonLog>(
  '/driving/staff/lessons',
  { for: 'business' },
);
export const drivingEarnings = listCall<{ period: Period; instructor_id?: number }, Earning>(
  '/driving/staff/earnings',
  'earnings',
);
export const drivingReconciliation = call<{ period: Period }, Reconciliation>(
  '/driving/staff/reconciliation',
  { for: 'business' },
);

// Reports

/** Without a field when there is nothing to report yet. */
interface Profit {
  /**
   * Missing is not the same as 0 here: 0 is a figure to show, while a missing one means that there
   * is no report yet.
   */
  sales?: number;
  commission?: number;
  gross_profit?: number;
  expenses?: number;
  net_profit?: number;
  expense_breakdown?: { category: string; amount: number }[];
}

/** Without a field when there is nothing to report yet. */
interface Collection {
  billed?: number;
  collected?: number;
  /** In percent. */
  rate?: number;
  by_class?: { class: string; collected: number; billed: number; rate: number }[];
}

interface VehicleCost {
  vehicle_id: number;
  plate: string;
  make_model: string;
  fuel_cost: number;
  maintenance_cost: number;
  total_cost: number;
}

export const drivingProfit = call<{ period: Period }, Profit>('/driving/reports/pnl', {
  for: 'business',
});
export const drivingCollection = call<{ period: Period }, Collection>(
  '/driving/reports/collection',
  { for: 'business' },
);
export const drivingRevenue = listCall<
  { period: Period },
  { instructor_id: number; instructor_name: string; revenue: number; payments: number }
>('/driving/reports/revenue_per_instructor', 'instructors', { for: 'business' });
export const drivingVehicleCosts = call<
  { period: Period },
  { total: number; vehicles: VehicleCost[] }
>('/driving/reports/vehicle_costs', { for: 'business' });

// Messages

export interface Message {
  id: number;
  is_bulk: boolean;
  /**
   * Optional, like `student_name` below, so a row has to find its heading when either is missing.
   */
  recipient_count?: number;
  student_name?: string;
  body: string;
  sent_at: string;
  sent_by: string;
  channel: string;
  /** "sent" or another. */
  status: string;
}

/**
 * A request that succeeds can still have missed some students. For 10 ids an answer might be 8
 * sent and 2 failed, so show both counts.
 */
export const drivingRemind = call<
  { student_ids: number[]; body: string; template?: 'bulk' },
  { sent: number; failed: number }
>('/driving/comms/remind', { for: 'day' });
export const drivingMessages = listCall<void, Message>('/driving/comms/history', 'messages', {
  for: 'day',
});

// Set-up

/** A stored record may lack any of these. */
export interface Settings {
  /**
   * The same shape is read and saved. Fill a gap with `??` rather than `||`, as an hour of 0 or a
   * `false` further down is a real setting that `||` would replace with the default.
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

/**
 * Classes and packages carry an `active` flag, so the lists can hold ones no longer in use, and a
 * form that offers them has to look at it.
 */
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

export const drivingSchool = call<void, School>('/driving/settings');
export const drivingSaveSettings = call<Settings>('/driving/settings/save', {
  for: 'business',
  read: done,
  once: true,
});
/**
 * The outer `done` is a number of steps, while the `done` of a step is a yes or no.
 */
export const drivingSetup = call<
  void,
  {
    done: number;
    total: number;
    complete: boolean;
    steps: { key: string; label: string; done: boolean }[];
  }
>('/driving/setup/progress', { for: 'business' });
