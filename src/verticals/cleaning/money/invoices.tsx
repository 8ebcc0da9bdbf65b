/*
 * Bills a month in two steps, and lists the invoices by status. The generate screen holds the
 * chosen month and the month last previewed; the preview is asked for only once its button is
 * pressed, and the second button sends the period on display. Success leads on to the invoice
 * list, whose own button leads back to generating.
 */
import { useState } from 'react';
import {
  Button,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  tw,
  useChoice,
  useLoad,
  useSave,
} from '../../../kit';
import { chip, useMonth } from '../looks';
import { cleaningInvoiceGenerate, cleaningInvoicePreview, cleaningInvoices } from './calls';

/** Shows who would be billed for a month, and then bills them. */
export function GenerateInvoicesScreen({ goInstead }: ScreenProps) {
  const [period, steps] = useMonth();
  const [previewed, show] = useState('');
  const month = JSON.stringify(period);
  // Stepping to another month drops the preview while rendering, so the old rows cannot be billed
  // under the new month. With `{"month":5,"year":2024}` previewed and June chosen, the strings
  // differ, the state is emptied, and the load gets null until the button is pressed again.
  // Strings are compared because `monthOf` builds a new object each time, which would never equal
  // the last one.
  if (previewed && previewed !== month) show('');
  const preview = useLoad(cleaningInvoicePreview, previewed ? period : null, {
    refused: 'Failed to preview',
  });
  const generate = useSave(cleaningInvoiceGenerate, {
    refused: 'Failed to generate',
    done: ({ count = 0 }) => {
      said('Generated', `${count} invoices generated.`);
      goInstead('invoices');
    },
  });
  return (
    <Page title="Generate Invoices" line="Billing Month">
      {steps}
      <Button
        label="Preview Invoices"
        onPress={() => (previewed ? preview.reload() : show(month))}
      />
      <Loaded load={preview}>
        {({ count = 0, total, items = [] }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Total billing amount',
                  value: money(total),
                  tone: 'good',
                  sub: `${count} invoices to generate`,
                },
              ]}
            />
            <Rows
              rows={items.map(one => ({
                key: one.client_id,
                title: one.client_name,
                right: money(one.amount),
              }))}
            />
            <Button label={`Generate ${count} Invoices`} {...generate.button(period)} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

const STATUSES = { all: 'All', draft: 'Draft', sent: 'Sent', paid: 'Paid', overdue: 'Overdue' };

export function InvoicesScreen({ go }: ScreenProps) {
  // The word 'all' is only for the chips: it becomes undefined, so the request names no status,
  // while 'paid' is sent as it is.
  const [status, chips] = useChoice('all', STATUSES);
  return (
    <RecordList
      title="Invoices"
      action={<Button small label="Generate" onPress={() => go('generate-invoices')} />}
      above={chips}
      load={useLoad(cleaningInvoices, { status: status === 'all' ? undefined : status })}
      rows={answer => answer.invoices}
      empty="No invoices found"
      search={{ hint: 'Search invoices...', texts: one => [one.client_name, one.number] }}
      row={one => ({
        key: one.id,
        title: one.client_name,
        lines: [`Invoice # ${one.number || '-'} | ${one.period || '-'}`],
        right: money(one.amount),
        pill: chip(one.status, { paid: 'good', overdue: 'bad', sent: tw.blue600 }),
      })}
    />
  );
}
