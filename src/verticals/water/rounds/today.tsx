/*
 * Shows the day's rounds and how the cash of each one came out. RoundsScreen picks between the
 * list of all rounds and the rider's own screen, by what the signed-in person may do. The list
 * loads waterRounds once and opens a round's stops from that same answer, while its buttons lead
 * to the screens that issue, add to and reconcile rounds. VarianceScreen stands apart with a load
 * of its own.
 */
import {
  Button,
  ButtonRow,
  colors,
  formatNumber,
  join,
  Lines,
  may,
  money,
  RecordList,
  Rows,
  type ScreenProps,
  tw,
  useLoad,
  words,
} from '../../../kit';
import { badge, roundBadge, stopMark } from '../looks';
import { waterRounds, waterVariance } from './calls';
import { MyRoundScreen } from './myRound';

/** The tab "Rounds": all of them for who sends the riders out, his own for a rider. */
export function RoundsScreen(props: ScreenProps) {
  // Each side is a component of its own, so only the calls of the side that is shown are made.
  // Loading the rounds here instead would also ask for all of them on behalf of a rider.
  return may('day', props.me) ? <RoundsToday {...props} /> : <MyRoundScreen {...props} />;
}

/**
 * The names given to go have to match the keys in the table of screens.
 */
function RoundsToday({ go }: ScreenProps) {
  const rounds = useLoad(waterRounds);
  // The stops come along with each round and need no second load; a round without them opens as an
  // empty list. They name their fields differently from the rider's own stops: qty_ordered and
  // product here, quantity_ordered and product_name there. The right side gives the reason for a
  // failed stop, the empties for a delivered one, such as "4 emp", and nothing for the rest.
  return (
    <RecordList
      title="Today's rounds"
      above={
        <ButtonRow>
          <Button small label="Issue stock" onPress={() => go('water-issue')} />
          <Button small secondary label="Ad-hoc order" onPress={() => go('water-adhoc')} />
          <Button small secondary label="Reconcile" onPress={() => go('water-reconcile')} />
        </ButtonRow>
      }
      load={rounds}
      empty={['No rounds today', 'Issue stock to a rider to start a round']}
      row={round => ({
        key: round.round_id,
        title: round.rider_name,
        lines: [
          join(
            `${round.stops_total} stops`,
            `${round.delivered_count} delivered`,
            `${round.failed_count} failed`,
            `${round.pending_count} pending`,
          ),
          join(`${formatNumber(round.total_litres)} litres`, `${round.total_empties} empties`),
        ],
        right: money(round.total_cash),
        rightTone: 'good',
        pill: roundBadge(round.status),
      })}
      open={({ stops = [] }) => (
        <Rows
          empty="No stops yet"
          rows={stops.map(stop => ({
            title: stop.customer_name,
            lines: [`${stop.qty_ordered} x ${stop.product}`],
            right:
              stop.delivery_status === 'failed'
                ? words(stop.failure_reason)
                : stop.delivery_status === 'delivered'
                  ? `${stop.empties} emp`
                  : undefined,
            rightTone: stop.delivery_status === 'failed' ? 'bad' : undefined,
            pill: stopMark(stop.delivery_status),
          }))}
        />
      )}
    />
  );
}

/** The cash that each rider should have brought, and did. */
export function VarianceScreen() {
  const variance = useLoad(waterVariance);
  // The totals appear only when there is at least one round. A positive total means money is
  // missing and gets the warning tone; zero, a surplus or no total gets the good one. The amount
  // itself is shown without a sign, so the tone alone tells the direction.
  return (
    <RecordList
      title="Cash variance"
      line="Expected vs actual per rider · today"
      load={variance}
      rows={answer => answer.rounds}
      empty={['No reconciled rounds today', 'Rounds appear here after riders are reconciled']}
      row={({ round_id, rider_name, status, shortfall, ...cash }) => {
        // The size has no sign. Whether it reads as too much or too little follows from the status
        // in the answer and is not worked out here from the number.
        const size = money(Math.abs(shortfall));
        // Each status gives the text of the pill and, if there is one, a colour that the figure on
        // the right shares. A shortfall of 250 has a minus before the amount when 'short', and
        // -250 has a plus when 'overpaid'.
        const looks: Record<string, [string, string?]> = {
          pending: ['Pending'],
          clear: ['Clear', colors.primary],
          overpaid: [`+${size}`, tw.sky500],
          short: [`-${size}`, tw.amber500],
        };
        // A status that is not in the table is shown as an amount with a minus and without a
        // colour, so the row still appears.
        const [text, colour] = looks[status] ?? [`-${size}`];
        // A pending round gets a dash in place of a shortfall, whatever number came with it. The
        // cash rest holds the fields not picked out above, here the expected and the remitted
        // amounts.
        return {
          key: round_id,
          title: rider_name,
          lines: [
            `Expected ${money(cash.expected_cash)}`,
            `Remitted ${money(cash.actual_remitted)}`,
          ],
          right: `Shortfall ${status === 'pending' ? '—' : size}`,
          rightTone: colour,
          pill: badge(text, colour),
        };
      }}
      below={
        variance.data?.rounds?.length ? (
          <Lines
            label="Total"
            lines={[
              { label: 'Expected', value: money(variance.data.total_expected) },
              { label: 'Remitted', value: money(variance.data.total_remitted) },
              {
                label: 'Shortfall',
                value: money(Math.abs(variance.data.total_shortfall ?? 0)),
                tone: Number(variance.data.total_shortfall) > 0 ? 'warn' : 'good',
                strong: true,
              },
            ]}
          />
        ) : null
      }
    />
  );
}
