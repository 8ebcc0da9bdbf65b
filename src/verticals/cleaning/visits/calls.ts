/*
 * Declares the server calls for crews and visits, with the types of what goes out and what comes
 * back. Each call is made from a path and options whose "for" names the group of use it belongs
 * to. The visit lists share one set of fields and pick from it, so a list's type admits only the
 * fields that its answer is said to tell. The list screens hand the reading calls to useLoad, with
 * an argument where the call takes one.
 */
import { call } from '../../../api/call';

/** The crews, and their visits to the clients' sites. */

interface VisitFields {
  service_name?: string;
  crew_name?: string;
  /** "scheduled", "done", "missed", or another word of the server's. */
  status?: string;
  /**
   * The one field here that is not optional, so a list that picks it can print it without a
   * fallback.
   */
  date: string;
  /** The hour, in words. */
  time?: string;
  scheduled_time?: string;
  /** Minutes on site. */
  duration?: number;
  address?: string;
  reason?: string;
}

/** A visit in a list. Each list tells some of its fields. */
export type Visit<K extends keyof VisitFields> = { id: number; client_name: string } & Pick<
  VisitFields,
  K
>;

/**
 * Months count from 1, unlike those of a JavaScript Date, where January is 0, so a month taken
 * from a Date needs one added.
 */
export interface Month {
  /** 1 to 12. */
  month: number;
  year: number;
}

export const cleaningMySites = call<
  void,
  { sites: Visit<'status' | 'address' | 'service_name' | 'scheduled_time'>[] }
>('/cleaning/my-sites', { for: 'work' });

/**
 * Not interchangeable with a visit from a list: here even the client's name may be absent, and the
 * day is called scheduled_date instead of date.
 */
interface VisitDetail {
  client_name?: string;
  service_name?: string;
  scheduled_date?: string;
  checkin_time?: string;
  checkout_time?: string;
  duration?: number;
  notes?: string;
}

export const cleaningVisit = call<{ visit_id: number }, { visit: VisitDetail }>(
  '/cleaning/visit/detail',
  { for: 'work' },
);
/**
 * The notes are required by the type, so a caller with nothing to add still has to pass a string.
 */
export const cleaningCheckIn = call<{ visit_id: number; notes: string }>(
  '/cleaning/visit/checkin',
  { for: 'work', once: true },
);
export const cleaningCheckOut = call<{ visit_id: number; notes: string }>(
  '/cleaning/visit/checkout',
  { for: 'work', once: true },
);

/**
 * Kept as literal words, from which the issue call derives its severity type. A word added here is
 * accepted there at once.
 */
export const SEVERITIES = ['low', 'medium', 'high', 'critical'] as const;

export const cleaningIssue = call<{
  /**
   * Optional, so an issue can be reported without tying it to a visit.
   */
  visit_id?: number;
  description: string;
  severity: (typeof SEVERITIES)[number];
}>('/cleaning/issue/save', { for: 'work' });

/**
 * The totals arrive beside the visits, and the screen shows them as sent instead of counting the
 * list.
 */
export const cleaningMyVisits = call<
  Month,
  {
    total: number;
    completed: number;
    missed: number;
    avg_duration: number;
    visits: Visit<'date' | 'duration' | 'status'>[];
  }
>('/cleaning/my-visits', { for: 'work' });
export const cleaningToday = call<
  void,
  { visits: Visit<'status' | 'crew_name' | 'scheduled_time' | 'duration'>[] }
>('/cleaning/visits/today', { for: 'day' });
/**
 * Takes the month's two fields and, if wanted, a status. The log screen leaves the status
 * undefined to ask for all of them.
 */
export const cleaningLog = call<
  Month & { status?: string },
  { visits: Visit<'status' | 'crew_name' | 'date' | 'duration'>[] }
>('/cleaning/visits', { for: 'day' });

interface CrewFigures {
  crew_id: number;
  crew_name: string;
  rate?: number;
  scheduled?: number;
  completed?: number;
  missed?: number;
  avg_duration?: number;
}

/**
 * Feeds both the attendance and the crew performance screens, so a change of shape touches the
 * two. A crew's figures may be absent, and the screens then show 0.
 */
export const cleaningAttendance = call<
  void,
  {
    stats: {
      total_scheduled?: number;
      total_completed?: number;
      total_missed?: number;
      overall_rate?: number;
    };
    crews: CrewFigures[];
  }
>('/cleaning/attendance', { for: 'day' });

/**
 * The week starts on Monday: 'mon' is at index 0 and 'sun' at 6.
 */
export const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;

/** The visits of each day, by its name or by its place in the week. */
type Schedule = Record<string | number, Visit<'crew_name' | 'time' | 'status'>[] | undefined>;

/**
 * A day may have no entry at all in the schedule, so a reader must allow for undefined before
 * going through its visits.
 */
export const cleaningSchedule = call<
  { week_offset: number },
  { schedule: Schedule; week_label?: string }
>('/cleaning/schedule', { for: 'day' });
export const cleaningUnassigned = call<void, { visits: Visit<'date' | 'service_name'>[] }>(
  '/cleaning/visits/unassigned',
  { for: 'day' },
);
export const cleaningAssign = call<{ visit_id: number; crew_id: number }>(
  '/cleaning/visit/assign',
  { for: 'day', once: true },
);
export const cleaningMissed = call<
  void,
  { visits: Visit<'crew_name' | 'date' | 'service_name' | 'reason'>[] }
>('/cleaning/visits/missed', { for: 'day' });

/**
 * CrewEntry takes its role type from the values in this list, so the choices and the type cannot
 * drift apart.
 */
export const CREW_ROLES = [
  { value: 'crew_leader', label: 'Crew Leader' },
  { value: 'crew_member', label: 'Crew Member' },
] as const;

export interface CrewEntry {
  name: string;
  leader_name: string;
  leader_phone: string;
  role: (typeof CREW_ROLES)[number]['value'];
}

/**
 * The leader's name and phone may be missing in a listed crew, although CrewEntry requires both,
 * so a listed crew cannot be passed on as an entry unchanged.
 */
export const cleaningCrews = call<
  void,
  {
    crews: {
      id: number;
      name: string;
      leader_name?: string;
      leader_phone?: string;
      member_count?: number;
    }[];
  }
>('/cleaning/crews', { for: 'day' });
export const cleaningCrewSave = call<CrewEntry>('/cleaning/crew/save', { for: 'business' });
