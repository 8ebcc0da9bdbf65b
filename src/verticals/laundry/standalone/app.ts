import type { ScreenTable, VerticalApp } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { Accounts, Customers } from './customers';
import { Dashboard, Money } from './dashboard';
import { RecordExpense } from './expenses';
import { Intake } from './intake';
import { Maintenance } from './machines';
import { Damage, Rewash } from './mishaps';
import { Overdue, Ready } from './notify';
import { Prepaid } from './prepaid';
import { Profit } from './profit';
import { SAMPLES } from './samples';
import { Services } from './services';
import { OnHand, Shelf } from './shelf';
import { Shift, Variance } from './shift';
import { Staff } from './staff';
import { Stock } from './stock';
import { Template } from './template';
import { MyJobs, Today } from './tickets';

const screens: ScreenTable = {
  intake: { title: 'New ticket', menu: 'Tickets', screen: Intake },
  'my-jobs': { title: 'My jobs', menu: 'Tickets', screen: MyJobs },
  today: { title: 'Today', menu: 'Tickets', screen: Today },
  ready: { title: 'Ready for pickup', menu: 'Tickets', screen: Ready },
  overdue: { title: 'Overdue', menu: 'Tickets', screen: Overdue },
  'on-hand': { title: 'On hand', menu: 'Tickets', screen: OnHand },
  shelf: { title: 'Shelf', menu: 'Tickets', screen: Shelf },
  rewash: { title: 'Flag for rewash', menu: 'Tickets', screen: Rewash },
  damage: { title: 'Record damage', menu: 'Tickets', screen: Damage },
  template: { title: 'Customer ticket', menu: 'Tickets', screen: Template },

  dashboard: { title: 'Dashboard', menu: 'Money', screen: Dashboard },
  money: { title: 'Money today', menu: 'Money', screen: Money },
  shift: { title: 'Close shift', menu: 'Money', screen: Shift },
  variance: { title: 'Variance report', menu: 'Money', screen: Variance },
  'record-expense': { title: 'Record expense', menu: 'Money', screen: RecordExpense },
  profit: { title: 'Profit', menu: 'Money', screen: Profit },

  customers: { title: 'Customers', menu: 'Customers', screen: Customers },
  accounts: { title: 'Corporate accounts', menu: 'Customers', screen: Accounts },
  prepaid: { title: 'Prepaid packages', menu: 'Customers', screen: Prepaid },

  output: { title: 'Staff output', menu: 'Staff', screen: Staff },

  services: { title: 'Services', menu: 'Shop', screen: Services },
  stock: { title: 'Consumables', menu: 'Shop', screen: Stock },
  machines: { title: 'Machines', menu: 'Shop', screen: Maintenance },

  ...sampleScreens(SAMPLES, 'laundry'),
};

/** What a demo link opens: the laundry in a frame of its own. */
export const app: VerticalApp = {
  screens,
  start: 'intake',
  darkMode: true,
  tabs: [
    { key: 'intake', label: 'Take in' },
    { key: 'ready', label: 'Ready' },
    { key: 'money', label: 'Money' },
    { key: 'today', label: 'Today' },
    { key: 'overdue', label: 'Overdue' },
  ],
};
