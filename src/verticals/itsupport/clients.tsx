/*
 * Shows the register of an IT support desk: a searchable list of clients, a list of devices, and a
 * detail screen for each. Control runs through `go`: a row in a list opens a detail screen with
 * nothing but an id, and that screen loads its own record by it. From a client the path leads on
 * to its devices and tickets, and from a device to its past tickets. The detail screens share one
 * way of drawing facts, where empty values are dropped, and one way of drawing tickets. Adding a
 * client is the one write made here.
 */
import {
  EntryForm,
  Lines,
  Loaded,
  Note,
  Page,
  Pill,
  plural,
  RecordList,
  type RowItem,
  Rows,
  type ScreenProps,
  SectionLabel,
  useLoad,
  words,
} from '../../kit';
import {
  itClientCreate,
  itClientDetail,
  itClients,
  itDeviceDetail,
  itDevices,
  type PastTicket,
} from './calls';
import { clientPill, dash } from './looks';

/** Everybody who was ever helped. */
export const ClientsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Clients"
    load={useLoad(itClients, {})}
    empty="No clients"
    search={{ hint: 'Search by name or phone...', texts: ({ name, phone }) => [name, phone] }}
    add={{
      label: '+ Add Client',
      // The list decides when the form is open and hands over `onClose`, so the form has no open
      // state of its own here. Only the name must be filled in; a client may be added with no
      // phone, and the number can still arrive later with a ticket.
      form: onClose => (
        <EntryForm
          onClose={onClose}
          fields={{
            name: { label: 'Client name *', kind: 'name', need: true },
            phone: { label: 'Phone', kind: 'phone' },
          }}
          call={itClientCreate}
          button="Add Client"
          busyLabel="Adding..."
          refused="Could not add client"
          done={({ name }) => ['Client Added', name]}
        />
      ),
    }}
    row={({ id, name, phone, device_count, open_tickets, client_type }) => ({
      key: id,
      title: name,
      lines: [phone, `${device_count} devices · ${open_tickets} open`],
      pill: clientPill(client_type),
      onPress: () => go('client-detail', { id }),
    })}
  />
);

/**
 * Builds the same row for a client's recent tickets and a device's repairs, so a change here shows
 * on both screens. `length` is a plain cut with no dots added: with 60, a description of 75
 * characters loses its last 15. A ticket with no description yields an undefined line, not an
 * error.
 */
const ticketRow = (ticket: PastTicket, go: ScreenProps['go'], length: number): RowItem => ({
  key: ticket.id,
  title: ticket.ref,
  lines: [ticket.description?.slice(0, length)],
  right: words(ticket.state),
  onPress: () => go('ticket-detail', { id: ticket.id }),
});

/** What is known; what nobody wrote down is left out. */
const Facts = ({ of }: { of: Record<string, string | undefined> }) => (
  <Lines
    lines={Object.entries(of).map(([label, value]) => ({ label, value: value || undefined }))}
  />
);

/** One client, with all that the desk looks after. */
export function ClientScreen({ id, go }: ScreenProps & { id: number }) {
  const load = useLoad(itClientDetail, { id });
  // The title is drawn outside `Loaded`, so it has to work before there is any data. The empty
  // object keeps the destructuring from throwing; the name then reads "Client", and the undefined
  // type leaves the pill out.
  const { name = 'Client', client_type } = load.data?.client ?? {};
  return (
    <Page title={name} action={client_type && <Pill {...clientPill(client_type)} />}>
      <Loaded load={load}>
        {({ client }) => {
          // An answer can arrive without a client in it. This has to come before the destructuring
          // below, which would throw on undefined.
          if (!client) return <Note>Client not found</Note>;
          // A list left out of the answer counts as empty, so its heading reads "(0)" and `map`
          // still works. The defaults cover undefined only, not null.
          const { devices = [], recent_tickets = [], contracts = [] } = client;
          return (
            <>
              <Facts of={{ Phone: client.phone, Email: client.email, Address: client.address }} />
              <Rows
                label={`Devices (${devices.length})`}
                rows={devices.map(({ id, name, device_type, serial_number }) => ({
                  key: id,
                  title: name,
                  lines: [dash(device_type, serial_number)],
                  // This `id` is the device's. It shadows the client's `id` from the props, so
                  // renaming the one in the `map` would silently open the wrong record.
                  onPress: () => go('device-detail', { id }),
                }))}
              />
              <Rows
                label={`Recent Tickets (${recent_tickets.length})`}
                rows={recent_tickets.map(ticket => ticketRow(ticket, go, 60))}
              />
              {contracts.length ? (
                <Rows
                  label={`Contracts (${contracts.length})`}
                  rows={contracts.map(one => ({
                    key: one.id,
                    title: one.name,
                    lines: [
                      dash(
                        `${one.hours_used}h / ${one.hours_per_cycle}h`,
                        `${one.utilization_pct ?? 0}%`,
                      ),
                    ],
                  }))}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** Every device that came over the counter with a name. */
export const DevicesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Device Register"
    line={devices => plural(devices.length, 'device')}
    load={useLoad(itDevices)}
    empty="No devices registered"
    search={{
      hint: 'Search by device, client or serial...',
      texts: ({ name, client_name, serial_number }) => [name, client_name, serial_number],
    }}
    row={({ id, name, device_type, client_name, serial_number, ticket_count, last_service }) => ({
      key: id,
      title: name,
      lines: [
        client_name,
        serial_number && `S/N: ${serial_number}`,
        dash(`${ticket_count} repairs`, last_service && `last: ${last_service}`),
      ],
      pill: { text: device_type },
      onPress: () => go('device-detail', { id }),
    })}
  />
);

/** One device, and what was done to it. */
export function DeviceScreen({ id, go }: ScreenProps & { id: number }) {
  // The title and subtitle read `load.data` with optional chaining because they are drawn outside
  // `Loaded`, also while nothing has arrived.
  const load = useLoad(itDeviceDetail, { id });
  return (
    <Page title={load.data?.device?.name ?? 'Device'} line={load.data?.device?.device_type}>
      <Loaded load={load}>
        {({ device }) => {
          if (!device) return <Note>Device not found</Note>;
          const { repair_history = [], config_notes } = device;
          return (
            <>
              <Facts
                of={{
                  Brand: device.brand,
                  Model: device.model_name,
                  'S/N': device.serial_number,
                  OS: device.os,
                  Client: device.client_name,
                }}
              />
              {config_notes ? (
                <>
                  <SectionLabel>Config Notes</SectionLabel>
                  <Note>{config_notes}</Note>
                </>
              ) : null}
              <Rows
                label={`Repair History (${repair_history.length})`}
                rows={repair_history.map(ticket => ticketRow(ticket, go, 80))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
