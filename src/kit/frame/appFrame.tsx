import { type ReactNode, type RefObject, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Me } from '../../api/signInCalls';
import { useBackStep } from '../backStep';
import { Button } from '../button';
import type { ChoicesProps } from '../choices';
import { Dialogs, News } from '../dialogs';
import { FormPlace } from '../drafts';
import { Field } from '../fields';
import { Icon } from '../icons';
import { Overlay } from '../overlay';
import { Pressable } from '../press';
import { RADIUS, useTheme } from '../theme';
import { Unsent } from '../unsent';
import { Who } from '../who';
import { ScreenBoundary } from './boundary';
import { BrandMark } from './brandMark';
import { useDay } from './day';
import { Menu, menuOf } from './menu';
import { identity, type Stay, useNavigation } from './navigation';
import { useNeeds } from './needs';
import { Plain, UnknownScreen } from './plain';
import { maySee, type Params, type ScreenTable } from './screens';
import { FrameSearch } from './search';
import { WIDE } from './wide';

export interface Tab {
  key: string;
  label: string;
}

/** What the frame offers beside each screen. */
export interface Offer {
  tabs?: readonly Tab[];
  /** The one thing that people come here to do. */
  cta?: { label: string; target: string };
  /** What people look for most, and the list where they find it. */
  search?: { label: string; target: string };
  /** One sentence on who sees what. */
  roleNote?: string;
}

export interface AppFrameProps extends Offer {
  screens: ScreenTable;
  /** The screen that opens first. */
  start: string;
  startParams?: Params;
  me?: Me;
  /** The business name, and under it where and who. */
  name: string;
  line?: string;
  /** Stands between the header and the page. */
  banner?: (go: (key: string) => void) => ReactNode;
  /** Leads to the other kinds of a business that runs several. */
  kinds?: ChoicesProps<string>;
  /** Keeps where the person is in here, for when they come back to this frame. */
  kept?: RefObject<Stay | undefined>;
  onSignOut: () => void;
  /** Lets another business, or another person, in. */
  onSwitch?: () => void;
  /** People take turns on this phone: signing it out is for the menu alone. */
  shared?: boolean;
  onToggleTheme?: () => void;
}

const pick = (params: Params, names: readonly string[]) =>
  Object.fromEntries(names.map(name => [name, params[name]]));

/** A rider who may open next to none of the tabs finds his own screens there. */
function tabsFor({ tabs = [], screens, me }: AppFrameProps): readonly Tab[] {
  const mine = tabs.filter(({ key }) => !screens[key] || maySee(screens[key], me));
  if (!tabs.length || mine.length > 1) return mine;
  const others = menuOf(screens, me)
    .flatMap(({ items }) => items)
    .filter(({ key }) => key !== mine[0]?.key);
  return [...mine, ...others].slice(0, 4);
}

/**
 * The frame of every app: on a wide window a sidebar beside the page, on a narrow one a header with
 * a menu, and tabs at the foot. The screen table says what there is.
 */
export function AppFrame(props: AppFrameProps) {
  const { screens, me, banner } = props;
  useNeeds(screens, me);
  const theme = useTheme();
  const { top, bottom, left, right } = useSafeAreaInsets();
  const inSight = {
    paddingTop: top,
    paddingBottom: bottom,
    paddingLeft: left,
    paddingRight: right,
  };
  const wide = useWindowDimensions().width >= WIDE;
  const nav = useNavigation(screens, props.start, props.startParams, props.kept);
  const day = useDay(nav.place.visit);
  const tabs = tabsFor(props);
  const [menuOpen, setMenuOpen] = useState(false);
  const [figure, setFigure] = useState<string>();
  useBackStep(menuOpen, () => setMenuOpen(false));

  const { key, params, wanted = '' } = nav.place;
  const entry = screens[key];
  const given = pick(params, [...(entry?.ids ?? []), ...(entry?.optional ?? [])]);
  const { label = '', target = '' } = props.search ?? {};
  const lookFor = (text: string) => nav.search(target, text);
  const found = screens[target];
  const current = nav.missing ? undefined : key;
  const isTab = tabs.some(tab => tab.key === key);
  const isAboutOne = Object.values(given).some(value => value !== undefined);
  const listed = !isAboutOne && (isTab || (wide && entry?.menu));
  const parent = screens[entry?.parent ?? ''];
  const above = parent && maySee(parent, me) ? entry?.parent : props.start;
  const back = () => {
    if (nav.canGoBack) nav.back();
    else nav.go(above ?? props.start);
  };
  const link = (to: string, withParams?: Params) => {
    const theirs = !screens[to] || maySee(screens[to], me);
    return theirs ? () => nav.go(to, withParams) : undefined;
  };
  const leaves = nav.canGoBack
    ? nav.missing || entry?.parent || !listed
    : entry?.parent && above !== key;

  const main = screens[props.cta?.target ?? ''];
  const menu = (
    <Menu
      {...props}
      cta={main && maySee(main, me) ? props.cta : undefined}
      figure={figure}
      searchField={
        found && maySee(found, me) ? (
          <Field
            kind="search"
            label={label}
            value={key === target ? wanted : ''}
            onChange={lookFor}
            onSubmit={() => setMenuOpen(false)}
          />
        ) : null
      }
      wide={wide}
      onClose={() => setMenuOpen(false)}
      sections={menuOf(screens, me)}
      current={current}
      onPick={picked => {
        setMenuOpen(false);
        nav.go(picked);
      }}
    />
  );
  const page = (
    <View style={styles.fill}>
      {banner?.(nav.go)}
      {leaves ? (
        <Pressable
          role="button"
          onPress={back}
          style={[styles.back, { borderColor: theme.lineSoft, backgroundColor: theme.surf }]}
        >
          <Text style={[styles.backText, { color: theme.p700 }]}>← Back</Text>
        </Pressable>
      ) : null}
      <View role="main" style={styles.fill}>
        <ScreenBoundary key={nav.missing ?? identity(nav.place)}>
          {nav.missing || !entry ? (
            <UnknownScreen name={nav.missing ?? key} />
          ) : !maySee(entry, me) ? (
            <Plain title="This screen is not yours" text="Ask the owner if you need it." />
          ) : entry.ids?.some(id => params[id] === undefined) ? (
            <Plain title={entry.title} text="Open it from its list, so that it knows what to show.">
              {entry.parent ? (
                <Button label="Go to the list" onPress={() => nav.go(entry.parent ?? key)} />
              ) : null}
            </Plain>
          ) : (
            <FrameSearch value={key === target ? [wanted, lookFor] : undefined}>
              <FormPlace
                key={day}
                name={`${props.name} ${identity({ key, params: given })}`}
                visit={nav.place.visit}
              >
                <Unsent />
                <Who value={me}>
                  <entry.screen
                    {...given}
                    go={nav.go}
                    goInstead={nav.goInstead}
                    link={link}
                    back={back}
                    me={me}
                    showFigure={setFigure}
                  />
                </Who>
              </FormPlace>
            </FrameSearch>
          )}
        </ScreenBoundary>
      </View>
      <News />
      {/* In the colours of this app. */}
      <Dialogs />
    </View>
  );

  if (wide)
    return (
      <View style={[styles.fill, styles.row, { backgroundColor: theme.bg }, inSight]}>
        <View style={[styles.sidebar, { backgroundColor: theme.surf2, borderColor: theme.line }]}>
          {menu}
        </View>
        {page}
      </View>
    );

  return (
    <View style={[styles.fill, { backgroundColor: theme.surf }, inSight]}>
      <View style={[styles.header, { borderColor: theme.lineSoft, backgroundColor: theme.head }]}>
        <Pressable
          role="button"
          aria-label="Menu"
          onPress={() => setMenuOpen(true)}
          style={styles.menuButton}
        >
          <BrandMark />
          <Icon name="menu" size={14} color={theme.faint} />
        </Pressable>
        <View style={styles.fill}>
          <Text numberOfLines={1} style={[styles.name, { color: theme.ink }]}>
            {props.name}
          </Text>
          <Text
            numberOfLines={1}
            style={[styles.line, { color: figure ? theme.p700 : theme.faint }]}
          >
            {figure ?? props.line}
          </Text>
        </View>
        {props.onSwitch ? (
          <Pressable
            role="button"
            onPress={props.onSwitch}
            style={[styles.switch, { borderColor: theme.line }]}
          >
            <Text style={[styles.switchText, { color: theme.ink }]}>Switch</Text>
          </Pressable>
        ) : null}
        {props.shared ? null : (
          <Pressable role="button" onPress={props.onSignOut} hitSlop={10}>
            <Text style={[styles.logOut, { color: theme.p700 }]}>{me ? 'Log out' : 'Sign in'}</Text>
          </Pressable>
        )}
      </View>
      {page}
      {tabs.length ? (
        <View role="tablist" style={[styles.tabs, { borderColor: theme.lineSoft }]}>
          {tabs.map(tab => {
            const here = tab.key === key;
            return (
              <Pressable
                key={tab.key}
                role="tab"
                aria-label={tab.label}
                aria-selected={here}
                onPress={() => nav.go(tab.key)}
                style={styles.tab}
              >
                <View
                  style={[styles.tabBar, { backgroundColor: here ? theme.p600 : 'transparent' }]}
                />
                <Text
                  numberOfLines={1}
                  style={[
                    styles.tabText,
                    tabs.length > 5 && styles.narrow,
                    { color: here ? theme.p700 : theme.faint, fontWeight: here ? '700' : '500' },
                  ]}
                >
                  {tab.label}
                </Text>
              </Pressable>
            );
          })}
        </View>
      ) : null}
      {menuOpen ? (
        <Overlay onClose={() => setMenuOpen(false)} style={[styles.fill, styles.row]}>
          <View
            style={[styles.drawer, { backgroundColor: theme.surf }, inSight, { paddingRight: 0 }]}
            role="dialog"
            aria-label="Menu"
          >
            {menu}
          </View>
          <Pressable
            role="button"
            aria-label="Close menu"
            onPress={() => setMenuOpen(false)}
            style={styles.shade}
          />
          <Dialogs />
        </Overlay>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingLeft: 11,
    paddingRight: 20,
    paddingVertical: 7,
    borderBottomWidth: 1,
  },
  menuButton: {
    height: 44,
    paddingHorizontal: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
  },
  name: { fontSize: 14.5, fontWeight: '800', letterSpacing: -0.3 },
  line: { fontSize: 12 },
  switch: {
    borderWidth: 1,
    borderRadius: RADIUS.full,
    paddingHorizontal: 12,
    paddingVertical: 6,
  },
  switchText: { fontSize: 12.5, fontWeight: '700' },
  logOut: { fontSize: 13, fontWeight: '700' },
  back: { paddingHorizontal: 20, paddingVertical: 10, borderBottomWidth: 1 },
  backText: { fontSize: 14, fontWeight: '700' },
  tabs: { flexDirection: 'row', borderTopWidth: 1 },
  // As wide as its word needs: seven of them fit on a small phone.
  tab: {
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    gap: 4,
    paddingTop: 14,
    paddingBottom: 12,
  },
  tabBar: { width: 20, height: 3, borderRadius: 2 },
  tabText: { fontSize: 12 },
  narrow: { fontSize: 10.5 },
  sidebar: { width: 248, borderRightWidth: 1 },
  drawer: { width: '82%', maxWidth: 340 },
  shade: { flex: 1, backgroundColor: 'rgba(0,0,0,0.4)' },
});
