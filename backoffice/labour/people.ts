import {
  labourAddSite,
  labourAddWorker,
  labourBoard,
  labourDeploy,
  labourEditSite,
  labourEditWorker,
  labourEndDeployment,
  labourReplacements,
  labourSite,
  labourSites,
  labourWorker,
  labourWorkers,
  type SiteEntry,
} from '../../src/verticals/labour/people/calls';
import { byId, day, nextId, on, refuse } from '../practice';
import type { Records } from './records';

/** Sites, workers, and who works where. */
export function people(records: Records) {
  const { sites, workers, deployments, siteOf, workerOf, running, current, told, board } = records;

  const checkSite = (site: SiteEntry) => {
    if (!site.name.trim() || !site.client_name.trim()) refuse('A site has a name and a client');
    if (site.guard_count + site.cleaner_count <= 0)
      refuse('At least one guard or cleaner required');
    if (!(site.billing_day >= 1 && site.billing_day <= 31))
      refuse('The billing day is a day of the month');
  };
  const readPay = (text: string) =>
    Number(text) > 0 ? Number(text) : refuse('Monthly gross is required');

  return [
    on(labourSites, () => sites),
    on(labourSite, ({ id }) => ({
      site: byId(sites, id, 'site'),
      deployments: running()
        .filter(({ site_id }) => site_id === id)
        .map(({ replaces, ...one }) => ({
          ...one,
          worker_name: workerOf(one).name,
          worker_type: workerOf(one).type,
          is_replacement: Boolean(replaces),
          replaces_worker_name: replaces ? byId(workers, replaces).name : undefined,
        })),
    })),
    on(labourAddSite, site => {
      checkSite(site);
      const id = nextId(sites);
      sites.push({ ...site, id });
      return { id };
    }),
    on(labourEditSite, ({ id, ...texts }) => {
      const { guard_count, cleaner_count, guard_rate, cleaner_rate, billing_day } = texts;
      const site = {
        ...texts,
        guard_count: Number(guard_count),
        cleaner_count: Number(cleaner_count),
        guard_rate: Number(guard_rate),
        cleaner_rate: Number(cleaner_rate),
        billing_day: Number(billing_day),
      };
      checkSite(site);
      return Object.assign(byId(sites, id, 'site'), site);
    }),

    on(labourWorkers, ({ status }) =>
      workers.filter(worker => worker.status === (status ?? worker.status)).map(told),
    ),
    on(labourReplacements, () => workers.filter(({ status }) => status === 'relief').map(told)),
    on(labourWorker, ({ id }) => ({
      worker: told(byId(workers, id, 'worker')),
      deployments: deployments
        .filter(({ worker_id }) => worker_id === id)
        .map(one => ({ ...one, site_name: siteOf(one).name }))
        .reverse(),
    })),
    on(
      labourAddWorker,
      entry => {
        const id = nextId(workers);
        const monthly_gross = readPay(entry.monthly_gross);
        workers.push({ ...entry, id, monthly_gross, status: 'active', date_joined: day() });
        return { id };
      },
      'name',
    ),
    on(
      labourEditWorker,
      ({ current_site, ...entry }) => {
        const worker = byId(workers, entry.id, 'worker');
        Object.assign(worker, entry, { monthly_gross: readPay(entry.monthly_gross) });
        worker.date_exited = worker.status === 'exited' ? (worker.date_exited ?? day()) : undefined;
        // Who no longer works, or stands by for others, leaves the site.
        const place = current(worker.id);
        if (place && worker.status !== 'active') place.end_date = day();
        return { id: worker.id };
      },
      'name',
    ),

    on(labourBoard, ({ date }) => board(date)),
    on(labourDeploy, ({ worker_id, site_id, shift, start_date }) => {
      const worker = workerOf({ worker_id });
      const { name } = siteOf({ site_id });
      const place = current(worker_id);
      if (place) refuse(`${worker.name} is already deployed at ${siteOf(place).name}`);
      if (worker.status !== 'active') refuse(`${worker.name} is not active`);
      const id = nextId(deployments);
      deployments.push({ id, worker_id, site_id, shift, start_date });
      return { id, site_name: name };
    }),
    on(labourEndDeployment, ({ id, end_date }) => {
      const place = byId(deployments, id, 'deployment');
      if (place.end_date) refuse(`${workerOf(place).name} left on ${place.end_date}`);
      place.end_date = end_date;
      return { id };
    }),
  ];
}
