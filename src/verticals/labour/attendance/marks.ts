import { session } from '../../../api/client';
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

/** The newest list that this phone sent for a site and a day, and what the server had told before it. */
const own = new Map<string, { marks: Marks; before?: object }>();
const placeOf = ({ site_id, date }: Pick<DayList, 'site_id' | 'date'>) =>
  [session.tenant, site_id, date].join();
const marksIn = ({ entries }: Pick<DayList, 'entries'>): Marks =>
  Object.fromEntries(entries.map(one => [one.worker_id, one.status]));

export const keepMarks = (list: DayList, before?: object) =>
  own.set(placeOf(list), { marks: marksIn(list), before });

/** What this phone sent, until the server has told anew. */
export function ownMarks(day: Pick<DayList, 'site_id' | 'date'>, told?: object) {
  const last = own.get(placeOf(day));
  return last && (!told || last.before === told) ? last.marks : undefined;
}

/** What the site's newest list says, while it waits on this phone. */
export function waitingMarks(site_id: number, date: string): Marks {
  const list = getQueue()
    .filter(({ path }) => path === labourMark.path)
    .map(entry => paramsOf<DayList>(entry))
    .findLast(one => one.site_id === site_id && one.date === date);
  return list ? marksIn(list) : {};
}
