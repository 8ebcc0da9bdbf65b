/*
 * Lists the invoices, makes those of the current month and shows a single one with its payments.
 * Rows of the list and of the freshly made invoices both lead by id to the detail screen, which
 * loads the invoice itself because those rows carry neither amounts per kind of worker nor
 * payments. From there the same id leads on to recording a payment.
 */
import { useState } from 'react';
import {
  Button,
  humanize,
  join,
  Lines,
  Loaded,
  money,
  Note,
  notice,
  owedTone,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  tw,
  useLoad,
  useSave,
} from '../../../kit';
import { filled, thisMonth } from '../looks';
import { type Invoice, labourBill, labourInvoice, labourInvoices, type MadeInvoice } from './calls';

/**
 * "draft" has no entry, so its pill is given no ink.
 */
const STATUS: Record<string, string> = {
  sent: tw.blue600,
  partial: 'warn',
  paid: 'good',
  overdue: 'bad',
};

const periodOf = (invoice: Pick<Invoice, 'period_start' | 'period_end'>) =>
  `${invoice.period_start} – ${invoice.period_end}`;

/** What the clients were billed. */
export function InvoiceListScreen({ go, link }: ScreenProps) {
  const invoices = useLoad(labourInvoices);
  return (
    <RecordList
      title="Invoices"
      action={<Button small label="Generate" onPress={link('labour-generate-invoices')} />}
      load={invoices}
      empty="No invoices yet"
      search={{ hint: 'Search a client', texts: one => [one.client_name, one.period_start] }}
      row={invoice => ({
        key: invoice.id,
        title: invoice.client_name,
        lines: [periodOf(invoice)],
        right: money(invoice.total),
        under: invoice.balance > 0 ? `Balance: ${money(invoice.balance)}` : undefined,
        underTone: 'bad',
        pill: { text: humanize(invoice.status), ink: STATUS[invoice.status] },
        onPress: () => go('labour-invoice-detail', { id: invoice.id }),
      })}
    />
  );
}

/** Makes invoices of the attendance that was not billed yet. */
export function GenerateInvoicesScreen({ go }: ScreenProps) {
  // Undefined until the first answer, then an array. An empty array still counts as made: the page
  // then shows "0 invoice(s) generated" and no longer offers the button to generate.
  const [made, setMade] = useState<MadeInvoice[]>();
  // The button sends the whole calendar month up to its last day, also when it is pressed on the
  // 10th.
  const save = useSave(labourBill, {
    done: ({ invoices }) => {
      setMade(invoices);
      // The answer holds only new invoices, so an empty one means that nothing was left to bill,
      // not that the request failed.
      if (!invoices.length) notice('Info', 'All invoices already generated for this period');
    },
  });
  return (
    <Page
      title="Generate Monthly Invoices"
      line="Generate invoices for all sites based on attendance this month."
    >
      {made ? (
        <>
          <Rows
            label={`${made.length} invoice(s) generated`}
            rows={made.map(invoice => ({
              key: invoice.id,
              title: invoice.client_name,
              lines: [`${invoice.guard_days} guard days, ${invoice.cleaner_days} cleaner days`],
              right: money(invoice.total),
              onPress: () => go('labour-invoice-detail', { id: invoice.id }),
            }))}
          />
          <Button label="View All Invoices" onPress={() => go('labour-invoices')} />
        </>
      ) : (
        <Button label="Generate Invoices" {...save.button(thisMonth())} />
      )}
    </Page>
  );
}

/** One invoice, and what came in for it. */
export function InvoiceDetailScreen({ id, go }: ScreenProps & { id: number }) {
  const file = useLoad(labourInvoice, { id });
  // Undefined while the invoice loads and also when the answer holds none; the second case ends in
  // the note "Invoice not found".
  const invoice = file.data?.invoice;
  return (
    <Page title={invoice?.client_name ?? 'Invoice'} line={invoice && periodOf(invoice)}>
      <Loaded load={file}>
        {() =>
          invoice ? (
            <>
              <Lines lines={linesOf(invoice)} />
              <Button label="Record Payment" onPress={() => go('labour-record-payment', { id })} />
              <Rows
                label={`Payments (${invoice.payments?.length ?? 0})`}
                rows={(invoice.payments ?? []).map(payment => ({
                  key: payment.id,
                  title: money(payment.amount),
                  lines: [join(humanize(payment.method), payment.reference)],
                  right: payment.date,
                }))}
              />
            </>
          ) : (
            <Note>Invoice not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * `filled` drops empty texts and undefined but keeps 0. An invoice with 0 guard days therefore
 * still says so, while an adjustment of 0 is turned into '' and loses its line; one of -500 is
 * shown. The screen above can use this constant because it calls it only while rendering, after
 * the whole module has loaded.
 */
const linesOf = (invoice: Invoice) =>
  filled([
    { label: 'Guard Days', value: invoice.guard_days },
    { label: 'Guard Amount', value: money(invoice.guard_amount) },
    { label: 'Cleaner Days', value: invoice.cleaner_days },
    { label: 'Cleaner Amount', value: money(invoice.cleaner_amount) },
    { label: 'Adjustments', value: invoice.adjustments ? money(invoice.adjustments) : '' },
    { label: 'Total', value: money(invoice.total), strong: true },
    { label: 'Paid', value: money(invoice.paid_amount) },
    {
      label: 'Balance',
      value: money(invoice.balance),
      strong: true,
      tone: owedTone(invoice.balance),
    },
    { label: 'Status', value: invoice.status },
    { label: 'Due Date', value: invoice.due_date },
  ]);
