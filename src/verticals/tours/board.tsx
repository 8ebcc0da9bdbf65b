/*
 * Lists trips in five ways: all of them by status, today's departures, today's returns, the
 * overdue ones, and the confirmed ones with their vehicle and driver. Each screen loads one call
 * and hands the answer to RecordList, which draws a row per trip through tripRow. The three day
 * lists differ only in their call and texts, so they share DayList. The board alone keeps a state,
 * the chosen status, and that goes to the server as part of the request.
 */
import type { Call } from '../../api/call';
import {
  Button,
  Choices,
  formatAmount,
  RecordList,
  type RowItem,
  type ScreenProps,
  titled,
  useChosen,
  useLoad,
} from '../../kit';
import {
  STATUSES,
  type Status,
  type Trip,
  toursDepartures,
  toursOverdue,
  toursReturns,
  toursTrips,
} from './calls';
import { bar, datesOf, driverOf, quote, statusBadge, tripRow, vehicleOf } from './looks';

/** All trips, by how far they have come. */
export function TripBoardScreen({ go }: ScreenProps) {
  // An empty status stands for all trips, both in the choices and in the request.
  const [status = '', choose] = useChosen<Status | ''>();
  const board = useLoad(toursTrips, { status });
  const { trips = [], counts_by_status: counts = {} } = board.data ?? {};
  // Leaves the number off until there is an answer, so nobody reads "Confirmed (0)" while the list
  // is still loading. After that, a status that the counts don't mention shows 0.
  const counted = (label: string, count = 0) => (board.data ? `${label} (${count})` : label);
  return (
    <RecordList
      title="Trip Board"
      action={<Button small label="+ New Trip" onPress={() => go('CreateTrip')} />}
      above={
        <Choices
          quiet
          optional
          label="Status"
          options={[
            { value: '', label: counted('All', trips.length) },
            ...STATUSES.map(one => ({ value: one, label: counted(titled(one), counts[one]) })),
          ]}
          value={status}
          onChange={next => choose(next === status ? '' : next)}
        />
      }
      load={board}
      rows={answer => answer.trips}
      empty="No trips found"
      search={{ hint: 'Search trips...', texts: trip => [trip.name, trip.client] }}
      row={trip =>
        tripRow(go, trip, {
          lines: [
            bar(trip.client, `${trip.pax} pax`),
            bar(datesOf(trip), `${trip.duration}d`),
            trip.driver && bar(`Driver: ${trip.driver}`, trip.vehicle),
          ],
          right: quote(trip),
          under: trip.balance > 0 ? `Due: ${formatAmount(trip.balance)}` : undefined,
          underTone: 'bad',
          pill: statusBadge(trip.status),
        })
      }
    />
  );
}

/**
 * T comes from the call, so a row can read only what that call is typed to answer. The returns,
 * for example, carry no pax, and a row that asked for it would not compile.
 */
interface DayListProps<T> extends ScreenProps {
  title: string;
  call: Call<void, { trips?: T[] }>;
  empty: string;
  row: (trip: T) => Partial<RowItem>;
}

/**
 * The hook sits inside the JSX but still runs once on every render, in the same place, as hooks
 * must. Moving it into a callback such as rows or row would break that.
 */
const DayList = <T extends Pick<Trip, 'id' | 'name'>>(props: DayListProps<T>) => (
  <RecordList
    title={props.title}
    load={useLoad(props.call)}
    rows={answer => answer.trips}
    empty={props.empty}
    row={trip => tripRow(props.go, trip, props.row(trip))}
  />
);

/**
 * The quote can be shown here because toursDepartures answers with both quoted and currency, which
 * the other two day lists don't have.
 */
export const TodayDeparturesScreen = (props: ScreenProps) => (
  <DayList
    {...props}
    title="Today's Departures"
    call={toursDepartures}
    empty="No departures today"
    row={trip => ({
      lines: [
        bar(trip.client, `${trip.pax} pax`, driverOf(trip)),
        bar(vehicleOf(trip), quote(trip)),
      ],
    })}
  />
);

export const TodayReturnsScreen = (props: ScreenProps) => (
  <DayList
    {...props}
    title="Today's Returns"
    call={toursReturns}
    empty="No returns expected today"
    row={trip => ({ lines: [bar(trip.client, driverOf(trip), vehicleOf(trip))] })}
  />
);

/** Trips that should be back. They stay here until they are. */
export const OverdueReturnsScreen = (props: ScreenProps) => (
  <DayList
    {...props}
    title="Overdue Returns"
    call={toursOverdue}
    empty="No overdue trips"
    row={trip => ({
      lines: [bar(`Expected: ${trip.return}`, driverOf(trip))],
      pill: { text: 'OVERDUE', ink: 'bad' },
    })}
  />
);

/** The trips that are sold, and who and what goes on them. */
export const VehicleAllocationScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Vehicle Allocation"
    line="Confirmed Trips (assign vehicle + driver)"
    load={useLoad(toursTrips, {})}
    rows={answer => answer.trips?.filter(trip => trip.status === 'confirmed')}
    empty="No confirmed trips need allocation"
    row={trip =>
      tripRow(go, trip, {
        lines: [
          bar(trip.client, trip.departure, `${trip.pax} pax`),
          bar(
            `Vehicle: ${trip.vehicle || 'Not assigned'}`,
            `Driver: ${trip.driver || 'Not assigned'}`,
          ),
        ],
      })
    }
  />
);
