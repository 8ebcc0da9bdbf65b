import { addDays, dayOf, daysBetween, parseDay, today } from '../../src/kit/format';
import type { Stage } from '../../src/verticals/boda/arrears/calls';
import { at, byId, cents, day, nextId, now, percent, refuse, sum } from '../practice';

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

export interface Remittance {
  id: number;
  rider_id: number;
  bike_id?: number;
  /** As it was recorded first. */
  amount: number;
  method: string;
  notes: string;
  date: string;
  at: string;
  corrections: { new_amount: number; reason: string; at: string }[];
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
  /** What he was given in all. */
  returned: number;
  written_off: number;
  write_off_reason: string;
  bike_checklist: Record<string, string>;
}

/** One day of a rider's account. */
export interface LedgerDay {
  date: string;
  /** What the whole day asks for. */
  target: number;
  /** What of it has fallen due. */
  expected: number;
  paid: number;
  /** The same without what was kept of his deposit. */
  handed_in: number;
  /** Taken off for fuel. */
  deducted: number;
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

/** Insured, checked and licensed for so many days. */
const BIKES = [
  { plate: 'KMFA 101B', make: 'Boxer', model: 'BM 150', insured: 200, checked: 130, licensed: 75 },
  { plate: 'KMFA 214C', make: 'Boxer', model: 'BM 150', insured: 12, checked: 160, licensed: 90 },
  { plate: 'KMFB 330D', make: 'TVS', model: 'HLX 125', insured: 90, checked: -3, licensed: 140 },
  { plate: 'KMFB 415E', make: 'TVS', model: 'HLX 125', insured: 45, checked: 70, licensed: 29 },
  { plate: 'KMFC 528F', make: 'Boxer', model: 'BM 100', insured: 150, checked: 210, licensed: 60 },
  { plate: 'KMFC 633G', make: 'Captain', model: '125', insured: 75, checked: 88, licensed: 120 },
  { plate: 'KMFD 742H', make: 'TVS', model: 'Star 100', insured: 33, checked: 95, licensed: 180 },
  { plate: 'KMFD 855J', make: 'Boxer', model: 'BM 150', insured: 110, checked: 140, licensed: 200 },
  { plate: 'KMFE 967K', make: 'Boxer', model: 'BM 150', insured: 240, checked: 58, licensed: 66 },
  { plate: 'KMFE 980L', make: 'Captain', model: '125', insured: 61, checked: 5, licensed: 47 },
];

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
  const handovers: { id: number; bike_id: number; rider_id: number; [item: string]: unknown }[] =
    [];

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
  /** The days between two others on which nobody had the bike. */
  const idleDays = (bike: Bike, from: string, to = today()) => {
    if (isGone(bike)) return 0;
    const { id, bought } = bike;
    const first = from > bought ? from : bought;
    return Array.from({ length: Math.max(0, daysBetween(first, to) + 1) }, (_, i) =>
      addDays(first, i),
    ).filter(
      date =>
        !rides.some(ride => ride.bike_id === id && ride.from <= date && date <= (ride.to ?? date)),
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
    handovers,
    riderOf,
    bikeOf,
    bikeWith,
    riderOn,
    idleDays,
    assign,
    takeBack,
  };
}

/** What the riders owe and pay, day by day, until they leave. */
function openPayments({ rides, riderOf }: Fleet) {
  /** Tomorrow's day of the week: nobody rides then. */
  const dayOff = parseDay(day(-1)).getDay();

  const absences = [
    { id: 1, rider_id: 4, date: day(15), reason: 'no_show', notes: '' },
    { id: 2, rider_id: 4, date: day(1), reason: 'no_show', notes: 'Phone off' },
    { id: 3, rider_id: 9, date: day(), reason: 'sick', notes: 'Says flu, back tomorrow' },
  ];
  const advances = [
    { id: 1, rider_id: 2, amount: 600, litres: 3, date: day(33) },
    { id: 2, rider_id: 8, amount: 1000, litres: 5, date: day(9) },
    { id: 3, rider_id: 8, amount: 4400, litres: 0, date: day(4) },
    { id: 4, rider_id: 5, amount: 400, litres: 2, date: day() },
  ] as { id: number; rider_id: number; amount: number; litres?: number; date: string }[];
  const remittances: Remittance[] = [];
  const settlements: Settlement[] = [
    {
      id: 1,
      rider_id: 10,
      date: day(LEFT),
      exit_reason: 'voluntary',
      charged: 0,
      deposit_used: 1500,
      returned: 0,
      written_off: 200,
      write_off_reason: 'Helped in the yard',
      bike_checklist: { mirrors: 'ok', helmet_jacket: 'returned', tyre_condition: 'worn' },
    },
  ];

  const amountOf = ({ amount, corrections }: Remittance) =>
    corrections.at(-1)?.new_amount ?? amount;

  const paidOn = (rider_id: number, date: string) =>
    sum(remittances, one => (one.rider_id === rider_id && one.date === date ? amountOf(one) : 0));

  const targetOn = ({ id, targets, last_day }: Rider, date: string) => {
    if (last_day?.date === date) return last_day.due;
    const rode = rides.some(
      ride => ride.rider_id === id && ride.from <= date && date <= (ride.to ?? date),
    );
    const absence = absences.findLast(one => one.rider_id === id && one.date === date);
    if (!rode || parseDay(date).getDay() === dayOff) return 0;
    if (absence && EXCUSED.includes(absence.reason)) return 0;
    return targets.findLast(({ from }) => from <= date)?.amount ?? 0;
  };

  /** `at` is for what waited on a phone: it counts for the day on which it was handed in. */
  const remit = (
    entry: Pick<Remittance, 'rider_id' | 'amount' | 'method' | 'notes'> & { at?: string },
  ) => {
    if (!(entry.amount > 0)) refuse('How much was handed in?');
    const rider = riderOf(entry.rider_id);
    const at = entry.at ?? now();
    const remittance = {
      ...entry,
      id: nextId(remittances),
      // What comes in after he gave it back is for the bike that he had.
      bike_id: rides.findLast(({ rider_id }) => rider_id === rider.id)?.bike_id,
      date: dayOf(new Date(at)),
      at,
      corrections: [],
    };
    remittances.push(remittance);
    return remittance;
  };
  const correct = (remittance_id: number, new_amount: number, reason: string) => {
    const remittance = byId(remittances, remittance_id, 'remittance');
    remittance.corrections.push({ new_amount, reason, at: now() });
    return remittance;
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
        bike_id: rider.id,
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
    correct,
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
      const due = date < today() ? target : Math.min(target, cents(handed_in - deducted));
      const advanced = sum(advances, one =>
        one.rider_id === rider.id && one.date === date ? one.amount : 0,
      );
      fuel = cents(fuel - deducted + advanced);
      if (leaves) fuel = 0;
      const paid = cents(handed_in + (leaves?.deposit_used ?? 0));
      const expected = cents(due + (leaves ? leaves.charged - leaves.written_off : 0));
      const net = cents(paid - expected - deducted);
      balance = cents(balance + net);
      return {
        date,
        target,
        expected,
        paid,
        handed_in,
        deducted,
        net,
        running_balance: balance,
        fuel,
      };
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
    return {
      ledger,
      owed,
      stage: owed && on > addDays(rider.joined, lastClear) ? stage : undefined,
      /** Since he was last clear: due yesterday is one day late. */
      days_outstanding: owed ? ledger.length - 2 - lastClear : 0,
      last_payment_date: last?.date ?? '',
      fuel_balance: now.fuel,
      fuel_today: Math.min(FUEL_A_DAY, ledger.at(-2)?.fuel ?? 0),
      target: now.target,
      paid_today: now.handed_in,
      /** What he would be behind with tonight: the money for fuel is none for the target. */
      short_today: Math.max(0, cents(now.target + now.deducted - now.handed_in)),
    };
  };

  /** Takes a rider out of the fleet, and his bike from him. */
  const leave = (rider: Rider, status = 'exited') => {
    const bike = bikeWith(rider.id);
    rider.last_day ??= { date: today(), due: standing(rider).ledger.at(-1)?.expected ?? 0 };
    if (bike) takeBack(bike);
    rider.status = status;
  };

  /** Who owes, the worst first. */
  const behind = () =>
    riders
      .map(rider => ({ rider, ...standing(rider) }))
      .filter(({ owed }) => owed)
      .sort((a, b) => b.owed - a.owed);

  return { ledgerOf, standing, leave, behind };
}

/** Who buys his bike day by day. */
function openPurchases(
  { rides, riderOf, riderOn }: Fleet,
  { settlements, standing }: ReturnType<typeof openPayments> & ReturnType<typeof openAccounts>,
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

  /** How far a rider has come with his bike: every day that he has paid for in full brings one instalment. */
  const progressOf = (agreement: (typeof agreements)[number]) => {
    const rider = riderOf(agreement.rider_id);
    const { ledger } = standing(rider);
    const exit = settlements.find(({ rider_id }) => rider_id === rider.id);
    // What a settlement charged, kept or wrote off is no money for the bike.
    const settled = exit ? exit.deposit_used + exit.written_off - exit.charged : 0;
    const owed = Math.max(0, settled - (ledger.at(-1)?.running_balance ?? 0));
    const isHis = rider.status === 'active' && (riderOn(agreement.bike_id) ?? rider) === rider;
    // Of two bikes that he is buying, a day pays for the one that he rode.
    const isForOther = (date: string) => {
      const rode = rides.findLast(({ rider_id, from }) => rider_id === rider.id && from <= date);
      return agreements.some(
        one =>
          one !== agreement &&
          one.rider_id === rider.id &&
          one.bike_id === rode?.bike_id &&
          one.start_date <= date,
      );
    };
    const countOwn = (days: LedgerDay[]) => days.filter(one => !isForOther(one.date)).length;
    const days = ledger.filter(
      one => one.date >= agreement.start_date && one.target > 0 && one.expected >= one.target,
    );
    const { total_price, deposit, daily_instalment } = agreement;
    // What he owes is for the last days.
    const late = Math.ceil(owed / (rider.targets.at(-1)?.amount || TARGET));
    const days_behind = late && countOwn(days.slice(-late));
    const paid = Math.min(total_price, deposit + (countOwn(days) - days_behind) * daily_instalment);
    const remaining = total_price - paid;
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

/** What the bikes cost. */
function openCosts() {
  /** Newest first. */
  const expenses = [
    { category: 'wages', amount: 6000, bike_id: null, ago: 2, notes: 'Yard guard' },
    { category: 'sacco', amount: 1500, bike_id: null, ago: 4, notes: 'Stage fees' },
    { category: 'insurance', amount: 3200, bike_id: 7, ago: 8, notes: 'Six months' },
    { category: 'tracker', amount: 900, bike_id: 3, ago: 11, notes: '' },
    { category: 'loans', amount: 9500, bike_id: null, ago: 14, notes: 'Two bikes' },
    { category: 'licence', amount: 1050, bike_id: 1, ago: 19, notes: '' },
    { category: 'garage', amount: 2400, bike_id: null, ago: 25, notes: 'Tools' },
    { category: 'rent', amount: 8000, bike_id: null, ago: 30, notes: 'Yard' },
    { category: 'loans', amount: 9500, bike_id: null, ago: 44, notes: 'Two bikes' },
    { category: 'insurance', amount: 3200, bike_id: 2, ago: 58, notes: '' },
  ].map(({ ago, ...spent }, i, all) => ({ ...spent, id: all.length - i, date: day(ago) })) as {
    id: number;
    category: string;
    amount: number;
    /** None for what the whole fleet needs. */
    bike_id: number | null;
    date: string;
    notes: string;
  }[];
  /** Newest first. */
  const repairs = [
    { bike_id: 5, description: 'Rear brake shoes', cost: 850, ago: 1 },
    { bike_id: 4, description: 'New clutch cable', cost: 450, ago: 5 },
    { bike_id: 8, description: 'Puncture', cost: 150, ago: 7, who_pays: 'rider' },
    { bike_id: 1, description: 'Oil change', cost: 700, ago: 9 },
    { bike_id: 6, description: 'Chain and sprockets', cost: 2300.5, ago: 17, downtime_days: 1 },
    { bike_id: 2, description: 'Full service', cost: 2800, ago: 26 },
    { bike_id: 10, description: 'Gearbox', cost: 5200, ago: 38, downtime_days: 3 },
    { bike_id: 3, description: 'Front tyre', cost: 1900, ago: 52 },
  ].map(({ ago, ...done }, i, all) => ({
    mechanic_name: i % 3 ? 'Musa Barasa' : 'Corner Garage',
    who_pays: 'owner',
    rider_id: done.who_pays && done.bike_id,
    notes: '',
    ...done,
    id: all.length - i,
    date: day(ago),
  })) as {
    id: number;
    bike_id: number;
    description: string;
    cost: number;
    mechanic_name: string;
    /** "owner" or "rider". */
    who_pays: string;
    rider_id?: number;
    notes: string;
    downtime_days?: number;
    date: string;
  }[];
  /** Newest first. */
  const incidents = [
    {
      id: 2,
      type: 'fine',
      bike_id: 3,
      rider_id: 3,
      description: 'No reflective jacket',
      cost: 1000,
      recovery_method: 'rider',
      date: day(6),
    },
    {
      id: 1,
      type: 'accident',
      bike_id: 6,
      rider_id: 6,
      description: 'Hit from behind, nobody hurt',
      cost: 3400,
      police_ob: 'OB 14/21',
      date: day(21),
    },
  ] as {
    id: number;
    type: string;
    bike_id: number;
    rider_id?: number;
    description: string;
    cost: number;
    police_ob?: string;
    days_down?: number;
    recovery_method?: string;
    date: string;
  }[];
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
      sent_at: at(1, '18:30'),
    },
  ];
  const send = (rider_id: number, body: string, channel = 'sms', state = 'sent') =>
    messages.unshift({
      id: nextId(messages),
      rider_id,
      body,
      channel,
      state,
      sent_at: now(),
    });

  return { messages, send };
}
