/*
 * Declares the requests around bookings and guests, with the shape of what goes out and what comes
 * back. The screens load or save through these, and nothing is computed here. Where "only" is
 * given, it ties money fields to a right; those screens that show the totals ask for the same
 * right.
 */
import { call, listCall } from '../../../api/call';
import type { BookingStatus, Period, Source } from '../calls';

/** Who comes when, and who has been. Days are "YYYY-MM-DD". */

export interface Stay {
  id: number;
  guest: string;
  room: string;
  checkin: string;
  /**
   * The day of leaving, which is not a night of the stay: 30 January to 4 February is 5 nights.
   */
  checkout: string;
  nights?: number;
  total?: number;
  status?: BookingStatus;
}

interface BookingEntry {
  guest_name: string;
  guest_phone: string;
  room_id: number;
  checkin_date: string;
  checkout_date: string;
  source: Source;
  num_guests: number;
  /**
   * CreateBookingScreen does not fill this in; bnbBook names it as its reference field.
   */
  client_ref?: string;
}

interface CurrentGuest {
  id: number;
  name: string;
  room: string;
  phone?: string;
  nights_remaining: number;
  checkin_date: string;
  checkout_date: string;
}

export interface PastGuest {
  id: number;
  name: string;
  visits: number;
  last_visit?: string;
  /**
   * May be absent, and guestRow then shows no amount.
   */
  total_spent?: number;
}

interface GuestRecord {
  name: string;
  phone?: string;
  email?: string;
  id_number?: string;
  nationality?: string;
  visit_count?: number;
  total_spent?: number;
  preferences?: string;
}

export const bnbBook = call<BookingEntry, { id: number; total_amount?: number }>('/bnb/booking', {
  reference: 'client_ref',
  prefix: 'bnb',
});

export const bnbBookings = call<
  { period: Period },
  {
    bookings: (Stay & { source?: Source })[];
    /**
     * The bookings list shows the confirmed ones as "Pending".
     */
    stats: { total: number; checked_in: number; confirmed: number; cancelled: number };
  }
>('/bnb/bookings');

export const bnbNoShows = call<
  { period: Period },
  {
    noshows: { id: number; guest: string; room: string; date: string; amount_lost?: number }[];
    total_lost: number;
  }
>('/bnb/noshows', { only: { business: ['total_lost'] } });

/** The month is "YYYY-MM". */
export const bnbCalendar = listCall<
  { month: string },
  { id: number; name: string; days?: { date: string; status: string; guest?: string }[] }
>('/bnb/calendar', 'rooms');

export const bnbDeposits = call<
  void,
  {
    items: {
      booking_id: number;
      guest: string;
      room: string;
      held_since: string;
      amount?: number;
    }[];
    count: number;
    total_held: number;
  }
>('/bnb/deposits', { only: { day: ['total_held'] } });

export const bnbCurrentGuests = call<void, { guests: CurrentGuest[]; count: number }>(
  '/bnb/guests/current',
);
export const bnbGuests = listCall<{ search: string }, PastGuest>('/bnb/guests', 'guests', {
  only: { business: ['total_spent'] },
});
export const bnbGuestDetail = call<
  { id: number },
  {
    guest: GuestRecord;
    /**
     * The guest is left out because the whole answer is about one guest.
     */
    stays: Omit<Stay, 'guest'>[];
    payments: { id: number; amount?: number; method?: string; date?: string }[];
  }
>('/bnb/guest/detail', { only: { business: ['total_spent'] } });
