/*
 * Lists bookings, no-shows, arrivals, departures and deposits, turning one answer into titled rows
 * in each case. The first two go through Report, which hands the chosen period to their texts for
 * an empty list; the other three load once without a period and use RecordList directly. Totals of
 * money at the head depend on the viewer's rights. Under "Pending" stands the count of confirmed
 * bookings, those that are neither checked in nor cancelled.
 */
import {
  join,
  may,
  money,
  Note,
  owedTone,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  toNumber,
  useLoad,
} from '../../../kit';
import { bnbArrivals, bnbDepartures } from '../desk/calls';
import { bookingBadge, capitals } from '../looks';
import { Report } from '../report';
import { bnbBookings, bnbDeposits, bnbNoShows } from './calls';

/** Every booking of the week or month, with counts by status. */
export const AllBookingsScreen = () => (
  <Report
    title="All Bookings"
    call={bnbBookings}
    head={({ stats }) => (
      <StatGrid
        stats={[
          { label: 'Total', value: stats?.total ?? 0 },
          { label: 'In', value: stats?.checked_in ?? 0, tone: 'good' },
          { label: 'Pending', value: stats?.confirmed ?? 0, tone: 'warn' },
          { label: 'Cancelled', value: stats?.cancelled ?? 0, tone: 'bad' },
        ]}
      />
    )}
    rows={({ bookings }) => bookings}
    empty={period => `No bookings this ${period}`}
    row={booking => ({
      key: booking.id,
      title: booking.guest,
      lines: [
        join(
          booking.room,
          `${booking.checkin} → ${booking.checkout}`,
          booking.nights && `${booking.nights}N`,
        ),
        capitals(booking.source),
      ],
      right: money(booking.total),
      pill: bookingBadge(booking.status),
    })}
  />
);

/** Who never came, and what that cost. */
export const NoShowsScreen = ({ me }: ScreenProps) => (
  <Report
    title="No-Shows"
    call={bnbNoShows}
    head={({ total_lost }) =>
      may('business', me) ? (
        <StatGrid stats={[{ label: 'Revenue Lost', value: money(total_lost), tone: 'bad' }]} />
      ) : null
    }
    rows={({ noshows }) => noshows}
    empty={period => `No no-shows this ${period}`}
    row={one => ({
      key: one.id,
      title: one.guest,
      lines: [`${one.room} · ${one.date}`],
      right: money(one.amount_lost),
      rightTone: 'bad',
    })}
  />
);

/** Who is expected today. */
export function ArrivalsScreen() {
  // This answer is the list itself, so its length gives the headline and no rows function is
  // needed. The departures below work the same way.
  const arrivals = useLoad(bnbArrivals);
  return (
    <RecordList
      title="Today's Arrivals"
      line={list => `${list.length} expected`}
      load={arrivals}
      empty="No arrivals today"
      row={one => ({
        key: one.id,
        title: one.guest_name,
        lines: [`Room ${one.room} · ${one.source} · ${plural(one.num_guests, 'guest')}`],
        right: money(one.amount_due),
        rightTone: 'warn',
        under: capitals(one.status),
      })}
    />
  );
}

/** Who leaves today, and what is open between them and the house. */
export function DeparturesScreen() {
  const departures = useLoad(bnbDepartures);
  return (
    <RecordList
      title="Today's Departures"
      line={list => `${list.length} checking out`}
      load={departures}
      empty="No departures today"
      row={one => {
        // A balance of 0 or less reads "Paid up"; one of 3,000 reads "Owes KSh 3,000".
        const owes = toNumber(one.balance_due) > 0;
        // The deposit stands on its own line and is not set off against the balance, so a guest
        // can owe money and have a deposit to get back at once.
        return {
          key: one.id,
          title: one.guest_name,
          lines: [`Room ${one.room}`],
          right: owes ? `Owes ${money(one.balance_due)}` : 'Paid up',
          rightTone: owedTone(one.balance_due),
          under: toNumber(one.deposit_held) > 0 ? `Deposit: ${money(one.deposit_held)}` : undefined,
          underTone: 'warn',
        };
      }}
    />
  );
}

/** The deposits that the house holds, and has to give back. */
export function DepositsScreen({ me }: ScreenProps) {
  const deposits = useLoad(bnbDeposits);
  return (
    <RecordList
      title="Deposits Held"
      load={deposits}
      head={({ count, total_held }) => {
        // Shared by both branches below, so everyone sees the number of deposits, with or without
        // the sum.
        const held = `${plural(count, 'deposit')} held`;
        // The same right that bnbDeposits names for total_held. Whoever lacks it gets the count as
        // a plain note, not a sum that may be missing from their answer.
        return may('day', me) ? (
          <StatGrid stats={[{ label: held, value: money(total_held) }]} />
        ) : (
          <Note>{held}</Note>
        );
      }}
      rows={({ items }) => items}
      empty="No deposits currently held"
      row={one => ({
        key: one.booking_id,
        title: one.guest,
        lines: [join(`Room ${one.room}`, `Since ${one.held_since}`)],
        right: money(one.amount),
      })}
    />
  );
}
