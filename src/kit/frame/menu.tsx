/*
 * Turns the screen table into titled sections and draws them with the person's name, the main
 * button, the search field and the actions at the foot. menuOf does the choosing by rights, and
 * Menu draws what it is given without checking again. A press on an entry goes up through onPick,
 * and the caller both closes the menu and moves on. The only state kept here is which sections
 * somebody has folded or unfolded by hand.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { may } from '../../api/rights';
import { isWeb } from '../../api/settings';
import type { Me } from '../../api/signInCalls';
import { Button } from '../button';
import { Choices } from '../choices';
import { humanize } from '../format';
import { Icon } from '../icons';
import { Pressable } from '../press';
import { FONT, useTheme } from '../theme';
import { BrandMark } from './brandMark';
import type { AppFrameProps } from './frameProps';
import { RefreshButton } from './refreshButton';
import { maySee, type ScreenTable } from './screens';

interface MenuItem {
  key: string;
  label: string;
}

interface MenuSection {
  title: string;
  items: readonly MenuItem[];
}

/** More items than this, and only the section in use stands open. */
const FOLD_ABOVE = 20;

/** The menu of a screen table, for one person. */
export function menuOf(screens: ScreenTable, me?: Me): MenuSection[] {
  // A Map keeps the order in which titles first came up. Screens with the menus Money, Cows, Money
  // give Money with two items, then Cows.
  const sections = new Map<string, MenuSection>();
  for (const [key, entry] of Object.entries(screens)) {
    const { menu: title, title: label } = entry;
    // A screen without a menu title is reached in other ways and is not listed. As a section is
    // only made for an item that passed this line, none is ever empty.
    if (!title || !maySee(entry, me)) continue;
    const items = sections.get(title)?.items ?? [];
    sections.set(title, { title, items: [...items, { key, label }] });
  }
  return [...sections.values()];
}

interface MenuProps extends AppFrameProps {
  sections: readonly MenuSection[];
  /**
   * The key of the open screen. It may be one that no section lists, and then no entry is marked.
   */
  current?: string;
  figure?: string;
  searchField?: ReactNode;
  /** Stands beside the page and not over it. */
  wide: boolean;
  /**
   * Gets a screen key, from an entry or from the main button. Menu does not call onClose along
   * with it, so the caller has to close the drawer.
   */
  onPick: (key: string) => void;
  onClose: () => void;
}

/** What the sidebar and the phone's menu show. */
export function Menu(props: MenuProps) {
  const { sections, current, onPick, name, line, cta, roleNote, figure, kinds } = props;
  const theme = useTheme();
  // Holds only the titles that were pressed. In the drawer it is forgotten on closing, as the
  // whole menu is taken down; in the sidebar it lasts.
  const [touched, setTouched] = useState<Record<string, boolean>>({});
  // Counts the items of all sections together: with 20 everything stands open, with 21 the folding
  // begins.
  const folds = sections.reduce((sum, { items }) => sum + items.length, 0) > FOLD_ABOVE;
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.menu}>
      {props.wide ? (
        <View style={styles.brand}>
          <BrandMark />
          <Text style={[styles.wordmark, { color: theme.ink }]}>Pelivox</Text>
        </View>
      ) : null}
      {kinds ? (
        <Choices
          {...kinds}
          quiet
          optional
          onChange={(kind, name) => {
            // Closes in any case, so picking the kind that is already open just leads back to the
            // page.
            props.onClose();
            if (kind !== kinds.value) kinds.onChange(kind, name);
          }}
        />
      ) : null}
      <View style={styles.top}>
        <View style={styles.who}>
          <Text style={[styles.name, { color: theme.ink }]}>{name}</Text>
          {line ? <Text style={[styles.line, { color: theme.faint }]}>{line}</Text> : null}
          {props.me ? (
            <Text style={[styles.sectionTitle, { color: theme.faint }]}>
              {humanize(props.me.role || 'owner')}
            </Text>
          ) : null}
          {figure ? <Text style={[styles.figure, { color: theme.p700 }]}>{figure}</Text> : null}
        </View>
        {isWeb ? <RefreshButton /> : null}
      </View>
      {cta ? (
        <Button
          small
          label={cta.label}
          disabled={cta.target === current}
          onPress={() => onPick(cta.target)}
        />
      ) : null}
      {props.searchField}
      <View style={styles.sections}>
        {sections.map(({ title, items }) => {
          const isInUse = items.some(({ key }) => key === current);
          // What somebody pressed wins, also when it is false. With "||" in place of "??" the
          // section in use could not be folded, as it would open again at once.
          const open =
            touched[title] ?? (!folds || isInUse || Boolean(props.open?.includes(title)));
          return (
            <Fold
              key={title}
              title={title}
              open={open}
              onPress={() => setTouched({ ...touched, [title]: !open })}
            >
              {items.map(({ key, label }) => (
                <Entry key={key} label={label} here={key === current} onPress={() => onPick(key)} />
              ))}
            </Fold>
          );
        })}
      </View>
      {/* It is about those who don't see it. */}
      {roleNote && !may('day', props.me) ? (
        <Text style={[styles.note, { color: theme.faint }]}>{roleNote}</Text>
      ) : null}
      <View style={styles.foot}>
        {props.onToggleTheme ? (
          <MenuAction
            label={theme.mode === 'dark' ? 'Light colours' : 'Dark colours'}
            onPress={props.onToggleTheme}
          />
        ) : null}
        {props.onSwitch ? <MenuAction label="Switch" onPress={props.onSwitch} /> : null}
        <MenuAction label={props.me ? 'Log out' : 'Sign in'} onPress={props.onSignOut} />
      </View>
    </ScrollView>
  );
}

/**
 * Fold keeps no state of its own: Menu decides on open, and onPress asks it to change.
 */
interface FoldProps {
  title: string;
  open: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The entries of a closed section are not drawn at all, so a screen reader does not come across
 * them either.
 */
function Fold({ title, open, onPress, children }: FoldProps) {
  const theme = useTheme();
  return (
    <View style={styles.section}>
      <Pressable
        role="button"
        aria-label={title}
        aria-expanded={open}
        onPress={onPress}
        style={styles.sectionHead}
      >
        <Text style={[styles.sectionTitle, { color: theme.faint }]}>{title}</Text>
        <View style={open && styles.turned}>
          <Icon name="caret" size={14} weight={2.2} color={theme.faint} />
        </View>
      </Pressable>
      {open ? children : null}
    </View>
  );
}

/**
 * One line that leads to a screen. The pressed colour comes last in the styles, so it also shows
 * on the entry that is marked as current.
 */
function Entry({ label, here, onPress }: { label: string; here: boolean; onPress: () => void }) {
  const theme = useTheme();
  const ink = { color: here ? theme.p700 : theme.dim, fontWeight: here ? '800' : '600' } as const;
  return (
    <Pressable
      role="link"
      aria-label={label}
      aria-current={here ? 'page' : undefined}
      onPress={onPress}
      style={({ pressed }) => [
        styles.item,
        here && { backgroundColor: theme.p50 },
        pressed && { backgroundColor: theme.surf2 },
      ]}
    >
      <Text style={[styles.itemText, ink]}>{label}</Text>
    </Pressable>
  );
}

/**
 * An action at the foot. It does something and leads to no screen of the table, hence a button
 * where Entry is a link.
 */
function MenuAction({ label, onPress }: { label: string; onPress: () => void }) {
  const theme = useTheme();
  return (
    <Pressable role="button" aria-label={label} onPress={onPress} style={styles.item}>
      <Text style={[styles.logOut, { color: theme.dim }]}>{label}</Text>
    </Pressable>
  );
}

/**
 * sectionTitle also styles the role under the name, and logOut every action at the foot. A change
 * to either shows in both places.
 */
const styles = StyleSheet.create({
  menu: { paddingHorizontal: 16, paddingVertical: 20, gap: 14 },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 12 },
  wordmark: { fontSize: 22, fontWeight: '700', letterSpacing: -0.7 },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
  who: { flex: 1, gap: 2, paddingHorizontal: 12 },
  name: { fontSize: FONT.xl, fontWeight: '800', letterSpacing: -0.4 },
  line: { fontSize: FONT.sm },
  figure: { fontSize: FONT.md, fontWeight: '800' },
  sections: { gap: 4 },
  section: { gap: 2 },
  sectionHead: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    minHeight: 40,
  },
  sectionTitle: {
    fontSize: 11,
    letterSpacing: 1.2,
    fontWeight: '800',
    textTransform: 'uppercase',
  },
  turned: { transform: [{ rotate: '180deg' }] },
  item: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    minHeight: 38,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 9,
  },
  itemText: { fontSize: 14, flexShrink: 1 },
  note: { fontSize: FONT.sm, lineHeight: 18, paddingHorizontal: 12 },
  foot: { gap: 2 },
  logOut: { fontSize: 13, fontWeight: '700' },
});
