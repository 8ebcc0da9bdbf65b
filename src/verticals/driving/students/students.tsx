/*
 * Shows the register of students and the profile of one. The register leaves searching to the
 * server and colours each status. The profile loads a single file by id and draws from it the
 * figures, the known details, the buttons for what comes next, and the first ten lessons and
 * payments. Its details pass through `told`, which drops lines without a value, so a mock score of
 * 0 is left out just like a missing email.
 */
import {
  Button,
  ButtonRow,
  formatAmount,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  tw,
  useLoad,
  useSearch,
} from '../../../kit';
import { dotted, lessonPill, studentRow } from '../looks';
import { drivingStudent, drivingStudents, type StudentRecord } from './calls';

/**
 * Keyed by the server's status. A status not listed here is drawn as 'warn', so a new one needs no
 * change to show up.
 */
const INKS: Record<string, string> = { active: 'good', completed: tw.blue600 };

/** Everybody who learns here, or did. */
export function StudentRegisterScreen({ go }: ScreenProps) {
  // The search field is drawn above the list and its text goes into the request, which is why
  // RecordList gets `search={false}`.
  const [wanted, search] = useSearch('Search by name or phone...');
  // With nothing typed, `search` is left out of the request and not sent empty. No status is sent
  // either, so students who have finished are asked for too.
  const students = useLoad(drivingStudents, wanted ? { search: wanted } : {});
  // The active students are counted in the loaded list, so during a search the number covers the
  // matches and not the whole school.
  return (
    <RecordList
      title="Students"
      line={list => `${list.filter(({ status }) => status === 'active').length} active`}
      action={<Button small label="+ Enrol" onPress={() => go('NewStudent')} />}
      search={false}
      above={search}
      load={students}
      empty="No students yet. Enrol the first one."
      row={student => ({
        ...studentRow(go, student, `${student.package_name} . ${student.phone}`),
        under: `${student.lessons_remaining} left`,
        pill: { text: student.status, ink: INKS[student.status] ?? 'warn' },
      })}
    />
  );
}

/** One student: lessons, money and what can be done next. */
export function StudentProfileScreen({ id, go }: ScreenProps & { id: number }) {
  const file = useLoad(drivingStudent, { id });
  // Read outside Loaded because the heading needs it. It is undefined while loading and also when
  // nobody has that id; the title then falls back to "Student". Inside Loaded the answer is there,
  // so undefined can mean "not found".
  const student = file.data?.student;
  // Remaining turns amber at 2 lessons or fewer, the limit that the near-end list names. Owed is
  // red above 0, while 0 or a credit counts as good. Lessons and payments are cut to the first ten
  // in the server's order and are not sorted here, so "Recent Lessons" relies on the newest coming
  // first.
  return (
    <Page
      title={student?.name ?? 'Student'}
      line={student && `${student.class_code} . ${student.package_name} . ${student.status}`}
    >
      <Loaded load={file}>
        {({ lessons = [], payments = [] }) =>
          student ? (
            <>
              <StatGrid
                stats={[
                  { label: 'Completed', value: student.lessons_completed },
                  {
                    label: 'Remaining',
                    value: student.lessons_remaining,
                    tone: student.lessons_remaining <= 2 ? tw.amber500 : undefined,
                  },
                  {
                    label: 'Owed',
                    value: money(student.balance_owed),
                    tone: student.balance_owed > 0 ? tw.red500 : 'good',
                  },
                ]}
              />
              <Lines lines={told(student)} />
              <ButtonRow>
                <Button
                  label="Schedule Lesson"
                  onPress={() => go('ScheduleLesson', { student_id: id })}
                />
                <Button
                  label="Take Payment"
                  onPress={() => go('TakePayment', { student_id: id })}
                />
                <Button secondary label="Progress" onPress={() => go('StudentProgress', { id })} />
              </ButtonRow>
              <Rows
                label="Recent Lessons"
                empty="No lessons recorded yet."
                rows={lessons.slice(0, 10).map(lesson => ({
                  key: lesson.id,
                  title: `${lesson.scheduled_date} at ${lesson.scheduled_time}`,
                  lines: [`${lesson.instructor_name} . ${lesson.vehicle_plate}`],
                  pill: lessonPill(lesson.status, tw.blue500),
                }))}
              />
              <Rows
                label="Payment History"
                empty="No payments recorded."
                rows={payments.slice(0, 10).map(payment => ({
                  key: payment.id,
                  title: `${money(payment.amount)} - ${payment.method}`,
                  lines: [dotted(payment.payment_date, payment.recorded_by)],
                }))}
              />
            </>
          ) : (
            <Note>Student not found.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** What is known about a student; what nobody has told yet is left out. */
const told = (student: StudentRecord) =>
  [
    { label: 'Phone', value: student.phone },
    { label: 'Email', value: student.email },
    { label: 'ID', value: student.id_number },
    { label: 'Instructor', value: student.instructor_name },
    { label: 'Enrolled', value: student.enrolled_date },
    { label: 'Exam', value: student.exam_date },
    { label: 'Mock score', value: student.mock_score && `${student.mock_score}%` },
    { label: 'Theory', value: student.theory_completed ? 'Completed' : 'Pending' },
    { label: 'Paid', value: `${money(student.total_paid)} of ${formatAmount(student.total_due)}` },
  ].flatMap(({ label, value }) => (value ? [{ label, value }] : []));
