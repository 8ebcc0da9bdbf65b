/*
 * Shows and edits the company's own settings on three screens, all fed by the same `labourConfig`
 * load. The two editing screens take their record from `Loaded`, hand it to an `EntryForm` and
 * save through `labourSaveConfig`; the staff screen only reads. Each form names its own keys,
 * contact details in one and rates and days in the other, so a new setting has to be added to the
 * form it belongs to.
 */
import { EntryForm, humanize, Loaded, Page, RecordList, useLoad } from '../../../kit';
import { labourConfig, labourSaveConfig } from './calls';

/** What the company is called, and how to reach it. */
export function BusinessProfileScreen() {
  // The record may lack any of the four keys, since `Config` is partial throughout.
  const config = useLoad(labourConfig);
  return (
    <Page title="Business Profile">
      <Loaded load={config}>
        {record => (
          <EntryForm
            fields={{
              business_name: { label: 'Business Name', shared: true, hint: 'Company name' },
              city: { label: 'City', shared: true, hint: 'Nairobi' },
              phone: { label: 'Phone', kind: 'phone' },
              email: { label: 'Email', kind: 'email' },
            }}
            record={record}
            call={labourSaveConfig}
            refused="Failed"
            button="Save Profile"
            done={() => ['Saved', 'Business profile updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** Who uses the app, and as what. */
export function StaffScreen() {
  // Takes just `staff` out of the settings. That key may be absent, in which case `rows` answers
  // undefined rather than an empty list.
  const config = useLoad(labourConfig);
  return (
    <RecordList
      title="Staff & Roles"
      load={config}
      rows={({ staff }) => staff}
      empty="No staff configured"
      row={({ name, role }) => ({ title: name, lines: [humanize(role)] })}
    />
  );
}

/** The usual rates, and the days that payment and payroll go by. */
export function RulesScreen() {
  // `entry` names all four keys at every save and turns an unset one into null, so a cleared field
  // is sent as null instead of dropping out of the request. `??` keeps a typed zero: grace days of
  // 0 go out as 0, not as null.
  const config = useLoad(labourConfig);
  return (
    <Page title="Billing Rules">
      <Loaded load={config}>
        {record => (
          <EntryForm
            fields={{
              default_guard_rate: {
                label: 'Default Guard Rate (KSh/mo)',
                kind: 'amount',
                start: 40000,
                emptyIsUnset: true,
              },
              default_cleaner_rate: {
                label: 'Default Cleaner Rate (KSh/mo)',
                kind: 'amount',
                start: 30000,
                emptyIsUnset: true,
              },
              payment_grace_days: {
                label: 'Payment Grace Days',
                kind: 'whole',
                start: 14,
                emptyIsUnset: true,
              },
              payroll_run_day: {
                label: 'Payroll Run Day (1-28)',
                kind: 'whole',
                start: 25,
                emptyIsUnset: true,
              },
            }}
            record={record}
            call={labourSaveConfig}
            entry={typed => ({
              default_guard_rate: typed.default_guard_rate ?? null,
              default_cleaner_rate: typed.default_cleaner_rate ?? null,
              payment_grace_days: typed.payment_grace_days ?? null,
              payroll_run_day: typed.payroll_run_day ?? null,
            })}
            refused="Failed"
            button="Save Rules"
            done={() => ['Saved', 'Rules updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}
