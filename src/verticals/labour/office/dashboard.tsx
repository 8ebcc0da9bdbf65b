/*
 * Puts the company's main figures on one page as tiles, with the alert messages below them. One
 * `labourDashboard` load feeds everything, and `me` decides which money tiles appear. Tiles lead
 * on to other screens through `link`, and a count that did not come is shown as 0.
 */
import { Alerts, Loaded, may, Page, type ScreenProps, StatGrid, tw, useLoad } from '../../../kit';
import { labourDashboard } from './calls';

/**
 * Rounds to the nearest thousand: 1234567 becomes "KSh 1235k" and 499 becomes "KSh 0k". The
 * default covers a figure that is missing from the answer, which would otherwise read "KSh NaNk".
 */
const thousands = (amount = 0) => `KSh ${Math.round(amount / 1000)}k`;

/** The company at a glance; each figure opens what is behind it. */
export function DashboardScreen({ link, me }: ScreenProps) {
  // Decides on both the Revenue and the Collected tile. Without the right, `&&` leaves `false` in
  // the `stats` array where the tile would stand.
  const seesMonth = may('business', me);
  const dashboard = useLoad(labourDashboard);
  return (
    <Page title="Labour Outsourcing">
      <Loaded load={dashboard}>
        {({ deployed, present_today, sites, revenue_this_month, collected, owed, alerts }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Deployed',
                  value: deployed ?? 0,
                  onPress: link('labour-deployments'),
                },
                {
                  label: 'Present Today',
                  value: present_today ?? 0,
                  tone: 'good',
                  onPress: link('labour-attendance-today'),
                },
                { label: 'Sites', value: sites ?? 0, onPress: link('labour-sites') },
                seesMonth && {
                  label: 'Revenue',
                  value: thousands(revenue_this_month),
                  tone: tw.blue600,
                  onPress: link('labour-invoices'),
                },
                seesMonth && {
                  label: 'Collected',
                  value: thousands(collected),
                  tone: 'good',
                  onPress: link('labour-invoices'),
                },
                may('day', me) && {
                  label: 'Owed',
                  value: thousands(owed),
                  tone: 'bad',
                  onPress: link('labour-arrears'),
                },
              ]}
            />
            <Alerts label="Alerts" alerts={(alerts ?? []).map(({ message }) => message)} />
          </>
        )}
      </Loaded>
    </Page>
  );
}
