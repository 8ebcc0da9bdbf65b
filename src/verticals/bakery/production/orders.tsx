/*
 * Runs the order book and the list of what to bake today. An order moves from step to step through
 * nextStep, which decides the button offered, whether the order counts as open and who may still
 * edit it. Status changes and deposits are saved by buttons in the row, while a form creates or
 * corrects the order itself. Money is guarded separately: once a deposit is paid, the form hides
 * the amounts from those without business rights and sends the old ones along.
 */
import {
  cents,
  EntryForm,
  type FormProps,
  formatDay,
  humanize,
  join,
  may,
  money,
  type PillLook,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  today,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { bakeryCustomers } from '../sales/calls';
import {
  bakeryOrderDeposit,
  bakeryOrderSave,
  bakeryOrderStatus,
  bakeryOrders,
  bakeryProductionList,
  nextStep,
  type Order,
  type OrderStep,
} from './calls';

/**
 * A status without an entry here, such as that of a new order, is shown in a readable form of its
 * own name.
 */
const PILLS: Record<string, PillLook> = {
  production: { text: 'In production', ink: 'warn' },
  ready: { text: 'Ready', ink: 'good' },
  delivered: { text: 'Delivered' },
};

/** The buttons that lead to each. */
const STEPS: Record<OrderStep, string> = {
  production: 'Start baking',
  ready: 'Mark ready',
  delivered: 'Mark delivered',
};

/** What was ordered: how far it is, and what was paid ahead. */
export function OrdersScreen({ me }: ScreenProps) {
  const orders = useLoad(bakeryOrders);
  const move = useSave(bakeryOrderStatus, {
    refused: 'Could not update status',
    // The order may stand elsewhere in the list now.
    done: (_, { id, status }) => {
      // Looked up by id when the save is done, because the callback receives only what was sent,
      // and that holds no customer name.
      const order = orders.data?.orders?.find(one => one.id === id);
      said(join(order?.customer_name, PILLS[status]?.text));
    },
  });
  const deposit = useSave(bakeryOrderDeposit, {
    done: (_, { amount }) => said(`Deposit of ${money(amount)} recorded`),
  });
  // Serves new orders and existing ones. A new order has no paid deposit, so its amounts can be
  // entered by whoever takes it.
  const form = (close: () => void, order?: Order) => (
    <OrderForm
      order={order}
      maySetMoney={!order?.deposit_paid || may('business', me)}
      onClose={close}
    />
  );
  // Builds the two buttons of a row. In each, disabled comes after the spread and so overrides
  // what the helper gives; a step waits while a deposit of the same order is being sent, and the
  // deposit waits for the step.
  const actions = ({ id, status: now, total_price, deposit_paid, ...order }: Order) => {
    // Undefined for a delivered order, which leaves it with no buttons. A status outside the steps
    // leads to "production".
    const status = nextStep(now);
    // The deposit offered is half the price: an order of 2500 gives 1250. Other amounts go through
    // the form.
    const amount = cents(total_price / 2);
    return [
      status && {
        label: STEPS[status],
        secondary: false,
        // No step leads back from there.
        ...move.button(
          { id, status },
          id,
          status === 'delivered' && [
            'Mark delivered?',
            `${order.description} for ${order.customer_name}`,
            'Mark delivered',
          ],
        ),
        disabled: move.sending() || deposit.sending(id),
      },
      status &&
        !deposit_paid && {
          label: 'Record deposit',
          ...deposit.button({ id, amount }, id),
          disabled: move.sending(id),
        },
    ];
  };
  // The subtitle counts orders that still have a next step, so a delivered one is left out. The
  // same test governs opening: a delivered order opens only for those with business rights, and
  // for others null is returned instead of a form.
  return (
    <RecordList
      title="Order book"
      line={({ orders = [] }) =>
        plural(orders.filter(({ status }) => nextStep(status)).length, 'open order')
      }
      add={{ label: 'New order', form }}
      load={orders}
      rows={answer => answer.orders}
      empty={[
        'No orders yet',
        'Take an order, and it appears on the production list when it is due.',
      ]}
      search={{
        hint: 'Search a customer or product',
        texts: order => [order.customer_name, order.description],
      }}
      row={order => ({
        key: order.id,
        title: order.customer_name,
        lines: [
          order.description,
          join(
            `Due ${formatDay(order.due_date)}`,
            order.deposit_paid ? `Deposit ${wholeMoney(order.deposit_amount)}` : 'No deposit',
          ),
        ],
        right: wholeMoney(order.total_price),
        pill: PILLS[order.status] ?? { text: humanize(order.status), ink: 'ink' },
        actions: actions(order),
      })}
      // What was delivered is counted in the takings of its day.
      open={(order, close) =>
        nextStep(order.status) || may('business', me) ? form(close, order) : null
      }
    />
  );
}

interface OrderProps extends FormProps {
  /**
   * Absent for a new order. When present, it fills the form and supplies the id that is sent.
   */
  order?: Order;
  /** A deposit that was recorded is in the drawer: another one here would be a correction. */
  maySetMoney: boolean;
}

/** Takes an order, or puts one right. */
function OrderForm({ order, maySetMoney, ...form }: OrderProps) {
  // Loaded just for suggesting names; until it arrives, or if it fails, a name can still be typed.
  const customers = useLoad(bakeryCustomers);
  // Hidden amounts must still be sent, as the entry requires them. They fall back to those of the
  // order, so correcting the due date of an order of 2500 sends 2500 again; for a new order they
  // fall back to 0. The id is undefined for a new order.
  return (
    <EntryForm
      {...form}
      title={order ? 'Edit order' : 'New order'}
      record={order}
      fields={{
        customer_name: {
          label: 'Customer',
          kind: 'name',
          need: 'Who is it for?',
          suggest: customers.data?.customers,
        },
        description: {
          label: 'What is ordered',
          hint: '40 × White bread',
          need: 'What is ordered?',
        },
        due_date: { label: 'Due', kind: 'day', start: today(), need: 'When is it due?' },
        total_price: {
          label: 'Total price (KSh)',
          kind: 'amount',
          need: 'What does it cost?',
          when: maySetMoney,
        },
        deposit_amount: {
          label: 'Deposit (KSh)',
          kind: 'amount',
          ifEmpty: 0,
          start: 0,
          when: maySetMoney,
        },
      }}
      call={bakeryOrderSave}
      entry={({
        total_price = order?.total_price ?? 0,
        deposit_amount = order?.deposit_amount ?? 0,
        ...typed
      }) => ({ id: order?.id, total_price, deposit_amount, ...typed })}
      button="Save order"
      done={(_, { customer_name, total_price }) => [
        join(`Order for ${customer_name} saved`, money(total_price)),
      ]}
    />
  );
}

/** What the orders of today add up to, product by product: where the day begins. */
export function ProductionListScreen({ go }: ScreenProps) {
  const list = useLoad(bakeryProductionList);
  // The tile with the number of orders is left out when there are none, so that only the empty
  // text remains. Rows are keyed by product name, which relies on each product coming once.
  return (
    <RecordList
      title="Production list"
      load={list}
      rows={answer => answer.items}
      empty={['Nothing to bake today', 'Confirmed orders for today will appear here.']}
      head={({ total_orders = 0, date }) =>
        total_orders ? (
          <StatGrid stats={[{ label: 'Orders due', value: total_orders, sub: date }]} />
        ) : null
      }
      row={item => ({
        key: item.product,
        title: item.product,
        lines: [join(plural(item.order_count, 'order'), item.customers.join(', '))],
        // Opens the order book as a whole, since a row may stand for the orders of several
        // customers.
        onPress: () => go('orders'),
      })}
    />
  );
}
