/*
 * Draws the whole window around one screen. useNavigation holds the place somebody is at, and its
 * key marks the menu entry and the tab, fills the search field and picks the page. Presses in the
 * menu, the tabs and the page come back through the same nav. Two pieces of state live here
 * because the page and the header or menu share them: whether the menu is open, and the figure
 * that a screen sends up.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackStep } from '../backStep';
import { Dialogs } from '../dialogs';
import { Field } from '../fields';
import { Overlay } from '../overlay';
import { Pressable } from '../press';
import { useTheme } from '../theme';
import type { AppFrameProps } from './frameProps';
import { Header } from './header';
import { Menu, menuOf } from './menu';
import { useNavigation } from './navigation';
import { useNeeds } from './needs';
import { OpenScreen } from './openScreen';
import { maySee } from './screens';
import { FrameSearch } from './search';
import { TabBar, tabsFor } from './tabs';
import { WIDE } from './wide';

/**
 * The frame of every app: on a wide window a sidebar beside the page, on a narrow one a header with
 * a menu, and tabs at the foot. The screen table says what there is.
 */
export function AppFrame(props: AppFrameProps) {
  const { screens, me } = props;
  // Its effect depends on screens and me. A table built anew on each render would restart the
  // timer every time, so hand in one that stays the same object.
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
  // start and startParams count on the first render alone, and a place found in props.kept goes
  // before them.
  const nav = useNavigation(screens, props.start, props.startParams, props.kept);
  const { key, query = '' } = nav.place;
  const tabs = tabsFor(me, screens, props.tabs);
  const [menuOpen, setMenuOpen] = useState(false);
  const [figure, setFigure] = useState<string>();
  useBackStep(menuOpen, () => setMenuOpen(false));

  // A target that the table lacks, or that this person may not see, gives false. The button or
  // search field is then left out.
  const isTheirs = (other = '') => Boolean(screens[other] && maySee(screens[other], me));
  const { label = '', target = '' } = props.search ?? {};
  // While the target is open without params, a search only replaces its query. Typing "a", "an",
  // "ann" from another screen adds one step of history, not three.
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
            value={key === target ? query : ''}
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
    <FrameSearch value={key === target ? [query, lookFor] : undefined}>
      <OpenScreen
        {...props}
        nav={nav}
        isShown={tabs.some(tab => tab.key === key) || (wide && Boolean(screens[key]?.menu))}
        showFigure={setFigure}
      />
    </FrameSearch>
  );

  // The page is the second child in both layouts, so React keeps the open screen and its state
  // when the window crosses WIDE. Anything put before it in one layout alone would make it start
  // over.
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

/**
 * The shade takes what the drawer leaves: of 400 points the drawer gets 328 and the shade 72. From
 * about 415 points on the drawer stays at 340.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  sidebar: { width: 248, borderRightWidth: 1 },
  drawer: { width: '82%', maxWidth: 340 },
  shade: { flex: 1, backgroundColor: 'rgba(0,0,0,0.4)' },
});
