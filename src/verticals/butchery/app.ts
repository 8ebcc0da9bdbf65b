import { makeTheme, type ScreenTable, section, type VerticalApp } from '../../kit';
import { CarcassStatus, CarcassYield, ReceiveCarcass } from './carcass';
import { Commission, Crew, MyEarnings, MySales, Staff } from './crew';
import { CustomerStatement, Customers, Owed } from './customers';
import { DailyTakings, DayClose, Today, Variance } from './day';
import { Dashboard, Expenses, Profit, Reports } from './reports';
import { RecordSale } from './sell';
import { AnimalTypes, Audit, CutsAndPrices, Settings } from './setup';

export const screens: ScreenTable = {
  ...section('Sales', 'work', {
    'record-sale': { title: 'Record Sale', screen: RecordSale },
    today: { title: 'Today', for: 'day', screen: Today },
  }),
  ...section('Carcass', 'work', {
    'receive-carcass': { title: 'Receive Carcass', screen: ReceiveCarcass },
    'carcass-status': { title: 'Carcass Status', screen: CarcassStatus },
  }),
  ...section('Money', 'day', {
    money: { title: 'Daily Takings', for: 'business', screen: DailyTakings },
    owed: { title: 'Credit & Arrears', screen: Owed },
    'day-close': { title: 'Close Day', screen: DayClose },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Credit Customers', screen: Customers },
    'customer-statement': {
      title: 'Customer Statement',
      optional: ['id'],
      screen: CustomerStatement,
    },
  }),
  ...section('Reports', 'business', {
    dashboard: { title: 'Dashboard', for: 'day', screen: Dashboard },
    profit: { title: 'Profit & Loss', screen: Profit },
    yield: { title: 'Carcass Yield', screen: CarcassYield },
    variance: { title: 'Variance', screen: Variance },
    reports: { title: 'Reports Hub', screen: Reports },
    expenses: { title: 'Expenses', screen: Expenses },
  }),
  ...section('Staff', 'work', {
    'staff-roles': { title: 'Staff & Roles', for: 'owner', screen: Staff },
    commission: { title: 'Commission Rules', for: 'business', screen: Commission },
    crew: { title: 'Crew Pay', for: 'business', screen: Crew },
    'my-sales': { title: 'My Sales', screen: MySales },
    'my-earnings': { title: 'My Earnings', screen: MyEarnings },
  }),
  ...section('Settings', 'business', {
    cuts: { title: 'Cuts & Prices', screen: CutsAndPrices },
    animals: { title: 'Animal Types', screen: AnimalTypes },
    settings: { title: 'Business Settings', screen: Settings },
  }),
  ...section('Compliance', 'business', { audit: { title: 'Audit Log', screen: Audit } }),
};

export const app: VerticalApp = {
  screens,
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
