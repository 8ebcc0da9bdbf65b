/*
 * Answers the office calls of the field service: staff, performance, pay, services and settings.
 * Handlers read or change the tables in the records they are given and keep no copies, so a saved
 * service or setting shows in the next answer. Pay and performance both go through workOf, which
 * keeps their figures alike.
 */
import { fieldServices, fieldStaff } from '../../src/verticals/fieldservice/calls';
import * as calls from '../../src/verticals/fieldservice/office/calls';
import { byId, cents, nextId, on, sum } from '../practice';
import { amountIn, costOf, type JobRecord, partsIn, type Records } from './records';

/** What was paid ahead to a technician, by their id. */
const ADVANCES: Record<number, number> = { 3: 1500 };

export function office(records: Records) {
  const { services, config, reported, serviceOf } = records;
  const workOf = (own: JobRecord[]) => ({
    jobs: own.length,
    revenue: amountIn(own),
    parts_cost: costOf(partsIn(own)),
    commission: records.commissionOn(own),
  });

  return [
    on(fieldStaff, () => ({ staff: records.team() })),
    on(calls.fieldPerformance, () => ({
      by_tech: records.byTechnician(reported()).map(({ own, ...who }) => {
        // These are the hours the services are listed at, not time measured: jobs of 2 and 1.5
        // hours average 1.75, shown as 1.8.
        const hours = sum(own, job => serviceOf(job).duration_hours);
        return { ...who, ...workOf(own), avg_time: Math.round((hours / own.length) * 10) / 10 };
      }),
    })),
    on(calls.fieldMyPay, (_, who) => {
      const own = workOf(reported().filter(job => job.technician_id === who.id));
      const deductions = ADVANCES[who.id] ?? 0;
      const net = cents(own.commission - deductions);
      return { ...own, commission_rate: config.commission_rate || 0.2, deductions, net };
    }),
    on(fieldServices, () => ({ services })),
    on(
      calls.fieldServiceSave,
      ({ id, ...entry }) => {
        // Changed in place, since recorded jobs look their service up by id.
        if (id) Object.assign(byId(services, id, 'service'), entry);
        else services.push({ ...entry, id: nextId(services) });
        return {};
      },
      'name',
    ),
    on(calls.fieldConfig, () => config),
    on(calls.fieldConfigSave, entry => Object.assign(config, entry)),
  ];
}
