/*
 * Reports on attendance, each a list with its figures on top where it has any. `PeriodList` is the
 * shared frame, used by the pay screens too: it keeps the chosen period, loads the given call for
 * it and passes the rest on to `RecordList`. A report then only says which call to make, where the
 * rows are in the answer and how one of them reads. The figures come ready in the answers; the
 * code here picks wording and tones.
 */
import type { ReactNode } from 'react';
import type { Call } from '../../api/call';
import {
  formatDay,
  humanize,
  money,
  RecordList,
  type RowItem,
  StatGrid,
  useChoice,
  useLoad,
} from '../../kit';
import {
  attendanceAbsences,
  attendanceHistory,
  attendanceLabourCost,
  attendanceLate,
  attendanceOvertime,
  attendancePunctuality,
  attendanceRate,
  attendanceVariance,
  type Period,
} from './calls';
import { byName, times } from './looks';

/**
 * `A` is the answer of the call and `Item` one row of it. Both are inferred from `call` and
 * `rows`, which is why the screens don't write them out.
 */
interface PeriodListProps<A, Item> {
  title: string;
  /**
   * Any call will do whose input is just a period; one that needs more can't be used with
   * `PeriodList`.
   */
  call: Call<{ period: Period }, A>;
  /**
   * The answer is a Partial, so its list may be missing and undefined is allowed as a result.
   */
  rows: (answer: Partial<A>) => readonly Item[] | undefined;
  empty: string;
  line?: (answer: Partial<A>) => string;
  head?: (answer: Partial<A>) => ReactNode;
  row: (item: Item) => RowItem;
  search?: { hint: string; texts: (item: Item) => unknown[] };
}

/** A list for this week or this month. */
export function PeriodList<A, Item>({ call, ...list }: PeriodListProps<A, Item>) {
  // Starts on the week. The chips change `period`, which is part of the input of the load below,
  // so the list follows the choice. `call` is taken out of the props because `RecordList` gets the
  // finished load instead.
  const [period, chips] = useChoice<Period>('week', { week: 'Week', month: 'Month' });
  const load = useLoad(call, { period });
  return <RecordList {...list} above={chips} load={load} />;
}

/**
 * Lateness is mentioned only above 0 minutes, so a record that was on time has nothing under its
 * hours.
 */
export const HistoryScreen = () => (
  <PeriodList
    title="Attendance History"
    call={attendanceHistory}
    rows={answer => answer.records}
    empty="No attendance records for this period."
    search={byName}
    line={({ total_records = 0 }) => `${total_records} records`}
    row={one => ({
      key: one.id,
      title: one.staff_name,
      lines: [formatDay(one.date), times(one)],
      right: `${one.hours}h`,
      under: one.late_minutes > 0 ? `${one.late_minutes}m late` : undefined,
      underTone: 'warn',
    })}
  />
);

/**
 * Uses `RecordList` directly because its call takes an action and not a period. That is also why
 * this log has no week and month chips.
 */
export const AbsencesScreen = () => (
  <RecordList
    title="Absence Log"
    load={useLoad(attendanceAbsences, { action: 'list' })}
    rows={answer => answer.absences}
    empty="No absences recorded."
    row={({ id, staff_name, date, reason, note }) => ({
      key: id,
      title: staff_name,
      lines: [formatDay(date), note],
      right: humanize(reason),
      rightTone: 'bad',
    })}
  />
);

/**
 * Here a row stands for a person and not for a single late day: the count, the average and the
 * lost hours are all over the chosen period.
 */
export const LateArrivalsScreen = () => (
  <PeriodList
    title="Late Arrivals"
    call={attendanceLate}
    rows={answer => answer.staff}
    empty="Everyone was on time this period."
    row={({ name, late_count, avg_late_minutes, total_lost_hours }) => ({
      title: name,
      lines: [`avg ${avg_late_minutes}min`],
      right: `${late_count} days late`,
      rightTone: 'warn',
      under: `${total_lost_hours}h lost`,
    })}
  />
);

/**
 * One percentage feeds both the bar and the text beside it, while the line below the name counts
 * the opposite, the late days. With 2 late days of 10 and 80 from the answer, it reads "2 late of
 * 10" and "80%".
 */
export const PunctualityScreen = () => (
  <PeriodList
    title="Punctuality"
    call={attendancePunctuality}
    rows={answer => answer.staff}
    empty="No attendance data for this period."
    row={({ name, on_time_pct, total_late_days, total_days }) => ({
      title: name,
      lines: [`${total_late_days} late of ${total_days}`],
      share: on_time_pct,
      shareTone: 'good',
      right: `${on_time_pct}%`,
    })}
  />
);

/**
 * The lowest attendance percentage shown in the good tone. The limit itself counts: 80 is good and
 * 79 is bad. It applies to people's rows, not to the overall figure.
 */
const GOOD = 80;

export const AttendanceRateScreen = () => (
  <PeriodList
    title="Attendance Rate"
    call={attendanceRate}
    rows={answer => answer.staff}
    empty="No attendance data for this period."
    head={({ overall_rate = 0 }) => (
      <StatGrid stats={[{ label: 'Overall', value: `${overall_rate}%` }]} />
    )}
    row={({ name, actual_days, expected_days, rate_pct }) => ({
      title: name,
      lines: [`${actual_days} / ${expected_days} days`],
      right: `${rate_pct}%`,
      rightTone: rate_pct >= GOOD ? 'good' : 'bad',
    })}
  />
);

/**
 * The rows are under `by_person` in this answer, not under `staff` as in most of the reports here.
 */
export const LabourCostScreen = () => (
  <PeriodList
    title="Labour Cost"
    call={attendanceLabourCost}
    rows={answer => answer.by_person}
    empty="No pay data for this period."
    head={({ total_cost }) => <StatGrid stats={[{ label: 'Total', value: money(total_cost) }]} />}
    row={({ name, hours, cost }) => ({
      title: name,
      lines: [`${hours}h`],
      right: money(cost),
    })}
  />
);

/**
 * The daily limit named under the total comes with the answer, so the text follows the figure that
 * was sent and no limit is kept here.
 */
export const OvertimeScreen = () => (
  <PeriodList
    title="Overtime"
    call={attendanceOvertime}
    rows={answer => answer.staff}
    empty="No overtime recorded this period."
    head={({ total_overtime_hours = 0, total_overtime_cost, threshold }) => (
      <StatGrid
        stats={[
          {
            label: 'Total OT',
            value: `${total_overtime_hours}h`,
            sub: `Overtime after ${threshold}h/day`,
          },
          { label: 'Cost', value: money(total_overtime_cost) },
        ]}
      />
    )}
    row={({ name, regular_hours, overtime_hours, overtime_cost }) => ({
      title: name,
      lines: [`${regular_hours}h reg`],
      right: `${overtime_hours}h OT`,
      rightTone: 'warn',
      under: money(overtime_cost),
    })}
  />
);

/**
 * Only a gap above 0 is a warning: 4 reads "4h gap" in the warning tone, while 0 or a negative gap
 * is shown without one. The cost is judged separately by its own value, so it is left out when it
 * isn't above 0.
 */
export const HoursVarianceScreen = () => (
  <PeriodList
    title="Hours Variance"
    call={attendanceVariance}
    rows={answer => answer.staff}
    empty="No variance data. Schedule working hours first."
    head={({ total_gap = 0, total_cost }) => (
      <StatGrid
        stats={[
          { label: 'Total gap', value: `${total_gap}h` },
          {
            label: 'Cost',
            value: money(total_cost),
            sub: 'paid for time not worked',
            tone: 'warn',
          },
        ]}
      />
    )}
    row={({ id, name, scheduled, actual, gap, cost_of_gap }) => ({
      key: id,
      title: name,
      lines: [`${scheduled}h sched`, `${actual}h actual`],
      right: `${gap}h gap`,
      rightTone: gap > 0 ? 'warn' : undefined,
      under: cost_of_gap > 0 ? money(cost_of_gap) : undefined,
    })}
  />
);
