/*
 * Keeps the school's tables in memory and derives progress, debts and expected cash from them. The
 * tables are opened once and handed to the course and drawer functions, which read them at the
 * moment of each call. A row added by a caller therefore counts in the next figure, with no totals
 * to update. This holds as long as the arrays are changed in place and not replaced, and payments
 * must be appended in the order of their ids.
 */
import type { Person } from '../../src/core/staff';
import { addDays, daysBetween } from '../../src/kit/format';
import type { Lesson as LessonRow } from '../../src/verticals/driving/lessons/calls';
import type { PaymentMethod } from '../../src/verticals/driving/money/calls';
import type { Settings, Vehicle as VehicleRow } from '../../src/verticals/driving/school/calls';
import type { Message } from '../../src/verticals/driving/students/calls';
import { byId, cents, day, nextId, openOf, type Profile, table, totalOf } from '../practice';

/** The driving school's books: every figure on its screens follows from these tables. */

export interface Student {
  id: number;
  name: string;
  phone: string;
  email?: string;
  id_number?: string;
  /**
   * Price, number of lessons and class are all looked up through the package, so a change to a
   * package also changes the figures of students already on it.
   */
  package_id: number;
  /**
   * The first instalment is due on this day, and inactivity is counted from it until a first
   * lesson is attended.
   */
  enrolled_date: string;
  /**
   * Without an exam date a student never becomes completed, however many lessons they took.
   */
  exam_date?: string;
  mock_score?: number;
  theory_completed: boolean;
}

interface Lesson {
  id: number;
  student_id: number;
  /**
   * Stored with the lesson, so it can differ from the instructor of the student's usual vehicle.
   */
  instructor_id: number;
  vehicle_id: number;
  date: string;
  time: string;
  hours: number;
  /**
   * Progress and commission count "attended" alone.
   */
  status: string;
}

export interface Payment {
  id: number;
  student_id: number;
  amount: number;
  method: PaymentMethod;
  reference: string;
  date: string;
  recorded_by: string;
}

interface Vehicle {
  id: number;
  plate: string;
  make_model: string;
  class_id: number;
  fuel_type: string;
  dual_controls: boolean;
  current_km: number;
  /** Whoever teaches in it. */
  instructor_id?: number;
  next_service_km?: number;
}

/** One closing of the drawer. It covers the payments up to `last_payment`. */
interface Shift {
  id: number;
  date: string;
  /**
   * An id and not a date, so that two closings on one day still split the payments between them.
   */
  last_payment: number;
  /**
   * Fixed at closing; it is not worked out again later.
   */
  expected_cash: number;
  counted_cash: number;
  closed_by: string;
}

interface Fuel {
  id: number;
  vehicle_id: number;
  date: string;
  litres: number;
  cost: number;
  mileage: number;
  recorded_by: string;
}

/** The earliest first. */
export const inOrder = <T extends { date: string; time: string }>(list: readonly T[]) =>
  [...list].sort((a, b) => `${a.date} ${a.time}`.localeCompare(`${b.date} ${b.time}`));

/** Instalments fall due three weeks apart, from the day of enrolment. */
const INSTALMENT = { days: 21, most: 8000 };

export function openRecords(staff: Person[], profile: Profile) {
  const tables = openTables(staff, profile);
  return { ...tables, ...openCourses(tables), ...openDrawer(tables) };
}

/**
 * Taken from what openRecords returns, so a new table or function is typed for its users without a
 * second list to maintain.
 */
export type Records = ReturnType<typeof openRecords>;

/** The school: what it teaches, who teaches in what, and all that is written down. */
function openTables(staff: Person[], profile: Profile) {
  const { business_name: name, owner_phone: phone, city } = profile;
  const business = { name, phone, city };
  // The near-end threshold is not set here, so isNearEnd falls back to 2.
  const settings: Settings = { day_rollover_hour: 19, at_risk_threshold_days: 14 };
  const classes = [
    { id: 1, code: 'B', name: 'Light vehicle', active: true },
    { id: 2, code: 'C1', name: 'Light truck', active: true },
    { id: 3, code: 'A2', name: 'Motorcycle', active: true },
    { id: 4, code: 'D1', name: 'Van', active: false },
  ];
  // lesson_count must stay above 0, as it divides the price into a fee per lesson.
  const packages = [
    { id: 1, name: 'Full course', class_id: 1, lesson_count: 20, price: 16000, active: true },
    { id: 2, name: 'Refresher', class_id: 1, lesson_count: 5, price: 5500, active: true },
    { id: 3, name: 'Truck course', class_id: 2, lesson_count: 15, price: 21000, active: true },
    { id: 4, name: 'Rider course', class_id: 3, lesson_count: 8, price: 7500, active: true },
    { id: 5, name: 'Van upgrade', class_id: 4, lesson_count: 6, price: 9000, active: false },
  ];
  // user_id points to a staff member's id, and commission_rate is money per attended lesson.
  const terms = [
    { id: 1, user_id: 2, role: 'Chief instructor', phone: '0700 300 402', commission_rate: 450 },
    { id: 2, user_id: 3, role: 'Instructor', phone: '0700 300 403', commission_rate: 350 },
    { id: 3, user_id: 4, role: 'Instructor', phone: '0700 300 404', commission_rate: 300 },
  ];
  /** Whoever joins the staff teaches at the usual rate; whoever leaves keeps what they earned. */
  const instructors = () => {
    // The list is topped up whenever it is asked for. Owners are skipped, people already listed
    // are left alone, and no row is removed, which keeps past lessons payable after somebody
    // leaves.
    for (const { id: user_id, owner, phone = '' } of staff)
      if (!owner && !terms.some(one => one.user_id === user_id)) {
        const id = nextId(terms);
        terms.push({ id, user_id, role: 'Instructor', phone, commission_rate: 300 });
      }
    return terms;
  };
  // Dual controls are not a column but follow from the class: false for class 3, the motorcycles,
  // and true for the others.
  const vehicles = table<Omit<Vehicle, 'dual_controls'>>()(`
    id | plate     | make_model     | class_id | instructor_id | fuel_type | current_km | next_service_km
    1  | KDA 512B  | Hatchback 1300 | 1        | 3             | petrol    | 84200      | 84600
    2  | KCZ 208M  | Saloon 1500    | 1        | 4             | petrol    | 121900     | 124000
    3  | KDD 771F  | Truck 4 tonnes | 2        | 2             | diesel    | 203150     | 203000
    4  | KMGA 114Z | Motorcycle 150 | 3        | 2             | petrol    | 18400      | 20000
  `).map((one): Vehicle => ({ ...one, dual_controls: one.class_id !== 3 }));
  const students: Student[] = [];
  const lessons: Lesson[] = [];
  /** Oldest first, like the shifts. */
  const payments: Payment[] = [];
  const shifts: Shift[] = [];
  const fuel: Fuel[] = [];
  const repairs: { vehicle_id: number; date: string; cost: number }[] = [];
  const expenses: { category: string; date: string; amount: number }[] = [];
  /** Newest first. */
  const messages: Message[] = [];

  // No id, or 0, gives an empty name; an id that is no longer on the staff gives "Former staff",
  // so old rows can still be shown.
  const nameOf = (person_id?: number) =>
    staff.find(({ id }) => id === person_id)?.name ?? (person_id ? 'Former staff' : '');
  return {
    staff,
    business,
    settings,
    classes,
    packages,
    instructors,
    vehicles,
    students,
    lessons,
    payments,
    shifts,
    fuel,
    repairs,
    expenses,
    messages,
    nameOf,
  };
}

type Tables = ReturnType<typeof openTables>;

/** How far each student is, and what they owe. */
function openCourses(tables: Tables) {
  const { settings, classes, packages, vehicles, students, lessons, payments, nameOf } = tables;
  const packageOf = (student: Student) => byId(packages, student.package_id, 'package');
  const classOf = (student: Student) => byId(classes, packageOf(student).class_id, 'class');
  /** The vehicle that a student learns in, and with it the instructor. */
  const vehicleFor = (student: Student) => {
    // A vehicle without an instructor gets no students.
    const fitting = vehicles.filter(
      one => one.instructor_id && one.class_id === classOf(student).id,
    );
    // The remainder spreads students over the fitting vehicles. Class 1 starts with two, so
    // student 6 gets the first (6 % 2 = 0) and student 5 the second. The choice is not stored:
    // another vehicle in the class can move students. With none fitting, the index is NaN and the
    // result undefined, which callers must allow for.
    return fitting[student.id % fitting.length];
  };

  const paidBy = (student: Student) =>
    totalOf(payments, ({ student_id, amount }) => (student_id === student.id ? amount : 0));

  const recordOf = (student: Student) => {
    const { id, package_id, exam_date, ...told } = student;
    const { name: package_name, lesson_count, price } = packageOf(student);
    const attended = lessons.filter(one => one.student_id === id && one.status === 'attended');
    // Sorting dates as text puts the latest last; without attended lessons this is undefined.
    const last_lesson_date = attended
      .map(({ date }) => date)
      .sort()
      .at(-1);
    const quiet = daysBetween(last_lesson_date ?? student.enrolled_date, day());
    // Both conditions are needed, and the exam day must have passed: an exam today does not
    // complete the course yet.
    const done = attended.length >= lesson_count && exam_date && exam_date < day();
    // Completed wins over lapsed, however long ago the last lesson was. Otherwise 60 quiet days
    // make a student lapsed and 59 leave them active. Remaining lessons stop at 0, but the balance
    // drops below 0 if a student pays too much.
    return {
      ...told,
      id,
      exam_date,
      class_id: classOf(student).id,
      class_code: classOf(student).code,
      package_name,
      instructor_name: nameOf(vehicleFor(student)?.instructor_id),
      status: done ? 'completed' : quiet >= 60 ? 'lapsed' : 'active',
      lessons_completed: attended.length,
      lessons_remaining: Math.max(0, lesson_count - attended.length),
      package_lessons: lesson_count,
      total_due: price,
      total_paid: paidBy(student),
      balance_owed: cents(price - paidBy(student)),
      days_late: daysLate(student),
      last_lesson_date,
    };
  };

  // The limit itself counts, and so does 0: a student who has used up the package is still near
  // the end.
  const isNearEnd = ({ lessons_remaining }: { lessons_remaining: number }) =>
    lessons_remaining <= (settings.near_end_threshold ?? 2);

  /** What a student pays when, and what is still open of it. */
  const instalmentsOf = (student: Student) => {
    const { price } = packageOf(student);
    // The fewest equal parts of at most 8000: a price of 21000 gives 3 parts of 7000, and 5500
    // stays whole.
    const count = Math.ceil(price / INSTALMENT.most);
    const amount = price / count;
    // Enrolment on 1 March with three parts gives 1 March, 22 March and 12 April. The ids of
    // student 12 are 120, 121 and 122; they stay distinct between students for up to ten parts.
    const parts = Array.from({ length: count }, (_, i) => ({
      id: student.id * 10 + i,
      student_id: student.id,
      student_name: student.name,
      class_id: classOf(student).id,
      date: addDays(student.enrolled_date, i * INSTALMENT.days),
      amount,
    }));
    return openOf(parts, paidBy(student));
  };

  /** For how many days a fee has been due: below 0 before its day, and when all is paid. */
  const daysLate = (student: Student) => {
    // The parts are in date order, so the first open one is the oldest debt. Take three parts of
    // 7000, enrolment 30 days ago and 7000 paid: the second part fell due on day 21, so the
    // student is 9 days late.
    const next = instalmentsOf(student).find(({ open }) => open > 0);
    return next ? daysBetween(next.date, day()) : -1;
  };

  // Names and plate are looked up on each call, so a lesson shows a renamed student under the new
  // name.
  const lessonRow = ({ date, time, hours, ...lesson }: Lesson): LessonRow => ({
    id: lesson.id,
    status: lesson.status,
    scheduled_date: date,
    scheduled_time: time,
    duration_hours: hours,
    student_name: byId(students, lesson.student_id).name,
    instructor_name: nameOf(lesson.instructor_id),
    vehicle_plate: byId(vehicles, lesson.vehicle_id).plate,
  });

  // The instructor's id is replaced by a name, which is empty for a vehicle that nobody teaches
  // in.
  const vehicleRow = ({ instructor_id, ...vehicle }: Vehicle): VehicleRow => ({
    ...vehicle,
    class_name: byId(classes, vehicle.class_id).name,
    assigned_instructor_name: nameOf(instructor_id),
  });

  return {
    packageOf,
    vehicleFor,
    recordOf,
    isNearEnd,
    instalmentsOf,
    lessonRow,
    vehicleRow,
  };
}

/** The cash in the drawer. */
function openDrawer({ payments, shifts }: Tables) {
  /** The cash taken since the drawer was last counted. */
  const expectedCash = () =>
    totalOf(payments, ({ id, method, amount }) =>
      method === 'cash' && id > (shifts.at(-1)?.last_payment ?? 0) ? amount : 0,
    );

  const closeShift = (date: string, counted_cash: number, closed_by: string) => {
    // The mark is the latest payment by whatever method, 0 if there is none. Say the last mark was
    // 12, followed by cash 500 (13), mpesa 900 (14) and cash 800 (15): 1300 is expected and the
    // new mark is 15.
    const shift = {
      id: nextId(shifts),
      date,
      last_payment: payments.at(-1)?.id ?? 0,
      expected_cash: expectedCash(),
      counted_cash,
      closed_by,
    };
    // Added after the cash is worked out. Were it added first, its own mark would already cover
    // those payments and the expected cash would be 0.
    shifts.push(shift);
    return shift;
  };

  return { expectedCash, closeShift };
}
