import {
  Button,
  ButtonRow,
  formatNumber,
  join,
  Lines,
  may,
  money,
  owedTone,
  type PillLook,
  RecordList,
  Rows,
  type ScreenProps,
  tw,
  useLoad,
} from '../../../kit';
import { markOf, roundPill } from '../looks';
import { waterRounds, waterVariance } from './calls';
import { MyRoundScreen } from './myRound';

/** The tab "Rounds": all of them for who sends the riders out, his own for a rider. */
export function RoundsScreen(props: ScreenProps) {
  return may('day', props.me) ? <RoundsToday {...props} /> : <MyRoundScreen {...props} />;
}

function RoundsToday({ go }: ScreenProps) {
  const rounds = useLoad(waterRounds);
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
        pill: roundPill(round.status),
      })}
      open={({ stops = [] }) => (
        <Rows
          empty="No stops yet"
          rows={stops.map(stop => ({
            lead: markOf(stop.delivery_status),
            title: stop.customer_name,
            lines: [`${stop.qty_ordered} x ${stop.product}`],
            right:
              stop.delivery_status === 'failed'
                ? stop.failure_reason?.replace('_', ' ')
                : stop.delivery_status === 'delivered'
                  ? `${stop.empties} emp`
                  : undefined,
            rightTone: stop.delivery_status === 'failed' ? 'bad' : undefined,
          }))}
        />
      )}
    />
  );
}

/** The cash that each rider should have brought, and did. */
export function VarianceScreen() {
  const variance = useLoad(waterVariance);
  return (
    <RecordList
      title="Cash variance"
      line="Expected vs actual per rider · today"
      load={variance}
      rows={answer => answer.rounds}
      empty={['No reconciled rounds today', 'Rounds appear here after riders are reconciled']}
      row={({ round_id, rider_name, status, shortfall, ...cash }) => {
        const isBack = status !== 'pending';
        const size = money(Math.abs(shortfall));
        const pills: Record<string, PillLook> = {
          pending: { text: 'Pending' },
          clear: { text: 'Clear', ink: 'good' },
          overpaid: { text: `+${size}`, ink: tw.blue700 },
        };
        return {
          key: round_id,
          title: rider_name,
          lines: [
            `Expected ${money(cash.expected_cash)}`,
            isBack && `Remitted ${money(cash.actual_remitted)}`,
          ],
          right: `Shortfall ${isBack ? size : '—'}`,
          pill: pills[status] ?? { text: `-${size}`, ink: 'warn' },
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
                tone: owedTone(variance.data.total_shortfall),
                strong: true,
              },
            ]}
          />
        ) : null
      }
    />
  );
}
