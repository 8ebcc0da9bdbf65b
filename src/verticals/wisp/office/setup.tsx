/*
 * Lets the office set up the business: its profile, billing rules, packages and staff, with an
 * audit log to read. The profile and the rules are two forms over the same configuration record,
 * loaded with `wispConfig` and saved with `wispConfigSave`, each showing its own share of the
 * fields. Packages and staff are lists whose add button depends on `may`, asked with the `for` of
 * the very call that would save.
 */
import { addStaff, getTeam, isOwner, type Person } from '../../../core/staff';
import {
  EntryForm,
  FormCard,
  formatNumber,
  join,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
  words,
} from '../../../kit';
import { type Package, wispPackages } from '../subscribers/calls';
import { wispAudit, wispConfig, wispConfigSave, wispPackageSave } from './calls';

/**
 * `EntryForm` is drawn inside `Loaded`, so it has the stored record from the start and can show
 * the present values. Only the business name carries a `need` message; the other fields have none.
 */
export function ProfileScreen() {
  const config = useLoad(wispConfig);
  return (
    <Page title="WISP Profile">
      <Loaded load={config}>
        {record => (
          <FormCard>
            <EntryForm
              record={record}
              fields={{
                business_name: {
                  label: 'Business Name *',
                  shared: true,
                  hint: 'e.g. Greenview Networks',
                  need: 'Business name is required',
                },
                owner_name: { label: 'Owner Name', hint: 'e.g. Jane Wairimu' },
                owner_phone: { label: 'Owner Phone', shared: true, hint: '0712 345 678' },
                city: { label: 'City', shared: true, hint: 'e.g. Nairobi' },
                wisp_paybill_number: { label: 'M-Pesa Paybill Number', hint: '123456' },
                wisp_receipt_header: {
                  label: 'Receipt Header',
                  hint: 'Greenview Internet Services',
                },
                wisp_sms_sender_id: { label: 'SMS Sender ID', hint: 'GREENVIEW' },
              }}
              call={wispConfigSave}
              button="Save Profile"
              refused="Failed to save profile"
              done={() => ['Saved', 'Profile updated successfully']}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The value 'flat' is repeated in the `when` of `wisp_late_fee_amount`, which ties the amount to
 * that choice. Change it in both places, or the amount field no longer matches any option.
 */
const LATE_FEES = [
  { value: 'none', label: 'None' },
  { value: 'flat', label: 'Flat Fee' },
] as const;

/** What the server bills, reminds and suspends by. */
export function BillingRulesScreen() {
  // The form's `entry` checks the day before anything is handed on. A missing day becomes 0 and
  // fails the test, as does 29, and the message is returned in place of an entry; 1 and 28 pass
  // and are put back beside the other values. Every month has a 28th, so an accepted day exists in
  // February too.
  const config = useLoad(wispConfig);
  return (
    <Page title="Billing Cycle & Rules">
      <Loaded load={config}>
        {record => (
          <FormCard>
            <EntryForm
              record={record}
              fields={{
                wisp_billing_cycle_day: {
                  heading: 'Billing',
                  label: 'Billing Cycle Day (1-28)',
                  kind: 'whole',
                  start: 1,
                  emptyIsUnset: true,
                  note: 'Day of month invoices are generated',
                },
                wisp_grace_period_days: {
                  label: 'Grace Period (days)',
                  kind: 'whole',
                  usual: 5,
                  note: 'Days after due date before suspension',
                },
                wisp_late_fee_type: { label: 'Late Fee Type', options: LATE_FEES, start: 'none' },
                wisp_late_fee_amount: {
                  label: 'Late Fee (KSh)',
                  kind: 'whole',
                  usual: 0,
                  when: { wisp_late_fee_type: 'flat' },
                },
                wisp_installation_fee_default: {
                  heading: 'Defaults',
                  label: 'Installation Fee Default (KSh)',
                  kind: 'whole',
                  usual: 3000,
                },
                wisp_cpe_deposit_default: {
                  label: 'CPE Deposit Default (KSh)',
                  kind: 'whole',
                  usual: 3000,
                },
                wisp_expense_cap_manager: {
                  label: 'Manager Expense Cap (KSh)',
                  kind: 'whole',
                  usual: 5000,
                },
                wisp_auto_resume_on_payment: {
                  heading: 'Automation',
                  label: 'Auto-resume on payment',
                  kind: 'toggle',
                  start: true,
                },
                wisp_reminder_days_before: {
                  label: 'Reminder Days Before Due',
                  kind: 'whole',
                  usual: 2,
                },
                wisp_reminder_days_after: {
                  label: 'Reminder Days After Due',
                  kind: 'whole',
                  usual: 1,
                },
              }}
              call={wispConfigSave}
              entry={({ wisp_billing_cycle_day: day = 0, ...typed }) =>
                day < 1 || day > 28
                  ? 'Billing cycle day must be 1-28'
                  : { ...typed, wisp_billing_cycle_day: day }
              }
              button="Save Rules"
              refused="Failed to save"
              done={() => ['Saved', 'Billing rules updated']}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}

/** What is sold, and for how much a month. */
export function PackagesScreen({ me }: ScreenProps) {
  // The answer is itself the list of packages, so the `RecordList` below needs no `rows` function
  // to find them.
  const packages = useLoad(wispPackages);
  // Used twice below: it holds back the add button, and it makes `open` return false instead of
  // the edit form. Both have to keep the check, since either one leads to the same save.
  const mayChange = may(wispPackageSave.for, me);
  // One form serves both cases. With `one` it edits and sends that package's id; without it the id
  // is undefined, which stands for a new package. The description has no field here, so `entry`
  // carries the stored text along, or an empty one for a new package; without that, an edit would
  // send no description at all.
  const form = (onClose: () => void, one?: Package) => (
    <EntryForm
      title={one ? 'Edit Package' : 'Add Package'}
      record={one}
      fields={{
        name: {
          label: 'Package Name *',
          hint: 'e.g. Basic 5 Mbps',
          need: 'Name and price are required',
        },
        speed_down: { label: 'Download (Mbps) *', kind: 'whole', hint: '5', ifEmpty: 0 },
        speed_up: { label: 'Upload (Mbps) *', kind: 'whole', hint: '2', ifEmpty: 0 },
        monthly_price: {
          label: 'Monthly Price (KSh) *',
          kind: 'whole',
          hint: '1500',
          need: 'Name and price are required',
          zero: true,
        },
        data_cap: { label: 'Data Cap (GB, 0=unlimited)', kind: 'whole', start: 0, ifEmpty: 0 },
        active: { label: 'Active', kind: 'toggle', start: true },
      }}
      call={wispPackageSave}
      entry={typed => ({ ...typed, id: one?.id, description: one?.description ?? '' })}
      button="Save"
      refused="Failed to save package"
      onClose={onClose}
    />
  );
  // A package with 5 down, 2 up and a cap of 0 has a line starting "5/2 Mbps" and ending
  // "Unlimited"; a cap of 50 ends it with "50 GB". The pill marks inactive packages only. `open`
  // receives the record first and `close` second, the reverse of what `form` takes.
  return (
    <RecordList
      title="Packages & Pricing"
      add={mayChange && { label: '+ Add Package', form }}
      load={packages}
      empty="No packages yet. Add your first package."
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          `${one.speed_down}/${one.speed_up} Mbps | ${money(one.monthly_price)}/mo | ${
            one.data_cap > 0 ? `${one.data_cap} GB` : 'Unlimited'
          }`,
        ],
        pill: one.active ? undefined : { text: 'Inactive', ink: 'bad' },
      })}
      open={(one, close) => mayChange && form(close, one)}
    />
  );
}

/**
 * The server is sent 'attendant' while the screen says "Technician", so the value must not be
 * changed to match its label. A manager can't be chosen here, though `BADGES` has a name for one.
 */
const ROLES = [
  { value: 'supervisor', label: 'Supervisor' },
  { value: 'attendant', label: 'Technician' },
];

/**
 * 'attendant' needs no entry, because `roleOf` falls back to "Technician" for a role it doesn't
 * find here.
 */
const BADGES: Record<string, string> = { supervisor: 'Supervisor', manager: 'Manager' };

/**
 * Ownership is tested first, so an owner reads "Owner" whatever `role` holds. After that
 * 'supervisor' gives "Supervisor", while 'attendant', an unknown role or none at all gives
 * "Technician". A new role therefore needs its own badge, or it will pass for a technician.
 */
const roleOf = (person: Person) =>
  isOwner(person) ? 'Owner' : (BADGES[person.role ?? ''] ?? 'Technician');

/**
 * Existing members are not edited here: pressing a row leads to 'staff-person' with that person's
 * id. `link` is called while the row is built, so what it returns becomes the press handler.
 */
export function StaffScreen({ link, me }: ScreenProps) {
  const staff = useLoad(getTeam, { kind: 'wisp' });
  return (
    <RecordList
      title="Staff & Roles"
      add={
        may(addStaff.for, me) && {
          label: '+ Add Staff',
          // The role starts as 'attendant', so a member added without touching that field becomes
          // a technician. Name and phone share one message, which names both whichever is missing.
          form: close => (
            <EntryForm
              title="New Staff Member"
              fields={{
                name: {
                  label: 'Name *',
                  kind: 'name',
                  hint: 'e.g. Jane Wairimu',
                  need: 'Name and phone are required',
                },
                phone: {
                  label: 'Phone *',
                  kind: 'phone',
                  hint: '0712 345 678',
                  need: 'Name and phone are required',
                },
                role: { label: 'Role', options: ROLES, start: 'attendant' },
              }}
              call={addStaff}
              button="Add"
              busyLabel="Adding..."
              refused="Failed to add staff"
              onClose={close}
            />
          ),
        }
      }
      load={staff}
      empty="No staff members yet. Add your first team member."
      row={person => ({
        key: person.id,
        title: person.name,
        lines: [person.phone],
        pill: { text: roleOf(person) },
        onPress: link('staff-person', { id: person.id }),
      })}
    />
  );
}

/** Who did what. */
export const AuditScreen = () => (
  <RecordList
    title="Audit log"
    load={useLoad(wispAudit)}
    rows={answer => answer.entries}
    empty="Nothing has happened yet."
    head={answer => <StatGrid stats={[{ label: 'Entries', value: formatNumber(answer.count) }]} />}
    row={({ what, when, kind, who }) => ({
      title: what,
      lines: [join(when, words(kind)), who && `by ${who}`],
    })}
  />
);
