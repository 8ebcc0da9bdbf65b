import { fieldServices, fieldStaff } from '../../src/verticals/fieldservice/calls';
import * as calls from '../../src/verticals/fieldservice/office/calls';
import { byId, cents, nextId, on, sum } from '../practice';
import type { Records } from './records';

export function office(records: Records) {
  const { services, config, partsIn, costOf, totalOf } = records;

  return [
    on(fieldStaff, () => ({ staff: records.team() })),
    on(calls.fieldPerformance, () => ({
      by_tech: records.byTechnician(records.reported()).map(({ own, ...who }) => {
        const hours = sum(
          own,
          ({ started_at = '', done_at = '' }) =>
            (Date.parse(done_at) - Date.parse(started_at)) / 3_600_000,
        );
        return {
          ...who,
          jobs: own.length,
          revenue: totalOf(own),
          parts_cost: costOf(partsIn(own)),
          commission: cents(sum(own, records.commissionOn)),
          avg_time: Math.round((hours / own.length) * 10) / 10,
        };
      }),
    })),
    on(calls.fieldMyPay, (_, who) => {
      const own = records.reported().filter(job => job.technician_id === who.id);
      const commission = cents(sum(own, records.commissionOn));
      const deductions = records.advanceOf(who.id);
      return {
        jobs: own.length,
        revenue: totalOf(own),
        parts_cost: costOf(partsIn(own)),
        commission_rate: config.commission_rate ?? 0.2,
        commission,
        deductions,
        net: cents(commission - deductions),
      };
    }),
    on(fieldServices, () => ({ services })),
    on(
      calls.fieldServiceSave,
      ({ id, ...entry }) => {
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
