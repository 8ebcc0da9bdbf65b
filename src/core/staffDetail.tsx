import { StyleSheet, Text, View } from 'react-native';
import {
  ask,
  Button,
  ButtonRow,
  Card,
  Choices,
  digits,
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
import {
  APP_ROLES,
  appKey,
  appMarks,
  type BusinessApp,
  getConfig,
  getStaff,
  isOwner,
  type Person,
  removeStaff,
  resetPin,
  roleIn,
  rolesFor,
  saveStaff,
  signsInByPin,
} from './staff';

/** Adds a person (id 0) or changes one. */
export function StaffDetailScreen({ id, back }: ScreenProps & { id: number }) {
  const staff = useLoad(getStaff);
  const person = staff.data?.find(one => one.id === id);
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
  staff: Load<Person[]>;
  back: () => void;
}

function PersonForm({ person = { id: 0, name: '' }, staff, back }: PersonFormProps) {
  const isNew = !person.id;
  const staff_id = person.id;
  const config = useLoad(getConfig);
  const apps = config.data?.apps ?? [];
  const noAccess = Object.fromEntries(apps.map(app => [appKey(app), 'none']));
  const { entry, bind, edit } = useDraft({
    name: person.name,
    phone: person.phone ?? '',
    sign_in: signsInByPin(person) ? ('pin' as const) : ('phone' as const),
    // Somebody's role in an app that nobody touched stays as the server has it.
    roles: isNew ? noAccess : (person.roles ?? {}),
  });
  const { phone, sign_in, roles } = entry;
  const name = entry.name.trim();
  const number = digits(phone);
  const holder =
    number.length === 9 &&
    staff.data?.find(one => one.id !== person.id && digits(one.phone) === number);
  const called = name || 'this person';
  const roleFor = (app: string) => roleIn({ ...person, roles }, app);
  const setRole = (app: string) => (role: string) => edit({ roles: { ...roles, [app]: role } });

  const save = useSave(saveStaff, {
    done: () => {
      notice('Saved', `${name} has been updated.`);
      back();
    },
  });
  const reset = useSave(resetPin, { done: () => notice('Done', 'PIN has been reset.') });
  const remove = useSave(removeStaff, { done: back });
  const busy = save.sending() || reset.sending() || remove.sending();

  const handleReset = async () => {
    const text = `${name}'s PIN will be cleared. They will set a new one next time they tap their name.`;
    if (await ask('Reset PIN', text, 'Reset')) reset.send({ staff_id });
  };
  const handleRemove = async () => {
    if (await ask('Remove', `Remove ${called}?`, 'Remove')) remove.send({ staff_id });
  };
  const handleSave = () =>
    save.send(
      {
        staff_id: staff_id || undefined,
        name,
        // The field is out of sight for a person with a PIN: their number goes back as it was read.
        phone: sign_in === 'phone' ? phone.trim() : (person.phone ?? ''),
        sign_in,
        roles,
        // One role for all, where there are no apps to give one for.
        role: apps.length ? undefined : roleFor('default'),
      },
      staff_id || undefined,
    );

  const saveButton = (
    <Button
      label={name ? 'Save' : 'Give them a name first'}
      disabled={!name || busy}
      busy={save.sending()}
      onPress={handleSave}
    />
  );
  return (
    <Page
      title={isNew ? 'New person' : entry.name || 'Edit staff'}
      footer={
        isNew || isOwner(person) ? (
          saveButton
        ) : (
          <ButtonRow>
            {saveButton}
            <Button
              secondary
              danger
              label={`Remove ${name.split(' ')[0] || called}`}
              disabled={busy}
              onPress={handleRemove}
            />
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
      {sign_in === 'phone' ? (
        <>
          <Field
            label="Their phone number"
            kind="phone"
            hint="0700 000 000"
            note={phone.trim() ? undefined : "Without a number they can't sign in."}
            {...bind('phone')}
          />
          {holder ? (
            <Tip
              tone="warn"
              title={`${holder.name} has this number`}
              body={`Whoever signs in with it works as ${holder.name}.`}
            />
          ) : null}
        </>
      ) : (
        <>
          <Tip
            title="PIN for the yard phone"
            body="They choose it themselves the first time they tap their name. You never see it, and you can reset it here if they forget."
          />
          {isNew ? null : (
            <Button secondary label="Reset their PIN" disabled={busy} onPress={handleReset} />
          )}
        </>
      )}
      <Loaded load={config}>
        {() =>
          apps.length ? (
            <View style={styles.apps}>
              <SectionLabel>What they can do, app by app</SectionLabel>
              {apps.map((app, i) => (
                <AppRole
                  key={appKey(app)}
                  app={app}
                  mark={appMarks(apps)[i]}
                  role={roleFor(appKey(app))}
                  onChange={setRole(appKey(app))}
                />
              ))}
            </View>
          ) : (
            <Choices
              label="Role"
              options={APP_ROLES}
              value={roleFor('default')}
              onChange={setRole('default')}
            />
          )
        }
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

interface AppRoleProps {
  app: BusinessApp;
  mark?: string;
  role: string;
  onChange: (role: string) => void;
}

function AppRole({ app, mark, role, onChange }: AppRoleProps) {
  const theme = useTheme();
  const options = rolesFor(app);
  const chosen = options.find(one => one.value === role);
  const pill = { text: chosen?.label ?? role, ink: 'good' };
  return (
    <Card>
      <Row last item={{ lead: mark, title: app.name, pill }} />
      <View style={styles.choice}>
        <Choices quiet label={app.name} options={options} value={role} onChange={onChange} />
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
