import { call, makeCall, Refusal } from '../../../api/call';
import type { Debt } from '../money/calls';
import type { Visit } from '../visits/calls';

/** The clients with their contracts and messages, and how the business is set up. */

export const cleaningDashboard = call<
  void,
  {
    stats: {
      billed?: number;
      collected?: number;
      outstanding?: number;
      collection_rate?: number;
      visits_today?: number;
      attendance_rate?: number;
    };
    alerts: { message: string }[];
    top_arrears: Debt[];
    recent_missed: Visit<'date'>[];
  }
>('/cleaning/dashboard', { for: 'business' });

export interface ClientEntry {
  name: string;
  phone: string;
  email: string;
  contact_person: string;
  address: string;
}

export interface Client {
  id: number;
  name: string;
  phone?: string;
  address?: string;
  status?: string;
  /** What the contract is about; a client without one has none. */
  service_name?: string;
  monthly_rate?: number;
}

export const cleaningClients = call<void, { clients: Client[] }>('/cleaning/clients', {
  only: { books: ['monthly_rate'] },
});
export const cleaningClientSave = call<ClientEntry, { client_id: number }>('/cleaning/client/save');

export const FREQUENCIES = [
  { value: 'daily', label: 'Daily' },
  { value: 'weekly', label: 'Weekly' },
  { value: 'biweekly', label: 'Biweekly' },
  { value: 'monthly', label: 'Monthly' },
] as const;

export interface Terms {
  service_id: number;
  frequency: (typeof FREQUENCIES)[number]['value'];
  start_date?: string;
}

/** For a client who has none. */
export const cleaningContractSave = call<Terms & { client_id: number }>('/cleaning/contract/save', {
  once: true,
});

interface Contract {
  id: number;
  client_name: string;
  status?: string;
  service_name: string;
  monthly_rate: number;
  frequency?: Terms['frequency'];
  start_date?: string;
  end_date?: string;
  days_remaining?: number;
}

export const cleaningContracts = call<{ status?: string }, { contracts: Contract[] }>(
  '/cleaning/contracts',
  { for: 'books' },
);
export const cleaningExpiring = call<{ days: number }, { contracts: Contract[] }>(
  '/cleaning/contracts/expiring',
  { for: 'books' },
);

export interface ServiceEntry {
  name: string;
  /** KSh a month. */
  rate: number;
  description: string;
}

export const cleaningServices = call<
  void,
  { services: (ServiceEntry & { id: number; client_count?: number })[] }
>('/cleaning/services', { only: { books: ['rate'] } });
export const cleaningServiceSave = call<ServiceEntry>('/cleaning/service/save', {
  for: 'business',
});

/** A new client, with the first contract where one was chosen. */
export const cleaningNewClient = makeCall<
  ClientEntry & { terms?: Terms },
  /** `failure` tells why the client has no contract yet. */
  { client_id: number; failure?: unknown }
>(cleaningClientSave, async ({ terms, ...client }, signal) => {
  const { client_id } = await cleaningClientSave(client, signal).catch(error => {
    // They may be in the list all the same, and nobody would miss the contract.
    if (terms && !(error instanceof Refusal))
      error.message += ' The contract was not sent: "Add Contract" in the list makes it.';
    throw error;
  });
  try {
    if (terms) await cleaningContractSave({ client_id, ...terms }, signal);
    return { client_id };
  } catch (failure) {
    return { client_id, failure };
  }
});

export const SCOPES = [
  { value: 'single', label: 'Single Client' },
  { value: 'all_active', label: 'All Active' },
  { value: 'arrears_only', label: 'Arrears Only' },
] as const;

export const CHANNELS = [
  { value: 'sms', label: 'SMS' },
  { value: 'whatsapp', label: 'WHATSAPP' },
  { value: 'email', label: 'EMAIL' },
] as const;

export interface MessageEntry {
  client_id?: number;
  scope: (typeof SCOPES)[number]['value'];
  channel: (typeof CHANNELS)[number]['value'];
  /** What stands in braces is filled in by the server, for each client. */
  body: string;
  template: string;
}

export const cleaningMessageSend = call<MessageEntry, { count?: number }>('/cleaning/message/send');
export const cleaningMessages = call<
  void,
  {
    messages: {
      id: number;
      recipient_name?: string;
      status?: string;
      body: string;
      channel?: string;
      sent_at?: string;
    }[];
  }
>('/cleaning/messages');

export const CYCLES = [
  { value: 'monthly', label: 'Monthly' },
  { value: 'quarterly', label: 'Quarterly' },
  { value: 'annually', label: 'Annually' },
] as const;

export interface Config {
  business_name: string;
  business_phone: string;
  business_email: string;
  city: string;
  address: string;
  /** Percent a month. */
  late_fee_rate: number;
  grace_days: number;
  auto_suspend_days: number;
  default_contract_months: number;
  billing_cycle: (typeof CYCLES)[number]['value'];
  billing_day: number;
  invoice_prefix: string;
  payment_terms_days: number;
  receipt_footer: string;
}

export const cleaningConfig = call<void, { config?: Partial<Config> }>('/cleaning/config', {
  for: 'work',
});
/** Each screen saves its own part. The rest stays as it is. */
export const cleaningConfigSave = call<Partial<Config>>('/cleaning/config/save', {
  for: 'business',
  once: true,
});
