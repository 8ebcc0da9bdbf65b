import { matches } from '../../src/kit/matches';
import { type Customer, fieldCustomers } from '../../src/verticals/fieldservice/calls';
import * as calls from '../../src/verticals/fieldservice/customers/calls';
import { byId, cents, on, refuse, sum } from '../practice';
import type { JobRecord, Records } from './records';

export function customers(records: Records) {
  const { customers, services, contracts, visits, list, live, totalOf } = records;

  const customerView = (customer: (typeof customers)[number]): Customer => {
    const own = (job: JobRecord) => job.customer_id === customer.id;
    return {
      ...customer,
      has_contract: contracts.some(({ customer_id }) => customer_id === customer.id),
      total_jobs: live().filter(own).length,
      total_owed: totalOf(records.owed().filter(own)),
    };
  };
  const contractView = ({ customer_id, service_ids, ...contract }: (typeof contracts)[number]) => ({
    ...contract,
    customer_name: records.customerOf(customer_id).name,
  });

  return [
    on(fieldCustomers, ({ search = '' }) => ({
      customers: customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(customerView),
    })),
    on(calls.fieldCustomer, ({ id }) => {
      const customer = records.customerOf(id);
      const own = live().filter(({ customer_id }) => customer_id === customer.id);
      return {
        ...customerView(customer),
        site_notes: customer.site_notes,
        total_spent: totalOf(own.filter(({ paid }) => paid)),
        jobs: list(own),
      };
    }),
    on(calls.fieldContracts, () => {
      const active = contracts.filter(({ state }) => state === 'active');
      return {
        contracts: contracts.map(contractView),
        active_count: active.length,
        monthly_revenue: cents(sum(active, records.monthlyOf)),
      };
    }),
    on(calls.fieldContract, ({ id }) => {
      const contract = byId(contracts, id, 'contract');
      const own = visits
        .filter(({ contract_id }) => contract_id === contract.id)
        .sort((a, b) => b.date.localeCompare(a.date));
      return {
        ...contractView(contract),
        service_names: contract.service_ids.map(one => records.serviceOf(one).name),
        visits: own.map(one => ({
          id: one.id,
          scheduled_date: one.date,
          state: records.isOpen(one)
            ? 'scheduled'
            : byId(records.jobs, one.job_id).state.replace('_', ' '),
        })),
        invoices: records
          .invoices()
          .filter(job => own.some(({ job_id }) => job_id === job.id))
          .map(records.invoiceOf),
      };
    }),
    on(calls.fieldContractState, ({ id, state }) => {
      byId(contracts, id, 'contract').state = state;
      return {};
    }),
    on(calls.fieldContractSave, ({ service_id, first_visit, ...entry }) => {
      records.customerOf(entry.customer_id);
      byId(services, service_id, 'service');
      if (!(entry.amount > 0)) refuse('Enter the amount');
      records.agree({ ...entry, service_ids: [service_id] }, first_visit);
      return {};
    }),
    on(calls.fieldVisitsDue, () => ({
      visits: records.dueVisits().map(({ id, contract_id, date }) => {
        const { name, customer_name } = contractView(byId(contracts, contract_id));
        return { id, contract_name: name, customer_name, scheduled_date: date };
      }),
    })),
    on(calls.fieldVisitJob, ({ id }) => {
      const visit = byId(visits, id, 'visit');
      if (!records.isOpen(visit))
        refuse(`${records.referenceOf(visit.job_id ?? 0)} was made for this visit already`);
      const { name, state } = byId(contracts, visit.contract_id);
      if (state !== 'active') refuse(`${name} is ${state}`);
      const job = records.visit(visit);
      return { job_id: job.id, reference: records.referenceOf(job.id) };
    }),
  ];
}
