import { Alerts, Loaded, Page, type ScreenProps, StatGrid, tw, useLoad } from '../../../kit';
import { labourDashboard } from './calls';

const thousands = (amount = 0) => `KSh ${Math.round(amount / 1000)}k`;

/** The company at a glance; each figure opens what is behind it. */
export function DashboardScreen({ link }: ScreenProps) {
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
                revenue_this_month !== undefined && {
                  label: 'Revenue',
                  value: thousands(revenue_this_month),
                  tone: tw.blue600,
                  onPress: link('labour-invoices'),
                },
                revenue_this_month !== undefined && {
                  label: 'Collected',
                  value: thousands(collected),
                  tone: 'good',
                  onPress: link('labour-invoices'),
                },
                revenue_this_month !== undefined && {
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
