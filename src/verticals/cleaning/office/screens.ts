import { type ScreenTable, section } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { Clients, Contracts, ExpiringContracts, Services } from './clients';
import { Dashboard } from './dashboard';
import { Messages, Templates } from './messages';
import { AUDIT, BillingSettings, Certificates, ContractRules, Profile } from './setup';

export const dashboard = section('Every day', 'business', {
  dashboard: { title: 'Dashboard', screen: Dashboard },
});

export const clients = section('Clients and messages', 'books', {
  clients: { title: 'Clients', screen: Clients },
  contracts: { title: 'Contracts', screen: Contracts },
  'expiring-contracts': { title: 'Expiring Contracts', screen: ExpiringContracts },
  messages: { title: 'Messages', screen: Messages },
  templates: { title: 'Message Templates', screen: Templates },
});

export const setup: ScreenTable = {
  ...section('Business', 'business', {
    services: { title: 'Services & Rates', screen: Services },
    'contract-rules': { title: 'Contract Rules', screen: ContractRules },
    'billing-settings': { title: 'Billing Settings', screen: BillingSettings },
    profile: { title: 'Business Profile', screen: Profile },
    certificates: { title: 'Fumigation Certificates', screen: Certificates },
  }),
  ...sampleScreens({ 'audit-log': AUDIT }),
};
