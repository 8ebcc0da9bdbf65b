import { call } from '../../api/call';

export type Period = 'week' | 'month';

/** Where a booking came from. */
export type Source = 'direct' | 'walk-in' | 'airbnb' | 'booking-com' | 'other-ota';

export type BookingStatus = 'confirmed' | 'checked-in' | 'checked-out' | 'cancelled' | 'no-show';

export interface Room {
  id: number;
  name: string;
  type?: string;
  status?: string;
  /** Who is in it, or comes today. */
  guest_name?: string;
  checkout_date?: string;
  /** For one night. */
  rate?: number;
}

interface RoomRevenue {
  room: string;
  nights_sold: number;
  nights_available: number;
  /** Shillings per available night. */
  revpar?: number;
}

export const bnbRooms = call<
  void,
  {
    rooms: Room[];
    stats?: { total: number; available: number; occupied: number; cleaning: number };
  }
>('/bnb/rooms');

export const bnbRevpar = call<
  { period: Period },
  { revpar_gross: number; revpar_net: number; by_room: RoomRevenue[] }
>('/bnb/revpar', { for: 'business' });
