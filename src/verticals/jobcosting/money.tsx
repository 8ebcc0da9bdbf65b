/*
 * Covers the money side of jobs: what came in, what is owed, deposits held, the daily cash count
 * and expenses. MoneyScreen is the hub that leads to the other four, and the lists of owed
 * balances and deposits lead on to the job itself. Settling, closing the day and recording an
 * expense are the actions that send data. Both settlements and expenses are sent as cash. Totals
 * and period choices depend on the user's rights, checked with may as each screen renders.
 */
import { useState } from 'react';
import {
  Button,
  ButtonRow,
  EntryForm,
  formatDay,
  Lines,
  Loaded,
  may,
  money,
  owedTone,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  signTone,
  titled,
  useChoice,
  useLoad,
  usePeriod,
  useSave,
  visible,
  wordChoices,
} from '../../kit';
import {
  CATEGORIES,
  type DayClose,
  jobCloseDay,
  jobDeposits,
  jobExpense,
  jobExpenses,
  jobMoney,
  jobOwed,
  jobSettle,
} from './calls';
import { statePill, WALK_IN } from './looks';

export function MoneyScreen({ go, me }: ScreenProps) {
  // Without the "business" right the chips are not drawn, so the period stays at "today" for that
  // user.
  const [period, chips] = useChoice('today', { today: 'Today', week: 'Week', month: 'Month' });
  // useLoad is called inside the JSX but on each render, as hooks require. Moving it under a
  // condition, such as the one around the chips, would break the order of hooks. A new period
  // changes the arguments and so the figures asked for.
  return (
    <Page title="Money">
      {may('business', me) ? chips : null}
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

/** What customers still owe. Each pays all of it at once, in cash. */
export function OwedScreen({ go, me }: ScreenProps) {
  // One save serves the whole list; each row asks it for a button with its own job id and amount.
  const settle = useSave(jobSettle, { done: () => said('Settled', 'Payment recorded') });
  // The rights differ within the screen: the total needs "day", while the Settle button needs the
  // right that jobSettle itself names. A worker with neither still sees who owes what. The amount
  // sent is the row's full balance_due, so there is no part payment from here. "Overdue" shows
  // from one day on; 0 or fewer days leave the line out.
  return (
    <RecordList
      title="Owed"
      load={useLoad(jobOwed)}
      rows={answer => answer.jobs}
      empty="No outstanding balances."
      head={({ total, count = 0 }) => (
        <StatGrid
          stats={[
            may('day', me) && {
              label: 'Total Outstanding',
              value: money(total),
              sub: `${count} jobs`,
              tone: 'bad',
            },
          ]}
        />
      )}
      row={({ id, name, customer, days_overdue, balance_due }) => ({
        key: id,
        title: name,
        lines: [customer || WALK_IN],
        right: money(balance_due),
        rightTone: 'bad',
        under: days_overdue > 0 ? `${days_overdue}d overdue` : undefined,
        underTone: 'bad',
        onPress: () => go('jc-job-detail', { jobId: id }),
        actions: [
          may(jobSettle.for, me) && {
            label: 'Settle',
            ...settle.button({ job_id: id, amount: balance_due, method: 'cash' }, id),
          },
        ],
      })}
    />
  );
}

/** What was paid for work that is not done. */
export function DepositsScreen({ go, me }: ScreenProps) {
  // The sum of deposits needs the "day" right, but the rows with their amounts do not. It is
  // labelled a liability because the work behind the money is still to be delivered.
  return (
    <RecordList
      title="Deposits Held"
      load={useLoad(jobDeposits)}
      rows={answer => answer.jobs}
      empty="No deposits held."
      head={({ total_held, count = 0 }) => (
        <StatGrid
          stats={[
            may('day', me) && {
              label: 'Total Held (Liability)',
              value: money(total_held),
              sub: `${count} active jobs`,
            },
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
    />
  );
}

/**
 * Puts a plus before surplus amounts, so that 1250.5 is told apart from a shortfall at a glance.
 * Zero gets the plus as well; a negative amount goes to money as it is.
 */
const signed = (amount = 0) => `${amount < 0 ? '' : '+'}${money(amount)}`;

/** Counts the drawer against the day's records. */
export function CloseDayScreen({ goInstead }: ScreenProps) {
  // Holds the answer of the closing call and doubles as the switch between the two views:
  // undefined shows the form, a result shows the summary.
  const [result, setResult] = useState<DayClose>();
  // Hooks have to stay above this early return, or their number would change once a result is
  // there. The field sets zero because an empty drawer is a valid count; the price field for
  // materials, without it, refuses 0.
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
            // Storing the answer replaces the form with the summary on the next render, while the
            // returned pair gives the message with the variance.
            setResult(answer);
            return ['Day closed', `Variance: ${signed(answer.variance)}`];
          }}
        />
      </Page>
    );
  // Past the return above, result is known to be set. The day summary may still be missing, so its
  // figures are read with ?. and the job count falls back to 0.
  const { expected, counted, variance = 0, day_summary: day } = result;
  return (
    <Page title="Close the Day">
      <Lines
        lines={[
          { label: 'Expected Cash', value: money(expected) },
          { label: 'Counted', value: money(counted) },
          {
            label: 'Variance',
            value: signed(variance),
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

export function ExpensesScreen({ me }: ScreenProps) {
  // Governs both the period chips and the total. Others can still record an expense, and keep the
  // period that usePeriod starts with.
  const seesAll = may('business', me);
  const [period, chips] = usePeriod('week', 'month', 'year');
  // The answer's expenses pass through visible together with the user before they become rows. The
  // total comes from the answer as it stands and is not added up from those rows.
  return (
    <RecordList
      title="Expenses"
      above={seesAll ? chips : null}
      load={useLoad(jobExpenses, { period })}
      rows={answer => visible(answer.expenses, me)}
      head={({ total }) => (
        <StatGrid stats={[seesAll && { label: 'Total', value: money(total) }]} />
      )}
      row={({ id, name, amount, category, date, method, note }) => ({
        key: id,
        title: name,
        lines: [`${titled(category)} | ${date} | ${titled(method)}`, note],
        right: money(amount),
        rightTone: 'bad',
      })}
      add={{
        label: '+ Record Expense',
        // The method is added last and is always cash, so it cannot be overridden by the form. It
        // matters for the daily count: an expense recorded here lowers the cash that the drawer is
        // expected to hold. Description and amount share one message, so either one missing reads
        // the same.
        form: close => (
          <EntryForm
            title="Record Expense"
            fields={{
              name: { label: 'Description', need: 'Name and amount required' },
              amount: {
                label: 'Amount',
                kind: 'amount',
                need: 'Name and amount required',
              },
              category: {
                label: 'Category',
                options: wordChoices(CATEGORIES),
                start: 'other',
                stays: true,
              },
              note: { label: 'Note (optional)' },
            }}
            call={jobExpense}
            entry={typed => ({ ...typed, method: 'cash' })}
            button="Save"
            onClose={close}
          />
        ),
      }}
    />
  );
}
