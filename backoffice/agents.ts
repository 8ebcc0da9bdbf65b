import {
  agentApps,
  agentAuth,
  agentClients,
  agentProvision,
  agentReassign,
  type Client,
} from '../src/core/agent/calls';
import { type Business, KINDS, openBusiness } from './businesses';
import { byId, on, refuse, titleOf } from './practice';

interface Agent {
  code: string;
  name: string;
  phone: string;
  pin: string;
  clients: Client[];
}

/** The sales agents' side: they set businesses up without being in one. */
export function agentAnswers(businesses: Business[]) {
  const agents: Agent[] = [
    { code: 'PK-0001', name: 'Faith Chebet', phone: '0700000900', pin: '4321', clients: [] },
  ];
  const tokens = new Map<string, Agent>();
  const apps = Object.keys(KINDS).map((kind, i) => ({ id: i + 1, kind, name: titleOf(kind) }));

  const agentOf = (token: string) => tokens.get(token) ?? refuse('Sign in as an agent first.');

  return [
    on(agentAuth, ({ agent_code, phone, pin }) => {
      const agent = agents.find(one => one.code === agent_code.toUpperCase());
      if (!agent || agent.phone !== phone.replace(/\D/g, '') || agent.pin !== pin)
        refuse('No agent with this code, phone number and PIN.');
      const token = `a${Math.random().toString(36).slice(2)}`;
      tokens.set(token, agent);
      return { agent_name: agent.name, token };
    }),
    on(agentApps, () => apps.map(({ id, name }) => ({ id, name }))),
    on(
      agentProvision,
      ({ token, business_name, owner_name, owner_phone, city, app_ids }) => {
        const { clients } = agentOf(token);
        const slug = business_name.toLowerCase().replace(/[^a-z0-9]/g, '');
        if (slug.length < 3) refuse('The business name is too short.');
        if (businesses.some(business => business.slug === slug))
          refuse('There is a business with that name already.');
        const chosen = app_ids.map(id => byId(apps, id, 'app'));
        const kinds = chosen.map(app => app.kind);
        businesses.push(
          openBusiness({
            slug,
            name: business_name,
            location: city,
            // The car wash needs another module beside it, as in the practice car wash.
            kinds,
            ownerName: owner_name,
            ownerPhone: owner_phone,
          }),
        );
        clients.push({
          id: clients.length + 1,
          business_name,
          slug,
          owner_name,
          owner_phone,
          apps: chosen.map(app => app.name),
        });
        return { slug, business_name };
      },
      'business_name',
      'owner_name',
      'owner_phone',
    ),
    on(agentClients, ({ token }) => agentOf(token).clients),
    on(agentReassign, ({ token, client_id }) => {
      byId(agentOf(token).clients, client_id, 'client').handover_requested = true;
      return {};
    }),
  ];
}
