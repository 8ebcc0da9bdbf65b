import { money, plural, RecordList, StatGrid, useLoad, useSave } from '../../../kit';
import { laundryMyWork, laundryUpdateTicket } from './calls';
import { statusPill } from './statusPill';

/** The bags of the person who is signed in. The server says which step comes next. */
export function LaundryMyWorkScreen() {
  const work = useLoad(laundryMyWork);
  const move = useSave(laundryUpdateTicket, { reload: work.reload, refused: 'Could not update' });
  return (
    <RecordList
      title="My work"
      line="Your assigned items"
      load={work}
      head={({ items_today, pay_accrued }) => (
        <StatGrid
          stats={[
            { label: 'Items today', value: items_today ?? 0 },
            { label: 'Pay accrued', value: money(pay_accrued), tone: 'good' },
          ]}
        />
      )}
      rows={({ queue }) => queue}
      empty={['No items assigned', 'Check with your supervisor']}
      row={({
        id,
        ticket_number,
        customer_name,
        total_items,
        status,
        next_status,
        next_label,
      }) => ({
        key: id,
        over: `#${ticket_number}`,
        title: customer_name,
        lines: [plural(total_items, 'item')],
        pill: statusPill(status),
        actions: next_status
          ? [
              {
                label: next_label || 'Advance',
                busyLabel: 'Updating...',
                busy: move.sending(id),
                onPress: () => move.send({ ticket_id: id, status: next_status }, id),
              },
            ]
          : [],
      })}
    />
  );
}
