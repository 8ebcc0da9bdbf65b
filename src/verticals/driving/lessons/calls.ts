/*
 * Typed requests about lessons: reading today's or a week's, booking one, marking who came and
 * recording a theory class. The screens load the two reads and pass the others to a save.
 */
import { call } from '../../../api/call';

export interface Lesson {
  id: number;
  scheduled_date: string;
  scheduled_time: string;
  student_name: string;
  instructor_name: string;
  vehicle_plate: string;
  duration_hours: number;
  /** "scheduled", "attended", "absent", "cancelled" or another. */
  status: string;
}

interface LessonEntry {
  student_id: number;
  /** The `user_id` of the staff member, as everywhere. */
  instructor_id: number;
  vehicle_id: number;
  date: string;
  time: string;
  /** In hours. */
  duration: number;
  notes: string;
}

/**
 * `stats` holds the counts for the day, so a heading need not work them out from the rows.
 */
export const drivingToday = call<
  void,
  { lessons: Lesson[]; stats: { total: number; attended: number; remaining: number } }
>('/driving/lessons/today');
export const drivingWeek = call<
  { week_start: string },
  { week_start: string; week_end: string; days: { date: string; lessons: Lesson[] }[] }
>('/driving/lessons/week');
export const drivingSchedule = call<LessonEntry>('/driving/lessons/schedule');
/**
 * The status is one of three, and "scheduled" is not among them: a mark can be set but not taken
 * back.
 */
export const drivingAttend = call<{
  lesson_id: number;
  status: 'attended' | 'absent' | 'cancelled';
}>('/driving/lessons/attend', { once: true });
export const drivingTheory = call<{ topic: string; student_ids: number[] }>(
  '/driving/theory/record',
);
