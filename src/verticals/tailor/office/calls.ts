/*
 * Declares the calls for the office side of the tailor's shop, along with the records they carry:
 * business accounts, messages to customers, the audit log, job types, machines and settings. Where
 * a record is both entered and listed, the entered fields form the base and the listed type adds
 * what comes with a saved one.
 */
import { call, listCall } from '../../../api/call';
import type { Settings } from '../orders';

interface CorporateEntry {
  name: string;
  contact_name: string;
  contact_phone: string;
  typical_order: string;
  bulk_discount_pct: number;
}

export interface Corporate extends CorporateEntry {
  id: number;
}

export const tailorCorporates = listCall<void, Corporate>('/tailor/corporates', 'corporates');
/** `corporate_id` is 0 for a new account. */
export const tailorCorporateSave = call<
  CorporateEntry & { corporate_id: number },
  { name: string }
>('/tailor/corporate/save');

/**
 * A closed set, so a message with another template does not compile.
 */
export type Template = 'ready' | 'fitting' | 'balance' | 'delay' | 'other';
export type Channel = 'whatsapp' | 'sms';

interface MessageEntry {
  order_id: number;
  template_type: Template;
  channel: Channel;
  message_body: string;
}

/**
 * Shares just the channel and text with what is sent; the order is shown by number and customer
 * instead of by order_id.
 */
export interface Message extends Pick<MessageEntry, 'channel' | 'message_body'> {
  id: number;
  order_number: string;
  customer_name: string;
  sent_at: string;
  sent_by: string;
}

export const tailorMessageHistory = listCall<void, Message>('/tailor/messages', 'messages');
export const tailorMessageSend = call<MessageEntry>('/tailor/message/send');

export interface AuditEntry {
  id: number;
  /**
   * Plain text and not a closed set, so the audit screen needs its fallback for unknown types.
   */
  entry_type: string;
  order_number?: string;
  description: string;
  old_value?: string;
  new_value?: string;
  user_name: string;
  create_date: string;
}

export const tailorAudit = listCall<void, AuditEntry>('/tailor/audit', 'entries', {
  for: 'business',
});

export interface JobType {
  id: number;
  name: string;
  default_labour_hours: number;
  default_price: number;
}

export const tailorJobTypes = listCall<void, JobType>('/tailor/job-types', 'job_types');
/**
 * The id travels as job_type_id and may be left out, unlike corporate_id above.
 */
export const tailorJobTypeSave = call<Omit<JobType, 'id'> & { job_type_id?: number }>(
  '/tailor/job-type/save',
  { for: 'business' },
);

export type MachineStatus = 'working' | 'repair' | 'retired';

export interface Machine {
  id: number;
  name: string;
  status: MachineStatus;
  machine_type: string;
  /**
   * Running totals of the machine, whereas tailorRepair sends the cost and hours of a single
   * repair.
   */
  total_repair_cost: number;
  total_downtime_hours: number;
}

export const tailorMachines = listCall<void, Machine>('/tailor/machines', 'machines');
export const tailorMachineStatus = call<{ machine_id: number; status: MachineStatus }>(
  '/tailor/machine/status',
  { once: true },
);
export const tailorRepair = call<{
  machine_id: number;
  cost: number;
  downtime_hours: number;
  notes: string;
}>('/tailor/machine/repair');

/**
 * Takes the whole settings record, not just the fields that changed.
 */
export const tailorSettingsSave = call<Settings>('/tailor/settings/save', { for: 'day' });
