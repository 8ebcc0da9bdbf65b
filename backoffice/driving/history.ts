import { addDays } from '../../src/kit/format';
import { byId, day } from '../practice';
import type { Records } from './records';

/** Days and amounts: "enrolled 40 days ago, took 12 lessons, the last one 2 days ago, paid so". */
type Learner = [
  name: string,
  package_id: number,
  enrolled: number,
  taken: number,
  last: number,
  ...paid: [ago: number, amount: number][],
];

/** Students at every stage: new, half-way, near the end, quiet, lapsed, finished with a debt. */
const NOW: Learner[] = [
  ['Ann Wairimu', 1, 40, 12, 2, [40, 8000]],
  ['Joseph Kiprop', 1, 21, 7, 1, [21, 4000], [9, 4000], [0, 2500]],
  ['Fatuma Ali', 1, 55, 18, 3, [55, 8000], [27, 8000]],
  ['Lucy Nekesa', 2, 12, 3, 2, [12, 5500]],
  ['Daniel Muli', 1, 48, 5, 22, [48, 5000]],
  ['Halima Yusuf', 4, 10, 4, 1, [10, 7500]],
  ['Samuel Njoroge', 3, 26, 9, 2, [26, 7000], [5, 7000]],
  ['Grace Achieng', 4, 0, 0, 0, [0, 3750]],
  ['Victor Kimani', 1, 130, 8, 75, [130, 8000], [100, 2000]],
  ['Mercy Chebet', 3, 20, 6, 4, [20, 7000]],
  ['Hassan Omar', 1, 9, 3, 1, [9, 8000]],
  ['Paul Wekesa', 4, 60, 8, 34, [60, 3750], [46, 2250]],
  ['Esther Moraa', 1, 19, 6, 2, [19, 4000], [0, 4000]],
  ['Dennis Kilonzo', 1, 70, 9, 17, [70, 8000], [49, 8000]],
];

const FIRST = ['Brenda', 'Collins', 'Diana', 'Elijah', 'Faith', 'George', 'Irene'];
const LAST = ['Akinyi', 'Barasa', 'Cheruiyot', 'Gathoni', 'Juma'];

/** Everybody who finished before: a new student every eight days. */
const BEFORE = Array.from({ length: 16 }, (_, i): Learner => {
  const enrolled = 70 + i * 8;
  const [package_id, taken, ...paid] =
    i % 4 === 1 ? [3, 15, 7000, 7000, 7000] : [1, 20, 8000, 8000];
  return [
    `${FIRST[i % FIRST.length]} ${LAST[i % LAST.length]}`,
    package_id,
    enrolled,
    taken,
    enrolled - 45,
    ...paid.map((amount, n): [number, number] => [enrolled - 21 * n, amount]),
  ];
});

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

  const learners = [...NOW, ...BEFORE];
  for (const [i, [name, package_id, enrolled, taken, last]] of learners.entries()) {
    const { lesson_count } = byId(packages, package_id);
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
    const step = (enrolled - last) / (taken || 1);
    for (let n = 1; n <= taken; n++) {
      if (lessons.length % 12 === 7) teach(student, Math.round(enrolled - step * n) + 1, 'absent');
      teach(student, Math.round(enrolled - step * n), 'attended');
    }
    const ahead =
      last < 15 ? [0, 2, 4].slice(0, lesson_count - taken).map(days => days + (i % 3)) : [];
    for (const days of ahead) teach(student, -days, 'scheduled');
  }
  const [first, second] = lessons.filter(({ date }) => date === day());
  if (first) first.status = 'attended';
  if (second) second.status = 'absent';

  const fees = learners.flatMap(([, , , , , ...paid], i) =>
    paid.map(([ago, amount]) => ({ student_id: i + 1, ago, amount })),
  );
  fees.sort((a, b) => b.ago - a.ago);
  for (const [i, { student_id, ago, amount }] of fees.entries()) {
    const method = (['cash', 'mpesa', 'cash', 'mpesa', 'bank'] as const)[i % 5] ?? 'cash';
    payments.push({
      id: i + 1,
      student_id,
      amount,
      method,
      reference: method === 'mpesa' ? `QK${4817203 + i * 7919}` : '',
      date: day(ago),
      recorded_by: nameOf((i % 2) + 1),
    });
    const lastOfDay = fees[i + 1]?.ago !== ago;
    const slip = i % 9 === 4 ? -200 : i % 13 === 6 ? 50 : 0;
    const cash = expectedCash();
    if (cash && lastOfDay && ago > 0) closeShift(day(ago), cash + slip, nameOf(2));
  }

  for (let ago = 180; ago > 0; ago -= 20)
    for (const vehicle of vehicles) {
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
  for (let month = 0; month < 6; month++) {
    const date = day(month * 30 + 4);
    expenses.push({ category: 'Rent', date, amount: 12000 });
    expenses.push({ category: 'Airtime and internet', date, amount: 1500 });
    repairs.push({ vehicle_id: (month % 4) + 1, date, cost: 2800 + month * 450 });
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
