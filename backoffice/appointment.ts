/*
 * Runs a clinic's appointment book in memory. openBook makes up services, clients and 38 days of
 * appointments around today, and the four groups of answers work on that one book, so a booking
 * made in the diary shows up in the client's visits and in the reports. Times are decimal hours
 * and durations are minutes; slotOf joins the two whenever an appointment is made or moved.
 * Records are changed in place, which keeps the groups in step.
 */
import type { Person } from '../src/core/staff';
import { daysBetween } from '../src/kit/format';
import { matches } from '../src/kit/matches';
import * as calls from '../src/verticals/appointment/calls';
import {
  byId,
  byName,
  day,
  nextId,
  on,
  type Practice,
  percent,
  refuse,
  startOf,
  sum,
} from './practice';

const SERVICES = [
  { name: 'Check-up', duration: 30, price: 1000 },
  { name: 'Cleaning', duration: 45, price: 2500 },
  { name: 'Filling', duration: 60, price: 3500 },
  { name: 'Extraction', duration: 45, price: 2000 },
  { name: 'Root canal', duration: 120, price: 12000 },
  { name: 'Braces adjustment', duration: 30, price: 3000 },
  { name: 'Whitening', duration: 90, price: 15000, active: false },
];

const FIRST = 'Grace Peter Mary Joseph Halima Samuel Esther Daniel Faith James Lucy Brian'.split(
  ' ',
);
const LAST = ['Wanjiru', 'Njoroge', 'Achieng', 'Kiprono', 'Musyoka'];
/**
 * By client id, as openBook numbers them: the first name and the fourth.
 */
const NOTES: Record<number, string> = {
  1: 'Allergic to penicillin',
  4: 'Comes from Ruiru: never before 9',
};

/** A day of the two who treat. */
const DAY = [
  { provider_id: 1, time_start: 8.5, service: 'Check-up' },
  { provider_id: 1, time_start: 9.5, service: 'Filling' },
  { provider_id: 1, time_start: 11, service: 'Cleaning' },
  { provider_id: 1, time_start: 14, service: 'Root canal' },
  { provider_id: 1, time_start: 16, service: 'Braces adjustment' },
  { provider_id: 2, time_start: 9, service: 'Cleaning' },
  { provider_id: 2, time_start: 10, service: 'Extraction' },
  { provider_id: 2, time_start: 11, service: 'Root canal' },
  { provider_id: 2, time_start: 14.5, service: 'Braces adjustment' },
  { provider_id: 2, time_start: 15.5, service: 'Filling' },
];
/** Half hours in a working day. */
const SLOTS = 18;
/**
 * With today between them, 30 days back and 7 ahead make 38 days of ten appointments, so 380 in
 * all.
 */
const PAST = 30;
const AHEAD = 7;

/**
 * The client fields stay away when an appointment is booked without a client.
 */
interface Kept extends calls.Appointment {
  provider_name: string;
  client_id?: number;
  client_phone?: string;
  walk_in?: boolean;
}

/**
 * Sorts in place, so it must be given an array of its own; here it gets the result of a filter.
 * Dates are compared as text, then hours as numbers.
 */
const byTime = (list: Kept[]) =>
  list.sort((a, b) => a.date.localeCompare(b.date) || a.time_start - b.time_start);
const withStatus = (list: Kept[], ...wanted: calls.Status[]) =>
  list.filter(({ status }) => wanted.includes(status));

/**
 * On the same scale as time_start: 14:45 is 14.75.
 */
const hourNow = () => new Date().getHours() + new Date().getMinutes() / 60;

/** What becomes of the appointments of the month: now and then one is missed or called off. */
function fateOf(i: number, date: string, start: number, end: number): calls.Status {
  // i counts the appointments from the oldest on, so the pattern doesn't depend on chance. 7, 30
  // and 53 are called off, and as this comes first, it holds for coming days as well.
  if (i % 23 === 7) return 'cancelled';
  // What hasn't begun can't be missed or done, so this stands before the two cases below.
  if (date > day() || (date === day() && start > hourNow())) return i % 2 ? 'confirmed' : 'booked';
  if (i % 17 === 5) return 'no_show';
  // Today at 14.5, a treatment from 14 to 16 is in progress, while one that ended at 12 is done.
  return date === day() && end > hourNow() ? 'in_progress' : 'done';
}

export const practice: Practice = {
  name: 'Tabasamu Dental Clinic',
  location: 'Thika',
  answers: (staff, profile) => {
    // Opened once for each call of answers and shared by the four groups; a book for each would
    // let them drift apart.
    const book = openBook(staff);
    return [
      ...diaryAnswers(book, staff),
      ...clientAnswers(book),
      ...reportAnswers(book),
      ...setupAnswers(book, profile),
    ];
  },
};

/** Keeps the appointments, and what one is made of: a service, a client and a free hour. */
function openBook(staff: Person[]) {
  // The default comes before the spread, so the false of Whitening wins over it.
  const services = SERVICES.map((service, i) => ({ id: i + 1, active: true, ...service }));
  // Five last names times twelve first names make 60 clients, with ids 1 to 60 and phones ending
  // in 401 to 460.
  const clients = LAST.flatMap(last => FIRST.map(first => `${first} ${last}`)).map((name, i) => ({
    id: i + 1,
    name,
    phone: `0712 000 ${401 + i}`,
    notes: NOTES[i + 1],
  }));
  const hours: calls.Hours = {
    business_hours_start: '08:00',
    business_hours_end: '17:00',
    business_hours_sat_start: '09:00',
    business_hours_sat_end: '14:00',
    default_duration: 30,
    slot_interval: 30,
    buffer_between: 0,
    no_show_minutes: 15,
  };

  // Fills in what follows from the service and the provider: a Filling of 60 minutes at 9.5 ends
  // at 10.5. The computed fields come after the spread, so when an existing appointment is passed
  // in with another service, its old duration, end and names are replaced. The result is a new
  // object.
  const slotOf = <Wanted extends calls.Slot>(wanted: Wanted) => {
    const { name, duration } = byId(services, wanted.service_id, 'service');
    return {
      ...wanted,
      duration,
      service_name: name,
      time_end: wanted.time_start + duration / 60,
      provider_name: byId(staff, wanted.provider_id, 'provider').name,
    };
  };
  // Renames the fields, because spreading a client as it is would put the client's id over the
  // appointment's own.
  const clientOf = ({ id, name, phone }: (typeof clients)[number]) => ({
    client_id: id,
    client_name: name,
    client_phone: phone,
  });

  const appointments: Kept[] = [];
  // Counts down from the oldest day; below zero the days lie ahead.
  for (let ago = PAST; ago >= -AHEAD; ago--)
    for (const { service, ...planned } of DAY) {
      // Taken before the push, so it runs on from day to day, and the id is one more.
      const i = appointments.length;
      const service_id = byName(services, service).id;
      const slot = slotOf({ ...planned, service_id, date: day(ago) });
      // Steps of 7 through 60 clients give the ten appointments of a day to ten different people:
      // the first day has ids 1, 8, 15 and so on to 57, then 4. The day's own number shifts the
      // round by one more.
      appointments.push({
        ...slot,
        id: i + 1,
        status: fateOf(i, slot.date, slot.time_start, slot.time_end),
        ...clientOf(byId(clients, ((i * 7 + PAST - ago) % clients.length) + 1)),
        notes: i % 11 ? '' : 'Asked for a reminder the day before',
        walk_in: i % 13 === 5,
      });
    }

  /** What was called off is no appointment any more; the history still has it. */
  const onDay = (date: string) =>
    byTime(appointments.filter(one => one.date === date && one.status !== 'cancelled'));
  // Newest first. It ends with today, so the coming days are left out, but what is planned for
  // later today is in.
  const since = (period: calls.Period) =>
    byTime(appointments.filter(({ date }) => date >= startOf(period) && date <= day())).reverse();
  return { services, clients, hours, appointments, slotOf, clientOf, onDay, since };
}
type Book = ReturnType<typeof openBook>;

/** The day's appointments, and new ones: one at a time for each provider. */
function diaryAnswers(book: Book, staff: Person[]) {
  const { clients, appointments, slotOf, clientOf, onDay } = book;
  // Two stretches overlap when each begins before the other ends, so 9.5 to 10.5 leaves room for
  // one at 10.5. An appointment that is being moved passes its own id, or it would clash with
  // itself.
  const isTaken = (slot: ReturnType<typeof slotOf>, own?: number) =>
    appointments.some(
      one =>
        one.id !== own &&
        one.provider_id === slot.provider_id &&
        one.date === slot.date &&
        calls.takesTime(one) &&
        slot.time_start < one.time_end &&
        one.time_start < slot.time_end,
    );

  const clientFor = (name: string, phone = '') => {
    // Without a phone nobody is taken as known, which keeps two people of the same name apart; the
    // new booking then gets a new client.
    const known = clients.find(one => one.name === name && matches(phone, one.phone) && phone);
    if (known) return known;
    const client = { id: nextId(clients), name, phone, notes: undefined };
    clients.push(client);
    return client;
  };

  return [
    on(calls.appointmentDashboard, () => {
      const all = onDay(day());
      return {
        date: day(),
        today_count: all.length,
        completed: withStatus(all, 'done').length,
        upcoming: withStatus(all, 'booked', 'confirmed', 'arrived', 'in_progress').length,
        no_shows: withStatus(all, 'no_show').length,
        next_appointment: withStatus(all, 'booked', 'confirmed', 'arrived')[0],
      };
    }),
    on(calls.appointmentDiary, ({ date }) => {
      const all = onDay(date);
      return {
        appointment_count: all.length,
        providers: staff.map(({ id, name }) => ({
          id,
          name,
          appointments: all.filter(one => one.provider_id === id),
        })),
      };
    }),
    on(calls.appointmentBook, ({ client_id, client_name, client_phone, ...wanted }) => {
      const slot = slotOf(wanted);
      // Checked before the client is looked up, so that a clash leaves no new client behind. It is
      // an answer for the caller to handle, not a refusal.
      if (isTaken(slot)) return { conflict: true };
      // An id wins over a name. With neither, there is nothing to spread below and the appointment
      // has no client.
      const client = client_id
        ? byId(clients, client_id, 'client')
        : client_name && clientFor(client_name, client_phone);
      const id = nextId(appointments);
      appointments.push({ ...slot, ...(client && clientOf(client)), id, status: 'booked' });
      return { id };
    }),
    on(calls.appointmentDetail, ({ appointment_id }) =>
      byId(appointments, appointment_id, 'appointment'),
    ),
    on(calls.appointmentStatus, ({ appointment_id, status }) => {
      const appointment = byId(appointments, appointment_id, 'appointment');
      // nextOf tells which steps are open from the present status. In the refusal no_show reads as
      // "no show".
      if (!calls.nextOf(appointment).includes(status))
        refuse(`This appointment is ${appointment.status.replace('_', ' ')} already`);
      return Object.assign(appointment, { status });
    }),
    on(calls.appointmentUpdate, ({ appointment_id, ...changed }) => {
      const appointment = byId(appointments, appointment_id, 'appointment');
      // No next step means that the appointment is finished, so it can't be moved either.
      if (!calls.nextOf(appointment).length) refuse('This appointment is closed');
      // The changes go over a copy, so a clash on the next line leaves the stored appointment as
      // it was.
      const slot = slotOf({ ...appointment, ...changed });
      if (isTaken(slot, appointment_id)) return { conflict: true };
      return Object.assign(appointment, slot);
    }),
  ];
}

/** The clients, each with what they came for. */
function clientAnswers({ clients, appointments }: Book) {
  const stand = (client: (typeof clients)[number]) => {
    // Holds every status, called off and coming ones too; the counts below pick their own.
    const visits = byTime(appointments.filter(one => one.client_id === client.id)).reverse();
    const made = withStatus(visits, 'done');
    const seen = made.map(({ provider_name }) => provider_name);
    // The sort below keeps equals in order and the list runs newest first, so on a tie the
    // provider of the latest visit is preferred.
    const often = (name: string) => seen.filter(one => one === name).length;
    return {
      ...client,
      visits,
      visit_count: made.length,
      no_show_count: withStatus(visits, 'no_show').length,
      last_visit: made[0]?.date,
      preferred_provider_name: [...seen].sort((a, b) => often(b) - often(a))[0],
    };
  };

  return [
    on(calls.appointmentClients, ({ search, limit }) => {
      const found = clients.filter(({ name, phone }) => matches(search, name, phone));
      // stand goes through all the appointments for each client, so it is done only for those that
      // are sent; the total still counts everyone found.
      return { clients: found.slice(0, limit).map(stand), total: found.length };
    }),
    on(calls.appointmentClient, ({ client_id }) => {
      const { visits, ...client } = stand(byId(clients, client_id, 'client'));
      return {
        ...client,
        visits: visits.map(({ service_name, provider_name, ...visit }) => ({
          ...visit,
          service: service_name,
          provider: provider_name,
        })),
      };
    }),
  ];
}

/** How the month went. */
function reportAnswers({ since }: Book) {
  return [
    on(calls.appointmentNoShows, ({ period }) => {
      const missed = withStatus(since(period), 'no_show');
      return { count: missed.length, no_shows: missed };
    }),
    on(calls.appointmentUtilisation, ({ period }) => {
      const used = since(period).filter(calls.takesTime);
      // Only providers with time taken in the period count, so someone without appointments
      // doesn't lower the rate.
      const serving = new Set(used.map(({ provider_id }) => provider_id)).size;
      // Both ends count: a period that starts today is one day.
      const days = daysBetween(startOf(period), day()) + 1;
      // Minutes are added up before rounding: 30, 45 and 60 make 135, which is 4.5 half hours and
      // becomes 5.
      const booked = Math.round(sum(used, ({ duration }) => duration) / 30);
      // Two providers over 7 days have 18 × 7 × 2 = 252 half hours.
      const total = SLOTS * days * serving;
      return {
        utilisation_rate: percent(booked, total, 0),
        booked_slots: booked,
        total_slots: total,
        staff_count: serving,
      };
    }),
    on(calls.appointmentHistory, ({ period, limit }) => {
      // Counted before the cut, so the caller can tell that there is more than the limit let
      // through.
      const all = since(period);
      return { total: all.length, appointments: all.slice(0, limit) };
    }),
  ];
}

/** What is offered, when, and by whom. */
function setupAnswers({ services, hours }: Book, profile: calls.Profile) {
  // Saving writes into the hours of the book and into the profile object that was passed in, so
  // the next read has the new values.
  return [
    on(calls.appointmentServices, () => ({ services: services.filter(({ active }) => active) })),
    on(calls.appointmentAllServices, () => ({ services })),
    on(
      calls.appointmentServiceSave,
      ({ service_id, ...entry }) => {
        // Appointments hold their own copy of name and duration, so they keep the old ones until
        // they are updated themselves.
        if (service_id) return Object.assign(byId(services, service_id, 'service'), entry);
        // The id and the active flag come last, so the entry can't set them.
        const service = { ...entry, id: nextId(services), active: true };
        services.push(service);
        return service;
      },
      'name',
      'duration',
    ),
    on(calls.appointmentServiceToggle, ({ service_id }) => {
      // A service that is switched off stays in the list, because slotOf looks it up again when an
      // appointment with it is moved.
      const service = byId(services, service_id, 'service');
      return Object.assign(service, { active: !service.active });
    }),
    on(calls.appointmentHours, () => hours),
    on(calls.appointmentHoursSave, entry => Object.assign(hours, entry)),
    on(calls.appointmentProfile, () => profile),
    on(calls.appointmentProfileSave, entry => Object.assign(profile, entry), 'business_name'),
  ];
}
