/*
 * Gathers the job costing screens into one table, from a route name to its title, its component
 * and the parameters it takes. Each section adds its entries by spreading them into the same
 * object. Screens elsewhere move about by these names, as the report rows do with
 * `go('jc-job-detail', ...)`, so a renamed key has to be changed at every such call too.
 */
import { type ScreenTable, section } from '../../kit';
import { MaterialsScreen, SettingsScreen, StaffScreen, TemplatesScreen } from './catalogue';
import { AllJobsScreen, JobDetailScreen, TodayScreen } from './jobs';
import { CloseDayScreen, DepositsScreen, ExpensesScreen, MoneyScreen, OwedScreen } from './money';
import { CustomerDetailScreen, CustomersScreen, DashboardScreen } from './office';
import { QuoteScreen } from './quote';
import { BelowQuoteScreen, PriceImpactScreen, ProfitabilityScreen, ProfitScreen } from './reports';
import { MyHoursScreen, MyJobsScreen } from './workers';

/**
 * Keys must differ across all sections, since a later spread silently replaces an earlier entry of
 * the same name. The names in `ids` are those that callers pass: a job is opened with `{ jobId: id
 * }`. A `parent` has to be a key of this table as well. An entry can carry a `for` of its own
 * beside the one given to its section, as Below Quote and Price Impact do with 'work' among the
 * 'business' reports.
 */
export const screens: ScreenTable = {
  ...section('Jobs', 'work', {
    'jc-dashboard': { title: 'Dashboard', for: 'day', screen: DashboardScreen },
    'jc-quote': { title: 'Quote a Job', screen: QuoteScreen },
    'jc-today': { title: "Today's Jobs", screen: TodayScreen },
    'jc-all-jobs': { title: 'All Jobs', optional: ['state'], screen: AllJobsScreen },
    'jc-customers': { title: 'Customers', screen: CustomersScreen },
    'jc-job-detail': {
      title: 'Job',
      parent: 'jc-today',
      ids: ['jobId'],
      screen: JobDetailScreen,
    },
    'jc-customer-detail': {
      title: 'Customer',
      parent: 'jc-customers',
      ids: ['customerId'],
      screen: CustomerDetailScreen,
    },
  }),
  ...section('Money', 'work', {
    'jc-money': { title: 'Money', for: 'day', screen: MoneyScreen },
    'jc-owed': { title: 'Owed', screen: OwedScreen },
    'jc-expenses': { title: 'Expenses', screen: ExpensesScreen },
    'jc-deposits': { title: 'Deposits Held', screen: DepositsScreen },
    'jc-close-day': { title: 'Close the Day', for: 'day', screen: CloseDayScreen },
  }),
  ...section('Reports', 'business', {
    'jc-below-quote': { title: 'Below Quote', for: 'work', screen: BelowQuoteScreen },
    'jc-profitability': { title: 'Profitability', screen: ProfitabilityScreen },
    'jc-profit': { title: 'Profit Report', screen: ProfitScreen },
    'jc-price-impact': { title: 'Price Impact', for: 'work', screen: PriceImpactScreen },
  }),
  ...section('My work', 'work', {
    'jc-my-jobs': { title: 'My Jobs', screen: MyJobsScreen },
    'jc-my-hours': { title: 'My Hours', screen: MyHoursScreen },
  }),
  ...section('Set up', 'work', {
    'jc-materials': { title: 'Materials', screen: MaterialsScreen },
    'jc-templates': { title: 'Templates', screen: TemplatesScreen },
    'jc-staff': { title: 'Staff & Rates', screen: StaffScreen },
    'jc-settings': { title: 'Settings', screen: SettingsScreen },
  }),
};
