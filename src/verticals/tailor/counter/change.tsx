/*
 * Two forms that change an order already taken: one moves its promised day, the other calls it
 * off. Both hand their fields to `EntryForm`, whose `entry` returns either a text that says what
 * is wrong or the object to send. The order's id is added there, since nobody types it.
 */
import { cents, EntryForm, type FormProps, money, today, toNumber } from '../../../kit';
import { METHODS, type Order, promisedDay } from '../orders';
import { tailorCallOff, tailorPromise } from './calls';

type ChangeProps = FormProps & { order: Order };

/** The customer needs it sooner, or the workshop needs longer. */
export function PromiseForm({ order, ...form }: ChangeProps) {
  // The form starts with the promised day only if that is still to come. For an overdue order, or
  // one without a day, it starts with today, because `entry` refuses an earlier day.
  const day = promisedDay(order);
  return (
    <EntryForm
      {...form}
      id={order.id}
      fields={{
        collection_date: {
          label: 'Promised for',
          kind: 'day',
          start: day && day > today() ? day : today(),
          need: 'For which day is it promised?',
        },
        reason: { label: 'Why?', need: 'Why does the day change?' },
      }}
      call={tailorPromise}
      entry={typed =>
        typed.collection_date < today() ? 'That day has passed' : { ...typed, order_id: order.id }
      }
      button="Change the day"
      done={(_, { collection_date }) => [
        `${order.order_number} is promised for ${collection_date}`,
      ]}
    />
  );
}

/** The customer wants it no more: says what goes back of what was paid. */
export function CallOffForm({ order, ...form }: ChangeProps) {
  // The deposit and the later payments together are the most that can go back. With 1,000 and 500
  // paid, 1,600 is refused; giving back 600 leaves 900 with the shop, as the question says before
  // anything is sent.
  const paid = cents(toNumber(order.deposit_amount) + toNumber(order.balance_paid));
  return (
    <EntryForm
      {...form}
      id={order.id}
      fields={{
        reason: { label: 'Why?', need: 'Why is it called off?' },
        refund: {
          label: 'Given back (KSh)',
          kind: 'amount',
          big: true,
          start: paid,
          need: 'What is given back? Type 0 if nothing is.',
          zero: true,
          note: `${money(paid)} was paid`,
        },
        payment_method: { label: 'Given back by', options: METHODS, start: 'cash' },
      }}
      call={tailorCallOff}
      entry={typed =>
        typed.refund > paid
          ? `${money(typed.refund)} is more than the ${money(paid)} that was paid`
          : { ...typed, order_id: order.id, paid }
      }
      question={({ refund }) => [
        `Call off ${order.order_number}?`,
        `${order.customer_name} gets ${money(refund)} back, and ${money(cents(paid - refund))} stays with the shop.`,
        'Call off',
      ]}
      button="Call off"
      done={(_, { refund }) => [
        `${order.order_number} is called off`,
        `${money(refund)} given back to ${order.customer_name}`,
      ]}
    />
  );
}
