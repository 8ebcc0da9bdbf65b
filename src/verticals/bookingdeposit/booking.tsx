import {
  Button,
  ButtonRow,
  cents,
  EntryForm,
  FormCard,
  type FormProps,
  formatNumber,
  join,
  Lines,
  Loaded,
  may,
  money,
  Note,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
  useOpenHere,
} from '../../kit';
import { type Booking, bdBooking, bdCancel, bdChange, METHODS } from './calls';
import { statusPill } from './looks';

/** One booking: who, when, and what is paid. */
export function BookingScreen({ bookingId, go, me }: ScreenProps & { bookingId: number }) {
  const load = useLoad(bdBooking, { booking_id: bookingId });
  const { booking } = load.data ?? {};
  const [opened, open] = useOpenHere();
  const form = { onClose: () => open(undefined) };
  const isLive = booking?.status !== 'cancelled';
  return (
    <Page
      title={booking?.ref ?? 'Booking'}
      action={booking ? <Pill {...statusPill(booking.status)} /> : undefined}
    >
      <Loaded load={load}>
        {() =>
          booking ? (
            <>
              <Details booking={booking} />
              <ButtonRow>
                <Button
                  label="Record Deposit"
                  onPress={() => go('record-deposit', { bookingId })}
                />
                <Button
                  secondary
                  label="Record Payment"
                  onPress={() => go('record-payment', { bookingId })}
                />
                {isLive && !opened && may('day', me) ? (
                  <Button secondary label="Change booking" onPress={() => open('change')} />
                ) : null}
                {isLive && !opened && may('business', me) ? (
                  <Button secondary danger label="Cancel booking" onPress={() => open('cancel')} />
                ) : null}
              </ButtonRow>
              {isLive && opened ? (
                <FormCard>
                  {opened === 'change' ? (
                    <ChangeForm booking={booking} {...form} />
                  ) : (
                    <CancelForm booking={booking} {...form} />
                  )}
                </FormCard>
              ) : null}
            </>
          ) : (
            <Note>This booking is not there any more.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

function Details({ booking }: { booking: Booking }) {
  const { event_end_date, time_start, time_end = '', payments = [], lines = [] } = booking;
  const { event_date, service_name, location, notes, deposit_paid, balance_due } = booking;
  const event = {
    Date: event_end_date ? `${event_date} - ${event_end_date}` : event_date,
    Service: service_name,
    Time: time_start && `${time_start} - ${time_end}`,
    Location: location,
  };
  return (
    <>
      <Rows
        label="Customer"
        rows={[{ title: booking.customer_name, lines: [booking.customer_phone] }]}
      />
      <Lines
        label="Event"
        lines={Object.entries(event).flatMap(([label, value]) => (value ? { label, value } : []))}
      />
      <StatGrid
        label="Financials"
        stats={[
          { label: 'Total', value: money(booking.total_amount) },
          { label: 'Deposit Expected', value: money(booking.deposit_amount) },
          {
            label: 'Deposit Paid',
            value: money(deposit_paid),
            tone: deposit_paid > 0 ? 'good' : 'dim',
          },
          {
            label: 'Balance Due',
            value: money(balance_due),
            tone: balance_due > 0 ? 'warn' : 'good',
          },
        ]}
      />
      <Lines
        label="Payments"
        lines={payments.map(({ id, type, method, mpesa_ref, amount }) => ({
          key: id,
          label: `${type} - ${method}${mpesa_ref ? ` (${mpesa_ref})` : ''}`,
          value: money(amount),
          tone: type === 'refund' ? 'bad' : undefined,
        }))}
      />
      <Lines
        label="Items"
        lines={lines.map(({ id, item_name, quantity, line_total }) => ({
          key: id,
          label: `${item_name} x${formatNumber(quantity)}`,
          value: money(line_total),
        }))}
      />
      {notes ? <Rows label="Notes" rows={[{ title: notes }]} /> : null}
    </>
  );
}

/** Another day, another place, a few chairs more: the booking and its money stay. */
function ChangeForm({ booking, ...form }: FormProps & { booking: Booking }) {
  return (
    <EntryForm
      {...form}
      title="Change booking"
      record={booking}
      fields={{
        event_date: { label: 'Event date *', kind: 'day', need: 'Event date is required' },
        event_end_date: { label: 'End date (optional)', kind: 'day' },
        time_start: { label: 'Start time', kind: 'time', hint: 'HH:MM' },
        time_end: { label: 'End time', kind: 'time', hint: 'HH:MM' },
        location: { label: 'Location (optional)' },
        total_amount: {
          label: 'Total amount (KSh) *',
          kind: 'amount',
          need: 'Amount must be greater than 0',
        },
        notes: { label: 'Notes (optional)', kind: 'note' },
      }}
      call={bdChange}
      entry={typed => ({ booking_id: booking.id, ...typed })}
      button="Save changes"
      refused="Failed"
      done={() => ['Booking changed']}
    />
  );
}

function CancelForm({ booking, ...form }: FormProps & { booking: Booking }) {
  const paid = cents(
    sum(booking.payments, ({ type, amount }) => (type === 'refund' ? -amount : amount)),
  );
  return (
    <EntryForm
      {...form}
      id={booking.id}
      title="Cancel booking"
      fields={{
        charge: {
          label: 'Cancellation charge (KSh)',
          kind: 'amount',
          ifEmpty: 0,
          hint: '0',
          note: `${money(paid)} was paid. The charge is what you keep of it.`,
        },
        method: {
          label: 'Given back by',
          options: METHODS,
          start: booking.payments.at(-1)?.method ?? 'cash',
        },
      }}
      call={bdCancel}
      entry={({ charge, method }) =>
        charge > paid
          ? `Only ${money(paid)} was paid`
          : { booking_id: booking.id, cancellation_charge: charge, paid, method }
      }
      question={({ cancellation_charge: charge }) => [
        `Call off ${booking.ref}?`,
        join(`${money(charge)} is kept`, `${money(paid - charge)} goes back to the customer`),
        'Call it off',
      ]}
      button="Call it off"
      refused="Failed"
      done={() => ['Booking cancelled']}
    />
  );
}
