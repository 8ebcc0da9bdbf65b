import {
  Button,
  Field,
  isRead,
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
  // Only what somebody changed, so that what was never set stays unset.
  const [texts, bindText, clearTexts] = useDraft<Partial<Record<NumberField, string>>>({});
  const [switches, bindSwitch, clearSwitches] = useDraft<Settings>({});
  const save = useSave(drivingSaveSettings, {
    reload,
    done: () => notice('Saved', 'Settings updated'),
  });
  const numbers = NUMBERS.flatMap(({ field, kind, normal }) => {
    const text = texts[field];
    const read = kind === 'whole' ? readWhole : readAmount;
    return text === undefined ? [] : [[field, read(text, normal)] as const];
  });
  const submit = async () => {
    const changes = { ...Object.fromEntries(numbers), ...switches };
    if (!(await save.send({ ...settings, ...changes }))) return;
    clearTexts();
    clearSwitches();
  };
  return (
    <>
      {NUMBERS.map(({ field, label, kind, normal }) => (
        <Field
          key={field}
          label={label}
          kind={kind}
          hint={String(normal)}
          value={texts[field] ?? String(settings[field] ?? normal)}
          onChange={bindText(field).onChange}
        />
      ))}
      <Toggle
        label="Cancellation deducts lesson"
        {...bindSwitch('cancellation_deducts_lesson')}
        value={
          (switches.cancellation_deducts_lesson ?? settings.cancellation_deducts_lesson) === true
        }
      />
      <Toggle
        label="Auto-send receipts"
        {...bindSwitch('receipt_auto_send')}
        value={(switches.receipt_auto_send ?? settings.receipt_auto_send) !== false}
      />
      <Button
        label="Save Settings"
        disabled={!numbers.every(([, value]) => isRead(value))}
        busy={save.sending()}
        onPress={submit}
      />
    </>
  );
}
