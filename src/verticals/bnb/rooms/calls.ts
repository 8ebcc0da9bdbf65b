import { call } from '../../../api/call';
import type { Stay } from '../bookings/calls';
import type { Period, Room } from '../calls';

/** The rooms themselves: what they earn, who cleans them and what is broken. */

export type Priority = 'low' | 'medium' | 'high' | 'urgent';

/** The cleaning of a room between two stays. */
interface Turnover {
  id: number;
  room: string;
}

interface Issue extends Turnover {
  description: string;
}

export const bnbRoomDetail = call<
  { id: number },
  {
    room: Omit<Room, 'id' | 'guest_name' | 'checkout_date'> & { floor?: string; notes?: string };
    /** Of this month. */
    revenue?: { gross: number; net: number };
    maintenance: { id: number; description: string; priority?: Priority; status?: string }[];
    bookings: Omit<Stay, 'room'>[];
  }
>('/bnb/room/detail', { only: { business: ['revenue'] } });

export const bnbTurnovers = call<
  void,
  {
    pending: (Turnover & { guest?: string })[];
    in_progress: Turnover[];
    /** The duration is in minutes. */
    done_today: (Turnover & { duration: number; cost?: number })[];
  }
>('/bnb/turnovers');
export const bnbTurnoverDone = call<{ turnover_id: number; client_ref?: string }>(
  '/bnb/turnover/complete',
  { reference: 'client_ref', prefix: 'clean' },
);

export const bnbMaintenance = call<
  void,
  {
    open: (Issue & { reported_by: string; reported_date: string; priority: Priority })[];
    resolved: (Issue & { cost?: number })[];
  }
>('/bnb/maintenance');
export const bnbReportIssue = call<{ room_id: number; description: string; priority: Priority }>(
  '/bnb/maintenance/report',
);

export const bnbCleaningCost = call<
  { period: Period },
  {
    total: number;
    per_room: {
      room: string;
      turnovers: number;
      avg_cost?: number;
      avg_duration?: number;
      total_cost?: number;
    }[];
  }
>('/bnb/cleaning-cost', { for: 'business' });
