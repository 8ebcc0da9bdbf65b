import { call, listCall } from '../../../api/call';
import type { Band, Shift } from '../milk/calls';

/** Testing milk, turning it away, and putting right what was written down wrongly. */

/** What the readings make of the milk. */
export const bandOf = (butterfat: number, snf: number): Band =>
  butterfat >= 3.5 && snf >= 8.5 ? 'a' : butterfat >= 3 && snf >= 8 ? 'b' : 'c';

export interface QualityEntry {
  collection_id: number;
  butterfat: number;
  snf: number;
  density?: number;
  temperature?: number;
  acidity?: number;
}

export interface QualityResult {
  farmer: string;
  litres: number;
  band: Band;
  butterfat: number;
}

export const dairyQualityRecord = call<QualityEntry, QualityResult>('/dairy/quality/record');

interface RejectionEntry {
  farmer_id: number;
  litres_rejected: number;
  litres_accepted: number;
  test_type: string;
  reason: string;
  shift: Shift;
  /** Of the part that was accepted. */
  quality_band: Band;
  notes: string;
}

export const dairyReject = call<RejectionEntry>('/dairy/reject');

export type CorrectedField = 'litres' | 'quality_band' | 'shift';

export interface Correction {
  id: number;
  collection_id: number;
  farmer_name: string;
  field_changed: CorrectedField;
  old_value: string;
  new_value: string;
  /** Where it is the litres that change. */
  original_litres?: number;
  corrected_litres?: number;
  collection_date: string;
  collection_shift: Shift;
  requested_by: string;
  reason: string;
  /** "pending", "approved" or "rejected". */
  status?: string;
}

export const isPending = ({ status }: Correction) => !status || status === 'pending';

/** A collection that no payout has paid for yet. */
interface Correctable {
  id: number;
  farmer: string;
  farmer_number?: string;
  date: string;
  shift: Shift;
  litres: number;
  quality_band: Band;
}

export const dairyCorrections = listCall<void, Correction>('/dairy/corrections', 'corrections');
export const dairyCorrectable = call<void, { collections: Correctable[] }>(
  '/dairy/correction/collections',
);
/** Says which field changes, and to what; or just what the litres should be. */
export const dairyCorrectionRequest = call<{
  collection_id: number;
  field_changed?: CorrectedField;
  new_value?: string;
  corrected_litres?: number;
  reason: string;
}>('/dairy/correction/request');
export const dairyCorrectionApprove = call<
  { correction_id: number; action: 'approve' | 'reject'; rejection_reason?: string },
  { payout_adjustment?: number }
>('/dairy/correction/approve', { for: 'owner', once: true });

interface Trend {
  avg_butterfat: number;
  avg_snf: number;
  count: number;
  band_distribution: Partial<Record<Band, number>>;
  tests: {
    id: number;
    farmer_id: number;
    farmer: string;
    band: Band;
    butterfat: number;
    snf: number;
    density?: number;
    temperature?: number;
    date: string;
  }[];
}

/** Without a farmer it covers all of them. */
export const dairyQualityTrend = call<{ days: number; farmer_id?: number }, Trend>(
  '/dairy/quality/trend',
  { for: 'business' },
);

interface Spoilage {
  period_from: string;
  period_to: string;
  /** In percent. */
  spoilage_pct: number;
  total_spoilage: number;
  spoilage_cost: number;
  total_collected: number;
  total_delivered: number;
  total_rejected: number;
  rejection_breakdown: { reason: string; count: number; litres: number }[];
  daily: { date: string; collected: number; delivered: number; pct: number }[];
}

export const dairySpoilage = call<void, Spoilage>('/dairy/spoilage', { for: 'business' });
