/*
 * Shows what clients still owe in three ways: client by client, by the age of the debt, and as the
 * share of billed money that came in. Each screen loads its own answer, so no figure on one is
 * derived from another. From the arrears list a tap opens the payment form for that client, and a
 * button leads to the aging report.
 */
import {
  Bars,
  Button,
  Loaded,
  money,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  tw,
  useLoad,
} from '../../../kit';
import { mood } from '../looks';
import { AGES, cleaningAging, cleaningArrears, cleaningCollectionRate } from './calls';

/** Who owes. A tap takes their payment. */
export const ArrearsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Arrears"
    load={useLoad(cleaningArrears)}
    rows={answer => answer.arrears}
    empty="No arrears - all clients up to date!"
    emptyTone="good"
    head={({ total, arrears = [] }) => (
      <StatGrid
        stats={[
          {
            label: 'Total Outstanding',
            value: money(total),
            tone: 'bad',
            sub: `${plural(arrears.length, 'client')} with arrears`,
          },
        ]}
      />
    )}
    row={one => ({
      key: one.client_id,
      title: one.client_name,
      lines: [
        `Months Overdue: ${one.months_overdue ?? 0}`,
        `Last Payment: ${one.last_payment_date || 'Never'}`,
      ],
      right: money(one.amount),
      rightTone: 'bad',
      // The name `clientId` must match the prop of the payment screen, which starts its draft with
      // this client chosen.
      onPress: () => go('record-payment', { clientId: one.client_id }),
    })}
    below={<Button secondary label="View Aging Report" onPress={() => go('arrears-aging')} />}
  />
);

const AGE_TONES = {
  current: tw.blue600,
  days_30: tw.yellow800,
  days_60: tw.orange800,
  days_90: tw.red800,
};

export function ArrearsAgingScreen() {
  const load = useLoad(cleaningAging);
  return (
    <Page title="Arrears Aging">
      <Loaded load={load}>
        {({ aging = {} }) => {
          // Goes through `AGES` rather than the answer, so all four ages keep their order and show
          // even when the server sent nothing for one. Spreading an undefined group adds no
          // fields: that age then has just its label and tone, and its client list falls back to
          // empty and is skipped under Details.
          const ages = Object.entries(AGES).map(([name, label]) => {
            const key = name as keyof typeof AGES;
            return { label, tone: AGE_TONES[key], ...aging[key] };
          });
          return (
            <>
              <StatGrid
                stats={ages.map(({ label, tone, total, count }) => ({
                  label,
                  tone,
                  value: money(total),
                  sub: plural(count, 'client'),
                }))}
              />
              <SectionLabel>Details</SectionLabel>
              {ages.map(({ label, tone, clients = [] }) =>
                clients.length ? (
                  <Rows
                    key={label}
                    label={label}
                    rows={clients.map(one => ({
                      key: one.client_id,
                      title: one.client_name,
                      right: money(one.amount),
                      rightTone: tone,
                    }))}
                  />
                ) : null,
              )}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * Replaces the default bounds of `mood`: 80 and above is good, from 60 up to 80 warns, and less is
 * bad. The overall rate and the monthly bars share it, so equal figures get equal colours.
 */
const rateMood = (rate = 0) => mood(rate, 80, 60);

/** How much of what was billed came in. */
export function CollectionRateScreen() {
  const load = useLoad(cleaningCollectionRate);
  return (
    <Page title="Collection Rate">
      <Loaded load={load}>
        {({ rate = 0, billed, collected, outstanding, months = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Overall Collection Rate', value: `${rate}%`, tone: rateMood(rate) },
                { label: 'Billed', value: money(billed) },
                { label: 'Collected', value: money(collected), tone: 'good' },
                { label: 'Outstanding', value: money(outstanding), tone: 'bad' },
              ]}
            />
            <Bars
              label="Monthly Trend"
              empty="No monthly data yet"
              bars={months.map(({ label = '', billed = 0, collected = 0 }) => {
                // A month with nothing billed counts as 0 instead of dividing by zero. Billed 3000
                // and collected 2000 give 66.67, rounded to 67, which warns. The tone follows the
                // rounded figure, so 79.5 shows as 80% and is good. Collecting more than was
                // billed gives a share above 100.
                const share = billed > 0 ? Math.round((collected * 100) / billed) : 0;
                return {
                  label,
                  value: `${share}%`,
                  share,
                  tone: rateMood(share),
                  note: `Billed ${money(billed)} · Collected ${money(collected)}`,
                };
              })}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
