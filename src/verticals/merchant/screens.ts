/*
 * Maps the name of each merchant screen to its title, its component and its place in the menu. The
 * entries are grouped by calls to section, and the groups are spread into one flat table, so a
 * name has to be unique across groups: of two equal keys the later spread wins, and the community
 * screens come last. Within a group, a parent refers to another entry by its key.
 */
import { type ScreenTable, section } from '../../kit';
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

/**
 * The keys are used as plain strings elsewhere: the till gives 'sell' as the place where a sale
 * reopens, and the sell screen links to 'onboarding'. Rename one here and those have to follow.
 * Both entries with menu: false name a parent, as do the three detail entries, whose ids list what
 * they need to be opened with.
 */
export const screens: ScreenTable = {
  ...section('Sell', 'work', {
    sell: { title: 'Sell', screen: SellScreen },
  }),
  ...section('Money', 'business', {
    today: { title: 'Today', for: 'day', screen: TodayScreen },
    history: { title: 'History', screen: HistoryScreen },
    expenses: { title: 'Expenses', for: 'work', screen: ExpensesScreen },
    // What a lender may see of the shop is for its owner to say.
    credit: { title: 'Credit', for: 'owner', screen: CreditMeterScreen },
    consent: {
      title: 'Sharing',
      menu: false,
      parent: 'credit',
      for: 'owner',
      screen: ConsentScreen,
    },
  }),
  ...section('Debts', 'work', {
    debts: { title: 'Debts', screen: DebtsScreen },
    'debt-detail': { title: 'Debt', parent: 'debts', ids: ['id'], screen: DebtScreen },
  }),
  ...section('Shop', 'business', {
    products: { title: 'Products', for: 'work', screen: ProductsScreen },
    listing: { title: 'Listing', screen: ListingScreen },
    offers: { title: 'Offers', screen: OffersScreen },
    customers: { title: 'Customers', screen: CustomersScreen },
    savings: { title: 'Savings group', screen: SavingsScreen },
    'savings-detail': {
      title: 'Savings group',
      parent: 'savings',
      ids: ['id'],
      screen: SavingsGroupScreen,
    },
    jobs: { title: 'Help wanted', screen: JobsScreen },
    'job-detail': { title: 'Job', parent: 'jobs', ids: ['id', 'status'], screen: JobScreen },
    settings: { title: 'Settings', screen: SettingsScreen },
    onboarding: {
      title: 'Set up your shop',
      menu: false,
      parent: 'settings',
      screen: OnboardingScreen,
    },
  }),
  ...communityScreens,
};
