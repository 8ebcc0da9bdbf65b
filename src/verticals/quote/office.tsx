/*
 * Shows how the business stands and lets its settings be changed. The dashboard, the profit and
 * the conversion screens load one answer each and only format it, with defaults for figures that
 * are missing; the tiles of the dashboard lead on to the screens with the details. What a user
 * sees there depends on `may`: the sum owed needs 'day', and the month's revenue and profit need
 * 'business'. The settings screen is the only one that writes, and it shapes the typed values
 * before they are sent.
 */
import {
  EntryForm,
  Lines,
  Link,
  Loaded,
  may,
  money,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  useLoad,
  usePeriod,
} from '../../kit';
import {
  quoteConfig,
  quoteConfigSave,
  quoteConversion,
  quoteDashboard,
  quoteProfit,
} from './calls';

/** How the quotes, the invoices and the month stand. */
export const DashboardScreen = ({ go, link, me }: ScreenProps) => (
  <Page title="Dashboard">
    <Loaded load={useLoad(quoteDashboard)}>
      {({ invoices_overdue = 0, below_cost_count = 0, mtd_profit = 0, alerts = [], ...rest }) => (
        <>
          <StatGrid
            stats={[
              {
                label: 'Quotes Pending',
                value: rest.quotes_pending ?? 0,
                // Opens the same list as the "Accepted" tile, and no state goes along to narrow
                // it. The counts in these tiles come from the dashboard's answer, not from that
                // list.
                onPress: () => go('qi-quotes'),
              },
              {
                label: 'Accepted',
                value: rest.quotes_accepted ?? 0,
                tone: 'good',
                onPress: () => go('qi-quotes'),
              },
              {
                label: 'Overdue Invoices',
                value: invoices_overdue,
                tone: invoices_overdue > 0 ? 'bad' : undefined,
                // The tone compares `invoices_overdue` with 0, which is why it gets its default
                // where the answer is taken apart. Such a default replaces undefined but not null,
                // while the `?? 0` of the tiles that read from `rest` replaces both.
                onPress: () => go('qi-overdue'),
              },
              may('day', me) && {
                label: 'Total Owed',
                value: money(rest.total_owed),
                tone: 'warn',
                // Without the 'day' permission the array holds `false` in the place of this tile,
                // so the entries of `stats` are not all objects.
                onPress: () => go('qi-owed'),
              },
              {
                label: 'Below Target',
                value: below_cost_count,
                tone: below_cost_count > 0 ? 'bad' : 'good',
                onPress: link('qi-margins'),
              },
              {
                label: 'Conversion',
                value: `${rest.conversion_rate ?? 0}%`,
                // The rate is printed as it comes with a percent sign behind it, so it has to be
                // on a scale of 100: 40 reads "40%", and 0.4 would read "0.4%".
                onPress: () => go('qi-conversion'),
              },
            ]}
          />
          {may('business', me) ? (
            <StatGrid
              label="Month to Date"
              stats={[
                {
                  label: 'Revenue',
                  value: money(rest.mtd_revenue),
                  // Leads to the same screen as the profit tile. No period goes along:
                  // `ProfitScreen` keeps its own, so it need not open on the month shown here.
                  onPress: () => go('qi-profit'),
                },
                {
                  label: 'Profit',
                  value: money(mtd_profit),
                  tone: signTone(mtd_profit),
                  onPress: () => go('qi-profit'),
                },
              ]}
            />
          ) : null}
          {alerts.length ? (
            <Rows label="Alerts" rows={alerts.map(title => ({ title, tint: 'bad' }))} />
          ) : null}
        </>
      )}
    </Loaded>
  </Page>
);

/** What was invoiced, what it cost, and what is left. */
export function ProfitScreen() {
  // `chips` are the buttons that choose and `period` is the choice, which goes out with the call
  // below. That `useLoad` stands inside the markup but is still a hook of this component: it has
  // to run on every render, so it can't be moved under a condition or into the function inside
  // `Loaded`.
  const [period, chips] = usePeriod('week', 'month', 'year');
  return (
    <Page title="Profit & Loss">
      {chips}
      <Loaded load={useLoad(quoteProfit, { period })}>
        {({ gross_profit = 0, gross_margin_pct = 0, ...sums }) => (
          <>
            <Lines
              lines={[
                { label: 'Revenue', value: money(sums.revenue) },
                { label: 'Cost of Sales', value: money(sums.cost_of_sales) },
                {
                  label: 'Gross Profit',
                  value: money(gross_profit),
                  tone: signTone(gross_profit),
                  strong: true,
                },
                {
                  label: 'Gross Margin',
                  value: `${gross_margin_pct}%`,
                  tone: signTone(gross_margin_pct),
                },
              ]}
            />
            <Lines
              label="Prior Period"
              lines={[
                { label: 'Revenue', value: money(sums.prior_revenue) },
                { label: 'Cost', value: money(sums.prior_cost) },
                { label: 'Profit', value: money(sums.prior_profit) },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** How many quotes become work. */
export const ConversionScreen = () => (
  <Page title="Quote Conversion">
    <Loaded load={useLoad(quoteConversion)}>
      {({ conversion_rate = 0, sent = 0, accepted = 0, rejected = 0, expired = 0 }) => (
        <>
          <StatGrid stats={[{ label: 'Conversion Rate', value: `${conversion_rate}%` }]} />
          <StatGrid
            stats={[
              { label: 'Sent', value: sent },
              { label: 'Accepted', value: accepted, tone: 'good' },
              { label: 'Rejected', value: rejected, tone: 'bad' },
              { label: 'Expired', value: expired, tone: 'warn' },
            ]}
          />
        </>
      )}
    </Loaded>
  </Page>
);

/** How quotes and invoices are made. */
export function SettingsScreen({ link }: ScreenProps) {
  // The form is built inside `Loaded`, so it starts from the stored settings and not from empty
  // fields. The link to the staff stands outside and can be used whatever becomes of this load.
  const settings = useLoad(quoteConfig);
  return (
    <Page title="Settings">
      <Loaded load={settings}>
        {record => {
          /** A role that was never set stays so until somebody turns it on. */
          const role = (name: 'staff_enabled' | 'accountant_enabled', isOn: boolean) =>
            isOn || record[name] !== undefined ? { [name]: isOn } : {};
          // The two toggles are taken out of `typed` and put back through `role`, otherwise an
          // untouched toggle would be sent as false. With `staff_enabled` missing from the record,
          // off gives `{}` and the field is not sent, while on sends true. Once the record has a
          // value, even false, off is sent as false. A prefix that was cleared goes out as "Q" or
          // "INV", never as an empty text.
          return (
            <>
              <Lines lines={[{ label: 'Business Name', value: record.business_name ?? '' }]} />
              <EntryForm
                record={record}
                fields={{
                  target_margin: { label: 'Target Margin %', kind: 'quantity', usual: 25 },
                  quote_expiry_days: { label: 'Quote Expiry Days', kind: 'whole', usual: 14 },
                  invoice_due_days: { label: 'Invoice Due Days', kind: 'whole', usual: 7 },
                  quote_prefix: { label: 'Quote Prefix', start: 'Q', emptyIsUnset: true },
                  invoice_prefix: { label: 'Invoice Prefix', start: 'INV', emptyIsUnset: true },
                  quote_footer: { label: 'Quote Footer', kind: 'note' },
                  invoice_footer: { label: 'Invoice Footer', kind: 'note' },
                  staff_enabled: { label: 'Enable Staff Role', kind: 'toggle' },
                  accountant_enabled: { label: 'Enable Accountant Role', kind: 'toggle' },
                }}
                call={quoteConfigSave}
                entry={({ staff_enabled, accountant_enabled, ...typed }) => ({
                  ...typed,
                  quote_prefix: typed.quote_prefix || 'Q',
                  invoice_prefix: typed.invoice_prefix || 'INV',
                  ...role('staff_enabled', staff_enabled),
                  ...role('accountant_enabled', accountant_enabled),
                })}
                button="Save Settings"
                done={() => ['Saved']}
              />
            </>
          );
        }}
      </Loaded>
      <Link label="Staff & Roles" onPress={link('staff')} />
    </Page>
  );
}
