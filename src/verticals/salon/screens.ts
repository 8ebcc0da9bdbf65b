import { type ScreenTable, section } from '../../kit';
import { SalonClientsScreen, SalonLapsedScreen } from './clients/clients';
import { SalonFormulaScreen } from './clients/formula';
import { SalonMessageScreen } from './clients/messages';
import { SalonNoShowsScreen } from './clients/noShows';
import { SalonRebookScreen } from './clients/rebook';
import { SalonBookScreen } from './desk/book';
import { SalonDiaryScreen } from './desk/diary';
import { SalonMyDiaryScreen } from './desk/myDay';
import { SalonRecordScreen } from './desk/record';
import { SalonTodayScreen } from './desk/today';
import { SalonWalkInScreen } from './desk/walkIn';
import { SalonExpenseScreen } from './money/expenses';
import { SalonCommissionScreen, SalonCrewPayScreen, SalonMyEarningsScreen } from './money/pay';
import { SalonProfitScreen, SalonVarianceScreen } from './money/reports';
import { SalonRetailScreen } from './money/retail';
import { SalonShiftScreen, SalonTipsScreen } from './money/shift';
import { SalonVoucherScreen } from './money/vouchers';
import { SalonBackBarScreen } from './office/backBar';
import { SalonAuditScreen, SalonDashboardOverviewScreen } from './office/overview';
import { SalonServicesScreen } from './office/services';
import { SalonSettingsScreen } from './office/settings';
import { SalonAttendanceScreen, SalonStaffScreen, SalonUtilisationScreen } from './office/team';

export const screens: ScreenTable = {
  ...section('Front desk', 'work', {
    salon: { title: 'Dashboard', for: 'day', screen: SalonDashboardOverviewScreen },
    'salon-record': { title: 'Record a session', screen: SalonRecordScreen },
    'salon-overview': { title: 'Today', screen: SalonTodayScreen },
    'salon-diary': { title: 'Diary', screen: SalonDiaryScreen },
    'salon-book': { title: 'Book an appointment', optional: ['date'], screen: SalonBookScreen },
    'salon-walkins': { title: 'Walk-in queue', screen: SalonWalkInScreen },
    // A stylist finds her day under "Today".
    'salon-my-day': { title: 'My day', for: 'day', screen: SalonMyDiaryScreen },
    'salon-my-earnings': { title: 'My earnings', screen: SalonMyEarningsScreen },
  }),
  'salon-rebook': {
    title: 'Rebook',
    for: 'work',
    parent: 'salon-overview',
    ids: ['sessionId'],
    optional: ['client', 'service', 'stylist'],
    screen: SalonRebookScreen,
  },
  ...section('Clients', 'work', {
    'salon-clients': { title: 'Clients', screen: SalonClientsScreen },
    'salon-formula': { title: 'Formula cards', screen: SalonFormulaScreen },
    'salon-no-shows': { title: 'No-shows & cancellations', for: 'day', screen: SalonNoShowsScreen },
    'salon-lapsed': { title: 'Lapsed clients', for: 'day', screen: SalonLapsedScreen },
    'salon-messages': { title: 'Messages', for: 'day', screen: SalonMessageScreen },
  }),
  ...section('Selling and stock', 'work', {
    'salon-vouchers': { title: 'Vouchers', screen: SalonVoucherScreen },
    'salon-retail': { title: 'Retail sales', screen: SalonRetailScreen },
    'salon-backbar': { title: 'Back-bar stock', screen: SalonBackBarScreen },
  }),
  ...section('Money', 'business', {
    'salon-shift': { title: 'Close shift', for: 'day', screen: SalonShiftScreen },
    'salon-tips': { title: 'Tips today', for: 'day', screen: SalonTipsScreen },
    'salon-crew-pay': { title: 'Crew pay', screen: SalonCrewPayScreen },
    'salon-variance': { title: 'Variance', screen: SalonVarianceScreen },
    'salon-expenses': { title: 'Expenses', screen: SalonExpenseScreen },
    'salon-profit': { title: 'Profit & Loss', screen: SalonProfitScreen },
  }),
  ...section('Team', 'business', {
    'salon-attendance': { title: 'Attendance', for: 'work', screen: SalonAttendanceScreen },
    'salon-staff': { title: 'Staff', for: 'owner', screen: SalonStaffScreen },
    'salon-utilisation': { title: 'Utilisation', screen: SalonUtilisationScreen },
    'salon-commission': { title: 'Commission rules', screen: SalonCommissionScreen },
  }),
  ...section('Set-up', 'business', {
    'salon-services': { title: 'Services', screen: SalonServicesScreen },
    'salon-settings': { title: 'Business settings', screen: SalonSettingsScreen },
    'salon-audit': { title: 'Audit log', screen: SalonAuditScreen },
  }),
};
