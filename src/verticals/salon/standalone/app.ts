import { type ScreenTable, section, type VerticalApp } from '../../../kit';
import { Calendar, NewAppointment, Rebooking } from './booking';
import { Clients, LapsedClients, Messages } from './clients';
import { Appointments, Checkout } from './desk';
import { Dashboard, Profit, Shift, Tips, Variance } from './money';
import { Expenses, FormulaCards, Services } from './office';
import { BackBar, Retail, Vouchers } from './shop';
import { Attendance, CommissionRules, CrewPay, MyDiary, MyEarnings } from './team';

/** Demo links hold these keys, so they stay as they are where a screen has another title by now. */
const screens: ScreenTable = {
  ...section('Appointments', 'work', {
    appointments: { title: 'Today', screen: Appointments },
    calendar: { title: 'Calendar', screen: Calendar },
    book: { title: 'New appointment', screen: NewAppointment },
    checkout: { title: 'Checkout', screen: Checkout },
    rebooking: { title: 'Rebooking', screen: Rebooking },
  }),
  ...section('Clients', 'work', {
    clients: { title: 'Clients', screen: Clients },
    audit: { title: 'Formula cards', screen: FormulaCards },
    owed: { title: 'Lapsed clients', for: 'day', screen: LapsedClients },
    money: { title: 'Messages', for: 'day', screen: Messages },
  }),
  ...section('Money', 'day', {
    shift: { title: 'Shift & drawer', screen: Shift },
    variance: { title: 'Variance', for: 'business', screen: Variance },
    tips: { title: 'Tips', for: 'business', screen: Tips },
    settings: { title: 'Gift vouchers', for: 'work', screen: Vouchers },
  }),
  ...section('Staff', 'work', {
    accounts: { title: 'Attendance', screen: Attendance },
    'crew-pay': { title: 'Crew pay', for: 'business', screen: CrewPay },
    commission: { title: 'Commission', for: 'business', screen: CommissionRules },
    'my-diary': { title: 'My diary', screen: MyDiary },
    'my-earnings': { title: 'My earnings', screen: MyEarnings },
  }),
  ...section('Retail & stock', 'work', {
    retail: { title: 'Retail', screen: Retail },
    reports: { title: 'Back-bar stock', screen: BackBar },
  }),
  ...section('Reporting & accounting', 'business', {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    profit: { title: 'Profit & loss', screen: Profit },
    expenses: { title: 'Expenses', screen: Expenses },
  }),
  ...section('Settings', 'business', {
    services: { title: 'Services & durations', screen: Services },
  }),
};

/** What a demo link opens: the salon in a frame of its own. */
export const app: VerticalApp = {
  screens,
  start: 'appointments',
  darkMode: true,
  tabs: [
    { key: 'appointments', label: 'Diary' },
    { key: 'calendar', label: 'Calendar' },
    { key: 'book', label: 'New' },
    { key: 'checkout', label: 'Checkout' },
    { key: 'shift', label: 'Shift' },
  ],
};
