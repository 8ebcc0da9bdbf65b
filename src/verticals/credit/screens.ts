import type { ScreenTable } from '../../kit';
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
  dashboard: { title: 'Dashboard', menu: 'Every day', screen: CreditDashboardScreen },
  'record-sale': {
    title: 'Record a sale',
    menu: 'Every day',
    parent: 'dashboard',
    optional: ['name', 'phone'],
    screen: CreditRecordSaleScreen,
  },
  'record-payment': {
    title: 'Record a payment',
    menu: 'Every day',
    parent: 'dashboard',
    optional: ['customerId'],
    screen: CreditRecordPaymentScreen,
  },
  'today-sales': { title: 'Today', menu: 'Every day', screen: CreditTodayScreen },
  customers: { title: 'Customers', menu: 'Customers', screen: CreditCustomersScreen },
  'customer-ledger': {
    title: 'Customer ledger',
    parent: 'customers',
    ids: ['customerId'],
    screen: CreditLedgerScreen,
  },
  'customer-statement': {
    title: 'Statement',
    menu: 'Customers',
    parent: 'customers',
    optional: ['customerId'],
    screen: CreditStatementScreen,
  },
  reminders: { title: 'Reminders', menu: 'Customers', screen: CreditRemindersScreen },
  exposure: { title: 'Exposure and limits', menu: 'Reports', screen: CreditExposureScreen },
  aging: { title: 'Aging', menu: 'Reports', screen: CreditAgingScreen },
  'collection-rate': {
    title: 'Collection rate',
    menu: 'Reports',
    screen: CreditCollectionRateScreen,
  },
  'all-sales': { title: 'All credit sales', menu: 'Reports', screen: CreditAllSalesScreen },
  void: { title: 'Void or write off', menu: 'Business', screen: CreditVoidScreen },
  'credit-terms': { title: 'Credit terms', menu: 'Business', screen: CreditTermsScreen },
  settings: { title: 'Business profile', menu: 'Business', screen: CreditBusinessProfileScreen },
};
