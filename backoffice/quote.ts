import { addDays, daysBetween, formatDay, money } from '../src/kit/format';
import {
  type Invoice,
  type Item,
  type Line,
  METHODS,
  type Method,
  MOVES,
  type Quote,
  type QuoteState,
  quoteConfig,
  quoteConfigSave,
  quoteConversion,
  quoteCreate,
  quoteCustomer,
  quoteCustomerSave,
  quoteCustomers,
  quoteDashboard,
  quoteDetail,
  quoteInvoice,
  quoteInvoices,
  quoteItemSave,
  quoteItems,
  quoteList,
  quoteMargins,
  quoteOverdue,
  quoteOwed,
  quotePayment,
  quotePaymentsToday,
  quoteProfit,
  quoteState,
  quoteTemplate,
  quoteTemplateSave,
  quoteTemplates,
  quoteToInvoice,
  type Settings,
  type Template,
} from '../src/verticals/quote/calls';
import { marginOf, subtotal, totalsOf } from '../src/verticals/quote/sums';
import { byId, cents, day, nextId, on, type Practice, refuse, startOf, sum } from './practice';

const ITEMS: [name: string, type: string, unit: string, cost: number, sell: number][] = [
  ['PVC pipe 3m', 'material', 'pc', 420, 560],
  ['PPR pipe 20mm', 'material', 'm', 95, 140.5],
  ['Water tank 1,000 L', 'material', 'pc', 6800, 8900],
  ['Water tank 5,000 L', 'material', 'pc', 29500, 36500],
  ['Mixer tap', 'material', 'pc', 1850, 2750],
  ['Toilet set', 'material', 'pc', 7900, 10500],
  ['Water pump 0.5 HP', 'material', 'pc', 6200, 7600],
  ['Cement 50kg', 'material', 'bag', 720, 780],
  ['Pipe glue', 'material', 'tin', 180, 250],
  ['Plumber', 'service', 'hr', 250, 500],
  ['Helper', 'service', 'day', 800, 1200],
  ['Drain unblocking', 'service', 'job', 900, 3500],
  ['Transport', 'other', 'trip', 1500, 2200],
];

const TEMPLATES: [name: string, target: number, lines: [item: number, quantity: number][]][] = [
  [
    'Bathroom fitting',
    30,
    [
      [6, 1],
      [5, 2],
      [2, 12.5],
      [10, 9],
      [11, 1.5],
    ],
  ],
  [
    'Tank 1,000 L on a stand',
    25,
    [
      [3, 1],
      [1, 4],
      [8, 3],
      [10, 4],
      [13, 1],
    ],
  ],
  [
    'Tank 5,000 L with pump',
    25,
    [
      [4, 1],
      [7, 1],
      [8, 6],
      [11, 2],
      [13, 2],
    ],
  ],
  [
    'Kitchen sink',
    30,
    [
      [5, 1],
      [2, 6],
      [9, 1],
      [10, 3],
    ],
  ],
  [
    'Drain cleaning',
    40,
    [
      [12, 1],
      [13, 0.5],
    ],
  ],
];

const CUSTOMERS: [name: string, phone: string, company?: string, email?: string][] = [
  ['Grace Wanjiku', '0712 000 601'],
  ['Peter Kamau', '0712 000 602', 'Kamau Rentals', 'peter@example.com'],
  ['Sister Agnes', '0712 000 603', 'St. Jude Academy', 'office@example.com'],
  ['Hassan Abdi', '0712 000 604', 'Blue Gate Hotel'],
  ['Lucy Akinyi', '0712 000 605'],
  ['Daniel Mutiso', '0712 000 606'],
  ['Joyce Chebet', '0712 000 607', 'Chebet Dairy'],
  ['Samuel Njoroge', '0712 000 608'],
];

/** For whom, how many days ago, from which template; invoiced how many days ago, and what was paid when. */
const QUOTES: [
  customer: number,
  ago: number,
  template: number,
  state: QuoteState,
  invoiced?: number,
  payments?: [ago: number, amount: number | 'rest', method: Method][],
][] = [
  [1, 30, 1, 'invoiced', 27, [[26, 'rest', 'mpesa']]],
  [
    2,
    28,
    3,
    'invoiced',
    24,
    [
      [24, 30000, 'bank'],
      [15, 'rest', 'bank'],
    ],
  ],
  [5, 26, 4, 'rejected'],
  [3, 24, 2, 'invoiced', 20, [[19, 10000, 'cash']]],
  [6, 22, 5, 'invoiced', 21, [[21, 'rest', 'cash']]],
  [4, 20, 1, 'sent'],
  [7, 17, 3, 'invoiced', 13, [[12, 25000, 'mpesa']]],
  [8, 15, 4, 'invoiced', 14, [[13, 'rest', 'mpesa']]],
  [2, 13, 2, 'sent'],
  [1, 11, 5, 'invoiced', 10],
  [4, 9, 3, 'invoiced', 5, [[0, 20000, 'bank']]],
  [3, 7, 1, 'accepted'],
  [5, 5, 2, 'invoiced', 2, [[0, 'rest', 'mpesa']]],
  [6, 4, 4, 'sent'],
  [7, 3, 5, 'accepted'],
  [8, 2, 1, 'sent'],
  [2, 1, 5, 'invoiced', 0, [[0, 1500.5, 'mpesa']]],
  [1, 0, 4, 'draft'],
];

interface KeptQuote extends Pick<Quote, 'id' | 'number' | 'customer_id' | 'date' | 'notes'> {
  state: QuoteState;
  expiry_date: string;
  lines: Line[];
}
interface KeptInvoice extends Pick<Invoice, 'id' | 'number' | 'date' | 'due_date'> {
  quote: KeptQuote;
  payments: (Invoice['payments'][number] & { method: Method })[];
}

export const practice: Practice = {
  name: 'Maji Safi Plumbing',
  location: 'Thika',
  answers: plumber,
};

function plumber() {
  const items: Item[] = ITEMS.map(([name, item_type, unit, cost_price, sell_price], i) => ({
    id: i + 1,
    name,
    item_type,
    unit,
    cost_price,
    sell_price,
  }));
  const lineOf = ({ item_id, quantity }: Pick<Line, 'item_id' | 'quantity'>): Line => {
    const { name, unit = '', sell_price, cost_price } = byId(items, item_id);
    return { item_id, description: name, quantity, unit, unit_price: sell_price, cost_price };
  };
  const templates: Template[] = TEMPLATES.map(([name, target_margin, lines], i) => ({
    ...{
      id: i + 1,
      name,
      target_margin,
      lines: lines.map(([item_id, quantity]) => lineOf({ item_id, quantity })),
    },
  }));
  /** A job costs what its items cost now. */
  const allTemplates = () => templates.map(one => ({ ...one, lines: one.lines.map(lineOf) }));
  const customers = CUSTOMERS.map(([name, phone, company, email], i) => ({
    id: i + 1,
    name,
    phone,
    company,
    email,
  }));
  let settings: Settings = {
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
  const quotes: KeptQuote[] = [];
  const invoices: KeptInvoice[] = [];

  const quote = (customer_id: number, lines: Line[], notes = '', ago = 0) => {
    const id = nextId(quotes);
    const made: KeptQuote = {
      id,
      customer_id,
      lines,
      notes,
      state: 'draft',
      number: `${settings.quote_prefix}-${1000 + id}`,
      date: day(ago),
      expiry_date: day(ago - (settings.quote_expiry_days ?? 14)),
    };
    quotes.push(made);
    return made;
  };
  const invoice = (from: KeptQuote, ago = 0) => {
    const id = nextId(invoices);
    const made: KeptInvoice = {
      id,
      quote: from,
      payments: [],
      number: `${settings.invoice_prefix}-${1000 + id}`,
      date: day(ago),
      due_date: day(ago - (settings.invoice_due_days ?? 7)),
    };
    invoices.push(made);
    from.state = 'invoiced';
    return made;
  };
  const paidOn = ({ payments }: KeptInvoice) => cents(sum(payments, one => one.amount));
  const balanceOf = (one: KeptInvoice) => cents(totalsOf(one.quote.lines).total - paidOn(one));
  const pay = (one: KeptInvoice, amount: number, method: Method, reference = '', ago = 0) => {
    const id = nextId(invoices.flatMap(({ payments }) => payments));
    one.payments.push({ id, method, amount, reference, date: day(ago) });
  };

  for (const [customer, ago, template, state, invoiced, payments = []] of QUOTES) {
    const made = quote(customer, byId(templates, template).lines, '', ago);
    made.state = state;
    if (invoiced === undefined) continue;
    const bill = invoice(made, invoiced);
    for (const [at, amount, method] of payments) {
      const reference = method === 'mpesa' ? `UA${at}K${bill.id}X7PQ` : '';
      pay(bill, amount === 'rest' ? balanceOf(bill) : amount, method, reference, at);
    }
  }

  const stateOf = ({ state, expiry_date }: KeptQuote) =>
    state === 'sent' && expiry_date < day() ? 'expired' : state;
  const priced = (lines: Line[]) =>
    lines.map(({ item_id, cost_price, ...line }) => ({ ...line, subtotal: subtotal(line) }));
  const showQuote = (one: KeptQuote): Quote => ({
    ...one,
    total: totalsOf(one.lines).total,
    state: stateOf(one),
    customer_name: byId(customers, one.customer_id).name,
    lines: priced(one.lines),
    invoice_id: invoices.find(({ quote: { id } }) => id === one.id)?.id,
  });
  const showInvoice = (one: KeptInvoice): Invoice => {
    const { quote, id, number, date, due_date, payments } = one;
    const [paid_amount, balance] = [paidOn(one), balanceOf(one)];
    const days_overdue = balance > 0 ? Math.max(0, daysBetween(due_date, day())) : 0;
    return {
      id,
      number,
      date,
      due_date,
      payments,
      paid_amount,
      balance,
      days_overdue,
      customer_id: quote.customer_id,
      customer_name: byId(customers, quote.customer_id).name,
      total: totalsOf(quote.lines).total,
      lines: priced(quote.lines),
      state: !balance ? 'paid' : days_overdue ? 'overdue' : paid_amount ? 'partial' : 'sent',
    };
  };
  const allQuotes = () => quotes.map(showQuote).reverse();
  const allInvoices = () => invoices.map(showInvoice).reverse();
  const owed = () => allInvoices().filter(({ balance }) => balance > 0);
  const overdue = () =>
    owed()
      .filter(({ days_overdue }) => days_overdue > 0)
      .sort((a, b) => b.days_overdue - a.days_overdue);
  const owedIn = (list: Invoice[]) => cents(sum(list, ({ balance }) => balance));

  const margins = () =>
    allTemplates()
      .map(({ id, name, lines }) => {
        const { total: total_price, cost_total: total_cost, margin_pct } = totalsOf(lines);
        const below_target = margin_pct < (settings.target_margin ?? 25);
        const line_count = lines.length;
        return { id, name, line_count, total_price, total_cost, margin_pct, below_target };
      })
      .sort((a, b) => a.margin_pct - b.margin_pct);
  const profit = (from: string, to: string) => {
    const billed = invoices.filter(({ date }) => date >= from && date < to);
    const revenue = cents(sum(billed, one => totalsOf(one.quote.lines).total));
    const cost = cents(sum(billed, one => totalsOf(one.quote.lines).cost_total));
    return { revenue, cost, profit: cents(revenue - cost) };
  };
  const thisMonth = () => profit(startOf('month'), startOf('month', 1));
  /** A quote that became an invoice was accepted; all but drafts went out. */
  const conversion = () => {
    const count = (...states: QuoteState[]) =>
      quotes.filter(one => states.includes(stateOf(one))).length;
    const accepted = count('accepted', 'invoiced');
    const [rejected, expired] = [count('rejected'), count('expired')];
    const sent = quotes.length - count('draft');
    const conversion_rate = Math.round((accepted / (sent || 1)) * 100);
    return { conversion_rate, sent, accepted, rejected, expired };
  };

  const known = () =>
    customers.map(customer => {
      const isTheirs = ({ customer_id }: Quote | Invoice) => customer_id === customer.id;
      const [own, bills] = [allQuotes().filter(isTheirs), allInvoices().filter(isTheirs)];
      return {
        ...customer,
        quote_count: own.length,
        invoice_count: bills.length,
        total_invoiced: cents(sum(bills, ({ total }) => total)),
        total_owed: owedIn(bills),
        quotes: own,
        invoices: bills,
      };
    });

  const check = (lines: Line[]) =>
    lines.map(line => {
      const { name, cost_price } = byId(items, line.item_id, 'item');
      const whole = { ...line, cost_price: line.cost_price ?? cost_price };
      if (!(line.quantity > 0 && line.unit_price >= 0 && whole.cost_price >= 0))
        refuse(`${name}: check the quantity and the prices`);
      return whole;
    });

  return [
    on(quoteDashboard, () => {
      const soon = allQuotes().filter(
        ({ state, expiry_date = '' }) => state === 'sent' && expiry_date <= addDays(day(), 2),
      );
      const month = thisMonth();
      return {
        quotes_pending: allQuotes().filter(({ state }) => state === 'sent').length,
        quotes_accepted: allQuotes().filter(({ state }) => state === 'accepted').length,
        invoices_overdue: overdue().length,
        total_owed: owedIn(owed()),
        below_cost_count: margins().filter(one => one.below_target).length,
        conversion_rate: conversion().conversion_rate,
        mtd_revenue: month.revenue,
        mtd_profit: month.profit,
        alerts: [
          ...overdue().map(
            one =>
              `${one.number}: ${one.customer_name} owes ${money(one.balance)} since ${formatDay(one.due_date)}`,
          ),
          ...soon.map(
            one =>
              `${one.number} for ${one.customer_name} expires on ${formatDay(one.expiry_date)}`,
          ),
        ],
      };
    }),
    on(quoteItems, () => ({ items })),
    on(
      quoteItemSave,
      ({ item_id, ...entry }) => {
        if (item_id) Object.assign(byId(items, item_id, 'item'), entry);
        else items.push({ ...entry, id: nextId(items) });
        return {};
      },
      'name',
    ),
    on(quoteMargins, () => ({
      target_margin: settings.target_margin ?? 25,
      templates: margins(),
    })),
    on(quoteTemplates, () => ({ templates: margins().sort((a, b) => a.id - b.id) })),
    on(quoteTemplate, ({ template_id }) => ({
      template: byId(allTemplates(), template_id, 'template'),
    })),
    on(
      quoteTemplateSave,
      ({ template_id, ...entry }) => {
        check(entry.lines);
        if (template_id) Object.assign(byId(templates, template_id, 'template'), entry);
        else templates.push({ ...entry, id: nextId(templates) });
        return {};
      },
      'name',
    ),
    on(quoteCreate, ({ customer_id, lines, notes }) => {
      byId(customers, customer_id, 'customer');
      if (!lines.length) refuse('Add at least one line item');
      const { id, number } = quote(customer_id, check(lines), notes);
      return { id, number };
    }),
    on(quoteList, ({ state }) => ({
      quotes: allQuotes().filter(one => !state || one.state === state),
    })),
    on(quoteDetail, ({ quote_id }) => {
      const one = byId(quotes, quote_id, 'quote');
      return { quote: { ...showQuote(one), ...totalsOf(one.lines) } };
    }),
    on(quoteState, ({ quote_id, state }) => {
      const one = byId(quotes, quote_id, 'quote');
      const now = stateOf(one);
      if (state === 'invoiced' || !MOVES[now].includes(state)) refuse(`${one.number} is ${now}`);
      one.state = state;
      if (state === 'draft' || one.expiry_date < day())
        one.expiry_date = day(-(settings.quote_expiry_days ?? 14));
      return {};
    }),
    on(quoteToInvoice, ({ quote_id }) => {
      const one = byId(quotes, quote_id, 'quote');
      if (one.state !== 'accepted') refuse(`${one.number} is ${stateOf(one)}`);
      const { id, number } = invoice(one);
      return { invoice_id: id, invoice_number: number };
    }),
    on(quoteInvoices, () => ({ invoices: allInvoices() })),
    on(quoteInvoice, ({ invoice_id }) => ({
      invoice: showInvoice(byId(invoices, invoice_id, 'invoice')),
    })),
    on(quoteOverdue, () => ({ invoices: overdue() })),
    on(quotePayment, ({ invoice_id, amount, method, reference }) => {
      const one = byId(invoices, invoice_id, 'invoice');
      const balance = balanceOf(one);
      if (!(amount > 0)) refuse('Enter a valid amount');
      if (balance <= 0) refuse(`${one.number} is paid already`);
      if (amount > balance) refuse(`Only ${money(balance)} is still to be paid on ${one.number}`);
      pay(one, amount, method, reference);
      return { invoice_balance: balanceOf(one) };
    }),
    on(quotePaymentsToday, () => {
      const payments = allInvoices().flatMap(({ id: invoice_id, number, customer_name, ...one }) =>
        one.payments
          .filter(({ date }) => date === day())
          .map(({ id, amount, method }) => ({
            id,
            invoice_id,
            invoice_number: number,
            customer_name,
            amount,
            method: method as Method,
          })),
      );
      const total = (list: typeof payments) => cents(sum(list, ({ amount }) => amount));
      const by_method = METHODS.map(({ value }) => [
        value,
        total(payments.filter(({ method }) => method === value)),
      ]);
      return {
        total: total(payments),
        by_method: Object.fromEntries(by_method.filter(([, amount]) => amount)),
        payments: payments.sort((a, b) => b.id - a.id),
      };
    }),
    on(quoteOwed, () => ({ total_owed: owedIn(owed()), invoices: owed() })),
    on(quoteCustomers, () => ({ customers: known() })),
    on(quoteCustomer, ({ customer_id }) => ({
      customer: byId(known(), customer_id, 'customer'),
    })),
    on(
      quoteCustomerSave,
      ({ name, phone }) => {
        const id = nextId(customers);
        customers.push({ id, name, phone, company: undefined, email: undefined });
        return { id };
      },
      'name',
    ),
    on(quoteProfit, ({ period }) => {
      const now = profit(startOf(period), startOf(period, 1));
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
    on(quoteConversion, conversion),
    on(quoteConfig, () => settings),
    on(quoteConfigSave, entry => {
      if ((entry.target_margin ?? 0) >= 100) refuse('A target margin is below 100%');
      settings = { ...settings, ...entry };
      return {};
    }),
  ];
}
