/*
 * Follows a hire through the yard: sent out, seen while it is out, chased when late and counted
 * back in. Each screen lists the bookings at one stage and can be searched in the same way.
 * Dispatch and count-in open a form on the chosen booking, which sends that booking's id with what
 * was typed; the other two lists change nothing. A booking must have its deposit before it appears
 * for dispatch, and be out before it can be counted in.
 */
import {
  daysBetween,
  dial,
  EntryForm,
  type FormProps,
  formatDay,
  join,
  money,
  plural,
  RecordList,
  Tip,
  today,
  useLoad,
} from '../../../kit';
import {
  type Booking,
  equipmentDispatch,
  equipmentOut,
  equipmentOverdue,
  equipmentReady,
  equipmentReturn,
} from '../hire/calls';
import { bookingSearch, unitsApart } from '../looks';

/**
 * Both forms need the whole booking and not just its id, since their messages and limits are made
 * from it.
 */
interface BookingFormProps extends FormProps {
  booking: Booking;
}

/** Sends out what has its deposit, with notes for the crew. */
export function CheckoutScreen() {
  // Takes the list as it comes and checks no deposit itself; which bookings may leave is settled
  // by `equipmentReady`.
  const ready = useLoad(equipmentReady);
  return (
    <RecordList
      title="Dispatch"
      load={ready}
      search={bookingSearch}
      empty={[
        'Nothing to dispatch today',
        'All bookings with deposits are already out, or no deposits taken yet.',
      ]}
      row={booking => ({
        key: booking.id,
        title: booking.customer_name,
        lines: [
          join(
            unitsApart(booking),
            `${formatDay(booking.out_date)} to ${formatDay(booking.return_date)}`,
            money(booking.total_amount),
          ),
          booking.customer_phone,
        ],
      })}
      openLabel="Dispatch"
      open={(booking, close) => <DispatchForm booking={booking} onClose={close} />}
    />
  );
}

/**
 * The notes are the only thing to fill in. The closing message is written from the booking that
 * was listed, not from the answer to the call.
 */
const DispatchForm = ({ booking, ...form }: BookingFormProps) => (
  <EntryForm
    {...form}
    id={booking.id}
    fields={{
      crew_notes: { label: 'Loading notes', kind: 'note', hint: 'Any notes for this dispatch' },
    }}
    call={equipmentDispatch}
    entry={typed => ({ booking_id: booking.id, ...typed })}
    button="Dispatch"
    refused="Dispatch failed"
    done={() => [
      `Dispatched: ${booking.customer_name} — ${unitsApart(booking)} — out until ${formatDay(booking.return_date)}`,
    ]}
  />
);

/** Counts a hire back in: what came, how it looks, what is missing. */
export function CountInScreen() {
  // The same call feeds the list of what is out right now, but here a row opens the form that ends
  // the hire.
  const out = useLoad(equipmentOut);
  return (
    <RecordList
      title="Count in"
      load={out}
      search={bookingSearch}
      empty={['Nothing out right now', 'No items to count back.']}
      row={booking => ({
        key: booking.id,
        title: booking.customer_name,
        lines: [`${unitsApart(booking)} · due ${formatDay(booking.return_date)}`],
        pill: booking.is_overdue ? { text: 'OVERDUE', ink: 'warn' } : undefined,
      })}
      openLabel="Count in"
      open={(booking, close) => <CountForm booking={booking} onClose={close} />}
    />
  );
}

/**
 * Starts from a full return, so a complete hire needs no typing, and 0 is allowed for one where
 * nothing came back. `most` does not keep a larger number from being typed, so `entry` checks
 * again: for 1118 of 120 it returns a text, which is shown as the refusal, and neither the
 * question nor the call follows. With 118 the tip says '2 short' while the form is still open;
 * with no count to read, it takes the full quantity and shows no tip.
 */
const CountForm = ({ booking, ...form }: BookingFormProps) => (
  <EntryForm
    {...form}
    id={booking.id}
    fields={{
      quantity_returned: {
        label: 'How many came back',
        kind: 'count',
        most: booking.quantity,
        start: booking.quantity,
        need: 'Count what came back',
        zero: true,
        note: `of ${booking.quantity}`,
        big: true,
      },
      damage_notes: { label: 'Damage notes', kind: 'note', hint: 'Describe any damage' },
      cleaning_needed: { label: 'Cleaning needed', kind: 'toggle' },
    }}
    call={equipmentReturn}
    entry={typed =>
      typed.quantity_returned > booking.quantity
        ? `Only ${booking.quantity} went out`
        : { booking_id: booking.id, ...typed }
    }
    question={({ quantity_returned }) => [
      'Complete return',
      `Count in ${quantity_returned} of ${booking.quantity} ${booking.item} from ${booking.customer_name}?`,
      'Complete return',
    ]}
    button="Complete return"
    refused="Return failed"
    done={(back, { damage_notes }) => {
      // The shortfall named at the end is the one that came back from the call, not the form's own
      // subtraction, and 0 or none adds nothing. Damage is mentioned only if notes were typed.
      const short = back.shortfall_qty ? ` — ${back.shortfall_qty} short` : '';
      return [
        `Returned: ${back.customer_name} — ${back.quantity_returned} of ${back.quantity} ${back.item}${short}${damage_notes ? ' — damage noted' : ''}`,
      ];
    }}
  >
    {({ quantity_returned: count = booking.quantity }) =>
      count < booking.quantity ? (
        <Tip tone="warn" title={`${booking.quantity - count} short`} />
      ) : null
    }
  </EntryForm>
);

/** Hires past their day, and the number to call. */
export function OverdueScreen() {
  // How late a hire is gets counted here from its return day to today, so one due two days ago
  // reads '2d late'. Without a return day that corner of the row stays empty.
  const overdue = useLoad(equipmentOverdue);
  return (
    <RecordList
      title="Overdue"
      line={list => (list.length ? `${list.length} overdue` : '')}
      load={overdue}
      search={bookingSearch}
      empty={['Nothing overdue', 'All items are back on time.']}
      row={booking => {
        // Held in a constant so that the check for a number still counts inside `onPress`, which
        // runs later; TypeScript does not carry a check on a property into a callback. A booking
        // without a number gets no button to call.
        const phone = booking.customer_phone;
        return {
          key: booking.id,
          title: booking.customer_name,
          lines: [
            join(
              unitsApart(booking),
              `was due ${formatDay(booking.return_date)}`,
              booking.total_amount && money(booking.total_amount),
            ),
          ],
          right: booking.return_date && `${daysBetween(booking.return_date, today())}d late`,
          rightTone: 'warn',
          tint: 'warn',
          actions: phone ? [{ label: phone, onPress: () => dial(phone) }] : [],
        };
      }}
    />
  );
}

/** Everything that customers have. */
export function OutRightNowScreen() {
  // Only for looking: no row opens a form. The 'OVERDUE' mark relies on the booking's own
  // `is_overdue` and is not worked out from the date shown beside it.
  const out = useLoad(equipmentOut);
  return (
    <RecordList
      title="Out right now"
      line={list => (list.length ? `${plural(list.length, 'booking')} out` : '')}
      load={out}
      search={bookingSearch}
      empty="Nothing out right now"
      row={booking => ({
        key: booking.id,
        title: booking.customer_name,
        lines: [
          join(
            unitsApart(booking),
            `due ${formatDay(booking.return_date)}`,
            money(booking.total_amount),
          ),
        ],
        pill: booking.is_overdue ? { text: 'OVERDUE', ink: 'warn' } : undefined,
      })}
    />
  );
}
