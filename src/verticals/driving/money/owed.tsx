/*
 * Shows what students still have coming to them or still have to pay, as lists and as bars by age.
 * Each screen loads one answer and turns its records into rows, and the sums, ages and order come
 * from that answer and are not worked out here. ArrearsScreen and ArrearsAgingScreen read the same
 * request, one as a searchable list and the other as groups with the top debtors. The two
 * searchable lists build on studentRow, which supplies the tap to the profile.
 */
import {
  Bars,
  colors,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  tw,
  useLoad,
} from '../../../kit';
import { studentRow } from '../looks';
import { drivingBalances } from '../students/calls';
import { drivingArrears, drivingInstalments } from './calls';

/** How many lessons everybody has left. */
export function PackageBalancesScreen({ go }: ScreenProps) {
  // The summary may be absent, and both counts then read 0. The amber tone starts at 2 lessons: a
  // student with 2 left is marked, one with 3 is not. The fields after the spread add to what
  // studentRow returns.
  const balances = useLoad(drivingBalances);
  return (
    <RecordList
      title="Package Balances"
      line={({ summary }) => `${summary?.total ?? 0} students . ${summary?.near_end ?? 0} near end`}
      load={balances}
      rows={({ students }) => students}
      empty="No active packages."
      search={{ hint: 'Search by name', texts: ({ name }) => [name] }}
      row={student => ({
        ...studentRow(go, student, student.package_name),
        right: `${student.lessons_remaining} left`,
        rightTone: student.lessons_remaining <= 2 ? tw.amber500 : undefined,
        under: `${student.lessons_completed}/${student.package_lessons}`,
      })}
    />
  );
}

/** Who owes the school, the largest debt first. */
export function ArrearsScreen({ go, me }: ScreenProps) {
  // Without the day right the line is empty, so an instructor sees each debt but not the school's
  // total. Passing 'Remind' to studentRow is what gives the row its button.
  const arrears = useLoad(drivingArrears);
  return (
    <RecordList
      title="Fees Due"
      line={({ total }) => (may('day', me) ? `${money(total)} outstanding` : '')}
      load={arrears}
      rows={({ students }) => students}
      empty="Nobody is behind. Well done."
      search={{ hint: 'Search by name', texts: ({ name }) => [name] }}
      row={student => ({
        ...studentRow(go, student, `${student.days_enrolled} days enrolled`, 'Remind'),
        right: money(student.balance_owed),
        rightTone: tw.red500,
      })}
    />
  );
}

/**
 * The age values must equal the keys of by_age letter for letter, as they are used to look up the
 * amounts. The bars follow the order of this array, and a group without an entry here is not
 * drawn.
 */
const AGES = [
  { age: '0_7', label: '0-7 days', tone: colors.primary },
  { age: '8_14', label: '8-14 days', tone: tw.amber500 },
  { age: '15_30', label: '15-30 days', tone: tw.orange500 },
  { age: '31_60', label: '31-60 days', tone: tw.red500 },
  { age: '60_plus', label: '60+ days', tone: tw.red600 },
];

/** How old the debts are, and who owes most. */
export function ArrearsAgingScreen() {
  // The list of worst debtors is simply the first ten, which is right only because the answer puts
  // the largest debt first. Of 14 debtors the last four are left out here. The defaults keep the
  // page drawing when either field is absent.
  const arrears = useLoad(drivingArrears);
  return (
    <Page
      title="Arrears Aging"
      line={arrears.data && `${money(arrears.data.total)} total outstanding`}
    >
      <Loaded load={arrears}>
        {({ by_age = {}, students = [] }) => (
          <>
            <Bars
              bars={AGES.map(({ age, label, tone }) => ({
                label,
                tone,
                value: money(by_age[age]),
                amount: by_age[age],
              }))}
            />
            <Rows
              label="Worst Debtors"
              rows={students.slice(0, 10).map(student => ({
                key: student.id,
                title: student.name,
                lines: [`${student.days_enrolled} days`],
                right: money(student.balance_owed),
                rightTone: tw.red500,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Which parts of the fees are still to come, and when. */
export function InstalmentsScreen({ go }: ScreenProps) {
  // The line counts rows as unpaid instalments, which holds because only unpaid ones are asked
  // for. Rows are keyed by instalment, since one student can have several.
  const instalments = useLoad(drivingInstalments, { unpaid_only: true });
  return (
    <RecordList
      title="Instalments"
      line={list => `${list.length} unpaid instalments`}
      load={instalments}
      empty="No instalment plans active."
      row={instalment => ({
        key: instalment.id,
        title: instalment.student_name,
        lines: [`Due: ${instalment.due_date}`],
        right: money(instalment.amount),
        // The profile needs the student's id. The row's own id belongs to the instalment and would
        // open the wrong person.
        onPress: () => go('StudentProfile', { id: instalment.student_id }),
      })}
    />
  );
}
