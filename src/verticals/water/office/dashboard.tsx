/*
 * Shows the owner one summary of the station, drawn from a single load of `waterDashboard`. The
 * figures arrive ready; the code here sorts the alerts by severity, takes the differences between
 * pairs of figures and picks the tones. Fields it compares or calculates with fall back to 0 or an
 * empty list, so a partial answer still draws. Tiles and the sell button lead elsewhere by passing
 * a screen's name to `go`.
 */
import {
  Button,
  brand,
  formatNumber,
  Lines,
  Loaded,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  Tip,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { waterDashboard } from './calls';

/**
 * Gives only the sign to put before a formatted change. Zero and above get '+', so 200 reads as
 * +200; below zero it adds nothing, because the formatted number carries its own minus.
 */
const plus = (change: number) => (change < 0 ? '' : '+');

/** The station's day, for its owner. */
export function DashboardScreen({ go }: ScreenProps) {
  const dashboard = useLoad(waterDashboard);
  return (
    <Page
      title="Water station"
      line="Owner dashboard · Today"
      action={<Button small label="+ Sell" onPress={() => go('water-sell')} />}
    >
      <Loaded load={dashboard}>
        {({
          alerts = [],
          worst_arrears = [],
          revenue_today = 0,
          litres_sold_today = 0,
          containers_flagged = 0,
          arrears_total = 0,
          produced_today = 0,
          sold_today = 0,
          mtd_litres = 0,
          mtd_revenue = 0,
          ...now
        }) => {
          // An alert of another severity becomes an empty array, which `flatMap` flattens away, so
          // filtering and picking the message happen in one pass. Two red alerts give one title of
          // two lines, and none gives an empty title. Only 'red' and 'amber' are asked for below,
          // so an alert with another severity does not appear.
          const messages = (severity: string) =>
            alerts.flatMap(one => (one.severity === severity ? one.message : [])).join('\n');
          // The previous month is not among the fields defaulted above, so it needs its own
          // fallback; without it a missing figure would make the difference NaN. With nothing for
          // last month, the whole of this month counts as a rise. Rounding waits until display, so
          // sign and tone follow the exact difference.
          const litres = mtd_litres - (now.prev_mtd_litres ?? 0);
          const revenue = mtd_revenue - (now.prev_mtd_revenue ?? 0);
          // Arrears and production are left out when they have nothing to show, and production
          // needs just one of its two figures above 0. The gap is produced less sold: 500 against
          // 450 gives 50 L in the good tone, while an even or negative gap turns tan.
          return (
            <>
              <Tip tone="bad" title={messages('red')} />
              <Tip tone="warn" title={messages('amber')} />
              <StatGrid
                stats={[
                  {
                    label: "today's revenue",
                    value: wholeMoney(revenue_today),
                    sub: `${formatNumber(litres_sold_today)} litres sold`,
                    tone: 'good',
                  },
                ]}
              />
              <StatGrid
                stats={[
                  {
                    label: 'Rounds done',
                    value: now.rounds_completed ?? 0,
                    sub: `${now.rounds_in_progress ?? 0} in progress`,
                    onPress: () => go('water-rounds-today'),
                  },
                  {
                    label: 'Containers out',
                    value: now.containers_out ?? 0,
                    sub: containers_flagged > 0 ? `${containers_flagged} flagged` : undefined,
                    subTone: brand.tan,
                    tone: containers_flagged > 0 ? brand.tan : undefined,
                    onPress: () => go('water-containers-out'),
                  },
                  {
                    label: 'Arrears',
                    value: wholeMoney(arrears_total),
                    tone: arrears_total > 0 ? brand.tan : undefined,
                    onPress: () => go('water-accounts'),
                  },
                ]}
              />
              {worst_arrears.length ? (
                <Rows
                  label="Top arrears"
                  rows={worst_arrears.map(({ name, amount }) => ({
                    title: name,
                    right: wholeMoney(amount),
                    rightTone: brand.tan,
                  }))}
                />
              ) : null}
              {produced_today > 0 || sold_today > 0 ? (
                <Lines
                  label="Production vs sales"
                  lines={[
                    { label: 'Produced', value: `${formatNumber(produced_today)} L` },
                    { label: 'Sold', value: `${formatNumber(sold_today)} L` },
                    {
                      label: 'Gap',
                      value: `${formatNumber(Math.round(produced_today - sold_today))} L`,
                      tone: produced_today > sold_today ? 'good' : brand.tan,
                    },
                  ]}
                />
              ) : null}
              <StatGrid
                label="Month-to-date"
                stats={[
                  {
                    label: 'Litres (MTD)',
                    value: `${formatNumber(mtd_litres)} L`,
                    sub: `${plus(litres)}${formatNumber(Math.round(litres))} vs last month`,
                    subTone: signTone(litres),
                  },
                  {
                    label: 'Revenue (MTD)',
                    value: wholeMoney(mtd_revenue),
                    sub: `${plus(revenue)}${wholeMoney(revenue)} vs last`,
                    subTone: signTone(revenue),
                  },
                ]}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
