import type { Person } from '../../src/core/staff';
import {
  labourHistory,
  labourMark,
  labourReconcile,
  labourToday,
  type Span,
} from '../../src/verticals/labour/attendance/calls';
import { day, on, refuse, sum } from '../practice';
import { daysOf, type Mark, type Records } from './records';

const came = (list: readonly Mark[]) => list.filter(({ status }) => status !== 'absent').length;

/** Who came, site by site. */
export function attendance(records: Records) {
  const { sites, marks, deployments, siteOf, workerOf, running, within, markDay } = records;
  /** The moment of each site's newest list: one that waited on a phone longer says less. */
  const newest = new Map<string, number>();

  const mine = ({ role, name }: Person) =>
    sites.filter(site => role !== 'supervisor' || site.supervisor_name === name);

  /** Whether somebody was deployed there on that day, also when they have left since. */
  const wasThere = (site_id: number, worker_id: number, date: string) =>
    deployments.some(
      one =>
        one.site_id === site_id &&
        one.worker_id === worker_id &&
        one.start_date <= date &&
        date <= (one.end_date ?? date),
    );

  return [
    on(labourMark, ({ site_id, date, entries, sync_ref }) => {
      const { name } = siteOf({ site_id });
      if (date > day()) refuse('Attendance is for days that have come');
      const key = `${site_id} ${date}`;
      const moment = Number(sync_ref.split('-').at(-1));
      if (moment < (newest.get(key) ?? 0)) return { kept: 'newer' };
      for (const entry of entries) {
        const { worker_id } = entry;
        const who = workerOf(entry).name;
        if (!wasThere(site_id, worker_id, date)) refuse(`${who} was not at ${name} on ${date}`);
        const other = marks.find(
          one => one.worker_id === worker_id && one.date === date && one.site_id !== site_id,
        );
        if (other && daysOf(other) + daysOf(entry) > 1)
          refuse(`${who} worked at ${siteOf(other).name} on ${date}`);
      }
      newest.set(key, moment);
      markDay(site_id, date, entries);
      return { marked: entries.length };
    }),
    on(labourToday, (_, who) => ({
      date: day(),
      sites: mine(who).map(({ id, name }) => {
        const marked = marks.filter(one => one.site_id === id && one.date === day());
        const there = running().filter(({ site_id }) => site_id === id);
        const missing = there.filter(one => !marked.some(mark => mark.worker_id === one.worker_id));
        return {
          site_id: id,
          site_name: name,
          present: came(marked),
          absent: marked.length - came(marked),
          marked: marked.length,
          total: marked.length + missing.length,
          entries: marked.map(one => ({ ...one, worker_name: workerOf(one).name })),
        };
      }),
    })),
    on(labourHistory, (span: Span) => {
      const list = within(span);
      return {
        records: list
          .map(one => ({
            ...one,
            worker_name: workerOf(one).name,
            site_name: siteOf(one).name,
          }))
          .reverse(),
        summary: {
          total: list.length,
          present: came(list),
          present_rate: list.length ? Math.round((came(list) / list.length) * 100) : 0,
        },
      };
    }),
    on(labourReconcile, (span: Span) =>
      sites.map(({ id, name }) => {
        const list = within(span).filter(({ site_id }) => site_id === id);
        return {
          site_id: id,
          site_name: name,
          deployed: sum(running(), ({ site_id }) => Number(site_id === id)),
          present: came(list),
          absent: list.length - came(list),
        };
      }),
    ),
  ];
}
