/*
 * Shows how far one student has come, as a bar, three figures and a list of milestones. The screen
 * loads the student's file and deals with an id that nobody has; Progress works everything out
 * from the record and keeps no state.
 */
import { Bars, Loaded, Note, Page, Rows, type ScreenProps, StatGrid, useLoad } from '../../../kit';
import { drivingStudent, type StudentRecord } from './calls';

/**
 * In percent. The milestone's text repeats the number, so change both together.
 */
const PASS_MARK = 70;

/** How far a student has come, from the first lesson to the end of the course. */
export function StudentProgressScreen({ id }: ScreenProps & { id: number }) {
  const file = useLoad(drivingStudent, { id });
  return (
    <Page title={file.data?.student?.name ?? 'Student'} line="Progress">
      <Loaded load={file}>
        {({ student }) =>
          student ? <Progress student={student} /> : <Note>Student not found.</Note>
        }
      </Loaded>
    </Page>
  );
}

function Progress({ student }: { student: StudentRecord }) {
  // Without a mock exam the score counts as 0, which is below the pass mark.
  const { lessons_completed: taken, package_lessons: booked, mock_score = 0 } = student;
  // A package of no lessons gives 0 and avoids dividing by zero. 7 of 20 lessons give 35; more
  // lessons than booked give over 100, passed to the bar as it is.
  const percent = booked > 0 ? Math.round((taken / booked) * 100) : 0;
  // "Course completed" goes by the status and not by the lesson count, so it can stay open after
  // the last lesson.
  const milestones: [string, boolean][] = [
    ['First lesson completed', taken >= 1],
    ['Halfway through package', booked > 0 && taken >= Math.floor(booked / 2)],
    ['Theory completed', student.theory_completed],
    ['Mock exam passed (70%+)', mock_score >= PASS_MARK],
    ['Exam date set', Boolean(student.exam_date)],
    ['Course completed', student.status === 'completed'],
  ];
  return (
    <>
      <Bars
        label="Lesson Progress"
        bars={[{ label: `${taken} of ${booked} lessons (${percent}%)`, value: '', share: percent }]}
      />
      <StatGrid
        stats={[
          { label: 'Remaining', value: student.lessons_remaining },
          { label: 'Theory', value: student.theory_completed ? 'Yes' : 'No' },
          { label: 'Mock', value: `${mock_score || '-'}%` },
        ]}
      />
      <Rows
        label="Milestones"
        rows={milestones.map(([text, reached]) => ({ title: `${reached ? '✅' : '⬜'} ${text}` }))}
      />
    </>
  );
}
