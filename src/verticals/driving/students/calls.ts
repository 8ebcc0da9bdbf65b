/*
 * Declares the calls about students in the driving vertical, with the shapes they send and answer.
 * Screens hand these values to the kit's load and save hooks. A list call names the answer's field
 * beside the path, while a plain call types its whole answer. The shapes build on one another,
 * StudentRecord on Student and ListedStudent on StudentRecord, so a renamed field reaches the
 * lists through the type checker. Nothing here checks an answer at run time.
 */
import { call, listCall } from '../../../api/call';
import type { Lesson } from '../lessons/calls';

export interface Student {
  id: number;
  name: string;
  phone: string;
  class_id: number;
  /** The licence class's short code. */
  class_code: string;
  package_name: string;
  /** "active", "completed" or another. */
  status: string;
  lessons_remaining: number;
  balance_owed: number;
}

/** All that the school knows of one student. */
export interface StudentRecord extends Omit<Student, 'class_id'> {
  email?: string;
  id_number?: string;
  instructor_name?: string;
  enrolled_date: string;
  exam_date?: string;
  lessons_completed: number;
  package_lessons: number;
  total_paid: number;
  /**
   * Shown as the whole that total_paid counts towards ("Paid x of y"); what is left to pay is
   * balance_owed.
   */
  total_due: number;
  /** In percent; 0 before the first mock exam. */
  mock_score?: number;
  theory_completed: boolean;
}

interface StudentFile {
  /** Missing when nobody has that id. */
  student?: StudentRecord;
  lessons: Omit<Lesson, 'student_name' | 'duration_hours'>[];
  payments: {
    id: number;
    amount: number;
    method: string;
    payment_date: string;
    recorded_by?: string;
  }[];
}

/**
 * Every field is required, so an ID number or email left blank travels as an empty string and is
 * not dropped from the request.
 */
interface Enrolment {
  name: string;
  phone: string;
  class_id: number;
  package_id: number;
  id_number: string;
  email: string;
}

export const drivingStudents = listCall<{ search?: string; status?: string }, Student>(
  '/driving/students',
  'students',
);
export const drivingStudent = call<{ id: number }, StudentFile>('/driving/students/detail');
export const drivingEnrol = call<Enrolment, { id: number; ref: string }>(
  '/driving/students/create',
);

/** Whom a form can be about: the active students. Whoever it was opened for may have finished. */
export const studentsFor = (opened?: number) => (opened ? {} : { status: 'active' });

/**
 * The three fixed fields are the base of a list row, and Field adds what one list shows besides.
 * The default 'id' adds nothing, since id is already among them.
 */
export type ListedStudent<Field extends keyof StudentRecord = 'id'> = Pick<
  StudentRecord,
  'id' | 'name' | 'class_code' | Field
>;

interface LastSeen {
  /** Missing before the first lesson. */
  last_lesson_date?: string;
}

export const drivingAtRisk = listCall<void, ListedStudent & LastSeen>(
  '/driving/students/atrisk',
  'students',
);
export const drivingNearEnd = listCall<void, ListedStudent<'package_name' | 'lessons_remaining'>>(
  '/driving/students/nearend',
  'students',
);
export const drivingOverdue = listCall<
  void,
  ListedStudent<'total_paid' | 'total_due' | 'balance_owed'>
>('/driving/students/overdue', 'students');
export const drivingLapsed = listCall<void, ListedStudent<'lessons_remaining'> & LastSeen>(
  '/driving/students/lapsed',
  'students',
);
export const drivingBalances = call<
  void,
  {
    students: ListedStudent<
      'package_name' | 'lessons_remaining' | 'lessons_completed' | 'package_lessons'
    >[];
    summary: { total: number; near_end: number };
  }
>('/driving/packages/balances');

export interface Message {
  id: number;
  /**
   * Decides the title in the history: recipient_count when true, student_name when false.
   */
  is_bulk: boolean;
  recipient_count?: number;
  student_name?: string;
  body: string;
  sent_at: string;
  sent_by: string;
  channel: string;
  /** "sent" or another. */
  status: string;
}

/**
 * The answer counts successes and failures, so a call that went through may still have reached
 * nobody; look at the counts before saying it was sent.
 */
export const drivingRemind = call<
  { student_ids: number[]; body: string; template?: 'bulk' },
  { sent: number; failed: number }
>('/driving/comms/remind');
export const drivingMessages = listCall<void, Message>('/driving/comms/history', 'messages');
