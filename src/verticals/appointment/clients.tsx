/*
 * Lists the clients and shows one of them with contact links, figures and past visits. The list is
 * searched by the server rather than on the device, since it holds no more than a part of a long
 * one. Tapping a row opens the single client by id, and that screen loads its own, fuller record.
 */
import {
  dial,
  Link,
  Loaded,
  mailTo,
  Note,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSearch,
} from '../../kit';
import { appointmentClient, appointmentClients } from './calls';
import { clock, statusPill } from './looks';

/** Everybody who was ever booked. */
export function ClientsScreen({ go }: ScreenProps) {
  // The field replaces the search that `RecordList` brings along, which is switched off below:
  // that one could not find a client beyond those loaded.
  const [search, field] = useSearch('Search by name or phone...');
  // One letter finds half of them.
  const wanted = search.length > 1 ? search : '';
  // With one letter typed the search sent is empty, the same as with none, so the list stays as it
  // was until the second letter.
  const clients = useLoad(appointmentClients, { search: wanted, limit: 50 });
  // Needed outside the list for the note under it. With 50 shown of 120 it names both numbers;
  // when all are there it is left out.
  const { clients: shown = [], total = 0 } = clients.data ?? {};
  return (
    <RecordList
      title="Clients"
      line={({ total }) => plural(total, 'client')}
      search={false}
      above={field}
      load={clients}
      rows={answer => answer.clients}
      empty={['No clients yet', 'Clients are created when you book an appointment.']}
      row={({ id, name, phone, visit_count = 0, no_show_count = 0, last_visit }) => ({
        key: id,
        lead: (name || '?').charAt(0).toUpperCase(),
        title: name || '?',
        lines: [phone, last_visit ? `Last visit: ${last_visit}` : 'No visits yet'],
        right: `${visit_count} visits`,
        pill: [no_show_count > 0 && { text: `${no_show_count} no-shows`, ink: 'bad' }],
        // Passes the id alone; a row has neither the email nor the visits that the next screen
        // shows.
        onPress: () => go('client', { clientId: id }),
      })}
      below={
        shown.length < total ? (
          <Note>{`These are ${shown.length} of ${total}. Type a name or phone number to find the others.`}</Note>
        ) : null
      }
    />
  );
}

/** One client: how to reach them, and how often they came. */
export function ClientScreen({ clientId }: { clientId: number }) {
  // A visit without a time, or with a time of 0, shows its date alone in the history.
  const client = useLoad(appointmentClient, { client_id: clientId });
  // Taken out here because the title needs the name before the content is drawn; until then, or
  // without a name, it reads "Client". Missed appointments are not part of `visits`, so the rate
  // adds them to the whole: 8 visits and 2 missed give 2 of 10, or 20%.
  const { name, phone, visit_count: visits = 0 } = client.data ?? {};
  return (
    <Page title={name || 'Client'}>
      <Loaded load={client} failed="Failed to load client">
        {({ email, no_show_count: missed = 0, preferred_provider_name, notes, ...one }) => (
          <>
            {phone ? <Link label={phone} onPress={() => dial(phone)} /> : null}
            {email ? <Link label={email} onPress={() => mailTo(email)} /> : null}
            <StatGrid
              stats={[
                { label: 'Visits', value: visits },
                { label: 'No-Shows', value: missed, tone: missed ? 'bad' : undefined },
                {
                  label: 'No-Show Rate',
                  value: `${visits ? Math.round((missed / (visits + missed)) * 100) : 0}%`,
                },
              ]}
            />
            {preferred_provider_name ? (
              <Note>{`Preferred provider: ${preferred_provider_name}`}</Note>
            ) : null}
            {notes ? <Rows label="Notes" rows={[{ title: notes }]} /> : null}
            <Rows
              label="Visit History"
              empty="No visits yet"
              rows={(one.visits ?? []).map(
                ({ id, date, service, provider, time_start, status }) => ({
                  key: id,
                  over: time_start ? `${date} · ${clock(time_start)}` : date,
                  title: service,
                  lines: [`Provider: ${provider}`],
                  pill: statusPill(status),
                }),
              )}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
