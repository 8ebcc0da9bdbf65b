import { call, listCall } from '../../../api/call';
import type { Member } from '../calls';

export const gymDue = call<void, { members: Member[] }>('/gym/member/due');
/** Gives the next term of the same plan. The money is taken under Payment. */
export const gymMemberRenew = call<
  { member_id: number },
  { new_expiry_date?: string; balance?: number }
>('/gym/renew', { once: true });

/** The list of everybody has calls of its own: their answers are bare lists, or nothing. */
export const gymMemberList = listCall<void, Omit<Member, 'plan'> & { plan_name?: string }>(
  '/gym/members',
);
export const gymListRenew = call<{ member_id: number }>('/gym/member/renew', {
  once: true,
});
export const gymPlanList = listCall<void, { id: number; name: string; price?: number }>(
  '/gym/plans',
);

/** Somebody who pays later: the first term begins, and is owed. */
export const gymMemberAdd = call<{
  name: string;
  phone: string;
  plan_id: number;
  start_date?: string;
}>('/gym/member/save');

/** Whose membership ends within 14 days. */
export const gymReminders = call<void, { members: Member[] }>('/gym/member/reminders', {
  for: 'day',
});

/** Days that a member is away are added to the end of the membership. */
export const gymFreeze = call<
  { member_id: number; days: number; reason: string; client_ref?: string },
  { new_expiry_date: string }
>('/gym/member/freeze', { for: 'day', reference: 'client_ref' });

export interface Absentee extends Member {
  /** Missing for somebody who never came. */
  days_absent?: number;
  last_attendance_date?: string;
}

export const gymAtRisk = call<{ days: number }, { count: number; members: Absentee[] }>(
  '/gym/member/atrisk',
  { for: 'day' },
);

export interface Lapsed extends Member {
  last_plan?: string;
  days_lapsed?: number;
}

export const gymLapsed = call<void, { members: Lapsed[] }>('/gym/member/lapsed', { for: 'day' });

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
>('/gym/message/send', { for: 'day' });
