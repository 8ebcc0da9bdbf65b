/*
 * Shows the day's takings, the invoices, the arrears and the daily reconciliation. Each screen
 * makes one load and lays out the figures as the answer gives them, without working out sums or
 * differences of its own. Money and reconciliation use calls that belong as a whole to one
 * permission, so they make no check here. Invoices and arrears come from calls where only the
 * totals are restricted, so the head is tested with `may` and the rows are listed regardless.
 */
import {
  humanize,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  tw,
  useLoad,
} from '../../../kit';
import { fieldArrears, fieldInvoices, fieldMoney, fieldReconciliation } from './calls';

/** What came in, how, and through whom. */
export function MoneyScreen() {
  // `by_tech` falls back to an empty list so that mapping it works on an answer without one.
  // Inside that map `collected` is the technician's own figure and hides the day's total of the
  // same name.
  const load = useLoad(fieldMoney);
  return (
    <Page title="Money">
      <Loaded load={load}>
        {({ collected, cash, mpesa, owed, by_tech = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Collected', value: money(collected), tone: 'good' },
                { label: 'Cash', value: money(cash) },
                { label: 'M-Pesa', value: money(mpesa) },
              ]}
            />
            <StatGrid stats={[{ label: 'Total Owed', value: money(owed), tone: 'bad' }]} />
            <Rows
              label="By Technician"
              rows={by_tech.map(({ id, name, jobs, collected }) => ({
                key: id,
                title: name,
                lines: [`${jobs} jobs`],
                right: money(collected),
                rightTone: 'good',
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Values are either named tones or plain colours, and underTone takes both. A state not listed
 * here gets no tone, and its name is still shown.
 */
const INVOICE_TONES: Record<string, string> = { paid: 'good', sent: tw.blue600, void: 'bad' };

/**
 * The totals need the 'business' permission, the same one that fieldInvoices names under `only`,
 * and without it the head is null. In a row the amount has the same tone whatever happened to the
 * invoice; it is the state beneath it that tells them apart, so a void invoice shows a good amount
 * over a bad state.
 */
export const InvoicesScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Invoices"
    load={useLoad(fieldInvoices)}
    rows={answer => answer.invoices}
    empty="No invoices"
    head={({ total, paid, outstanding }) =>
      may('business', me) ? (
        <StatGrid
          stats={[
            { label: 'Total', value: money(total) },
            { label: 'Paid', value: money(paid), tone: 'good' },
            { label: 'Outstanding', value: money(outstanding), tone: 'bad' },
          ]}
        />
      ) : null
    }
    row={({ id, customer_name, due_date, amount, state }) => ({
      key: id,
      title: customer_name,
      lines: [`Due: ${due_date || 'N/A'}`],
      right: money(amount),
      rightTone: 'good',
      under: humanize(state),
      underTone: INVOICE_TONES[state],
    })}
  />
);

/** Invoices past their day, by how long. */
export const ArrearsScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Arrears"
    load={useLoad(fieldArrears)}
    rows={answer => answer.invoices}
    head={({ aged_30, aged_60, aged_90, total }) =>
      may('day', me) ? (
        <>
          <StatGrid
            stats={[
              { label: '0-30 days', value: money(aged_30), tone: 'warn' },
              { label: '31-60 days', value: money(aged_60), tone: tw.red500 },
              { label: '61+ days', value: money(aged_90), tone: tw.red800 },
            ]}
          />
          <StatGrid stats={[{ label: 'Total Arrears', value: money(total), tone: 'bad' }]} />
        </>
      ) : null
    }
    row={({ id, customer_name, due_date, amount }) => ({
      key: id,
      title: customer_name,
      lines: [`Due: ${due_date ?? ''}`],
      right: money(amount),
      rightTone: 'bad',
    })}
  />
);

/** Whether each technician's day brought in what it should have. */
export function ReconciliationScreen() {
  // One grid for each technician, keyed by id. Expected, collected and variance all arrive ready
  // made, so a change in how variance is reckoned doesn't belong here. Only margin and variance
  // are coloured by sign, since these two can fall on either side of zero. An empty or absent list
  // gives the note instead of a blank page.
  const load = useLoad(fieldReconciliation);
  return (
    <Page title="Daily Reconciliation">
      <Loaded load={load}>
        {({ by_tech = [] }) =>
          by_tech.length ? (
            by_tech.map(one => (
              <StatGrid
                key={one.id}
                label={`${one.name} · ${one.jobs} jobs`}
                stats={[
                  { label: 'Expected', value: money(one.expected) },
                  { label: 'Collected', value: money(one.collected), tone: 'good' },
                  { label: 'Parts Cost', value: money(one.parts_cost) },
                  { label: 'Parts Margin', value: money(one.margin), tone: signTone(one.margin) },
                  { label: 'Variance', value: money(one.variance), tone: signTone(one.variance) },
                ]}
              />
            ))
          ) : (
            <Note>No data for today</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
