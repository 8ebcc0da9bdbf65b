import { call, listCall } from '../../../api/call';

/** The bikes, who has them and what keeps them on the road. Days are "YYYY-MM-DD", amounts KSh. */

export type BikeStatus = 'earning' | 'idle' | 'repair' | 'stolen';

export interface Bike {
  id: number;
  plate: string;
  make?: string;
  model?: string;
  status?: BikeStatus;
  rider_name?: string;
  days_idle?: number;
  /** What those days would have brought in. */
  idle_cost?: number;
  insurance_expiry?: string | false;
  inspection_expiry?: string | false;
  licence_expiry?: string | false;
}

interface BikeEntry {
  /** 0 for a new bike. */
  bike_id: number;
  plate: string;
  make: string;
  model: string;
  year?: number;
  status: BikeStatus;
  insurance_expiry: string | false;
  inspection_expiry: string | false;
  licence_expiry: string | false;
  purchase_price?: number;
}

/** A service that comes round, by distance or by date. */
export interface Service {
  id: number;
  bike_plate: string;
  service_type: string;
  rider_name?: string;
  last_done_date?: string;
  last_done_km?: number;
  next_due_date?: string;
  next_due_km?: number;
  is_overdue: boolean;
  is_upcoming: boolean;
  /** Below 0 when past. */
  km_until_due: number;
  days_until_due: number;
}

export const SERVICES: Record<string, string> = {
  oil_change: 'Oil change',
  chain_adjustment: 'Chain adjustment',
  brake_check: 'Brake check',
  tyre_replacement: 'Tyre replacement',
  full_service: 'Full service',
};

interface Repair {
  bike_id: number;
  /** Says which service was done, by its name. */
  description: string;
  cost: number;
  mechanic_name: string;
  who_pays: 'owner' | 'rider';
  rider_id?: number;
  notes: string;
}

interface Handover {
  bike_id: number;
  rider_id: number;
  direction: 'assign' | 'return';
  /** What nobody looked at is an empty text. */
  checklist_mirrors: string;
  checklist_helmet_jacket: string;
  checklist_tyre_wear_pct: string;
  checklist_tool_kit: string;
  checklist_fuel_level: string;
  checklist_existing_damage: string;
  notes: string;
}

/** A bike that its rider buys, day by day. */
export interface Purchase {
  rider_name: string;
  bike_plate: string;
  ownership_pct: number;
  total_price: number;
  paid_amount: number;
  remaining: number;
  daily_instalment: number;
  projected_completion?: string;
  days_behind: number;
}

export interface Agreement {
  id: number;
  rider_name: string;
  bike_plate: string;
  total_paid: number;
  total_price: number;
  ownership_pct: number;
  days_behind: number;
  daily_instalment: number;
  /** "active", "completed", "defaulted" or a draft. */
  status?: string;
}

interface Terms {
  rider_id: number;
  bike_plate: string;
  total_price: number;
  deposit: number;
  daily_instalment: number;
}

export const bodaBikes = call<void, { bikes: Bike[] }>('/boda/bikes');
export const bodaSaveBike = call<BikeEntry>('/boda/bike/save', { for: 'day' });
export const bodaMaintenance = call<
  void,
  { services: Service[]; overdue_count: number; upcoming_count: number }
>('/boda/maintenance/due');
export const bodaSaveRepair = call<Repair>('/boda/repair/save');
export const bodaHandover = call<Handover>('/boda/handover/save', { once: true });
export const bodaPurchases = listCall<void, Purchase>('/boda/hp/progress', 'agreements', {
  for: 'business',
});
export const bodaAgreements = call<void, { agreements: Agreement[] }>('/boda/hp/agreements', {
  for: 'business',
});
export const bodaSaveAgreement = call<Terms>('/boda/hp/save', { for: 'business' });
