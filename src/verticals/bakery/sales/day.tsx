/*
 * Shows what came in over a day, a week or a month, and closes the day by comparing the counted
 * drawer with what should be in it. For closing, the loaded summary gives the expected cash,
 * `Count` takes the typed figure and sends it, and `Verdict` puts the difference into words. Once
 * the close goes through, a flag in the parent screen swaps the form for a message, without
 * loading the summary again.
 */
import { useState } from 'react';
import {
  Button,
  cents,
  Field,
  isValid,
  join,
  Lines,
  Loaded,
  may,
  money,
  Note,
  Page,
  plural,
  Rows,
  readWhole,
  type ScreenProps,
  StatGrid,
  Tip,
  toNumber,
  useChoice,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { bakeryDay, bakeryDayClose, bakeryToday } from './calls';

/**
 * The keys are the periods the takings call accepts. The labels also end up inside sentences in
 * lower case, as in "No batches this week", so they have to read well there.
 */
const PERIODS = { today: 'Today', week: 'This week', month: 'This month' };

/** What came in, who took it, and what was baked. */
export function TakingsScreen({ go, me }: ScreenProps) {
  const [period, chips] = useChoice('today', PERIODS);
  const takings = useLoad(bakeryToday, { period }, { refused: 'Could not load takings' });
  const when = PERIODS[period].toLowerCase();
  // Without this right neither the chips nor the closing note appear, so nothing on the screen
  // moves the period away from where it starts.
  const seesWeek = may('business', me);
  // Any one of money collected, money owed or a batch is enough to show the figures. A day with
  // two batches and no sales shows zeros and the batches, not the message that nothing happened.
  // Who collected what is left out when empty, while the list of batches stays and says so.
  return (
    <Page title="Daily takings">
      {seesWeek ? chips : null}
      <Loaded load={takings}>
        {({ stats, breakdown = [], batches = [] }) =>
          stats && (stats.collected > 0 || stats.owed > 0 || batches.length) ? (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'Collected',
                    value: money(stats.collected),
                    sub: `From ${plural(stats.sale_count, 'sale')}`,
                    tone: 'good',
                  },
                  { label: 'Cash', value: money(stats.cash), sub: 'In the drawer' },
                  { label: 'M-Pesa', value: money(stats.mpesa), sub: 'To your till' },
                  {
                    label: 'Still owed',
                    value: money(stats.owed),
                    sub: plural(stats.owed_count, 'order'),
                    tone: stats.owed > 0 ? 'warn' : 'ink',
                    // The list behind this takes no period and covers all that is outstanding, so
                    // its total can differ from the figure on this tile.
                    onPress: () => go('owed'),
                  },
                ]}
              />
              {breakdown.length ? (
                <Rows
                  label="Who collected what"
                  rows={breakdown.map(({ name, count, total }) => ({
                    title: name,
                    lines: [plural(count, 'sale')],
                    right: money(total),
                  }))}
                />
              ) : null}
              <Rows
                label="What was baked"
                empty={`No batches ${when}`}
                rows={batches.map(batch => ({
                  title: batch.recipe,
                  lines: [join(`${batch.actual_yield} units`, batch.baker, batch.time)],
                  right: money(batch.cost),
                }))}
              />
            </>
          ) : (
            <Note>{`No activity ${when} yet. Sales and batches will appear here once recorded.`}</Note>
          )
        }
      </Loaded>
      {seesWeek ? (
        <Note>
          {`The figures are ${when}'s. A week and a month read the same three lines over a longer range — which is the point: nobody has to learn a second screen to answer the same question.`}
        </Note>
      ) : null}
    </Page>
  );
}

/** The drawer is counted against what was sold, while the person who took the money stands there. */
export function CloseDayScreen() {
  const day = useLoad(bakeryDay, undefined, { refused: 'Could not load day summary' });
  // Covers a close made on this screen, since the loaded summary still says the day is open.
  // `already_closed` covers a day that was closed before the summary was loaded. Either one takes
  // the form away.
  const [isClosed, setClosed] = useState(false);
  // `expected_cash` comes without the float, but the drawer holds both, so they are added for the
  // count: 4200 from sales and a float of 1000 make 5200. Each passes through `toNumber` first,
  // because + would join two strings instead of adding them.
  return (
    <Page title="Close the day">
      <Loaded load={day}>
        {({ expected_cash, float_at_open, mpesa_total, not_paid_total, shift_who, ...rest }) => (
          <>
            <Lines
              label={shift_who}
              lines={[
                {
                  label: 'Cash the app expects',
                  value: wholeMoney(expected_cash),
                  strong: true,
                },
                { label: 'M-Pesa (already reconciled)', value: wholeMoney(mpesa_total) },
                { label: 'Collected without paying', value: wholeMoney(not_paid_total) },
                { label: 'Float at open', value: wholeMoney(float_at_open) },
              ]}
            />
            {isClosed || rest.already_closed ? (
              <Tip title="Day closed. The count has been recorded." />
            ) : (
              <Count
                expected={toNumber(expected_cash) + toNumber(float_at_open)}
                onClosed={() => setClosed(true)}
              />
            )}
          </>
        )}
      </Loaded>
      <Tip
        title="Count it in front of them"
        body="A shortfall found the next morning is an argument. A shortfall found at handover, while the person who took the money is still standing there, is a conversation."
      />
    </Page>
  );
}

/** It goes once the day is closed, and what was typed with it, also where the answer was lost. */
function Count({ expected, onClosed }: { expected: number; onClosed: () => void }) {
  const { entry, bind, form } = useDraft({ counted: '' });
  // Until this is a valid whole number there is no verdict, and the button is given false in place
  // of something to send.
  const counted = readWhole(entry.counted);
  // Just the counted figure is sent. The difference is worked out for display and does not go
  // along. `onClosed` sets the flag in the parent, which removes this form.
  const close = useSave(bakeryDayClose, {
    refused: 'Could not close the day',
    form,
    done: onClosed,
  });
  // The field is locked while sending, so the number on the screen stays the one that went out.
  return (
    <>
      <Field
        big
        label="What you counted"
        kind="whole"
        hint={String(Math.round(expected))}
        disabled={close.sending()}
        {...bind('counted')}
      />
      {isValid(counted) ? <Verdict difference={cents(counted - expected)} /> : null}
      <Button
        label="Close the day"
        busyLabel="Closing…"
        {...close.button(isValid(counted) && { counted })}
      />
    </>
  );
}

/**
 * The difference is counted minus expected, so a count of 5150 against 5200 arrives as -50 and
 * reads as short by 50. The word carries the sign, which is why the amount is shown without it.
 * Only exactly 0 is a match.
 */
function Verdict({ difference }: { difference: number }) {
  if (!difference) return <Tip title="It matches the board. Hand over and close the day." />;
  return (
    <Tip
      tone="warn"
      title={`${difference > 0 ? 'Over' : 'Short'} by ${money(Math.abs(difference))}.`}
      body="Recorded against your name — a difference to explain, not an error to hide."
    />
  );
}
