import {
  Button,
  ButtonRow,
  formatAmount,
  join,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  said,
  useChoice,
  useLoad,
  useSave,
} from '../../kit';
import {
  type JobRow,
  jobDetail,
  jobSettle,
  jobsAll,
  jobsToday,
  jobUpdate,
  STATES,
  type State,
} from './calls';
import { debtTone, isOffice, marginTone, STATE_NAMES, statePill, WALK_IN } from './looks';

/** A job in a list, which opens it. */
export const jobRow = (
  { id, name, customer, quoted_price, state }: JobRow,
  go: ScreenProps['go'],
) => ({
  key: id,
  title: name,
  lines: [customer || WALK_IN],
  right: money(quoted_price),
  pill: statePill(state),
  onPress: () => go('jc-job-detail', { jobId: id }),
});

export function Today({ go }: ScreenProps) {
  return (
    <RecordList
      title="Today's Jobs"
      load={useLoad(jobsToday)}
      rows={answer => answer.jobs}
      empty="No jobs today. Tap + to quote a new job."
      head={({ counts }) => (
        <StatGrid
          stats={[
            { label: 'Total', value: counts?.total ?? 0 },
            { label: 'In Progress', value: counts?.in_progress ?? 0, tone: 'warn' },
            { label: 'Done', value: counts?.completed ?? 0, tone: 'good' },
          ]}
        />
      )}
      row={job => ({
        ...jobRow(job, go),
        under: job.deposit_paid ? 'Deposit paid' : undefined,
        underTone: 'good',
      })}
      footer={<Button label="+ New Quote" onPress={() => go('jc-quote')} />}
    />
  );
}

export function AllJobs({ go }: ScreenProps) {
  const [state, chips] = useChoice<State | 'all'>('all', { all: 'All', ...STATE_NAMES }, 'Status');
  const jobs = useLoad(jobsAll, state === 'all' ? {} : { state });
  return (
    <RecordList
      title="All Jobs"
      line={answer => `${answer.total ?? 0} in all`}
      above={chips}
      load={jobs}
      rows={answer => answer.jobs}
      empty="No jobs found."
      search={{ hint: 'Search by job or customer', texts: job => [job.name, job.customer] }}
      row={job => ({ ...jobRow(job, go), under: job.due_date })}
    />
  );
}

/** One job: what was planned, what it took, and where it stands. */
export function JobDetail({ jobId: id, me }: ScreenProps & { jobId: number }) {
  const loaded = useLoad(jobDetail, { id });
  const { reload } = loaded;
  const move = useSave(jobUpdate, { reload });
  const settle = useSave(jobSettle, {
    reload,
    done: (_, { amount }) => said('Deposit taken', money(amount)),
  });
  const seesMoney = isOffice(me);
  return (
    <Page title="Job">
      <Loaded load={loaded}>
        {job => {
          const { balance_due = 0, deposit_amount = 0, margin_pct = 0, deposit_paid } = job;
          const {
            name = '',
            state = 'quoted',
            materials = [],
            labour = [],
            assigned_to = [],
          } = job;
          const cost = (total?: number) =>
            seesMoney ? formatAmount(Math.round(total ?? 0)) : undefined;
          return (
            <>
              <Rows
                rows={[
                  {
                    title: name,
                    lines: [join(job.customer || WALK_IN, job.template), job.description],
                    pill: statePill(state),
                  },
                ]}
              />
              <StatGrid
                stats={[
                  ...(seesMoney
                    ? [
                        { label: 'Quoted', value: money(job.quoted_price) },
                        { label: 'Est. Cost', value: money(job.estimated_cost) },
                        { label: 'Actual Cost', value: money(job.actual_cost) },
                        { label: 'Margin', value: `${margin_pct}%`, tone: marginTone(margin_pct) },
                        {
                          label: 'Deposit',
                          value: money(deposit_amount),
                          sub: deposit_paid ? 'Paid' : 'Unpaid',
                        },
                        {
                          label: 'Balance',
                          value: money(balance_due),
                          tone: debtTone(balance_due),
                        },
                      ]
                    : []),
                  {
                    label: 'Hours',
                    value: `${job.actual_hours ?? 0} / ${job.estimated_hours ?? 0}`,
                  },
                  { label: 'Due', value: job.due_date || 'Not set' },
                ]}
              />
              {seesMoney && !deposit_paid && deposit_amount > 0 && balance_due >= deposit_amount ? (
                <Button
                  secondary
                  label={`Take deposit in cash · ${money(deposit_amount)}`}
                  busy={settle.sending(id)}
                  onPress={() =>
                    settle.send({ job_id: id, amount: deposit_amount, method: 'cash' }, id)
                  }
                />
              ) : null}
              {materials.length ? (
                <Rows
                  label="Materials"
                  rows={materials.map(line => ({
                    key: line.id,
                    title: line.material,
                    lines: [`Est ${line.est_qty} · Actual ${line.act_qty}`],
                    right: cost(line.total),
                  }))}
                />
              ) : null}
              {labour.length ? (
                <Rows
                  label="Labour"
                  rows={labour.map(line => ({
                    key: line.id,
                    title: line.worker,
                    lines: [`${line.hours}h · ${line.date}`],
                    right: cost(line.total),
                  }))}
                />
              ) : null}
              {assigned_to.length ? (
                <>
                  <SectionLabel>Assigned</SectionLabel>
                  <Note>{assigned_to.map(({ name }) => name).join(', ')}</Note>
                </>
              ) : null}
              {['completed', 'cancelled'].includes(state) ? null : (
                <>
                  <SectionLabel>Update Status</SectionLabel>
                  <ButtonRow>
                    {STATES.filter(next => next !== state).map(next => (
                      <Button
                        key={next}
                        secondary
                        label={STATE_NAMES[next]}
                        disabled={move.sending(id)}
                        onPress={() => move.send({ id, state: next }, id)}
                      />
                    ))}
                  </ButtonRow>
                </>
              )}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
