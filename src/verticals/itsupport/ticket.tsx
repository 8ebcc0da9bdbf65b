import {
  Button,
  Choices,
  ErrorLine,
  Field,
  Loaded,
  Note,
  Page,
  Pill,
  type RowItem,
  Rows,
  type ScreenProps,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../kit';
import {
  itInvoiceCreate,
  itTicketDetail,
  itTicketState,
  type TicketDetail,
  type TicketState,
} from './calls';
import { BILLED, priorityPill, STATES, statePill } from './looks';

interface PartProps {
  id: number;
  ticket: TicketDetail;
}

/** One ticket: what it is about, how far it has come, and what it costs. */
export function TicketScreen({ id, link }: ScreenProps & { id: number }) {
  const load = useLoad(itTicketDetail, { id });
  const { ref = 'Ticket', state } = load.data?.ticket ?? {};
  return (
    <Page title={ref} action={state && <Pill {...statePill(state)} />}>
      <Loaded load={load} failed="Could not load ticket">
        {({ ticket }) => {
          if (!ticket) return <Note>Could not load ticket</Note>;
          const { time_entries = [] } = ticket;
          return (
            <>
              <About ticket={ticket} />
              <Progress id={id} ticket={ticket} />
              {time_entries.length ? (
                <Rows
                  label="Time Entries"
                  rows={time_entries.map(entry => ({
                    key: entry.id,
                    title: `${entry.hours}h`,
                    lines: [entry.technician_name, entry.description],
                    under: entry.date,
                  }))}
                />
              ) : null}
              <Billing id={id} ticket={ticket} link={link} />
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
      { over: 'Device', title: ticket.device_name, lines: [ticket.device_type] },
      { over: 'Service', title: ticket.service_name },
      { over: 'Description', title: ticket.description },
      { over: 'Technician', title: ticket.technician_name },
    ]}
  />
);

/** What was found and done, which is sent with the next state. */
function Progress({ id, ticket }: PartProps) {
  const { diagnosis = '', resolution = '' } = ticket;
  const { entry, bind, edit, form } = useDraft(
    { diagnosis, resolution, state: undefined as TicketState | undefined },
    id,
  );
  const save = useSave(itTicketState, {
    form,
    refused: 'Could not update ticket',
    done: (_, { state }) => {
      said('Updated', `Ticket updated to ${STATES[state].label}`);
    },
  });
  const next = STATES[ticket.state]?.next ?? [];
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
              state,
              diagnosis: entry.diagnosis.trim() || undefined,
              resolution: entry.resolution.trim() || undefined,
            },
            id,
          )}
        />
      ) : null}
    </>
  );
}

function Billing({ id, ticket, link }: PartProps & Pick<ScreenProps, 'link'>) {
  const { total_cost = 0, payment_state } = ticket;
  const save = useSave(itInvoiceCreate, {
    refused: 'Could not raise invoice',
    done: ({ invoice }) =>
      said('Invoice Raised', invoice && `Invoice raised — ${wholeMoney(invoice.total)}`),
  });
  const isDraft = payment_state === 'draft';
  if (isDraft ? total_cost <= 0 : !BILLED[payment_state]) return null;
  return (
    <>
      <Rows
        label="Billing"
        rows={[
          {
            title: total_cost > 0 ? `Total: ${wholeMoney(total_cost)}` : 'Invoice',
            pill: isDraft ? undefined : BILLED[payment_state],
            onPress: payment_state === 'invoiced' ? link('owed') : undefined,
          },
        ]}
      />
      {isDraft ? <Button label="Raise Invoice" {...save.button({ ticket_id: id }, id)} /> : null}
    </>
  );
}
