/*
 * Shows the figures of the business without changing any: the day at a glance, the zones, a
 * person's own pay, and profit. Each screen makes one load and lays its answer out inside Loaded.
 * The sums come ready from the answer; only labels, signs and tones are worked out here. The
 * dashboard's tiles and the zone rows lead on to other screens.
 */
import { View } from 'react-native';
import {
  Bars,
  ErrorLine,
  humanize,
  join,
  Lines,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  signTone,
  useLoad,
} from '../../kit';
import { wasteDashboard, wasteMyPay, wasteProfit, wasteZones } from './calls';
import { rateTone } from './looks';

/** How the day goes, and what needs somebody's eye. */
export function DashboardScreen({ go, me }: ScreenProps) {
  // Missing parts of the answer fall back to 0 or an empty list, so a person who is sent less
  // still gets a page. One rate feeds three things in a bar: 72 gives the text "72%", a share of
  // 72 and the tone 'warn'.
  const dashboard = useLoad(wasteDashboard);
  return (
    <Page title="Dashboard" line="How the collection goes today">
      <Loaded load={dashboard} failed="Failed to load dashboard">
        {({ stats, arrears_total = 0, zone_rates = [], alerts = [] }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Households',
                  value: stats?.total_households ?? 0,
                  onPress: () => go('households'),
                },
                { label: 'Zones', value: stats?.zones ?? 0, onPress: () => go('zones') },
                {
                  label: "Today's Pickups",
                  value: stats?.today_collections ?? 0,
                  onPress: () => go('today'),
                },
                may('day', me) && {
                  label: 'Money Today',
                  value: money(stats?.today_money),
                  // The tile asks for the same right, 'day', that the 'money' entry in the screen
                  // table carries, so it is offered to those the screen is for. Without it `may`
                  // leaves a false in the list instead of a tile.
                  onPress: () => go('money'),
                },
              ]}
            />
            {arrears_total > 0 ? (
              <Rows
                rows={[
                  {
                    title: `Arrears: ${money(arrears_total)}`,
                    tint: 'bad',
                    // There is no such row at 0, nor when the total was not sent.
                    onPress: () => go('arrears'),
                  },
                ]}
              />
            ) : null}
            <Bars
              label="Collection Rate by Zone"
              bars={zone_rates.map(({ zone, rate }) => ({
                label: zone,
                value: `${rate}%`,
                share: rate,
                tone: rateTone(rate),
              }))}
            />
            {alerts.length ? (
              <View>
                <SectionLabel>Alerts</SectionLabel>
                <ErrorLine>{alerts.join('\n')}</ErrorLine>
              </View>
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Where the crews go, on which days, and how well the fees come in. */
export function ZonesScreen({ link }: ScreenProps) {
  // Counts and fees are tested against undefined, not for truth, so a zone with 0 households still
  // says so, and a rate of 0 shows as "0%" in 'bad'. `link` is called while the row is built and
  // returns the handler, unlike `go`, which has to be wrapped in a function.
  const zones = useLoad(wasteZones);
  return (
    <RecordList
      title="Zones"
      load={zones}
      rows={answer => answer.zones}
      empty="No zones configured. Set up zones in Settings."
      row={zone => ({
        key: zone.id,
        title: zone.name,
        lines: [
          join(
            zone.household_count !== undefined && `${zone.household_count} households`,
            zone.collection_days,
            zone.fee_amount !== undefined && `KSh ${zone.fee_amount}/mo`,
          ),
          zone.crew_leader && `Crew: ${zone.crew_leader}`,
        ],
        right: zone.collection_rate === undefined ? undefined : `${zone.collection_rate}%`,
        rightTone: rateTone(zone.collection_rate),
        onPress: link('zone', { zone_id: zone.id }),
      })}
    />
  );
}

/** What the person who is signed in has earned. */
export function MyPayScreen() {
  // The call takes no params, so undefined holds their place before the options. The total is
  // shown as sent, not multiplied from wage and days.
  const pay = useLoad(wasteMyPay, undefined, { refused: 'Failed to load' });
  return (
    <Page title="My Pay">
      <Loaded load={pay}>
        {({ daily_wage, days_worked = '', total }) => (
          <Lines
            lines={[
              { label: 'Daily Wage', value: money(daily_wage) },
              { label: 'Days Worked', value: days_worked },
              { label: 'Total Pay', value: money(total), tone: 'good', strong: true },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Keys are those of expenses_by_category. One that is not listed still gets its line, labelled by
 * `humanize`.
 */
const CATEGORIES: Record<string, string> = {
  fuel: 'Fuel',
  disposal: 'Disposal Fees',
  wages: 'Wages',
  maintenance: 'Maintenance',
  other: 'Other',
};

/** What is left of the fees. */
export function ProfitScreen() {
  // The period is read outside Loaded, hence the `?.` until the answer is there. Expenses are
  // expected as positive amounts and get their minus here: fuel 2000 becomes "-" and money(2000).
  // The net keeps its own sign, so it gets no minus, and `signTone` colours it.
  const profit = useLoad(wasteProfit, undefined, { refused: 'Owner only' });
  return (
    <Page title="Profit & Loss" line={profit.data?.period}>
      <Loaded load={profit}>
        {({ revenue, expenses_by_category = {}, total_expenses, net }) => (
          <Lines
            lines={[
              { label: 'Revenue (collected)', value: money(revenue), tone: 'good', strong: true },
              ...Object.entries(expenses_by_category).map(([key, amount]) => ({
                key,
                label: CATEGORIES[key] ?? humanize(key),
                value: `-${money(amount)}`,
                tone: 'bad',
              })),
              {
                label: 'Total Expenses',
                value: `-${money(total_expenses)}`,
                tone: 'bad',
                strong: true,
              },
              {
                label: 'Net Profit',
                value: money(net),
                tone: signTone(net),
                strong: true,
              },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}
