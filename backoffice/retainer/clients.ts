/*
 * Answers the calls that list, add, show and change retainer clients and draw up their statements.
 * The handlers share the clients array of the records passed in, so a client added or changed by
 * one call shows in the next. Status, hours and balances are asked for again on each request.
 */
import * as calls from '../../src/verticals/retainer/calls';
import { byId, cents, isSame, nextId, on, refuse, sum, totalOf } from '../practice';
import { hoursOf, monthsOf, type Records } from './records';

/** The clients, their terms and how they stand. */
export function clientAnswers(records: Records) {
  const { month, clients, workOf, statusOf } = records;
  return [
    on(calls.retainerClients, () => ({
      clients: clients.map(client => ({
        ...client,
        status: statusOf(client.id),
        hours_this_month: hoursOf(workOf(client.id)),
      })),
    })),
    on(
      calls.retainerClientCreate,
      entry => {
        if (clients.some(({ name }) => isSame(name, entry.name)))
          refuse(`${entry.name} is a client already`);
        const { billing_cycle, grace_days } = records.settings;
        // The entry is spread first, so the new id, the defaults from the settings and the start
        // day win over fields of the same name.
        clients.push({
          ...entry,
          id: nextId(clients),
          billing_cycle,
          grace_days,
          cycle_start_day: 1,
          since: month(),
        });
        return { done: true };
      },
      'name',
    ),
    on(calls.retainerClient, ({ client_id }) => {
      const client = byId(clients, client_id, 'client');
      const { id, hours_included } = client;
      return {
        client: { ...client, status: statusOf(id) },
        profitability: {
          hours_this_month: hoursOf(workOf(id)),
          hours_included,
          overage_hours: records.overageOf(id),
          effective_rate: byId(records.profits(), id).effective_rate,
        },
        time_entries: records.showWork(workOf(id, '')),
        payments: records.showPayments(records.paymentsOf(id)),
        invoices: records.showBills(id),
      };
    }),
    on(calls.retainerTerms, ({ client_id, ...terms }) => {
      const client = byId(clients, client_id, 'client');
      // Day 28 is the last one found in every month. The check must precede the assign, which
      // writes straight into the shared client.
      if (terms.cycle_start_day < 1 || terms.cycle_start_day > 28)
        refuse('The cycle starts on a day from 1 to 28');
      Object.assign(client, terms);
      return { done: true };
    }),
    on(calls.retainerStatement, ({ client_id }) => {
      const { name } = byId(clients, client_id, 'client');
      const open = records.openBills(client_id);
      // Payments of 500 with 300 marked as paid on these bills leave a credit of 200.
      const credit = cents(totalOf(records.paymentsOf(client_id)) - sum(open, one => one.paid));
      // A Set keeps first-seen order, so once reversed the period seen last has index 0 and alone
      // takes the credit. With 100 billed, 40 open and a credit of 10, its balance is 30 and its
      // paid 70.
      const periods = [...new Set(open.map(({ period }) => period))].reverse().map((period, i) => {
        const list = open.filter(one => one.period === period);
        const billed = totalOf(list);
        // What was paid ahead stands with the last month.
        const balance = cents(sum(list, one => one.open) - (i ? 0 : credit));
        const overage = totalOf(list, one => one.overage_amount);
        const month = monthsOf(list[0]?.from ?? period, period);
        return { month, billed, paid: cents(billed - balance), overage, balance };
      });
      // Turns negative when the credit exceeds what is open.
      const total_owed = cents(sum(open, one => one.open) - credit);
      return { client: { name }, total_owed, periods };
    }),
  ];
}
