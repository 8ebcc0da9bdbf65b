/*
 * Draws up to two strips above the pay bar, from state that the till holds. The first shows a sale
 * that was turned down and hands it back to the till through mend. The second follows the latest
 * sale from "Saving..." to its summary, which the till drops after 15 seconds, and "Undo" goes
 * with it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button, FONT, plural, RADIUS, useTheme } from '../../../kit';
import type { Till } from './till';

/** What became of the sales before this one: the last can be undone, a refused one be put right. */
export function Outcome({ till }: { till: Till }) {
  const theme = useTheme();
  const { saved, saving, undo, begun, mend } = till;
  // With three refused sales the first is shown and two are counted as waiting. With none, oldest
  // is undefined and the strip is left out.
  const [oldest, ...more] = till.refused;
  // "Change" is disabled once a sale is begun, because mend puts the refused sale in its place.
  // "Undo" hides while saving, since it would still belong to the sale before.
  return (
    <>
      {oldest ? (
        <View
          role="alert"
          style={[styles.strip, { backgroundColor: theme.warnBg, borderColor: theme.warnLine }]}
        >
          <View style={styles.text}>
            <Text style={[styles.title, { color: theme.warnInk }]}>
              {`Not saved yet: ${oldest.title}`}
            </Text>
            <Text style={{ color: theme.warnInk }}>{oldest.reason}</Text>
            {more.length ? (
              <Text style={{ color: theme.warnInk }}>
                {plural(more.length, 'more waits', 'more wait')}
              </Text>
            ) : null}
          </View>
          <Button small secondary label="Change" disabled={begun} onPress={() => mend(oldest)} />
        </View>
      ) : null}
      {saved || saving ? (
        <View style={[styles.strip, { backgroundColor: theme.p50, borderColor: theme.p200 }]}>
          <Text role="status" style={[styles.title, styles.text, { color: theme.p700 }]}>
            {saving ? 'Saving...' : saved}
          </Text>
          {undo && !saving ? (
            <Button small secondary label="Undo" busyLabel="Undoing..." {...undo} />
          ) : null}
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingVertical: 3,
    paddingLeft: 12,
    paddingRight: 3,
    borderWidth: 1,
    borderRadius: RADIUS.xl,
  },
  text: { flex: 1, paddingVertical: 5 },
  title: { fontSize: FONT.md, fontWeight: '700' },
});
