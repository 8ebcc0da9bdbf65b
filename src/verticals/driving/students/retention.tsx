/*
 * Lists students worth contacting, in four screens of one pattern. Each loads its own list from
 * the server and turns every student into a row through the shared studentRow. Who belongs in a
 * list is settled by the server: the limits named in the texts, such as 2 lessons or 60 days,
 * filter nothing here and must be kept in step by hand.
 */
import { formatAmount, money, RecordList, type ScreenProps, tw, useLoad } from '../../../kit';
import { studentRow } from '../looks';
import { drivingAtRisk, drivingLapsed, drivingNearEnd, drivingOverdue } from './calls';

/** Students who stopped coming. */
export function AtRiskScreen({ go }: ScreenProps) {
  // `||` makes an empty date read "Never" as well as a missing one.
  const students = useLoad(drivingAtRisk);
  return (
    <RecordList
      title="At-Risk Students"
      line={list => `${list.length} students with no recent lessons`}
      load={students}
      empty="All students attending. Good."
      row={student =>
        studentRow(go, student, `Last lesson: ${student.last_lesson_date || 'Never'}`, 'Remind')
      }
    />
  );
}

/** Students who may want another package. */
export function NearEndScreen({ go }: ScreenProps) {
  // studentRow is spread first, so that `right` and `rightTone` set here win over anything it
  // returns under those names.
  const students = useLoad(drivingNearEnd);
  return (
    <RecordList
      title="Near Package End"
      line={list => `${list.length} students with 2 or fewer lessons remaining`}
      load={students}
      empty="No packages expiring soon."
      row={student => ({
        ...studentRow(go, student, student.package_name),
        right: `${student.lessons_remaining} left`,
        rightTone: tw.amber500,
      })}
    />
  );
}

/** Students who are behind with an instalment. */
export function OverdueScreen({ go }: ScreenProps) {
  // The three sums are taken out of the student for the row's text and its right side, and
  // studentRow gets the rest.
  const students = useLoad(drivingOverdue);
  return (
    <RecordList
      title="Overdue on Fees"
      load={students}
      empty="Nobody is overdue."
      row={({ total_paid, total_due, balance_owed, ...student }) => ({
        ...studentRow(go, student, `Paid ${money(total_paid)} of ${formatAmount(total_due)}`),
        right: money(balance_owed),
        rightTone: tw.red500,
      })}
    />
  );
}

/** Students who left with lessons still to take. */
export function LapsedScreen({ go }: ScreenProps) {
  const students = useLoad(drivingLapsed);
  return (
    <RecordList
      title="Win Back / Lapsed"
      line={list => `${list.length} students inactive 60+ days`}
      load={students}
      empty="No lapsed students."
      row={({ last_lesson_date, lessons_remaining, ...student }) => {
        // A student with no lesson date and 4 lessons left reads "Last: Never . 4 lessons left".
        const about = `Last: ${last_lesson_date || 'Never'} . ${lessons_remaining} lessons left`;
        return studentRow(go, student, about, 'Win back');
      }}
    />
  );
}
