/*
 * Keeps a savings group's books in memory, beginning with a history counted back from today.
 * `openRecords` opens the group and its ledger first, builds loans and claims on those functions,
 * and then replays the past months through them, so the history meets the same limits as later
 * entries. The functions share lists that are changed in place, so replacing one would cut the
 * others off from it. Balance, welfare fund and debts are not stored but summed from the ledger
 * when asked for.
 */
import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, formatDay, money, spanFrom } from '../../src/kit/format';
import type { Member, Method, Period, Settings } from '../../src/verticals/chama/calls';
import {
  byId,
  cents,
  day,
  dayInMonth,
  nextId,
  openOf,
  refuse,
  startOf,
  table,
  totalOf,
} from '../practice';

/** Every shilling that came (above 0) or went (below 0). All figures follow from these lines. */
interface Line {
  id: number;
  date: string;
  /**
   * The first three types bring money in and the rest take it out. `total` drops the sign, so it
   * gives the sum moved as long as the lines of one type share a sign.
   */
  type:
    | 'Contribution'
    | 'Loan repayment'
    | 'Investment income'
    | 'Loan'
    | 'Rotation payout'
    | 'Welfare payout'
    | 'Investment'
    | 'Expense'
    | 'Bank charge'
    | 'Dividend';
  /**
   * Callers of `write` give the sign themselves; callers of `spend` give a positive amount, which
   * it turns round.
   */
  amount: number;
  method?: Method;
  member_id?: number;
  /** The loan or investment that it belongs to, or the year that it shares out. */
  about?: number;
  /** Whether its M-Pesa receipt was found in the group's records. */
  reconciled?: boolean;
}

/**
 * Neither balance nor status is kept here: both follow from the date, the term and the repayments
 * in the ledger.
 */
export interface Loan {
  id: number;
  member_id: number;
  amount: number;
  purpose: string;
  term_months: number;
  /** Missing until it is approved. */
  disbursed_date?: string;
}

export interface Claim {
  id: number;
  member_id: number;
  category: string;
  amount: number;
  reason: string;
  date: string;
  /**
   * Starts as pending and ends as approved or rejected; the office treats whatever is not pending
   * as settled.
   */
  status: string;
  chair_approved: boolean;
  treasurer_approved: boolean;
}

/** The part of the contributions that is kept for welfare: nobody's turn pays it out. */
const WELFARE = 0.05;

/** How many months ago the group began. */
const AGE = 15;

const CONTRIBUTION = 2000;

/** On which day of the month they pay, and what they leave open at the end of this one. */
const MEMBERS = table<Pick<Member, 'name' | 'role'> & { pays: number; open?: number }>()(`
  name           | role      | pays | open
  Wanjiku Kamau  | chair     | 1    |
  Brian Otieno   | treasurer | 1    |
  Amina Hassan   | secretary | 2    |
  Kevin Mutua    | member    | 4    |
  Mary Wambui    | member    | 1    |
  Joseph Kariuki | member    | 3    |
  Grace Njeri    | member    | 5    |
  Peter Odhiambo | member    | 4    | 2749.5
  Lucy Chebet    | member    | 2    |
  Samuel Kiprop  | member    | 5    | 6000
  Esther Akinyi  | member    | 3    |
  Daniel Mwangi  | member    | 6    | 8000
`);

/** Lent so many months ago, and repaid in equal parts in the months after. */
const LOANS = table<Omit<Loan, 'id'> & { ago: number; part: number; parts: number }>()(`
  member_id | ago | amount | term_months | purpose            | part | parts
  5         | 11  | 15000  | 3           | Stock for the shop | 5500 | 3
  8         | 6   | 20000  | 4           | Motorbike repair   | 5000 | 2
  3         | 2   | 12000  | 6           | School fees        | 2200 | 1
`);

/** The months at whose end a turn was paid out. */
const TURNS = [11, 8, 5, 3];

const CONSTITUTION = `1. Every member contributes KSh 2,000 a month, by the 5th.
2. Turns follow the order drawn at the first meeting.
3. A loan needs two guarantors and is repaid within six months.
4. The chair and the treasurer both approve a welfare claim.`;

export type Records = ReturnType<typeof openRecords>;

/** A day of the month so many months ago. */
const month = (ago: number, date = 1) => addDays(startOf('month', -ago), date - 1);

export const labelOf = (date: string) => formatDay(date, { month: 'short', year: 'numeric' });

/** The running month, or the last three or twelve with it. */
export const since = (period: Period) =>
  startOf('month', { month: 0, quarter: -2, year: -11 }[period]);

export function openRecords(chair?: string) {
  const books = openBooks(chair);
  // Both parts go into one object, and the history comes last because it needs the functions of
  // both.
  const records = { ...books, ...openLoans(books) };
  writeHistory(records);
  return records;
}

/** The group, and its ledger. */
function openBooks(chair?: string) {
  const settings: Omit<Settings, 'role' | 'can_edit' | 'member_count'> = {
    name: 'Umoja Savings Group',
    type: 'hybrid',
    bank_account: 'Baraka Bank 0110 220 330',
    mpesa_till: '556677',
    location: 'Nakuru',
    registration_date: month(AGE),
    contribution_amount: CONTRIBUTION,
    cycle: 'monthly',
    due_day: 5,
    penalty_amount: 200,
    penalty_grace_days: 3,
    constitution_text: CONSTITUTION,
  };
  // Numbers follow the order of the table, and the loans and turns above refer to members by them.
  // A given chair's name replaces the first row's name and no other.
  const members = MEMBERS.map(({ name, role }, i) => ({
    id: i + 1,
    name: (i ? undefined : chair) ?? name,
    role,
    phone: `0712 000 ${501 + i}`,
    join_date: month(AGE),
  }));
  // Member 12 misses both past meetings. The other absentee is 9 plus the months gone by, so 11
  // two months ago and 10 last month.
  const meetings = [2, 1, -1].map((ago, i) => ({
    id: i + 1,
    title: ago === 1 ? '' : 'Monthly meeting',
    venue: ago === 1 ? '' : 'Baraka Hall',
    date: month(ago, 10),
    /** Nobody yet, where it is still to come. */
    present:
      ago > 0 ? members.map(({ id }) => id).filter(id => id !== 12 && id !== 9 + ago) : undefined,
  }));
  // The replay writes the ledger lines for these, so the group must be able to afford them by
  // then. Before the first purchase, two months of 24,000 less 5 percent for welfare and one bank
  // charge of 55 leave 45,545, enough for 38,000.
  const investments = [
    {
      id: 1,
      name: 'Tents and 100 chairs',
      type: 'business',
      purchase_amount: 38000,
      purchase_date: month(14, 20),
      current_value: 41500,
      monthly_income: 2500,
      notes: 'Hired out at weekends',
    },
    {
      id: 2,
      name: 'Water tank',
      type: 'other',
      purchase_amount: 6500,
      purchase_date: month(1, 20),
      current_value: 6000,
      monthly_income: 0,
      notes: '',
    },
  ];
  /** The months since the group began, and what everybody contributes in each. */
  const cycles: { start: string; amount: number }[] = [];
  const ledger: Line[] = [];

  // Dates are compared as text, year first, and both ends are included. An empty start sorts
  // before any date, and '9' after any year that begins with a lower digit.
  const lines = (type: Line['type'], from = '', to = '9') =>
    ledger.filter(line => line.type === type && line.date >= from && line.date <= to);
  const total = (...of: Parameters<typeof lines>) => Math.abs(totalOf(lines(...of)));
  const fund = () => cents(total('Contribution') * WELFARE - total('Welfare payout'));
  // A contribution of 2,000 adds 1,900 here and 100 to the fund. A welfare payout lowers the
  // ledger and the fund alike, so it leaves this balance as it was.
  const balance = () => cents(totalOf(ledger) - fund());

  type Entry = Omit<Line, 'id' | 'date'> & { date?: string };
  // Checks nothing. A date in the entry replaces today's, which lets the replay write lines in the
  // past.
  const write = (entry: Entry) => ledger.push({ id: nextId(ledger), date: day(), ...entry });
  /** Takes money out of the group's balance, as far as it goes. */
  const spend = (entry: Entry) => {
    // Spending exactly the whole balance is allowed, and the rotation payouts rely on it.
    if (entry.amount > balance()) refuse(`Only ${money(balance())} is in the group's balance`);
    write({ ...entry, amount: -entry.amount });
  };

  const saved = (id: number, from?: string, to?: string) =>
    totalOf(lines('Contribution', from, to).filter(line => line.member_id === id));
  /** The months of a member, with what is paid of each. */
  const monthsOf = ({ id, join_date }: (typeof members)[number]) =>
    openOf(
      cycles.filter(({ start }) => start >= spanFrom(join_date, 'month')),
      saved(id),
    );

  const member = (id: unknown) => byId(members, id, 'member');
  /** The member that somebody who signs in is: the owner is the chair. */
  const memberFor = (who: Person) =>
    who.owner ? members[0] : members.find(({ name }) => name === who.name);

  return {
    settings,
    members,
    meetings,
    investments,
    cycles,
    ledger,
    lines,
    total,
    fund,
    balance,
    write,
    spend,
    saved,
    monthsOf,
    welfareShare: () => cents(settings.contribution_amount * WELFARE),
    member,
    nameOf: (id?: number) => (id ? member(id).name : ''),
    // An owner is taken to be the first member; others are found by name. Somebody not on the list
    // is stopped here, while `roleOf` gives an empty role that passes no check for an officer.
    selfOf: (who: Person) => memberFor(who) ?? refuse(`${who.name} is not on the list of members`),
    roleOf: (who: Person) => memberFor(who)?.role ?? '',
  };
}

/** Who has borrowed, and whom the welfare fund helps. */
function openLoans({ lines, nameOf, fund, write, spend }: ReturnType<typeof openBooks>) {
  // The rate is charged once on the amount, not by the month. Loans keep no rate of their own, so
  // a change here also changes what is owed on old ones.
  const loanRules = {
    interest_rate: 10,
    max_multiple: 3,
    max_term_months: 6,
    guarantors_required: 2,
  };
  const loans: Loan[] = [];
  const claims: Claim[] = [];

  // Loans and investments are numbered separately and share `about`, so the type must be matched
  // as well as the number.
  const repaid = ({ id }: Loan) => lines('Loan repayment').filter(({ about }) => about === id);
  // A loan of 15,000 at 10 percent makes 16,500, and three repayments of 5,500 bring it to 0.
  // Before it is paid out, nothing is owed.
  const owedOn = (loan: Loan) =>
    loan.disbursed_date
      ? cents(loan.amount * (1 + loanRules.interest_rate / 100) - totalOf(repaid(loan)))
      : 0;
  // Keeps the day of the month: lent on the 8th for 3 months, it is due on the 8th three months
  // later.
  const dueDate = ({ disbursed_date = day(), term_months }: Loan) =>
    dayInMonth(spanFrom(disbursed_date, 'month', term_months), Number(disbursed_date.slice(8)));
  // Zero means not late, so this also serves as a filter. A repaid loan is not late, however old
  // it is.
  const lateBy = (loan: Loan) =>
    owedOn(loan) ? Math.max(0, daysBetween(dueDate(loan), day())) : 0;

  return {
    loanRules,
    loans,
    claims,
    repaid,
    owedOn,
    dueDate,
    lateBy,
    statusOf: (loan: Loan) => {
      // Must come first: nothing is owed on a pending loan either, so the next test would call it
      // repaid.
      if (!loan.disbursed_date) return 'pending';
      if (!owedOn(loan)) return 'repaid';
      return lateBy(loan) ? 'overdue' : 'active';
    },
    apply: (
      member_id: number,
      amount: number,
      purpose: string,
      term_months = loanRules.max_term_months,
    ) => {
      const loan: Loan = { id: nextId(loans), member_id, amount, purpose, term_months };
      loans.push(loan);
      return loan;
    },
    lend: (loan: Loan, date = day()) => {
      const { id, member_id, amount } = loan;
      // May refuse, so it runs before the date is set; the date is what turns an application into
      // a debt.
      spend({ type: 'Loan', date, member_id, about: id, amount });
      loan.disbursed_date = date;
    },
    repay: (loan: Loan, amount: number, date = day()) => {
      const { id, member_id } = loan;
      const owed = owedOn(loan);
      if (amount > owed) refuse(`${nameOf(member_id)} owes only ${money(owed)}`);
      write({ type: 'Loan repayment', date, method: 'mpesa', member_id, about: id, amount });
    },
    claimFor: (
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
    },
    /** Both officers have approved. */
    settle: (claim: Claim, date = day()) => {
      const { member_id, amount } = claim;
      // `write` has no limit of its own, so the fund is checked here, before the line is written
      // and the claim changed.
      if (amount > fund()) refuse('The welfare fund cannot pay this claim');
      write({ type: 'Welfare payout', date, member_id, amount: -amount });
      Object.assign(claim, { status: 'approved', chair_approved: true, treasurer_approved: true });
    },
  };
}

/** The months since the group began, one after the other. */
function writeHistory(records: Records) {
  const { ledger, cycles, loans, investments, balance, spend, write } = records;
  const { lend, apply, repay, claimFor, settle } = records;
  for (let ago = AGE; ago >= 0; ago--) {
    cycles.push({ start: month(ago), amount: CONTRIBUTION });
    // Each month's events are collected first and run in date order, because `spend` looks at the
    // money that has come in by then.
    const jobs: [date: string, run: (date: string) => unknown][] = [];
    const plan = (date: number, run: (date: string) => unknown) =>
      jobs.push([month(ago, date), run]);
    MEMBERS.forEach(({ pays, open = 0 }, i) => {
      // What a member leaves open is missing from the newest months. With 2,749.5 open, last month
      // gets 4,000 − 2,749.5 = 1,250.5, and this month would fall below zero, so no line is
      // written.
      const amount = Math.min(CONTRIBUTION, CONTRIBUTION * (ago + 1) - open);
      const method = i % 4 === 2 ? 'cash' : 'mpesa';
      const line = { type: 'Contribution', method, member_id: i + 1, amount } as const;
      if (amount > 0) plan(pays, date => write({ ...line, date }));
    });
    for (const { member_id, ago: lent, amount, term_months, purpose, part, parts } of LOANS) {
      if (ago === lent) plan(8, date => lend(apply(member_id, amount, purpose, term_months), date));
      // Finds the loan once its own month has run. It goes by member, so the table can hold one
      // loan for each. Lent 11 months ago with 3 parts, it is repaid at 10, 9 and 8.
      const loan = loans.find(one => one.member_id === member_id);
      if (loan && ago < lent && ago >= lent - parts) plan(7, date => repay(loan, part, date));
    }
    // The month of purchase pays the price, and income starts the month after.
    for (const { id: about, purchase_amount, purchase_date, monthly_income } of investments)
      if (purchase_date >= month(ago) && purchase_date < month(ago - 1))
        plan(20, date => spend({ type: 'Investment', date, about, amount: purchase_amount }));
      else if (purchase_date < month(ago) && monthly_income)
        plan(6, date => write({ type: 'Investment income', date, about, amount: monthly_income }));
    if (ago % 4 === 0) plan(15, date => spend({ type: 'Expense', date, amount: 650 }));
    plan(28, date => spend({ type: 'Bank charge', date, amount: 55 }));
    if (ago === 4)
      plan(16, date => settle(claimFor(7, 'Medical', 5000, 'Hospital bill', date), date));
    // The place in the list is the member whose turn it is, so 8 months ago gives 2; a month
    // without a turn gives 0. The payout empties the balance and shares its day with the bank
    // charge. The sort keeps equal dates in the order planned, so the charge goes first; after the
    // payout it would find no money and be refused.
    const turn = TURNS.indexOf(ago) + 1;
    if (turn)
      plan(28, date =>
        spend({ type: 'Rotation payout', date, member_id: turn, amount: balance() }),
      );
    for (const [date, run] of jobs.sort(([a], [b]) => a.localeCompare(b)))
      if (date <= day()) run(date);
  }
  // The last few receipts are still to be matched.
  for (const line of ledger.slice(0, -5)) line.reconciled = true;
  // These stay open for the office to decide: two loans without a date, and a claim with the
  // chair's mark that the treasurer's approval would settle. The last claim is already rejected.
  apply(4, 10000, 'Seeds and fertiliser');
  apply(7, 6000, '');
  claimFor(9, 'Funeral', 4000, 'Burial of an uncle').chair_approved = true;
  claimFor(12, 'Other', 15000, 'New phone', month(2, 9)).status = 'rejected';
}
