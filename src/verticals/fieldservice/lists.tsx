/*
 * Shows the job lists of the field service: the board, today's, overdue, completed, one's own and
 * owed jobs, and the dispatch queue. All but the dispatch queue go through JobList, which gives
 * them the same search and the same basic row from jobRow; each screen adds its load, its texts
 * and whatever it says differently about a job. Dispatch uses RecordList directly because its rows
 * carry actions for assigning staff. Totals shown above a list come from the answer and aren't
 * summed from its rows.
 */
import { type ReactNode, useState } from 'react';
import {
  Choices,
  type Load,
  LoadFailure,
  money,
  RecordList,
  type RowItem,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import {
  fieldJobs,
  fieldJobsOverdue,
  fieldJobsToday,
  fieldMyJobs,
  fieldOwed,
  type Job,
  type JobState,
} from './calls';
import { useDispatch } from './crew';
import { jobRow, jobSearch, stateBadge, urgentBadge } from './looks';

/**
 * The common shape of the job answers. `total` and `collected` are optional because only the
 * screens that show them, today's and the owed list, read them.
 */
interface JobAnswer {
  jobs: Job[];
  total?: number;
  collected?: number;
}

/**
 * `line` and `head` receive a partial answer, so they must cope with missing fields, as the
 * screens do with `jobs = []`. `go` and `row` are used up by JobList, and everything else passes
 * straight to RecordList.
 */
interface JobListProps {
  go: ScreenProps['go'];
  title: string;
  line?: (answer: Partial<JobAnswer>) => string;
  load: Load<JobAnswer>;
  empty: string;
  above?: ReactNode;
  head?: (answer: Partial<JobAnswer>) => ReactNode;
  /** What this list says of a job beside what all of them do. */
  row?: (job: Job) => Partial<RowItem>;
}

/**
 * A screen's own row is spread after jobRow, so it wins wherever both set the same property. A
 * screen without `row` shows what jobRow gives and nothing more.
 */
const JobList = ({ go, row, ...list }: JobListProps) => (
  <RecordList
    {...list}
    rows={answer => answer.jobs}
    search={jobSearch}
    row={job => ({ ...jobRow(go, job), ...row?.(job) })}
  />
);

/**
 * The order here is the order of the chips, following a job from new to paid. A state left out
 * can't be chosen on the board.
 */
const CHIPS: [JobState, string][] = [
  ['new', 'New'],
  ['dispatched', 'Dispatched'],
  ['in_progress', 'In Progress'],
  ['done', 'Done'],
  ['invoiced', 'Invoiced'],
  ['paid', 'Paid'],
];

/** All jobs, or those in one state. */
export function BoardScreen({ go }: ScreenProps) {
  const [state, setState] = useState<JobState | 'all'>('all');
  // Loaded without a filter whichever chip is chosen, because the counts on the chips are read
  // from this answer.
  const all = useLoad(fieldJobs, {});
  // The second load follows the chosen chip. With 'all' there is no state to ask for, and the
  // board shows the load above instead.
  const some = useLoad(fieldJobs, state === 'all' ? null : { state });
  // Undefined until the full list has arrived, so the chips first read just "New". With counts of
  // { new: 3 } they become "New (3)" and "Paid (0)", since a state without a count is taken as 0.
  const counts = all.data && (all.data.counts_by_state ?? {});
  return (
    <JobList
      go={go}
      title="Job Board"
      load={state === 'all' ? all : some}
      empty="No jobs found"
      above={
        <Choices
          quiet
          label="State"
          options={[
            { value: 'all', label: 'All' },
            ...CHIPS.map(([value, label]) => ({
              value,
              label: counts ? `${label} (${counts[value] ?? 0})` : label,
            })),
          ]}
          value={state}
          onChange={next => setState(next === state ? 'all' : next)}
        />
      }
      row={job => ({ pill: stateBadge(job.state) })}
    />
  );
}

/** What was recorded today. */
export const TodayScreen = ({ go }: ScreenProps) => (
  <JobList
    go={go}
    title="Today's Jobs"
    load={useLoad(fieldJobsToday)}
    empty="No jobs recorded today"
    head={({ jobs = [], total, collected }) => (
      <StatGrid
        stats={[
          { label: 'Jobs', value: jobs.length },
          { label: 'Total', value: money(total) },
          { label: 'Collected', value: money(collected), tone: 'good' },
        ]}
      />
    )}
    row={({ service_name, technician_name, state, priority }) => ({
      lines: [technician_name ? `${service_name} - ${technician_name}` : service_name],
      pill: [stateBadge(state), priority === 'urgent' && urgentBadge],
    })}
  />
);

/**
 * The number in the line is the length of the loaded list, 0 when there is none. An empty promise
 * date reads "Due: N/A".
 */
export const OverdueScreen = ({ go }: ScreenProps) => (
  <JobList
    go={go}
    title="Overdue Jobs"
    load={useLoad(fieldJobsOverdue)}
    line={({ jobs = [] }) => `${jobs.length} jobs past their promise date`}
    empty="No overdue jobs"
    row={({ promise_date }) => ({
      under: `Due: ${promise_date || 'N/A'}`,
      underTone: 'bad',
      rightTone: 'bad',
    })}
  />
);

/**
 * Filtering on 'done' is enough to mean awaiting invoice, because a job that has been invoiced has
 * a state of its own.
 */
export const CompletedScreen = ({ go }: ScreenProps) => (
  <JobList
    go={go}
    title="Completed (Awaiting Invoice)"
    load={useLoad(fieldJobs, { state: 'done' })}
    empty="No completed jobs awaiting invoice"
  />
);

/** The jobs of whoever is signed in. */
export const MyJobsScreen = ({ go }: ScreenProps) => (
  <JobList
    go={go}
    title="My Jobs"
    load={useLoad(fieldMyJobs)}
    empty="No jobs assigned to you today"
    row={({ state, priority }) => ({
      pill: [stateBadge(state), priority === 'urgent' && urgentBadge],
    })}
  />
);

export const OwedScreen = ({ go }: ScreenProps) => (
  <JobList
    go={go}
    title="Owed"
    load={useLoad(fieldOwed)}
    empty="No outstanding jobs"
    head={({ total }) => (
      <StatGrid stats={[{ label: 'Total Outstanding', value: money(total), tone: 'bad' }]} />
    )}
    row={() => ({ rightTone: 'bad' })}
  />
);

/** Sends somebody to each new job. */
export function DispatchScreen() {
  // Only jobs still in the 'new' state are asked for, so a job that has moved on is gone at the
  // next load.
  const jobs = useLoad(fieldJobs, { state: 'new' });
  // The hook is handed this list's reload so that it can refresh the queue. `staff` is a load of
  // its own, and its failure appears above the jobs while the list stays in place; `choices` makes
  // each row's actions from the job's id.
  const { staff, choices } = useDispatch(jobs.reload);
  return (
    <RecordList
      title="Dispatch"
      line={({ jobs = [] }) => `${jobs.length} new jobs waiting`}
      above={<LoadFailure load={staff} />}
      load={jobs}
      rows={answer => answer.jobs}
      empty="No new jobs to dispatch"
      search={jobSearch}
      row={({ id, reference, customer_name, service_name, site_address, priority }) => ({
        key: id,
        over: reference,
        title: `${customer_name} - ${service_name}`,
        lines: [site_address || 'No address'],
        pill: [priority === 'urgent' && urgentBadge],
        actions: choices({ id }),
      })}
    />
  );
}
