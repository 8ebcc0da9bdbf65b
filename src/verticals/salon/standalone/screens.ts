import { type ScreenTable, section } from '../../../kit';
import { CalendarScreen, NewAppointmentScreen, RebookingScreen } from './booking';
import { ClientsScreen, LapsedClientsScreen, MessagesScreen } from './clients';
import { AppointmentsScreen, CheckoutScreen } from './desk';
import { DashboardScreen, ProfitScreen, ShiftScreen, TipsScreen, VarianceScreen } from './money';
import { ExpensesScreen, FormulaCardsScreen, ServicesScreen } from './office';
import { BackBarScreen, RetailScreen, VouchersScreen } from './shop';
import {
  AttendanceScreen,
  CommissionRulesScreen,
  CrewPayScreen,
  MyDiaryScreen,
  MyEarningsScreen,
} from './team';

/** Demo links hold these keys, so they stay as they are where a screen has another title by now. */
export const screens: ScreenTable = {
  ...section('Appointments', 'work', {
    appointments: { title: 'Today', screen: AppointmentsScreen },
    calendar: { title: 'Calendar', screen: CalendarScreen },
    book: { title: 'New appointment', screen: NewAppointmentScreen },
    checkout: { title: 'Checkout', screen: CheckoutScreen },
    rebooking: { title: 'Rebooking', screen: RebookingScreen },
  }),
  ...section('Clients', 'work', {
    clients: { title: 'Clients', screen: ClientsScreen },
    audit: { title: 'Formula cards', screen: FormulaCardsScreen },
    owed: { title: 'Lapsed clients', screen: LapsedClientsScreen },
    money: { title: 'Messages', screen: MessagesScreen },
  }),
  ...section('Money', 'day', {
    shift: { title: 'Shift & drawer', screen: ShiftScreen },
    variance: { title: 'Variance', for: 'business', screen: VarianceScreen },
    tips: { title: 'Tips', for: 'business', screen: TipsScreen },
    settings: { title: 'Gift vouchers', for: 'work', screen: VouchersScreen },
  }),
  ...section('Staff', 'work', {
    accounts: { title: 'Attendance', screen: AttendanceScreen },
    staff: { title: 'Crew pay', for: 'business', screen: CrewPayScreen },
    commission: { title: 'Commission', for: 'business', screen: CommissionRulesScreen },
    'my-diary': { title: 'My diary', screen: MyDiaryScreen },
    'my-earnings': { title: 'My earnings', screen: MyEarningsScreen },
  }),
  ...section('Retail & stock', 'work', {
    retail: { title: 'Retail', screen: RetailScreen },
    reports: { title: 'Back-bar stock', screen: BackBarScreen },
  }),
  ...section('Reporting & accounting', 'business', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    profit: { title: 'Profit & loss', screen: ProfitScreen },
    expenses: { title: 'Expenses', screen: ExpensesScreen },
  }),
  ...section('Settings', 'business', {
    services: { title: 'Services & durations', screen: ServicesScreen },
  }),
};
