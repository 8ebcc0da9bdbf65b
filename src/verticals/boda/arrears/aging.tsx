/*
 * Shows what riders owe, in columns by how long it has been owed. One load supplies the fleet
 * total and the buckets; a total that is 0 or left out ends in a short notice. Otherwise the same
 * buckets feed the board and `largestShare`, which words a warning when one rider holds too much
 * of the sum. Pressing a rider opens that rider's statement.
 */
import {
  Board,
  join,
  Loaded,
  Page,
  plural,
  type ScreenProps,
  StatGrid,
  Tip,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { type Bucket, bodaAging } from './calls';

/** From more than this share of all arrears on, in percent, one rider is the problem. */
const ONE_RIDER = 40;

/** What is owed, by how long it has been. */
export function ArrearsAgingScreen({ go }: ScreenProps) {
  const aging = useLoad(bodaAging);
  return (
    <Page title="Arrears aging">
      <Loaded load={aging} failed="Could not load arrears">
        {({ fleet_total: total = 0, total_rider_count, buckets = [] }) =>
          total === 0 ? (
            <Tip title="No arrears" body="All riders up to date." />
          ) : (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'Fleet arrears',
                    value: wholeMoney(total),
                    sub: `across ${plural(total_rider_count, 'rider')}`,
                    tone: 'bad',
                  },
                ]}
              />
              <Tip tone="warn" title={largestShare(buckets, total)} />
              <Board
                empty="Nobody"
                columns={buckets.map(({ label, days_range, riders = [], ...bucket }) => ({
                  title: join(
                    label,
                    days_range,
                    wholeMoney(bucket.rider_count ? bucket.total_amount : 0),
                  ),
                  count: plural(bucket.rider_count, 'rider'),
                  rows: riders.map(rider => ({
                    key: rider.id,
                    title: rider.name,
                    lines: [
                      join(
                        rider.bike_plate,
                        rider.days_in_arrears > 0 && plural(rider.days_in_arrears, 'day'),
                      ),
                      rider.note,
                    ],
                    right: wholeMoney(rider.amount_owed),
                    rightTone: 'bad',
                    onPress: () => go('boda-rider-statement', { riderId: rider.id }),
                  })),
                }))}
              />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

/** Says so when most of it sits with one rider. */
function largestShare(buckets: readonly Bucket[], total: number) {
  // `flatMap` makes a new array, so sorting it leaves the buckets in the order the board draws
  // them. With no riders at all `worst` is undefined, which the next line turns into a share of 0.
  const [worst] = buckets
    .flatMap(({ riders = [] }) => riders)
    .sort((a, b) => b.amount_owed - a.amount_owed);
  // The share is rounded before it is compared: 4,040 of 10,000 is 40.4, becomes 40 and gives no
  // warning, while 4,060 becomes 41 and does. The division relies on the caller, which doesn't get
  // this far when the total is 0.
  const share = worst ? Math.round((worst.amount_owed / total) * 100) : 0;
  return share > ONE_RIDER
    ? `${share}% of fleet arrears sitting on one person (${worst?.name})`
    : undefined;
}
