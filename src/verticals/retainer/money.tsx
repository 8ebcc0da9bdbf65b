/*
 * Covers the money side of retainers: taking a payment, the day's payments, revenue, arrears,
 * collection rate and invoices. The reading screens load one answer and lay it out, and some show
 * totals only if may allows it for the current user. The payment and invoice forms take their
 * client field from useClientField and pass the typed values to a call. After that, done decides
 * what comes next: the payment form moves on to the day's payments, while the invoice screen swaps
 * its form for the bill.
 */
import { useState } from 'react';
import {
  Bars,
  Button,
  EntryForm,
  FormCard,
  formatDay,
  join,
  Lines,
  Loaded,
  labelOf,
  may,
  money,
  Note,
  Overpaid,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  today,
  tw,
  useLoad,
} from '../../kit';
import {
  type Age,
  type Billed,
  METHODS,
  type Method,
  retainerAging,
  retainerArrears,
  retainerBill,
  retainerInvoices,
  retainerPayment,
  retainerRate,
  retainerRevenue,
  retainerStatement,
  retainerToday,
} from './calls';
import { goodIf, invoiceRow, methodName, tenth } from './looks';
import { useClientField } from './time';

/**
 * Object.keys is typed as plain strings, hence the cast. The order of METHODS sets the order both
 * of the choices in the payment form and of the totals on the day's screen.
 */
const methods = Object.keys(METHODS) as Method[];

interface MaybeClient extends ScreenProps {
  /**
   * Absent when the screen is opened without a client, as from the dashboard's quick actions; the
   * user then picks one in the form.
   */
  clientId?: number;
}

/** Beside it, a typing slip of ten times too much is seen. */
const Outstanding = ({ client_id, amount }: { client_id: number; amount: number }) => (
  <Loaded load={useLoad(retainerStatement, { client_id })}>
    {({ total_owed = 0 }) => (
      <>
        <Note>{`Outstanding: ${money(total_owed)}`}</Note>
        <Overpaid amount={amount} owed={total_owed} />
      </>
    )}
  </Loaded>
);

/**
 * Outstanding is a component of its own because it loads by client, and a hook may not be called
 * conditionally. It is mounted once a client is chosen, and gets 0 as the amount until one is
 * typed.
 */
export function RecordPaymentScreen({ clientId, goInstead }: MaybeClient) {
  // The field goes into the form, and its options are read again in done to find the client's
  // name. The state is drawn above the form.
  const { field, state } = useClientField(clientId);
  return (
    <Page title="Record Payment">
      {state}
      <EntryForm
        fields={{
          client_id: field,
          amount: {
            label: 'Amount (KSh) *',
            kind: 'whole',
            hint: '50000',
            need: 'Enter a valid amount',
            big: true,
          },
          method: {
            label: 'Method',
            options: methods.map(value => ({ value, label: METHODS[value] })),
            start: 'mpesa',
            stays: true,
          },
          reference: {
            label: 'Reference',
            kind: 'reference',
            hint: 'M-Pesa receipt or bank ref',
          },
        }}
        call={retainerPayment}
        button="Record Payment"
        done={(_, { client_id, amount }) => {
          // Navigation comes first, and the returned pair is the heading and text of the message.
          // That text joins the client's name with the amount, which are both taken from the typed
          // values, since the call's answer is ignored.
          goInstead('rt-payments-today');
          return [
            'Payment recorded',
            join(labelOf(field.options, Number(client_id)), money(amount)),
          ];
        }}
      >
        {({ client_id, amount = 0 }) =>
          client_id ? <Outstanding client_id={client_id} amount={amount} /> : null
        }
      </EntryForm>
    </Page>
  );
}

/**
 * The totals in the head appear only if may grants 'day'; otherwise the head yields a plain false,
 * which React draws as nothing. The tiles come from the full list of methods and not from the
 * answer, so a method without payments today still has its tile.
 */
export const PaymentsTodayScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Payments Today"
    load={useLoad(retainerToday)}
    rows={answer => answer.payments}
    empty="No payments today"
    head={({ total, by_method }) =>
      may('day', me) && (
        <>
          <StatGrid stats={[{ label: 'Total', value: money(total), tone: 'good' }]} />
          <StatGrid
            stats={methods.map(method => ({
              label: METHODS[method],
              value: money(by_method?.[method]),
            }))}
          />
        </>
      )
    }
    row={({ id, client, amount, method, reference, period }) => ({
      key: id,
      title: client,
      lines: [join(methodName(method), reference || 'No ref', period)],
      right: money(amount),
      rightTone: 'good',
    })}
  />
);

export const MonthlyRevenueScreen = () => (
  <Page title="Monthly Revenue">
    <Loaded load={useLoad(retainerRevenue)}>
      {({ total_collected, total_billed, total_overage, by_client = [] }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Collected', value: money(total_collected), tone: 'good' },
              { label: 'Billed', value: money(total_billed) },
              { label: 'Overage', value: money(total_overage) },
            ]}
          />
          <Rows
            label="By Client"
            rows={by_client.map(({ name, collected }) => ({
              title: name,
              right: money(collected),
              rightTone: 'good',
            }))}
          />
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * The total needs the 'day' right, and without it the line is an empty string. A client without a
 * last payment date reads "Never", which also keeps formatDay from being called without a date.
 */
export const ArrearsScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Arrears"
    line={({ total }) => (may('day', me) ? `Total: ${money(total)}` : '')}
    load={useLoad(retainerArrears)}
    rows={answer => answer.clients}
    empty="No arrears - all clients current!"
    emptyTone="good"
    row={({ id, name, amount_due, days_overdue, last_payment_date }) => ({
      key: id,
      title: name,
      lines: [
        `${days_overdue} days overdue | Last paid: ${last_payment_date ? formatDay(last_payment_date) : 'Never'}`,
      ],
      right: money(amount_due),
      rightTone: 'bad',
      tint: 'bad',
      onPress: () => go('rt-client-detail', { clientId: id }),
    })}
  />
);

/**
 * Each age is a key into the answer twice over: into totals for the sum and into the answer itself
 * for the list of clients. The array order is the order on screen for the tiles and the lists
 * alike.
 */
const AGES: { age: Age; label: string; tone: string }[] = [
  { age: 'current', label: 'Current (0-7 days)', tone: 'warn' },
  { age: 'd30', label: '1-30 days', tone: tw.orange600 },
  { age: 'd60', label: '31-60 days', tone: 'bad' },
  { age: 'd90', label: '90+ days', tone: tw.red800 },
];

/**
 * Walks AGES twice, first for the sums and then for the clients behind them. Spreading the rest of
 * each entry hands its label and tone to the tile. A group missing from the answer becomes an
 * empty list and shows "None" instead of breaking map.
 */
export const AgingScreen = ({ go, me }: ScreenProps) => (
  <Page title="Arrears Aging">
    <Loaded load={useLoad(retainerAging)}>
      {answer => (
        <>
          {may('day', me) ? (
            <StatGrid
              stats={AGES.map(({ age, ...look }) => ({
                ...look,
                value: money(answer.totals?.[age]),
              }))}
            />
          ) : null}
          {AGES.map(({ age, label }) => (
            <Rows
              key={age}
              label={label}
              empty="None"
              rows={(answer[age] ?? []).map(({ id, name, amount_due }) => ({
                key: id,
                title: name,
                right: money(amount_due),
                rightTone: 'bad',
                onPress: () => go('rt-client-detail', { clientId: id }),
              }))}
            />
          ))}
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * The rate arrives as a percentage and is not worked out from the two sums shown under it. The
 * tone turns good at 80 itself: 80 is good and 79 is bad. In the trend, each month's rate_pct is
 * renamed to share so that it does not hide the current month's figure.
 */
export const CollectionRateScreen = () => (
  <Page title="Collection Rate">
    <Loaded load={useLoad(retainerRate)}>
      {({ rate_pct = 0, collected, billed, by_month = [] }) => (
        <>
          <StatGrid
            stats={[
              {
                label: 'This month',
                value: `${rate_pct}%`,
                sub: `${money(collected)} of ${money(billed)}`,
                tone: goodIf(rate_pct >= 80),
              },
            ]}
          />
          <Bars
            label="6-Month Trend"
            bars={by_month.map(({ month, rate_pct: share }) => ({
              label: month,
              value: `${share}%`,
              share,
            }))}
          />
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * Passes the client's name to invoiceRow, as this list mixes clients; the client detail screen
 * leaves it out because its title already says it.
 */
export const InvoicesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Invoices"
    action={<Button small label="+ Generate" onPress={() => go('rt-generate-invoice')} />}
    load={useLoad(retainerInvoices)}
    rows={answer => answer.invoices}
    empty="No invoices yet"
    row={invoice => invoiceRow(invoice, invoice.client)}
  />
);

/** Bills a client this month: the fee, and the hours beyond it. */
export function GenerateInvoiceScreen({ clientId }: MaybeClient) {
  // Held as state, not read from the prop each time, so that it can be cleared after a bill. The
  // prop counts for the first render alone.
  const [from, setFrom] = useState(clientId);
  // Builds the text for a client from the fee and the hours used, so the user sees any overage
  // before billing. With 12.25 hours of 20, the second part reads "12.3h / 20h".
  const { field, state } = useClientField(
    from,
    ({ retainer_amount, hours_this_month: hours, hours_included }) =>
      `${money(retainer_amount)} | ${tenth(hours)}h / ${hours_included ?? 0}h`,
  );
  // Decides which half of the screen is drawn: undefined shows the form, and a value shows the
  // finished bill. The client's name is added to the answer for the heading of that bill.
  const [bill, setBill] = useState<Billed & { client?: string }>();
  // The first seven characters of the day string hold the year and month. The same value is shown
  // in the page line and sent with the request, so the user sees the period that is billed.
  const period_month = today().slice(0, 7);
  return (
    <Page title="Generate Invoice" line={`Period: ${period_month}`}>
      {bill ? (
        <>
          <Lines
            label={bill.client}
            lines={[
              { label: 'Number', value: bill.invoice_number },
              { label: 'Retainer', value: money(bill.retainer) },
              {
                label: 'Overage',
                value: `${tenth(bill.overage_hours)} hrs = ${money(bill.overage_amount)}`,
              },
              { label: 'Total', value: money(bill.total), strong: true },
            ]}
          />
          <Button
            secondary
            label="Generate Another"
            onPress={() => {
              // Dropping the bill brings the form back, and clearing the starting client as well
              // lets the next invoice begin without the last one chosen.
              setBill(undefined);
              setFrom(undefined);
            }}
          />
        </>
      ) : (
        <>
          {state}
          <FormCard>
            <EntryForm
              fields={{ client_id: { ...field, label: 'Select Client', stays: false } }}
              call={retainerBill}
              entry={typed => ({ ...typed, period_month })}
              button="Generate Invoice"
              busyLabel="Generating..."
              done={(answer, { client_id }) => {
                // Setting the bill replaces the form with the result. The name is looked up now,
                // from the options and the client_id just submitted, because the bill view has no
                // form values to read.
                setBill({ ...answer, client: labelOf(field.options, client_id) });
                return ['Invoice Generated', answer.invoice_number];
              }}
            />
          </FormCard>
        </>
      )}
    </Page>
  );
}
