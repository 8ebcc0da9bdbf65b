import { call, Refusal } from '../../api/call';

/** Times of day travel as hours after midnight: 9.5 is half past nine. */

export type Status =
  'booked' | 'confirmed' | 'arrived' | 'in_progress' | 'done' | 'cancelled' | 'no_show';

/** What an appointment can become. */
export type Step = Exclude<Status, 'booked'>;

/** What comes after each status; the last three end an appointment. */
const NEXT: Record<Status, Step[]> = {
  booked: ['confirmed', 'arrived', 'no_show', 'cancelled'],
  confirmed: ['arrived', 'no_show', 'cancelled'],
  arrived: ['in_progress', 'cancelled'],
  in_progress: ['done'],
  done: [],
  cancelled: [],
  no_show: [],
};

export const nextOf = ({ status = 'booked' }: { status?: Status }) => NEXT[status] ?? [];

/** A provider is taken by what was not called off. */
export const takesTime = ({ status }: { status: Status }) =>
  status !== 'cancelled' && status !== 'no_show';

/** What a booking asks, and a change of one: who serves, what, and when. */
export interface Slot {
  provider_id: number;
  service_id: number;
  date: string;
  time_start: number;
}

export interface Appointment extends Slot {
  id: number;
  time_end: number;
  status: Status;
  client_name?: string;
  service_name: string;
  /** In minutes. */
  duration: number;
  notes?: string;
}

/** An appointment in a list. */
type Listed<More extends keyof Appointment = never> = Pick<
  Appointment,
  'id' | 'time_start' | 'client_name' | 'service_name' | More
>;

export interface Client {
  id: number;
  name?: string;
  phone?: string;
  visit_count?: number;
  no_show_count?: number;
  last_visit?: string;
}

export interface Service {
  id: number;
  name: string;
  duration: number;
  price?: number;
  active: boolean;
}

export interface Hours {
  business_hours_start: string;
  business_hours_end: string;
  business_hours_sat_start: string;
  business_hours_sat_end: string;
  default_duration: number;
  slot_interval: number;
  buffer_between: number;
  no_show_minutes: number;
}

export interface Profile {
  business_name?: string;
  owner_phone?: string;
  city?: string;
}

export type Period = 'week' | 'month' | 'year';

/** What the server says of a time that is taken. */
interface Taken {
  conflict?: unknown;
}

/** A time that is taken is a refusal, though the server does not call it an error. */
function unlessTaken<A extends Taken>(answer: unknown): A {
  const all = Object(answer);
  if (all.conflict) throw new Refusal(all);
  return all;
}

export const appointmentDashboard = call<
  void,
  {
    date?: string;
    today_count: number;
    completed: number;
    upcoming: number;
    no_shows: number;
    next_appointment?: Listed;
  }
>('/appointment/dashboard');

export const appointmentDiary = call<
  { date: string },
  {
    appointment_count: number;
    providers: {
      id: number;
      name?: string;
      appointments: Listed<'time_end' | 'duration' | 'status'>[];
    }[];
  }
>('/appointment/diary');

export const appointmentBook = call<
  Slot & {
    notes: string;
    /** A client on the books, a new one, or nobody. */
    client_id?: number;
    client_name?: string;
    client_phone?: string;
    client_ref?: string;
  },
  { id?: number } & Taken
>('/appointment/book', { reference: 'client_ref', read: unlessTaken });

export const appointmentDetail = call<
  { appointment_id: number },
  Appointment & { client_id?: number; client_phone?: string; walk_in?: boolean }
>('/appointment/detail');
export const appointmentStatus = call<{ appointment_id: number; status: Step }, Appointment>(
  '/appointment/status',
  { once: true },
);
export const appointmentUpdate = call<
  { appointment_id: number; notes?: string } & Partial<Slot>,
  Partial<Appointment> & Taken
>('/appointment/update', { once: true, read: unlessTaken });

export const appointmentClients = call<
  { search: string; limit: number },
  { clients: Client[]; total: number }
>('/appointment/clients');
export const appointmentClient = call<
  { client_id: number },
  Client & {
    email?: string;
    preferred_provider_name?: string;
    notes?: string;
    visits?: {
      id: number;
      date: string;
      status: Status;
      service: string;
      provider: string;
      time_start: number;
    }[];
  }
>('/appointment/client/detail');

/** What can be booked now; the other list has what is switched off, too. */
export const appointmentServices = call<void, { services: Service[] }>('/appointment/services');
export const appointmentAllServices = call<void, { services: Service[] }>(
  '/appointment/services/all',
);
export const appointmentServiceSave = call<{
  service_id?: number;
  name: string;
  duration: number;
  price: number;
}>('/appointment/service/save', { for: 'business' });
export const appointmentServiceToggle = call<{ service_id: number }, { active: boolean }>(
  '/appointment/service/toggle',
  { for: 'business', once: true },
);

export const appointmentHours = call<void, Hours>('/appointment/hours');
export const appointmentHoursSave = call<Hours>('/appointment/hours/save', { for: 'business' });
export const appointmentProfile = call<void, Profile>('/appointment/profile');
export const appointmentProfileSave = call<Profile>('/appointment/profile/save', {
  for: 'business',
});

export const appointmentNoShows = call<
  { period: Period },
  { count: number; no_shows: Listed<'date'>[] }
>('/appointment/no-shows');
export const appointmentUtilisation = call<
  { period: Period },
  { utilisation_rate: number; booked_slots: number; total_slots: number; staff_count: number }
>('/appointment/utilisation');
export const appointmentHistory = call<
  { period: Period; limit: number },
  { total: number; appointments: Listed<'date' | 'status'>[] }
>('/appointment/history');
