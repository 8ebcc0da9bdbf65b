import { Button, Loaded, Page, said, useFields, useLoad, useSave } from '../../../kit';
import { salonSettings, salonSettingsSave } from './calls';

/** What the salon tells about itself. */
export function SettingsScreen() {
  const settings = useLoad(salonSettings);
  const { fields, typed, form } = useFields(
    {
      business_name: { label: 'Business name', shared: true, hint: 'My Salon' },
      business_phone: { label: 'Phone', shared: true, kind: 'phone', hint: '+254...' },
      business_hours: {
        label: 'Business hours',
        hint: '8:00 AM - 6:00 PM',
        start: '8:00 AM - 6:00 PM',
      },
      mpesa_till: { label: 'M-Pesa till number', hint: 'Till number' },
      currency: { label: 'Currency symbol', hint: 'KSh', start: 'KSh' },
      appointment_reminder_hours: {
        label: 'Appointment reminder hours (comma-separated)',
        hint: '24,2',
        start: '24,2',
      },
    },
    settings.data,
  );
  const save = useSave(salonSettingsSave, { form, done: () => said('Settings saved') });
  return (
    <Page title="Business settings">
      <Loaded load={settings}>
        {stored => (
          <>
            {fields}
            <Button label="Save settings" {...save.button({ ...stored, ...typed })} />
          </>
        )}
      </Loaded>
    </Page>
  );
}
