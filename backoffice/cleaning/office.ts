/*
 * Answers the calls about the dashboard, settings, clients, contracts, services and messages.
 * Everything reads and changes the one set of records that it is given, and the money and
 * attendance figures come from the helpers of the money and visit answers, so the screens agree.
 * Saving a contract reaches furthest: it is checked for overlap, stored, and then planned into
 * visits.
 */
import {
  addDays,
  daysBetween,
  formatAmount,
  formatMoment,
  join,
  spanFrom,
  today,
} from '../../src/kit/format';
import * as calls from '../../src/verticals/cleaning/office/calls';
import { byId, dayInMonth, nextId, now, on, refuse } from '../practice';
import { collection, debtors } from './money';
import { type Contract, monthName, newest, type Records, statusOf } from './records';
import { attendance } from './visits';

/**
 * An end date of today still counts as active. Without an end date a contract doesn't expire, and
 * `days_remaining` stays undefined, which keeps it out of the expiring list.
 */
const contractRow = ({ clientOf, services, priceOf }: Records, one: Contract) => ({
  ...one,
  client_name: clientOf(one).name,
  status: one.end_date && one.end_date < today() ? 'expired' : 'active',
  service_name: byId(services, one.service_id).name,
  monthly_rate: priceOf(one),
  days_remaining: one.end_date ? daysBetween(today(), one.end_date) : undefined,
});

export const officeAnswers = (records: Records) =>
  [business, clients, messages].flatMap(part => part(records));

/** How it stands, and its settings. */
function business(records: Records) {
  const { visits, config, profile, clientOf, visitRow } = records;

  // A function, so that the dashboard reads the issues and visits anew on each call. Visits of
  // today that are still going on raise no alert.
  const alerts = () =>
    [
      ...records.issues.map(({ visit_id, severity, description }) => {
        // An issue need not name a visit; then none is found, and `join` gets undefined in place
        // of the client's name.
        const visit = visits.find(one => one.id === visit_id);
        return join(severity.toUpperCase(), visit && clientOf(visit).name, description);
      }),
      ...visits
        .filter(one => one.checkin && !one.checkout && one.date < today())
        .map(one => `${clientOf(one).name}: nobody checked out on ${one.date}`),
    ].map(message => ({ message }));

  return [
    on(calls.cleaningDashboard, () => {
      // `rate` is taken out of the spread because the dashboard sends it under another name, next
      // to the attendance rate.
      const { rate, ...money } = collection(records);
      return {
        stats: {
          ...money,
          collection_rate: rate,
          visits_today: visits.filter(one => one.date === today()).length,
          attendance_rate: attendance(records, visits).rate,
        },
        alerts: alerts(),
        top_arrears: debtors(records).slice(0, 3),
        recent_missed: newest(visits.filter(one => statusOf(one) === 'missed'))
          .slice(0, 3)
          .map(visitRow),
      };
    }),
    on(calls.cleaningConfig, () => ({ config })),
    on(calls.cleaningConfigSave, changes => {
      // The default is there just for the check: changes without a billing day pass, and the
      // stored day stays as it is.
      const { billing_day = 1 } = changes;
      if (billing_day < 1 || billing_day > 31) refuse('The billing day must be 1 to 31');
      // Changed in place, because billing holds this same object: a new invoice prefix or payment
      // term applies from the next invoice on. Replacing the object would leave billing with the
      // old settings.
      Object.assign(config, changes);
      profile.business_name = config.business_name;
      profile.city = config.city;
      return {};
    }),
  ];
}

function clients(records: Records) {
  const { clients, contracts, services, config, contractOf, priceOf, clientOf } = records;
  /** The newest contract of each client, also one that is still to begin. */
  const currentOf = (id: number) =>
    contractOf(id) ?? contracts.find(one => one.client_id === id && one.start_date > today());

  return [
    on(calls.cleaningClients, () => ({
      clients: clients.map(client => {
        // Undefined for a client without a contract, or whose contracts have all ended; service
        // and rate then stay undefined too.
        const contract = currentOf(client.id);
        return {
          ...client,
          status: 'active',
          service_name: contract && byId(services, contract.service_id).name,
          monthly_rate: contract && priceOf(contract),
        };
      }),
    })),
    on(
      calls.cleaningClientSave,
      entry => {
        const client_id = nextId(clients);
        clients.push({ ...entry, id: client_id });
        return { client_id };
      },
      'name',
      'phone',
    ),
    on(calls.cleaningContractSave, ({ start_date = today(), ...entry }) => {
      const { name } = clientOf(entry);
      // Starting on 2025-03-15 for 12 months, `month` is 2026-03-01, its 15th is 2026-03-15, and
      // the contract ends on 2026-03-14.
      const month = spanFrom(start_date, 'month', config.default_contract_months);
      // The day before it would begin anew: one more would be billed as another month.
      const end = addDays(dayInMonth(month, Number(start_date.slice(8))), -1);
      // Tests the whole span and not just today, so a contract that is still to begin blocks an
      // overlapping one. One that ends on the 14th leaves room for another from the 15th.
      if (contractOf(entry.client_id, start_date, end)) refuse(`${name} has a contract already`);
      const contract = { ...entry, id: nextId(contracts), start_date, end_date: end };
      // The price is not used; looking it up before the push means that if the lookup throws,
      // neither a contract nor its visits are stored.
      priceOf(contract);
      contracts.push(contract);
      // Adds the visits from today up to 13 days ahead. No crew is passed, so they turn up among
      // the unassigned ones.
      records.plan(contract);
      return {};
    }),
    on(calls.cleaningContracts, ({ status }) => ({
      contracts: contracts
        .map(one => contractRow(records, one))
        .filter(one => !status || one.status === status),
    })),
    on(calls.cleaningExpiring, ({ days }) => ({
      contracts: contracts
        .map(one => contractRow(records, one))
        .filter(({ days_remaining: left = -1 }) => left >= 0 && left <= days)
        .sort((a, b) => (a.days_remaining ?? 0) - (b.days_remaining ?? 0)),
    })),
    on(calls.cleaningServices, () => ({
      services: services.map(one => ({
        ...one,
        client_count: clients.filter(({ id }) => currentOf(id)?.service_id === one.id).length,
      })),
    })),
    on(
      calls.cleaningServiceSave,
      entry => {
        services.push({ ...entry, id: nextId(services) });
        return {};
      },
      'name',
    ),
  ];
}

function messages(records: Records) {
  const { clients, messages } = records;

  return [
    on(
      calls.cleaningMessageSend,
      ({ scope, client_id = 0, channel, body }) => {
        // Worked out once, before the loop: sending messages doesn't change what anybody owes.
        const owing = debtors(records);
        const to = {
          single: [client_id],
          all_active: clients.map(({ id }) => id),
          arrears_only: owing.map(one => one.client_id),
        }[scope];
        for (const id of to) {
          // Filled in anew for each client. The amount is 0 for somebody who owes nothing, and a
          // word in braces that is not listed here stays in the text as typed.
          const words: Record<string, string> = {
            '{client}': byId(clients, id, 'client').name,
            '{amount}': formatAmount(owing.find(one => one.client_id === id)?.amount ?? 0),
            '{month}': monthName(today()),
          };
          messages.push({
            id: nextId(messages),
            client_id: id,
            channel,
            body: body.replace(/\{\w+\}/g, word => words[word] ?? word),
            status: 'sent',
            at: now(),
          });
        }
        return { count: to.length };
      },
      'body',
    ),
    on(calls.cleaningMessages, () => ({
      messages: messages.toReversed().map(({ client_id = 0, at, ...one }) => ({
        ...one,
        recipient_name: byId(clients, client_id).name,
        sent_at: formatMoment(at),
      })),
    })),
  ];
}
