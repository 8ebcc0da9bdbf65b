/*
 * Adds and edits client sites with one set of fields, `SITE`, so both forms ask for the same
 * things. What was typed first goes through `lacking`, which checks rules that span several
 * fields; `entry` then answers with either its message or the data to send. A new site goes out
 * with its numbers as numbers, while an edited one passes through `asTexts` first.
 */
import {
  EntryForm,
  type FieldSpecs,
  Loaded,
  Note,
  Page,
  type ScreenProps,
  type Typed,
  useLoad,
} from '../../../kit';
import { labourAddSite, labourEditSite, labourSite, type SiteEntry } from './calls';

/**
 * An empty count or cleaner rate becomes 0, which `lacking` treats as none.
 */
const SITE = {
  name: { label: 'Site Name', need: 'Site name is required' },
  client_name: { label: 'Client Company', need: 'Client company is required' },
  client_phone: { label: 'Client Phone', kind: 'phone' },
  client_email: { label: 'Client Email', kind: 'email' },
  address: { label: 'Address', kind: 'note', need: 'Address is required' },
  guard_count: { label: 'Guards', kind: 'whole', ifEmpty: 0 },
  cleaner_count: { label: 'Cleaners', kind: 'whole', ifEmpty: 0 },
  guard_rate: { label: 'Guard Rate (KSh)', kind: 'amount', need: 'Guard rate is required' },
  cleaner_rate: { label: 'Cleaner Rate (KSh)', kind: 'amount', ifEmpty: 0 },
  billing_cycle: {
    label: 'Billing Cycle',
    start: 'calendar',
    options: [
      { value: 'calendar', label: 'Calendar' },
      { value: 'mid_month', label: 'Mid-Month' },
    ],
  },
  billing_day: { label: 'Billing Day', kind: 'whole', ifEmpty: 1, start: 1 },
  contact_person: { label: 'Contact Person', kind: 'name' },
  notes: { label: 'Notes', kind: 'note' },
} as const satisfies FieldSpecs;

/** What a site still lacks, or nothing. */
const lacking = ({ guard_count, cleaner_count, cleaner_rate }: Typed<typeof SITE>) => {
  // Either kind of worker is enough: 0 guards and 2 cleaners pass, 0 and 0 do not.
  if (!guard_count && !cleaner_count) return 'At least one guard or cleaner required';
  // Two cleaners at a rate of 0 are held back, while no cleaners at a rate of 0 are fine. When
  // both checks pass the result is undefined, which lets `??` in `entry` go on to the site itself.
  if (cleaner_count && !cleaner_rate) return 'Cleaner rate required when cleaners are deployed';
};

/** A new client site. */
export function AddSiteScreen({ back }: ScreenProps) {
  return (
    <Page title="Add Site">
      <EntryForm
        fields={SITE}
        call={labourAddSite}
        entry={site => lacking(site) ?? site}
        refused="Failed to create site"
        button="Save Site"
        onClose={back}
      />
    </Page>
  );
}

export function EditSiteScreen({ id, back }: ScreenProps & { id: number }) {
  // `id` is added after `asTexts` has run, so it stays a number while the other values become
  // texts.
  const file = useLoad(labourSite, { id });
  return (
    <Page title="Edit Site">
      <Loaded load={file}>
        {({ site }) =>
          site ? (
            <EntryForm
              fields={SITE}
              record={site}
              call={labourEditSite}
              entry={typed => lacking(typed) ?? { ...asTexts(typed), id }}
              refused="Failed to update"
              button="Save Changes"
              onClose={back}
            />
          ) : (
            <Note>Site not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Turns 4 into "4", and null or undefined into "" rather than the words "null" or "undefined".
 */
const asTexts = (site: SiteEntry) =>
  Object.fromEntries(
    Object.entries(site).map(([name, value]) => [name, String(value ?? '')]),
  ) as Record<keyof SiteEntry, string>;
