/*
 * Shows what clients owe and pay: open invoices, today's billing, overdue clients, the age of the
 * arrears and the collection rate. Each screen loads one report and shows the totals that come
 * with it, so no sums are made here and a total is not worked out again from the rows. Only the
 * owed list writes: opening a row gives a payment form for that invoice, which starts at cash,
 * asks for a reference only with M-Pesa, and sends an empty reference as undefined. Its total
 * needs the `day` permission, while the rows and the payment do not.
 */
import {
  daysBetween,
  EntryForm,
  Lines,
  Loaded,
  may,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  today,
  tw,
  useLoad,
  wholeMoney,
} from '../../kit';
import {
  itArrears,
  itArrearsAging,
  itBillingToday,
  itCollection,
  itInvoicePay,
  itInvoicesOwed,
} from './calls';
import { CLIENT_SEARCH, invoicePill, METHODS } from './looks';

/** Every invoice that is not paid, and the payment that settles it. */
export const OwedInvoicesScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Owed / Unsettled"
    load={useLoad(itInvoicesOwed)}
    rows={({ invoices }) => invoices}
    head={({ total }) =>
      may('day', me) && <StatGrid stats={[{ label: 'Total Owed', value: wholeMoney(total) }]} />
    }
    empty={['All settled', 'No outstanding invoices']}
    search={CLIENT_SEARCH}
    row={({ id, client_name, total, due_date }) => {
      // Counts the days from the due date to today, so a positive number means late. An invoice
      // due five days ago shows "5d overdue"; one due today gives 0 and shows no note, because the
      // test below is strictly above zero. With no due date the count is set to 0, so the row has
      // neither a "Due" line nor a note, and `daysBetween` is not called with an empty value. The
      // count is made on the device while the row is drawn, unlike the arrears list, where
      // `days_overdue` comes with the data.
      const late = due_date ? daysBetween(due_date, today()) : 0;
      return {
        key: id,
        title: client_name,
        lines: [due_date && `Due: ${due_date}`],
        right: wholeMoney(total),
        under: late > 0 ? `${late}d overdue` : undefined,
        underTone: 'bad',
      };
    }}
    openLabel="Settle"
    open={({ id }, onClose) => (
      <EntryForm
        id={id}
        onClose={onClose}
        fields={{
          method: { label: 'Paid by', options: METHODS, start: 'cash' },
          ref: { label: 'M-Pesa ref', kind: 'reference', when: { method: 'mpesa' } },
        }}
        call={itInvoicePay}
        entry={({ method, ref }) => ({ id, method, ref: ref || undefined })}
        button="Record Payment"
        busyLabel="Recording..."
        refused="Could not record payment"
        done={({ invoice }) => [
          'Payment Recorded',
          invoice && `Payment recorded — ${wholeMoney(invoice.total)}`,
        ]}
      />
    )}
  />
);

/** What was billed today, and what came in. */
export const TodayBillingScreen = () => (
  <RecordList
    title="Today's Billing"
    load={useLoad(itBillingToday)}
    failed="Could not load billing"
    rows={({ invoices }) => invoices}
    head={({ invoiced, collected, owed }) => (
      <StatGrid
        stats={[
          { label: 'Invoiced', value: wholeMoney(invoiced) },
          { label: 'Collected', value: wholeMoney(collected), tone: 'good' },
          { label: 'Owed', value: wholeMoney(owed), tone: 'bad' },
        ]}
      />
    )}
    empty="No billing today"
    row={({ id, client_name, total, payment_state }) => ({
      key: id,
      title: client_name,
      lines: [wholeMoney(total)],
      pill: invoicePill(payment_state),
    })}
  />
);

/** Who is late with paying, and by how much. */
export const ArrearsScreen = () => (
  <RecordList
    title="Arrears"
    load={useLoad(itArrears)}
    rows={({ overdue }) => overdue}
    head={({ total }) =>
      total ? (
        <StatGrid stats={[{ label: 'Total Overdue', value: wholeMoney(total), tone: 'bad' }]} />
      ) : null
    }
    empty="No arrears"
    search={CLIENT_SEARCH}
    row={({ client_name, amount, days_overdue }) => ({
      title: client_name,
      right: wholeMoney(amount),
      rightTone: 'bad',
      under: `${days_overdue}d overdue`,
      underTone: days_overdue > 30 ? 'bad' : 'warn',
    })}
  />
);

/** How old the arrears are. */
export const ArrearsAgingScreen = () => (
  <Page title="Arrears Aging">
    <Loaded load={useLoad(itArrearsAging)}>
      {({ buckets: { d30, d60, d90, current } = {} }) => (
        <Lines
          lines={[
            { label: '0-30 days', value: wholeMoney(d30) },
            { label: '31-60 days', value: wholeMoney(d60), tone: 'warn' },
            { label: '61-90 days', value: wholeMoney(d90), tone: tw.orange700 },
            { label: '90+ days', value: wholeMoney(current), tone: 'bad' },
          ]}
        />
      )}
    </Loaded>
  </Page>
);

/** How much of what was billed has come in. */
export const CollectionRateScreen = () => (
  <Page title="Collection Rate">
    <Loaded load={useLoad(itCollection)}>
      {({ rate_pct, billed, collected }) => (
        <>
          <StatGrid stats={[{ label: 'Collection Rate', value: `${rate_pct}%` }]} />
          <StatGrid
            stats={[
              { label: 'Billed', value: wholeMoney(billed) },
              { label: 'Collected', value: wholeMoney(collected), tone: 'good' },
            ]}
          />
        </>
      )}
    </Loaded>
  </Page>
);
