import type { Person } from '../../src/core/staff';
import { addDays, dayOf, daysBetween, formatDay, today } from '../../src/kit/format';
import type { Client, PaymentEntry, Service, Status } from '../../src/verticals/tours/calls';
import { at, cents, day, nextId, refuse, sum } from '../practice';

/** The tour operator's books: every figure on its screens follows from these tables. */

interface Trip {
  id: number;
  name: string;
  client_id: number;
  service_id?: number;
  pax: number;
  departure: string;
  return: string;
  /** The days on which it really left and came back. */
  left?: string;
  back?: string;
  quoted: number;
  currency: string;
  status: Status;
  vehicle_id: number;
  driver_id: number;
  notes: string;
  itinerary: string;
  tip: number;
}

interface ClientRecord extends Omit<Client, 'trips'> {
  email?: string;
  discount?: number;
  referral?: string;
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

/** What the next service is due in, and what was done, in days from today. */
const VEHICLES = [
  {
    name: 'Land Cruiser',
    registration: 'KDA 412G',
    type: '4x4',
    seats: 7,
    serviceIn: 24,
    maintenance: [
      { description: 'Service, 40,000 km', ago: 27, cost: 18500, done_by: 'Baraka Motors' },
      { description: 'Two tyres', ago: 5, cost: 46000, done_by: 'Baraka Motors' },
    ],
  },
  {
    name: 'Tour Van',
    registration: 'KCY 208M',
    type: 'Van',
    seats: 8,
    serviceIn: 12,
    maintenance: [{ description: 'Brake pads', ago: 16, cost: 7200.5, done_by: 'Mwangi' }],
  },
  {
    name: 'Pop-top Van',
    registration: 'KDJ 655P',
    type: 'Van',
    seats: 8,
    serviceIn: 40,
    maintenance: [{ description: 'Roof hinge', ago: 12, cost: 2500 }],
  },
  {
    name: 'Minibus',
    registration: 'KBZ 930T',
    type: 'Bus',
    seats: 25,
  },
  {
    name: 'Station Wagon',
    registration: 'KDL 377B',
    type: 'Car',
    seats: 4,
    serviceIn: 60,
  },
];

const CLIENTS: (Partial<ClientRecord> & { name: string; phone: string })[] = [
  { name: 'Peter Njoroge', phone: '0722 000 701' },
  {
    name: 'Lucy Achieng',
    phone: '0722 000 702',
    type: 'corporate',
    company: 'Lakeside Insurance',
    email: '',
    discount: 10,
  },
  {
    name: 'Hannah Weber',
    phone: '+49 151 000 703',
    nationality: 'German',
    email: 'hannah@example.com',
  },
  { name: 'Samuel Kiprop', phone: '0722 000 704', type: 'school', company: 'Hillview Academy' },
  {
    name: 'Ingrid Olsen',
    phone: '+47 400 00 705',
    type: 'agent',
    company: 'Fjord Travel',
    nationality: 'Norwegian',
    email: 'ingrid@example.com',
  },
  { name: 'Fatuma Ali', phone: '0722 000 706', email: '', discount: 0, referral: 'Peter Njoroge' },
  {
    name: 'James Carter',
    phone: '+44 7700 900707',
    nationality: 'British',
    email: 'james@example.com',
  },
];

const SERVICES: Omit<Service, 'id'>[] = [
  {
    name: 'Mara Safari',
    category: 'Safari',
    duration: 3,
    description: 'Two nights with full board and game drives',
    price: 165000,
  },
  {
    name: 'Amboseli Safari',
    category: 'Safari',
    duration: 4,
    description: 'Three nights below Kilimanjaro',
    price: 2400,
    currency: 'USD',
  },
  {
    name: 'School Trip',
    category: 'Education',
    duration: 2,
    description: 'Up to 25 children with their teachers',
    price: 98000,
  },
  { name: 'Nairobi Day Trip', category: 'Day trip', duration: 1, description: '', price: 24500 },
];

/** A trip as it is written down here: its days count from today, what was paid is in shillings. */
interface Seed {
  name: string;
  booked: Pick<Trip, 'client_id' | 'service_id' | 'pax' | 'quoted'> & { currency?: 'USD' };
  goes: { inDays: number; days: number; status: Status; vehicle_id?: number; driver_id?: number };
  deposit?: { amount: number; ago: number };
  balance?: { amount: number; ago: number };
  costs?: Record<string, number>;
}

const TRIPS: Seed[] = [
  {
    name: 'Mara for Two Families',
    booked: { client_id: 1, service_id: 1, pax: 6, quoted: 165000 },
    goes: { inDays: -26, days: 3, status: 'closed', vehicle_id: 1, driver_id: 2 },
    deposit: { amount: 82500, ago: 33 },
    balance: { amount: 82500, ago: 26 },
    costs: {
      park_fee: 36000,
      lodge: 42000,
      fuel: 14500,
      meals: 6000,
      guide_fee: 9000,
      other: 1200,
    },
  },
  {
    name: 'Lakeside Team Day',
    booked: { client_id: 2, service_id: 4, pax: 22, quoted: 61200 },
    goes: { inDays: -22, days: 1, status: 'closed', vehicle_id: 4, driver_id: 3 },
    deposit: { amount: 30600, ago: 29 },
    balance: { amount: 30600, ago: 20 },
    costs: { park_fee: 11000, fuel: 8200, meals: 13200, guide_fee: 3000 },
  },
  {
    name: 'Amboseli with the Webers',
    booked: { client_id: 3, service_id: 2, pax: 4, quoted: 2400, currency: 'USD' },
    goes: { inDays: -19, days: 4, status: 'returned', vehicle_id: 1, driver_id: 2 },
    deposit: { amount: 154800, ago: 30 },
    balance: { amount: 116100, ago: 19 },
    costs: {
      park_fee: 46440,
      lodge: 91000,
      fuel: 17300,
      meals: 4500,
      transfer: 3500,
      guide_fee: 12000,
    },
  },
  {
    name: 'Hillview at Hell’s Gate',
    booked: { client_id: 4, service_id: 3, pax: 24, quoted: 98000 },
    goes: { inDays: -14, days: 2, status: 'closed', vehicle_id: 4, driver_id: 4 },
    deposit: { amount: 49000, ago: 21 },
    balance: { amount: 49000, ago: 12 },
    costs: { park_fee: 14400, lodge: 21600, fuel: 9850.5, meals: 12000, guide_fee: 6000 },
  },
  {
    name: 'Giraffes and Elephants',
    booked: { client_id: 6, service_id: 4, pax: 3, quoted: 24500 },
    goes: { inDays: -12, days: 1, status: 'closed', vehicle_id: 3, driver_id: 1 },
    deposit: { amount: 24500, ago: 13 },
    costs: { park_fee: 6900, fuel: 3100, meals: 2400 },
  },
  {
    name: 'Samburu Photo Safari',
    booked: { client_id: 5, pax: 5, quoted: 3850, currency: 'USD' },
    goes: { inDays: -10, days: 5, status: 'returned', vehicle_id: 1, driver_id: 2 },
    deposit: { amount: 248325, ago: 24 },
    balance: { amount: 200000, ago: 10 },
    costs: {
      park_fee: 64500,
      lodge: 148000,
      fuel: 21400,
      meals: 8000,
      guide_fee: 15000,
      other: 2750,
    },
  },
  {
    name: 'Christmas in the Mara',
    booked: { client_id: 7, service_id: 1, pax: 4, quoted: 182000 },
    goes: { inDays: -4, days: 4, status: 'in_progress', vehicle_id: 2, driver_id: 3 },
    deposit: { amount: 91000, ago: 18 },
    balance: { amount: 50000, ago: 4 },
    costs: { park_fee: 48000, lodge: 56000, fuel: 12600, meals: 3200 },
  },
  {
    name: 'Nakuru and Naivasha',
    booked: { client_id: 1, pax: 5, quoted: 128000 },
    goes: { inDays: -2, days: 3, status: 'in_progress', vehicle_id: 1, driver_id: 2 },
    deposit: { amount: 64000, ago: 9 },
    balance: { amount: 64000, ago: 2 },
    costs: { park_fee: 21500, lodge: 34000, fuel: 9400 },
  },
  {
    name: 'New Year at Amboseli',
    booked: { client_id: 2, pax: 7, quoted: 210000 },
    goes: { inDays: 0, days: 3, status: 'departed', vehicle_id: 3, driver_id: 4 },
    deposit: { amount: 105000, ago: 12 },
    costs: { park_fee: 38500, lodge: 62000, fuel: 8000 },
  },
  {
    name: 'Nairobi National Park',
    booked: { client_id: 6, service_id: 4, pax: 4, quoted: 24500 },
    goes: { inDays: 0, days: 1, status: 'confirmed', vehicle_id: 4, driver_id: 1 },
    deposit: { amount: 12250, ago: 3 },
    balance: { amount: 12250, ago: 0 },
  },
  {
    name: 'Mara Honeymoon',
    booked: { client_id: 7, pax: 2, quoted: 1950, currency: 'USD' },
    goes: { inDays: 4, days: 4, status: 'confirmed', vehicle_id: 1, driver_id: 2 },
    deposit: { amount: 125775, ago: 15 },
    costs: { lodge: 60000 },
  },
  {
    name: 'Hillview at Mount Kenya',
    booked: { client_id: 4, service_id: 3, pax: 25, quoted: 98000 },
    goes: { inDays: 9, days: 2, status: 'confirmed', driver_id: 1 },
    deposit: { amount: 30000, ago: 0 },
  },
  {
    name: 'Fjord Travel: Big Five',
    booked: { client_id: 5, pax: 6, quoted: 7400, currency: 'USD' },
    goes: { inDays: 16, days: 8, status: 'confirmed' },
    deposit: { amount: 477300, ago: 45 },
  },
  {
    name: 'Tsavo Weekend',
    booked: { client_id: 2, pax: 12, quoted: 140000 },
    goes: { inDays: 22, days: 2, status: 'inquiry' },
  },
  {
    name: 'Diani with Friends',
    booked: { client_id: 6, pax: 8, quoted: 115000 },
    goes: { inDays: 6, days: 5, status: 'cancelled' },
    deposit: { amount: 20000, ago: 11 },
  },
];

const ITINERARY =
  'Day 1: pick-up at the hotel at 07:00, lunch on the way, game drive at four.\nNext days: game drives at 06:30 and 16:00.\nLast day: breakfast, then the road home.';

export const isOut = ({ status }: Trip) => status === 'departed' || status === 'in_progress';
export const isOver = ({ status }: Trip) => status === 'returned' || status === 'closed';

export function openRecords(staff: Person[]) {
  const tables = openTables();
  return { ...tables, ...openCalendar(staff, tables), ...openAccounts(tables) };
}

/** What there is to sell and to drive, and the trips of a month with what was paid and spent. */
function openTables() {
  const vehicles = VEHICLES.map(({ serviceIn, maintenance = [], ...vehicle }, i) => ({
    ...vehicle,
    id: i + 1,
    next_service: serviceIn ? day(-serviceIn) : '',
    maintenance: maintenance.map(({ ago, ...done }, n) => ({ ...done, id: n + 1, date: day(ago) })),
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

  for (const { name, booked, goes, deposit, balance, costs = {} } of TRIPS) {
    const { inDays, days, status, vehicle_id = 0, driver_id = 0 } = goes;
    const id = trips.length + 1;
    const [first, last] = [day(-inDays), day(-inDays - days + 1)];
    const hasLeft = inDays <= 0 && status !== 'confirmed';
    trips.push({
      id,
      name,
      currency: 'KSh',
      ...booked,
      departure: first,
      return: last,
      left: hasLeft ? first : undefined,
      back: status === 'returned' || status === 'closed' ? last : undefined,
      status,
      vehicle_id,
      driver_id,
      notes: booked.pax > 20 ? 'Water for everybody on the bus.' : '',
      itinerary: days > 2 && status !== 'inquiry' ? ITINERARY : '',
      tip: status === 'closed' ? booked.pax * 250 : 0,
    });
    for (const [payment_type, paid] of [
      ['deposit', deposit],
      ['balance', balance],
    ] as const) {
      if (!paid) continue;
      const n = payments.length + 1;
      const method = (['mpesa', 'bank', 'mpesa', 'cash'] as const)[n % 4] ?? 'mpesa';
      const mpesa_code = method === 'mpesa' ? `TL${10 + n}QK7${n % 10}XP` : '';
      const entry = { trip_id: id, payment_type, method, reference: '', mpesa_code };
      payments.push({
        ...entry,
        id: n,
        amount: paid.amount,
        at: at(paid.ago, '10:30'),
        by: 1 + (n % 2),
      });
    }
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
  const later = (a: string, b: string) => (a > b ? a : b);
  const startOf = (trip: Trip) => trip.left ?? trip.departure;
  /** One that is out has its vehicle until it is back, whatever was planned. */
  const endOf = (trip: Trip) =>
    trip.back ?? later(trip.return || trip.departure, isOut(trip) ? today() : trip.departure);

  /** The other trip that has this vehicle or guide on one of these days. */
  const bookedOn = (
    what: 'vehicle_id' | 'driver_id',
    id: number,
    from: string,
    to: string,
    but?: Trip,
  ) =>
    trips.find(
      trip =>
        trip !== but &&
        trip[what] === id &&
        trip.status !== 'cancelled' &&
        startOf(trip) <= to &&
        endOf(trip) >= from,
    );

  const vehicleName = (id: number) => {
    const vehicle = vehicles.find(one => one.id === id);
    return vehicle ? `${vehicle.name} ${vehicle.registration}` : '';
  };
  const personName = (id: number) => staff.find(person => person.id === id)?.name ?? '';

  /** Nothing and nobody goes on two trips on one day. */
  const checkFree = (trip: Trip, vehicle_id: number, driver_id: number, from = startOf(trip)) => {
    const check = (what: 'vehicle_id' | 'driver_id', id: number, name: string) => {
      const other = id && bookedOn(what, id, from, later(endOf(trip), from), trip);
      if (!other) return;
      const days = `${formatDay(startOf(other))} to ${formatDay(endOf(other))}`;
      refuse(`${name} is on "${other.name}", ${days}`);
    };
    check('vehicle_id', vehicle_id, vehicleName(vehicle_id));
    check('driver_id', driver_id, personName(driver_id));
  };

  return {
    startOf,
    endOf,
    bookedOn,
    checkFree,
    vehicleName,
    personName,
    daysOf: (trip: Trip) => daysBetween(trip.departure, trip.return || trip.departure) + 1,
    isLate: (trip: Trip) => isOut(trip) && Boolean(trip.return) && trip.return < today(),
    addTrip: (trip: Omit<Trip, 'id'>) => {
      const id = nextId(trips);
      trips.push({ ...trip, id });
      return { id };
    },
    /** How many of the last so many days it or they were on a trip. */
    daysOut: (list: Trip[], days: number) => {
      const window = [...Array(days).keys()].map(ago => addDays(today(), -ago));
      return window.filter(date =>
        list.some(trip => trip.left && trip.left <= date && endOf(trip) >= date),
      ).length;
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
    cents(
      sum(
        expenses.filter(one => one.trip_id === id),
        one => one.amount,
      ),
    );
  const signed = ({ payment_type, amount }: Payment) =>
    payment_type === 'refund' ? -amount : amount;
  const paidOf = ({ id }: Trip) =>
    cents(
      sum(
        payments.filter(one => one.trip_id === id),
        signed,
      ),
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
    return trip.status === 'cancelled'
      ? paid
      : Math.min(paid, cents(sum(deposits, one => one.amount)));
  };
  const marginOf = (trip: Trip) => cents(priceOf(trip) - costsOf(trip));
  const share = (part: number, whole: number) =>
    whole ? Math.round((part / whole) * 1000) / 10 : 0;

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
    marginShare: (trip: Trip) => share(marginOf(trip), priceOf(trip)),
    dateOf: (record: { at: string }) => dayOf(new Date(record.at)),
  };
}
