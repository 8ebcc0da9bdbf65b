/*
 * Shows the fleet's profit for a chosen period, once as a statement from collections down to the
 * remainder and once bike by bike. In both screens the period picked in the chips is an argument
 * of the load. The amounts arrive already worked out; the code here adds shares, changes against
 * the period before, signs and colours.
 */
import {
  join,
  Lines,
  Loaded,
  Note,
  Page,
  plural,
  RecordList,
  StatGrid,
  signTone,
  Tip,
  useLoad,
  usePeriod,
  wholeMoney,
} from '../../../kit';
import { bodaBikeProfits, bodaProfit, type ProfitLines } from './calls';

/**
 * The order here is the order of the statement. A cost is printed with a minus and in the bad
 * tone, a total is printed strong, and a line without a kind is plain income.
 */
const LINES: { key: keyof ProfitLines; label: string; kind?: 'cost' | 'total' }[] = [
  { key: 'remittances_collected', label: 'Remittances collected' },
  { key: 'shortfalls_unrecovered', label: 'Shortfalls not recovered', kind: 'cost' },
  { key: 'actually_banked', label: 'Actually banked', kind: 'total' },
  { key: 'repairs_servicing', label: 'Repairs and servicing', kind: 'cost' },
  { key: 'insurance_licences_fees', label: 'Insurance, licences, stage fees', kind: 'cost' },
  { key: 'idle_cost', label: 'Idle bike cost', kind: 'cost' },
  { key: 'left_before_finance', label: 'Left before bike finance', kind: 'total' },
  { key: 'bike_finance_hp', label: 'Bike finance (HP payments out)', kind: 'cost' },
  { key: 'what_is_yours', label: 'What is yours', kind: 'total' },
];

/**
 * Expects an amount of 0 or more, because the sign is put in front as text. Callers pass an
 * absolute value or check for more than 0 first.
 */
const minus = (amount: number) => `-${wholeMoney(amount)}`;

/** From what riders were due down to what is left for the owner. */
export function ProfitScreen() {
  const [period, chips] = usePeriod('month', 'quarter', 'year');
  const profit = useLoad(bodaProfit, { period });
  return (
    <Page title="Profit & Loss" line="Fleet-wide statement for the selected period.">
      {chips}
      <Loaded load={profit} failed="Could not load data">
        {({ previous_period: before, turnover_tax: tax = 0, ...now }) => {
          // Collections are what the shares are measured against. Leaving early at 0 also keeps
          // the division below from running on 0.
          const base = now.remittances_collected ?? 0;
          if (!base)
            return (
              <>
                <Tip tone="warn" title="No data for this period" />
                <Note>No remittances recorded in the selected period.</Note>
              </>
            );
          return (
            <>
              <Lines
                lines={[
                  ...LINES.map(({ key, label, kind }) => {
                    // A line missing from the answer counts as 0 and still gets its place in the
                    // statement.
                    const value = now[key] ?? 0;
                    // Rounds to one decimal by way of tenths of a percent: 1,250 of 8,000 gives
                    // 156.25, rounded to 156, shown as 15.6%. The sign is dropped, so a loss shows
                    // a positive share.
                    const share = Math.round((Math.abs(value) / base) * 1000) / 10;
                    const earlier = before?.[key];
                    // Compares the raw figures, so 900 after 1,200 shows ▼ with 300, and a cost
                    // that grew shows ▲ as income would. No change shows ▲ with 0. An earlier
                    // figure of 0 is still compared; a missing one leaves the note out.
                    const change = value - (earlier ?? 0);
                    return {
                      label,
                      value:
                        kind === 'cost' || value < 0 ? minus(Math.abs(value)) : wholeMoney(value),
                      note: join(
                        `${share}%`,
                        before &&
                          earlier != null &&
                          `${change < 0 ? '▼' : '▲'} ${wholeMoney(Math.abs(change))}`,
                      ),
                      tone: kind === 'cost' ? 'bad' : signTone(value),
                      strong: kind === 'total',
                    };
                  }),
                  ...(tax > 0
                    ? [{ label: 'Turnover tax (3% on banked)', value: wholeMoney(tax) }]
                    : []),
                ]}
              />
              {before ? <Note>{`Deltas vs last ${period}`}</Note> : null}
              <Note>
                Turnover tax is on what you bank, not on the daily target. A fleet declaring its
                targets pays tax on money the riders never handed in.
              </Note>
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** What each bike brought in, cost and left. */
export function PerBikeProfitScreen() {
  const [period, chips] = usePeriod('month', 'quarter', 'year');
  // This screen does no sorting of its own: the ranking, like the best and worst bike, comes with
  // the answer.
  const profits = useLoad(bodaBikeProfits, { period });
  return (
    <RecordList
      title="Per-bike profit"
      line="Bikes ranked by net profit — worst at the bottom."
      above={chips}
      load={profits}
      failed="Could not load data"
      rows={answer => answer.bikes}
      empty={['No bikes registered', 'Add bikes to your fleet to see per-bike profitability.']}
      head={({ bikes = [], fleet_total_net = 0, idle_bike_count: idle = 0, ...fleet }) =>
        bikes.length ? (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Fleet net profit',
                  value: wholeMoney(fleet_total_net),
                  sub: join(`Best: ${fleet.best_bike}`, `Worst: ${fleet.worst_bike}`),
                  tone: signTone(fleet_total_net),
                },
              ]}
            />
            {idle > 0 ? (
              <Tip
                tone="warn"
                title={`${plural(idle, 'idle bike')}, ${fleet.idle_days_total} combined days, ${wholeMoney(fleet.idle_cost_total)} lost`}
              />
            ) : null}
          </>
        ) : null
      }
      row={bike => {
        // Without a purchase price both the purchase and the payback line are left out. With one,
        // a payback that is missing, 0 or negative reads as never.
        const { purchase_price = 0, payback_months } = bike;
        // An amount of 0 gives undefined instead of a line, so a bike without repairs gets no
        // repairs entry.
        const cost = (label: string, amount: number) =>
          amount > 0 ? `${label} ${minus(amount)}` : undefined;
        // Spells out the idle cost as days times daily target, for instance 3d x the money for
        // 500. The cost itself is taken from the answer, not multiplied here.
        const idleFor = `${bike.idle_days}d x ${wholeMoney(bike.daily_target)}`;
        return {
          key: bike.bike_plate,
          title: bike.bike_plate,
          lines: [
            `${bike.make_model} · ${bike.rider_name || 'No rider'}`,
            `Revenue ${wholeMoney(bike.revenue)}`,
            cost('Repairs', bike.repair_cost),
            cost('Insurance', bike.insurance_cost),
            cost(`Idle cost (${idleFor})`, bike.idle_cost),
            cost('Other costs', bike.other_cost),
            purchase_price > 0 ? `Purchase: ${wholeMoney(purchase_price)}` : undefined,
            purchase_price > 0
              ? `Payback: ${payback_months && payback_months > 0 ? `${payback_months} months` : 'Never — not earning'}`
              : undefined,
          ],
          right: wholeMoney(bike.net_profit),
          rightTone: signTone(bike.net_profit),
          under: 'Net profit',
        };
      }}
    />
  );
}
