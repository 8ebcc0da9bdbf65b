import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { isWeb } from '../../api/settings';
import type { Me } from '../../api/signInCalls';
import { Button } from '../button';
import { Icon } from '../icons';
import { Pressable } from '../press';
import { FONT, useTheme } from '../theme';
import type { AppFrameProps } from './appFrame';
import { BrandMark } from './brandMark';
import { RefreshButton } from './refreshButton';
import { maySee, type ScreenTable } from './screens';

export interface MenuItem {
  label: string;
  /** A screen of this frame. */
  key?: string;
  /** Or a way out of it. */
  onPress?: () => void;
}

export interface MenuSection {
  /** The kind of business that it belongs to, where several share the menu. */
  kind?: string;
  title: string;
  items: readonly MenuItem[];
}

/** More items than this, and only the section in use stands open. */
const FOLD_ABOVE = 20;
/** So few screens of a kind need no sections. */
const FEW = 7;

/** The menu of a screen table, for one person. */
export function menuOf(screens: ScreenTable, me?: Me): MenuSection[] {
  const sections = new Map<string, MenuSection>();
  for (const [key, entry] of Object.entries(screens)) {
    const { kind, menu: title, title: label } = entry;
    if (!title || !maySee(entry, me)) continue;
    const name = `${kind} ${title}`;
    const items = sections.get(name)?.items ?? [];
    sections.set(name, { kind, title, items: [...items, { key, label }] });
  }
  return [...sections.values()];
}

interface MenuProps extends AppFrameProps {
  sections: readonly MenuSection[];
  current?: string;
  /** The kind of business in use, where several share the menu. */
  kind?: string;
  figure?: string;
  searchField?: ReactNode;
  /** Stands beside the page and not over it. */
  wide: boolean;
  onPick: (item: Pick<MenuItem, 'key' | 'onPress'>) => void;
}

/** What the sidebar and the phone's menu show. */
export function Menu(props: MenuProps) {
  const { sections, current, onPick, name, line, cta, roleNote, figure } = props;
  const theme = useTheme();
  const [touched, setTouched] = useState<Record<string, boolean>>({});
  const folds = sections.reduce((sum, { items }) => sum + items.length, 0) > FOLD_ABOVE;
  const isHere = ({ key }: MenuItem) => key !== undefined && key === current;
  /** Open is what the person opened, and what holds the screen in use, until they fold it. */
  const fold = (name: string, isOpen: boolean) => {
    const open = touched[name] ?? isOpen;
    return { open, onPress: () => setTouched({ ...touched, [name]: !open }) };
  };
  const entries = (items: readonly MenuItem[]) =>
    items.map(item => (
      <Entry
        key={item.key ?? item.label}
        label={item.label}
        here={isHere(item)}
        onPress={() => onPick(item)}
      />
    ));
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.menu}>
      {props.wide ? (
        <View style={styles.brand}>
          <BrandMark />
          <Text style={[styles.wordmark, { color: theme.ink }]}>Pelivox</Text>
        </View>
      ) : null}
      <View style={styles.top}>
        <View style={styles.who}>
          <Text style={[styles.name, { color: theme.ink }]}>{name}</Text>
          {props.kind ? (
            <Text style={[styles.figure, { color: theme.p700 }]}>{props.kind}</Text>
          ) : null}
          {line ? <Text style={[styles.line, { color: theme.faint }]}>{line}</Text> : null}
          {figure ? <Text style={[styles.figure, { color: theme.p700 }]}>{figure}</Text> : null}
        </View>
        {isWeb ? <RefreshButton /> : null}
      </View>
      {cta ? (
        <Button
          small
          label={cta.label}
          disabled={cta.target === current}
          onPress={() => onPick({ key: cta.target })}
        />
      ) : null}
      {props.searchField}
      <View style={styles.sections}>
        {[...new Set(sections.map(({ kind }) => kind))].map(kind => {
          const own = sections.filter(section => section.kind === kind);
          const all = own.flatMap(({ items }) => items);
          const drawn = own.map(({ title, items }, i) => {
            // Another kind opens with its daily work.
            const isFirst = Boolean(kind) && i === 0 && !all.some(isHere);
            const isOpen = !folds || isFirst || items.some(isHere);
            return (
              <Fold key={title} {...fold(`${kind} ${title}`, isOpen)} title={title}>
                {entries(items)}
              </Fold>
            );
          });
          if (!kind) return drawn;
          return (
            <Fold key={kind} big title={kind} {...fold(kind, kind === props.kind)}>
              <View style={[styles.kind, { borderColor: theme.line }]}>
                {all.length > FEW ? drawn : entries(all)}
              </View>
            </Fold>
          );
        })}
      </View>
      {roleNote ? <Text style={[styles.note, { color: theme.faint }]}>{roleNote}</Text> : null}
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

interface FoldProps {
  title: string;
  open: boolean;
  onPress: () => void;
  big?: boolean;
  children: ReactNode;
}

function Fold({ title, open, onPress, big, children }: FoldProps) {
  const theme = useTheme();
  const ink = { color: big ? theme.ink : theme.faint };
  return (
    <View style={styles.section}>
      <Pressable
        role="button"
        aria-label={title}
        aria-expanded={open}
        onPress={onPress}
        style={styles.sectionHead}
      >
        <Text style={[big ? styles.kindTitle : styles.sectionTitle, ink]}>{title}</Text>
        <View style={open && styles.turned}>
          <Icon name="caret" size={14} weight={2.2} color={theme.faint} />
        </View>
      </Pressable>
      {open ? children : null}
    </View>
  );
}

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

function MenuAction({ label, onPress }: { label: string; onPress: () => void }) {
  const theme = useTheme();
  return (
    <Pressable role="button" aria-label={label} onPress={onPress} style={styles.item}>
      <Text style={[styles.logOut, { color: theme.dim }]}>{label}</Text>
    </Pressable>
  );
}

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
  kind: { marginLeft: 12, borderLeftWidth: 1 },
  kindTitle: { fontSize: FONT.md, fontWeight: '800' },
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
