/*
 * Draws the screen at nav.place with the banner above it and the back button where one is needed.
 * The key is looked up in the table, the declared params are picked out, and rights and ids are
 * checked before the screen itself is drawn. It sits in a boundary, so when it crashes the back
 * button and the messages around it remain.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '../button';
import { Dialogs, News } from '../dialogs';
import { FormPlace } from '../drafts/place';
import { Pressable } from '../press';
import { useTheme } from '../theme';
import { Unsent } from '../unsent';
import { Who } from '../who';
import { ScreenBoundary } from './boundary';
import { useDay } from './day';
import type { AppFrameProps } from './frameProps';
import { identity, type useNavigation } from './navigation';
import { Plain, UnknownScreen } from './plain';
import { maySee, type Params } from './screens';

interface OpenScreenProps extends AppFrameProps {
  nav: ReturnType<typeof useNavigation>;
  /** A tab, or the menu beside the page, shows that one is here. */
  isShown: boolean;
  showFigure: (figure?: string) => void;
}

/** The screen that somebody is on, with the way back from it. */
export function OpenScreen({ screens, me, nav, isShown, showFigure, ...frame }: OpenScreenProps) {
  const theme = useTheme();
  const day = useDay();
  const { key, params } = nav.place;
  const entry = screens[key];
  const names = [...(entry?.ids ?? []), ...(entry?.optional ?? [])];
  // Only declared names reach the screen. A missing one is undefined, which JSON leaves out, so it
  // does not alter the name of the FormPlace below.
  const given: Params = Object.fromEntries(names.map(name => [name, params[name]]));

  const parent = screens[entry?.parent ?? ''];
  // The parent if this person may see it, otherwise the first screen of the frame.
  const above = (parent && maySee(parent, me) && entry?.parent) || frame.start;
  const isAboutOne = Object.values(given).some(value => value !== undefined);
  // With a history, only a top screen that a tab or the sidebar shows goes without the button.
  // Without one, a cow opened directly still gets a way to its list.
  const hasBack = nav.canGoBack
    ? !entry || entry.parent || isAboutOne || !isShown
    : entry?.parent && above !== key;
  const back = () => (nav.canGoBack ? nav.back() : nav.go(above));

  // Undefined tells a screen to offer no link, as the person may not go there. A key that the
  // table lacks still gets one, and leads to UnknownScreen.
  const link = (to: string, withParams?: Params) =>
    !screens[to] || maySee(screens[to], me) ? () => nav.go(to, withParams) : undefined;

  // The order matters: maySee needs an entry, and rights come before ids, so that nobody is sent
  // to the list of a screen that is not theirs.
  const screen = () => {
    if (!entry) return <UnknownScreen name={key} />;
    if (!maySee(entry, me))
      return <Plain title="This screen is not yours" text="Ask the owner if you need it." />;
    if (entry.ids?.some(id => params[id] === undefined))
      return (
        <Plain title={entry.title} text="Open it from its list, so that it knows what to show.">
          {entry.parent ? (
            <Button label="Go to the list" onPress={() => nav.go(entry.parent ?? key)} />
          ) : null}
        </Plain>
      );
    return (
      <FormPlace
        key={day}
        name={`${frame.name} ${identity({ key, params: given })}`}
        called={nav.place.called}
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
            showFigure={showFigure}
          />
        </Who>
      </FormPlace>
    );
  };
  return (
    <View style={styles.fill}>
      {frame.banner?.(nav.go)}
      {hasBack ? (
        <Pressable
          role="button"
          onPress={back}
          style={[styles.back, { borderColor: theme.lineSoft, backgroundColor: theme.surf }]}
        >
          <Text style={[styles.backText, { color: theme.p700 }]}>← Back</Text>
        </Pressable>
      ) : null}
      <View role="main" style={styles.fill}>
        <ScreenBoundary key={identity(nav.place)}>{screen()}</ScreenBoundary>
      </View>
      <News />
      {/* In the colours of this app. */}
      <Dialogs />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  back: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 20, borderBottomWidth: 1 },
  backText: { fontSize: 14, fontWeight: '700' },
});
