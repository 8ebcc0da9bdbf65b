import * as calls from '../../src/verticals/wisp/network/calls';
import { byId, day, on, refuse, sum, totalOf } from '../practice';
import { dated, newest, type Records } from './records';

const DOWNTIME = [
  { node_id: 3, ago: 3, time: '14:20', minutes: 95, cause: 'Fibre cut at the new road' },
  { node_id: 1, ago: 11, time: '19:05', minutes: 42, cause: 'Power failure' },
  { node_id: 2, ago: 17, time: '06:30', minutes: 15, cause: 'Router restarted' },
];

const MAINTENANCE = [
  { node_id: 1, ahead: 4, from: '02:00', to: '04:00', cause: 'New battery' },
  { node_id: 3, ahead: 9, from: '10:00', to: '10:30', cause: 'Fibre spliced again' },
];

/** The sites, and the equipment. */
export function networkAnswers(records: Records) {
  const { nodes, subscribers, units, deposits, nameOf } = records;
  return [
    on(calls.wispNodes, () =>
      nodes.map(one => ({ ...one, subscriber_count: countOn(records, one.id) })),
    ),
    on(calls.wispDowntime, () => ({
      ongoing_count: 0,
      total_minutes: sum(DOWNTIME, one => one.minutes),
      events: DOWNTIME.map(({ node_id, ago, time, minutes, cause }, i) => ({
        id: i + 1,
        node: nodeName(records, node_id),
        start: `${dated(day(ago))} ${time}`,
        cause,
        minutes,
        subscribers_affected: countOn(records, node_id),
      })),
    })),
    on(calls.wispMaintenance, () => ({
      scheduled: MAINTENANCE.map(({ node_id, ahead, from, to, cause }, i) => ({
        id: i + 1,
        node: nodeName(records, node_id),
        start: `${dated(day(-ahead))} ${from}`,
        end: to,
        cause,
        subscribers_affected: countOn(records, node_id),
      })),
    })),
    on(calls.wispUnits, () =>
      units.map(one => {
        const { name, connected } = subscribers.find(({ id }) => id === one.subscriber_id) ?? {};
        return { ...one, subscriber_name: name, deployed_date: dated(connected) || undefined };
      }),
    ),
    on(calls.wispDeposits, () => {
      const held = deposits.filter(one => one.status === 'held');
      const given = deposits.filter(one => one.status === 'refunded');
      return {
        total_held: totalOf(held),
        total_deducted: sum(deposits, one => one.deducted),
        total_refunded: sum(given, one => one.amount - one.deducted),
        deposits: newest(deposits).map(({ day, deducted: _, reason, ...one }) => ({
          ...one,
          subscriber: nameOf(one.subscriber_id),
          received_date: dated(day),
          deduction_reason: reason,
        })),
      };
    }),
  ];
}

/** What the technicians go out for. */
export function jobAnswers(records: Records) {
  const { subscribers, installations, faults, nameOf, log } = records;
  const homeOf = (id: number) => {
    const { location = '', package_id, phone } = byId(subscribers, id, 'subscriber');
    return { address: location, package: byId(records.packages, package_id).name, phone };
  };

  return [
    on(calls.wispInstallations, ({ status }) => ({
      installations: newest(installations)
        .filter(one => !status || one.status === status)
        .map(({ id, subscriber_id, day, status, fee, scheduled }) => ({
          id,
          subscriber_id,
          subscriber: nameOf(subscriber_id),
          ...homeOf(subscriber_id),
          requested_date: dated(day),
          status,
          fee_amount: fee,
          scheduled_date: dated(scheduled) || undefined,
        })),
    })),
    on(calls.wispInstalled, ({ id }, who) => {
      const job = byId(installations, id, 'installation');
      if (job.status === 'done') refuse('This installation is done already');
      job.status = 'done';
      const subscriber = byId(subscribers, job.subscriber_id, 'subscriber');
      subscriber.connected = day();
      log('installation', `${subscriber.name} connected`, who.name);
      return {};
    }),
    on(calls.wispFaults, () => ({
      open: faults.filter(one => !one.fixed).length,
      resolved: faults.filter(one => one.fixed).length,
      faults: newest(faults).map(({ id, subscriber_id, day, status, description }) => ({
        id,
        subscriber_id,
        subscriber: nameOf(subscriber_id),
        reported_date: dated(day),
        status,
        node: nodeName(records, byId(subscribers, subscriber_id).node_id),
        description,
      })),
    })),
    on(calls.wispFixed, ({ id }, who) => {
      const fault = byId(faults, id, 'fault');
      if (fault.fixed) refuse('This fault is fixed already');
      Object.assign(fault, { status: 'resolved', fixed: day() });
      log('fault', `Fault of ${nameOf(fault.subscriber_id)} fixed`, who.name);
      return {};
    }),
    on(calls.wispMyJobs, (_, who) => ({
      installations: installations
        .filter(one => one.staff_id === who.id && one.status !== 'done')
        .map(({ id, subscriber_id, status, scheduled }) => ({
          id,
          subscriber_id,
          subscriber_name: nameOf(subscriber_id),
          address: homeOf(subscriber_id).address,
          package_name: homeOf(subscriber_id).package,
          status,
          scheduled_date: dated(scheduled) || undefined,
        })),
      faults: faults
        .filter(one => one.staff_id === who.id && !one.fixed)
        .map(({ id, subscriber_id, status, description, day }) => ({
          id,
          subscriber_id,
          subscriber_name: nameOf(subscriber_id),
          description,
          status,
          reported_date: dated(day),
        })),
    })),
  ];
}

const nodeName = ({ nodes }: Records, id?: number) => nodes.find(one => one.id === id)?.name ?? '';

/** Who hangs on a node, on or off. */
export const countOn = ({ subscribers }: Records, node: number) =>
  subscribers.filter(one => one.node_id === node).length;

export const downtimeOf = (node: number) =>
  sum(
    DOWNTIME.filter(one => one.node_id === node),
    one => one.minutes,
  );
