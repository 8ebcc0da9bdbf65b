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

/** Name, registration, type, seats, next service in so many days, and what was done: days ago, cost, by whom. */
const VEHICLES: [string, string, string, number, number, [string, number, number, string?][]][] = [
  [
    'Land Cruiser',
    'KDA 412G',
    '4x4',
    7,
    24,
    [
      ['Service, 40,000 km', 27, 18500, 'Baraka Motors'],
      ['Two tyres', 5, 46000, 'Baraka Motors'],
    ],
  ],
  ['Tour Van', 'KCY 208M', 'Van', 8, 12, [['Brake pads', 16, 7200.5, 'Mwangi']]],
  ['Pop-top Van', 'KDJ 655P', 'Van', 8, 40, [['Roof hinge', 12, 2500]]],
  ['Minibus', 'KBZ 930T', 'Bus', 25, 0, []],
  ['Station Wagon', 'KDL 377B', 'Car', 4, 60, []],
];

/** Name, phone, type, company, nationality, e-mail, discount, who sent them. */
const CLIENTS: [string, string, string, string?, string?, string?, number?, string?][] = [
  ['Peter Njoroge', '0722 000 701', 'individual', '', 'Kenyan'],
  ['Lucy Achieng', '0722 000 702', 'corporate', 'Lakeside Insurance', 'Kenyan', '', 10],
  ['Hannah Weber', '+49 151 000 703', 'individual', '', 'German', 'hannah@example.com'],
  ['Samuel Kiprop', '0722 000 704', 'school', 'Hillview Academy', 'Kenyan'],
  ['Ingrid Olsen', '+47 400 00 705', 'agent', 'Fjord Travel', 'Norwegian', 'ingrid@example.com'],
  ['Fatuma Ali', '0722 000 706', 'individual', '', 'Kenyan', '', 0, 'Peter Njoroge'],
  ['James Carter', '+44 7700 900707', 'individual', '', 'British', 'james@example.com'],
];

/** Name, category, days, description, price, currency. */
const SERVICES: [string, string, number, string, number, string?][] = [
  ['Mara Safari', 'Safari', 3, 'Two nights with full board and game drives', 165000],
  ['Amboseli Safari', 'Safari', 4, 'Three nights below Kilimanjaro', 2400, 'USD'],
  ['School Trip', 'Education', 2, 'Up to 25 children with their teachers', 98000],
  ['Nairobi Day Trip', 'Day trip', 1, '', 24500],
];

/** The seven kinds of cost, as the amounts stand below. */
const COSTS = ['park_fee', 'lodge', 'fuel', 'meals', 'transfer', 'guide_fee', 'other'];

/**
 * Name, client, service, travellers, leaves in so many days, stays so many, quote, status, vehicle,
 * guide; the deposit and the balance that were paid in shillings, and how many days ago; the costs.
 */
const TRIPS: [
  string,
  number,
  number,
  number,
  number,
  number,
  number,
  Status,
  number,
  number,
  [number, number, number?, number?],
  number[],
][] = [
  [
    'Mara for Two Families',
    1,
    1,
    6,
    -26,
    3,
    165000,
    'closed',
    1,
    2,
    [82500, 33, 82500, 26],
    [36000, 42000, 14500, 6000, 0, 9000, 1200],
  ],
  [
    'Lakeside Team Day',
    2,
    4,
    22,
    -22,
    1,
    61200,
    'closed',
    4,
    3,
    [30600, 29, 30600, 20],
    [11000, 0, 8200, 13200, 0, 3000],
  ],
  [
    'Amboseli with the Webers',
    3,
    2,
    4,
    -19,
    4,
    2400,
    'returned',
    1,
    2,
    [154800, 30, 116100, 19],
    [46440, 91000, 17300, 4500, 3500, 12000],
  ],
  [
    'Hillview at Hell’s Gate',
    4,
    3,
    24,
    -14,
    2,
    98000,
    'closed',
    4,
    4,
    [49000, 21, 49000, 12],
    [14400, 21600, 9850.5, 12000, 0, 6000],
  ],
  [
    'Giraffes and Elephants',
    6,
    4,
    3,
    -12,
    1,
    24500,
    'closed',
    3,
    1,
    [24500, 13],
    [6900, 0, 3100, 2400],
  ],
  [
    'Samburu Photo Safari',
    5,
    0,
    5,
    -10,
    5,
    3850,
    'returned',
    1,
    2,
    [248325, 24, 200000, 10],
    [64500, 148000, 21400, 8000, 0, 15000, 2750],
  ],
  [
    'Christmas in the Mara',
    7,
    1,
    4,
    -4,
    4,
    182000,
    'in_progress',
    2,
    3,
    [91000, 18, 50000, 4],
    [48000, 56000, 12600, 3200],
  ],
  [
    'Nakuru and Naivasha',
    1,
    0,
    5,
    -2,
    3,
    128000,
    'in_progress',
    1,
    2,
    [64000, 9, 64000, 2],
    [21500, 34000, 9400],
  ],
  [
    'New Year at Amboseli',
    2,
    0,
    7,
    0,
    3,
    210000,
    'departed',
    3,
    4,
    [105000, 12],
    [38500, 62000, 8000],
  ],
  ['Nairobi National Park', 6, 4, 4, 0, 1, 24500, 'confirmed', 4, 1, [12250, 3, 12250, 0], []],
  ['Mara Honeymoon', 7, 0, 2, 4, 4, 1950, 'confirmed', 1, 2, [125775, 15], [0, 60000]],
  ['Hillview at Mount Kenya', 4, 3, 25, 9, 2, 98000, 'confirmed', 0, 1, [30000, 0], []],
  ['Fjord Travel: Big Five', 5, 0, 6, 16, 8, 7400, 'confirmed', 0, 0, [477300, 45], []],
  ['Tsavo Weekend', 2, 0, 12, 22, 2, 140000, 'inquiry', 0, 0, [0, 0], []],
  ['Diani with Friends', 6, 0, 8, 6, 5, 115000, 'cancelled', 0, 0, [20000, 11], []],
];

const DOLLARS = [
  'Amboseli with the Webers',
  'Samburu Photo Safari',
  'Mara Honeymoon',
  'Fjord Travel: Big Five',
];

const ITINERARY =
  'Day 1: pick-up at the hotel at 07:00, lunch on the way, game drive at four.\nNext days: game drives at 06:30 and 16:00.\nLast day: breakfast, then the road home.';

export const isOut = ({ status }: Trip) => status === 'departed' || status === 'in_progress';
export const isOver = ({ status }: Trip) => status === 'returned' || status === 'closed';

export function openRecords(staff: Person[]) {
  const vehicles = VEHICLES.map(([name, registration, type, seats, service, done], i) => ({
    id: i + 1,
    name,
    registration,
    type,
    seats,
    next_service: service ? day(-service) : '',
    maintenance: done.map(([description, ago, cost, done_by], n) => ({
      id: n + 1,
      description,
      date: day(ago),
      cost,
      done_by,
    })),
  }));
  const clients = CLIENTS.map(
    (
      [name, phone, type, company, nationality, email, discount, referral],
      i,
    ): Omit<Client, 'trips'> & { email?: string; discount?: number; referral?: string } => ({
      id: i + 1,
      name,
      phone,
      type,
      company,
      nationality,
      email,
      discount,
      referral,
    }),
  );
  const services = SERVICES.map(
    ([name, category, duration, description, price, currency = 'KSh'], i): Service => ({
      id: i + 1,
      name,
      category,
      duration,
      description,
      price,
      currency,
    }),
  );
  const trips: Trip[] = [];
  const payments: Payment[] = [];
  const expenses: Expense[] = [];

  for (const row of TRIPS) {
    const [name, client_id, service_id, pax, ahead, days, quoted, status] = row;
    const [, , , , , , , , vehicle_id, driver_id, paid, costs] = row;
    const id = trips.length + 1;
    const [first, last] = [day(-ahead), day(-ahead - days + 1)];
    const hasLeft = ahead <= 0 && status !== 'confirmed';
    trips.push({
      id,
      name,
      client_id,
      service_id: service_id || undefined,
      pax,
      departure: first,
      return: last,
      left: hasLeft ? first : undefined,
      back: status === 'returned' || status === 'closed' ? last : undefined,
      quoted,
      currency: DOLLARS.includes(name) ? 'USD' : 'KSh',
      status,
      vehicle_id,
      driver_id,
      notes: pax > 20 ? 'Water for everybody on the bus.' : '',
      itinerary: days > 2 && status !== 'inquiry' ? ITINERARY : '',
      tip: status === 'closed' ? pax * 250 : 0,
    });
    const [deposit, since, balance = 0, until = 0] = paid;
    const pay = (amount: number, payment_type: 'deposit' | 'balance', ago: number) => {
      const n = payments.length + 1;
      const method = (['mpesa', 'bank', 'mpesa', 'cash'] as const)[n % 4] ?? 'mpesa';
      const mpesa_code = method === 'mpesa' ? `TL${10 + n}QK7${n % 10}XP` : '';
      const entry = { trip_id: id, amount, method, payment_type, reference: '', mpesa_code };
      if (amount) payments.push({ ...entry, id: n, at: at(ago, '10:30'), by: 1 + (n % 2) });
    };
    pay(deposit, 'deposit', since);
    pay(balance, 'balance', until);
    costs.forEach((amount, i) => {
      const when = at(Math.max(0, -ahead), '12:00');
      const cost = { cost_type: COSTS[i] ?? 'other', description: '', amount, at: when };
      if (amount)
        expenses.push({ ...cost, id: expenses.length + 1, trip_id: id, by: driver_id || 1 });
    });
  }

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
    vehicles,
    clients,
    services,
    trips,
    payments,
    expenses,
    startOf,
    endOf,
    bookedOn,
    checkFree,
    vehicleName,
    personName,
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
    dateOf: (record: { at: string }) => dayOf(new Date(record.at)),
  };
}
