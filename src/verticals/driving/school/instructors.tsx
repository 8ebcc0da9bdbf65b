/*
 * Shows the teaching staff, their rate for a lesson, their lessons, their earnings, and the gap
 * between lessons taught and fees received. Each screen makes one load and maps the answer to the
 * rows of a RecordList. The register and the reconciliation lead to the lesson log by passing an
 * instructor_id. The three screens that depend on a period take a value and its control from
 * usePeriod: the value goes into the request, the control above the list.
 */
import {
  may,
  money,
  Note,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  toNumber,
  tw,
  useLoad,
  usePeriod,
} from '../../../kit';
import { dotted, lessonPill } from '../looks';
import { drivingEarnings, drivingReconciliation } from '../money/calls';
import { drivingLessonLog, drivingStaff } from './calls';

/** Who teaches, and for how much; a tap shows their lessons. */
export function StaffRegisterScreen({ go, me }: ScreenProps) {
  // The rate is put in the row only if may('business', me) holds; otherwise the right-hand side
  // stays undefined.
  const staff = useLoad(drivingStaff);
  return (
    <RecordList
      title="Staff"
      load={staff}
      empty="No staff added yet."
      row={person => ({
        key: person.id,
        title: person.name,
        lines: [dotted(person.role, person.phone)],
        right: may('business', me) ? `KSh ${person.commission_rate}/lesson` : undefined,
        // The lesson log is asked for by user_id. The id of the staff record serves only as the
        // key of the row.
        onPress: () => go('InstructorLessonLog', { instructor_id: person.user_id }),
      })}
    />
  );
}

/** What each instructor is paid for a lesson. */
export function CommissionRulesScreen() {
  // The same call as in the register, but the rate is shown without a may check. The screen table
  // marks this screen for 'business' instead.
  const staff = useLoad(drivingStaff);
  return (
    <RecordList
      title="Commission Rules"
      line="Per-instructor commission rates"
      load={staff}
      empty="No instructors added."
      row={person => ({
        key: person.id,
        title: person.name,
        lines: [person.role],
        right: `KSh ${person.commission_rate}/lesson`,
      })}
    />
  );
}

/** The lessons of a period, of one instructor or of all. */
export function InstructorLessonLogScreen({ instructor_id }: { instructor_id?: number }) {
  const [period, choice] = usePeriod();
  // Opened without an instructor_id, the screen names no instructor in the request and the log
  // covers all of them. One answer feeds two lists: by_instructor gives the totals at the head,
  // and lessons gives the rows below.
  const log = useLoad(drivingLessonLog, { period, instructor_id });
  return (
    <RecordList
      title="Instructor Lesson Log"
      above={choice}
      load={log}
      head={({ by_instructor = [] }) => (
        <Rows
          rows={by_instructor.map(({ id, name, attended, absent, total }) => ({
            key: id,
            title: name,
            lines: [`${attended} attended . ${absent} absent . ${total} total`],
          }))}
        />
      )}
      rows={({ lessons }) => lessons}
      empty="No lessons recorded."
      row={lesson => ({
        key: lesson.id,
        title: lesson.student_name,
        lines: [
          `${lesson.scheduled_date} ${lesson.scheduled_time} . ${lesson.vehicle_plate} . ${lesson.instructor_name}`,
        ],
        pill: lessonPill(lesson.status),
      })}
    />
  );
}

/** What instructors earn. The server decides whose figures a person may see. */
export function InstructorEarningsScreen({
  instructor_id,
  me,
}: ScreenProps & { instructor_id?: number }) {
  const [period, choice] = usePeriod();
  // Nothing is filtered here, so the list shows whatever rows the answer holds. On this screen me
  // decides only whether the line about privacy appears.
  const earnings = useLoad(drivingEarnings, { period, instructor_id });
  return (
    <RecordList
      title="Instructor Earnings"
      line={
        may('business', me)
          ? undefined
          : "Nobody else can see this page, and you cannot see anyone else's."
      }
      above={choice}
      load={earnings}
      empty="No earnings yet."
      row={one => ({
        key: one.instructor_id,
        title: one.instructor_name,
        lines: [`Lessons: ${one.lessons_taught}`, `Rate: KSh ${one.commission_rate}`],
        right: money(one.total_earned),
        rightTone: 'good',
        under: 'Earned',
      })}
    />
  );
}

/**
 * The value is made a number before the test, since its type is left open. A gap of 1500 gives
 * amber, while 0 or -200 gives the good tone.
 */
const gapTone = (gap: unknown) => (toNumber(gap) > 0 ? tw.amber500 : 'good');

/** Lessons taught against fees received: what the paper register used to hide. */
export function LessonFeeReconScreen({ go }: ScreenProps) {
  const [period, choice] = usePeriod();
  // The totals at the head and the rows for each instructor come from the same answer, so they
  // speak of the same period. A row with a gap above 0 names the amount in amber; at 0 or below it
  // reads 'Clean'.
  const reconciliation = useLoad(drivingReconciliation, { period });
  return (
    <RecordList
      title="Lesson-Fee Reconciliation"
      line="Lessons taught on your vehicles against what the school received. A gap means lessons happened that nobody paid the school for."
      above={choice}
      load={reconciliation}
      head={({ total_lessons = 0, total_fees, total_gap }) => (
        <StatGrid
          stats={[
            { label: 'Lessons', value: total_lessons },
            { label: 'Fees', value: money(total_fees) },
            { label: 'Gap', value: money(total_gap), tone: gapTone(total_gap) },
          ]}
        />
      )}
      rows={({ instructors }) => instructors}
      empty="No data for this period."
      row={({ instructor_id, gap, ...one }) => ({
        key: instructor_id,
        title: one.instructor_name,
        lines: [
          `${one.lessons_taught} lessons taught`,
          `${money(one.fees_received)} received`,
          `${one.student_count ?? 0} students`,
        ],
        pill:
          gap > 0
            ? { text: `${money(gap)} gap`, ink: tw.amber700 }
            : { text: 'Clean', ink: 'good' },
        // Only the instructor goes along. The log takes its period from its own usePeriod call,
        // not from a parameter.
        onPress: () => go('InstructorLessonLog', { instructor_id }),
      })}
      below={
        <Note>
          This is the screen that replaces the paper register. The register shows what the
          instructor chose to write down. This shows what the vehicles did.
        </Note>
      }
    />
  );
}
