import type { Call } from '../../api/call';
import {
  EntryForm,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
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
import { rowOf } from './looks';

/** Shows whichever figures the report has. */
function ReportPage({ title, call }: { title: string; call: Call<void, Report> }) {
  const report = useLoad(call);
  return (
    <Page title={title}>
      <Loaded load={report}>
        {({ date_from = '', date_to = '', ...all }) => (
          <>
            <Note>{`${date_from} to ${date_to}`}</Note>
            <StatGrid
              stats={[
                'total_bookings' in all && {
                  label: 'Total Bookings',
                  value: all.total_bookings ?? 0,
                },
                'total_bookings' in all && { label: 'Total Value', value: money(all.total_value) },
                'total_deposits' in all && {
                  label: 'Total Deposits',
                  value: money(all.total_deposits),
                },
                'total_deposits' in all && { label: 'Count', value: all.count ?? 0 },
                'net' in all && { label: 'Deposits', value: money(all.deposits) },
                'net' in all && { label: 'Balances', value: money(all.balances) },
                'net' in all && { label: 'Refunds', value: money(all.refunds) },
                'net' in all && { label: 'Net', value: money(all.net), tone: 'good' },
                'unique_customers' in all && {
                  label: 'Unique Customers',
                  value: all.unique_customers ?? 0,
                },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

export const BookingReport = () => <ReportPage title="Booking Report" call={bdBookingReport} />;
export const DepositReport = () => <ReportPage title="Deposit Report" call={bdDepositReport} />;
export const MoneyReport = () => <ReportPage title="Money Report" call={bdMoneyReport} />;
export const CustomerReport = () => <ReportPage title="Customer Report" call={bdCustomerReport} />;

/** What was called off, and what was kept of the money. */
export function CancellationLog({ go }: ScreenProps) {
  const cancellations = useLoad(bdCancellations);
  return (
    <RecordList
      title="Cancellations"
      load={cancellations}
      rows={answer => answer.cancellations}
      empty="No cancellations"
      row={({ customer, cancellation_charge, ...booking }) => ({
        ...rowOf({ ...booking, customer_name: customer }, go),
        right: `Charge: ${money(cancellation_charge)}`,
      })}
    />
  );
}

/** How the business takes bookings and money. */
export function Settings() {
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
              mpesa_enabled: { label: 'M-Pesa', kind: 'toggle' },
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
