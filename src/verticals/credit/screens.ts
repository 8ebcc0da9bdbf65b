/*
 * Gathers the screens of this vertical into one table, grouped in titled sections. The keys are
 * the route names that the screens hand to go, so renaming one here means changing those calls as
 * well. The sections are spread into a single object, so a name may appear only once: a second use
 * would replace the first.
 */
import { type ScreenTable, section } from '../../kit';
import { VoidScreen } from './corrections';
import { CustomersScreen, LedgerScreen, StatementScreen } from './customers';
import { DashboardScreen } from './dashboard';
import { AllSalesScreen, TodayScreen } from './entries';
import { RecordPaymentScreen } from './payment';
import { RemindersScreen } from './reminders';
import { AgingScreen, CollectionRateScreen, ExposureScreen } from './reports';
import { RecordSaleScreen } from './sale';
import { BusinessProfileScreen, TermsScreen } from './settings';

/**
 * The ledger names customerId under `ids` because LedgerScreen can't load without it. The
 * statement has it under `optional`, since without a customer it shows the picker and "Change
 * customer" relies on that. Both names must match the props the screens read. `parent` refers to
 * another key of this table, so it has to follow when that key is renamed.
 */
export const screens: ScreenTable = {
  ...section('Every day', 'work', {
    dashboard: { title: 'Dashboard', for: 'business', screen: DashboardScreen },
    'record-sale': {
      title: 'Record a sale',
      parent: 'dashboard',
      screen: RecordSaleScreen,
    },
    'record-payment': {
      title: 'Record a payment',
      parent: 'dashboard',
      screen: RecordPaymentScreen,
    },
    'today-sales': { title: 'Today', screen: TodayScreen },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: CustomersScreen },
    'customer-ledger': {
      title: 'Customer ledger',
      parent: 'customers',
      ids: ['customerId'],
      screen: LedgerScreen,
    },
    'customer-statement': {
      title: 'Statement',
      parent: 'customers',
      optional: ['customerId'],
      screen: StatementScreen,
    },
    reminders: { title: 'Reminders', screen: RemindersScreen },
  }),
  ...section('Reports', 'work', {
    exposure: { title: 'Exposure and limits', screen: ExposureScreen },
    aging: { title: 'Aging', screen: AgingScreen },
    'collection-rate': {
      title: 'Collection rate',
      for: 'business',
      screen: CollectionRateScreen,
    },
    'all-sales': { title: 'All credit sales', for: 'business', screen: AllSalesScreen },
  }),
  ...section('Business', 'work', {
    void: { title: 'Void or write off', for: 'business', screen: VoidScreen },
    'credit-terms': { title: 'Credit terms', screen: TermsScreen },
    settings: { title: 'Business profile', screen: BusinessProfileScreen },
  }),
};
