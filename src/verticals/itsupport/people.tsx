/*
 * Shows the staff and the hours they logged, for everyone, for one technician and for the person
 * who is signed in. Control runs from the list of technicians to one technician, and from there or
 * from the time log to a ticket, through go with the key of a screen and its id. The server adds
 * up the hours; only the non-billable part is worked out here, as total less billable, so 40 and
 * 31.5 give "8.5h". Rounding that to one decimal hides the noise of floating point subtraction.
 */
import {
  Loaded,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  words,
} from '../../kit';
import { itMyTime, itTechnicianDetail, itTechnicians, itTimeLog } from './calls';
import { billablePill } from './looks';

/** Who has how much on the bench. */
export const TechniciansScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Technicians"
    load={useLoad(itTechnicians)}
    empty="No staff"
    row={({ id, user_id, name, role, open_tickets, total_tickets }) => ({
      key: id,
      title: name,
      lines: [role, `${open_tickets} open · ${total_tickets} total`],
      // The row is keyed by id, but the detail screen is opened with user_id, because that is what
      // itTechnicianDetail asks for. The two are separate fields and must not be swapped.
      onPress: () => go('tech-detail', { user_id }),
    })}
  />
);

/** One technician's tickets and hours. */
export function TechnicianScreen({ user_id, go }: ScreenProps & { user_id: number }) {
  // The load is kept in a variable because it is read twice. The page title sits outside Loaded
  // and is drawn before there is an answer, hence the optional chaining and the fallback
  // 'Technician'. An answer without a technician ends in the "Not found" note.
  const load = useLoad(itTechnicianDetail, { user_id });
  return (
    <Page title={load.data?.technician?.name ?? 'Technician'}>
      <Loaded load={load}>
        {({ technician }) =>
          technician ? (
            <>
              <StatGrid
                stats={[
                  { label: 'Tickets', value: technician.total_tickets },
                  { label: 'Hours', value: `${technician.total_hours}h` },
                ]}
              />
              <Rows
                label="Recent Tickets"
                rows={(technician.tickets ?? []).map(({ id, ref, state, client_name }) => ({
                  key: id,
                  title: ref,
                  lines: [client_name],
                  right: words(state),
                  // The ticket opens by its id; ref is only the text that people read.
                  onPress: () => go('ticket-detail', { id }),
                }))}
              />
              <Rows
                label="Time Entries"
                rows={(technician.time_entries ?? []).map(({ id, ticket_ref, hours, date }) => ({
                  key: id,
                  title: ticket_ref,
                  lines: [date],
                  right: `${hours}h`,
                }))}
              />
            </>
          ) : (
            <Note>Not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** Every hour that was worked, and for whom. */
export const TimeLogScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Time Log"
    load={useLoad(itTimeLog)}
    rows={({ entries }) => entries}
    head={({ total_hours = 0, billable_hours = 0 }) => (
      <StatGrid
        stats={[
          { label: 'Total', value: `${total_hours}h` },
          { label: 'Billable', value: `${billable_hours}h`, tone: 'good' },
          {
            label: 'Non-bill',
            value: `${(total_hours - billable_hours).toFixed(1)}h`,
            tone: 'dim',
          },
        ]}
      />
    )}
    empty="No time entries"
    search={{
      hint: 'Search by ticket, client or technician...',
      // The description is shown in the row but is not searched. A row opens a ticket only if its
      // entry has a ticket_id; otherwise onPress stays undefined.
      texts: ({ ticket_ref, client_name, technician_name }) => [
        ticket_ref,
        client_name,
        technician_name,
      ],
    }}
    row={entry => ({
      key: entry.id,
      over: entry.ticket_ref,
      title: entry.client_name,
      lines: [entry.technician_name, entry.description],
      right: `${entry.hours}h`,
      under: entry.date,
      pill: billablePill(entry.billable),
      onPress: entry.ticket_id ? () => go('ticket-detail', { id: entry.ticket_id }) : undefined,
    })}
  />
);

/** The hours of the person who is signed in. */
export const MyTimeScreen = () => (
  <RecordList
    title="My Time & Earnings"
    load={useLoad(itMyTime)}
    rows={({ entries }) => entries}
    head={({ total_hours = 0 }) => (
      <StatGrid stats={[{ label: 'Total Hours', value: `${total_hours}h` }]} />
    )}
    empty="No time entries"
    row={({ id, ticket_ref, client_name, hours, date }) => ({
      key: id,
      title: ticket_ref,
      lines: [client_name, date],
      right: `${hours}h`,
    })}
  />
);
