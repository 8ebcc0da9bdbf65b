/*
 * Shows how today's collection stands, with totals on top and the riders below, and leads on to
 * recording a remittance. Everything comes from one bodaDay load: the totals are taken from the
 * server as they are, while the count of riders with nothing in is made here from the list. The
 * riders who are short come first.
 */
import {
  Button,
  join,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeAmount,
  wholeMoney,
} from '../../../kit';
import { goodPill, LATE, latePill, OWED, owedPill } from '../looks';
import { bodaDay } from './calls';

/** What should come in today, what has, and from whom not. */
export function DashboardScreen({ go }: ScreenProps) {
  const day = useLoad(bodaDay);
  // There is no data until the load has answered, and these lines run on each render, so the
  // defaults keep the sums below working meanwhile.
  const { rider_count = 0, remittance_count = 0, riders = [] } = day.data ?? {};
  const { total_target: target = 0, total_collected: collected = 0 } = day.data ?? {};
  // Left without a default, because a missing shortfall has to stay different from 0: the status
  // below says "All in" only for a real 0.
  const { total_shortfall } = day.data ?? {};
  // A negative or missing shortfall counts as none.
  const short = Math.max(0, total_shortfall ?? 0);
  // A rider with a target of 0 owes nothing today, so he is not counted even if he paid nothing.
  const notIn = riders.filter(rider => rider.collected === 0 && rider.target > 0).length;
  // A shortfall of 300 gives "300 short". With a shortfall of 0 it takes some money collected to
  // say "All in"; otherwise the status is falsy and goes to join as it is.
  const status = short
    ? `${wholeMoney(short)} short`
    : total_shortfall === 0 && collected > 0 && 'All in';
  // The riders are sorted as a copy, since sort would change the loaded list: first by is_short,
  // then by the larger shortfall, so riders short by 400 and 100 stand in that order. Inside row,
  // collected and target are the rider's own and hide the totals of the same name above. A rider
  // who paid 300 of 500 gets the "short" pill with the server's shortfall, and one who paid 500
  // gets "Paid".
  return (
    <RecordList
      title="Daily collection"
      line={() => `${rider_count} riders · ${remittance_count} payments`}
      action={<Button small label="+ Remit" onPress={() => go('boda-remit')} />}
      load={day}
      failed="Could not load data"
      empty={['No riders yet', 'Add a rider first to start tracking collections.']}
      head={() =>
        rider_count || riders.length ? (
          <>
            <StatGrid
              stats={[
                {
                  label: 'In today',
                  value: wholeMoney(collected),
                  sub: join(`of ${wholeMoney(target)} expected`, status),
                  tone: 'good',
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Expected', value: wholeMoney(target) },
                { label: 'Collected', value: wholeMoney(collected), tone: 'good' },
                short
                  ? { label: 'Short', value: wholeMoney(short), tone: OWED }
                  : { label: 'Short', value: 'All in', tone: 'good' },
                notIn
                  ? { label: 'Not in', value: plural(notIn, 'rider'), tone: LATE }
                  : { label: 'Not in', value: 'None', tone: 'good' },
              ]}
            />
          </>
        ) : null
      }
      rows={() =>
        [...riders].sort(
          (a, b) => Number(b.is_short) - Number(a.is_short) || b.shortfall - a.shortfall,
        )
      }
      row={({ name, collected, target, shortfall }) => ({
        title: name,
        lines: [`${wholeMoney(collected)}/${wholeAmount(target)}`],
        pill:
          collected > 0 && collected >= target
            ? goodPill('Paid')
            : collected > 0
              ? owedPill(`${wholeMoney(shortfall)} short`)
              : latePill('Nothing in'),
      })}
    />
  );
}
