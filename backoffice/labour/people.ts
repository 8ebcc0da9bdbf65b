/*
 * Answers the calls on sites, workers and deployments. A worker's place is not stored on the
 * worker: it is the deployment that has no end date, and told adds its site name to a copy.
 * Deploying opens such a row and a change of status may close it, while closed rows stay as the
 * worker's history.
 */
import {
  labourAddSite,
  labourAddWorker,
  labourBoard,
  labourDeploy,
  labourEditSite,
  labourEditWorker,
  labourReplacements,
  labourSite,
  labourSites,
  labourWorker,
  labourWorkers,
  type Worker,
} from '../../src/verticals/labour/people/calls';
import { byId, day, nextId, on, refuse } from '../practice';
import type { Records } from './records';

/** Sites, workers, and who works where. */
export function people({ sites, workers, deployments, siteOf, workerOf, deployed }: Records) {
  // Takes the first open row; deploying checks for one beforehand, so that a worker has at most
  // one.
  const placeOf = ({ id }: Worker) =>
    deployments.find(({ worker_id, end_date }) => worker_id === id && !end_date);
  const told = (worker: Worker) => {
    const place = placeOf(worker);
    return { ...worker, current_site: place && siteOf(place).name };
  };
  return [
    on(labourSites, () => sites),
    on(labourSite, ({ id }) => ({
      site: byId(sites, id, 'site'),
      deployments: deployed(id).map(({ replaces, ...one }) => ({
        ...one,
        is_replacement: Boolean(replaces),
        replaces_worker_name: replaces,
      })),
    })),
    on(
      labourAddSite,
      site => {
        // The id comes after the spread, so it wins over one sent along.
        sites.push({ ...site, id: nextId(sites) });
        return {};
      },
      'name',
    ),
    on(
      labourEditSite,
      ({ id, ...texts }) => {
        const site = byId(sites, id, 'site');
        // The form may send numbers as text, so the type of the present value decides: a
        // guard_count of 4 turns '5' into 5, while a name stays text. The cast to 'name' only
        // satisfies the type checker.
        const values = Object.entries(texts).map(([name, text]) => [
          name,
          typeof site[name as 'name'] === 'number' ? Number(text) : text,
        ]);
        return Object.assign(site, Object.fromEntries(values));
      },
      'name',
    ),

    on(labourWorkers, ({ status }) =>
      workers.filter(worker => worker.status === (status ?? worker.status)).map(told),
    ),
    on(labourReplacements, () => workers.filter(({ status }) => status === 'relief')),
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
        const monthly_gross = Number(entry.monthly_gross);
        const id = nextId(workers);
        // A new worker starts active and joins today, whatever the entry says.
        workers.push({ ...entry, id, monthly_gross, status: 'active', date_joined: day() });
        return {};
      },
      'name',
    ),
    on(
      labourEditWorker,
      ({ current_site, ...entry }) => {
        const worker = byId(workers, entry.id, 'worker');
        Object.assign(worker, entry, { monthly_gross: Number(entry.monthly_gross) });
        // The first exit date survives later edits, and coming back clears it.
        worker.date_exited = worker.status === 'exited' ? (worker.date_exited ?? day()) : undefined;
        // Who no longer works, or stands by for others, leaves the site.
        const place = placeOf(worker);
        // Needs the new status, so it runs after the assignment above.
        if (place && worker.status !== 'active') place.end_date = day();
        return {};
      },
      'name',
    ),

    on(labourBoard, () =>
      sites.map(({ id, name, client_name, guard_count, cleaner_count }) => {
        const there = deployed(id);
        // Whoever is not security counts as a cleaner. A surplus does not offset a gap: 3 guards
        // for 2 and no cleaner for 1 give gaps of 0 and 1.
        const guards = there.filter(({ worker_type }) => worker_type === 'security').length;
        const cleaners = there.length - guards;
        return {
          site_id: id,
          site_name: name,
          client_name,
          required_guards: guard_count,
          deployed_guards: guards,
          required_cleaners: cleaner_count,
          deployed_cleaners: cleaners,
          gap_guards: Math.max(0, guard_count - guards),
          gap_cleaners: Math.max(0, cleaner_count - cleaners),
          deployments: there,
        };
      }),
    ),
    on(labourDeploy, entry => {
      const worker = workerOf(entry);
      // Free means active and without an open deployment; a relief worker is not free until the
      // status is changed.
      if (placeOf(worker) || worker.status !== 'active') refuse(`${worker.name} is not free`);
      deployments.push({ ...entry, id: nextId(deployments) });
      return {};
    }),
  ];
}
