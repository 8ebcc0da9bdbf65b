import {
  Button,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  useChoice,
  useLoad,
} from '../../../kit';
import { filled, statusPill } from '../looks';
import { labourReplacements, labourWorker, labourWorkers, type Worker } from './calls';

/**
 * Anything other than "security" reads as "Cleaner".
 */
const kindOf = ({ type }: Pick<Worker, 'type'>) => (type === 'security' ? 'Guard' : 'Cleaner');
/**
 * Shared by the register and the status list. The `Pick` asks for just the three searched fields,
 * so the short rows of a list fit without a full `Worker`.
 */
const search = {
  hint: 'Search by name, phone or site',
  texts: (worker: Pick<Worker, 'name' | 'phone' | 'current_site'>) => [
    worker.name,
    worker.phone,
    worker.current_site,
  ],
};

/** Everybody who works for the company. */
export function WorkerRegisterScreen({ go, link }: ScreenProps) {
  // The empty object sends no status, so the request itself asks for no particular one. "Not
  // deployed" is flagged for active workers only: someone suspended or on relief without a site
  // gets no such pill.
  const workers = useLoad(labourWorkers, {});
  return (
    <RecordList
      title="Guards & Workers"
      action={<Button small label="+ Add Worker" onPress={link('labour-add-guard')} />}
      load={workers}
      empty="No workers yet."
      search={search}
      row={worker => ({
        key: worker.id,
        title: worker.name,
        lines: [
          join(kindOf(worker), worker.phone || 'No phone'),
          worker.current_site && `Deployed: ${worker.current_site}`,
        ],
        pill: [
          statusPill(worker.status),
          !worker.current_site &&
            worker.status === 'active' && { text: 'Not deployed', ink: 'warn' },
        ],
        onPress: () => go('labour-guard-detail', { id: worker.id }),
      })}
    />
  );
}

/** One worker: pay, numbers, and where they have worked. */
export function WorkerDetailScreen({ id, link }: ScreenProps & { id: number }) {
  // The worker is read outside `Loaded` because the title and the status pill stand in the page
  // head. Until the load is done the title reads "Worker" and there is no pill. In the history, a
  // deployment whose `end_date` is missing or empty is shown as running, with "Current" in place
  // of the date.
  const file = useLoad(labourWorker, { id });
  const worker = file.data?.worker;
  return (
    <Page
      title={worker?.name ?? 'Worker'}
      action={worker && <Pill {...statusPill(worker.status)} />}
    >
      <Loaded load={file}>
        {({ deployments = [] }) =>
          worker ? (
            <>
              <Lines lines={told(worker)} />
              <Button label="Edit Worker" onPress={link('labour-edit-guard', { id })} />
              <Rows
                label={`Deployment History (${deployments.length})`}
                rows={deployments.map(one => ({
                  key: one.id,
                  title: one.site_name,
                  lines: [`${one.shift} shift · ${one.start_date} – ${one.end_date || 'Current'}`],
                }))}
              />
            </>
          ) : (
            <Note>Worker not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * A gross that is 0 or missing gives an empty text instead of a formatted amount. The bank line
 * hangs on the bank's name: without it the value stays empty, even when an account number is
 * stored, so no line starts with a bare dash.
 */
const told = (worker: Worker) =>
  filled([
    { label: 'Type', value: worker.type === 'security' ? 'Security Guard' : 'Cleaner' },
    { label: 'ID Number', value: worker.id_number },
    { label: 'Phone', value: worker.phone },
    { label: 'Monthly Gross', value: worker.monthly_gross ? money(worker.monthly_gross) : '' },
    { label: 'NSSF', value: worker.nssf_number },
    { label: 'SHIF', value: worker.shif_number },
    { label: 'KRA PIN', value: worker.kra_pin },
    { label: 'M-Pesa', value: worker.mpesa_phone },
    {
      label: 'Bank',
      value: worker.bank_name && `${worker.bank_name} - ${worker.bank_account}`,
    },
    { label: 'Joined', value: worker.date_joined },
    { label: 'Exited', value: worker.date_exited },
  ]);

/** The workers of one status. */
export function WorkerStatusScreen({ go }: ScreenProps) {
  // "all" is a choice on the screen but not a worker status, so it must not reach the request. It
  // becomes an empty object, while "relief" becomes `{ status: 'relief' }`.
  const [status, chips] = useChoice(
    'all',
    { all: 'All', active: 'Active', relief: 'Relief', suspended: 'Suspended', exited: 'Exited' },
    'Status',
  );
  const workers = useLoad(labourWorkers, status === 'all' ? {} : { status });
  return (
    <RecordList
      title="Guard Status"
      above={chips}
      load={workers}
      search={search}
      row={worker => ({
        key: worker.id,
        title: worker.name,
        lines: [join(worker.type, worker.current_site || 'Undeployed')],
        pill: statusPill(worker.status),
        onPress: () => go('labour-guard-detail', { id: worker.id }),
      })}
    />
  );
}

/** Who can stand in when somebody is missing. */
export function ReplacementPoolScreen({ go }: ScreenProps) {
  // These rows come without status or site, so no pill is shown; the line above the list counts
  // the loaded workers.
  const workers = useLoad(labourReplacements);
  return (
    <RecordList
      title="Replacement Pool"
      line={list => `${list.length} relief workers available`}
      load={workers}
      empty={'No relief workers. Add workers with "Relief" status.'}
      row={worker => ({
        key: worker.id,
        title: worker.name,
        lines: [join(kindOf(worker), worker.phone || 'No phone')],
        onPress: () => go('labour-guard-detail', { id: worker.id }),
      })}
    />
  );
}
