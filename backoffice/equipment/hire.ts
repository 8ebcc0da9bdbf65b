import { roleIn } from '../../src/core/staff';
import * as calls from '../../src/verticals/equipment/hire/calls';
import { byId, day, nextId, on, refuse, startOf, totalOf } from '../practice';
import { daysLate, isOut, type Records } from './records';

/** The way of a booking: promised, sent out, counted back in. */
export function hire(records: Records) {
  const { staff, items, hires, holds, assignments } = records;
  const { itemOf, toDeposit, free, checkFree, pay, takeBack } = records;
  const { itemAnswer, bookingAnswer, byDay } = records;

  const out = () => hires.filter(isOut);
  const isReady = (one: (typeof hires)[number]) => !one.dispatched && !toDeposit(one);

  const crew = staff.filter(person => !person.owner);
  const assignmentAnswer = ({ id, hire_id, staff_id }: (typeof assignments)[number]) => {
    const person = byId(staff, staff_id, 'person');
    return {
      id,
      booking_id: hire_id,
      staff_id,
      staff_name: person.name,
      role: roleIn(person, 'equipment'),
    };
  };
  const workOf = (staff_id: number) =>
    assignments
      .filter(one => one.staff_id === staff_id)
      .map(one => ({ ...assignmentAnswer(one), hire: byId(hires, one.hire_id) }));

  return [
    on(calls.equipmentItems, ({ start_date, end_date, customer_name }) =>
      items.map(item => itemAnswer(item, start_date, end_date, customer_name)),
    ),
    on(
      calls.equipmentBook,
      entry => {
        const { item_id = 0, kit_id, quantity, out_date, return_date, customer_name } = entry;
        if (!kit_id) checkFree(item_id, quantity, out_date, return_date, customer_name);
        const booked = kit_id ? records.bookKit(entry) : [records.book(entry)];
        if (entry.deposit)
          for (const hire of booked)
            pay(hire, hire.deposit, {
              isDeposit: true,
              method: entry.payment_method,
              reference: entry.reference,
            });
        const answers = booked.map(bookingAnswer);
        const all = (field: 'total_amount' | 'deposit_required' | 'deposit_amount') =>
          totalOf(answers, answer => answer[field]);
        return {
          ...(answers[0] as calls.Booking),
          ...(kit_id && { item: byId(records.kits, kit_id).name, quantity }),
          total_amount: all('total_amount'),
          deposit_required: all('deposit_required'),
          deposit_amount: all('deposit_amount'),
        };
      },
      'customer_name',
    ),
    on(
      calls.equipmentHold,
      entry => {
        const { item_id, quantity, start_date, end_date } = entry;
        checkFree(item_id, quantity, start_date, end_date);
        holds.push({ ...entry, placed_at: Date.now() });
        return { held: quantity };
      },
      'customer_name',
      'item_id',
    ),

    on(calls.equipmentOut, () => byDay(out())),
    on(calls.equipmentDue, () => byDay(out().filter(one => one.return_date === day()))),
    on(calls.equipmentOverdue, () => byDay(out().filter(daysLate))),
    on(calls.equipmentReady, () => byDay(hires.filter(isReady))),
    on(calls.equipmentDispatch, ({ booking_id }) => {
      const booking = byId(hires, booking_id, 'booking');
      if (booking.dispatched) refuse('This booking is out already');
      if (toDeposit(booking)) refuse('Its deposit is not taken yet');
      const until = [booking.return_date, day()].sort()[1];
      const left = free(booking.item_id, day(), until, booking.customer_name, booking);
      if (left < booking.quantity) refuse(`Only ${left} ${itemOf(booking).name} are in the yard`);
      booking.dispatched = day();
      return { id: booking.id };
    }),
    on(calls.equipmentReturn, entry => {
      const booking = byId(hires, entry.booking_id, 'booking');
      if (!isOut(booking)) refuse('This booking is not out: somebody has counted it in');
      const { quantity_returned: count = booking.quantity, damage_notes, cleaning_needed } = entry;
      if (count > booking.quantity) refuse(`Only ${booking.quantity} went out`);
      takeBack(booking, { count, notes: damage_notes, cleaning: cleaning_needed });
      return { ...bookingAnswer(booking), quantity_returned: count };
    }),

    on(calls.equipmentCrewList, () => crew.map(({ id, name }) => ({ id, name }))),
    on(calls.equipmentAssignments, () => assignments.map(assignmentAnswer)),
    on(calls.equipmentAssign, ({ booking_id, staff_id }) => {
      byId(hires, booking_id, 'booking');
      const { name } = byId(crew, staff_id, 'person');
      if (assignments.some(one => one.hire_id === booking_id && one.staff_id === staff_id))
        refuse(`${name} is on it already`);
      const id = nextId(assignments);
      assignments.push({ id, hire_id: booking_id, staff_id });
      return { id };
    }),
    on(calls.equipmentUnassign, ({ assignment_id }) => {
      const one = byId(assignments, assignment_id, 'assignment');
      assignments.splice(assignments.indexOf(one), 1);
      return { id: assignment_id };
    }),
    on(calls.equipmentMyPay, (_, who) => {
      const work = workOf(who.id);
      return {
        this_month: work.filter(
          ({ hire }) => hire.out_date >= startOf('month') && hire.out_date <= day(),
        ).length,
        count: work.length,
        assignments: work
          .map(({ id, role, hire }) => ({ ...bookingAnswer(hire), id, role }))
          .reverse(),
      };
    }),
    on(calls.equipmentMyLoads, (_, who) =>
      workOf(who.id).flatMap(({ role, hire }) => {
        const load = { ...bookingAnswer(hire), role, address: hire.notes };
        if (isOut(hire) && hire.return_date <= day()) return [{ ...load, type: 'collection' }];
        const goesOut = isReady(hire) ? hire.out_date <= day() : hire.dispatched === day();
        return goesOut ? [{ ...load, type: 'dispatch' }] : [];
      }),
    ),
  ];
}
