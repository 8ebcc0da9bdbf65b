/*
 * Shows a fixed example of the paper ticket, built from the lines below without loading anything.
 */
import { Note, Page, Paper } from '../../../kit';

const RULE = '—'.repeat(14);

/**
 * The order is the layout, from top to bottom. The screen prints the entry at index 0 in bold, so
 * the shop name has to stay first.
 */
const TICKET = [
  'USAFI LAUNDRY',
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
];

/** The paper that a customer takes home. */
export const TemplateScreen = () => (
  <Page title="Customer ticket" line="Sample data: this is how a ticket looks.">
    <Paper lines={TICKET} bold={(_, i) => i === 0} />
    <Note>
      The promised day is on the ticket, which is why an argument about turnaround is settled by
      looking at the paper rather than by remembering.
    </Note>
  </Page>
);
