/*
 * Lays out five reports that only read: alerts, margin per client, profit and loss, collection
 * rate and headcount. Each screen loads one request; the three about money pass `thisMonth()` as
 * their period, the other two pass none. Margins, profit and percentages are shown as they were
 * loaded and not worked out again here, so they can differ from what the other figures on the page
 * add up to. `grade` turns percentages into tones, with limits that each caller picks.
 */
import {
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  useLoad,
  wholeMoney,
  words,
} from '../../../kit';
import { thisMonth } from '../looks';
import {
  labourAlerts,
  labourCollection,
  labourHeadcount,
  labourMargin,
  labourProfit,
} from './calls';

/** Green from the first limit on, amber from the second, else red. */
const grade = (percent: number, good: number, fair: number) =>
  percent >= good ? 'good' : percent >= fair ? 'warn' : 'bad';

/** The sites that are short of people. */
export function AlertsScreen({ go }: ScreenProps) {
  // An alert may come without a `site_id`. Its row then gets no `onPress`, as there is no site to
  // open.
  const alerts = useLoad(labourAlerts);
  return (
    <RecordList
      title="Alerts"
      load={alerts}
      empty="No alerts — all sites fully staffed"
      row={({ type, message, site_id }) => ({
        over: words(type).toUpperCase(),
        title: message,
        tint: 'warn',
        onPress: site_id ? () => go('labour-site-detail', { id: site_id }) : undefined,
      })}
    />
  );
}

/** What each site leaves over this month. */
export function MarginScreen() {
  // Cost is the one figure added up here: a worker cost of 80000 and a statutory cost of 5000 show
  // as a cost of 85000. With limits of 20 and 0, a margin of 20% is good, 19% and 0% are a
  // warning, and -1% is bad. The text under the margin and the share must be graded with the same
  // limits, or one row would show two verdicts.
  const margins = useLoad(labourMargin, thisMonth());
  return (
    <RecordList
      title="Margin per Client"
      load={margins}
      empty="No data for this period"
      row={one => ({
        title: one.client_name,
        lines: [
          one.site_name,
          `Invoiced ${wholeMoney(one.invoiced)}`,
          `Cost ${wholeMoney(one.worker_cost + one.statutory_cost)}`,
        ],
        right: `Margin ${wholeMoney(one.margin)}`,
        rightTone: signTone(one.margin),
        under: `${one.margin_pct}% margin`,
        underTone: grade(one.margin_pct, 20, 0),
        share: one.margin_pct,
        shareTone: grade(one.margin_pct, 20, 0),
      })}
    />
  );
}

/** What this month brings in, costs and leaves. */
export function PnlScreen() {
  // The second limit is minus infinity, so the margin line never turns bad: 25% is good, while 5%
  // and -10% are both a warning. A loss shows through `signTone` on the gross profit instead. The
  // default of 0 keeps a missing percentage from being printed as "undefined%" and graded bad.
  const profit = useLoad(labourProfit, thisMonth());
  return (
    <Page title="Profit & Loss">
      <Loaded load={profit}>
        {({ revenue, worker_cost, statutory_cost, gross_profit, margin_pct = 0 }) => (
          <Lines
            lines={[
              { label: 'Revenue', value: money(revenue), strong: true },
              { label: 'Worker Payroll', value: `- ${money(worker_cost)}`, tone: 'bad' },
              { label: 'Statutory (Employer)', value: `- ${money(statutory_cost)}`, tone: 'bad' },
              {
                label: 'Gross Profit',
                value: money(gross_profit),
                strong: true,
                tone: signTone(gross_profit),
              },
              {
                label: 'Margin',
                value: `${margin_pct}%`,
                tone: grade(margin_pct, 20, Number.NEGATIVE_INFINITY),
              },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** How much of what was billed this month has come in. */
export function CollectionRateScreen() {
  // Two scales are in use. The overall rate is graded with 80 and 50, so 80% is good, 65% a
  // warning and 49% bad. A single client has no lower limit, so the same 49% is a warning there.
  // `by_client` may be missing from the answer and then counts as an empty list, which `map`
  // needs.
  const collection = useLoad(labourCollection, thisMonth());
  return (
    <Page title="Collection Rate">
      <Loaded load={collection}>
        {({ rate_pct = 0, billed, collected, by_client = [] }) => (
          <>
            <Rows
              rows={[
                {
                  title: 'Collected vs Billed',
                  right: `${rate_pct}%`,
                  rightTone: grade(rate_pct, 80, 50),
                  share: rate_pct,
                  shareTone: grade(rate_pct, 80, 50),
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Billed', value: money(billed) },
                { label: 'Collected', value: money(collected), tone: 'good' },
              ]}
            />
            <Rows
              label="By Client"
              rows={by_client.map(client => ({
                title: client.name,
                lines: [`Billed: ${money(client.billed)} · Collected: ${money(client.collected)}`],
                right: `${client.rate_pct}%`,
                rightTone: grade(client.rate_pct, 80, Number.NEGATIVE_INFINITY),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** How many people work for the company, as what and where. */
export function HeadcountScreen() {
  // `?.` covers a group that is missing altogether, `??` a single count missing within it; both
  // end as 0. A site counts as staffed once `deployed` reaches `required`: 4/4 and 5/4 are good,
  // 3/4 is bad, and a site that requires nobody shows 0/0 as good.
  const headcount = useLoad(labourHeadcount);
  return (
    <Page title="Headcount Report">
      <Loaded load={headcount}>
        {({ total, by_type, by_status, by_site = [] }) => (
          <>
            <StatGrid stats={[{ label: 'Total Workers', value: total ?? 0 }]} />
            <StatGrid
              label="By Type"
              stats={[
                { label: 'Security', value: by_type?.security ?? 0 },
                { label: 'Cleaning', value: by_type?.cleaning ?? 0 },
              ]}
            />
            <StatGrid
              label="By Status"
              stats={[
                { label: 'Active', value: by_status?.active ?? 0, tone: 'good' },
                { label: 'Relief', value: by_status?.relief ?? 0, tone: 'warn' },
                { label: 'Suspended', value: by_status?.suspended ?? 0, tone: 'bad' },
              ]}
            />
            <Rows
              label="By Site"
              rows={by_site.map(({ site_name, deployed, required }) => ({
                title: site_name,
                right: `${deployed}/${required}`,
                rightTone: deployed >= required ? 'good' : 'bad',
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
