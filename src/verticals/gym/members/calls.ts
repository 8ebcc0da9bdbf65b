import { call, listCall } from '../../../api/call';
import type { Member } from '../calls';

export type Ending = Member<'phone' | 'plan' | 'expiry_date' | 'days_until_expiry'>;

export const gymDue = call<void, { members: Ending[] }>('/gym/member/due');
export const gymMemberRenew = call<{ member_id: number }>('/gym/renew');

/** The list of everybody has calls of its own: their answers are bare lists, or nothing. */
export const gymMemberList = listCall<
  void,
  { id: number; name: string; status?: string; plan_name?: string; expiry_date?: string }
>('/gym/members');
export const gymListRenew = call<{ member_id: number }>('/gym/member/renew');
export const gymPlanList = listCall<void, { id: number; name: string; price?: number }>(
  '/gym/plans',
);
export const gymMemberAdd = call<{
  name: string;
  phone: string;
  plan_id: number;
  start_date?: string;
}>('/gym/member/save');

/** Whose membership ends within 14 days. */
export const gymReminders = call<void, { members: Omit<Ending, 'phone'>[] }>(
  '/gym/member/reminders',
);

export interface Absentee extends Member {
  /** Missing for somebody who never came. */
  days_absent?: number;
  last_attendance_date?: string;
}

export const gymAtRisk = call<{ days: number }, { count: number; members: Absentee[] }>(
  '/gym/member/atrisk',
);

export type Lapsed = Ending & { last_plan: string; days_lapsed: number };

export const gymLapsed = call<void, { members: Lapsed[] }>('/gym/member/lapsed');

interface Cohort {
  /** The month in which they joined, as it is shown. */
  month: string;
  joined: number;
  still_active: number;
  retention_pct: number;
}

export const gymCohorts = call<{ months: number }, { cohorts: Cohort[] }>('/gym/cohorts', {
  for: 'business',
});

export type Template = 'renewal_due' | 'birthday' | 'expired_winback' | 'general';

export const gymMessageSend = call<
  { member_ids: number[]; template: Template; text: string },
  { sent_count?: number }
>('/gym/message/send');
