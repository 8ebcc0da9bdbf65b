import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, today } from '../../src/kit/format';
import type {
  Client,
  ExpenseEntry,
  PaymentEntry,
  Service,
  Trip as TripRow,
  Vehicle,
} from '../../src/verticals/tours/calls';
import { byId, cents, dayAt, percent, totalOf } from '../practice';

/** The tour operator's books: every figure on its screens follows from these tables. */

export interface Trip
  extends Pick<TripRow, 'id' | 'name' | 'pax' | 'departure' | 'quoted' | 'currency' | 'status'> {
  client_id: number;
  service_id?: number;
  return: string;
  vehicle_id: number;
  driver_id: number;
  itinerary: string;
  notes?: string;
  tip: number;
}

export interface ClientRecord extends Omit<Client, 'trips'> {
  email?: string;
  discount?: number;
  referral?: string;
  notes?: string;
}

interface VehicleRecord extends Omit<Vehicle, 'status'> {
  next_service: string;
  maintenance: { id: number; description: string; date: string; cost: number; done_by?: string }[];
}

export interface Payment extends PaymentEntry {
  id: number;
  at: string;
  by: number;
}

interface Expense extends ExpenseEntry {
  id: number;
  at: string;
  by: number;
}

/** What a dollar is worth in the books. */
const DOLLAR = 129;

export const isOut = ({ status }: Trip) => status === 'departed' || status === 'in_progress';
export const isOver = ({ status }: Trip) => status === 'returned' || status === 'closed';
export const hasLeft = (trip: Trip) => isOut(trip) || isOver(trip);

export const byDeparture = (list: Trip[]) =>
  [...list].sort((a, b) => a.departure.localeCompare(b.departure));

export function openRecords(staff: Person[]) {
  const tables = openTables();
  const books = { ...tables, ...openCalendar(staff, tables), ...openAccounts(tables) };
  const tripOf = (id: number) => byId(books.trips, id, 'trip');
  const clientOf = (trip: Trip) => byId(books.clients, trip.client_id, 'client').name;
  return {
    ...books,
    tripOf,
    clientOf,
    /** These trips by their day, as lists show them. */
    rowsOf: (list: Trip[]) =>
      byDeparture(list).map(trip => ({
        ...trip,
        client: clientOf(trip),
        duration: daysBetween(trip.departure, trip.return) + 1,
        driver: books.personName(trip.driver_id),
        vehicle: books.vehicleName(trip.vehicle_id),
        balance: books.balanceOf(trip),
      })),
    /** What was paid, the latest first. */
    paid: () =>
      [...books.payments]
        .sort((a, b) => b.at.localeCompare(a.at))
        .map(payment => ({
          ...payment,
          trip: tripOf(payment.trip_id).name,
          client: clientOf(tripOf(payment.trip_id)),
          type: payment.payment_type,
          date: dayAt(payment.at),
        })),
    spentOn: (list: Trip[]) =>
      books.expenses.filter(({ trip_id }) => list.some(({ id }) => id === trip_id)),
  };
}

export type Records = ReturnType<typeof openRecords>;

/** What there is to sell and to drive, the trips, and what was paid and spent. */
const openTables = () => ({
  vehicles: [] as VehicleRecord[],
  clients: [] as ClientRecord[],
  services: [] as Service[],
  trips: [] as Trip[],
  payments: [] as Payment[],
  expenses: [] as Expense[],
});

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
  const costsOf = ({ id }: Trip) => totalOf(expenses.filter(one => one.trip_id === id));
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
