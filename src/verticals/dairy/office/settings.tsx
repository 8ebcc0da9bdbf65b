/*
 * Shows the centre's rules, as a form to those who may save them and as plain lines to others.
 * Stored settings first pass through `known`, which fills the gaps, so both views get a complete
 * record of the same shape. The form edits a draft of that record, and on saving it reads the cap
 * and the times again before anything is sent.
 */
import {
  Button,
  Choices,
  Field,
  isValid,
  Lines,
  Loaded,
  labelOf,
  may,
  notice,
  Page,
  readAmount,
  readTime,
  type ScreenProps,
  SectionLabel,
  said,
  Toggle,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { dairySettings, dairySettingsSave, type Settings } from './calls';

const CYCLES = [
  { value: 'weekly', label: 'Weekly' },
  { value: 'biweekly', label: 'Bi-weekly' },
  { value: 'monthly', label: 'Monthly' },
];

/** The centre's own rules. */
export function SettingsScreen({ me }: ScreenProps) {
  const settings = useLoad(dairySettings);
  // The right asked for is the one the save call itself carries, so the form is offered to just
  // those whom the call admits.
  const Shown = may(dairySettingsSave.for, me) ? SettingsForm : SettingsLines;
  // In `known`, an empty text counts as unset, and so does a cap of 0, which turns into "30". The
  // SMS switches are off only when stored as false; a missing one counts as on.
  return (
    <Page title="Settings">
      <Loaded load={settings}>{stored => <Shown stored={known(stored)} />}</Loaded>
    </Page>
  );
}

/** With what counts where nothing is set. */
const known = (stored: Partial<Settings>) => ({
  business_name: stored.business_name || '',
  county: stored.county || '',
  kdb_licence: stored.kdb_licence || '',
  morning_start: stored.morning_start || '05:00',
  morning_end: stored.morning_end || '09:00',
  evening_start: stored.evening_start || '15:00',
  evening_end: stored.evening_end || '19:00',
  payout_cycle: stored.payout_cycle || 'biweekly',
  deduction_cap_pct: String(stored.deduction_cap_pct || 30),
  sms_on_collection: stored.sms_on_collection !== false,
  sms_on_payout: stored.sms_on_payout !== false,
});

/**
 * Derived from `known`, so a setting added there reaches both views with its type.
 */
interface ShownProps {
  stored: ReturnType<typeof known>;
}

/**
 * Drives the form's fields, the check on saving and the read-only lines. `as const` keeps the
 * field names literal, which lets them index the draft. The `usual` hints repeat the defaults in
 * `known`; change both together, or the hint will name an hour that isn't used.
 */
const TIMES = [
  { field: 'morning_start', label: 'Morning start', usual: '05:00' },
  { field: 'morning_end', label: 'Morning end', usual: '09:00' },
  { field: 'evening_start', label: 'Evening start', usual: '15:00' },
  { field: 'evening_end', label: 'Evening end', usual: '19:00' },
] as const;

function SettingsForm({ stored }: ShownProps) {
  const { entry, bind, form } = useDraft(stored);
  const save = useSave(dairySettingsSave, {
    form,
    untilRead: true,
    done: () => {
      said('Settings saved');
    },
  });
  const submit = () => {
    // An empty cap is read as 30, and a cap of 0 becomes 30 too, in step with `known`.
    const cap = readAmount(entry.deduction_cap_pct, 30) || 30;
    // Gives an object keyed like the draft, such as `morning_start` with the time as read, so that
    // it can be spread over the entry below.
    const times = Object.fromEntries(TIMES.map(({ field }) => [field, readTime(entry[field])]));
    // The cap is checked before the times, and one notice is shown at a time. When all is valid,
    // the later spreads win: the times as read replace the typed ones, and the cap goes back to
    // text, as the draft holds it.
    if (!isValid(cap)) notice('Required', 'Type the deduction cap such as 30');
    else if (!Object.values(times).every(isValid))
      notice('Required', 'Type each time such as 07:30');
    else save.send({ ...entry, ...times, deduction_cap_pct: String(cap) });
  };
  return (
    <>
      <SectionLabel>Business Profile</SectionLabel>
      <Field label="Business name" hint="e.g. Kilima Dairy Co-op" {...bind('business_name')} />
      <Field label="County" hint="e.g. Kiambu" {...bind('county')} />
      <Field label="KDB licence number" hint="KDB/2024/XXXX" {...bind('kdb_licence')} />
      <SectionLabel>Shift Hours</SectionLabel>
      {TIMES.map(({ field, label, usual }) => (
        <Field key={field} label={label} kind="time" hint={usual} {...bind(field)} />
      ))}
      <SectionLabel>Payout</SectionLabel>
      <Choices label="Payout cycle" options={CYCLES} {...bind('payout_cycle')} />
      <Field label="Max deduction cap (%)" kind="amount" hint="30" {...bind('deduction_cap_pct')} />
      <SectionLabel>SMS Notifications</SectionLabel>
      <Toggle label="SMS on collection" {...bind('sms_on_collection')} />
      <Toggle label="SMS on payout" {...bind('sms_on_payout')} />
      <Button label="Save settings" busy={save.sending()} onPress={submit} />
    </>
  );
}

/** For those who work by them and don't set them. */
const SettingsLines = ({ stored }: ShownProps) => (
  <>
    <Lines
      label="Business Profile"
      lines={[
        { label: 'Business name', value: stored.business_name },
        { label: 'County', value: stored.county },
        { label: 'KDB licence number', value: stored.kdb_licence },
      ]}
    />
    <Lines
      label="Shift Hours"
      lines={TIMES.map(({ field, label }) => ({ label, value: stored[field] }))}
    />
    <Lines
      label="Payout"
      lines={[
        {
          label: 'Payout cycle',
          value: labelOf(CYCLES, stored.payout_cycle),
        },
        { label: 'Max deduction cap (%)', value: stored.deduction_cap_pct },
      ]}
    />
    <Lines
      label="SMS Notifications"
      lines={[
        { label: 'SMS on collection', value: stored.sms_on_collection ? 'Yes' : 'No' },
        { label: 'SMS on payout', value: stored.sms_on_payout ? 'Yes' : 'No' },
      ]}
    />
  </>
);
