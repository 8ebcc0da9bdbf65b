/*
 * Shows the money that stands open between the workshop and its customers: balances by customer,
 * balances by age, and deposits taken on open orders. The three screens load the orders without a
 * filter and select from them here. What an order still owes comes from owedOn throughout, so the
 * balance screens total the same debts, once grouped by debtor and once by age.
 */
import {
  cents,
  digits,
  join,
  plural,
  RecordList,
  StatGrid,
  sum,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { findsOrder } from '../looks';
import { ageOf, isOpen, type Order, owedOn, promisedDay, tailorOrders, titleOf } from '../orders';

/**
 * Settled orders drop out. The filter makes a new array, which is why callers may sort the result
 * in place without disturbing the loaded list.
 */
const owing = (list: readonly Order[]) => list.filter(order => owedOn(order) > 0);

/**
 * Amounts are summed first and passed through cents once, at the end.
 */
const owedBy = (list: readonly Order[]) => cents(sum(list, owedOn));

/** A customer's orders: those with one phone number, or of one name where there is no number. */
interface Debtor {
  /**
   * The digits of the phone number, or the name where there are none; also the key of the row.
   */
  key: string;
  /**
   * Holds at least one order, the largest debt first.
   */
  orders: Order[];
}

function debtorsIn(list: readonly Order[]): Debtor[] {
  const debtors = new Map<string, Debtor>();
  // The order of this loop decides the order inside each debtor. The largest debt comes first, and
  // its name and phone number are the ones shown for the customer.
  for (const order of owing(list).sort((a, b) => owedOn(b) - owedOn(a))) {
    // Reducing the number to its digits lets orders match when it was written with different
    // spacing. Two customers without a number but with the same name end up as one debtor.
    const key = digits(order.customer_phone) || order.customer_name;
    const debtor = debtors.get(key);
    if (debtor) debtor.orders.push(order);
    else debtors.set(key, { key, orders: [order] });
  }
  // Sorted again because the first sort went by single orders. Someone owing 300 twice enters the
  // map after someone owing 500 once, but belongs above them with 600.
  return [...debtors.values()].sort((a, b) => owedBy(b.orders) - owedBy(a.orders));
}

/** Who owes what. */
export function BalancesScreen() {
  const orders = useLoad(tailorOrders, {});
  return (
    <RecordList
      title="Balances owed"
      load={orders}
      rows={debtorsIn}
      head={list => (
        <StatGrid
          stats={[
            { label: 'Total owed', value: wholeMoney(owedBy(owing(list))) },
            { label: 'Customers', value: debtorsIn(list).length },
            { label: 'Orders', value: owing(list).length },
          ]}
        />
      )}
      empty="No outstanding balances"
      search={{ hint: findsOrder.hint, texts: debtor => debtor.orders.flatMap(findsOrder.texts) }}
      row={debtor => ({
        key: debtor.key,
        title: debtor.orders[0]?.customer_name ?? '',
        lines: [
          debtor.orders[0]?.customer_phone,
          ...debtor.orders.map(order =>
            join(
              order.order_number,
              order.description || order.status,
              debtor.orders.length > 1 && wholeMoney(owedOn(order)),
            ),
          ),
        ],
        right: wholeMoney(owedBy(debtor.orders)),
        rightTone: 'bad',
      })}
    />
  );
}

/** How old a debt is, up to and with so many days. The ready shelf has bands of its own. */
const AGES = [
  ['0-30 days', 30],
  ['31-60 days', 60],
  ['61-90 days', 90],
  ['90+ days', Number.POSITIVE_INFINITY],
] as const;

/**
 * Finds the first band whose upper end is not passed, so the bands must stay in rising order: 30
 * days falls in the first, 31 in the second. The last has no end and catches whatever is older.
 */
const bandOf = (order: Order) => AGES.findIndex(([, to]) => ageOf(order) <= to);

/** What is owed, by how long ago it was ordered. */
export function AgingScreen() {
  const orders = useLoad(tailorOrders, {});
  // Worked out outside the list because a section heading is given a single order, yet shows the
  // total of its whole band. It is empty until the load is done.
  const due = owing(orders.data ?? []);
  // One heading for each band, in the order of AGES, so that the number from bandOf also finds its
  // label. Debts of 200 and 350 in the second band put 550 in its heading. Rows are sorted by band
  // first, which keeps a band together, and then oldest first.
  const labels = AGES.map(
    ([label], band) =>
      `${label} (${wholeMoney(owedBy(due.filter(order => bandOf(order) === band)))})`,
  );
  return (
    <RecordList
      title="Aging of balances"
      load={orders}
      rows={list => owing(list).sort((a, b) => bandOf(a) - bandOf(b) || ageOf(b) - ageOf(a))}
      head={list => (
        <StatGrid
          stats={[
            { label: 'Total owed', value: wholeMoney(owedBy(owing(list))) },
            { label: 'Customers', value: owing(list).length },
          ]}
        />
      )}
      section={order => labels[bandOf(order)] ?? ''}
      empty="No outstanding balances"
      search={findsOrder}
      row={order => ({
        key: order.id,
        title: order.customer_name,
        lines: [
          join(order.order_number, order.description || 'No description'),
          join(
            plural(ageOf(order), 'day'),
            `Price ${wholeMoney(order.quoted_price)}`,
            `Deposit ${wholeMoney(order.deposit_amount)}`,
            order.balance_paid && `Paid since ${wholeMoney(order.balance_paid)}`,
          ),
        ],
        right: wholeMoney(owedOn(order)),
        rightTone: 'bad',
      })}
    />
  );
}

/** Money that belongs to customers until they collect. */
export function DepositsScreen() {
  const orders = useLoad(tailorOrders, {});
  // Open orders with a deposit, the largest first. A missing deposit counts as 0 and is left out.
  // The rows and both figures use this same selection.
  const held = (list: readonly Order[]) =>
    list
      .filter(order => isOpen(order) && (order.deposit_amount ?? 0) > 0)
      .sort((a, b) => (b.deposit_amount ?? 0) - (a.deposit_amount ?? 0));
  return (
    <RecordList
      title="Deposits held"
      load={orders}
      rows={held}
      head={list => (
        <StatGrid
          stats={[
            {
              label: 'Deposits held',
              value: wholeMoney(sum(held(list), order => order.deposit_amount)),
            },
            { label: 'Orders', value: held(list).length },
          ]}
        />
      )}
      empty="No deposits currently held"
      search={findsOrder}
      row={order => ({
        key: order.id,
        title: titleOf(order),
        lines: [
          order.description,
          join(
            `Total ${wholeMoney(order.quoted_price)}`,
            `Balance ${wholeMoney(owedOn(order))}`,
            promisedDay(order) && `Due ${promisedDay(order)}`,
          ),
        ],
        right: wholeMoney(order.deposit_amount),
      })}
    />
  );
}
