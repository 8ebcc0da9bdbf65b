import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { money } from '../../src/kit/format';
import * as calls from '../../src/verticals/fieldservice/jobs/calls';
import { byId, dayAt, digits, isSame, nextId, now, on, refuse } from '../practice';
import { isToday, type JobRecord, type Records } from './records';

const STEPS = { in_progress: ['new', 'dispatched'], done: ['in_progress'], invoiced: ['done'] };

export function jobs(records: Records) {
  const { staff, customers, services, config, jobs } = records;
  const { list, live, paidToday, partsOf, chargedFor, costOf, amountOf, totalOf } = records;
  const jobOf = (id: number) => byId(jobs, id, 'job');
  /** A technician has the jobs that he was sent to. */
  const jobFor = (who: Person, id: number) => {
    const job = jobOf(id);
    return may('day', who) || job.technician_id === who.id ? job : refuse('This is not your job');
  };
  const correct = ({ corrections }: JobRecord, reason: string, who: Person) =>
    corrections.push({ id: nextId(corrections), reason, corrected_by: who.name });

  return [
    on(calls.fieldJobs, ({ state }) => ({
      jobs: list(jobs.filter(job => !state || job.state === state)),
      counts_by_state: Object.fromEntries(
        jobs.map(({ state }) => [state, jobs.filter(job => job.state === state).length]),
      ),
    })),
    on(
      calls.fieldJobRecord,
      ({ client_ref: _, customer_name: name = '', customer_phone: phone = '', ...entry }) => {
        byId(services, entry.service_id, 'service');
        const { site_address: address } = entry;
        // Somebody known may have been typed in full.
        const known = customers.find(
          one => isSame(one.name, name) && phone && digits(one.phone) === digits(phone),
        );
        const customer_id = entry.customer_id ?? known?.id;
        if (customer_id) records.customerOf(customer_id);
        else if (!name.trim()) refuse('Who is it for?');
        const id = customer_id ?? nextId(customers);
        if (!customer_id) customers.push({ id, name, phone, address, site_notes: '' });
        return records.show(records.record({ ...entry, customer_id: id }));
      },
    ),
    on(calls.fieldJobsToday, () => {
      const today = live().filter(job => isToday(job.at));
      return { jobs: list(today), total: totalOf(today), collected: totalOf(paidToday()) };
    }),
    on(calls.fieldJobsOverdue, () => ({ jobs: list(records.overdue()) })),
    on(calls.fieldDispatch, ({ id, technician_id, instead_of }) => {
      const job = jobOf(id);
      byId(staff, technician_id, 'technician');
      if (!['new', 'dispatched', 'in_progress'].includes(job.state))
        refuse(`This job is ${job.state} already`);
      if (job.technician_id !== instead_of)
        refuse(`${records.nameOf(job.technician_id)} has this job already`);
      if (job.state === 'new') job.state = 'dispatched';
      job.technician_id = technician_id;
      return {};
    }),
    on(calls.fieldJob, ({ id }, who) => {
      const job = jobFor(who, id);
      return {
        ...records.show(job),
        customer_phone: records.customerOf(job.customer_id).phone,
        paid_by: job.paid?.method,
        paid_on: job.paid && dayAt(job.paid.at),
        parts: partsOf(job),
        parts_charged: chargedFor(partsOf(job)),
        parts_cost: costOf(partsOf(job)),
        corrections: job.corrections,
      };
    }),
    on(calls.fieldJobState, ({ id, state }, who) => {
      const job = jobFor(who, id);
      if (!STEPS[state].includes(job.state))
        refuse(`This job is ${job.state.replace('_', ' ')} already`);
      job.state = state;
      if (state === 'in_progress') {
        job.started_at = now();
        job.technician_id ??= who.id;
      }
      if (state === 'done') job.done_at = now();
      if (state === 'invoiced' || (state === 'done' && config.job_auto_invoice))
        records.invoice(job);
      return {};
    }),
    on(calls.fieldJobPay, ({ id, method, amount }, who) => {
      const job = jobFor(who, id);
      records.refuseClosed(job);
      if (!job.done_at) refuse('Complete the job first');
      if (amount !== amountOf(job)) refuse(`The amount is ${money(amountOf(job))} now`);
      Object.assign(job, { state: 'paid', paid: { method, at: now() } });
      return {};
    }),
    on(calls.fieldJobPayment, ({ id, method }, who) => {
      const job = jobOf(id);
      if (!job.paid) return refuse('This job is not paid');
      if (!isToday(job.paid.at) && !may('business', who))
        refuse('It was paid on an earlier day: a manager puts it right');
      if (method === 'none') {
        job.paid = undefined;
        job.state = job.due ? 'invoiced' : 'done';
      } else job.paid.method = method;
      const reason = { none: 'It was not paid', cash: 'Paid in cash', mpesa: 'Paid by M-Pesa' };
      correct(job, reason[method], who);
      return {};
    }),
    on(calls.fieldJobVoid, ({ id, reason }, who) => {
      const job = jobOf(id);
      records.refuseClosed(job);
      if (job.state === 'invoiced' && !may('business', who)) refuse('A manager voids an invoice');
      job.state = 'voided';
      correct(job, reason, who);
      return {};
    }),
    on(
      calls.fieldJobPart,
      ({ id, ...part }, who) => {
        const job = jobFor(who, id);
        records.refuseClosed(job);
        if (config.require_parts_cost !== false && !part.cost_price)
          refuse('Enter what the part cost');
        records.fitPart(job, part);
        return {};
      },
      'name',
    ),
    on(calls.fieldJobPartOff, ({ id, part_id }, who) => {
      const job = jobOf(id);
      records.refuseClosed(job);
      const part = byId(partsOf(job), part_id, 'part');
      records.parts.splice(records.parts.indexOf(part), 1);
      correct(job, `${part.name} taken off, ${money(chargedFor([part]))}`, who);
      return {};
    }),
    on(calls.fieldMyJobs, (_, who) => ({
      jobs: list(
        live().filter(
          job => job.technician_id === who.id && (!job.done_at || isToday(job.done_at)),
        ),
      ),
    })),
    on(calls.fieldOwed, () => ({ jobs: list(records.owed()), total: totalOf(records.owed()) })),
  ];
}
