/*
 * Answers the screens for customers, service contracts and visits that are due, and only reads the
 * records. Each customer's totals are worked out from their live jobs at the time of asking, and a
 * contract's history is put together from the jobs that carry its id. Nothing derived is stored,
 * so a change to a job shows on the next call.
 */
import type { Person } from '../../src/core/staff';
import { matches } from '../../src/kit/matches';
import { fieldCustomers } from '../../src/verticals/fieldservice/calls';
import * as calls from '../../src/verticals/fieldservice/customers/calls';
import { byId, dayAt, on, totalOf } from '../practice';
import { amountIn, type Records } from './records';

/** In months. */
const CYCLES = { monthly: 1, quarterly: 3 };

export function customers(records: Records) {
  const { customers, contracts, customerOf, list, live } = records;

  // The sums cover all the customer's live jobs, but the list holds just those that seenBy lets
  // this person see. A job neither done nor paid counts in total_jobs and in neither spent nor
  // owed.
  const customerView = (customer: (typeof customers)[number], who: Person) => {
    const own = live().filter(({ customer_id }) => customer_id === customer.id);
    return {
      ...customer,
      has_contract: contracts.some(({ customer_id }) => customer_id === customer.id),
      total_jobs: own.length,
      total_spent: amountIn(own.filter(({ paid }) => paid)),
      total_owed: amountIn(own.filter(({ done_at, paid }) => done_at && !paid)),
      jobs: list(records.seenBy(who, own)),
    };
  };
  const contractView = (contract: (typeof contracts)[number]) => ({
    ...contract,
    customer_name: customerOf(contract).name,
  });

  return [
    on(fieldCustomers, ({ search = '' }, who) => ({
      customers: customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(customer => customerView(customer, who)),
    })),
    on(calls.fieldCustomer, ({ id }, who) => customerView(byId(customers, id, 'customer'), who)),
    on(calls.fieldContracts, () => {
      // Contracts in other states are listed too but bring no monthly revenue. A quarterly 9000
      // counts as 9000 / 3 = 3000 a month.
      const active = contracts.filter(({ state }) => state === 'active');
      return {
        contracts: contracts.map(contractView),
        active_count: active.length,
        monthly_revenue: totalOf(active, ({ amount, cycle }) => amount / CYCLES[cycle]),
      };
    }),
    on(calls.fieldContract, ({ id }) => {
      const contract = byId(contracts, id, 'contract');
      const done = records.jobs.filter(({ contract_id }) => contract_id === contract.id);
      // The billing day is cut from the next visit's date: "2030-03-05" gives 5. That visit has no
      // job yet, so it stands first under id 0, ahead of the visits made from jobs.
      return {
        ...contractView(contract),
        billing_day: Number(contract.next.slice(8)),
        service_names: contract.services.split(', '),
        visits: [
          { id: 0, scheduled_date: contract.next, state: 'scheduled' },
          ...done.map(job => ({ id: job.id, scheduled_date: dayAt(job.at), state: 'done' })),
        ],
        invoices: done.map(records.invoiceOf),
      };
    }),
    on(calls.fieldVisitsDue, () => ({
      visits: records.dueVisits().map(contract => ({
        id: contract.id,
        contract_name: contract.name,
        customer_name: customerOf(contract).name,
        scheduled_date: contract.next,
      })),
    })),
  ];
}
