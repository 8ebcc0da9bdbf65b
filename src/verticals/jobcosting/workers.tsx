/*
 * Shows workers their own side of the jobs: what is assigned to them, and the hours and earnings
 * of a chosen period. Neither load names a worker, so whose jobs and hours come back is settled
 * outside these screens. The list of jobs leads to a job's detail and, from its footer, to the
 * hours.
 */
import {
  Button,
  formatDay,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  tw,
  useLoad,
  usePeriod,
} from '../../kit';
import { jobMine, jobMyHours } from './calls';
import { STATE_NAMES } from './looks';

/**
 * A job in progress is set apart by its ink, and all other states share one colour. Hours that are
 * absent read as "0h logged".
 */
export const MyJobsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="My Jobs"
    line="Jobs assigned to you"
    load={useLoad(jobMine)}
    rows={answer => answer.jobs}
    empty="No jobs assigned to you right now."
    row={({ id, name, state, description, hours_logged = 0, due_date }) => ({
      key: id,
      title: name,
      lines: [description, `${hours_logged}h logged`],
      pill: { text: STATE_NAMES[state], ink: state === 'in_progress' ? 'warn' : tw.indigo500 },
      under: due_date ? formatDay(due_date) : 'No due date',
      onPress: () => go('jc-job-detail', { jobId: id }),
    })}
    footer={<Button secondary label="View My Hours" onPress={() => go('jc-my-hours')} />}
  />
);

export function MyHoursScreen() {
  const [period, chips] = usePeriod('week', 'month', 'year');
  // Serves both lists, which is why the key may be a job's id or a date. Absent earnings are
  // written as 0, so 7.5 hours without pay still give a full row.
  const row = (key: string | number, title: string, hours: number, earnings = 0) => ({
    key,
    title,
    right: `${hours}h`,
    under: money(earnings),
    underTone: 'good',
  });
  return (
    <Page title="My Hours">
      {chips}
      <Loaded load={useLoad(jobMyHours, { period })}>
        {({ total_hours = 0, total_earnings, by_job = [], by_day = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Total Hours', value: `${total_hours}h` },
                { label: 'Earnings', value: money(total_earnings) },
              ]}
            />
            {by_job.length ? (
              <Rows
                label="By Job"
                rows={by_job.map(one => row(one.job_id, one.job, one.hours, one.earnings))}
              />
            ) : null}
            {by_day.length ? (
              <Rows
                label="By Day"
                rows={by_day.map(one =>
                  row(one.date, formatDay(one.date), one.hours, one.earnings),
                )}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}
