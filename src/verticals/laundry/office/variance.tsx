/*
 * Compares expected with actual revenue for each day of a chosen span. The chip's text becomes the
 * number of days to load, and the same two helpers work out and sign the difference for the totals
 * on top and for every row.
 */
import {
  cents,
  formatAmount,
  formatDay,
  join,
  money,
  RecordList,
  StatGrid,
  signTone,
  sum,
  useChoice,
  useLoad,
} from '../../../kit';
import { laundryVariance, type VarianceDay } from './calls';

/**
 * A shortfall is negative: 1150 in against 1200 expected gives -50. A side that is undefined
 * counts as 0.
 */
const gap = ({ expected = 0, actual = 0 }: VarianceDay) => cents(actual - expected);
/**
 * Zero gets a plus as well. A negative value gets nothing here, since its minus comes with the
 * formatted number.
 */
const plus = (value: number) => (value < 0 ? '' : '+');

/** What each day's work was worth against the money that came in. */
export function VarianceScreen() {
  const [days, chips] = useChoice('7', { 7: '7d', 14: '14d', 30: '30d' });
  const variance = useLoad(laundryVariance, { days: Number(days) });
  return (
    <RecordList
      title="Variance"
      line="Expected vs actual revenue"
      above={chips}
      load={variance}
      empty={['No data', 'Variance data will appear here']}
      head={rows => {
        // Without rows there are no totals, which leaves the empty message to stand alone.
        if (!rows.length) return null;
        const expected = sum(rows, row => row.expected);
        const actual = sum(rows, row => row.actual);
        const total = gap({ expected, actual });
        return (
          <StatGrid
            stats={[
              { label: 'Expected', value: money(expected) },
              { label: 'Actual', value: money(actual) },
              { label: 'Variance', value: `${plus(total)}${money(total)}`, tone: signTone(total) },
            ]}
          />
        );
      }}
      row={(row, i) => ({
        key: row.date ?? i,
        title: row.date ? formatDay(row.date) : '',
        lines: [
          join(`Expected ${formatAmount(row.expected)}`, `Actual ${formatAmount(row.actual)}`),
        ],
        right: `${plus(gap(row))}${formatAmount(gap(row))}`,
        rightTone: signTone(gap(row)),
      })}
    />
  );
}
