/*
 * Books an appointment from two drafts, one about the client and one about the time, which are
 * sent as a single request. The client is picked from a search, entered as new, or left out, and
 * that choice decides which part of the form is shown and which client fields are sent. `useSlot`
 * supplies the fields for the time and the summary above the button. The drafts are kept apart so
 * that the next client can be chosen while a booking is still on its way.
 */
import {
  Button,
  Field,
  join,
  Link,
  LoadFailure,
  Note,
  notice,
  Page,
  Rows,
  type ScreenProps,
  said,
  today,
  useDraft,
  useLoad,
  usePause,
  useSave,
} from '../../kit';
import { appointmentBook, appointmentClients, type Client } from './calls';
import { clock, longDay } from './looks';
import { useSlot } from './slot';

/**
 * The client draft when empty. `name` serves twice: as the text of the search, and as the name of
 * a new client.
 */
const NOBODY = {
  known: undefined as Client | undefined,
  isNew: false,
  name: '',
  phone: '',
  notes: '',
};

/** Books a client, a new one or nobody, into a provider's day. */
export function BookScreen({ date = today(), goInstead }: ScreenProps & { date?: string }) {
  // `known` and `isNew` say whom the draft is about, so a note is kept with its client and does
  // not pass to the next one.
  const client = useDraft(NOBODY, { about: ['known', 'isNew'] });
  // Another client may come at the same time.
  const time = useDraft({ provider_id: 0, service_id: 0, date, time_start: 0 }, { about: false });
  const { known, isNew, phone, notes } = client.entry;
  // The name of a picked client wins over what was typed. Empty means that nobody was named, which
  // is allowed.
  const name = (known?.name ?? client.entry.name).trim();
  const who = name || 'No client';
  const { fields, summary, slot, failed } = useSlot(time.entry, time.edit, who);
  const save = useSave(appointmentBook, {
    form: [client.form, time.form],
    refused: 'Could not book',
    failed,
    // Speaks of what was sent, not of what the form shows: by now it may hold the next client and
    // another time.
    done: (_, sent) => {
      said('Booked', join(who, longDay(sent.date), clock(sent.time_start)));
      // Whoever comes next comes today, also after a look at another day's diary.
      if (date !== today()) goInstead('book');
    },
  });
  // Nothing to send until the slot is complete and a new client has a name. A known client goes by
  // id alone, a new one by name and phone, and nobody adds no client field at all.
  const booking = slot &&
    (!isNew || name) && {
      ...slot,
      notes: notes.trim(),
      ...(known
        ? { client_id: known.id }
        : isNew && { client_name: name, client_phone: phone.trim() }),
    };
  /** They come on the day that the form shows now, whatever the next one begins with. */
  const holdDay = () => time.edit({ date: time.entry.date });
  const button = save.button(booking);
  // Takes the place of booking when a name was typed but nobody picked; otherwise the appointment
  // would be made for nobody and the name lost.
  const askWho = () => notice(`Who is ${name}?`, 'Tap one of those found, or add a new client.');
  return (
    <Page
      title="Book an appointment"
      footer={
        <>
          {summary}
          <Button
            label="Book"
            busyLabel="Booking..."
            {...button}
            onPress={known || isNew || !name ? button.onPress : askWho}
          />
        </>
      }
    >
      {known ? (
        <Rows
          label="Client"
          rows={[
            {
              title: name,
              lines: [known.phone],
              actions: [{ label: 'Change', onPress: () => client.edit({ known: undefined }) }],
            },
          ]}
        />
      ) : isNew ? (
        <>
          <Field label="New client's name" kind="name" {...client.bind('name')} />
          <Field label="Phone" kind="phone" hint="07xx xxx xxx" {...client.bind('phone')} />
          <Link
            label="Not a new client"
            onPress={() => client.edit({ isNew: false, name: '', phone: '' })}
          />
        </>
      ) : (
        <ClientSearch
          {...client.bind('name')}
          onPick={({ id, name = '?', phone }) => {
            client.bind('known').onChange({ id, name, phone }, name);
            client.edit({ name: '' });
            holdDay();
          }}
          onNew={() => {
            holdDay();
            // What was searched for is carried over. Text with a digit in it, like 0712, becomes
            // the phone; other text becomes the name with capitals, so "ann wairimu" turns into
            // "Ann Wairimu".
            client.edit({
              isNew: true,
              ...(/\d/.test(name)
                ? { name: '', phone: name }
                : { name: name.replace(/(^| )\w/g, first => first.toUpperCase()) }),
            });
          }}
        />
      )}
      {fields}
      <Field label="Notes (optional)" kind="note" {...client.bind('notes')} />
    </Page>
  );
}

/**
 * How many matches are asked for at a time; the note below the list tells how many more there are.
 */
const OFFERED = 5;

interface ClientSearchProps {
  value: string;
  onChange: (typed: string) => void;
  onPick: (client: Client) => void;
  onNew: () => void;
}

/** Finds who is on the books already. */
function ClientSearch({ onPick, onNew, ...field }: ClientSearchProps) {
  // Follows the typing only after a pause, which spares a request for each letter.
  const search = usePause(field.value.trim());
  // An empty field passes null in place of a question, so there is no list before something is
  // typed.
  const clients = useLoad(appointmentClients, search ? { search, limit: OFFERED } : null);
  // Both defaults keep the note about further matches away while nothing has been found: 0 is not
  // more than 0. With 12 in all and 5 shown it says 7 more.
  const { clients: found = [], total = 0 } = clients.data ?? {};
  return (
    <>
      <Field label="Search a client by name or phone..." kind="search" {...field} />
      <LoadFailure load={clients} title="Could not search the clients" />
      {clients.data ? (
        <Rows
          empty="Nobody found: add a new client"
          rows={found.map(client => ({
            key: client.id,
            title: client.name || '?',
            lines: [client.phone],
            onPress: () => onPick(client),
          }))}
        />
      ) : null}
      {total > found.length ? (
        <Note>{`${total - found.length} more: type to find them`}</Note>
      ) : null}
      <Link label="+ New client" onPress={onNew} />
    </>
  );
}
