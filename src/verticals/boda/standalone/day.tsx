/*
 * Shows the day's takings in the standalone app: all riders with what they paid, those still
 * short, a single rider's view, and a page of figures for the whole fleet. Today and My day read
 * the same day call, Not in has a shorter one of its own, and the dashboard takes the owner's call
 * from the collection screens. The totals come from the server. What is worked out here is the
 * order of riders, the number who paid nothing, and the tones and pills.
 */
import {
  Alerts,
  join,
  Loaded,
  money,
  Page,
  plural,
  RecordList,
  StatGrid,
  Tip,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { bodaOwner } from '../collection/calls';
import { goodPill } from '../looks';
import { bodaStandaloneDay, bodaStandaloneShort } from './calls';

/** What came in today, and from whom not. */
export function TodayScreen() {
  // Riders who are short come first, the largest gap on top: gaps of 200 and 450 beside a rider
  // who is paid up give 450, 200, paid up. The list is copied before sorting, because sort works
  // in place and would reorder the loaded answer. The "Paid" pill needs both some money in and no
  // shortfall flag, so a rider with nothing collected reads "Nothing in" either way.
  const day = useLoad(bodaStandaloneDay);
  return (
    <RecordList
      title="Today"
      load={day}
      rows={({ riders = [] }) =>
        [...riders].sort(
          (a, b) => Number(!a.is_short) - Number(!b.is_short) || b.shortfall - a.shortfall,
        )
      }
      empty="No riders yet"
      head={({ total_collected: collected = 0, total_target: target = 0, ...now }) => {
        // The defaults let the comparisons and amounts below work when a total is missing, and
        // without riders the whole head is left out.
        const { total_shortfall: short = 0, riders = [] } = now;
        // Counts only riders who handed in nothing at all. If two owe 450 each and one brings 300
        // while the other brings none, the tile says 600 short but "1 not in".
        const notIn = riders.filter(rider => !rider.collected).length;
        return riders.length ? (
          <>
            <StatGrid
              stats={[
                {
                  label: 'In today',
                  value: wholeMoney(collected),
                  sub: join(
                    `of ${wholeMoney(target)} expected`,
                    short > 0 && `${wholeMoney(short)} short`,
                  ),
                  tone: 'good',
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Expected', value: wholeMoney(target), sub: `${now.rider_count} riders` },
                {
                  label: 'Collected',
                  value: wholeMoney(collected),
                  sub: `${now.remittance_count} remittances`,
                  tone: 'good',
                },
                short > 0
                  ? {
                      label: 'Short',
                      value: wholeMoney(short),
                      sub: `${notIn} not in`,
                      tone: 'warn',
                    }
                  : { label: 'Short', value: 'All in', tone: 'good' },
              ]}
            />
          </>
        ) : null;
      }}
      row={rider => ({
        key: rider.id,
        title: join(rider.name, rider.bike_plate),
        lines: [`${wholeMoney(rider.collected)} / ${wholeMoney(rider.target)}`],
        pill:
          rider.collected && !rider.is_short
            ? goodPill('Paid')
            : {
                text: rider.collected ? `${wholeMoney(rider.shortfall)} short` : 'Nothing in',
                ink: 'warn',
              },
      })}
    />
  );
}

/** Whom to ask for money before the day is over. */
export function NotInScreen() {
  // The rows are shown in the order the server sends them, unlike Today, which sorts its own. The
  // tip takes its total and count from the answer, but appears only if there are riders to list.
  const short = useLoad(bodaStandaloneShort);
  return (
    <RecordList
      title="Not in"
      load={short}
      rows={answer => answer.riders}
      empty="All riders have paid today"
      head={({ total_shortfall, count, riders = [] }) =>
        riders.length ? (
          <Tip
            tone="warn"
            title={wholeMoney(total_shortfall)}
            body={`${plural(count, 'rider')} short today`}
          />
        ) : null
      }
      row={({ id, name, bike_plate, daily_target, today_total, shortfall }) => ({
        key: id,
        title: join(name, bike_plate),
        lines: [`Target ${money(daily_target)} · Paid ${wholeMoney(today_total)}`],
        pill: { text: `${wholeMoney(shortfall)} short`, ink: 'warn' },
      })}
    />
  );
}

/** A rider's own page, shown for the first rider of the fleet. */
export function MyDayScreen() {
  // Loads the day of the whole fleet, although only one rider of it is shown.
  const day = useLoad(bodaStandaloneDay);
  return (
    <Page title="My day" line="What a rider sees: here the first one of the fleet">
      <Loaded load={day}>
        {({ riders = [] }) => {
          // The first as the server orders them, not the one on top of the Today list. An empty
          // list leaves this undefined, which leads to the notice at the end.
          const [rider] = riders;
          // The amount still to go appears if either the gap is above 0 or the flag is set, so it
          // is hidden only when both say that he is done.
          return rider ? (
            <>
              <StatGrid
                stats={[
                  {
                    label: rider.name,
                    value: wholeMoney(rider.collected),
                    sub: `of ${wholeMoney(rider.target)} target`,
                    tone: 'good',
                  },
                ]}
              />
              {rider.shortfall > 0 || rider.is_short ? (
                <Tip tone="warn" title={`${wholeMoney(rider.shortfall)} to go`} />
              ) : null}
            </>
          ) : (
            <Tip
              tone="warn"
              title="No rider data"
              body="Rider auth is not yet implemented. This screen shows the first rider's data."
            />
          );
        }}
      </Loaded>
    </Page>
  );
}

/** The whole fleet on one page. */
export function DashboardScreen() {
  // Figures missing from the answer are shown as zero bikes or papers, or leave the line beneath
  // them out, so a partial answer still fills the page. The tones follow the amounts: any
  // shortfall today is a warning, while any arrears or expired paper is red. Of each alert only
  // the message is passed on.
  const fleet = useLoad(bodaOwner);
  return (
    <Page title="Dashboard" line="The fleet at this moment">
      <Loaded load={fleet}>
        {({ collected = 0, target = 0, alerts = [], ...now }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Collected today',
                  value: wholeMoney(collected),
                  sub: `of ${wholeMoney(target)} expected`,
                  tone: 'good',
                },
                {
                  label: 'Short today',
                  value: wholeMoney(now.shortfall),
                  tone: now.shortfall ? 'warn' : 'good',
                },
                {
                  label: 'Arrears',
                  value: wholeMoney(now.total_arrears),
                  sub: now.worst_arrears && `Most: ${now.worst_arrears.name}`,
                  tone: now.total_arrears ? 'bad' : 'good',
                },
                {
                  label: 'Bikes earning',
                  value: now.bikes_earning ?? 0,
                  sub: `${now.bikes_idle ?? 0} idle`,
                },
                {
                  label: 'Papers expired',
                  value: now.documents_expired ?? 0,
                  sub: `${now.documents_expiring ?? 0} more within 30 days`,
                  tone: now.documents_expired ? 'bad' : 'good',
                },
                {
                  label: 'Collected this month',
                  value: wholeMoney(now.collected_this_month),
                },
              ]}
            />
            <Alerts alerts={alerts.map(({ message }) => message)} />
          </>
        )}
      </Loaded>
    </Page>
  );
}
