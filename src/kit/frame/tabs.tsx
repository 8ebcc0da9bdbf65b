/*
 * Works out which tabs a person gets and draws them. `tabsFor` filters the offered tabs by what
 * the person may see and fills up from the menu when too few are left. `TabBar` draws a list of
 * tabs, marks the current one and reports a press through `onPick`; it keeps no state of its own.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { Me } from '../../api/signInCalls';
import { Pressable } from '../press';
import { useTheme } from '../theme';
import type { Tab } from './frameProps';
import { menuOf } from './menu';
import { maySee, type ScreenTable } from './screens';

/** A rider who may open next to none of the tabs finds his own screens there. */
export function tabsFor(
  me: Me | undefined,
  screens: ScreenTable,
  tabs: readonly Tab[] = [],
): readonly Tab[] {
  // A key without an entry in the screen table stays, as it has no purpose to check.
  const mine = tabs.filter(({ key }) => !screens[key] || maySee(screens[key], me));
  // Where no tabs were offered, none are made up from the menu.
  if (!tabs.length || mine.length > 1) return mine;
  // The tab that is left is taken out here, or it would stand there twice under one React key.
  const others = menuOf(screens, me)
    .flatMap(({ items }) => items)
    .filter(({ key }) => key !== mine[0]?.key);
  // One tab left stays in front of at most three from the menu; with none left, up to four come
  // from there.
  return [...mine, ...others].slice(0, 4);
}

interface TabBarProps {
  tabs: readonly Tab[];
  current: string;
  onPick: (key: string) => void;
}

/** The screens that people open all day, at the foot of a phone. */
export function TabBar({ tabs, current, onPick }: TabBarProps) {
  const theme = useTheme();
  const { width, fontScale } = useWindowDimensions();
  // The limit grows with the font size: at a scale of 1.2, six tabs turn narrow below 420 points.
  const isNarrow = tabs.length > 5 && width < 350 * fontScale;
  if (!tabs.length) return null;
  return (
    <View role="tablist" style={[styles.tabs, { borderColor: theme.lineSoft }]}>
      {tabs.map(({ key, label }) => {
        const here = key === current;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-label={label}
            aria-selected={here}
            onPress={() => onPick(key)}
            style={styles.tab}
          >
            <View style={[styles.tabBar, { backgroundColor: here ? theme.p600 : 'transparent' }]} />
            <Text
              numberOfLines={1}
              style={[
                styles.tabText,
                isNarrow && styles.narrow,
                { color: here ? theme.p700 : theme.faint, fontWeight: here ? '700' : '500' },
              ]}
            >
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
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
});
