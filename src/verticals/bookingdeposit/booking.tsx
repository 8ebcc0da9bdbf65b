/*
 * Shows a single booking by its id and leads on to taking money for it. The screen loads the
 * booking, puts its reference and status in the header, and leaves the body to Details. Both
 * buttons pass the same bookingId on, so the payment screens know what they are for. An answer
 * without a booking is not a load failure: it gets a note of its own.
 */
import {
  Button,
  ButtonRow,
  formatNumber,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { type Booking, bdBooking } from './calls';
import { PAID, statusPill } from './looks';

/** One booking: who, when, and what is paid. */
export function BookingScreen({ bookingId, go }: ScreenProps & { bookingId: number }) {
  const load = useLoad(bdBooking, { booking_id: bookingId });
  // Undefined while loading, after a failure and when the answer holds no booking; the header then
  // falls back to a plain title without a pill.
  const { booking } = load.data ?? {};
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
              </ButtonRow>
            </>
          ) : (
            <Note>This booking is not there any more.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Pure display: it gets a booking that is already loaded and works out no money itself, as balance
 * and deposit come with the booking.
 */
function Details({ booking }: { booking: Booking }) {
  // Payments and items fall back to empty lists, so an answer without them does not break the maps
  // below.
  const { time_start, time_end, payments = [], lines = [], notes } = booking;
  const { deposit_paid, balance_due } = booking;
  // The keys are the labels on screen and their order is the order of the lines. Empty values are
  // dropped further down by flatMap, so a booking without a location has no such line, and one
  // without a start time shows no time at all.
  const event = {
    Date: booking.event_date,
    Service: booking.service_name,
    Time: time_start && `${time_start} - ${time_end || ''}`,
    Location: booking.location,
  };
  // A deposit above 0 gets the paid tone and otherwise stays dim. The balance works the other way
  // round: anything above 0 warns, and 0 counts as paid.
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
            tone: deposit_paid > 0 ? PAID : 'dim',
          },
          {
            label: 'Balance Due',
            value: money(balance_due),
            tone: balance_due > 0 ? 'warn' : PAID,
          },
        ]}
      />
      <Lines
        label="Payments"
        lines={payments.map(({ id, type, method, mpesa_ref, amount }) => ({
          key: id,
          label: `${type} - ${method}${mpesa_ref ? ` (${mpesa_ref})` : ''}`,
          value: money(amount),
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
