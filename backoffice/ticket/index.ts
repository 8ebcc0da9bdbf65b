import type { Person } from '../../src/core/staff';
import { formatDay, formatTime, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/ticket/calls';
import {
  byId,
  cents,
  day,
  nextId,
  on,
  type Practice,
  type Profile,
  refuse,
  sum,
} from '../practice';
import { openRecords, type Ticket } from './records';

export const practice: Practice = {
  name: 'Sherehe Events',
  location: 'Nairobi',
  answers: ticket,
};

/** Where an event can go from where it stands. */
const NEXT: Record<calls.Status, calls.Status[]> = {
  draft: ['open'],
  open: ['live'],
  live: ['closed'],
  closed: ['archived'],
  archived: [],
};

/** What is going on comes first. */
const ORDER: calls.Status[] = ['live', 'open', 'draft', 'closed', 'archived'];

const moment = (when: string) => `${formatDay(when)} ${formatTime(when)}`;
const paid = (list: readonly Ticket[]) => cents(sum(list, one => one.price_paid));
const scanned = (list: readonly Ticket[]) => list.filter(one => one.scan);
const share = (part: number, whole: number) => (whole ? Math.round((part / whole) * 1000) / 10 : 0);

function ticket(staff: Person[], profile: Profile) {
  const records = openRecords(staff);
  const { events, types, gates, tickets, expenses, rules, templates } = records;
  const { gatesOf, soldOf, compsOf, soldOfType, gateFor, cashAt, typeName } = records;
  const contact = { business_phone: '0722 000 700', business_address: 'Moi Avenue, Nairobi' };

  const eventOf = (id: number) => byId(events, id, 'event');
  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Former staff';
  const newest = () => [...events].sort((a, b) => b.date_start.localeCompare(a.date_start));
  const line = (id: number): calls.EventLine => ({
    ...eventOf(id),
    tickets_sold: soldOf(id).length,
    tickets_scanned: scanned(soldOf(id)).length,
    total_revenue: paid(soldOf(id)),
  });
  const gateStatus = ({ event_id, closed }: (typeof gates)[number]) =>
    closed ? 'closed' : eventOf(event_id).status === 'live' ? 'open' : 'waiting';
  const gateLine = (gate: (typeof gates)[number]): calls.Gate => ({
    id: gate.id,
    name: gate.name,
    status: gateStatus(gate),
    cash_expected: cashAt(gate.id),
    variance: gate.closed && cents(gate.closed.counted - gate.closed.expected),
  });
  const soldAt = (gate_id: number) => tickets.filter(one => one.gate_id === gate_id);
  const scansAt = (gate_id: number) => tickets.filter(one => one.scan?.gate_id === gate_id);
  const comps = (id: number): calls.Comp[] =>
    compsOf(id).map(one => ({
      id: one.id,
      guest_name: one.buyer_name,
      guest_phone: one.buyer_phone,
      reason: one.reason,
      ticket_number: one.ticket_number,
      admitted: Boolean(one.scan),
    }));
  const spentOn = (id: number) => expenses.filter(one => one.event_id === id);
  const figures = (id: number) => {
    const revenue = paid(soldOf(id));
    const total_expenses = cents(sum(spentOn(id), one => one.amount));
    return { revenue, total_expenses, net: cents(revenue - total_expenses) };
  };
  const dateOf = (id: number) => formatDay(eventOf(id).date_start.slice(0, 10));
  const checkOnSale = (id: number, ...when: calls.Status[]) => {
    const { name, status } = eventOf(id);
    if (!when.includes(status)) refuse(`${name} is not on sale: it is ${status}`);
  };

  return [
    on(calls.ticketEvents, ({ status }) => ({
      events: newest()
        .filter(event => !status || event.status === status)
        .sort((a, b) => ORDER.indexOf(a.status) - ORDER.indexOf(b.status))
        .map(({ id }) => line(id)),
    })),
    on(calls.ticketEvent, ({ event_id }) => ({
      event: {
        ...line(event_id),
        types: types
          .filter(type => type.event_id === event_id)
          .map(type => ({ ...type, sold_count: soldOfType(type.id).length })),
        gates: gatesOf(event_id).map(gateLine),
        comps: comps(event_id),
      },
    })),
    on(
      calls.ticketEventCreate,
      ({ ticket_types, gates, ...event }) => {
        const isMoment = (text: string) =>
          /^\d{4}-\d\d-\d\d \d\d:\d\d$/.test(text) && !Number.isNaN(Date.parse(text));
        for (const text of [event.date_start, event.date_end])
          if (text && !isMoment(text))
            refuse(`Write the date like 2026-08-20 15:00, not "${text}"`);
        if (event.date_end && event.date_end <= event.date_start)
          refuse('The event ends before it starts');
        if (!ticket_types.length) refuse('At least one ticket type is required');
        const names = gates.map(({ name }) => name);
        return { id: records.addEvent({ ...event, status: 'draft' }, ticket_types, names) };
      },
      'name',
      'date_start',
    ),
    on(calls.ticketEventStatus, ({ event_id, from, status }) => {
      const event = eventOf(event_id);
      if (event.status !== from) refuse('Somebody has moved this event already');
      if (!NEXT[from].includes(status)) refuse('This event can not go there');
      const open = gatesOf(event_id).find(gate => !gate.closed);
      const date = event.date_start.slice(0, 10);
      if (status === 'live' && date > day(-1)) refuse(`This event is on ${formatDay(date)}`);
      if (status === 'closed' && open) refuse(`Count the cash of ${open.name} first`);
      event.status = status;
      return {};
    }),

    on(calls.ticketSell, ({ client_ref: _, discount, ...entry }, who) => {
      checkOnSale(entry.event_id, 'live');
      const price = byId(types, entry.type_id, 'ticket type').price;
      const most = cents((price * (rules.discount_cap_pct ?? 10)) / 100);
      if (!(discount >= 0 && discount <= most)) refuse(`The discount is at most ${money(most)}`);
      if (rules.require_buyer_phone && !entry.buyer_phone) refuse("The buyer's phone is required");
      const gate_id = records.openGateFor(entry.event_id, who.id)?.id;
      const sold = { ...entry, sale_type: 'walk_in', seller: who.id, gate_id } as const;
      return records.sell({ ...sold, at: new Date().toISOString() }, discount);
    }),
    on(
      calls.ticketSellAdvance,
      ({ client_ref: _, ...entry }, who) => {
        checkOnSale(entry.event_id, 'open', 'live');
        const sold = { ...entry, sale_type: 'advance', seller: who.id } as const;
        return records.sell({ ...sold, at: new Date().toISOString() });
      },
      'buyer_name',
      'buyer_phone',
    ),
    on(calls.ticketAdvanceSales, ({ event_id }) => ({
      event_name: eventOf(event_id).name,
      tickets: soldOf(event_id)
        .filter(one => one.sale_type === 'advance')
        .sort((a, b) => b.at.localeCompare(a.at))
        .map(one => ({
          id: one.id,
          ticket_number: one.ticket_number,
          status: one.scan ? 'scanned' : 'sold',
          buyer_name: one.buyer_name,
          type_name: typeName(one),
          price_paid: one.price_paid,
          sold_at: moment(one.at),
          seller: nameOf(one.seller),
        })),
    })),

    on(calls.ticketScan, ({ qr_code }, who) => records.scan(qr_code, who)),
    on(calls.ticketGateFeed, ({ gate_id }) => ({
      gate_name: byId(gates, gate_id, 'gate').name,
      feed: scansAt(gate_id)
        .sort((a, b) => (b.scan?.at ?? '').localeCompare(a.scan?.at ?? ''))
        .map(one => ({
          id: one.id,
          ticket_number: one.ticket_number,
          status: 'scanned',
          type_name: typeName(one),
          sale_type: one.sale_type,
          scanned_at: formatTime(one.scan?.at),
        })),
    })),
    on(calls.ticketGateClose, ({ gate_id, cash_counted }, who) => {
      const gate = byId(gates, gate_id, 'gate');
      if (gate.closed) refuse(`${gate.name} is closed already`);
      if (eventOf(gate.event_id).status !== 'live') refuse('The event is not live');
      if (!(cash_counted >= 0)) refuse('Count the cash first');
      return { cash_counted, variance: records.closeGate(gate, cash_counted, who.name) };
    }),
    on(calls.ticketComps, ({ event_id }) => ({
      event_name: eventOf(event_id).name,
      comps: comps(event_id),
    })),
    on(
      calls.ticketCompAdd,
      ({ event_id, guest_name, guest_phone, reason }, who) => {
        const { comp_limit = 20 } = rules;
        checkOnSale(event_id, 'draft', 'open', 'live');
        if (compsOf(event_id).length >= comp_limit)
          refuse(`An event has at most ${comp_limit} comps`);
        const guest = { buyer_name: guest_name, buyer_phone: guest_phone, reason };
        const sold = { sale_type: 'comp', price_paid: 0, seller: who.id } as const;
        return records.issue({ ...guest, ...sold, event_id, at: new Date().toISOString() });
      },
      'guest_name',
    ),

    on(calls.ticketLive, ({ event_id }) => {
      const event = line(event_id);
      return {
        event_name: event.name,
        sold: event.tickets_sold,
        scanned: event.tickets_scanned,
        revenue: paid(soldOf(event_id)),
        capacity: event.capacity_total,
        comps_admitted: scanned(compsOf(event_id)).length,
        gates: gatesOf(event_id).map(gate => ({
          ...gateLine(gate),
          scans: scansAt(gate.id).length,
          walk_ins: soldAt(gate.id).length,
        })),
      };
    }),
    on(calls.ticketMoney, ({ event_id }) => {
      const sold = soldOf(event_id);
      const by = (method: calls.Method) => paid(sold.filter(one => one.payment_method === method));
      const { revenue, net } = figures(event_id);
      const elsewhere = sold.filter(one => !one.gate_id);
      return {
        event_name: eventOf(event_id).name,
        total_revenue: revenue,
        net,
        by_method: { cash: by('cash'), mpesa: by('mpesa') },
        by_type: types
          .filter(type => type.event_id === event_id)
          .map(({ id, name }) => ({
            type_name: name,
            count: soldOfType(id).length,
            revenue: paid(soldOfType(id)),
          })),
        by_gate: [
          ...gatesOf(event_id).map(gate => ({
            gate_name: gate.name,
            count: soldAt(gate.id).length,
            revenue: paid(soldAt(gate.id)),
            variance: gateLine(gate).variance,
          })),
          { gate_name: 'Not at a gate', count: elsewhere.length, revenue: paid(elsewhere) },
        ].filter(({ gate_name, count }) => count || gate_name !== 'Not at a gate'),
      };
    }),
    on(calls.ticketVariance, () => ({
      variances: gates
        .flatMap(({ id, event_id, name, closed }) => (closed ? { id, event_id, name, closed } : []))
        .sort((a, b) => b.closed.at.localeCompare(a.closed.at))
        .map(({ id, event_id, name, closed }) => ({
          id,
          event_name: eventOf(event_id).name,
          gate_name: name,
          cash_expected: closed.expected,
          cash_counted: closed.counted,
          variance: cents(closed.counted - closed.expected),
          closed_at: moment(closed.at),
          closed_by: closed.by,
        })),
    })),
    on(calls.ticketStaffEarnings, () => ({
      staff: staff
        .map(({ id, name }) => {
          const sold = tickets.filter(one => one.seller === id && one.sale_type !== 'comp');
          const scans = tickets.filter(one => one.scan?.by === id);
          return {
            staff_id: id,
            staff_name: name,
            events_worked: new Set([...sold, ...scans].map(one => one.event_id)).size,
            tickets_sold: sold.length,
            scans: scans.length,
            revenue_handled: paid(sold),
          };
        })
        .filter(({ events_worked }) => events_worked),
    })),

    on(calls.ticketAttendance, () => ({
      events: newest()
        .filter(({ status }) => !['draft', 'open'].includes(status))
        .map(({ id, name }) => {
          const [sold, came] = [soldOf(id).length, scanned(soldOf(id)).length];
          const show_rate_pct = share(came, sold);
          return { id, name, sold, scanned: came, show_rate_pct, date: dateOf(id) };
        }),
    })),
    on(calls.ticketRevenue, () => {
      const earning = newest().filter(({ id }) => soldOf(id).length);
      return {
        total_revenue: cents(sum(earning, ({ id }) => figures(id).revenue)),
        total_tickets: sum(earning, ({ id }) => soldOf(id).length),
        total_events: earning.length,
        events: earning.map(({ id, name }) => {
          const { revenue, net } = figures(id);
          return { id, name, tickets: soldOf(id).length, revenue, net, date: dateOf(id) };
        }),
      };
    }),
    on(calls.ticketHistory, () => ({
      events: newest().map(({ id, name, status, venue }) => {
        const { revenue, net } = figures(id);
        const { tickets_sold: sold, tickets_scanned: came } = line(id);
        return { id, name, status, venue, sold, scanned: came, revenue, net, date: dateOf(id) };
      }),
    })),
    on(calls.ticketProfit, ({ event_id }) => {
      const told = figures(eventOf(event_id).id);
      const margin_pct = share(told.net, told.revenue);
      return {
        event_name: eventOf(event_id).name,
        ...told,
        margin_pct,
        expenses: spentOn(event_id),
      };
    }),
    on(
      calls.ticketExpenseAdd,
      entry => {
        eventOf(entry.event_id);
        if (!(entry.amount > 0)) refuse('Enter the amount');
        expenses.push({ ...entry, id: nextId(expenses) });
        return {};
      },
      'description',
    ),

    on(calls.ticketMyGate, ({ event_id }, who) => {
      const gate =
        gateFor(eventOf(event_id).id, who.id) ?? refuse('You have no gate at this event');
      return {
        event_name: eventOf(event_id).name,
        gate_name: gate.name,
        gate_status: gateStatus(gate),
        scans: scansAt(gate.id).length,
        walk_ins_sold: soldAt(gate.id).length,
        cash_collected: cashAt(gate.id),
      };
    }),
    on(calls.ticketMySales, (_, who) => {
      const sold = tickets.filter(one => one.seller === who.id && one.sale_type !== 'comp');
      const { seller_commission_pct: commission_pct = 0 } = rules;
      return {
        tickets_sold: sold.length,
        revenue: paid(sold),
        commission_pct,
        commission: cents((paid(sold) * commission_pct) / 100),
      };
    }),

    on(calls.ticketProfile, () => ({
      business_name: profile.business_name ?? '',
      ...contact,
    })),
    on(
      calls.ticketProfileSave,
      ({ business_name, ...rest }) => {
        profile.business_name = business_name;
        Object.assign(contact, rest);
        return {};
      },
      'business_name',
    ),
    on(calls.ticketTemplates, () => ({ templates })),
    on(
      calls.ticketTemplateSave,
      ({ name, ticket_types }) => {
        if (!ticket_types.length) refuse('At least one type needed');
        const default_capacity = sum(ticket_types, one => one.capacity);
        templates.push({
          id: nextId(templates),
          name,
          default_venue: '',
          default_capacity,
          types: ticket_types,
        });
        return {};
      },
      'name',
    ),
    on(calls.ticketRules, () => ({ config: { ...rules } })),
    on(calls.ticketRulesSave, entry => {
      Object.assign(rules, entry);
      return {};
    }),
  ];
}
