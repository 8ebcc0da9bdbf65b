/*
 * Lists the till counts of a chosen period under their net variance and the sums by person. All of
 * it comes from one load that takes the period as input, and looks.ts gives the tone wherever a
 * variance is shown.
 */
import {
  formatAmount,
  money,
  plural,
  RecordList,
  Rows,
  StatGrid,
  useChoice,
  useLoad,
} from '../../kit';
import { dailyVariance } from './calls';
import { varianceTone } from './looks';

/** Every till count of late, and whose counts were short. */
export function VarianceScreen() {
  // The keys are sent to the server as the period, so only the labels can be reworded freely.
  const [period, chips] = useChoice('week', { week: 'Last 7 days', month: 'Last 30 days' });
  // The figures go to `money` with their sign, unlike in `varianceText`, which drops it and adds a
  // word. A count without variance reads "Exact", and the small text below puts the counted sum
  // before the expected one. The block by person is left out when its list is empty or missing.
  const history = useLoad(dailyVariance, { period });
  return (
    <RecordList
      title="Variance History"
      above={chips}
      load={history}
      head={({ total_variance: net, by_person = [] }) => (
        <>
          <StatGrid
            stats={[{ label: 'Net variance', value: money(net), tone: varianceTone(net) }]}
          />
          {by_person.length ? (
            <Rows
              label="By person"
              rows={by_person.map(person => ({
                title: person.name,
                lines: [plural(person.count_count, 'count')],
                right: money(person.total_variance),
                rightTone: varianceTone(person.total_variance),
              }))}
            />
          ) : null}
        </>
      )}
      rows={answer => answer.counts}
      empty="No till counts in this period"
      section={() => 'All counts'}
      row={({ date, staff_name, variance, counted, expected }) => ({
        title: date,
        lines: [staff_name],
        right: variance ? money(variance) : 'Exact',
        rightTone: varianceTone(variance),
        under: `${formatAmount(counted)} / ${formatAmount(expected)}`,
      })}
    />
  );
}
