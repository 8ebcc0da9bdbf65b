/*
 * Loads the school's settings, shows them in one form and saves them as a whole record. Each
 * number has a usual value that stands in when nothing is set. On saving, entry lays the typed
 * values over the loaded settings, so a field without an input goes back as it came. The order of
 * the two spreads matters: the other way round, the stored value would win over the edit.
 */
import { EntryForm, FormCard, Loaded, Page, useLoad } from '../../../kit';
import { drivingSaveSettings, drivingSchool } from './calls';

/** How the school counts its days, lessons and students. */
export function BusinessSettingsScreen() {
  // Only the settings part of the answer is used here. If it is absent, the form starts from an
  // empty record, with the usual numbers and with receipts switched on.
  const school = useLoad(drivingSchool);
  return (
    <Page title="Business Settings">
      <Loaded load={school}>
        {({ settings = {} }) => (
          <FormCard>
            <EntryForm
              record={settings}
              fields={{
                day_rollover_hour: { label: 'Day rollover hour', kind: 'whole', usual: 19 },
                default_lesson_duration: {
                  label: 'Default lesson duration (hrs)',
                  kind: 'quantity',
                  usual: 1,
                },
                at_risk_threshold_days: {
                  label: 'At-risk threshold (days)',
                  kind: 'whole',
                  usual: 14,
                },
                near_end_threshold: { label: 'Near-end threshold', kind: 'whole', usual: 2 },
                max_lessons_per_vehicle_per_day: {
                  label: 'Max lessons/vehicle/day',
                  kind: 'whole',
                  usual: 6,
                },
                fuel_rate_per_km: { label: 'Fuel rate per km (KSh)', kind: 'amount', usual: 15 },
                cancellation_deducts_lesson: {
                  label: 'Cancellation deducts lesson',
                  kind: 'toggle',
                },
                receipt_auto_send: { label: 'Auto-send receipts', kind: 'toggle', start: true },
              }}
              call={drivingSaveSettings}
              entry={typed => ({ ...settings, ...typed })}
              button="Save Settings"
              done={() => ['Saved', 'Settings updated']}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}
