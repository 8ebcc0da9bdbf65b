import { call, done, listCall } from '../../../api/call';

/** The host shell's calls: their answers differ from those of the gym's own app. */

export interface HostMember {
  id: number;
  name: string;
  /** "active" when left out, "due" or "lapsed". */
  status?: string;
  plan_name?: string;
  expiry_date?: string;
  /** What is still to be paid for a renewal; below 0 what was paid ahead. */
  balance?: number;
}

export const hostMembers = listCall<void, HostMember>('/gym/members');
export const hostRenew = call<{ member_id: number }>('/gym/member/renew', {
  read: done,
  once: true,
});
export const hostPlans = listCall<void, { id: number; name: string; price?: number }>('/gym/plans');
export const hostMemberSave = call<{
  name: string;
  phone: string;
  plan_id: number;
  start_date?: string;
}>('/gym/member/save', { read: done });
