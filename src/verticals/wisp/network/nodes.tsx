/*
 * Shows the network's nodes, the subscribers on one of them, past outages and planned maintenance.
 * The node list adds up its own totals from the loaded rows, and shows the monthly upstream total
 * when `may` allows 'business' for this person. Pressing a node leads to the subscriber list with
 * that node's id. Outages and maintenance are separate requests whose rows share one helper for
 * the number of subscribers affected.
 */
import {
  formatNumber,
  join,
  may,
  money,
  RecordList,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
  words,
} from '../../../kit';
import { wispSubscribers } from '../subscribers/calls';
import { wispDowntime, wispMaintenance, wispNodes } from './calls';

/** The sites from which subscribers are served. */
export const NodesScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Network Nodes"
    load={useLoad(wispNodes)}
    empty="No nodes configured yet."
    head={all => (
      <StatGrid
        stats={[
          { label: 'Nodes', value: all.length },
          { label: 'Subscribers', value: formatNumber(sum(all, one => one.subscriber_count)) },
          may('business', me) && {
            label: 'Upstream/mo',
            value: money(sum(all, one => one.upstream_cost)),
          },
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.name,
      lines: [
        [one.location, one.upstream_provider].filter(Boolean).join(' | '),
        `${one.subscriber_count} subs | ${one.upstream_bandwidth} Mbps`,
      ],
      pill: { text: one.type },
      right: `${money(one.upstream_cost)}/mo`,
      // The parameter must be called node_id, since SubscribersPerNodeScreen takes its node under
      // that name.
      onPress: () => go('node', { node_id: one.id }),
    })}
  />
);

/**
 * Reuses the general subscriber request, narrowed by node_id, so the rows are subscribers and open
 * by their own id.
 */
export const SubscribersPerNodeScreen = ({ node_id, go }: ScreenProps & { node_id: number }) => (
  <RecordList
    title="Subscribers on this node"
    load={useLoad(wispSubscribers, { node_id })}
    empty="No subscribers on this node."
    row={one => ({
      key: one.id,
      title: one.name,
      lines: [join(one.phone, one.package_name), one.location],
      right: words(one.service_status),
      onPress: () => go('subscriber', { id: one.id }),
    })}
  />
);

/**
 * Asks for nothing but the one optional field, so both outages and maintenance fit. 12 gives
 * "subscribers affected 12"; 0 and a missing number both give undefined.
 */
const affected = ({ subscribers_affected }: { subscribers_affected?: number }) =>
  subscribers_affected ? `subscribers affected ${subscribers_affected}` : undefined;

/**
 * Outages is counted from the events, while Ongoing and Minutes lost are taken from the answer. An
 * event without minutes shows "0 min".
 */
export const DowntimeScreen = () => (
  <RecordList
    title="Downtime log"
    load={useLoad(wispDowntime)}
    rows={answer => answer.events}
    empty="No downtime recorded. That is the good outcome."
    head={({ events = [], ongoing_count, total_minutes }) => (
      <StatGrid
        stats={[
          { label: 'Outages', value: events.length },
          { label: 'Ongoing', value: formatNumber(ongoing_count), tone: 'bad' },
          { label: 'Minutes lost', value: formatNumber(total_minutes), tone: 'warn' },
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.node,
      lines: [join(one.start, one.cause), affected(one)],
      right: `${one.minutes ?? 0} min`,
      rightTone: 'warn',
    })}
  />
);

/**
 * The figure on top counts the scheduled rows, and is 0 if the answer has none. A row gives the
 * start and end as they came, with the cause at the right.
 */
export const MaintenanceScreen = () => (
  <RecordList
    title="Planned maintenance"
    load={useLoad(wispMaintenance)}
    rows={answer => answer.scheduled}
    empty="No maintenance is scheduled."
    head={({ scheduled = [] }) => (
      <StatGrid stats={[{ label: 'Planned', value: scheduled.length }]} />
    )}
    row={one => ({
      key: one.id,
      title: one.node,
      lines: [`${one.start} to ${one.end}`, affected(one)],
      right: one.cause,
    })}
  />
);
