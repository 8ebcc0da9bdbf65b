/*
 * Draws two views that only read: the present state of the daycare, and a log of recorded actions.
 * The dashboard takes one answer and lays it out as attendance, children on site, finances, debts,
 * ratio breaches and alerts. The log gives each action a dot, whose colour is found in MARKS from
 * the words of its type.
 */
import {
  Alerts,
  colors,
  formatAmount,
  Lines,
  Loaded,
  Page,
  RecordList,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  Tip,
  tw,
  useLoad,
} from '../../../kit';
import { daycareAudit, daycareDashboard } from './calls';

/** How the daycare stands at this moment. */
export function DashboardScreen({ go }: ScreenProps) {
  // One answer fills all the sections, and the figures are shown as they come; nothing is added up
  // here.
  const dashboard = useLoad(daycareDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {now => {
          // A section that is left out becomes an empty object or list, so missing attendance
          // reads 0, 0 and 0 instead of failing. These defaults replace undefined, not null.
          const { attendance = {}, finances = {}, alerts = [] } = now;
          // The debts arrive sorted, so slice takes the three largest without sorting: five
          // debtors give three lines. Only the severity high turns an alert red; another word or
          // none gives the warning tone. The message serves as the key, so messages must differ
          // from one another.
          return (
            <>
              <StatGrid
                label="Attendance"
                stats={[
                  { label: 'Present', value: attendance.present ?? 0, tone: 'good' },
                  { label: 'Absent', value: attendance.absent ?? 0, tone: 'warn' },
                  { label: 'Unexplained', value: attendance.unexplained ?? 0, tone: 'bad' },
                ]}
              />
              <StatGrid
                stats={[
                  {
                    label: 'On Site',
                    value: now.total_on_site ?? 0,
                    sub: 'Tap to view details',
                    tone: 'good',
                    // Must match the key of the on-site screen in the door's table.
                    onPress: () => go('daycare-onsite'),
                  },
                ]}
              />
              <StatGrid
                label="Finances"
                stats={[
                  { label: 'Billed', value: formatAmount(finances.billed) },
                  {
                    label: 'Collected',
                    value: formatAmount(finances.collected),
                    tone: 'good',
                  },
                  {
                    label: 'Outstanding',
                    value: formatAmount(finances.outstanding),
                    tone: 'bad',
                  },
                ]}
              />
              <Lines
                label="Arrears (Top 3)"
                lines={(now.arrears_worst ?? []).slice(0, 3).map(({ name, balance }) => ({
                  label: name,
                  value: formatAmount(balance),
                  tone: 'bad',
                }))}
              />
              <Alerts
                label="Ratio Breaches"
                alerts={(now.ratio_breaches ?? []).map(
                  ({ room, children, staff }) => `${room}: ${children} children / ${staff} staff`,
                )}
              />
              {alerts.length ? <SectionLabel>Alerts</SectionLabel> : null}
              {alerts.map(({ message, severity }) => (
                <Tip key={message} tone={severity === 'high' ? 'bad' : 'warn'} title={message} />
              ))}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** Money is green, what needs a second look red, medicine amber. */
const MARKS: [RegExp, string][] = [
  [/Payment/, colors.primary],
  [/Incident|override/, tw.red500],
  [/Medication/, tw.amber500],
];

/** Who did what in the last month. */
export function AuditScreen() {
  // The heading repeats the 30 in its text, so both must change together. MARKS is searched from
  // the top and the first match wins: a type that held both Incident and Medication would be red,
  // not amber. The patterns heed capitals, and a type that matches none of them gets indigo.
  const audit = useLoad(daycareAudit, { days: 30 });
  return (
    <RecordList
      title="Audit Log"
      line={({ total = 0 }) => `${total} actions in last 30 days`}
      load={audit}
      rows={({ entries }) => entries}
      empty="No recorded actions"
      search={{ hint: 'Search an action', texts: one => [one.type, one.child, one.staff] }}
      row={({ type, child, staff, date, time }) => ({
        title: type,
        lines: [child, staff && `by ${staff}`],
        under: `${date} ${time}`,
        // A dot of this colour.
        pill: { text: ' ', fill: MARKS.find(([words]) => words.test(type))?.[1] ?? tw.indigo500 },
      })}
    />
  );
}
