import {
  Button,
  Field,
  type FormProps,
  join,
  RecordList,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
  useSearch,
} from '../../../kit';
import { initialOf } from '../looks';
import {
  type Segment,
  salonStandaloneClients,
  salonStandaloneLapsed,
  salonStandaloneMessage,
  salonStandaloneSegments,
} from './calls';
import { Figures, kes } from './looks';

/** Who comes to the salon. */
export function ClientsScreen() {
  const [wanted, search] = useSearch('Search clients…');
  const clients = useLoad(salonStandaloneClients, wanted ? { search: wanted } : {});
  return (
    <RecordList
      title="Clients"
      search={false}
      above={search}
      load={clients}
      head={list => <SectionLabel>{`Clients (${list.length})`}</SectionLabel>}
      empty={wanted ? 'No results' : 'No clients'}
      row={({ id, name, phone, visits, last_visit, spend }) => ({
        key: id,
        lead: initialOf(name),
        title: name ?? '',
        lines: [
          join(
            phone,
            visits !== undefined && `${visits} visits`,
            last_visit && `last ${last_visit}`,
          ),
        ],
        right: kes(spend),
        rightTone: 'good',
      })}
    />
  );
}

/** Writes to a group of clients at once. */
export function MessagesScreen() {
  const segments = useLoad(salonStandaloneSegments);
  // Whoever picked the wrong group does not write it again.
  const draft = useDraft({ message: '' }, { about: false });
  return (
    <RecordList
      title="Messages"
      load={segments}
      section={() => 'Select segment'}
      empty="No segments"
      row={({ id, name, description, count }) => ({
        key: id,
        title: name,
        lines: [description],
        pill: count === undefined ? undefined : { text: `${count} clients` },
      })}
      open={(segment, close) => <MessageForm {...draft} segment={segment} onClose={close} />}
    />
  );
}

interface MessageFormProps extends FormProps, ReturnType<typeof useDraft<{ message: string }>> {
  segment: Segment;
}

function MessageForm({ segment, onClose, entry, bind, form }: MessageFormProps) {
  const save = useSave(salonStandaloneMessage, {
    form,
    refused: 'Send failed',
    done: () => {
      said('Sent');
      onClose();
    },
  });
  const { message } = entry;
  return (
    <>
      <Field
        label={`Message to: ${segment.name}`}
        kind="note"
        hint="Type your message…"
        note={`${message.length} chars`}
        {...bind('message')}
      />
      <Button
        label="Send Message"
        busyLabel="Sending…"
        {...save.button(message.trim() && { segment: segment.id, message })}
      />
    </>
  );
}

/** Who has stopped coming. */
export function LapsedClientsScreen() {
  const lapsed = useLoad(salonStandaloneLapsed);
  return (
    <RecordList
      title="Lapsed clients"
      load={lapsed}
      rows={answer => answer.clients}
      empty="No lapsed clients"
      head={({ count, avg_days, clients = [] }) => (
        <Figures
          stats={[
            { label: 'Lapsed', value: count ?? (clients.length || undefined) },
            { label: 'Avg days since', value: avg_days === undefined ? undefined : `${avg_days}d` },
          ]}
        />
      )}
      row={({ id, name, phone, last_visit, days_since }) => ({
        key: id,
        title: name,
        lines: [join(phone, last_visit && `last: ${last_visit}`)],
        pill: { text: days_since === undefined ? 'lapsed' : `${days_since}d ago`, ink: 'warn' },
      })}
    />
  );
}
