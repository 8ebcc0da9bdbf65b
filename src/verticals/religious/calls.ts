/*
 * Declares the server calls of the congregation part, with the types of what is sent and answered.
 * They are made by call from a path and, where needed, options that say whom the call is for and
 * how a repeat is handled. Screens read through useLoad and send through useSave, as the offering
 * batch does. Rows that share fields build on Gift or Pledge, so a change there reaches several
 * answers at once.
 */
import { call } from '../../api/call';
import type { Person } from '../../core/staff';

/** What a congregation asks of the server. Amounts are KSh. */

export const METHODS = ['cash', 'mpesa', 'bank_transfer', 'other'] as const;
/**
 * Taken from the list, so a way to pay added to METHODS widens the type at once; "as const" is
 * what keeps the words from becoming plain strings.
 */
export type Method = (typeof METHODS)[number];

export const PERIODS = ['week', 'month', 'quarter', 'year'] as const;
export type Period = (typeof PERIODS)[number];
export const STATUSES = ['active', 'inactive', 'visitor'] as const;
export const FREQUENCIES = ['weekly', 'monthly', 'quarterly', 'annually', 'one_time'] as const;
export type Frequency = (typeof FREQUENCIES)[number];
/**
 * The offering screen makes one field for each value, in this order, and multiplies by it: 1000
 * with a count of 12 adds 12,000.
 */
export const NOTES_AND_COINS = [1000, 500, 200, 100, 50, 20, 10, 5, 1];

/** Nobody is left out of a list to choose from. */
export const EVERYBODY = { limit: 5000 };

/**
 * group_ids holds the ids of the groups, while a row of the member list carries group_names as one
 * text; the two cannot stand in for each other.
 */
export interface MemberEntry {
  id?: number;
  first_name: string;
  last_name: string;
  phone: string;
  email: string;
  status: (typeof STATUSES)[number];
  notes: string;
  group_ids: number[];
}

interface MemberRow {
  id: number;
  name: string;
  phone?: string;
  group_names?: string;
  status: MemberEntry['status'];
  total_given: number;
}

/** What every list says of a gift. */
export interface Gift {
  id: number;
  amount: number;
  method: Method;
}

/** Among others of the same member. */
interface OwnGift extends Gift {
  fund_name: string;
  date: string;
}

interface MembersGift extends Gift {
  member_name: string;
  fund_name: string;
}

/**
 * What both lists of pledges share; religiousPledges adds the promise and what came in,
 * religiousBehind how late it is.
 */
interface Pledge {
  id: number;
  member_name: string;
  fund_name: string;
  outstanding: number;
}

export interface Fund {
  id: number;
  name: string;
  code?: string;
  is_default?: boolean;
}

export interface Service {
  id: number;
  name: string;
  day_label?: string;
  time?: string;
}

/**
 * Serves as the answer and as the body of a save alike. No field is certain to be set, so a reader
 * has to reckon with undefined in each.
 */
export interface Settings {
  organisation_name?: string;
  faith_tradition?: string;
  /** "0" is Monday. */
  primary_service_day?: string;
  pledge_reminder_enabled?: boolean;
  pledge_reminder_days?: number;
  board_report_period?: string;
  day_rollover_hour?: number;
}

type FundTotal = { fund: string; total: number };

/**
 * Search and limit may both be left out. total_given is the one field marked for business alone.
 */
export const religiousMembers = call<
  { search?: string; limit?: number },
  { members: MemberRow[]; total: number }
>('/religious/members', { only: { business: ['total_given'] } });
/**
 * The profile leaves out id, which the caller sent, and adds the gifts. Pledges are typed unknown,
 * so their shape must be checked before use.
 */
export const religiousMember = call<
  { id: number },
  Omit<MemberEntry, 'id'> & {
    name: string;
    join_date?: string;
    total_given: number;
    contributions: OwnGift[];
    pledges: unknown[];
  }
>('/religious/member/profile', { for: 'business' });
export const religiousMemberSave = call<MemberEntry>('/religious/member', { for: 'day' });

/**
 * The option "reference" names the body field that marks one attempt, so that a repeat can be told
 * from a second gift. The type lets callers leave it out; the batch below has the same option,
 * with a prefix.
 */
export const religiousGift = call<
  {
    member_id: number;
    amount: number;
    fund_id: number;
    method: Method;
    service_id?: number;
    reference?: string;
    idempotency_key?: string;
  },
  { member_name: string }
>('/religious/contribution', { reference: 'idempotency_key' });
export const religiousToday = call<
  void,
  {
    totals: { total: number; cash: number; mpesa: number; count: number };
    contributions: MembersGift[];
  }
>('/religious/contributions/today', { for: 'day' });
export const religiousGifts = call<
  { period: Period },
  {
    contributions: (MembersGift & {
      date: string;
      /** "confirmed" or "voided". */
      state: string;
    })[];
  }
>('/religious/contributions', { for: 'business' });

/**
 * Denominations travel as text and counts as numbers: twelve thousands are denomination "1000"
 * with count 12. OfferingBatchScreen fills in no idempotency_key and reads cash_total back for its
 * message.
 */
export const religiousBatch = call<
  {
    service_id: number;
    lines: { denomination: string; count: number }[];
    envelope_count: number;
    notes: string;
    idempotency_key?: string;
  },
  { cash_total: number }
>('/religious/batch', { reference: 'idempotency_key', prefix: 'batch_' });
export const religiousMyBatches = call<
  void,
  {
    batches: {
      id: number;
      service_name: string;
      date: string;
      envelope_count: number;
      cash_total: number;
    }[];
  }
>('/religious/batches/mine');

/**
 * Names no member and no fund; religiousMatch is the call that takes both.
 */
export interface Receipt {
  id: number;
  amount: number;
  date: string;
  reference?: string;
}
export const religiousUnmatched = call<void, { unmatched: Receipt[] }>(
  '/religious/mpesa/unmatched',
  { for: 'day' },
);
export const religiousMatch = call<
  { contribution_id: number; member_id: number; fund_id: number },
  { member_name: string }
>('/religious/mpesa/match', { for: 'day', once: true });

export const religiousPledge = call<{
  member_id: number;
  fund_id: number;
  amount: number;
  frequency: Frequency;
  start_date: string;
}>('/religious/pledge', { for: 'business' });
/**
 * Here amount is one instalment at the given frequency, so it does not compare directly with
 * total_collected, which adds up what has come in.
 */
export const religiousPledges = call<
  void,
  {
    pledges: (Pledge & {
      frequency: Frequency;
      /** What is promised each time. */
      amount: number;
      total_collected: number;
    })[];
    summary: { total_pledged: number; total_collected: number; outstanding: number };
  }
>('/religious/pledges', { for: 'business' });
export const religiousBehind = call<
  void,
  {
    pledges: (Pledge & { last_contribution_date?: string; days_behind?: number })[];
    total_outstanding: number;
  }
>('/religious/pledges/outstanding', { for: 'business' });

/**
 * The word period has two uses here: the argument picks the span, and the answer's period holds
 * the totals for it, beside those of today.
 */
export const religiousDashboard = call<
  { period: Period },
  {
    today: { total: number; cash: number; mpesa: number; members: number };
    period: { total: number; by_fund: { name: string; total: number }[] };
    pledges: { active: number; on_track: number; behind: number; collection_rate: number };
    membership: { total_active: number };
  }
>('/religious/dashboard', { for: 'business' });
export const religiousFundSummary = call<
  { period: Period },
  { grand_total: number; funds: { id: number; name: string; total: number; percentage: number }[] }
>('/religious/funds/summary', { for: 'business' });
export const religiousRate = call<
  void,
  {
    rate: number;
    pledged: number;
    collected: number;
    by_fund: { fund: string; pledged: number; collected: number; rate: number }[];
  }
>('/religious/collection-rate', { for: 'business' });
export const religiousByService = call<
  { period: Period },
  {
    services: { name: string; total: number; cash: number; mpesa: number; member_count: number }[];
  }
>('/religious/services/collections', { for: 'business' });
export const religiousStatement = call<
  { id: number; from_date: string; to_date: string },
  { member: { name: string }; total: number; by_fund: FundTotal[]; contributions: OwnGift[] }
>('/religious/member/statement', { for: 'business' });
export const religiousIncome = call<
  { period: Period },
  {
    current: {
      total: number;
      by_fund: FundTotal[];
      by_method: { method: Method; total: number }[];
    };
  }
>('/religious/income', { for: 'business' });
export const religiousFundReport = call<
  { id: number; period: Period },
  {
    fund: { name: string; total: number };
    contributions: (Gift & { member_name: string; date: string })[];
  }
>('/religious/fund/report', { for: 'business' });
export const religiousBoard = call<
  { period: Period },
  {
    summary: { total_contributions: number; unique_givers: number };
    by_fund: FundTotal[];
    collection_rate: number;
    membership: { total: number; new: number };
  }
>('/religious/board-report', { for: 'business' });

export const religiousSettings = call<void, { settings: Settings }>('/religious/settings', {
  for: 'day',
});
export const religiousSettingsSave = call<Settings>('/religious/settings/save', {
  for: 'business',
  once: true,
});
export const religiousGroups = call<
  void,
  { groups: { id: number; name: string; member_count: number }[] }
>('/religious/groups', { for: 'day' });
export const religiousGroupAdd = call<{ name: string }>('/religious/group', { for: 'day' });
export const religiousFunds = call<void, { funds: Fund[] }>('/religious/funds');
export const religiousFundAdd = call<{ name: string; code: string }>('/religious/fund', {
  for: 'day',
});
export const religiousServices = call<void, { services: Service[] }>('/religious/services');
export const religiousServiceAdd = call<{ name: string; day_of_week: string; time: string }>(
  '/religious/service',
  { for: 'day' },
);

/**
 * A counter, treasurer or admin has a first screen of their own in app.ts; a leader has none and
 * starts on the dashboard. A role added here does the same until it is entered there.
 */
export const ROLES = ['leader', 'treasurer', 'admin', 'counter'] as const;
export const religiousStaff = call<
  void,
  { staff: Pick<Person, 'id' | 'name' | 'phone' | 'role' | 'initials'>[] }
>('/religious/staff', { for: 'day' });
/**
 * Meant for the owner, though the staff list above is for "day". A pin may be left out, and the
 * list does not return one.
 */
export const religiousStaffAdd = call<{
  name: string;
  phone: string;
  role: (typeof ROLES)[number];
  pin?: string;
}>('/religious/staff/save', { for: 'owner' });
/**
 * Gifts that were voided, with the reason and who did it. method is taken out of the shared type
 * because these rows do not carry it.
 */
export const religiousCorrections = call<
  void,
  {
    corrections: (Omit<MembersGift, 'method'> & {
      date: string;
      reason: string;
      voided_by: string;
    })[];
  }
>('/religious/corrections', { for: 'business' });
