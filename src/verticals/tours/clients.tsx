/*
 * Shows the clients, one client in full, and that client's trips. The register leads to the detail
 * screen, which leads to the history, and only the client's id is passed along. Detail and history
 * both load toursClient with that id, so each can be opened by itself. They draw their trips
 * through the same tripLine, which keeps the rows alike.
 */
import {
  Button,
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  useLoad,
  useSearch,
  words,
} from '../../kit';
import { type Trip, toursClient, toursClients } from './calls';
import { bar, tripRow } from './looks';

export function ClientRegisterScreen({ go }: ScreenProps) {
  const [search, field] = useSearch('Search clients...');
  // The server does the searching, which is why RecordList has its own search switched off and
  // gets the field from useSearch instead. A blank search is left out of the request.
  const clients = useLoad(toursClients, search ? { search } : {});
  return (
    <RecordList
      title="Client Register"
      search={false}
      above={field}
      load={clients}
      rows={answer => answer.clients}
      empty="No clients found"
      row={({ id, name, phone, type, company, nationality, trips }) => ({
        key: id,
        title: name,
        lines: [bar(phone, type, company), bar(nationality || '-', `${trips} trips`)],
        onPress: () => go('ClientDetail', { clientId: id }),
      })}
    />
  );
}

type OneClient = ScreenProps & { clientId: number };

/**
 * Only the fields that toursClient gives for a trip; a full Trip would ask for more than the
 * answer holds.
 */
type TripLine = Pick<Trip, 'id' | 'name' | 'departure' | 'status' | 'quoted'>;

/**
 * Takes go first and returns the function that draws one trip, so the result can be handed
 * straight to map or to RecordList.
 */
const tripLine = (go: ScreenProps['go']) => (trip: TripLine) =>
  tripRow(go, trip, { lines: [bar(trip.departure, words(trip.status), money(trip.quoted))] });

export function ClientDetailScreen({ go, clientId }: OneClient) {
  // The name in the title is read outside Loaded and so needs a fallback until the answer is
  // there. Inside, a discount of 0, a blank referral and blank notes get no line at all, while a
  // missing phone shows as '-'. Revenue is compared with undefined on purpose: a client who has
  // brought in 0 still gets the line, and only an answer without the amount drops it.
  const client = useLoad(toursClient, { id: clientId });
  return (
    <Page
      title={client.data?.name ?? 'Client'}
      action={
        <Button
          small
          secondary
          label="Trip History"
          onPress={() => go('ClientTripHistory', { clientId })}
        />
      }
    >
      <Loaded load={client}>
        {({
          phone,
          email,
          nationality,
          type = '',
          company,
          discount = 0,
          referral,
          notes,
          ...all
        }) => (
          <>
            <Lines
              lines={[
                { label: 'Phone', value: phone || '-' },
                { label: 'Email', value: email || '-' },
                { label: 'Nationality', value: nationality || '-' },
                { label: 'Type', value: company ? `${type} (${company})` : type },
                ...(discount > 0 ? [{ label: 'Discount', value: `${discount}%` }] : []),
                ...(referral ? [{ label: 'Referral', value: referral }] : []),
                ...(notes ? [{ label: 'Notes', value: notes }] : []),
              ]}
            />
            <Lines
              lines={[
                { label: 'Total Trips', value: all.stats?.total_trips ?? 0 },
                ...(all.stats?.total_revenue === undefined
                  ? []
                  : [{ label: 'Total Revenue', value: money(all.stats.total_revenue) }]),
              ]}
            />
            <Rows label="Trip History" rows={(all.trips ?? []).map(tripLine(go))} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

export function ClientTripHistoryScreen({ go, clientId }: OneClient) {
  const client = useLoad(toursClient, { id: clientId });
  // Undefined until the client has loaded, and the title then does without it.
  const name = client.data?.name;
  return (
    <RecordList
      title={name ? `${name} - Trip History` : 'Trip History'}
      load={client}
      rows={answer => answer.trips}
      row={tripLine(go)}
    />
  );
}
