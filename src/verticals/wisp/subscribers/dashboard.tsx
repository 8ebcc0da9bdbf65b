/*
 * Shows the state of the business as a grid of figures, with a list of alerts below that lead to
 * the screens where something can be done. One load feeds both. Figures that may be withheld are
 * dropped when undefined, while the plain counts are always drawn. Tones follow the values, so a
 * count that ought to be 0 gets its colour only once it is above that.
 */
import {
  formatNumber,
  Loaded,
  money,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../../kit';
import { percent } from '../report';
import { wispDashboard } from './calls';

/** A colour for what should be 0. */
const above0 = (value = 0, tone: string) => (value > 0 ? tone : undefined);

/** An amount as the server writes it, where it is told. */
const ksh = (label: string, amount?: number, tone?: string) =>
  amount !== undefined && { label, value: `KSh ${amount}`, tone };

/** How the business stands, and what needs the owner. */
export function DashboardScreen({ go }: ScreenProps) {
  // The call takes no parameters, so `undefined` holds their place and lets the options come
  // third.
  const dashboard = useLoad(wispDashboard, undefined, { refused: 'Failed to load dashboard' });
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({ past_grace_count = 0, open_faults = 0, ...all }) => {
          // `collection_rate` and `upstream_cost` get no default, because undefined is what
          // removes their tiles. The margin tile depends on `upstream_cost`, not on `margin`: with
          // a cost but no margin it reads "0%" in 'warn'. The limits are exclusive, so a
          // collection rate of 80 is 'good' and 79 is 'warn'.
          const { collection_rate, outstanding, upstream_cost, margin = 0 } = all;
          // Each condition yields a row or false, and the filter removes the false ones so that
          // `alerts.length` counts real alerts. With 3 past grace, nothing outstanding and no open
          // faults, one row remains, and with none the whole list is left out.
          const alerts = [
            past_grace_count > 0 && {
              title: `${past_grace_count} subscriber(s) past grace period`,
              right: 'Suspend list >',
              onPress: () => go('suspend-list'),
            },
            (outstanding ?? 0) > 0 && {
              title: `${money(outstanding)} outstanding`,
              right: 'Arrears >',
              onPress: () => go('arrears'),
            },
            open_faults > 0 && {
              title: `${open_faults} open fault ticket(s)`,
              right: 'Faults >',
              onPress: () => go('faults'),
            },
          ].filter(alert => alert !== false);
          return (
            <>
              <StatGrid
                stats={[
                  { label: 'Active Subs', value: formatNumber(all.active_subs) },
                  {
                    label: 'Suspended',
                    value: formatNumber(all.suspended_count),
                    tone: above0(all.suspended_count, 'bad'),
                  },
                  collection_rate !== undefined && {
                    label: 'Collection Rate',
                    value: percent(collection_rate),
                    tone: collection_rate < 80 ? 'warn' : 'good',
                  },
                  ksh('Billed', all.billed),
                  ksh('Collected', all.collected, 'good'),
                  ksh('Outstanding', outstanding, above0(outstanding, 'bad')),
                  ksh('ARPU', all.arpu),
                  {
                    label: 'Past Grace',
                    value: formatNumber(past_grace_count),
                    tone: above0(past_grace_count, 'bad'),
                  },
                  {
                    label: 'Open Faults',
                    value: formatNumber(open_faults),
                    tone: above0(open_faults, 'warn'),
                  },
                  ksh('Upstream Cost', upstream_cost),
                  upstream_cost !== undefined && {
                    label: 'Margin',
                    value: percent(margin),
                    tone: margin < 50 ? 'warn' : 'good',
                  },
                ]}
              />
              {alerts.length ? (
                <Rows
                  label="Alerts"
                  rows={alerts.map(alert => ({ ...alert, rightTone: 'primary' }))}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
