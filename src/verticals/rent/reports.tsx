/*
 * Shows how well rent is coming in: a dashboard, the list of debtors, the debt by age and the
 * collection rate over time. Each screen loads its answer and turns it into figures, bars or rows,
 * with defaults for fields that are missing. The dashboard and the debtor list share moneyStats,
 * which hides amounts from people without the right to them. Almost everything here only reads;
 * the exception is the reminder sent from the debtor list, whose success is remembered in that
 * screen alone.
 */
import { useState } from 'react';
import {
  Bars,
  Button,
  ButtonRow,
  formatAmount,
  Link,
  Loaded,
  may,
  money,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  tw,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Age,
  type Invoices,
  type Month,
  rentAging,
  rentArrears,
  rentDashboard,
  rentRate,
  rentReminder,
  type Totals,
} from './calls';
import { placeOf, rateTone } from './looks';

/**
 * The plural starts above one: 1 gives "1 month behind" and 3 gives "3 months behind".
 */
const behind = (months = 0) => `${months} month${months > 1 ? 's' : ''} behind`;

/**
 * A figure the person may not see becomes false and keeps its place in the array, so whatever
 * draws the array has to skip such entries. Outstanding asks for the right 'day' and the other two
 * for 'business', so somebody may see the debt without the turnover.
 */
const moneyStats = (
  me: ScreenProps['me'],
  { billed, collected }: Partial<Month>,
  outstanding?: number,
) => [
  may('business', me) && { label: 'Billed', value: money(billed) },
  may('business', me) && { label: 'Collected', value: money(collected), tone: 'good' },
  may('day', me) && { label: 'Outstanding', value: money(outstanding), tone: 'bad' },
];

/**
 * Whatever is not picked out by name stays in month and goes on to moneyStats, which reads billed
 * and collected from it. The collection rate turns good at 80: a rate of 80 is good and 79 is bad.
 * Its tile also leads to the rate screen, so it is tied to 'business' just as that screen is.
 */
export function DashboardScreen({ go, me }: ScreenProps) {
  return (
    <Page title="Dashboard">
      <Loaded load={useLoad(rentDashboard)}>
        {({ units, rate = 0, outstanding, top_arrears = [], ...month }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Units',
                  value: units?.total ?? 0,
                  sub: `${units?.occupied ?? 0} occupied, ${units?.vacant ?? 0} vacant`,
                  onPress: () => go('rent-units'),
                },
                may('business', me) && {
                  label: 'Collection Rate',
                  value: `${rate}%`,
                  tone: rate >= 80 ? 'good' : 'bad',
                  onPress: () => go('rent-rate'),
                },
              ]}
            />
            <StatGrid stats={moneyStats(me, month, outstanding)} />
            {top_arrears.length ? (
              <>
                <Rows
                  label="Top Arrears"
                  rows={top_arrears.map(({ name, months, amount }) => ({
                    title: name,
                    right: money(amount),
                    rightTone: 'bad',
                    under: behind(months),
                    underTone: 'bad',
                  }))}
                />
                <Link label="View all arrears" onPress={() => go('rent-arrears')} />
              </>
            ) : null}
          </>
        )}
      </Loaded>
      <ButtonRow>
        <Button label="Record Payment" onPress={() => go('rent-record')} />
        <Button secondary label="Units & Tenants" onPress={() => go('rent-units')} />
      </ButtonRow>
    </Page>
  );
}

/** Who owes rent, the most first. They are reminded right here. */
export function ArrearsScreen({ me }: ScreenProps) {
  const arrears = useLoad(rentArrears, { sort: 'amount' });
  // Holds the ids reminded since this screen was opened. It is not stored anywhere, so opening the
  // screen anew offers the reminder again.
  const [reminded, setReminded] = useState<readonly number[]>([]);
  const remind = useSave(rentReminder, {
    refused: 'Could not send the reminder',
    // Adds to the latest list and not to the one seen at render, so two reminders that finish
    // close together are both kept. A refused reminder does not get here and its button stays as
    // it was.
    done: (_, { tenant_id }) => setReminded(old => [...old, tenant_id]),
  });
  return (
    <RecordList
      title="Arrears"
      load={arrears}
      rows={answer => answer.arrears}
      empty="No arrears! All tenants are current."
      emptyTone="good"
      search={{
        hint: 'Search by name, unit or phone',
        texts: ({ name, unit, phone }) => [name, unit, phone],
      }}
      head={({ totals: { rate = 0, total_owed, ...month } = {} as Partial<Totals> }) => (
        <>
          <StatGrid stats={moneyStats(me, month, total_owed)} />
          {may('business', me) ? (
            <Bars
              bars={[{ label: 'Collection rate', value: `${rate}%`, share: rate, tone: 'good' }]}
            />
          ) : null}
        </>
      )}
      row={({ tenant_id, name, unit, phone, months_behind, last_paid, total_owed }) => {
        // After a success the label reads "Sent" and the button is given false in place of a
        // request, which leaves it nothing to send a second time.
        const isReminded = reminded.includes(tenant_id);
        return {
          key: tenant_id,
          title: name,
          lines: [placeOf(unit, phone), last_paid && `Last paid: ${last_paid}`],
          right: money(total_owed),
          rightTone: 'bad',
          under: behind(months_behind),
          underTone: 'bad',
          actions: [
            {
              label: isReminded ? 'Sent' : 'Remind',
              busyLabel: '...',
              ...remind.button(!isReminded && { tenant_id }, tenant_id),
            },
          ],
        };
      }}
    />
  );
}

/**
 * The order here is the order of the bars. The first item is the key under which the answer holds
 * that age, so it must match Age, and the last is either a named tone or a plain colour.
 */
const AGES: [Age, string, string][] = [
  ['current', 'Current', 'good'],
  ['month_1', '1-30 days', 'warn'],
  ['month_2', '31-60 days', tw.orange600],
  ['month_3_plus', '60+ days', 'bad'],
];

/**
 * Takes the place of a total or an age that the answer lacks, so it is drawn as zero and does not
 * break the screen.
 */
const NONE: Invoices = { count: 0, amount: 0 };

export const AgingScreen = () => (
  <Page title="Arrears Aging">
    <Loaded load={useLoad(rentAging)}>
      {({ total = NONE, ...ages }) => (
        <>
          <StatGrid
            stats={[
              {
                label: 'Total Outstanding',
                value: money(total.amount),
                sub: plural(total.count, 'invoice'),
                tone: 'bad',
              },
            ]}
          />
          <Bars
            bars={AGES.map(([age, label, tone]) => {
              // The share is this age's part of the whole debt: 10000 out of 40000 gives 25. When
              // nothing is owed the divisor becomes 1, so the share is 0 and not NaN.
              const { count, amount } = ages[age] ?? NONE;
              return {
                label,
                value: money(amount),
                note: plural(count, 'invoice'),
                share: (amount / (total.amount || 1)) * 100,
                tone,
              };
            })}
          />
        </>
      )}
    </Loaded>
  </Page>
);

export const CollectionRateScreen = () => (
  <Page title="Collection Rate">
    <Loaded load={useLoad(rentRate, { period: 'month' })}>
      {({ periods = [] }) => {
        // Takes the last period as the current one, which relies on the answer being sorted from
        // oldest to newest. With no periods this is undefined: the figure on top is left out and
        // the bars show their empty text.
        const now = periods.at(-1);
        // Belongs to the current period only. The bars below have a rate of their own for each
        // period, which hides this one inside the map.
        const rate = now?.rate ?? 0;
        return (
          <>
            {now?.period ? (
              <StatGrid
                stats={[
                  {
                    label: `Current Period (${now.period})`,
                    value: `${rate}%`,
                    sub: `${money(now.collected)} of ${money(now.billed)}`,
                    tone: rate >= 80 ? 'good' : 'bad',
                  },
                ]}
              />
            ) : null}
            <Bars
              label="Trend"
              empty="No billing data yet."
              bars={periods.map(({ period, rate = 0, collected, billed }) => ({
                label: period,
                value: `${rate}%`,
                share: rate,
                tone: rateTone(rate),
                note: `${formatAmount(collected)} / ${formatAmount(billed)}`,
              }))}
            />
          </>
        );
      }}
    </Loaded>
  </Page>
);
