import { Platform, StyleSheet, Text, View } from 'react-native';
import { Card, Note, Page, RADIUS, Tip, useTheme } from '../../kit';

const RULE = '—'.repeat(14);
const PAID = 'KSh 18,000';
const LINES = [
  'BARAKA RENTALS',
  'Kasarani · 0700 000 001',
  RULE,
  'Received from  Mary Wambui',
  'Unit  B4',
  'For  August rent',
  RULE,
  PAID,
  'M-Pesa · 3 August',
  RULE,
  'Balance carried  KSh 54,000',
];

/** What a rent receipt looks like. */
export function Template() {
  const theme = useTheme();
  return (
    <Page title="Receipt">
      <Note>Sample data: this is how a receipt looks.</Note>
      <Card style={styles.card}>
        <View style={[styles.paper, { backgroundColor: theme.surf2, borderColor: theme.line }]}>
          {LINES.map((line, i) => (
            <Text
              // biome-ignore lint/suspicious/noArrayIndexKey: a fixed list, with the same rule thrice
              key={i}
              style={[styles.line, line === PAID && styles.paid, { color: theme.ink }]}
            >
              {line}
            </Text>
          ))}
        </View>
      </Card>
      <Tip
        title="The balance carried is the line that matters"
        body="A tenant who pays one month while owing four should see both on the same piece of paper. That is the conversation, printed, without anyone having to start it."
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16 },
  paper: {
    maxWidth: 380,
    padding: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: RADIUS.xl,
  },
  line: {
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 13,
    lineHeight: 25,
  },
  paid: { fontWeight: '700' },
});
