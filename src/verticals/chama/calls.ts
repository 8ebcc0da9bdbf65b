/*
 * Declares the requests of the savings group and the shapes of what they send and receive. The
 * first type given to `call` or `listCall` is the input, `void` where nothing is sent, and the
 * second is the answer or one row of its list. `listCall` also takes the name of the list. The
 * options mark who a call or a field is for, other names of a field, and calls to be made once.
 * Types are gone at run time, so by themselves they check nothing in an answer; optional fields
 * are the ones a screen must be ready to miss.
 */
import { call, listCall } from '../../api/call';

/**
 * Shared by the collection rate, the transactions and the profit, savings and loan reports. The
 * annual report takes a year number instead.
 */
export type Period = 'month' | 'quarter' | 'year';
export type Method = 'mpesa' | 'cash';

export const chamaSetupStatus = call<void, { configured?: boolean }>('/chama/setup/status', {
  for: 'business',
});

interface Dashboard {
  group_name: string;
  member_count: number;
  balance: number;
  collected_this_month: number;
  contribution_amount: number;
  unpaid_count: number;
  loans_out: number;
}
export const chamaDashboard = call<void, Dashboard>('/chama/dashboard', { for: 'business' });

/**
 * `id` may be missing and may be text or a number, so it can't serve alone as a list key. The
 * values in `params` are unknown and have to be narrowed before use.
 */
export interface Alert {
  id?: number | string;
  type?: string;
  title: string;
  detail?: string;
  severity?: string;
  /** The screen that deals with it. */
  target?: string;
  params?: Record<string, unknown>;
}
export const chamaAlerts = listCall<void, Alert>('/chama/alerts', 'alerts');

export interface Member {
  id: number;
  name: string;
  role: string;
  phone?: string;
  join_date?: string;
  /**
   * Optional because the call below lists it under `business`, so a reader can't count on it being
   * there.
   */
  total_contributed?: number;
}
export const chamaMembers = listCall<void, Member>('/chama/members', 'members', {
  only: { business: ['total_contributed'] },
});
export const chamaMemberAdd = call<{ name: string; phone: string }>('/chama/member/add');

export interface Contribution {
  member: string;
  date: string;
  payment_method?: string;
  amount: number;
}
/**
 * Those who have paid and those who haven't come in one answer. The unpaid rows hold a name and
 * perhaps a phone but no member id, so recording a payment for one needs the id from
 * `chamaMembers`.
 */
export const chamaContributions = call<
  void,
  { contributions: Contribution[]; unpaid: { name: string; phone?: string }[]; target: number }
>('/chama/contributions', {
  only: { business: ['target'] },
  names: { name: ['member'] },
});
/**
 * Sends the member's id and one of the two methods, whereas a `Contribution` read back has the
 * member as text and the method as any string.
 */
export const chamaContributionRecord = call<{
  member_id: number;
  amount: number;
  payment_method: Method;
}>('/chama/contribution/record');
export const chamaReminder = call('/chama/reminder');

export interface Behind {
  name: string;
  amount: number;
  months_behind?: number;
}
export const chamaArrears = listCall<void, Behind>('/chama/arrears', 'members');

/**
 * A cycle is sure to have its label and nothing else, so a chart has to cope with a missing rate.
 */
interface CycleRate {
  label: string;
  rate?: number;
  collected?: number;
  target?: number;
}
export const chamaCollectionRate = call<
  { period: Period },
  { current_rate: number; cycles: CycleRate[] }
>('/chama/collection/rate', { for: 'business', names: { label: ['cycle'] } });

/**
 * `received` and `status` can each be missing, so neither alone can be relied on to tell whether a
 * turn is over. The date may also arrive under the name `month`.
 */
export interface Slot {
  id: number;
  name: string;
  position: number;
  received?: boolean;
  member?: string;
  status?: string;
  amount?: number;
  date?: string;
}
export const chamaRotationSchedule = listCall<void, Slot>('/chama/rotation/schedule', 'schedule', {
  only: { business: ['amount'] },
  names: { date: ['month'] },
});
export const chamaRotationRecord = call<{ member_id: number; amount: number }>(
  '/chama/rotation/record',
  { for: 'business', once: true },
);

export const chamaBalance = call<
  void,
  { balance: number; total_contributions: number; loans_out: number; payouts: number }
>('/chama/balance', { for: 'business' });

/**
 * A request names one direction and one period, so showing both incoming and outgoing money takes
 * two calls.
 */
export type Direction = 'in' | 'out';
interface Transaction {
  type?: string;
  date?: string;
  member?: string;
  method?: string;
  amount: number;
}
export const chamaTransactions = call<
  { direction: Direction; period: Period },
  { total: number; transactions: Transaction[] }
>('/chama/transactions', { for: 'business' });

/**
 * The `id` is what `chamaReconcileConfirm` takes, and it accepts several at a time, so a screen
 * can gather the ticked receipts and confirm them in one request.
 */
interface Receipt {
  id: number;
  member: string;
  date: string;
  ref: string;
  amount: number;
}
export const chamaReconcile = call<void, { unreconciled: Receipt[]; reconciled_count: number }>(
  '/chama/reconcile',
  { for: 'day' },
);
export const chamaReconcileConfirm = call<{ ids: number[] }>('/chama/reconcile/confirm', {
  for: 'day',
  once: true,
});

export interface LoanTerms {
  interest_rate: number;
  max_multiple: number;
  max_term_months: number;
  guarantors_required: number;
  contribution_amount: number;
}
/**
 * Fallbacks are needed at two depths: `rules` can be missing, and so can each term inside it.
 */
export const chamaLoanRules = call<void, { rules?: Partial<LoanTerms> }>('/chama/loan/rules');
/**
 * The amount and purpose are the whole application; term, interest and guarantors are not sent,
 * although the rules and the loan have fields for them.
 */
export const chamaLoanApply = call<{ amount: number; purpose: string }>('/chama/loan/apply');

interface Loan {
  id: number;
  member: string;
  amount: number;
  balance?: number;
  purpose?: string;
  term_months?: number;
  interest_rate?: number;
  status?: string;
  due_date?: string;
}
/**
 * The status asked for is one of two words, but the `status` on a loan that comes back is any
 * string, so a comparison there gets no help from the type.
 */
export const chamaLoans = listCall<{ status: 'pending' | 'active' }, Loan>('/chama/loans', 'loans');
export const chamaLoanApprove = call<{ loan_id: number }>('/chama/loan/approve', {
  once: true,
});
/**
 * The amount goes beside the loan id, so a repayment can be a part of the balance.
 */
export const chamaLoanRepay = call<{ loan_id: number; amount: number }>('/chama/loan/repay');

/**
 * Adds both lists as required fields, so a loan without repayments or guarantors is expected to
 * bring empty lists.
 */
interface LoanRecord extends Loan {
  disbursed_date?: string;
  repayments: { date?: string; amount: number; payment_method?: string }[];
  guarantors: { name: string; phone?: string; guarantee_amount?: number }[];
}
export const chamaLoanDetail = call<{ loan_id: number }, LoanRecord>('/chama/loan/detail');

/**
 * These rows have no loan id. Opening or repaying a loan needs the `id` from `chamaLoans`.
 */
interface OverdueLoan {
  member: string;
  balance?: number;
  days_overdue?: number;
  due_date?: string;
}
export const chamaLoansOverdue = listCall<void, OverdueLoan>('/chama/loans/overdue', 'loans');

/**
 * `as const` keeps the exact words, from which `chamaWelfareSubmit` derives its `category` type.
 * Adding a word here widens what can be submitted; `Claim.category` stays a plain string, so older
 * or other words can still be read.
 */
export const CATEGORIES = ['Medical', 'Funeral', 'Fire', 'Education', 'Other'] as const;

export interface Claim {
  member: string;
  category?: string;
  amount?: number;
  reason?: string;
  date: string;
  status?: string;
}
/**
 * Only a pending claim has the id that approval needs. It tracks two approvals, yet
 * `chamaWelfareApprove` sends just the claim's id, so the request doesn't say which of the two is
 * being given.
 */
interface PendingClaim extends Claim {
  id: number;
  chair_approved?: boolean;
  treasurer_approved?: boolean;
}
interface Welfare {
  fund_balance: number;
  total_disbursed: number;
  welfare_enabled: boolean;
  welfare_contribution: number;
  pending_claims: PendingClaim[];
  past_claims: Claim[];
}
/**
 * The fields are split over two levels: the fund's balance is listed under `day`, the total paid
 * out under `business`.
 */
export const chamaWelfare = call<void, Welfare>('/chama/welfare', {
  only: { day: ['fund_balance'], business: ['total_disbursed'] },
});
export const chamaWelfareApprove = call<{ claim_id: number }>('/chama/welfare/approve', {
  once: true,
});
export const chamaWelfareSubmit = call<{
  category: (typeof CATEGORIES)[number];
  amount: number;
  reason: string;
}>('/chama/welfare/submit');

interface Investment {
  id: number;
  name: string;
  type?: string;
  purchase_amount?: number;
  purchase_date?: string;
  current_value?: number;
}
export const chamaInvestments = call<
  void,
  {
    total_invested: number;
    total_value: number;
    monthly_income: number;
    investments: Investment[];
  }
>('/chama/investments', {
  only: { business: ['total_invested', 'total_value', 'monthly_income'] },
});
/**
 * `monthly_income` is required, so an investment that brings in nothing still needs a number, such
 * as 0.
 */
export const chamaRecordInvestment = call<{
  name: string;
  type: string;
  purchase_amount: number;
  monthly_income: number;
  notes?: string;
}>('/chama/record/investment');
/**
 * `id` is left out of the answer because the caller has just sent it as `investment_id`. In the
 * income history `month` may come under the name `date`.
 */
export const chamaInvestmentDetail = call<
  { investment_id: number },
  Omit<Investment, 'id'> & {
    monthly_income: number;
    notes?: string;
    income_history: { month?: string; amount: number }[];
  }
>('/chama/investment/detail', { names: { month: ['date'] } });

interface Meeting {
  title?: string;
  date: string;
}
export const chamaMeetings = call<
  void,
  {
    upcoming: (Meeting & { venue?: string })[];
    past: (Meeting & { attendance_count?: number })[];
    is_secretary: boolean;
  }
>('/chama/meetings');
/**
 * Takes the ids of those present and no list of the absent, while the detail of a meeting returns
 * both groups.
 */
export const chamaRecordMeeting = call<{
  date: string;
  attendee_ids: number[];
  minutes: string;
  decisions: string;
}>('/chama/record/meeting');

/**
 * Picked from `Member`, so a change of type to these three fields there carries over to the
 * attendance lists.
 */
type Attendee = Pick<Member, 'id' | 'name' | 'role'>;
export const chamaMeetingDetail = call<
  { meeting_id: number },
  Meeting & { attendees: Attendee[]; absentees: Attendee[] }
>('/chama/meeting/detail');

/**
 * Takes no input, so the caller can't choose whose statement it gets; `member_name` in the answer
 * tells.
 */
export const chamaMemberStatement = call<
  void,
  {
    member_name: string;
    total: number;
    contributions: { cycle?: string; date: string; method?: string; amount: number }[];
  }
>('/chama/member/statement');

/**
 * The totals come beside their parts and are not worked out here, so a screen that adds up the
 * parts itself may differ from them.
 */
export const chamaPnl = call<
  { period: Period },
  {
    contributions: number;
    interest_earned: number;
    investment_income: number;
    other_income: number;
    total_income: number;
    welfare: number;
    expenses: number;
    bank_charges: number;
    total_expenses: number;
    monthly: { month?: string; net: number }[];
  }
>('/chama/pnl', { for: 'business' });

export const chamaSavingsReport = call<
  { period: Period },
  {
    total_saved: number;
    average_per_member: number;
    members: { name: string; total: number; months_paid?: number; last_payment?: string }[];
  }
>('/chama/savings/report', { for: 'business' });

export const chamaLoanReport = call<
  { period: Period },
  {
    total_lent: number;
    outstanding: number;
    interest_earned: number;
    monthly: { month?: string; lent: number; repaid?: number }[];
    loans: { member: string; amount: number; date?: string; status?: string }[];
  }
>('/chama/loan/report', { for: 'business' });

/**
 * `can_distribute` tells whether the year's dividends may be paid out, and
 * `chamaDistributeDividends` then takes the same year. The shares per person are not sent back
 * with it.
 */
export const chamaAnnualReport = call<
  { year: number },
  {
    contributions: number;
    interest_earned: number;
    investment_income: number;
    welfare: number;
    expenses: number;
    net_surplus: number;
    dividends: { name: string; share_pct?: number; dividend?: number }[];
    can_distribute: boolean;
  }
>('/chama/annual/report', { for: 'business' });
export const chamaDistributeDividends = call<{ year: number }>('/chama/distribute/dividends', {
  for: 'business',
  once: true,
});

interface Profile {
  name: string;
  type: string;
  bank_account: string;
  mpesa_till: string;
  location: string;
}
interface Rules {
  contribution_amount: number;
  cycle: string;
  due_day: number;
  penalty_amount: number;
  penalty_grace_days: number;
}
/**
 * Joins what can be edited with what can only be read. `chamaSettingsSave` accepts the fields of
 * `Profile` and `Rules` plus `constitution_text`; the registration date, member count, role and
 * `can_edit` are outside its type. A new editable setting therefore belongs in one of the two
 * smaller types.
 */
export interface Settings extends Profile, Rules {
  registration_date: string;
  member_count: number;
  constitution_text: string;
  role: string;
  can_edit: boolean;
}
export const chamaSettings = call<void, Settings>('/chama/settings');
/**
 * `Partial` lets a form send a few fields by themselves, such as a new `due_day`.
 */
export const chamaSettingsSave = call<Partial<Profile & Rules & { constitution_text: string }>>(
  '/chama/settings/save',
  { once: true },
);
