/*
 * Shows a tailor's orders as a searchable list that can be narrowed to one stage. The orders are
 * loaded once without a filter, and the stage choice is applied here in memory, so the count
 * beside a stage and the rows under it come from the same answer. The same load is handed to
 * useMoves, which supplies the actions of a row.
 */
import { useState } from 'react';
import { Button, Choices, formatDay, RecordList, type ScreenProps, useLoad } from '../../../kit';
import { promisedDay, STAGES, stageLabel, tailorOrders } from '../orders';
import { findsOrder, stagePill, useMoves } from '../workshop/moves';

/** The orders of a business that also runs other kinds, each with its next step. */
export function HostOrdersScreen({ go }: ScreenProps) {
  // Must come before useMoves, which takes this load as its first argument.
  const orders = useLoad(tailorOrders, {});
  const movesFor = useMoves(orders, 'Move to', 1);
  // 'all' is a marker of this screen that switches the filter off, so it must not become a key of
  // STAGES.
  const [stage, choose] = useState('all');
  return (
    <RecordList
      title="Orders"
      line={list => `${list.length} total`}
      action={<Button small label="+ New order" onPress={() => go('tailor-order')} />}
      load={orders}
      rows={list => (stage === 'all' ? list : list.filter(({ status }) => status === stage))}
      head={list => {
        // Goes through STAGES in its own order and drops a stage without orders: with three orders
        // in sewing and none in cutting, sewing is offered with a 3 and cutting is absent.
        const counts = Object.keys(STAGES).flatMap(value => {
          const count = list.filter(({ status }) => status === value).length;
          return count ? [{ value, label: `${stageLabel(value)} ${count}` }] : [];
        });
        // The full list is tested, not the filtered one, so the choices stay while there is any
        // order at all.
        return list.length ? (
          <Choices
            quiet
            label="Stage"
            options={[{ value: 'all', label: 'All' }, ...counts]}
            value={stage}
            onChange={choose}
          />
        ) : null;
      }}
      empty="No orders yet"
      search={findsOrder}
      row={order => {
        // May be empty when no day was promised; the collection line then shows a dash.
        const day = promisedDay(order);
        return {
          key: order.id,
          over: `#${order.order_number || order.id}`,
          title: order.customer_name,
          lines: [order.description, `Collection: ${day ? formatDay(day) : '-'}`],
          pill: stagePill(order.status || 'measured'),
          actions: movesFor(order),
        };
      }}
    />
  );
}
