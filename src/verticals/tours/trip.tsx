import { useState } from 'react';
import {
  ask,
  Button,
  ButtonRow,
  choicesOf,
  EntryForm,
  FormCard,
  Lines,
  Loaded,
  may,
  money,
  Note,
  Page,
  Pill,
  Rows,
  readOpen,
  type ScreenProps,
  Sheet,
  StatGrid,
  Tip,
  useBackStep,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Status,
  type TripRecord,
  toursAssign,
  toursCosting,
  toursCrew,
  toursItinerarySave,
  toursTrip,
  toursTripStatus,
} from './calls';
import {
  bar,
  driverOf,
  methodName,
  paymentAmount,
  quote,
  signTone,
  statusBadge,
  titled,
  vehicleOf,
} from './looks';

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

const datesOf = (trip?: Partial<TripRecord>) =>
  [trip?.departure, trip?.return].filter(Boolean).join(' - ');

/** One trip: where it stands, who and what goes on it, its money, and the next step. */
export function TripDetailScreen({ go, link, me, tripId }: OneTrip) {
  const trip = useLoad(toursTrip, { id: tripId });
  const [assigning, assign] = useState(false);
  const step = useSave(toursTripStatus, { reload: trip.reload });
  const { name = 'Trip', status: now, paid } = trip.data ?? {};

  /** What can't be taken back is asked first: the wrong trip would hold its vehicle for days. */
  const move = async (status: Status, label: string) => {
    const isSure =
      status === 'confirmed' ||
      (status === 'cancelled'
        ? await ask(
            'Cancel this trip?',
            paid ? `${money(paid)} was paid for it.` : 'It can not be taken up again.',
            'Cancel Trip',
            'Keep it',
          )
        : await ask(
            `${label}?`,
            bar(name, datesOf(trip.data), vehicleOf(trip.data), driverOf(trip.data)),
          ));
    if (isSure) step.send({ id: tripId, status }, tripId);
  };

  return (
    <Page title={name} action={now && <Pill {...statusBadge(now)} />}>
      <Loaded load={trip}>
        {({ status = 'inquiry', balance = 0, currency = 'KSh', payments = [], ...one }) => {
          const isLive = !['returned', 'closed', 'cancelled'].includes(status);
          const open = (key: string) => () => go(key, { tripId });
          const costing = link('TripCosting', { tripId });
          const steps = (STEPS[status] ?? []).filter(
            ([next]) => next !== 'cancelled' || may('day', me),
          );
          return (
            <>
              {one.overdue ? (
                <Tip tone="bad" title={`Overdue: expected back on ${one.return}`} />
              ) : null}
              <ButtonRow>
                {steps.map(([next, label], i) => (
                  <Button
                    key={next}
                    label={label}
                    secondary={i > 0}
                    danger={next === 'cancelled'}
                    busy={step.sending(tripId)}
                    onPress={() => move(next, label)}
                  />
                ))}
              </ButtonRow>
              <Lines
                lines={[
                  { label: 'Client', value: one.client ?? '' },
                  {
                    label: 'Dates',
                    value: datesOf(one),
                    note: `${one.duration}d`,
                  },
                  { label: 'Travellers', value: `${one.pax} pax` },
                  ...(one.service ? [{ label: 'Service', value: one.service }] : []),
                  { label: 'Vehicle', value: one.vehicle || 'Not assigned' },
                  { label: 'Driver-guide', value: one.driver || 'Not assigned' },
                ]}
              />
              {assigning ? (
                <AssignSheet id={tripId} trip={one} onClose={() => assign(false)} />
              ) : null}
              {isLive ? (
                <Button secondary label="Assign Vehicle and Driver" onPress={() => assign(true)} />
              ) : null}
              <StatGrid
                stats={[
                  {
                    label: 'Quoted',
                    value: quote({ currency, quoted: one.quoted ?? 0 }),
                    sub: currency === 'KSh' ? undefined : money(one.price),
                  },
                  { label: 'Paid', value: money(one.paid) },
                  {
                    label: 'Balance',
                    value: money(balance),
                    tone: balance > 0 ? 'bad' : 'good',
                  },
                  ...(one.total_costs === undefined
                    ? []
                    : [{ label: 'Costs', value: money(one.total_costs) }]),
                ]}
              />
              <ButtonRow>
                <Button small label="Record Payment" onPress={open('RecordPayment')} />
                <Button small label="Add Expense" onPress={open('TripExpenses')} />
                {costing ? <Button small secondary label="Costing" onPress={costing} /> : null}
                <Button small secondary label="Itinerary" onPress={open('TripItinerary')} />
                <Button
                  small
                  secondary
                  label="Client's Trips"
                  onPress={() => go('ClientTripHistory', { clientId: one.client_id })}
                />
              </ButtonRow>
              {one.notes ? <Note>{`Notes: ${one.notes}`}</Note> : null}
              <Rows
                label="Payments"
                empty="No payments yet"
                rows={payments.map(({ id, type, method, date, amount }) => ({
                  key: id,
                  title: titled(type),
                  lines: [bar(methodName(method), date)],
                  ...paymentAmount(type, amount),
                }))}
              />
              <Rows
                label="Expenses"
                empty="No expenses yet"
                rows={(one.expenses ?? []).map(({ id, type, description, date, amount }) => ({
                  key: id,
                  title: titled(type),
                  lines: [description, date],
                  right: money(amount),
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** Offers whoever and whatever is free on the days of the trip. */
function AssignSheet(props: { id: number; trip: Partial<TripRecord>; onClose: () => void }) {
  const { id, trip, onClose } = props;
  const crew = useLoad(toursCrew, { id });
  return (
    <Sheet title="Assign Vehicle and Driver" onClose={onClose}>
      <Loaded load={crew}>
        {({ vehicles = [], drivers = [] }) => {
          const free = (list: typeof vehicles) => [
            { value: 0, label: 'None yet' },
            ...choicesOf(
              list.filter(({ booked }) => !booked),
              ({ seats }) => (seats ? `${seats} seats` : undefined),
            ),
          ];
          const busy = [...vehicles, ...drivers].filter(({ booked }) => booked);
          const held = (list: typeof vehicles, id = 0) =>
            list.some(one => one.id === id && !one.booked) ? id : 0;
          return (
            <>
              <EntryForm
                id={id}
                reload={readOpen}
                onClose={onClose}
                fields={{
                  vehicle_id: {
                    label: 'Vehicle',
                    options: free(vehicles),
                    start: held(vehicles, trip.vehicle_id),
                  },
                  driver_id: {
                    label: 'Driver-guide',
                    options: free(drivers),
                    start: held(drivers, trip.driver_id),
                  },
                }}
                call={toursAssign}
                entry={typed => ({ ...typed, id })}
                button="Assign"
              >
                {({ vehicle_id }) => {
                  const { seats } = vehicles.find(one => one.id === vehicle_id) ?? {};
                  return seats && seats < (trip.pax ?? 0) ? (
                    <Tip tone="warn" title={`${seats} seats for ${trip.pax} travellers`} />
                  ) : null;
                }}
              </EntryForm>
              {busy.length ? (
                <Note>
                  {`Booked on these days: ${busy.map(({ name, booked }) => `${name} (${booked})`).join(', ')}`}
                </Note>
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Sheet>
  );
}

/** The quote against what the trip costs. */
export function TripCostingScreen({ tripId }: OneTrip) {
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
  const trip = useLoad(toursTrip, { id: tripId });
  const [editing, edit] = useState(false);
  const close = () => edit(false);
  useBackStep(editing, close);
  const name = trip.data?.name;
  return (
    <Page
      title={name ? `${name} - Itinerary` : 'Itinerary'}
      action={
        trip.data && !editing ? <Button small label="Edit" onPress={() => edit(true)} /> : null
      }
    >
      <Loaded load={trip}>
        {({ itinerary }) =>
          editing ? (
            <FormCard>
              <EntryForm
                id={tripId}
                record={{ itinerary }}
                fields={{ itinerary: { label: 'Itinerary', kind: 'note' } }}
                call={toursItinerarySave}
                entry={typed => ({ ...typed, id: tripId })}
                button="Save"
                reload={trip.reload}
                onClose={close}
              />
            </FormCard>
          ) : (
            <Note>{itinerary || 'No itinerary added yet.'}</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
