/*
 * Builds a rider's account for a span of days and can share it as plain text. The chosen rider and
 * the two days form the draft; once the rider is found and both days can be read, they become the
 * request for the statement. The answer feeds the totals, the daily rows and the shared text.
 * Sharing and totals appear only when there are daily lines.
 */
import {
  addDays,
  Button,
  Field,
  formatAmount,
  formatDay,
  isValid,
  join,
  Lines,
  money,
  RecordList,
  readDay,
  type ScreenProps,
  share,
  signTone,
  today,
  useDraft,
  useLoad,
} from '../../../kit';
import { bodaRiders, type Rider } from '../riders/calls';
import { RiderPicker } from '../riders/picker';
import { bodaStatement, type Statement } from './calls';

/** One rider's account, day by day, to look at together or to send on. */
export function RiderStatementScreen({ riderId }: ScreenProps & { riderId?: number }) {
  // Loaded even when a rider was passed in, because the picker offers this list and the
  // statement's heading takes name and plate from it.
  const riders = useLoad(bodaRiders);
  // Starts on the rider that was passed in, if there was one, and on 30 days counting both ends:
  // today and the 29 before it.
  const { entry, bind } = useDraft({
    rider: riderId,
    from: addDays(today(), -29),
    to: today(),
  });
  // Stays undefined until the list is loaded, so a rider passed in by id does not start a request
  // at once.
  const rider = riders.data?.riders?.find(({ id }) => id === entry.rider);
  const [date_from, date_to] = [readDay(entry.from), readDay(entry.to)];
  // Null is passed below until this holds, so a half-typed day asks for nothing.
  const isReady = rider && isValid(date_from) && isValid(date_to);
  const statement = useLoad(
    bodaStatement,
    isReady ? { rider_id: rider.id, date_from, date_to } : null,
    { refused: 'Could not generate statement' },
  );
  // Before an answer arrives the lines are an empty list, which hides the Share button and the
  // totals without further checks.
  const { daily_lines: lines = [], summary } = statement.data ?? {};
  // A line without a date uses its position as key and "-" as title. A deduction of 0 shows as "-"
  // too.
  return (
    <RecordList
      title="Rider statement"
      line="What was due, what was paid, and what is left"
      action={
        rider && lines.length ? (
          <Button small label="Share" onPress={() => share(asText(rider, statement.data))} />
        ) : null
      }
      above={
        <>
          <RiderPicker load={riders} {...bind('rider')} />
          <Field label="From" kind="day" {...bind('from')} />
          <Field label="To" kind="day" {...bind('to')} />
        </>
      }
      load={statement}
      rows={() => lines}
      empty={['Nothing in these days', 'Choose an earlier first day.']}
      head={() =>
        summary && lines.length ? (
          <Lines
            lines={[
              { label: 'Total expected', value: money(summary.total_expected) },
              { label: 'Total paid', value: money(summary.total_paid) },
              { label: 'Total deducted', value: money(summary.total_deducted) },
              { label: 'Net', value: money(summary.net_position), strong: true },
            ]}
          />
        ) : null
      }
      row={({ date, expected, paid, deducted, net, running_balance }, i) => ({
        key: date ?? i,
        title: date ? formatDay(date, { day: 'numeric', month: 'short' }) : '-',
        lines: [
          join(`Expected ${formatAmount(expected)}`, `Paid ${formatAmount(paid)}`),
          `Deducted ${deducted > 0 ? formatAmount(deducted) : '-'}`,
        ],
        right: formatAmount(net),
        rightTone: net < 0 ? 'bad' : undefined,
        under: `Balance ${formatAmount(running_balance)}`,
        underTone: signTone(running_balance),
      })}
    />
  );
}

/**
 * Columns are parted by " | " in the order of the heading row, so a new column has to be added in
 * both places. The period is taken from the answer, not from the date fields. The statement may be
 * partial by its type, hence the defaults and the optional access.
 */
function asText({ name, bike_plate }: Rider, statement: Partial<Statement> = {}) {
  const { daily_lines = [], period, summary } = statement;
  return [
    `Statement: ${name}${bike_plate ? ` (${bike_plate})` : ''}`,
    `Period: ${period?.from} to ${period?.to}`,
    '',
    'Date | Expected | Paid | Deducted | Net | Balance',
    ...daily_lines.map(({ date, expected, paid, deducted, net, running_balance }) =>
      [date, ...[expected, paid, deducted, net, running_balance].map(formatAmount)].join(' | '),
    ),
    '',
    `Total Expected: ${money(summary?.total_expected)}`,
    `Total Paid: ${money(summary?.total_paid)}`,
    `Total Deducted: ${money(summary?.total_deducted)}`,
    `Net: ${money(summary?.net_position)}`,
  ].join('\n');
}
