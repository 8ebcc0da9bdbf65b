import { addDays } from '../../src/kit/format';
import * as calls from '../../src/verticals/driving/lessons/calls';
import { byId, day, nextId, on, refuse } from '../practice';
import { inOrder, type Records } from './records';

const minutes = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));

/** Who drives when, with whom and in what. */
export function lessons(records: Records) {
  const { students, lessons, vehicles, settings, lessonRow } = records;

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
        const date = addDays(week_start, days);
        return { date, lessons: lessonsOn(date) };
      }),
    })),

    on(
      calls.drivingSchedule,
      ({ duration, notes: _, ...entry }) => {
        byId(students, entry.student_id, 'student');
        const { plate } = byId(vehicles, entry.vehicle_id, 'vehicle');
        const held = lessons.filter(one => one.date === entry.date && one.status !== 'cancelled');
        const starts = minutes(entry.time);
        const taken = held.find(
          one =>
            (one.vehicle_id === entry.vehicle_id ||
              one.instructor_id === entry.instructor_id ||
              one.student_id === entry.student_id) &&
            starts < minutes(one.time) + one.hours * 60 &&
            minutes(one.time) < starts + duration * 60,
        );
        if (taken) {
          const { student_name, instructor_name, vehicle_plate, scheduled_time } = lessonRow(taken);
          const busy = taken.vehicle_id === entry.vehicle_id ? vehicle_plate : instructor_name;
          refuse(
            taken.student_id === entry.student_id
              ? `${student_name} is with ${instructor_name} at ${scheduled_time}`
              : `${busy} is with ${student_name} at ${scheduled_time}`,
          );
        }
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

    on(calls.drivingAttend, ({ lesson_id, status }) => {
      const lesson = byId(lessons, lesson_id, 'lesson');
      if (lesson.status !== 'scheduled') refuse(`This lesson is already ${lesson.status}`);
      lesson.status = status;
      return { id: lesson.id };
    }),

    on(
      calls.drivingTheory,
      ({ student_ids }) => {
        for (const id of student_ids) byId(students, id, 'student').theory_completed = true;
        return { count: student_ids.length };
      },
      'topic',
    ),
  ];
}
