/*
 * Lists the customers who bought on credit and opens the account behind each one. The list leads
 * to a ledger and the ledger to a statement, and only the customer's id is handed over: each
 * screen loads its own data. The statement route serves two views, a picker when it has no
 * customer and the account when it has one. Debts go through owing and entries through change, so
 * the same amount gets the same words and colours in all of these views.
 */
import {
  Button,
  formatDay,
  formatTime,
  humanize,
  Link,
  RecordList,
  type ScreenProps,
  StatGrid,
  tw,
  useLoad,
  wholeMoney,
} from '../../kit';
import { creditCustomers, creditLedger, creditStatement } from './calls';
import { change, entryDay, marks, OWED, owing, PAID } from './looks';

/** Who is neither late nor lost is well. */
const STATUS: Record<string, string> = { due: tw.orange700, behind: 'bad', lapsed: 'dim' };

/** Everybody who took goods on credit, and what each of them owes. */
export function CustomersScreen({ go }: ScreenProps) {
  // The head waits for `totals`. A missing exposure turns its tile into `false` rather than into
  // an amount, so an unknown sum does not pose as zero, while a missing count does read 0. In the
  // pill, a missing or empty status becomes SETTLED in 'good', and a status without an entry in
  // STATUS, such as `current`, keeps its own text but also gets 'good'.
  const customers = useLoad(creditCustomers);
  return (
    <RecordList
      title="Customers"
      load={customers}
      head={({ totals }) =>
        totals ? (
          <StatGrid
            stats={[
              totals.exposure !== undefined && {
                label: 'Total owed',
                value: wholeMoney(totals.exposure),
                tone: OWED,
              },
              { label: 'With balance', value: totals.count_with_balance ?? 0 },
            ]}
          />
        ) : null
      }
      rows={answer => answer.customers}
      empty="No customers yet. Record a sale to create one."
      search={{
        hint: 'Search by name or phone...',
        texts: customer => [customer.name, customer.phone],
        none: 'No customers match your search',
      }}
      row={({ id, name, phone, balance, status, last_payment_date }) => ({
        key: id,
        title: name,
        lines: [phone],
        ...owing(balance),
        under: last_payment_date && `Last paid: ${last_payment_date}`,
        pill: { text: (status || 'settled').toUpperCase(), ink: STATUS[status ?? ''] ?? 'good' },
        // The ledger route lists customerId under `ids` and LedgerScreen reads it by that name, so
        // the key must stay exactly this.
        onPress: () => go('customer-ledger', { customerId: id }),
      })}
    />
  );
}

/**
 * For views that can't work without a customer. The statement route itself leaves the id optional
 * and decides before it renders one of these.
 */
interface OneCustomer extends ScreenProps {
  customerId: number;
}

/** One customer's account, line by line. */
export function LedgerScreen({ customerId, go }: OneCustomer) {
  // In the rows, the spread for voided entries must come after change(entry): both set rightTone,
  // and the later one wins. The other way round, a voided amount would keep its full colour.
  const ledger = useLoad(creditLedger, { customer_id: customerId });
  // Until an answer is there this reads from an empty object, so the title falls back to the
  // general one. A limit of 0 and a missing limit are treated alike: neither gets a tile.
  const { name, phone, balance, credit_limit = 0 } = ledger.data?.customer ?? {};
  // owing returns the keys of a list row, which are renamed here to fit a tile. A balance of 1500
  // gives the amount in OWED; 0, -200 and a missing balance all give "Settled" in PAID.
  const { right: value, rightTone: tone } = owing(balance);
  return (
    <RecordList
      title={name ?? 'Customer ledger'}
      line={phone}
      action={
        <Button
          small
          secondary
          label="Statement"
          onPress={() => go('customer-statement', { customerId })}
        />
      }
      load={ledger}
      head={() => (
        <StatGrid
          stats={[
            { label: 'Balance', value, tone },
            credit_limit > 0 && { label: 'Credit limit', value: wholeMoney(credit_limit) },
          ]}
        />
      )}
      rows={answer => answer.entries}
      section={() => 'Ledger'}
      empty="No entries yet"
      row={entry => ({
        key: entry.id,
        title: `${entryDay(entry.recorded_at)} ${formatTime(entry.recorded_at)}`,
        lines: [entry.description, entry.staff_name && `by ${entry.staff_name}`],
        pill: marks(entry, 'dim'),
        ...change(entry),
        ...(entry.void && { struck: true, rightTone: 'faint' }),
        under: `Bal: ${wholeMoney(entry.running_balance)}`,
      })}
    />
  );
}

/** What a customer is shown of their account. Without a customer it asks whose. */
export function StatementScreen(props: ScreenProps & { customerId?: number }) {
  // Tested for truth, so an id of 0 would open the picker as well. Passing the id again after the
  // spread gives Statement a plain number where the props allow undefined.
  const { customerId } = props;
  return customerId ? (
    <Statement {...props} customerId={customerId} />
  ) : (
    <StatementPicker {...props} />
  );
}

/**
 * Offers only those with a balance above 0. The statement of somebody who has settled is reached
 * through the button on their ledger.
 */
function StatementPicker({ go }: ScreenProps) {
  const customers = useLoad(creditCustomers);
  return (
    <RecordList
      title="Customer Statement"
      line="Select a customer to view their statement"
      load={customers}
      rows={answer => answer.customers?.filter(({ balance }) => balance > 0)}
      search={{ hint: 'Search...', texts: ({ name, phone }) => [name, phone] }}
      row={({ id, name, balance }) => ({
        key: id,
        title: name,
        ...owing(balance),
        // Goes to the route it is already on, now with an id, and that makes StatementScreen show
        // the account instead of this list.
        onPress: () => go('customer-statement', { customerId: id }),
      })}
    />
  );
}

/**
 * The four sums are shown as the server sent them; nothing is added up from the entries. The plus
 * and minus are put in front as text, so credits and payments are expected as positive amounts.
 * "Change customer" opens the same route without an id, which brings the picker back.
 */
function Statement({ customerId, go }: OneCustomer) {
  const statement = useLoad(creditStatement, { customer_id: customerId });
  const { customer } = statement.data ?? {};
  return (
    <RecordList
      title={customer ? `Statement: ${customer.name}` : 'Customer Statement'}
      line={customer?.phone}
      above={<Link label="← Change customer" onPress={() => go('customer-statement')} />}
      load={statement}
      head={({ opening, credits, payments, closing }) => (
        <StatGrid
          stats={[
            { label: 'Opening', value: wholeMoney(opening) },
            { label: 'Credits', value: `+${wholeMoney(credits)}`, tone: OWED },
            { label: 'Payments', value: `-${wholeMoney(payments)}`, tone: PAID },
            { label: 'Closing', value: wholeMoney(closing) },
          ]}
        />
      )}
      rows={answer => answer.entries}
      row={entry => ({
        key: entry.id,
        title: formatDay(entry.recorded_at, { day: 'numeric', month: 'short' }),
        lines: [entry.description || humanize(entry.entry_type)],
        ...change(entry),
      })}
    />
  );
}
