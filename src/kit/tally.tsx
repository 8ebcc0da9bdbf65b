import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Caption } from './blocks';
import { Pressable } from './press';
import { FONT, RADIUS, useTheme } from './theme';

interface CounterProps {
  label: string;
  /** A second line: a price. */
  sub?: string;
  value: number;
  onChange: (count: number) => void;
}

/** Counts pieces: a tap anywhere adds one, the minus takes one away. */
export function Counter({ label, sub, value, onChange }: CounterProps) {
  const theme = useTheme();
  const ink = value ? theme.p700 : theme.ink;
  const look = value
    ? { backgroundColor: theme.p50, borderColor: theme.p500 }
    : { backgroundColor: theme.surf, borderColor: theme.line };
  return (
    <View style={[styles.counter, look]}>
      <Pressable
        repeats
        role="button"
        aria-label={label}
        onPress={() => onChange(value + 1)}
        style={StyleSheet.absoluteFill}
      />
      {/* Keeps its place at 0: it never appears where somebody is tapping to add. */}
      <Pressable
        repeats
        role="button"
        aria-label={`One ${label} less`}
        aria-disabled={!value}
        onPress={() => value && onChange(value - 1)}
        style={styles.less}
      >
        <Text style={[styles.sign, { color: value ? ink : theme.line }]}>−</Text>
      </Pressable>
      <View style={[styles.names, styles.seen]}>
        <Text style={[styles.name, { color: ink }]}>{label}</Text>
        {sub ? <Text style={[styles.sub, { color: theme.dim }]}>{sub}</Text> : null}
      </View>
      <Text style={[styles.sign, styles.count, styles.seen, { color: ink }]}>{value || ''}</Text>
      <Text style={[styles.sign, styles.plus, styles.seen, { color: value ? ink : theme.faint }]}>
        +
      </Text>
    </View>
  );
}

/** Counters side by side: what is in a bag, kind by kind. */
export function Tally({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={label}>
      <Caption>{label}</Caption>
      <View style={styles.tally}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  tally: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  counter: {
    flexDirection: 'row',
    alignItems: 'center',
    flexGrow: 1,
    flexBasis: 150,
    minHeight: 48,
    paddingRight: 4,
    borderWidth: 1.5,
    borderRadius: RADIUS.xl,
  },
  /** Shows what lies under a finger without taking the press. */
  seen: { pointerEvents: 'none' },
  names: { flex: 1, paddingVertical: 6 },
  name: { fontSize: FONT.md, fontWeight: '700' },
  sub: { fontSize: FONT.sm },
  less: { alignSelf: 'stretch', width: 36, alignItems: 'center', justifyContent: 'center' },
  sign: { fontSize: FONT.xl, fontWeight: '800' },
  count: { minWidth: 20, textAlign: 'center' },
  plus: { width: 26, textAlign: 'center' },
});
