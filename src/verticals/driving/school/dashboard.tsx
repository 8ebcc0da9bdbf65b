/*
 * Draws the dashboard from a single load: lessons of today, money of the month, counts of students
 * and a list of alerts. The month appears only if may('business', me) holds, and the same test
 * picks the line under the title. A part missing from the answer shows as zero or as no alerts
 * instead of breaking the page. The student counts and the known alerts lead on to other screens
 * through link.
 */
import {
  colors,
  Loaded,
  may,
  money,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  tw,
  useLoad,
} from '../../../kit';
import { drivingDashboard } from './calls';

/**
 * Keyed by the alert type that the server sends. Each opens value must be a key of the screen
 * table, because it goes to link as it stands.
 */
const ALERTS: Record<string, { colour: string; opens: string }> = {
  arrears: { colour: tw.red500, opens: 'Arrears' },
  near_end: { colour: tw.amber500, opens: 'NearEnd' },
  service: { colour: tw.blue500, opens: 'ServiceDue' },
};

/** The day and the month at a glance, and what needs attention. */
export function DashboardScreen({ link, me }: ScreenProps) {
  const dashboard = useLoad(drivingDashboard);
  return (
    <Page title="Dashboard" line={may('business', me) ? 'Today . This month' : 'Today'}>
      <Loaded load={dashboard}>
        {({ today, month, students, alerts = [] }) => (
          <>
            <StatGrid
              label="Today's Lessons"
              stats={[
                { label: 'Total', value: today?.lessons_total ?? 0 },
                { label: 'Attended', value: today?.lessons_attended ?? 0, tone: colors.primary },
                { label: 'Remaining', value: today?.lessons_remaining ?? 0, tone: tw.blue500 },
              ]}
            />
            {may('business', me) ? (
              <StatGrid
                label="This Month"
                stats={[
                  { label: 'Revenue', value: money(month?.revenue) },
                  { label: 'Payments', value: month?.payments_count ?? 0 },
                ]}
              />
            ) : null}
            <StatGrid
              label="Students"
              stats={[
                { label: 'Active', value: students?.active ?? 0 },
                {
                  label: 'Near End',
                  value: students?.near_end ?? 0,
                  tone: tw.amber500,
                  onPress: link('NearEnd'),
                },
                {
                  label: 'In Arrears',
                  value: students?.arrears ?? 0,
                  tone: tw.red500,
                  onPress: link('Arrears'),
                },
              ]}
            />
            {alerts.length ? (
              <Rows
                label="Alerts"
                rows={alerts.map(({ type, message }) => {
                  // The empty object covers a type that has no entry above. An alert of type
                  // 'arrears' gets red and opens 'Arrears'; an unknown type gets blue and no
                  // onPress, so its message is still shown but leads nowhere.
                  const { colour = tw.blue500, opens } = ALERTS[type] ?? {};
                  return {
                    title: message,
                    right: '●',
                    rightTone: colour,
                    onPress: opens ? link(opens) : undefined,
                  };
                })}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}
