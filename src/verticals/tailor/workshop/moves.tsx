import {
  Button,
  ButtonRow,
  type Load,
  type RowAction,
  type ScreenProps,
  said,
  useSave,
} from '../../../kit';
import { MOVES, type Order, type OrderLine, STAGES, stageLabel, tailorMove } from '../orders';

/**
 * The buttons that move an order on. In the workshop one order moves at a time, and may skip a stage; the `short`
 * board of a business with several kinds knows neither.
 */
export function useMoves(orders: Load<OrderLine[]>, short = false) {
  const save = useSave(tailorMove, {
    refused: 'Could not update',
    done: (_, { order_id, status }) => {
      // There the new badge says it.
      if (short) return;
      const order = orders.data?.find(({ id }) => id === order_id);
      said(`${order?.order_number ?? 'The order'} moved to ${stageLabel(status)}`);
    },
  });
  return ({ id, status: stage = 'measured' }: OrderLine): RowAction[] =>
    (MOVES[stage] ?? []).slice(0, short ? 1 : undefined).map(status => ({
      label: `${short ? 'Move to' : 'Mark as'} ${STAGES[status]}`,
      busyLabel: 'Updating...',
      secondary: false,
      ...save.button({ order_id: id, status }, id),
      disabled: !short && save.sending(),
    }));
}

interface OrderLinksProps extends Pick<ScreenProps, 'go'> {
  order: Order;
}

/** What else there is to do about an order: opens under its row. */
export function OrderLinks({ order, go }: OrderLinksProps) {
  const { id: order_id, customer_name: name, customer_phone: phone } = order;
  const links = {
    Measurements: () => go('measure', { phone, name }),
    'Add material': () => go('add-material', { order_id }),
    'Book a fitting': () => go('fittings', { order_id }),
    Message: () => go('messages', { order_id }),
    Rework: () => go('rework', { order_id }),
  };
  return (
    <ButtonRow>
      {Object.entries(links).map(([label, onPress]) => (
        <Button key={label} small secondary label={label} onPress={onPress} />
      ))}
    </ButtonRow>
  );
}
