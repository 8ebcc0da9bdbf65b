/*
 * Shows what people earned, were advanced and are still owed. Hours, summary and payroll are lists
 * for a week or a month built on `PeriodList`, and the last two share their totals and rows
 * through `totals` and `payRow`. Pressing a person in the summary opens their statement, which
 * loads its own answer for this week. Gross, net and totals arrive in the answers and are only
 * formatted here. Advances have a list of their own, where those with the right may record one or
 * mark it repaid.
 */
import { getTeam } from '../../core/staff';
import {
  choicesOf,
  EntryForm,
  type FormProps,
  formatAmount,
  formatDay,
  Lines,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  useLoad,
  useSave,
} from '../../kit';
import {
  attendanceAdvance,
  attendanceAdvances,
  attendanceMyHours,
  attendancePayroll,
  attendancePaySummary,
  attendanceRepay,
  attendanceStatement,
  type PayList,
} from './calls';
import { byName, RATES, times } from './looks';
import { PeriodList } from './reports';

/**
 * The totals default to 0, so an answer without them still gives readable figures. The row key
 * joins date and clock-in time, which keeps two entries on one date apart when they began at
 * different times.
 */
export const MyHoursScreen = () => (
  <PeriodList
    title="My Hours"
    call={attendanceMyHours}
    rows={answer => answer.days}
    empty="Clock in to start tracking your hours."
    head={({ total_hours = 0, days_worked = 0, total_pay }) => (
      <StatGrid
        stats={[
          { label: 'Hours', value: total_hours },
          { label: 'Days', value: days_worked },
          { label: 'Pay', value: money(total_pay) },
        ]}
      />
    )}
    row={day => ({
      key: `${day.date} ${day.clock_in}`,
      title: formatDay(day.date),
      lines: [times(day)],
      right: `${day.hours}h`,
    })}
  />
);

/**
 * Takes the two labels first and returns the function that `PeriodList` calls with the answer as
 * its `head`. That lets the summary and the payroll word the same figures differently. Only the
 * net is toned by its sign.
 */
const totals =
  (gross: string, net: string) =>
  ({ total_gross, total_net }: Partial<PayList>) => (
    <StatGrid
      stats={[
        { label: gross, value: money(total_gross) },
        { label: net, value: money(total_net), tone: signTone(total_net) },
      ]}
    />
  );

/**
 * The part of a row that the summary and the payroll have in common; each adds its own `lines`.
 * `write` changes only how the net is written, and the gross goes through `money` either way. With
 * advances of 500 there is a "-500" pill before the net; with 0 that place in the list holds
 * false. The net is taken as given, not worked out from the other two.
 */
const payRow = ({ id, name, gross, advances, net }: PayList['staff'][number], write = money) => ({
  key: id,
  title: name,
  right: money(gross),
  pill: [
    advances > 0 && { text: `-${advances}`, ink: 'bad' },
    { text: `Net: ${write(net)}`, ink: signTone(net) },
  ],
});

export const PaySummaryScreen = ({ go }: ScreenProps) => (
  <PeriodList
    title="Pay Summary"
    call={attendancePaySummary}
    rows={answer => answer.staff}
    empty="No pay data for this period yet."
    search={byName}
    head={totals('Total Gross', 'Total Net')}
    row={one => ({
      ...payRow(one),
      lines: [
        `${one.days_worked}d / ${one.hours}h / KSh ${one.rate_amount}${RATES[one.rate_type]?.[1] ?? '/hr'}`,
      ],
      // The name goes along with the id so that the statement has a title before its own answer
      // has arrived.
      onPress: () => go('PayStatement', { staffId: one.id, staffName: one.name }),
    })}
  />
);

/**
 * The same people and totals as the summary, but without the rate and without a way into the
 * statement.
 */
export const PayrollScreen = () => (
  <PeriodList
    title="Payroll"
    call={attendancePayroll}
    rows={answer => answer.staff}
    empty="No payroll data for this period."
    search={byName}
    head={totals('Gross', 'Net')}
    row={one => ({
      ...payRow(one, formatAmount),
      lines: [`${one.days_worked}d / ${one.hours}h`],
    })}
  />
);

/** What one person earned this week, day by day. */
export function PayStatementScreen({
  staffId,
  staffName,
}: {
  staffId: number;
  /**
   * Only a stand-by for the title; the statement is loaded by the id alone.
   */
  staffName?: string;
}) {
  // The period is fixed to the week, whichever one was chosen in the summary. The page's "This
  // week" line states it separately, so the two must be changed together.
  const statement = useLoad(attendanceStatement, { period: 'week', staff_id: staffId });
  // The title sits outside `Loaded` and is needed at once: it takes the loaded name, then the name
  // passed in, then plain words. Inside, missing `days` and `advances` become empty lists, and an
  // empty list drops its whole section, heading included.
  return (
    <Page title={statement.data?.name ?? staffName ?? 'Pay Statement'} line="This week">
      <Loaded load={statement}>
        {({ days = [], advances = [], ...pay }) => (
          <>
            <Lines
              lines={[
                { label: 'Rate', value: `KSh ${pay.rate_amount ?? 0} / ${pay.rate_type ?? 'day'}` },
                { label: 'Days worked', value: pay.days_worked ?? 0 },
                { label: 'Total hours', value: `${pay.total_hours ?? 0}h` },
                { label: 'Gross pay', value: money(pay.gross), strong: true },
                { label: 'Advances', value: `- ${money(pay.advances_total)}`, tone: 'bad' },
                {
                  label: 'Net payable',
                  value: money(pay.net),
                  tone: signTone(pay.net),
                  strong: true,
                },
              ]}
            />
            {days.length ? (
              <Rows
                label="Days"
                rows={days.map(day => ({
                  title: formatDay(day.date),
                  lines: [times(day)],
                  right: `${day.hours}h`,
                }))}
              />
            ) : null}
            {advances.length ? (
              <Rows
                label="Advances"
                rows={advances.map(({ id, date, amount, note }) => ({
                  key: id,
                  title: formatDay(date),
                  lines: [note],
                  right: `KSh ${amount}`,
                  rightTone: 'bad',
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Wages that were paid before pay day. */
export function AdvancesScreen({ me }: ScreenProps) {
  // Decides both about recording an advance and about marking one repaid. Others see the same list
  // without these actions.
  const pays = may('business', me);
  const repay = useSave(attendanceRepay);
  return (
    <RecordList
      title="Advances & Deductions"
      load={useLoad(attendanceAdvances)}
      rows={answer => answer.advances}
      empty="No advances or deductions recorded."
      search={byName}
      add={
        pays
          ? { label: 'Record advance', form: onClose => <AdvanceForm onClose={onClose} /> }
          : undefined
      }
      row={({ id, staff_name, date, note, amount, status }) => {
        // Any status but 'active' is shown as "Repaid" and offers no action, so a new kind of
        // status would need its own case here.
        const isOpen = status === 'active';
        return {
          key: id,
          title: staff_name,
          lines: [note ? `${formatDay(date)} — ${note}` : formatDay(date)],
          right: money(amount),
          under: isOpen ? undefined : 'Repaid',
          underTone: 'good',
          actions:
            isOpen && pays
              ? [
                  {
                    label: 'Mark repaid',
                    ...repay.button({ action: 'repay', advance_id: id }, id, [
                      'Mark repaid?',
                      'This advance will be marked as repaid.',
                      'Repay',
                    ]),
                  },
                ]
              : undefined,
        };
      }}
    />
  );
}

/**
 * The team has to be loaded before the form can offer anybody, so the form is rendered inside
 * `Loaded`. Owners are left out of the choices. The staff field has no `need` of its own; `entry`
 * makes up for that by returning a sentence when nobody was chosen.
 */
const AdvanceForm = (form: FormProps) => (
  <Loaded load={useLoad(getTeam, { kind: 'staff_attendance' })}>
    {staff => (
      <EntryForm
        {...form}
        title="Record Advance"
        fields={{
          staff_id: {
            label: 'Staff',
            options: choicesOf(staff.filter(({ role }) => role !== 'owner')),
          },
          amount: {
            label: 'Amount (KSh)',
            kind: 'amount',
            hint: '500',
            need: 'Amount must be greater than 0',
          },
          note: { label: 'Note', hint: 'Reason for advance' },
        }}
        call={attendanceAdvance}
        entry={({ staff_id, ...typed }) =>
          staff_id ? { staff_id, ...typed } : 'Select a staff member'
        }
        button="Record"
      />
    )}
  </Loaded>
);
