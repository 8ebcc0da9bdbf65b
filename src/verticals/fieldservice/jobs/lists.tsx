/*
 * Builds the job lists of the field service screens: the board, today's, overdue, completed, own
 * and owed jobs, and the dispatch list. All but the last go through JobList, which sets the common
 * row, the search and the tap that opens the card; a screen adds its load and whatever its rows
 * show differently. DispatchScreen uses RecordList directly, since its rows carry buttons for the
 * crew and do not open a card.
 */
import type { ReactNode } from 'react';
import {
  Choices,
  type Load,
  LoadFailure,
  may,
  money,
  RecordList,
  type RowItem,
  type ScreenProps,
  StatGrid,
  said,
  Tip,
  titled,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { fieldStaff, type Job, type JobRow, type JobState } from '../calls';
import { stateBadge, urgentBadge } from '../looks';
import {
  fieldDispatch,
  fieldJobs,
  fieldJobsOverdue,
  fieldJobsToday,
  fieldMyJobs,
  fieldOwed,
} from './calls';

/**
 * The sums are optional because not every call has them, and the screens show them only with the
 * day right.
 */
interface JobAnswer<J> {
  jobs: J[];
  total?: number;
  collected?: number;
}

interface JobListProps<J> {
  go: ScreenProps['go'];
  title: string;
  load: Load<JobAnswer<J>>;
  empty: string;
  above?: ReactNode;
  head?: (answer: Partial<JobAnswer<J>>) => ReactNode;
  /** What this list says of a job beside what all of them do. */
  row?: (job: J) => Partial<RowItem>;
}

const SEARCH = {
  hint: 'Search a job',
  // A job is found by any of these texts. The technician's name is optional, as the rows of
  // fieldJobs need not have one.
  texts: (job: JobRow & Partial<Job>) => [
    job.reference,
    job.customer_name,
    job.service_name,
    job.technician_name,
  ],
};

/** Jobs, whose cards open at a tap. */
const JobList = <J extends JobRow>({ go, row, ...list }: JobListProps<J>) => (
  <RecordList
    {...list}
    rows={answer => answer.jobs}
    search={SEARCH}
    row={job => ({
      key: job.id,
      over: job.reference,
      title: job.customer_name,
      lines: [job.service_name],
      right: money(job.actual_amount),
      rightTone: 'good',
      // The screen's own row is spread after this and replaces what it names. The amount is green
      // by default, for instance, and red on the owed list.
      onPress: () => go('JobCard', { jobId: job.id }),
      ...row?.(job),
    })}
  />
);

/**
 * Voided has no choice of its own here.
 */
const STATES: JobState[] = ['new', 'dispatched', 'in_progress', 'done', 'invoiced', 'paid'];

/** All jobs, or those in one state. */
export function BoardScreen({ go }: ScreenProps) {
  const { entry, edit } = useDraft({ state: 'all' as JobState | 'all' }, { about: 'state' });
  // Choosing the state that is already chosen goes back to all jobs.
  const { state } = entry;
  // Loaded whatever state is chosen, because its counts fill in while the answer for one state is
  // on its way.
  const all = useLoad(fieldJobs, {});
  const some = useLoad(fieldJobs, state === 'all' ? null : { state });
  const load = state === 'all' ? all : some;
  const latest = load.data ?? all.data;
  // Without any answer the choices have no numbers. Once there is one, a state missing from the
  // counts shows as (0).
  const counts = latest && (latest.counts_by_state ?? {});
  return (
    <JobList
      go={go}
      title="Job Board"
      load={load}
      empty="No jobs found"
      above={
        <Choices
          quiet
          optional
          label="State"
          options={[
            { value: 'all', label: 'All' },
            ...STATES.map(value => ({
              value,
              label: titled(value) + (counts ? ` (${counts[value] ?? 0})` : ''),
            })),
          ]}
          value={state}
          onChange={next => edit({ state: next === state ? 'all' : next })}
        />
      }
      row={job => ({ pill: stateBadge(job.state, 'voided') })}
    />
  );
}

/** What was recorded today. */
export const TodayScreen = ({ go, me }: ScreenProps) => (
  <JobList
    go={go}
    title="Today's Jobs"
    load={useLoad(fieldJobsToday)}
    empty="No jobs recorded today"
    head={({ jobs = [], total, collected }) => (
      <StatGrid
        stats={[
          { label: 'Jobs', value: jobs.length },
          may('day', me) && { label: 'Total', value: money(total) },
          may('day', me) && { label: 'Collected', value: money(collected), tone: 'good' },
        ]}
      />
    )}
    row={job => ({
      lines: [[job.service_name, job.technician_name].filter(Boolean).join(' - ')],
      pill: [stateBadge(job.state), urgentBadge(job)],
    })}
  />
);

/**
 * The service moves up into the title, so the empty lines take away the one that JobList would
 * show for it.
 */
const inOneLine = ({ customer_name, service_name }: JobRow) => ({
  title: `${customer_name} - ${service_name}`,
  lines: [],
});

/**
 * The spread of inOneLine comes first, and the red tones after it mark the whole row as late. A
 * job without a promise date reads "Due: N/A".
 */
export const OverdueScreen = ({ go }: ScreenProps) => (
  <JobList
    go={go}
    title="Overdue Jobs"
    load={useLoad(fieldJobsOverdue)}
    head={({ jobs = [] }) => (
      <Tip tone="bad" title={`${jobs.length} jobs past their promise date`} />
    )}
    empty="No overdue jobs"
    row={job => ({
      ...inOneLine(job),
      tint: 'bad',
      under: `Due: ${job.promise_date || 'N/A'}`,
      underTone: 'bad',
      rightTone: 'bad',
    })}
  />
);

/**
 * Done is also the state in which the job's card offers the payment buttons.
 */
export const CompletedScreen = ({ go }: ScreenProps) => (
  <JobList
    go={go}
    title="Completed (Awaiting Invoice)"
    load={useLoad(fieldJobs, { state: 'done' })}
    empty="No completed jobs awaiting invoice"
    row={inOneLine}
  />
);

/** The jobs of whoever is signed in. */
export const MyJobsScreen = ({ go }: ScreenProps) => (
  <JobList
    go={go}
    title="My Jobs"
    load={useLoad(fieldMyJobs)}
    empty="No jobs assigned to you today"
    row={job => ({ pill: stateBadge(job.state, 'new', 'invoiced', 'voided') })}
  />
);

/**
 * The total needs the day right, while the list itself is shown without it.
 */
export const OwedScreen = ({ go, me }: ScreenProps) => (
  <JobList
    go={go}
    title="Owed"
    load={useLoad(fieldOwed)}
    empty="No outstanding jobs"
    head={({ total }) => (
      <StatGrid
        stats={[may('day', me) && { label: 'Total Outstanding', value: money(total), tone: 'bad' }]}
      />
    )}
    row={() => ({ rightTone: 'bad' })}
  />
);

/** Sends somebody to each new job. */
export function DispatchScreen() {
  const jobs = useLoad(fieldJobs, { state: 'new' });
  // Loaded apart from the jobs, so a failure here is reported above a list that still works. Until
  // the staff is there the rows just have no buttons.
  const staff = useLoad(fieldStaff);
  const crew = staff.data?.staff?.filter(({ role = '' }) =>
    ['attendant', 'manager'].includes(role),
  );
  // The answer is not used: the name comes from the technician_id that was sent, looked up in the
  // crew.
  const dispatch = useSave(fieldDispatch, {
    done: (_, { technician_id }) =>
      said(`Dispatched to ${crew?.find(({ id }) => id === technician_id)?.name}`),
  });
  return (
    <RecordList
      title="Dispatch"
      line={({ jobs = [] }) => `${jobs.length} new jobs waiting`}
      above={<LoadFailure load={staff} />}
      load={jobs}
      rows={answer => answer.jobs}
      empty="No new jobs to dispatch"
      search={SEARCH}
      row={job => ({
        ...inOneLine(job),
        key: job.id,
        over: job.reference,
        lines: [job.site_address || 'No address'],
        actions: crew?.map(person => ({
          label: person.name,
          disabled: dispatch.sending(job.id),
          // The job's id is the key of the save, so one job's buttons are blocked while the others
          // can still be dispatched.
          onPress: () => dispatch.send({ id: job.id, technician_id: person.id }, job.id),
        })),
      })}
    />
  );
}
