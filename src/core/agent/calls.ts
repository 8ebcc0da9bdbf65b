import { call, listCall } from '../../api/call';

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
  app_ids: number[];
}

/** A business that the agent has set up. */
interface Client {
  id: number;
  business_name: string;
}

interface Handover {
  agent_code: string;
  client_id: number;
  reason: string;
  note?: string;
}

/** Opens a session for the agent, as any sign-in does. */
export const agentAuth = call<{ agent_code: string; phone: string; pin: string }>('/agent/auth', {
  once: true,
});
export const agentApps = listCall<void, BusinessApp>('/agent/apps', 'apps');
export const agentProvision = call<NewBusiness>('/agent/provision');
export const agentClients = listCall<{ agent_code: string }, Client>('/agent/clients', 'clients');
export const agentReassign = call<Handover>('/agent/reassign', { once: true });
