/*
 * Answers the agent calls from memory: signing in, listing the apps, setting up a business and
 * listing clients. openAgents makes the agents and sessions once, and the function it returns
 * builds the handlers for one caller. Signing in stores the agent under the id that letIn gives;
 * provisioning and the client calls look it up again, so they need a sign-in first. A new business
 * goes into the array that was passed in, where its holder sees it too.
 */
import {
  agentApps,
  agentAuth,
  agentClients,
  agentProvision,
  agentReassign,
} from '../src/core/agent/calls';
import { type Business, KINDS, openBusiness } from './businesses';
import { byId, type Handler, on, refuse, titleOf } from './practice';

interface Agent {
  code: string;
  phone: string;
  pin: string;
  clients: { id: number; business_name: string }[];
}

/** The sales agents' side: they set businesses up without being in one. */
export function openAgents(businesses: Business[]) {
  const agents: Agent[] = [{ code: 'PK-0001', phone: '0700000900', pin: '4321', clients: [] }];
  const sessions = new Map<string, Agent>();
  const apps = Object.keys(KINDS).map((kind, i) => ({ id: i + 1, kind, name: titleOf(kind) }));

  /** What one caller is answered, by their session. `letIn` opens one. */
  return (sessionId = '', letIn: () => string): Handler[] => {
    // Looked up at each call, not when the handlers are built.
    const own = () => sessions.get(sessionId) ?? refuse('Sign in as an agent first.');
    return [
      on(agentAuth, ({ agent_code, phone, pin }) => {
        const agent = agents.find(one => one.code === agent_code.toUpperCase());
        // Only the digits of the phone count, so 0700 000-900 matches 0700000900.
        if (!agent || agent.phone !== phone.replace(/\D/g, '') || agent.pin !== pin)
          refuse('No agent with this code, phone number and PIN.');
        sessions.set(letIn(), agent);
        return {};
      }),
      on(agentApps, () => apps.map(({ id, name }) => ({ id, name }))),
      on(
        agentProvision,
        ({ business_name: name, owner_name, owner_phone, city, app_ids }) => {
          // Comes first, so that a caller without a session is refused before anything is added.
          const { clients } = own();
          // "Mama's Shop 2" becomes mamasshop2; a name without such letters or digits becomes
          // empty and is refused.
          const slug = name.toLowerCase().replace(/[^a-z0-9]/g, '');
          if (slug.length < 3) refuse('The business name is too short.');
          if (businesses.some(business => business.slug === slug))
            refuse('There is a business with that name already.');
          businesses.push(
            openBusiness({
              slug,
              name,
              location: city,
              kinds: app_ids.map(id => byId(apps, id, 'app').kind),
              ownerName: owner_name,
              ownerPhone: owner_phone,
            }),
          );
          clients.push({ id: clients.length + 1, business_name: name });
          return {};
        },
        'business_name',
        'owner_name',
        'owner_phone',
      ),
      on(agentClients, () => own().clients),
      on(agentReassign, ({ client_id }) => {
        byId(own().clients, client_id, 'client');
        return {};
      }),
    ];
  };
}
