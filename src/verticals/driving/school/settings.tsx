import { EntryForm, FormCard, Loaded, Page, useLoad } from '../../../kit';
import { drivingSaveSettings, drivingSchool } from './calls';

/** 0 and nothing both mean that the school never set it: the form shows, and sends, what counts then. */
const number = (label: string, usual: number, kind: 'whole' | 'quantity' | 'amount' = 'whole') =>
  ({ label, kind, start: usual, emptyIsUnset: true, ifEmpty: usual, zero: false }) as const;

/** How the school counts its days, lessons and students. */
export function BusinessSettingsScreen() {
  const school = useLoad(drivingSchool);
  return (
    <Page title="Business Settings">
      <Loaded load={school}>
        {({ settings = {} }) => (
          <FormCard>
            <EntryForm
              record={settings}
              fields={{
                day_rollover_hour: number('Day rollover hour', 19),
                default_lesson_duration: number('Default lesson duration (hrs)', 1, 'quantity'),
                at_risk_threshold_days: number('At-risk threshold (days)', 14),
                near_end_threshold: number('Near-end threshold', 2),
                max_lessons_per_vehicle_per_day: number('Max lessons/vehicle/day', 6),
                fuel_rate_per_km: number('Fuel rate per km (KSh)', 15, 'amount'),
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
