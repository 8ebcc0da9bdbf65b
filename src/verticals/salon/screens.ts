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
import { SalonAttendanceScreen, SalonUtilisationScreen } from './office/team';
import { DESK, OWNERS } from './roles';

export const screens: ScreenTable = {
  ...section('Front desk', undefined, {
    salon: { title: 'Dashboard', screen: SalonDashboardOverviewScreen },
    'salon-record': { title: 'Record a session', screen: SalonRecordScreen },
    'salon-overview': { title: 'Today', screen: SalonTodayScreen },
    'salon-diary': { title: 'Diary', screen: SalonDiaryScreen },
    'salon-book': { title: 'Book an appointment', optional: ['date'], screen: SalonBookScreen },
    'salon-walkins': { title: 'Walk-in queue', screen: SalonWalkInScreen },
    // A stylist finds her day under "Today".
    'salon-my-day': { title: 'My day', roles: DESK, screen: SalonMyDiaryScreen },
    'salon-my-earnings': { title: 'My earnings', screen: SalonMyEarningsScreen },
  }),
  'salon-rebook': {
    title: 'Rebook',
    parent: 'salon-overview',
    ids: ['sessionId'],
    optional: ['client', 'service', 'stylist'],
    screen: SalonRebookScreen,
  },
  ...section('Clients', undefined, {
    'salon-clients': { title: 'Clients', screen: SalonClientsScreen },
    'salon-formula': { title: 'Formula cards', screen: SalonFormulaScreen },
    'salon-no-shows': { title: 'No-shows & cancellations', screen: SalonNoShowsScreen },
    'salon-lapsed': { title: 'Lapsed clients', screen: SalonLapsedScreen },
    'salon-messages': { title: 'Messages', screen: SalonMessageScreen },
  }),
  ...section('Selling and stock', undefined, {
    'salon-vouchers': { title: 'Vouchers', screen: SalonVoucherScreen },
    'salon-retail': { title: 'Retail sales', screen: SalonRetailScreen },
    'salon-backbar': { title: 'Back-bar stock', screen: SalonBackBarScreen },
  }),
  ...section('Money', DESK, {
    'salon-shift': { title: 'Close shift', screen: SalonShiftScreen },
    'salon-tips': { title: 'Tips today', screen: SalonTipsScreen },
    'salon-crew-pay': { title: 'Crew pay', screen: SalonCrewPayScreen },
    'salon-variance': { title: 'Variance', roles: OWNERS, screen: SalonVarianceScreen },
    'salon-expenses': { title: 'Expenses', screen: SalonExpenseScreen },
    'salon-profit': { title: 'Profit & Loss', screen: SalonProfitScreen },
  }),
  ...section('Team', undefined, {
    'salon-attendance': { title: 'Attendance', screen: SalonAttendanceScreen },
    'salon-utilisation': { title: 'Utilisation', screen: SalonUtilisationScreen },
    'salon-commission': { title: 'Commission rules', roles: DESK, screen: SalonCommissionScreen },
  }),
  ...section('Set-up', DESK, {
    'salon-services': { title: 'Services', screen: SalonServicesScreen },
    'salon-settings': { title: 'Business settings', screen: SalonSettingsScreen },
    'salon-audit': { title: 'Audit log', screen: SalonAuditScreen },
  }),
};
