import { useState } from 'react';
import {
  Button,
  ButtonRow,
  type FormProps,
  formatDay,
  type Load,
  may,
  Note,
  type RowAction,
  type RowItem,
  type ScreenProps,
  said,
  useSave,
} from '../../../kit';
import { CallOffForm, PromiseForm } from '../counter/change';
import { MOVES, type Order, promisedDay, STAGES, stageLabel, tailorMove, titleOf } from '../orders';

const COLORS: Record<string, string> = {
  measured: '#9CA3AF',
  cutting: '#3B82F6',
  sewing: '#8B5CF6',
  fitting: '#F59E0B',
  ready: '#16A34A',
};

export const stagePill = (status: string) => ({
  text: stageLabel(status),
  ink: COLORS[status] ?? '#9CA3AF',
});

/** "Due 5 Jan", where a day was promised. */
export const dueText = (order: Order) => {
  const day = promisedDay(order);
  return day && `Due ${formatDay(day, { day: 'numeric', month: 'short' })}`;
};

export const jobRow = (order: Order): RowItem => ({
  key: order.id,
  title: titleOf(order),
  lines: [order.description, dueText(order)],
  pill: stagePill(order.status),
});

/** The buttons that move an order on, one order at a time. `most` is how many stages are on offer. */
export function useMoves(orders: Load<Order[]>, verb = 'Mark as', most = 2) {
  const save = useSave(tailorMove, {
    refused: 'Could not update',
    reload: orders.reload,
    done: (_, { order_id, status }) => {
      const order = orders.data?.find(({ id }) => id === order_id);
      said(`${order?.order_number ?? 'The order'} moved to ${stageLabel(status)}`);
    },
  });
  return ({ id, status: from = 'measured' }: Order): RowAction[] =>
    (MOVES[from] ?? []).slice(0, most).map(status => ({
      label: `${verb} ${STAGES[status]}`,
      busyLabel: 'Updating...',
      ...save.button({ order_id: id, from, status }, id),
      disabled: save.sending(),
    }));
}

type OrderLinksProps = Pick<ScreenProps, 'go' | 'me'> &
  Pick<FormProps, 'reload'> & { order: Order };

/** What else there is to do about an order: opens under its row. */
export function OrderLinks({ order, go, me, reload }: OrderLinksProps) {
  const [Form, setForm] = useState<typeof PromiseForm>();
  if (Form) return <Form order={order} reload={reload} onClose={() => setForm(undefined)} />;
  const { id: order_id, customer_name: name, customer_phone: phone } = order;
  const links = {
    Measurements: () => go('measure', { phone, name }),
    'Add material': () => go('add-material', { order_id }),
    'Book a fitting': () => go('fittings', { order_id }),
    Message: () => go('messages', { order_id }),
    Rework: () => go('rework', { order_id }),
    'Change the day': () => setForm(() => PromiseForm),
    ...(may('business', me) && { 'Call off': () => setForm(() => CallOffForm) }),
  };
  return (
    <>
      {order.notes ? <Note>{order.notes}</Note> : null}
      <ButtonRow>
        {Object.entries(links).map(([label, onPress]) => (
          <Button key={label} small secondary label={label} onPress={onPress} />
        ))}
      </ButtonRow>
    </>
  );
}

export const findsOrder = {
  hint: 'Search by number, name or phone',
  texts: (order: Order) => [
    order.order_number,
    order.customer_name,
    order.customer_phone,
    order.description,
  ],
};
