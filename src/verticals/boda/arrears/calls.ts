import { call } from '../../../api/call';

/** Who is behind, by how much and since when. Amounts are KSh. */

/** The steps of the ladder, in their order. Each is taken once. */
export const STAGES = ['reminder', 'call', 'guarantor', 'repossession'] as const;
export type Stage = (typeof STAGES)[number];

export interface Debtor {
  id: number;
  name: string;
  bike_plate?: string;
  days_outstanding: number;
  /** The last step taken. */
  escalation_stage?: Stage;
  total_owed: number;
  last_payment_date?: string;
  phone?: string;
}

interface Escalation {
  rider_id: number;
  confirm: true;
  /** What was said in the call. */
  notes?: string;
}

export interface Bucket {
  label: string;
  days_range: string;
  rider_count: number;
  total_amount: number;
  riders: {
    id: number;
    name: string;
    bike_plate?: string;
    days_in_arrears: number;
    note?: string;
    amount_owed: number;
  }[];
}

/** "declining" or "down", "improving" or "up", or anything else for neither. */
export type Direction = string;

interface CollectionRate {
  /** In percent, like every rate here. */
  fleet_current_rate: number;
  fleet_direction: Direction;
  fleet_trend: {
    week_label: string;
    expected: number;
    collected: number;
    rate: number;
    direction: Direction;
  }[];
  riders: {
    rider_id: number;
    name: string;
    plate: string;
    rate_4w: number;
    rate_prev_4w: number;
    direction: Direction;
    is_declining: boolean;
  }[];
}

export interface Statement {
  daily_lines: {
    date: string;
    expected: number;
    paid: number;
    deducted: number;
    net: number;
    /** Below 0 when he is behind. */
    running_balance: number;
  }[];
  period: { from: string; to: string };
  summary: {
    total_expected: number;
    total_paid: number;
    total_deducted: number;
    net_position: number;
  };
}

export const bodaArrears = call<
  void,
  { total_arrears: number; rider_count: number; riders: Debtor[] }
>('/boda/arrears', { for: 'business' });
export const bodaEscalate = call<Escalation, { message_sent?: string }>('/boda/escalate', {
  for: 'business',
  once: true,
});
export const bodaAging = call<
  void,
  { fleet_total: number; total_rider_count: number; buckets: Bucket[] }
>('/boda/arrears/aging', { for: 'business' });
export const bodaCollectionRate = call<{ weeks: number }, CollectionRate>('/boda/collection-rate', {
  for: 'business',
});
export const bodaStatement = call<
  { rider_id: number; date_from: string; date_to: string },
  Statement
>('/boda/rider/statement', { for: 'business' });
