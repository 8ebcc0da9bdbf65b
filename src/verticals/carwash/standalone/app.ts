import { makeTheme, type ScreenTable, section, type VerticalApp } from '../../../kit';
import { RecordScreen } from '../record';
import { Audit, DataUse, Settings } from './business';
import { Accounts, Customers, Retention } from './customers';
import { Bookings, Queue, Today } from './day';
import { Dashboard, Profit, Reports, Variance } from './figures';
import { Money, Owed, Shift } from './money';
import { Classes, Services } from './prices';
import { Commission, Crew, MyJobs, MyPay, Staff } from './staff';
import { Expenses, Stock } from './stock';

const screens: ScreenTable = {
  ...section('Jobs', 'work', {
    record: { title: 'New job', screen: RecordScreen },
    today: { title: 'Today’s jobs', screen: Today },
    queue: { title: 'Queue', screen: Queue },
    book: { title: 'Bookings', screen: Bookings },
  }),
  ...section('Money', 'day', {
    money: { title: 'Daily takings', screen: Money },
    owed: { title: 'Credit & arrears', screen: Owed },
    shift: { title: 'Shift & drawer', screen: Shift },
    variance: { title: 'Variance', for: 'business', screen: Variance },
  }),
  ...section('Customers', 'business', {
    customers: { title: 'Customers', screen: Customers },
    accounts: { title: 'Corporate accounts', screen: Accounts },
    retention: { title: 'Lapsed customers', screen: Retention },
  }),
  ...section('Staff', 'business', {
    staff: { title: 'Staff & roles', screen: Staff },
    commission: { title: 'Commission rules', screen: Commission },
    crew: { title: 'Crew pay', screen: Crew },
    'my-jobs': { title: 'My jobs', for: 'work', screen: MyJobs },
    'my-pay': { title: 'My pay', for: 'work', screen: MyPay },
  }),
  ...section('Stock', 'work', {
    stock: { title: 'Stock on hand', screen: Stock },
  }),
  ...section('Reporting & accounting', 'business', {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    profit: { title: 'Profit & loss', screen: Profit },
    reports: { title: 'Reports', screen: Reports },
    expenses: { title: 'Expenses', screen: Expenses },
    audit: { title: 'Audit log', screen: Audit },
  }),
  ...section('Settings', 'business', {
    services: { title: 'Services & prices', screen: Services },
    classes: { title: 'Vehicle classes', screen: Classes },
    settings: { title: 'Business settings', screen: Settings },
    datause: { title: 'How your records are used', for: 'owner', screen: DataUse },
  }),
};

/** What a demo link opens: the car wash in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'record',
  darkMode: true,
  theme: mode => makeTheme(mode, '#22C55E', 'grey'),
  tabs: [
    { key: 'record', label: 'Record' },
    { key: 'today', label: 'Today' },
    { key: 'money', label: 'Money' },
    { key: 'owed', label: 'Owed' },
    { key: 'queue', label: 'Queue' },
    { key: 'shift', label: 'Shift' },
    { key: 'book', label: 'Book' },
  ],
};
