import {
  Choices,
  cents,
  choicesOf,
  EntryForm,
  FormCard,
  join,
  Lines,
  Loaded,
  LoadFailure,
  may,
  money,
  Note,
  Overpaid,
  Page,
  RecordList,
  type RowItem,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  signTone,
  Tip,
  takeBack,
  useChoice,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import {
  CATEGORIES,
  type FlockCost,
  type Product,
  poultryCost,
  poultryCustomer,
  poultryCustomers,
  poultryExpense,
  poultryFlocks,
  poultryMoney,
  poultryOwed,
  poultrySale,
  poultrySaleBack,
  poultrySalesToday,
  poultrySettle,
  poultrySetup,
  type Sale,
  UNITS,
} from './calls';
import { PRODUCTS, percent, toTheCent, whole, words } from './looks';

/** Birds that are sold leave their flock. */
const isOfBirds = (product: Product) => !['eggs', 'manure'].includes(product);

export function RecordSale() {
  const { entry, bind } = useDraft(
    { product_type: 'eggs' as Product },
    { stays: ['product_type'] },
  );
  const { product_type } = entry;
  const flocks = useLoad(poultryFlocks, {});
  const customers = useLoad(poultryCustomers);
  const { selling_prices = [] } = useLoad(poultrySetup).data ?? {};
  const price = selling_prices.find(one => one.product_type === product_type)?.price;
  const unit = UNITS[product_type];
  return (
    <Page title="Record a Sale">
      <LoadFailure load={customers} title="Customers are not suggested" />
      <LoadFailure load={flocks} title="Could not load the flocks" />
      <FormCard>
        <Choices label="Product" options={PRODUCTS} {...bind('product_type')} />
        <EntryForm
          key={product_type}
          fields={{
            quantity: {
              label: `Quantity (${unit}s)`,
              // Half a tray is sold, and no half bird.
              kind: unit === 'bird' ? 'whole' : 'quantity',
              hint: 'e.g. 8',
              need: 'How much was sold?',
            },
            unit_price: {
              label: `Price per ${unit}`,
              kind: 'amount',
              hint: 'e.g. 400',
              start: price || '',
              need: 'Enter the price',
            },
            flock_id: {
              label: 'From Flock',
              options: choicesOf(flocks.data?.flocks),
              need: 'Which flock are they from?',
              when: isOfBirds(product_type),
            },
            birds: {
              label: 'Birds',
              kind: 'whole',
              need: 'How many birds were they?',
              // What is sold by the kilo is counted, too.
              when: product_type === 'dressed_bird',
            },
            payment_method: {
              label: 'Payment',
              options: ['cash', 'mpesa', 'credit'],
              start: 'cash',
              stays: true,
            },
            customer: {
              label: 'Customer',
              kind: 'name',
              when: { payment_method: 'credit' },
              need: 'Who owes it?',
              suggest: customers.data?.customers,
            },
          }}
          call={poultrySale}
          entry={typed => ({ product_type, unit, ...typed })}
          button="Save"
          refused="Failed"
          done={({ total }) => ['Sale Recorded', `Total: ${money(total)}`]}
        >
          {({ quantity, unit_price }) =>
            quantity && unit_price ? (
              <Note>{`Total: ${money(cents(quantity * unit_price))}`}</Note>
            ) : null
          }
        </EntryForm>
      </FormCard>
    </Page>
  );
}

const ALL = 0;

export function RecordExpense() {
  const flocks = useLoad(poultryFlocks, {});
  return (
    <Page title="Record Expense">
      <LoadFailure load={flocks} title="Could not load the flocks" />
      <FormCard>
        <EntryForm
          fields={{
            category: { label: 'Category', options: CATEGORIES, start: 'feed', stays: true },
            flock_id: {
              label: 'Which birds got it?',
              options: [{ value: ALL, label: 'All birds' }, ...choicesOf(flocks.data?.flocks)],
              start: ALL,
              when: { category: 'vaccine' },
            },
            description: {
              label: 'Description',
              hint: 'e.g. 2 bags layers mash',
              need: 'What was it for?',
            },
            amount: {
              label: 'Amount (KSh)',
              kind: 'amount',
              hint: 'e.g. 8400',
              need: 'Enter the amount',
            },
          }}
          call={poultryExpense}
          button="Save"
          refused="Failed"
          done={(_, { amount }) => ['Saved', join('Expense recorded', money(amount))]}
        />
      </FormCard>
    </Page>
  );
}

export function TodaySales({ me }: ScreenProps) {
  const today = useLoad(poultrySalesToday);
  const back = useSave(poultrySaleBack, { done: () => said('Taken back') });
  return (
    <RecordList
      title="Today's Sales"
      load={today}
      rows={answer => answer.sales}
      empty="No sales today"
      head={({ total }) => (
        <StatGrid stats={[{ label: 'Total', value: money(total), tone: 'good' }]} />
      )}
      row={({ id, product_type, quantity, unit, unit_price, total, payment_method, customer }) => ({
        key: id,
        title: words(product_type),
        lines: [`${quantity} ${unit}(s) x KSh ${unit_price} = ${money(total)}`, customer],
        pill: { text: payment_method },
        actions: [
          may('business', me) &&
            takeBack(back, { id }, id, 'sale', join(words(product_type), money(total), customer)),
        ],
      })}
    />
  );
}

export function Money() {
  const [period, chips] = useChoice('week', { today: 'today', week: 'week', month: 'month' });
  return (
    <Page title="Money">
      {chips}
      <Loaded load={useLoad(poultryMoney, { period })}>
        {({ collected, owed, by_method = {} }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Collected', value: money(collected) },
                { label: 'Owed to You', value: money(owed), tone: owed ? 'bad' : undefined },
              ]}
            />
            <Lines
              lines={Object.entries(by_method).map(([label, amount]) => ({
                label,
                value: money(amount),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What is still to be paid, sale by sale. */
export function Owed() {
  const owed = useLoad(poultryOwed);
  return (
    <RecordList
      title="Owed"
      load={owed}
      rows={answer =>
        answer.customers?.flatMap(({ name, total, sales }) =>
          sales.map(sale => ({ ...sale, name, total })),
        )
      }
      empty="No outstanding credit"
      search={{ hint: 'Search a customer', texts: ({ name }) => [name] }}
      section={({ name, total }) => `${name}: ${money(total)}`}
      head={({ total, count = 0 }) => (
        <StatGrid
          stats={[
            { label: 'Owed', value: money(total), sub: `${count} unpaid sales`, tone: 'bad' },
          ]}
        />
      )}
      row={({ id, date, product_type, remaining }) => ({
        key: id,
        title: `${date} - ${product_type}`,
        right: money(remaining),
      })}
      openLabel="Settle"
      open={({ id: sale_id, remaining, name }, close) => (
        <EntryForm
          title={`${name} pays`}
          id={sale_id}
          fields={{
            amount: {
              label: 'Amount (KSh)',
              kind: 'amount',
              start: remaining,
              need: 'Enter the amount',
            },
            method: { label: 'Payment', options: ['cash', 'mpesa'], start: 'cash' },
          }}
          call={poultrySettle}
          entry={typed => ({ ...typed, sale_id })}
          button="Settle"
          done={({ remaining }) => ['Settled', `Remaining: KSh ${remaining}`]}
          onClose={close}
        >
          {({ amount }) => <Overpaid amount={amount} owed={remaining} />}
        </EntryForm>
      )}
    />
  );
}

const costRow = (flock: FlockCost): RowItem => ({
  key: flock.flock_id,
  title: flock.flock,
  lines: [
    `${flock.current_count} birds | ${flock.total_eggs} eggs`,
    `Cost/Tray: ${whole(flock.cost_per_tray)} | Sell Price: KSh ${flock.selling_price}`,
  ],
  right: toTheCent(flock.cost_per_egg),
  under: 'Cost/Egg',
  pill: [
    flock.margin_pct !== undefined && {
      text: `Margin: ${percent(flock.margin_pct)}`,
      ink: signTone(flock.margin_pct),
    },
    flock.below_cost && { text: 'BELOW COST', ink: 'bad' },
  ],
});

/** What an egg costs, flock by flock. */
export const CostPerEgg = () => (
  <RecordList
    title="Cost per Egg"
    load={useLoad(poultryCost, {})}
    rows={answer => answer.per_flock}
    empty="No data"
    row={costRow}
  />
);

export const BelowCost = () => (
  <RecordList
    title="Below-Cost Alerts"
    load={useLoad(poultryCost, {})}
    rows={answer => answer.per_flock?.filter(flock => flock.below_cost)}
    empty="No flock lays below its cost"
    row={costRow}
  />
);

export const Customers = ({ go }: ScreenProps) => (
  <RecordList
    title="Customers"
    load={useLoad(poultryCustomers)}
    rows={answer => answer.customers}
    empty={['No customers yet', 'Whoever buys on credit is listed here.']}
    search={{ hint: 'Search by name or phone', texts: ({ name, phone }) => [name, phone] }}
    row={({ id, name, type, phone, credit_balance }) => ({
      key: id,
      title: name,
      lines: [join(type, phone)],
      right: money(credit_balance),
      rightTone: credit_balance > 0 ? 'bad' : undefined,
      onPress: () => go('CustomerDetail', { customerId: id }),
    })}
  />
);

const purchase = (sale: Sale): RowItem => ({
  key: sale.id,
  title: words(sale.product_type),
  lines: [`${sale.date} | ${sale.quantity} ${sale.unit}(s) | ${money(sale.total)}`],
  pill: { text: sale.payment_method },
});

export function CustomerDetail({ customerId: customer_id }: { customerId: number }) {
  const load = useLoad(poultryCustomer, { customer_id });
  const { name = 'Customer', type, phone } = load.data ?? {};
  return (
    <Page title={name} line={join(type, phone)}>
      <Loaded load={load}>
        {({ credit_balance = 0, sales_history = [] }) => (
          <>
            {credit_balance > 0 ? (
              <Tip tone="bad" title={`Outstanding: ${money(credit_balance)}`} />
            ) : null}
            <Rows
              label="Purchase History"
              rows={sales_history.map(purchase)}
              empty="No purchases yet"
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
