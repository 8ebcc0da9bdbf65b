/*
 * Shows a signed-in rider his own day, week and bike from a single load. An answer without a daily
 * target means that the account belongs to no rider, and a tip takes the place of the figures.
 * Otherwise the same answer is spread into the card for today and the part about the bike, and its
 * history becomes the bars of the week.
 */
import {
  Bars,
  join,
  Lines,
  Loaded,
  Note,
  Page,
  Rows,
  StatGrid,
  Tip,
  useLoad,
  wholeAmount,
  wholeMoney,
} from '../../../kit';
import { OWED } from '../looks';
import { bodaMyDay, type MyDay } from './calls';

/** A rider's own page: his day, his week and his bike. */
export function RiderMyDayScreen() {
  const load = useLoad(bodaMyDay);
  // The share of a bar is paid over target: 400 of 500 gives 80, and 600 of 500 gives 120. A day
  // with a target of 0 is shown as rest with a share of 0, which also avoids dividing by 0.
  return (
    <Page
      title="My Balance"
      line="Nobody else can see this page, and you cannot see any other rider's."
    >
      <Loaded load={load} failed="Could not load data">
        {day =>
          day.daily_target === undefined ? (
            <Tip
              tone="warn"
              title="Not linked to a rider"
              body="Your account is not linked to a rider record — contact the owner."
            />
          ) : (
            <>
              <TodayCard {...day} />
              <Bars
                label="This week"
                bars={(day.week_history ?? []).map(({ day, target, paid, kept }) => ({
                  label: day,
                  value: target > 0 ? wholeMoney(paid) : 'Rest',
                  share: target > 0 ? (paid / target) * 100 : 0,
                  note: target > 0 && kept > 0 ? `+${wholeAmount(kept)}` : undefined,
                }))}
              />
              <OwnBike {...day} />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Whether the day is covered is taken from the answer, not worked out from the amounts. Until then
 * the line under the sum can hold several parts: with 500 due and nothing handed in, both the 500
 * still to go and the remark that nothing came in yet.
 */
function TodayCard({ today_total = 0, shortfall = 0, target_covered, ...day }: Partial<MyDay>) {
  return (
    <>
      <StatGrid
        stats={[
          { label: 'Your target today', value: wholeMoney(day.daily_target) },
          {
            label: 'Handed in',
            value: wholeMoney(today_total),
            sub: join(
              !target_covered && shortfall > 0 && `${wholeMoney(shortfall)} still to go`,
              today_total === 0 && 'Nothing handed in yet',
              day.payment_time && `Paid ${day.payment_time}`,
            ),
            tone: target_covered ? 'good' : OWED,
          },
        ]}
      />
      {target_covered ? <Tip title="Target covered — yours from here" /> : null}
    </>
  );
}

/**
 * Has three outcomes: progress towards owning the bike when there is a purchase, just the plate
 * and model when there is none, and nothing without a bike.
 */
function OwnBike({ bike_plate = '', make_model, hp }: Partial<MyDay>) {
  if (!hp)
    return bike_plate ? (
      <Rows label="Your bike" rows={[{ title: bike_plate, lines: [make_model] }]} />
    ) : null;
  // From here on there is a purchase. The estimate of working days disappears once none remain,
  // while the paid and remaining sums stay.
  return (
    <>
      <Bars
        label="Your bike"
        bars={[
          {
            label: join(bike_plate, make_model),
            value: '',
            share: hp.ownership_pct,
            note: `You own ${hp.ownership_pct}% of this bike`,
          },
        ]}
      />
      <Lines
        lines={[
          {
            label: 'Paid',
            value: `${wholeMoney(hp.paid_amount)} of ${wholeMoney(hp.total_price)}`,
          },
          { label: 'Remaining', value: wholeMoney(hp.remaining) },
        ]}
      />
      {hp.days_remaining > 0 ? (
        <Tip title={`About ${hp.days_remaining} more working days and it's yours`} />
      ) : null}
      <Note>The figure on this page is the same one the owner sees.</Note>
    </>
  );
}
