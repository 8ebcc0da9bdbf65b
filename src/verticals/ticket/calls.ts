/*
 * Declares the server calls behind the ticket screens as typed values: a path, the shape of what
 * is sent, the shape of the answer, and options. A screen hands such a value to useLoad, to
 * useSave or to an EntryForm, so both sides of a request are typed here. Fields listed under
 * `only` are optional in the answer's type, and screens test them for undefined before showing
 * them. The `for` option can be read back from the call, as the event page does before it offers a
 * status change.
 */
import { call } from '../../api/call';

/** What the ticket seller's screens ask of the server. Amounts are KSh. */

export type Status = 'draft' | 'open' | 'live' | 'closed' | 'archived';

/**
 * One event as the list returns it. The status, venue and sales figures come from here, because
 * the detail call's answer doesn't carry them.
 */
export interface EventLine {
  id: number;
  name: string;
  status: Status;
  venue?: string;
  date_start?: string;
  tickets_sold: number;
  tickets_scanned: number;
  /**
   * Undefined means that the figure wasn't sent, which is not the same as 0. Screens leave the
   * figure out in the first case and show it in the second.
   */
  total_revenue?: number;
  /** 0 for no limit. */
  capacity_total: number;
}

/**
 * What a person types for a ticket type. It has no id or sold count, so the same shape serves for
 * creating events and saving templates.
 */
interface TypeEntry {
  name: string;
  price: number;
  /** 0 for no limit. */
  capacity: number;
}

export interface TicketType extends TypeEntry {
  id: number;
  sold_count: number;
  color_code?: string;
}

export interface Gate {
  id: number;
  name: string;
  /** "open" or "closed"; another while the event is not live. */
  status: string;
  /**
   * Listed under `only` in the calls that return gates, so a gate may come without it.
   */
  cash_expected?: number;
}

export interface ClosingGate extends Gate {
  /** Once it is closed. */
  variance?: number;
}

/**
 * Takes one status at most. A screen that accepts several, say open and live, has to ask without a
 * status and filter the answer itself; an empty object asks for events of any status.
 */
export const ticketEvents = call<{ status?: Status }, { events: EventLine[] }>('/ticket/events', {
  only: { business: ['total_revenue'] },
});
/**
 * Answers with the name, notes, types and gates, but no status or venue. A page that needs those
 * must load ticketEvents as well.
 */
export const ticketEvent = call<
  { event_id: number },
  { event: { name: string; notes?: string; types: TicketType[]; gates: ClosingGate[] } }
>('/ticket/events/detail', { only: { day: ['cash_expected', 'variance'] } });
export const ticketEventCreate = call<
  {
    name: string;
    /** "YYYY-MM-DD HH:MM", as typed. */
    date_start: string;
    date_end?: string;
    venue: string;
    /**
     * The form sends 0 when this is left empty, which stands for no limit.
     */
    capacity_total: number;
    notes: string;
    ticket_types: TypeEntry[];
    gates: { name: string }[];
  },
  { id: number }
>('/ticket/events/create', { for: 'business' });
/**
 * Sends the status to move to, not the step to take. The order of steps is kept by the event page,
 * which offers one next status at a time.
 */
export const ticketEventStatus = call<{ event_id: number; status: Status }>(
  '/ticket/events/status',
  { for: 'day', once: true },
);

export type Method = 'cash' | 'mpesa';

export const ticketSell = call<
  {
    event_id: number;
    type_id: number;
    payment_method: Method;
    payment_ref: string;
    buyer_name: string;
    buyer_phone: string;
    discount: number;
  },
  { ticket_number: string; qr_code?: string }
>('/ticket/sell');
/**
 * Differs from ticketSell in three ways: M-Pesa is the only method the type accepts, there is no
 * discount, and the answer has no QR code.
 */
export const ticketSellAdvance = call<
  {
    event_id: number;
    type_id: number;
    buyer_name: string;
    buyer_phone: string;
    payment_method: 'mpesa';
    payment_ref: string;
  },
  { ticket_number: string }
>('/ticket/sell-advance');

interface AdvanceTicket {
  id: number;
  ticket_number: string;
  /** "scanned" once it was used. */
  status: string;
  buyer_name: string;
  type_name: string;
  price_paid: number;
  sold_at: string;
  seller: string;
}

export const ticketAdvanceSales = call<{ event_id: number }, { tickets: AdvanceTicket[] }>(
  '/ticket/advance-sales',
);

/**
 * Every field is optional, so a reader must cope with an answer that holds, for example, just a
 * message and no ticket number.
 */
export interface Verdict {
  valid?: boolean;
  message?: string;
  ticket_number?: string;
  type_name?: string;
}

/** Lets a ticket in, once. The server takes the gate of who is signed in. */
export const ticketScan = call<{ qr_code: string; gate_id: null }, Verdict>('/ticket/scan', {
  once: true,
});

interface Scan {
  id: number;
  ticket_number: string;
  status: string;
  type_name: string;
  sale_type: string;
  scanned_at: string;
}

export const ticketGateFeed = call<{ gate_id: number }, { gate_name?: string; feed: Scan[] }>(
  '/ticket/gate/feed',
);
/**
 * The answer may repeat the counted cash and may hold the variance. Both are optional, so the
 * screen falls back on the amount that was typed and drops the variance line if there is none.
 */
export const ticketGateClose = call<
  { gate_id: number; cash_counted: number },
  { cash_counted?: number; variance?: number }
>('/ticket/gate/close', { once: true, only: { day: ['variance'] } });

interface Comp {
  id: number;
  guest_name: string;
  guest_phone?: string;
  reason?: string;
  admitted: boolean;
}

export const ticketComps = call<{ event_id: number }, { comps: Comp[] }>('/ticket/comps');

export const ticketLive = call<
  { event_id: number },
  {
    event_name: string;
    sold: number;
    scanned: number;
    revenue?: number;
    capacity: number;
    comps_admitted?: number;
    /**
     * Adds live counts to the common Gate shape, so id, name, status and expected cash read the
     * same here as on the event page.
     */
    gates: (Gate & { scans: number; walk_ins: number })[];
  }
>('/ticket/dashboard', { only: { day: ['cash_expected'], business: ['revenue'] } });

export const ticketMoney = call<
  { event_id: number },
  {
    total_revenue: number;
    net: number;
    /**
     * Partial, because a method may be missing from the answer: { cash: 4000 } is valid and leaves
     * mpesa undefined.
     */
    by_method: Partial<Record<Method, number>>;
    by_type: { type_name: string; count: number; revenue: number }[];
    by_gate: { gate_name: string; count: number; revenue: number; variance?: number }[];
  }
>('/ticket/money', { for: 'business' });

/**
 * Void as the request type means that the call is loaded without an argument. It covers closed
 * gates across events, so each entry brings its own event name.
 */
export const ticketVariance = call<
  void,
  {
    variances: {
      id: number;
      event_name: string;
      gate_name: string;
      cash_expected: number;
      cash_counted: number;
      variance: number;
      closed_at: string;
      closed_by: string;
    }[];
  }
>('/ticket/variance', { for: 'business' });

export const ticketStaffEarnings = call<
  void,
  {
    staff: {
      staff_id: number;
      staff_name: string;
      events_worked: number;
      tickets_sold: number;
      scans: number;
      revenue_handled: number;
    }[];
  }
>('/ticket/staff/earnings', { for: 'business' });

export const ticketAttendance = call<
  void,
  {
    events: {
      id: number;
      name: string;
      sold: number;
      scanned: number;
      show_rate_pct: number;
      date: string;
    }[];
  }
>('/ticket/reports/attendance');

export const ticketRevenue = call<
  void,
  {
    total_revenue: number;
    total_tickets: number;
    total_events: number;
    events: {
      id: number;
      name: string;
      tickets: number;
      revenue: number;
      net: number;
      date: string;
    }[];
  }
>('/ticket/reports/revenue', { for: 'business' });

export const ticketHistory = call<
  void,
  {
    events: {
      id: number;
      name: string;
      status: Status;
      sold: number;
      scanned: number;
      revenue: number;
      net: number;
      date: string;
      venue?: string;
    }[];
  }
>('/ticket/reports/history', { for: 'business' });

interface Expense {
  id: number;
  description: string;
  category: string;
  amount: number;
}

export const ticketProfit = call<
  { event_id: number },
  {
    revenue: number;
    total_expenses: number;
    net: number;
    margin_pct: number;
    expenses: Expense[];
  }
>('/ticket/events/pnl', { for: 'business' });

export const ticketMyGate = call<
  { event_id: number },
  {
    gate_name: string;
    gate_status: string;
    scans: number;
    walk_ins_sold: number;
    cash_collected: number;
  }
>('/ticket/my-gate');
export const ticketMySales = call<
  void,
  { tickets_sold: number; revenue: number; commission_pct: number; commission: number }
>('/ticket/my-sales');

export interface StaffMember {
  id: number;
  name: string;
  role?: string;
  phone?: string;
  has_pin: boolean;
}

interface ProfileEntry {
  business_name: string;
  business_phone: string;
  business_address: string;
}

export const ticketProfile = call<void, ProfileEntry & { staff: StaffMember[] }>('/ticket/profile');
export const ticketProfileSave = call<ProfileEntry>('/ticket/profile/save', {
  for: 'business',
  once: true,
});

interface Template {
  id: number;
  name: string;
  default_venue?: string;
  default_capacity?: number;
  /**
   * Just name and price, both required here. Saving a template also needs a capacity and a color
   * code for each type.
   */
  types?: Pick<TypeEntry, 'name' | 'price'>[];
}

export const ticketTemplates = call<void, { templates: Template[] }>('/ticket/templates');
export const ticketTemplateSave = call<{
  name: string;
  ticket_types: (TypeEntry & { color_code: string })[];
}>('/ticket/templates/save', { for: 'business' });

/** The server may hold more rules than the screen shows. They go back as they came. */
export interface Rules {
  /**
   * Each rule is optional, so code that reads one must cope with undefined.
   */
  discount_cap_pct?: number;
  comp_limit?: number;
  gate_close_grace?: number;
  auto_archive_days?: number;
  ticket_number_prefix?: string;
  seller_commission_pct?: number;
  require_buyer_phone?: boolean;
}

export const ticketRules = call<void, { config: Rules }>('/ticket/config');
export const ticketRulesSave = call<Rules>('/ticket/config/save', { for: 'business', once: true });
