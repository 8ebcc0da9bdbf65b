/*
 * Shows one line in the warning colours with two links, to take the left words up again or to drop
 * them. The words and both actions come from `useUnsent`; nothing is held here.
 */
import { StyleSheet, View } from 'react-native';
import { Link } from './button';
import { useUnsent } from './drafts/left';
import { FONT, useTheme } from './theme';
import { Words } from './words';

/** Above a page: what somebody typed there before, and left. */
export function Unsent() {
  const theme = useTheme();
  const { words, goOn, drop } = useUnsent();
  // Stands after both hooks, which React needs called in the same order on every render.
  if (!words) return null;
  return (
    <View style={[styles.line, { backgroundColor: theme.warnBg, borderColor: theme.warnLine }]}>
      <Words numberOfLines={1} style={[styles.words, { color: theme.warnInk }]}>
        {words}
      </Words>
      <View style={styles.ends}>
        <Link label="Go on with it" onPress={goOn} />
        <Link label="Drop it" onPress={drop} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { paddingHorizontal: 20, paddingVertical: 4, borderBottomWidth: 1 },
  /** Far enough from each other. */
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  words: { fontSize: FONT.md, fontWeight: '700' },
});
