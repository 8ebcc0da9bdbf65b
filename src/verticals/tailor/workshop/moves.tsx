import {
  Button,
  ButtonRow,
  type Load,
  may,
  Note,
  type RowAction,
  type ScreenProps,
  said,
  useChosen,
  useSave,
} from '../../../kit';
import { CallOffForm, PromiseForm } from '../counter/change';
import { MOVES, type Order, STAGES, stageLabel, tailorMove } from '../orders';

/** The buttons that move an order on, one order at a time. `most` is how many stages are on offer. */
export function useMoves(orders: Load<Order[]>, verb = 'Mark as', most = 2) {
  const save = useSave(tailorMove, {
    refused: 'Could not update',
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

type OrderLinksProps = Pick<ScreenProps, 'go' | 'me'> & { order: Order };

const FORMS = { 'Change the day': PromiseForm, 'Call off': CallOffForm };

/** What else there is to do about an order: opens under its row. */
export function OrderLinks({ order, go, me }: OrderLinksProps) {
  const [opened, open] = useChosen<keyof typeof FORMS>();
  const Form = opened && FORMS[opened];
  if (Form) return <Form order={order} onClose={() => open(undefined)} />;
  const { id: order_id, customer_name: name, customer_phone: phone } = order;
  const links = {
    Measurements: () => go('measure', { phone, name }),
    'Add material': () => go('add-material', { order_id }),
    'Book a fitting': () => go('fittings', { order_id }),
    Message: () => go('messages', { order_id }),
    Rework: () => go('rework', { order_id }),
    'Change the day': () => open('Change the day'),
    ...(may('business', me) && { 'Call off': () => open('Call off') }),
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
