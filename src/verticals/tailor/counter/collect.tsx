/*
 * Two screens for finished work: one hands an order over and takes the payment, the other shows
 * what is still waiting, by age. CollectScreen loads the orders, keeps those with status "ready",
 * and opens HandOver on the one that is tapped. HandOver works from that order alone: its balance
 * fills in the amount, decides whether a question comes first, and words the closing message.
 * ShelfScreen has its own load, and takes heading, colour and sort order from bandOf, so these
 * agree for an order. Both screens show the balance through balanceOf.
 */
import {
  cents,
  EntryForm,
  type FormProps,
  join,
  money,
  Overpaid,
  owedTone,
  plural,
  RecordList,
  StatGrid,
  tw,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { findsOrder, shortDay } from '../looks';
import {
  ageOf,
  METHODS,
  type Order,
  owedOn,
  promisedDay,
  tailorOrders,
  tailorReady,
  titleOf,
} from '../orders';
import { tailorCollect } from './calls';

/**
 * Never below zero: if owedOn gives -200 because too much was paid, the screens treat the order as
 * settled and do not show a negative balance.
 */
const balanceOf = (order: Order) => Math.max(0, owedOn(order));

/** Hands finished orders to their customers. */
export function CollectScreen() {
  const orders = useLoad(tailorOrders, {});
  // Used for the rows and for the line above them, so the hint to tap an order stays away when
  // orders exist but none is ready.
  const ready = (list: Order[]) => list.filter(({ status }) => status === 'ready');
  return (
    <RecordList
      title="Ready for collection"
      line={list => (ready(list).length ? 'Tap the order that is being picked up' : '')}
      load={orders}
      rows={ready}
      empty="Nothing is waiting to be collected"
      search={findsOrder}
      row={order => {
        const day = promisedDay(order);
        // An order with no agreed price spreads `false` here, which adds nothing: the row then has
        // no price and no balance, where it would otherwise show zeros.
        return {
          key: order.id,
          title: titleOf(order),
          lines: [
            join(order.description, order.customer_phone),
            join(
              day && `Promised ${shortDay(day)}`,
              order.deposit_amount && `Deposit ${wholeMoney(order.deposit_amount)}`,
              order.balance_paid && `Paid since ${wholeMoney(order.balance_paid)}`,
            ),
          ],
          ...(order.quoted_price > 0 && {
            right: wholeMoney(order.quoted_price),
            rightTone: 'good',
            under: `Balance ${wholeMoney(balanceOf(order))}`,
            underTone: owedTone(balanceOf(order)),
          }),
        };
      }}
      open={(order, close) => <HandOver order={order} onClose={close} />}
    />
  );
}

/** Takes what is still owed, and lets the order go. */
function HandOver({ order, ...form }: FormProps & { order: Order }) {
  const { customer_name, order_number } = order;
  // Without a price there is no balance to suggest, so the amount starts blank, a note says why,
  // and the Overpaid check is left out.
  const hasPrice = order.quoted_price > 0;
  const balance = balanceOf(order);
  // Goes negative when more is paid than is owed, which is why its users test for more than 0.
  // With 1,500 owed, paying 1,000 leaves 500 and paying 1,600 gives -100.
  const leftAfter = (amount: number) => cents(balance - amount);
  return (
    <EntryForm
      {...form}
      id={order.id}
      fields={{
        amount: {
          label: 'Paid now (KSh)',
          kind: 'amount',
          big: true,
          start: hasPrice ? balance : '',
          need: 'What is paid now? Type 0 if nothing is.',
          zero: true,
          note: hasPrice ? undefined : 'No price was agreed',
        },
        payment_method: { label: 'Paid by', options: METHODS, start: 'cash' },
      }}
      call={tailorCollect}
      entry={typed => ({ ...typed, order_id: order.id })}
      question={({ amount }) => {
        // Asks before an order leaves with money open. With 1,500 owed and 1,000 typed, the
        // question names the 500. Without a price nothing can be left over, so there an amount of
        // 0 is what brings the question. A priced order that is already settled goes through with
        // 0 and no question.
        const left = leftAfter(amount);
        return left > 0 || (!hasPrice && !amount)
          ? [
              left > 0 ? `${money(left)} is not paid` : 'Nothing is paid',
              `${customer_name} takes ${order_number} all the same.`,
              'Hand over',
            ]
          : undefined;
      }}
      button="Hand over"
      refused="Could not hand over"
      done={(_, { amount }) => [
        `${order_number} handed to ${customer_name}`,
        join(
          `${money(amount)} paid`,
          leftAfter(amount) > 0 && `${money(leftAfter(amount))} still owed`,
        ),
      ]}
    >
      {({ amount }) => (hasPrice ? <Overpaid amount={amount} owed={balance} /> : null)}
    </EntryForm>
  );
}

/**
 * Must run from the oldest band to the youngest, because bandOf takes the first one that fits.
 * With `from: 0` on top, an order of 95 days would land under "< 30 days".
 */
const BANDS = [
  { from: 90, label: '90+ days', tone: tw.red600, tint: 'bad' },
  { from: 60, label: '60-89 days', tone: tw.orange600, tint: 'warn' },
  { from: 30, label: '30-59 days', tone: tw.amber500, tint: 'warn' },
  { from: 0, label: '< 30 days', tone: tw.green600, tint: 'good' },
] as const;

/**
 * At 75 days the 90 band fails and the 60 band fits. The fallback is the youngest band, for an age
 * that fits none, such as a negative one; its index has to follow if a band is added or removed.
 */
const bandOf = (order: Order) => BANDS.find(({ from }) => ageOf(order) >= from) ?? BANDS[3];

/** What customers have left hanging, by how long ago they ordered it. */
export function ShelfScreen() {
  const ready = useLoad(tailorReady);
  // The counts overlap: an order of 95 days is in both "30+ days" and "90+ days", so the figures
  // do not add up to the total.
  const older = (list: Order[], days: number) => list.filter(order => ageOf(order) >= days).length;
  return (
    <RecordList
      title="Ready shelf"
      load={ready}
      rows={list => [...list].sort((a, b) => bandOf(a).from - bandOf(b).from)}
      head={list =>
        list.length ? (
          <StatGrid
            stats={[
              { label: 'Total uncollected', value: list.length },
              { label: '30+ days', value: older(list, 30), tone: tw.amber500 },
              { label: '90+ days', value: older(list, 90), tone: 'bad' },
            ]}
          />
        ) : null
      }
      section={order => {
        const { label } = bandOf(order);
        // Counts in the loaded list, not among the rows on show, so the heading gives the size of
        // the whole band. The list is sorted by band to keep the orders under one heading
        // together, and copied first because `sort` changes the array it is called on.
        return `${label} (${ready.data?.filter(one => bandOf(one).label === label).length})`;
      }}
      empty={['No uncollected items', 'Everything has been picked up']}
      search={findsOrder}
      row={order => ({
        key: order.id,
        title: titleOf(order),
        lines: [
          join(order.description, order.customer_phone),
          join(
            order.quoted_price > 0 && wholeMoney(order.quoted_price),
            balanceOf(order) > 0 && `Balance ${wholeMoney(balanceOf(order))}`,
          ),
        ],
        right: plural(ageOf(order), 'day'),
        rightTone: bandOf(order).tone,
        tint: bandOf(order).tint,
      })}
    />
  );
}
