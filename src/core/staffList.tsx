/*
 * Shows the staff in three views behind one switch: a list, a matrix of roles by app, and a fixed
 * text about the roles. The list and the matrix share one load of the staff, and the matrix loads
 * the config as well to know the apps. Tapping a row, or the button for a new person, leads to the
 * form, where all changes are made. The small functions at the end turn a person into the words
 * shown, and each tests for ownership or reads the roles in its own way, so a new kind of role has
 * to be considered in all of them.
 */
import { StyleSheet, Text, View } from 'react-native';
import { may, type Purpose } from '../api/rights';
import {
  Button,
  Card,
  Loaded,
  Note,
  Page,
  Pill,
  type PillLook,
  RecordList,
  Row,
  type ScreenProps,
  SPACE,
  Tip,
  useChoice,
  useLoad,
  useTheme,
} from '../kit';
import { rolesFor } from './roles';
import {
  appKey,
  type BusinessApp,
  getConfig,
  getStaff,
  initialsOf,
  isOwner,
  markOf,
  type Person,
  roleIn,
  signsInByPin,
} from './staff';

/**
 * Text to read, which grants nothing: the matrix takes its answers from `roleIn` and `may`, so a
 * change of rights must be repeated here by hand. The names and the sentences serve as React keys
 * and must not repeat within their list. The name "Attendant" is also compared below to pick a
 * plain pill.
 */
const ROLE_CARDS = [
  {
    name: 'Owner',
    scope: 'The whole business',
    can: ['Add and remove people, and set what each can do'],
    cannot: ['Be removed by anyone except another owner'],
  },
  {
    name: 'Manager',
    scope: 'One app',
    can: [
      'See that app’s takings, day and week',
      'Set its services and prices',
      'Correct a mistake — the original stays in the log',
    ],
    cannot: ['See any other app', 'Add people or change what anyone can do'],
  },
  {
    name: 'Supervisor',
    scope: 'One app',
    can: ['Record work, and settle what was unpaid', 'Close the day', 'See today’s total'],
    cannot: ['See the week, or any other app', 'Change a price or correct a past entry'],
  },
  {
    name: 'Attendant',
    scope: 'One app',
    can: [
      'Record work as it happens, under their own name',
      'See what they themselves recorded today',
    ],
    cannot: [
      'See any money total but what they earn',
      'Change or delete anything already recorded',
    ],
  },
];

const accent = (text: string): PillLook => ({ text, ink: 'good' });

/** Who works here, how they sign in and what each of them may do. */
export function StaffListScreen({ go }: ScreenProps) {
  const theme = useTheme();
  // `views` is the switch itself. Every branch below has to draw it, or there would be no way out
  // of that view.
  const [view, views] = useChoice(
    'list',
    { list: 'Staff', matrix: 'At a glance', roles: 'The roles' },
    'View',
  );
  // Stays above the returns, because React needs the same hooks in the same order at each render.
  // It also means that the list and the matrix work from the same people.
  const staff = useLoad(getStaff);

  if (view === 'roles')
    return (
      <Page title="The four roles" line="The same four in every app, so nobody learns them twice.">
        {views}
        {ROLE_CARDS.map(({ name, scope, can, cannot }) => (
          <Card key={name}>
            <Row
              last
              item={{ title: name, pill: name === 'Attendant' ? { text: scope } : accent(scope) }}
            />
            <View style={styles.rights}>
              {can.map(right => (
                <Text key={right} style={{ color: theme.ink }}>{`✓ ${right}`}</Text>
              ))}
              {cannot.map(right => (
                <Text key={right} style={{ color: theme.faint }}>{`✕ ${right}`}</Text>
              ))}
            </View>
          </Card>
        ))}
        <Note>Not every app has all of this: some have no day to close, and no price to set.</Note>
      </Page>
    );
  // The config is not asked for here but inside `Matrix`, which is mounted when this view is open
  // and the staff has been handed over.
  if (view === 'matrix')
    return (
      <Page
        title="Everyone, at a glance"
        line="Who can see the money, and who can only record. Worth reading once a month."
      >
        {views}
        <Loaded load={staff}>{people => <Matrix people={people} />}</Loaded>
        <Tip
          title="Only you see all the money"
          body="Managers see their own app's takings. Supervisors see the day but not the week. Attendants see what they recorded and nothing else."
        />
      </Page>
    );
  // The pill stands out for people with their own phone and stays plain for those who use a PIN.
  // Id 0 tells the form that the person is new.
  return (
    <RecordList
      title="Staff"
      line={people => `${people.length} people`}
      action={<Button small label="Add someone" onPress={() => go('staff-person', { id: 0 })} />}
      above={views}
      load={staff}
      row={person => ({
        key: person.id,
        lead: initialsOf(person),
        title: person.name,
        lines: [accessSummary(person)],
        pill: signsInByPin(person) ? { text: signInLabel(person) } : accent(signInLabel(person)),
        onPress: () => go('staff-person', { id: person.id }),
      })}
      empty="No staff configured yet"
      below={
        <Note>
          People who have their own phone sign in with their number. People who share the yard phone
          use a PIN on it — same person, different way in.
        </Note>
      }
    />
  );
}

/** Everybody's role in every app, and how much of the money they see. */
function Matrix({ people }: { people: readonly Person[] }) {
  // Cards need both loads: the people come in from outside, the apps from here. Where the config
  // names no apps, one pill with the person's access in words replaces the chips.
  const config = useLoad(getConfig);
  return (
    <Loaded load={config}>
      {({ apps }) =>
        people.map(person => (
          <Card key={person.id}>
            <Row
              last
              item={{
                title: person.name,
                lines: [signInLabel(person)],
                right: moneyReach(person),
                rightTone: isOwner(person) ? 'good' : 'faint',
              }}
            />
            <View style={styles.chips}>
              {apps?.length ? (
                apps.map(app => <Pill key={appKey(app)} {...roleChip(person, app)} />)
              ) : (
                <Pill {...accent(accessSummary(person))} />
              )}
            </View>
          </Card>
        ))
      }
    </Loaded>
  );
}

const signInLabel = (person: Person) => (signsInByPin(person) ? 'PIN on yard phone' : 'Own phone');

/**
 * Gives for instance "CA · Manager" for the app "Car wash". A role without a label in this app is
 * shown by its raw name, and "none" gets a plain pill so that missing access does not stand out.
 */
function roleChip(person: Person, app: BusinessApp): PillLook {
  const role = roleIn(person, appKey(app));
  const label = rolesFor(app).find(one => one.value === role)?.label ?? role;
  const text = `${markOf(app)} · ${label}`;
  return role === 'none' ? { text } : accent(text);
}

/**
 * The single role comes first, then each app where the person has access: { dairy: 'none',
 * carwash: 'manager' } gives "carwash · manager". Empty parts are dropped, and if nothing is left
 * the text says so. Owners are answered first, whatever their roles by app say.
 */
function accessSummary(person: Person) {
  if (isOwner(person)) return 'Owner · everything, every app';
  const byApp = Object.entries(person.roles ?? {}).filter(([, role]) => role !== 'none');
  const access = [person.role, ...byApp.map(([app, role]) => `${app} · ${role}`)];
  return access.filter(Boolean).join('  ·  ') || 'No access to anything yet';
}

/**
 * Names the widest reach among the person's roles, so "books" must be asked before "day": a
 * manager of one app who is supervisor in another gets "App takings". Roles by app replace the
 * single role here. Somebody with the role manager but { 1: 'supervisor' } gets "Today only".
 */
function moneyReach(person: Person) {
  if (isOwner(person)) return 'All the money';
  const byApp = Object.values(person.roles ?? {});
  const held = byApp.length ? byApp : [person.role || 'none'];
  const hasPart = (purpose: Purpose) => held.some(role => may(purpose, { role }));
  if (hasPart('books')) return 'App takings';
  return hasPart('day') ? 'Today only' : 'No money';
}

const styles = StyleSheet.create({
  rights: { gap: SPACE[1], paddingHorizontal: SPACE[4], paddingBottom: SPACE[4] },
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: SPACE[2],
    paddingHorizontal: SPACE[4],
    paddingBottom: SPACE[4],
  },
});
