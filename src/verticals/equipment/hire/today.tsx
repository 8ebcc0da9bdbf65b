import {
  Button,
  join,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  useLoad,
  useSave,
} from '../../../kit';
import { badPill, unitsOf } from '../looks';
import { equipmentReturn, equipmentToday } from './calls';

/** What is out right now, and what should be back. */
export function DashboardScreen({ go }: ScreenProps) {
  const today = useLoad(equipmentToday);
  const back = useSave(equipmentReturn, {
    refused: 'Return failed',
    done: (_, { booking_id }) => {
      const one = today.data?.out?.find(({ id }) => id === booking_id);
      said('Returned', one && `${unitsOf(one)} from ${one.customer_name}`);
    },
  });
  return (
    <RecordList
      title="Equipment"
      line={({ out = [] }) => `${out.length} out right now`}
      action={<Button small label="+ Book out" onPress={() => go('equipment-book')} />}
      load={today}
      head={({ out = [], due = [] }) => {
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
        key: booking.id,
        over: `#${booking.id}`,
        title: booking.item,
        lines: [
          booking.customer_name,
          join(
            `Qty ${booking.quantity ?? 1}`,
            booking.out_date && `Out ${booking.out_date}`,
            booking.return_date && `Return ${booking.return_date}`,
          ),
        ],
        pill: booking.overdue ? badPill('OVERDUE') : undefined,
        actions: [
          {
            label: 'Mark returned',
            busyLabel: 'Returning...',
            ...back.button({ booking_id: booking.id }, booking.id, [
              'All of it back?',
              join(booking.customer_name, booking.item, `Qty ${booking.quantity ?? 1}`),
              'All back',
            ]),
          },
        ],
      })}
    />
  );
}
