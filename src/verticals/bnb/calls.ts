import { call } from '../../api/call';

export type Period = 'week' | 'month';

export interface RoomRevenue {
  room: string;
  nights_sold: number;
  nights_available: number;
  /** Shillings per available night. */
  revpar?: number;
}

export const bnbRevpar = call<
  { period: Period },
  { revpar_gross: number; revpar_net: number; by_room: RoomRevenue[] }
>('/bnb/revpar');
