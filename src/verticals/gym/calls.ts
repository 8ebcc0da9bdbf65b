import { call } from '../../api/call';

/** What all rooms of the gym's app share: its members, its plans, and a word to a member. */

export interface Member {
  id: number;
  name: string;
  phone?: string;
  member_number?: string;
  plan?: string;
  /** "active", "due" (ends within a week), "lapsed" or "cancelled". */
  status?: string;
  /** Comes in only by the desk's override. */
  is_lapsed?: boolean;
  /** The last day that is paid for. */
  expiry_date?: string;
  /** 0 on the last day, below 0 after it. */
  days_until_expiry?: number;
  /** What is still to be paid for the days that were already given; below 0 what was paid ahead. */
  balance?: number;
}

export const gymMembers = call<void, { members: Member[] }>('/gym/member/list');
export const gymMemberSearch = call<{ query: string }, { members: Member[] }>('/gym/member/search');
export const gymRemind = call<{ member_id: number; channel?: 'sms' }>('/gym/member/remind');

export interface Plan {
  id: number;
  name: string;
  duration_months: number;
  price: number;
}

export const gymPlans = call<void, { plans: Plan[] }>('/gym/plan/list');

export type Method = 'cash' | 'mpesa' | 'card' | 'bank';
