/*
 * Lists invoices and credit notes, and lets the user bill a whole period with one button. Both
 * invoice lists load the same call and share one way of drawing a row, so a change there shows in
 * both. The credit notes show their count to everybody who opens them, but their value only to
 * those with the `business` right.
 */
import {
  Button,
  FormCard,
  formatNumber,
  join,
  may,
  Note,
  RecordList,
  type RowItem,
  type ScreenProps,
  StatGrid,
  said,
  useLoad,
  useSave,
  wholeMoney,
  words,
} from '../../../kit';
import { type Invoice, wispCreditNotes, wispInvoices, wispInvoicesGenerate } from './calls';

/**
 * Takes `go` first and returns the function that draws a row, because `RecordList` passes a row
 * function the record and nothing to navigate with.
 */
const invoiceRow =
  (go: ScreenProps['go']) =>
  (one: Invoice): RowItem => ({
    key: one.id,
    title: one.subscriber_name,
    lines: [join(`${one.period_start} to ${one.period_end}`, words(one.status))],
    right: wholeMoney(one.total),
    onPress: () => go('subscriber', { id: one.subscriber_id }),
  });

/** Bills everybody for this period. */
export function GenerateInvoicesScreen({ go }: ScreenProps) {
  const invoices = useLoad(wispInvoices);
  // `useSave` supplies the button's behaviour through `generate.button`. The request is an empty
  // object: nobody picks a period or a subscriber here.
  const generate = useSave(wispInvoicesGenerate, {
    refused: 'Failed',
    done: () => said('Done.'),
  });
  return (
    <RecordList
      title="Generate invoices"
      above={
        <FormCard>
          <Note>
            Creates one invoice per active subscriber for the current billing period. Running it
            twice does not double-bill.
          </Note>
          <Button
            label="Generate this month's invoices"
            busyLabel="Working…"
            {...generate.button({})}
          />
        </FormCard>
      }
      load={invoices}
      empty="No invoices yet."
      section={() => 'Current'}
      row={invoiceRow(go)}
    />
  );
}

export const InvoicesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Invoices"
    load={useLoad(wispInvoices)}
    empty="No invoices yet. Generate them from the billing screen."
    row={invoiceRow(go)}
  />
);

/** Invoices that were cancelled. */
export const CreditNotesScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Credit notes"
    load={useLoad(wispCreditNotes)}
    rows={answer => answer.credit_notes}
    empty="No cancelled invoices."
    head={answer => (
      <StatGrid
        stats={[
          { label: 'Credit notes', value: formatNumber(answer.count) },
          may('business', me) && { label: 'Value', value: wholeMoney(answer.total), tone: 'warn' },
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.subscriber,
      lines: [`${one.period_start} to ${one.period_end}`],
      right: wholeMoney(one.total),
      rightTone: 'warn',
      // Opens the subscriber and not the note, whose own `id` is only the key of the row.
      onPress: () => go('subscriber', { id: one.subscriber_id }),
    })}
  />
);
