/*
 * Builds the tables of the bus business in memory and the lookups that work on them. openRecords
 * first runs openTables, which turns the short text tables into dated rows counted back from
 * today, then gives those same arrays to openRoad for riders, marks and papers and to openFees for
 * money. The lookups hold no totals: each call reads the arrays again, so a row pushed elsewhere
 * counts at once. Debt is built in layers, from fees and payments to feesOf, from there to the
 * parts of partsOf, and then to owing and billedByNow.
 */
import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, money, parseDay } from '../../src/kit/format';
import type {
  ChildEntry,
  ExpenseEntry,
  Marks,
  Paper,
  RouteEntry,
  Settings,
  StopEntry,
  Term,
  VehicleEntry,
} from '../../src/verticals/schooltransport/calls';
import { byId, cents, day, openOf, sum, table } from '../practice';

/** The books of the school buses: every figure on the screens follows from these tables. */

type Stored<T> = T & { id: number };
type Child = Stored<ChildEntry> & { status: string; enrollment_date: string };
type Route = Stored<RouteEntry> & {
  vehicle_id?: number;
  driver_id?: number;
  stops: Stored<StopEntry>[];
};

/** Money that a parent paid; what was paid back is below 0. */
interface Payment {
  child_id: number;
  amount: number;
  method: string;
  reference: string;
  day: string;
  by: string;
}

/**
 * The mark has a route_id of its own, apart from the one the child has now.
 */
type Mark = Marks & { day: string; child_id: number; route_id: number };

/** Their papers run out in so many days. */
const VEHICLES = table<
  Pick<VehicleEntry, 'plate' | 'vehicle_type' | 'capacity'> & {
    /**
     * Days from today; below 0 the paper has already run out.
     */
    insuranceIn: number;
    inspectionIn: number;
    lacksFirstAid?: 1;
  }
>()(`
  plate    | vehicle_type | capacity | insuranceIn | inspectionIn | lacksFirstAid
  KDA 312B | van          | 7        | 120         | 64           |
  KCX 845F | van          | 14       | 6           | 41           |
  KBZ 207K | van          | 7        | -2          | 18           | 1
  KDG 590L | coaster      | 29       | 210         | 95           |
`);

/**
 * The place in this list becomes the id of the route and of its vehicle, and CHILDREN points to
 * routes and stops by place. A new route belongs at the end, or the children change buses.
 */
const ROUTES = [
  {
    name: 'Kilimani',
    school_name: 'Mwangaza Academy',
    driver_id: 3,
    capacity: 7,
    am_start: '06:10',
    am_end: '07:15',
    stops: [
      { name: 'Yaya', landmark: 'Opposite the market' },
      { name: 'Adams', landmark: 'Petrol station' },
      { name: 'Ngong View', landmark: '' },
    ],
  },
  {
    name: "Lang'ata",
    school_name: 'Mwangaza Academy',
    driver_id: 4,
    capacity: 14,
    am_start: '06:00',
    am_end: '07:20',
    stops: [
      { name: 'Otiende', landmark: 'Shopping centre' },
      { name: 'Southlands', landmark: 'Main gate' },
      { name: 'Carnival', landmark: 'Bus stage' },
    ],
  },
  {
    name: 'Ngong Road',
    school_name: 'St. Monica Primary',
    driver_id: 2,
    capacity: 7,
    am_start: '06:25',
    am_end: '07:10',
    stops: [
      { name: 'Racecourse', landmark: 'Main gate' },
      { name: 'Karen End', landmark: '' },
    ],
  },
];

/** Each has the family name of the parent, and came when the term began or `joined` so many days ago. */
const CHILDREN = table<
  Pick<Child, 'name' | 'grade' | 'route_id'> & {
    parent: string;
    /**
     * Counted from 1 within the child's own route.
     */
    stop: number;
    fee: number;
    joined?: number;
  }
>()(`
  name    | parent          | grade   | route_id | stop | fee   | joined
  Zawadi  | Mercy Achieng   | Grade 3 | 1        | 1    | 12000 |
  Baraka  | Mercy Achieng   | PP2     | 1        | 1    | 10000 |
  Imani   | Peter Wanjiru   | Grade 5 | 1        | 2    | 12000 |
  Liam    | Ruth Kiplagat   | Grade 1 | 1        | 2    | 12000 |
  Neema   | John Mwende     | Grade 6 | 1        | 3    | 13500 |
  Tumaini | Alice Barasa    | Grade 2 | 1        | 3    | 13500 | 49
  Faraja  | George Odhiambo | Grade 4 | 2        | 1    | 14000 |
  Hawa    | Fatuma Abdi     | Grade 7 | 2        | 1    | 14000 |
  Yusuf   | Fatuma Abdi     | Grade 2 | 2        | 1    | 14000 |
  Pendo   | Esther Mutiso   | PP1     | 2        | 2    | 13000 |
  Eli     | Samuel Njoroge  | Grade 3 | 2        | 3    | 12500 | 21
  Amani   | Joyce Cherono   | Grade 5 | 3        | 1    | 11000 |
  Malaika | Moses Wafula    | Grade 1 | 3        | 2    | 11000 |
  Jabali  | Ann Kariuki     | Grade 4 | 3        | 2    | 11000 | 4
`);

/**
 * child_id is the row in CHILDREN, counted from 1, so a child put in between would shift these
 * payments to others.
 */
const PAYMENTS = table<Pick<Payment, 'child_id' | 'amount' | 'method'> & { ago: number }>()(`
  child_id | amount | method | ago
  1        | 12000  | mpesa  | 66
  2        | 10000  | mpesa  | 66
  5        | 13500  | bank   | 64
  7        | 14000  | mpesa  | 62
  12       | 11000  | cash   | 60
  3        | 4000   | mpesa  | 58
  8        | 7000   | mpesa  | 55
  9        | 7000   | mpesa  | 55
  6        | 13500  | bank   | 44
  10       | 5000   | cash   | 40
  3        | 4000   | mpesa  | 28
  8        | 7000   | mpesa  | 22
  9        | 4000   | mpesa  | 22
  11       | 6500   | mpesa  | 18
  10       | 4000   | cash   | 9
  13       | 11000  | mpesa  | 3
  4        | 3000   | cash   | 1
`);

const EXPENSES = table<Omit<ExpenseEntry, 'is_owner_drawing'> & { ago: number; drawn?: 1 }>()(`
  name                        | category    | amount | ago | drawn
  Diesel, all vans            | fuel        | 9800   | 1   |
  New tyre, KCX 845F          | maintenance | 8500   | 6   |
  School fees of my daughter  | other       | 15000  | 10  | 1
  Diesel, all vans            | fuel        | 10400  | 13  |
  Drivers, last month         | salary      | 36000  | 16  |
  Insurance, KDA 312B         | insurance   | 14500  | 20  |
  Diesel, all vans            | fuel        | 9650   | 27  |
`);

/** The children whose parents pay a fee in three parts, a month apart. */
const IN_PARTS = [3, 9, 10, 11];

const isSchoolDay = (date: string) => ![0, 6].includes(parseDay(date).getDay());

/**
 * Works on a copy, as the order of the tables matters elsewhere. The sort is stable, so the
 * reverse before it puts the later entry first among those of one day.
 */
export const newest = <T extends { day: string }>(list: readonly T[]) =>
  [...list].reverse().sort((a, b) => b.day.localeCompare(a.day));

export type Records = ReturnType<typeof openRecords>;

/**
 * The result holds the very arrays that the lookups read: push into them or change them in place,
 * since a new array set on the result would not reach the lookups. The staff objects passed in are
 * changed too, as two of them get the driver role beside the roles they have.
 */
export function openRecords(staff: Person[], businessName = '') {
  const tables = openTables(staff, businessName);
  return { ...tables, ...openRoad(tables), ...openFees(tables) };
}

/** The buses, the children and a term of their mornings, fees and payments. */
function openTables(staff: Person[], businessName: string) {
  // The two who drive.
  for (const person of staff)
    if ([3, 4].includes(person.id)) person.roles = { ...person.roles, school_transport: 'driver' };
  const nameOf = (id?: number) => staff.find(person => person.id === id)?.name ?? '';

  // day counts backwards, so the minus makes a date ahead: 6 is six days from now and -2 two days
  // ago. The helper fields are taken out here and do not reach the vehicle.
  const vehicles: Stored<VehicleEntry>[] = VEHICLES.map(
    ({ insuranceIn, inspectionIn, lacksFirstAid, ...vehicle }, i) => ({
      ...vehicle,
      id: i + 1,
      insurance_expiry: day(-insuranceIn),
      next_inspection: day(-inspectionIn),
      speed_governor: true,
      fire_extinguisher: true,
      first_aid: !lacksFirstAid,
      ntsa_label: true,
    }),
  );
  // Stop ids go in tens for each route, so the first stop of route 2 is 11, the same sum as
  // stop_id for the children below. Pickups at 06:25, 06:35 and 06:45 stay valid times for up to
  // four stops.
  const routes: Route[] = ROUTES.map((route, i) => ({
    ...route,
    id: i + 1,
    pm_start: '15:30',
    pm_end: '16:45',
    vehicle_id: i + 1,
    stops: route.stops.map((stop, n) => ({
      ...stop,
      id: i * 10 + n + 1,
      sequence: (n + 1) * 10,
      pickup_time_am: `06:${25 + n * 10}`,
    })),
  }));
  // Each parent once, so that brothers and sisters get the same phone number and count as one
  // family.
  const parents = [...new Set(CHILDREN.map(({ parent }) => parent))];
  const children: Child[] = CHILDREN.map(
    ({ name, parent, grade, route_id, stop, fee, joined = 70 }, i) => ({
      id: i + 1,
      name: `${name} ${parent.split(' ')[1]}`,
      parent_name: parent,
      parent_phone: `+254 722 000 ${701 + parents.indexOf(parent)}`,
      school: byId(routes, route_id).school_name,
      grade,
      fee_amount: fee,
      route_id,
      stop_id: (route_id - 1) * 10 + stop,
      status: 'active',
      enrollment_date: day(joined),
    }),
  );
  // In order of start_date, as currentTerm needs. Term 2 is 45 days ahead, so Term 1 is the
  // current one.
  const terms: Omit<Term, 'is_current' | 'cycle'>[] = [
    { id: 1, name: 'Term 1', start_date: day(70), end_date: day(-21) },
    { id: 2, name: 'Term 2', start_date: day(-45), end_date: day(-136) },
  ];
  // The one who joined last week has not been billed yet.
  const fees = children
    .filter(({ enrollment_date }) => enrollment_date < day(7))
    .map(child => ({
      child_id: child.id,
      term_id: 1,
      amount: child.fee_amount,
      day: child.enrollment_date,
    }));
  const payments: Payment[] = PAYMENTS.map(({ ago, ...paid }, i) => ({
    ...paid,
    reference:
      paid.method === 'cash' ? '' : `${paid.method === 'bank' ? 'FT' : 'TJ'}${ago}K${i}XQ7`,
    day: day(ago),
    by: nameOf(i % 3 ? 1 : 2),
  }));
  const expenses: (ExpenseEntry & { day: string })[] = EXPENSES.map(({ ago, drawn, ...spent }) => ({
    ...spent,
    is_owner_drawing: Boolean(drawn),
    day: day(ago),
  }));
  // current_term stays empty here; the settings call fills it from the terms when it answers.
  const settings: Settings = {
    business_name: businessName,
    default_fee_cycle: 'termly',
    current_term: '',
    attendance_notification: true,
    sms_payment_receipt: false,
    sms_arrears_reminder: false,
    late_fee_enabled: false,
    late_fee_amount: 500,
    late_fee_grace_days: 14,
    adjustment_cap: 5000,
  };

  /** Today the last route has not been marked, and no child has been brought home. */
  const marks: Mark[] = [...Array(71).keys()].flatMap(ago =>
    children
      .filter(
        one => one.enrollment_date <= day(ago) && (ago ? isSchoolDay(day(ago)) : one.route_id < 3),
      )
      .map(({ id, route_id }) => {
        // A fixed sum in place of chance, so the same day count gives the same marks. Child 10
        // misses every day whose ago divides by 4: today 70 % 4 is 2. The others miss when the
        // rest by 17 is 2, as child 1 does four days ago with 19.
        const am_boarded = (id * 7 + ago * 3) % (id === 10 ? 4 : 17) !== 2;
        return {
          day: day(ago),
          child_id: id,
          route_id,
          am_boarded,
          pm_alighted: ago > 0 && am_boarded,
        };
      }),
  );

  const audit = newest([
    ...payments.map(({ child_id, amount, day, by }) => {
      // day is the date of the payment here and hides the imported helper of that name.
      const body = `<p>${money(amount)} for <b>${byId(children, child_id).name}</b></p>`;
      return { model: 'Payment', day, author: by, body };
    }),
    ...expenses.map(({ name, amount, day }) => {
      const body = `<p><b>${name}</b>: ${money(amount)}</p>`;
      return { model: 'Expense', day, author: nameOf(1), body };
    }),
  ]);
  // Put in front because the list is kept newest first.
  const log = (who: Person, model: string, body: string) =>
    audit.unshift({ model, day: day(), author: who.name, body: `<p>${body}</p>` });

  return {
    staff,
    nameOf,
    vehicles,
    routes,
    children,
    terms,
    fees,
    payments,
    expenses,
    settings,
    marks,
    audit,
    log,
  };
}

type Tables = ReturnType<typeof openTables>;

/** Who rides on which bus. */
function openRoad({ routes, children, marks }: Tables) {
  const active = () => children.filter(({ status }) => status === 'active');
  // Counts every child on the route, whatever the status, unlike active.
  const onRoute = (id: number) => children.filter(child => child.route_id === id);
  const routeName = (id?: number) => routes.find(route => route.id === id)?.name ?? '';
  const marksOf = (child_id: number) => marks.filter(mark => mark.child_id === child_id);
  const markOf = (child_id: number) => marksOf(child_id).find(one => one.day === day());
  const boardedOf = (list: readonly Mark[]) => list.filter(mark => mark.am_boarded).length;
  /** A route's morning. */
  const tripOf = (id: number) => {
    const riders = onRoute(id);
    // A child without a mark today drops out here but stays in total, so boarded and absent can
    // add up to less. Route 3 opens with 0 boarded, 0 absent and 3 in total.
    const marked = riders.flatMap(child => markOf(child.id) ?? []);
    const boarded = boardedOf(marked);
    return { boarded, absent: marked.length - boarded, total: riders.length };
  };

  // Papers that have run out stay in the list with days below 0, and an empty date is left out.
  // With -2 and 18 days both papers are listed, with 120 and 64 neither.
  const papersOf = ({ insurance_expiry, next_inspection }: VehicleEntry): Paper[] =>
    Object.entries({ Insurance: insurance_expiry, Inspection: next_inspection })
      .filter(([, expiry]) => expiry)
      .map(([type, expiry_date]) => ({
        type,
        expiry_date,
        days_remaining: daysBetween(day(), expiry_date),
      }))
      .filter(({ days_remaining }) => days_remaining <= 30);

  return {
    active,
    onRoute,
    routeName,
    marksOf,
    markOf,
    tripOf,
    boardedOf,
    papersOf,
  };
}

/** What each child was billed, has paid and still owes. */
function openFees({ children, terms, fees, payments }: Tables) {
  const paymentsOf = (child_id: number) =>
    newest(payments.filter(one => one.child_id === child_id)).map(one => ({
      ...one,
      date: one.day,
    }));
  const paidBy = (child_id: number) =>
    sum(payments, one => (one.child_id === child_id ? one.amount : 0));
  const billedTo = (child_id: number) =>
    sum(fees, one => (one.child_id === child_id ? one.amount : 0));
  // Above 0 the child owes, below 0 money was paid ahead. Fees of a term to come are included.
  const balanceOf = (child_id: number) => cents(billedTo(child_id) - paidBy(child_id));

  /** What a child's fees still owe. What is paid ahead stands with the last. */
  const feesOf = (child_id: number) => {
    const own = fees.filter(fee => fee.child_id === child_id);
    const ahead = Math.max(0, -balanceOf(child_id));
    return openOf(own, paidBy(child_id)).map(({ open, ...fee }, i) => {
      // The last fee alone takes the surplus. With 12,000 billed, 15,000 paid and nothing open,
      // its balance is -3,000 and its paid 15,000, so the money ahead stays visible in the
      // statement.
      const balance = i === own.length - 1 ? open - ahead : open;
      const paid = cents(fee.amount - balance);
      // The balance is tested first, so a fee that a discount brought down to 0 counts as paid,
      // not unpaid.
      const status = balance <= 0 ? 'paid' : paid > 0 ? 'partial' : 'unpaid';
      return { ...fee, term: byId(terms, fee.term_id, 'term').name, paid, balance, status };
    });
  };
  /** When a child's fees are to be paid, and what is left of each part. */
  const partsOf = (child_id: number) =>
    feesOf(child_id).flatMap(fee => {
      const count = IN_PARTS.includes(child_id) ? 3 : 1;
      const part = Math.round(fee.amount / count);
      return Array.from({ length: count }, (_, i) => {
        // The last part takes what rounding leaves, so the parts add up to the fee: 13,000 gives
        // 4,333, 4,333 and 4,334.
        const amount = i < count - 1 ? part : fee.amount - part * i;
        // Money fills the parts from the first on. Up to and with each part 4,333, 8,666 and
        // 13,000 are asked; with 9,000 paid the first two have 0 left and the third 4,000. The
        // bounds keep the rest between 0 and the part itself.
        const unpaid = Math.min(amount, Math.max(0, part * i + amount - fee.paid));
        return { term: fee.term, amount, unpaid, due_date: addDays(fee.day, i * 30) };
      });
    });
  /** What the collected money is held against: all that is due, and what was paid before it is. */
  const billedByNow = (child_id: number) =>
    sum(partsOf(child_id), one => one.amount - (one.due_date <= day() ? 0 : one.unpaid));
  /** What is to be paid by today: not the next term, nor a later part. */
  const owing = () =>
    children
      .flatMap(child => {
        // A part due today counts already. A child with 6,500 paid of 12,500, whose second part
        // falls due in 9 days, is not in the list at all.
        const due = partsOf(child.id).filter(one => one.unpaid > 0 && one.due_date <= day());
        if (!due[0]) return [];
        // The age of the whole debt is that of its first unpaid part, even when later parts are in
        // the amount.
        const days = daysBetween(due[0].due_date, day());
        return [{ child, amount: sum(due, one => one.unpaid), days }];
      })
      .sort((a, b) => b.amount - a.amount);

  return {
    paymentsOf,
    paidBy,
    billedTo,
    billedByNow,
    balanceOf,
    feesOf,
    partsOf,
    owing,
    // end_date plays no role: between two terms the one that ended stays current until the next
    // starts. Before the first start there is none, and callers must allow for undefined.
    currentTerm: () => terms.findLast(({ start_date }) => start_date <= day()),
  };
}
