import { call } from '../../../api/call';

/** The people who ride for the fleet. */

export interface Rider {
  id: number;
  name: string;
  phone?: string;
  /** The bike that he has; empty without one. */
  bike_plate?: string;
  /** KSh a day. */
  daily_target?: number;
  id_number?: string;
  deposit_held?: number;
  /** "active", "suspended", "exited" or "absconded". */
  status?: string;
  /** On file when name and phone are both there. */
  guarantor_name?: string;
  guarantor_phone?: string;
  /** Still to pay back for fuel. */
  fuel_balance?: number;
}

/** What is left out stays as it is. */
interface RiderEntry {
  /** 0 for a new rider. */
  rider_id: number;
  name: string;
  phone: string;
  bike_plate?: string;
  daily_target?: number;
  id_number?: string;
  deposit_held?: number;
  guarantor_name?: string;
  guarantor_phone?: string;
  guarantor_id_number?: string;
  guarantor_relationship?: string;
}

export type Reason = 'sick' | 'travel' | 'repair' | 'no_show';

interface Absence {
  rider_id: number;
  reason: Reason;
  notes: string;
}

export interface MyDay {
  daily_target: number;
  today_total: number;
  shortfall: number;
  target_covered: boolean;
  /** A time of day. */
  payment_time?: string;
  /** `kept` is what came in above the target, to the rider's credit. A target of 0 is a day of rest. */
  week_history: { day: string; target: number; paid: number; kept: number }[];
  bike_plate?: string;
  make_model?: string;
  /** Only for who is buying the bike. */
  hp?: {
    ownership_pct: number;
    paid_amount: number;
    total_price: number;
    remaining: number;
    /** Working days. */
    days_remaining: number;
  };
}

/** What a rider who leaves owes, and what the fleet holds of his. */
export interface Settlement {
  /** As in his statement: below 0 when he is behind. */
  balance: number;
  fuel_balance: number;
  deposit_held: number;
}

export type ExitReason = 'voluntary' | 'terminated' | 'absconded' | 'transfer';

interface Exit {
  rider_id: number;
  exit_reason: ExitReason;
  write_off_amount: number;
  write_off_reason: string;
  /** An item that nobody looked at is an empty text. */
  bike_checklist: {
    mirrors: string;
    helmet_jacket: string;
    tyre_condition: string;
    tool_kit: string;
    scratches_noted: string;
    fuel_level: string;
  };
}

export const bodaRiders = call<void, { riders: Rider[] }>('/boda/riders', {
  only: { day: ['daily_target'] },
});
export const bodaSaveRider = call<RiderEntry>('/boda/rider/save', { for: 'day' });
export const bodaAbsence = call<Absence, { consecutive_unexcused: number }>('/boda/absence', {
  for: 'day',
});
/** Answers for the rider who is signed in; with nothing for anybody else. */
export const bodaMyDay = call<void, Partial<MyDay>>('/boda/rider/my-day', {
  none: ({ error }) => error === 'no_rider',
});

export const bodaSettlement = call<{ rider_id: number }, Settlement>('/boda/rider/exit/calculate', {
  for: 'business',
});
export const bodaExit = call<Exit, { settlement_id: number }>('/boda/rider/exit', {
  for: 'business',
  once: true,
});
