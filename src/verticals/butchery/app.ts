import { makeTheme, type ScreenTable, type VerticalApp } from '../../kit';
import { CarcassStatus, CarcassYield, ReceiveCarcass } from './carcass';
import { Commission, Crew, MyEarnings, MySales } from './crew';
import { CustomerStatement, Customers, Owed } from './customers';
import { DailyTakings, DayClose, Today, Variance } from './day';
import { Dashboard, Expenses, Profit, Reports } from './reports';
import { RecordSale } from './sell';
import { AnimalTypes, Audit, CutsAndPrices, Settings } from './setup';

export const screens: ScreenTable = {
  'record-sale': { title: 'Record Sale', menu: 'Sales', screen: RecordSale },
  today: { title: 'Today', menu: 'Sales', screen: Today },

  'receive-carcass': { title: 'Receive Carcass', menu: 'Carcass', screen: ReceiveCarcass },
  'carcass-status': { title: 'Carcass Status', menu: 'Carcass', screen: CarcassStatus },

  money: { title: 'Daily Takings', menu: 'Money', screen: DailyTakings },
  owed: { title: 'Credit & Arrears', menu: 'Money', screen: Owed },
  'day-close': { title: 'Close Day', menu: 'Money', screen: DayClose },

  customers: { title: 'Credit Customers', menu: 'Customers', screen: Customers },
  'customer-statement': {
    title: 'Customer Statement',
    menu: 'Customers',
    optional: ['id'],
    screen: CustomerStatement,
  },

  dashboard: { title: 'Dashboard', menu: 'Reports', screen: Dashboard },
  profit: { title: 'Profit & Loss', menu: 'Reports', screen: Profit },
  yield: { title: 'Carcass Yield', menu: 'Reports', screen: CarcassYield },
  variance: { title: 'Variance', menu: 'Reports', screen: Variance },
  reports: { title: 'Reports Hub', menu: 'Reports', screen: Reports },
  expenses: { title: 'Expenses', menu: 'Reports', screen: Expenses },

  commission: { title: 'Commission Rules', menu: 'Staff', screen: Commission },
  crew: { title: 'Crew Pay', menu: 'Staff', screen: Crew },
  'my-sales': { title: 'My Sales', menu: 'Staff', screen: MySales },
  'my-earnings': { title: 'My Earnings', menu: 'Staff', screen: MyEarnings },

  cuts: { title: 'Cuts & Prices', menu: 'Settings', screen: CutsAndPrices },
  animals: { title: 'Animal Types', menu: 'Settings', screen: AnimalTypes },
  settings: { title: 'Business Settings', menu: 'Settings', screen: Settings },

  audit: { title: 'Audit Log', menu: 'Compliance', screen: Audit },
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles', menu: 'Staff' },
  start: 'dashboard',
  cta: { label: 'Record Sale', target: 'record-sale' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'record-sale', label: 'Sell' },
    { key: 'today', label: 'Today' },
    { key: 'carcass-status', label: 'Carcasses' },
    { key: 'owed', label: 'Owed' },
  ],
  theme: mode => makeTheme(mode, '#B91C1C'),
};
