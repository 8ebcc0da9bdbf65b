/*
 * Shows what the butchery took in, today or on another day, and compares the counted money with
 * the expected. Sums come from the server, variances included; the screens format them and colour
 * a variance by its sign. Money is the shared split by way of payment, fed with what is left of an
 * answer once the other totals are taken out. Closing a day sends the count, and the variance in
 * the answer is shown under the form.
 */
import { useState } from 'react';
import {
  EntryForm,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  signTone,
  Tip,
  today,
  useLoad,
  useStep,
} from '../../kit';
import {
  butcheryCloseDay,
  butcheryDay,
  butcheryToday,
  butcheryVariance,
  type DayTotals,
} from './calls';
import { kilos, saleRow } from './looks';

/** How a day's money came in. */
const Money = ({ cash, mpesa, credit }: Partial<DayTotals>) => (
  <StatGrid
    stats={[
      { label: 'Cash', value: money(cash) },
      { label: 'M-Pesa', value: money(mpesa) },
      { label: 'Credit', value: money(credit) },
    ]}
  />
);

/** What was sold today. */
export const TodayScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Today's Sales"
    load={useLoad(butcheryToday)}
    rows={answer => answer.sales}
    empty="No sales recorded today."
    head={({ total_revenue, total_kg, sale_count = 0, ...rest }) => (
      <>
        <StatGrid
          stats={[
            may('day', me) && { label: 'Revenue', value: money(total_revenue), tone: 'good' },
            { label: 'Weight', value: kilos(total_kg) },
            { label: 'Sales', value: sale_count },
          ]}
        />
        {may('day', me) ? <Money {...rest} /> : null}
      </>
    )}
    row={saleRow}
  />
);

/** What came in on any day. */
export function DailyTakingsScreen() {
  // The hook gives both the chosen day and the control that changes it, which is drawn at the top
  // of the page.
  const [day, steps] = useStep('day');
  // The phone's date may be wrong: today is the server's.
  const isToday = day === today();
  // For today the request is empty, so the page shows the date that came back, as it may differ
  // from the phone's. Another day is sent as chosen and needs no such line.
  const takings = useLoad(butcheryDay, isToday ? {} : { day });
  return (
    <Page title="Daily Takings" line={isToday ? takings.data?.date : undefined}>
      {steps}
      <Loaded load={takings}>
        {({ total_revenue, total_kg, ...rest }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Revenue', value: money(total_revenue), tone: 'good' },
                { label: 'Weight Sold', value: kilos(total_kg) },
              ]}
            />
            <Money {...rest} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What was counted against what the day's sales should have brought in. */
export function DayCloseScreen() {
  // Just cash and M-Pesa are shown as expected, because credit sales bring in no money to count.
  // These fields go with the day right, the same one that closing the day asks for.
  const sales = useLoad(butcheryToday);
  // Undefined means no count was sent yet. That is kept apart from 0, which is a real result: a
  // count that matches exactly still shows its variance.
  const [variance, setVariance] = useState<number>();
  return (
    <Page title="Close Day">
      <Loaded load={sales}>
        {({ cash, mpesa }) => (
          <StatGrid
            stats={[
              { label: 'Expected Cash', value: money(cash) },
              { label: 'Expected M-Pesa', value: money(mpesa) },
            ]}
          />
        )}
      </Loaded>

      <EntryForm
        fields={{
          cash_counted: {
            label: 'Cash counted',
            kind: 'amount',
            need: 'Count the cash first',
            big: true,
            zero: true,
          },
          mpesa_confirmed: {
            label: 'M-Pesa confirmed',
            kind: 'amount',
            need: 'Enter what came in by M-Pesa',
            zero: true,
          },
          notes: { label: 'Notes (optional)', kind: 'note' },
        }}
        call={butcheryCloseDay}
        button="Close Day"
        busyLabel="Closing..."
        done={({ variance }) => {
          // Held in the screen's state because the tip is drawn from the typed fields, which do
          // not include the answer. It stays here when the tip is hidden, and the next close
          // replaces it.
          setVariance(variance);
          return ['Day closed'];
        }}
      >
        {({ cash_counted }) =>
          // Gone at the next count: it is not what that one comes to.
          variance === undefined || cash_counted !== undefined ? null : (
            <Tip tone={signTone(variance)} title={`Variance: ${money(variance)}`} />
          )
        }
      </EntryForm>
    </Page>
  );
}

/** How far the drawer was off, day by day. */
export const VarianceScreen = () => (
  <RecordList
    title="Variance History"
    load={useLoad(butcheryVariance)}
    rows={answer => answer.days}
    head={({ variance }) => (
      <StatGrid
        stats={[{ label: '7-Day Variance', value: money(variance), tone: signTone(variance) }]}
      />
    )}
    row={({ date, expected, variance }) => ({
      key: date,
      title: date,
      lines: [`Exp: ${money(expected)}`],
      right: money(variance),
      rightTone: signTone(variance),
    })}
  />
);
