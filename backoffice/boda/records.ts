import { addDays, daysBetween, formatTime, parseDay, today } from '../../src/kit/format';
import type { Stage } from '../../src/verticals/boda/arrears/calls';
import { at, byId, cents, day, nextId, now, percent, refuse, sum, table } from '../practice';

/**
 * The fleet's books: every figure on its screens follows from these tables. Days are "YYYY-MM-DD",
 * moments are ISO texts.
 */

export interface Rider {
  id: number;
  name: string;
  phone: string;
  id_number: string;
  /** "active", "suspended", "exited" or "absconded". */
  status: string;
  joined: string;
  deposit_held: number;
  /** What is due each day, from which day on. The newest stands last. */
  targets: { from: string; amount: number }[];
  /** Who this is on the staff list. */
  staff_id?: number;
  guarantor_name?: string;
  guarantor_phone?: string;
  guarantor_id_number?: string;
  guarantor_relationship?: string;
  /** The day he left, and what he had paid of its target: nobody asks for the rest. */
  last_day?: { date: string; due: number };
  /** The last step that was taken when he was behind. It counts until he is clear again. */
  escalated?: { to: Stage; on: string };
}

export interface Bike {
  id: number;
  plate: string;
  make: string;
  model: string;
  year: number;
  /** "earning", "idle", "repair", "stolen" or "sold". */
  status: string;
  insurance_expiry: string | false;
  inspection_expiry: string | false;
  licence_expiry: string | false;
  purchase_price: number;
  /** The day it came to the fleet. */
  bought: string;
}

/** Who had which bike. Without a last day he has it still. */
interface Ride {
  bike_id: number;
  rider_id: number;
  from: string;
  to?: string;
}
const isOn = (date: string, { from, to = date }: Ride) => from <= date && date <= to;

export interface Remittance {
  id: number;
  rider_id: number;
  /** As it was recorded first. */
  amount: number;
  method: string;
  notes: string;
  date: string;
  at: string;
  corrections: { new_amount: number; reason: string; date: string }[];
}

/** A rider's account at the end of his time: what he owed, and what became of it. */
export interface Settlement {
  id: number;
  rider_id: number;
  date: string;
  exit_reason: string;
  /** What he owed for fuel, or had paid ahead and got back: it comes off his balance. */
  charged: number;
  deposit_used: number;
  written_off: number;
}

/** One day of a rider's account. */
export interface LedgerDay {
  date: string;
  /** What the whole day asks for, what of it has fallen due, and what he handed in for it. */
  target: number;
  due: number;
  remitted: number;
  /** Taken off for fuel. */
  deducted: number;
  /** With what a settlement charged, and kept of his deposit. */
  expected: number;
  paid: number;
  net: number;
  /** Below 0 when he is behind. */
  running_balance: number;
  /** Still to pay back for fuel. */
  fuel: number;
}

/** What a day costs when a bike stands still, and what a new rider owes. */
export const TARGET = 450;
/** So much of a day's payment goes to fuel at most. */
export const FUEL_A_DAY = 250;
const EXCUSED = ['sick', 'travel', 'repair'];

/** Nobody rides these any more. */
export const isGone = ({ status }: { status: string }) => ['stolen', 'sold'].includes(status);

export const samePlate = (a: string, b: string) =>
  a.replace(/\s/g, '').toUpperCase() === b.replace(/\s/g, '').toUpperCase();

/** A rider as he is written down here: the days on which he paid nothing, or another sum than his target. */
interface Seed extends Partial<Rider> {
  name: string;
  target?: number;
  skipped?: number[];
  paid?: Record<number, number>;
}

/** In the order in which they joined. Days are counted back from today. */
const PEOPLE: Seed[] = [
  { name: 'Kevin Mutua', staff_id: 4 },
  {
    name: 'Amina Hassan',
    paid: { 0: 300, 12: 300, 11: 600, 30: 550, 31: 700, 32: 700 },
    staff_id: 3,
  },
  {
    name: 'Peter Otieno',
    target: 500,
    skipped: [0],
    paid: { 2: 200, 1: 500 },
    escalated: { to: 'reminder', on: day(1) },
  },
  {
    name: 'Samuel Njoroge',
    skipped: [0, 1, 2, 4, 5, 8, 11, 15, 16, 18],
    paid: { 3: 200, 10: 250, 22: 100 },
    escalated: { to: 'guarantor', on: day(1) },
  },
  {
    name: 'Dennis Wekesa',
    skipped: [3, 8],
    paid: { 0: 200, 1: 300, 5: 150, 9: 450 },
    escalated: { to: 'call', on: day(1) },
    guarantor_name: '',
    guarantor_phone: '',
  },
  { name: 'Joseph Kiprop', paid: { 1: 250 } },
  { name: 'Hassan Ali', target: 400 },
  {
    name: 'Collins Ouma',
    paid: { 0: 850, 1: 700, 2: 750, 3: 700, 4: 700, 5: 700, 7: 700, 8: 700 },
  },
  { name: 'Isaac Muli', skipped: [0] },
  {
    name: 'Paul Mwangi',
    skipped: [41, 42, 44, 47],
    paid: { 43: 100 },
    status: 'exited',
    deposit_held: 0,
  },
  { name: 'Brian Kimani', joined: day(1), guarantor_phone: '' },
];

interface BikeSeed extends Pick<Bike, 'plate' | 'make' | 'model'> {
  /** For so many days. */
  insured: number;
  checked: number;
  licensed: number;
}
const BIKES = table<BikeSeed>()(`
  plate     | make    | model    | insured | checked | licensed
  KMFA 101B | Boxer   | BM 150   | 200     | 130     | 75
  KMFA 214C | Boxer   | BM 150   | 12      | 160     | 90
  KMFB 330D | TVS     | HLX 125  | 90      | -3      | 140
  KMFB 415E | TVS     | HLX 125  | 45      | 70      | 29
  KMFC 528F | Boxer   | BM 100   | 150     | 210     | 60
  KMFC 633G | Captain | X 125    | 75      | 88      | 120
  KMFD 742H | TVS     | Star 100 | 33      | 95      | 180
  KMFD 855J | Boxer   | BM 150   | 110     | 140     | 200
  KMFE 967K | Boxer   | BM 150   | 240     | 58      | 66
  KMFE 980L | Captain | X 125    | 61      | 5       | 47
`);

const GUARANTORS = ['Ruth', 'Daniel', 'Esther', 'Moses', 'Naomi'];
const RELATIONS = ['parent', 'spouse', 'sibling', 'friend', 'employer'];

/** So many days ago the books begin. */
const FIRST = 90;
/** The day Paul left. */
const LEFT = 40;

export function openRecords() {
  const fleet = openFleet();
  const payments = openPayments(fleet);
  const accounts = { ...payments, ...openAccounts(fleet, payments) };
  const purchases = openPurchases(fleet, accounts);
  return { ...fleet, ...accounts, ...purchases, ...openCosts(), ...openMessages() };
}

export type Records = ReturnType<typeof openRecords>;
type Fleet = ReturnType<typeof openFleet>;

/** The riders, the bikes, and who has which. */
function openFleet() {
  const riders: Rider[] = PEOPLE.map(({ skipped, paid, ...rider }, i) => {
    const { name, target = TARGET, joined = day(FIRST), ...more } = rider;
    return {
      id: i + 1,
      name,
      phone: `0700 200 ${301 + i}`,
      id_number: `2700${4110 + i * 37}`,
      status: 'active',
      joined,
      deposit_held: 3000,
      targets: [{ from: joined, amount: target }],
      guarantor_name: `${GUARANTORS[i % 5]} ${name.split(' ')[1]}`,
      guarantor_phone: `0700 300 ${401 + i}`,
      guarantor_id_number: `1100${2210 + i * 53}`,
      guarantor_relationship: RELATIONS[i % 5],
      ...more,
    };
  });

  /** Each has the bike with his own number; Paul's has stood still since he left. */
  const bikes: Bike[] = BIKES.map(({ insured, checked, licensed, ...bike }, i) => ({
    ...bike,
    id: i + 1,
    status: riders[i]?.status === 'exited' ? 'idle' : 'earning',
    year: 2021 + (i % 4),
    insurance_expiry: day(-insured),
    inspection_expiry: day(-checked),
    licence_expiry: day(-licensed),
    purchase_price: 128000 + i * 2500,
    bought: day(FIRST),
  }));
  const rides: Ride[] = bikes.map(({ id, status }) => ({
    bike_id: id,
    rider_id: id,
    from: day(FIRST),
    to: status === 'idle' ? day(LEFT) : undefined,
  }));

  const riderOf = (id: number) => byId(riders, id, 'rider');
  const bikeOf = (id: number) => byId(bikes, id, 'bike');
  /** The bike that a rider has now, and who has a bike now. */
  const bikeWith = (rider_id: number) => {
    const ride = rides.find(one => one.rider_id === rider_id && !one.to);
    return ride && bikeOf(ride.bike_id);
  };
  const riderOn = (bike_id: number) => {
    const ride = rides.find(one => one.bike_id === bike_id && !one.to);
    return ride && riderOf(ride.rider_id);
  };
  /** The bike that a rider's day counts for; after he gave it back that is still the last one. */
  const bikeOn = (rider_id: number, date: string) =>
    rides.findLast(ride => ride.rider_id === rider_id && ride.from <= date)?.bike_id;
  /** The days between two others on which nobody had the bike. */
  const idleDays = (bike: Bike, from: string, to = today()) => {
    if (isGone(bike)) return 0;
    const { id, bought } = bike;
    const first = from > bought ? from : bought;
    const length = Math.max(0, daysBetween(first, to) + 1);
    return Array.from({ length }, (_, i) => addDays(first, i)).filter(
      date => !rides.some(ride => ride.bike_id === id && isOn(date, ride)),
    ).length;
  };

  const assign = (bike: Bike, rider: Rider) => {
    if (rider.status !== 'active') refuse(`${rider.name} does not ride for the fleet now`);
    const [has, other] = [bikeWith(rider.id), riderOn(bike.id)];
    if (isGone(bike)) refuse(`${bike.plate} was ${bike.status}`);
    if (other) refuse(`${bike.plate} is with ${other.name}`);
    if (has) refuse(`${rider.name} still has ${has.plate}`);
    rides.push({ bike_id: bike.id, rider_id: rider.id, from: today() });
    bike.status = 'earning';
  };
  const takeBack = (bike: Bike, status = 'idle') => {
    const ride = rides.find(one => one.bike_id === bike.id && !one.to);
    if (ride) ride.to = today();
    bike.status = status;
  };

  return {
    riders,
    bikes,
    rides,
    riderOf,
    bikeOf,
    bikeWith,
    riderOn,
    bikeOn,
    idleDays,
    assign,
    takeBack,
  };
}

/** What the riders owe and pay, day by day, until they leave. */
function openPayments({ rides, riderOf }: Fleet) {
  /** Nobody rides on tomorrow's day of the week, so that today is never a day off. */
  const dayOff = parseDay(day(-1)).getDay();

  const absences = [
    { rider_id: 4, date: day(15), reason: 'no_show' },
    { rider_id: 4, date: day(1), reason: 'no_show' },
    { rider_id: 9, date: day(), reason: 'sick' },
  ];
  const advances = [
    { id: 1, rider_id: 2, amount: 600, date: day(33) },
    { id: 2, rider_id: 8, amount: 1000, date: day(9) },
    { id: 3, rider_id: 8, amount: 4400, date: day(4) },
    { id: 4, rider_id: 5, amount: 400, date: day() },
  ];
  const remittances: Remittance[] = [];
  const settlements: Settlement[] = [
    {
      id: 1,
      rider_id: 10,
      date: day(LEFT),
      exit_reason: 'voluntary',
      charged: 0,
      deposit_used: 1500,
      written_off: 200,
    },
  ];

  const amountOf = ({ amount, corrections }: Remittance) =>
    corrections.at(-1)?.new_amount ?? amount;

  const paidOn = (rider_id: number, date: string) =>
    sum(remittances, one => (one.rider_id === rider_id && one.date === date ? amountOf(one) : 0));

  const targetOn = ({ id, targets, last_day }: Rider, date: string) => {
    if (last_day?.date === date) return last_day.due;
    const rode = rides.some(ride => ride.rider_id === id && isOn(date, ride));
    const absence = absences.findLast(one => one.rider_id === id && one.date === date);
    if (!rode || parseDay(date).getDay() === dayOff) return 0;
    if (absence && EXCUSED.includes(absence.reason)) return 0;
    return targets.findLast(({ from }) => from <= date)?.amount ?? 0;
  };

  const remit = (entry: Pick<Remittance, 'rider_id' | 'amount' | 'method' | 'notes'>) => {
    if (!(entry.amount > 0)) refuse('How much was handed in?');
    riderOf(entry.rider_id);
    const id = nextId(remittances);
    remittances.push({ ...entry, id, date: today(), at: now(), corrections: [] });
  };

  // Three months of payments, each the day's target where nothing else is written down.
  for (let ago = FIRST; ago >= 0; ago--)
    for (const [i, { target = TARGET, skipped, paid }] of PEOPLE.entries()) {
      const rider = riderOf(i + 1);
      const amount = paid?.[ago] ?? (targetOn(rider, day(ago)) && target);
      if (!amount || skipped?.includes(ago)) continue;
      remittances.push({
        id: nextId(remittances.slice(-1)),
        rider_id: rider.id,
        amount,
        method: (ago + i) % 3 ? 'mpesa' : 'cash',
        notes: '',
        date: day(ago),
        at: at(ago, `1${5 + (i % 4)}:${10 + i * 4}`),
        corrections: [],
      });
    }

  return {
    remittances,
    absences,
    advances,
    settlements,
    amountOf,
    paidOn,
    targetOn,
    remit,
  };
}

/** How each rider stands. */
function openAccounts(
  { riders, bikeWith, takeBack }: Fleet,
  payments: ReturnType<typeof openPayments>,
) {
  const { remittances, advances, settlements, amountOf, paidOn, targetOn } = payments;

  /**
   * A rider's account, day by day. A day's target falls due when the day is over, also where the bike came
   * home in the evening: of today's, only what he has paid counts. What he hands in pays his fuel back first,
   * from the day after he got it.
   */
  const ledgerOf = (rider: Rider): LedgerDay[] => {
    const exit = settlements.find(({ rider_id }) => rider_id === rider.id);
    let fuel = 0;
    let balance = 0;
    return Array.from({ length: daysBetween(rider.joined, today()) + 1 }, (_, i) => {
      const date = addDays(rider.joined, i);
      const target = targetOn(rider, date);
      const handed_in = paidOn(rider.id, date);
      const leaves = exit?.date === date ? exit : undefined;
      // A settlement charges all of his fuel at once.
      const deducted = leaves ? 0 : Math.min(FUEL_A_DAY, fuel, handed_in);
      const remitted = cents(handed_in - deducted);
      const due = date < today() ? target : Math.min(target, remitted);
      const advanced = sum(advances, one =>
        one.rider_id === rider.id && one.date === date ? one.amount : 0,
      );
      fuel = leaves ? 0 : cents(fuel - deducted + advanced);
      const paid = cents(handed_in + (leaves?.deposit_used ?? 0));
      const expected = cents(due + (leaves ? leaves.charged - leaves.written_off : 0));
      const net = cents(paid - expected - deducted);
      balance = cents(balance + net);
      const account = { deducted, expected, paid, net, running_balance: balance, fuel };
      return { date, target, due, remitted, ...account };
    });
  };

  /** How a rider stands now. */
  const standing = (rider: Rider) => {
    const ledger = ledgerOf(rider);
    const now = ledger.at(-1) as LedgerDay;
    const owed = Math.max(0, -now.running_balance);
    const lastClear = ledger.findLastIndex(one => one.running_balance >= 0);
    const last = remittances.findLast(one => one.rider_id === rider.id && amountOf(one) > 0);
    const { to: stage, on = '' } = rider.escalated ?? {};
    const paid_today = paidOn(rider.id, today());
    /** With what pays his fuel back: without it he would be behind tomorrow. */
    const target = now.target && now.target + Math.min(FUEL_A_DAY, ledger.at(-2)?.fuel ?? 0);
    return {
      ledger,
      owed,
      stage: owed && on > addDays(rider.joined, lastClear) ? stage : undefined,
      /** Since he was last clear: due yesterday is one day late. */
      days_outstanding: owed ? ledger.length - 2 - lastClear : 0,
      last_payment_date: last?.date ?? '',
      fuel_balance: now.fuel,
      target,
      paid_today,
      short_today: Math.max(0, cents(target - paid_today)),
    };
  };

  /** Takes a rider out of the fleet, and his bike from him. */
  const leave = (rider: Rider, status = 'exited') => {
    const bike = bikeWith(rider.id);
    rider.last_day ??= { date: today(), due: ledgerOf(rider).at(-1)?.due ?? 0 };
    if (bike) takeBack(bike);
    rider.status = status;
  };

  /** Who owes, the worst first. */
  const behind = () =>
    riders
      .map(rider => ({ rider, ...standing(rider) }))
      .filter(({ owed }) => owed)
      .sort((a, b) => b.owed - a.owed);

  /** Who rides now or has paid today, as they stand today. */
  const dayRiders = () =>
    riders
      .map(rider => ({ rider, ...standing(rider) }))
      .filter(({ rider, paid_today }) => rider.status === 'active' || paid_today)
      .map(({ rider: { id, name }, target, paid_today: collected, short_today: shortfall }) => ({
        id,
        name,
        bike_plate: bikeWith(id)?.plate,
        collected,
        target,
        shortfall,
        is_short: shortfall > 0,
      }));

  return { ledgerOf, standing, leave, behind, dayRiders };
}

/** Who buys his bike day by day. */
function openPurchases(
  { riderOf, riderOn, bikeOn }: Fleet,
  { ledgerOf }: ReturnType<typeof openAccounts>,
) {
  const agreements = [
    { id: 1, rider_id: 1, total_price: 150000, deposit: 30000, daily_instalment: 250, ago: 88 },
    { id: 2, rider_id: 4, total_price: 160000, deposit: 20000, daily_instalment: 200, ago: 75 },
    { id: 3, rider_id: 7, total_price: 90000, deposit: 60000, daily_instalment: 150, ago: 82 },
  ].map(({ ago, ...agreed }) => ({
    ...agreed,
    bike_id: agreed.rider_id,
    start_date: day(ago),
  }));

  /** How far a rider has come with his bike: every day on it that he has paid for brings one instalment. */
  const progressOf = (agreement: (typeof agreements)[number]) => {
    const { rider_id, bike_id, start_date, total_price, deposit, daily_instalment } = agreement;
    const rider = riderOf(rider_id);
    const own = ledgerOf(rider).filter(
      ({ date }) => date >= start_date && bikeOn(rider_id, date) === bike_id,
    );
    const days = own.filter(({ target, due }) => target > 0 && due >= target).length;
    const late = sum(own, one => one.due) - sum(own, one => one.remitted);
    const days_behind = Math.min(
      days,
      Math.max(0, Math.ceil(late / (rider.targets.at(-1)?.amount || TARGET))),
    );
    const paid = Math.min(total_price, deposit + (days - days_behind) * daily_instalment);
    const remaining = total_price - paid;
    const isHis = rider.status === 'active' && (riderOn(bike_id) ?? rider) === rider;
    return {
      paid,
      remaining,
      days_behind: remaining ? days_behind : 0,
      days_remaining: Math.ceil(remaining / daily_instalment),
      ownership_pct: percent(paid, total_price),
      status: !remaining ? 'completed' : isHis ? 'active' : 'defaulted',
    };
  };

  return { agreements, progressOf };
}

/** Something that cost money. None has a bike where the whole fleet needed it. */
interface Cost {
  id: number;
  bike_id?: number | null;
  date: string;
}
interface Expense extends Cost {
  category: string;
  amount: number;
  notes?: string;
}
interface Repair extends Cost {
  bike_id: number;
  description: string;
  cost: number;
  mechanic_name: string;
  /** "owner" or "rider". */
  who_pays: string;
  downtime_days?: number;
}
interface Incident extends Cost {
  bike_id: number;
  type: string;
  description: string;
  cost: number;
  /** Who pays a fine. */
  recovery_method?: string;
}
type Seeded<T> = Omit<T, 'id' | 'date'> & { ago: number };

/** What the bikes cost, in lists that begin with the newest. */
function openCosts() {
  const dated = <T extends object>(rows: (T & { ago: number })[]) =>
    rows.map(({ ago, ...row }, i) => ({ ...row, id: rows.length - i, date: day(ago) }));

  const expenses: Expense[] = dated(
    table<Seeded<Expense>>()(`
      ago | category  | amount | bike_id | notes
      2   | wages     | 6000   |         | Yard guard
      4   | sacco     | 1500   |         | Stage fees
      8   | insurance | 3200   | 7       | Six months
      11  | tracker   | 900    | 3       |
      14  | loans     | 9500   |         | Two bikes
      19  | licence   | 1050   | 1       |
      25  | garage    | 2400   |         | Tools
      30  | rent      | 8000   |         | Yard
      44  | loans     | 9500   |         | Two bikes
      58  | insurance | 3200   | 2       |
    `),
  );
  const repairs: Repair[] = dated(
    table<Seeded<Repair>>()(`
      ago | bike_id | description         | cost   | mechanic_name | who_pays | downtime_days
      1   | 5       | Rear brake shoes    | 850    | Corner Garage | owner    |
      5   | 4       | New clutch cable    | 450    | Musa Barasa   | owner    |
      7   | 8       | Puncture            | 150    | Musa Barasa   | rider    |
      9   | 1       | Oil change          | 700    | Corner Garage | owner    |
      17  | 6       | Chain and sprockets | 2300.5 | Musa Barasa   | owner    | 1
      26  | 2       | Full service        | 2800   | Musa Barasa   | owner    |
      38  | 10      | Gearbox             | 5200   | Corner Garage | owner    | 3
      52  | 3       | Front tyre          | 1900   | Musa Barasa   | owner    |
    `),
  );
  const incidents: Incident[] = dated(
    table<Seeded<Incident>>()(`
      ago | type     | bike_id | description                  | cost | recovery_method
      6   | fine     | 3       | No reflective jacket         | 1000 | rider
      21  | accident | 6       | Hit from behind, nobody hurt | 3400 |
    `),
  );
  return { expenses, repairs, incidents };
}

/** What was written to the riders. */
function openMessages() {
  /** Newest first. */
  const messages = [
    {
      id: 1,
      rider_id: 3,
      body: 'Hello Peter Otieno, you are KSh 300 behind. Please pay today.',
      channel: 'sms',
      state: 'sent',
      sent_at: `${day(1)} 18:30`,
    },
  ];
  const send = (rider_id: number, body: string, channel = 'sms', state = 'sent') =>
    messages.unshift({
      id: nextId(messages),
      rider_id,
      body,
      channel,
      state,
      sent_at: `${today()} ${formatTime(now())}`,
    });

  return { messages, send };
}
