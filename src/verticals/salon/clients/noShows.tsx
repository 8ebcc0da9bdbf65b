/*
 * Shows missed and cancelled appointments of the last days, with both counts on top and chips to
 * narrow the list.
 */
import { RecordList, StatGrid, useChoice, useLoad } from '../../../kit';
import { formatHours } from '../hours';
import { salonNoShows } from './calls';

/**
 * Used for the request and for the heading, so the two cannot differ.
 */
const DAYS = 30;

const MISSED = { text: 'No-show', ink: 'bad' };
/**
 * Given to every status other than 'no_show'.
 */
const CANCELLED = { text: 'Cancelled' };

/** The appointments that nobody came to. */
export function NoShowsScreen() {
  // Apart from 'all', the keys are the very statuses that the rows are compared with.
  const [shown, chips] = useChoice(
    'all',
    { all: 'All', no_show: 'No-shows', cancelled: 'Cancelled' },
    'Which',
  );
  // The counts come with the answer, so choosing a chip changes the rows but not the numbers.
  const missed = useLoad(salonNoShows, { days: DAYS });
  return (
    <RecordList
      title="No-shows & cancellations"
      line={`Last ${DAYS} days`}
      load={missed}
      rows={({ items = [] }) => items.filter(one => shown === 'all' || one.status === shown)}
      empty="No records found"
      head={({ no_show_count, cancel_count }) => (
        <>
          <StatGrid
            stats={[
              { label: 'No-shows', value: no_show_count ?? 0 },
              { label: 'Cancelled', value: cancel_count ?? 0 },
            ]}
          />
          {chips}
        </>
      )}
      row={one => ({
        key: one.id,
        title: one.client_name,
        lines: [
          `${one.service} with ${one.stylist}`,
          `${one.date} at ${formatHours(one.time_start)}`,
        ],
        pill: one.status === 'no_show' ? MISSED : CANCELLED,
      })}
    />
  );
}
