import { addDays, dayOf, daysBetween, formatDay, spanFrom, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/gym/members/calls';
import { on, percent, refuse, startOf } from '../practice';
import type { Records } from './records';

export function members(records: Records) {
  const { current, memberOf, planOf, visits } = records;

  const endingIn = (days: number) =>
    current()
      .filter(({ days_until_expiry: left = 0 }) => left >= 0 && left <= days)
      .sort((a, b) => (a.days_until_expiry ?? 0) - (b.days_until_expiry ?? 0));

  const lastVisit = (id: number) =>
    visits
      .filter(({ member_id }) => member_id === id)
      .map(({ at }) => dayOf(new Date(at)))
      .sort()
      .at(-1);

  return [
    on(calls.gymDue, () => ({ members: endingIn(7) })),
    on(calls.gymReminders, () => ({ members: endingIn(14) })),
    on(calls.gymMemberRenew, ({ member_id }) => records.renew(member_id)),

    on(calls.gymFreeze, ({ member_id, days, reason }, who) => {
      const member = memberOf(member_id);
      const { freeze_max_days: most } = records.rules;
      const term = records.termsOf(member).at(-1);
      if (!term || !records.isActive(member)) refuse(`${member.name} has no running membership`);
      if (!(days > 0) || days > most) refuse(`A freeze lasts 1 to ${most} days`);
      term.to = addDays(term.to, days);
      records.write('freeze', `${member.name} frozen for ${days} days`, reason, who.name);
      return { new_expiry_date: term.to };
    }),

    on(calls.gymAtRisk, ({ days }) => {
      const members = current()
        .filter(({ status }) => status !== 'lapsed')
        .map(member => {
          const last = lastVisit(member.id);
          const days_absent = last && daysBetween(last, today());
          return { ...member, last_attendance_date: last, days_absent: days_absent || undefined };
        })
        .filter(({ last_attendance_date: last, days_absent = 0 }) => !last || days_absent > days);
      return { count: members.length, members };
    }),
    on(calls.gymLapsed, () => ({
      members: current()
        .filter(({ status }) => status === 'lapsed')
        .map(member => ({
          ...member,
          last_plan: member.plan,
          days_lapsed: -(member.days_until_expiry ?? 0),
        })),
    })),
    on(calls.gymCohorts, ({ months }) => ({
      cohorts: Array.from({ length: months }, (_, i) => startOf('month', -i)).flatMap(first => {
        const joined = records.members.filter(one => spanFrom(one.joined, 'month') === first);
        const still_active = joined.filter(records.isActive).length;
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
    on(calls.gymMessageSend, ({ member_ids }) => ({
      sent_count: member_ids.filter(id => memberOf(id).phone).length,
    })),

    on(calls.gymMemberList, () => current().map(one => ({ ...one, plan_name: one.plan }))),
    on(calls.gymListRenew, ({ member_id }) => records.renew(member_id)),
    on(calls.gymPlanList, () => records.plans),
    on(
      calls.gymMemberAdd,
      ({ name, phone, plan_id, start_date }) => {
        if (start_date && !/^\d{4}-\d{2}-\d{2}$/.test(start_date))
          refuse('Type the start date as YYYY-MM-DD');
        records.extend(records.enrol(name, phone, plan_id), planOf(plan_id), start_date);
        return {};
      },
      'name',
      'plan_id',
    ),
  ];
}
