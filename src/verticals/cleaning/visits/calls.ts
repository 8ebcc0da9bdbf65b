import { call } from '../../../api/call';

/** The crews, and their visits to the clients' sites. */

/** A visit, in every list of them. */
export interface Visit {
  id: number;
  client_name: string;
  service_name?: string;
  crew_name?: string;
  /** "scheduled", "done" or "missed". */
  status?: string;
  date: string;
  /** Minutes on site. */
  duration?: number;
}

export interface Month {
  /** 1 to 12. */
  month: number;
  year: number;
}

export const cleaningMySites = call<
  void,
  { sites: (Visit & { address?: string; scheduled_time?: string })[] }
>('/cleaning/my-sites', { for: 'work' });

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
export const cleaningCheckIn = call<{ visit_id: number; notes: string }>(
  '/cleaning/visit/checkin',
  { for: 'work', once: true },
);
export const cleaningCheckOut = call<{ visit_id: number; notes: string }>(
  '/cleaning/visit/checkout',
  { for: 'work', once: true },
);

export const SEVERITIES = ['low', 'medium', 'high', 'critical'] as const;

export const cleaningIssue = call<{
  visit_id?: number;
  description: string;
  severity: (typeof SEVERITIES)[number];
}>('/cleaning/issue/save', { for: 'work' });

export const cleaningMyVisits = call<
  Month,
  { total: number; completed: number; missed: number; avg_duration: number; visits: Visit[] }
>('/cleaning/my-visits', { for: 'work' });
export const cleaningToday = call<void, { visits: (Visit & { scheduled_time?: string })[] }>(
  '/cleaning/visits/today',
  { for: 'day' },
);
export const cleaningLog = call<Month & { status?: string }, { visits: Visit[] }>(
  '/cleaning/visits',
  { for: 'day' },
);

interface CrewFigures {
  crew_id: number;
  crew_name: string;
  rate?: number;
  scheduled?: number;
  completed?: number;
  missed?: number;
  avg_duration?: number;
}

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

export const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;

/** The visits of each day, by its name or by its place in the week. */
export type Schedule = Record<string | number, (Visit & { time?: string })[] | undefined>;

export const cleaningSchedule = call<{ week_offset: number }, { schedule: Schedule }>(
  '/cleaning/schedule',
  { for: 'day' },
);
export const cleaningUnassigned = call<void, { visits: Visit[] }>('/cleaning/visits/unassigned', {
  for: 'day',
});
export const cleaningAssign = call<{ visit_id: number; crew_id: number }>(
  '/cleaning/visit/assign',
  { for: 'day', once: true },
);
export const cleaningMissed = call<void, { visits: (Visit & { reason?: string })[] }>(
  '/cleaning/visits/missed',
  { for: 'day' },
);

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
