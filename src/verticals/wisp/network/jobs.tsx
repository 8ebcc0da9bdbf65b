import type { Call } from '../../../api/call';
import {
  formatNumber,
  Loaded,
  Page,
  RecordList,
  type RowAction,
  type RowItem,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import {
  type Installation,
  wispFaults,
  wispFixed,
  wispInstallations,
  wispInstalled,
  wispMyJobs,
} from './calls';

/** The button that ends a job which is still open. It asks, as nothing opens the job again. */
function useEnd(call: Call<{ id: number }, object>, label: string) {
  const end = useSave(call);
  return ({ id, status }: { id: number; status: string }, name: string): RowAction[] =>
    ['done', 'resolved'].includes(status)
      ? []
      : [{ label, ...end.button({ id }, id, [`${label}?`, name, 'Yes']) }];
}

const statusPill = (text: string) => ({ text, ink: 'primary' });

/** What the person who is signed in has to go and do. */
export function MyJobs({ go }: ScreenProps) {
  const jobs = useLoad(wispMyJobs);
  const installed = useEnd(wispInstalled, 'Installed');
  const fixed = useEnd(wispFixed, 'Fixed');
  /** Where they live, and their number. */
  const openHome = (id?: number) => (id ? () => go('subscriber', { id }) : undefined);
  return (
    <Page title="My Jobs">
      <Loaded load={jobs}>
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
                onPress: openHome(one.subscriber_id),
                actions: installed(one, one.subscriber_name),
              }))}
            />
            <Rows
              label={`Faults (${faults.length})`}
              empty="No faults assigned"
              rows={faults.map(one => ({
                key: one.id,
                title: one.subscriber_name,
                lines: [one.description, `Reported: ${one.reported_date ?? ''}`],
                pill: statusPill(one.status),
                onPress: openHome(one.subscriber_id),
                actions: fixed(one, one.subscriber_name),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

interface InstallationListProps {
  title: string;
  /** Only those that stand so. */
  status?: string;
  tile: string;
  empty: string;
  row: (one: Installation) => Partial<RowItem>;
  go: ScreenProps['go'];
}

function InstallationList({ title, status, tile, empty, row, go }: InstallationListProps) {
  const load = useLoad(wispInstallations, { status });
  const installed = useEnd(wispInstalled, 'Installed');
  return (
    <RecordList
      title={title}
      load={load}
      rows={answer => answer.installations}
      empty={empty}
      head={({ installations = [] }) => (
        <StatGrid stats={[{ label: tile, value: installations.length }]} />
      )}
      row={one => ({
        key: one.id,
        title: one.subscriber,
        onPress: () => go('subscriber', { id: one.subscriber_id }),
        actions: installed(one, one.subscriber),
        ...row(one),
      })}
    />
  );
}

/** Who waits to be connected. */
export const InstallationRequests = ({ go }: ScreenProps) => (
  <InstallationList
    title="Installation requests"
    status="requested"
    tile="Requested"
    empty="No installation requests waiting."
    row={one => ({
      lines: [`${one.address} · ${one.package}`, one.phone],
      right: one.requested_date,
    })}
    go={go}
  />
);

export const Installations = ({ go }: ScreenProps) => (
  <InstallationList
    title="Installations"
    tile="All"
    empty="No installations recorded."
    row={one => ({
      lines: [
        `${one.address} · ${one.status}`,
        one.scheduled_date && `scheduled ${one.scheduled_date}`,
      ],
      right: wholeMoney(one.fee_amount),
    })}
    go={go}
  />
);

export function Faults({ go }: ScreenProps) {
  const faults = useLoad(wispFaults);
  const fixed = useEnd(wispFixed, 'Fixed');
  return (
    <RecordList
      title="Fault tickets"
      load={faults}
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
        lines: [`${one.reported_date} · ${one.status}`, one.description],
        right: one.node,
        onPress: () => go('subscriber', { id: one.subscriber_id }),
        actions: fixed(one, one.subscriber),
      })}
    />
  );
}
