import type { ScreenTable } from '../../kit';
import { communityScreens } from './community/shopScreens';
import { ConsentScreen, CreditMeterScreen } from './credit';
import { CustomersScreen } from './customers';
import { DebtScreen, DebtsScreen } from './debts';
import { ExpensesScreen } from './expenses';
import { HistoryScreen } from './history';
import { JobScreen, JobsScreen } from './jobs';
import { ListingScreen } from './listing';
import { OffersScreen } from './offers';
import { OnboardingScreen } from './onboarding';
import { ProductsScreen } from './products';
import { SavingsGroupScreen, SavingsScreen } from './savings';
import { SellScreen } from './sell/sell';
import { SettingsScreen } from './settings';
import { TodayScreen } from './today';
import { OWNERS } from './who';

const shop = { menu: 'Shop', roles: OWNERS };

export const screens: ScreenTable = {
  sell: { title: 'Sell', menu: 'Sell', screen: SellScreen },
  products: { title: 'Products', menu: 'Sell', screen: ProductsScreen },

  today: { title: 'Today', menu: 'Money', screen: TodayScreen },
  history: { title: 'History', menu: 'Money', roles: OWNERS, screen: HistoryScreen },
  expenses: { title: 'Expenses', menu: 'Money', screen: ExpensesScreen },
  credit: { title: 'Credit', menu: 'Money', roles: OWNERS, screen: CreditMeterScreen },
  consent: { title: 'Sharing', parent: 'credit', roles: OWNERS, screen: ConsentScreen },

  debts: { title: 'Debts', menu: 'Debts', screen: DebtsScreen },
  'debt-detail': { title: 'Debt', parent: 'debts', ids: ['id'], screen: DebtScreen },

  listing: { title: 'Listing', ...shop, screen: ListingScreen },
  offers: { title: 'Offers', ...shop, screen: OffersScreen },
  customers: { title: 'Customers', ...shop, screen: CustomersScreen },
  savings: { title: 'Savings group', ...shop, screen: SavingsScreen },
  'savings-detail': {
    title: 'Savings group',
    parent: 'savings',
    roles: OWNERS,
    ids: ['id'],
    screen: SavingsGroupScreen,
  },
  jobs: { title: 'Help wanted', ...shop, screen: JobsScreen },
  'job-detail': {
    title: 'Job',
    parent: 'jobs',
    roles: OWNERS,
    ids: ['id', 'status'],
    screen: JobScreen,
  },
  settings: { title: 'Settings', ...shop, screen: SettingsScreen },
  onboarding: {
    title: 'Set up your shop',
    parent: 'settings',
    roles: OWNERS,
    screen: OnboardingScreen,
  },

  ...communityScreens,
};
