/*
 * Answers the calls about rooms out of the shared records: one room with its month, the cleanings
 * by state and by cost, and the faults. The figures are worked out anew at each call, so a
 * cleaning marked done or a fault reported shows in the next answer. A fault is open as long as
 * its cost is undefined, and both answers that list faults go by that.
 */
import {
  bnbCleaningCost,
  bnbMaintenance,
  bnbReportIssue,
  bnbRoomDetail,
  bnbTurnoverDone,
  bnbTurnovers,
} from '../../src/verticals/bnb/rooms/calls';
import { byId, cents, day, nextId, on, refuse, startOf, sum, totalOf } from '../practice';
import { newestFirst, type Records, stamp } from './records';

/** The rooms: their cleaning, their faults and what they earn. */
export function rooms(records: Records) {
  const { rooms, bookings, turnovers, issues, roomOf, typeOf, stayOf } = records;
  const { roomStatus, rateOn, clean, nights, earned, statement } = records;

  return [
    on(bnbRoomDetail, ({ id }) => {
      const room = byId(rooms, id, 'room');
      const { gross, net } = earned(
        nights(startOf('month')).filter(({ booking }) => booking.room_id === room.id),
      );
      // The bookings are filtered before they are sorted, which gives a new array and leaves the
      // shared one in its order.
      return {
        room: {
          name: room.name,
          status: roomStatus(room),
          type: typeOf(room).name,
          floor: room.floor,
          rate: rateOn(room, day()),
          notes: room.notes,
        },
        revenue: { gross, net },
        maintenance: issues
          .filter(one => one.room_id === room.id && one.cost === undefined)
          .map(one => ({ ...one, status: 'open' })),
        bookings: bookings
          .filter(one => one.room_id === room.id)
          .sort(newestFirst)
          .slice(0, 10)
          .map(stayOf),
      };
    }),

    on(bnbTurnovers, () => {
      // The room's name goes on copies, not on the records. A cleaning done before today is in
      // none of the three lists.
      const named = turnovers.map(one => ({ ...one, room: roomOf(one).name }));
      return {
        pending: named.filter(one => one.state === 'pending'),
        in_progress: named.filter(one => one.state === 'in_progress'),
        done_today: named.filter(one => one.state === 'done' && one.date === day()),
      };
    }),
    on(bnbTurnoverDone, ({ turnover_id }) => {
      const turnover = byId(turnovers, turnover_id, 'cleaning');
      if (turnover.state === 'done') refuse('This room is marked clean already');
      clean(turnover);
      return {};
    }),
    on(bnbCleaningCost, ({ period }) => {
      const { cleaned, cleaning } = statement(period);
      return {
        total: cleaning,
        per_room: rooms.flatMap(({ id, name }) => {
          const own = cleaned.filter(one => one.room_id === id);
          // An empty array makes flatMap drop the room, which also keeps the averages below from
          // dividing by zero. Cleanings of 30, 45 and 50 minutes average 125 / 3, given as 42.
          if (!own.length) return [];
          const total_cost = totalOf(own, one => one.cost);
          return {
            room: name,
            turnovers: own.length,
            avg_cost: cents(total_cost / own.length),
            avg_duration: Math.round(sum(own, one => one.duration) / own.length),
            total_cost,
          };
        }),
      };
    }),

    on(bnbMaintenance, () => {
      const named = issues.map(one => ({ ...one, room: roomOf(one).name }));
      return {
        open: named.filter(one => one.cost === undefined),
        resolved: named.filter(one => one.cost !== undefined),
      };
    }),
    on(
      bnbReportIssue,
      (entry, who) => {
        byId(rooms, entry.room_id, 'room');
        // New faults go to the front. The undefined cost comes after the spread entry, so the
        // fault starts open whatever the entry holds.
        issues.unshift({
          id: nextId(issues),
          ...entry,
          reported_by: who.name,
          reported_date: stamp(),
          cost: undefined,
        });
        return {};
      },
      'room_id',
      'description',
    ),
  ];
}
