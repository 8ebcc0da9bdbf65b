/*
 * Draws lines of text one under another on a dashed card, in a fixed-width font so that columns
 * set with spaces stay aligned.
 */
import { Platform, StyleSheet, Text } from 'react-native';
import { Card } from './blocks';
import { RADIUS, useTheme } from './theme';

interface PaperProps {
  lines: readonly string[];
  /**
   * Gets the text and its index from 0, so a line can be bold for what it says or where it stands.
   */
  bold: (line: string, i: number) => boolean;
}

/** A receipt as it looks on paper. */
export function Paper({ lines, bold }: PaperProps) {
  const theme = useTheme();
  return (
    <Card style={{ ...styles.paper, backgroundColor: theme.bg }}>
      {lines.map((line, i) => (
        <Text
          // biome-ignore lint/suspicious/noArrayIndexKey: the lines of a paper stay where they are
          key={i}
          style={[styles.text, { color: theme.ink, fontWeight: bold(line, i) ? '700' : '400' }]}
        >
          {line}
        </Text>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  paper: { padding: 20, borderStyle: 'dashed', borderRadius: RADIUS.xl, maxWidth: 380 },
  text: {
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 13,
    lineHeight: 24,
  },
});
