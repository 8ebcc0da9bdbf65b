/*
 * Draws the bar above the page on a narrow window. It keeps no state: the menu button calls
 * onMenu, with which AppFrame opens its drawer, and the buttons on the right call the handlers
 * passed in. The way out is left off when the phone is shared, while the foot of the menu still
 * has it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '../icons';
import { Pressable } from '../press';
import { RADIUS, useTheme } from '../theme';
import { BrandMark } from './brandMark';
import type { AppFrameProps } from './frameProps';

interface HeaderProps extends AppFrameProps {
  /** Kept in view by a screen, in the place of the line. */
  figure?: string;
  onMenu: () => void;
}

/** On a phone: whose app this is, the way into the menu and the way out. */
export function Header({ name, line, figure, me, onMenu, ...props }: HeaderProps) {
  // A figure takes the place of the line and is drawn in the stronger colour. Only undefined or
  // null falls back to the line; an empty figure leaves that row blank.
  const theme = useTheme();
  return (
    <View style={[styles.header, { borderColor: theme.lineSoft, backgroundColor: theme.head }]}>
      <Pressable role="button" aria-label="Menu" onPress={onMenu} style={styles.menuButton}>
        <BrandMark />
        <Icon name="menu" size={14} color={theme.faint} />
      </Pressable>
      <View style={styles.fill}>
        <Text numberOfLines={1} style={[styles.name, { color: theme.ink }]}>
          {name}
        </Text>
        <Text numberOfLines={2} style={[styles.line, { color: figure ? theme.p700 : theme.faint }]}>
          {figure ?? line}
        </Text>
      </View>
      {props.onSwitch ? (
        <Pressable role="button" onPress={props.onSwitch} style={styles.way}>
          <Text style={[styles.switch, { borderColor: theme.line, color: theme.ink }]}>Switch</Text>
        </Pressable>
      ) : null}
      {props.shared ? null : (
        <Pressable role="button" onPress={props.onSignOut} style={styles.way}>
          <Text style={[styles.logOut, { color: theme.p700 }]}>{me ? 'Log out' : 'Sign in'}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The buttons are 44 high though their text is small, so that a finger can hit them. Long names
 * are cut to one line and keep the row from growing.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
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
  way: { minHeight: 44, justifyContent: 'center' },
  switch: {
    borderWidth: 1,
    borderRadius: RADIUS.full,
    paddingHorizontal: 12,
    paddingVertical: 6,
    fontSize: 12.5,
    fontWeight: '700',
  },
  logOut: { fontSize: 13, fontWeight: '700' },
});
