/*
 * Lists students worth contacting, in four screens that each load their own request. Who belongs
 * on a list is decided by the answer, and the code here filters and sorts nothing. A tap on a row
 * opens the student's profile, and two of the lists also offer a button that leads to
 * SendReminder. The screens differ mainly in what a row tells about the student.
 */
import { formatAmount, money, RecordList, type ScreenProps, tw, useLoad } from '../../kit';
import { drivingAtRisk, drivingLapsed, drivingNearEnd, drivingOverdue } from './calls';

/** Students who stopped coming. */
export function AtRiskScreen({ go }: ScreenProps) {
  // An empty date and a missing one both read "Never".
  const students = useLoad(drivingAtRisk);
  return (
    <RecordList
      title="At-Risk Students"
      line={list => `${list.length} students with no recent lessons`}
      load={students}
      empty="All students attending. Good."
      row={({ id, name, class_code, last_lesson_date }) => ({
        key: id,
        title: name,
        lines: [`${class_code} . Last lesson: ${last_lesson_date || 'Never'}`],
        // The profile takes a single id, while SendReminder takes an array, so the button below
        // wraps the same id in a list of one.
        onPress: () => go('StudentProfile', { id }),
        actions: [{ label: 'Remind', onPress: () => go('SendReminder', { student_ids: [id] }) }],
      })}
    />
  );
}

/** Students who may want another package. */
export function NearEndScreen({ go }: ScreenProps) {
  // The amber tone is the same for each row, however many lessons are left, unlike the package
  // balances, where it starts at 2. These rows have no reminder button.
  const students = useLoad(drivingNearEnd);
  return (
    <RecordList
      title="Near Package End"
      line={list => `${list.length} students near the end of their package`}
      load={students}
      empty="No packages expiring soon."
      row={({ id, name, class_code, package_name, lessons_remaining }) => ({
        key: id,
        title: name,
        lines: [`${class_code} . ${package_name}`],
        right: `${lessons_remaining} left`,
        rightTone: tw.amber500,
        onPress: () => go('StudentProfile', { id }),
      })}
    />
  );
}

/** Students who are behind with an instalment. */
export function OverdueScreen({ go }: ScreenProps) {
  // The debt on the right is the answer's balance_owed and is not worked out from the two sums in
  // the row. The currency stands once, as in "KSh 9,500 of 16,000". This list has no line with a
  // count.
  const students = useLoad(drivingOverdue);
  return (
    <RecordList
      title="Overdue on Fees"
      load={students}
      empty="Nobody is overdue."
      row={({ id, name, class_code, total_paid, total_due, balance_owed }) => ({
        key: id,
        title: name,
        lines: [`${class_code} . Paid ${money(total_paid)} of ${formatAmount(total_due)}`],
        right: money(balance_owed),
        rightTone: tw.red500,
        onPress: () => go('StudentProfile', { id }),
      })}
    />
  );
}

/** Students who left with lessons still to take. */
export function LapsedScreen({ go }: ScreenProps) {
  // The 60 days in the line are fixed text, so changing them here does not change which students
  // are listed.
  const students = useLoad(drivingLapsed);
  return (
    <RecordList
      title="Win Back / Lapsed"
      line={list => `${list.length} students inactive 60+ days`}
      load={students}
      empty="No lapsed students."
      row={({ id, name, class_code, last_lesson_date, lessons_remaining }) => ({
        key: id,
        title: name,
        lines: [
          `${class_code} . Last: ${last_lesson_date || 'Never'} . ${lessons_remaining} lessons left`,
        ],
        // As on the at-risk list, the tap opens the profile and the button leads to SendReminder.
        // Only the label of the button differs.
        onPress: () => go('StudentProfile', { id }),
        actions: [{ label: 'Win back', onPress: () => go('SendReminder', { student_ids: [id] }) }],
      })}
    />
  );
}
