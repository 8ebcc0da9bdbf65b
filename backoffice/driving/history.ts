/*
 * Fills the school's tables with a past that counts back from today. Each learner gets a student
 * row and then lessons, spread from enrolment to the last one. Payments follow for the whole
 * school together, because the cash shifts have to be closed in order of date; fuel, costs,
 * repairs and messages come last. A learner's place in LEARNERS gives the student's id, which the
 * payments use again. Ids of students and payments count from 1, so those tables should be empty
 * before.
 */
import { addDays } from '../../src/kit/format';
import { byId, day } from '../practice';
import type { Records } from './records';

/** Enrolled so many days ago, took so many lessons, the last one so many days ago. */
interface Learner {
  name: string;
  /** The full course, if nothing else is said. */
  package_id?: number;
  enrolled: number;
  taken: number;
  last: number;
  /** What was paid how many days ago. */
  paid: Record<number, number>;
}

/** Students at every stage: new, half-way, near the end, quiet, lapsed, finished with a debt. */
const LEARNERS: Learner[] = [
  { name: 'Ann Wairimu', enrolled: 40, taken: 12, last: 2, paid: { 40: 8000 } },
  { name: 'Joseph Kiprop', enrolled: 21, taken: 7, last: 1, paid: { 21: 4000, 9: 4000, 0: 2500 } },
  { name: 'Fatuma Ali', enrolled: 55, taken: 18, last: 3, paid: { 55: 8000, 27: 8000 } },
  { name: 'Lucy Nekesa', package_id: 2, enrolled: 12, taken: 3, last: 2, paid: { 12: 5500 } },
  { name: 'Daniel Muli', enrolled: 48, taken: 5, last: 22, paid: { 48: 5000 } },
  { name: 'Halima Yusuf', package_id: 4, enrolled: 10, taken: 4, last: 1, paid: { 10: 7500 } },
  {
    name: 'Samuel Njoroge',
    package_id: 3,
    enrolled: 26,
    taken: 9,
    last: 2,
    paid: { 26: 7000, 5: 7000 },
  },
  { name: 'Grace Achieng', package_id: 4, enrolled: 0, taken: 0, last: 0, paid: { 0: 3750 } },
  { name: 'Victor Kimani', enrolled: 130, taken: 8, last: 75, paid: { 130: 8000, 100: 2000 } },
  { name: 'Mercy Chebet', package_id: 3, enrolled: 20, taken: 6, last: 4, paid: { 20: 7000 } },
  { name: 'Hassan Omar', enrolled: 9, taken: 3, last: 1, paid: { 9: 8000 } },
  {
    name: 'Paul Wekesa',
    package_id: 4,
    enrolled: 60,
    taken: 8,
    last: 34,
    paid: { 60: 3750, 46: 2250 },
  },
  { name: 'Esther Moraa', enrolled: 19, taken: 6, last: 2, paid: { 19: 4000, 0: 4000 } },
  { name: 'Dennis Kilonzo', enrolled: 70, taken: 9, last: 17, paid: { 70: 8000, 49: 8000 } },
];

/** Some months at the school, written once when it opens. */
export function writeHistory(records: Records) {
  const { vehicles, students, lessons, payments, fuel, repairs, expenses } = records;
  const { packages, messages, nameOf, vehicleFor, expectedCash, closeShift } = records;

  /** Lessons of one instructor follow each other through the day. */
  const busy = new Map<string, number>();
  const teach = (student: (typeof students)[number], ago: number, status: string) => {
    const vehicle = vehicleFor(student);
    const instructor_id = vehicle?.instructor_id ?? 1;
    const date = day(ago);
    // The lessons this instructor already has that day set the hour: the first starts at 08:00,
    // the third at 10:00.
    const before = busy.get(`${date} ${instructor_id}`) ?? 0;
    busy.set(`${date} ${instructor_id}`, before + 1);
    lessons.push({
      id: lessons.length + 1,
      student_id: student.id,
      instructor_id,
      vehicle_id: vehicle?.id ?? 1,
      date,
      time: `${String(8 + before).padStart(2, '0')}:00`,
      hours: 1,
      status,
    });
  };

  for (const [i, learner] of LEARNERS.entries()) {
    const { name, package_id = 1, enrolled, taken, last } = learner;
    const { lesson_count } = byId(packages, package_id);
    // Past half of the package a student has the theory done, a mock score from 64 to 93 and an
    // exam 12 days after the last lesson.
    const far = taken > lesson_count / 2;
    const student = {
      id: i + 1,
      name,
      phone: `0700 400 ${101 + i}`,
      id_number: i % 3 ? String(30112200 + i * 731) : '',
      email: '',
      package_id,
      enrolled_date: day(enrolled),
      theory_completed: far,
      mock_score: far ? 64 + ((i * 7) % 30) : 0,
      exam_date: far ? addDays(day(last), 12) : undefined,
    };
    students.push(student);
    // Spaces the lessons so that the final one falls on last. Ann Wairimu's 12 lessons over 38
    // days lie 3.17 days apart, the first 37 days ago and the last 2. With none taken, the
    // division is by 1 instead of 0.
    const step = (enrolled - last) / (taken || 1);
    for (let n = 1; n <= taken; n++) {
      // When the table holds 7, 19, 31 and so on lessons at this point, a missed one is added for
      // the day before. It comes on top of the number in taken.
      if (lessons.length % 12 === 7) teach(student, Math.round(enrolled - step * n) + 1, 'absent');
      teach(student, Math.round(enrolled - step * n), 'attended');
    }
    // A learner seen in the last two weeks gets up to three lessons ahead, but no more than the
    // package has left. The shift by i % 3 spreads them: i = 1 gives 1, 3 and 5 days from now.
    const ahead =
      last < 15 ? [0, 2, 4].slice(0, lesson_count - taken).map(days => days + (i % 3)) : [];
    for (const days of ahead) teach(student, -days, 'scheduled');
  }
  // The first two in the order of writing, not by hour, so that today has one lesson attended and
  // one missed.
  const [first, second] = lessons.filter(({ date }) => date === day());
  if (first) first.status = 'attended';
  if (second) second.status = 'absent';

  const fees = LEARNERS.flatMap(({ paid }, i) =>
    Object.entries(paid).map(([ago, amount]) => ({ student_id: i + 1, ago: Number(ago), amount })),
  );
  // Oldest first, so that each shift closes before the cash of a later day is added.
  fees.sort((a, b) => b.ago - a.ago);
  for (const [i, { student_id, ago, amount }] of fees.entries()) {
    const method = (['mpesa', 'cash', 'mpesa', 'bank', 'cash'] as const)[i % 5] ?? 'cash';
    payments.push({
      id: i + 1,
      student_id,
      amount,
      method,
      reference: method === 'mpesa' ? `QK${4817203 + i * 7919}` : '',
      date: day(ago),
      recorded_by: nameOf((i % 2) + 1),
    });
    // After the final payment the next ago is undefined, which differs from any number, so that
    // payment ends its day too.
    const lastOfDay = fees[i + 1]?.ago !== ago;
    // Makes some counts differ from what is expected: a shift closed at i = 4 is 200 short, one
    // closed at i = 6 is 50 over.
    const slip = i % 9 === 4 ? -200 : i % 13 === 6 ? 50 : 0;
    const cash = expectedCash();
    // Today's shift stays open, and where no cash is expected there is none to close.
    if (cash && lastOfDay && ago > 0) closeShift(day(ago), cash + slip, nameOf(2));
  }

  for (let ago = 60; ago > 0; ago -= 20)
    for (const vehicle of vehicles) {
      // Vehicles of class 3 take 9 litres; the others take 28, 29 and 30 at 60, 40 and 20 days
      // ago.
      const litres = vehicle.class_id === 3 ? 9 : 24 + (ago % 7);
      fuel.push({
        id: fuel.length + 1,
        vehicle_id: vehicle.id,
        date: day(ago),
        litres,
        cost: litres * 180,
        mileage: vehicle.current_km - ago * 38,
        recorded_by: nameOf(vehicle.instructor_id),
      });
    }
  for (let month = 0; month < 2; month++) {
    const date = day(month * 30 + 4);
    expenses.push({ category: 'Rent', date, amount: 12000 });
    expenses.push({ category: 'Airtime and internet', date, amount: 1500 });
    repairs.push({ vehicle_id: month + 1, date, cost: 2800 + month * 450 });
  }
  messages.push(
    {
      id: 2,
      is_bulk: true,
      recipient_count: 11,
      body: 'Theory class on road signs this Saturday at 9. Bring your book.',
      sent_at: `${day(3)} 16:20`,
      sent_by: nameOf(1),
      channel: 'sms',
      status: 'sent',
    },
    {
      id: 1,
      is_bulk: false,
      student_name: 'Victor Kimani',
      body: 'Hi Victor, your 12 lessons are still waiting for you.',
      sent_at: `${day(20)} 10:05`,
      sent_by: nameOf(2),
      channel: 'sms',
      status: 'failed',
    },
  );
}
