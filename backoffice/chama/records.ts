import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, formatDay, money, spanFrom } from '../../src/kit/format';
import type { Method, Period, Settings } from '../../src/verticals/chama/calls';
import {
  byId,
  cents,
  day,
  dayInMonth,
  nextId,
  openOf,
  refuse,
  startOf,
  sum,
  totalOf,
} from '../practice';

type Kind =
  | 'contribution'
  | 'penalty'
  | 'repayment'
  | 'income'
  | 'loan'
  | 'payout'
  | 'welfare'
  | 'investment'
  | 'expense'
  | 'bank'
  | 'dividend';

/** Every shilling that came (above 0) or went (below 0). All figures follow from these lines. */
export interface Line {
  id: number;
  date: string;
  kind: Kind;
  amount: number;
  method?: Method;
  member_id?: number;
  /** The loan or investment that it belongs to. */
  about?: number;
  /** How much of it belongs to the welfare fund, which is kept apart from the group's balance. */
  welfare?: number;
  /** How much of a repayment is interest. */
  interest?: number;
  receipt?: number;
  /** What came in with one payment has the same number. */
  payment?: number;
  /** Who recorded it. */
  by?: number;
  /** What it was before it was taken back; the amount is 0 since. */
  taken_back?: number;
}

export interface Member {
  id: number;
  name: string;
  role: string;
  phone: string;
  joined: string;
}

export interface Loan {
  id: number;
  member_id: number;
  amount: number;
  purpose: string;
  interest_rate: number;
  term_months: number;
  /** Missing until it is approved. */
  disbursed?: string;
  guarantors: number[];
}

export interface Claim {
  id: number;
  member_id: number;
  category: string;
  amount: number;
  reason: string;
  date: string;
  status: string;
  chair_approved: boolean;
  treasurer_approved: boolean;
}

/** The time in which one contribution of everybody falls due. */
interface Cycle {
  start: string;
  amount: number;
  due: string;
  /** After this day it is late. */
  last: string;
  penalty: number;
}

/** The part of each contribution that goes to the welfare fund. */
const WELFARE = 0.05;

/** How many months ago the group began. */
const AGE = 15;

/** The day of the month on which they pay, and the months ago in which they paid something else. */
const MEMBERS: { name?: string; role: string; pays: number; but?: Record<number, number> }[] = [
  { role: 'chair', pays: 1 },
  { name: 'Brian Otieno', role: 'treasurer', pays: 1 },
  { name: 'Amina Hassan', role: 'secretary', pays: 2 },
  { name: 'Kevin Mutua', role: 'member', pays: 4 },
  { name: 'Mary Wambui', role: 'member', pays: 1 },
  { name: 'Joseph Kariuki', role: 'member', pays: 3 },
  { name: 'Grace Njeri', role: 'member', pays: 5 },
  { name: 'Peter Odhiambo', role: 'member', pays: 4, but: { 1: 1250.5 } },
  { name: 'Lucy Chebet', role: 'member', pays: 2 },
  { name: 'Samuel Kiprop', role: 'member', pays: 5, but: { 4: 0, 3: 4200 } },
  { name: 'Esther Akinyi', role: 'member', pays: 3 },
  { name: 'Daniel Mwangi', role: 'member', pays: 6, but: { 3: 0, 2: 0, 1: 0 } },
];

/** Lent so many months ago, and what was repaid in the months after. */
const LOANS = [
  {
    member_id: 5,
    ago: 11,
    amount: 15000,
    term_months: 3,
    purpose: 'Stock for the shop',
    repaid: [5500, 5500, 5500],
  },
  {
    member_id: 8,
    ago: 6,
    amount: 20000,
    term_months: 4,
    purpose: 'Motorbike repair',
    repaid: [5500, 4500],
  },
  { member_id: 3, ago: 2, amount: 12000, term_months: 6, purpose: 'School fees', repaid: [2200] },
];

/** The months at whose end a turn was paid out. */
const TURNS = [11, 8, 5, 3];

const CONSTITUTION = `1. Every member contributes KSh 2,000 a month, by the 5th.
2. Turns follow the order drawn at the first meeting.
3. A loan needs two guarantors and is repaid within six months.
4. The chair and the treasurer both approve a welfare claim.`;

export type Records = ReturnType<typeof openRecords>;

export function openRecords(chair?: string) {
  const books = openBooks(chair);
  const records = { ...books, ...openDues(books), ...openLoans(books), ...openFund(books) };
  writeHistory(records);
  return records;
}

/** A day of the month so many months ago. */
const month = (ago: number, date = 1) => addDays(startOf('month', -ago), date - 1);

type Books = ReturnType<typeof openBooks>;

/** The group, and its ledger. */
function openBooks(chair = 'Wanjiku Kamau') {
  const settings: Omit<Settings, 'role' | 'can_edit' | 'member_count'> = {
    name: 'Umoja Savings Group',
    type: 'hybrid',
    bank_account: 'Baraka Bank 0110 220 330',
    mpesa_till: '556677',
    location: 'Nakuru',
    registration_date: month(AGE),
    contribution_amount: 2000,
    cycle: 'monthly',
    due_day: 5,
    penalty_amount: 200,
    penalty_grace_days: 3,
    constitution_text: CONSTITUTION,
  };
  const members: Member[] = MEMBERS.map(({ name, role }, i) => ({
    id: i + 1,
    name: name ?? chair,
    role,
    phone: `0712 000 ${501 + i}`,
    joined: month(AGE),
  }));
  const ledger: Line[] = [];
  const receipts: { id: number; ref: string; reconciled?: boolean }[] = [];

  const lines = (kind: Kind, from = '', to = '9') =>
    ledger.filter(
      line => line.kind === kind && line.amount && line.date >= from && line.date <= to,
    );
  const total = (list: readonly Line[]) => cents(Math.abs(totalOf(list)));
  const member = (id: unknown) => byId(members, id, 'member');
  const nameOf = (id?: number) => (id ? member(id).name : '');

  const fund = () => totalOf(ledger, ({ welfare }) => welfare);
  const balance = () => cents(totalOf(ledger) - fund());

  const write = (line: Omit<Line, 'id' | 'date'> & { date?: string }) => {
    const written = { id: nextId(ledger), date: day(), ...line };
    ledger.push(written);
    return written;
  };
  /** Takes money out of the group's balance, as far as it goes. */
  const spend = (line: Omit<Line, 'id' | 'date'> & { date?: string }) => {
    const there = balance();
    if (line.amount > there) refuse(`Only ${money(there)} is in the group's balance`);
    return write({ ...line, amount: -line.amount });
  };
  const receive = (method: Method) => {
    if (method !== 'mpesa') return;
    const id = nextId(receipts);
    receipts.push({ id, ref: `TL${(id * 7919 + 46656).toString(36).toUpperCase()}Q${id % 10}X` });
    return id;
  };

  const paymentOf = ({ payment }: Line) => {
    const parts = ledger.filter(line => payment && line.payment === payment && line.amount);
    return payment && parts.length ? { id: payment, amount: total(parts) } : undefined;
  };
  /** A payment that was entered wrong: its lines stay, and count for nothing. */
  const takeBack = (payment: number) => {
    const parts = ledger.filter(line => line.payment === payment && line.amount);
    if (!parts.length) refuse('This was taken back already');
    const welfare = totalOf(parts, one => one.welfare);
    if (cents(total(parts) - welfare) > balance() || welfare > fund())
      refuse('This money has been paid out since');
    const receipt = receipts.findIndex(({ id }) => id === parts[0]?.receipt);
    if (receipt >= 0) receipts.splice(receipt, 1);
    for (const line of parts) {
      const none = { amount: 0, welfare: 0, interest: 0, receipt: undefined };
      Object.assign(line, { taken_back: line.amount, ...none });
    }
  };
  const meetings = [
    { ago: 2, title: 'Monthly meeting', venue: 'Baraka Hall', missing: [10, 12] },
    { ago: 1, title: '', venue: '', missing: [12] },
    { ago: -1, title: 'Monthly meeting', venue: 'Baraka Hall' },
  ].map(({ ago, title, venue, missing }, i) => ({
    id: i + 1,
    title,
    venue,
    date: month(ago, 10),
    present: missing && members.map(({ id }) => id).filter(id => !missing.includes(id)),
    minutes: missing ? 'Contributions and loans were read out and agreed.' : '',
    decisions: missing ? 'The next turn is paid at the end of the month.' : '',
  }));

  /** The running month, or the last three or twelve with it. */
  const since = (period: Period) => startOf('month', { month: 0, quarter: -2, year: -11 }[period]);
  const labelOf = (date: string) => formatDay(date, { month: 'short', year: 'numeric' });

  /** The member that somebody who signs in is: the owner is the chair. */
  const memberFor = (who: Person) =>
    who.owner ? members[0] : members.find(({ name }) => name === who.name);

  return {
    settings,
    members,
    meetings,
    ledger,
    receipts,
    lines,
    total,
    member,
    nameOf,
    fund,
    balance,
    write,
    spend,
    receive,
    paymentOf,
    takeBack,
    since,
    labelOf,
    selfOf: (who: Person) => memberFor(who) ?? refuse(`${who.name} is not on the list of members`),
    roleOf: (who: Person) => memberFor(who)?.role ?? '',
  };
}

/** What falls due each month, and who has paid it. */
function openDues({ settings, members, ledger, lines, total, labelOf, write, receive }: Books) {
  const cycles: Cycle[] = [];
  const setTerms = (cycle: Pick<Cycle, 'start'>) => {
    const due = dayInMonth(cycle.start, settings.due_day);
    return Object.assign(cycle, {
      amount: settings.contribution_amount,
      due,
      last: addDays(due, settings.penalty_grace_days),
      penalty: settings.penalty_amount,
    });
  };

  const dueBy = ({ joined }: Member, now = day()) =>
    cycles.filter(({ start }) => start <= now && start >= spanFrom(joined, 'month'));
  const saved = (id: number, from = '', to = '9') =>
    total(lines('contribution', from, to).filter(line => line.member_id === id));

  /** The months of a member until a day, with what was paid by then for each. */
  const monthsOf = (who: Member, now = day()) => openOf(dueBy(who, now), saved(who.id, '', now));
  /** What members have paid for one cycle, early, late or in time. */
  const paidFor = ({ start }: Cycle) =>
    totalOf(members, who => monthsOf(who).find(one => one.start === start)?.paid);

  /** What a member has to pay on a day. Penalties come after all months. */
  const account = (who: Member, now = day()) => {
    const months = monthsOf(who, now);
    const late = months.filter(({ due, open }) => due < now && open);
    const fined = months.filter(
      ({ start, last }) =>
        last < now && monthsOf(who, last).some(one => one.start === start && one.open),
    );
    const paid = total(lines('penalty', '', now).filter(line => line.member_id === who.id));
    const penalties = Math.max(0, cents(sum(fined, ({ penalty }) => penalty) - paid));
    return {
      thisMonth: months.at(-1)?.open ?? 0,
      allMonths: totalOf(months, ({ open }) => open),
      penalties,
      monthsLate: late.length,
      /** For these months, and the penalties. */
      late: cents(sum(late, ({ open }) => open) + penalties),
    };
  };

  /** Money from a member goes to what is due, then to penalties, and what is left is saved ahead. */
  const contribute = (who: Member, amount: number, method: Method, date = day(), by?: number) => {
    const { allMonths, penalties } = account(who, date);
    const penalty = Math.max(0, Math.min(penalties, cents(amount - allMonths)));
    const receipt = receive(method);
    const line = { date, method, member_id: who.id, receipt, payment: nextId(ledger), by };
    const contribution = cents(amount - penalty);
    const welfare = cents(contribution * WELFARE);
    if (contribution) write({ ...line, kind: 'contribution', amount: contribution, welfare });
    if (penalty) write({ ...line, kind: 'penalty', amount: penalty });
    return penalty;
  };

  return {
    welfareShare: () => cents(settings.contribution_amount * WELFARE),
    cycles,
    setTerms,
    saved,
    paidFor,
    account,
    contribute,
    /** The months of a span, each with its first and last day. */
    monthsIn: (from: string, to = day()) =>
      cycles
        .filter(({ start }) => start >= from && start <= to)
        .map(({ start }) => ({
          month: labelOf(start),
          span: [start, addDays(spanFrom(start, 'month', 1), -1)] as const,
        })),
  };
}

/** Who has borrowed, and what is still to come back. */
function openLoans({ ledger, lines, total, nameOf, write, spend, receive }: Books) {
  const loanRules = {
    interest_rate: 10,
    max_multiple: 3,
    max_term_months: 6,
    guarantors_required: 2,
  };

  const loans: Loan[] = [];

  const repaid = ({ id }: Loan) => lines('repayment').filter(({ about }) => about === id);
  const interestOf = ({ amount, interest_rate }: Loan) => cents((amount * interest_rate) / 100);
  const owedOn = (loan: Loan) =>
    loan.disbursed ? cents(loan.amount + interestOf(loan) - total(repaid(loan))) : 0;
  const dueDate = ({ disbursed = day(), term_months }: Loan) =>
    dayInMonth(spanFrom(disbursed, 'month', term_months), Number(disbursed.slice(8)));
  const lateBy = (loan: Loan) =>
    owedOn(loan) ? Math.max(0, daysBetween(dueDate(loan), day())) : 0;
  const statusOf = (loan: Loan) =>
    !loan.disbursed ? 'pending' : !owedOn(loan) ? 'repaid' : lateBy(loan) ? 'overdue' : 'active';

  const lend = (loan: Loan, date = day()) => {
    spend({ kind: 'loan', date, member_id: loan.member_id, about: loan.id, amount: loan.amount });
    loan.disbursed = date;
  };
  /** The interest is paid first. */
  const repay = (loan: Loan, amount: number, date = day()) => {
    const owed = owedOn(loan);
    if (amount > owed) refuse(`${nameOf(loan.member_id)} owes only ${money(owed)}`);
    const open = cents(interestOf(loan) - sum(repaid(loan), ({ interest }) => interest));
    write({
      kind: 'repayment',
      date,
      method: 'mpesa',
      member_id: loan.member_id,
      about: loan.id,
      amount,
      interest: Math.min(open, amount),
      receipt: receive('mpesa'),
      payment: nextId(ledger),
    });
  };
  const apply = (member_id: number, amount: number, purpose: string, more: Partial<Loan> = {}) => {
    const loan = {
      id: nextId(loans),
      member_id,
      amount,
      purpose,
      interest_rate: loanRules.interest_rate,
      term_months: loanRules.max_term_months,
      guarantors: [],
      ...more,
    };
    loans.push(loan);
    return loan;
  };

  return { loanRules, loans, repaid, owedOn, dueDate, lateBy, statusOf, lend, repay, apply };
}

/** What the group gives out: turns, help for members, and what it buys. */
function openFund({ fund, write, spend }: Books) {
  const claims: Claim[] = [];
  const paidTurns = new Map<number, Line>();

  const payTurn = (id: number, amount: number, date = day()) =>
    paidTurns.set(id, spend({ kind: 'payout', member_id: id, amount, date }));

  const settle = (claim: Claim, date = day()) => {
    const { member_id, amount } = claim;
    if (amount > fund()) refuse('The welfare fund cannot pay this claim');
    write({ kind: 'welfare', date, member_id, amount: -amount, welfare: -amount });
    claim.status = 'approved';
  };
  const claimFor = (
    member_id: number,
    category: string,
    amount: number,
    reason: string,
    date = day(),
  ) => {
    const marks = { status: 'pending', chair_approved: false, treasurer_approved: false };
    const claim = { id: nextId(claims), member_id, category, amount, reason, date, ...marks };
    claims.push(claim);
    return claim;
  };

  const investments = [
    {
      id: 1,
      name: 'Tents and 100 chairs',
      type: 'business',
      purchase_amount: 38000,
      purchase_date: month(14, 20),
      current_value: 41500 as number | undefined,
      monthly_income: 2500,
      notes: 'Hired out at weekends',
    },
    {
      id: 2,
      name: 'Water tank',
      type: 'other',
      purchase_amount: 6500,
      purchase_date: month(1, 12),
      current_value: 6000,
      monthly_income: 0,
      notes: '',
    },
  ];
  const invest = ({ id, purchase_amount, purchase_date }: (typeof investments)[number]) =>
    spend({ kind: 'investment', date: purchase_date, about: id, amount: purchase_amount });

  return { claims, paidTurns, investments, payTurn, settle, claimFor, invest };
}

/** The months since the group began, one after the other. */
function writeHistory(records: Records) {
  const { settings, members, receipts, cycles, loans, investments, balance, spend, write } =
    records;
  const { setTerms, contribute, lend, apply, repay, claimFor, settle, invest, payTurn } = records;
  for (let ago = AGE; ago >= 0; ago--) {
    const start = month(ago);
    cycles.push(setTerms({ start }));
    const jobs: [date: string, run: (date: string) => unknown][] = [];
    const plan = (date: number, run: (date: string) => unknown) =>
      jobs.push([month(ago, date), run]);
    MEMBERS.forEach(({ pays, but }, i) => {
      const who = members[i] as Member;
      const amount = but?.[ago] ?? settings.contribution_amount;
      if (amount) plan(pays, date => contribute(who, amount, i % 4 === 2 ? 'cash' : 'mpesa', date));
    });
    for (const { member_id, ago: since, amount, term_months, purpose, repaid } of LOANS) {
      if (since === ago)
        plan(8, date => {
          const guarantors = [member_id + 1, member_id - 1];
          lend(apply(member_id, amount, purpose, { term_months, guarantors }), date);
        });
      const part = repaid[since - ago - 1];
      const loan = loans.find(one => one.member_id === member_id);
      if (loan && part) plan(7, date => repay(loan, part, date));
    }
    for (const one of investments) {
      if (one.purchase_date.slice(0, 7) === start.slice(0, 7)) plan(20, () => invest(one));
      else if (one.purchase_date < start && one.monthly_income)
        plan(6, date =>
          write({
            kind: 'income',
            date,
            about: one.id,
            method: 'mpesa',
            amount: one.monthly_income,
          }),
        );
    }
    if (ago % 4 === 0) plan(15, date => spend({ kind: 'expense', date, amount: 650 }));
    plan(28, date => spend({ kind: 'bank', date, amount: 55 }));
    if (ago === 4)
      plan(16, date => {
        const claim = claimFor(7, 'Medical', 5000, 'Hospital bill', date);
        Object.assign(claim, { chair_approved: true, treasurer_approved: true });
        settle(claim, date);
      });
    if (TURNS.includes(ago)) plan(28, date => payTurn(TURNS.indexOf(ago) + 1, balance(), date));
    for (const [date, run] of jobs.sort(([a], [b]) => a.localeCompare(b)))
      if (date <= day()) run(date);
  }
  // Yesterday's receipts are still to be matched.
  for (const one of receipts.slice(0, -5)) one.reconciled = true;
  apply(4, 10000, 'Seeds and fertiliser');
  apply(7, 6000, '');
  claimFor(9, 'Funeral', 4000, 'Burial of an uncle').chair_approved = true;
  Object.assign(claimFor(12, 'Other', 15000, 'New phone', month(2, 9)), { status: 'rejected' });
}
