/*
 * Answers the screens about subscribers, their packages and the messages to them, and works out
 * what was billed and collected. Balances and invoice states are not stored: they are derived from
 * invoices and payments at each request, so a new payment needs no other update. `collection` also
 * serves the office reports, so a change there moves figures on both sides.
 */
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/wisp/subscribers/calls';
import { byId, day, during, nextId, on, percent, sum, totalOf } from '../practice';
import { newest, type Records, type Subscriber } from './records';

/** Who is served, and on which package. */
export function subscriberAnswers(records: Records) {
  const { subscribers, packages, nodes, balanceOf, log } = records;
  // The row that the list and the single subscriber share. The package is looked up by id, so each
  // subscriber needs one that exists. The account reference follows from the id: subscriber 7 has
  // KW1007.
  const rowOf = (one: Subscriber) => ({
    ...one,
    package_name: byId(packages, one.package_id).name,
    package_price: byId(packages, one.package_id).monthly_price,
    balance_owed: balanceOf(one.id),
    account_ref: `KW${1000 + one.id}`,
  });

  return [
    on(calls.wispDashboard, () => {
      // Matches the whole word, while the suspended are counted by how their status begins, since
      // a reason may follow it.
      const active = subscribers.filter(one => one.service_status === 'active').length;
      // Covers the last 30 days, but `outstanding` below goes over invoices of any age. It cuts
      // each balance off at 0, so one subscriber's credit doesn't hide another's debt: 2,500 owed
      // and 1,000 overpaid give 2,500, not 1,500.
      const { billed, collected, rate } = collection(records);
      // This is the cost set on the nodes, not the recorded expenses that `wispPnl` subtracts, so
      // the two margins can differ.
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
        open_faults: records.faults.filter(one => one.status !== 'resolved').length,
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
      // In the answer below, `total_billed` less `total_paid` is the `balance_owed` of the row, as
      // both leave cancelled invoices out. The node's name stays undefined for a subscriber
      // without a node.
      const one = byId(subscribers, id, 'subscriber');
      return {
        ...rowOf(one),
        node_name: nodes.find(node => node.id === one.node_id)?.name,
        total_billed: totalOf(records.invoicesOf(id)),
        total_paid: totalOf(records.paymentsOf(id)),
        payments: newest(records.paymentsOf(id)),
        cpe: records.units.filter(unit => unit.subscriber_id === id),
        invoices: invoicesFor(records, [one]),
      };
    }),
    on(
      calls.wispSubscriberCreate,
      ({ id_number: _, referral: __, ...entry }, who) => {
        // The result is dropped. The lookup stands before both pushes because `rowOf` and `bill`
        // later look up the package of whoever is stored.
        byId(packages, entry.package_id, 'package');
        const id = nextId(subscribers);
        // The id number and the referral were taken out above, so they don't reach the table. The
        // fields after the spread win over the entry.
        subscribers.push({ ...entry, id, service_status: 'active', joined: day() });
        // The fee is copied from the settings now, so a later change of the default leaves this
        // installation as it is.
        records.installations.push({
          id: nextId(records.installations),
          subscriber_id: id,
          requested_date: day(),
          status: 'requested',
          fee_amount: records.config.wisp_installation_fee_default,
          staff_id: who.id,
        });
        log('subscriber', `${entry.name} signed up`, who.name);
        return { id };
      },
      'name',
      'phone',
    ),
    on(calls.wispPackages, () => packages),
    on(calls.wispPackageChange, ({ subscriber_id, package_id }, who) => {
      // Both lookups come before the change. No invoice is touched: the new price counts from the
      // next one that `bill` makes.
      const one = byId(subscribers, subscriber_id, 'subscriber');
      const { id, name } = byId(packages, package_id, 'package');
      one.package_id = id;
      log('package', `${one.name} moved to ${name}`, who.name);
      return {};
    }),
  ];
}

/** What is written to them. */
export function messageAnswers({ messages, templates, nameOf, log }: Records) {
  return [
    on(calls.wispTemplates, () => ({ templates })),
    on(calls.wispTemplateSave, entry => {
      // Put at the front, so the list shows the latest template first without sorting.
      templates.unshift({ ...entry, id: nextId(templates) });
      return {};
    }),
    on(calls.wispMessageSend, (entry, who) => {
      // `nameOf` looks the subscriber up before the message is stored. `wispMessages` does the
      // same for each row, so it relies on every stored message having a known subscriber.
      log('message', `Message to ${nameOf(entry.subscriber_id)}`, who.name);
      messages.push({ ...entry, id: nextId(messages), date: day() });
      return {};
    }),
    on(calls.wispMessages, () => ({
      total: messages.length,
      delivered: messages.filter(one => !one.lost).length,
      messages: newest(messages).map(one => ({
        ...one,
        subscriber: nameOf(one.subscriber_id),
        sent_date: one.date,
        direction: 'out',
      })),
    })),
  ];
}

/** What was billed in a month, and what came in. */
export function collection({ invoices, payments }: Records, from = day(30)) {
  // Invoices count by their own date and payments by theirs, whichever invoice they settle. So
  // 12,000 can come in against 10,000 billed when older debts are paid.
  const billed = totalOf(during(invoices, from).filter(one => !one.cancelled));
  const collected = totalOf(during(payments, from));
  return { billed, collected, rate: percent(collected, billed) };
}

/** The newest first, each with what is paid of it. */
export const invoicesFor = ({ openBills }: Records, whom: readonly Subscriber[]) =>
  newest(
    whom.flatMap(({ id, name }) => openBills(id).map(one => ({ ...one, subscriber_name: name }))),
  ).map(one => ({
    ...one,
    total: one.amount,
    status: !one.open ? 'paid' : one.paid ? 'part paid' : 'unpaid',
  }));
