/*
 * Shows how much each item was hired in the chosen period, with the overall average on top. The
 * period from the chips goes to the server as part of the question, and the same bands colour the
 * average, the figures and the bars.
 */
import { formatNumber, RecordList, StatGrid, useLoad, usePeriod } from '../../../kit';
import { equipmentUtilisation } from './calls';

/**
 * Takes a share on a scale of 100 and keeps one decimal: 66.66 becomes 66.7%, and 50 becomes
 * 50.0%. A missing share reads 0.0%.
 */
const percent = (share = 0) => `${(Math.round(share * 10) / 10).toFixed(1)}%`;

/**
 * Both limits belong to the better band: 70 is good, 40 is warn. A missing share counts as 0 and
 * so is bad.
 */
const band = (share = 0) => (share >= 70 ? 'good' : share >= 40 ? 'warn' : 'bad');

/** How much of the time each item earns. */
export function UtilisationScreen() {
  const [period, chips] = usePeriod('month', 'quarter', 'year');
  const busy = useLoad(equipmentUtilisation, { period });
  return (
    <RecordList
      title="Utilisation"
      above={chips}
      load={busy}
      head={({ average }) => (
        <StatGrid
          stats={[{ label: 'Overall Average', value: percent(average), tone: band(average) }]}
        />
      )}
      rows={({ items }) => items}
      empty="No booking data yet"
      row={({ name, utilisation, hired_days, available_days }) => ({
        title: name,
        lines: [
          `${formatNumber(hired_days)} hired / ${formatNumber(available_days)} available days`,
        ],
        right: percent(utilisation),
        rightTone: band(utilisation),
        share: utilisation ?? 0,
        shareTone: band(utilisation),
      })}
    />
  );
}
