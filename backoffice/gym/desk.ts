import { formatTime, today } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import { gymMemberSearch, gymMembers, gymPlans, gymRemind } from '../../src/verticals/gym/calls';
import * as calls from '../../src/verticals/gym/desk/calls';
import { byId, during, now, on, refuse, startOf } from '../practice';
import { mrrOf } from './money';
import { amountOf, monthsBefore, type Records } from './records';

/**
 * What some people do with an M-Pesa request on their phone, and at which look at it that is known; the
 * others pay at the second. The app looks twenty times.
 */
const PAYERS: Record<number, { answer: calls.PromptStatus; look: number }> = {
  2: { answer: 'failed', look: 2 },
  3: { answer: 'pending', look: 0 },
  4: { answer: 'confirmed', look: 21 },
};

/** How long people stay: nobody checks out. */
const STAY_MINUTES = 120;

export const desk = (records: Records) =>
  [entrance, payments, dayPasses, lockerRoom].flatMap(part => part(records));

/** Who comes in, and who may. */
function entrance(records: Records) {
  const { members, visits, memberOf, view, current } = records;

  const minutesSince = (moment: string) =>
    Math.floor((Date.now() - new Date(moment).getTime()) / 60_000);
  const inNow = () =>
    during(visits, one => one.at, today()).filter(visit => minutesSince(visit.at) < STAY_MINUTES);
  const checkIn = (member: (typeof members)[number]) => {
    const visit = inNow().find(({ member_id }) => member_id === member.id);
    if (visit) refuse(`${member.name} is in already, since ${formatTime(visit.at)}`);
    const checked_in_at = now();
    visits.push({ member_id: member.id, at: checked_in_at });
    return { member_name: member.name, checked_in_at };
  };

  return [
    on(gymMembers, () => ({ members: current() })),
    on(gymMemberSearch, ({ query }) => ({
      members: current().filter(one => matches(query, one.name, one.phone, one.member_number)),
    })),
    on(gymPlans, () => ({ plans: records.plans })),
    on(gymRemind, ({ member_id }) => {
      const { name, phone } = memberOf(member_id);
      if (!phone) refuse(`${name} has no phone number`);
      return {};
    }),

    on(calls.gymDashboard, () => {
      const month = startOf('month');
      const all = current();
      return {
        active_members: members.filter(records.isActive).length,
        mrr: mrrOf(records).total_mrr,
        today_checkins: during(visits, one => one.at, today()).length,
        capacity_now: inNow().length,
        mtd_revenue: records.revenue(month),
        last_month_revenue: records.revenue(startOf('month', -1), monthsBefore(today(), 1)),
        renewals_due_7d: all.filter(({ status }) => status === 'due').length,
        expired_not_renewed: all.filter(({ status }) => status === 'lapsed').length,
      };
    }),
    on(calls.gymCheckin, ({ member_id, override }) => {
      const member = memberOf(member_id);
      const { is_lapsed, days_until_expiry = 0, plan = '', expiry_date = '' } = view(member);
      if (!is_lapsed || override) return checkIn(member);
      const days_since_expiry = -days_until_expiry;
      refuse('expired', { member_name: member.name, days_since_expiry, plan, expiry_date });
    }),
    on(calls.gymInNow, () => {
      const inside = inNow().reverse();
      return {
        count: inside.length,
        members: inside.map(({ member_id, at }) => ({
          ...view(memberOf(member_id)),
          checked_in_at: at,
          elapsed_minutes: minutesSince(at),
        })),
      };
    }),

    on(
      calls.gymMemberSave,
      ({ name, phone, plan_id }) => {
        const { id, member_number } = records.enrol(name, phone, plan_id);
        return { id, member_number };
      },
      'name',
      'plan_id',
    ),
  ];
}

/** What members pay, by M-Pesa also from their own phone. */
function payments(records: Records) {
  const { income, memberOf, view } = records;
  const prompts: (Omit<calls.Prompt, 'status' | 'receipt'> & { at: string; polls: number })[] = [];

  const statusOf = ({ payment, polls }: (typeof prompts)[number]): calls.PromptStatus => {
    const { answer, look } = PAYERS[payment.member_id] ?? { answer: 'confirmed', look: 2 };
    return polls >= look ? answer : 'pending';
  };
  const receiptFor = (id: string) => income.find(({ checkout }) => checkout === id)?.receipt;
  /** Somebody who was asked again, or has paid in another way since, needs no second look. */
  const isOver = ({ at, payment }: (typeof prompts)[number]) =>
    prompts.some(one => one.at > at && one.payment.member_id === payment.member_id) ||
    income.some(one => one.receipt && one.at > at && one.member_id === payment.member_id);
  /** Whether somebody else has taken this money since the form was opened, or has given the next term. */
  const isTaken = ({ member_id, balance = 0, expiry_date }: calls.Payment) => {
    const now = view(memberOf(member_id));
    return now.balance !== balance || now.expiry_date !== expiry_date;
  };
  const refuseTaken = ({ member_id }: calls.Payment) =>
    refuse(`${memberOf(member_id).name} has paid or was renewed since. Look at it again.`);

  return [
    on(calls.gymPay, payment => {
      const id = payment.mpesa_checkout_id;
      const known = id && receiptFor(id);
      if (known) return known;
      const prompt = prompts.find(one => one.checkout_request_id === id);
      // What has come by M-Pesa is there, whatever happened since.
      const hasCome = prompt && statusOf(prompt) === 'confirmed';
      if (isTaken(payment) && !hasCome) refuseTaken(payment);
      return records.pay(payment, isTaken(payment));
    }),
    on(calls.gymMpesaStk, ({ member_id, amount, payment }) => {
      const { name, phone } = memberOf(member_id);
      if (!phone) refuse(`${name} has no phone number`);
      if (isTaken(payment)) refuseTaken(payment);
      if (!(amount > 0) || !Number.isInteger(amount)) refuse('M-Pesa takes whole shillings only');
      const checkout_request_id = `ws_CO_${1001 + prompts.length}`;
      prompts.unshift({
        checkout_request_id,
        member_name: name,
        payment,
        at: now(),
        polls: 0,
      });
      return { checkout_request_id };
    }),
    on(calls.gymMpesaStatus, ({ checkout_request_id: id }) => {
      const prompt = prompts.find(one => one.checkout_request_id === id);
      if (!prompt) refuse('No such M-Pesa request');
      prompt.polls += 1;
      const status = statusOf(prompt);
      const isDone = receiptFor(id) || (status !== 'confirmed' && isOver(prompt));
      return { status: isDone ? 'over' : status };
    }),
    on(calls.gymMpesaToday, () => ({
      prompts: during(prompts, one => one.at, today())
        .map(one => ({
          ...one,
          status: statusOf(one),
          receipt: receiptFor(one.checkout_request_id),
        }))
        .filter(one => one.receipt || one.status === 'confirmed' || !isOver(one)),
    })),
  ];
}

/** Who pays for one day only. */
function dayPasses(records: Records) {
  const { income } = records;
  const passes = () =>
    during(income, one => one.at, today()).filter(({ what }) => what === 'Day pass');
  const phones = new Map<number, string>();
  const passOf = (entry: (typeof income)[number]) => ({
    id: entry.id,
    name: entry.who,
    phone: phones.get(entry.id) ?? '',
    amount: amountOf(entry),
    payment_method: entry.method,
  });

  return [
    on(calls.gymDaypasses, () => ({ passes: passes().map(passOf).reverse() })),
    on(
      calls.gymDaypass,
      ({ name, phone, amount, payment_method }) => {
        if (!(amount > 0)) refuse('Enter an amount above 0');
        const entry = records.receive({
          who: name,
          what: 'Day pass',
          method: payment_method,
          parts: [[payment_method, amount]],
        });
        phones.set(entry.id, phone);
        return passOf(entry);
      },
      'name',
    ),
  ];
}

function lockerRoom({ memberOf }: Records) {
  const lockers = Array.from({ length: 12 }, (_, i) => ({
    id: i + 1,
    number: String(i + 1).padStart(2, '0'),
    member_id: { 2: 1, 5: 7, 8: 12 }[i + 1],
    broken: i === 10,
  }));

  return [
    on(calls.gymLockers, () => ({
      lockers: lockers.map(({ id, number, member_id, broken }) => ({
        id,
        number,
        status: broken ? 'out_of_service' : member_id ? 'assigned' : 'available',
        member_name: member_id ? memberOf(member_id).name : undefined,
      })),
    })),
    on(calls.gymLockerAssign, ({ locker_id, member_id }) => {
      const locker = byId(lockers, locker_id, 'locker');
      const { name } = memberOf(member_id);
      if (locker.member_id)
        refuse(`${memberOf(locker.member_id).name} has locker ${locker.number}`);
      const own = lockers.find(one => one.member_id === member_id);
      if (own) refuse(`${name} has locker ${own.number} already`);
      locker.member_id = member_id;
      return {};
    }),
    on(calls.gymLockerRelease, ({ locker_id }) => {
      byId(lockers, locker_id, 'locker').member_id = undefined;
      return {};
    }),
  ];
}
