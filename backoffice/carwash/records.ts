import type { Person } from '../../src/core/staff';
import { today } from '../../src/kit/format';
import type { Service, Settlement } from '../../src/verticals/carwash/calls';
import {
  type Booking,
  type Expense,
  plateOf,
  priceOf,
  type Stage,
  type VehicleClass,
} from '../../src/verticals/carwash/standalone/calls';
import { byId, cents, during, nextId, now, totalOf } from '../practice';

/** The car wash's books: every figure on the screens of both apps follows from these tables. */

interface Payment {
  amount: number;
  paid_at: string;
  method: Settlement['method'];
}

/** A line of the log. */
interface Logged {
  id: number;
  plate: string;
  service_id: number;
  class_id: number;
  /** What it cost on that day. */
  amount: number;
  attendant: string;
  attendant_id: number;
  recorded_by: number;
  recorded_at: string;
  /** Oldest first; below 0 where money went back. */
  paid: Payment[];
  /** While the car stands on the ground, and since when at this stage. */
  stage?: Stage;
  stage_at?: string;
}

interface Correction {
  wash_id: number;
  service_id: number;
  amount: number;
}

type Booked = Booking & { date: string; class_id: number; plate: string; service_id: number };

/** The drawer, counted when a shift ends. */
interface Count {
  by: number;
  name: string;
  at: string;
  expected: number;
  counted: number;
}

/** Who washes on account, and pays within a week of the wash. */
export const ACCOUNTS = [
  { id: 1, name: 'Savannah Logistics', plates: ['KDK 318Q', 'KCT 094P'], behind: 11 },
  { id: 2, name: 'Mwangaza Sacco', plates: ['KCY 640D'], behind: 6 },
];

export function openRecords(staff: Person[]) {
  const tables = openTables(staff);
  return { ...tables, ...openWashes(tables) };
}

export type Records = ReturnType<typeof openRecords>;

function openTables(staff: Person[]) {
  const services: Service[] = [
    { id: 1, name: 'Full wash', price: 500, description: 'Body, tyres and vacuum' },
    { id: 2, name: 'Exterior', price: 300, description: 'Body and tyres' },
    { id: 3, name: 'Engine and interior', price: 1200, description: 'Engine, seats and carpets' },
  ];
  const classes: VehicleClass[] = [
    { id: 1, name: 'Saloon', multiplier: 1 },
    { id: 2, name: 'Hatchback', multiplier: 1 },
    { id: 3, name: 'SUV / 4×4', multiplier: 1.4 },
    { id: 4, name: 'Pickup', multiplier: 1.4 },
    { id: 5, name: 'Lorry', multiplier: 2.2, description: 'Seven tonnes and more' },
    { id: 6, name: 'Motorbike', multiplier: 0.5 },
  ];
  const price = (service_id: number, class_id = 1) =>
    priceOf(byId(services, service_id, 'service'), byId(classes, class_id, 'vehicle class'));

  /** Newest first, like the expenses and the changes. */
  const log: Logged[] = [];
  const corrections: Correction[] = [];
  const counts: Count[] = [];
  const bookings: Booked[] = [];
  const expenses: Required<Expense>[] = [];
  const changes: { id: number; description: string; by: string; at: string; type: string }[] = [];
  /** Writes down who changed what. */
  const note = (who: Person, type: string, description: string) => {
    const moment = now();
    changes.unshift({ id: nextId(changes), description, by: who.name, at: moment, type });
  };

  return {
    staff,
    services,
    classes,
    price,
    log,
    corrections,
    counts,
    bookings,
    expenses,
    changes,
    note,
  };
}

/** The washes with their money, and new ones. */
function openWashes(tables: ReturnType<typeof openTables>) {
  const { staff, services, classes, price, log, corrections, counts } = tables;
  /** The washes as they stand: of several corrections the last one counts. */
  const washes = () =>
    log.map(entry => {
      const { service_id, amount } =
        corrections.findLast(({ wash_id }) => wash_id === entry.id) ?? entry;
      return {
        ...entry,
        service_id,
        amount,
        /** Below 0 it is the customer who gets money back. */
        owed: cents(amount - totalOf(entry.paid)),
        service: byId(services, service_id).name,
        vehicle_class: byId(classes, entry.class_id).name,
      };
    });
  const washedFrom = (from: string, to?: string) =>
    during(washes(), wash => wash.recorded_at, from, to);
  /** The money of a day is what came in on it, also for an older wash: each payment with its wash. */
  const paidFrom = (from: string, to?: string) =>
    during(
      washes().flatMap(wash => wash.paid.map(payment => ({ ...wash, ...payment }))),
      payment => payment.paid_at,
      from,
      to,
    );
  /** The washes of which something is still to pay, with that as their amount. */
  const unpaid = () =>
    washes()
      .filter(wash => wash.owed > 0)
      .map(wash => ({ ...wash, amount: wash.owed }));
  const inCash = (list: ReturnType<typeof paidFrom>) =>
    list.filter(payment => payment.method === 'cash');

  /** The money since the drawer was last counted, also on another day; before the first count, today's. */
  const sinceCount = () => {
    const last = counts.at(-1)?.at;
    return last ? paidFrom('').filter(({ paid_at }) => paid_at > last) : paidFrom(today());
  };

  /** Takes what is still to pay for a wash, or gives back what is too much. */
  const settle = (id: number, method: Payment['method']) => {
    const { owed } = byId(washes(), id, 'wash');
    byId(log, id).paid.push({ amount: owed, paid_at: now(), method });
  };
  /** Writes a wash down as the newest. */
  const record = (
    wash: Omit<Logged, 'id' | 'amount' | 'attendant' | 'paid'>,
    method?: Payment['method'],
  ) => {
    const amount = price(wash.service_id, wash.class_id);
    const entry = {
      ...wash,
      id: nextId(log),
      plate: plateOf(wash.plate),
      amount,
      attendant: byId(staff, wash.attendant_id, 'attendant').name,
      paid: method ? [{ amount, paid_at: wash.recorded_at, method }] : [],
    };
    log.unshift(entry);
    return entry;
  };
  return { washes, washedFrom, paidFrom, unpaid, inCash, sinceCount, settle, record };
}
