import { money } from '../../src/kit/format';
import * as calls from '../../src/verticals/chama/calls';
import { byId, cents, day, nextId, on, percent, refuse, totalOf } from '../practice';
import { positive } from './money';
import type { Claim, Loan, Member, Records } from './records';

const OFFICERS = ['chair', 'treasurer'];

const officer = (role: string) =>
  OFFICERS.includes(role) ? role : refuse('Only the chair and the treasurer approve');

/** Who borrows, and what comes back. */
export function lending(records: Records) {
  const { loans, loanRules, settings, nameOf, owedOn, statusOf } = records;
  const loanOf = (loan: Loan) => ({
    id: loan.id,
    member: nameOf(loan.member_id),
    member_phone: records.member(loan.member_id).phone,
    amount: loan.amount,
    balance: owedOn(loan),
    purpose: loan.purpose,
    term_months: loan.term_months,
    interest_rate: loan.interest_rate,
    status: statusOf(loan),
    due_date: loan.disbursed && records.dueDate(loan),
  });

  return [
    on(calls.chamaLoanRules, () => ({
      rules: { ...loanRules, contribution_amount: settings.contribution_amount },
    })),
    on(calls.chamaLoanApply, ({ amount, purpose }, who) => {
      const { id } = records.selfOf(who);
      const most = cents(records.saved(id) * loanRules.max_multiple);
      if (positive(amount) > most) refuse(`The largest loan for you is ${money(most)}`);
      records.apply(id, amount, purpose);
      return { done: true };
    }),
    on(calls.chamaLoans, ({ status }) =>
      loans
        .filter(loan =>
          status === 'pending' ? !loan.disbursed : ['active', 'overdue'].includes(statusOf(loan)),
        )
        .map(loanOf),
    ),
    on(calls.chamaLoanApprove, ({ loan_id }, who) => {
      const loan = byId(loans, loan_id, 'loan');
      officer(records.roleOf(who));
      if (loan.disbursed) refuse('This loan is approved already');
      records.lend(loan);
      return { done: true };
    }),
    on(calls.chamaLoanRepay, ({ loan_id, amount }) => {
      records.repay(byId(loans, loan_id, 'loan'), positive(amount));
      return { done: true };
    }),
    on(calls.chamaLoanDetail, ({ loan_id }) => {
      const loan = byId(loans, loan_id, 'loan');
      return {
        ...loanOf(loan),
        disbursed_date: loan.disbursed,
        repayments: records
          .repaid(loan)
          .map(({ date, amount, method }) => ({ date, amount, payment_method: method })),
        guarantors: loan.guarantors.map(id => ({
          name: nameOf(id),
          phone: records.member(id).phone,
          guarantee_amount: cents(loan.amount / loan.guarantors.length),
        })),
      };
    }),
    on(calls.chamaLoansOverdue, () =>
      loans.filter(records.lateBy).map(loan => ({
        ...loanOf(loan),
        days_overdue: records.lateBy(loan),
      })),
    ),
  ];
}

/** The welfare fund. */
export function welfare(records: Records) {
  const { claims, lines, total, nameOf } = records;
  const claimOf = ({ member_id, ...claim }: Claim) => ({ ...claim, member: nameOf(member_id) });
  const isPending = ({ status }: Claim) => status === 'pending';

  return [
    on(calls.chamaWelfare, () => ({
      fund_balance: records.fund(),
      total_disbursed: total(lines('welfare')),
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
      const mark = `${officer(records.roleOf(who))}_approved` as 'chair_approved';
      if (!isPending(claim)) refuse('This claim is settled already');
      if (claim[mark]) refuse('You have approved this claim already');
      const { chair_approved, treasurer_approved } = { ...claim, [mark]: true };
      if (chair_approved && treasurer_approved) records.settle(claim);
      claim[mark] = true;
      return { done: true };
    }),
    on(
      calls.chamaWelfareSubmit,
      ({ category, amount, reason }, who) => {
        if (positive(amount) > records.fund()) refuse('The welfare fund cannot pay this claim');
        records.claimFor(records.selfOf(who).id, category, amount, reason);
        return { done: true };
      },
      'category',
      'reason',
    ),
  ];
}

/** What the group has bought. */
export function investing(records: Records) {
  const { investments, lines } = records;

  return [
    on(calls.chamaInvestments, () => ({
      total_invested: totalOf(investments, one => one.purchase_amount),
      total_value: totalOf(investments, one => one.current_value ?? one.purchase_amount),
      monthly_income: totalOf(investments, one => one.monthly_income),
      investments,
    })),
    on(
      calls.chamaRecordInvestment,
      ({ notes = '', ...entry }) => {
        positive(entry.purchase_amount);
        const investment = {
          ...entry,
          notes,
          id: nextId(investments),
          purchase_date: day(),
          current_value: entry.purchase_amount,
        };
        records.invest(investment);
        investments.push(investment);
        return { done: true };
      },
      'name',
    ),
    on(calls.chamaInvestmentDetail, ({ investment_id }) => ({
      ...byId(investments, investment_id, 'investment'),
      income_history: lines('income')
        .filter(({ about }) => about === investment_id)
        .map(({ date, amount }) => ({ month: records.labelOf(date), amount }))
        .reverse(),
    })),
  ];
}

/** Members, meetings and what the group has agreed on. */
export function group(records: Records) {
  const { members, meetings, settings } = records;
  const attendee = ({ id, name, role }: Member) => ({ id, name, role });

  return [
    on(calls.chamaSetupStatus, () => ({ configured: Boolean(settings.name) })),
    on(
      calls.chamaMemberAdd,
      ({ name, phone }) => {
        if (members.some(one => one.name === name)) refuse(`${name} is a member already`);
        members.push({ id: nextId(members), name, phone, role: 'member', joined: day() });
        return { done: true };
      },
      'name',
    ),
    on(calls.chamaMeetings, (_, who) => ({
      upcoming: meetings.filter(({ present, date }) => !present && date >= day()),
      past: meetings
        .filter(({ present }) => present)
        .map(({ present, ...meeting }) => ({ ...meeting, attendance_count: present?.length }))
        .sort((a, b) => b.date.localeCompare(a.date)),
      is_secretary: records.roleOf(who) === 'secretary',
    })),
    on(
      calls.chamaMeetingSchedule,
      ({ title, date, venue }) => {
        if (date < day()) refuse('This day has passed');
        const id = nextId(meetings);
        meetings.push({ id, title, date, venue, present: undefined, minutes: '', decisions: '' });
        return { done: true };
      },
      'date',
    ),
    on(
      calls.chamaRecordMeeting,
      ({ date, attendee_ids, minutes, decisions }) => {
        if (date > day()) refuse('This day is still to come');
        const present = attendee_ids.map(id => records.member(id).id);
        const planned = meetings.find(one => one.date === date && !one.present);
        const held = { date, present, minutes, decisions };
        if (planned) Object.assign(planned, held);
        else meetings.push({ id: nextId(meetings), title: '', venue: '', ...held });
        return { done: true };
      },
      'date',
    ),
    on(calls.chamaMeetingDetail, ({ meeting_id }) => {
      const { present = [], ...meeting } = byId(meetings, meeting_id, 'meeting');
      const there = members.filter(({ joined }) => joined <= meeting.date);
      return {
        ...meeting,
        attendees: members.filter(({ id }) => present.includes(id)).map(attendee),
        absentees: there.filter(({ id }) => !present.includes(id)).map(attendee),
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
      if (entry.due_day !== undefined && (entry.due_day < 1 || entry.due_day > 31))
        refuse('The due day is a day of the month, from 1 to 31');
      Object.assign(settings, entry);
      const cycle = records.cycles.at(-1);
      if (cycle) records.setTerms(cycle);
      return { done: true };
    }),
  ];
}

/** The group's reports, and the year's dividends. */
export function reports(records: Records) {
  const { members, loans, lines, total } = records;

  const result = (from: string, to = day()) => {
    const of = (kind: Parameters<typeof lines>[0]) => total(lines(kind, from, to));
    const income = {
      contributions: of('contribution'),
      interest_earned: totalOf(lines('repayment', from, to), ({ interest }) => interest),
      investment_income: of('income'),
      other_income: of('penalty'),
    };
    const costs = { welfare: of('welfare'), expenses: of('expense'), bank_charges: of('bank') };
    const add = (figures: object) => totalOf(Object.values(figures), Number);
    return { ...income, ...costs, total_income: add(income), total_expenses: add(costs) };
  };
  const savings = (from: string, to = day()) =>
    members.map(({ id, name }) => ({ id, name, total: records.saved(id, from, to) }));

  /**
   * What a year has earned is shared out by what each member saved in it. Welfare is paid out of those
   * savings, so it takes nothing off.
   */
  const yearOf = (year: number) => {
    const figures = result(`${year}-01-01`, `${year}-12-31`);
    const { contributions, total_income, expenses, bank_charges } = figures;
    const costs = cents(expenses + bank_charges);
    const net_surplus = cents(total_income - contributions - costs);
    let before = 0;
    const upTo = (part: number) => cents((net_surplus * part) / contributions);
    const dividends = savings(`${year}-01-01`, `${year}-12-31`).map(({ id, name, total }) => {
      const start = before;
      before += total;
      return {
        id,
        name,
        share_pct: percent(total, contributions),
        // From sum to sum, so that the parts make up the whole to the cent.
        dividend: cents(upTo(before) - upTo(start)),
      };
    });
    const isPaid = lines('dividend').some(({ about }) => about === year);
    return {
      ...figures,
      expenses: costs,
      net_surplus,
      dividends: net_surplus > 0 && contributions ? dividends : [],
      can_distribute: String(year) < day().slice(0, 4) && net_surplus > 0 && !isPaid,
    };
  };

  return [
    on(calls.chamaPnl, ({ period }) => {
      const from = records.since(period);
      return {
        ...result(from),
        monthly: records.monthsIn(from).map(({ month, span }) => {
          const { total_income, total_expenses } = result(...span);
          return { month, net: cents(total_income - total_expenses) };
        }),
      };
    }),
    on(calls.chamaSavingsReport, ({ period }) => {
      const from = records.since(period);
      const total_saved = total(lines('contribution', from));
      return {
        total_saved,
        average_per_member: members.length ? cents(total_saved / members.length) : 0,
        members: savings(from).map(member => {
          const paid = lines('contribution', from).filter(line => line.member_id === member.id);
          return {
            ...member,
            months_paid: new Set(paid.map(({ date }) => date.slice(0, 7))).size,
            last_payment: paid.at(-1)?.date,
          };
        }),
      };
    }),
    on(calls.chamaLoanReport, ({ period }) => {
      const from = records.since(period);
      return {
        total_lent: total(lines('loan', from)),
        outstanding: totalOf(loans, records.owedOn),
        interest_earned: result(from).interest_earned,
        monthly: records.monthsIn(from).map(({ month, span }) => ({
          month,
          lent: total(lines('loan', ...span)),
          repaid: total(lines('repayment', ...span)),
        })),
        loans: loans
          .filter(({ disbursed = '' }) => disbursed >= from)
          .map(loan => ({
            id: loan.id,
            member: records.nameOf(loan.member_id),
            amount: loan.amount,
            date: loan.disbursed,
            status: records.statusOf(loan),
          })),
      };
    }),
    on(calls.chamaAnnualReport, ({ year }) => yearOf(year)),
    on(calls.chamaDistributeDividends, ({ year }) => {
      const { can_distribute, dividends, net_surplus } = yearOf(year);
      if (!can_distribute) refuse(`The dividends of ${year} cannot be distributed now`);
      if (net_surplus > records.balance())
        refuse(`Only ${money(records.balance())} is in the group's balance`);
      for (const { id, dividend } of dividends)
        if (dividend)
          records.spend({ kind: 'dividend', member_id: id, about: year, amount: dividend });
      return { done: true };
    }),
  ];
}
