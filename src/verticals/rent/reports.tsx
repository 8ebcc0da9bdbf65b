import { useState } from 'react';
import {
  Bars,
  Button,
  ButtonRow,
  formatAmount,
  Link,
  Loaded,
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
  rentAging,
  rentArrears,
  rentDashboard,
  rentRate,
  rentReminder,
} from './calls';
import { placeOf, rateTone } from './looks';

const behind = (months?: number) => (months ? `${plural(months, 'month')} behind` : undefined);

const moneyStats = (billed?: number, collected?: number, outstanding?: number) => [
  { label: 'Billed', value: money(billed) },
  { label: 'Collected', value: money(collected), tone: 'good' },
  { label: 'Outstanding', value: money(outstanding), tone: 'bad' },
];

export function DashboardScreen({ go }: ScreenProps) {
  return (
    <Page title="Dashboard">
      <Loaded load={useLoad(rentDashboard)}>
        {({ units, rate = 0, billed, collected, outstanding, top_arrears = [] }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Units',
                  value: units?.total ?? 0,
                  sub: `${units?.occupied ?? 0} occupied, ${units?.vacant ?? 0} vacant`,
                  onPress: () => go('rent-units'),
                },
                {
                  label: 'Collection Rate',
                  value: `${rate}%`,
                  tone: rate >= 80 ? 'good' : 'bad',
                  onPress: () => go('rent-rate'),
                },
              ]}
            />
            <StatGrid stats={moneyStats(billed, collected, outstanding)} />
            {top_arrears.length ? (
              <>
                <Rows
                  label="Top Arrears"
                  rows={top_arrears.map(({ name, months, amount }) => ({
                    title: name,
                    lines: [behind(months)],
                    right: money(amount),
                    rightTone: 'bad',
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
export function ArrearsScreen() {
  const arrears = useLoad(rentArrears, { sort: 'amount' });
  const [reminded, setReminded] = useState<readonly number[]>([]);
  const remind = useSave(rentReminder, {
    refused: 'Could not send the reminder',
    done: (_, { tenant_id }) => setReminded(old => [...old, tenant_id]),
  });
  return (
    <RecordList
      title="Arrears"
      load={arrears}
      rows={answer => answer.arrears}
      empty="No arrears! All tenants are current."
      search={{
        hint: 'Search by name, unit or phone',
        texts: ({ name, unit, phone }) => [name, unit, phone],
      }}
      head={({ totals }) =>
        totals ? (
          <>
            <StatGrid stats={moneyStats(totals.billed, totals.collected, totals.total_owed)} />
            <Bars
              bars={[
                {
                  label: 'Collection rate',
                  value: `${totals.rate ?? 0}%`,
                  share: totals.rate,
                  tone: 'good',
                },
              ]}
            />
          </>
        ) : null
      }
      row={({ tenant_id, name, unit, phone, months_behind, last_paid, total_owed }) => {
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

const AGES: [Age, string, string][] = [
  ['current', 'Current', 'good'],
  ['month_1', '1-30 days', 'warn'],
  ['month_2', '31-60 days', tw.orange600],
  ['month_3_plus', '60+ days', 'bad'],
];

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
        const now = periods.at(-1);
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
