/*
 * Answers calls about students, lessons and reminders from the shared records. Lists are worked
 * out anew on each call, so a lesson marked attended shows at once in a student's progress.
 * Enrolling, scheduling and reminding finish their lookups before they add a row, and they add it
 * to the shared arrays in place.
 */
import { addDays } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import {
  drivingAtRisk,
  drivingAttend,
  drivingBalances,
  drivingEnrol,
  drivingLapsed,
  drivingMessages,
  drivingNearEnd,
  drivingOverdue,
  drivingRemind,
  drivingSchedule,
  drivingStudent,
  drivingStudents,
  drivingTheory,
  drivingToday,
  drivingWeek,
} from '../../src/verticals/driving/calls';
import { byId, day, nextId, on, refuse } from '../practice';
import { inOrder, type Records } from './records';

/**
 * Minutes since midnight, so that times can be compared and added to: "09:30" gives 9 * 60 + 30 =
 * 570. The hour must have two digits, because the cuts are at fixed places.
 */
const minutes = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));

/** Students, their lessons, and what is written to them. */
export function learning(records: Records) {
  const { students, packages, lessons, payments, vehicles, messages, settings } = records;
  const { recordOf, isNearEnd, lessonRow, dueFrom } = records;

  /** The newest first. */
  const all = () =>
    students
      .map(recordOf)
      .sort((a, b) => b.enrolled_date.localeCompare(a.enrolled_date) || b.id - a.id);
  const active = () => all().filter(({ status }) => status === 'active');
  const nearEnd = () => active().filter(isNearEnd);
  const lessonsOn = (date: string) =>
    inOrder(lessons.filter(lesson => lesson.date === date)).map(lessonRow);

  return [
    on(drivingStudents, ({ search = '', status }) =>
      all().filter(
        one => (!status || one.status === status) && matches(search, one.name, one.phone),
      ),
    ),
    on(drivingStudent, ({ id }) => {
      // An unknown id gives no student and empty lists, as recordOf runs only on a row that was
      // found. Reversing is harmless to the tables: inOrder and filter both hand back new arrays.
      const student = students.find(one => one.id === id);
      return {
        student: student && recordOf(student),
        lessons: inOrder(lessons.filter(({ student_id }) => student_id === id))
          .reverse()
          .map(lessonRow),
        payments: payments
          .filter(({ student_id }) => student_id === id)
          .reverse()
          .map(({ date, ...payment }) => ({ ...payment, payment_date: date })),
      };
    }),
    on(
      drivingEnrol,
      ({ class_id, ...entry }) => {
        // The class is checked against the package and then left out of the stored row, since a
        // student's class is read from the package.
        if (byId(packages, entry.package_id, 'package').class_id !== class_id)
          refuse('That package is for another class');
        const id = nextId(students);
        students.push({ id, ...entry, enrolled_date: day(), theory_completed: false });
        // The reference follows from the id: student 7 becomes DS-1007.
        return { id, ref: `DS-${1000 + id}` };
      },
      'name',
      'phone',
    ),

    on(drivingAtRisk, () => {
      // Someone without a lesson is measured from enrolment instead. The dates are compared as
      // text, which needs them written year first. A student with 0 lessons remaining drops out,
      // because 0 counts as false.
      const quietSince = day(settings.at_risk_threshold_days ?? 14);
      return active().filter(
        one => (one.last_lesson_date ?? one.enrolled_date) < quietSince && one.lessons_remaining,
      );
    }),
    on(drivingNearEnd, nearEnd),
    on(drivingOverdue, () =>
      all()
        .map(one => ({ ...one, balance_owed: dueFrom(byId(students, one.id), day(1)) }))
        .filter(({ balance_owed }) => balance_owed > 0),
    ),
    on(drivingLapsed, () => all().filter(({ status }) => status === 'lapsed')),
    on(drivingBalances, () => ({
      students: active(),
      summary: { total: active().length, near_end: nearEnd().length },
    })),

    on(drivingToday, () => {
      const list = lessonsOn(day());
      // The total takes in every status, so attended and remaining may add up to less than it.
      const count = (wanted: string) => list.filter(({ status }) => status === wanted).length;
      return {
        lessons: list,
        stats: {
          total: list.length,
          attended: count('attended'),
          remaining: count('scheduled'),
        },
      };
    }),
    on(drivingWeek, ({ week_start }) => ({
      week_start,
      week_end: addDays(week_start, 6),
      days: [0, 1, 2, 3, 4, 5, 6].map(days => {
        const date = addDays(week_start, days);
        return { date, lessons: lessonsOn(date) };
      }),
    })),
    on(
      drivingSchedule,
      ({ duration, notes: _, ...entry }) => {
        byId(students, entry.student_id, 'student');
        const { plate } = byId(vehicles, entry.vehicle_id, 'vehicle');
        // A cancelled lesson frees its slot; one with another status, attended included, still
        // holds it.
        const held = lessons.filter(one => one.date === entry.date && one.status !== 'cancelled');
        const starts = minutes(entry.time);
        // Two lessons clash when each starts before the other ends and they share the vehicle or
        // the instructor. Against a one-hour lesson at 09:00 (540 to 600), a one-hour start at
        // 09:30 clashes, as 570 < 600 and 540 < 630. A start at 10:00 does not, as 600 < 600 is
        // false.
        const taken = held.find(
          one =>
            (one.vehicle_id === entry.vehicle_id || one.instructor_id === entry.instructor_id) &&
            starts < minutes(one.time) + one.hours * 60 &&
            minutes(one.time) < starts + duration * 60,
        );
        if (taken) {
          const { student_name, instructor_name, vehicle_plate, scheduled_time } = lessonRow(taken);
          // When both vehicle and instructor are taken, the message names the vehicle.
          const busy = taken.vehicle_id === entry.vehicle_id ? vehicle_plate : instructor_name;
          refuse(`${busy} is with ${student_name} at ${scheduled_time}`);
        }
        // With a limit of 6, the sixth lesson still fits and the seventh is refused. Cancelled
        // ones were filtered out above and do not count.
        const most = settings.max_lessons_per_vehicle_per_day ?? 6;
        if (held.filter(one => one.vehicle_id === entry.vehicle_id).length >= most)
          refuse(`${plate} has its ${most} lessons for that day`);
        const id = nextId(lessons);
        lessons.push({ id, ...entry, hours: duration, status: 'scheduled' });
        return { id };
      },
      'instructor_id',
      'date',
      'time',
      'duration',
    ),
    on(drivingAttend, ({ lesson_id, status }) => {
      const lesson = byId(lessons, lesson_id, 'lesson');
      // A status can be set once, from scheduled. There is no else, so the lines below rely on
      // refuse to end the call.
      if (lesson.status !== 'scheduled') refuse(`This lesson is already ${lesson.status}`);
      lesson.status = status;
      return { id: lesson.id };
    }),
    on(
      drivingTheory,
      ({ student_ids }) => {
        for (const id of student_ids) byId(students, id, 'student').theory_completed = true;
        return { count: student_ids.length };
      },
      'topic',
    ),

    on(
      drivingRemind,
      ({ student_ids, body, template }, who) => {
        const people = student_ids.map(id => byId(students, id, 'student'));
        // Spaces go first, then nine digits in a row must be left: "0700 300 402" passes, while
        // dashes would break the run.
        const sent = people.filter(({ phone }) => /\d{9}/.test(phone.replace(/\s/g, '')));
        const message = {
          is_bulk: template === 'bulk',
          recipient_count: people.length,
          body,
          sent_at: `${day()} ${new Date().toTimeString().slice(0, 5)}`,
          sent_by: who.name,
          channel: 'sms',
        };
        // A bulk message leaves one row, under the first person's name, and it counts as sent if
        // at least one number was usable. With three people and two usable numbers, bulk writes
        // one sent row; otherwise there are two sent rows and one failed. The answer is sent 2,
        // failed 1 both times. Rows go in at the front to keep the newest first.
        for (const person of template === 'bulk' ? people.slice(0, 1) : people)
          messages.unshift({
            ...message,
            id: nextId(messages),
            student_name: person.name,
            status: (template === 'bulk' ? sent.length : sent.includes(person)) ? 'sent' : 'failed',
          });
        return { sent: sent.length, failed: people.length - sent.length };
      },
      'body',
    ),
    on(drivingMessages, () => messages),
  ];
}
