/*
 * Shows the school's settings as a draft of texts and switches and sends them back as a whole
 * record. The screen loads the school and hands the settings and the reload function to
 * SettingsForm. There useDraft holds what is typed, and each render turns it back into values in
 * next. The button sends next, and a successful send clears the draft.
 */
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
  /**
   * Goes on to useSave together with the notice that confirms the save.
   */
  reload: () => Promise<boolean>;
}

/** Where the school never set anything, the form shows what counts then. */
function SettingsForm({ settings, reload }: SettingsFormProps) {
  // The numbers become strings because the fields edit text. ?? falls back only on null or
  // undefined, so a stored 0 shows as 0 and a stored false stays false. With || receipts that were
  // switched off would show as on.
  const { entry, bind, clear } = useDraft({
    rollover: String(settings.day_rollover_hour ?? 19),
    hours: String(settings.default_lesson_duration ?? 1),
    atRisk: String(settings.at_risk_threshold_days ?? 14),
    nearEnd: String(settings.near_end_threshold ?? 2),
    lessons: String(settings.max_lessons_per_vehicle_per_day ?? 6),
    fuel: String(settings.fuel_rate_per_km ?? 15),
    deducts: settings.cancellation_deducts_lesson ?? false,
    receipts: settings.receipt_auto_send ?? true,
  });
  const save = useSave(drivingSaveSettings, {
    reload,
    done: () => void notice('Saved', 'Settings updated'),
  });
  // The loaded settings come first, so fields without an input are kept and the entries overwrite
  // the rest. The second argument of each reader is the same number as in the draft above and in
  // the hint of the field; change all three together.
  const next = {
    ...settings,
    day_rollover_hour: readWhole(entry.rollover, 19),
    default_lesson_duration: readAmount(entry.hours, 1),
    at_risk_threshold_days: readWhole(entry.atRisk, 14),
    near_end_threshold: readWhole(entry.nearEnd, 2),
    max_lessons_per_vehicle_per_day: readWhole(entry.lessons, 6),
    fuel_rate_per_km: readAmount(entry.fuel, 15),
    cancellation_deducts_lesson: entry.deducts,
    receipt_auto_send: entry.receipts,
  };
  // The button stays disabled until each value in next passes isValid, and the cast to Settings
  // relies on that. clear runs only if send gives a truthy result, so a save that fails leaves the
  // typed values in place.
  return (
    <>
      <Field label="Day rollover hour" kind="whole" hint="19" {...bind('rollover')} />
      <Field label="Default lesson duration (hrs)" kind="amount" hint="1" {...bind('hours')} />
      <Field label="At-risk threshold (days)" kind="whole" hint="14" {...bind('atRisk')} />
      <Field label="Near-end threshold" kind="whole" hint="2" {...bind('nearEnd')} />
      <Field label="Max lessons/vehicle/day" kind="whole" hint="6" {...bind('lessons')} />
      <Field label="Fuel rate per km (KSh)" kind="amount" hint="15" {...bind('fuel')} />
      <Toggle label="Cancellation deducts lesson" {...bind('deducts')} />
      <Toggle label="Auto-send receipts" {...bind('receipts')} />
      <Button
        label="Save Settings"
        disabled={!Object.values(next).every(isValid)}
        busy={save.sending()}
        onPress={async () => (await save.send(next as Settings)) && clear()}
      />
    </>
  );
}
