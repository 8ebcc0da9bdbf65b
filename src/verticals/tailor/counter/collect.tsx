import {
  cents,
  EntryForm,
  type FormProps,
  join,
  money,
  owedTone,
  plural,
  RecordList,
  StatGrid,
  tw,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { findsOrder, shortDay } from '../looks';
import { ageOf, METHODS, type Order, owedOn, promisedDay, tailorReady, titleOf } from '../orders';
import { tailorCollect } from './calls';

const tapToCollect = (list: Order[]) =>
  list.length ? 'Tap the order that is being picked up' : '';

/** Hands finished orders to their customers. */
export function CollectScreen() {
  const ready = useLoad(tailorReady);
  return (
    <RecordList
      title="Ready for collection"
      line={tapToCollect}
      load={ready}
      empty="Nothing is waiting to be collected"
      search={findsOrder}
      row={order => {
        const day = promisedDay(order);
        return {
          key: order.id,
          title: titleOf(order),
          lines: [
            join(order.description, order.customer_phone),
            join(
              day && `Promised ${shortDay(day)}`,
              order.deposit_amount && `Deposit ${wholeMoney(order.deposit_amount)}`,
            ),
          ],
          right: wholeMoney(order.quoted_price),
          under: `Balance ${wholeMoney(balanceOf(order))}`,
          underTone: owedTone(balanceOf(order)),
        };
      }}
      open={(order, close) => <HandOver order={order} onClose={close} />}
    />
  );
}

const balanceOf = (order: Order) => Math.max(0, owedOn(order));

/** Takes what is still owed, and lets the order go. */
function HandOver({ order, ...form }: FormProps & { order: Order }) {
  const balance = balanceOf(order);
  const hasPrice = order.quoted_price > 0;
  return (
    <EntryForm
      {...form}
      id={order.id}
      fields={{
        amount: {
          label: 'Paid now (KSh)',
          kind: 'amount',
          big: true,
          start: balance,
          need: 'What is paid now? Type 0 if nothing is.',
          zero: true,
          note: hasPrice ? undefined : 'No price was agreed: what is paid now is the price.',
        },
        payment_method: { label: 'Paid by', options: METHODS, start: 'cash' },
      }}
      call={tailorCollect}
      entry={typed => {
        const balance_left = hasPrice ? cents(balance - typed.amount) : 0;
        return balance_left < 0
          ? `${money(typed.amount)} is ${money(-balance_left)} more than is owed`
          : { ...typed, order_id: order.id, balance_left };
      }}
      question={({ amount, balance_left }) => {
        const isFree = !hasPrice && !amount;
        const title = isFree ? 'Nothing is paid' : `${money(balance_left)} is not paid`;
        const text = `${order.customer_name} takes ${order.order_number} and owes ${isFree ? 'nothing' : 'the rest'}.`;
        return isFree || balance_left > 0 ? [title, text, 'Hand over'] : undefined;
      }}
      button="Hand over"
      refused="Could not hand over"
      done={({ order_number }, { amount, balance_left }) => [
        `${order_number} handed to ${order.customer_name}`,
        join(`${money(amount)} paid`, balance_left > 0 && `${money(balance_left)} still owed`),
      ]}
    />
  );
}

const BANDS = [
  { from: 90, label: '90+ days', tone: tw.red600 },
  { from: 60, label: '60-89 days', tone: tw.orange600 },
  { from: 30, label: '30-59 days', tone: tw.amber500 },
  { from: 0, label: '< 30 days', tone: tw.green600 },
] as const;

const bandOf = (order: Order) => BANDS.find(({ from }) => ageOf(order) >= from) ?? BANDS[3];

/** What customers have left hanging, by how long ago they ordered it. */
export function ShelfScreen() {
  const ready = useLoad(tailorReady);
  const older = (list: Order[], days: number) => list.filter(order => ageOf(order) >= days).length;
  return (
    <RecordList
      title="Ready shelf"
      line={tapToCollect}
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
            wholeMoney(order.quoted_price),
            balanceOf(order) > 0 && `Balance ${wholeMoney(balanceOf(order))}`,
          ),
        ],
        right: plural(ageOf(order), 'day'),
        rightTone: bandOf(order).tone,
      })}
      open={(order, close) => <HandOver order={order} onClose={close} />}
    />
  );
}
