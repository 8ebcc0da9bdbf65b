/*
 * Answers the calls about students: lists, one student's page, enrolment, the follow-up lists and
 * messages. The lists start from all(), which turns stored students into full records and sorts
 * them by enrolment date, then by the higher id. Active and near-end lists narrow that one, so
 * they keep its order. Enrolling and reminding write to the shared records, and the next list
 * shows it.
 */
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/driving/students/calls';
import { byId, day, nextId, on, refuse } from '../practice';
import { inOrder, type Records } from './records';

/** Who learns here, and what is written to them. */
export function students(records: Records) {
  const { students, packages, lessons, payments, messages, settings } = records;
  const { recordOf, isNearEnd, lessonRow } = records;

  /** The newest first. */
  const all = () =>
    students
      .map(recordOf)
      .sort((a, b) => b.enrolled_date.localeCompare(a.enrolled_date) || b.id - a.id);
  const active = () => all().filter(({ status }) => status === 'active');
  // Passes through active() first, so the near-end list and its count in the balances leave out
  // students of other statuses.
  const nearEnd = () => active().filter(isNearEnd);

  return [
    on(calls.drivingStudents, ({ search = '', status }) =>
      all().filter(
        one => (!status || one.status === status) && matches(search, one.name, one.phone),
      ),
    ),

    on(calls.drivingStudent, ({ id }) => {
      // An unknown id does not stop the call: student is then undefined, and the lists hold only
      // rows that carry that id.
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
      calls.drivingEnrol,
      ({ class_id, ...entry }) => {
        // class_id serves this check alone and is taken out of the entry, so the student keeps
        // only the package, which leads to the class.
        if (byId(packages, entry.package_id, 'package').class_id !== class_id)
          refuse('That package is for another class');
        // Taken before the push because the row and the reference both need it: id 7 gives
        // DS-1007.
        const id = nextId(students);
        students.push({ id, ...entry, enrolled_date: day(), theory_completed: false });
        return { id, ref: `DS-${1000 + id}` };
      },
      'name',
      'phone',
    ),

    on(calls.drivingAtRisk, () => {
      // Read at each call, so a newly saved threshold counts at once. Only a missing one falls
      // back to 14; a saved 0 stands.
      const quietSince = day(settings.at_risk_threshold_days ?? 14);
      // A student who has had no lesson is measured from enrolment. The comparison is strict: with
      // 14 days, a last lesson exactly 14 days ago is not yet at risk, one 15 days ago is. Those
      // with no lessons remaining are left out.
      return active().filter(
        one => (one.last_lesson_date ?? one.enrolled_date) < quietSince && one.lessons_remaining,
      );
    }),

    on(calls.drivingNearEnd, nearEnd),

    on(calls.drivingOverdue, () => all().filter(({ days_late }) => days_late > 0)),

    on(calls.drivingLapsed, () => all().filter(({ status }) => status === 'lapsed')),

    on(calls.drivingBalances, () => ({
      students: active(),
      summary: { total: active().length, near_end: nearEnd().length },
    })),

    on(
      calls.drivingRemind,
      ({ student_ids, body, template }, who) => {
        // All names are looked up before the message is written, so if one lookup throws, nothing
        // is recorded.
        const names = student_ids.map(id => byId(students, id, 'student').name);
        // One row stands for the whole group, under the first student's name and with the count
        // beside it. It goes in at the front because the message list is answered in stored order.
        messages.unshift({
          id: nextId(messages),
          is_bulk: template === 'bulk',
          recipient_count: names.length,
          student_name: names[0],
          body,
          sent_at: `${day()} ${new Date().toTimeString().slice(0, 5)}`,
          sent_by: who.name,
          channel: 'sms',
          status: 'sent',
        });
        return { sent: names.length, failed: 0 };
      },
      'body',
    ),

    on(calls.drivingMessages, () => messages),
  ];
}
