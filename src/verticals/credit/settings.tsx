/*
 * Two settings forms of the credit book: the terms on which credit is given, and the contact
 * details of the business. Each screen loads its record with `useLoad`, hands it to an `EntryForm`
 * once `Loaded` has it, and names the call that saves it. The terms form has a step in between:
 * `problemWith` looks at the three day counts together, and `entry` yields either its message or
 * the terms to send.
 */
import { EntryForm, Loaded, Page, useLoad } from '../../kit';
import {
  creditBusiness,
  creditConfig,
  creditSaveBusiness,
  creditSaveConfig,
  type Terms,
} from './calls';

/**
 * The type ties each value to `Terms`, so a cycle that `Terms` does not know fails to compile. A
 * cycle added to `Terms` does not appear here by itself.
 */
const CYCLES: { value: Terms['payment_cycle']; label: string }[] = [
  { value: 'weekly', label: 'Weekly' },
  { value: 'biweekly', label: 'Bi-weekly' },
  { value: 'monthly', label: 'Monthly' },
];

/** What is wrong with the days, the first thing first. */
function problemWith({ due_threshold_days: due, ...days }: Terms) {
  const { behind_threshold_days: behind, lapsed_threshold_days: lapsed } = days;
  // Both ends are inside: with a most of 90, the days 1 and 90 pass while 0 and 91 do not.
  const outside = (days: number, most: number) => days < 1 || days > most;
  if (outside(due, 90)) return 'Due threshold must be 1-90 days';
  if (outside(behind, 180)) return 'Behind threshold must be 1-180 days';
  if (outside(lapsed, 365)) return 'Lapsed threshold must be 1-365 days';
  // The ranges overlap, so being in range does not settle the order: 40, 30 and 60 pass the checks
  // above and stop here. Equal days are refused too.
  if (due >= behind) return 'Due threshold must be less than behind threshold';
  // When this passes as well, the function ends without a value, and that undefined lets `typed`
  // through the `??` in `TermsScreen`.
  if (behind >= lapsed) return 'Behind threshold must be less than lapsed threshold';
}

/** After so many days without a payment. */
const threshold = (label: string, start: number) =>
  ({
    label,
    kind: 'whole',
    start,
    emptyIsUnset: true,
    ifEmpty: 0,
    hint: String(start),
  }) as const;

/** How much credit people get, and when a customer counts as late. */
export function TermsScreen() {
  // An answer without a config still opens the form, on an empty record. The start values 14, 30
  // and 60 satisfy `problemWith`; keep them rising when one changes.
  const terms = useLoad(creditConfig);
  return (
    <Page title="Credit Terms" line="Configure how your credit book works">
      <Loaded load={terms} failed="Could not load config">
        {({ config = {} }: { config?: Partial<Terms> }) => (
          <EntryForm
            record={config}
            fields={{
              default_credit_limit: {
                label: 'Default credit limit (KSh)',
                kind: 'amount',
                start: 0,
                ifEmpty: 0,
                note: '0 = unlimited. New customers get this limit.',
              },
              payment_cycle: {
                label: 'Payment cycle',
                options: CYCLES,
                start: 'monthly',
                emptyIsUnset: true,
              },
              due_threshold_days: {
                heading: 'Status thresholds',
                ...threshold('Due after (days)', 14),
                note: "Days since last payment before a customer's status changes. Must be in order: due < behind < lapsed.",
              },
              behind_threshold_days: threshold('Behind after (days)', 30),
              lapsed_threshold_days: threshold('Lapsed after (days)', 60),
              auto_reminder_enabled: {
                heading: 'Reminders',
                label: 'Auto-send reminders',
                kind: 'toggle',
              },
              reminder_template: {
                label: 'Reminder message template',
                kind: 'note',
                hint: 'Hi {name}, you have an outstanding balance...',
                note: 'Use {name}, {amount}, {business} as placeholders.',
              },
            }}
            call={creditSaveConfig}
            entry={typed => problemWith(typed) ?? typed}
            button="Save terms"
            done={() => ['Saved']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** What the business is called, and how to reach its owner. */
export function BusinessProfileScreen() {
  // The answer holds the record under `business`, renamed below because this load already has that
  // name. Only the name has a `need` message; phone and city have none.
  const business = useLoad(creditBusiness);
  return (
    <Page
      title="Business Profile"
      line="View and update your business details for the Credit Book."
    >
      <Loaded load={business} failed="Could not load business profile.">
        {({ business: record }) => (
          <EntryForm
            record={record}
            fields={{
              business_name: {
                label: 'Business Name',
                shared: true,
                kind: 'name',
                hint: 'e.g. Jirani Hardware',
                need: 'Business name is required',
              },
              owner_phone: {
                label: 'Owner Phone',
                shared: true,
                kind: 'phone',
                hint: 'e.g. +254 7xx xxxxxx',
              },
              city: {
                label: 'City / Location',
                shared: true,
                kind: 'name',
                hint: 'e.g. Kawangware, Nairobi',
              },
            }}
            call={creditSaveBusiness}
            button="Save Changes"
            refused="Could not save. Try again."
            done={() => ['Business profile updated.']}
          />
        )}
      </Loaded>
    </Page>
  );
}
