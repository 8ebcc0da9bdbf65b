import { may } from '../../src/api/rights';
import { addDays, spanFrom, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/cleaning/visits/calls';
import { byId, day, type Hire, nextId, now, on, percent, refuse, startOf, sum } from '../practice';
import {
  clocked,
  dated,
  firstOf,
  minutesOf,
  newest,
  type Records,
  statusOf,
  type Visit,
} from './records';

const isDone = (one: Visit) => statusOf(one) === 'done';
const isMissed = (one: Visit) => statusOf(one) === 'missed';
const byTime = (a: Visit, b: Visit) => a.time.localeCompare(b.time);

function minutes(list: readonly Visit[]) {
  const timed = list.filter(minutesOf);
  return timed.length ? Math.round(sum(timed, minutesOf) / timed.length) : 0;
}

/** How many of the visits that were due took place. */
export function attendance(list: readonly Visit[]) {
  const due = list.filter(one => isDone(one) || isMissed(one));
  const completed = due.filter(isDone).length;
  return {
    scheduled: due.length,
    completed,
    missed: due.length - completed,
    rate: percent(completed, due.length),
    avg_duration: minutes(due),
  };
}

const inMonth = (list: readonly Visit[], period: calls.Month) =>
  newest(list.filter(one => spanFrom(one.day, 'month') === firstOf(period)));
const ofToday = (list: readonly Visit[]) => list.filter(one => one.day === today()).sort(byTime);

export const visitAnswers = (records: Records, hire: Hire) => [
  ...crewWork(records),
  ...planning(records, hire),
];

/** What a crew does. */
function crewWork(records: Records) {
  const { visits, issues, clientOf, visitRow, visitsOf } = records;
  return [
    on(calls.cleaningMySites, (_, who) => ({
      sites: ofToday(visitsOf(who)).map(one => ({
        ...visitRow(one),
        address: clientOf(one).address,
        scheduled_time: one.time,
      })),
    })),
    on(calls.cleaningVisit, ({ visit_id }) => {
      const visit = byId(visits, visit_id, 'visit');
      const { client_name, service_name, duration } = visitRow(visit);
      return {
        visit: {
          client_name,
          service_name,
          scheduled_date: `${dated(visit.day)}, ${visit.time}`,
          checkin_time: clocked(visit.checkin, visit.day),
          checkout_time: clocked(visit.checkout, visit.day),
          duration,
          notes: visit.notes,
        },
      };
    }),
    on(calls.cleaningCheckIn, ({ visit_id, notes }) => {
      const visit = byId(visits, visit_id, 'visit');
      if (visit.checkin) refuse('This visit was checked in already');
      if (visit.day > today()) refuse(`This visit is on ${dated(visit.day)}`);
      Object.assign(visit, { checkin: now(), notes, reason: undefined });
      return {};
    }),
    on(calls.cleaningCheckOut, ({ visit_id, notes }) => {
      const visit = byId(visits, visit_id, 'visit');
      if (!visit.checkin) refuse('Check in first');
      if (visit.checkout) refuse('This visit was checked out already');
      Object.assign(visit, { checkout: now(), notes });
      return {};
    }),
    on(
      calls.cleaningIssue,
      issue => {
        issues.push(issue);
        return {};
      },
      'description',
    ),
    on(calls.cleaningMyVisits, (period, who) => {
      const mine = inMonth(visitsOf(who), period);
      return {
        total: mine.length,
        completed: mine.filter(isDone).length,
        missed: mine.filter(isMissed).length,
        avg_duration: minutes(mine),
        visits: mine.map(visitRow),
      };
    }),
  ];
}

/** What the office sees of them, and plans. */
function planning(records: Records, hire: Hire) {
  const { visits, crews, staff, visitRow } = records;
  return [
    on(calls.cleaningToday, () => ({
      visits: ofToday(visits).map(one => ({ ...visitRow(one), scheduled_time: one.time })),
    })),
    on(calls.cleaningLog, ({ status, ...period }) => ({
      visits: inMonth(visits, period)
        .filter(one => !status || statusOf(one) === status)
        .map(visitRow),
    })),
    on(calls.cleaningAttendance, () => {
      const all = attendance(visits);
      return {
        stats: {
          total_scheduled: all.scheduled,
          total_completed: all.completed,
          total_missed: all.missed,
          overall_rate: all.rate,
        },
        crews: crews.map(({ id, name }) => ({
          crew_id: id,
          crew_name: name,
          ...attendance(visits.filter(one => one.crew_id === id)),
        })),
      };
    }),
    on(calls.cleaningSchedule, ({ week_offset }) => {
      const monday = startOf('week', week_offset);
      return {
        schedule: Object.fromEntries(
          calls.DAYS.map((name, i) => [
            name,
            visits
              .filter(one => one.day === addDays(monday, i))
              .sort(byTime)
              .map(one => ({ ...visitRow(one), time: one.time })),
          ]),
        ),
      };
    }),
    on(calls.cleaningUnassigned, () => ({
      visits: visits
        .filter(one => !one.crew_id && one.day >= day())
        .sort((a, b) => a.day.localeCompare(b.day))
        .map(visitRow),
    })),
    on(calls.cleaningAssign, ({ visit_id, crew_id }) => {
      const visit = byId(visits, visit_id, 'visit');
      if (visit.crew_id) refuse(`${byId(crews, visit.crew_id).name} has this visit already`);
      visit.crew_id = byId(crews, crew_id, 'crew').id;
      return {};
    }),
    on(calls.cleaningMissed, () => ({
      visits: newest(visits.filter(isMissed)).map(one => ({
        ...visitRow(one),
        reason: one.reason,
      })),
    })),
    on(calls.cleaningCrews, () => ({ crews })),
    on(
      calls.cleaningCrewSave,
      (entry, who) => {
        crews.push({ ...entry, id: nextId(crews), member_count: entry.leader_name ? 1 : 0 });
        // A leader whom the owner brings signs in with this number, and sees the crew's visits.
        const known = staff.some(({ name }) => name === entry.leader_name);
        const isNew = !known && entry.role === 'crew_leader' && entry.leader_name;
        if (may('owner', who) && isNew && entry.leader_phone)
          hire({
            name: entry.leader_name,
            phone: entry.leader_phone,
            roles: { cleaning: entry.role },
            sign_in: 'phone',
          });
        return {};
      },
      'name',
    ),
  ];
}
