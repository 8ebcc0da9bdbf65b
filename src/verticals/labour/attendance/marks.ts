import { getQueue, paramsOf } from '../../../core/offline/queue';
import { tw } from '../../../kit';
import { type DayList, labourMark, type Mark, type SentMark } from './calls';

/** In the order in which a tap goes through them. */
export const MARKS: Record<Mark, { text: string; ink: string }> = {
  present: { text: 'Present', ink: 'good' },
  absent: { text: 'Absent', ink: 'bad' },
  late: { text: 'Late', ink: 'warn' },
  half_day: { text: 'Half Day', ink: tw.blue600 },
};

const order = Object.keys(MARKS) as Mark[];
export const after = (mark: Mark) => order[(order.indexOf(mark) + 1) % order.length] ?? 'present';

/** By the worker's id. */
export type Marks = Record<number, Mark>;

/** What was sent for these workers before: two of one name take theirs in turn. */
export function sentMarks(
  workers: readonly { worker_id: number; worker_name: string }[],
  sent: readonly SentMark[] = [],
): Marks {
  const left = [...sent];
  const marks = workers.flatMap(({ worker_id, worker_name }) => {
    const at = left.findIndex(one => one.worker_name === worker_name);
    return at < 0 ? [] : left.splice(at, 1).map(({ status }) => [worker_id, status] as const);
  });
  return Object.fromEntries(marks);
}

/** What the site's newest list says, while it waits on this phone. */
export function waitingMarks(site_id: number, date: string): Marks {
  const list = getQueue()
    .filter(({ path }) => path === labourMark.path)
    .map(entry => paramsOf<DayList>(entry))
    .findLast(one => one.site_id === site_id && one.date === date);
  return Object.fromEntries((list?.entries ?? []).map(one => [one.worker_id, one.status]));
}
