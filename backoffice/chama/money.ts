import { may } from '../../src/api/rights';
import { join, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/chama/calls';
import { byId, cents, day, on, percent, refuse, startOf, sum, totalOf } from '../practice';
import type { Line, Records } from './records';

export const positive = (amount: number) =>
  amount > 0 ? amount : refuse('The amount must be more than 0');

const WORDS: Record<Line['kind'], string> = {
  contribution: 'Contribution',
  penalty: 'Late penalty',
  repayment: 'Loan repayment',
  income: 'Investment income',
  loan: 'Loan',
  payout: 'Rotation payout',
  welfare: 'Welfare payout',
  investment: 'Investment',
  expense: 'Expense',
  bank: 'Bank charge',
  dividend: 'Dividend',
};

const loansOutOf = ({ loans, owedOn }: Records) => totalOf(loans, owedOn);
/** Who has not paid this cycle. */
const unpaidOf = ({ members, account }: Records) =>
  members.filter(member => account(member).thisMonth);
const behindOf = ({ members, account }: Records) =>
  members
    .map(member => {
      const { late, monthsLate } = account(member);
      return { id: member.id, name: member.name, amount: late, months_behind: monthsLate };
    })
    .filter(({ amount }) => amount);

/** How the group stands, and what has to be done now. */
export function overview(records: Records) {
  const { settings, members, loans, claims, lines, total, nameOf } = records;
  const names = (list: readonly { id: number; member_id?: number }[]) =>
    list.map(({ id, member_id = id }) => nameOf(member_id)).join(', ');
  const alert = (type: string, target: string, title: string, detail?: string) => ({
    type,
    target,
    title,
    detail,
  });

  return [
    on(calls.chamaDashboard, () => ({
      group_name: settings.name,
      member_count: members.length,
      balance: records.balance(),
      collected_this_month: total(lines('contribution', startOf('month'))),
      contribution_amount: settings.contribution_amount,
      unpaid_count: unpaidOf(records).length,
      loans_out: loansOutOf(records),
    })),
    on(calls.chamaAlerts, () => {
      const asked = loans.filter(({ disbursed }) => !disbursed);
      const claimed = claims.filter(({ status }) => status === 'pending');
      const [meeting] = records.meetings
        .filter(({ date, present }) => !present && date >= day())
        .map(({ date, venue }) => join(date, venue))
        .sort();
      return [
        ...loans.filter(records.lateBy).map(loan => ({
          id: `loan ${loan.id}`,
          type: 'overdue_loan',
          title: `${nameOf(loan.member_id)}: loan overdue`,
          detail: `${money(records.owedOn(loan))} · due ${records.dueDate(loan)}`,
          severity: 'high',
          target: 'loan-detail',
          params: { loanId: loan.id },
        })),
        ...[
          alert('arrears', 'arrears', 'Members in arrears', names(behindOf(records))),
          alert('pending_approval', 'loan-approve', 'Loan applications to approve', names(asked)),
          alert('pending_approval', 'welfare-claims', 'Welfare claims to approve', names(claimed)),
          alert('unpaid_members', 'this-cycle', 'Not paid this month', names(unpaidOf(records))),
          alert('upcoming_meeting', 'meeting-schedule', 'Next meeting', meeting),
        ].filter(({ detail }) => detail),
      ];
    }),
  ];
}

/** What the members bring, and what they still owe. */
export function dues(records: Records) {
  const { members, ledger, lines, total, account, nameOf, saved } = records;

  const targetOf = (start: string, amount: number) =>
    amount * members.filter(({ joined }) => joined.slice(0, 7) <= start.slice(0, 7)).length;

  return [
    on(calls.chamaMembers, () =>
      members.map(member => {
        const { allMonths, penalties } = account(member);
        return {
          id: member.id,
          name: member.name,
          role: member.role,
          phone: member.phone,
          join_date: member.joined,
          total_contributed: saved(member.id),
          owes: cents(allMonths + penalties),
        };
      }),
    ),
    on(calls.chamaMemberStatement, (_, who) => {
      const { id, name } = records.selfOf(who);
      const mine = ledger.filter(({ member_id, amount }) => member_id === id && amount);
      return {
        member_name: name,
        total: saved(id),
        contributions: mine
          .filter(({ kind }) => kind === 'contribution')
          .map(({ date, method, amount, payment }) => ({
            cycle: records.labelOf(date),
            date,
            method,
            amount,
            penalty: total(
              mine.filter(line => line.kind === 'penalty' && line.payment === payment),
            ),
          }))
          .reverse(),
      };
    }),
    on(calls.chamaContributions, (_, who) => {
      const { start, amount } = records.cycles.at(-1) ?? refuse('No cycle has begun');
      return {
        contributions: lines('contribution', start)
          .filter(({ by }) => may('day', who) || by === who.id)
          .map(line => ({
            member_id: line.member_id,
            member: nameOf(line.member_id),
            date: line.date,
            payment_method: line.method,
            amount: line.amount,
            payment: records.paymentOf(line),
          }))
          .reverse(),
        unpaid: unpaidOf(records).map(member => ({
          id: member.id,
          name: member.name,
          phone: member.phone,
          owes: account(member).thisMonth,
        })),
        target: targetOf(start, amount),
      };
    }),
    on(calls.chamaContributionRecord, ({ member_id, amount, payment_method }, who) => ({
      penalty: records.contribute(
        records.member(member_id),
        positive(amount),
        payment_method,
        day(),
        who.id,
      ),
    })),
    on(calls.chamaPaymentBack, ({ payment_id }) => {
      records.takeBack(payment_id);
      return { done: true };
    }),
    on(calls.chamaReminder, () => (unpaidOf(records).length ? {} : refuse('Everybody has paid'))),
    on(calls.chamaArrears, () => behindOf(records)),
    on(calls.chamaCollectionRate, ({ period }) => {
      const cycles = records.cycles
        .filter(({ start }) => start >= records.since(period))
        .map(cycle => ({
          label: records.labelOf(cycle.start),
          collected: records.paidFor(cycle),
          target: targetOf(cycle.start, cycle.amount),
        }));
      return {
        current_rate: percent(
          sum(cycles, ({ collected }) => collected),
          sum(cycles, ({ target }) => target),
        ),
        cycles: cycles.map(cycle => ({ ...cycle, rate: percent(cycle.collected, cycle.target) })),
      };
    }),
  ];
}

/** Whose turn it is, and where the money is. */
export function pot(records: Records) {
  const { members, ledger, receipts, paidTurns, lines, total, nameOf, balance } = records;
  const receiptLines = (id: number) => ledger.filter(({ receipt }) => receipt === id);

  return [
    on(calls.chamaRotationSchedule, () =>
      members.map(({ id, name }, i) => {
        const paid = paidTurns.get(id);
        return {
          id,
          name,
          member: name,
          position: i + 1,
          received: Boolean(paid),
          status: paid ? 'paid' : 'waiting',
          amount: paid && -paid.amount,
          date: paid?.date,
        };
      }),
    ),
    on(calls.chamaRotationRecord, ({ member_id, amount }) => {
      const member = records.member(member_id);
      if (paidTurns.has(member.id)) refuse(`${member.name} has had this turn already`);
      const next = members.find(({ id }) => !paidTurns.has(id));
      if (next !== member) refuse(`It is the turn of ${next?.name}`);
      if (amount !== balance()) refuse(`The balance is now ${money(balance())}: look again`);
      records.payTurn(member.id, positive(amount));
      return { done: true };
    }),
    on(calls.chamaBalance, () => ({
      balance: balance(),
      total_contributions: total(lines('contribution')),
      loans_out: loansOutOf(records),
      payouts: total(lines('payout')),
      welfare_fund: records.fund(),
    })),
    on(calls.chamaTransactions, ({ direction, period }) => {
      const found = ledger.filter(
        ({ amount, taken_back = amount, date }) =>
          taken_back > 0 === (direction === 'in') && date >= records.since(period),
      );
      return {
        total: total(found),
        transactions: found
          .map(line => ({
            type: WORDS[line.kind],
            date: line.date,
            member: nameOf(line.member_id),
            method: line.method,
            amount: Math.abs(line.amount),
            payment: records.paymentOf(line),
            taken_back: line.taken_back,
          }))
          .reverse(),
      };
    }),
    on(calls.chamaReconcile, () => ({
      unreconciled: receipts
        .filter(({ reconciled }) => !reconciled)
        .map(({ id, ref }) => {
          const [first] = receiptLines(id);
          return {
            id,
            ref,
            member: nameOf(first?.member_id),
            date: first?.date ?? day(),
            amount: total(receiptLines(id)),
          };
        }),
      reconciled_count: receipts.filter(({ reconciled }) => reconciled).length,
    })),
    on(calls.chamaReconcileConfirm, ({ ids }) => {
      const found = ids.map(id => byId(receipts, id, 'receipt'));
      if (!found.length) refuse('No receipt is ticked');
      if (found.some(({ reconciled }) => reconciled))
        refuse('Some of these are reconciled already');
      for (const receipt of found) receipt.reconciled = true;
      return { done: true };
    }),
  ];
}
