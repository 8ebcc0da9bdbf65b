/*
 * Answers four attendance calls from the one list of marks held in the records. Marking writes to
 * that list; today's view, the history and the reconciliation only read it, so a new mark shows in
 * their next answer. Names are looked up by id when an answer is built and are not kept on the
 * mark.
 */
import {
  labourHistory,
  labourMark,
  labourReconcile,
  labourToday,
} from '../../src/verticals/labour/attendance/calls';
import { day, during, on, percent } from '../practice';
import type { Attendance, Records } from './records';

/**
 * Late and half days count as present: ten marks with one absent and two late give 9 and 1.
 */
const count = (list: readonly Attendance[]) => {
  const absent = list.filter(({ status }) => status === 'absent').length;
  return { present: list.length - absent, absent };
};

/** Who came, site by site. */
export function attendance({ sites, marks, siteOf, workerOf, deployed }: Records) {
  const named = (one: Attendance) => ({
    worker_name: workerOf(one).name,
    site_name: siteOf(one).name,
    date: one.date,
    status: one.status,
  });
  return [
    on(labourMark, ({ site_id, date, entries }) => {
      // The result is dropped; the site is looked up before the first mark is touched.
      siteOf({ site_id });
      for (const entry of entries) {
        const { worker_id, status } = entry;
        workerOf(entry);
        // A worker has one mark per site and date. Marking again changes the status on the same
        // object, so its isBilled and run stay as they were.
        const old = marks.find(
          one => one.site_id === site_id && one.date === date && one.worker_id === worker_id,
        );
        if (old) old.status = status;
        else marks.push({ site_id, worker_id, date, status });
      }
      return {};
    }),
    on(labourToday, (_, { role, name }) => ({
      date: day(),
      sites: sites
        .filter(site => role !== 'supervisor' || site.supervisor_name === name)
        .map(site => {
          // Marks may outnumber deployments, hence the larger of the two as total: 4 marked of 6
          // deployed gives 6, 7 marked gives 7.
          const marked = marks.filter(one => one.site_id === site.id && one.date === day());
          return {
            site_id: site.id,
            site_name: site.name,
            ...count(marked),
            marked: marked.length,
            total: Math.max(marked.length, deployed(site.id).length),
            entries: marked.map(named),
          };
        }),
    })),
    on(labourHistory, ({ period_start, period_end }) => {
      const list = during(marks, period_start, period_end);
      const { present } = count(list);
      return {
        records: list.map(named).sort((a, b) => b.date.localeCompare(a.date)),
        summary: { total: list.length, present, present_rate: percent(present, list.length, 0) },
      };
    }),
    on(labourReconcile, ({ period_start, period_end }) =>
      sites.map(({ id, name }) => ({
        site_id: id,
        site_name: name,
        deployed: deployed(id).length,
        ...count(during(marks, period_start, period_end).filter(({ site_id }) => site_id === id)),
      })),
    ),
  ];
}
