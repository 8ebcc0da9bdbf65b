/*
 * Answers the training screens: classes with their waiting lists, and personal training packages
 * with what trainers earn from them. Packages and classes are built once, when training is called,
 * and then changed in place by bookings and recorded sessions. Sums and waiting places are not
 * stored but derived from the lists at each call. The members named in the packages must be
 * enrolled before that first call.
 */
import * as calls from '../../src/verticals/gym/training/calls';
import {
  at,
  byId,
  byName,
  cents,
  during,
  now,
  on,
  refuse,
  startOf,
  sum,
  totalOf,
} from '../practice';
import type { Records } from './records';

/** What a trainer keeps of each session. */
const TRAINER_SHARE = 0.6;

/** What so many sessions cost. */
const PRICES: Record<number, number> = { 5: 8000, 10: 15000 };

/** The PT packages, and how many days ago their sessions were. */
const PACKAGES = [
  { member: 'Ann Wairimu', trainer_id: 3, sessions: 10, given: [31, 28, 24, 21, 17, 14, 10, 3] },
  { member: 'Daniel Muli', trainer_id: 1, sessions: 10, given: [25, 22, 18, 11, 4, 1] },
  { member: 'Joy Chebet', trainer_id: 1, sessions: 5, given: [11, 9, 7, 5, 2] },
  { member: 'Rehema Juma', trainer_id: 3, sessions: 10, given: [19, 12, 5] },
  { member: 'Victor Langat', trainer_id: 4, sessions: 5, given: [16, 13, 9, 2] },
];

export function training({ staff, members, memberOf, numberOf }: Records) {
  // The given sessions become moments in time, and the length of that list is the only count of
  // sessions used.
  const packages = PACKAGES.map(({ member, given, ...terms }, i) => ({
    id: i + 1,
    member_id: byName(members, member).id,
    ...terms,
    given: given.map(ago => at(ago, '10:00')),
  }));
  // One session of ten is worth 15,000 / 10 = 1,500, one of five 1,600. A package size without a
  // price is worth 0.
  const worth = ({ sessions }: (typeof packages)[number]) => (PRICES[sessions] ?? 0) / sessions;
  // Eight sessions of a ten-session package earn 8 x 1,500 x 0.6 = 7,200. Pass a shorter list to
  // count only some of them.
  const earned = (one: (typeof packages)[number], given = one.given) =>
    cents(given.length * worth(one) * TRAINER_SHARE);

  const nameOf = (id: number) => byId(staff, id, 'trainer').name;
  let bookings = 0;
  // Ids run on across all classes, so a booking id alone is enough to cancel.
  const book = (member_id: number) => ({ id: ++bookings, member_id });
  // The order in "who" is the order of booking. Spinning has five names for four places, so member
  // 3 starts on the waiting list.
  const classes = [
    { id: 1, name: 'Spinning', time: '06:30', trainer: 3, capacity: 4, who: [1, 10, 12, 16, 3] },
    { id: 2, name: 'Yoga', time: '09:00', trainer: 1, capacity: 10, who: [6, 14] },
    { id: 3, name: 'Boxing', time: '18:00', trainer: 4, capacity: 12, who: [7, 11, 21, 23] },
  ].map(({ who, ...one }) => ({ ...one, bookings: who.map(book) }));

  return [
    on(calls.gymClasses, () => ({
      classes: classes.map(one => ({
        ...one,
        trainer: nameOf(one.trainer),
        booked: Math.min(one.bookings.length, one.capacity),
        // Whoever comes after the last place waits for one.
        bookings: one.bookings.map(({ id, member_id }, i) => ({
          id,
          member_name: memberOf(member_id).name,
          status: i < one.capacity ? 'booked' : 'waitlisted',
        })),
      })),
    })),
    on(calls.gymClassBook, ({ class_id, member_id }) => {
      const one = byId(classes, class_id, 'class');
      const { name } = memberOf(member_id);
      if (one.bookings.some(booking => booking.member_id === member_id))
        refuse(`${name} is on the list of ${one.name} already`);
      // A full class takes bookings too: the position in the list decides who has a place and who
      // waits.
      one.bookings.push(book(member_id));
      return {};
    }),
    on(calls.gymClassCancel, ({ booking_id }) => {
      const one = classes.find(({ bookings }) => bookings.some(({ id }) => id === booking_id));
      if (!one) refuse('This booking was cancelled already');
      // Taking one out moves everybody behind it up, so the first in the waiting list gets a freed
      // place without further work.
      one.bookings = one.bookings.filter(({ id }) => id !== booking_id);
      return {};
    }),
    on(calls.gymClassAttendance, () => ({
      classes: [
        { name: 'Spinning', trainer: nameOf(3), capacity: 16, attended: 14, no_show: 2 },
        { name: 'Yoga', trainer: nameOf(1), capacity: 40, attended: 9, no_show: 1 },
        { name: 'Boxing', trainer: nameOf(4), capacity: 48, attended: 21, no_show: 0 },
      ],
    })),

    on(calls.gymTrainerMyClients, (_, who) => {
      const mine = packages.filter(({ trainer_id }) => trainer_id === who.id);
      // Here the id is the member's. The packages below replace it with their own after the
      // spread, as gymPtRecord looks packages up by that id.
      const clientOf = ({ member_id: id, sessions, given }: (typeof packages)[number]) => ({
        id,
        member_name: memberOf(id).name,
        member_number: numberOf(id),
        sessions_total: sessions,
        sessions_used: given.length,
      });
      return {
        packages: mine.map(one => ({
          ...clientOf(one),
          id: one.id,
          package_name: `${one.sessions} sessions`,
          total_commission: earned(one),
        })),
        clients: mine.map(one => ({
          ...clientOf(one),
          sessions_remaining: one.sessions - one.given.length,
          earnings: earned(one),
        })),
        total_earned: totalOf(mine, one => earned(one)),
      };
    }),
    on(calls.gymPtRecord, ({ package_id }) => {
      const one = byId(packages, package_id, 'package');
      // Checked before the push, so a package never holds more sessions than were sold and the
      // remaining count stays at 0 or above.
      if (one.given.length >= one.sessions) refuse('All sessions of this package were given');
      one.given.push(now());
      return {};
    }),
    on(calls.gymTrainerCommission, () => ({
      trainers: staff.flatMap(({ id, name }) => {
        const mine = packages.filter(({ trainer_id }) => trainer_id === id);
        // Staff without packages do not appear in the list at all.
        if (!mine.length) return [];
        // As the packages start out, trainer 1 has 6 sessions at 1,500 and 5 at 1,600: revenue
        // 17,000, commission 10,200, and one active package, since the other is used up. Only
        // sessions since the start of the month count as unsettled.
        return {
          id,
          name,
          sessions: sum(mine, ({ given }) => given.length),
          active_packages: mine.filter(one => one.given.length < one.sessions).length,
          revenue: totalOf(mine, one => one.given.length * worth(one)),
          commission: totalOf(mine, one => earned(one)),
          unsettled: totalOf(mine, one =>
            earned(
              one,
              during(one.given, at => at, startOf('month')),
            ),
          ),
          commission_rate: TRAINER_SHARE,
        };
      }),
    })),
  ];
}
