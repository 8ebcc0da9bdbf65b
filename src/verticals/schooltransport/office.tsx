/*
 * Draws what the office sees of its own business: today's figures, the settings, the people who
 * work here, the audit trail and how far the setup has come. Each screen reads one answer with
 * `useLoad` and hands that load to `Loaded` or `RecordList`, which pass the answer on to the
 * functions that turn it into rows. Only the settings write: a pressed switch goes out through
 * `useSave`, and until the answer comes the screen works out what to show from the stored value.
 * What the signed-in person sees or may press hangs on `may`. Figures that an answer leaves out
 * get a default here, so a sparse answer still draws.
 */
import {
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
  Toggle,
  useLoad,
  useSave,
  words,
} from '../../kit';
import {
  type Switches,
  transportAudit,
  transportDashboard,
  transportSettings,
  transportSettingsSave,
  transportSetup,
  transportStaff,
} from './calls';

/** How the business stands today. */
export function DashboardScreen({ go, me }: ScreenProps) {
  const dashboard = useLoad(transportDashboard);
  return (
    <Page title="Dashboard" line={dashboard.data?.term}>
      <Loaded load={dashboard}>
        {({ stats, attendance_today, alerts = [], routes_summary = [] }) => {
          // Before anybody is marked the answer may hold no attendance. The empty object keeps the
          // destructuring from failing, and the tile then reads 0/0.
          const { boarded = 0, total = 0, absent = 0 } = attendance_today ?? {};
          // Collection and Collected are for those with the 'business' right. For others the
          // expression leaves `false` in the list of tiles instead of a figure. Outstanding is
          // shown either way, and turns bad as soon as it is above 0.
          const seesTerm = may('business', me);
          return (
            <>
              <StatGrid
                stats={[
                  { label: 'Children', value: stats?.children ?? 0 },
                  { label: 'Routes', value: stats?.routes ?? 0 },
                  seesTerm && { label: 'Collection', value: `${stats?.collection_rate ?? 0}%` },
                ]}
              />
              <StatGrid
                stats={[
                  seesTerm && { label: 'Collected', value: money(stats?.collected) },
                  {
                    label: 'Outstanding',
                    value: money(stats?.outstanding),
                    tone: (stats?.outstanding ?? 0) > 0 ? 'bad' : undefined,
                  },
                ]}
              />
              <StatGrid
                label="Today's Attendance"
                stats={[
                  { label: 'Boarded', value: `${boarded}/${total}` },
                  { label: 'Absent', value: absent, tone: 'warn' },
                ]}
              />
              {alerts.length ? (
                <Rows
                  label="Alerts"
                  rows={alerts.map(({ severity, message, child_id }) => ({
                    title: message,
                    tint: severity === 'high' ? 'bad' : 'warn',
                    onPress: child_id ? () => go('childDetail', { childId: child_id }) : undefined,
                  }))}
                />
              ) : null}
              {routes_summary.length ? (
                <Rows
                  label="Routes"
                  rows={routes_summary.map(({ name, children, capacity, empty_seats }) => ({
                    title: name,
                    lines: [join(`${children}/${capacity} children`, `${empty_seats} empty seats`)],
                  }))}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

export function SettingsScreen({ me }: ScreenProps) {
  const loaded = useLoad(transportSettings);
  const save = useSave(transportSettingsSave);
  // Makes the row for one switch. The key does three jobs: it finds the stored value, names the
  // field that is sent, and tells `save` which switch is on its way. So pressing one switch sends
  // that field alone, such as { sms_payment_receipt: true }, and does not turn the others over on
  // the screen.
  const toggle = (key: keyof Switches, label: string) => {
    // A switch that is missing from the answer counts as off.
    const stored = Boolean(loaded.data?.[key]);
    // The right is read from the save call itself, so screen and call cannot disagree on who may
    // change a switch. Whoever may not gets the value as a plain Yes or No.
    if (!may(transportSettingsSave.for, me))
      return <Lines lines={[{ label, value: stored ? 'Yes' : 'No' }]} />;
    return (
      <Toggle
        label={label}
        // On its way it shows what was pressed; turned down, it is what it was.
        value={save.sending(key) ? !stored : stored}
        onChange={on => save.send({ [key]: on }, key)}
      />
    );
  };
  return (
    <Page title="Settings">
      <Loaded load={loaded}>
        {settings => (
          <>
            <Lines
              label="Business"
              lines={[
                { label: 'Business Name', value: settings.business_name || '-' },
                { label: 'Fee Cycle', value: settings.default_fee_cycle || 'termly' },
                { label: 'Current Term', value: settings.current_term || '-' },
              ]}
            />
            <SectionLabel>Notifications</SectionLabel>
            {toggle('attendance_notification', 'Attendance Notification')}
            {toggle('sms_payment_receipt', 'SMS Payment Receipt')}
            {toggle('sms_arrears_reminder', 'SMS Arrears Reminder')}
            <SectionLabel>Fee Rules</SectionLabel>
            {toggle('late_fee_enabled', 'Late Fee Enabled')}
            <Lines
              lines={[
                { label: 'Late Fee Amount', value: `KSh ${settings.late_fee_amount || 0}` },
                { label: 'Grace Days', value: settings.late_fee_grace_days || 14 },
                { label: 'Adjustment Cap', value: `KSh ${settings.adjustment_cap || 5000}` },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Who works here. People are added and changed on the list that all kinds share. */
export const StaffScreen = () => (
  <RecordList
    title="Staff"
    load={useLoad(transportStaff)}
    rows={answer => answer.staff}
    empty="No staff added"
    row={({ name, role, phone }) => ({
      title: name,
      lines: [join(words(role), phone || 'No phone')],
    })}
  />
);

/**
 * How many characters of an entry's text are shown. The cut comes after the tags are taken out, so
 * markup does not use up the room and no tag is cut in half.
 */
const LONGEST = 100;

/**
 * Entries carry markup, which a text line would show as it stands. The pattern drops whatever lies
 * between < and >, so '<p>Fee <b>paid</b></p>' reads 'Fee paid'. An entry without a body shows its
 * author and nothing after the colon.
 */
export const AuditLogScreen = () => (
  <RecordList
    title="Audit Log"
    load={useLoad(transportAudit)}
    rows={answer => answer.entries}
    empty="No audit entries"
    row={({ model, date, author, body }) => ({
      title: `${model} — ${date}`,
      lines: [`${author}: ${(body || '').replace(/<[^>]*>/g, '').slice(0, LONGEST)}`],
    })}
  />
);

export function SetupProgressScreen() {
  // The percentage is taken from the answer and not worked out from `completed` and `total`; an
  // answer without steps reads 0%, 0 of 0 steps.
  const progress = useLoad(transportSetup);
  return (
    <Page title="Setup Progress">
      <Loaded load={progress}>
        {({ pct = 0, completed = 0, total = 0, steps = [] }) => (
          <>
            <StatGrid
              stats={[{ label: 'Done', value: `${pct}%`, sub: `${completed} of ${total} steps` }]}
            />
            <Lines
              lines={steps.map(({ step, done }) => ({
                label: step,
                value: done ? '✓' : '○',
                tone: done ? 'good' : 'dim',
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
