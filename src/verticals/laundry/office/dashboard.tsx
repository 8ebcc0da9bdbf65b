/*
 * Shows the shop's current figures from one load, then alerts and links to other screens. Counts
 * missing from the answer read as 0, but the month block appears only when `mtd_revenue` is there,
 * so a real 0 is shown and a withheld figure is not. The uncollected count also depends on
 * `may('business', me)`. An alert is red for 'high' severity and a warning for any other.
 */
import { View } from 'react-native';
import {
  brand,
  Loaded,
  may,
  money,
  Page,
  Rows,
  type ScreenProps,
  SectionLabel,
  SPACE,
  StatGrid,
  Tip,
  useLoad,
} from '../../../kit';
import { laundryDashboard } from './calls';

/**
 * Each key is handed to `link`, and an entry for which that gives nothing is dropped, so one list
 * can serve people with different screens.
 */
const LINKS = [
  { label: 'New ticket', key: 'laundry-intake' },
  { label: 'The rack', key: 'laundry-rack' },
  { label: 'Money today', key: 'laundry-money' },
  { label: 'Profit & loss', key: 'laundry-profit' },
  { label: 'Uncollected items', key: 'laundry-uncollected' },
];

/** How the shop stands at this moment. */
export function DashboardScreen({ link, me }: ScreenProps) {
  const dashboard = useLoad(laundryDashboard);
  // The links stand outside `Loaded`, so they do not depend on the figures having arrived.
  return (
    <Page title="Dashboard" line="What is happening right now">
      <Loaded load={dashboard}>
        {({ alerts = [], ...now }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: "Today's revenue",
                  value: money(now.revenue_today),
                  sub: `${now.tickets_today ?? 0} tickets today`,
                  tone: 'good',
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'In shop', value: now.in_shop ?? 0 },
                { label: 'Ready', value: now.ready ?? 0, tone: 'good' },
                { label: 'Overdue', value: now.overdue ?? 0, tone: 'bad' },
                may('business', me) && {
                  label: 'Uncollected',
                  value: now.uncollected ?? 0,
                  tone: brand.tan,
                },
              ]}
            />
            {now.mtd_revenue !== undefined ? (
              <StatGrid
                stats={[
                  { label: 'MTD revenue', value: money(now.mtd_revenue) },
                  { label: 'Last month', value: money(now.last_month_revenue) },
                ]}
              />
            ) : null}
            {alerts.length ? (
              <View style={{ gap: SPACE[2] }}>
                <SectionLabel>Alerts</SectionLabel>
                {alerts.map(({ severity, message }) => (
                  <Tip key={message} tone={severity === 'high' ? 'bad' : 'warn'} title={message} />
                ))}
              </View>
            ) : null}
          </>
        )}
      </Loaded>
      <Rows
        label="Quick links"
        rows={LINKS.filter(({ key }) => link(key)).map(({ label, key }) => ({
          title: label,
          right: '›',
          onPress: link(key),
        }))}
      />
    </Page>
  );
}
