/*
 * Declares the typed calls behind the money, parts and report screens. Each one pairs the shape of
 * its answer with a path, and `void` means that it takes no input. `for` names the permission a
 * whole call belongs to, while `only` ties just the listed figures to one; the screens test the
 * same names with `may` before they show those figures. A change to either option therefore has to
 * be matched in the screen that reads the call.
 */
import { call } from '../../../api/call';
import type { Part } from '../calls';

export const fieldDashboard = call<
  void,
  {
    /**
     * Alerts carry no id, so the dashboard uses the message as the key too.
     */
    alerts: { message: string }[];
    today: { jobs: number; collected: number; owed: number };
    contracts: { active: number; due: number };
  }
>('/fieldservice/dashboard', { only: { day: ['collected', 'owed'] } });

export const fieldMoney = call<
  void,
  {
    collected: number;
    cash: number;
    mpesa: number;
    owed: number;
    by_tech: { id: number; name: string; jobs: number; collected: number }[];
  }
>('/fieldservice/money', { for: 'day' });

export interface Invoice {
  id: number;
  customer_name: string;
  due_date: string;
  amount: number;
  state: string;
}

export const fieldInvoices = call<
  void,
  { invoices: Invoice[]; total: number; paid: number; outstanding: number }
>('/fieldservice/invoices', { only: { business: ['total', 'paid', 'outstanding'] } });
/**
 * The buckets are named by their upper end, but ArrearsScreen labels them 0-30, 31-60 and 61+
 * days, so `aged_90` also holds whatever is older than 90.
 */
export const fieldArrears = call<
  void,
  {
    aged_30: number;
    aged_60: number;
    aged_90: number;
    total: number;
    invoices: Omit<Invoice, 'state'>[];
  }
>('/fieldservice/arrears', { only: { day: ['aged_30', 'aged_60', 'aged_90', 'total'] } });
export const fieldReconciliation = call<
  void,
  {
    by_tech: {
      id: number;
      name: string;
      jobs: number;
      expected: number;
      collected: number;
      parts_cost: number;
      margin: number;
      /**
       * Signed, like `margin`: the screen colours both by their sign.
       */
      variance: number;
    }[];
  }
>('/fieldservice/reconciliation', { for: 'day' });

export const fieldPartsToday = call<
  void,
  {
    parts: (Omit<Part, 'id'> & { job_ref: string })[];
    total_cost: number;
    total_charged: number;
  }
>('/fieldservice/parts/today', { only: { day: ['total_cost', 'total_charged'] } });
export const fieldPartsStock = call<
  void,
  {
    items: {
      id: number;
      name: string;
      unit_cost: number;
      quantity: number;
      reorder_level: number;
    }[];
    total_value: number;
  }
>('/fieldservice/parts/stock', { only: { day: ['total_value'] } });
export const fieldPartsMarkup = call<
  void,
  {
    total_cost: number;
    total_charged: number;
    by_job: {
      job_id: number;
      job_ref: string;
      parts_cost: number;
      parts_charged: number;
      /**
       * Already in percent: 25 is shown as "25%", unlike the commission rate, which is a fraction.
       */
      margin_pct: number;
    }[];
  }
>('/fieldservice/parts/markup', { for: 'business' });

export interface Share {
  name: string;
  amount: number;
}

export const fieldRevenue = call<
  void,
  { revenue: number; by_service: Share[]; by_tech: Share[]; by_customer: Share[] }
>('/fieldservice/report/revenue', { for: 'business' });
export const fieldProfit = call<
  void,
  {
    sales: number;
    parts_cost: number;
    gross: number;
    commission: number;
    net: number;
    margin_pct: number;
  }
>('/fieldservice/report/profit', { for: 'business' });
