/*
 * Answers the calls on sites, equipment, deposits and technicians' jobs. Subscribers, units,
 * installations and faults come from the shared records, while downtime, maintenance and deposits
 * are fixed tables that are dated at each call. Rows are copied and then filled out with names and
 * places looked up by id, so the answers don't alter the records.
 */
import * as calls from '../../src/verticals/wisp/network/calls';
import { byId, on, sum, totalOf } from '../practice';
import { DEPOSITS } from './history';
import { filed, newest, type Records } from './records';

/**
 * ago is in days before today. These outages are over, which is why ongoing_count is a plain 0.
 */
const DOWNTIME = [
  { node_id: 3, ago: 3, time: '14:20', minutes: 95, cause: 'Fibre cut at the new road' },
  { node_id: 1, ago: 11, time: '19:05', minutes: 42, cause: 'Power failure' },
  { node_id: 2, ago: 17, time: '06:30', minutes: 15, cause: 'Router restarted' },
];

/**
 * A negative ago lies ahead: -4 is four days from today.
 */
const MAINTENANCE = [
  { node_id: 1, ago: -4, from: '02:00', end: '04:00', cause: 'New battery' },
  { node_id: 3, ago: -9, from: '10:00', end: '10:30', cause: 'Fibre spliced again' },
];

/** The sites, and the equipment. */
export function networkAnswers(records: Records) {
  const { nodes, subscribers, units, nameOf } = records;
  // Counts whoever is on the node at the time of the call, not at the time of the event.
  const place = (node_id: number) => ({
    node: byId(nodes, node_id).name,
    subscribers_affected: countOn(records, node_id),
  });
  return [
    on(calls.wispNodes, () =>
      nodes.map(one => ({ ...one, subscriber_count: countOn(records, one.id) })),
    ),
    on(calls.wispDowntime, () => ({
      ongoing_count: 0,
      total_minutes: sum(DOWNTIME, one => one.minutes),
      events: filed(DOWNTIME).map(one => ({
        ...one,
        ...place(one.node_id),
        start: `${one.date} ${one.time}`,
      })),
    })),
    on(calls.wispMaintenance, () => ({
      scheduled: filed(MAINTENANCE).map(one => ({
        ...one,
        ...place(one.node_id),
        start: `${one.date} ${one.from}`,
      })),
    })),
    on(calls.wispUnits, () =>
      units.map(one => {
        // A unit that is with nobody finds no subscriber; the empty object then leaves name and
        // date undefined.
        const { name, connection_date } =
          subscribers.find(({ id }) => id === one.subscriber_id) ?? {};
        return { ...one, subscriber_name: name, deployed_date: connection_date };
      }),
    ),
    on(calls.wispDeposits, () => {
      const deposits = newest(filed(DEPOSITS));
      // Sums one status by its exact word: the three held deposits of 3000 give 9000.
      const totalIn = (status: string) => totalOf(deposits.filter(one => one.status === status));
      return {
        total_held: totalIn('held'),
        total_deducted: totalIn('deducted'),
        total_refunded: totalIn('refunded'),
        deposits: deposits.map(one => ({
          ...one,
          subscriber: nameOf(one.subscriber_id),
          received_date: one.date,
        })),
      };
    }),
  ];
}

/** What the technicians go out for. */
export function jobAnswers({ subscribers, installations, faults, nodes, packages }: Records) {
  // Gathers what a technician needs to find a subscriber. A node that can't be found gives ''
  // here.
  const homeOf = (id: number) => {
    const { name, location = '', phone, package_id, node_id } = byId(subscribers, id);
    const { name: package_name } = byId(packages, package_id);
    const node = nodes.find(one => one.id === node_id)?.name ?? '';
    return { subscriber: name, address: location, phone, package: package_name, node };
  };
  // Built once, when the answers are set up, so the faults must be in the records by then. The
  // rows are copies.
  const reported = newest(faults).map(one => ({ ...one, reported_date: one.date }));

  return [
    on(calls.wispInstallations, ({ status }) => ({
      installations: installations
        .filter(one => !status || one.status === status)
        .map(one => ({ ...one, ...homeOf(one.subscriber_id) }))
        .reverse(),
    })),
    on(calls.wispFaults, () => ({
      open: faults.filter(one => one.status !== 'resolved').length,
      resolved: faults.filter(one => one.status === 'resolved').length,
      faults: reported.map(one => ({ ...one, ...homeOf(one.subscriber_id) })),
    })),
    on(calls.wispMyJobs, (_, who) => {
      // Serves installations and faults alike. An installation ends as done and a fault as
      // resolved, so leaving out both words keeps the open jobs of either kind.
      const mine = <T extends { staff_id: number; status: string; subscriber_id: number }>(
        jobs: readonly T[],
      ) =>
        jobs
          .filter(one => one.staff_id === who.id && !['done', 'resolved'].includes(one.status))
          .map(one => {
            // Renamed because package is a reserved word in modules and can't be a variable.
            const { subscriber, address, package: package_name } = homeOf(one.subscriber_id);
            return { ...one, subscriber_name: subscriber, address, package_name };
          });
      return { installations: mine(installations), faults: mine(reported) };
    }),
  ];
}

/** Who hangs on a node, on or off. */
export const countOn = ({ subscribers }: Records, node: number) =>
  subscribers.filter(one => one.node_id === node).length;

/**
 * Adds up the minutes of a node's outages over the whole table, whatever their date: node 3 gives
 * 95.
 */
export const downtimeOf = (node: number) =>
  sum(
    DOWNTIME.filter(one => one.node_id === node),
    one => one.minutes,
  );
