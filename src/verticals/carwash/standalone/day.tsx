/*
 * Shows the working day as three lists: the washes recorded, the cars in the queue and the
 * bookings. Each screen loads its answer and lets RecordList lay it out, with tables keyed by
 * status turning a raw status into words and colour. The queue and the bookings can also be
 * changed: a button on the row sends the id of that entry through useSave. A status missing from
 * the tables is still shown, under its own raw name.
 */
import { join, money, type PillLook, RecordList, StatGrid, useLoad, useSave } from '../../../kit';
import {
  carwashStandaloneBookingStatus,
  carwashStandaloneBookings,
  carwashStandaloneQueue,
  carwashStandaloneQueueAdvance,
  carwashStandaloneToday,
} from './calls';
import { paidPill } from './looks';

/** Every wash recorded today. */
export function TodayScreen() {
  // The tiles are left out while there are no washes, and total_cars falls back to their number.
  // Collected and owed are compared with undefined rather than tested for truth, so a sum of 0
  // keeps its tile and a figure that was not sent has none.
  const day = useLoad(carwashStandaloneToday);
  return (
    <RecordList
      title="Today’s jobs"
      load={day}
      rows={({ washes }) => washes}
      empty="No washes recorded today yet."
      head={({ washes = [], total_cars = washes.length, collected, owed }) =>
        washes.length ? (
          <StatGrid
            stats={[
              { label: 'Cars today', value: total_cars },
              collected !== undefined && { label: 'Collected', value: money(collected) },
              owed !== undefined && {
                label: 'Owed',
                value: money(owed),
                tone: owed > 0 ? 'warn' : undefined,
              },
            ]}
          />
        ) : null
      }
      search={{ hint: 'Search a number plate', texts: wash => [wash.plate] }}
      section={() => `Recorded today · ${day.data?.washes?.length} cars`}
      row={wash => {
        // Worked out once because the amount takes its colour from the pill: an unpaid wash, or
        // one without a payment status, warns in both places.
        const pill = paidPill(wash.payment_status);
        return {
          key: wash.id,
          title: wash.plate,
          lines: [join(wash.vehicle_class, wash.service, wash.attendant, wash.time)],
          right: money(wash.amount),
          rightTone: pill.ink === 'warn' ? 'warn' : undefined,
          pill,
        };
      }}
    />
  );
}

/**
 * Keyed by the status of a queue entry. The badge names where the car is now, next is the label of
 * the button that moves it on, and since opens the time line, as in "Started 12 min ago". A new
 * status needs an entry here to get its own wording.
 */
const STAGES: Record<string, { ink?: string; badge: string; next: string; since: string }> = {
  waiting: { badge: 'Waiting', next: 'Start', since: 'Waiting' },
  in_progress: { badge: 'Being washed', next: 'Mark done', since: 'Started', ink: 'good' },
  ready: { badge: 'Ready to collect', next: 'Collected', since: 'Finished', ink: 'warn' },
};

/** The cars on the ground, each with the step that comes next. */
export function QueueScreen() {
  // The tiles take their counts from stats and do not count the rows; "Being washed" reads
  // stats.washing, although the status of such a row is in_progress.
  const queue = useLoad(carwashStandaloneQueue);
  // Sends just the id of the car. The label on the button is wording for the reader, and the step
  // it names is not part of the call.
  const advance = useSave(carwashStandaloneQueueAdvance, { refused: 'Failed to update' });
  return (
    <RecordList
      title="Queue"
      load={queue}
      rows={answer => answer.queue}
      empty={['No cars on the ground', 'Record a wash to start the queue.']}
      head={({ stats }) => (
        <StatGrid
          stats={[
            { label: 'Waiting', value: stats?.waiting ?? 0 },
            { label: 'Being washed', value: stats?.washing ?? 0, tone: 'good' },
            { label: 'Ready to collect', value: stats?.ready ?? 0, tone: 'warn' },
          ]}
        />
      )}
      section={() => 'Cars on the ground'}
      row={({ id, status, plate, elapsed = 0, ...car }) => {
        // An unknown status must not break the row. A status of "drying" with 5 minutes elapsed
        // shows the pill "drying", the line "Waiting 5 min ago" and a button "Done". An elapsed of
        // 0, or none at all, reads "Just now".
        const stage = STAGES[status] ?? { badge: status, next: 'Done', since: 'Waiting' };
        return {
          key: id,
          title: plate,
          lines: [
            join(car.vehicle_class, car.service, car.attendant || 'Not assigned'),
            elapsed > 0 ? `${stage.since} ${elapsed} min ago` : 'Just now',
          ],
          pill: { text: stage.badge, ink: stage.ink },
          actions: [
            {
              label: stage.next,
              secondary: false,
              busyLabel: '...',
              ...advance.button({ id }, id),
            },
          ],
        };
      }}
    />
  );
}

/**
 * The keys arrived and no_show are the same words that the buttons below send as the new status,
 * so the two places must change together. A status not listed here is shown as plain text without
 * a colour.
 */
const ARRIVALS: Record<string, PillLook> = {
  booked: { text: 'Not yet' },
  arrived: { text: 'Arrived', ink: 'good' },
  no_show: { text: 'No-show', ink: 'bad' },
};

/** Who is expected today, and who turned up. */
export function BookingsScreen() {
  const bookings = useLoad(carwashStandaloneBookings);
  // Both buttons of a row share this save and differ in the status they send. They are offered
  // while arrival_status is "booked"; after that the row has no actions, so a mark cannot be
  // changed from this screen.
  const mark = useSave(carwashStandaloneBookingStatus);
  return (
    <RecordList
      title="Bookings"
      load={bookings}
      rows={answer => answer.bookings}
      empty={['No bookings today', 'All walk-ins so far.']}
      head={({ stats }) => (
        <StatGrid
          stats={[
            { label: 'Booked today', value: stats?.booked ?? 0 },
            { label: 'Turned up', value: stats?.arrived ?? 0, tone: 'good' },
            { label: 'No-shows this week', value: stats?.no_shows_week ?? 0, tone: 'bad' },
          ]}
        />
      )}
      section={() => "Today's bookings"}
      row={({ id, arrival_status, ...booking }) => ({
        key: id,
        title: booking.time_slot,
        lines: [
          join(booking.service, booking.vehicle_class, booking.customer_name),
          booking.customer_phone,
        ],
        pill: ARRIVALS[arrival_status] ?? { text: arrival_status },
        actions:
          arrival_status === 'booked'
            ? [
                {
                  label: 'Arrived',
                  secondary: false,
                  ...mark.button({ id, status: 'arrived' }, id),
                },
                {
                  label: 'No-show',
                  secondary: false,
                  danger: true,
                  ...mark.button({ id, status: 'no_show' }, id),
                },
              ]
            : [],
      })}
    />
  );
}
