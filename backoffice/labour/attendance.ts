import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { dayOf } from '../../src/kit/format';
import {
  labourHistory,
  labourMark,
  labourReconcile,
  labourToday,
  type Span,
} from '../../src/verticals/labour/attendance/calls';
import { day, on, percent, refuse, sum } from '../practice';
import { daysOf, type Mark, type Records } from './records';

const came = (list: readonly Mark[]) => list.filter(({ status }) => status !== 'absent').length;

/** Who came, site by site. */
export function attendance(records: Records) {
  const { sites, marks, siteOf, workerOf, running, thereOn, within, markDay } = records;
  /** The moment of each site's newest list: one that waited on a phone longer says less. */
  const newest = new Map<string, number>();

  const mine = ({ role, name }: Person) =>
    sites.filter(site => role !== 'supervisor' || site.supervisor_name === name);

  return [
    on(labourMark, ({ site_id, date, entries, sync_ref }, who) => {
      const { name } = siteOf({ site_id });
      if (date > day()) refuse('Attendance is for days that have come');
      const key = `${site_id} ${date}`;
      const moment = Number(sync_ref.split('-').at(-1));
      if (dayOf(new Date(moment)) !== date && !may('business', who))
        refuse('An earlier day is put right by a manager');
      if (moment < (newest.get(key) ?? 0)) return { kept: 'newer' };
      const there = thereOn(date, site_id).map(({ worker_id }) => worker_id);
      for (const entry of entries) {
        const { worker_id } = entry;
        const who = workerOf(entry).name;
        if (!there.includes(worker_id)) refuse(`${who} was not at ${name} on ${date}`);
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
        const expected = [...thereOn(day(), id), ...marked].map(({ worker_id }) => worker_id);
        return {
          site_id: id,
          site_name: name,
          present: came(marked),
          absent: marked.length - came(marked),
          marked: marked.length,
          total: new Set(expected).size,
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
          present_rate: percent(came(list), list.length, 0),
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
