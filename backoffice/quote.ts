/*
 * Runs a plumbing business in memory: what its work costs, the quotes written for customers, the
 * invoices these turn into and the payments on them. One call of plumber() builds the prices, then
 * the books, replays a month of history through the same functions that the app's calls use, and
 * returns the handlers. All handlers of that call share one settings object and the same arrays,
 * so a change made by one shows in the next answer of another. Margins, balances, overdue days and
 * expiry are not stored but worked out on each call from lines, payments and today's date.
 */
import { daysBetween, money } from '../src/kit/format';
import * as calls from '../src/verticals/quote/calls';
import { marginOf, subtotal, totalsOf } from '../src/verticals/quote/sums';
import {
  byId,
  byName,
  cents,
  day,
  nextId,
  on,
  type Practice,
  refuse,
  startOf,
  table,
  totalOf,
} from './practice';

/**
 * A row's place becomes the item's id. Cells that read as numbers become numbers, while a name
 * such as "Water tank 1,000 L" stays text. The templates below find items by exact name, so
 * renaming one here means renaming it there, and " + " must not occur in a name because it
 * separates the parts of a job.
 */
const ITEMS = table<Omit<calls.Item, 'id'>>()(`
  name               | item_type | unit | cost_price | sell_price
  PVC pipe 3m        | material  | pc   | 420        | 560
  PPR pipe 20mm      | material  | m    | 95         | 140.5
  Water tank 1,000 L | material  | pc   | 6800       | 8900
  Water tank 5,000 L | material  | pc   | 29500      | 36500
  Mixer tap          | material  | pc   | 1850       | 2750
  Toilet set         | material  | pc   | 7900       | 10500
  Water pump 0.5 HP  | material  | pc   | 6200       | 7600
  Cement 50kg        | material  | bag  | 720        | 780
  Pipe glue          | material  | tin  | 180        | 250
  Plumber            | service   | hr   | 250        | 500
  Helper             | service   | day  | 800        | 1200
  Drain unblocking   | service   | job  | 900        | 3500
  Transport          | other     | trip | 1500       | 2200
`);

/** Each with how many of which items it takes. */
const TEMPLATES = table<{ name: string; target_margin: number; takes: string }>()(`
  name                    | target_margin | takes
  Bathroom fitting        | 30 | 1 Toilet set + 2 Mixer tap + 12.5 PPR pipe 20mm + 9 Plumber + 1.5 Helper
  Tank 1,000 L on a stand | 25 | 1 Water tank 1,000 L + 4 PVC pipe 3m + 3 Cement 50kg + 4 Plumber + 1 Transport
  Tank 5,000 L with pump  | 25 | 1 Water tank 5,000 L + 1 Water pump 0.5 HP + 6 Cement 50kg + 2 Helper + 2 Transport
  Kitchen sink            | 30 | 1 Mixer tap + 6 PPR pipe 20mm + 1 Pipe glue + 3 Plumber
  Drain cleaning          | 40 | 1 Drain unblocking + 0.5 Transport
`);

/**
 * The spaces keep a phone number text: without them "0712000601" would turn into the number
 * 712000601 and lose its zero. Cells left off the end of a row simply leave those fields out.
 */
const CUSTOMERS = table<{ name: string; phone: string; company?: string; email?: string }>()(`
  name           | phone        | company          | email
  Grace Wanjiku  | 0712 000 601
  Peter Kamau    | 0712 000 602 | Kamau Rentals    | peter@example.com
  Sister Agnes   | 0712 000 603 | St. Jude Academy | office@example.com
  Hassan Abdi    | 0712 000 604 | Blue Gate Hotel
  Lucy Akinyi    | 0712 000 605
  Daniel Mutiso  | 0712 000 606
  Joyce Chebet   | 0712 000 607 | Chebet Dairy
  Samuel Njoroge | 0712 000 608
`);

interface Past {
  /**
   * Must match a name in CUSTOMERS exactly, or byName refuses while the history is being written.
   */
  customer: string;
  /** How many days ago it was written, and became an invoice. */
  ago: number;
  /**
   * Zero means today, so test it against undefined and not for truth.
   */
  invoiced?: number;
  template: string;
  /**
   * Left out, the quote starts as a draft, and becomes "invoiced" where `invoiced` is given.
   */
  state?: calls.QuoteState;
}

/**
 * Quotes get their ids from this order, starting at 1, and PAYMENTS points at those ids. A row put
 * in the middle would move the payments below it to other quotes. Running from oldest to newest
 * also matters, because the lists are shown by reversing the order of entry.
 */
const QUOTES: Past[] = [
  { customer: 'Grace Wanjiku', ago: 30, template: 'Bathroom fitting', invoiced: 27 },
  { customer: 'Peter Kamau', ago: 28, template: 'Tank 5,000 L with pump', invoiced: 24 },
  { customer: 'Lucy Akinyi', ago: 26, template: 'Kitchen sink', state: 'rejected' },
  { customer: 'Sister Agnes', ago: 24, template: 'Tank 1,000 L on a stand', invoiced: 20 },
  { customer: 'Daniel Mutiso', ago: 22, template: 'Drain cleaning', invoiced: 21 },
  { customer: 'Hassan Abdi', ago: 20, template: 'Bathroom fitting', state: 'sent' },
  { customer: 'Joyce Chebet', ago: 17, template: 'Tank 5,000 L with pump', invoiced: 13 },
  { customer: 'Samuel Njoroge', ago: 15, template: 'Kitchen sink', invoiced: 14 },
  { customer: 'Peter Kamau', ago: 13, template: 'Tank 1,000 L on a stand', state: 'sent' },
  { customer: 'Grace Wanjiku', ago: 11, template: 'Drain cleaning', invoiced: 10 },
  { customer: 'Hassan Abdi', ago: 9, template: 'Tank 5,000 L with pump', invoiced: 5 },
  { customer: 'Sister Agnes', ago: 7, template: 'Bathroom fitting', state: 'accepted' },
  { customer: 'Lucy Akinyi', ago: 5, template: 'Tank 1,000 L on a stand', invoiced: 2 },
  { customer: 'Daniel Mutiso', ago: 4, template: 'Kitchen sink', state: 'sent' },
  { customer: 'Joyce Chebet', ago: 3, template: 'Drain cleaning', state: 'accepted' },
  { customer: 'Samuel Njoroge', ago: 2, template: 'Bathroom fitting', state: 'sent' },
  { customer: 'Peter Kamau', ago: 1, template: 'Drain cleaning', invoiced: 0 },
  { customer: 'Grace Wanjiku', ago: 0, template: 'Kitchen sink', state: 'draft' },
];

/** What came in for the invoice of a quote, by its place in the list. */
const PAYMENTS: { quote: number; ago: number; amount: number | 'rest'; method: calls.Method }[] = [
  { quote: 1, ago: 26, amount: 'rest', method: 'mpesa' },
  { quote: 2, ago: 24, amount: 30000, method: 'bank' },
  { quote: 2, ago: 15, amount: 'rest', method: 'bank' },
  { quote: 4, ago: 19, amount: 10000, method: 'cash' },
  { quote: 5, ago: 21, amount: 'rest', method: 'cash' },
  { quote: 7, ago: 12, amount: 25000, method: 'mpesa' },
  { quote: 8, ago: 13, amount: 'rest', method: 'mpesa' },
  { quote: 11, ago: 0, amount: 20000, method: 'bank' },
  { quote: 13, ago: 0, amount: 'rest', method: 'mpesa' },
  { quote: 17, ago: 0, amount: 1500.5, method: 'mpesa' },
];

/**
 * A quote as stored. The customer's name and the sums are left out and added by quoteRow, so they
 * follow later changes.
 */
interface KeptQuote extends Pick<calls.Quote, 'number' | 'customer_id' | 'date' | 'notes'> {
  id: number;
  /**
   * Read it through stateOf for display: a quote past its date is still stored as "sent".
   */
  state: calls.QuoteState;
  expiry_date: string;
  /**
   * Each line carries its own prices, so a later change to an item does not alter a quote already
   * written.
   */
  lines: calls.Line[];
}
interface KeptInvoice extends Pick<calls.Invoice, 'id' | 'number' | 'date' | 'due_date'> {
  /**
   * The same object that sits in the list of quotes, not a copy: the invoice has no lines or
   * customer of its own and reads them from here.
   */
  quote: KeptQuote;
  payments: (calls.Invoice['payments'][number] & { method: calls.Method })[];
}

/**
 * Each call of plumber builds its own tables. It needs none of the staff, profile and hire
 * arguments that it is offered.
 */
export const practice: Practice = {
  name: 'Maji Safi Plumbing',
  location: 'Thika',
  answers: plumber,
};

/**
 * The expiry date itself is still valid, as the comparison is strict. With 14 days to run, a quote
 * sent 13 days ago expires tomorrow and stays "sent", while one sent 20 days ago ran out 6 days
 * ago and reads "expired". Other states do not expire.
 */
const stateOf = ({ state, expiry_date }: KeptQuote) =>
  state === 'sent' && expiry_date < day() ? 'expired' : state;
/**
 * Rounded to cents, so that a fully paid invoice comes to exactly 0, which invoiceRow relies on to
 * call it paid.
 */
const balanceOf = ({ quote, payments }: KeptInvoice) =>
  cents(totalsOf(quote.lines).total - totalOf(payments));
const priced = (lines: calls.Line[]) => lines.map(line => ({ ...line, subtotal: subtotal(line) }));
const owedIn = (list: calls.InvoiceRow[]) => totalOf(list, ({ balance }) => balance);

/** The items, and the jobs that are made of them. */
function openPrices(settings: Required<calls.Settings>) {
  // Copies of the rows, so that saving an item changes this business and not the ITEMS table.
  const items: calls.Item[] = ITEMS.map((item, i) => ({ id: i + 1, ...item }));
  // Takes just the item and the quantity from what it is given and reads the rest from the item as
  // it is now. This is why margins can pass complete old lines through it to reprice them.
  const lineOf = ({ item_id, quantity }: Pick<calls.Line, 'item_id' | 'quantity'>) => {
    const { name, unit = '', sell_price, cost_price } = byId(items, item_id);
    const line = { item_id, description: name, item_name: name, quantity, unit };
    return { ...line, unit_price: sell_price, cost_price };
  };
  const templates: calls.Template[] = TEMPLATES.map(({ takes, ...template }, i) => ({
    id: i + 1,
    ...template,
    lines: takes.split(' + ').map(part => {
      // The first word is the quantity and the rest is the name: "12.5 PPR pipe 20mm" gives 12.5
      // and "PPR pipe 20mm".
      const [quantity, ...name] = part.split(' ');
      return lineOf({ item_id: byName(items, name.join(' ')).id, quantity: Number(quantity) });
    }),
  }));
  /** A job costs what its items cost now. */
  const margins = () =>
    templates.map(template => {
      // New lines are made for the answer, and the stored template keeps its old ones.
      const lines = template.lines.map(lineOf);
      const { total: total_price, cost_total: total_cost, margin_pct } = totalsOf(lines);
      // Settings are read at the time of the call, so a newly saved target counts at once. A
      // margin that equals the target is not below it.
      const below_target = margin_pct < settings.target_margin;
      const sums = { total_price, total_cost, margin_pct, below_target };
      return { ...template, lines, line_count: lines.length, ...sums };
    });

  return { items, templates, margins };
}
type Prices = ReturnType<typeof openPrices>;

/** The quotes, the invoices that some became, and what came in for them. */
function openBooks(settings: Required<calls.Settings>) {
  const customers = CUSTOMERS.map((customer, i) => ({ id: i + 1, ...customer }));
  const quotes: KeptQuote[] = [];
  const invoices: KeptInvoice[] = [];

  // Writes a quote as if made `ago` days back; calls from the app leave that at 0. It checks
  // nothing, so callers make sure that the customer exists.
  const quote = (customer_id: number, lines: calls.Line[], notes = '', ago = 0) => {
    const id = nextId(quotes);
    // The first quote is number 1001 behind the prefix. Smaller arguments of day() are later
    // dates: written 30 days ago with 14 days to run, it expired at day(16), 16 days ago.
    const made: KeptQuote = {
      id,
      customer_id,
      lines,
      notes,
      state: 'draft',
      number: `${settings.quote_prefix}-${1000 + id}`,
      date: day(ago),
      expiry_date: day(ago - settings.quote_expiry_days),
    };
    quotes.push(made);
    return made;
  };
  // Does not ask whether the quote was accepted. The quoteToInvoice handler checks that, while the
  // history calls this directly.
  const invoice = (from: KeptQuote, ago = 0) => {
    const id = nextId(invoices);
    const made: KeptInvoice = {
      id,
      quote: from,
      payments: [],
      number: `${settings.invoice_prefix}-${1000 + id}`,
      date: day(ago),
      due_date: day(ago - settings.invoice_due_days),
    };
    invoices.push(made);
    // Marking the quote here is what stops it from being invoiced twice, and what lets the
    // conversion report count it as accepted.
    from.state = 'invoiced';
    return made;
  };
  // Records the money without checking it against the balance: the quotePayment handler does that
  // first.
  const pay = (one: KeptInvoice, amount: number, method: calls.Method, reference = '', ago = 0) => {
    // Ids run through the payments of all invoices together, so a higher id means a later entry
    // even across invoices. The list of today's payments sorts by this.
    const id = nextId(invoices.flatMap(({ payments }) => payments));
    one.payments.push({ id, method, amount, reference, date: day(ago) });
  };

  // The order of the spreads matters: the shown state and the priced lines have to come after the
  // stored ones to replace them.
  const quoteRow = (one: KeptQuote) => ({
    ...one,
    ...totalsOf(one.lines),
    customer_name: byId(customers, one.customer_id).name,
    state: stateOf(one),
    lines: priced(one.lines),
  });
  const invoiceRow = (one: KeptInvoice) => {
    const balance = balanceOf(one);
    // Being late outweighs being partly paid. An invoice due 13 days ago with some money on it is
    // "overdue"; the same one due in 2 days is "partial".
    const open = one.due_date < day() ? 'overdue' : one.payments.length ? 'partial' : 'sent';
    // The invoice is spread after its quote, so that id, number and date are the invoice's own. A
    // balance of 0 makes it "paid", however late the money came.
    return { ...quoteRow(one.quote), ...one, balance, state: balance ? open : 'paid' };
  };
  // map makes a new array, so reversing it leaves the stored order alone.
  const allInvoices = () => invoices.map(invoiceRow).reverse();

  return { customers, quotes, invoices, quote, invoice, pay, quoteRow, invoiceRow, allInvoices };
}
type Books = ReturnType<typeof openBooks>;

/** The last month, as the practice business begins. */
function writeHistory({ templates }: Prices, books: Books) {
  const { customers, invoices, quote, invoice, pay } = books;

  for (const { customer, ago, template, state = 'draft', invoiced } of QUOTES) {
    const { lines } = byName(templates, template);
    const made = quote(byName(customers, customer).id, lines, '', ago);
    // Must come before invoice(), which sets "invoiced"; the other way round this line would put
    // the quote back to "draft".
    made.state = state;
    if (invoiced !== undefined) invoice(made, invoiced);
  }
  // Entries for the same quote have to stay in order, since "rest" is whatever is open when its
  // turn comes: quote 2 first gets 30000, then what remains.
  for (const { quote: id, ago, amount, method } of PAYMENTS) {
    // A row that names a quote without an invoice, such as 3, stops the start instead of being
    // dropped silently.
    const bill = invoices.find(one => one.quote.id === id) ?? refuse(`Quote ${id} has no invoice`);
    const reference = method === 'mpesa' ? `UA${ago}K${bill.id}X7PQ` : '';
    pay(bill, amount === 'rest' ? balanceOf(bill) : amount, method, reference, ago);
  }
}

/** What the work costs, and what it leaves. */
function pricing(settings: Required<calls.Settings>, prices: Prices) {
  // margins() gives a fresh array each time, so quoteMargins may sort it, lowest margin first,
  // without reordering the templates.
  const { items, templates, margins } = prices;

  return [
    on(calls.quoteItems, () => ({ items })),
    on(
      calls.quoteItemSave,
      ({ item_id, ...entry }) => {
        // Changes the stored item in place, so templates show its new price at their next reading.
        if (item_id) Object.assign(byId(items, item_id, 'item'), entry);
        else items.push({ ...entry, id: nextId(items) });
        return {};
      },
      'name',
    ),
    on(calls.quoteMargins, () => ({
      target_margin: settings.target_margin,
      templates: margins().sort((a, b) => a.margin_pct - b.margin_pct),
    })),
    on(calls.quoteTemplates, () => ({ templates: margins() })),
    on(calls.quoteTemplate, ({ template_id }) => ({
      template: byId(margins(), template_id, 'template'),
    })),
    on(
      calls.quoteTemplateSave,
      ({ template_id, ...entry }) => {
        // Looks in the stored templates and not in margins(), whose rows are copies: a change to
        // those would be lost.
        if (template_id) Object.assign(byId(templates, template_id, 'template'), entry);
        else templates.push({ ...entry, id: nextId(templates) });
        return {};
      },
      'name',
    ),
  ];
}

/** How the business does, and who owes it money. */
function reports({ margins }: Prices, { quotes, invoices, invoiceRow, allInvoices }: Books) {
  // Days overdue never go below 0: an invoice due in 2 days has 0, one due 13 days ago has 13.
  const owed = () =>
    allInvoices()
      .filter(({ balance }) => balance > 0)
      .map(one => ({ ...one, days_overdue: Math.max(0, daysBetween(one.due_date, day())) }));
  // An invoice due today has 0 days and is not listed yet. The longest overdue comes first.
  const overdue = () =>
    owed()
      .filter(({ days_overdue }) => days_overdue > 0)
      .sort((a, b) => b.days_overdue - a.days_overdue);
  // Counts by the shown state, so an expired quote is not also counted as sent.
  const count = (...states: calls.QuoteState[]) =>
    quotes.filter(one => states.includes(stateOf(one))).length;
  // Goes by the invoice date, paid or not. `from` is counted in and `to` is not, so periods that
  // meet at a date never count an invoice twice.
  const profit = (from: string, to: string) => {
    const billed = invoices.filter(({ date }) => date >= from && date < to);
    const revenue = totalOf(billed, one => totalsOf(one.quote.lines).total);
    const cost = totalOf(billed, one => totalsOf(one.quote.lines).cost_total);
    return { revenue, cost, profit: cents(revenue - cost) };
  };
  /** A quote that became an invoice was accepted; all but drafts went out. */
  const conversion = () => {
    const accepted = count('accepted', 'invoiced');
    const [rejected, expired] = [count('rejected'), count('expired')];
    const sent = quotes.length - count('draft');
    // With nothing sent, dividing by 1 gives 0 instead of NaN. The opening history has 2 accepted
    // and 10 invoiced out of 17 that went out: 12 / 17 gives 71.
    const conversion_rate = Math.round((accepted / (sent || 1)) * 100);
    return { conversion_rate, sent, accepted, rejected, expired };
  };

  return [
    on(calls.quoteDashboard, () => {
      const month = profit(startOf('month'), startOf('month', 1));
      return {
        quotes_pending: count('sent'),
        quotes_accepted: count('accepted'),
        invoices_overdue: overdue().length,
        total_owed: owedIn(owed()),
        below_cost_count: margins().filter(one => one.below_target).length,
        conversion_rate: conversion().conversion_rate,
        mtd_revenue: month.revenue,
        mtd_profit: month.profit,
        alerts: overdue().map(
          ({ number, customer_name, balance, due_date }) =>
            `${number}: ${customer_name} owes ${money(balance)} since ${due_date}`,
        ),
      };
    }),
    on(calls.quoteOverdue, () => ({ invoices: overdue() })),
    on(calls.quotePaymentsToday, () => {
      const payments = invoices.flatMap(one => {
        // The invoice's id and number are renamed because the payment keeps its own id in the same
        // row.
        const { id: invoice_id, number: invoice_number, customer_name } = invoiceRow(one);
        return one.payments
          .filter(({ date }) => date === day())
          .map(paid => ({ ...paid, invoice_id, invoice_number, customer_name }));
      });
      // Goes through all known methods; those that took nothing today are dropped when the answer
      // is put together.
      const by_method = calls.METHODS.map(({ value }) => [
        value,
        totalOf(payments.filter(({ method }) => method === value)),
      ]);
      return {
        total: totalOf(payments),
        by_method: Object.fromEntries(by_method.filter(([, amount]) => amount)),
        payments: payments.sort((a, b) => b.id - a.id),
      };
    }),
    on(calls.quoteOwed, () => ({ total_owed: owedIn(owed()), invoices: owed() })),
    on(calls.quoteProfit, ({ period }) => {
      const now = profit(startOf(period), startOf(period, 1));
      // The earlier period ends on the day that the current one starts, which profit() leaves out.
      const prior = profit(startOf(period, -1), startOf(period));
      return {
        revenue: now.revenue,
        cost_of_sales: now.cost,
        gross_profit: now.profit,
        gross_margin_pct: marginOf(now.revenue, now.cost),
        prior_revenue: prior.revenue,
        prior_cost: prior.cost,
        prior_profit: prior.profit,
      };
    }),
    on(calls.quoteConversion, conversion),
  ];
}

function plumber() {
  // Everything below holds on to this one object. A save has to change it in place, as a new
  // object would go unseen by the prices and the books.
  const settings: Required<calls.Settings> = {
    business_name: practice.name,
    target_margin: 25,
    quote_expiry_days: 14,
    invoice_due_days: 7,
    quote_prefix: 'Q',
    invoice_prefix: 'INV',
    quote_footer: 'Prices hold until the expiry date. Half is paid before work begins.',
    invoice_footer: 'Pay by M-Pesa to Till 000601. Thank you!',
    staff_enabled: true,
    accountant_enabled: false,
  };
  const prices = openPrices(settings);
  const books = openBooks(settings);
  // Needs both: the quotes take their lines from the templates, and find their customers in the
  // books.
  writeHistory(prices, books);
  return [
    ...pricing(settings, prices),
    ...reports(prices, books),
    ...quoting(settings, books),
    ...billing(books),
    ...people(books),
    on(calls.quoteConfig, () => ({ ...settings })),
    on(calls.quoteConfigSave, entry => {
      Object.assign(settings, entry);
      return {};
    }),
  ];
}

/** Whom the business works for. */
function people({ customers, quotes, quoteRow, allInvoices }: Books) {
  const theirs = <T extends { customer_id: number }>(list: T[], { id }: { id: number }) =>
    list.filter(({ customer_id }) => customer_id === id);
  const rowOf = (one: (typeof customers)[number]) => {
    // Uses the finished rows, because a stored invoice has no customer_id; the row gets it from
    // the quote.
    const bills = theirs(allInvoices(), one);
    return {
      ...one,
      quote_count: theirs(quotes, one).length,
      invoice_count: bills.length,
      total_invoiced: totalOf(bills, ({ total }) => total),
      total_owed: owedIn(bills),
    };
  };

  return [
    on(calls.quoteCustomers, () => ({ customers: customers.map(rowOf) })),
    on(calls.quoteCustomer, ({ customer_id }) => {
      const one = byId(customers, customer_id, 'customer');
      return {
        customer: {
          ...rowOf(one),
          quotes: theirs(quotes, one).map(quoteRow).reverse(),
          invoices: theirs(allInvoices(), one),
        },
      };
    }),
    on(
      calls.quoteCustomerSave,
      entry => {
        const id = nextId(customers);
        // The id comes after the entry, so one sent along cannot replace it.
        customers.push({ ...entry, id });
        return { id };
      },
      'name',
    ),
  ];
}

/** A quote, until it is an invoice. */
function quoting(settings: Required<calls.Settings>, books: Books) {
  const { customers, quotes, quote, invoice, quoteRow } = books;

  return [
    on(calls.quoteCreate, ({ customer_id, lines, notes }) => {
      // Called for its refusal alone, before anything is stored.
      byId(customers, customer_id, 'customer');
      if (!lines.length) refuse('Add at least one line item');
      return quote(customer_id, lines, notes);
    }),
    on(calls.quoteList, ({ state }) => ({
      quotes: quotes
        .map(quoteRow)
        .filter(one => !state || one.state === state)
        .reverse(),
    })),
    on(calls.quoteDetail, ({ quote_id }) => ({
      quote: quoteRow(byId(quotes, quote_id, 'quote')),
    })),
    on(calls.quoteState, ({ quote_id, state }) => {
      const one = byId(quotes, quote_id, 'quote');
      // The shown state decides which moves are open, so a quote past its date is treated as
      // expired and not as sent.
      const now = stateOf(one);
      // "invoiced" is not accepted here, since it would leave a quote so marked without an
      // invoice. quoteToInvoice makes both together.
      if (state === 'invoiced' || !calls.MOVES[now].includes(state))
        refuse(`${one.number} is ${now}`);
      one.state = state;
      // A quote that goes back to draft, or moves on after its date has passed, gets a full new
      // term from today. Without this, one sent again after expiring would read "expired" at once.
      if (state === 'draft' || one.expiry_date < day())
        one.expiry_date = day(-settings.quote_expiry_days);
      return {};
    }),
    on(calls.quoteToInvoice, ({ quote_id }) => {
      const one = byId(quotes, quote_id, 'quote');
      if (one.state !== 'accepted') refuse(`${one.number} is ${stateOf(one)}`);
      const { id, number } = invoice(one);
      return { invoice_id: id, invoice_number: number };
    }),
  ];
}

/** An invoice, until it is paid. */
function billing({ invoices, pay, invoiceRow, allInvoices }: Books) {
  return [
    on(calls.quoteInvoices, () => ({ invoices: allInvoices() })),
    on(calls.quoteInvoice, ({ invoice_id }) => {
      const one = byId(invoices, invoice_id, 'invoice');
      return { invoice: { ...invoiceRow(one), paid_amount: totalOf(one.payments) } };
    }),
    on(calls.quotePayment, ({ invoice_id, amount, method, reference }) => {
      const one = byId(invoices, invoice_id, 'invoice');
      const balance = balanceOf(one);
      // Written as a negation so that NaN and a missing amount are refused too.
      if (!(amount > 0)) refuse('Enter a valid amount');
      // Keeps the balance from going below 0, which invoiceRow would take for money still open.
      if (amount > balance) refuse(`Only ${money(balance)} is still to be paid on ${one.number}`);
      pay(one, amount, method, reference);
      // Worked out again after the payment; the balance above is the one before it.
      return { invoice_balance: balanceOf(one) };
    }),
  ];
}
