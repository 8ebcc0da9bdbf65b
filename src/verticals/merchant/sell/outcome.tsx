import { StyleSheet, Text, View } from 'react-native';
import { Button, FONT, plural, RADIUS, useTheme } from '../../../kit';
import { nameOf } from './sale';
import type { Till } from './till';

/** What became of the sales before this one: the last is saved and can be undone, others wait. */
export function Outcome({ till }: { till: Till }) {
  const theme = useTheme();
  const { saved, saving, undo, undoing, begun, retry } = till;
  const [oldest, ...more] = till.unsaved;
  return (
    <>
      {oldest ? (
        <View
          role="alert"
          style={[styles.strip, { backgroundColor: theme.warnBg, borderColor: theme.warnLine }]}
        >
          <View style={styles.text}>
            <Text style={[styles.title, { color: theme.warnInk }]}>
              {`Not saved yet: ${nameOf(oldest.sale)}`}
            </Text>
            <Text style={{ color: theme.warnInk }}>
              {oldest.refusal ?? 'No answer yet. It is kept here and counts once.'}
            </Text>
            {more.length ? (
              <Text style={{ color: theme.warnInk }}>
                {plural(more.length, 'more waits', 'more wait')}
              </Text>
            ) : null}
          </View>
          <Button
            small
            secondary
            label={oldest.refusal ? 'Change' : 'Try again'}
            disabled={Boolean(oldest.refusal) && begun}
            onPress={() => retry(oldest)}
          />
        </View>
      ) : null}
      {saved || saving ? (
        <View style={[styles.strip, { backgroundColor: theme.p50, borderColor: theme.p200 }]}>
          <Text role="status" style={[styles.title, styles.text, { color: theme.p700 }]}>
            {saving ? 'Saving...' : `✓ ${saved}`}
          </Text>
          {undo && !saving ? (
            <Button
              small
              secondary
              label="Undo"
              busy={undoing}
              busyLabel="Undoing..."
              onPress={undo}
            />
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
