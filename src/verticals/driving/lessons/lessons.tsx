/*
 * Shows lessons in three ways: today's as a list, today's again with buttons to mark who came, and
 * a whole week as a board with a column for each day. The first two read the same request, and a
 * tap on a lesson in the first leads to the second. Booking happens elsewhere, behind the "+
 * Schedule" buttons. The status picks the pill on all three and, on the attendance screen, also
 * decides whether a lesson can still be marked.
 */
import {
  addDays,
  Board,
  Button,
  Loaded,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  today,
  useLoad,
  useSave,
  useStep,
} from '../../../kit';
import { lessonPill } from '../looks';
import { drivingAttend, drivingToday, drivingWeek } from './calls';

/** Who drives today, with whom and in what. */
export function TodayLessonsScreen({ go }: ScreenProps) {
  // The whole answer is loaded, as the heading needs `stats` and the rows need `lessons`. The
  // heading falls back to 0 for a count that is missing.
  const day = useLoad(drivingToday);
  return (
    <RecordList
      title="Today's Lessons"
      line={({ stats }) =>
        `${stats?.total ?? 0} lessons . ${stats?.attended ?? 0} attended . ${stats?.remaining ?? 0} remaining`
      }
      action={<Button small label="+ Schedule" onPress={() => go('ScheduleLesson')} />}
      load={day}
      rows={({ lessons }) => lessons}
      empty="No lessons today. Schedule one."
      row={lesson => ({
        key: lesson.id,
        lead: lesson.scheduled_time,
        title: lesson.student_name,
        lines: [`${lesson.instructor_name} . ${lesson.vehicle_plate} . ${lesson.duration_hours}hr`],
        pill: lessonPill(lesson.status),
        // Opens the attendance of the whole day; which lesson was tapped is not passed on.
        onPress: () => go('Attendance'),
      })}
    />
  );
}

/**
 * `as const` keeps each status as the exact word that `drivingAttend` accepts; as plain strings
 * they would not compile. When the buttons are made, `status` is taken out and the rest is spread
 * over the button as its look.
 */
const MARKS = [
  { label: 'Attended', status: 'attended', secondary: false },
  { label: 'Absent', status: 'absent', danger: true },
  { label: 'Cancel', status: 'cancelled' },
] as const;

/** Marks who came. An attended lesson is one less on the student's package. */
export function AttendanceScreen() {
  const day = useLoad(drivingToday);
  // One save serves the buttons of every row, so the lesson's id goes along as a second argument
  // to tell the rows apart. Only a lesson that is still "scheduled" gets buttons; any other has an
  // empty list.
  const save = useSave(drivingAttend);
  return (
    <RecordList
      title="Lesson Attendance"
      line={({ lessons = [] }) => `${lessons.length} lessons today`}
      load={day}
      rows={({ lessons }) => lessons}
      empty="No lessons to mark."
      row={({ id, status, ...lesson }) => ({
        key: id,
        title: lesson.student_name,
        lines: [`${lesson.scheduled_time} . ${lesson.instructor_name} . ${lesson.vehicle_plate}`],
        pill: lessonPill(status),
        actions:
          status === 'scheduled'
            ? MARKS.map(({ status: mark, ...look }) => ({
                ...look,
                ...save.button({ lesson_id: id, status: mark }, id),
              }))
            : [],
      })}
    />
  );
}

/** A week of lessons, day by day. On a Sunday it opens at the coming week. */
export function WeeklyScheduleScreen({ go }: ScreenProps) {
  // Starting from tomorrow moves only a Sunday into another week: Sunday plus one is the Monday
  // after, while Saturday plus one is a Sunday of the same week.
  const [week_start, steps] = useStep('week', addDays(today(), 1));
  // The heading takes its dates from the answer and not from `week_start`, so it names the week
  // that was loaded.
  const week = useLoad(drivingWeek, { week_start });
  return (
    <Page
      title="This Week"
      line={week.data?.week_start && `${week.data.week_start} to ${week.data.week_end}`}
      action={<Button small label="+ Schedule" onPress={() => go('ScheduleLesson')} />}
    >
      {steps}
      <Loaded load={week}>
        {({ days = [] }) =>
          days.length ? (
            <Board
              empty="No lessons"
              columns={days.map(({ date, lessons }) => ({
                title: date,
                rows: lessons.map(lesson => ({
                  key: lesson.id,
                  over: lesson.scheduled_time,
                  title: lesson.student_name,
                  lines: [`${lesson.instructor_name} . ${lesson.vehicle_plate}`],
                  pill: lessonPill(lesson.status),
                })),
              }))}
            />
          ) : (
            <Note>No lessons this week.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
