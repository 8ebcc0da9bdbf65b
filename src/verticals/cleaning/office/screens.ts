/*
 * Ties the office screens to the names they are opened by, in three groups. They are exported
 * apart so that the table for the whole cleaning side can set the visits and money screens between
 * them. The dashboard's key is also its place in that joined table, so the keys must stay distinct
 * across groups.
 */
import { type ScreenTable, section } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { ClientsScreen, ContractsScreen, ExpiringContractsScreen, ServicesScreen } from './clients';
import { DashboardScreen } from './dashboard';
import { MessagesScreen, TemplatesScreen } from './messages';
import {
  AUDIT,
  BillingSettingsScreen,
  CertificatesScreen,
  ContractRulesScreen,
  ProfileScreen,
} from './setup';

export const dashboard = section('Every day', 'business', {
  dashboard: { title: 'Dashboard', screen: DashboardScreen },
});

/**
 * Both contract entries carry their own 'books', unlike the rest of the group, which is declared
 * for 'all'.
 */
export const clients = section('Clients and messages', 'all', {
  clients: { title: 'Clients', screen: ClientsScreen },
  contracts: { title: 'Contracts', for: 'books', screen: ContractsScreen },
  'expiring-contracts': {
    title: 'Expiring Contracts',
    for: 'books',
    screen: ExpiringContractsScreen,
  },
  messages: { title: 'Messages', screen: MessagesScreen },
  templates: { title: 'Message Templates', screen: TemplatesScreen },
});

/**
 * Two tables are spread into one, so a key found in both would be taken from the sample screens,
 * which come last.
 */
export const setup: ScreenTable = {
  ...section('Business', 'work', {
    services: { title: 'Services & Rates', for: 'all', screen: ServicesScreen },
    'contract-rules': { title: 'Contract Rules', screen: ContractRulesScreen },
    'billing-settings': { title: 'Billing Settings', screen: BillingSettingsScreen },
    profile: { title: 'Business Profile', screen: ProfileScreen },
    certificates: { title: 'Fumigation Certificates', screen: CertificatesScreen },
  }),
  ...sampleScreens({ 'audit-log': AUDIT }),
};
