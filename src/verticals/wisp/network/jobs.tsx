/*
 * Shows the signed-in person's jobs, the installations and the fault tickets. My Jobs makes one
 * request and splits its answer into two groups of rows, each with its count in the label. The two
 * installation screens share InstallationList and differ in the status they ask for and in the
 * details of a row. Faults have a list of their own, headed by the open and resolved counts from
 * the answer.
 */
import {
  formatNumber,
  join,
  Loaded,
  Page,
  RecordList,
  type RowItem,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeMoney,
  words,
} from '../../../kit';
import { type Installation, wispFaults, wispInstallations, wispMyJobs } from './calls';

/**
 * Used by both groups in My Jobs, so that an installation and a fault show their status alike.
 */
const statusPill = (status: string) => ({ text: words(status), ink: 'primary' });

/** What the person who is signed in has to go and do. */
export const MyJobsScreen = () => (
  <Page title="My Jobs">
    <Loaded load={useLoad(wispMyJobs)}>
      {({ installations = [], faults = [] }) => (
        <>
          <Rows
            label={`Installations (${installations.length})`}
            empty="No installations assigned"
            rows={installations.map(one => ({
              key: one.id,
              title: one.subscriber_name,
              lines: [
                `${one.address || 'No address'} | ${one.package_name}`,
                one.scheduled_date && `Scheduled: ${one.scheduled_date}`,
              ],
              pill: statusPill(one.status),
            }))}
          />
          <Rows
            label={`Faults (${faults.length})`}
            empty="No faults assigned"
            rows={faults.map(one => ({
              key: one.id,
              title: one.subscriber_name,
              lines: [one.description, one.reported_date && `Reported: ${one.reported_date}`],
              pill: statusPill(one.status),
            }))}
          />
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * What sets one installation list apart from the other; the loading, the count on top and the
 * press on a row stay in InstallationList.
 */
interface InstallationListProps {
  title: string;
  /** Only those that stand so. */
  status?: string;
  /**
   * The label of the single figure on top, whose value is the number of installations in the
   * answer.
   */
  tile: string;
  empty: string;
  row: (one: Installation) => Partial<RowItem>;
  go: ScreenProps['go'];
}

/**
 * The status goes into the request, so the narrowing is left to the call and no filter runs here.
 * The figure on top counts an answer without installations as 0, since the default covers
 * undefined.
 */
const InstallationList = ({ title, status, tile, empty, row, go }: InstallationListProps) => (
  <RecordList
    title={title}
    load={useLoad(wispInstallations, { status })}
    rows={answer => answer.installations}
    empty={empty}
    head={({ installations = [] }) => (
      <StatGrid stats={[{ label: tile, value: installations.length }]} />
    )}
    row={one => ({
      key: one.id,
      title: one.subscriber,
      // The caller's row is spread after this and may be any part of a RowItem, so it can replace
      // the key, the title or this press as well as add lines.
      onPress: () => go('subscriber', { id: one.subscriber_id }),
      ...row(one),
    })}
  />
);

/** Who waits to be connected. */
export const InstallationRequestsScreen = ({ go }: ScreenProps) => (
  <InstallationList
    title="Installation requests"
    status="requested"
    tile="Requested"
    empty="No installation requests waiting."
    row={one => ({
      lines: [join(one.address, one.package), one.phone],
      right: one.requested_date,
    })}
    go={go}
  />
);

/**
 * Passes no status, so the request goes out with it undefined and each row names its own status
 * instead. The "scheduled" text is added when the installation has a scheduled_date.
 */
export const InstallationsScreen = ({ go }: ScreenProps) => (
  <InstallationList
    title="Installations"
    tile="All"
    empty="No installations recorded."
    row={one => ({
      lines: [
        join(one.address, words(one.status)),
        one.scheduled_date && `scheduled ${one.scheduled_date}`,
      ],
      right: wholeMoney(one.fee_amount),
    })}
    go={go}
  />
);

/**
 * Open and Resolved are the answer's own counts, not a tally of the rows, so the status wording in
 * the rows plays no part in them.
 */
export const FaultsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Fault tickets"
    load={useLoad(wispFaults)}
    rows={answer => answer.faults}
    empty="No faults reported."
    head={({ open, resolved }) => (
      <StatGrid
        stats={[
          { label: 'Open', value: formatNumber(open), tone: 'bad' },
          { label: 'Resolved', value: formatNumber(resolved), tone: 'good' },
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.subscriber,
      lines: [join(one.reported_date, words(one.status)), one.description],
      right: one.node,
      // The ticket's id keys the row; the press needs the id of the subscriber who has the fault.
      onPress: () => go('subscriber', { id: one.subscriber_id }),
    })}
  />
);
