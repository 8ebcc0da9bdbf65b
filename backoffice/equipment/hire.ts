/*
 * Answers the calls that carry a hire from booking to return, and those that put crew on it. A
 * booking is checked for free stock, waits for its deposit, is dispatched, and is then counted
 * back in; each step refuses if the one before has not been done. The rules on stock and deposits
 * come from the shared records, which other handlers use too. Crew see their own loads and work
 * through the assignments, which join a person to a hire.
 */
import { roleIn } from '../../src/core/staff';
import * as calls from '../../src/verticals/equipment/hire/calls';
import { byId, day, nextId, on, refuse } from '../practice';
import { daysLate, isOut, type Records, toDeposit } from './records';

/** The way of a booking: promised, sent out, counted back in. */
export function hire(records: Records) {
  const { staff, items, hires, holds, assignments } = records;
  const { itemOf, outOf, free, checkFree, book, takeBack, bookingAnswer, byDay } = records;

  // Ready means still in the yard with no deposit left to take. A hire that needs no deposit is
  // ready at once.
  const isReady = (one: (typeof hires)[number]) => !one.dispatched && !toDeposit(one);

  // Picked once, when the handlers are made. Assigning looks people up here and not in staff, so
  // the owner is not found.
  const crew = staff.filter(person => !person.owner);
  const assignmentAnswer = ({ id, hire_id, staff_id }: (typeof assignments)[number]) => {
    const person = byId(staff, staff_id, 'person');
    const role = roleIn(person, 'equipment');
    return { id, booking_id: hire_id, staff_id, staff_name: person.name, role };
  };
  // Joins each assignment to its hire. The lookup is by id, so a hire that has assignments must
  // stay in the list.
  const workOf = (staff_id: number) =>
    assignments
      .filter(one => one.staff_id === staff_id)
      .map(one => ({ ...assignmentAnswer(one), hire: byId(hires, one.hire_id) }));

  return [
    on(calls.equipmentItems, ({ start_date, end_date }) =>
      items.map(({ owned, ...item }) => ({
        ...item,
        quantity_total: owned,
        quantity_available: free(item.id, start_date, end_date),
      })),
    ),
    on(
      calls.equipmentBook,
      entry => {
        const { item_id, quantity, out_date, return_date, customer_name } = entry;
        // Must run before book: the refusal has to come while nothing is written yet. The
        // customer's name goes along here, which the check for a hold below does without.
        checkFree(item_id, quantity, out_date, return_date, customer_name);
        book(entry);
        return { item: itemOf(entry).name, quantity };
      },
      'customer_name',
      'item_id',
    ),
    on(
      calls.equipmentHold,
      entry => {
        checkFree(entry.item_id, entry.quantity, entry.start_date, entry.end_date);
        // The time is kept in milliseconds beside the dates, so the age of a hold can be told to
        // the hour.
        holds.push({ ...entry, placed_at: Date.now() });
        return { success: true };
      },
      'customer_name',
      'item_id',
    ),

    on(calls.equipmentOut, () =>
      byDay(isOut).map(one => ({
        ...bookingAnswer(one),
        overdue: daysLate(one) > 0,
        is_overdue: daysLate(one) > 0,
      })),
    ),
    on(calls.equipmentDue, () =>
      byDay(one => isOut(one) && one.return_date === day()).map(bookingAnswer),
    ),
    on(calls.equipmentOverdue, () =>
      byDay(one => isOut(one) && daysLate(one)).map(one => ({
        ...bookingAnswer(one),
        phone: one.phone,
        days_overdue: daysLate(one),
      })),
    ),
    on(calls.equipmentReady, () => byDay(isReady).map(bookingAnswer)),
    on(calls.equipmentDispatch, ({ booking_id }) => {
      const booking = byId(hires, booking_id, 'booking');
      if (booking.dispatched) refuse('This booking is out already');
      if (toDeposit(booking)) refuse('Its deposit is not taken yet');
      const { name, owned } = itemOf(booking);
      // Counts what is in the yard now, not what the calendar promises: a late return can leave
      // too few even for a booking that was free when made. With 10 owned and 8 out, 2 are left,
      // and a booking of 3 must wait.
      const left = owned - outOf(booking.item_id);
      if (left < booking.quantity) refuse(`Only ${left} ${name} are in the yard`);
      // This date is the mark that the hire has left. It ends isReady, stops a second dispatch,
      // and keeps the load on the crew's list for the rest of the day.
      booking.dispatched = day();
      return { success: true };
    }),
    on(calls.equipmentReturn, entry => {
      const booking = byId(hires, entry.booking_id, 'booking');
      const { quantity, customer_name } = booking;
      // Only a missing count means that all came back; a 0 stays 0 and says that nothing did.
      const { quantity_returned = quantity, damage_notes, cleaning_needed } = entry;
      // Stops a second count of the same hire, which would write over the first.
      if (!isOut(booking)) refuse('This booking is not out: somebody has counted it in');
      if (quantity_returned > quantity) refuse(`Only ${quantity} went out`);
      takeBack(booking, {
        count: quantity_returned,
        notes: damage_notes,
        cleaning: cleaning_needed,
      });
      const item = itemOf(booking).name;
      // The shortfall is read here, after takeBack, so that it is the figure for this return.
      return { customer_name, item, quantity, quantity_returned, shortfall_qty: booking.short };
    }),

    on(calls.equipmentCrewList, () => crew),
    on(calls.equipmentAssignments, () => assignments.map(assignmentAnswer)),
    on(calls.equipmentAssign, ({ booking_id, staff_id }) => {
      const { name } = byId(crew, staff_id, 'person');
      // One person can be on many hires and one hire can have many people, but each pair stands
      // only once.
      if (assignments.some(one => one.hire_id === booking_id && one.staff_id === staff_id))
        refuse(`${name} is on it already`);
      assignments.push({ id: nextId(assignments), hire_id: booking_id, staff_id });
      return { success: true };
    }),
    on(calls.equipmentUnassign, ({ assignment_id }) => {
      // indexOf needs the very object that the list holds. If byId gave a copy, the index would be
      // -1 and splice would take out the last assignment.
      assignments.splice(assignments.indexOf(byId(assignments, assignment_id, 'assignment')), 1);
      return { success: true };
    }),
    on(calls.equipmentMyPay, (_, who) => {
      const work = workOf(who.id);
      // The first seven characters of a date are its year and month, so this counts hires that go
      // out in the present month, those still ahead included.
      return {
        this_month: work.filter(({ hire }) => hire.out_date.slice(0, 7) === day().slice(0, 7))
          .length,
        count: work.length,
        assignments: work
          .map(({ id, role, hire }) => ({ ...bookingAnswer(hire), id, role }))
          .reverse(),
      };
    }),
    on(calls.equipmentMyLoads, (_, who) =>
      workOf(who.id).flatMap(({ role, hire }) => {
        const load = { ...bookingAnswer(hire), role, address: hire.notes };
        // Tested first, so a hire that went out today and is due back today shows as a collection
        // and not as a dispatch.
        if (isOut(hire) && hire.return_date <= day()) return [{ ...load, type: 'collection' }];
        // A ready hire shows from its out date on, and stays if it is late to leave. Once
        // dispatched it shows for that day only. One that is ready for tomorrow gives an empty
        // list, which flatMap drops.
        const goesOut = isReady(hire) ? hire.out_date <= day() : hire.dispatched === day();
        return goesOut ? [{ ...load, type: 'dispatch' }] : [];
      }),
    ),
  ];
}
