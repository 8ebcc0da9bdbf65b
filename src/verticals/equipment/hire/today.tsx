/*
 * Gives the state of the yard at a glance: counts of what is out, due back and overdue, above the
 * bookings that are out. One load brings both lists, so the counts and the rows come from the same
 * answer. The counts lead on to other screens through `go`, and a row can be marked returned on
 * the spot.
 */
import { Button, RecordList, type ScreenProps, StatGrid, useLoad, useSave } from '../../../kit';
import { badPill, outRow, unitsOf } from '../looks';
import { equipmentReturn, equipmentToday } from './calls';

/** What is out right now, and what should be back. */
export function DashboardScreen({ go }: ScreenProps) {
  const today = useLoad(equipmentToday);
  // Rows send only the booking's id. A return without a quantity stands for all the units, so this
  // is the short way for a complete return, with no count and no notes on damage.
  const back = useSave(equipmentReturn, { refused: 'Return failed' });
  return (
    <RecordList
      title="Equipment"
      line={({ out = [] }) => `${out.length} out right now`}
      action={<Button small label="+ Book out" onPress={() => go('equipment-book')} />}
      load={today}
      head={({ out = [], due = [] }) => {
        // Counted from the same flag that colours the rows, so the two agree. At 0 the entry below
        // is `false` and not a count of zero.
        const late = out.filter(booking => booking.overdue).length;
        return (
          <StatGrid
            stats={[
              { label: 'Out', value: out.length, onPress: () => go('equipment-out') },
              { label: 'Due back', value: due.length, onPress: () => go('equipment-return') },
              late > 0 && {
                label: 'Overdue',
                value: late,
                tone: 'bad',
                onPress: () => go('equipment-overdue'),
              },
            ]}
          />
        );
      }}
      rows={({ out }) => out}
      empty="Nothing out right now"
      row={booking => ({
        ...outRow(booking, booking.overdue),
        pill: booking.overdue ? badPill('OVERDUE') : undefined,
        actions: [
          {
            label: 'Mark returned',
            busyLabel: 'Returning...',
            ...back.button({ booking_id: booking.id }, booking.id, [
              'Mark returned?',
              `${unitsOf(booking)} from ${booking.customer_name}`,
              'Mark returned',
            ]),
          },
        ],
      })}
    />
  );
}
