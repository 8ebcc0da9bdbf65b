import { call } from '../../api/call';

/** What all rooms of the gym's app share: its members, its plans, and a word to a member. */

interface Facts {
  phone: string;
  member_number: string;
  plan: string;
  /** The last day that is paid for. */
  expiry_date: string;
  /** 0 on the last day, below 0 after it. */
  days_until_expiry: number;
}

/** A member, with what a list tells of them. */
export type Member<Told extends keyof Facts = 'phone' | 'plan'> = {
  id: number;
  name: string;
} & Pick<Facts, Told>;

/** How the membership stands, where the server says so in the list: at the door it has the last word. */
export interface Listed extends Member, Partial<Pick<Facts, 'expiry_date' | 'days_until_expiry'>> {
  /** "cancelled" is somebody who has left for good. */
  status?: string;
  is_lapsed?: boolean;
}

export const gymMembers = call<void, { members: Listed[] }>('/gym/member/list');
export const gymMemberSearch = call<
  { query: string },
  { members: Member<'phone' | 'member_number'>[] }
>('/gym/member/search');
/** What a reminder says to somebody whose membership has ended. */
export type Invitation = 'miss_you' | 'offer' | 'new_class';
export const gymRemind = call<{ member_id: number; channel?: 'sms'; template?: Invitation }>(
  '/gym/member/remind',
);

export interface Plan {
  id: number;
  name: string;
  duration_months: number;
  price: number;
}

export const gymPlans = call<void, { plans: Plan[] }>('/gym/plan/list');

export type Method = 'cash' | 'mpesa' | 'card' | 'bank';
