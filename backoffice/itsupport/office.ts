/*
 * Answers the calls about invoices, contracts, clients, devices, technicians, the service
 * catalogue and the promised times. Small row helpers join a table entry with names, counts and
 * sums at the moment of the call, so none of these derived figures is stored. Handlers that create
 * or pay something change the arrays of the records in place, and later answers, the reports among
 * them, see the change. New invoices go through billTicket and billFee, which set the number and
 * the due date.
 */
import { dayOf, formatDay, humanize, join, wholeMoney } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/itsupport/calls';
import { byId, cents, day, isSame, nextId, on, percent, refuse, sum } from '../practice';
import { hoursIn, isOpen, type Records, SLA, totalOf } from './records';

/** Money, contracts and the registers. */
export function office(records: Records) {
  const { clients, devices, services, contracts, tickets, invoices, client, rows } = records;

  // Payment is tested first, so an invoice paid late still reads 'paid'. The date test is strict:
  // an unpaid invoice due today is 'sent' and becomes 'overdue' tomorrow.
  const invoiceRow = (one: (typeof invoices)[number]): calls.Invoice => ({
    id: one.id,
    client_name: client(one.client_id).name,
    total: one.total,
    due_date: one.due,
    payment_state: one.paid ? 'paid' : one.due < day() ? 'overdue' : 'sent',
  });
  const contractRow = (one: (typeof contracts)[number]) => {
    // Counts work booked on this contract, not all work for the client. Contract 1 starts with
    // entries of 4, 2.5 and 3 hours, so 9.5 are used against 8 and itUtilization shows 1.5 hours
    // over.
    const hours_used = hoursIn(records.work.filter(({ contract_id }) => contract_id === one.id));
    return {
      ...one,
      client_name: client(one.client_id).name,
      hours_used,
      utilization_pct: percent(hours_used, one.hours_per_cycle),
    };
  };
  // The type is derived, so a walk-in becomes 'contract' as soon as a contract is added for them.
  // Resolved tickets still count in open_tickets, because isOpen leaves out closed ones alone.
  const clientRow = (one: (typeof clients)[number]) => ({
    ...one,
    client_type: contracts.some(({ client_id }) => client_id === one.id) ? 'contract' : 'walk-in',
    device_count: devices.filter(({ client_id }) => client_id === one.id).length,
    open_tickets: tickets.filter(ticket => ticket.client_id === one.id && isOpen(ticket)).length,
  });
  const deviceRow = (device: (typeof devices)[number]) => {
    const repair_history = rows(({ device_id }) => device_id === device.id);
    // The history comes newest first, so this finds the latest opened ticket that has been
    // resolved. Where there is none, last_service stays undefined.
    const last = repair_history.find(({ resolved_at }) => resolved_at)?.resolved_at;
    return {
      ...device,
      client_name: client(device.client_id).name,
      ticket_count: repair_history.length,
      last_service: last && dayOf(new Date(last)),
      repair_history,
    };
  };
  // A ticket nobody has taken has no technician_id and so matches no one.
  const ticketsOf = (id: number) => rows(({ technician_id }) => technician_id === id);

  return [
    on(calls.itInvoiceCreate, ({ ticket_id }) => ({
      invoice: records.billTicket(records.ticket(ticket_id)),
    })),
    on(calls.itInvoicePay, ({ id, ref }) => {
      const invoice = byId(invoices, id, 'invoice');
      if (invoice.paid) refuse('This invoice is paid already');
      // Writes into the table's own entry, so the payment counts in itBillingToday and in the
      // reports at once.
      return { invoice: Object.assign(invoice, { ref, paid: day() }) };
    }),
    on(calls.itInvoicesOwed, () => {
      // Everything unpaid counts here, also what is not due yet; the arrears in the reports take
      // the overdue part.
      const owed = invoices.filter(({ paid }) => !paid);
      return { total: totalOf(owed), invoices: owed.map(invoiceRow) };
    }),
    on(calls.itBillingToday, () => {
      // invoiced and owed look at invoices issued today, while collected takes whatever was paid
      // today, whenever it was issued. The starting books give 3000 invoiced and 3750 + 3250.5 =
      // 7000.5 collected.
      const fresh = invoices.filter(({ date }) => date === day());
      return {
        invoiced: totalOf(fresh),
        collected: totalOf(invoices.filter(({ paid }) => paid === day())),
        owed: totalOf(fresh.filter(({ paid }) => !paid)),
        invoices: fresh.map(invoiceRow),
      };
    }),
    on(calls.itInvoices, () =>
      invoices
        .map(({ client_id, total, date }) => ({
          name: join(client(client_id).name, wholeMoney(total), formatDay(date)),
        }))
        .reverse(),
    ),
    on(calls.itPayments, () =>
      invoices
        .filter(({ paid }) => paid)
        .sort((a, b) => String(b.paid).localeCompare(String(a.paid)))
        .map(({ client_id, total, paid = '', ref }) => ({
          name: join(client(client_id).name, wholeMoney(total), ref, formatDay(paid)),
        })),
    ),

    on(calls.itContracts, () => contracts.map(contractRow)),
    on(calls.itContractCreate, ({ client_id, name, ...terms }) => {
      // The client's name goes into the answer and also names the contract when the caller sends
      // no name.
      const { name: client_name } = client(client_id);
      const contract = { id: nextId(contracts), client_id, name: name ?? client_name, ...terms };
      contracts.push(contract);
      // The first month is billed on the day the contract is made; a fee of 0 raises no invoice.
      if (terms.monthly_fee) records.billFee(contract);
      return { contract: { client_name } };
    }),
    on(calls.itUtilization, () =>
      contracts.map(contractRow).map(({ hours_per_cycle, ...contract }) => ({
        ...contract,
        hours_sold: hours_per_cycle,
        overage_hours: Math.max(0, contract.hours_used - hours_per_cycle),
        overage_value: cents(
          sum(
            tickets.filter(one => one.client_id === contract.client_id && !records.invoiceOf(one)),
            ({ extra }) => extra,
          ),
        ),
      })),
    ),

    on(calls.itClients, ({ search = '' }) =>
      clients.filter(({ name, phone }) => matches(search, name, phone)).map(clientRow),
    ),
    on(
      calls.itClientCreate,
      entry => {
        clients.push({ id: nextId(clients), ...entry });
        return entry;
      },
      'name',
    ),
    on(calls.itClientDetail, ({ id }) => {
      // Works for devices, tickets and contracts alike, since all three carry a client_id.
      const isTheirs = ({ client_id }: { client_id: number }) => client_id === id;
      return {
        client: {
          ...clientRow(client(id)),
          devices: devices.filter(isTheirs),
          recent_tickets: rows(isTheirs),
          contracts: contracts.filter(isTheirs).map(contractRow),
        },
      };
    }),
    on(calls.itDevices, () => devices.map(deviceRow)),
    on(calls.itDeviceDetail, ({ id }) => {
      const device = deviceRow(byId(devices, id, 'device'));
      // The first word is taken as the brand: 'Dell OptiPlex 3080' gives 'Dell' and 'OptiPlex
      // 3080'. A name of one word leaves model_name empty.
      const [brand, ...model] = device.name.split(' ');
      return { device: { ...device, brand, model_name: model.join(' ') } };
    }),
    on(calls.itTechnicians, () =>
      records.staff.map(({ role = '', ...person }) => ({
        ...person,
        role,
        user_id: person.id,
        open_tickets: ticketsOf(person.id).filter(isOpen).length,
        total_tickets: ticketsOf(person.id).length,
      })),
    ),
    on(calls.itTechnicianDetail, ({ user_id }) => {
      const { id, name } = byId(records.staff, user_id, 'person');
      const time_entries = records.workRows(({ technician_id }) => technician_id === id);
      const mine = ticketsOf(id);
      return {
        technician: {
          name,
          total_tickets: mine.length,
          total_hours: hoursIn(time_entries),
          tickets: mine,
          time_entries,
        },
      };
    }),

    on(calls.itServices, () => services),
    on(calls.itServicesManage, ({ action, name = '', default_price = 0 }) => {
      // Without an action the call changes nothing and just lists the catalogue.
      if (action) {
        if (services.some(one => isSame(one.name, name)))
          refuse(`${name} is in the catalogue already`);
        const id = nextId(services);
        // The caller chooses name and price alone; category and hours are fixed here, and there is
        // no parts figure for itPnl to subtract.
        services.push({ id, name, default_price, category: 'Repair', estimated_hours: 1 });
      }
      return { services };
    }),
    on(calls.itSlaTemplates, () =>
      Object.entries(SLA).map(([priority, [answer, repair]]) => ({
        name: `${humanize(priority)}: looked at within ${answer} h, mended within ${repair} h`,
      })),
    ),
  ];
}
