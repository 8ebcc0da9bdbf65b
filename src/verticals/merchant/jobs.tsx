/*
 * Lets the shop post small jobs, share them and mark them filled or cancelled. Jobs are loaded one
 * status at a time, so the status chosen in the list travels with the id to `JobScreen`, which
 * needs it to find the post again. `merchantJobs` serves twice: given a status it loads the list,
 * and given a job it saves a new post. Changes of status go through `merchantUpdateJob`.
 */
import { useState } from 'react';
import {
  Button,
  ButtonRow,
  Choices,
  FormButtons,
  type FormProps,
  humanize,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  SectionLabel,
  said,
  share,
  useFields,
  useLoad,
  useSave,
} from '../../kit';
import { type Job, type JobStatus, merchantJobs, merchantUpdateJob } from './calls';
import { shopName } from './who';

const STATUSES: JobStatus[] = ['open', 'filled', 'cancelled'];
/**
 * Keyed by the status a job moves to, so a new status needs a text here as well as a place in
 * `STATUSES`.
 */
const SAID = { open: 'Reopened.', filled: 'Marked filled.', cancelled: 'Cancelled.' };

/** Work for a few hours that the shop wants done. */
export function JobsScreen({ go, me }: ScreenProps) {
  const [status, setStatus] = useState<JobStatus>('open');
  const jobs = useLoad(merchantJobs, { status });
  // The counts come with the loaded answer and cover the other statuses too. A count of 3 adds "
  // (3)", while zero or a missing count adds nothing.
  const label = (one: JobStatus) => {
    const count = jobs.data?.counts?.[one];
    return humanize(one) + (count ? ` (${count})` : '');
  };
  return (
    <RecordList
      title="Help wanted"
      failed="Could not load your job posts"
      add={{
        label: 'Post a job',
        // A new job is open, so posting one while looking at filled or cancelled jobs switches the
        // list to where it will appear.
        form: close => <JobForm onClose={close} onPosted={() => setStatus('open')} />,
      }}
      above={
        <Choices
          quiet
          label="Status"
          options={STATUSES.map(value => ({ value, label: label(value) }))}
          value={status}
          onChange={setStatus}
        />
      }
      load={jobs}
      rows={answer => answer.jobs}
      empty={status === 'open' ? 'No open jobs.' : `Nothing ${status}.`}
      row={job => ({
        key: job.id,
        title: job.description,
        lines: [
          join(job.pay ? money(job.pay) : 'Pay TBD', job.duration, job.starts_at?.split(' ')[0]),
        ],
        onPress: () => go('job-detail', { id: job.id, status }),
        actions:
          status === 'open' ? [{ label: 'Share', onPress: () => shareJob(job, shopName(me)) }] : [],
      })}
      below={
        <Note>
          A job here is your own list — share it to reach people. Posting it does not yet send it to
          Lusiva members nearby.
        </Note>
      }
    />
  );
}

/**
 * Joins one line per known detail, and `filter` drops the missing ones so no blank lines remain.
 * Pay of 0 is left out as well. Cutting at the dot removes fractions of a second: "2026-09-06
 * 06:00:00.000" becomes "2026-09-06 06:00:00".
 */
const shareJob = ({ description, pay, duration, starts_at }: Job, shop: string) =>
  share(
    [
      description.trim(),
      pay && `Pay: ${money(pay)}`,
      duration && `How long: ${duration}`,
      starts_at && `When: ${starts_at.split('.')[0]}`,
      `— ${shop}`,
    ]
      .filter(Boolean)
      .join('\n'),
  );

function JobForm({ onClose, onPosted }: FormProps & { onPosted: () => void }) {
  const { fields, typed, isReadable, form } = useFields({
    description: {
      label: 'What do you need help with?',
      kind: 'note',
      hint: 'Unload a delivery',
    },
    pay: { label: 'Pay (KSh)', kind: 'amount', hint: '0' },
    duration: { label: 'How long', hint: '2 hours, 1 day' },
    starts_at: { label: 'When (optional)', hint: '2026-09-06 06:00' },
  });
  const save = useSave(merchantJobs, {
    form,
    refused: 'That did not post.',
    done: () => {
      onPosted();
      onClose();
    },
  });
  // The description is the one field that must be filled in; an empty one makes `job` falsy, so
  // there is nothing to post. Blank optional texts become undefined, so an empty string is not
  // sent as if it were a duration or a start.
  const job = isReadable &&
    typed.description && {
      ...typed,
      duration: typed.duration || undefined,
      starts_at: typed.starts_at || undefined,
    };
  return (
    <>
      <SectionLabel>Post a job</SectionLabel>
      {fields}
      <FormButtons label="Post" {...save.button(job)} onCancel={onClose} />
    </>
  );
}

interface JobProps extends ScreenProps {
  id: number;
  /**
   * The list the job was opened from. The id alone would not tell which list to load.
   */
  status: JobStatus;
}

/** One post: spread it, and say when it is filled. */
export function JobScreen({ id, me, status: first }: JobProps) {
  // Starts from the route but then follows the job. After an open job is marked filled, this
  // becomes `filled`, the filled list is loaded and the job is found there. Had it stayed at
  // `open`, the job would be looked for in a list it has left, and the note that it is no longer
  // open would show.
  const [status, setStatus] = useState(first);
  const jobs = useLoad(merchantJobs, { status });
  const job = jobs.data?.jobs?.find(one => one.id === id);
  const update = useSave(merchantUpdateJob, {
    refused: 'That did not save.',
    done: (answer, sent) => {
      // Prefers the status in the answer and falls back on the one that was sent. The message goes
      // by what was sent, which is what the owner tapped.
      setStatus(answer.status ?? sent.status);
      said(SAID[sent.status]);
    },
  });
  // Makes the button for each change of status. An open job can be filled or cancelled, and from
  // either of those the way back is to reopen it.
  const move = (label: string, to: JobStatus) => (
    <Button secondary label={label} {...update.button({ id, status: to })} />
  );
  return (
    <Page title={job?.description ?? 'Job'}>
      <Loaded load={jobs}>
        {() =>
          job ? (
            <>
              <Lines
                lines={[
                  ...(job.pay ? [{ label: 'Pay', value: money(job.pay), tone: 'good' }] : []),
                  ...(job.duration ? [{ label: 'How long', value: job.duration }] : []),
                  ...(job.starts_at
                    ? [{ label: 'When', value: job.starts_at.split('.')[0] ?? '' }]
                    : []),
                  { label: 'Status', value: status },
                ]}
              />
              {status === 'open' ? (
                <>
                  <Button label="Share this job" onPress={() => shareJob(job, shopName(me))} />
                  <ButtonRow>
                    {move('Mark filled', 'filled')}
                    {move('Cancel post', 'cancelled')}
                  </ButtonRow>
                </>
              ) : (
                move('Reopen this job', 'open')
              )}
            </>
          ) : (
            <Note>{`This job is no longer ${status}.`}</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
