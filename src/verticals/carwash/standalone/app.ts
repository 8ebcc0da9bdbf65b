import { makeTheme, type ScreenTable, type VerticalApp } from '../../../kit';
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
const forOwner = { roles: MANAGERS };
const forDesk = { roles: SUPERVISORS };

const screens: ScreenTable = {
  record: { title: 'New job', menu: 'Jobs', screen: RecordWash },
  today: { title: 'Today’s jobs', menu: 'Jobs', screen: Today },
  queue: { title: 'Queue', menu: 'Jobs', screen: Queue },
  book: { title: 'Bookings', menu: 'Jobs', screen: Bookings },

  money: { title: 'Daily takings', menu: 'Money', screen: Money, ...forDesk },
  owed: { title: 'Credit & arrears', menu: 'Money', screen: Owed, ...forDesk },
  shift: { title: 'Shift & drawer', menu: 'Money', screen: Shift, ...forDesk },
  variance: { title: 'Variance', menu: 'Money', screen: Variance, ...forOwner },

  customers: { title: 'Customers', menu: 'Customers', screen: Customers, ...forOwner },
  accounts: { title: 'Corporate accounts', menu: 'Customers', screen: Accounts, ...forOwner },
  retention: { title: 'Lapsed customers', menu: 'Customers', screen: Retention, ...forOwner },

  commission: { title: 'Commission rules', menu: 'Staff', screen: Commission, ...forOwner },
  crew: { title: 'Crew pay', menu: 'Staff', screen: Crew, ...forOwner },
  'my-jobs': { title: 'My jobs', menu: 'Staff', screen: MyJobs },
  'my-pay': { title: 'My pay', menu: 'Staff', screen: MyPay },

  stock: { title: 'Stock on hand', menu: 'Stock', screen: Stock },

  dashboard: {
    title: 'Dashboard',
    menu: 'Reporting & accounting',
    screen: Dashboard,
    ...forOwner,
  },
  profit: { title: 'Profit & loss', menu: 'Reporting & accounting', screen: Profit, ...forOwner },
  reports: { title: 'Reports', menu: 'Reporting & accounting', screen: Reports, ...forOwner },
  expenses: { title: 'Expenses', menu: 'Reporting & accounting', screen: Expenses, ...forOwner },
  audit: { title: 'Audit log', menu: 'Reporting & accounting', screen: Audit, ...forOwner },

  services: { title: 'Services & prices', menu: 'Settings', screen: Services, ...forOwner },
  classes: { title: 'Vehicle classes', menu: 'Settings', screen: Classes, ...forOwner },
  settings: { title: 'Business settings', menu: 'Settings', screen: Settings },
  datause: { title: 'How your records are used', menu: 'Settings', screen: DataUse },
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
