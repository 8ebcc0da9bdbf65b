import { dayOf, formatDay, humanize, join, wholeMoney } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/itsupport/calls';
import { METHODS } from '../../src/verticals/itsupport/looks';
import { byId, cents, day, isSame, nextId, on, refuse, sum } from '../practice';
import { hoursIn, type Records, SLA } from './records';
import { totalOf, viewsOf } from './views';

/** Money, contracts and the registers. */
export function office(records: Records) {
  const { clients, devices, services, contracts, tickets, invoices, client } = records;
  const { rows, ticketRow, workRows, invoiceRow, contractRow } = viewsOf(records);

  const unpaid = () => invoices.filter(({ paid }) => !paid);

  const clientRow = (one: (typeof clients)[number]) => ({
    id: one.id,
    name: one.name,
    phone: one.phone,
    client_type: records.contractOf(one.id) ? 'contract' : 'walk-in',
    device_count: devices.filter(({ client_id }) => client_id === one.id).length,
    open_tickets: rows(ticket => ticket.client_id === one.id && records.isOpen(ticket)).length,
  });
  const person = (id: number) => {
    const mine = rows(({ technician_id }) => technician_id === id);
    return { mine, open: mine.filter(records.isOpen) };
  };

  return [
    on(calls.itInvoiceCreate, ({ ticket_id }) => ({
      invoice: invoiceRow(records.invoiceFor(records.ticket(ticket_id))),
    })),
    on(calls.itInvoicePay, ({ id, method, ref }) => {
      const invoice = byId(invoices, id, 'invoice');
      if (invoice.paid) refuse('This invoice is paid already');
      invoice.paid = { date: day(), method, ref };
      return { invoice: invoiceRow(invoice) };
    }),
    on(calls.itInvoicesOwed, () => ({
      total: totalOf(unpaid()),
      invoices: unpaid()
        .map(invoiceRow)
        .sort((a, b) => String(a.due_date).localeCompare(String(b.due_date))),
      forgotten: tickets
        .filter(one => !records.isOpen(one) && !records.invoiceOf(one))
        .map(one => ({ ...ticketRow(one), total_cost: records.costOf(one) }))
        .filter(({ total_cost }) => total_cost),
    })),
    on(calls.itBillingToday, () => {
      const fresh = invoices.filter(({ date }) => date === day());
      return {
        invoiced: totalOf(fresh),
        collected: totalOf(invoices.filter(({ paid }) => paid?.date === day())),
        owed: totalOf(fresh.filter(({ paid }) => !paid)),
        invoices: fresh.map(invoiceRow).reverse(),
      };
    }),
    on(calls.itInvoices, () => invoices.map(invoiceRow).reverse()),
    on(calls.itPayments, () =>
      invoices
        .flatMap(({ id, client_id, total, paid }) => (paid ? [{ id, client_id, total, paid }] : []))
        .sort((a, b) => b.paid.date.localeCompare(a.paid.date))
        .map(({ id, client_id, total, paid }) => ({
          id,
          name: join(
            client(client_id).name,
            wholeMoney(total),
            join(METHODS.find(({ value }) => value === paid.method)?.label, paid.ref),
            formatDay(paid.date),
          ),
        })),
    ),

    on(calls.itContracts, () => contracts.map(contractRow)),
    on(calls.itContractCreate, ({ client_id, name, ...terms }) => {
      const { name: client_name } = client(client_id);
      if (records.contractOf(client_id)) refuse(`${client_name} has a contract already`);
      if (!terms.hours_per_cycle) refuse('A contract needs hours');
      const contract = records.sell({
        ...terms,
        client_id,
        name: name || `${client_name} Retainer`,
      });
      if (terms.monthly_fee) records.billFee(contract);
      return { contract: contractRow(contract) };
    }),
    on(calls.itUtilization, () =>
      contracts.map(one => {
        const { id, client_name, hours_used, utilization_pct, hours_per_cycle } = contractRow(one);
        const under = records.workUnder(one);
        const unbilled = under.filter(
          ({ ticket_id }) => !records.invoiceOf(records.ticket(ticket_id)),
        );
        return {
          id,
          client_name,
          hours_sold: hours_per_cycle,
          hours_used,
          utilization_pct,
          overage_hours: hoursIn(under.map(({ over: hours }) => ({ hours }))),
          overage_value: cents(sum(unbilled, ({ charge }) => charge)),
        };
      }),
    ),

    on(calls.itClients, ({ search = '' }) =>
      clients
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(clientRow)
        .sort((a, b) => a.name.localeCompare(b.name)),
    ),
    on(
      calls.itClientCreate,
      ({ name, phone }) => {
        const isKnown = clients.some(one => one.name === name && matches(phone, one.phone));
        if (isKnown) refuse(`${name} is on file already`);
        clients.push({ id: nextId(clients), name, phone });
        return { name };
      },
      'name',
    ),
    on(calls.itClientDetail, ({ id }) => {
      const one = client(id);
      return {
        client: {
          ...one,
          ...clientRow(one),
          devices: devices.filter(({ client_id }) => client_id === one.id),
          recent_tickets: rows(({ client_id }) => client_id === one.id).slice(0, 10),
          contracts: contracts.filter(({ client_id }) => client_id === one.id).map(contractRow),
        },
      };
    }),
    on(calls.itDevices, () =>
      devices.map(device => {
        const repairs = rows(({ device_id }) => device_id === device.id);
        const last = repairs.find(({ resolved_at }) => resolved_at)?.resolved_at;
        return {
          ...device,
          client_name: client(device.client_id).name,
          ticket_count: repairs.length,
          last_service: last && dayOf(new Date(last)),
        };
      }),
    ),
    on(calls.itDeviceDetail, ({ id }) => {
      const device = byId(devices, id, 'device');
      return {
        device: {
          ...device,
          client_name: client(device.client_id).name,
          repair_history: rows(({ device_id }) => device_id === device.id),
        },
      };
    }),
    on(calls.itTechnicians, () =>
      records.staff.map(({ id, name, role = '' }) => ({
        id,
        user_id: id,
        name,
        role,
        open_tickets: person(id).open.length,
        total_tickets: person(id).mine.length,
      })),
    ),
    on(calls.itTechnicianDetail, ({ user_id }) => {
      const { name } = byId(records.staff, user_id, 'person');
      const { mine } = person(user_id);
      const time_entries = workRows(({ technician_id }) => technician_id === user_id);
      return {
        technician: {
          name,
          total_tickets: mine.length,
          total_hours: hoursIn(time_entries),
          tickets: mine.slice(0, 10),
          time_entries: time_entries.slice(0, 10),
        },
      };
    }),

    on(calls.itServices, () => services),
    on(calls.itServiceAdd, ({ action, name, default_price }) => {
      if (!action) return { services };
      if (services.some(one => isSame(one.name, name)))
        refuse(`${name} is in the catalogue already`);
      services.push({
        id: nextId(services),
        name,
        default_price,
        category: 'Repair',
        estimated_hours: 1,
        parts: 0,
      });
      return { services };
    }),
    on(calls.itSlaTemplates, () =>
      Object.entries(SLA).map(([priority, [answer, repair]], i) => ({
        id: i + 1,
        name: `${humanize(priority)}: looked at within ${answer} h, mended within ${repair} h`,
      })),
    ),
  ];
}
