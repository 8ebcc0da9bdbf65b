/*
 * Lists the client sites and shows one of them in full. The register opens a site by passing its
 * `id` to the detail screen, which loads the site together with its deployments and passes the
 * same `id` on to the edit form. The register's rows hold only part of a site, so rates, billing
 * and contacts come with the second load.
 */
import {
  Button,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  tw,
  useLoad,
} from '../../../kit';
import { filled } from '../looks';
import { labourSite, labourSites, type Site } from './calls';

/** The places that clients have guarded and cleaned. */
export function SiteRegisterScreen({ go, link }: ScreenProps) {
  const sites = useLoad(labourSites);
  return (
    <RecordList
      title="Client Sites"
      action={<Button small label="+ Add Site" onPress={link('labour-add-site')} />}
      load={sites}
      empty="No sites yet. Add your first client site."
      search={{
        hint: 'Search a site or client',
        // The address is searched as well, though the hint names only site and client.
        texts: site => [site.name, site.client_name, site.address],
      }}
      row={site => ({
        key: site.id,
        title: site.name,
        lines: [site.client_name, site.address],
        pill: [
          { text: `${site.guard_count} guards`, ink: 'good' },
          site.cleaner_count > 0 && { text: `${site.cleaner_count} cleaners`, ink: tw.blue600 },
        ],
        // Passes just the `id`; the detail screen loads the rest itself.
        onPress: () => go('labour-site-detail', { id: site.id }),
      })}
    />
  );
}

/** One site: what its client asks for, and who works there. */
export function SiteDetailScreen({ id, link }: ScreenProps & { id: number }) {
  // The site is read outside `Loaded` because the page title needs it as well. Until the load is
  // done it is undefined and the title reads "Site". If the answer holds no site, the same value
  // leads to the note instead of the details.
  const file = useLoad(labourSite, { id });
  const site = file.data?.site;
  return (
    <Page title={site?.name ?? 'Site'} line={site?.client_name}>
      <Loaded load={file}>
        {({ deployments = [] }) =>
          site ? (
            <>
              <Lines label="Details" lines={told(site)} />
              <Button label="Edit Site" onPress={link('labour-edit-site', { id })} />
              <Rows
                label={`Deployed Workers (${deployments.length})`}
                empty="No workers deployed yet"
                rows={deployments.map(one => ({
                  key: one.id,
                  title: one.worker_name,
                  lines: [join(one.worker_type, `${one.shift} shift`, `Since ${one.start_date}`)],
                  pill: one.is_replacement
                    ? { text: `Replacement for ${one.replaces_worker_name}`, ink: 'warn' }
                    : undefined,
                }))}
              />
            </>
          ) : (
            <Note>Site not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * The cleaner rate is given only where cleaners are required: with a `cleaner_count` of 0 its
 * value is undefined, even if a rate is stored. Any billing cycle other than "calendar", a missing
 * one included, reads as "Mid-Month". This constant stands below the screen that uses it, which
 * works because it is first called at render, after the module has run.
 */
const told = (site: Site) =>
  filled([
    { label: 'Address', value: site.address },
    { label: 'Client Phone', value: site.client_phone },
    { label: 'Client Email', value: site.client_email },
    { label: 'Contact Person', value: site.contact_person },
    { label: 'Guards Required', value: site.guard_count },
    { label: 'Cleaners Required', value: site.cleaner_count },
    { label: 'Guard Rate', value: `${money(site.guard_rate)}/mo` },
    {
      label: 'Cleaner Rate',
      value: site.cleaner_count > 0 ? `${money(site.cleaner_rate)}/mo` : undefined,
    },
    {
      label: 'Billing Cycle',
      value: site.billing_cycle === 'calendar' ? 'Calendar Month' : 'Mid-Month',
    },
    { label: 'Billing Day', value: site.billing_day },
    { label: 'Supervisor', value: site.supervisor_name },
  ]);
