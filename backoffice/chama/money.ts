/*
 * Answers the savings group's calls about money: how it stands, what members have paid or owe,
 * whose turn the pot is, and which receipts are reconciled. The ledger is the common source, with
 * money in as positive amounts and money out as negative ones. The months a member has paid or
 * left open come from monthsOf, whose last entry is the current month, and that splits members
 * into unpaid and behind. Recording a contribution or a payout adds to the ledger, so balances,
 * arrears and alerts follow without being updated themselves.
 */
import { join, money, plural, sum } from '../../src/kit/format';
import * as calls from '../../src/verticals/chama/calls';
import { byId, day, on, percent, refuse, startOf, totalOf } from '../practice';
import { labelOf, type Records, since } from './records';

/**
 * Hands the amount back so that it can stand inside the entry being built. A refusal then comes
 * before anything is written.
 */
export const positive = (amount: number) =>
  amount > 0 ? amount : refuse('The amount must be more than 0');

const loansOutOf = ({ loans, owedOn }: Records) => totalOf(loans, owedOn);
/** Who has not paid all of this month. */
const unpaidOf = ({ members, monthsOf }: Records) =>
  members.filter(member => monthsOf(member).at(-1)?.open);
/** Who has not paid all of the months before. */
const behindOf = ({ members, monthsOf }: Records) =>
  members
    .map(member => {
      // Drops the current month, so nobody is in arrears for a month that is still running.
      const late = monthsOf(member)
        .slice(0, -1)
        .filter(({ open }) => open);
      // Part payments count with what is left: 500 open in one month and 1000 in another make 1500
      // and 2 months behind.
      const amount = totalOf(late, ({ open }) => open);
      return { name: member.name, amount, months_behind: late.length };
    })
    .filter(({ amount }) => amount);

/** How the group stands, and what has to be done now. */
export function overview(records: Records) {
  const { settings, members, meetings, loans, claims, nameOf } = records;
  // An empty list gives an empty text, and that is how an alert with nobody in it is dropped
  // further down. askedBy works the same way.
  const namesOf = (list: readonly { name: string }[]) => list.map(({ name }) => name).join(', ');
  const askedBy = (list: readonly { member_id: number }[]) =>
    list.map(({ member_id }) => nameOf(member_id)).join(', ');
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
      collected_this_month: records.total('Contribution', startOf('month')),
      contribution_amount: settings.contribution_amount,
      unpaid_count: unpaidOf(records).length,
      loans_out: loansOutOf(records),
    })),
    on(calls.chamaAlerts, () => {
      // A loan without a date of disbursement is still an application.
      const asked = loans.filter(({ disbursed_date }) => !disbursed_date);
      const claimed = claims.filter(({ status }) => status === 'pending');
      // Takes the first match, so the meetings have to be in order of date. A meeting without a
      // list of who was present has not been held yet.
      const next = meetings.find(({ present, date }) => !present && date >= day());
      const last = meetings.filter(({ present }) => present).at(-1);
      // With 12 members and 9 present, 3 are missing. If no meeting was held yet, the fallback
      // makes it 0 and the alert disappears.
      const missing = members.length - (last?.present?.length ?? members.length);
      // Overdue loans get an alert each and come first. The others are one alert per subject, kept
      // only if there is some detail to tell.
      return [
        ...loans.filter(records.lateBy).map(loan => ({
          ...alert('overdue_loan', 'loan-detail', `${nameOf(loan.member_id)}: loan overdue`),
          detail: `${money(records.owedOn(loan))} · due ${records.dueDate(loan)}`,
          severity: 'high',
          params: { loanId: loan.id },
        })),
        ...[
          alert('arrears', 'arrears', 'Members in arrears', namesOf(behindOf(records))),
          alert('pending_approval', 'loan-approve', 'Loan applications to approve', askedBy(asked)),
          alert('pending_approval', 'welfare-claims', 'Welfare claims', askedBy(claimed)),
          alert('unpaid_members', 'this-cycle', 'Not paid this month', namesOf(unpaidOf(records))),
          alert(
            'upcoming_meeting',
            'meeting-schedule',
            'Next meeting',
            join(next?.date, next?.venue),
          ),
          {
            ...alert('attendance', 'meeting-attendance', 'Missed the last meeting'),
            detail: missing ? plural(missing, 'member') : '',
            params: { meetingId: last?.id },
          },
        ].filter(({ detail }) => detail),
      ];
    }),
  ];
}

/** What the members bring, and what they still owe. */
export function dues(records: Records) {
  const { members, cycles, lines, nameOf, saved, monthsOf } = records;

  // Only members who had joined by that month are expected to pay. Comparing the year and month as
  // text counts somebody who joined on the 20th for the whole month. With 12 members, 2 of whom
  // joined later, and 1000 each, the target is 10000.
  const targetOf = ({ start, amount }: (typeof cycles)[number]) =>
    amount * members.filter(one => one.join_date.slice(0, 7) <= start.slice(0, 7)).length;

  return [
    on(calls.chamaMembers, () =>
      members.map(member => ({ ...member, total_contributed: saved(member.id) })),
    ),
    on(calls.chamaMemberStatement, (_, who) => {
      // The member comes from who is asking, not from the input, so the statement is of the
      // caller's own contributions.
      const { id, name } = records.selfOf(who);
      return {
        member_name: name,
        total: saved(id),
        contributions: lines('Contribution')
          .filter(({ member_id }) => member_id === id)
          .map(({ date, method, amount }) => ({ cycle: labelOf(date), date, method, amount }))
          .reverse(),
      };
    }),
    on(calls.chamaContributions, () => ({
      contributions: lines('Contribution', startOf('month'))
        .map(({ member_id, date, method, amount }) => ({
          member: nameOf(member_id),
          date,
          payment_method: method,
          amount,
        }))
        .reverse(),
      unpaid: unpaidOf(records),
      target: sum(cycles.slice(-1), targetOf),
    })),
    on(calls.chamaContributionRecord, ({ member_id, amount, payment_method }) => {
      // Looks the member up first, and the entry takes its id from the member found.
      const { id } = records.member(member_id);
      const paid = { member_id: id, amount: positive(amount), method: payment_method };
      records.write({ type: 'Contribution', ...paid });
      return {};
    }),
    on(calls.chamaReminder, () => (unpaidOf(records).length ? {} : refuse('Everybody has paid'))),
    on(calls.chamaArrears, () => behindOf(records)),
    on(calls.chamaCollectionRate, ({ period }) => {
      // The months are compared by their start, so a period takes in the months that begin on or
      // after its first day.
      const asked = cycles
        .filter(({ start }) => start >= since(period))
        .map(cycle => {
          // Early, late or in time: what was paid for this month.
          const collected = totalOf(
            members,
            one => monthsOf(one).find(({ start }) => start === cycle.start)?.paid,
          );
          const target = targetOf(cycle);
          const rate = percent(collected, target);
          return { label: labelOf(cycle.start), collected, target, rate };
        });
      // The rate over all months is total against total, not the average of the monthly rates: 50
      // of 100 and 100 of 300 make 37.5 percent, though the months alone are at 50 and about 33.
      return {
        current_rate: percent(
          sum(asked, ({ collected }) => collected),
          sum(asked, ({ target }) => target),
        ),
        cycles: asked,
      };
    }),
  ];
}

/** Whose turn it is, and where the money is. */
export function pot(records: Records) {
  const { members, ledger, lines, total, nameOf, balance } = records;
  // The first payout to a member settles the turn. Both the schedule and the check before a new
  // payout depend on it.
  const turnOf = (id: number) => lines('Rotation payout').find(one => one.member_id === id);
  // Filters the ledger anew each time but returns its own entries, not copies, so marking one as
  // reconciled marks it in the ledger.
  const receipts = () => ledger.filter(({ method, amount }) => method === 'mpesa' && amount > 0);

  return [
    on(calls.chamaRotationSchedule, () =>
      members.map(({ id, name }, i) => {
        // The order of the members is the order of the turns. Payouts are stored as negative
        // amounts, so the sign is turned for display.
        const paid = turnOf(id);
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
      const { id, name } = records.member(member_id);
      // Has to come before the spending, or a member could be paid out twice in the rotation.
      if (turnOf(id)) refuse(`${name} has had this turn already`);
      records.spend({ type: 'Rotation payout', member_id: id, amount: positive(amount) });
      return {};
    }),
    on(calls.chamaBalance, () => ({
      balance: balance(),
      total_contributions: total('Contribution'),
      loans_out: loansOutOf(records),
      payouts: total('Rotation payout'),
    })),
    on(calls.chamaTransactions, ({ direction, period }) => {
      // The comparison with 0 is made first and its result held against the direction: in keeps
      // amounts above 0, out keeps the rest.
      const found = ledger.filter(
        ({ amount, date }) => amount > 0 === (direction === 'in') && date >= since(period),
      );
      // Money out adds up to a negative total, so -3000 is shown as 3000; the direction already
      // tells which way it went.
      return {
        total: Math.abs(totalOf(found)),
        transactions: found
          .map(({ type, date, member_id, method, amount }) => ({
            type,
            date,
            member: nameOf(member_id),
            method,
            amount: Math.abs(amount),
          }))
          .reverse(),
      };
    }),
    on(calls.chamaReconcile, () => ({
      unreconciled: receipts()
        .filter(({ reconciled }) => !reconciled)
        .map(({ id, member_id, date, amount }) => ({
          id,
          member: nameOf(member_id),
          date,
          ref: `TL${(id * 7919 + 46656).toString(36).toUpperCase()}Q${id % 10}X`,
          amount,
        })),
      reconciled_count: receipts().filter(({ reconciled }) => reconciled).length,
    })),
    on(calls.chamaReconcileConfirm, ({ ids }) => {
      // Looks only among M-Pesa receipts, so the id of a cash entry or a payout doesn't match and
      // can't be marked.
      for (const id of ids) byId(receipts(), id, 'receipt').reconciled = true;
      return {};
    }),
  ];
}
