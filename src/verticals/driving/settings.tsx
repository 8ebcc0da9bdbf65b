import {
  Button,
  Field,
  isValid,
  Loaded,
  notice,
  Page,
  readAmount,
  readWhole,
  Toggle,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { drivingSaveSettings, drivingSchool, type Settings } from './calls';

/** `normal` counts where the school never set anything. */
const NUMBERS = [
  { field: 'day_rollover_hour', label: 'Day rollover hour', kind: 'whole', normal: 19 },
  {
    field: 'default_lesson_duration',
    label: 'Default lesson duration (hrs)',
    kind: 'amount',
    normal: 1,
  },
  { field: 'at_risk_threshold_days', label: 'At-risk threshold (days)', kind: 'whole', normal: 14 },
  { field: 'near_end_threshold', label: 'Near-end threshold', kind: 'whole', normal: 2 },
  {
    field: 'max_lessons_per_vehicle_per_day',
    label: 'Max lessons/vehicle/day',
    kind: 'whole',
    normal: 6,
  },
  { field: 'fuel_rate_per_km', label: 'Fuel rate per km (KSh)', kind: 'amount', normal: 15 },
] as const;

const SWITCHES = [
  { field: 'cancellation_deducts_lesson', label: 'Cancellation deducts lesson' },
  { field: 'receipt_auto_send', label: 'Auto-send receipts' },
] as const;

type NumberField = (typeof NUMBERS)[number]['field'];

/** How the school counts its days, lessons and students. */
export function BusinessSettingsScreen() {
  const school = useLoad(drivingSchool);
  return (
    <Page title="Business Settings">
      <Loaded load={school}>
        {({ settings = {} }) => <SettingsForm settings={settings} reload={school.reload} />}
      </Loaded>
    </Page>
  );
}

interface SettingsFormProps {
  settings: Settings;
  reload: () => Promise<boolean>;
}

function SettingsForm({ settings, reload }: SettingsFormProps) {
  const texts = NUMBERS.map(({ field, normal }) => [field, String(settings[field] ?? normal)]);
  const shown = {
    ...(Object.fromEntries(texts) as Record<NumberField, string>),
    cancellation_deducts_lesson: settings.cancellation_deducts_lesson === true,
    receipt_auto_send: settings.receipt_auto_send !== false,
  };
  const { entry, bind, clear } = useDraft(shown);
  const save = useSave(drivingSaveSettings, {
    reload,
    done: () => {
      notice('Saved', 'Settings updated');
    },
  });

  // Only what somebody changed, so that what was never set stays unset.
  const numbers = NUMBERS.filter(({ field }) => entry[field] !== shown[field]).map(
    ({ field, kind, normal }) =>
      [field, (kind === 'whole' ? readWhole : readAmount)(entry[field], normal)] as const,
  );
  const switches = SWITCHES.filter(({ field }) => entry[field] !== shown[field]).map(
    ({ field }) => [field, entry[field]] as const,
  );
  const changed = Object.fromEntries([...numbers, ...switches]);
  return (
    <>
      {NUMBERS.map(({ field, label, kind, normal }) => (
        <Field key={field} label={label} kind={kind} hint={String(normal)} {...bind(field)} />
      ))}
      {SWITCHES.map(({ field, label }) => (
        <Toggle key={field} label={label} {...bind(field)} />
      ))}
      <Button
        label="Save Settings"
        disabled={!numbers.every(([, value]) => isValid(value))}
        busy={save.sending()}
        onPress={async () => (await save.send({ ...settings, ...changed })) && clear()}
      />
    </>
  );
}
