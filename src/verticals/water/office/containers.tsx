/*
 * Draws two read-only views of the station's containers, each from its own call and with no state
 * between them. The first lists the customers who hold containers, with a pill coloured by the
 * days they have been out; the second sets the station's totals above a breakdown by type. Both
 * pass their load to a kit component, which hands the answer to the functions given here.
 */
import {
  brand,
  colors,
  formatDay,
  join,
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  StatGrid,
  Tip,
  tw,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { badge } from '../looks';
import { waterContainers, waterContainersOut } from './calls';

/**
 * Both limits are exclusive and the larger is tested first: 61 days is red, 60 and 31 are amber,
 * 30 is the primary colour. With the order turned round, 61 would already match the amber test and
 * red would never be reached.
 */
const ageFill = (days: number) =>
  days > 60 ? tw.red500 : days > 30 ? tw.amber500 : colors.primary;

/** Who holds the station's containers, and for how long. */
export function ContainersOutScreen() {
  const out = useLoad(waterContainersOut);
  // Read from the load itself because `below` takes a finished element, while `head` and `rows`
  // are functions that receive the answer. Until there is data the cost is 0, which keeps the line
  // out.
  const cost = out.data?.total_replacement_cost ?? 0;
  // The tiles use `??`, so a count of 0 is shown as 0 and only a missing one leaves its tile
  // blank.
  return (
    <RecordList
      title="Containers out"
      load={out}
      head={counts => (
        <>
          <StatGrid
            stats={[
              { label: 'Owned', value: counts.total_owned ?? '' },
              { label: 'At station', value: counts.at_station ?? '', tone: 'good' },
              { label: 'Out (customers)', value: counts.out_customers ?? '', tone: tw.amber700 },
              { label: 'On rounds', value: counts.out_rounds ?? '' },
              { label: 'Lost', value: counts.lost ?? '', tone: 'bad' },
            ]}
          />
          {counts.customers?.length ? null : <Tip title="All containers accounted for" />}
        </>
      )}
      rows={answer => answer.customers}
      search={{
        hint: 'Search a customer',
        // The phone is optional in the answer, so this list can hold an undefined.
        texts: ({ customer_name, phone }) => [customer_name, phone],
      }}
      row={one => ({
        key: one.customer_id,
        title: one.customer_name,
        lines: [
          one.phone || '—',
          join(
            `Deposit held: ${money(one.deposit_held)}`,
            one.oldest_issue_date && `Since ${formatDay(one.oldest_issue_date)}`,
          ),
        ],
        right: `${one.out_count} out`,
        rightTone: tw.amber700,
        pill: badge(`${one.days_out}d`, ageFill(one.days_out)),
      })}
      below={
        cost > 0 ? (
          <Lines
            lines={[{ label: 'Total replacement cost of containers out', value: money(cost) }]}
          />
        ) : null
      }
    />
  );
}

/** Where every container is that the station owns. */
export function ContainersScreen() {
  const containers = useLoad(waterContainers);
  // `totals` is read with `?.` throughout, so an answer without it still draws, with zeros in the
  // grid. The two money lines use `&&`, so they give way to a falsy entry both when the amount is
  // missing and when it is 0. The 'By type' label likewise goes when there are no rows, leaving
  // the empty text to stand alone.
  return (
    <Page title="Container reconciliation" line="Owned = at station + out with customers + lost">
      <Loaded load={containers}>
        {({ totals, per_type = [] }) => (
          <>
            <StatGrid
              label="All containers"
              stats={[
                { label: 'Owned', value: totals?.owned ?? 0 },
                { label: 'At station', value: totals?.at_station ?? 0 },
                { label: 'With customers', value: totals?.out_customers ?? 0 },
                {
                  label: 'Lost / Unaccounted',
                  value: totals?.lost ?? 0,
                  tone: totals?.lost ? 'bad' : undefined,
                },
              ]}
            />
            <Lines
              lines={[
                totals?.total_replacement_cost && {
                  label: 'Replacement cost of lost',
                  value: wholeMoney(totals.total_replacement_cost),
                  tone: 'bad',
                },
                totals?.total_deposits_held && {
                  label: 'Deposits held (liability)',
                  value: wholeMoney(totals.total_deposits_held),
                  tone: brand.amberInk,
                },
              ]}
            />
            <Rows
              label={per_type.length ? 'By type' : undefined}
              empty="No container data — configure container types first"
              rows={per_type.map(one => ({
                title: one.type,
                lines: [
                  join(
                    `${one.owned} owned`,
                    `${one.at_station} station`,
                    `${one.out_customers} out`,
                  ),
                ],
                right: `${one.lost} lost`,
                rightTone: one.lost > 0 ? 'bad' : undefined,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
