import { type ScreenTable, section, type VerticalApp } from '../../../kit';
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
  ...section('Tickets', 'work', {
    intake: { title: 'New ticket', screen: Intake },
    'my-jobs': { title: 'My jobs', screen: MyJobs },
    today: { title: 'Today', screen: Today },
    ready: { title: 'Ready for pickup', screen: Ready },
    overdue: { title: 'Overdue', screen: Overdue },
    'on-hand': { title: 'On hand', for: 'business', screen: OnHand },
    shelf: { title: 'Shelf', screen: Shelf },
    rewash: { title: 'Flag for rewash', screen: Rewash },
    damage: { title: 'Record damage', screen: Damage },
    template: { title: 'Customer ticket', screen: Template },
  }),
  ...section('Money', 'business', {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    money: { title: 'Money today', for: 'day', screen: Money },
    shift: { title: 'Close shift', for: 'day', screen: Shift },
    variance: { title: 'Variance report', screen: Variance },
    'record-expense': { title: 'Record expense', screen: RecordExpense },
    profit: { title: 'Profit', screen: Profit },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: Customers },
    accounts: { title: 'Corporate accounts', for: 'business', screen: Accounts },
    prepaid: { title: 'Prepaid packages', screen: Prepaid },
  }),
  ...section('Staff', 'business', {
    output: { title: 'Staff output', screen: Staff },
  }),
  ...section('Shop', 'business', {
    services: { title: 'Services', screen: Services },
    stock: { title: 'Consumables', for: 'work', screen: Stock },
    machines: { title: 'Machines', for: 'day', screen: Maintenance },
  }),

  ...sampleScreens(SAMPLES),
};

/** What a demo link opens: the laundry in a frame of its own. */
export const app: VerticalApp = {
  screens,
  start: 'intake',
  darkMode: true,
  tabs: [
    { key: 'intake', label: 'Take in' },
    { key: 'due', label: 'Due' },
    { key: 'ready', label: 'Ready' },
    { key: 'money', label: 'Money' },
    { key: 'owed', label: 'Owed' },
    { key: 'today', label: 'Today' },
    { key: 'overdue', label: 'Overdue' },
  ],
};
