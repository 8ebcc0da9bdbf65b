import { type ReactNode, type RefObject, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Me } from '../../api/signInCalls';
import { useBackStep } from '../backStep';
import type { ChoicesProps } from '../choices';
import { Dialogs } from '../dialogs';
import { Field } from '../fields';
import { Overlay } from '../overlay';
import { Pressable } from '../press';
import { useTheme } from '../theme';
import { Header } from './header';
import { Menu, menuOf } from './menu';
import { type Stay, useNavigation } from './navigation';
import { useNeeds } from './needs';
import { OpenScreen } from './openScreen';
import { maySee, type Params, type ScreenTable } from './screens';
import { FrameSearch } from './search';
import { type Tab, TabBar, tabsFor } from './tabs';
import { WIDE } from './wide';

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

/**
 * The frame of every app: on a wide window a sidebar beside the page, on a narrow one a header with
 * a menu, and tabs at the foot. The screen table says what there is.
 */
export function AppFrame(props: AppFrameProps) {
  const { screens, me } = props;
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
  const { key, wanted = '' } = nav.place;
  const tabs = tabsFor(me, screens, props.tabs);
  const [menuOpen, setMenuOpen] = useState(false);
  const [figure, setFigure] = useState<string>();
  useBackStep(menuOpen, () => setMenuOpen(false));

  const isTheirs = (other = '') => Boolean(screens[other] && maySee(screens[other], me));
  const { label = '', target = '' } = props.search ?? {};
  const lookFor = (text: string) => nav.search(target, text);
  const menu = (
    <Menu
      {...props}
      cta={isTheirs(props.cta?.target) ? props.cta : undefined}
      figure={figure}
      searchField={
        isTheirs(target) ? (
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
      current={key}
      onPick={picked => {
        setMenuOpen(false);
        nav.go(picked);
      }}
    />
  );
  const page = (
    <FrameSearch value={key === target ? [wanted, lookFor] : undefined}>
      <OpenScreen
        {...props}
        nav={nav}
        isShown={tabs.some(tab => tab.key === key) || (wide && Boolean(screens[key]?.menu))}
        showFigure={setFigure}
      />
    </FrameSearch>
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
      <Header {...props} figure={figure} onMenu={() => setMenuOpen(true)} />
      {page}
      <TabBar tabs={tabs} current={key} onPick={nav.go} />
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
  sidebar: { width: 248, borderRightWidth: 1 },
  drawer: { width: '82%', maxWidth: 340 },
  shade: { flex: 1, backgroundColor: 'rgba(0,0,0,0.4)' },
});
