import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useForget } from './drafts/left';
import { Icon, type IconName } from './icons';
import { Pressable } from './press';
import { FONT, RADIUS, useTheme } from './theme';
import { tw } from './tokens';

interface ButtonProps {
  label: string;
  /** Without it there is no button: `link('buyers')` gives nothing where that screen is not theirs. */
  onPress?: () => void;
  /** Not ready yet: dimmed, takes no presses. */
  disabled?: boolean;
  /** Its call is running: says `busyLabel` and takes no presses. */
  busy?: boolean;
  busyLabel?: string;
  icon?: IconName;
  secondary?: boolean;
  danger?: boolean;
  /** For a button inside a row. */
  small?: boolean;
  /** Whose it is, of many with this label. It is said, and not shown. */
  whose?: string;
}

export function Button(props: ButtonProps) {
  const theme = useTheme();
  const { label, onPress, busy, busyLabel = 'Saving...', icon, secondary, danger, small } = props;
  if (!onPress && !props.disabled) return null;
  const words = busy ? busyLabel : label;
  const off = props.disabled || busy;
  /** In a row it keeps its size: nothing moves there under the next press. */
  const keepsSize = small && busy;
  const [fill, ink] = off
    ? [theme.surf2, theme.faint]
    : secondary
      ? [theme.surf, danger ? theme.bad : theme.ink]
      : [danger ? tw.red700 : theme.p600, theme.onPrimary];
  const color = keepsSize ? 'transparent' : ink;
  return (
    <Pressable
      role="button"
      aria-label={props.whose ? `${words}, ${props.whose}` : words}
      aria-disabled={Boolean(off)}
      aria-busy={Boolean(busy)}
      disabled={off}
      whose={props.whose}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        small && styles.small,
        { backgroundColor: fill, opacity: pressed ? 0.9 : 1 },
        secondary && { borderWidth: 1, borderColor: theme.line },
      ]}
    >
      {busy && !small ? <ActivityIndicator size="small" color={ink} /> : null}
      {icon && (small || !busy) ? <Icon name={icon} size={17} weight={2.4} color={color} /> : null}
      <Text style={[styles.label, small && styles.smallLabel, { color }]}>
        {keepsSize ? label : words}
      </Text>
      {keepsSize ? (
        <Text
          numberOfLines={1}
          style={[styles.label, styles.smallLabel, styles.over, { color: ink }]}
        >
          {words}
        </Text>
      ) : null}
    </Pressable>
  );
}

/** Words that can be pressed. */
export function Link({ label, onPress }: Pick<ButtonProps, 'label' | 'onPress'>) {
  const theme = useTheme();
  if (!onPress) return null;
  return (
    <Pressable role="button" aria-label={label} onPress={onPress} hitSlop={8} style={styles.link}>
      <Text style={[styles.linkLabel, { color: theme.p700 }]}>{label}</Text>
    </Pressable>
  );
}

/** Buttons beside each other, under a form. */
export function ButtonRow({ children }: { children: ReactNode }) {
  return <View style={styles.buttonRow}>{children}</View>;
}

/** The two ends of every small form: "Cancel" and the button that saves. */
export function FormButtons(props: {
  label: string;
  onPress: () => void;
  onCancel: () => void;
  /** What "Cancel" empties, where other forms stand on the page. */
  forms?: readonly string[];
  disabled?: boolean;
  busy?: boolean;
  busyLabel?: string;
  danger?: boolean;
}) {
  const { onCancel, forms, ...save } = props;
  const forget = useForget(forms);
  const cancel = () => {
    forget();
    onCancel();
  };
  return (
    <ButtonRow>
      <Button label="Cancel" secondary disabled={save.busy} onPress={cancel} />
      <Button {...save} />
    </ButtonRow>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    borderRadius: RADIUS.xl,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  small: { minHeight: 44, paddingHorizontal: 14, borderRadius: RADIUS.lg },
  label: { fontSize: FONT.lg, fontWeight: '800', textAlign: 'center' },
  smallLabel: { fontSize: FONT.md },
  over: { position: 'absolute', left: 2, right: 2 },
  link: { minHeight: 44, marginVertical: -6, justifyContent: 'center', alignSelf: 'flex-start' },
  linkLabel: { fontSize: FONT.md, fontWeight: '700' },
  buttonRow: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
});
