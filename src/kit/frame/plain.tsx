/*
 * Draws a centred, scrollable page that only says something: a heading, an optional line of text
 * and whatever children follow. The page for an unknown screen is built on it, with fixed wording
 * and the name put into the text.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { FONT, useTheme } from '../theme';

export function UnknownScreen({ name }: { name: string }) {
  return (
    <Plain
      title="This screen isn't available"
      text={`Nothing is wired to "${name}". Your records are safe — go back and try another item.`}
    />
  );
}

/** A page that only says something. */
export function Plain(props: { title: string; text?: string; children?: ReactNode }) {
  const theme = useTheme();
  // An empty text leaves out its line just as a missing one does, so no gap is left for it.
  return (
    <ScrollView contentContainerStyle={styles.plain}>
      <Text role="heading" style={[styles.plainTitle, { color: theme.ink }]}>
        {props.title}
      </Text>
      {props.text ? (
        <Text style={[styles.plainText, { color: theme.dim }]}>{props.text}</Text>
      ) : null}
      {props.children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  plain: { padding: 40, gap: 8, alignItems: 'center' },
  plainTitle: {
    fontSize: FONT['2xl'],
    fontWeight: '800',
    textAlign: 'center',
  },
  plainText: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
