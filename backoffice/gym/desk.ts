/*
 * Handles the gym's front desk: members and check-ins, payments, day passes and lockers. Four
 * parts each return a list of handlers, which desk joins into one. Visits and income live in the
 * shared records, while M-Pesa requests and lockers are kept inside their own part and last as
 * long as it does. A phone payment takes several calls: a request hands out an id, and the app
 * asks for the status by that id until the answer is no longer pending. Booking the money is a
 * separate call.
 */
import { addDays, formatTime, today } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import { gymMemberSearch, gymMembers, gymPlans, gymRemind } from '../../src/verticals/gym/calls';
import * as calls from '../../src/verticals/gym/desk/calls';
import { byId, during, now, on, refuse, startOf } from '../practice';
import { mrrOf } from './money';
import type { Records } from './records';

/**
 * What some people do with an M-Pesa request on their phone, and at which look at it that is known; the
 * others pay at the second. The app looks twenty times.
 */
const PAYERS: Record<number, { answer: string; look: number }> = {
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
  const { visits, memberOf, numberOf, memberRows } = records;

  const minutesSince = (moment: string) =>
    Math.floor((Date.now() - new Date(moment).getTime()) / 60_000);
  // With no checkout to go by, anyone who came less than 120 minutes ago counts as inside. Just
  // today's visits are looked at, so someone who came at 23:30 drops out at midnight.
  const inNow = () =>
    during(visits, one => one.at, today()).filter(visit => minutesSince(visit.at) < STAY_MINUTES);

  return [
    on(gymMembers, () => ({ members: memberRows() })),
    on(gymMemberSearch, ({ query }) => ({
      members: memberRows().filter(one => matches(query, one.name, one.phone, one.member_number)),
    })),
    on(gymPlans, () => ({ plans: records.plans })),
    on(gymRemind, ({ member_id }) => {
      const { name, phone } = memberOf(member_id);
      // refuse ends the call, here and below, so the lines after it can count on the check having
      // passed.
      if (!phone) refuse(`${name} has no phone number`);
      return {};
    }),

    on(calls.gymDashboard, () => {
      const all = memberRows();
      const count = (status: string) => all.filter(one => one.status === status).length;
      // Members whose status is due still count as active: of 24 members with 4 lapsed and 3 due,
      // 20 are active.
      return {
        active_members: all.length - count('lapsed'),
        mrr: mrrOf(records).total_mrr,
        today_checkins: during(visits, one => one.at, today()).length,
        capacity_now: inNow().length,
        mtd_revenue: records.revenue(startOf('month')),
        last_month_revenue: records.revenue(startOf('month', -1), addDays(startOf('month'), -1)),
        renewals_due_7d: count('due'),
        expired_not_renewed: count('lapsed'),
      };
    }),
    on(calls.gymCheckin, ({ member_id, override }) => {
      const { name: member_name, ...member } = byId(memberRows(), member_id, 'member');
      // Override passes this check but not the one for a double visit below. The sign is turned
      // for the answer: -5 days until expiry is sent as 5 days since.
      if (member.is_lapsed && !override)
        refuse('expired', {
          ...member,
          member_name,
          days_since_expiry: -member.days_until_expiry,
        });
      // Keeps one person from being counted twice, yet lets them come back once the two hours of a
      // stay are over.
      const visit = inNow().find(one => one.member_id === member_id);
      if (visit) refuse(`${member_name} is in already, since ${formatTime(visit.at)}`);
      const checked_in_at = now();
      visits.push({ member_id, at: checked_in_at });
      return { member_name, checked_in_at };
    }),
    on(calls.gymInNow, () => {
      // inNow ends in a filter, so this reverses a copy and visits keeps its order.
      const inside = inNow().reverse();
      return {
        count: inside.length,
        members: inside.map(({ member_id, at }) => ({
          ...memberOf(member_id),
          member_number: numberOf(member_id),
          checked_in_at: at,
          elapsed_minutes: minutesSince(at),
        })),
      };
    }),

    on(
      calls.gymMemberSave,
      ({ name, phone, plan_id }) => {
        // No start date is passed here, unlike in the history, which enrols people in the past.
        const { id } = records.enrol(name, phone, plan_id);
        return { id, member_number: numberOf(id) };
      },
      'name',
      'plan_id',
    ),
  ];
}

/** What members pay, by M-Pesa also from their own phone. */
function payments({ memberOf, pay }: Records) {
  // Requests are added but not removed: the next id is made from the length, 1001 first and then
  // 1002, so a removal would hand out an id twice.
  const prompts: { checkout_request_id: string; member_id: number; looks: number }[] = [];

  return [
    on(calls.gymPay, payment => pay(payment)),
    on(calls.gymMpesaStk, ({ member_id }) => {
      const { name, phone } = memberOf(member_id);
      if (!phone) refuse(`${name} has no phone number`);
      const checkout_request_id = `ws_CO_${1001 + prompts.length}`;
      prompts.push({ checkout_request_id, member_id, looks: 0 });
      return { checkout_request_id };
    }),
    on(calls.gymMpesaStatus, ({ checkout_request_id: id }) => {
      const prompt = prompts.find(one => one.checkout_request_id === id);
      if (!prompt) refuse('No such M-Pesa request');
      // The look is counted before it is compared, so by default the first answer is pending and
      // the second confirmed. With a look of 21, the app's twentieth question still gets pending.
      // A confirmed answer books nothing by itself.
      prompt.looks += 1;
      const { answer, look } = PAYERS[prompt.member_id] ?? { answer: 'confirmed', look: 2 };
      return { status: prompt.looks >= look ? answer : 'pending' };
    }),
  ];
}

/** Who pays for one day only. */
const dayPasses = ({ income, receive }: Records) => [
  on(calls.gymDaypasses, () => ({
    passes: during(income, one => one.at, today())
      .filter(({ what }) => what === 'Day pass')
      .map(({ who, phone = '', ...one }) => ({ ...one, name: who, phone }))
      .reverse(),
  })),
  on(
    calls.gymDaypass,
    ({ name, ...pass }) => ({ name, ...receive({ who: name, what: 'Day pass', ...pass }) }),
    'name',
  ),
];

function lockerRoom({ memberOf }: Records) {
  // Lockers 2, 5 and 8 start out taken, by members 1, 7 and 12, and the eleventh is broken.
  // Numbers are padded to two digits, so 3 is shown as 03.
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
      // A taken locker must be released first, even for the member who already has it.
      if (locker.member_id)
        refuse(`${memberOf(locker.member_id).name} has locker ${locker.number}`);
      locker.member_id = memberOf(member_id).id;
      return {};
    }),
    on(calls.gymLockerRelease, ({ locker_id }) => {
      // Releasing a free locker changes nothing.
      byId(lockers, locker_id, 'locker').member_id = undefined;
      return {};
    }),
  ];
}
