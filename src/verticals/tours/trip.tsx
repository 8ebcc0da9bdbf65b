/*
 * Shows one trip and lets staff move it from inquiry to closed, put a vehicle and a guide on it,
 * and look at its costing and itinerary. The main page finds its trip in the list of all trips,
 * since the same list is needed to tell which guides are busy on those days; a second call brings
 * the notes. The status decides which steps are offered and whether a crew can still be assigned.
 * Changes are sent through two calls, one for the status and one for the crew. Costing and
 * itinerary just read, each with the trip id alone.
 */
import { useState } from 'react';
import {
  type ask,
  Button,
  ButtonRow,
  choicesOf,
  EntryForm,
  type FormProps,
  isValid,
  join,
  Lines,
  Loaded,
  money,
  Note,
  owedTone,
  Page,
  Pill,
  Rows,
  readDay,
  type ScreenProps,
  Sheet,
  StatGrid,
  signTone,
  Tip,
  titled,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Status,
  type Trip,
  toursAssign,
  toursAvailability,
  toursCosting,
  toursDriverUse,
  toursTrip,
  toursTripStatus,
  toursTrips,
} from './calls';
import { bar, datesOf, quote, statusBadge } from './looks';

type OneTrip = ScreenProps & { tripId: number };

/** What can happen next, the usual step first. */
const STEPS: Partial<Record<Status, [Status, string][]>> = {
  inquiry: [
    ['confirmed', 'Confirm Trip'],
    ['cancelled', 'Cancel Trip'],
  ],
  confirmed: [
    ['departed', 'Mark as Departed'],
    ['cancelled', 'Cancel Trip'],
  ],
  departed: [
    ['returned', 'Mark as Returned'],
    ['in_progress', 'Mark as In Progress'],
  ],
  in_progress: [['returned', 'Mark as Returned']],
  returned: [['closed', 'Close Trip']],
};

/** One trip as the list tells of it: where it stands, who and what goes on it, and the next step. */
export function TripDetailScreen({ go, link, tripId }: OneTrip) {
  const list = useLoad(toursTrips, {});
  // Loaded apart from the list and waited for around the notes alone, so status, journey and
  // buttons do not depend on it.
  const details = useLoad(toursTrip, { id: tripId });
  // Undefined both while the list is loading and when the id is not on it. The title says Trip in
  // either case; the note about a missing trip is reached only after loading.
  const trip = list.data?.trips?.find(({ id }) => id === tripId);
  const open = (key: string) => () => go(key, { tripId });
  return (
    <Page title={trip?.name ?? 'Trip'} action={trip && <Pill {...statusBadge(trip.status)} />}>
      <Loaded load={list}>
        {() =>
          trip ? (
            <>
              <Steps trip={trip} />
              <Journey trip={trip} trips={list.data?.trips ?? []} />
              <StatGrid
                stats={[
                  { label: 'Quoted', value: quote(trip) },
                  { label: 'Balance', value: money(trip.balance), tone: owedTone(trip.balance) },
                ]}
              />
              <ButtonRow>
                <Button small label="Record Payment" onPress={open('RecordPayment')} />
                <Button small label="Add Expense" onPress={open('TripExpenses')} />
                <Button small secondary label="Costing" onPress={link('TripCosting', { tripId })} />
                <Button small secondary label="Itinerary" onPress={open('TripItinerary')} />
              </ButtonRow>
              <Loaded load={details}>
                {({ notes }) => (notes ? <Rows label="Notes" rows={[{ title: notes }]} /> : null)}
              </Loaded>
            </>
          ) : (
            <Note>This trip is not on the list.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Names the statuses that are over, so any other counts as live: inquiry, confirmed, departed and
 * in progress. It decides two things, whether a crew can be assigned and whether another trip
 * keeps its guide busy.
 */
const isLive = ({ status }: Trip) => !['returned', 'closed', 'cancelled'].includes(status);

/** The buttons for what can happen next. */
function Steps({ trip }: { trip: Trip }) {
  const { id, name } = trip;
  const step = useSave(toursTripStatus);
  // False when the balance is 0 or below, so the question about closing names a sum only if one is
  // due, such as KSh 38,700 is still owed. It informs and does not block the closing.
  const owed = trip.balance > 0 && `${money(trip.balance)} is still owed`;
  const which = bar(name, datesOf(trip));
  /** None of these can be taken back. */
  const questions: Partial<Record<Status, Parameters<typeof ask>>> = {
    departed: ['Mark as Departed?', which],
    returned: ['Mark as Returned?', which],
    cancelled: ['Cancel this trip?', which, 'Cancel Trip', 'Keep it'],
    closed: ['Close Trip?', bar(name, datesOf(trip), owed)],
  };
  // The first step listed for a status gets the main button, the rest are secondary. Closed and
  // cancelled have no entry in the table and so no buttons. Confirmed and in progress have no
  // question, so their buttons are given undefined in its place.
  return (
    <ButtonRow>
      {(STEPS[trip.status] ?? []).map(([status, label], i) => (
        <Button
          key={status}
          label={label}
          secondary={i > 0}
          danger={status === 'cancelled'}
          {...step.button({ id, status }, id, questions[status])}
        />
      ))}
    </ButtonRow>
  );
}

interface CrewProps {
  trip: Trip;
  /** All of them: some are on the same days. */
  trips: Trip[];
}

/** Who travels and when, and what they go with. */
function Journey({ trip, trips }: CrewProps) {
  // Whether the sheet is open is kept here, and both the sheet and the form inside it close it
  // through the same setter.
  const [assigning, assign] = useState(false);
  const title = 'Assign Vehicle and Driver';
  return (
    <>
      <Lines
        lines={[
          { label: 'Client', value: trip.client },
          { label: 'Dates', value: datesOf(trip), note: `${trip.duration}d` },
          { label: 'Travellers', value: `${trip.pax} pax` },
          { label: 'Vehicle', value: trip.vehicle || 'Not assigned' },
          { label: 'Driver-guide', value: trip.driver || 'Not assigned' },
        ]}
      />
      {assigning ? (
        <Sheet title={title} onClose={() => assign(false)}>
          <AssignForm trip={trip} trips={trips} onClose={() => assign(false)} />
        </Sheet>
      ) : null}
      {isLive(trip) ? <Button secondary label={title} onPress={() => assign(true)} /> : null}
    </>
  );
}

/** Offers all vehicles and guides, and says who or what is elsewhere on the days of the trip. */
function AssignForm({ trip, trips, onClose }: CrewProps & FormProps) {
  const { id, pax, departure } = trip;
  // A trip without a return day is taken as lasting one day, so its departure serves as both ends
  // of the range.
  const [date_from, date_to] = [readDay(departure), readDay(trip.return || departure)];
  const isDated = isValid(date_from) && isValid(date_to);
  // Without two valid days the vehicles are asked for with no range at all. They can still be
  // chosen, but their availability then says nothing about this trip.
  const fleet = useLoad(toursAvailability, isDated ? { date_from, date_to } : {});
  const guides = useLoad(toursDriverUse);
  // Two trips clash if each starts no later than the other ends, shared days included. For a trip
  // on days 42 to 44, one on days 40 to 42 clashes: 40 is not after 44, and 42 is not before 42.
  // The days are compared as they come, without readDay, so their format has to sort in calendar
  // order.
  const elsewhere = trips.filter(
    one =>
      one.id !== id &&
      isLive(one) &&
      one.departure <= (trip.return || departure) &&
      (one.return || one.departure) >= departure,
  );
  // Waits for the vehicles but not for the guides: the guide field appears once they have loaded,
  // and a vehicle can be assigned without them. Choosing neither is refused with a message.
  return (
    <Loaded load={fleet}>
      {({ vehicles = [] }) => (
        <EntryForm
          id={id}
          onClose={onClose}
          fields={{
            vehicle_id: {
              label: 'Vehicle',
              options: choicesOf(
                vehicles,
                // Without days, nobody knows for when they are free.
                ({ registration, seats, available }) => {
                  // The vehicle already on this trip is unavailable because of this very trip, so
                  // it is not marked. The trip holds name and registration in one text, as in Land
                  // Cruiser KDA 412G, hence the search for the registration within it.
                  const isTaken = isDated && !available && !trip.vehicle?.includes(registration);
                  return join(registration, `${seats} seats`, isTaken && 'Booked');
                },
              ),
            },
            driver_id: {
              label: 'Driver-guide',
              options: choicesOf(guides.data?.drivers, ({ name }) => {
                // Trips carry the name of their driver and no id, so the name is what links a
                // guide to a trip. The result is a remark beside the name, not a bar to choosing
                // it.
                const other = elsewhere.find(({ driver }) => driver === name);
                return other && `On "${other.name}"`;
              }),
              when: Boolean(guides.data),
            },
          }}
          call={toursAssign}
          entry={crew =>
            crew.vehicle_id || crew.driver_id ? { id, ...crew } : 'Choose who or what goes'
          }
          button="Assign"
        >
          {({ vehicle_id }) => {
            // With no vehicle chosen, seats falls back to pax and the comparison is false, so no
            // tip shows. Seven seats for eight travellers do show one, yet the entry can still be
            // sent.
            const { seats = pax } = vehicles.find(one => one.id === vehicle_id) ?? {};
            return seats < pax ? (
              <Tip tone="warn" title={`${seats} seats for ${pax} travellers`} />
            ) : null;
          }}
        </EntryForm>
      )}
    </Loaded>
  );
}

/** The quote against what the trip costs. */
export function TripCostingScreen({ tripId }: OneTrip) {
  // Totals, margin and percentage arrive worked out and are not added up again here. The name for
  // the title comes with the same answer, so the list of trips is not needed.
  const costing = useLoad(toursCosting, { id: tripId });
  const name = costing.data?.trip;
  return (
    <Page title={name ? `Trip Costing: ${name}` : 'Trip Costing'}>
      <Loaded load={costing}>
        {({ quoted, total_costs, margin, margin_pct, costs_by_type = [] }) => (
          <>
            <Lines
              lines={[
                { label: 'Quoted', value: money(quoted) },
                { label: 'Total Costs', value: money(total_costs) },
                {
                  label: 'Margin',
                  value: `${money(margin)} (${margin_pct}%)`,
                  tone: signTone(margin),
                  strong: true,
                },
              ]}
            />
            <Rows
              label="Costs by Type"
              rows={costs_by_type.map(({ type, amount }) => ({
                title: titled(type),
                right: money(amount),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What happens on which day. */
export function TripItineraryScreen({ tripId }: OneTrip) {
  // An itinerary that is absent or empty gives the same fallback text. Until the answer is in, the
  // title goes without the name.
  const trip = useLoad(toursTrip, { id: tripId });
  const name = trip.data?.name;
  return (
    <Page title={name ? `${name} - Itinerary` : 'Itinerary'}>
      <Loaded load={trip}>
        {({ itinerary }) => <Note>{itinerary || 'No itinerary added yet.'}</Note>}
      </Loaded>
    </Page>
  );
}
