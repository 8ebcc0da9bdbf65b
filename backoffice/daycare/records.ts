/*
 * Opens the daycare's tables in memory and fills them with a past that counts back from today.
 * openHouse creates the arrays, openDoor and openFees add methods that work on those same arrays,
 * and writeHistory then fills them through enrol, pay, spend and note. Balances, attendance and
 * the state of instalments are worked out from the rows at each call and stored nowhere, so a new
 * row shows at once. The arrays are shared by reference: change them in place, since a replaced
 * array would leave the other methods with the old one.
 */
import type { Person } from '../../src/core/staff';
import { dayOf, formatTime, parseDay, spanFrom } from '../../src/kit/format';
import type { Attendance, AuthorisedPerson } from '../../src/verticals/daycare/calls';
import type { Consent } from '../../src/verticals/daycare/care/calls';
import type { PaymentMethod } from '../../src/verticals/daycare/fees/calls';
import type { Period } from '../../src/verticals/daycare/office/calls';
import {
  at,
  byId,
  cents,
  day,
  dayInMonth,
  nextId,
  now,
  openOf,
  refuse,
  sum,
  table,
  totalOf,
} from '../practice';
import { openPlace } from './place';

/** The daycare's books: every figure on its screens follows from these tables. */

interface ChildRecord {
  id: number;
  name: string;
  /** Empty until somebody says which room. */
  room: string;
  dob: string;
  parent_name: string;
  parent_phone: string;
  allergies: string;
  medical_notes: string;
  consents: Record<Consent, boolean>;
  /**
   * The parent comes first. enrolAll takes the last entry as the one who usually fetches the
   * child.
   */
  authorised_persons: AuthorisedPerson[];
  /**
   * bill moves this on whenever it writes an invoice.
   */
  term_id: number;
  /** For one term. */
  fee: number;
}

/** A child came, or somebody said why not. One that comes back the same day has two of them. */
interface Visit {
  id: number;
  child_id: number;
  date: string;
  /**
   * Without this a visit counts as not arrived, whether or not an absence is given.
   */
  in?: string;
  brought_by?: string;
  out?: string;
  fetched_by?: string;
  absence?: string;
}

interface ForChild {
  id: number;
  child_id: number;
  at: string;
}

/** So many days ago the running term began. */
const TERM_BEGAN = 93;

interface Known {
  name: string;
  room: string;
  months: number;
  parent: string;
  /** Photos, outings, medication, emergency care. */
  allows?: string;
  /** Each with the days ago and the amount. */
  paid: string;
  /** Who else may fetch the child. */
  others?: string;
  allergies?: string;
  notes?: string;
  /** Days ago. */
  joined?: number;
}

/**
 * Children get their ids in the order of these rows. TODAY, MISSES and the reports, notes and
 * plans below name children by id, so a row put in the middle would shift them to other children.
 * Two rows share the name Joy Wanjiku, which is the case that called tells apart by the parent.
 */
const KNOWN = table<Known>()(`
  name           | room      | months | parent                    | allows | paid               | others                    | allergies           | notes                         | joined
  Amani Otieno   | Butterfly | 16     | Grace Achieng, mother     | pome   | 88 24000           | Peter Otieno, father      |                     |
  Zawadi Mwende  | Butterfly | 20     | Ruth Mwende, mother       | pme    | 85 12000, 40 6000  | Agnes Nduku, nanny        | Milk                |
  Neema Chebet   | Butterfly | 13     | Faith Chebet, mother      | pome   | 60 12000           |                           |                     |                               | 64
  Baraka Kimani  | Butterfly | 22     | Joseph Kimani, father     | pome   | 90 12000, 31 12000 | Alice Wangui, grandparent |                     |
  Joy Wanjiku    | Ladybird  | 28     | Mary Njeri, mother        | pome   | 91 21000           | Samuel Njoroge, other     |                     |
  Joy Wanjiku    | Ladybird  | 33     | Esther Wangari, guardian  | ome    | 80 7000, 33 3500   |                           | Peanuts, bee stings |
  Imani Barasa   | Ladybird  | 30     | Lucy Nafula, mother       | poe    | 86 21000           | Moses Barasa, father      |                     |
  Tumaini Juma   | Ladybird  | 35     | Halima Juma, mother       | pome   | 89 10000, 24 11000 |                           |                     | Asthma: inhaler in the office
  Malaika Abdi   | Ladybird  | 31     | Fatuma Abdi, mother       | pom    | 72 21000           |                           |                     |
  Jabari Mutua   | Ladybird  | 26     | Daniel Mutua, father      | pome   | 84 15000           | Rose Mutua, sibling       |                     |
  Pendo Kiptoo   | Ladybird  | 29     | Jane Kiptoo, mother       | pome   | 38 16000           |                           |                     |                               | 41
  Sifa Nyambura  | Sunflower | 44     | Ann Nyambura, mother      | pome   | 87 18000           | Paul Kariuki, father      |                     |
  Kito Omondi    | Sunflower | 50     | Mercy Adhiambo, mother    | pome   | 90 9000, 12 9000   |                           |                     |
  Wema Naliaka   | Sunflower | 47     | Beatrice Naliaka, mother  | pome   | 83 18000           |                           | Eggs                |
  Ayana Wairimu  | Sunflower | 52     | Catherine Wairimu, mother |        | 76 18000           | John Mwangi, father       |                     |
  Upendo Kariuki | Sunflower | 41     | Naomi Kariuki, mother     | pome   | 11 5000            |                           |                     |                               | 12
`);

/**
 * 'Peter Otieno, father' becomes a name and a relationship. Without a comma and a space the whole
 * text is the name, and the relationship is 'other'.
 */
const person = (text: string): AuthorisedPerson => {
  const [name = '', relationship = 'other'] = text.split(', ');
  return { name, relationship };
};

export function openRecords(staff: Person[]) {
  const house = openHouse(staff);
  // house must exist first, as the other two take their arrays from it. The spread copies
  // references and not rows, so records.visits is the very array that visitOf searches.
  const records = { ...house, ...openDoor(house), ...openFees(house) };
  writeHistory(records);
  return records;
}

export type Records = ReturnType<typeof openRecords>;
type House = ReturnType<typeof openHouse>;

/** The rooms, the children, and all that is written down about them. */
function openHouse(staff: Person[]) {
  // limit is the number of children for one carer, by which roomsNow divides; fee is for a term.
  // Children and duties point to a room by its name, so a room renamed here must be renamed there
  // too.
  const rooms = [
    { id: 1, name: 'Butterfly', limit: 4, fee: 24000 },
    { id: 2, name: 'Ladybird', limit: 6, fee: 21000 },
    { id: 3, name: 'Sunflower', limit: 10, fee: 18000 },
  ];
  /** The running one first. */
  const terms = [
    { id: 2, name: 'Term 2', start: day(TERM_BEGAN) },
    { id: 3, name: 'Term 3', start: day(-18) },
  ];
  /** Who looks after which room, and when. */
  const duties = [
    { staff_id: 1, room: 'Sunflower', from: '08:00', to: '13:00' },
    { staff_id: 2, room: 'Sunflower', from: '07:00', to: '16:00' },
    { staff_id: 3, room: 'Ladybird', from: '07:00', to: '16:00' },
    { staff_id: 4, room: 'Butterfly', from: '08:30', to: '17:30' },
  ];
  const children: ChildRecord[] = [];
  const visits: Visit[] = [];
  const invoices: (ForChild & { term_id: number; amount: number })[] = [];
  const payments: (ForChild & { amount: number; method: PaymentMethod })[] = [];
  const plans: (ForChild & { total: number; count: number; first: string })[] = [];
  /** Newest first. */
  const expenses: {
    id: number;
    category: string;
    amount: number;
    note: string;
    date: string;
    recurring: boolean;
  }[] = [];
  const overrides: {
    child_id: number;
    collector: string;
    date: string;
    time: string;
    reason: string;
    approved_by: string;
  }[] = [];
  const reports: { child_id: number; date: string }[] = [];
  /** What was done, by whom, newest last. */
  const log: { type: string; child_id?: number; staff: string; at: string }[] = [];

  const childOf = (id: unknown) => byId(children, id, 'child');
  /** What a child is called where only its name is told: with the parent's, if another has the same. */
  const called = ({ id, name, parent_name }: ChildRecord) =>
    children.some(other => other.name === name && other.id !== id)
      ? `${name} (${parent_name})`
      : name;
  const note = (type: string, who: string, child_id?: number, moment = now()) =>
    log.push({ type, child_id, staff: who, at: moment });

  const spend = (
    expense: Omit<(typeof expenses)[number], 'id' | 'recurring'>,
    recurring = false,
  ) => {
    expenses.push({ id: nextId(expenses), ...expense, recurring });
    // Sorting in place keeps the newest first in whatever order expenses are entered. Of two on
    // the same day, the one with the higher id leads.
    expenses.sort((a, b) => b.date.localeCompare(a.date) || b.id - a.id);
  };

  /** The first day of the running term, or of the calendar month, quarter or year. */
  const startOf = (period: Period) =>
    period === 'term' ? day(TERM_BEGAN) : spanFrom(day(), period);
  // at is a moment and from is a day, so the moment is turned into its day before the two are
  // compared as text. The day from itself is included.
  const since = <T extends { at: string }>(list: readonly T[], from: string) =>
    list.filter(one => dayOf(new Date(one.at)) >= from);

  return {
    ...openPlace(),
    staff,
    rooms,
    terms,
    duties,
    children,
    visits,
    invoices,
    payments,
    plans,
    expenses,
    overrides,
    reports,
    log,
    note,
    childOf,
    called,
    spend,
    startOf,
    since,
  };
}

/** Who is here. */
function openDoor({ visits }: House) {
  // Takes the first match in the array, so for a child with two visits today their order in visits
  // decides which one counts.
  const visitOf = (child_id: number) =>
    visits.find(visit => visit.child_id === child_id && visit.date === day());
  const statusOf = (child: ChildRecord): Attendance => {
    const visit = visitOf(child.id);
    // Who was said to be absent may still come.
    if (!visit?.in) return 'not_arrived';
    return visit.out ? 'collected' : 'on_site';
  };
  return { visitOf, statusOf };
}

/** What the parents were billed, and have paid. */
function openFees({ terms, children, invoices, payments, note }: House) {
  /** A child's invoices, with what is still open of each. */
  const invoicesOf = (child_id: number) => {
    const isTheirs = (one: { child_id: number }) => one.child_id === child_id;
    // A payment names no invoice, so the child's whole paid total goes to openOf together with its
    // whole list of invoices. To show one period, filter the result and not the invoices
    // beforehand.
    return openOf(invoices.filter(isTheirs), totalOf(payments.filter(isTheirs)));
  };
  /** All that was billed and paid for a child, and the term that it was billed for last. */
  const accountOf = ({ id, term_id }: ChildRecord) => {
    const fee_amount = totalOf(invoices.filter(one => one.child_id === id));
    const paid_amount = totalOf(payments.filter(one => one.child_id === id));
    // Below 0 when more was paid than billed; debtsOf leaves such children out.
    const balance = cents(fee_amount - paid_amount);
    return { term: byId(terms, term_id).name, fee_amount, paid_amount, balance };
  };

  /** Bills a child for a term, unless that was done. */
  const bill = (child: ChildRecord, term_id: number, moment = now()) => {
    // A child has one invoice for a term: a second call returns false and changes nothing, and so
    // does a fee of 0. The amount is taken from child.fee at this moment, so a later change of the
    // fee leaves earlier invoices as they are.
    const billed = invoices.some(one => one.child_id === child.id && one.term_id === term_id);
    if (billed || !child.fee) return false;
    const id = nextId(invoices);
    invoices.push({ id, child_id: child.id, term_id, amount: child.fee, at: moment });
    child.term_id = term_id;
    return true;
  };
  const pay = (
    payment: { child_id: number; amount: number; method: PaymentMethod },
    who: string,
    moment = now(),
  ) => {
    payments.push({ id: nextId(payments), ...payment, at: moment });
    note('Payment', who, payment.child_id, moment);
  };
  const enrol = (entry: Omit<ChildRecord, 'id'>, moment?: string) => {
    const child = { id: nextId(children), ...entry };
    children.push(child);
    // An undefined moment becomes now() inside bill. A child with a fee of 0 is still enrolled,
    // with a term but without an invoice.
    bill(child, child.term_id, moment);
    return child;
  };
  return { invoicesOf, accountOf, bill, pay, enrol };
}

/** What a room needs and has. Children of no room are counted, too: nobody is forgotten in a fire. */
export function roomsNow(records: Records) {
  const { rooms, children, duties, visitOf, statusOf } = records;
  const homeless = children.some(child => !child.room);
  // The extra room is named '' so that the filter below finds the children whose room is empty;
  // 'Unassigned' is put in for the result alone. With no duty for '', its staff is empty and a
  // single child present gives a shortfall of 1.
  const all = [...rooms, ...(homeless ? [{ id: 0, name: '', limit: 4 }] : [])];
  return all.map(({ id, name, limit }) => {
    const own = children.filter(child => child.room === name);
    const present = own.filter(child => statusOf(child) === 'on_site');
    const staff = records.staff
      .filter(({ id }) => duties.some(duty => duty.room === name && duty.staff_id === id))
      .map(person => ({ id: person.id, name: person.name }));
    // A part of a group needs a whole carer: 7 present at a limit of 6 need 2, so a room with one
    // carer is 1 short. Spare staff gives 0, not a negative number.
    const shortfall = Math.max(0, Math.ceil(present.length / limit) - staff.length);
    return {
      id,
      name: name || 'Unassigned',
      limit,
      enrolled: own.length,
      present: present.map(child => ({ ...child, visit: visitOf(child.id) })),
      staff,
      shortfall,
    };
  });
}

/**
 * enrolAll picks from these with turn % 4, so that 4 must follow the length of the list.
 */
const REASONS = ['Unwell', 'Family trip', 'Appointment', 'No word'];

/** Where today's children are, by their ids; all others are here. */
const TODAY: Record<number, Attendance | 'absent'> = {
  4: 'not_arrived',
  12: 'collected',
  13: 'absent',
  14: 'not_arrived',
};

/** Every so many days these children stay at home; the others rarely. */
const MISSES: Record<number, number> = { 2: 4, 9: 2 };

/**
 * The order matters: writeToday needs the children, and writeNotes searches the past visits that
 * enrolAll makes. The log is sorted at the end because it is written child by child, while its
 * readers expect the newest last.
 */
function writeHistory(records: Records) {
  enrolAll(records);
  writeToday(records);
  writeNotes(records);
  writeBooks(records);
  records.log.sort((a, b) => a.at.localeCompare(b.at));
}

/** The children, with what was paid for each, and four weeks of its days. */
function enrolAll({ staff, rooms, terms, visits, enrol, pay }: Records) {
  for (const [i, known] of KNOWN.entries()) {
    const { name, room, parent, allows = '', joined = TERM_BEGAN } = known;
    const child = enrol(
      {
        name,
        room,
        dob: day(known.months * 30),
        parent_name: person(parent).name,
        parent_phone: `0700 300 ${101 + i}`,
        allergies: known.allergies ?? '',
        medical_notes: known.notes ?? '',
        consents: {
          photo: allows.includes('p'),
          outings: allows.includes('o'),
          medication: allows.includes('m'),
          emergency: allows.includes('e'),
        },
        authorised_persons: [parent, known.others ?? []].flat().map(person),
        term_id: terms[0]?.id ?? 0,
        fee: rooms.find(one => one.name === room)?.fee ?? 0,
      },
      at(joined, '08:00'),
    );
    // '85 12000, 40 6000' gives two payments, made 85 and 40 days ago. A part without an amount is
    // passed over, so an empty text pays nothing.
    for (const payment of known.paid.split(', ')) {
      const [ago, amount] = payment.split(' ').map(Number);
      if (amount)
        pay(
          { child_id: child.id, amount, method: 'mpesa' },
          staff[0]?.name ?? '',
          at(ago ?? 0, '10:00'),
        );
    }

    // Goes from the oldest day to yesterday, so the visits of one child lie in order of date.
    // writeNotes relies on this when it searches from the end. Today is left to writeToday.
    for (let ago = 28; ago >= 1; ago--) {
      const weekday = parseDay(day(ago)).getDay();
      // No visits at weekends, nor before the child joined: with joined at 12, the days from 28 to
      // 13 are skipped.
      if (weekday === 0 || weekday === 6 || ago > joined) continue;
      // A fixed pattern takes the place of chance. Child 2 ten days ago has turn 20: 20 % 4 is 0,
      // so it stayed at home with REASONS[0], 'Unwell'. Child 1 at 28 days ago has turn 33: 33 %
      // 13 is 7, so it came, at 07:34 (33 % 29 is 4), and left at 16:43. The minutes run from 30
      // to 58 and from 10 to 58, so they have two digits without padding.
      const turn = ago + child.id * 5;
      const away = turn % (MISSES[child.id] ?? 13) === 0;
      const visit = { id: visits.length + 1, child_id: child.id, date: day(ago) };
      visits.push(
        away
          ? { ...visit, absence: REASONS[turn % 4] }
          : {
              ...visit,
              in: `07:${30 + (turn % 29)}`,
              brought_by: child.parent_name,
              out: `16:${10 + (turn % 49)}`,
              fetched_by: child.authorised_persons.at(-1)?.name,
            },
      );
    }
  }
}

function writeToday({ children, visits, reports }: Records) {
  for (const child of children) {
    const status = TODAY[child.id] ?? 'on_site';
    // Having no visit is what makes statusOf answer 'not_arrived'.
    if (status === 'not_arrived') continue;
    const visit = { id: visits.length + 1, child_id: child.id, date: day() };
    const came = {
      in: formatTime(at(0, `07:${30 + ((child.id * 7) % 29)}`)),
      brought_by: child.parent_name,
    };
    const left = { out: formatTime(at(0, '12:30')), fetched_by: child.parent_name };
    // An absent child gets a visit without in, which statusOf also reports as 'not_arrived'.
    // Spreading false adds nothing, so out and fetched_by are written for 'collected' alone.
    if (status === 'absent') visits.push({ ...visit, absence: 'Family trip' });
    else visits.push({ ...visit, ...came, ...(status === 'collected' && left) });
  }
  reports.push({ child_id: 12, date: day() }, { child_id: 5, date: day() });
}

/** What does not happen every day. */
function writeNotes({ staff, visits, overrides, note }: Records) {
  const [, second = '', third = ''] = staff.map(({ name }) => name);
  const strangers = [
    {
      ago: 17,
      child_id: 10,
      collector: 'Victor Mutua',
      reason: 'Uncle: father stuck in traffic, confirmed by phone',
    },
    { ago: 6, child_id: 2, collector: 'Janet Mwende', reason: 'Aunt: mother at the clinic' },
  ];
  for (const { ago, child_id, collector, reason } of strangers) {
    // The last day before it on which the child was here.
    const visit = visits.findLast(
      one => one.child_id === child_id && one.out && one.date <= day(ago),
    );
    if (!visit) continue;
    // Changes the visit that enrolAll wrote, so that visit and override name the same collector.
    visit.fetched_by = collector;
    const { date, out: time = '' } = visit;
    // The older case stands first in strangers, so unshift leaves the newest override in front.
    overrides.unshift({ child_id, collector, date, time, reason, approved_by: second });
    // Needs out as plain HH:MM, as enrolAll writes it, because toISOString throws on an invalid
    // date. Both cases lie days back, so the visits of today, whose times went through formatTime,
    // are not met here.
    note('Pickup override', second, child_id, new Date(`${visit.date}T${visit.out}`).toISOString());
  }
  note('Incident: Bump', third, 8, at(9, '11:20'));
  note('Medication: Paracetamol', third, 6, at(4, '10:30'));
  note('Medication: Salbutamol', third, 8, at(2, '14:05'));
}

function writeBooks({ plans, spend }: Records) {
  // The first plan covers what child 6 owed when it was made: 21000 billed less 7000 paid. The
  // 3500 paid 33 days ago then meets the first of its four parts. Child 13 paid 9000 after its
  // plan was made, so that one comes out as completed.
  plans.push(
    { id: 1, child_id: 6, total: 14000, count: 4, first: day(35), at: at(50, '09:00') },
    { id: 2, child_id: 13, total: 9000, count: 2, first: day(14), at: at(20, '09:00') },
  );

  for (const months of [2, 1, 0]) {
    // Gives 65, 35 and 5. At most 4 is taken off below, so the latest of these expenses falls on
    // yesterday.
    const ago = 5 + months * 30;
    spend({ category: 'Rent', amount: 20000, note: '', date: day(ago) }, true);
    spend({ category: 'Wages', amount: 45000, note: 'Three carers', date: day(ago) }, true);
    spend({ category: 'Utilities', amount: 3450.5, note: 'Water and tokens', date: day(ago - 2) });
    spend({ category: 'Transport', amount: 4800, note: 'Fuel for the bus', date: day(ago - 4) });
    spend({ category: 'Food', amount: 5200, note: 'Market', date: day(ago + 8) });
    spend({ category: 'Food', amount: 4900, note: 'Milk and eggs', date: day(ago - 1) });
  }
  spend({ category: 'Supplies', amount: 2650, note: 'Paint and paper', date: day(21) });
  spend({ category: 'Licences', amount: 6000, note: 'County permit', date: day(58) });
}

/** A plan's instalments, a month apart. What the parents have paid since goes to the first ones. */
export function instalmentsOf({ payments }: Records, plan: Records['plans'][number]) {
  const { child_id, total, count, first } = plan;
  // Rounded down to the cent, and the last instalment takes what is left over: 10000 in 3 parts
  // gives 3333.33, 3333.33 and 3333.34.
  const part = Math.floor((total / count) * 100) / 100;
  // Counts whatever the child paid from the moment of the plan on, as payments do not say what
  // they are for.
  const paid = sum(payments, one =>
    one.child_id === child_id && one.at >= plan.at ? one.amount : 0,
  );
  const instalments = Array.from({ length: count }, (_, i) => {
    const isLast = i === count - 1;
    // Steps by whole months from first and then sets its day of the month, so the dates do not
    // drift as they would by adding 30 days.
    const due_date = dayInMonth(spanFrom(first, 'month', i), Number(first.slice(8)));
    // Compared with the running sum, so money fills the earliest parts first: 3500 paid on four
    // parts of 3500 meets the first (3500) but not the second (7000). The last is held against
    // total, which takes in the rounding.
    const isPaid = paid >= (isLast ? total : cents(part * (i + 1)));
    return {
      amount: isLast ? cents(total - part * i) : part,
      due_date,
      status: isPaid ? 'paid' : due_date < day() ? 'late' : 'pending',
    };
  });
  const late = instalments.filter(one => one.status === 'late').length;
  const next = instalments.find(one => one.status !== 'paid')?.due_date;
  // With nothing left unpaid, next is undefined and the plan is completed. One late instalment
  // leaves it active; a second makes it defaulted.
  return { instalments, next, status: !next ? 'completed' : late > 1 ? 'defaulted' : 'active' };
}

/** Those who owe, the largest debt first. */
export const debtsOf = ({ children, called, accountOf }: Records) =>
  children
    .map(child => ({ name: called(child), balance: accountOf(child).balance }))
    .filter(({ balance }) => balance > 0)
    .sort((a, b) => b.balance - a.balance);

/** What a form must hold. */
export const filled = (text: string | undefined, what: string) =>
  text?.trim() || refuse(`${what} is missing`);
