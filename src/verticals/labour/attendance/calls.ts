import { call, listCall } from '../../../api/call';

export type Mark = 'present' | 'absent' | 'late' | 'half_day';

interface SiteDay {
  site_id: number;
  site_name: string;
  present: number;
  absent: number;
  /** Who has a mark, of all who are expected. */
  marked: number;
  total: number;
  entries?: { worker_name: string; status: Mark }[];
}

/** The first and the last day of what is asked for. */
export interface Span {
  period_start: string;
  period_end: string;
}

export interface DayList {
  site_id: number;
  date: string;
  shift: 'full';
  entries: { worker_id: number; status: Mark }[];
  /** The site, the day and the moment of the last change. */
  sync_ref: string;
}

/** Told by names alone. */
export interface SentMark {
  worker_name: string;
  site_name: string;
  date: string;
  status: Mark;
}

interface History {
  records: SentMark[];
  summary: { total?: number; present?: number; present_rate?: number };
}

export const labourMark = call<DayList>('/labour/attendance/mark', { reference: 'sync_ref' });
/** The sites that the person may see. */
export const labourToday = call<void, { date: string; sites?: SiteDay[] }>(
  '/labour/attendance/today',
);
export const labourHistory = call<Span, History>('/labour/attendance/history');
export const labourReconcile = listCall<
  Span,
  { site_id: number; site_name: string; deployed: number; present: number; absent: number }
>('/labour/attendance/reconcile', 'sites', { for: 'business' });
