import {
  EntryForm,
  type FormProps,
  Lines,
  Loaded,
  matches,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  useLoad,
  useSearch,
} from '../../kit';
import { type TripLine, toursClient, toursClientAdd, toursClients } from './calls';
import { bar, tripRow } from './looks';

interface ClientFormProps extends FormProps {
  title?: string;
  onAdded?: (id: number) => void;
}

/** Puts a client on the register, and hands on who it is. */
export function ClientForm({ onAdded, ...form }: ClientFormProps) {
  const known = useLoad(toursClients, {});
  return (
    <EntryForm
      {...form}
      fields={{
        name: { label: 'Name', kind: 'name', need: 'Enter the name', autoFocus: true },
        phone: { label: 'Phone', kind: 'phone' },
        type: {
          label: 'Type',
          options: ['individual', 'corporate', 'school', 'agent'],
          start: 'individual',
        },
      }}
      call={toursClientAdd}
      question={({ name, phone }) => {
        const twin = phone && known.data?.clients?.find(one => matches(phone, one.phone));
        return twin ? [`Add ${name}?`, `${twin.name} has this number already.`, 'Add'] : undefined;
      }}
      button="Save"
      done={({ id }, { name }) => {
        onAdded?.(id);
        return [`${name} is on the register`];
      }}
    />
  );
}

export function ClientRegisterScreen({ go }: ScreenProps) {
  const [search, field] = useSearch('Search clients...');
  const clients = useLoad(toursClients, search ? { search } : {});
  return (
    <RecordList
      title="Client Register"
      add={{
        label: 'Add Client',
        form: close => <ClientForm title="New client" onClose={close} />,
      }}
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

const tripLine = (go: ScreenProps['go']) => (trip: TripLine) =>
  tripRow(go, trip, { lines: [bar(trip.departure, trip.status, money(trip.quoted))] });

export function ClientDetailScreen({ go, clientId }: OneClient) {
  const client = useLoad(toursClient, { id: clientId });
  return (
    <Page title={client.data?.name ?? 'Client'}>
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
