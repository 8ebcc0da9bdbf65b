import { useState } from 'react';
import {
  Choices,
  cents,
  EntryForm,
  type FormProps,
  formatDay,
  join,
  may,
  money,
  plural,
  RecordList,
  type RowAction,
  type ScreenProps,
  Sheet,
  StatGrid,
  today,
  useLoad,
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
  type Order,
  type OrderStatus,
} from './calls';

/** In the order in which an order moves; each with the button that takes the next step. */
const STATUSES: { key: OrderStatus; text: string; step?: string; ink?: string }[] = [
  { key: 'confirmed', text: 'Confirmed', step: 'Start baking', ink: 'ink' },
  { key: 'production', text: 'In production', step: 'Mark ready', ink: 'warn' },
  { key: 'ready', text: 'Ready', step: 'Mark delivered', ink: 'good' },
  { key: 'delivered', text: 'Delivered' },
];

/** What was ordered: how far it is, and what was paid ahead. */
export function Orders({ me }: ScreenProps) {
  const orders = useLoad(bakeryOrders);
  const { reload } = orders;
  const move = useSave(bakeryOrderStatus, { reload, refused: 'Could not update status' });
  const [leaving, handOver] = useState<Order>();
  const [paying, payAhead] = useState<Order>();
  const form = (close: () => void, order?: Order) => (
    <OrderForm
      order={order && { ...order, deposit_amount: depositOf(order) }}
      reload={reload}
      onClose={close}
    />
  );
  const actions = (order: Order): RowAction[] => {
    const at = STATUSES.findIndex(({ key }) => key === order.status);
    const [now, next] = [STATUSES[at], STATUSES[at + 1]];
    return [
      ...(now?.step && next
        ? [
            {
              label: now.step,
              disabled: move.sending(),
              busy: move.sending(order.id),
              onPress: () =>
                next.key === 'delivered' && restOf(order) > 0
                  ? handOver(order)
                  : move.send({ id: order.id, status: next.key }, order.id),
            },
          ]
        : []),
      ...(order.deposit_paid || order.status === 'delivered'
        ? []
        : [
            {
              label: 'Record deposit',
              disabled: move.sending(order.id),
              onPress: () => payAhead(order),
            },
          ]),
    ];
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
                ...(stats.balance === undefined
                  ? []
                  : [
                      { label: 'Deposits held', value: wholeMoney(stats.deposits) },
                      { label: 'Still to pay', value: wholeMoney(stats.balance) },
                    ]),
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
          pill: pillOf(order),
          actions: actions(order),
        })}
        open={may('day', me) ? (order, close) => form(close, order) : undefined}
      />
      {leaving ? (
        <HandOver order={leaving} reload={reload} onClose={() => handOver(undefined)} />
      ) : null}
      {paying ? (
        <Deposit order={paying} reload={reload} onClose={() => payAhead(undefined)} />
      ) : null}
    </>
  );
}

const pillOf = ({ status }: Order) => {
  const { text = status, ink } = STATUSES.find(({ key }) => key === status) ?? {};
  return { text, ink };
};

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
      entry={typed => ({ ...typed, id: order.id, status: 'delivered' })}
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
  const [payment, setPayment] = useState<PaymentMethod>();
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
          <Choices
            label="Deposit paid by"
            options={METHODS}
            value={payment}
            onChange={setPayment}
          />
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
