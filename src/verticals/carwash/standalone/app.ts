import { makeTheme, type ScreenTable, section, type VerticalApp } from '../../../kit';
import { MANAGERS, SUPERVISORS } from '../roles';
import { Audit, DataUse, Settings } from './business';
import { Accounts, Customers, Retention } from './customers';
import { Bookings, Queue, Today } from './day';
import { Dashboard, Profit, Reports, Variance } from './figures';
import { Money, Owed, Shift } from './money';
import { Classes, Services } from './prices';
import { RecordWash } from './record';
import { Commission, Crew, MyJobs, MyPay } from './staff';
import { Expenses, Stock } from './stock';

/** Only the owner sees all the money and sets prices; a supervisor settles and closes the day. */
const screens: ScreenTable = {
  ...section('Jobs', undefined, {
    record: { title: 'New job', screen: RecordWash },
    today: { title: 'Today’s jobs', screen: Today },
    queue: { title: 'Queue', screen: Queue },
    book: { title: 'Bookings', screen: Bookings },
  }),
  ...section('Money', undefined, {
    money: { title: 'Daily takings', roles: SUPERVISORS, screen: Money },
    owed: { title: 'Credit & arrears', roles: SUPERVISORS, screen: Owed },
    shift: { title: 'Shift & drawer', roles: SUPERVISORS, screen: Shift },
    variance: { title: 'Variance', roles: MANAGERS, screen: Variance },
  }),
  ...section('Customers', MANAGERS, {
    customers: { title: 'Customers', screen: Customers },
    accounts: { title: 'Corporate accounts', screen: Accounts },
    retention: { title: 'Lapsed customers', screen: Retention },
  }),
  ...section('Staff', undefined, {
    commission: { title: 'Commission rules', roles: MANAGERS, screen: Commission },
    crew: { title: 'Crew pay', roles: MANAGERS, screen: Crew },
    'my-jobs': { title: 'My jobs', screen: MyJobs },
    'my-pay': { title: 'My pay', screen: MyPay },
  }),
  stock: { title: 'Stock on hand', menu: 'Stock', screen: Stock },
  ...section('Reporting & accounting', MANAGERS, {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    profit: { title: 'Profit & loss', screen: Profit },
    reports: { title: 'Reports', screen: Reports },
    expenses: { title: 'Expenses', screen: Expenses },
    audit: { title: 'Audit log', screen: Audit },
  }),
  ...section('Settings', undefined, {
    services: { title: 'Services & prices', roles: MANAGERS, screen: Services },
    classes: { title: 'Vehicle classes', roles: MANAGERS, screen: Classes },
    settings: { title: 'Business settings', screen: Settings },
    datause: { title: 'How your records are used', screen: DataUse },
  }),
};

/** What a demo link opens: the car wash in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & roles', menu: 'Staff' },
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
