/*
 * Shows the day's trips and takes boarding marks, either for a chosen route with both trips or for
 * the driver's own route with the morning only. Presses are not sent one by one: usePressed keeps
 * them as a draft on top of the marks already known, and its isOn settles which of the two counts.
 * marksOf then turns the full list of children into the entry that transportMark saves, and
 * sayBoarded words the answer. The pills hold no state of their own, so what is shown and what is
 * sent come from the same source.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import {
  Button,
  FONT,
  join,
  Loaded,
  Page,
  Pressable,
  plural,
  RADIUS,
  RecordList,
  readOpen,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useSave,
  useTheme,
} from '../../kit';
import {
  type MarkEntry,
  type Marks,
  transportAbsent,
  transportMark,
  transportMyAttendance,
  transportMyRoute,
  transportRoute,
  transportRoutes,
  transportToday,
} from './calls';

/** The day's trips, one for each route. A tap marks who boards. */
export const TodayTripsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Today's Trips"
    load={useLoad(transportToday)}
    line={({ date }) => (date ? `Date: ${date}` : 'Today')}
    rows={answer => answer.routes}
    empty="No routes found"
    row={trip => ({
      key: trip.route_id,
      title: trip.route,
      lines: [join(trip.driver || 'No driver', `AM ${trip.am_start}`, `${trip.absent} absent`)],
      right: `${trip.boarded_am}/${trip.total}`,
      rightTone: trip.absent > 0 ? 'warn' : 'good',
      onPress: () => go('markAttendance', { routeId: trip.route_id }),
    })}
  />
);

/**
 * Without a routeId the list of routes comes first, and picking one opens this same screen again
 * with the id. The test is on truthiness, so an id of 0 would count as no route. Two separate
 * components let each call its own hooks unconditionally, as React demands.
 */
export const MarkAttendanceScreen = ({ routeId, go }: ScreenProps & { routeId?: number }) =>
  routeId ? <MarkRoute routeId={routeId} /> : <ChooseRoute go={go} />;

const ChooseRoute = ({ go }: Pick<ScreenProps, 'go'>) => (
  <RecordList
    title="Mark Attendance"
    line="Select Route"
    load={useLoad(transportRoutes)}
    rows={answer => answer.routes}
    empty="No routes found"
    row={({ id, name, children_count }) => ({
      key: id,
      title: name,
      right: plural(children_count, 'child', 'children'),
      onPress: () => go('markAttendance', { routeId: id }),
    })}
  />
);

/**
 * Makes the children part of a save, one mark for each child, whether pressed or not. Sorting by
 * child_id gives the same list for the same marks, however the stops or the answer were ordered;
 * it works on the new array from map, so the caller's array keeps its order.
 */
const marksOf = <Child extends { id: number }>(
  children: readonly Child[],
  marks: (child: Child) => Partial<Marks> | undefined,
) =>
  children
    .map(child => {
      // Both flags are always sent: undefined marks give false and false, and a child with only
      // am_boarded set to true gives true and false.
      const { am_boarded = false, pm_alighted = false } = marks(child) ?? {};
      return { child_id: child.id, am_boarded, pm_alighted };
    })
    .sort((a, b) => a.child_id - b.child_id);

/**
 * Only a missing total gives the plain "Saved". A total of 12 without boarded reads "Saved: 0/12
 * boarded".
 */
const sayBoarded = ({ boarded = 0, total }: { boarded?: number; total?: number }) =>
  said(total === undefined ? 'Saved' : `Saved: ${boarded}/${total} boarded`);

/** Who was pressed and is not saved yet. It is in words, so that a screen that was left can offer them again. */
function usePressed(routeId?: number) {
  // Turning on the AM pill of child 7 stores the key "7 am_boarded" with the child's name followed
  // by "AM on". Id and mark alone make the key, so pressing the same pill again lands on the same
  // one.
  const { entry, edit, form } = useDraft<Record<string, string>>({}, routeId);
  return {
    // A press outranks the saved mark in both directions: an entry ending in " off" gives false,
    // which ?? lets stand. Only a pill with no entry falls back to saved.
    isOn: (id: number, mark: keyof Marks, saved = false) =>
      entry[`${id} ${mark}`]?.endsWith(' on') ?? saved,
    press: (id: number, mark: keyof Marks, who: string, on: boolean) => {
      // The screen may have stood open since somebody else marked the route.
      if (!Object.keys(entry).length) readOpen();
      // isOn reads the mark back from the last word, so the ending here and the test there must
      // change together.
      edit({ [`${id} ${mark}`]: `${who} ${on ? 'on' : 'off'}` });
    },
    form,
  };
}

/** Both trips of a route, child by child. */
function MarkRoute({ routeId }: { routeId: number }) {
  const loaded = useLoad(transportRoute, { id: routeId });
  const trips = useLoad(transportToday);
  const away = useLoad(transportAbsent);
  const pressed = usePressed(routeId);
  // The children as this screen last sent them. It is empty until a save is done, which isTheirs
  // uses to tell whether the marks may come from somebody else.
  const [saved, setSaved] = useState<MarkEntry['children']>([]);
  const save = useSave(transportMark, {
    form: pressed.form,
    untilRead: true,
    done: (answer, sent) => {
      setSaved(sent.children);
      sayBoarded(answer);
    },
  });
  const { route, children = [] } = loaded.data ?? {};
  // Undefined while the trips are loading or when none belongs to this route. isKnown is then
  // false, because undefined never equals a count, and the && stops before trip.boarded_am is
  // read.
  const trip = trips.data?.routes?.find(({ route_id }) => route_id === routeId);
  const isAbsent = ({ id }: { id: number }) =>
    away.data?.absent?.some(({ child_id }) => child_id === id);
  // A save holds both trips: in the afternoon the morning is there as it was marked, where that is known of
  // every child.
  const isKnown =
    trip?.absent === children.filter(isAbsent).length &&
    trip.boarded_am + trip.absent === children.length;
  /** Somebody else has marked the route, or may have, and nobody can read what they said of the way home. */
  const isTheirs =
    !saved.length && (trip ? trip.boarded_am + trip.absent > 0 : Boolean(trips.failure));
  // Finds the mark in layers: a press first, then for the morning the server's word if isKnown,
  // then what was last saved here. With 20 children and 3 absent, a trip of 17 boarded and 3
  // absent adds up to 20, so whoever is not absent shows as boarded. With 15 boarded only 18 are
  // accounted for, and the morning is not derived.
  const isOn = (id: number, mark: keyof Marks) => {
    // Undefined for a child that was not in the last save; the default in pressed.isOn turns that
    // into false.
    const before = saved.find(one => one.child_id === id)?.[mark];
    return pressed.isOn(id, mark, isKnown && mark === 'am_boarded' ? !isAbsent({ id }) : before);
  };
  // Rebuilt on each render with the same isOn as the pills, so the save carries what the screen
  // shows.
  const entry = {
    route_id: routeId,
    children: marksOf(children, ({ id }) => ({
      am_boarded: isOn(id, 'am_boarded'),
      pm_alighted: isOn(id, 'pm_alighted'),
    })),
  };
  // Counts the morning only, presses that are not saved yet included.
  const boarded = entry.children.filter(one => one.am_boarded).length;
  const pill = (id: number, who: string, text: string, mark: keyof Marks) => (
    <MarkPill
      text={text}
      who={who}
      value={isOn(id, mark)}
      onChange={on => pressed.press(id, mark, `${who} ${text}`, on)}
    />
  );
  // Save gets an entry only once the route is there and neither other read is waiting, since the
  // morning marks are worked out from both. The question before replacing is passed only while
  // isTheirs holds, so it is dropped once this screen has saved.
  return (
    <Page
      title="Mark Attendance"
      footer={
        <Button
          label="Save Attendance"
          {...save.button(
            loaded.data && !trips.waiting && !away.waiting && entry,
            routeId,
            isTheirs && [
              'Replace the marks?',
              'A save holds both trips. What was marked before and is not shown here would be gone.',
              'Replace',
            ],
          )}
        />
      }
    >
      <Loaded load={loaded}>
        {() => (
          <View>
            <SectionLabel>
              {`${route?.name ?? 'Route'} — ${boarded}/${children.length} boarded`}
            </SectionLabel>
            {children.map(({ id, name, grade, stop }) => {
              // Children who share a name get grade and stop added, on each of their rows.
              // Otherwise their pills would have the same spoken label and their presses the same
              // words in the draft.
              const isTwin = children.some(one => one.name === name && one.id !== id);
              const who = isTwin ? join(name, grade, stop) : name;
              return (
                <ChildRow key={id} name={who}>
                  {pill(id, who, 'AM', 'am_boarded')}
                  {pill(id, who, 'PM', 'pm_alighted')}
                </ChildRow>
              );
            })}
            <Loaded load={trips.failure ? trips : away} />
          </View>
        )}
      </Loaded>
    </Page>
  );
}

function ChildRow({ name, children }: { name: string; children: ReactNode }) {
  const theme = useTheme();
  return (
    <View style={styles.child}>
      <Text style={[styles.name, { color: theme.ink }]}>{name}</Text>
      {children}
    </View>
  );
}

interface MarkPillProps {
  text: string;
  who: string;
  value: boolean;
  onChange: (on: boolean) => void;
}

/**
 * Reports the opposite of the value it was given and changes nothing itself, so the parent has to
 * pass the new value back for the pill to turn.
 */
function MarkPill({ text, who, value, onChange }: MarkPillProps) {
  const theme = useTheme();
  return (
    <Pressable
      role="checkbox"
      aria-label={`${who} ${text}`}
      aria-checked={value}
      onPress={() => onChange(!value)}
      style={[
        styles.pill,
        value
          ? { backgroundColor: theme.good, borderColor: theme.good }
          : { backgroundColor: theme.surf, borderColor: theme.line },
      ]}
    >
      <Text style={[styles.pillText, { color: value ? theme.surf : theme.dim }]}>{text}</Text>
    </Pressable>
  );
}

/** The driver's own route, stop by stop. */
export function MyRouteScreen() {
  const mine = useLoad(transportMyRoute, undefined, { keep: 'today' });
  const { route, stops = [] } = mine.data ?? {};
  // The draft gets no route id, as the hook already runs on the first render, before the answer
  // has named the route.
  const pressed = usePressed();
  const save = useSave(transportMark, {
    form: pressed.form,
    untilRead: true,
    done: answer => {
      sayBoarded(answer);
    },
  });
  // There is no pill for the way home here, but a save holds both trips. The loaded pm_alighted is
  // passed through, because marksOf would otherwise send false and wipe it.
  const children = marksOf(
    stops.flatMap(({ children = [] }) => children),
    ({ id, am_boarded, pm_alighted }) => ({
      am_boarded: pressed.isOn(id, 'am_boarded', am_boarded),
      pm_alighted,
    }),
  );
  // There is no save button until a route is known. The Boarded figure comes from the loaded
  // answer, so unlike the pills it does not move with a press.
  return (
    <Page
      title={route?.name ?? 'My Route'}
      line={route && join(route.school_name, `AM ${route.am_start}`)}
      footer={
        route ? (
          <Button
            label="Save Attendance"
            {...save.button({ route_id: route.id, children }, route.id)}
          />
        ) : null
      }
    >
      <Loaded load={mine}>
        {({ attendance_status: { boarded = 0, total = 0 } = {} }) => (
          <>
            <StatGrid stats={[{ label: 'Boarded', value: `${boarded}/${total}` }]} />
            {stops.map(({ id, sequence, name, pickup_time_am, children = [] }) => (
              <View key={id}>
                <SectionLabel>
                  {`${sequence}. ${name}${pickup_time_am ? ` (${pickup_time_am})` : ''}`}
                </SectionLabel>
                {children.map(({ id, name, am_boarded }) => {
                  const value = pressed.isOn(id, 'am_boarded', am_boarded);
                  return (
                    <ChildRow key={id} name={name}>
                      <MarkPill
                        text={value ? 'ON' : 'OFF'}
                        who={name}
                        value={value}
                        onChange={on => pressed.press(id, 'am_boarded', name, on)}
                      />
                    </ChildRow>
                  );
                })}
              </View>
            ))}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The date is the row key, so this counts on one row for each day.
 */
export const MyAttendanceScreen = () => (
  <RecordList
    title="My Attendance History"
    load={useLoad(transportMyAttendance)}
    rows={answer => answer.days}
    empty="No attendance history"
    row={({ date, boarded, total }) => ({
      key: date,
      title: date,
      right: `${boarded}/${total}`,
    })}
  />
);

/**
 * The fixed pill width keeps the columns in line whether the text is AM, PM, ON or OFF.
 */
const styles = StyleSheet.create({
  child: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 5 },
  name: { flex: 1, fontSize: FONT.lg, fontWeight: '700' },
  pill: {
    width: 80,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: RADIUS.full,
  },
  pillText: { fontSize: FONT.md, fontWeight: '800' },
});
