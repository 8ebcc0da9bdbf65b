/*
 * Takes in a repair or service request at the counter and sends it as one ticket. The draft holds
 * what was typed, and each render derives from it the trimmed request, or a falsy value that
 * leaves the button nothing to send. Known clients feed the name field and the check made before
 * sending; the services feed the optional choice. Pressing the button first asks who is meant, if
 * that is unclear, and sends only when there was nothing to ask.
 */
import {
  asksWho,
  Button,
  bindPerson,
  Choices,
  Field,
  Loaded,
  LoadFailure,
  money,
  Page,
  said,
  useDraft,
  useLoad,
  useSave,
  wordChoices,
} from '../../kit';
import { itClients, itServices, itTicket, type Priority } from './calls';

const DEVICE_TYPES = [
  { value: 'laptop', label: 'Laptop' },
  { value: 'desktop', label: 'Desktop' },
  { value: 'printer', label: 'Printer' },
  { value: 'router', label: 'Router' },
  { value: 'phone', label: 'Phone' },
  { value: 'ups', label: 'UPS' },
  { value: 'server', label: 'Server' },
  { value: 'other', label: 'Other' },
];

const PRIORITIES = wordChoices(['low', 'medium', 'high', 'urgent'] as const);

/** The counter: who comes with what, and what is wrong with it. */
export function LogTicketScreen() {
  const { entry, bind, form, edit } = useDraft({
    name: '',
    phone: '',
    device_type: '',
    device_name: '',
    serial_number: '',
    description: '',
    service_id: undefined as number | undefined,
    priority: 'medium' as Priority,
  });
  const services = useLoad(itServices);
  const clients = useLoad(itClients, {});
  // `done` only reports the number and does not empty the fields. That goes through `form`, and
  // text typed for the next client while the answer was under way stays.
  const save = useSave(itTicket, {
    form,
    refused: 'Could not log ticket. Please try again.',
    done: ({ ref }) => {
      said('Ticket Logged', `Ticket ${ref} logged successfully`);
    },
  });
  const { device_type, service_id, priority } = entry;
  const client_name = entry.name.trim();
  const description = entry.description.trim();
  // Name and description are the two required parts; if either is blank, this is an empty string
  // and not a request. The device fields count only while a type is chosen: tapping "Laptop" again
  // hides the name field, and a leftover "HP ProBook 450" must not be sent unseen.
  const ticket = client_name &&
    description && {
      client_name,
      client_phone: entry.phone.trim(),
      device_type: device_type || undefined,
      device_name: (device_type && entry.device_name.trim()) || undefined,
      serial_number: (device_type && entry.serial_number.trim()) || undefined,
      description,
      service_id,
      priority,
    };
  const button = save.button(ticket);
  // Built outside `Loaded`, so it has to cope with services not there yet. A price of 1500 gives
  // "Windows installation (KSh 1,500)"; a price of 0 or none shows the name alone.
  const options = (services.data ?? []).map(({ id, name, default_price }) => ({
    value: id,
    label: default_price ? `${name} (${money(default_price)})` : name,
  }));

  return (
    <Page
      title="Log a Ticket"
      line="Walk-in repair or service request"
      footer={
        <Button
          label="Log Ticket"
          {...button}
          onPress={async () => (await asksWho(entry, clients.data)) || button.onPress()}
        />
      }
    >
      <Field
        label="Client Name *"
        kind="name"
        hint="e.g. Grace Njeri"
        {...bindPerson(entry, edit, clients.data)}
      />
      <LoadFailure load={clients} title="Could not load the clients to suggest" />
      <Field label="Client Phone" kind="phone" hint="+254..." {...bind('phone')} />
      <Choices
        optional
        label="Device Type"
        options={DEVICE_TYPES}
        value={device_type}
        onChange={type => edit({ device_type: type === device_type ? '' : type })}
      />
      {device_type ? (
        <>
          <Field label="Device Name" hint="e.g. HP ProBook 450" {...bind('device_name')} />
          <Field label="Serial Number" hint="Optional" {...bind('serial_number')} />
        </>
      ) : null}
      <Field
        label="Description *"
        kind="note"
        hint="What's the problem?"
        {...bind('description')}
      />
      <Loaded load={services} failed="Could not load the services">
        {() => (
          <Choices
            optional
            label="Service"
            options={options}
            value={service_id}
            onChange={id => edit({ service_id: id === service_id ? undefined : id })}
          />
        )}
      </Loaded>
      <Choices label="Priority" options={PRIORITIES} {...bind('priority')} />
    </Page>
  );
}
