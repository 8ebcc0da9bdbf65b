import {
  Choices,
  cents,
  EntryForm,
  type FormProps,
  formatDay,
  join,
  may,
  money,
  type PillLook,
  plural,
  RecordList,
  type RowAction,
  type ScreenProps,
  Sheet,
  StatGrid,
  today,
  useDraft,
  useLoad,
  useOpenHere,
  useSave,
  wholeMoney,
} from '../../../kit';
import { bakeryCustomers, METHODS, PAYMENTS, type PaymentMethod } from '../sales/calls';
import {
  bakeryOrderDeposit,
  bakeryOrderSave,
  bakeryOrderStatus,
  bakeryOrders,
  bakeryProductionList,
  NEXT,
  type Order,
  type OrderStatus,
  type OrderStep,
} from './calls';

const PILLS: Record<OrderStatus, PillLook> = {
  confirmed: { text: 'Confirmed', ink: 'ink' },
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
export function Orders({ me }: ScreenProps) {
  const orders = useLoad(bakeryOrders);
  const move = useSave(bakeryOrderStatus, { refused: 'Could not update status' });
  const [open, setOpen] = useOpenHere();
  const opened = (what: string) => orders.data?.orders?.find(({ id }) => open === `${what} ${id}`);
  const leaving = opened('hand over');
  const paying = opened('deposit');
  const close = () => setOpen(undefined);
  const form = (close: () => void, order?: Order) => (
    <OrderForm order={order && { ...order, deposit_amount: depositOf(order) }} onClose={close} />
  );
  const actions = (order: Order): RowAction[] => {
    const { id, deposit_paid } = order;
    const status = NEXT[order.status];
    if (!status) return [];
    const step = {
      label: STEPS[status],
      ...move.button({ id, status }, id),
      disabled: move.sending(),
      ...(status === 'delivered' &&
        restOf(order) > 0 && { onPress: () => setOpen(`hand over ${id}`) }),
    };
    const disabled = move.sending(id);
    const deposit = { label: 'Record deposit', disabled, onPress: () => setOpen(`deposit ${id}`) };
    return deposit_paid ? [step] : [step, deposit];
  };
  return (
    <>
      <RecordList
        title="Order book"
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
        head={({ stats }) =>
          stats ? (
            <StatGrid
              stats={[
                {
                  label: 'Due now',
                  value: stats.due_today,
                  tone: stats.due_today ? 'warn' : 'ink',
                },
                { label: 'Open orders', value: stats.open },
                stats.deposits !== undefined && {
                  label: 'Deposits held',
                  value: wholeMoney(stats.deposits),
                },
                stats.balance !== undefined && {
                  label: 'Still to pay',
                  value: wholeMoney(stats.balance),
                },
              ]}
            />
          ) : null
        }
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
          pill: PILLS[order.status],
          actions: actions(order),
        })}
        open={may('day', me) ? (order, close) => form(close, order) : undefined}
      />
      {leaving ? <HandOver order={leaving} onClose={close} /> : null}
      {paying ? <Deposit order={paying} onClose={close} /> : null}
    </>
  );
}

const depositOf = (order: Order) => (order.deposit_paid ? (order.deposit_amount ?? 0) : 0);
const restOf = (order: Order) => cents(order.total_price - depositOf(order));

/** Who fetches an order pays the rest, or owes it from now on. */
const HandOver = ({ order, ...form }: FormProps & { order: Order }) => (
  <Sheet title={`${money(restOf(order))} to pay`} onClose={form.onClose}>
    <EntryForm
      {...form}
      id={order.id}
      fields={{ payment: { label: 'Payment', options: PAYMENTS, need: 'How was it paid?' } }}
      call={bakeryOrderStatus}
      entry={typed => ({ ...typed, id: order.id, status: 'delivered', rest: restOf(order) })}
      button="Mark delivered"
      refused="Could not update status"
      done={(_, { payment }) => [
        `${order.customer_name}: delivered`,
        payment === 'not_paid'
          ? `${money(restOf(order))} is now under Credit & arrears`
          : `${money(restOf(order))} collected`,
      ]}
    />
  </Sheet>
);

/** Half is usual; some pay more or less ahead. */
const Deposit = ({ order, ...form }: FormProps & { order: Order }) => (
  <Sheet title={`Deposit: ${order.customer_name}`} onClose={form.onClose}>
    <EntryForm
      {...form}
      id={order.id}
      fields={{
        amount: {
          label: `Amount of ${money(order.total_price)}`,
          kind: 'amount',
          start: cents(order.total_price * 0.5),
          need: 'Enter the amount',
        },
        payment: { label: 'Payment', options: METHODS, need: 'How was it paid?' },
      }}
      call={bakeryOrderDeposit}
      entry={typed => (typed.amount > order.total_price ? TOO_MUCH : { ...typed, id: order.id })}
      button="Record deposit"
      done={(_, { amount }) => [`Deposit of ${money(amount)} recorded`]}
    />
  </Sheet>
);

const TOO_MUCH = 'The deposit is more than the order costs';

/** Takes an order, or puts one right. */
function OrderForm({ order, ...form }: FormProps & { order?: Order }) {
  const { entry, bind } = useDraft({ payment: undefined as PaymentMethod | undefined });
  const { payment } = entry;
  const customers = useLoad(bakeryCustomers);
  const paid = order?.deposit_amount ?? 0;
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
          note: "With the product's name it is counted on the production list",
          need: 'What is ordered?',
        },
        due_date: { label: 'Due', kind: 'day', start: today(), need: 'When is it due?' },
        total_price: { label: 'Total price (KSh)', kind: 'amount', need: 'What does it cost?' },
        deposit_amount: { label: 'Deposit paid (KSh)', kind: 'amount', ifEmpty: 0, hint: '0' },
      }}
      call={bakeryOrderSave}
      entry={typed =>
        typed.deposit_amount > typed.total_price
          ? TOO_MUCH
          : typed.deposit_amount === paid
            ? // Somebody else may have recorded one since.
              { id: order?.id, ...typed, deposit_amount: undefined }
            : payment
              ? { id: order?.id, ...typed, payment }
              : 'How was the deposit paid?'
      }
      button="Save order"
      done={(_, { customer_name, total_price }) => [
        join(`Order for ${customer_name} saved`, money(total_price)),
      ]}
    >
      {({ deposit_amount }) =>
        deposit_amount === paid ? null : (
          <Choices label="Deposit paid by" options={METHODS} {...bind('payment')} />
        )
      }
    </EntryForm>
  );
}

/** What the orders of today add up to, product by product: where the day begins. */
export function ProductionList({ go }: ScreenProps) {
  const list = useLoad(bakeryProductionList);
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
        lines: [
          join(plural(item.order_count, 'order'), item.customers.join(', ')),
          item.orders?.join(', '),
        ],
        onPress: () => go('orders'),
      })}
    />
  );
}
