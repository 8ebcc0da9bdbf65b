/*
 * Draws the container business's day for its staff: the overview, the movement log, deposit money,
 * and the signed-in person's own entries and last month. Each screen starts one read with useLoad
 * and hands the load to Loaded or RecordList, whose callbacks turn the answer into tiles and rows.
 * Nothing here writes; the buttons only call `go` with the key of another screen. Missing counts
 * become 0 in the tiles, so an answer that leaves one out still draws.
 */
import {
  Button,
  ButtonRow,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  tw,
  useLoad,
} from '../../kit';
import {
  containerDashboard,
  containerDeposits,
  containerMyLog,
  containerMySummary,
  containerOut,
  containerToday,
} from './calls';
import { COUNTS, entryRow, ISSUED, LOST, lateTint, moved, OUT, RETURNED } from './looks';

/** Where the containers are, what moved today and who has had theirs too long. */
export function DashboardScreen({ go, me }: Pick<ScreenProps, 'go' | 'me'>) {
  // Asked once of the `for` that the containerOut call carries, so the Out tile and the Board
  // button appear or vanish together.
  const seesOut = may(containerOut.for, me);
  const dashboard = useLoad(containerDashboard);
  return (
    <Page title="Container Tracker">
      <Loaded load={dashboard}>
        {({ board, today, alerts }) => {
          // The longer limit comes first, so its row stands on top. `as const` keeps 60 and 30 as
          // literal types, so the key below is typed as `overdue_60_days` or `overdue_30_days` and
          // not as any string.
          const late = ([60, 30] as const).flatMap(days => {
            const count = alerts?.[`overdue_${days}_days`];
            // A count that is 0 or missing gives an empty array, which flatMap drops. With 0 over
            // 60 days and 4 over 30, `late` holds a single row, tinted for 31 days, the first
            // whole day past the limit.
            return count
              ? {
                  title: `${count} customers holding containers over ${days} days`,
                  tint: lateTint(days + 1),
                  onPress: () => go('ct-recovery'),
                }
              : [];
          });
          // `late` also decides whether the Alerts block is there at all. The total deposit
          // liability is appended to its rows, so it shows only when at least one limit has been
          // passed.
          return (
            <>
              <StatGrid
                label="Board"
                stats={[
                  { label: 'At Depot', value: board?.at_depot ?? 0 },
                  seesOut && { label: 'Out', value: board?.out_customers ?? 0, tone: OUT },
                  { label: 'Lost', value: board?.lost ?? 0, tone: LOST },
                  { label: 'Total', value: board?.total_owned ?? 0 },
                ]}
              />
              <StatGrid
                label="Today"
                stats={[
                  { label: 'Issued', value: today?.issued ?? 0, tone: ISSUED },
                  { label: 'Returned', value: today?.returned ?? 0, tone: RETURNED },
                  may(containerDeposits.for, me) && {
                    label: 'Net Deposits',
                    value: money(today?.deposits_net),
                  },
                ]}
              />
              {late.length ? (
                <Rows
                  label="Alerts"
                  rows={[
                    ...late,
                    { title: `Total deposit liability: ${money(alerts?.total_deposit_liability)}` },
                  ]}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
      <SectionLabel>Quick Actions</SectionLabel>
      <ButtonRow>
        <Button label="Issue" onPress={() => go('ct-issue')} />
        <Button secondary label="Return" onPress={() => go('ct-return')} />
        <Button secondary label="Log" onPress={() => go('ct-today')} />
        {seesOut ? <Button secondary label="Board" onPress={() => go('ct-board')} /> : null}
      </ButtonRow>
    </Page>
  );
}

/** Every movement of the day, also those that were voided. */
export function TodayLogScreen() {
  // In `row` the spread of entryRow comes first, so the lines and the voided marks set after it
  // win over whatever it returns under the same names. The tiles show the server's `summary`, not
  // a tally of the rows.
  const log = useLoad(containerToday);
  return (
    <RecordList
      title="Today's Log"
      load={log}
      head={({ summary = {} }) => (
        <StatGrid
          stats={COUNTS.map(({ key, ...look }) => ({ ...look, value: summary[key] ?? 0 }))}
        />
      )}
      rows={({ entries }) => entries}
      row={entry => ({
        ...entryRow(entry),
        lines: [moved(entry), entry.recorded_by && `by ${entry.recorded_by}`],
        under: entry.voided ? 'VOIDED' : undefined,
        underTone: LOST,
        faint: entry.voided,
      })}
      empty="No entries today"
    />
  );
}

/** The deposit money of the day. */
export function DepositsTodayScreen() {
  // The net is shown as answered, not worked out here. A row's sign follows the action alone:
  // 'issued' gives '+', anything else '-', so an issue of 3 reads '+', the deposit, then '(3 x'
  // and the type's name.
  const deposits = useLoad(containerDeposits);
  return (
    <RecordList
      title="Today's Deposits"
      load={deposits}
      head={({ collected, refunded, net }) => (
        <StatGrid
          stats={[
            { label: 'Collected', value: money(collected), tone: ISSUED },
            { label: 'Refunded', value: money(refunded), tone: LOST },
            { label: 'Net', value: money(net) },
          ]}
        />
      )}
      rows={({ entries }) => entries}
      row={({ id, customer_name, action, deposit_amount, quantity, type_name }) => ({
        key: id,
        title: customer_name,
        lines: [
          `${action === 'issued' ? '+' : '-'}${money(deposit_amount)} (${quantity} x ${type_name})`,
        ],
      })}
      empty="No deposit movements today"
    />
  );
}

/** What the person who is signed in recorded today. */
export function StaffLogScreen() {
  const log = useLoad(containerMyLog);
  return (
    <RecordList
      title="My Log"
      line={({ staff_name = '' }) => `${staff_name} - today's entries`}
      load={log}
      rows={({ entries }) => entries}
      row={entryRow}
      empty="No entries today"
    />
  );
}

/** The last month of the person who is signed in. */
export function StaffSummaryScreen() {
  const summary = useLoad(containerMySummary);
  // Read outside Loaded because the page's line needs it too. Until there is data the line is left
  // out.
  const name = summary.data?.staff_name ?? '';
  return (
    <Page title="My Summary" line={summary.data && `${name} - last 30 days`}>
      <Loaded load={summary}>
        {answer => (
          <StatGrid
            stats={[
              ...COUNTS.map(({ key, ...look }) => ({ ...look, value: answer[key] ?? 0 })),
              { label: 'Days Active', value: answer.days_active ?? 0, tone: tw.indigo600 },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}
