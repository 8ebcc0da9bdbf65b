import { useState } from 'react';
import {
  Button,
  ButtonRow,
  EntryForm,
  formatDay,
  humanize,
  join,
  Lines,
  Loaded,
  may,
  money,
  owedTone,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  signTone,
  useChoice,
  useLoad,
  usePeriod,
  waysToPay,
  wordChoices,
} from '../../kit';
import {
  CATEGORIES,
  type DayClose,
  jobCloseDay,
  jobDepositClose,
  jobDeposits,
  jobExpense,
  jobExpenses,
  jobMoney,
  jobSettle,
  jobsOwed,
} from './calls';
import { statePill, WALK_IN } from './looks';

export function Money({ go }: ScreenProps) {
  const [period, chips] = useChoice('today', { today: 'Today', week: 'Week', month: 'Month' });
  return (
    <Page title="Money">
      {chips}
      <Loaded load={useLoad(jobMoney, { period })}>
        {({ collected, cash, mpesa, credit, owed = 0 }) => (
          <>
            <StatGrid stats={[{ label: 'Collected', value: money(collected), tone: 'good' }]} />
            <StatGrid
              stats={[
                { label: 'Cash', value: money(cash) },
                { label: 'M-Pesa', value: money(mpesa) },
                { label: 'Credit', value: money(credit) },
              ]}
            />
            <StatGrid
              stats={[
                {
                  label: 'Owed',
                  value: money(owed),
                  tone: owedTone(owed),
                  onPress: () => go('jc-owed'),
                },
              ]}
            />
          </>
        )}
      </Loaded>
      <ButtonRow>
        <Button label="Close the Day" onPress={() => go('jc-close-day')} />
        <Button secondary label="Deposits Held" onPress={() => go('jc-deposits')} />
        <Button secondary label="Expenses" onPress={() => go('jc-expenses')} />
      </ButtonRow>
    </Page>
  );
}

/** Only cash counts in the drawer. */
const PAYMENT = { label: 'Payment', options: waysToPay('cash', 'mpesa'), start: 'cash' } as const;

/** A customer pays for a job. */
export const Payment = (props: {
  title: string;
  id: number;
  amount: number;
  button: string;
  said: string;
  onClose?: () => void;
}) => (
  <EntryForm
    {...props}
    fields={{ method: PAYMENT }}
    call={jobSettle}
    entry={typed => ({ ...typed, job_id: props.id, amount: props.amount })}
    done={(_, { amount }) => [props.said, `Payment recorded: ${money(amount)}`]}
  />
);

/** What customers still owe. Each pays all of it at once. */
export function Owed({ go }: ScreenProps) {
  const owed = useLoad(jobsOwed);
  return (
    <RecordList
      title="Owed"
      load={owed}
      rows={answer => answer.jobs}
      empty="No outstanding balances."
      head={({ total, count = 0 }) => (
        <StatGrid
          stats={[
            {
              label: 'Total Outstanding',
              value: money(total),
              sub: `${count} jobs`,
              tone: owedTone(total),
            },
          ]}
        />
      )}
      search={{ hint: 'Search by job or customer', texts: job => [job.name, job.customer] }}
      row={({ id, name, customer, days_overdue, balance_due }) => ({
        key: id,
        title: name,
        lines: [customer || WALK_IN],
        right: money(balance_due),
        rightTone: 'bad',
        under: days_overdue > 0 ? `${days_overdue}d overdue` : undefined,
        underTone: 'bad',
        onPress: () => go('jc-job-detail', { jobId: id }),
      })}
      openLabel="Settle"
      open={({ id, customer, balance_due }, close) => (
        <Payment
          title={`${customer || WALK_IN} pays ${money(balance_due)}`}
          id={id}
          amount={balance_due}
          button="Settle"
          said="Settled"
          onClose={close}
        />
      )}
    />
  );
}

/** What was paid for work that is not done. */
export function Deposits({ go, me }: ScreenProps) {
  const held = useLoad(jobDeposits);
  return (
    <RecordList
      title="Deposits Held"
      load={held}
      rows={answer => answer.jobs}
      empty="No deposits held."
      head={({ total_held, count = 0 }) => (
        <StatGrid
          stats={[
            { label: 'Total Held (Liability)', value: money(total_held), sub: `${count} jobs` },
          ]}
        />
      )}
      row={({ id, name, customer, state, deposit_amount, due_date }) => ({
        key: id,
        title: name,
        lines: [customer || WALK_IN, due_date ? formatDay(due_date) : 'No due date'],
        right: money(deposit_amount),
        pill: statePill(state),
        onPress: () => go('jc-job-detail', { jobId: id }),
      })}
      openLabel="Settle"
      open={({ id, customer, state, deposit_amount }, close) =>
        state === 'cancelled' && may('business', me) ? (
          <EntryForm
            title={`${customer || WALK_IN} paid ${money(deposit_amount)}`}
            id={id}
            fields={{
              by: {
                label: 'What became of it?',
                options: [
                  { value: 'cash', label: 'Given back in cash' },
                  { value: 'mpesa', label: 'Given back by M-Pesa' },
                  { value: 'kept', label: 'Kept' },
                ],
                need: 'What became of it?',
              },
            }}
            call={jobDepositClose}
            entry={typed => ({ ...typed, job_id: id })}
            button="Save"
            onClose={close}
          />
        ) : null
      }
    />
  );
}

/** Counts the drawer against the day's records. */
export function CloseDay({ goInstead }: ScreenProps) {
  const [result, setResult] = useState<DayClose>();
  if (!result)
    return (
      <Page title="Close the Day" line="Count the cash in the drawer and enter the amount:">
        <EntryForm
          fields={{
            counted_cash: {
              label: 'Counted cash (KSh)',
              kind: 'amount',
              hint: 'e.g. 15000',
              big: true,
              autoFocus: true,
              need: 'Enter the counted cash amount',
              zero: true,
            },
          }}
          call={jobCloseDay}
          button="Close Day"
          busyLabel="Closing..."
          done={answer => {
            setResult(answer);
            return ['Day closed'];
          }}
        />
      </Page>
    );
  const { expected, counted, variance = 0, day_summary: day } = result;
  return (
    <Page title="Close the Day">
      <Lines
        lines={[
          { label: 'Expected Cash', value: money(expected) },
          { label: 'Counted', value: money(counted) },
          {
            label: 'Variance',
            value: `${variance < 0 ? '' : '+'}${money(variance)}`,
            tone: signTone(variance),
            strong: true,
          },
        ]}
      />
      <Lines
        label="Day Summary"
        lines={[
          { label: 'Jobs', value: day?.jobs_count ?? 0 },
          { label: 'Collected', value: money(day?.total_collected) },
          { label: 'Expenses', value: money(day?.expenses) },
        ]}
      />
      <Button label="Done" onPress={() => goInstead('jc-dashboard')} />
    </Page>
  );
}

export function Expenses() {
  const [period, chips] = usePeriod('week', 'month', 'year');
  const expenses = useLoad(jobExpenses, { period });
  return (
    <RecordList
      title="Expenses"
      above={chips}
      load={expenses}
      rows={answer => answer.expenses}
      empty="No expenses in this time"
      head={({ total }) => <StatGrid stats={[{ label: 'Total', value: money(total) }]} />}
      row={({ id, name, amount, category, date, method, note }) => ({
        key: id,
        title: name,
        lines: [
          join(humanize(category), date && formatDay(date), method === 'mpesa' ? 'M-Pesa' : 'Cash'),
          note,
        ],
        right: money(amount),
        rightTone: 'bad',
      })}
      add={{
        label: '+ Record Expense',
        form: close => (
          <EntryForm
            title="Record Expense"
            fields={{
              name: { label: 'Description', need: 'Name and amount required' },
              amount: { label: 'Amount', kind: 'amount', need: 'Name and amount required' },
              category: {
                label: 'Category',
                options: wordChoices(CATEGORIES),
                start: 'other',
                stays: true,
              },
              method: PAYMENT,
              note: { label: 'Note (optional)' },
            }}
            call={jobExpense}
            button="Save"
            done={(_, { name, amount }) => ['Expense recorded', join(name, money(amount))]}
            onClose={close}
          />
        ),
      }}
    />
  );
}
