/*
 * Answers the calls about the lesson diary and theory. The day and week views share one lookup,
 * which sorts a date's lessons and turns ids into names. The writing calls change the shared rows
 * in place, so progress and earnings, which count attended lessons, follow from them.
 */
import { addDays } from '../../src/kit/format';
import * as calls from '../../src/verticals/driving/lessons/calls';
import { byId, day, nextId, on, refuse } from '../practice';
import { inOrder, type Records } from './records';

/** Who drives when, with whom and in what. */
export function lessons(records: Records) {
  const { students, lessons, vehicles, lessonRow } = records;

  const lessonsOn = (date: string) =>
    inOrder(lessons.filter(lesson => lesson.date === date)).map(lessonRow);

  return [
    on(calls.drivingToday, () => {
      const list = lessonsOn(day());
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

    on(calls.drivingWeek, ({ week_start }) => ({
      week_start,
      week_end: addDays(week_start, 6),
      days: [0, 1, 2, 3, 4, 5, 6].map(days => {
        // A day without lessons stays in the week with an empty list, so there are seven entries
        // from whichever date was asked for.
        const date = addDays(week_start, days);
        return { date, lessons: lessonsOn(date) };
      }),
    })),

    on(
      calls.drivingSchedule,
      ({ duration: hours, notes: _, ...entry }) => {
        byId(students, entry.student_id, 'student');
        byId(vehicles, entry.vehicle_id, 'vehicle');
        // The length is stored as hours, and the lesson starts as scheduled, the one status that
        // can later be marked.
        lessons.push({ id: nextId(lessons), ...entry, hours, status: 'scheduled' });
        return {};
      },
      'instructor_id',
      'date',
      'time',
      'duration',
    ),

    on(calls.drivingAttend, ({ lesson_id, status }) => {
      const lesson = byId(lessons, lesson_id, 'lesson');
      // A lesson marked earlier keeps its first outcome.
      if (lesson.status !== 'scheduled') refuse(`This lesson is already ${lesson.status}`);
      lesson.status = status;
      return {};
    }),

    on(
      calls.drivingTheory,
      ({ student_ids }) => {
        for (const id of student_ids) byId(students, id, 'student').theory_completed = true;
        return {};
      },
      'topic',
    ),
  ];
}
