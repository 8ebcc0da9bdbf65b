import { useState } from 'react';
import {
  type ask,
  Button,
  ButtonRow,
  choicesOf,
  EntryForm,
  FormCard,
  type FormProps,
  Lines,
  Loaded,
  may,
  money,
  Note,
  owedTone,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  Sheet,
  StatGrid,
  signTone,
  Tip,
  titled,
  useBackStep,
  useLoad,
  useOpenHere,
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
  datesOf,
  driverOf,
  methodName,
  paymentAmount,
  quote,
  statusBadge,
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

/** One trip: where it stands, who and what goes on it, its money, and the next step. */
export function TripDetailScreen({ go, link, me, tripId }: OneTrip) {
  const trip = useLoad(toursTrip, { id: tripId });
  const { name = 'Trip', status } = trip.data ?? {};
  const open = (key: string) => () => go(key, { tripId });
  const costing = link('TripCosting', { tripId });
  return (
    <Page title={name} action={status && <Pill {...statusBadge(status)} />}>
      <Loaded load={trip}>
        {one => (
          <>
            {one.overdue ? (
              <Tip tone="bad" title={`Overdue: expected back on ${one.return}`} />
            ) : null}
            <Steps id={tripId} trip={one} me={me} />
            <Journey id={tripId} trip={one} />
            <Figures trip={one} />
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
              rows={(one.payments ?? []).map(({ id, type, method, date, amount }) => ({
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
        )}
      </Loaded>
    </Page>
  );
}

interface PartProps {
  id: number;
  trip: Partial<TripRecord>;
}

/** The buttons for what can happen next. */
function Steps({ id, trip, me }: PartProps & Pick<OneTrip, 'me'>) {
  const step = useSave(toursTripStatus);
  const steps = STEPS[trip.status ?? 'inquiry'] ?? [];
  /** What can't be taken back is asked first: the wrong trip would hold its vehicle for days. */
  const question = (status: Status, label: string): Parameters<typeof ask> | undefined => {
    const { name, paid } = trip;
    if (status === 'confirmed') return undefined;
    if (status !== 'cancelled')
      return [`${label}?`, bar(name, datesOf(trip), vehicleOf(trip), driverOf(trip))];
    const text = paid ? `${money(paid)} was paid for it.` : 'It can not be taken up again.';
    return ['Cancel this trip?', text, 'Cancel Trip', 'Keep it'];
  };
  return (
    <ButtonRow>
      {steps
        .filter(([status]) => status !== 'cancelled' || may('day', me))
        .map(([status, label], i) => (
          <Button
            key={status}
            label={label}
            secondary={i > 0}
            danger={status === 'cancelled'}
            {...step.button({ id, status }, id, question(status, label))}
          />
        ))}
    </ButtonRow>
  );
}

/** Who travels and when, and what they go with. */
function Journey({ id, trip }: PartProps) {
  const [assigning, assign] = useState(false);
  const isLive = !['returned', 'closed', 'cancelled'].includes(trip.status ?? '');
  return (
    <>
      <Lines
        lines={[
          { label: 'Client', value: trip.client ?? '' },
          { label: 'Dates', value: datesOf(trip), note: `${trip.duration}d` },
          { label: 'Travellers', value: `${trip.pax} pax` },
          ...(trip.service ? [{ label: 'Service', value: trip.service }] : []),
          { label: 'Vehicle', value: trip.vehicle || 'Not assigned' },
          { label: 'Driver-guide', value: trip.driver || 'Not assigned' },
        ]}
      />
      {assigning ? <AssignSheet id={id} trip={trip} onClose={() => assign(false)} /> : null}
      {isLive ? (
        <Button secondary label="Assign Vehicle and Driver" onPress={() => assign(true)} />
      ) : null}
    </>
  );
}

const Figures = ({ trip }: Pick<PartProps, 'trip'>) => {
  const { currency = 'KSh', quoted = 0, price, paid, balance, total_costs } = trip;
  return (
    <StatGrid
      stats={[
        {
          label: 'Quoted',
          value: quote({ currency, quoted }),
          sub: currency === 'KSh' ? undefined : money(price),
        },
        { label: 'Paid', value: money(paid) },
        { label: 'Balance', value: money(balance), tone: owedTone(balance) },
        total_costs !== undefined && { label: 'Costs', value: money(total_costs) },
      ]}
    />
  );
};

/** Offers whoever and whatever is free on the days of the trip. */
function AssignSheet({ id, trip, onClose }: PartProps & Pick<FormProps, 'onClose'>) {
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
                record={{
                  id,
                  vehicle_id: held(vehicles, trip.vehicle_id),
                  driver_id: held(drivers, trip.driver_id),
                }}
                onClose={onClose}
                fields={{
                  vehicle_id: { label: 'Vehicle', options: free(vehicles), start: 0 },
                  driver_id: { label: 'Driver-guide', options: free(drivers), start: 0 },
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
  const [open, setOpen] = useOpenHere();
  const editing = open !== undefined;
  const close = () => setOpen(undefined);
  useBackStep(editing, close);
  const name = trip.data?.name;
  return (
    <Page
      title={name ? `${name} - Itinerary` : 'Itinerary'}
      action={
        trip.data && !editing ? <Button small label="Edit" onPress={() => setOpen('form')} /> : null
      }
    >
      <Loaded load={trip}>
        {({ itinerary }) =>
          editing ? (
            <FormCard>
              <EntryForm
                record={{ id: tripId, itinerary }}
                fields={{ itinerary: { label: 'Itinerary', kind: 'note' } }}
                call={toursItinerarySave}
                entry={typed => ({ ...typed, id: tripId })}
                button="Save"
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
