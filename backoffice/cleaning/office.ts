import {
  addDays,
  daysBetween,
  formatAmount,
  formatTime,
  plural,
  spanFrom,
  today,
} from '../../src/kit/format';
import * as calls from '../../src/verticals/cleaning/office/calls';
import { byId, dayInMonth, nextId, now, on, refuse, sum } from '../practice';
import { collection, debtors, isLate, openInvoices } from './money';
import { type Contract, dated, monthName, newest, type Records, statusOf } from './records';
import { attendance } from './visits';

const BRACES = /\{(\w+)\}/g;

const contractRow = ({ clientOf, services, priceOf }: Records, one: Contract) => ({
  ...one,
  client_name: clientOf(one).name,
  status: one.end_date && one.end_date < today() ? 'expired' : 'active',
  service_name: byId(services, one.service_id).name,
  monthly_rate: priceOf(one),
  days_remaining: one.end_date ? daysBetween(today(), one.end_date) : undefined,
});
/** The contracts that end within so many days, unless another one follows. */
const expiring = (records: Records, days: number) =>
  records.contracts
    .map(one => contractRow(records, one))
    .filter(({ client_id, end_date = '', days_remaining: left = days + 1 }) => {
      const isRenewed = records.contracts.some(
        one => one.client_id === client_id && one.start_date > end_date,
      );
      return left >= 0 && left <= days && !isRenewed;
    })
    .sort((a, b) => (a.days_remaining ?? 0) - (b.days_remaining ?? 0));

export const officeAnswers = (records: Records) =>
  [business, clients, messages].flatMap(part => part(records));

/** How it stands, and its settings. */
function business(records: Records) {
  const { visits, config, profile, clientOf, visitRow } = records;

  const alerts = () => {
    const unassigned = visits.filter(one => !one.crew_id && one.day >= today()).length;
    return [
      ...records.issues.map(({ visit_id, severity, description }) => {
        const visit = visits.find(one => one.id === visit_id);
        return `${severity.toUpperCase()}: ${description}${visit ? ` (${clientOf(visit).name})` : ''}`;
      }),
      ...visits
        .filter(one => one.checkin && !one.checkout && one.day < today())
        .map(one => `${clientOf(one).name}: nobody checked out on ${dated(one.day)}`),
      ...(unassigned ? [`${plural(unassigned, 'visit')} without a crew`] : []),
      ...expiring(records, 7).map(
        one => `The contract of ${one.client_name} ends on ${dated(one.end_date)}`,
      ),
    ].map(message => ({ message }));
  };

  return [
    on(calls.cleaningDashboard, () => {
      const { rate, ...money } = collection(records);
      return {
        stats: {
          ...money,
          collection_rate: rate,
          visits_today: visits.filter(one => one.day === today()).length,
          attendance_rate: attendance(visits).rate,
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
      const { billing_day = 1 } = changes;
      if (billing_day < 1 || billing_day > 31) refuse('The billing day must be 1 to 31');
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
      clients: clients.map(({ id, name, phone, address }) => {
        const contract = currentOf(id);
        return {
          id,
          name,
          phone,
          address,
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
      const month = spanFrom(start_date, 'month', config.default_contract_months);
      // The day before it would begin anew: one more would be billed as another month.
      const end = addDays(dayInMonth(month, Number(start_date.slice(8))), -1);
      const running = contractOf(entry.client_id, start_date, end);
      if (running)
        refuse(
          running.end_date
            ? `${name} has a contract until ${dated(running.end_date)}`
            : `${name} has a contract already`,
        );
      const contract = { ...entry, id: nextId(contracts), start_date, end_date: end };
      priceOf(contract);
      contracts.push(contract);
      records.plan(contract);
      return {};
    }),
    on(calls.cleaningContracts, ({ status }) => ({
      contracts: contracts
        .map(one => contractRow(records, one))
        .filter(one => !status || one.status === status),
    })),
    on(calls.cleaningExpiring, ({ days }) => ({ contracts: expiring(records, days) })),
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
  const { clients, visits, messages, config, contractOf, clientOf, visitRow } = records;

  /** The message with what stands in braces; nothing where a word has no meaning for this client. */
  const fill = (body: string, id: number) => {
    const theirs = visits.filter(one => one.client_id === id);
    const next = theirs.find(one => statusOf(one) === 'scheduled' && one.day >= today());
    const last = theirs.findLast(one => statusOf(one) === 'done');
    const owed = openInvoices(records).filter(one => one.client_id === id);
    const words: Record<string, string | undefined> = {
      client: byId(clients, id).name,
      amount: owed.length ? formatAmount(sum(owed, one => one.open)) : '',
      month: owed.map(one => monthName(one.month)).join(', '),
      due_date: dated(owed[0]?.due),
      phone: config.business_phone,
      business: config.business_name,
      date: dated(next?.day),
      crew: last && visitRow(last).crew_name,
      expiry_date: dated(contractOf(id)?.end_date),
    };
    const isWhole = [...body.matchAll(BRACES)].every(([, word = '']) => words[word]);
    return isWhole ? body.replace(BRACES, (_, word) => words[word] ?? '') : undefined;
  };

  return [
    on(
      calls.cleaningMessageSend,
      ({ scope, client_id, channel, body }) => {
        const late = debtors(records, isLate).map(one => one.client_id);
        const to =
          scope === 'single'
            ? [clientOf({ client_id: client_id ?? 0 }).id]
            : scope === 'arrears_only'
              ? late
              : clients.map(({ id }) => id);
        const texts = to.flatMap(id => {
          const text = fill(body, id);
          return text ? [{ client_id: id, body: text }] : [];
        });
        if (to.length && !texts.length)
          refuse('Not sent: not every word in braces can be filled in.');
        for (const text of texts)
          messages.push({
            ...text,
            id: nextId(messages),
            channel,
            status: 'sent',
            at: now(),
          });
        return { count: texts.length };
      },
      'body',
    ),
    on(calls.cleaningMessages, () => ({
      messages: messages.toReversed().map(({ client_id = 0, at, ...one }) => ({
        ...one,
        recipient_name: byId(clients, client_id).name,
        sent_at: `${dated(at)}, ${formatTime(at)}`,
      })),
    })),
  ];
}
