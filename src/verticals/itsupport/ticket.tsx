/*
 * Shows one ticket and lets the user write down findings, move it to a next state and raise its
 * invoice. TicketScreen loads the ticket and draws the facts, then Work takes over with a draft of
 * the two texts and the chosen state. STATES decides which moves are offered; where there are
 * none, the findings appear as plain text. Work has two saves, and each button is held back while
 * the other save is sending for the same ticket.
 */
import { StyleSheet, View } from 'react-native';
import {
  Button,
  Choices,
  ErrorLine,
  Field,
  Loaded,
  Note,
  Opened,
  Page,
  Pill,
  type RowItem,
  Rows,
  type ScreenProps,
  said,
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

/** One ticket: what it is about, how far it has come, and what it costs. */
export function TicketScreen({ id, link }: ScreenProps & { id: number }) {
  const load = useLoad(itTicketDetail, { id });
  // The title and the pills are drawn outside Loaded, so they must cope with having no ticket yet:
  // the title reads 'Ticket' and both pills are left out.
  const { ref = 'Ticket', state, priority } = load.data?.ticket ?? {};
  return (
    <Page
      title={ref}
      action={
        <View style={styles.pills}>
          {state && <Pill {...statePill(state)} />}
          {priority && <Pill {...priorityPill(priority)} />}
        </View>
      }
    >
      <Loaded load={load} failed="Could not load ticket">
        {({ ticket }) =>
          ticket ? (
            <>
              <Facts
                rows={[
                  { over: 'Client', title: ticket.client_name, lines: [ticket.client_phone] },
                  { over: 'Device', title: ticket.device_name, lines: [ticket.device_type] },
                  { over: 'Service', title: ticket.service_name },
                  { over: 'Description', title: ticket.description },
                  { over: 'Technician', title: ticket.technician_name },
                ]}
              />
              <Work id={id} ticket={ticket} link={link} />
            </>
          ) : (
            <Note>Could not load ticket</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** What is known of it; what nobody wrote down is left out. */
const Facts = ({ rows }: { rows: (Omit<RowItem, 'title'> & { title?: string })[] }) => (
  <Rows rows={rows.flatMap(({ title, ...row }) => (title ? [{ title, ...row }] : []))} />
);

interface WorkProps extends Pick<ScreenProps, 'link'> {
  id: number;
  /**
   * Work is mounted only once the ticket is there, so its draft can start from the stored texts.
   */
  ticket: TicketDetail;
}

/** What was found and done, which is sent with the next state, and the bill. */
function Work({ id, ticket, link }: WorkProps) {
  // Texts that are missing become empty strings, because the draft is trimmed further down and
  // undefined has no trim.
  const { diagnosis = '', resolution = '', time_entries = [] } = ticket;
  const { total_cost = 0, payment_state } = ticket;
  // The state starts as undefined, which means that no move is chosen. Pressing the chosen option
  // again sets it back to that.
  const { entry, bind, edit, form } = useDraft(
    { diagnosis, resolution, state: undefined as TicketState | undefined },
    id,
  );
  // This save is tied to the draft through form, since it sends the typed texts along with the
  // state. The invoice save sends only the ticket's id and needs no form.
  const move = useSave(itTicketState, {
    form,
    untilRead: true,
    refused: 'Could not update ticket',
    done: (_, { state }) => said('Updated', `Ticket updated to ${STATES[state].label}`),
  });
  const bill = useSave(itInvoiceCreate, {
    refused: 'Could not raise invoice',
    // The answer may lack an invoice; the message then has its heading and no amount.
    done: ({ invoice }) =>
      said('Invoice Raised', invoice && `Invoice raised — ${wholeMoney(invoice.total)}`),
  });
  // A state that STATES does not know yields an empty list, just as 'closed' does, so the ticket
  // can still be read but offers no fields and no move.
  const next = STATES[ticket.state]?.next ?? [];
  // A drafted state counts only while the ticket can still go there. If 'in_progress' was chosen
  // on a new ticket and the ticket then comes back as in_progress, its next states are
  // waiting_parts and resolved, so the old choice is dropped.
  const state = next.find(one => one === entry.state);
  // Only the move to resolved demands a resolution, and one made of spaces counts as empty. While
  // this is true the error line shows and the button gets false in place of something to send.
  const unsaid = state === 'resolved' && !entry.resolution.trim();
  // A draft of 2500 can be billed, a draft of 0 cannot. Once the ticket is invoiced or paid the
  // button goes, and the billing row stays because BILLED has a pill for those two.
  const isBillable = payment_state === 'draft' && total_cost > 0;
  return (
    <>
      {next.length ? (
        <>
          <Field label="Diagnosis" kind="note" hint="What's the issue?" {...bind('diagnosis')} />
          <Field label="Resolution" kind="note" hint="How was it fixed?" {...bind('resolution')} />
        </>
      ) : (
        <Facts
          rows={[
            { over: 'Diagnosis', title: diagnosis },
            { over: 'Resolution', title: resolution },
          ]}
        />
      )}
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
      {next.length ? (
        <Choices
          optional
          label="Update State"
          options={next.map(value => ({ value, label: STATES[value].label }))}
          value={state}
          onChange={one => edit({ state: one === state ? undefined : one })}
        />
      ) : null}
      {state ? (
        <Opened>
          {unsaid ? <ErrorLine>Resolution is required to mark as resolved</ErrorLine> : null}
          <Button
            label={`Update to ${STATES[state].label}`}
            {...move.button(
              !unsaid &&
                !bill.sending(id) && {
                  id,
                  state,
                  diagnosis: entry.diagnosis.trim() || undefined,
                  resolution: entry.resolution.trim() || undefined,
                },
              id,
            )}
          />
        </Opened>
      ) : null}
      {isBillable || BILLED[payment_state] ? (
        <Rows
          label="Billing"
          rows={[
            {
              title: total_cost > 0 ? `Total: ${wholeMoney(total_cost)}` : 'Invoice',
              pill: BILLED[payment_state],
              onPress: payment_state === 'invoiced' ? link('owed') : undefined,
            },
          ]}
        />
      ) : null}
      {isBillable ? (
        <Button
          label="Raise Invoice"
          {...bill.button(!move.sending(id) && { ticket_id: id }, id)}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ pills: { flexDirection: 'row', gap: 8 } });
