/*
 * Answers the support desk's ticket screens, from taking a job in to resolving it. A new ticket
 * first finds or files its client, then the device, and stores only their ids. Lists are drawn
 * through rows and workRows of the shared records, so they follow each change of state. State
 * changes go through a single handler, which keeps to the moves that STATES allows.
 */
import * as calls from '../../src/verticals/itsupport/calls';
import { STATES } from '../../src/verticals/itsupport/looks';
import { digits, isSame, nextId, now, on, refuse } from '../practice';
import { daysSince, hoursIn, isOpen, type Records, refOf, SLA } from './records';

/** The bench: tickets, their states and the hours that went into them. */
export function desk(records: Records) {
  const { clients, devices, tickets, work, rows, workRows } = records;

  /** Who is on file with this name, and with no other number. */
  const clientFor = (name: string, phone: string) => {
    // A number missing on either side does not stand in the way of a match. The same name with two
    // different numbers makes two clients.
    const isKnown = (one: (typeof clients)[number]) =>
      isSame(one.name, name) && (!phone || !one.phone || digits(one.phone) === digits(phone));
    const known = clients.find(isKnown);
    const client = known ?? { id: nextId(clients), name, phone };
    if (!known) clients.push(client);
    // Fills in a number that was missing and leaves a known one alone.
    client.phone ||= phone;
    return client.id;
  };
  const deviceFor = (client_id: number, name: string, device_type: string, serial?: string) => {
    // With a serial number, only that decides and the name is ignored. Devices of other clients
    // are never matched.
    const isKnown = (one: (typeof devices)[number]) =>
      one.client_id === client_id &&
      (serial ? isSame(one.serial_number, serial) : isSame(one.name, name));
    const known = devices.find(isKnown);
    if (known) return known.id;
    const id = nextId(devices);
    devices.push({ id, client_id, device_type, name, serial_number: serial });
    return id;
  };
  const inState = (state: calls.TicketState) => rows(one => one.state === state);

  return [
    on(
      calls.itTicket,
      ({ client_name, client_phone, device_name, serial_number, ...entry }) => {
        const client_id = clientFor(client_name, client_phone);
        const { device_type = 'other' } = entry;
        // A serial number alone is enough to file a device, under its type as the name. With
        // neither name nor serial the ticket has no device.
        const name = device_name ?? (serial_number ? device_type : undefined);
        const device_id = name ? deviceFor(client_id, name, device_type, serial_number) : undefined;
        const id = nextId(tickets);
        // Id, state and time come after the entry, so the request can not set them.
        tickets.push({ ...entry, id, client_id, device_id, state: 'new', created_at: now() });
        return { ref: refOf(id) };
      },
      'client_name',
      'description',
    ),
    on(calls.itTicketsToday, () => rows(one => !daysSince(one.created_at))),
    on(calls.itTicketsBoard, () => ({
      columns: {
        new: inState('new'),
        assigned: inState('assigned'),
        in_progress: inState('in_progress'),
        waiting_parts: inState('waiting_parts'),
        resolved: inState('resolved'),
      },
    })),
    on(calls.itTicketsReady, () => rows(one => one.state === 'resolved' && one.device_type)),
    on(calls.itTicketsOverdue, () =>
      rows(
        one =>
          isOpen(one) &&
          one.state !== 'resolved' &&
          Date.now() - Date.parse(one.created_at) > SLA[one.priority][1] * 3_600_000,
      ),
    ),
    on(calls.itTicketDetail, ({ id }) => {
      const one = records.ticket(id);
      return {
        ticket: {
          ...records.rowOf(one),
          service_name: records.serviceOf(one)?.name,
          time_entries: workRows(({ ticket_id }) => ticket_id === one.id),
          payment_state: records.billingOf(one),
          total_cost: records.costOf(one),
        },
      };
    }),
    on(calls.itTicketState, ({ id, state, ...found }, who) => {
      const one = records.ticket(id);
      // Both refusals come before the first change, so a refused move leaves the ticket as it was.
      if (!STATES[one.state].next.includes(state)) refuse('This ticket can not go there');
      if (state === 'resolved') {
        // The resolution must come with this very request; one already on the ticket does not
        // count.
        if (!found.resolution) refuse('Please describe the resolution');
        one.resolved_at = now();
      }
      // The first move out of the starting state sets the start, and later ones keep it.
      one.started_at ??= now();
      // Whoever moves a ticket that nobody has becomes its technician; an assigned one stays with
      // its technician.
      one.technician_id ??= who.id;
      return Object.assign(one, { state }, found);
    }),
    on(calls.itTimeLog, () => {
      const entries = workRows(() => true);
      return {
        total_hours: hoursIn(work),
        billable_hours: hoursIn(entries.filter(({ billable }) => billable)),
        entries,
      };
    }),
    on(calls.itMyTickets, (_, who) => rows(one => one.technician_id === who.id && isOpen(one))),
    on(calls.itMyTime, (_, who) => {
      const entries = workRows(({ technician_id }) => technician_id === who.id);
      return { total_hours: hoursIn(entries), entries };
    }),
  ];
}
