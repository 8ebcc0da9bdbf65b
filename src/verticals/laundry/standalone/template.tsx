import { StyleSheet, Text } from 'react-native';
import { Card, Note, Page, useTheme } from '../../../kit';

const RULE = '—'.repeat(14);

const TICKET = [
  'Kilimani · 0700 100 200',
  RULE,
  'Ticket  LD-1042',
  'Ann Wairimu',
  '6 pieces · wash & press',
  RULE,
  'Ready Thursday 4pm',
  RULE,
  'Paid KSh 1,200 · M-Pesa',
  'Thank you',
].join('\n');

/** The paper that a customer takes home. */
export function Template() {
  const theme = useTheme();
  return (
    <Page title="Customer ticket" line="Sample data: this is how a ticket looks.">
      <Card style={styles.paper}>
        <Text style={[styles.text, styles.name, { color: theme.ink }]}>USAFI LAUNDRY</Text>
        <Text style={[styles.text, { color: theme.dim }]}>{TICKET}</Text>
      </Card>
      <Note>
        The promised day is on the ticket, which is why an argument about turnaround is settled by
        looking at the paper rather than by remembering.
      </Note>
    </Page>
  );
}

const styles = StyleSheet.create({
  paper: { padding: 22, maxWidth: 320 },
  text: { fontFamily: 'monospace', fontSize: 13, lineHeight: 24 },
  name: { fontWeight: '700' },
});
