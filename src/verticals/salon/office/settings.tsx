import { Button, Field, Loaded, Page, said, useDraft, useLoad, useSave } from '../../../kit';
import { type Settings, salonSettings, salonSettingsSave } from './calls';

const BEFORE: Settings = {
  business_name: '',
  business_phone: '',
  business_hours: '8:00 AM - 6:00 PM',
  mpesa_till: '',
  currency: 'KSh',
  appointment_reminder_hours: '24,2',
};

/** What the salon tells about itself. */
export function SalonSettingsScreen() {
  const settings = useLoad(salonSettings);
  return (
    <Page title="Business settings">
      <Loaded load={settings}>
        {stored => <SettingsForm stored={{ ...BEFORE, ...stored }} reload={settings.reload} />}
      </Loaded>
    </Page>
  );
}

function SettingsForm({ stored, reload }: { stored: Settings; reload: () => Promise<boolean> }) {
  const { entry, bind } = useDraft(stored);
  const save = useSave(salonSettingsSave, { reload, done: () => said('Settings saved') });
  return (
    <>
      <Field label="Business name" hint="My Salon" {...bind('business_name')} />
      <Field label="Phone" kind="phone" hint="+254..." {...bind('business_phone')} />
      <Field label="Business hours" hint="8:00 AM - 6:00 PM" {...bind('business_hours')} />
      <Field label="M-Pesa till number" hint="Till number" {...bind('mpesa_till')} />
      <Field label="Currency symbol" hint="KSh" {...bind('currency')} />
      <Field
        label="Appointment reminder hours (comma-separated)"
        hint="24,2"
        {...bind('appointment_reminder_hours')}
      />
      <Button label="Save settings" {...save.button(entry)} />
    </>
  );
}
