import {
  Alerts,
  Button,
  ButtonRow,
  Lines,
  Loaded,
  may,
  Page,
  type ScreenProps,
  StatGrid,
  Tip,
  tw,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { bnbDashboard, type Tonight } from './calls';

const LINKS = {
  'bnb-board': 'Room Board',
  'bnb-bookings': 'Bookings',
  'bnb-money': 'Daily Takings',
  'bnb-guests': 'Guests',
};

const COUNTS: [field: keyof Tonight, label: string, tone?: string][] = [
  ['occupied', 'Occupied'],
  ['available', 'Available', tw.green600],
  ['arriving', 'Arriving', tw.blue600],
  ['departing', 'Departing', tw.orange600],
];

/** How the house stands tonight, and what needs doing. */
export function DashboardScreen({ go, link, me }: ScreenProps) {
  const dashboard = useLoad(bnbDashboard);
  return (
    <Page title="BnB Dashboard" line="Tonight's overview">
      <Loaded load={dashboard} failed="Could not load data">
        {({ tonight, occupancy_pct = 0, revenue_today, revenue_week, alerts = [] }) =>
          tonight && COUNTS.some(([field]) => tonight[field] !== 0) ? (
            <>
              <StatGrid stats={[{ label: 'Occupancy', value: `${occupancy_pct}%` }]} />
              <StatGrid
                stats={COUNTS.map(([field, label, tone]) => ({
                  label,
                  value: tonight[field] ?? '',
                  tone,
                }))}
              />
              {may('day', me) ? (
                <Lines
                  label="Revenue"
                  lines={[
                    { label: 'Today', value: wholeMoney(revenue_today) },
                    may('business', me) && { label: 'This week', value: wholeMoney(revenue_week) },
                  ]}
                />
              ) : null}
              <Alerts label="Alerts" alerts={alerts.map(({ message }) => message)} />
              <ButtonRow>
                {Object.entries(LINKS)
                  .filter(([key]) => link(key))
                  .map(([key, label]) => (
                    <Button key={key} secondary label={label} onPress={() => go(key)} />
                  ))}
              </ButtonRow>
            </>
          ) : (
            <Tip
              tone="warn"
              title="No rooms yet"
              body="Set up rooms in the admin panel to start tracking your BnB."
            />
          )
        }
      </Loaded>
    </Page>
  );
}
