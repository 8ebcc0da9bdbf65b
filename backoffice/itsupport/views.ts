/*
 * Maps table entries to the shapes declared with the calls. Names are looked up by id and labels
 * are put together while mapping, and the source tables stay untouched. The list builders filter
 * the raw entries first and map afterwards, so their conditions are written against table fields.
 */
import { formatDay, join, wholeMoney } from '../../src/kit/format';
import type { Contract, Invoice, Ticket, TimeEntry } from '../../src/verticals/itsupport/calls';
import { cents, day, percent, sum } from '../practice';
import { daysSince, type Records } from './records';

/**
 * The number is padded to four digits, so INV and 12 give INV-0012; longer numbers are not cut.
 */
const numbered = (letter: string, id: number) => `${letter}-${String(id).padStart(4, '0')}`;

/** The records as the app reads them. */
export const viewsOf = (records: Records) => {
  const { client, devices, tickets, nameOf, hoursUsed } = records;
  type One = Records['tickets'][number];

  // Copies field by field, so a new field on the ticket does not reach the app until it is added
  // here. extra, for one, is left out.
  const ticketRow = (one: One): Ticket => {
    const { name, phone } = client(one.client_id);
    return {
      id: one.id,
      ref: numbered('T', one.id),
      state: one.state,
      priority: one.priority,
      created_at: one.created_at,
      resolved_at: one.resolved_at,
      days_open: daysSince(one.created_at),
      client_name: name,
      client_phone: phone,
      device_type: one.device_type,
      device_name: devices.find(({ id }) => id === one.device_id)?.name,
      technician_name: nameOf(one.technician_id),
      description: one.description,
    };
  };
  // No invoice means 'draft'. Lateness plays no part here: an unpaid invoice past its due date is
  // still 'invoiced', while invoiceRow calls it 'overdue'.
  const billingOf = (one: One): 'draft' | 'invoiced' | 'paid' => {
    const invoice = records.invoiceOf(one);
    return invoice ? (invoice.paid ? 'paid' : 'invoiced') : 'draft';
  };
  /** The newest first. */
  const rows = (wanted: (one: One) => unknown) => tickets.filter(wanted).map(ticketRow).reverse();

  const workRow = (entry: Records['work'][number]): TimeEntry => ({
    id: entry.id,
    ticket_id: entry.ticket_id,
    ticket_ref: numbered('T', entry.ticket_id),
    hours: entry.hours,
    technician_id: entry.technician_id,
    technician_name: nameOf(entry.technician_id),
    client_name: client(records.ticket(entry.ticket_id).client_id).name,
    billable: entry.billable,
    date: entry.date,
    description: entry.description,
  });
  // Orders by date, newest first, and within one day by the higher id, so the result does not
  // depend on the order of the table.
  const workRows = (wanted: (entry: Records['work'][number]) => unknown) =>
    records.work
      .filter(wanted)
      .map(workRow)
      .sort((a, b) => b.date.localeCompare(a.date) || b.id - a.id);

  // The state is worked out at each call from paid and due, with payment tested first. Unpaid and
  // due today is still 'sent'; from the next day on it is 'overdue'. The name packs number,
  // client, total and date into one line of text.
  const invoiceRow = (one: Records['invoices'][number]): Invoice => {
    const { name: client_name, phone: client_phone } = client(one.client_id);
    return {
      id: one.id,
      name: join(numbered('INV', one.id), client_name, wholeMoney(one.total), formatDay(one.date)),
      client_name,
      client_phone,
      total: one.total,
      due_date: one.due,
      payment_state: one.paid ? 'paid' : one.due < day() ? 'overdue' : 'sent',
    };
  };

  const contractRow = (one: Records['contracts'][number]): Contract => ({
    id: one.id,
    client_id: one.client_id,
    client_name: client(one.client_id).name,
    name: one.name,
    hours_per_cycle: one.hours_per_cycle,
    hours_used: hoursUsed(one),
    utilization_pct: percent(hoursUsed(one), one.hours_per_cycle),
    monthly_fee: one.monthly_fee,
  });

  return { ticketRow, billingOf, rows, workRow, workRows, invoiceRow, contractRow };
};

/**
 * Adds first and rounds the sum afterwards; any list whose entries carry a total will do.
 */
export const totalOf = (list: readonly { total: number }[]) =>
  cents(sum(list, ({ total }) => total));
