import { call } from '../../../api/call';
import type { Member, Method } from '../calls';

export interface Dashboard {
  active_members: number;
  /** What the members bring in a month. */
  mrr: number;
  today_checkins: number;
  capacity_now: number;
  mtd_revenue: number;
  last_month_revenue: number;
  renewals_due_7d: number;
  expired_not_renewed: number;
}

export const gymDashboard = call<void, Dashboard>('/gym/dashboard', {
  only: { business: ['mrr', 'mtd_revenue', 'last_month_revenue'] },
});

/** What the server says beside "expired", when it turns down somebody whose membership has run out. */
export interface Expired {
  member_name: string;
  days_since_expiry: number;
  plan: string;
  expiry_date: string;
}

export const gymCheckin = call<
  { member_id: number; override?: boolean },
  { member_name: string; checked_in_at: string }
>('/gym/checkin', { once: true });

type Visitor = Member<'member_number'> & { checked_in_at: string; elapsed_minutes: number };

export const gymInNow = call<void, { count: number; members: Visitor[] }>('/gym/innow');

export interface Payment {
  member_id: number;
  plan_id: number;
  amount: number;
  payment_method: Method | 'split';
  notes?: string;
  split_method_1?: Method;
  split_amount_1?: number;
  split_method_2?: Method;
  split_amount_2?: number;
  /** Which part of the price this is. */
  instalment?: number;
  /** The M-Pesa request that brought the money. */
  mpesa_checkout_id?: string;
}

export interface Receipt {
  member_name: string;
  plan_name: string;
  amount: number;
  payment_method: string;
  new_expiry_date: string;
  receipt_number: string;
}

export const gymPay = call<Payment, Receipt>('/gym/pay');

/** Lets M-Pesa ask on the member's phone. The payment is what it is for: the name of the plan. */
export const gymMpesaStk = call<
  { member_id: number; amount: number; payment: string },
  { checkout_request_id: string }
>('/gym/mpesa/ask');

/** The payer said yes or no, or M-Pesa gave up. Anything else means that they have not answered. */
export const gymMpesaStatus = call<{ checkout_request_id: string }, { status: string }>(
  '/gym/mpesa/status',
);

export interface NewMember {
  name: string;
  phone: string;
  email: string;
  id_number: string;
  emergency_contact_name: string;
  emergency_contact_phone: string;
  health_declaration: string;
  parq_passed: boolean;
  referral_source: string;
  plan_id: number;
}

export const gymMemberSave = call<NewMember, { id: number; member_number: string }>(
  '/gym/member/enrol',
);

interface DayPass {
  id: number;
  name: string;
  phone: string;
  amount: number;
  payment_method: string;
}

export const gymDaypasses = call<void, { passes: DayPass[] }>('/gym/daypass/list');
export const gymDaypass = call<
  { name: string; phone: string; amount: number; payment_method: Method },
  Omit<DayPass, 'id' | 'phone'>
>('/gym/daypass/sell');

export interface Locker {
  id: number;
  number: string;
  status: string;
  /** Who holds an assigned one. */
  member_name?: string;
}

export const gymLockers = call<void, { lockers: Locker[] }>('/gym/locker/list');
export const gymLockerAssign = call<{ locker_id: number; member_id: number }>(
  '/gym/locker/assign',
  { once: true },
);
export const gymLockerRelease = call<{ locker_id: number }>('/gym/locker/release', { once: true });
