import {
  Counter,
  daysBetween,
  dial,
  EntryForm,
  Field,
  FormButtons,
  type FormProps,
  formatDay,
  join,
  money,
  plural,
  RecordList,
  said,
  Tally,
  Tip,
  Toggle,
  today,
  useDraft,
  useLoad,
  useSave,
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

interface BookingFormProps extends FormProps {
  booking: Booking;
}

/** Sends out what has its deposit, with notes for the crew. */
export function Checkout() {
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
export function CountIn() {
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

function CountForm({ booking, onClose }: BookingFormProps) {
  const { id, item, quantity } = booking;
  const { entry, bind, edit } = useDraft({ count: quantity, notes: '', cleaning: false }, id);
  const damage_notes = entry.notes.trim();
  const save = useSave(equipmentReturn, {
    refused: 'Return failed',
    done: back => {
      const short = back.shortfall_qty ? ` — ${back.shortfall_qty} short` : '';
      said(
        `Returned: ${back.customer_name} — ${back.quantity_returned} of ${back.quantity} ${back.item}${short}${damage_notes ? ' — damage noted' : ''}`,
      );
      onClose();
    },
  });
  const entered = {
    booking_id: id,
    quantity_returned: entry.count,
    damage_notes,
    cleaning_needed: entry.cleaning,
  };
  return (
    <>
      <Tally label="How many came back">
        <Counter
          label={item}
          sub={`of ${quantity}`}
          value={entry.count}
          onChange={count => edit({ count: Math.min(count, quantity) })}
        />
      </Tally>
      {entry.count < quantity ? (
        <Tip tone="warn" title={`${quantity - entry.count} short`} />
      ) : null}
      <Field label="Damage notes" kind="note" hint="Describe any damage" {...bind('notes')} />
      <Toggle label="Cleaning needed" {...bind('cleaning')} />
      <FormButtons label="Complete return" onCancel={onClose} {...save.button(entered, id)} />
    </>
  );
}

/** Hires past their day, and the number to call. */
export function Overdue() {
  const overdue = useLoad(equipmentOverdue);
  return (
    <RecordList
      title="Overdue"
      line={list => `${list.length} overdue`}
      load={overdue}
      search={bookingSearch}
      empty={['Nothing overdue', 'All items are back on time.']}
      row={booking => {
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
          right: `${daysBetween(booking.return_date ?? today(), today())}d late`,
          rightTone: 'warn',
          actions: phone ? [{ label: phone, onPress: () => dial(phone) }] : [],
        };
      }}
    />
  );
}

/** Everything that customers have. */
export function OutRightNow() {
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
