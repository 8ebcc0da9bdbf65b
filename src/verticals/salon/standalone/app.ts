import type { ScreenTable, VerticalApp } from '../../../kit';
import { Calendar, NewAppointment, Rebooking } from './booking';
import { Clients, LapsedClients, Messages } from './clients';
import { Appointments, Checkout } from './desk';
import { Dashboard, Profit, Shift, Tips, Variance } from './money';
import { Expenses, FormulaCards, Services } from './office';
import { BackBar, Retail, Vouchers } from './shop';
import { Attendance, CommissionRules, CrewPay, MyDiary, MyEarnings } from './team';

const screens: ScreenTable = {
  appointments: { title: 'Today', menu: 'Appointments', screen: Appointments },
  calendar: { title: 'Calendar', menu: 'Appointments', screen: Calendar },
  book: { title: 'New appointment', menu: 'Appointments', screen: NewAppointment },
  checkout: { title: 'Checkout', menu: 'Appointments', screen: Checkout },
  rebooking: { title: 'Rebooking', menu: 'Appointments', screen: Rebooking },

  clients: { title: 'Clients', menu: 'Clients', screen: Clients },
  audit: { title: 'Formula cards', menu: 'Clients', screen: FormulaCards },
  owed: { title: 'Lapsed clients', menu: 'Clients', screen: LapsedClients },
  money: { title: 'Messages', menu: 'Clients', screen: Messages },

  shift: { title: 'Shift & drawer', menu: 'Money', screen: Shift },
  variance: { title: 'Variance', menu: 'Money', screen: Variance },
  tips: { title: 'Tips', menu: 'Money', screen: Tips },
  settings: { title: 'Gift vouchers', menu: 'Money', screen: Vouchers },

  accounts: { title: 'Attendance', menu: 'Staff', screen: Attendance },
  'crew-pay': { title: 'Crew pay', menu: 'Staff', screen: CrewPay },
  commission: { title: 'Commission', menu: 'Staff', screen: CommissionRules },
  'my-diary': { title: 'My diary', menu: 'Staff', screen: MyDiary },
  'my-earnings': { title: 'My earnings', menu: 'Staff', screen: MyEarnings },

  retail: { title: 'Retail', menu: 'Retail & stock', screen: Retail },
  reports: { title: 'Back-bar stock', menu: 'Retail & stock', screen: BackBar },

  dashboard: { title: 'Dashboard', menu: 'Reporting & accounting', screen: Dashboard },
  profit: { title: 'Profit & loss', menu: 'Reporting & accounting', screen: Profit },
  expenses: { title: 'Expenses', menu: 'Reporting & accounting', screen: Expenses },

  services: { title: 'Services & durations', menu: 'Settings', screen: Services },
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
