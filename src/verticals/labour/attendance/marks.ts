import { getQueue, paramsOf } from '../../../core/offline/queue';
import { tw } from '../../../kit';
import { type DayList, labourMark, type Mark } from './calls';

/** In the order in which a tap goes through them. */
export const MARKS: Record<Mark, { label: string; colour: string }> = {
  present: { label: 'Present', colour: tw.green600 },
  absent: { label: 'Absent', colour: tw.red600 },
  late: { label: 'Late', colour: tw.amber600 },
  half_day: { label: 'Half Day', colour: tw.blue600 },
};

const order = Object.keys(MARKS) as Mark[];
export const after = (mark: Mark) => order[(order.indexOf(mark) + 1) % order.length] ?? 'present';

/** What the site's newest list says, while it waits on this phone. */
export function waitingMarks(site_id: number, date: string): Record<number, Mark> {
  const list = getQueue()
    .filter(({ path }) => path === labourMark.path)
    .map(entry => paramsOf<DayList>(entry))
    .findLast(one => one.site_id === site_id && one.date === date);
  return Object.fromEntries((list?.entries ?? []).map(one => [one.worker_id, one.status]));
}
