/*
 * Lists events, shows one in full, moves it from status to status, and creates new ones. The lists
 * hand an event's id to EventDetail, which joins three loads: the event list for status and sales,
 * the detail for types and gates, and the comps. Two tables keyed by status decide which selling
 * and scanning buttons appear and which status comes next, so changing the life of an event means
 * changing those tables. Creating an event ends on the same detail page, with the id that the
 * server gave.
 */
import {
  Button,
  ButtonRow,
  EntryForm,
  Loaded,
  may,
  money,
  Page,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import {
  type EventLine,
  type Status,
  ticketComps,
  ticketEvent,
  ticketEventCreate,
  ticketEventStatus,
  ticketEvents,
} from './calls';
import { admission, dateOf, gatePill, startOf, statusPill } from './looks';
import type { EventProps } from './ofEvent';
import { FIRST_TYPE, FieldRows, readTypes, TypeRows } from './typeRows';

/** Every event, with what it sold. */
export const EventsScreen = ({ go, link }: ScreenProps) => (
  <RecordList
    title="Events"
    action={<Button small label="+ Create Event" onPress={link('CreateEvent')} />}
    load={useLoad(ticketEvents, {})}
    rows={answer => answer.events}
    empty={['No events yet', 'Create your first event to start selling tickets']}
    row={event => ({
      key: event.id,
      title: event.name,
      lines: [
        event.venue,
        dateOf(event.date_start),
        `${event.tickets_sold} Sold | ${event.tickets_scanned} Scanned | ${event.capacity_total} Capacity`,
      ],
      pill: statusPill(event.status),
      ...(event.total_revenue !== undefined && {
        right: money(event.total_revenue),
        under: 'Revenue',
      }),
      // Only the id is handed over. The detail page loads the event again, so it doesn't depend on
      // what this list held.
      onPress: () => go('EventDetail', { eventId: event.id }),
    })}
  />
);

/** Leads to an event's ticket types. */
export const TypesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Ticket Types"
    line="View ticket types by selecting an event"
    load={useLoad(ticketEvents, {})}
    rows={answer => answer.events}
    row={event => ({
      key: event.id,
      title: event.name,
      lines: [[dateOf(event.date_start), `${event.tickets_sold} sold`].filter(Boolean).join(' | ')],
      onPress: () => go('EventDetail', { eventId: event.id }),
    })}
  />
);

/** Where an event goes next. */
const STEPS: Partial<Record<Status, { to: Status; label: string }>> = {
  draft: { to: 'open', label: 'Open sales' },
  open: { to: 'live', label: 'Go live' },
  live: { to: 'closed', label: 'Close event' },
  closed: { to: 'archived', label: 'Archive' },
};

/**
 * Selling and scanning by status. A status without an entry, such as draft or closed, gives
 * undefined, and the optional call on map then draws no buttons.
 */
const AT_WORK: Partial<Record<Status, [key: string, label: string][]>> = {
  open: [['SellAdvance', 'Sell in advance']],
  live: [
    ['GateScanner', 'Scan tickets'],
    ['SellWalkin', 'Sell at the gate'],
    ['SellAdvance', 'Sell in advance'],
  ],
};

/**
 * Shown whatever the status is, unlike the buttons above them. `as const` keeps each pair a fixed
 * tuple, so key and label keep their places when destructured.
 */
const MORE = [
  ['LiveDashboard', 'Live dashboard'],
  ['GateClose', 'Close gates'],
  ['MyGate', 'My gate'],
  ['CompList', 'Guest list'],
  ['AdvanceSales', 'Advance sales'],
  ['EventMoney', 'Event money'],
  ['EventPnL', 'Event P&L'],
] as const;

/** One event: what it sold, what can be done for it, and where it stands. */
export function EventDetailScreen({ eventId, ...props }: EventProps) {
  // Loads the whole list to find one event, since ticketEvent returns neither status, venue nor
  // sales. The outer Loaded waits on this load, so types, gates and comps appear below it once the
  // list is there.
  const events = useLoad(ticketEvents, {});
  // A type with capacity 0 has no limit, so its row gets no share and the division by zero is
  // avoided. With 30 sold, a capacity of 120 gives "30 of 120 sold" and a share of 25; a capacity
  // of 0 gives "30 sold".
  const detail = useLoad(ticketEvent, { event_id: eventId });
  // Loaded apart from the detail and shown in a Loaded of its own, so the guest list and the
  // ticket types don't wait for each other.
  const comps = useLoad(ticketComps, { event_id: eventId });
  // Undefined until the list is there, and also when the list doesn't hold this id. The title is
  // then "Event", and the pill and the Standing part are left out, while types, gates and comps
  // can still be shown.
  const event = events.data?.events?.find(({ id }) => id === eventId);
  return (
    <Page
      title={event?.name ?? 'Event'}
      line={event && [event.venue, startOf(event.date_start)].filter(Boolean).join(' | ')}
      action={event && <Pill {...statusPill(event.status)} />}
    >
      <Loaded load={events}>
        {() => (
          <>
            {event && <Standing {...props} event={event} />}
            <Loaded load={detail}>
              {({ event: { types = [], gates = [], notes } = {} }) => (
                <>
                  <Rows
                    label="Ticket types"
                    rows={types.map(({ id, name, price, capacity, sold_count, color_code }) => ({
                      key: id,
                      title: name,
                      lines: [
                        capacity ? `${sold_count} of ${capacity} sold` : `${sold_count} sold`,
                      ],
                      share: capacity ? (sold_count / capacity) * 100 : undefined,
                      shareTone: color_code,
                      right: money(price),
                    }))}
                  />
                  <Rows
                    label="Gates"
                    empty="No gates"
                    rows={gates.map(({ id, name, status, cash_expected }) => ({
                      key: id,
                      title: name,
                      lines: [
                        cash_expected !== undefined && `Expected cash: ${money(cash_expected)}`,
                      ],
                      pill: gatePill(status),
                      onPress: props.link('GateFeed', { gateId: id }),
                    }))}
                  />
                  {notes ? <Rows label="Notes" rows={[{ title: notes }]} /> : null}
                </>
              )}
            </Loaded>
            <Loaded load={comps}>
              {({ comps = [] }) => (
                <Rows
                  label="Comps"
                  empty="No comps yet"
                  rows={comps.map(({ id, guest_name, admitted }) => ({
                    key: id,
                    title: guest_name,
                    ...admission(admitted),
                  }))}
                />
              )}
            </Loaded>
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Shows the figures of an event and the buttons that fit its status. It is drawn only once the
 * event is found, so it can read the status without a check.
 */
function Standing({ event, go, link, me }: ScreenProps & { event: EventLine }) {
  const { id, status } = event;
  const save = useSave(ticketEventStatus);
  // Undefined for archived, the last status, which therefore gets no step button. The button also
  // needs may() to accept the signed-in person for the status call.
  const step = STEPS[status];
  // Returns a handler rather than opening the screen at once, so that it can be given to onPress
  // while the buttons are drawn.
  const open = (key: string) => () => go(key, { eventId: id });
  // True for live, closed and archived. From then on the step button is secondary and gets a
  // question to confirm: closing a live event asks "Close event?" with its name. Going from draft
  // to open, or from open to live, passes false in place of the question.
  const hasGatesOpened = status !== 'draft' && status !== 'open';
  return (
    <>
      <StatGrid
        stats={[
          { label: 'Sold', value: event.tickets_sold },
          { label: 'Scanned', value: event.tickets_scanned },
          event.total_revenue !== undefined && {
            label: 'Revenue',
            value: money(event.total_revenue),
          },
          { label: 'Capacity', value: event.capacity_total },
        ]}
      />
      <ButtonRow>
        {AT_WORK[status]?.map(([key, label]) => (
          <Button key={key} label={label} onPress={open(key)} />
        ))}
        {step && may(ticketEventStatus.for, me) ? (
          <Button
            label={step.label}
            secondary={hasGatesOpened}
            {...save.button(
              { event_id: id, status: step.to },
              id,
              hasGatesOpened && [`${step.label}?`, event.name, step.label],
            )}
          />
        ) : null}
      </ButtonRow>
      <ButtonRow>
        {MORE.map(([key, label]) => (
          <Button key={key} small secondary label={label} onPress={link(key, { eventId: id })} />
        ))}
      </ButtonRow>
    </>
  );
}

/** Creates an event with its ticket types and gates. */
export function CreateEventScreen({ goInstead }: ScreenProps) {
  // Types and gates are lists of rows, so they live in this draft and not among the form's plain
  // fields. The form starts with one type and one gate, "Gate A", and the same draft's `form` is
  // passed to EntryForm.
  const { entry, bind, form } = useDraft({ types: [FIRST_TYPE], gates: [{ name: 'Gate A' }] });
  return (
    <Page title="Create Event">
      <EntryForm
        fields={{
          name: {
            label: 'Event Name *',
            hint: 'e.g. Friday Comedy Night',
            need: 'Event name is required',
          },
          date_start: {
            label: 'Start Date * (YYYY-MM-DD HH:MM)',
            hint: '2026-08-20 15:00',
            need: 'Start date is required (YYYY-MM-DD HH:MM)',
          },
          date_end: { label: 'End Date (YYYY-MM-DD HH:MM)', hint: '2026-08-20 21:00' },
          venue: { label: 'Venue', hint: 'Alliance Hall, Nairobi' },
          capacity_total: { label: 'Total Capacity', kind: 'whole', ifEmpty: 0, hint: '200' },
          notes: { label: 'Notes', kind: 'note' },
        }}
        call={ticketEventCreate}
        form={form}
        entry={({ date_end, ...typed }) => {
          // Gives either the types to send or a text that says what is wrong with them. The string
          // has to be returned before the entry is built, or it would be sent as ticket_types.
          const ticket_types = readTypes(entry.types, 'At least one ticket type is required');
          if (typeof ticket_types === 'string') return ticket_types;
          // Drops rows without a name and trims the rest: " Gate A " and "" become one gate, "Gate
          // A". If no name is left, the list is empty and the event is created without gates.
          const gates = entry.gates.flatMap(({ name }) =>
            name.trim() ? { name: name.trim() } : [],
          );
          // An empty end date becomes undefined, so the optional field is left unset instead of
          // being sent as an empty text.
          return {
            ...typed,
            date_end: date_end || undefined,
            ticket_types,
            gates,
          };
        }}
        button="Create Event"
        busyLabel="Creating..."
        refused="Failed to create event"
        done={({ id }, { name }) => {
          // The id comes from the server's answer, the name in the message from what was entered.
          goInstead('EventDetail', { eventId: id });
          return ['Event created', name];
        }}
      >
        <TypeRows label="Ticket Types *" {...bind('types')} />
        <FieldRows
          label="Gates"
          add="+ Add Gate"
          fresh={{ name: '' }}
          fields={[{ name: 'name', label: 'Gate name', kind: 'name' }]}
          {...bind('gates')}
        />
      </EntryForm>
    </Page>
  );
}
