import { useState } from 'react';
import { Button, Choices, notice, Page, useSave } from '../kit';
import { requestExport } from './calls';

/** The business's records as a spreadsheet. */
export function ExportScreen() {
  const [period, setPeriod] = useState<'month' | 'all'>('month');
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
      <Choices
        label="Which records"
        value={period}
        onChange={setPeriod}
        options={[
          { value: 'month', label: 'This month' },
          { value: 'all', label: 'Everything, since setup' },
        ]}
      />
    </Page>
  );
}
