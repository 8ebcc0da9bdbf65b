/*
 * Shows the reports, the log of cancellations and the settings form. The four reports share one
 * page, which works out from the fields of the answer which figures to show, so a report screen
 * supplies just a title and a call. The settings form is filled from the loaded record and saves
 * that whole record again, with the typed values laid over it.
 */
import type { Call } from '../../api/call';
import { EntryForm, Loaded, money, Note, Page, RecordList, StatGrid, useLoad } from '../../kit';
import {
  bdBookingReport,
  bdCancellations,
  bdCustomerReport,
  bdDepositReport,
  bdMoneyReport,
  bdSettings,
  bdSettingsSave,
  type Report,
} from './calls';
import { PAID } from './looks';

/** Figures that come together, where a report has the one that names them. */
const GROUPS: Partial<Record<keyof Report, Partial<Record<keyof Report, string>>>> = {
  total_bookings: { total_bookings: 'Total Bookings', total_value: 'Total Value' },
  total_deposits: { total_deposits: 'Total Deposits', count: 'Count' },
  net: { deposits: 'Deposits', balances: 'Balances', refunds: 'Refunds', net: 'Net' },
  unique_customers: { unique_customers: 'Unique Customers' },
};
/**
 * Fields shown as bare numbers; the others in GROUPS go through money. A new count has to be
 * listed here too, or it would appear as an amount.
 */
const COUNTS = ['total_bookings', 'count', 'unique_customers'];

/** Shows whichever figures the report has. */
function ReportPage({ title, call }: { title: string; call: Call<void, Report> }) {
  const report = useLoad(call);
  return (
    <Page title={title}>
      <Loaded load={report}>
        {({ date_from, date_to, ...figures }) => {
          // With the two dates taken out, the figures are left. The wider type lets them be looked
          // up by field names that come as plain strings.
          const all: Record<string, number | undefined> = figures;
          // A group is shown when its naming field is present, even at 0. An answer with net
          // brings Deposits, Balances, Refunds and Net in that order; one with total_bookings
          // brings Total Bookings and Total Value.
          const came = Object.entries(GROUPS).flatMap(([named, group]) =>
            named in all ? Object.entries(group) : [],
          );
          // A count that is missing from a shown group reads as 0. The period appears only when
          // both of its dates came.
          return (
            <>
              {date_from && date_to ? <Note>{`${date_from} to ${date_to}`}</Note> : null}
              <StatGrid
                stats={came.map(([field, label]) => ({
                  label,
                  value: COUNTS.includes(field) ? (all[field] ?? 0) : money(all[field]),
                  tone: field === 'net' ? PAID : undefined,
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

export const BookingReportScreen = () => (
  <ReportPage title="Booking Report" call={bdBookingReport} />
);
export const DepositReportScreen = () => (
  <ReportPage title="Deposit Report" call={bdDepositReport} />
);
export const MoneyReportScreen = () => <ReportPage title="Money Report" call={bdMoneyReport} />;
export const CustomerReportScreen = () => (
  <ReportPage title="Customer Report" call={bdCustomerReport} />
);

/** What was called off, and what was kept of the money. */
export function CancellationLogScreen() {
  const cancellations = useLoad(bdCancellations);
  return (
    <RecordList
      title="Cancellations"
      load={cancellations}
      rows={answer => answer.cancellations}
      empty="No cancellations"
      row={({ id, ref, customer, cancellation_charge }) => ({
        key: id,
        title: `${ref} - ${customer}`,
        right: `Charge: ${money(cancellation_charge)}`,
      })}
    />
  );
}

/** How the business takes bookings and money. */
export function SettingsScreen() {
  // The form is built only inside Loaded, since it needs the record for its first values and for
  // the fields that it does not show.
  const settings = useLoad(bdSettings);
  return (
    <Page title="Settings">
      <Loaded load={settings}>
        {record => (
          <EntryForm
            record={record}
            fields={{
              mode: {
                label: 'Business Mode',
                options: [
                  { value: 'service', label: 'Service Mode' },
                  { value: 'items', label: 'Items Mode' },
                ],
              },
              mpesa_enabled: { heading: 'Payment Methods', label: 'M-Pesa', kind: 'toggle' },
              cash_enabled: { label: 'Cash', kind: 'toggle' },
              bank_enabled: { label: 'Bank Transfer', kind: 'toggle' },
              default_deposit_pct: {
                label: 'Default deposit %',
                kind: 'quantity',
                start: 50,
                ifEmpty: 50,
              },
              reminders_enabled: { label: 'Reminders Enabled', kind: 'toggle' },
            }}
            call={bdSettingsSave}
            // What is not on this page goes back as it came.
            entry={typed => ({ ...record, ...typed })}
            button="Save Settings"
            refused="Failed"
            done={() => ['Saved']}
          />
        )}
      </Loaded>
    </Page>
  );
}
