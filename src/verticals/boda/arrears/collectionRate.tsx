/*
 * Shows which share of the expected money was collected, first for the fleet and then for each
 * rider. A single load over 12 weeks supplies the headline figure, the bars, the weekly rows and
 * the rider rows. Three small helpers turn a direction or a rate into an arrow, a colour or a
 * label, so the sections read alike. When the answer holds no weeks, a notice replaces all of the
 * sections, the rider rows included.
 */
import {
  Bars,
  ButtonRow,
  humanize,
  Loaded,
  Note,
  Page,
  Pill,
  Rows,
  StatGrid,
  Tip,
  tw,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { badPill, OWED, owedPill } from '../looks';
import { bodaCollectionRate, type Direction } from './calls';

/**
 * The direction is a plain string that may come in either of two wordings, so both are matched. A
 * word found in neither list counts as steady.
 */
const FALLING = ['declining', 'down'];
const RISING = ['improving', 'up'];

/**
 * Falling is tested first. An empty or unknown direction ends at the level arrow.
 */
const arrow = (direction: Direction) =>
  FALLING.includes(direction) ? '↓' : RISING.includes(direction) ? '↑' : '→';
/**
 * Undefined means no tone of its own, so a steady rate is not coloured.
 */
const toneOf = (direction: Direction) =>
  FALLING.includes(direction) ? 'bad' : RISING.includes(direction) ? 'good' : undefined;
/**
 * Takes a rate that is already in percent, so 87.5 becomes "88%" and 0.875 would become "1%". Only
 * the label is rounded: a rider at 79.6 reads "80%" and still falls under the limit of 80 that
 * picks his colour.
 */
const percent = (rate: number) => `${Math.round(rate)}%`;

/** How much of what was due came in: the fleet's, week by week, and each rider's. */
export function CollectionRateScreen() {
  // The page's subtitle names the 12 weeks in words, so the two have to change together.
  const collection = useLoad(bodaCollectionRate, { weeks: 12 });
  // Bars are measured against 100 or the highest weekly rate, whichever is larger. With a best
  // week of 125, a week at 100 fills 80; with no week above 100, the share equals the rate. The
  // floor of 2 leaves a sliver for a week at 0. The riders are copied before sorting because sort
  // works in place and would reorder the loaded data.
  return (
    <Page title="Collection rate" line="12-week fleet collection trend and per-rider breakdown.">
      <Loaded load={collection} failed="Could not load collection rate">
        {({
          fleet_current_rate = 0,
          fleet_direction = '',
          fleet_trend: weeks = [],
          riders = [],
        }) =>
          weeks.length ? (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'Now',
                    value: percent(fleet_current_rate),
                    tone: 'good',
                  },
                ]}
              />
              <ButtonRow>
                <Pill
                  text={`${arrow(fleet_direction)} ${humanize(fleet_direction)}`}
                  ink={toneOf(fleet_direction)}
                />
              </ButtonRow>
              {fleet_direction === 'declining' ? (
                <Tip
                  tone="warn"
                  title="That drift is the number that decides the fleet, not the size of it — nine bikes at 96% beat twelve at 80%."
                />
              ) : null}
              <Bars
                label="Weekly trend"
                bars={weeks.map(({ week_label, rate, direction }) => ({
                  label: week_label,
                  value: percent(rate),
                  share: Math.max(2, (rate / Math.max(100, ...weeks.map(week => week.rate))) * 100),
                  tone: direction === 'down' ? tw.orange500 : undefined,
                }))}
              />
              <Rows
                label="Week-by-week"
                rows={weeks.map(({ week_label, expected, collected, rate, direction }) => ({
                  title: week_label,
                  lines: [`Expected ${wholeMoney(expected)}`, `Collected ${wholeMoney(collected)}`],
                  right: percent(rate),
                  rightTone: toneOf(direction),
                }))}
              />
              <Rows
                label="Per-rider breakdown (worst first)"
                rows={[...riders]
                  .sort((a, b) => a.rate_4w - b.rate_4w)
                  .map(({ rider_id, name, plate, rate_4w, rate_prev_4w, direction, ...rider }) => ({
                    key: rider_id,
                    title: name,
                    lines: [plate],
                    right: `Now ${percent(rate_4w)}`,
                    rightTone: toneOf(direction),
                    share: rate_4w,
                    shareTone: rate_4w < 80 ? 'bad' : rate_4w < 90 ? OWED : undefined,
                    under: `Prev ${percent(rate_prev_4w)}`,
                    pill: rider.is_declining
                      ? (rate_4w < 80 ? badPill : owedPill)(`${arrow(direction)} Declining`)
                      : undefined,
                  }))}
              />
            </>
          ) : (
            <>
              <Tip tone="warn" title="Not enough data yet" />
              <Note>Collection rate appears after the first full week of remittances.</Note>
            </>
          )
        }
      </Loaded>
    </Page>
  );
}
