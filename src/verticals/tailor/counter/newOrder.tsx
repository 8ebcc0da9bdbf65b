/*
 * Takes a new order on one page: customer, garment and price, promised day, deposit. The state
 * sits in separate drafts, with the garment and price in useQuote, and NewOrderScreen joins them
 * when it saves. One value, `missing`, runs the end of the page: while it holds a sentence, that
 * is shown and no order is given to the save button. The loaded orders serve twice, to recognise
 * known customers and to count what is already promised for a day.
 */
import { Text } from 'react-native';
import {
  addDays,
  asksWho,
  Button,
  bindPerson,
  Choices,
  Field,
  isValid,
  join,
  type Known,
  money,
  Overpaid,
  Page,
  plural,
  readDay,
  said,
  Tip,
  Toggle,
  today,
  useDraft,
  useFields,
  useLoad,
  useSave,
  useTheme,
} from '../../../kit';
import { isOpen, type Order, promisedDay, tailorOrders } from '../orders';
import { tailorOrder } from './calls';
import { QuoteFields, useQuote } from './quote';

/**
 * The values are days from today. The first matches the 10 days that a new job starts with, so
 * that choice is marked at the outset.
 */
const TURNAROUND = [
  { value: 10, label: 'Normal · 10 days' },
  { value: 5, label: 'Quick · 5 days' },
  { value: 2, label: 'Rush · 2 days' },
  { value: 21, label: 'Bulk · 21 days' },
];

/**
 * One entry per pair of name and phone: five orders by one person give one, while the same name
 * with two phones gives two. Orders that have not loaded yet give an empty list.
 */
const customersOf = (orders: readonly Order[] = []): Known[] => [
  ...new Map(
    orders.map(({ customer_name: name, customer_phone: phone }) => [
      `${name} ${phone}`,
      { name, phone },
    ]),
  ).values(),
];

/** Takes an order in: for whom, what, by when and for how much. */
export function NewOrderScreen() {
  const theme = useTheme();
  const customer = useDraft({ name: '', phone: '' });
  const quote = useQuote();
  const { garment } = quote.made.entry;
  const job = useDraft({ date: addDays(today(), 10), belowCost: false, detail: '' });
  const date = readDay(job.entry.date);
  // Needs the loss as well as the toggle. If the price is raised above cost after the toggle was
  // set, the toggle disappears but its value stays, and this keeps the override from being sent.
  const acceptsLoss = quote.margin < 0 && job.entry.belowCost;
  const orders = useLoad(tailorOrders, {});
  const known = customersOf(orders.data);
  // Undefined until the settings load, hence the optional reads of the deposit note and the
  // overload limit.
  const rules = quote.settings.data;
  const terms = useFields({
    deposit: { label: 'Deposit (KSh)', kind: 'amount', ifEmpty: 0, note: rules?.deposit_rule_text },
    waived: { label: 'No deposit: waive it', kind: 'toggle', when: { deposit: 0 } },
    notes: { label: 'Notes', kind: 'note' },
  });

  const save = useSave(tailorOrder, {
    form: [customer.form, ...quote.forms, job.form, terms.form],
    // The number comes from the server's reply, the rest from the order as it was sent.
    done: ({ order_number }, order) => {
      said(
        `${order_number} · ${garment} for ${order.customer_name}`,
        join(
          money(order.quoted_price),
          `Deposit ${money(order.deposit_amount)}`,
          `Promised ${order.collection_date}`,
        ),
      );
    },
  });

  const name = customer.entry.name.trim();
  const phone = customer.entry.phone.trim();
  // The waiver applies at a deposit of 0, and has to count as false when it has no value.
  const { deposit, waived = false } = terms.typed;
  // Stands in for a price that cannot be read, so the button still has a figure to show. `missing`
  // stops such an order through the quote's own check.
  const price = isValid(quote.price) ? quote.price : 0;
  // The first gap wins, roughly from the top of the page down, so one thing is asked for at a
  // time. It is false when nothing is left to ask. With a deposit of 0 and no waiver, the last
  // line is the one that shows. The phone is not asked for here.
  const missing =
    (!name && 'Whose order is it?') ||
    quote.missing ||
    (!isValid(date) && 'For which day is it promised?') ||
    (!terms.isReadable && 'How much is the deposit?') ||
    (quote.margin < 0 && !acceptsLoss && 'The price is below cost: accept it, or change it') ||
    (!deposit && !waived && 'Take a deposit, or waive it');

  // Gets false instead of an order while something is missing. A deposit of 500 is sent as
  // 'deposit', one of 0 as 'unpaid'.
  const button = save.button(
    !missing && {
      customer_name: name,
      customer_phone: phone,
      // The garment stands before the dash, also where there is nothing else to say.
      description: `${garment} — ${job.entry.detail}`.trim(),
      collection_date: date,
      labour_cost: quote.costs.labour_cost,
      overhead_cost: quote.costs.overhead_cost,
      materials: quote.lines,
      quoted_price: price,
      deposit_amount: deposit,
      payment_status: deposit > 0 ? 'deposit' : 'unpaid',
      notes: terms.typed.notes,
      below_cost_override: acceptsLoss,
      deposit_waiver: waived,
    },
  );

  // In the footer, onPress must come after the spread of `button`, or the spread would replace it.
  // It waits for asksWho first, and a truthy answer stops the press before the save.
  return (
    <Page
      title="New job"
      footer={
        <>
          {missing ? (
            <Text style={{ color: theme.dim }}>{missing}</Text>
          ) : (
            <Overpaid amount={deposit} owed={price} />
          )}
          <Button
            label={`Save order · ${money(price)}`}
            {...button}
            onPress={async () => (await asksWho(customer.entry, known)) || button.onPress()}
          />
        </>
      }
    >
      <Field
        label="Customer name"
        kind="name"
        {...bindPerson(customer.entry, customer.edit, known)}
      />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...customer.bind('phone')} />
      <QuoteFields quote={quote}>
        <Field label="Details" kind="note" hint="Colour, length, pockets" {...job.bind('detail')} />
      </QuoteFields>
      {quote.margin < 0 ? (
        <Toggle label="Accept a price below cost" {...job.bind('belowCost')} />
      ) : null}
      <PromisedFor {...job.bind('date')} orders={orders.data} most={rules?.overload_threshold} />
      {terms.fields}
    </Page>
  );
}

interface PromisedForProps {
  /**
   * The day as it stands in the field, which may not be a readable date yet.
   */
  value: string;
  onChange: (day: string) => void;
  orders?: readonly Order[];
  /** So many jobs for one day are too many. */
  most?: number;
}

/** The day on which it will be ready. */
function PromisedFor({ value, onChange, orders = [], most }: PromisedForProps) {
  const date = readDay(value);
  // Counts open orders for that day, without the one being entered. With a limit of 5, the warning
  // appears once 5 are promised already. No limit, or a limit of 0, means no warning.
  const promised = orders.filter(order => isOpen(order) && promisedDay(order) === date).length;
  return (
    <>
      <Choices
        label="Turnaround"
        options={TURNAROUND}
        value={TURNAROUND.find(one => addDays(today(), one.value) === date)?.value}
        onChange={days => onChange(addDays(today(), days))}
      />
      <Field label="Promised for" kind="day" value={value} onChange={onChange} />
      {most && promised >= most ? (
        <Tip
          tone="warn"
          title={`${plural(promised, 'job is', 'jobs are')} promised for ${date} already`}
        />
      ) : null}
    </>
  );
}
