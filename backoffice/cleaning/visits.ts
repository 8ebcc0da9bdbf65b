/*
 * Answers the calls of the crews, who check in and out and report issues, and of the office, which
 * follows and assigns visits. Both halves work on the same list of visits, so a check-in shows at
 * once in the office lists. A visit's status is not stored but follows from its date and its
 * check-in and check-out, and `attendance` turns a list of visits into the figures that both sides
 * and the dashboard show.
 */
import { addDays, formatDay, formatMoment, spanFrom, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/cleaning/visits/calls';
import { byId, day, nextId, now, on, percent, refuse, startOf, sum } from '../practice';
import { firstOf, newest, type Records, statusOf, type Visit } from './records';

const isDone = (one: Visit) => statusOf(one) === 'done';
/**
 * A visit that was checked in but not out is neither done nor missed, however old it is.
 */
const isMissed = (one: Visit) => statusOf(one) === 'missed';
/**
 * Compares as text, which works because the hours are written with two digits: '07:30' comes
 * before '11:00'.
 */
const byTime = (a: Visit, b: Visit) => a.time.localeCompare(b.time);

/** How many of the visits that were due took place. */
export function attendance({ visitRow }: Records, list: readonly Visit[]) {
  // Leaves out what is still to come or under way, so today's open visits don't lower the rate.
  const due = list.filter(one => isDone(one) || isMissed(one));
  const completed = due.filter(isDone).length;
  // Missed visits have no duration, and neither has one that ran for 12 hours or more, so they
  // don't distort the average. With none left, dividing by 1 gives 0 instead of NaN.
  const timed = due.map(visitRow).filter(one => one.duration);
  return {
    scheduled: due.length,
    completed,
    missed: due.length - completed,
    rate: percent(completed, due.length),
    avg_duration: Math.round(sum(timed, one => one.duration) / (timed.length || 1)),
  };
}

/**
 * Cuts each date down to the first of its month and compares that with the first day of the
 * period.
 */
const inMonth = (list: readonly Visit[], period: calls.Month) =>
  newest(list.filter(one => spanFrom(one.date, 'month') === firstOf(period)));

export const visitAnswers = (records: Records) => [...crewWork(records), ...planning(records)];

/** What a crew does. */
function crewWork(records: Records) {
  const { visits, issues, visitRow, visitsOf } = records;
  return [
    on(calls.cleaningMySites, (_, who) => ({
      sites: visitsOf(who)
        .filter(one => one.date === today() || (one.checkin && !one.checkout))
        .sort(byTime)
        .map(visitRow),
    })),
    on(calls.cleaningVisit, ({ visit_id }) => {
      const visit = byId(visits, visit_id, 'visit');
      return {
        visit: {
          ...visitRow(visit),
          scheduled_date: `${visit.date} ${visit.time}`,
          checkin_time: visit.checkin && formatMoment(visit.checkin),
          checkout_time: visit.checkout && formatMoment(visit.checkout),
          notes: visit.notes,
        },
      };
    }),
    on(calls.cleaningCheckIn, ({ visit_id, notes }) => {
      const visit = byId(visits, visit_id, 'visit');
      // A second check-in would overwrite the time of the first. A visit of an earlier day may
      // still be checked in, and is then no longer missed.
      if (visit.checkin) refuse('This visit was checked in already');
      if (visit.date > today()) refuse(`This visit is on ${visit.date}`);
      // Written into the visit that was found, which must be the stored object itself for the
      // lists to show the change.
      Object.assign(visit, { checkin: now(), notes, reason: undefined });
      return {};
    }),
    on(calls.cleaningCheckOut, ({ visit_id, notes }) => {
      const visit = byId(visits, visit_id, 'visit');
      // The duration runs from check-in to check-out, so a visit needs the first before it can get
      // the second.
      if (!visit.checkin) refuse('Check in first');
      if (visit.checkout) refuse('This visit was checked out already');
      // Notes given here replace those from the check-in.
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
      // `total` counts the whole month, also visits still to come, so it can be higher than
      // `scheduled`, which counts those that were due.
      const mine = inMonth(visitsOf(who), period);
      return { ...attendance(records, mine), total: mine.length, visits: mine.map(visitRow) };
    }),
  ];
}

/** What the office sees of them, and plans. */
function planning(records: Records) {
  const { visits, crews, visitRow } = records;
  return [
    on(calls.cleaningToday, () => ({
      visits: visits
        .filter(one => one.date === today())
        .sort(byTime)
        .map(visitRow),
    })),
    on(calls.cleaningLog, ({ status, ...period }) => ({
      visits: inMonth(visits, period)
        .filter(one => !status || statusOf(one) === status)
        .map(visitRow),
    })),
    on(calls.cleaningAttendance, () => {
      // Visits without a crew count here but under no crew, so the crews' figures need not add up
      // to these.
      const all = attendance(records, visits);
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
          ...attendance(
            records,
            visits.filter(one => one.crew_id === id),
          ),
        })),
      };
    }),
    on(calls.cleaningSchedule, ({ week_offset }) => {
      // The place of a name in `calls.DAYS` is the number of days added, so that list must begin
      // with the day on which the week starts.
      const monday = startOf('week', week_offset);
      return {
        week_label: `Week of ${formatDay(monday, { day: 'numeric', month: 'short' })}`,
        schedule: Object.fromEntries(
          calls.DAYS.map((name, i) => [
            name,
            visits
              .filter(one => one.date === addDays(monday, i))
              .sort(byTime)
              .map(visitRow),
          ]),
        ),
      };
    }),
    on(calls.cleaningUnassigned, () => ({
      visits: visits
        .filter(one => !one.crew_id && one.date >= day())
        .sort((a, b) => a.date.localeCompare(b.date))
        .map(visitRow),
    })),
    on(calls.cleaningAssign, ({ visit_id, crew_id }) => {
      const visit = byId(visits, visit_id, 'visit');
      // A visit that has a crew keeps it: assigning fills a gap and doesn't move visits between
      // crews.
      if (visit.crew_id) refuse(`${byId(crews, visit.crew_id).name} has this visit already`);
      // The crew is looked up before anything is written, so if the lookup throws, the visit stays
      // unassigned.
      visit.crew_id = byId(crews, crew_id, 'crew').id;
      return {};
    }),
    on(calls.cleaningMissed, () => ({
      visits: newest(visits.filter(isMissed)).map(visitRow),
    })),
    on(calls.cleaningCrews, () => ({ crews })),
    on(
      calls.cleaningCrewSave,
      entry => {
        // The leader is the first member. A person with this name sees from now on just the visits
        // of the crews they lead.
        crews.push({ ...entry, id: nextId(crews), member_count: entry.leader_name ? 1 : 0 });
        return {};
      },
      'name',
    ),
  ];
}
