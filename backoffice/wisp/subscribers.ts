import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/wisp/subscribers/calls';
import { byId, day, nextId, on, percent, refuse, sum, totalOf } from '../practice';
import { dated, isRecent, newest, type Records, type Subscriber } from './records';

/** Who is served, and on which package. */
export function subscriberAnswers(records: Records) {
  const { subscribers, packages, nodes, units, log } = records;
  const { balanceOf, paymentsOf, openBills } = records;

  const rowOf = (one: Subscriber) => ({
    id: one.id,
    name: one.name,
    phone: one.phone,
    service_status: one.service_status,
    package_name: byId(packages, one.package_id, 'package').name,
    package_price: records.priceOf(one),
    balance_owed: balanceOf(one.id),
    location: one.location,
    account_ref: `KW${String(1000 + one.id)}`,
    connection_date: dated(one.connected),
  });

  return [
    on(calls.wispDashboard, () => {
      const active = subscribers.filter(one => one.service_status === 'active').length;
      const { billed, collected, rate } = collection(records);
      const upstream_cost = sum(nodes, one => one.upstream_cost);
      return {
        active_subs: active,
        suspended_count: subscribers.filter(one => one.service_status.startsWith('suspended'))
          .length,
        collection_rate: rate,
        billed,
        collected,
        outstanding: sum(subscribers, one => Math.max(0, balanceOf(one.id))),
        arpu: active ? Math.round(billed / active) : 0,
        past_grace_count: records.pastGrace().length,
        open_faults: records.faults.filter(one => !one.fixed).length,
        upstream_cost,
        margin: percent(billed - upstream_cost, billed),
      };
    }),
    on(calls.wispSubscribers, ({ search = '', status, node_id }) =>
      subscribers
        .filter(
          one =>
            matches(search, one.name, one.phone) &&
            (!status || one.service_status === status) &&
            (node_id === undefined || one.node_id === node_id),
        )
        .map(rowOf),
    ),
    on(calls.wispSubscriber, ({ id }) => {
      const one = byId(subscribers, id, 'subscriber');
      return {
        ...rowOf(one),
        node_name: nodes.find(node => node.id === one.node_id)?.name,
        connection_type: one.connection_type,
        total_billed: totalOf(records.invoicesOf(id)),
        total_paid: totalOf(paymentsOf(id)),
        payments: newest(paymentsOf(id)).map(({ auto, day, ...payment }) => ({
          ...payment,
          date: dated(day),
          auto_matched: auto,
        })),
        cpe: units.filter(unit => unit.subscriber_id === id),
        invoices: newest(openBills(id)).map(invoiceRow),
      };
    }),
    on(
      calls.wispSubscriberCreate,
      ({ id_number: _, referral: __, ...entry }, who) => {
        byId(packages, entry.package_id, 'package');
        const id = nextId(subscribers);
        subscribers.push({ ...entry, id, service_status: 'active', joined: day() });
        records.installations.push({
          id: nextId(records.installations),
          subscriber_id: id,
          day: day(),
          status: 'requested',
          fee: records.config.wisp_installation_fee_default,
          staff_id: who.id,
        });
        log('subscriber', `${entry.name} signed up`, who.name);
        return { id };
      },
      'name',
      'phone',
    ),
    on(calls.wispResume, ({ id }, who) => {
      const one = byId(subscribers, id, 'subscriber');
      if (one.service_status === 'active') refuse(`${one.name} is on already`);
      records.resume(one, who.name);
      return {};
    }),
    on(calls.wispTerminate, ({ id }, who) => {
      const one = byId(subscribers, id, 'subscriber');
      if (one.service_status === 'terminated') refuse(`${one.name} has left already`);
      records.generate([one], day());
      one.service_status = 'terminated';
      log('subscriber', `${one.name} terminated`, who.name);
      return {};
    }),
    on(calls.wispPackages, () => packages),
    on(calls.wispPackageChange, ({ subscriber_id, package_id }, who) => {
      const one = byId(subscribers, subscriber_id, 'subscriber');
      const { id, name } = byId(packages, package_id, 'package');
      if (one.package_id === id) refuse(`${one.name} is on ${name} already`);
      one.package_id = id;
      log('package', `${one.name} moved to ${name}`, who.name);
      return {};
    }),
  ];
}

/** What is written to them. */
export function messageAnswers({ subscribers, messages, templates, nameOf, log }: Records) {
  return [
    on(calls.wispTemplates, () => ({ templates })),
    on(calls.wispTemplateSave, entry => {
      const name = entry.name.trim() || refuse('A name is needed');
      templates.unshift({ ...entry, name, id: nextId(templates) });
      return {};
    }),
    on(calls.wispMessageSend, ({ subscriber_id, ...entry }, who) => {
      const { name } = byId(subscribers, subscriber_id, 'subscriber');
      if (!entry.body.trim()) refuse('The message is empty');
      const id = nextId(messages);
      messages.push({ ...entry, id, subscriber_id, delivered: false, day: day() });
      log('message', `Message to ${name}`, who.name);
      return {};
    }),
    on(calls.wispMessages, () => ({
      total: messages.length,
      delivered: messages.filter(one => one.delivered).length,
      messages: newest(messages).map(({ day, delivered: _, ...one }) => ({
        ...one,
        subscriber: nameOf(one.subscriber_id),
        sent_date: dated(day),
        direction: 'out',
      })),
    })),
  ];
}

/** What was billed in the last thirty days, and what came in. */
export function collection({ invoices, payments }: Records) {
  const billed = totalOf(invoices.filter(one => isRecent(one) && !one.cancelled));
  const collected = totalOf(payments.filter(isRecent));
  return { billed, collected, rate: percent(collected, billed) };
}

export const invoiceRow = (one: ReturnType<Records['openBills']>[number]) => ({
  id: one.id,
  subscriber_id: one.subscriber_id,
  period_start: dated(one.start),
  period_end: dated(one.end),
  total: one.amount,
  status: !one.open ? 'paid' : one.open < one.amount ? 'part paid' : 'unpaid',
});
