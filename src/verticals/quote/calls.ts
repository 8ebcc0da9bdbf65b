/*
 * Declares the server calls for quotes, invoices, customers and payments, together with the shapes
 * they send and receive. Each `call` takes the type of what is sent, the type of the answer where
 * there is one, a path and options. Among the options, `for` ties a whole call to an access level
 * and `only` ties single fields of the answer to one. List rows are the base shapes, and the
 * detail types extend or trim them, so a change to a row reaches several answers. `MOVES` holds
 * the rules for a quote's state.
 */
import { call } from '../../api/call';
import { waysToPay } from '../../kit/pay';

/** What quotes and invoices ask of the server. Amounts are KSh. */

export const METHODS = [
  ...waysToPay('mpesa', 'cash', 'bank'),
  { value: 'other', label: 'Other' },
] as const;
/**
 * Derived from `METHODS`, so a way to pay added there is at once allowed in payments and in the
 * day's totals. This relies on `as const`; without it the type would widen to plain strings.
 */
export type Method = (typeof METHODS)[number]['value'];

export interface Item {
  id: number;
  name: string;
  /** "service", "material" or "other". */
  item_type: string;
  unit?: string;
  cost_price: number;
  sell_price: number;
}

/**
 * Both prices are for one unit, not for the whole line. This shape carries the cost and is what
 * gets sent; `PricedLine` drops it.
 */
export interface Line {
  item_id: number;
  description: string;
  quantity: number;
  unit: string;
  unit_price: number;
  /** What one unit costs the business. */
  cost_price: number;
}

/** A line as the customer sees it. */
export type PricedLine = Omit<Line, 'item_id' | 'cost_price'> & { subtotal: number };

export interface Template {
  id: number;
  name: string;
  target_margin: number;
  lines: (Line & { item_name?: string })[];
}

/**
 * A new state also needs an entry in `MOVES`, whose `Record` type will not compile without one.
 */
export type QuoteState = 'draft' | 'sent' | 'accepted' | 'rejected' | 'expired' | 'invoiced';

interface QuoteRow {
  id: number;
  number: string;
  customer_name: string;
  date: string;
  total: number;
  state: QuoteState;
}

/**
 * Has no id of its own, so a screen must hold on to the `quote_id` it asked with.
 */
export interface Quote extends Omit<QuoteRow, 'id'> {
  customer_id: number;
  expiry_date?: string;
  lines: PricedLine[];
  /**
   * Cost and margin are optional: whoever shows a quote must manage without them.
   */
  cost_total?: number;
  margin_pct?: number;
  notes?: string;
}

export interface InvoiceRow {
  id: number;
  number: string;
  /** "sent", "partial", "paid" or "overdue". */
  state: string;
  customer_id: number;
  customer_name: string;
  date: string;
  due_date: string;
  total: number;
  /** What is still to be paid. */
  balance: number;
}

interface OverdueRow extends InvoiceRow {
  days_overdue: number;
}

/**
 * Adds to the row what was paid, the lines and the single payments; `balance` comes from the row.
 */
export interface Invoice extends InvoiceRow {
  paid_amount: number;
  lines: PricedLine[];
  payments: { id: number; method: string; amount: number; date: string; reference?: string }[];
}

export interface CustomerRow {
  id: number;
  name: string;
  company?: string;
  quote_count: number;
  invoice_count: number;
  total_invoiced: number;
  total_owed: number;
}

/**
 * Its quotes leave out the customer's name, and its invoices have five fields only, with no dates,
 * so neither can stand in for a full row.
 */
export interface Customer extends CustomerRow {
  phone?: string;
  email?: string;
  quotes: Omit<QuoteRow, 'customer_name'>[];
  invoices: Pick<Invoice, 'id' | 'number' | 'total' | 'state' | 'balance'>[];
}

/**
 * Everything is optional, so readers need a fallback for each field.
 */
export interface Settings {
  business_name?: string;
  target_margin?: number;
  quote_expiry_days?: number;
  invoice_due_days?: number;
  quote_prefix?: string;
  invoice_prefix?: string;
  quote_footer?: string;
  invoice_footer?: string;
  staff_enabled?: boolean;
  accountant_enabled?: boolean;
}

export type Period = 'week' | 'month' | 'year';

/**
 * `total_owed` is tied to `day`, and the month's revenue and profit to `business`; the remaining
 * figures carry no such mark.
 */
export const quoteDashboard = call<
  void,
  {
    quotes_pending: number;
    quotes_accepted: number;
    invoices_overdue: number;
    total_owed: number;
    below_cost_count: number;
    conversion_rate: number;
    mtd_revenue: number;
    mtd_profit: number;
    alerts: string[];
  }
>('/quote/dashboard', { only: { day: ['total_owed'], business: ['mtd_revenue', 'mtd_profit'] } });

export const quoteItems = call<void, { items: Item[] }>('/quote/items');
/**
 * The id travels as `item_id` rather than `id`, and can be left out for an item that has none yet.
 */
export const quoteItemSave = call<Omit<Item, 'id'> & { item_id?: number }>('/quote/item/save', {
  for: 'business',
});
export const quoteMargins = call<
  void,
  {
    target_margin: number;
    templates: {
      id: number;
      name: string;
      total_cost: number;
      total_price: number;
      margin_pct: number;
      below_target: boolean;
    }[];
  }
>('/quote/margins', { for: 'business' });

export const quoteTemplates = call<
  void,
  {
    templates: {
      id: number;
      name: string;
      line_count: number;
      total_price: number;
      margin_pct: number;
    }[];
  }
>('/quote/templates');
export const quoteTemplate = call<{ template_id: number }, { template: Template }>(
  '/quote/template/detail',
);
/**
 * Lines are sent whole, with their costs, and without the `item_name` that a loaded template may
 * carry.
 */
export const quoteTemplateSave = call<{
  template_id?: number;
  name: string;
  target_margin: number;
  lines: Line[];
}>('/quote/template/save', { for: 'business' });

/**
 * Answers with the id, used to open the new quote, and the number, used to tell the user.
 */
export const quoteCreate = call<
  { customer_id: number; lines: Line[]; notes: string },
  { id: number; number: string }
>('/quote/create');
export const quoteList = call<{ state?: QuoteState }, { quotes: QuoteRow[] }>('/quote/quotes');
export const quoteDetail = call<{ quote_id: number }, { quote: Quote }>('/quote/detail');
/**
 * The type accepts any state, whatever the present one is; which moves make sense is written in
 * `MOVES`.
 */
export const quoteState = call<{ quote_id: number; state: QuoteState }>('/quote/state', {
  once: true,
});
/**
 * Has a path of its own because it answers with the new invoice's id and number, which a plain
 * change of state does not.
 */
export const quoteToInvoice = call<
  { quote_id: number },
  { invoice_id: number; invoice_number: string }
>('/quote/to-invoice', { once: true });

export const quoteInvoices = call<void, { invoices: InvoiceRow[] }>('/quote/invoices');
export const quoteInvoice = call<{ invoice_id: number }, { invoice: Invoice }>(
  '/quote/invoice/detail',
);
export const quoteOverdue = call<void, { invoices: OverdueRow[] }>('/quote/invoices/overdue');
/**
 * `reference` names the field that carries the payment's key, so the two must be renamed together.
 * With the same key, a repeated request can be recognised as the same payment. Callers may leave
 * the field out, as it is optional.
 */
export const quotePayment = call<
  {
    invoice_id: number;
    amount: number;
    method: Method;
    reference: string;
    idempotency_key?: string;
  },
  { invoice_balance?: number }
>('/quote/payment', { reference: 'idempotency_key' });
export const quotePaymentsToday = call<
  void,
  {
    total: number;
    /**
     * A method may have no entry at all, so take a missing one as 0 before adding up.
     */
    by_method: Partial<Record<Method, number>>;
    payments: {
      id: number;
      invoice_id: number;
      invoice_number: string;
      customer_name: string;
      amount: number;
      method: Method;
    }[];
  }
>('/quote/payments/today', { only: { day: ['total', 'by_method'] } });
/**
 * These rows lack the state, the customer's id and both dates, so they cannot be used where an
 * `InvoiceRow` is expected.
 */
export const quoteOwed = call<
  void,
  {
    total_owed: number;
    invoices: Omit<OverdueRow, 'state' | 'customer_id' | 'date' | 'due_date'>[];
  }
>('/quote/owed', { only: { day: ['total_owed'] } });

export const quoteCustomers = call<void, { customers: CustomerRow[] }>('/quote/customers', {
  only: { business: ['total_invoiced'] },
});
export const quoteCustomer = call<{ customer_id: number }, { customer: Customer }>(
  '/quote/customer/detail',
  { only: { business: ['total_invoiced'] } },
);
export const quoteCustomerSave = call<{ name: string; phone: string }, { id: number }>(
  '/quote/customer/save',
);

export const quoteProfit = call<
  { period: Period },
  {
    revenue: number;
    cost_of_sales: number;
    gross_profit: number;
    gross_margin_pct: number;
    prior_revenue: number;
    prior_cost: number;
    prior_profit: number;
  }
>('/quote/profit', { for: 'business' });
export const quoteConversion = call<
  void,
  { conversion_rate: number; sent: number; accepted: number; rejected: number; expired: number }
>('/quote/conversion');

export const quoteConfig = call<void, Settings>('/quote/config');
/**
 * The business name is read with the settings but is not part of what this call saves.
 */
export const quoteConfigSave = call<Omit<Settings, 'business_name'>>('/quote/config/save', {
  for: 'business',
  once: true,
});

/** Where a quote can go from here. Only time makes it expire, and only an invoice makes it invoiced. */
export const MOVES: Record<QuoteState, readonly QuoteState[]> = {
  draft: ['sent', 'accepted'],
  sent: ['accepted', 'rejected'],
  accepted: ['invoiced'],
  rejected: ['draft'],
  expired: ['draft'],
  invoiced: [],
};
