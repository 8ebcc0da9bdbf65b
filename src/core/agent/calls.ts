import { call, listCall } from '../../api/call';

/** A sales agent who has signed in. The token proves it to the server with every later call. */
export interface Agent {
  agent_code: string;
  agent_name: string;
  token: string;
}

interface BusinessApp {
  id: number;
  name: string;
}

interface NewBusiness {
  business_name: string;
  owner_name: string;
  owner_phone: string;
  city: string;
  language: string;
  agent_code: string;
  token: string;
  app_ids: number[];
}

/** A business that the agent has set up. */
export interface Client {
  id: number;
  business_name: string;
  slug: string;
  owner_name: string;
  owner_phone: string;
  apps: string[];
  handover_requested?: boolean;
}

interface Handover {
  agent_code: string;
  token: string;
  client_id: number;
  reason: string;
  note?: string;
}

export const agentAuth = call<
  { agent_code: string; phone: string; pin: string },
  { agent_name: string; token: string }
>('/agent/auth', { once: true });
export const agentApps = listCall<void, BusinessApp>('/agent/apps', 'apps');
export const agentProvision = call<NewBusiness, { slug: string; business_name: string }>(
  '/agent/provision',
);
export const agentClients = listCall<{ agent_code: string; token: string }, Client>(
  '/agent/clients',
  'clients',
);
export const agentReassign = call<Handover, object>('/agent/reassign', { once: true });
