/*
 * Gives the office its overview: the dashboard with today's figures, active jobs, the month and
 * alerts, and the customers with their job history. Dashboard tiles and alerts are ways into the
 * job and money screens, some with a filter or a job id passed along. A customer row opens the
 * detail screen, which loads that customer by id and lists the jobs with the shared jobRow.
 * Nothing is changed from here; these screens just load and lead on.
 */
import {
  Button,
  ButtonRow,
  formatDay,
  Lines,
  Loaded,
  money,
  owedTone,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  tw,
  useLoad,
  useSearch,
} from '../../kit';
import { jobCustomer, jobCustomers, jobDashboard } from './calls';
import { jobRow } from './jobs';

/**
 * Sections cope with partial answers: missing counts show as 0, and the month is left out when mtd
 * is absent. An alert shows an amount when it is above 0 and can be pressed when it names a job.
 * Alerts are keyed by their message, so two in one answer need different texts.
 */
export const DashboardScreen = ({ go, link }: ScreenProps) => (
  <Page title="Dashboard">
    <Loaded load={useLoad(jobDashboard)}>
      {({ today, active, mtd, alerts = [] }) => (
        <>
          <StatGrid
            label="Today"
            stats={[
              {
                label: 'Jobs',
                value: today?.jobs ?? 0,
                tone: tw.indigo500,
                onPress: () => go('jc-today'),
              },
              { label: 'Revenue', value: money(today?.revenue), tone: 'good' },
              {
                label: 'Collected',
                value: money(today?.collected),
                tone: tw.sky500,
                onPress: link('jc-money'),
              },
            ]}
          />
          <StatGrid
            label="Active Jobs"
            stats={[
              {
                label: 'In Progress',
                value: active?.in_progress ?? 0,
                tone: 'warn',
                // The state goes along as a prop and becomes the first filter of the job list,
                // which therefore opens on the jobs counted in this tile.
                onPress: () => go('jc-all-jobs', { state: 'in_progress' }),
              },
              {
                label: 'Quoted',
                value: active?.quoted ?? 0,
                tone: tw.indigo500,
                onPress: () => go('jc-all-jobs', { state: 'quoted' }),
              },
              { label: 'Overdue', value: active?.overdue ?? 0, tone: owedTone(active?.overdue) },
            ]}
          />
          {mtd ? (
            <Lines
              label="Month to Date"
              lines={[
                { label: 'Revenue', value: money(mtd.revenue) },
                { label: 'Cost', value: money(mtd.cost) },
                { label: 'Profit', value: money(mtd.profit), tone: signTone(mtd.profit) },
                { label: 'Margin', value: `${mtd.margin ?? 0}%`, tone: signTone(mtd.margin) },
              ]}
            />
          ) : null}
          {alerts.length ? (
            <Rows
              label="Alerts"
              rows={alerts.map(({ type, message, amount = 0, job_id }) => ({
                key: message,
                title: message,
                right: amount > 0 ? money(amount) : undefined,
                rightTone: 'bad',
                tint: type === 'overdue' ? 'bad' : 'warn',
                onPress: job_id ? () => go('jc-job-detail', { jobId: job_id }) : undefined,
              }))}
            />
          ) : null}
        </>
      )}
    </Loaded>
    <ButtonRow>
      <Button label="Quote a Job" onPress={() => go('jc-quote')} />
      <Button secondary label="Today's Jobs" onPress={() => go('jc-today')} />
    </ButtonRow>
  </Page>
);

export function CustomersScreen({ go }: ScreenProps) {
  const [search, field] = useSearch('Search by name or phone...');
  // The list's own search is off because the field above takes its place. What is typed goes to
  // jobCustomers, so matching happens in the call and not over rows already loaded. total_spent is
  // compared with undefined on purpose: a customer who spent 0 shows "Spent", while an answer that
  // leaves the figure out shows nothing.
  return (
    <RecordList
      title="Customers"
      search={false}
      above={field}
      load={useLoad(jobCustomers, { search })}
      rows={answer => answer.customers}
      empty="No customers found."
      row={({ id, name, phone, jobs_count, total_spent, last_job_date }) => ({
        key: id,
        title: name,
        lines: [phone || 'No phone', last_job_date && `Last: ${formatDay(last_job_date)}`],
        right: total_spent === undefined ? undefined : `Spent: ${money(total_spent)}`,
        under: `${jobs_count} jobs`,
        onPress: () => go('jc-customer-detail', { customerId: id }),
      })}
    />
  );
}

export function CustomerDetailScreen({ customerId: id, go }: ScreenProps & { customerId: number }) {
  const load = useLoad(jobCustomer, { id });
  // Until the answer arrives, customer is replaced by an empty object, and the title reads
  // "Customer".
  const { name = 'Customer', phone, email } = load.data?.customer ?? {};
  // filter(Boolean) drops a missing email, so no separator is left hanging after the phone. The
  // line waits for the data; otherwise "No phone" would show while loading. The job count is the
  // length of the history listed below it, so the two cannot disagree.
  return (
    <Page title={name} line={load.data && [phone || 'No phone', email].filter(Boolean).join(' | ')}>
      <Loaded load={load}>
        {({ total_spent, outstanding = 0, jobs = [] }) => (
          <>
            <StatGrid
              stats={[
                total_spent !== undefined && { label: 'Total Spent', value: money(total_spent) },
                { label: 'Outstanding', value: money(outstanding), tone: owedTone(outstanding) },
                { label: 'Jobs', value: jobs.length },
              ]}
            />
            <Rows label="Job History" rows={jobs.map(job => jobRow(job, go))} />
          </>
        )}
      </Loaded>
    </Page>
  );
}
