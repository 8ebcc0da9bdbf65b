import {
  Button,
  Choices,
  EntryForm,
  ErrorLine,
  Field,
  type FormProps,
  formatNumber,
  join,
  type Load,
  Loaded,
  may,
  Note,
  Page,
  Pill,
  type RowItem,
  Rows,
  type ScreenProps,
  Sheet,
  said,
  Tip,
  useDraft,
  useLoad,
  useOpenHere,
  useSave,
  wholeMoney,
} from '../../kit';
import {
  itInvoiceCreate,
  itTicketDetail,
  itTicketState,
  itTimeAdd,
  itTimeRemove,
  type TicketDetail,
  type TicketState,
} from './calls';
import { BILLED, priorityPill, STATES, statePill } from './looks';
import { SettleForm } from './money';

interface PartProps extends Pick<ScreenProps, 'me'> {
  ticket: TicketDetail;
  load: Load<unknown>;
}

/** One ticket: what it is about, how far it has come, and what it costs. */
export function TicketScreen({ id, me }: ScreenProps & { id: number }) {
  const load = useLoad(itTicketDetail, { id });
  const { ref = 'Ticket', state } = load.data?.ticket ?? {};
  return (
    <Page title={ref} action={state && <Pill {...statePill(state)} />}>
      <Loaded load={load} failed="Could not load ticket">
        {({ ticket }) => {
          if (!ticket) return <Note>Could not load ticket</Note>;
          const billing = <Billing ticket={ticket} load={load} />;
          // Whoever comes for a mended device wants to pay.
          const isPaying = state === 'resolved';
          return (
            <>
              <About ticket={ticket} />
              {isPaying ? billing : null}
              <Progress ticket={ticket} load={load} />
              <Time ticket={ticket} load={load} me={me} />
              {isPaying ? null : billing}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** What is known of it; what nobody wrote down is left out. */
const Facts = ({ rows }: { rows: (Omit<RowItem, 'title'> & { title?: string })[] }) => (
  <Rows rows={rows.flatMap(({ title, ...row }) => (title ? [{ title, ...row }] : []))} />
);

const About = ({ ticket }: { ticket: TicketDetail }) => (
  <Facts
    rows={[
      {
        over: 'Client',
        title: ticket.client_name,
        lines: [ticket.client_phone],
        pill: priorityPill(ticket.priority),
      },
      {
        over: 'Device',
        // Few people know what theirs is called.
        title: ticket.device_name || ticket.device_type,
        lines: [ticket.device_name && ticket.device_type],
      },
      { over: 'Service', title: ticket.service_name },
      { over: 'Description', title: ticket.description },
      { over: 'Technician', title: ticket.technician_name },
    ]}
  />
);

/** An empty text is sent only where it takes one away. */
const changeOf = (text: string, before: string) => text.trim() || (before ? '' : undefined);

/** What was found and done, which is sent with the next state. */
function Progress({ ticket }: PartProps) {
  const { id, state: from, diagnosis = '', resolution = '' } = ticket;
  const { entry, bind, edit, clear } = useDraft(
    { diagnosis, resolution, state: undefined as TicketState | undefined },
    id,
  );
  const save = useSave(itTicketState, {
    refused: 'Could not update ticket',
    done: (_, { state }) => {
      said('Updated', `Ticket updated to ${STATES[state].label}`);
      clear();
    },
  });
  const next = STATES[from]?.next ?? [];
  if (!next.length)
    return (
      <Facts
        rows={[
          { over: 'Diagnosis', title: diagnosis },
          { over: 'Resolution', title: resolution },
        ]}
      />
    );
  const state = next.find(one => one === entry.state);
  const unsaid = state === 'resolved' && !entry.resolution.trim();
  const unbilled = state === 'closed' && ticket.payment_state === 'draft' && ticket.total_cost;
  return (
    <>
      <Field label="Diagnosis" kind="note" hint="What's the issue?" {...bind('diagnosis')} />
      <Field label="Resolution" kind="note" hint="How was it fixed?" {...bind('resolution')} />
      <Choices
        optional
        label="Update State"
        options={next.map(value => ({ value, label: STATES[value].label }))}
        value={state}
        onChange={one => edit({ state: one === state ? undefined : one })}
      />
      {unsaid ? <ErrorLine>Resolution is required to mark as resolved</ErrorLine> : null}
      {unbilled ? (
        <Tip
          tone="warn"
          title={`${wholeMoney(unbilled)} is not invoiced`}
          body="Raise the invoice before the ticket is closed."
        />
      ) : null}
      {state ? (
        <Button
          label={`Update to ${STATES[state].label}`}
          {...save.button(
            !unsaid && {
              id,
              from,
              state,
              diagnosis: changeOf(entry.diagnosis, diagnosis),
              resolution: changeOf(entry.resolution, resolution),
            },
            id,
          )}
        />
      ) : null}
    </>
  );
}

/** The hours that went into it. */
function Time({ ticket, me }: PartProps) {
  const [open, setOpen] = useOpenHere();
  const remove = useSave(itTimeRemove, {
    refused: 'Could not remove the time',
    done: () => said('Time removed'),
  });
  const entries = ticket.time_entries ?? [];
  return (
    <>
      {entries.length ? (
        <Rows
          label="Time Entries"
          rows={entries.map(entry => ({
            key: entry.id,
            title: `${entry.hours}h`,
            lines: [entry.technician_name, entry.description],
            under: entry.date,
            actions:
              ticket.payment_state === 'draft' &&
              (may('business', me) || entry.technician_id === me?.user_id)
                ? [
                    {
                      label: 'Remove',
                      danger: true,
                      ...remove.button({ id: entry.id }, entry.id, [
                        `Remove ${entry.hours}h?`,
                        'It comes off the bill, too.',
                        'Remove',
                        'Keep',
                      ]),
                    },
                  ]
                : undefined,
          }))}
        />
      ) : null}
      {ticket.payment_state === 'draft' ? (
        <Button secondary icon="plus" label="Add time" onPress={() => setOpen('time')} />
      ) : ['resolved', 'closed'].includes(ticket.state) ? null : (
        <Note>This ticket has its invoice. Log a new one for more work.</Note>
      )}
      {open === 'time' ? (
        <Sheet title="Add time" onClose={() => setOpen(undefined)}>
          <TimeForm ticket={ticket} onClose={() => setOpen(undefined)} />
        </Sheet>
      ) : null}
    </>
  );
}

function TimeForm({ ticket, ...form }: FormProps & { ticket: TicketDetail }) {
  const { id, service_name, hours_left, rate_per_hour = 0 } = ticket;
  /** What so many hours add to the bill, once the contract has paid for its own. */
  const chargeOf = (hours = 0) => Math.max(0, hours - (hours_left ?? 0)) * rate_per_hour;
  return (
    <EntryForm
      {...form}
      id={id}
      fields={{
        hours: {
          label: 'Hours',
          kind: 'quantity',
          need: 'Enter the hours',
          hint: '1.5',
          big: true,
        },
        description: { label: 'What was done' },
        billable: {
          label: 'Billable',
          kind: 'toggle',
          // The price of a service has its work in it.
          start: hours_left !== undefined || !service_name,
          note: 'Leave it out for work that the price of the service or a guarantee covers',
        },
      }}
      call={itTimeAdd}
      entry={({ description, ...typed }) => ({
        ...typed,
        ticket_id: id,
        description: description || undefined,
      })}
      button="Save time"
      done={({ charge }, { hours }) => [
        `${hours}h added`,
        charge ? `${wholeMoney(charge)} more on the bill` : 'Nothing more on the bill',
      ]}
    >
      {({ hours, billable }) => (
        <Note>
          {join(
            hours_left !== undefined && `${formatNumber(hours_left)}h left in the contract`,
            `Adds ${wholeMoney(billable ? chargeOf(hours) : 0)} to the bill`,
          )}
        </Note>
      )}
    </EntryForm>
  );
}

function Billing({ ticket }: PartProps) {
  const [open, setOpen] = useOpenHere();
  const { id, total_cost = 0, payment_state, invoice_id } = ticket;
  const save = useSave(itInvoiceCreate, {
    refused: 'Could not raise invoice',
    done: ({ invoice }) => said('Invoice Raised', `Invoice raised — ${wholeMoney(invoice.total)}`),
  });
  const isDraft = payment_state === 'draft';
  if (isDraft ? total_cost <= 0 : !BILLED[payment_state]) return null;
  return (
    <>
      <Rows
        label="Billing"
        rows={[
          {
            title: `Total: ${wholeMoney(total_cost)}`,
            pill: isDraft ? undefined : BILLED[payment_state],
          },
        ]}
      />
      {isDraft ? (
        <Button label="Raise Invoice" {...save.button({ ticket_id: id }, id)} />
      ) : payment_state === 'invoiced' && invoice_id ? (
        <Button label="Settle" onPress={() => setOpen('payment')} />
      ) : null}
      {open === 'payment' && invoice_id ? (
        <Sheet title={`${wholeMoney(total_cost)} to pay`} onClose={() => setOpen(undefined)}>
          <SettleForm id={invoice_id} onClose={() => setOpen(undefined)} />
        </Sheet>
      ) : null}
    </>
  );
}
