import { Button, notice, Page, useChoice, useSave } from '../kit';
import { requestExport } from './calls';

/** The business's records as a spreadsheet. */
export function ExportScreen() {
  const [period, periods] = useChoice(
    'month',
    { month: 'This month', all: 'Everything, since setup' },
    'Which records',
  );
  const send = useSave(requestExport, {
    refused: 'The export could not be made',
    done: ({ message }) => notice('Export', message),
  });
  return (
    <Page
      title="Export everything"
      line="Her records, as a spreadsheet, whenever she wants them."
      footer={
        <Button
          label="Send it to WhatsApp"
          busy={send.sending()}
          busyLabel="Sending..."
          onPress={() => send.send({ period })}
        />
      }
    >
      {periods}
    </Page>
  );
}
