import { call, listCall } from '../../../api/call';
import type { BookingStatus, Source } from '../calls';

/** What the front desk does all day. */

export interface Arrival {
  id: number;
  guest_name: string;
  room: string;
  source: Source;
  num_guests: number;
  amount_due?: number;
  status: BookingStatus;
}

export interface Departure {
  id: number;
  guest_name: string;
  room: string;
  balance_due?: number;
  deposit_held?: number;
}

export interface Tonight {
  occupied: number;
  available: number;
  arriving: number;
  departing: number;
}

export const bnbDashboard = call<
  void,
  {
    tonight?: Partial<Tonight>;
    /** In percent. */
    occupancy_pct: number;
    revenue_today?: number;
    revenue_week?: number;
    alerts: { message: string }[];
  }
>('/bnb/dashboard', { only: { day: ['revenue_today'], business: ['revenue_week'] } });

export const bnbArrivals = listCall<void, Arrival>('/bnb/arrivals', 'arrivals');
export const bnbDepartures = listCall<void, Departure>('/bnb/departures', 'departures');

export const bnbCheckin = call<{
  booking_id: number;
  payment_amount: number;
  payment_method: 'cash';
  client_ref?: string;
}>('/bnb/checkin', { reference: 'client_ref', prefix: 'checkin' });

export const bnbCheckout = call<{
  booking_id: number;
  final_payment: number;
  deposit_action: 'refunded';
  client_ref?: string;
}>('/bnb/checkout', { reference: 'client_ref', prefix: 'checkout' });
