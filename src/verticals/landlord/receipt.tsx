/*
 * Draws a fixed sample receipt and a tip beneath it, without loading anything.
 */
import { Page, Paper, Tip } from '../../kit';

/**
 * Parts the blocks of the receipt with fourteen dashes. Only lines that begin with "KSh" turn
 * bold: the amount paid does, the balance does not, since its "KSh" comes later.
 */
const RULE = '—'.repeat(14);

/** What a rent receipt looks like. */
export const TemplateScreen = () => (
  <Page title="Receipt" line="Sample data: this is how a receipt looks.">
    <Paper
      lines={[
        'BARAKA RENTALS',
        'Kasarani · 0700 000 001',
        RULE,
        'Received from  Mary Wambui',
        'Unit  B4',
        'For  August rent',
        RULE,
        'KSh 18,000',
        'M-Pesa · 3 August',
        RULE,
        'Balance carried  KSh 54,000',
      ]}
      bold={line => line.startsWith('KSh')}
    />
    <Tip
      title="The balance carried is the line that matters"
      body="A tenant who pays one month while owing four should see both on the same piece of paper. That is the conversation, printed, without anyone having to start it."
    />
  </Page>
);
