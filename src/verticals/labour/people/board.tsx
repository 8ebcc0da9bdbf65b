/*
 * Shows how each site is staffed and sends free workers to sites. The board reads `labourBoard`,
 * where every site carries its required and deployed numbers, its gaps and its workers, and its
 * button leads on to deploying. The deploy form needs two lists, workers and sites, and loads both
 * before it offers a choice; what is picked goes out through `labourDeploy` with today as the
 * start date.
 */
import {
  Button,
  choicesOf,
  EntryForm,
  join,
  Loaded,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  today,
  useLoad,
} from '../../../kit';
import { labourBoard, labourDeploy, labourSites, labourWorkers, type Shift } from './calls';

/**
 * Three guards where four are required give "3/4 Guards" in the bad ink; 4/4 and 5/4 are good.
 */
const count = (label: string, there: number, required: number) => ({
  text: `${there}/${required} ${label}`,
  ink: there < required ? 'bad' : 'good',
});

/** Who works where, and which site is short of people. */
export function DeploymentBoardScreen({ go, link }: ScreenProps) {
  const sites = useLoad(labourBoard);
  return (
    <RecordList
      title="Deployment Board"
      action={<Button small label="+ Deploy" onPress={link('labour-deploy-guard')} />}
      load={sites}
      search={{
        hint: 'Search a site, client or worker',
        // Worker names are searched too, so typing a name finds the site where that person works.
        texts: site => [
          site.site_name,
          site.client_name,
          ...(site.deployments ?? []).map(one => one.worker_name),
        ],
      }}
      row={site => {
        // A gap of zero leaves `false` in the list, which `filter(Boolean)` takes out. Gaps of 2
        // guards and 0 cleaners give "Gap: 2 guards"; with no gap at all the list is empty and the
        // line under the row is left off.
        const gaps = [
          site.gap_guards > 0 && `${site.gap_guards} guards`,
          site.gap_cleaners > 0 && `${site.gap_cleaners} cleaners`,
        ].filter(Boolean);
        // The guards pill is there even at 0/0, but the cleaners pill only where the client
        // requires cleaners.
        return {
          key: site.site_id,
          title: site.site_name,
          lines: [
            site.client_name,
            ...(site.deployments ?? []).map(one =>
              join(one.worker_name, one.worker_type, one.shift),
            ),
          ],
          pill: [
            count('Guards', site.deployed_guards, site.required_guards),
            site.required_cleaners > 0 &&
              count('Cleaners', site.deployed_cleaners, site.required_cleaners),
          ],
          under: gaps.length ? `Gap: ${gaps.join(', ')}` : undefined,
          underTone: 'bad',
          onPress: () => go('labour-site-detail', { id: site.site_id }),
        };
      }}
    />
  );
}

const SHIFTS: { value: Shift; label: string }[] = [
  { value: 'day', label: 'Day' },
  { value: 'night', label: 'Night' },
  { value: 'full', label: 'Full' },
];
/**
 * Shared by the worker and the site field, so either one left empty gives the same message.
 */
const need = 'Select a worker and a site';

/** Sends somebody who is at no site to one, from today on. */
export function DeployWorkerScreen({ back }: ScreenProps) {
  // Both loads are hooks and must run at every render, so they stand up here and not behind the
  // check for free workers.
  const workers = useLoad(labourWorkers, { status: 'active' });
  const sites = useLoad(labourSites);
  return (
    <Page title="Deploy Guard to Site">
      <Loaded load={workers}>
        {list => {
          // A missing or empty `current_site` means that the worker is free.
          const free = list.filter(({ current_site }) => !current_site);
          if (!free.length) return <Note>No undeployed workers available</Note>;
          return (
            <Loaded load={sites}>
              {places => (
                <EntryForm
                  fields={{
                    worker_id: {
                      label: 'Select Worker',
                      options: choicesOf(
                        free.map(one => ({ ...one, name: `${one.name} (${one.type})` })),
                        ({ phone }) => phone,
                      ),
                      need,
                      // The place and the shift are the job's, whoever gets it.
                      about: false,
                    },
                    site_id: {
                      label: 'Select Site',
                      options: choicesOf(
                        places.map(one => ({ ...one, name: `${one.name} — ${one.client_name}` })),
                      ),
                      need,
                    },
                    shift: { label: 'Shift', options: SHIFTS, start: 'full' },
                  }}
                  call={labourDeploy}
                  entry={typed => ({ ...typed, start_date: today() })}
                  lacks="Error"
                  button="Deploy"
                  onClose={back}
                />
              )}
            </Loaded>
          );
        }}
      </Loaded>
    </Page>
  );
}
