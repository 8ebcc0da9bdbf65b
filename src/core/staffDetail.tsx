/*
 * Loads the staff list, finds the person by id and hands them to a form that edits a draft of
 * name, way of signing in and roles. Saving sends the whole draft in one call and then goes back;
 * removing somebody and resetting a PIN are calls of their own, each with a question first. The
 * config supplies the apps, and the role choices for them write into the same draft. Roles are
 * read through `roleIn`, so the form shows the same role for an app as the staff list does.
 */
import { StyleSheet, Text, View } from 'react-native';
import {
  Button,
  ButtonRow,
  Card,
  Choices,
  Field,
  FONT,
  type Load,
  Loaded,
  Note,
  notice,
  Page,
  Row,
  type ScreenProps,
  SectionLabel,
  SPACE,
  Tip,
  useDraft,
  useLoad,
  useSave,
  useTheme,
} from '../kit';
import { APP_ROLES, rolesFor } from './roles';
import {
  appKey,
  type BusinessApp,
  getConfig,
  getStaff,
  isOwner,
  markOf,
  type Person,
  removeStaff,
  resetPin,
  roleIn,
  saveStaff,
  signsInByPin,
} from './staff';

/** Adds a person (id 0) or changes one. */
export function StaffDetailScreen({ id, back }: ScreenProps & { id: number }) {
  const staff = useLoad(getStaff);
  const person = staff.data?.find(one => one.id === id);
  // Id 0 passes straight through, so the form for a new person does not wait for the list. For any
  // other id the form is mounted once the person is found, so its draft starts from their values
  // and not from blanks.
  if (id && !person)
    return (
      <Page title="Edit staff">
        <Loaded load={staff}>
          {() => <Note>This person is no longer on the staff list.</Note>}
        </Loaded>
      </Page>
    );
  return <PersonForm person={person} staff={staff} back={back} />;
}

interface PersonFormProps {
  /** Nobody yet, when a new person is added. */
  person?: Person;
  /**
   * Read here just to warn about a new name that is already listed. Until the list has loaded
   * there is no warning.
   */
  staff: Load<Person[]>;
  back: () => void;
}

function PersonForm({ person = { id: 0, name: '' }, staff, back }: PersonFormProps) {
  const isNew = !person.id;
  const config = useLoad(getConfig);
  const apps = config.data?.apps ?? [];
  // Empty until the config has loaded, then for instance { dairy: 'none', carwash: 'none' }. The
  // keys must come from `appKey`, or `roleIn` would not find the entries.
  const noAccess = Object.fromEntries(apps.map(app => [appKey(app), 'none']));
  const { entry, bind, form } = useDraft({
    name: person.name,
    phone: person.phone ?? '',
    sign_in: signsInByPin(person) ? ('pin' as const) : ('phone' as const),
    // Somebody's role in an app that nobody touched stays as the server has it.
    roles: isNew ? noAccess : (person.roles ?? {}),
  });
  const { phone, sign_in, roles } = entry;
  // Blanks around the name are cut for saving, for the messages and for the comparison with the
  // list. A name of nothing but blanks becomes empty and counts as missing.
  const name = entry.name.trim();
  const byPhone = sign_in === 'phone';
  const save = useSave(saveStaff, {
    form,
    done: () => {
      notice('Saved', `${name} has been updated.`);
      back();
    },
  });
  // The id 0 of a new person is turned into undefined, so no existing person is named in the call.
  const entered = {
    staff_id: person.id || undefined,
    name,
    // The field is out of sight for a person with a PIN: their number goes back as it was read.
    phone: byPhone ? phone.trim() : (person.phone ?? ''),
    sign_in,
    roles,
  };
  // Without a name the button gets an empty string in place of the entry, which disables it, and
  // its label says what is missing.
  const saveButton = (
    <Button
      label={name ? 'Save' : 'Give them a name first'}
      {...save.button(name && entered, person.id || undefined)}
    />
  );
  // Removal is offered neither for a new person, who has nothing to remove, nor for an owner. The
  // title follows the name as it is typed.
  return (
    <Page
      title={isNew ? 'New person' : entry.name || 'Edit staff'}
      footer={
        isNew || isOwner(person) ? (
          saveButton
        ) : (
          <ButtonRow>
            {saveButton}
            <RemovePerson id={person.id} name={name} onDone={back} />
          </ButtonRow>
        )
      }
    >
      <Field label="Name" kind="name" hint="Jane Achieng" {...bind('name')} />
      {isNew && staff.data?.some(one => one.name === name) ? (
        <Note>{`${name} is already on the staff list.`}</Note>
      ) : null}
      <Choices
        label="How they sign in"
        {...bind('sign_in')}
        options={[
          { value: 'phone', label: 'Their own phone' },
          { value: 'pin', label: 'PIN on the yard phone' },
        ]}
      />
      {byPhone ? (
        <Field label="Their phone number" kind="phone" hint="0700 000 000" {...bind('phone')} />
      ) : (
        <YardPhone id={person.id} name={name} />
      )}
      <Loaded load={config}>
        {() => <Roles apps={apps} person={person} {...bind('roles')} />}
      </Loaded>
      {isOwner(person) ? (
        <Note>
          The owner cannot be removed here. Another owner has to do it — so a business can never be
          left with nobody who can get in.
        </Note>
      ) : null}
    </Page>
  );
}

/**
 * The button uses the first word of the name and the question all of it: "Remove Kevin", then
 * "Remove Kevin Mutua?". With the name field emptied, both say "this person". The id decides who
 * is removed, so an unsaved change of name affects just the wording.
 */
function RemovePerson({ id, name, onDone }: { id: number; name: string; onDone: () => void }) {
  const remove = useSave(removeStaff, { done: onDone });
  const called = name || 'this person';
  return (
    <Button
      secondary
      danger
      label={`Remove ${name.split(' ')[0] || called}`}
      {...remove.button({ staff_id: id }, id, ['Remove', `Remove ${called}?`, 'Remove'])}
    />
  );
}

/** Nobody but the person knows the PIN. Cleared, it is chosen anew. */
function YardPhone({ id, name }: { id: number; name: string }) {
  // Resetting is separate from saving: it takes effect at once and stays on the form. A new
  // person, with id 0, has no PIN yet and gets no button for it.
  const reset = useSave(resetPin, { done: () => notice('Done', 'PIN has been reset.') });
  const text = `${name}'s PIN will be cleared. They will set a new one next time they tap their name.`;
  return (
    <>
      <Tip
        title="PIN for the yard phone"
        body="They choose it themselves the first time they tap their name. You never see it, and you can reset it here if they forget."
      />
      {id ? (
        <Button
          secondary
          label="Reset their PIN"
          {...reset.button({ staff_id: id }, id, ['Reset PIN', text, 'Reset'])}
        />
      ) : null}
    </>
  );
}

interface RolesProps {
  apps: readonly BusinessApp[];
  person: Person;
  /**
   * The draft's roles by app key. An empty object means that nothing is set by app, and the
   * person's single role counts.
   */
  value: Record<string, string>;
  onChange: (roles: Record<string, string>) => void;
}

/**
 * Each change hands back the whole set of roles, not just the one tapped. A supervisor with {} who
 * is made manager of the carwash becomes { dairy: 'supervisor', salon: 'supervisor', carwash:
 * 'manager' }. With the carwash alone in it, `roleIn` would answer "none" for the other two.
 */
function Roles({ apps, person, value, onChange }: RolesProps) {
  // With no apps to list there is a single choice, kept in the draft under the key "default".
  // Until it is touched, the person's own role is shown, or else "none".
  if (!apps.length)
    return (
      <Choices
        label="Role"
        options={APP_ROLES}
        value={value.default || person.role || 'none'}
        onChange={role => onChange({ ...value, default: role })}
      />
    );
  // The draft takes the place of the saved roles, so each card follows the taps before anything is
  // saved.
  const roleOf = (app: BusinessApp) => roleIn({ ...person, roles: value }, appKey(app));
  // One role for all becomes one in each with the first that is changed, or the others might be lost.
  const held = Object.keys(value).length
    ? value
    : Object.fromEntries(apps.map(app => [appKey(app), roleOf(app)]));
  return (
    <View style={styles.apps}>
      <SectionLabel>What they can do, app by app</SectionLabel>
      {apps.map(app => (
        <AppRole
          key={appKey(app)}
          app={app}
          value={roleOf(app)}
          onChange={role => onChange({ ...held, [appKey(app)]: role })}
        />
      ))}
    </View>
  );
}

interface AppRoleProps {
  app: BusinessApp;
  value: string;
  onChange: (role: string) => void;
}

/**
 * A role that is not among the app's options still shows in the pill under its raw name. No help
 * text goes with it.
 */
function AppRole({ app, value, onChange }: AppRoleProps) {
  const theme = useTheme();
  const options = rolesFor(app);
  const chosen = options.find(one => one.value === value);
  const pill = { text: chosen?.label ?? value, ink: 'good' };
  return (
    <Card>
      <Row last item={{ lead: markOf(app), title: app.name, pill }} />
      <View style={styles.choice}>
        <Choices quiet label={app.name} options={options} value={value} onChange={onChange} />
        <Text style={[styles.help, { color: theme.dim }]}>{chosen?.help}</Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  apps: { gap: SPACE[3] },
  choice: { paddingHorizontal: SPACE[4], paddingBottom: SPACE[4], gap: SPACE[3] },
  help: { fontSize: FONT.md, lineHeight: 20 },
});
