/*
 * Sends an order in its short form: materials go by id, without quantities.
 */
import { call } from '../../../api/call';

interface ShortOrderEntry {
  customer_name: string;
  customer_phone?: string;
  description: string;
  material_ids: number[];
  labour_cost?: number;
  quoted_price?: number;
  collection_date?: string;
}

export const tailorShortOrder = call<ShortOrderEntry>('/tailor/order');
