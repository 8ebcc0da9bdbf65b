/*
 * Answers the gym's member screens. The lists are filters over memberRows, which works out each
 * standing at the moment of the call, so a renewal or an enrolment shows in the next answer.
 * Nothing is stored here: changes go through renew and enrol into the shared records, and absence
 * is measured from the visits.
 */
import { dayOf, daysBetween, formatDay, spanFrom, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/gym/members/calls';
import { on, percent, startOf } from '../practice';
import type { Records } from './records';

export function members({ memberRows, renew, enrol, visits, plans }: Records) {
  // Day 0 is the last paid day and still counts, lapsed members are below 0 and drop out, and the
  // soonest to end comes first.
  const endingIn = (days: number) =>
    memberRows()
      .filter(({ days_until_expiry: left }) => left >= 0 && left <= days)
      .sort((a, b) => a.days_until_expiry - b.days_until_expiry);
  const lapsed = () => memberRows().filter(({ status }) => status === 'lapsed');

  // Days sort as text, so the last one is the newest; a member without visits gives undefined.
  const lastVisit = (id: number) =>
    visits
      .filter(({ member_id }) => member_id === id)
      .map(({ at }) => dayOf(new Date(at)))
      .sort()
      .at(-1);

  // Without a plan or a start, renew keeps the plan and adds to the running term: a monthly one
  // ending on 10 June then ends on 10 July.
  const renewed = ({ member_id }: { member_id: number }) => {
    renew(member_id);
    return {};
  };

  return [
    on(calls.gymDue, () => ({ members: endingIn(7) })),
    on(calls.gymReminders, () => ({ members: endingIn(14) })),
    on(calls.gymMemberRenew, renewed),
    on(calls.gymListRenew, renewed),

    on(calls.gymAtRisk, ({ days }) => {
      const members = memberRows()
        .filter(({ status }) => status !== 'lapsed')
        .map(member => {
          // Whoever never came has no days_absent, but is measured from the joining day below. The
          // limit is strict: with 14 days, somebody last seen 14 days ago is left out.
          const last = lastVisit(member.id);
          const days_absent = last ? daysBetween(last, today()) : undefined;
          return { ...member, last_attendance_date: last, days_absent };
        })
        .filter(one => daysBetween(one.last_attendance_date ?? one.joined, today()) > days);
      return { count: members.length, members };
    }),
    on(calls.gymLapsed, () => ({
      members: lapsed().map(member => ({
        ...member,
        last_plan: member.plan,
        days_lapsed: -member.days_until_expiry,
      })),
    })),
    on(calls.gymCohorts, ({ months }) => ({
      cohorts: Array.from({ length: months }, (_, i) => startOf('month', -i)).flatMap(first => {
        // Months run from the current one backwards, and one in which nobody joined is dropped, so
        // the percentage has no 0 to divide by.
        const joined = memberRows().filter(one => spanFrom(one.joined, 'month') === first);
        const still_active = joined.filter(({ status }) => status !== 'lapsed').length;
        return joined.length
          ? {
              month: formatDay(first, { month: 'short', year: 'numeric' }),
              joined: joined.length,
              still_active,
              retention_pct: percent(still_active, joined.length, 0),
            }
          : [];
      }),
    })),
    on(calls.gymMessageSend, ({ member_ids }) => ({ sent_count: member_ids.length })),

    on(calls.gymMemberList, () => memberRows().map(one => ({ ...one, plan_name: one.plan }))),
    on(calls.gymPlanList, () => plans),
    on(
      calls.gymMemberAdd,
      ({ name, phone, plan_id, start_date }) => {
        // enrol sets the expiry to the day before the start, so renew begins the first term
        // exactly on the start date.
        renew(enrol(name, phone, plan_id, start_date).id, plan_id, start_date);
        return {};
      },
      'name',
      'plan_id',
    ),
  ];
}
