import { StyleSheet, Text, View } from 'react-native';
import {
  dial,
  FONT,
  join,
  Link,
  Loaded,
  Note,
  Page,
  Pressable,
  plural,
  RADIUS,
  RecordList,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  Tip,
  Toggle,
  useLoad,
  useTheme,
} from '../../kit';
import {
  type Rider,
  transportMyAttendance,
  transportMyRoute,
  transportRoute,
  transportRoutes,
  transportToday,
} from './calls';
import { hasNumber } from './looks';
import { useMarks } from './marks';

/** The day's trips, one for each route. A tap marks who boards. */
export const TodayTrips = ({ go }: ScreenProps) => (
  <RecordList
    title="Today's Trips"
    load={useLoad(transportToday)}
    line={({ date }) => (date ? `Date: ${date}` : 'Today')}
    rows={answer => answer.routes}
    empty="No routes found"
    row={({ route_id, route, boarded_am, total, absent, driver, am_start, expired }) => {
      const isMarked = boarded_am > 0 || absent > 0;
      return {
        key: route_id,
        title: route,
        lines: [
          join(
            driver || 'No driver',
            `AM ${am_start}`,
            isMarked || !total ? `${absent} absent` : 'Not marked yet',
          ),
          expired,
        ],
        right: `${boarded_am}/${total}`,
        rightTone: absent > 0 ? 'warn' : isMarked ? 'good' : undefined,
        pill: expired ? { text: 'Must not drive', ink: 'bad' } : undefined,
        onPress: () => go('markAttendance', { routeId: route_id }),
      };
    }}
  />
);

export const MarkAttendance = ({ routeId, go }: ScreenProps & { routeId?: number }) =>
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

const MustNotDrive = ({ why }: { why?: string }) => (
  <Tip tone="bad" title={why && 'This bus must not drive'} body={why} />
);

/** Both trips of a route, child by child. */
function MarkRoute({ routeId }: { routeId: number }) {
  const route = useLoad(transportRoute, { id: routeId });
  const { bind, button } = useMarks(
    async (id, signal) => (await transportRoute({ id }, signal)).children ?? [],
  );
  return (
    <Page title="Mark Attendance" footer={button(routeId, route.data?.children)}>
      <Loaded load={route}>
        {({ route, children = [], expired }) => (
          <>
            <MustNotDrive why={expired} />
            <View>
              <SectionLabel>
                {`${route?.name ?? 'Route'} — ${children.filter(child => bind(child, 'am_boarded').value).length}/${children.length} boarded`}
              </SectionLabel>
              <View style={styles.child}>
                <View style={styles.name} />
                <Trip name="Morning" />
                <Trip name="Afternoon" />
              </View>
              {children.map(child => (
                <View key={child.id} style={styles.child}>
                  <Name>{child.name}</Name>
                  <MarkPill text="AM" of={child.name} {...bind(child, 'am_boarded')} />
                  <MarkPill text="PM" of={child.name} {...bind(child, 'pm_alighted')} />
                </View>
              ))}
            </View>
          </>
        )}
      </Loaded>
    </Page>
  );
}

function Name({ children }: { children: string }) {
  const theme = useTheme();
  return <Text style={[styles.name, { color: theme.ink }]}>{children}</Text>;
}

/** Which trip the marks under it are for. */
function Trip({ name }: { name: string }) {
  const theme = useTheme();
  return <Text style={[styles.trip, { color: theme.dim }]}>{name}</Text>;
}

interface MarkPillProps {
  text: string;
  of: string;
  value: boolean;
  onChange: (on: boolean) => void;
}

function MarkPill({ text, of, value, onChange }: MarkPillProps) {
  const theme = useTheme();
  return (
    <Pressable
      role="checkbox"
      aria-label={`${of} ${text}`}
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

const ridersAt = (stops: readonly { children?: Rider[] }[] = []) =>
  stops.flatMap(({ children = [] }) => children);

/** The driver's own route, stop by stop. */
export function MyRoute() {
  const mine = useLoad(transportMyRoute);
  const { route, stops = [] } = mine.data ?? {};
  const { bind, button } = useMarks(async (_, signal) =>
    ridersAt((await transportMyRoute(undefined, signal)).stops),
  );
  return (
    <Page
      title={route?.name ?? 'My Route'}
      line={route && join(route.school_name, `AM ${route.am_start}`)}
      footer={route ? button(route.id, ridersAt(stops)) : null}
    >
      <Loaded load={mine}>
        {({ attendance_status: { boarded = 0, total = 0 } = {}, expired }) => (
          <>
            <MustNotDrive why={expired} />
            <StatGrid
              label="Morning"
              stats={[{ label: 'Boarded', value: `${boarded}/${total}` }]}
            />
            {stops.map(({ id, sequence, name, pickup_time_am, children = [] }) => (
              <View key={id} style={styles.stop}>
                <SectionLabel>
                  {`${sequence}. ${name}${pickup_time_am ? ` (${pickup_time_am})` : ''}`}
                </SectionLabel>
                {children.map(({ parent_phone: phone = '', ...child }) => {
                  const mark = bind(child, 'am_boarded');
                  return (
                    <View key={child.id} style={styles.rider}>
                      <View style={styles.mark}>
                        <Toggle label={child.name} sub={mark.value ? 'ON' : 'OFF'} {...mark} />
                      </View>
                      {hasNumber(phone) ? (
                        <View>
                          <Link label="Call parent" onPress={() => dial(phone)} />
                        </View>
                      ) : null}
                    </View>
                  );
                })}
              </View>
            ))}
            {stops.length ? null : <Note>This route has no stops yet</Note>}
          </>
        )}
      </Loaded>
    </Page>
  );
}

export const MyAttendance = () => (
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

const styles = StyleSheet.create({
  child: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 5 },
  name: { flex: 1, fontSize: FONT.lg, fontWeight: '700' },
  trip: { width: 80, textAlign: 'center', fontSize: FONT.sm, fontWeight: '700' },
  pill: {
    width: 80,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: RADIUS.full,
  },
  pillText: { fontSize: FONT.md, fontWeight: '800' },
  stop: { gap: 8 },
  rider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  mark: { flex: 1 },
});
