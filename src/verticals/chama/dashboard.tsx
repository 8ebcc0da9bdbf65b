/*
 * Gives the group's standing at a glance and the list of things to deal with. Both screens draw
 * one answer as it comes and lead on from there: the stats go to fixed screens, while an alert
 * names its own target and params.
 */
import {
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { chamaAlerts, chamaDashboard } from './calls';
import { openTone } from './looks';

/**
 * Looked up by the type of an alert. A type without an entry here gets a plain bullet, so a new
 * kind of alert still shows.
 */
const SIGNS: Record<string, string> = {
  arrears: '⚠',
  overdue_loan: '💳',
  pending_approval: '✉',
  upcoming_meeting: '📅',
  unpaid_members: '📢',
};

/** How the group stands. */
export function DashboardScreen({ go }: ScreenProps) {
  // The answer is also read outside Loaded for the page title, which falls back to a general name
  // while it loads or when the group has no name.
  const dashboard = useLoad(chamaDashboard);
  return (
    <Page title={dashboard.data?.group_name || 'Chama'}>
      <Loaded load={dashboard}>
        {group => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Members',
                  value: group.member_count ?? 0,
                  // The keys passed to go must be screens of the app; renaming one means changing
                  // it here too.
                  onPress: () => go('members'),
                },
                {
                  label: 'Group balance',
                  value: money(group.balance),
                  tone: 'good',
                  onPress: () => go('balance'),
                },
                {
                  label: 'Collected this month',
                  value: money(group.collected_this_month),
                  onPress: () => go('this-cycle'),
                },
              ]}
            />
            <Lines
              label="This cycle"
              lines={[
                { label: 'Contribution', value: `${money(group.contribution_amount)}/month` },
                {
                  label: 'Unpaid this cycle',
                  value: `${group.unpaid_count ?? 0} members`,
                  tone: openTone(group.unpaid_count),
                },
                {
                  label: 'Loans out',
                  value: money(group.loans_out),
                  tone: group.loans_out ? 'warn' : undefined,
                },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What the group has to deal with; a tap opens the screen that does. */
export const AlertsScreen = ({ link }: ScreenProps) => (
  <RecordList
    title="Alerts"
    load={useLoad(chamaAlerts)}
    empty="No issues right now."
    row={({ id, type = '', title, detail, severity, target, params }) => ({
      key: id,
      title: `${SIGNS[type] ?? '•'} ${title}`,
      lines: [detail],
      pill: severity === 'high' ? { text: 'Urgent', ink: 'warn' } : undefined,
      onPress: target ? link(target, params) : undefined,
    })}
  />
);
