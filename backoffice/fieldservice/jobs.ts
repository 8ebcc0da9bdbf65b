/*
 * Answers the calls that take a job from being recorded through dispatch, work and payment, or to
 * being voided. Each change of state first goes through jobIn, which hands back the stored job
 * only if its present state allows the step, and the job is then changed in place. Lists are
 * narrowed to what the person asking may see, mostly through seenBy.
 */
import type { JobState } from '../../src/verticals/fieldservice/calls';
import * as calls from '../../src/verticals/fieldservice/jobs/calls';
import { byId, digits, isSame, nextId, now, on, refuse } from '../practice';
import { amountIn, isToday, type Records } from './records';

/**
 * The states in which a job can still be voided or given parts. Paid and voided are absent, so
 * such a job is closed to both.
 */
const OPEN: JobState[] = ['new', 'dispatched', 'in_progress', 'done', 'invoiced'];

export function jobs(records: Records) {
  const { customers, config, jobs, list, live, owed, paidToday, seenBy } = records;
  /** The job, as long as it is in one of these states. */
  const jobIn = (id: number, ...states: JobState[]) => {
    // An unknown id is left to byId. A wrong state is refused with its name made readable:
    // "in_progress" becomes "in progress".
    const job = byId(jobs, id, 'job');
    return states.includes(job.state)
      ? job
      : refuse(`This job is ${job.state.replace('_', ' ')} already`);
  };

  return [
    on(calls.fieldJobs, ({ state }, who) => {
      // The counts come from all the jobs seen, before the state filter, so they stay the same
      // whichever state is picked. A state without jobs has no key.
      const seen = seenBy(who, jobs);
      return {
        jobs: list(seen.filter(job => !state || job.state === state)),
        counts_by_state: Object.fromEntries(
          seen.map(({ state }) => [state, seen.filter(job => job.state === state).length]),
        ),
      };
    }),
    on(
      calls.fieldJobRecord,
      ({ client_ref, customer_name: name = '', customer_phone: phone = '', ...entry }, who) => {
        // Somebody known may have been typed in full.
        const known = customers.find(
          one => isSame(one.name, name) && phone && digits(one.phone) === digits(phone),
        );
        // A given id comes first, then a match on name and phone, then a new id. Phones are
        // compared by digits, so "0700 300 411" equals "0700300411", and an empty phone matches
        // nobody.
        const customer_id = entry.customer_id ?? known?.id ?? nextId(customers);
        const rest = { address: entry.site_address, site_notes: '' };
        if (!customers.some(({ id }) => id === customer_id))
          customers.push({ id: customer_id, name, phone, ...rest });
        records.record({ ...entry, customer_id, taken_by: who.id });
        return {};
      },
    ),
    on(calls.fieldJobsToday, (_, who) => {
      const today = seenBy(who, live()).filter(job => isToday(job.at));
      return { jobs: list(today), total: amountIn(today), collected: amountIn(paidToday()) };
    }),
    on(calls.fieldJobsOverdue, (_, who) => ({ jobs: list(seenBy(who, records.overdue())) })),
    on(calls.fieldDispatch, ({ id, technician_id }) =>
      Object.assign(jobIn(id, 'new'), { state: 'dispatched', technician_id }),
    ),
    on(calls.fieldJob, ({ id }) => records.show(byId(jobs, id, 'job'))),
    on(calls.fieldJobState, ({ id, state }, who) => {
      if (state === 'in_progress') {
        // Work may start without a dispatch; the job then falls to whoever started it.
        const job = jobIn(id, 'new', 'dispatched');
        return Object.assign(job, { state, technician_id: job.technician_id ?? who.id });
      }
      // The end of the work is stamped before invoicing, so invoice() gets the job with its new
      // state and done_at. Work that has not been started cannot be finished.
      const job = Object.assign(jobIn(id, 'in_progress'), { state, done_at: now() });
      if (config.job_auto_invoice) records.invoice(job);
      return {};
    }),
    on(calls.fieldJobPay, ({ id, method }) =>
      Object.assign(jobIn(id, 'done'), { state: 'paid', paid: { method, at: now() } }),
    ),
    on(calls.fieldJobVoid, ({ id, reason }, who) => {
      const job = jobIn(id, ...OPEN);
      job.state = 'voided';
      job.corrections.push({ id: 1, reason, corrected_by: who.name });
      return {};
    }),
    on(
      calls.fieldJobPart,
      ({ id, ...part }) => {
        const { parts } = jobIn(id, ...OPEN);
        // Part ids are unique within their job only. The time put on the part here is what places
        // it in a day's parts.
        parts.push({ ...part, id: nextId(parts), at: now() });
        return {};
      },
      'name',
    ),
    on(calls.fieldMyJobs, (_, who) => ({
      jobs: list(
        live().filter(
          ({ technician_id, state, paid }) =>
            technician_id === who.id && state !== 'invoiced' && (!paid || isToday(paid.at)),
        ),
      ),
    })),
    on(calls.fieldOwed, (_, who) => ({ jobs: list(seenBy(who, owed())), total: amountIn(owed()) })),
  ];
}
