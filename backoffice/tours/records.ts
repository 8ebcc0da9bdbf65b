import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, today } from '../../src/kit/format';
import type {
  Client,
  PaymentEntry,
  Service,
  Status,
  Trip as TripRow,
} from '../../src/verticals/tours/calls';
import { at, byId, cents, day, percent, totalOf } from '../practice';
import { CLIENTS, COSTS, MAINTENANCE, SERVICES, TRIPS, VEHICLES } from './history';

/** The tour operator's books: every figure on its screens follows from these tables. */

export interface Trip {
  id: number;
  name: string;
  client_id: number;
  service_id?: number;
  pax: number;
  departure: string;
  return: string;
  quoted: number;
  currency: string;
  status: Status;
  vehicle_id: number;
  driver_id: number;
  itinerary: string;
  tip: number;
}

export interface ClientRecord extends Omit<Client, 'trips'> {
  email?: string;
  discount?: number;
  referral?: string;
  notes?: string;
}

interface Payment extends PaymentEntry {
  id: number;
  at: string;
  by: number;
}

interface Expense {
  id: number;
  trip_id: number;
  cost_type: string;
  description: string;
  amount: number;
  at: string;
  by: number;
}

/** What a dollar is worth in the books. */
const DOLLAR = 129;

const ITINERARY =
  'Day 1: pick-up at the hotel at 07:00, lunch on the way, game drive at four.\nNext days: game drives at 06:30 and 16:00.\nLast day: breakfast, then the road home.';

export const isOut = ({ status }: Trip) => status === 'departed' || status === 'in_progress';
export const isOver = ({ status }: Trip) => status === 'returned' || status === 'closed';
export const hasLeft = (trip: Trip) => isOut(trip) || isOver(trip);

export const byDeparture = (list: Trip[]) =>
  [...list].sort((a, b) => a.departure.localeCompare(b.departure));
export const newest = <T extends { at: string }>(list: T[]) =>
  [...list].sort((a, b) => b.at.localeCompare(a.at));

/** What an answer tells of a record, and nothing else. */
export const only = <T, Field extends keyof T>(record: T, ...fields: Field[]) =>
  Object.fromEntries(fields.map(field => [field, record[field]])) as Pick<T, Field>;

export function openRecords(staff: Person[]) {
  const tables = openTables();
  const books = { ...tables, ...openCalendar(staff, tables), ...openAccounts(tables) };
  const clientOf = (trip: Trip) => byId(books.clients, trip.client_id, 'client').name;
  /** A trip as the board shows it. */
  const row = (trip: Trip): TripRow => ({
    ...only(trip, 'id', 'name', 'pax', 'departure', 'return', 'status', 'currency', 'quoted'),
    client: clientOf(trip),
    duration: daysBetween(trip.departure, trip.return) + 1,
    driver: books.personName(trip.driver_id),
    vehicle: books.vehicleName(trip.vehicle_id),
    balance: books.balanceOf(trip),
  });
  return {
    ...books,
    clientOf,
    row,
    /** These trips by their day, with what an answer tells of them. */
    told: <Field extends keyof TripRow>(list: Trip[], ...fields: Field[]) =>
      byDeparture(list).map(trip =>
        only<TripRow, 'id' | 'name' | Field>(row(trip), 'id', 'name', ...fields),
      ),
    tripOf: (id: number) => byId(books.trips, id, 'trip'),
    spentOn: (list: Trip[]) =>
      books.expenses.filter(({ trip_id }) => list.some(({ id }) => id === trip_id)),
  };
}

export type Records = ReturnType<typeof openRecords>;

/** What there is to sell and to drive, and the trips of a month with what was paid and spent. */
function openTables() {
  const vehicles = VEHICLES.map(({ serviceIn, ...vehicle }, i) => ({
    ...vehicle,
    id: i + 1,
    next_service: serviceIn ? day(-serviceIn) : '',
    maintenance: MAINTENANCE.filter(one => one.vehicle_id === i + 1).map(
      ({ vehicle_id: _, ago, ...done }, n) => ({ ...done, id: n + 1, date: day(ago) }),
    ),
  }));
  const clients: ClientRecord[] = CLIENTS.map((client, i) => ({
    type: 'individual',
    company: '',
    nationality: 'Kenyan',
    ...client,
    id: i + 1,
  }));
  const services: Service[] = SERVICES.map((service, i) => ({
    currency: 'KSh',
    ...service,
    id: i + 1,
  }));
  const trips: Trip[] = [];
  const payments: Payment[] = [];
  const expenses: Expense[] = [];

  for (const { inDays, days, deposit, depositAgo = 0, balance, balanceAgo = 0, ...trip } of TRIPS) {
    const id = trips.length + 1;
    const { status, pax, driver_id = 0 } = trip;
    trips.push({
      currency: 'KSh',
      vehicle_id: 0,
      driver_id,
      ...trip,
      id,
      departure: day(-inDays),
      return: day(-inDays - days + 1),
      itinerary: days > 2 && status !== 'inquiry' ? ITINERARY : '',
      tip: status === 'closed' ? pax * 250 : 0,
    });
    const pay = (payment_type: Payment['payment_type'], ago: number, amount?: number) => {
      if (!amount) return;
      const n = payments.length + 1;
      const method = (['mpesa', 'bank', 'mpesa', 'cash'] as const)[n % 4] ?? 'mpesa';
      const mpesa_code = method === 'mpesa' ? `TL${10 + n}QK7${n % 10}XP` : '';
      const entry = { trip_id: id, payment_type, method, reference: '', mpesa_code, amount };
      payments.push({ ...entry, id: n, at: at(ago, '10:30'), by: 1 + (n % 2) });
    };
    pay('deposit', depositAgo, deposit);
    pay('balance', balanceAgo, balance);
    const { trip_id, ...costs } = COSTS.find(one => one.trip_id === id) ?? {};
    for (const [cost_type, amount] of Object.entries(costs))
      expenses.push({
        id: expenses.length + 1,
        trip_id: id,
        cost_type,
        description: '',
        amount,
        at: at(Math.max(0, -inDays), '12:00'),
        by: driver_id || 1,
      });
  }

  return { vehicles, clients, services, trips, payments, expenses };
}

type Tables = ReturnType<typeof openTables>;

/** Which trip is when, and with whom. */
function openCalendar(staff: Person[], { trips, vehicles }: Tables) {
  /** One that is out has its vehicle until it is back, whatever was planned. */
  const isOn = (trip: Trip, from: string, to = from) =>
    trip.departure <= to && (trip.return >= from || (isOut(trip) && today() >= from));

  return {
    isBooked: (vehicle_id: number, from: string, to: string) =>
      trips.some(
        trip =>
          trip.vehicle_id === vehicle_id && trip.status !== 'cancelled' && isOn(trip, from, to),
      ),
    vehicleName: (id: number) => {
      const vehicle = vehicles.find(one => one.id === id);
      return vehicle ? `${vehicle.name} ${vehicle.registration}` : '';
    },
    personName: (id: number) => staff.find(person => person.id === id)?.name ?? '',
    isLate: (trip: Trip) => isOut(trip) && trip.return < today(),
    /** How many of the last so many days it or they were on a trip. */
    daysOut: (list: Trip[], days: number) => {
      const window = [...Array(days).keys()].map(ago => addDays(today(), -ago));
      return window.filter(date => list.some(trip => hasLeft(trip) && isOn(trip, date))).length;
    },
  };
}

/** What each trip brings, costs and still owes. */
function openAccounts({ payments, expenses }: Tables) {
  /** The quote in shillings. */
  const quoteOf = ({ currency, quoted }: Trip) =>
    cents(currency === 'USD' ? quoted * DOLLAR : quoted);
  const lowerPrice = (trip: Trip, amount: number) => {
    trip.quoted -= trip.currency === 'USD' ? amount / DOLLAR : amount;
  };
  /** What was cancelled earns nothing. */
  const priceOf = (trip: Trip) => (trip.status === 'cancelled' ? 0 : quoteOf(trip));
  const costsOf = ({ id }: Trip) =>
    totalOf(
      expenses.filter(one => one.trip_id === id),
      one => one.amount,
    );
  const signed = ({ payment_type, amount }: Payment) =>
    payment_type === 'refund' ? -amount : amount;
  const paidOf = ({ id }: Trip) =>
    totalOf(
      payments.filter(one => one.trip_id === id),
      signed,
    );
  /** Nobody owes anything for an inquiry. */
  const balanceOf = (trip: Trip) =>
    trip.status === 'inquiry' || trip.status === 'cancelled'
      ? 0
      : cents(priceOf(trip) - paidOf(trip));
  /** What would have to be given back if the trip did not take place. */
  const depositOf = (trip: Trip) => {
    if (isOver(trip)) return 0;
    const deposits = payments.filter(
      one => one.trip_id === trip.id && one.payment_type === 'deposit',
    );
    const paid = paidOf(trip);
    return trip.status === 'cancelled' ? paid : Math.min(paid, totalOf(deposits));
  };
  const marginOf = (trip: Trip) => cents(priceOf(trip) - costsOf(trip));

  return {
    quoteOf,
    lowerPrice,
    priceOf,
    costsOf,
    signed,
    paidOf,
    balanceOf,
    depositOf,
    marginOf,
    marginShare: (trip: Trip) => percent(marginOf(trip), priceOf(trip)),
  };
}
