/*
 * Edits the business settings as one record. The form is built only after the stored settings have
 * loaded, and saving sends that whole record back with the typed values laid over it.
 */
import { EntryForm, type FieldSpecs, Loaded, Page, useLoad } from '../../../kit';
import { salonSettings, salonSettingsSave } from './calls';

/**
 * The satisfies clause checks the specs while as const keeps their literal types.
 */
const FIELDS = {
  business_name: { label: 'Business name', shared: true, hint: 'My Salon' },
  business_phone: { label: 'Phone', shared: true, kind: 'phone', hint: '+254...' },
  business_hours: {
    label: 'Business hours',
    hint: '8:00 AM - 6:00 PM',
    start: '8:00 AM - 6:00 PM',
  },
  mpesa_till: { label: 'M-Pesa till number', kind: 'digits', hint: 'Till number' },
  currency: { label: 'Currency symbol', hint: 'KSh', start: 'KSh' },
  appointment_reminder_hours: {
    label: 'Appointment reminder hours (comma-separated)',
    hint: '24,2',
    start: '24,2',
  },
} as const satisfies FieldSpecs;

/** What the salon tells about itself: for everybody to read. */
export function SettingsScreen() {
  // In the entry the typed values come last, so they win over the stored ones. Turning the order
  // round would send the old values back and lose the edit.
  return (
    <Page title="Business settings">
      <Loaded load={useLoad(salonSettings)}>
        {stored => (
          <EntryForm
            record={stored}
            fields={FIELDS}
            call={salonSettingsSave}
            entry={typed => ({ ...stored, ...typed })}
            button="Save settings"
            done={() => ['Settings saved']}
          />
        )}
      </Loaded>
    </Page>
  );
}
