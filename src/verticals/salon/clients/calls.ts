/*
 * Declares the requests about salon clients, with the shape of what is sent and what comes back.
 * The screens hand them to the loading and saving hooks, and that is when they run. Amounts of
 * money are optional in the types and listed under `only` for the business role.
 */
import { call, listCall } from '../../../api/call';

/** What the salon knows of its clients. Dates come as they are shown. */

interface Client {
  name: string;
  visits: number;
  last_visit: string;
  stylist: string;
  /**
   * May be missing, so test for undefined: 0 is a real amount.
   */
  spend?: number;
}

export interface Formula {
  formula_text: string;
  relaxer_strength: string;
  products_used: string;
  notes: string;
}

interface FormulaCard extends Formula {
  id: number;
  client: string;
  date: string;
  stylist: string;
}

interface LapsedClient {
  name: string;
  avg_gap_days: number;
  last_visit: string;
  visit_count: number;
  lifetime_spend?: number;
  days_overdue: number;
}

interface Segment {
  /**
   * Compared strictly with the chosen value, so it must keep the type it came with.
   */
  id: string | number;
  name: string;
  count: number;
}

interface Missed {
  id: number;
  client_name: string;
  service: string;
  stylist: string;
  date: string;
  /**
   * Hours as a number, to be formatted before it is shown.
   */
  time_start: number;
  status: string;
}

export const salonClients = call<void, { clients: Client[] }>('/salon/clients', {
  only: { business: ['spend'] },
});
export const salonLapsed = call<void, { lapsed_count: number; clients: LapsedClient[] }>(
  '/salon/lapsed',
  { only: { business: ['lifetime_spend'] } },
);
export const salonNoShows = call<
  { days: number },
  { items: Missed[]; no_show_count: number; cancel_count: number }
>('/salon/noshows');

export const salonFormulas = listCall<void, FormulaCard>('/salon/formula/history');
export const salonFormulaSave = call<Formula & { customer_name: string }>('/salon/formula/save');

/** Books the next visit of the client whose session this was, with the same stylist. */
export const salonRebook = call<{ session_id: number; appt_date: string; time_start: number }>(
  '/salon/rebook',
);

export const salonSegments = listCall<void, Segment>('/salon/message/segments');
export const salonMessageSend = call<
  { segment_id: string | number; message: string },
  { sent_count?: number }
>('/salon/message/send');
