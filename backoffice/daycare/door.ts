/*
 * Answers who is in the house: arrivals, pickups, absences, room lists and attendance rates. The
 * state sits in one visit record per child and day: check-in sets its in, checkout its out, and an
 * absence puts a reason on the same record. statusOf and roomsNow are asked afresh on each call,
 * so the lists follow those changes at once. Checkout depends on the attendance_id that the list
 * of today's children gives out after check-in.
 */
import { may } from '../../src/api/rights';
import { formatDay, formatTime } from '../../src/kit/format';
import { daycareAttendanceToday, daycareChildrenToday } from '../../src/verticals/daycare/calls';
import {
  daycareAbsence,
  daycareAttendanceRates,
  daycareCheckin,
  daycareCheckout,
  daycareMyRoom,
  daycareOnsite,
  daycareOverrides,
} from '../../src/verticals/daycare/door/calls';
import { byId, day, isSame, nextId, now, on, refuse, sum } from '../practice';
import { filled, type Records, roomsNow } from './records';

/** On how many of the days that were written down these children came, since then and before now. */
export const cameSince = (records: Records, ids: readonly number[], from: string, to = day()) => {
  // Dates are compared as strings, so they must be in a form that sorts by time, as day() is
  // expected to give. Both ends count: with from equal to to, one day is left.
  const visits = records.visits.filter(
    ({ child_id, date }) => ids.includes(child_id) && date >= from && date <= to,
  );
  // The rate is a share of the visit records, not of calendar days: 9 arrivals among 12 records
  // give Math.round(900 / 12) = 75. Without records Math.max turns the divisor into 1, and the
  // rate is 0 instead of NaN.
  const present_days = visits.filter(visit => visit.in).length;
  return {
    present_days,
    total_days: visits.length,
    rate: Math.round((100 * present_days) / Math.max(1, visits.length)),
  };
};

/** A child as most lists give it. */
export const named = ({ id, name }: Records['children'][number]) => ({ id, name });

export function door(records: Records) {
  // These are the lists the other parts work on, too. Change them in place, as push, unshift and
  // Object.assign do below; a copy would not reach the rest.
  const { staff, children, visits, overrides } = records;
  const { childOf, called, visitOf, statusOf, note } = records;

  return [
    on(daycareAttendanceToday, ({ room: only }) => ({
      children: children
        .filter(({ room }) => !only || (room || 'Unassigned') === only)
        .map(child => {
          // A child can have no visit today, or one with only an absence on it. In both cases
          // check_in_time and attendance_id stay undefined, so there is no id to check out with
          // before the child has arrived.
          const visit = visitOf(child.id);
          const { id, name, room, authorised_persons } = child;
          return {
            id,
            name,
            room: room || 'Unassigned',
            authorised_persons,
            status: statusOf(child),
            check_in_time: visit?.in,
            attendance_id: visit?.in ? visit.id : undefined,
          };
        }),
      rooms: roomsNow(records).map(({ name, present, enrolled }) => ({
        name,
        on_site: present.length,
        total: enrolled,
      })),
    })),
    on(daycareChildrenToday, () => ({
      children: children.map(child => ({
        ...named(child),
        class_name: child.room,
        status: statusOf(child),
        consent_photo: child.consents.photo,
        consent_medication: child.consents.medication,
      })),
      on_site: children.filter(child => statusOf(child) === 'on_site').map(named),
    })),

    on(daycareCheckin, ({ child_id, dropped_off_by }, who) => {
      const child = childOf(child_id);
      const brought_by = filled(dropped_off_by, 'Who dropped off');
      const visit = visitOf(child.id);
      const child_name = child.name;
      // A child who went home has both in and out, so out must be tested first; the other way
      // round, the next line would report the child as still on site.
      if (visit?.out) refuse(`${child_name} went home at ${visit.out}`);
      // A repeated check-in answers with the first arrival time, changes nothing and is not logged
      // again.
      if (visit?.in) return { child_name, check_in_time: visit.in, already_on_site: true };
      // The explicit undefined matters: Object.assign copies it over a reason noted earlier. A
      // child reported absent in the morning and brought later keeps the same record, now with in
      // set and no absence.
      const arrival = { in: formatTime(now()), brought_by, absence: undefined };
      if (visit) Object.assign(visit, arrival);
      else visits.push({ id: nextId(visits), child_id: child.id, date: day(), ...arrival });
      note('Check-in', who.name, child.id);
      return { child_name, check_in_time: arrival.in };
    }),
    on(daycareCheckout, (entry, who) => {
      // The child is taken from the visit and not from the entry, so the two cannot disagree.
      const visit = byId(visits, entry.attendance_id, 'check-in');
      const child = childOf(visit.child_id);
      const collector = filled(entry.collected_by, 'Who is collecting');
      const child_name = child.name;
      // Stands before the pickup checks, so a repeated checkout gives the first time again and
      // adds no second override.
      if (visit.out) return { child_name, check_out_time: visit.out, already_collected: true };
      const isListed = child.authorised_persons.some(({ name }) => isSame(name, collector));
      const time = formatTime(now());
      if (!isListed) {
        // Someone not on the child's list needs a reason and a caller with the right for it. Both
        // are settled before overrides or the visit change, so after a refusal the child still
        // counts as on site.
        const reason = filled(entry.override_reason, 'The reason');
        if (!may('day', who)) refuse('An owner or supervisor has to approve it');
        const { name: approved_by } =
          staff.find(({ id }) => id === entry.approved_by_staff_id) ?? who;
        const { child_id, date } = visit;
        // Goes to the front, so daycareOverrides lists the newest first without sorting.
        overrides.unshift({ child_id, collector, date, time, reason, approved_by });
      }
      Object.assign(visit, { out: time, fetched_by: collector });
      note(isListed ? 'Check-out' : 'Pickup override', who.name, child.id);
      return { child_name, check_out_time: time, override_logged: !isListed };
    }),
    on(daycareOverrides, () => ({
      overrides: overrides.map(({ child_id, collector, date, ...override }) => ({
        ...override,
        child_name: called(childOf(child_id)),
        collector_name: collector,
        date: formatDay(date),
      })),
    })),
  ];
}

/** Who is in the house, and how regularly each child comes. */
export function presence(records: Records) {
  const { rooms, children, visits, duties, childOf, called, visitOf, statusOf, note } = records;
  return [
    on(daycareOnsite, () => {
      // Worked out once, so the total and the rooms below come from the same count. ratio is only
      // text to show, such as 9:2; whether a room is in breach follows from shortfall alone, which
      // roomsNow supplies.
      const all = roomsNow(records);
      return {
        timestamp: formatTime(now()),
        total_on_site: sum(all, room => room.present.length),
        rooms: all.map(({ name, limit, enrolled, present, staff, shortfall }) => ({
          name,
          room: name,
          enrolled,
          children_count: present.length,
          staff_count: staff.length,
          ratio: `${present.length}:${staff.length}`,
          ratio_limit: limit,
          ratio_ok: !shortfall,
          breach: shortfall > 0,
          shortfall,
          staff,
          children: present.map(child => ({
            id: child.id,
            name: child.name,
            check_in_time: child.visit?.in ?? '',
            dropped_off_by: child.visit?.brought_by ?? '',
            parent_phone: child.parent_phone,
          })),
        })),
      };
    }),

    on(daycareAbsence, ({ child_id, reason }, who) => {
      const child = childOf(child_id);
      // Once in is set the absence is refused, also after the child has gone home. Before that, a
      // second reason on the same day replaces the first on the same record.
      if (visitOf(child.id)?.in) refuse(`${child.name} has arrived`);
      const absence = filled(reason, 'The reason');
      const visit = visitOf(child.id);
      if (visit) visit.absence = absence;
      else visits.push({ id: nextId(visits), child_id: child.id, date: day(), absence });
      note('Absence', who.name, child.id);
      return {};
    }),
    on(daycareAttendanceRates, () => {
      // Splits the last four weeks into two spans that share no day: day(28) to day(15), then
      // day(14) to today. A rate of 60 before and 75 after gives 'up', and equal rounded rates
      // give 'steady'. A span without records counts as 0, so a child who began to come last week
      // shows 'up'.
      const half = day(14);
      const idsOf = (room: string) => children.filter(one => one.room === room).map(({ id }) => id);
      return {
        per_child: children.map(child => {
          const { id } = child;
          const [before, after] = [
            cameSince(records, [id], day(28), day(15)).rate,
            cameSince(records, [id], half).rate,
          ];
          // attendance_pct spans both halves, while unexplained has no date limit and counts each
          // 'No word' on record for the child.
          return {
            name: called(child),
            attendance_pct: cameSince(records, [id], day(28)).rate,
            trend: after > before ? 'up' : after < before ? 'down' : 'steady',
            unexplained: visits.filter(one => one.child_id === id && one.absence === 'No word')
              .length,
          };
        }),
        per_class: rooms.map(({ name }) => ({
          room_name: name,
          avg_pct: cameSince(records, idsOf(name), day(28)).rate,
        })),
        per_term: records.terms.slice(0, 1).map(({ name, start }) => ({
          term_name: name,
          avg_daily_pct: cameSince(
            records,
            children.map(({ id }) => id),
            start,
          ).rate,
        })),
      };
    }),
    on(daycareMyRoom, (_, who) => {
      // Without a duty name is undefined. Children without a room carry an empty string, which is
      // not equal to undefined, so the caller gets no room and an empty list.
      const name = duties.find(duty => duty.staff_id === who.id)?.room;
      return {
        room: name ? { name } : undefined,
        children: children
          .filter(child => child.room === name)
          .map(child => {
            // Two statuses are reworded for the carer; another one, such as 'collected', is not in
            // the table and passes through the ?? unchanged.
            const status = statusOf(child);
            return {
              name: called(child),
              allergies: allergiesOf(child),
              status: { on_site: 'here', not_arrived: 'expected' }[status as string] ?? status,
              daily_report_sent: hasReport(records, child.id),
            };
          }),
      };
    }),
  ];
}

/**
 * Turns the one text field into a list: 'nuts, , milk ' becomes ['nuts', 'milk']. Splitting an
 * empty text gives one blank part, which the filter drops, so no allergies means an empty list.
 */
const allergiesOf = ({ allergies }: Records['children'][number]) =>
  allergies
    .split(',')
    .map(one => one.trim())
    .filter(Boolean);

/**
 * Only today's entries count, so the answer falls back to false when the day changes.
 */
export const hasReport = ({ reports }: Records, id: number) =>
  reports.some(({ child_id, date }) => child_id === id && date === day());
