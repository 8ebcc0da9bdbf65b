/*
 * Collects a customer, a service and a quantity in one draft and posts them as a new ticket. The
 * service list is loaded when the screen opens and feeds the choices. On each render the draft is
 * turned into either a payload or something falsy, and `save.button` gets that result, so what
 * must be filled in is decided in one place. A successful save is answered with a message that
 * names the ticket.
 */
import {
  Button,
  Choices,
  Field,
  isValid,
  Loaded,
  money,
  Note,
  Page,
  readWhole,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryStandaloneServices, laundryStandaloneTicket } from './calls';

/** Takes one customer's work in as one ticket, and is ready for the next at once. */
export function IntakeScreen() {
  const services = useLoad(laundryStandaloneServices);
  const { entry, bind, form } = useDraft({
    name: '',
    phone: '',
    service: undefined as number | undefined,
    quantity: '1',
    notes: '',
  });
  const save = useSave(laundryStandaloneTicket, {
    form,
    refused: 'Could not create ticket',
    // Falls back from the ticket number to the id, then to a dash, so the message still reads well
    // when the reply carries neither.
    done: ({ ticket_number, id }) => said(`Ticket #${ticket_number || id || '—'} created`),
  });
  const { name, phone, service, notes } = entry;
  const quantity = readWhole(entry.quantity, 1);
  // Falsy until there is a name that is more than spaces, a chosen service and a quantity that
  // reads as valid; phone and notes may stay empty and are sent as ''. A quantity of 0 goes out as
  // 1, because `quantity || 1` treats 0 as not given.
  const ticket = name.trim() &&
    service &&
    isValid(quantity) && {
      customer_name: name.trim(),
      customer_phone: phone.trim(),
      service_id: service,
      quantity: quantity || 1,
      notes: notes.trim(),
    };
  return (
    <Page
      title="New ticket"
      line="Items, service, and when it will be ready."
      footer={<Button label="Create ticket" busyLabel="Creating..." {...save.button(ticket)} />}
    >
      <Field label="Customer name" kind="name" hint="Full name" {...bind('name')} />
      <Field label="Phone (optional)" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <Loaded load={services}>
        {list =>
          list.length ? (
            <Choices
              label="Service"
              options={list.map(({ id, name: label, price }) => ({
                value: id,
                label,
                sub: typeof price === 'number' ? money(price) : 'KSh —',
              }))}
              {...bind('service')}
            />
          ) : (
            <Note>No services configured</Note>
          )
        }
      </Loaded>
      <Field label="Quantity (pieces/bags)" kind="whole" {...bind('quantity')} />
      <Field
        label="Notes (optional)"
        kind="note"
        hint="Special instructions..."
        {...bind('notes')}
      />
    </Page>
  );
}
