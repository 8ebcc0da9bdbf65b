import type { ScreenTable } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { BOOKS, OWNERS } from '../roles';
import { Clients, Contracts, ExpiringContracts, Services } from './clients';
import { Dashboard } from './dashboard';
import { Messages, Templates } from './messages';
import { AUDIT, BillingSettings, Certificates, ContractRules, Profile } from './setup';

export const dashboard: ScreenTable = {
  dashboard: { ...OWNERS, title: 'Dashboard', menu: 'Every day', screen: Dashboard },
};

export const clients: ScreenTable = {
  clients: { ...BOOKS, title: 'Clients', menu: 'Clients and messages', screen: Clients },
  contracts: { ...BOOKS, title: 'Contracts', menu: 'Clients and messages', screen: Contracts },
  'expiring-contracts': {
    ...BOOKS,
    title: 'Expiring Contracts',
    menu: 'Clients and messages',
    screen: ExpiringContracts,
  },
  messages: { ...BOOKS, title: 'Messages', menu: 'Clients and messages', screen: Messages },
  templates: {
    ...BOOKS,
    title: 'Message Templates',
    menu: 'Clients and messages',
    screen: Templates,
  },
};

const menu = 'Business';

export const setup: ScreenTable = {
  services: { ...OWNERS, title: 'Services & Rates', menu, screen: Services },
  'contract-rules': { ...OWNERS, title: 'Contract Rules', menu, screen: ContractRules },
  'billing-settings': { ...OWNERS, title: 'Billing Settings', menu, screen: BillingSettings },
  profile: { ...OWNERS, title: 'Business Profile', menu, screen: Profile },
  certificates: { ...OWNERS, title: 'Fumigation Certificates', menu, screen: Certificates },
  ...sampleScreens({ 'audit-log': { ...AUDIT, ...OWNERS } }),
};
