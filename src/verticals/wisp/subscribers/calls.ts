/*
 * Declares the server calls for subscribers, packages, the dashboard and messages, with the types
 * they send and receive. Each constant ties a path to its types; screens pass it to `useLoad` to
 * read, or to `EntryForm` or `useSave` to write.
 */
import { call, listCall } from '../../../api/call';

/** Who is served, on which package, and what is written to them. */

export interface Subscriber {
  id: number;
  name: string;
  phone: string;
  /** "active", "suspended_payment", "suspended_maintenance" or "terminated". */
  service_status: string;
  package_name: string;
  package_price: number;
  balance_owed: number;
  location?: string;
  account_ref?: string;
  connection_date?: string;
}

/**
 * All filters are optional, but the parameter object itself is expected: `SendMessageScreen`
 * passes `{}` to ask without a filter.
 */
export const wispSubscribers = listCall<
  { search?: string; status?: string; node_id?: number },
  Subscriber
>('/wisp/subscribers');

interface Payment {
  id: number;
  amount: number;
  method: string;
  date: string;
  /** The server found out by itself whose money it was. */
  auto_matched?: boolean;
  reference?: string;
}

/**
 * Adds the history of one subscriber to the fields of the list, so code written for a `Subscriber`
 * accepts this too.
 */
interface SubscriberRecord extends Subscriber {
  node_name?: string;
  connection_type: string;
  total_billed: number;
  total_paid: number;
  payments: Payment[];
  cpe: { id: number; type: string; serial_number: string; condition: string }[];
  invoices: {
    id: number;
    total: number;
    period_start: string;
    period_end: string;
    status: string;
  }[];
}

export const wispSubscriber = call<{ id: number }, SubscriberRecord>('/wisp/subscriber');

interface SubscriberEntry {
  name: string;
  phone: string;
  package_id: number;
  node_id?: number;
  connection_type: string;
  location?: string;
  id_number?: string;
  referral?: string;
}

export const wispSubscriberCreate = call<SubscriberEntry, { id: number }>(
  '/wisp/subscriber/create',
);

export interface PackageEntry {
  /** Left out for a new one. */
  id?: number;
  name: string;
  speed_down: number;
  speed_up: number;
  monthly_price: number;
  /** In GB; 0 stands for no limit. */
  data_cap: number;
  active: boolean;
  description: string;
}

/**
 * The intersection makes `id` required: a package that was read has one, while an entry to be
 * saved may not.
 */
export type Package = PackageEntry & { id: number };

export const wispPackages = listCall<void, Package>('/wisp/packages');
/** Counts from the next invoice on. */
export const wispPackageChange = call<{ subscriber_id: number; package_id: number }>(
  '/wisp/subscriber/package',
  { once: true },
);

/**
 * The fields under `only` are tied to an access word, so a reader may have to do without them.
 * `DashboardScreen` leaves out such figures when they are undefined.
 */
export const wispDashboard = call<
  void,
  {
    active_subs: number;
    suspended_count: number;
    collection_rate: number;
    billed: number;
    collected: number;
    outstanding: number;
    arpu: number;
    past_grace_count: number;
    open_faults: number;
    upstream_cost?: number;
    margin?: number;
  }
>('/wisp/dashboard', {
  only: {
    day: ['outstanding'],
    business: ['collection_rate', 'billed', 'collected', 'arpu', 'upstream_cost', 'margin'],
  },
});

export const CHANNELS = ['sms', 'whatsapp'] as const;

export interface TemplateEntry {
  name: string;
  channel: string;
  body: string;
}

/**
 * The list sits inside an object, so a `RecordList` needs `rows` to reach it.
 */
export const wispTemplates = call<void, { templates: (TemplateEntry & { id: number })[] }>(
  '/wisp/templates',
);
export const wispTemplateSave = call<TemplateEntry>('/wisp/template/save');
export const wispMessageSend = call<{ subscriber_id: number; channel: string; body: string }>(
  '/wisp/message/send',
);
export const wispMessages = call<
  void,
  {
    total: number;
    delivered: number;
    messages: {
      id: number;
      subscriber_id: number;
      subscriber: string;
      sent_date: string;
      channel: string;
      direction: string;
      body: string;
    }[];
  }
>('/wisp/messages');
