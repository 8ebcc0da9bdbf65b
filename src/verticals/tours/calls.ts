/*
 * Declares every request that the tours screens make, with the types of what goes out and what
 * comes back. Most are a path given to call; a path with ':id' belongs to a call whose input has
 * an id. Answers are narrowed with Some and Pick to the fields each one carries, so a screen can't
 * read a field that its list lacks. Fields named under "only" are optional in the answer's type,
 * and a screen has to cope without them. The last call, toursSetup, builds its answer from four
 * others.
 */
import { call, makeCall } from '../../api/call';
import { waysToPay } from '../../kit/pay';

/** What the tour operator's screens ask of the server. */

export const STATUSES = [
  'inquiry',
  'confirmed',
  'departed',
  'in_progress',
  'returned',
  'closed',
  'cancelled',
] as const;

/**
 * Derived from STATUSES, so a status added there is allowed here at once and gets its own choice
 * on the trip board, in the order of that list.
 */
export type Status = (typeof STATUSES)[number];

/** A trip as lists show it. Amounts are in shillings, but for the quote. */
export interface Trip {
  id: number;
  name: string;
  client: string;
  pax: number;
  departure: string;
  /** Empty while nobody has said when it is back. */
  return?: string;
  duration: number;
  /** Empty while none is assigned. */
  driver?: string;
  vehicle?: string;
  status: Status;
  /** What the quote is in. */
  currency: string;
  quoted: number;
  /**
   * The trip board shows this as due only while it is above 0.
   */
  balance: number;
}

/** What an answer tells of a trip. */
type Some<Field extends keyof Trip> = Pick<Trip, 'id' | 'name' | Field>[];

export interface Alert {
  type: string;
  message: string;
}

/**
 * Every part may be absent. The two amounts under "only" are optional one by one, so the counts
 * beside them can arrive without them; undefined there means not told, which is not the same as 0.
 */
export const toursDashboard = call<
  void,
  {
    stats?: {
      active_trips?: number;
      departing_today?: number;
      returning_today?: number;
      overdue?: number;
      today_collected?: number;
      total_deposits_held?: number;
    };
    alerts?: Alert[];
    upcoming?: Some<'client' | 'departure' | 'pax' | 'status'>;
    active_trips?: Some<'driver' | 'vehicle' | 'status'>;
    recent_payments?: { id: number; trip: string; method: string; type: string; amount: number }[];
  }
>('/tours/dashboard', {
  only: { day: ['today_collected', 'total_deposits_held'] },
});

/**
 * A status of '' and no status at all are both accepted; the trip board sends the first, the
 * vehicle allocation the second. The counts are partial, so a status may have no entry.
 */
export const toursTrips = call<
  { status?: Status | '' },
  { trips?: Trip[]; counts_by_status?: Partial<Record<Status, number>> }
>('/tours/trips');
export const toursDepartures = call<
  void,
  { trips?: Some<'client' | 'pax' | 'driver' | 'vehicle' | 'currency' | 'quoted'> }
>('/tours/departures');
export const toursReturns = call<void, { trips?: Some<'client' | 'driver' | 'vehicle'> }>(
  '/tours/returns',
);
export const toursOverdue = call<void, { trips?: Some<'return' | 'driver'> }>('/tours/overdue');

/**
 * What CreateTripScreen sends. Without a return date the field is left undefined rather than sent
 * as an empty text, and the same goes for a trip without a service.
 */
export interface TripEntry {
  name: string;
  client_id: number;
  service_id?: number;
  pax: number;
  departure: string;
  return_date?: string;
  quoted: number;
  currency: string;
  notes: string;
}

/**
 * The answer is just the new id, which is enough to open the trip's own screen.
 */
export const toursTripCreate = call<TripEntry, { id: number }>('/tours/trip');

/** What the list of trips doesn't tell of one. */
export const toursTrip = call<{ id: number }, { name: string; itinerary?: string; notes?: string }>(
  '/tours/trip/:id',
);
/**
 * Here "for" covers the whole call, where "only" would list single fields. That fits the type: the
 * amounts are required, so an answer has either all of them or doesn't come.
 */
export const toursCosting = call<
  { id: number },
  {
    trip: string;
    quoted: number;
    total_costs: number;
    margin: number;
    margin_pct: number;
    costs_by_type?: { type: string; amount: number }[];
  }
>('/tours/trip/:id/costing', { for: 'day' });
export const toursTripStatus = call<{ id: number; status: Status }>('/tours/trip/:id/status', {
  once: true,
});

/** The last word on a trip's vehicle and guide stands. The one that is left out stays. */
export const toursAssign = call<{ id: number; vehicle_id?: number; driver_id?: number }>(
  '/tours/trip/:id/assign',
  { once: true },
);

export const METHODS = waysToPay('mpesa', 'cash', 'bank');

export interface PaymentEntry {
  trip_id: number;
  amount: number;
  /**
   * Typed from METHODS, so the ways to pay that are offered and the ways that can be sent come
   * from one list.
   */
  method: (typeof METHODS)[number]['value'];
  payment_type: 'deposit' | 'balance' | 'refund';
  reference: string;
  mpesa_code: string;
}

export const toursPayment = call<PaymentEntry, { trip_balance?: number }>('/tours/payment');

export interface ExpenseEntry {
  trip_id: number;
  cost_type: string;
  description: string;
  amount: number;
}

/**
 * Both amounts in the answer are optional, so a saved expense may come back without the new total
 * or margin.
 */
export const toursExpense = call<ExpenseEntry, { trip_total_costs?: number; trip_margin?: number }>(
  '/tours/expense',
  { only: { day: ['trip_total_costs', 'trip_margin'] } },
);

export const toursMoney = call<
  void,
  {
    collected?: number;
    by_method?: Record<string, number>;
    by_person?: Record<string, number>;
  }
>('/tours/money', { for: 'day' });

/**
 * The full shape belongs to toursDeposits. The lists of owed money and of deposit ages pick from
 * it, so renaming a field here reaches all three.
 */
export interface Held {
  trip_id: number;
  trip: string;
  client: string;
  status: Status;
  departure: string;
  deposit: number;
  balance: number;
}

export const toursDeposits = call<void, { total?: number; deposits?: Held[] }>('/tours/deposits', {
  only: { day: ['total'] },
});
/**
 * Has the balance but no deposit, the reverse of the deposit ages further down.
 */
export const toursOwed = call<
  void,
  { total?: number; owed?: Pick<Held, 'trip_id' | 'trip' | 'client' | 'status' | 'balance'>[] }
>('/tours/owed', { only: { day: ['total'] } });
export const toursPayments = call<
  void,
  {
    payments?: {
      id: number;
      trip: string;
      client: string;
      method: string;
      type: string;
      date: string;
      mpesa_code?: string;
      amount: number;
    }[];
  }
>('/tours/payments');

export interface Client {
  id: number;
  name: string;
  phone: string;
  type: string;
  company?: string;
  nationality?: string;
  /**
   * A number of trips here, but a list of trips in the answer of toursClient.
   */
  trips: number;
}

export const toursClients = call<{ search?: string }, { clients?: Client[] }>('/tours/clients');
/**
 * Drops id, which the caller already has, and the numeric trips, because this answer uses that
 * name for the list. Without the Omit the two types would be joined into one that no value fits.
 */
export const toursClient = call<
  { id: number },
  Omit<Client, 'id' | 'trips'> & {
    email?: string;
    discount?: number;
    referral?: string;
    notes?: string;
    stats?: { total_trips?: number; total_revenue?: number };
    trips?: Some<'departure' | 'status' | 'quoted'>;
  }
>('/tours/client/:id', { only: { business: ['total_revenue'] } });

export interface Vehicle {
  id: number;
  name: string;
  registration: string;
  type: string;
  seats: number;
  status: string;
}

export const toursVehicles = call<void, { vehicles?: Vehicle[] }>('/tours/vehicles');
/**
 * Both dates may be left out. A vehicle here says whether it is available but has neither its type
 * nor its status; those come from toursVehicles.
 */
export const toursAvailability = call<
  { date_from?: string; date_to?: string },
  {
    vehicles?: (Pick<Vehicle, 'id' | 'name' | 'registration' | 'seats'> & { available: boolean })[];
  }
>('/tours/vehicles/availability');
export const toursVehicle = call<
  { id: number },
  Omit<Vehicle, 'id'> & {
    next_service?: string;
    maintenance?: {
      id: number;
      description: string;
      date: string;
      cost?: number;
      done_by?: string;
    }[];
    trips?: Some<'departure' | 'status'>;
  }
>('/tours/vehicle/:id');

/**
 * The driver goes along as driver_id and not in the path, unlike the calls for one trip, client or
 * vehicle.
 */
export const toursDriverStatement = call<
  { driver_id: number },
  {
    driver: string;
    trip_count?: number;
    earnings?: number;
    tips?: number;
    expenses_submitted?: number;
    trips?: Some<'departure' | 'return' | 'duration'>;
  }
>('/tours/driver/statement');

/** The trips of whoever is signed in. The duration of one that is out is the day that it has come to. */
export const toursMyTrips = call<
  void,
  {
    /**
     * The three groups carry different fields: a trip under way has a duration but no dates, a
     * completed one has both dates but no client.
     */
    upcoming?: Some<'client' | 'departure' | 'pax'>;
    in_progress?: Some<'client' | 'duration'>;
    completed?: Some<'departure' | 'return'>;
    /** All of them. */
    trips?: unknown[];
  }
>('/tours/driver/trips');

export const toursTripProfit = call<
  void,
  {
    totals?: { revenue: number; costs: number; margin: number };
    trips?: {
      id: number;
      name: string;
      client: string;
      service: string;
      status: Status;
      margin_pct: number;
      margin: number;
    }[];
  }
>('/tours/reports/trip-pnl', { for: 'business' });
/**
 * The costs by type are a record from type to amount here, but a list of pairs in toursCosting, so
 * the two can't be drawn by the same code.
 */
export const toursMonthlyProfit = call<
  void,
  {
    revenue?: number;
    total_costs?: number;
    gross?: number;
    net?: number;
    trip_count?: number;
    costs_by_type?: Record<string, number>;
  }
>('/tours/reports/monthly-pnl', { for: 'business' });

export const toursVehicleUse = call<
  void,
  {
    vehicles?: {
      id: number;
      name: string;
      registration: string;
      trip_count: number;
      days_used: number;
      days_idle: number;
      revenue?: number;
      utilisation_pct: number;
    }[];
  }
>('/tours/reports/vehicle-util', { only: { business: ['revenue'] } });
export const toursDriverUse = call<
  void,
  {
    drivers?: {
      id: number;
      name: string;
      trips: number;
      days_on_trip: number;
      days_idle: number;
      utilisation_pct: number;
    }[];
  }
>('/tours/reports/driver-util');
/**
 * The deposits are always part of the type, while the total and the sums by age fall under "only"
 * and can be absent beside them.
 */
export const toursDepositAging = call<
  void,
  {
    total?: number;
    by_age?: Record<string, number>;
    deposits?: (Pick<Held, 'trip_id' | 'trip' | 'client' | 'departure' | 'deposit'> & {
      age_days: number;
    })[];
  }
>('/tours/reports/deposit-aging', { only: { day: ['total', 'by_age'] } });

/**
 * Every setting is optional, so a reader needs its own fallback for each.
 */
export interface Config {
  business_name?: string;
  city?: string;
  default_currency?: string;
  receipt_header?: string;
  deposit_pct?: number;
  overdue_hours?: number;
  commission_rate?: number;
  day_rollover_hour?: number;
}

export const toursConfig = call<void, Config>('/tours/config');

export interface Service {
  id: number;
  name: string;
  category: string;
  duration: number;
  description?: string;
  /**
   * Without a currency the form for a new trip takes 'KSh', and without a price it leaves the
   * amount blank.
   */
  currency?: string;
  price?: number;
}

export const toursServices = call<void, { services?: Service[] }>('/tours/services');

/** What is set up, judged from the records themselves. */
export const toursSetup = makeCall<void, Record<string, boolean>>(
  '/tours/set-up',
  async (_, signal) => {
    // The four requests run side by side and share the signal, so aborting it reaches them all. If
    // one fails the whole call fails, so a step is never shown as undone merely because its
    // request went wrong.
    const [{ business_name }, { services }, { vehicles }, { drivers }] = await Promise.all([
      toursConfig(undefined, signal),
      toursServices(undefined, signal),
      toursVehicles(undefined, signal),
      toursDriverUse(undefined, signal),
    ]);
    // A missing list and an empty one both count as not set up: undefined and a length of 0 turn
    // into false, a single record into true. Staff are judged by the drivers in the utilisation
    // report, not by any trip having one.
    return {
      'Business Profile': Boolean(business_name),
      'Services Configured': Boolean(services?.length),
      'Vehicles Added': Boolean(vehicles?.length),
      'Staff Assigned': Boolean(drivers?.length),
    };
  },
);
