import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { HourlyRates, Materials, Settings, Templates } from './catalogue';
import { AllJobs, JobDetail, Today } from './jobs';
import { theme } from './looks';
import { CloseDay, Deposits, Expenses, Money, Owed } from './money';
import { CustomerDetail, Customers, Dashboard } from './office';
import { Quote } from './quote';
import { BelowQuote, PriceImpact, Profit, Profitability } from './reports';
import { MyHours, MyJobs } from './workers';

export const screens: ScreenTable = {
  ...section('Jobs', 'day', {
    'jc-dashboard': { title: 'Dashboard', screen: Dashboard },
    'jc-quote': { title: 'Quote a Job', screen: Quote },
    'jc-today': { title: "Today's Jobs", screen: Today },
    'jc-all-jobs': { title: 'All Jobs', optional: ['state'], screen: AllJobs },
    'jc-customers': { title: 'Customers', screen: Customers },
    'jc-job-detail': {
      title: 'Job',
      for: 'work',
      parent: 'jc-today',
      ids: ['jobId'],
      screen: JobDetail,
    },
    'jc-customer-detail': {
      title: 'Customer',
      parent: 'jc-customers',
      ids: ['customerId'],
      screen: CustomerDetail,
    },
  }),
  ...section('Money', 'day', {
    'jc-money': { title: 'Money', for: 'business', screen: Money },
    'jc-owed': { title: 'Owed', screen: Owed },
    'jc-expenses': { title: 'Expenses', for: 'business', screen: Expenses },
    'jc-deposits': { title: 'Deposits Held', screen: Deposits },
    'jc-close-day': { title: 'Close the Day', screen: CloseDay },
  }),
  ...section('Reports', 'business', {
    'jc-below-quote': { title: 'Below Quote', screen: BelowQuote },
    'jc-profitability': { title: 'Profitability', screen: Profitability },
    'jc-profit': { title: 'Profit Report', screen: Profit },
    'jc-price-impact': { title: 'Price Impact', screen: PriceImpact },
  }),
  ...section('My work', 'work', {
    'jc-my-jobs': { title: 'My Jobs', screen: MyJobs },
    'jc-my-hours': { title: 'My Hours', screen: MyHours },
  }),
  ...section('Set up', 'business', {
    'jc-materials': { title: 'Materials', screen: Materials },
    'jc-templates': { title: 'Templates', screen: Templates },
    'jc-staff': { title: 'Hourly Rates', screen: HourlyRates },
    'jc-settings': { title: 'Settings', screen: Settings },
  }),
};

export const app: VerticalApp = {
  screens,
  staff: { menu: 'Set up' },
  theme,
  start: 'jc-dashboard',
  cta: { label: 'Quote a Job', target: 'jc-quote' },
  tabs: [
    { key: 'jc-dashboard', label: 'Home' },
    { key: 'jc-today', label: 'Today' },
    { key: 'jc-money', label: 'Money' },
    { key: 'jc-customers', label: 'Customers' },
  ],
};
