import { type ScreenTable, section } from '../../kit';
import { CreditVoidScreen } from './corrections';
import { CreditCustomersScreen, CreditLedgerScreen, CreditStatementScreen } from './customers';
import { CreditDashboardScreen } from './dashboard';
import { CreditAllSalesScreen, CreditTodayScreen } from './entries';
import { CreditRecordPaymentScreen } from './payment';
import { CreditRemindersScreen } from './reminders';
import { CreditAgingScreen, CreditCollectionRateScreen, CreditExposureScreen } from './reports';
import { CreditRecordSaleScreen } from './sale';
import { CreditBusinessProfileScreen, CreditTermsScreen } from './settings';

export const screens: ScreenTable = {
  ...section('Every day', 'work', {
    dashboard: { title: 'Dashboard', for: 'business', screen: CreditDashboardScreen },
    'record-sale': {
      title: 'Record a sale',
      parent: 'dashboard',
      screen: CreditRecordSaleScreen,
    },
    'record-payment': {
      title: 'Record a payment',
      parent: 'dashboard',
      screen: CreditRecordPaymentScreen,
    },
    'today-sales': { title: 'Today', screen: CreditTodayScreen },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: CreditCustomersScreen },
    'customer-ledger': {
      title: 'Customer ledger',
      parent: 'customers',
      ids: ['customerId'],
      screen: CreditLedgerScreen,
    },
    'customer-statement': {
      title: 'Statement',
      parent: 'customers',
      optional: ['customerId'],
      screen: CreditStatementScreen,
    },
    reminders: { title: 'Reminders', for: 'day', screen: CreditRemindersScreen },
  }),
  ...section('Reports', 'business', {
    exposure: { title: 'Exposure and limits', screen: CreditExposureScreen },
    aging: { title: 'Aging', screen: CreditAgingScreen },
    'collection-rate': { title: 'Collection rate', screen: CreditCollectionRateScreen },
    'all-sales': { title: 'All credit sales', screen: CreditAllSalesScreen },
  }),
  ...section('Business', 'business', {
    void: { title: 'Void or write off', screen: CreditVoidScreen },
    'credit-terms': { title: 'Credit terms', screen: CreditTermsScreen },
    settings: { title: 'Business profile', screen: CreditBusinessProfileScreen },
  }),
};
