import { useEffect, useRef } from 'react';
import {
  Button,
  Field,
  join,
  Link,
  LoadFailure,
  notice,
  Page,
  Rows,
  said,
  today,
  useDraft,
  useLoad,
  usePause,
  useSave,
} from '../../kit';
import { appointmentBook, appointmentClients } from './calls';
import { clock, longDay } from './looks';
import { useSlot } from './slot';

interface Booker {
  clientId?: number;
  clientName?: string;
  clientPhone?: string;
}

/** Books a client, a new one or nobody, into a provider's day. */
export function AppointmentBookScreen(props: Booker & { date?: string }) {
  const { date = today(), clientId, clientName, clientPhone } = props;
  const { entry, bind, edit, clear } = useDraft(
    {
      client: (clientId ? { clientId, clientName, clientPhone } : undefined) as Booker | undefined,
      isNew: false,
      name: '',
      phone: '',
      provider_id: 0,
      service_id: 0,
      date,
      time_start: 0,
      notes: '',
    },
    { about: 'client' },
  );
  const { client, isNew } = entry;
  const atDesk = useRef(client);
  useEffect(() => {
    atDesk.current = client;
  });
  const name = entry.name.trim();
  const who = client?.clientName || name || 'No client';
  const { fields, summary, slot, failed } = useSlot(entry, edit, who);
  const save = useSave(appointmentBook, {
    refused: 'Could not book',
    failed,
    done: (_, sent) => {
      said('Booked', join(who, longDay(sent.date), clock(sent.time_start)));
      // The next client may have been chosen before the answer came.
      const next = atDesk.current?.clientId === sent.client_id ? undefined : atDesk.current;
      clear();
      bind('client').onChange(next, next?.clientName);
    },
  });
  const booking = slot &&
    (client || !isNew || name) && {
      ...slot,
      notes: entry.notes.trim(),
      ...(client
        ? { client_id: client.clientId }
        : isNew && { client_name: name, client_phone: entry.phone.trim() }),
    };
  const button = save.button(booking);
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
            onPress={client || isNew || !name ? button.onPress : askWho}
          />
        </>
      }
    >
      {client ? (
        <Rows
          label="Client"
          rows={[
            {
              title: client.clientName ?? '',
              lines: [client.clientPhone],
              actions: [{ label: 'Change', onPress: () => edit({ client: undefined }) }],
            },
          ]}
        />
      ) : isNew ? (
        <>
          <Field label="New client's name" kind="name" {...bind('name')} />
          <Field label="Phone" kind="phone" hint="07xx xxx xxx" {...bind('phone')} />
          <Link
            label="Not a new client"
            onPress={() => edit({ isNew: false, name: '', phone: '' })}
          />
        </>
      ) : (
        <ClientSearch
          {...bind('name')}
          onPick={picked => {
            edit({ name: '' });
            bind('client').onChange(picked, picked.clientName);
          }}
          onNew={() =>
            edit({
              isNew: true,
              ...(/\d/.test(name)
                ? { name: '', phone: name }
                : { name: name.replace(/(^| )\w/g, first => first.toUpperCase()) }),
            })
          }
        />
      )}
      {fields}
      <Field label="Notes (optional)" kind="note" {...bind('notes')} />
    </Page>
  );
}

const OFFERED = 5;

interface ClientSearchProps {
  value: string;
  onChange: (typed: string) => void;
  onPick: (client: Booker) => void;
  onNew: () => void;
}

/** Finds who is on the books already. */
function ClientSearch({ onPick, onNew, ...field }: ClientSearchProps) {
  const search = usePause(field.value.trim());
  const clients = useLoad(appointmentClients, search ? { search, limit: OFFERED } : null);
  return (
    <>
      <Field label="Search a client by name or phone..." kind="search" {...field} />
      <LoadFailure load={clients} title="Could not search the clients" />
      {clients.data ? (
        <Rows
          empty="Nobody found: add a new client"
          rows={(clients.data.clients ?? []).map(({ id, name, phone }) => ({
            key: id,
            title: name || '?',
            lines: [phone],
            onPress: () => onPick({ clientId: id, clientName: name, clientPhone: phone }),
          }))}
        />
      ) : null}
      <Link label="+ New client" onPress={onNew} />
    </>
  );
}
