/*
 * Lists jobs and shows one in full, with the buttons that move it to another state. Both lists
 * build their rows on jobRow, which leads to the detail screen by job id. The detail screen loads
 * that job, lays out plan against actuals, and ends in the status buttons unless the job is final.
 * Those buttons save through jobUpdate, the one call here that changes anything.
 */
import {
  Button,
  ButtonRow,
  formatDay,
  formatNumber,
  Loaded,
  may,
  money,
  Note,
  owedTone,
  Page,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  said,
  useChoice,
  useLoad,
  useSave,
  wholeAmount,
} from '../../kit';
import { type JobRow, jobDetail, jobList, jobToday, jobUpdate, STATES, type State } from './calls';
import { marginTone, STATE_NAMES, statePill, WALK_IN } from './looks';

/** A job in a list, which opens it. */
export const jobRow = ({ id, name, quoted_price, state }: JobRow, go: ScreenProps['go']) => ({
  key: id,
  title: name,
  right: money(quoted_price),
  pill: statePill(state),
  // Passes the id as jobId, the prop by which JobDetailScreen loads its job.
  onPress: () => go('jc-job-detail', { jobId: id }),
});

/**
 * The row spreads jobRow first and then adds its own lines and deposit mark, so a key set here
 * wins over a shared one. Counts missing from the answer show as 0.
 */
export function TodayScreen({ go }: ScreenProps) {
  return (
    <RecordList
      title="Today's Jobs"
      load={useLoad(jobToday)}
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
        lines: [job.customer || WALK_IN],
        under: job.deposit_paid ? 'Deposit paid' : undefined,
        underTone: 'good',
      })}
      footer={<Button label="+ New Quote" onPress={() => go('jc-quote')} />}
    />
  );
}

/**
 * The state passed in, such as "in_progress" from the dashboard, just sets the first filter; the
 * chips take over from there. It is renamed to first because the chosen state needs the name.
 */
export function AllJobsScreen({ go, state: first }: ScreenProps & { state?: State }) {
  const [state, chips] = useChoice<State | 'all'>(
    first ?? 'all',
    { all: 'All', ...STATE_NAMES },
    'Status',
  );
  // "all" is a choice on the screen and not a job state, so it is left out of the request instead
  // of being sent.
  const jobs = useLoad(jobList, state === 'all' ? {} : { state });
  // The count stands in the title once there is data, so that "(0)" is not shown while the list is
  // still loading.
  return (
    <RecordList
      title={jobs.data ? `All Jobs (${jobs.data.total ?? 0})` : 'All Jobs'}
      above={chips}
      load={jobs}
      rows={answer => answer.jobs}
      empty="No jobs found."
      row={job => ({
        ...jobRow(job, go),
        lines: [job.customer || WALK_IN],
        under: job.due_date && formatDay(job.due_date),
      })}
    />
  );
}

/** One job: what was planned, what it took, and where it stands. */
export function JobDetailScreen({ jobId: id, me }: ScreenProps & { jobId: number }) {
  const loaded = useLoad(jobDetail, { id });
  // These defaults keep the page header working until the job arrives. The "quoted" default is not
  // shown as a pill, because the line and the pill both wait for loaded.data.
  const { name = 'Job', state = 'quoted', customer, template } = loaded.data ?? {};
  return (
    <Page
      title={name}
      line={loaded.data && [customer || WALK_IN, template].filter(Boolean).join(' | ')}
      action={loaded.data && <Pill {...statePill(state)} />}
    >
      <Loaded load={loaded}>
        {job => {
          // A missing margin counts as 0%, which marginTone turns into "warn" and not "bad".
          const { balance_due = 0, margin_pct = 0 } = job;
          const { description, materials = [], labour = [] } = job;
          // With nobody assigned this is an empty string, which drops the whole Assigned section
          // below.
          const workers = (job.assigned_to ?? []).map(one => one.name).join(', ');
          // Optional parts use a ternary ending in null. With && an empty list would leave its
          // length, 0, as a bare value, and React Native accepts no text outside a Text element.
          // Labour rows still show worker, hours and day to someone without the "business" right;
          // the amount alone is withheld.
          return (
            <>
              {description ? <Note>{description}</Note> : null}
              <StatGrid
                stats={[
                  { label: 'Quoted', value: money(job.quoted_price) },
                  { label: 'Est. Cost', value: money(job.estimated_cost) },
                  { label: 'Actual Cost', value: money(job.actual_cost) },
                  { label: 'Margin', value: `${margin_pct}%`, tone: marginTone(margin_pct) },
                  {
                    label: 'Deposit',
                    value: money(job.deposit_amount),
                    sub: job.deposit_paid ? 'Paid' : 'Unpaid',
                  },
                  {
                    label: 'Balance',
                    value: money(balance_due),
                    tone: owedTone(balance_due),
                  },
                  {
                    label: 'Hours',
                    value: `${formatNumber(job.actual_hours)} / ${formatNumber(job.estimated_hours)}`,
                  },
                  { label: 'Due', value: job.due_date ? formatDay(job.due_date) : 'Not set' },
                ]}
              />
              {materials.length ? (
                <Rows
                  label="Materials"
                  rows={materials.map(line => ({
                    key: line.id,
                    title: line.material,
                    lines: [
                      `Est ${formatNumber(line.est_qty)} · Actual ${formatNumber(line.act_qty)}`,
                    ],
                    right: wholeAmount(line.total),
                  }))}
                />
              ) : null}
              {labour.length ? (
                <Rows
                  label="Labour"
                  rows={labour.map(line => ({
                    key: line.id,
                    title: line.worker,
                    lines: [`${formatNumber(line.hours)}h · ${formatDay(line.date)}`],
                    // What an hour costs is what somebody is paid.
                    right: may('business', me) ? wholeAmount(line.total) : undefined,
                  }))}
                />
              ) : null}
              {workers ? (
                <>
                  <SectionLabel>Assigned</SectionLabel>
                  <Note>{workers}</Note>
                </>
              ) : null}
              {isFinal(state) ? null : <Moves id={id} name={name} state={state} />}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * Decides two things that belong together: a job in such a state gets no status buttons, and a
 * move into one asks for confirmation first, as there is no way back from this screen.
 */
const isFinal = (state: State) => state === 'completed' || state === 'cancelled';

/** Where a job can go from here. */
function Moves({ id, name, state }: Pick<JobRow, 'id' | 'name' | 'state'>) {
  // The message names the state that was sent, not the one on screen, which may still be the old
  // one when the answer comes.
  const move = useSave(jobUpdate, { done: (_, sent) => said(STATE_NAMES[sent.state]) });
  // Offers each state but the current one, backwards too: an accepted job can return to Quoted.
  // Moves between open states go through without a question, while a final one asks, for example,
  // "Is Sliding gate completed?". The spread stands last, so props from move.button win over those
  // written before it.
  return (
    <>
      <SectionLabel>Update Status</SectionLabel>
      <ButtonRow>
        {STATES.filter(next => next !== state).map(next => (
          <Button
            key={next}
            secondary
            danger={next === 'cancelled'}
            label={STATE_NAMES[next]}
            busyLabel={STATE_NAMES[next]}
            {...move.button(
              { id, state: next },
              id,
              isFinal(next)
                ? [STATE_NAMES[next], `Is ${name} ${STATE_NAMES[next].toLowerCase()}?`, 'Yes', 'No']
                : undefined,
            )}
          />
        ))}
      </ButtonRow>
    </>
  );
}
