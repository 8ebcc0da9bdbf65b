/*
 * Shows the day's money, the month, the bikes, the arrears, the papers and the alerts from a
 * single bodaOwner answer. Nothing is sent from here, and the figures come from the server except
 * the percentage, which is worked out in place. Blocks that depend on a figure, such as the bar,
 * the papers and the alerts, are left out when there is nothing to tell. The money and the lists
 * have defaults, so an answer without them still draws.
 */
import {
  Bars,
  humanize,
  join,
  Lines,
  Loaded,
  Page,
  plural,
  Rows,
  StatGrid,
  Tip,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { papers } from '../bikes/bikes';
import { badPill, LATE, latePill, OWED, owedPill, quietPill } from '../looks';
import { bodaOwner } from './calls';

/**
 * Gives the pill maker for an alert's severity; critical and high look alike on purpose of this
 * table, so the word in the pill tells them apart. The lookup below calls it with ?., so a
 * severity that is not listed here gives an alert without a pill instead of an error.
 */
const SEVERITY = { critical: badPill, high: badPill, medium: owedPill, low: quietPill };

/** The whole fleet on one page. */
export function OwnerDashboardScreen() {
  // One load feeds the whole page, so the totals and the lists below them come from the same
  // answer.
  const fleet = useLoad(bodaOwner);
  // With 4500 collected of 6000 the bar reads 75%; the check for a target above 0 keeps the
  // division from running on a day when nothing is expected. "All in" needs money collected as
  // well as no shortfall, so a day without any payment does not claim it. The papers block hangs
  // on the two counts and not on the list, so documents are drawn only if something has expired or
  // soon will. The defaults in the destructuring stand in for undefined, not for null.
  return (
    <Page title="Fleet overview" line="Money, riders, bikes and papers today">
      <Loaded load={fleet}>
        {({ collected = 0, target = 0, shortfall = 0, alerts = [], not_in = [], ...now }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Collected today',
                  value: wholeMoney(collected),
                  sub: join(
                    `of ${wholeMoney(target)} expected`,
                    shortfall > 0 ? `${wholeMoney(shortfall)} short` : collected > 0 && 'All in',
                  ),
                  tone: 'good',
                },
              ]}
            />
            {target > 0 ? (
              <Bars
                bars={[
                  {
                    label: 'Of what is expected',
                    value: `${Math.round((collected / target) * 100)}%`,
                    share: (collected / target) * 100,
                  },
                ]}
              />
            ) : null}
            <StatGrid
              stats={[
                { label: 'This month', value: wholeMoney(now.collected_this_month), tone: 'good' },
                { label: 'Riders', value: now.rider_count ?? 0 },
                { label: 'Bikes earning', value: now.bikes_earning ?? 0, tone: 'good' },
                {
                  label: 'Bikes idle',
                  value: now.bikes_idle ?? 0,
                  tone: now.bikes_idle ? OWED : 'good',
                },
              ]}
            />
            {now.total_arrears ? (
              <StatGrid
                stats={[
                  {
                    label: 'Arrears',
                    value: wholeMoney(now.total_arrears),
                    sub:
                      now.worst_arrears &&
                      `Worst: ${now.worst_arrears.name}, ${wholeMoney(now.worst_arrears.owed)}`,
                    tone: LATE,
                  },
                ]}
              />
            ) : (
              <Tip title="Nobody is behind" />
            )}
            <Rows
              label="Nothing in today"
              empty="Something has come from everybody"
              rows={not_in.map(({ id, name, bike_plate }) => ({
                key: id,
                title: name,
                lines: [bike_plate || 'No bike'],
                pill: latePill('Nothing in'),
              }))}
            />
            {now.documents_expired || now.documents_expiring ? (
              <>
                <StatGrid
                  label="Papers"
                  stats={[
                    { label: 'Expired', value: now.documents_expired ?? 0, tone: 'bad' },
                    { label: 'Within 30 days', value: now.documents_expiring ?? 0, tone: OWED },
                  ]}
                />
                <Lines lines={(now.documents ?? []).flatMap(papers)} />
              </>
            ) : null}
            {alerts.length ? (
              <Rows
                label={plural(alerts.length, 'alert')}
                rows={alerts.map(({ severity, message }) => ({
                  title: message,
                  pill: SEVERITY[severity]?.(humanize(severity)),
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}
