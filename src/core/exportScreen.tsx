/*
 * Shows the form for an export as a sample: the button only puts up a message, and no request is
 * made.
 */
import { Button, Note, Page, said, useChoice } from '../kit';

/** How the owner will ask for the records as a spreadsheet. */
export function ExportScreen() {
  // Only the control is used; the chosen value is skipped, as nothing is sent.
  const [, periods] = useChoice(
    'month',
    { month: 'This month', all: 'Everything, since setup' },
    'Which records',
  );
  return (
    <Page
      title="Export everything"
      line="Her records, as a spreadsheet, whenever she wants them."
      footer={
        <Button label="Send it to WhatsApp" onPress={() => said('Sample data: nothing was sent')} />
      }
    >
      <Note>Sample data: this form shows how it works and sends nothing.</Note>
      {periods}
    </Page>
  );
}
