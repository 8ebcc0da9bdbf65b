/*
 * Lists invoices and today's payments, shows one invoice in full and records a payment on it. The
 * rows of the lists lead to the detail screen by invoice id; that screen offers the payment form
 * while something is owed, and the form goes back once the payment is taken. Balances, days
 * overdue and totals come ready in the answers and are not worked out here. No loaded invoice is
 * handed from screen to screen, so the detail and the form both load it by its id.
 */
import {
  Button,
  EntryForm,
  Lines,
  Link,
  Loaded,
  may,
  money,
  Note,
  Overpaid,
  owedTone,
  Page,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import {
  type InvoiceRow,
  METHODS,
  quoteInvoice,
  quoteInvoices,
  quoteOverdue,
  quoteOwed,
  quotePayment,
  quotePaymentsToday,
} from './calls';
import { lineRow, methodName, wordPill } from './looks';

/**
 * Shared by the three invoice lists, so a change here changes the search in all of them.
 */
const search = {
  hint: 'Search a number or customer',
  // Asks for no more than the two fields it reads, so rows of different shape fit as long as they
  // carry a number and a customer name.
  texts: ({ number, customer_name }: Pick<InvoiceRow, 'number' | 'customer_name'>) => [
    number,
    customer_name,
  ],
};

/**
 * The row keeps the full total on the right and adds the balance below only while it is above 0.
 * An invoice of 5000 with 2000 paid shows 5000 and, under it, a balance of 3000; once it is paid
 * in full, the 5000 stands alone.
 */
export const InvoicesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="All Invoices"
    load={useLoad(quoteInvoices)}
    rows={answer => answer.invoices}
    empty="No invoices yet"
    search={search}
    row={({ id, number, customer_name, date, due_date, total, balance, state }) => ({
      key: id,
      title: number,
      lines: [customer_name, `${date} | Due: ${due_date}`],
      right: money(total),
      under: balance > 0 ? `Bal: ${money(balance)}` : undefined,
      underTone: 'warn',
      pill: wordPill(state),
      onPress: () => go('qi-invoice-detail', { invoiceId: id }),
    })}
  />
);

/** What should have been paid by now, the longest first. */
export const OverdueScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Overdue Invoices"
    load={useLoad(quoteOverdue)}
    rows={answer => answer.invoices}
    empty="No overdue invoices"
    search={search}
    row={({ id, number, customer_name, due_date, balance, days_overdue }) => ({
      key: id,
      title: number,
      lines: [customer_name, `Due: ${due_date}`],
      right: money(balance),
      rightTone: 'bad',
      under: `${days_overdue} days overdue`,
      underTone: 'bad',
      tint: 'bad',
      // This list relies on its answer to hold overdue invoices only: the row prints
      // `days_overdue` without a check, where `OwedScreen` first tests that it is above 0.
      onPress: () => go('qi-invoice-detail', { invoiceId: id }),
    })}
  />
);

/** Everything that is still to be paid. */
export const OwedScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Owed"
    load={useLoad(quoteOwed)}
    rows={answer => answer.invoices}
    empty="Nothing owed"
    search={search}
    head={({ total_owed }) =>
      may('day', me) && (
        <StatGrid stats={[{ label: 'Total Owed', value: money(total_owed), tone: 'bad' }]} />
      )
    }
    row={({ id, number, customer_name, balance, total, days_overdue }) => ({
      key: id,
      title: number,
      lines: [customer_name, `of ${money(total)}`],
      right: money(balance),
      rightTone: 'bad',
      under: days_overdue > 0 ? `${days_overdue} days overdue` : undefined,
      underTone: 'bad',
      // Here the balance is the main figure and the total is the small "of" line, the other way
      // round from `InvoicesScreen`. The sum in `head` is the `total_owed` of the answer, not an
      // addition of the rows, and it needs the 'day' permission while the rows do not.
      onPress: () => go('qi-invoice-detail', { invoiceId: id }),
    })}
  />
);

/** One invoice, and what was paid on it. */
export function InvoiceDetailScreen({ invoiceId, go }: ScreenProps & { invoiceId: number }) {
  const load = useLoad(quoteInvoice, { invoice_id: invoiceId });
  // Stays undefined while loading and also when the answer holds no invoice. The title and the
  // pill are outside `Loaded`, so they have to cope with both.
  const { invoice } = load.data ?? {};
  // The 0 does more than fill a gap: it keeps "Record Payment" hidden until an invoice is known.
  // With a balance of 0 or below the button stays away too, so this screen offers no payment on a
  // settled invoice.
  const { balance = 0 } = invoice ?? {};
  return (
    <Page
      title={invoice?.number ?? 'Invoice'}
      action={invoice && <Pill {...wordPill(invoice.state)} />}
      footer={
        balance > 0 ? (
          <Button label="Record Payment" onPress={() => go('qi-record-payment', { invoiceId })} />
        ) : undefined
      }
    >
      <Loaded load={load}>
        {() =>
          invoice ? (
            <>
              <Link
                label={invoice.customer_name}
                onPress={() => go('qi-customer-detail', { customerId: invoice.customer_id })}
              />
              <Note>{`Date: ${invoice.date} | Due: ${invoice.due_date}`}</Note>
              <Rows label="Line Items" rows={(invoice.lines ?? []).map(lineRow)} />
              <Lines
                lines={[
                  { label: 'Total', value: money(invoice.total) },
                  { label: 'Paid', value: money(invoice.paid_amount), tone: 'good' },
                  {
                    label: 'Balance',
                    value: money(balance),
                    tone: owedTone(balance),
                    strong: true,
                  },
                ]}
              />
              {invoice.payments?.length ? (
                <Rows
                  label="Payments"
                  rows={invoice.payments.map(({ id, method, amount, date, reference }) => ({
                    key: id,
                    title: methodName(method),
                    lines: [reference ? `${date} | ${reference}` : date],
                    right: money(amount),
                    rightTone: 'good',
                  }))}
                />
              ) : null}
            </>
          ) : (
            <Note>Invoice not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** Takes money for one invoice. */
export function RecordPaymentScreen({ invoiceId, back }: ScreenProps & { invoiceId: number }) {
  // Loaded for the summary and for the overpayment hint only. The form stands outside `Loaded` and
  // takes `invoiceId` from the props, so it is there to type in before the invoice has come, or if
  // it never does.
  const load = useLoad(quoteInvoice, { invoice_id: invoiceId });
  // Without an invoice there is no balance to compare with, so `Overpaid` is not rendered until
  // this is set.
  const { invoice } = load.data ?? {};
  return (
    <Page title="Record Payment">
      <Loaded load={load}>
        {() =>
          invoice ? (
            <Rows
              rows={[
                {
                  title: invoice.customer_name,
                  lines: [invoice.number],
                  right: money(invoice.balance),
                  under: 'Balance',
                },
              ]}
            />
          ) : null
        }
      </Loaded>
      <EntryForm
        id={invoiceId}
        fields={{
          amount: {
            label: 'Amount (KSh) *',
            kind: 'amount',
            need: 'Enter a valid amount',
            hint: '0',
            big: true,
            autoFocus: true,
          },
          method: { label: 'Method', options: METHODS, start: 'mpesa' },
          reference: { label: 'Reference', kind: 'reference', hint: 'M-Pesa code, receipt #...' },
        }}
        call={quotePayment}
        entry={typed => ({ invoice_id: invoiceId, ...typed })}
        button="Record Payment"
        busyLabel="Recording..."
        refused="Failed"
        done={({ invoice_balance }) => {
          // Leaves the form first and then returns the message. The balance in it is the one the
          // call answered, not the loaded balance less the amount, so it also counts payments made
          // elsewhere in the meantime. If the answer has none, the second text is left undefined.
          back();
          return [
            'Payment Recorded',
            invoice_balance === undefined ? undefined : `Balance: ${money(invoice_balance)}`,
          ];
        }}
      >
        {({ amount }) => (invoice ? <Overpaid amount={amount} owed={invoice.balance} /> : null)}
      </EntryForm>
    </Page>
  );
}

/**
 * `by_method` becomes one tile for each of its keys, after the total: `{ mpesa: 3000 }` gives a
 * single extra tile of 3000. Its default matters, as `Object.entries` throws on undefined. Without
 * the 'day' permission the totals are hidden, but the rows still show their amounts.
 */
export const PaymentsTodayScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Payments Today"
    load={useLoad(quotePaymentsToday)}
    rows={answer => answer.payments}
    empty="No payments today"
    head={({ total, by_method = {} }) =>
      may('day', me) && (
        <StatGrid
          stats={[
            { label: 'Total', value: money(total), tone: 'good' },
            ...Object.entries(by_method).map(([method, amount]) => ({
              label: methodName(method),
              value: money(amount),
            })),
          ]}
        />
      )
    }
    row={({ id, invoice_id, invoice_number, customer_name, amount, method }) => ({
      key: id,
      title: invoice_number,
      lines: [customer_name],
      right: money(amount),
      rightTone: 'good',
      under: methodName(method),
      // Takes `invoice_id`, not `id`: the latter is the payment's own and serves as the key, which
      // keeps two payments on one invoice apart.
      onPress: () => go('qi-invoice-detail', { invoiceId: invoice_id }),
    })}
  />
);
