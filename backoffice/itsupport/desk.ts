import { may } from '../../src/api/rights';
import * as calls from '../../src/verticals/itsupport/calls';
import { STATES } from '../../src/verticals/itsupport/looks';
import { byId, digits, nextId, now, on, refuse } from '../practice';
import { daysSince, hoursIn, type Records, SLA } from './records';
import { viewsOf } from './views';

const plain = (text: string) => text.trim().toLowerCase().replace(/\s+/g, ' ');

/** The bench: tickets, their states and the hours that went into them. */
export function desk(records: Records) {
  const { clients, devices, tickets, work, staff } = records;
  const { ticketRow, billingOf, rows, workRow, workRows } = viewsOf(records);

  /** The client on file with this phone and a name like this one, or a new one. */
  const clientFor = (name: string, phone: string) => {
    const isKnown = (one: (typeof clients)[number]) => {
      // Sam may be Samuel, but Ian is not Brian.
      const [there, here] = [` ${plain(one.name)}`, ` ${plain(name)}`];
      return phone && digits(phone) === digits(one.phone)
        ? there.includes(here) || here.includes(there)
        : there === here && (!phone || !one.phone || records.contractOf(one.id));
    };
    const known = clients.find(isKnown);
    if (known) {
      known.phone ||= phone;
      return known;
    }
    const client = { id: nextId(clients), name, phone };
    clients.push(client);
    return client;
  };
  const deviceFor = (
    client_id: number,
    name?: string,
    device_type = 'other',
    serial_number?: string,
  ) => {
    if (!name && !serial_number) return;
    const mine = devices.filter(one => one.client_id === client_id);
    const known = mine.find(one =>
      serial_number
        ? plain(one.serial_number ?? '') === plain(serial_number)
        : plain(one.name) === plain(name ?? ''),
    );
    if (known) return known;
    const device = {
      id: nextId(devices),
      client_id,
      device_type,
      name: name || device_type,
      serial_number,
    };
    devices.push(device);
    return device;
  };
  /** Who has the fewest tickets on the bench gets the next one. */
  const nextTechnician = () => {
    const load = (id: number) =>
      tickets.filter(one => one.technician_id === id && records.isOpen(one)).length;
    const [free] = staff.filter(({ owner }) => !owner).sort((a, b) => load(a.id) - load(b.id));
    return free?.id ?? 1;
  };
  const inState = (state: string) => rows(one => one.state === state);

  return [
    on(
      calls.itTicket,
      entry => {
        const client = clientFor(entry.client_name, entry.client_phone);
        const { device_type, device_name, serial_number } = entry;
        const device = deviceFor(client.id, device_name, device_type, serial_number);
        return ticketRow(
          records.logTicket({
            client_id: client.id,
            device_type,
            device_id: device?.id,
            service_id: entry.service_id,
            description: entry.description,
            priority: entry.priority,
          }),
        );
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
        ({ state, priority, created_at }) =>
          state !== 'closed' &&
          state !== 'resolved' &&
          Date.now() - Date.parse(created_at) > SLA[priority][1] * 3_600_000,
      ),
    ),
    on(calls.itTicketDetail, ({ id }) => {
      const one = records.ticket(id);
      const contract = records.contractFor(one);
      return {
        ticket: {
          ...ticketRow(one),
          service_name: records.services.find(({ id }) => id === one.service_id)?.name,
          diagnosis: one.diagnosis,
          resolution: one.resolution,
          time_entries: records.workOn(one).map(workRow),
          payment_state: billingOf(one),
          total_cost: records.costOf(one),
          invoice_id: records.invoiceOf(one)?.id,
          rate_per_hour: records.rateOf(one),
          hours_left: contract && records.hoursLeft(contract, records.workDay(one)),
        },
      };
    }),
    on(calls.itTicketState, ({ id, from, state, diagnosis, resolution }, who) => {
      const one = records.ticket(id);
      if (one.state !== from) refuse('Somebody has moved this ticket already');
      if (!STATES[one.state].next.includes(state)) refuse('This ticket can not go there');
      if (state === 'resolved' && !resolution) refuse('Please describe the resolution');
      one.started_at ??= now();
      one.technician_id ??= state === 'assigned' ? nextTechnician() : who.id;
      if (state === 'resolved') one.resolved_at = now();
      Object.assign(one, {
        state,
        diagnosis: diagnosis ?? one.diagnosis,
        resolution: resolution ?? one.resolution,
      });
      return { done: true };
    }),
    on(calls.itTimeAdd, ({ ticket_id, ...entry }, who) => ({
      charge: records.addWork(records.ticket(ticket_id), { ...entry, technician_id: who.id }),
    })),
    on(calls.itTimeRemove, ({ id }, who) => {
      const { technician_id } = byId(work, id, 'time entry');
      if (!may('business', who) && technician_id !== who.id)
        refuse('Somebody else worked this time');
      records.removeWork(id);
      return { done: true };
    }),
    on(calls.itTimeLog, () => ({
      total_hours: hoursIn(work),
      billable_hours: hoursIn(work.filter(({ billable }) => billable)),
      entries: workRows(() => true),
    })),
    on(calls.itMyTickets, (_, who) =>
      rows(one => one.technician_id === who.id && records.isOpen(one)),
    ),
    on(calls.itMyTime, (_, who) => {
      const entries = workRows(({ technician_id }) => technician_id === who.id);
      return { total_hours: hoursIn(entries), entries };
    }),
  ];
}
