/*
 * Shows the day's figures from a single request, then whatever needs attention, then the month and
 * the top farmers where the answer has them. Alerts and shortcuts are checked with link before
 * they are drawn, and a press on a row or button leads on through go. The shortcuts stand outside
 * Loaded, so they do not wait for the figures.
 */
import {
  Button,
  ButtonRow,
  Link,
  Loaded,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { litres } from '../looks';
import { dairyDashboard } from './calls';

/**
 * Drawn in this order. A shortcut appears only if link gives something for its key, so the list
 * can name more screens than a given user sees.
 */
const LINKS = [
  { label: 'This shift', key: 'dairy-shift' },
  { label: 'Quality test', key: 'dairy-quality' },
  { label: 'Reject delivery', key: 'dairy-reject' },
  { label: 'Deliver to buyer', key: 'dairy-deliver' },
  { label: 'Buyer payment', key: 'dairy-payment' },
  { label: 'Run payout', key: 'dairy-payout' },
];

/** How the centre stands today, and what waits for somebody. */
export function DashboardScreen({ go, link }: ScreenProps) {
  const dashboard = useLoad(dairyDashboard);
  // An alert is there to be pressed, so one whose screen link gives nothing for is dropped. Before
  // the answer comes, and when it has no alerts, the list is empty and the "Waits for you" block
  // is left out.
  const alerts = dashboard.data?.alerts?.filter(({ screen }) => link(screen)) ?? [];
  // The call lists month and top_farmers under `business`, so both blocks must cope with an answer
  // that lacks them. An empty top_farmers is a different case: [] is truthy, so the block is drawn
  // with its "No milk yet this cycle" text. A month without revenue still shows the litres
  // delivered, only with no money below.
  return (
    <Page
      title="Today"
      action={<Button small label="Record collection" onPress={() => go('dairy-collect')} />}
    >
      <Loaded load={dashboard}>
        {({ shifts, month, top_farmers, ...day }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Milk collected',
                  value: litres(day.litres),
                  sub: `Morning ${litres(shifts?.morning)} · Evening ${litres(shifts?.evening)}`,
                  tone: 'good',
                  onPress: () => go('dairy-shift'),
                },
                { label: 'Farmers', value: day.farmers ?? 0, sub: 'came today' },
                {
                  label: 'Milk value',
                  value: wholeMoney(day.amount),
                  sub: 'at the farmers’ prices',
                },
                {
                  label: 'Rejected',
                  value: litres(day.rejected),
                  sub: 'turned away',
                  tone: day.rejected ? 'bad' : undefined,
                },
              ]}
            />
            {alerts.length ? (
              <Rows
                label="Waits for you"
                rows={alerts.map(({ message, critical, screen, params }) => ({
                  title: message,
                  tint: critical ? 'bad' : 'warn',
                  // The alert brings both the screen and its params, so a new kind of alert needs
                  // no change here as long as its screen is in the table.
                  onPress: () => go(screen, params),
                }))}
              />
            ) : null}
            {month ? (
              <StatGrid
                label="Month to date"
                stats={[
                  {
                    label: 'Collected',
                    value: litres(month.litres),
                    sub: wholeMoney(month.amount),
                  },
                  {
                    label: 'Delivered',
                    value: litres(month.delivered),
                    sub: month.revenue === undefined ? undefined : wholeMoney(month.revenue),
                  },
                ]}
              />
            ) : null}
            {top_farmers ? (
              <Rows
                label="Top farmers this cycle"
                empty="No milk yet this cycle"
                rows={top_farmers.map(farmer => ({
                  key: farmer.id,
                  title: farmer.name,
                  right: litres(farmer.litres),
                  under: wholeMoney(farmer.amount),
                  // The id travels under the name farmer_id, which is how the statement learns
                  // whose row was pressed.
                  onPress: () => go('dairy-statement', { farmer_id: farmer.id }),
                }))}
              />
            ) : null}
            <Link label="See all farmers" onPress={() => go('dairy-farmers')} />
          </>
        )}
      </Loaded>
      <ButtonRow>
        {LINKS.filter(({ key }) => link(key)).map(({ label, key }) => (
          <Button key={key} small secondary label={label} onPress={() => go(key)} />
        ))}
      </ButtonRow>
    </Page>
  );
}
