/*
 * Types the two server calls behind booking equipment: one lists the items, the other sends a
 * booking and answers with its id.
 */
import { call } from '../../api/call';

export interface Item {
  id: number;
  name: string;
  /**
   * The booking form shows a missing number as 0 available.
   */
  available_qty?: number;
}

export interface BookingEntry {
  customer_name: string;
  customer_phone?: string;
  item_id: number;
  quantity: number;
  /**
   * Undefined when the form was given no day.
   */
  out_date?: string;
  return_date?: string;
  /** The deposit was taken when booking. */
  deposit: boolean;
}

export const equipmentItems = call<void, { items: Item[] }>('/equipment/items');
export const equipmentBook = call<BookingEntry, { booking_id: number }>('/equipment/book');
