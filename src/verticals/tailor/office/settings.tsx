/*
 * Shows the workshop's settings as one form that can be edited and saved. The page loads the
 * record first and builds the form only once it is there, so the fields open with the stored
 * values. A constant table describes every field, and its keys must match the names in the
 * settings record, since they link the stored values to the inputs.
 */
import { EntryForm, type FieldSpecs, Loaded, Page, useLoad } from '../../../kit';
import { tailorSettings, USUAL_MARGIN, USUAL_RATE } from '../orders';
import { tailorSettingsSave } from './calls';

/**
 * `satisfies` checks the table against `FieldSpecs`, while `as const` keeps its exact keys and
 * literals. The rates and the margin may be emptied and then count as 0, but the overload
 * threshold refuses zero and falls back to 1, because a limit of 0 jobs would make every day too
 * full.
 */
const FIELDS = {
  business_name: {
    label: 'Business name',
    shared: true,
    note: 'What appears on the job card and on the sign-in screen',
  },
  location: {
    label: 'Where you are',
    shared: true,
    note: 'Used by your agent, and printed on the job card',
  },
  open_hours: {
    label: 'Open hours',
    note: 'Mondays to Saturdays. Fittings are booked inside these',
  },
  labour_rate: {
    label: 'Labour rate (KES/hr)',
    note: 'Every quote is built from this. Change applies to new quotes only',
    kind: 'amount',
    start: USUAL_RATE,
    ifEmpty: 0,
  },
  overhead_rate: {
    label: 'Overhead rate (KES/hr)',
    note: 'Added to every quote alongside labour',
    kind: 'amount',
    start: 0,
    ifEmpty: 0,
  },
  target_margin: {
    label: 'Target margin (%)',
    note: 'The quote screen opens here and warns you below cost',
    kind: 'quantity',
    start: USUAL_MARGIN,
    ifEmpty: 0,
  },
  overload_threshold: {
    label: 'Overload threshold (jobs/day)',
    note: 'Warning when a date has this many jobs',
    kind: 'whole',
    start: 10,
    zero: false,
    ifEmpty: 1,
  },
  deposit_rule_text: { label: 'Deposit rule', note: 'Enough to cover the cloth on a bulk order' },
  mpesa_paybill: {
    label: 'M-Pesa paybill',
    note: 'Where deposits and balances land. Changing this needs your agent',
  },
} as const satisfies FieldSpecs;

/** Rates, rules and what is printed: for everybody to read. */
export const SettingsScreen = () => (
  <Page title="Settings">
    <Loaded load={useLoad(tailorSettings)} failed="Failed to load settings">
      {record => (
        <EntryForm
          record={record}
          fields={FIELDS}
          call={tailorSettingsSave}
          button="Save"
          refused="Save failed"
          done={() => ['Settings saved']}
        />
      )}
    </Loaded>
  </Page>
);
