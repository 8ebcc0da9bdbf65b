/*
 * Records sales and expenses and shows what came in, what is owed and what an egg costs. The forms
 * send through EntryForm; the lists load one answer and turn it into rows, with shared row
 * builders where two lists look alike. `may` decides which totals, period choices and buttons are
 * drawn for the signed-in person. Settling a debt is the one change made straight from a list,
 * through `useSave`. Totals are printed as the server gives them and are not added up here.
 */
import {
  Choices,
  EntryForm,
  FormCard,
  Lines,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type RowItem,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  signTone,
  Tip,
  useChoice,
  useDraft,
  useLoad,
  useSave,
  words,
} from '../../kit';
import {
  CATEGORIES,
  type FlockCost,
  type Product,
  poultryCost,
  poultryCustomer,
  poultryCustomers,
  poultryExpense,
  poultryMoney,
  poultryOwed,
  poultrySale,
  poultrySalesToday,
  poultrySettle,
  type Sale,
  UNITS,
} from './calls';
import { badge, line, PRODUCTS, toTheCent, whole } from './looks';

export function RecordSaleScreen() {
  // The product lives in this draft, outside the fields of EntryForm, because the labels of those
  // fields depend on it. Passing `form` on ties the two together, and `stays` keeps the product
  // for the next sale.
  const { entry, bind, form } = useDraft(
    { product_type: 'eggs' as Product },
    { stays: ['product_type'] },
  );
  const { product_type } = entry;
  // Looked up on each render and not stored, so the unit cannot disagree with the product. For
  // eggs it is 'tray', which gives the labels "Quantity (trays)" and "Price per tray". The same
  // value is sent along in `entry`, as there is no field for it.
  const unit = UNITS[product_type];
  return (
    <Page title="Record a Sale">
      <FormCard>
        <Choices label="Product" options={PRODUCTS} {...bind('product_type')} />
        <EntryForm
          fields={{
            quantity: {
              label: `Quantity (${unit}s)`,
              kind: 'quantity',
              hint: 'e.g. 8',
              need: 'How much was sold?',
            },
            unit_price: {
              label: `Price per ${unit}`,
              kind: 'amount',
              hint: 'e.g. 400',
              need: 'Enter the price',
            },
            payment_method: {
              label: 'Payment',
              options: ['cash', 'mpesa', 'credit'],
              start: 'cash',
              stays: true,
            },
          }}
          call={poultrySale}
          form={form}
          entry={typed => ({ product_type, unit, ...typed })}
          button="Save"
          refused="Failed"
          done={({ total }) => ['Sale Recorded', `Total: ${money(total)}`]}
        />
      </FormCard>
    </Page>
  );
}

/**
 * An expense belongs to a category and not to a flock, so no flock is asked for. The category
 * stays for the next entry, whereas the description and the amount each have a `need`.
 */
export function RecordExpenseScreen() {
  return (
    <Page title="Record Expense">
      <FormCard>
        <EntryForm
          fields={{
            category: { label: 'Category', options: CATEGORIES, start: 'feed', stays: true },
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
          done={() => ['Saved', 'Expense recorded']}
        />
      </FormCard>
    </Page>
  );
}

/**
 * The rows are drawn without a check, but the day's total needs the 'day' right; without it the
 * stat is false instead of a tile. A row reads like "8 tray(s) x KSh 400 =" and then the sale's
 * own total, which is taken from the answer and not multiplied here.
 */
export const TodaySalesScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Today's Sales"
    load={useLoad(poultrySalesToday)}
    rows={answer => answer.sales}
    empty="No sales today"
    head={({ total }) => (
      <StatGrid stats={[may('day', me) && { label: 'Total', value: money(total) }]} />
    )}
    row={({ id, product_type, quantity, unit, unit_price, total, payment_method, customer }) => ({
      key: id,
      title: words(product_type),
      lines: [`${quantity} ${unit}(s) x KSh ${unit_price} = ${money(total)}`, customer],
      pill: badge(payment_method),
    })}
  />
);

export function MoneyScreen({ me }: ScreenProps) {
  // Decides both the starting period and whether the period can be changed.
  const seesWeek = may('business', me);
  // Called whatever the right is, because hooks must run on each render; just the drawing of the
  // chips depends on it. Without the 'business' right the period starts at 'today', and no chips
  // are there to change it.
  const [period, chips] = useChoice(seesWeek ? 'week' : 'today', {
    today: 'today',
    week: 'week',
    month: 'month',
  });
  // The period is part of the request, so choosing another chip asks for new figures. An answer
  // without `by_method` gives no lines, and an owed amount of 0 is shown without the bad tone.
  return (
    <Page title="Money">
      {seesWeek ? chips : null}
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
              lines={Object.entries(by_method).map(([method, amount]) => ({
                label: words(method),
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
export function OwedScreen({ me }: ScreenProps) {
  // The message shows the remainder from the server's answer. The button in each row sends that
  // sale's whole remaining amount with the method 'cash', so there is no part payment from this
  // screen.
  const settle = useSave(poultrySettle, {
    done: ({ remaining }) => said('Settled', `Remaining: KSh ${remaining}`),
  });
  // Customers are flattened to one row per sale, and name and total are copied onto each so that
  // the search and the section heading can read them from the row. A customer with two unpaid
  // sales gives two neighbouring rows with the same heading. The total in the heading is the
  // customer's, while the figure on the right is the single sale's.
  return (
    <RecordList
      title="Owed"
      load={useLoad(poultryOwed)}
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
            may('day', me) && {
              label: 'Owed',
              value: money(total),
              sub: `${count} unpaid sales`,
              tone: 'bad',
            },
          ]}
        />
      )}
      row={({ id, date, product_type, remaining }) => ({
        key: id,
        title: `${date} - ${words(product_type)}`,
        right: money(remaining),
        actions: [
          may(poultrySettle.for, me) && {
            label: 'Settle',
            ...settle.button({ sale_id: id, amount: remaining, method: 'cash' }, id),
          },
        ],
      })}
    />
  );
}

/**
 * Shared by both cost lists. A flock that has laid nothing has no cost figures, so the tray cost
 * and the figure on the right drop out and the selling price remains. The margin is tested against
 * undefined, so 0 still gets its pill. An egg cost of 11.256 shows as "KSh 11.26", a tray cost of
 * 337.68 as "KSh 338".
 */
const costRow = (flock: FlockCost): RowItem => ({
  key: flock.flock_id,
  title: flock.flock,
  lines: [
    `${flock.current_count} birds | ${flock.total_eggs} eggs`,
    line(
      flock.cost_per_tray && `Cost/Tray: ${whole(flock.cost_per_tray)}`,
      `Sell Price: KSh ${flock.selling_price}`,
    ),
  ],
  tint: flock.below_cost ? 'bad' : undefined,
  ...(flock.cost_per_egg && { right: toTheCent(flock.cost_per_egg), under: 'Cost/Egg' }),
  pill: [
    flock.margin_pct !== undefined && {
      text: `Margin: ${flock.margin_pct}%`,
      ink: signTone(flock.margin_pct),
    },
    flock.below_cost && { text: 'BELOW COST', ink: 'bad' },
  ],
});

/** What an egg costs, flock by flock. */
export const CostPerEggScreen = () => (
  <RecordList
    title="Cost per Egg"
    load={useLoad(poultryCost)}
    rows={answer => answer.per_flock}
    empty="No data"
    row={costRow}
  />
);

/**
 * Uses the same request as the full cost list and narrows it here by the server's flag, so the two
 * screens cannot differ on which flocks are below cost.
 */
export const BelowCostScreen = () => (
  <RecordList
    title="Below-Cost Alerts"
    load={useLoad(poultryCost)}
    rows={answer => answer.per_flock?.filter(flock => flock.below_cost)}
    empty="No flock lays below its cost"
    row={costRow}
  />
);

/**
 * The balance is shown for all customers, but just one above zero gets the bad tone.
 */
export const CustomersScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Customers"
    load={useLoad(poultryCustomers)}
    rows={answer => answer.customers}
    empty="No customers yet"
    row={({ id, name, type, phone, credit_balance }) => ({
      key: id,
      title: name,
      lines: [line(type, phone)],
      right: money(credit_balance),
      rightTone: credit_balance > 0 ? 'bad' : undefined,
      // CustomerDetailScreen reads its id from `customerId`, so the key must keep that name.
      onPress: () => go('CustomerDetail', { customerId: id }),
    })}
  />
);

/**
 * The date is part of the line because a customer's history can span many days, whereas today's
 * sales do without it.
 */
const purchase = (sale: Sale): RowItem => ({
  key: sale.id,
  title: words(sale.product_type),
  lines: [`${sale.date} | ${sale.quantity} ${sale.unit}(s) | ${money(sale.total)}`],
  pill: badge(sale.payment_method),
});

export function CustomerDetailScreen({ customerId: customer_id }: { customerId: number }) {
  // The screen receives just the id and loads the customer afresh, so the balance does not come
  // from the list it was opened from.
  const load = useLoad(poultryCustomer, { customer_id });
  // Read outside Loaded because the page heading needs them before the data is there. Until then
  // the title is 'Customer' and the line is empty, as `line` skips missing parts. The outstanding
  // tip is left out at a balance of 0 or below.
  const { name = 'Customer', type, phone } = load.data ?? {};
  return (
    <Page title={name} line={line(type, phone)}>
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
