/*
 * Draws a card per kind with its count, a wide area that adds one and a minus that takes one away.
 * It keeps no counts itself: countOf gives the number to show and onChange passes the new one up,
 * so the display changes once the parent has stored it and renders again.
 */
import { StyleSheet, Text, View } from 'react-native';
import { FONT, humanize, Pressable, RADIUS, SectionLabel, useTheme } from '../../../kit';

interface TallyProps {
  label: string;
  /**
   * Also used as React keys, so a kind may not appear twice.
   */
  kinds: readonly string[];
  countOf: (kind: string) => number;
  /**
   * Gets the new count, not the step: at 3 pieces a tap sends 4 and the minus sends 2.
   */
  onChange: (kind: string, count: number) => void;
}

/** Counts pieces by kind: a tap on a kind adds one, its minus takes one away. */
export function Tally({ label, kinds, countOf, onChange }: TallyProps) {
  const theme = useTheme();
  return (
    <View>
      <SectionLabel>{label}</SectionLabel>
      <View style={styles.kinds}>
        {kinds.map(kind => {
          // At 0 the card has no minus, which keeps a count from going below zero, and shows +
          // where the number would stand.
          const count = countOf(kind);
          const ink = count ? theme.p700 : theme.ink;
          const look = count
            ? { backgroundColor: theme.p50, borderColor: theme.p500 }
            : { backgroundColor: theme.surf, borderColor: theme.line };
          return (
            <View key={kind} style={[styles.kind, look]}>
              {count ? (
                <Pressable
                  repeats
                  role="button"
                  aria-label={`One ${kind} less`}
                  onPress={() => onChange(kind, count - 1)}
                  style={styles.less}
                >
                  <Text style={[styles.sign, { color: ink }]}>−</Text>
                </Pressable>
              ) : null}
              <Pressable
                repeats
                role="button"
                aria-label={humanize(kind)}
                onPress={() => onChange(kind, count + 1)}
                style={styles.more}
              >
                <Text style={[styles.name, { color: ink }]}>{humanize(kind)}</Text>
                <Text style={[styles.sign, { color: count ? ink : theme.faint }]}>
                  {count || '+'}
                </Text>
              </Pressable>
            </View>
          );
        })}
      </View>
    </View>
  );
}

/**
 * In a width of 360, two cards of 140 and the gap fit and a third does not, so both grow to 176.
 */
const styles = StyleSheet.create({
  kinds: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  kind: {
    flexDirection: 'row',
    flexGrow: 1,
    flexBasis: 140,
    minHeight: 48,
    borderWidth: 1.5,
    borderRadius: RADIUS.xl,
  },
  less: { width: 40, alignItems: 'center', justifyContent: 'center' },
  more: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
  },
  name: { fontSize: FONT.md, fontWeight: '700' },
  sign: { fontSize: FONT.xl, fontWeight: '800' },
});
