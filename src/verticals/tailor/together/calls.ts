import { call } from '../../../api/call';

interface ShortOrderEntry {
  customer_name: string;
  customer_phone?: string;
  description: string;
  material_ids: number[];
  labour_cost?: number;
  quoted_price?: number;
  collection_date?: string;
  client_ref?: string;
}

export const tailorShortOrder = call<ShortOrderEntry>('/tailor/order', {
  reference: 'client_ref',
  prefix: 'ORDER',
});
