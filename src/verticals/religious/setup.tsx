/*
 * Lets an organisation set itself up: groups, funds, services, staff, its profile and its rules,
 * plus a checklist of how far it has come. The list screens pair a load with an add form inside
 * RecordList, which supplies the function that closes the form. Profile and Rules edit different
 * fields of the same settings record, and each sends the whole record back so that neither drops
 * the other's fields. The checklist stores nothing of its own: it works out progress from the same
 * loads the other screens use.
 */
import { initialsOf } from '../../core/staff';
import {
  Bars,
  EntryForm,
  FormCard,
  humanize,
  Loaded,
  LoadFailure,
  may,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  tw,
  useLoad,
  Waiting,
} from '../../kit';
import {
  ROLES,
  religiousFundAdd,
  religiousFunds,
  religiousGroupAdd,
  religiousGroups,
  religiousMembers,
  religiousServiceAdd,
  religiousServices,
  religiousSettings,
  religiousSettingsSave,
  religiousStaff,
  religiousStaffAdd,
} from './calls';
import { named } from './looks';

/**
 * The value is the position as text, counted from Monday: Mon is '0' and Sun is '6'. JavaScript's
 * getDay() counts from Sunday as 0, so its result can't be used here directly. Reordering the
 * labels would change the meaning of days already saved.
 */
const DAYS = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'].map((label, i) => ({
  value: String(i),
  label,
}));
/**
 * 'non_denominational' is also the value the setup checklist treats as not yet chosen, so the two
 * must be changed together.
 */
const TRADITIONS = named(['non_denominational', 'christian', 'muslim', 'hindu', 'sikh', 'other']);

/**
 * The form asks for the name alone; member_count is only read from the answer.
 */
export function GroupsScreen() {
  const groups = useLoad(religiousGroups);
  return (
    <RecordList
      title="Groups"
      load={groups}
      add={{
        label: '+ Add',
        form: close => (
          <EntryForm
            fields={{ name: { label: 'Group name', need: true } }}
            call={religiousGroupAdd}
            button="Save"
            onClose={close}
          />
        ),
      }}
      rows={answer => answer.groups}
      row={({ id, name, member_count }) => ({
        key: id,
        title: name,
        right: `${member_count} members`,
      })}
      empty="No groups yet"
    />
  );
}

/**
 * The name is required but the code is not. The 'Default' pill reflects is_default from the
 * server; the form has no field for it, so this screen can show the default fund but not change
 * it.
 */
export function FundCategoriesScreen() {
  const funds = useLoad(religiousFunds);
  return (
    <RecordList
      title="Fund Categories"
      load={funds}
      add={{
        label: '+ Add',
        form: close => (
          <EntryForm
            fields={{
              name: { label: 'Fund name', need: true },
              code: { label: 'Code (e.g. GEN)' },
            }}
            call={religiousFundAdd}
            button="Save"
            onClose={close}
          />
        ),
      }}
      rows={answer => answer.funds}
      row={({ id, name, code, is_default }) => ({
        key: id,
        title: name,
        lines: [code],
        pill: is_default ? { text: 'Default', ink: 'good' } : undefined,
      })}
      empty="No funds configured"
    />
  );
}

/**
 * Either part of the second line may be missing. The trim removes the space left over: "Sunday"
 * without a time gives "Sunday", and with neither part the line is an empty string.
 */
export function ServicesScreen() {
  const services = useLoad(religiousServices);
  return (
    <RecordList
      title="Services / Events"
      load={services}
      add={{
        label: '+ Add',
        // The day starts at '6', which is Sunday in DAYS; it has to be the text '6', not a number,
        // to match an option's value.
        form: close => (
          <EntryForm
            fields={{
              name: { label: 'Service name', need: true },
              day_of_week: { label: 'Day', options: DAYS, start: '6', stays: true },
              time: { label: 'Time (e.g. 09:00)' },
            }}
            call={religiousServiceAdd}
            button="Save"
            onClose={close}
          />
        ),
      }}
      rows={answer => answer.services}
      row={({ id, name, day_label = '', time = '' }) => ({
        key: id,
        title: name,
        lines: [`${day_label} ${time}`.trim()],
      })}
      empty="No services configured"
    />
  );
}

/**
 * The stored settings are spread first and the typed values over them, so the form wins for its
 * own fields and the rest go back as they were loaded. With a stored rollover hour of 18, changing
 * only the name still sends 18. Turning the order round would undo the edit. An organisation with
 * no settings yet starts from an empty record.
 */
export function ProfileScreen() {
  const stored = useLoad(religiousSettings);
  return (
    <Page title="Organisation Profile">
      <Loaded load={stored}>
        {({ settings = {} }) => (
          <FormCard>
            <EntryForm
              fields={{
                organisation_name: {
                  label: 'Organisation name',
                  shared: true,
                  hint: 'e.g. Grace Chapel',
                },
                faith_tradition: { label: 'Faith tradition', options: TRADITIONS },
                primary_service_day: { label: 'Primary service day', options: DAYS },
              }}
              record={settings}
              call={religiousSettingsSave}
              entry={typed => ({ ...settings, ...typed })}
              button="Save"
              done={() => ['Saved']}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Saves in the same merged way as the profile form, so the organisation's name and tradition
 * survive a change of rules. The field for days before due is tied by `when` to the reminder
 * toggle being true, so the key there has to stay the same as the toggle's field name. The
 * rollover hour uses 18 both as its start and as its value when empty.
 */
export function RulesScreen() {
  const stored = useLoad(religiousSettings);
  return (
    <Page title="Rules">
      <Loaded load={stored}>
        {({ settings = {} }) => (
          <FormCard>
            <EntryForm
              fields={{
                pledge_reminder_enabled: {
                  heading: 'Pledge reminders',
                  label: 'Enable reminders',
                  kind: 'toggle',
                },
                pledge_reminder_days: {
                  label: 'Days before due',
                  kind: 'whole',
                  usual: 3,
                  when: { pledge_reminder_enabled: true },
                },
                board_report_period: {
                  label: 'Board report period',
                  options: named(['weekly', 'monthly', 'quarterly']),
                },
                day_rollover_hour: {
                  heading: 'Day rollover',
                  label: 'Hour (0-23)',
                  kind: 'whole',
                  start: 18,
                  ifEmpty: 18,
                },
              }}
              record={settings}
              call={religiousSettingsSave}
              entry={typed => ({ ...settings, ...typed })}
              button="Save"
              done={() => ['Saved']}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}

export function SetupProgressScreen({ go }: ScreenProps) {
  const settings = useLoad(religiousSettings);
  const funds = useLoad(religiousFunds);
  const services = useLoad(religiousServices);
  // Only `total` is read from this answer, so one row is enough however many members there are.
  const members = useLoad(religiousMembers, { limit: 1 });
  const staff = useLoad(religiousStaff);
  const loads = [settings, funds, services, members, staff];
  // Takes the first failure in the order of the list above, so one message is shown even if
  // several loads fail.
  const failed = loads.find(({ failure }) => failure);
  // A missing tradition is read as 'non_denominational', which leaves that step open; it counts as
  // done only with another value.
  const { organisation_name, faith_tradition = 'non_denominational' } =
    settings.data?.settings ?? {};
  // Each step holds its title, the screen that completes it and whether it is done. Titles double
  // as React keys and must differ; screen keys may repeat, as 'org-profile' does. The staff step
  // needs more than one person: a list of one gives 1 > 1, which is false, and a second person
  // completes it.
  const steps: [label: string, key: string, isDone: boolean][] = [
    ['Set organisation name', 'org-profile', Boolean(organisation_name)],
    ['Choose faith tradition', 'org-profile', faith_tradition !== 'non_denominational'],
    ['Add fund categories', 'fund-categories', Boolean(funds.data?.funds?.length)],
    ['Add services / events', 'services-events', Boolean(services.data?.services?.length)],
    ['Add first member', 'add-member', Boolean(members.data?.total)],
    ['Assign staff roles', 'staff-roles', (staff.data?.staff?.length ?? 0) > 1],
  ];
  // Steps can be finished in any order, since this counts them and does not look for the first
  // open one: 3 of 6 gives a bar of 50.
  const done = steps.filter(([, , isDone]) => isDone).length;
  // The checklist waits for all five answers, because a missing one would show its step as undone.
  // Until then there is either the failure or the waiting sign, not both. If a load has failed but
  // still holds data, the failure stands above the checklist.
  return (
    <Page title="Setup Progress">
      {failed ? <LoadFailure load={failed} /> : null}
      {loads.every(({ data }) => data !== undefined) ? (
        <>
          <Bars
            bars={[
              {
                label: `${done} of ${steps.length} steps complete`,
                value: '',
                share: (done / steps.length) * 100,
              },
            ]}
          />
          <Rows
            rows={steps.map(([title, key, isDone], i) => ({
              key: title,
              title,
              lead: isDone ? '✓' : String(i + 1),
              struck: isDone,
              // Goes without parameters, so the target screens have to open without any.
              onPress: () => go(key),
            }))}
          />
        </>
      ) : failed ? null : (
        <Waiting />
      )}
    </Page>
  );
}

/**
 * Mixes tone names with a plain colour, both of which are passed on as the pill's ink. A role not
 * listed here still gets its pill, with ink undefined.
 */
const ROLE_INKS: Record<string, string> = {
  leader: 'warn',
  treasurer: tw.blue600,
  admin: 'good',
};

/**
 * The add button is tied to the audience declared on the call itself, so changing it there changes
 * the screen as well. Without the right, `add` is false, not a form. A person whose initials come
 * out empty gets '?', and one without a role gets no pill.
 */
export function StaffRolesScreen({ me }: ScreenProps) {
  const staff = useLoad(religiousStaff);
  return (
    <RecordList
      title="Staff & Roles"
      load={staff}
      add={
        may(religiousStaffAdd.for, me) && {
          label: '+ Add',
          // The PIN is optional: an empty one is turned into undefined so that no blank PIN is
          // passed on, while '0000' is a non-empty string and is kept.
          form: close => (
            <EntryForm
              fields={{
                name: { label: 'Full name', kind: 'name', need: true },
                phone: { label: 'Phone', kind: 'phone' },
                role: {
                  label: 'Role',
                  options: named(ROLES),
                  start: 'treasurer',
                  stays: true,
                },
                pin: { label: 'PIN (4 digits)', kind: 'pin' },
              }}
              call={religiousStaffAdd}
              entry={({ pin, ...person }) => ({ ...person, pin: pin || undefined })}
              button="Save"
              onClose={close}
            />
          ),
        }
      }
      rows={answer => answer.staff}
      row={person => ({
        key: person.id,
        title: person.name,
        lines: [person.phone],
        lead: initialsOf(person) || '?',
        pill: person.role
          ? { text: humanize(person.role), ink: ROLE_INKS[person.role] }
          : undefined,
      })}
      empty="No staff members"
    />
  );
}
