/*
 * Shows what customers hold and which of it is late. The first screen judges lateness itself, from
 * the due day and today; the second takes each booking that equipmentOverdue returns as late,
 * whatever its dates say. There lateBy only fills in for a missing count of days.
 */
import { daysBetween, dial, Pill, RecordList, today, useLoad } from '../../../kit';
import { badPill, bookingSearch, outRow } from '../looks';
import { type Booking, equipmentOut, equipmentOverdue } from './calls';

const latePill = (days: number) => badPill(`${days}d overdue`);

/** Calendar days past the day on which it was due. */
const lateBy = ({ return_date }: Booking) =>
  Math.max(0, return_date ? daysBetween(return_date, today()) : 0);

/**
 * Due yesterday gives 1 and is late; due today gives 0 and isn't. A booking without a due day is
 * not late.
 */
const isLate = (booking: Booking) => lateBy(booking) > 0;

/** Everything that customers have, what is late first. */
export function ItemsOutScreen() {
  const out = useLoad(equipmentOut);
  // The list is copied because sort works in place and would reorder the loaded data. Bookings
  // that are equally late or not keep the order they came in.
  return (
    <RecordList
      title="Items Out"
      action={out.data ? <Pill text={String(out.data.length)} /> : null}
      load={out}
      rows={list => [...list].sort((a, b) => Number(isLate(b)) - Number(isLate(a)))}
      search={bookingSearch}
      empty="Nothing out right now"
      row={booking => ({
        ...outRow(booking, isLate(booking)),
        pill: isLate(booking) ? latePill(lateBy(booking)) : undefined,
      })}
    />
  );
}

/** What should be back, and a button that calls whoever has it. */
export function OverdueScreen() {
  // A days_overdue that is missing or 0 gives way to lateBy, raised to at least 1, so no pill here
  // reads "0d overdue".
  const overdue = useLoad(equipmentOverdue);
  return (
    <RecordList
      title="Overdue Items"
      action={overdue.data?.length ? <Pill text={String(overdue.data.length)} /> : null}
      load={overdue}
      search={bookingSearch}
      empty="Nothing overdue"
      row={booking => {
        const { phone } = booking;
        return {
          ...outRow(booking, true),
          lines: [booking.customer_name, `Qty ${booking.quantity}`],
          under: booking.return_date && `Due back ${booking.return_date}`,
          pill: latePill(booking.days_overdue || Math.max(1, lateBy(booking))),
          actions: phone ? [{ label: `Call ${phone}`, onPress: () => dial(phone) }] : [],
        };
      }}
    />
  );
}
