/*
 * Answers the calls of a savings group's office: loans, welfare claims, investments, members,
 * meetings, settings, reports and dividends. Five builders each take the open records and return
 * handlers that pair a call with a function of its input and, where it matters, of the person
 * asking. A handler that changes something checks first and then hands over to the records or
 * changes their lists. Builders given the same records share those lists and the settings, so a
 * loan lent in one shows up in the reports of another. Money figures are worked out from the
 * ledger at the time of asking.
 */
import { addDays, money, spanFrom } from '../../src/kit/format';
import * as calls from '../../src/verticals/chama/calls';
import { byId, cents, day, nextId, on, percent, refuse, totalOf } from '../practice';
import { positive } from './money';
import { type Claim, type Loan, labelOf, type Records, since } from './records';

/**
 * Hands the role back instead of a yes or no, because the welfare approval builds a field name
 * from it. The checks here count on `refuse` ending the call.
 */
const officer = (role: string) =>
  role === 'chair' || role === 'treasurer'
    ? role
    : refuse('Only the chair and the treasurer approve');

/** Who borrows, and what comes back. */
export function lending(records: Records) {
  const { members, loans, loanRules, settings, nameOf, owedOn, statusOf } = records;
  // Balance and status are worked out anew for each answer, so they cannot lag behind the ledger.
  // The due date is held back until the loan is paid out, since `dueDate` would otherwise count
  // from today.
  const loanOf = (loan: Loan) => ({
    ...loan,
    member: nameOf(loan.member_id),
    balance: owedOn(loan),
    interest_rate: loanRules.interest_rate,
    status: statusOf(loan),
    due_date: loan.disbursed_date && records.dueDate(loan),
  });

  return [
    on(calls.chamaLoanRules, () => ({
      rules: { ...loanRules, contribution_amount: settings.contribution_amount },
    })),
    on(calls.chamaLoanApply, ({ amount, purpose }, who) => {
      const { id } = records.selfOf(who);
      // The limit rests on all that the person asking has ever contributed: with 20,000 saved and
      // a multiple of 3, a loan of exactly 60,000 still passes.
      const most = cents(records.saved(id) * loanRules.max_multiple);
      if (positive(amount) > most) refuse(`The largest loan for you is ${money(most)}`);
      records.apply(id, amount, purpose);
      return {};
    }),
    on(calls.chamaLoans, ({ status }) =>
      loans
        .filter(loan => (status === 'pending' ? !loan.disbursed_date : owedOn(loan) > 0))
        .map(loanOf),
    ),
    on(calls.chamaLoanApprove, ({ loan_id }, who) => {
      const loan = byId(loans, loan_id, 'loan');
      officer(records.roleOf(who));
      if (loan.disbursed_date) refuse('This loan is approved already');
      // `lend` takes the money out before it sets the date. If the balance is too small, the loan
      // therefore stays pending and can be approved later.
      records.lend(loan);
      return {};
    }),
    on(calls.chamaLoanRepay, ({ loan_id, amount }) => {
      records.repay(byId(loans, loan_id, 'loan'), positive(amount));
      return {};
    }),
    on(calls.chamaLoanDetail, ({ loan_id }) => {
      const loan = byId(loans, loan_id, 'loan');
      // The guarantors are found by member number: for borrower 5 they are 4 and 6, and each
      // stands for half, so 7,500 of a loan of 15,000. Member 1 has just one neighbour.
      return {
        ...loanOf(loan),
        repayments: records
          .repaid(loan)
          .map(({ date, amount, method }) => ({ date, amount, payment_method: method })),
        // Whoever stands next to the borrower on the list.
        guarantors: members
          .filter(({ id }) => Math.abs(id - loan.member_id) === 1)
          .map(({ name, phone }) => ({ name, phone, guarantee_amount: cents(loan.amount / 2) })),
      };
    }),
    on(calls.chamaLoansOverdue, () =>
      loans.filter(records.lateBy).map(loan => ({
        member: nameOf(loan.member_id),
        balance: owedOn(loan),
        days_overdue: records.lateBy(loan),
        due_date: records.dueDate(loan),
      })),
    ),
  ];
}

/** The welfare fund. */
export function welfare(records: Records) {
  const { claims, nameOf } = records;
  const claimOf = ({ member_id, ...claim }: Claim) => ({ ...claim, member: nameOf(member_id) });
  const isPending = ({ status }: Claim) => status === 'pending';

  return [
    on(calls.chamaWelfare, () => ({
      fund_balance: records.fund(),
      total_disbursed: records.total('Welfare payout'),
      welfare_enabled: true,
      welfare_contribution: records.welfareShare(),
      pending_claims: claims.filter(isPending).map(claimOf),
      past_claims: claims
        .filter(claim => !isPending(claim))
        .map(claimOf)
        .reverse(),
    })),
    on(calls.chamaWelfareApprove, ({ claim_id }, who) => {
      const claim = byId(claims, claim_id, 'claim');
      const role = officer(records.roleOf(who));
      if (!isPending(claim)) refuse('This claim is settled already');
      // The second officer's approval settles the claim, and the first one's leaves a mark. If the
      // chair comes first, `chair_approved` is set, and the treasurer's call then finds it and
      // pays out. The same officer approving twice sets the same mark again. When the fund is
      // short, `settle` refuses before it changes the claim, so the first mark stays and the
      // second is not recorded.
      if (role === 'chair' ? claim.treasurer_approved : claim.chair_approved) records.settle(claim);
      else claim[`${role}_approved`] = true;
      return {};
    }),
    on(
      calls.chamaWelfareSubmit,
      ({ category, amount, reason }, who) => {
        // Pending claims reserve nothing, so several may each fit the fund and not fit together.
        // That is why `settle` compares with the fund again.
        if (positive(amount) > records.fund()) refuse('The welfare fund cannot pay this claim');
        records.claimFor(records.selfOf(who).id, category, amount, reason);
        return {};
      },
      'category',
      'reason',
    ),
  ];
}

/** What the group has bought. */
export function investing({ investments, lines, spend }: Records) {
  return [
    on(calls.chamaInvestments, () => ({
      total_invested: totalOf(investments, one => one.purchase_amount),
      total_value: totalOf(investments, one => one.current_value),
      monthly_income: totalOf(investments, one => one.monthly_income),
      investments,
    })),
    on(
      calls.chamaRecordInvestment,
      ({ notes = '', ...entry }) => {
        // The number is drawn before the purchase is paid, because the ledger line points to it
        // through `about`. Paying comes before the push, so a refusal for lack of money leaves no
        // investment behind.
        const [id, amount] = [nextId(investments), entry.purchase_amount];
        // Some are given to the group.
        if (amount) spend({ type: 'Investment', about: id, amount });
        // The fields after the spread win over the entry. The value starts at the price paid.
        investments.push({ ...entry, notes, id, purchase_date: day(), current_value: amount });
        return {};
      },
      'name',
    ),
    on(calls.chamaInvestmentDetail, ({ investment_id }) => ({
      ...byId(investments, investment_id, 'investment'),
      income_history: lines('Investment income')
        .filter(({ about }) => about === investment_id)
        .map(({ date, amount }) => ({ month: labelOf(date), amount }))
        .reverse(),
    })),
  ];
}

/** Members, meetings and what the group has agreed on. */
export function group(records: Records) {
  const { members, meetings, settings, cycles } = records;

  return [
    on(calls.chamaSetupStatus, () => ({ configured: Boolean(settings.name) })),
    on(
      calls.chamaMemberAdd,
      entry => {
        // The role stands after the spread, so a new member starts as a plain member whatever the
        // entry holds.
        members.push({ ...entry, id: nextId(members), role: 'member', join_date: day() });
        return {};
      },
      'name',
    ),
    on(calls.chamaMeetings, (_, who) => ({
      upcoming: meetings.filter(({ present, date }) => !present && date >= day()),
      past: meetings
        .filter(({ present }) => present)
        .map(meeting => ({ ...meeting, attendance_count: meeting.present?.length }))
        .sort((a, b) => b.date.localeCompare(a.date)),
      is_secretary: records.roleOf(who) === 'secretary',
    })),
    on(
      calls.chamaRecordMeeting,
      ({ date, attendee_ids: present }) => {
        // A meeting counts as held once it has a list of attendees, even an empty one. Recording
        // fills in the meeting planned for that date and keeps its title and venue; without one, a
        // new meeting is added with both left blank.
        const planned = meetings.find(one => one.date === date && !one.present);
        if (planned) planned.present = present;
        else meetings.push({ id: nextId(meetings), title: '', venue: '', date, present });
        return {};
      },
      'date',
    ),
    on(calls.chamaMeetingDetail, ({ meeting_id }) => {
      // A meeting still to come has no list, so the empty default puts all members among the
      // absentees.
      const { present = [], ...meeting } = byId(meetings, meeting_id, 'meeting');
      return {
        ...meeting,
        attendees: members.filter(({ id }) => present.includes(id)),
        absentees: members.filter(({ id }) => !present.includes(id)),
      };
    }),
    on(calls.chamaSettings, (_, who) => ({
      ...settings,
      member_count: members.length,
      role: records.roleOf(who),
      can_edit: false,
    })),
    on(calls.chamaSettingsSave, (entry, who) => {
      const role = records.roleOf(who);
      const mayWrite = role === 'chair' || (role === 'secretary' && 'constitution_text' in entry);
      if (!mayWrite) refuse('Only the chair may change this');
      // Settings are changed in place because other functions hold this same object. The last
      // cycle is then given the amount: going from 2,000 to 2,500 changes what is due for that
      // month and no earlier one.
      Object.assign(settings, entry);
      // Earlier months stay as they were agreed.
      Object.assign(cycles.at(-1) ?? {}, { amount: settings.contribution_amount });
      return {};
    }),
  ];
}

/** The group's reports, and the year's dividends. */
export function reports(records: Records) {
  const { members, cycles, loans, loanRules, lines, total, saved } = records;

  /** The part of the repayments that is more than was lent. */
  const interest = (from: string, to?: string) =>
    cents(total('Loan repayment', from, to) * (1 - 100 / (100 + loanRules.interest_rate)));
  // Interest is the part of each repayment above the loan itself: at 10 percent, 5,500 paid back
  // holds 5,000 of the loan and 500 of interest. Loans paid out, purchases of investments,
  // rotation payouts and dividends are left out of both sides, as they are neither income nor
  // costs here.
  const result = (from: string, to?: string) => {
    const income = {
      contributions: total('Contribution', from, to),
      interest_earned: interest(from, to),
      investment_income: total('Investment income', from, to),
      other_income: 0,
    };
    const costs = {
      welfare: total('Welfare payout', from, to),
      expenses: total('Expense', from, to),
      bank_charges: total('Bank charge', from, to),
    };
    const add = (figures: object) => totalOf(Object.values(figures), Number);
    return { ...income, ...costs, total_income: add(income), total_expenses: add(costs) };
  };
  /** The months of a span, each with its first and last day. */
  const monthsIn = (from: string) =>
    cycles
      .filter(({ start }) => start >= from)
      .map(({ start }) => ({
        month: labelOf(start),
        span: [start, addDays(spanFrom(start, 'month', 1), -1)] as const,
      }));

  /** What a year has earned is shared out by what each member saved in it. */
  const yearOf = (year: number) => {
    const span = [`${year}-01-01`, `${year}-12-31`] as const;
    const { contributions, total_income, total_expenses, ...figures } = result(...span);
    // Contributions count as income in `result` but are the members' own savings, so they come off
    // again before anything is shared.
    const net_surplus = cents(total_income - contributions - total_expenses);
    let before = 0;
    // Each dividend is the difference between two rounded running sums. With a surplus of 100 and
    // three equal savers the sums are 33.33, 66.67 and 100, which gives 33.33, 33.34 and 33.33.
    // Rounding each share by itself would lose a cent.
    const upTo = (part: number) => cents((net_surplus * part) / contributions);
    const shares = members.map(({ id, name }) => {
      const start = before;
      before += saved(id, ...span);
      return {
        id,
        name,
        share_pct: percent(before - start, contributions),
        // From sum to sum, so that the parts make up the whole to the cent.
        dividend: cents(upTo(before) - upTo(start)),
      };
    });
    const isPaid = lines('Dividend').some(({ about }) => about === year);
    // A year without contributions would divide by zero, so its shares are dropped. Distribution
    // also waits until the year is over and happens once, which the dividend lines marked with
    // that year prove.
    return {
      contributions,
      interest_earned: figures.interest_earned,
      investment_income: figures.investment_income,
      welfare: figures.welfare,
      expenses: cents(figures.expenses + figures.bank_charges),
      net_surplus,
      dividends: net_surplus > 0 && contributions ? shares : [],
      can_distribute: String(year) < day().slice(0, 4) && net_surplus > 0 && !isPaid,
    };
  };

  return [
    on(calls.chamaPnl, ({ period }) => ({
      ...result(since(period)),
      monthly: monthsIn(since(period)).map(({ month, span }) => {
        // The monthly net still includes contributions, unlike the yearly surplus.
        const { total_income, total_expenses } = result(...span);
        return { month, net: cents(total_income - total_expenses) };
      }),
    })),
    on(calls.chamaSavingsReport, ({ period }) => {
      const from = since(period);
      const total_saved = total('Contribution', from);
      return {
        total_saved,
        average_per_member: cents(total_saved / members.length),
        members: members.map(({ id, name }) => {
          // Two payments in one calendar month count as one month paid. The last payment is the
          // last line found, which relies on the ledger being written in date order.
          const paid = lines('Contribution', from).filter(({ member_id }) => member_id === id);
          return {
            name,
            total: totalOf(paid),
            months_paid: new Set(paid.map(({ date }) => date.slice(0, 7))).size,
            last_payment: paid.at(-1)?.date,
          };
        }),
      };
    }),
    on(calls.chamaLoanReport, ({ period }) => {
      const from = since(period);
      // The outstanding sum covers all loans whatever the period, while the other figures start at
      // `from`. Pending loans drop out of the list because their empty date sorts before it.
      return {
        total_lent: total('Loan', from),
        outstanding: totalOf(loans, records.owedOn),
        interest_earned: interest(from),
        monthly: monthsIn(from).map(({ month, span }) => ({
          month,
          lent: total('Loan', ...span),
          repaid: total('Loan repayment', ...span),
        })),
        loans: loans
          .filter(({ disbursed_date = '' }) => disbursed_date >= from)
          .map(loan => ({
            member: records.nameOf(loan.member_id),
            amount: loan.amount,
            date: loan.disbursed_date,
            status: records.statusOf(loan),
          })),
      };
    }),
    on(calls.chamaAnnualReport, ({ year }) => yearOf(year)),
    on(calls.chamaDistributeDividends, ({ year }) => {
      const { can_distribute, dividends, net_surplus } = yearOf(year);
      if (!can_distribute) refuse(`The dividends of ${year} cannot be distributed now`);
      // The whole surplus is compared with the balance before the first dividend is written.
      // Otherwise `spend` could refuse halfway through and leave some members paid, and the year
      // would then count as paid. Members whose share is zero get no line.
      if (net_surplus > records.balance())
        refuse(`Only ${money(records.balance())} is in the group's balance`);
      for (const { id, dividend } of dividends)
        if (dividend)
          records.spend({ type: 'Dividend', member_id: id, about: year, amount: dividend });
      return {};
    }),
  ];
}
