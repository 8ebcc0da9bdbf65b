import {
  Button,
  formatDay,
  join,
  RecordList,
  type ScreenProps,
  type Stat,
  StatGrid,
  said,
  useLoad,
  useSave,
} from '../../../kit';
import { badPill } from '../rows';
import { equipmentReturn, equipmentToday } from './calls';

/** What is out right now, and what should be back. */
export function EquipmentDashboardScreen({ go }: ScreenProps) {
  const today = useLoad(equipmentToday);
  const back = useSave(equipmentReturn, {
    refused: 'Return failed',
    reload: today.reload,
    done: ({ customer_name, quantity_returned, item }) =>
      said('Returned', `${quantity_returned} ${item} from ${customer_name}`),
  });
  return (
    <RecordList
      title="Equipment"
      line={({ out = [] }) => `${out.length} out right now`}
      action={<Button small label="+ Book out" onPress={() => go('equipment-book')} />}
      load={today}
      head={({ out = [], due = [] }) => {
        const late = out.filter(booking => booking.overdue).length;
        const stats: Stat[] = [
          { label: 'Out', value: out.length, onPress: () => go('equipment-out') },
          { label: 'Due back', value: due.length, onPress: () => go('equipment-return') },
        ];
        const overdue = {
          label: 'Overdue',
          value: late,
          tone: 'bad',
          onPress: () => go('equipment-overdue'),
        };
        return <StatGrid stats={late ? [...stats, overdue] : stats} />;
      }}
      rows={({ out }) => out}
      empty="Nothing out right now"
      row={booking => ({
        key: booking.id,
        over: `#${booking.id}`,
        title: booking.item_name || booking.name || '',
        lines: [
          booking.customer_name,
          join(
            `Qty ${booking.quantity ?? 1}`,
            `Out ${booking.out_date ? formatDay(booking.out_date) : '-'}`,
            `Return ${booking.return_date ? formatDay(booking.return_date) : '-'}`,
          ),
        ],
        pill: booking.overdue ? badPill('OVERDUE') : undefined,
        actions: [
          {
            label: 'Mark returned',
            busyLabel: 'Returning...',
            busy: back.sending(booking.id),
            onPress: () => back.send({ booking_id: booking.id }, booking.id),
          },
        ],
      })}
    />
  );
}
