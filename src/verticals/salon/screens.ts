/*
 * Lists the salon's screens under the keys that open them, with the title, the people each is for
 * and the component that draws it. The screens are grouped by `section`, whose second argument
 * says who a group is for unless an entry has its own `for`. So expenses are open to a stylist
 * within a business group, while the variance is kept to the owner. The tests hand this same table
 * to `openScreen` and `walk`, so a screen added here is part of what they are given.
 */
import { type ScreenTable, section } from '../../kit';
import { ClientsScreen, LapsedScreen } from './clients/clients';
import { FormulaScreen } from './clients/formula';
import { MessageScreen } from './clients/messages';
import { NoShowsScreen } from './clients/noShows';
import { RebookScreen } from './clients/rebook';
import { BookScreen } from './desk/book';
import { DiaryScreen } from './desk/diary';
import { MyDiaryScreen } from './desk/myDay';
import { RecordScreen } from './desk/record';
import { TodayScreen } from './desk/today';
import { WalkInScreen } from './desk/walkIn';
import { ExpenseScreen } from './money/expenses';
import { CommissionScreen, CrewPayScreen, MyEarningsScreen } from './money/pay';
import { ProfitScreen, VarianceScreen } from './money/reports';
import { RetailScreen } from './money/retail';
import { ShiftScreen, TipsScreen } from './money/shift';
import { VoucherScreen } from './money/vouchers';
import { BackBarScreen } from './office/backBar';
import { AuditScreen, DashboardOverviewScreen } from './office/overview';
import { ServicesScreen } from './office/services';
import { SettingsScreen } from './office/settings';
import { AttendanceScreen, StaffScreen, UtilisationScreen } from './office/team';

/**
 * All groups are spread into one object, so a key must be used once in the whole table: a later
 * one would silently replace an earlier one. The keys are also what the tests open, and some
 * derive the server's path from them, "salon-tips" becoming "/salon/tips", so renaming one reaches
 * further than this table. The rebooking screen stands outside the groups because it is about one
 * session: it needs a `sessionId`, has "Today" as its parent, and can take the client, service and
 * stylist along.
 */
export const screens: ScreenTable = {
  ...section('Front desk', 'work', {
    salon: { title: 'Dashboard', for: 'day', screen: DashboardOverviewScreen },
    'salon-record': { title: 'Record a session', screen: RecordScreen },
    'salon-overview': { title: 'Today', screen: TodayScreen },
    'salon-diary': { title: 'Diary', screen: DiaryScreen },
    'salon-book': { title: 'Book an appointment', optional: ['date'], screen: BookScreen },
    'salon-walkins': { title: 'Walk-in queue', screen: WalkInScreen },
    // A stylist finds her day under "Today".
    'salon-my-day': { title: 'My day', for: 'day', screen: MyDiaryScreen },
    'salon-my-earnings': { title: 'My earnings', screen: MyEarningsScreen },
  }),
  'salon-rebook': {
    title: 'Rebook',
    for: 'work',
    parent: 'salon-overview',
    ids: ['sessionId'],
    optional: ['client', 'service', 'stylist'],
    screen: RebookScreen,
  },
  ...section('Clients', 'work', {
    'salon-clients': { title: 'Clients', screen: ClientsScreen },
    'salon-formula': { title: 'Formula cards', screen: FormulaScreen },
    'salon-no-shows': { title: 'No-shows & cancellations', screen: NoShowsScreen },
    'salon-lapsed': { title: 'Lapsed clients', screen: LapsedScreen },
    'salon-messages': { title: 'Messages', screen: MessageScreen },
  }),
  ...section('Selling and stock', 'work', {
    'salon-vouchers': { title: 'Vouchers', screen: VoucherScreen },
    'salon-retail': { title: 'Retail sales', screen: RetailScreen },
    'salon-backbar': { title: 'Back-bar stock', screen: BackBarScreen },
  }),
  ...section('Money', 'business', {
    'salon-shift': { title: 'Close shift', for: 'day', screen: ShiftScreen },
    'salon-tips': { title: 'Tips today', for: 'day', screen: TipsScreen },
    'salon-crew-pay': { title: 'Crew pay', screen: CrewPayScreen },
    'salon-variance': { title: 'Variance', for: 'owner', screen: VarianceScreen },
    'salon-expenses': { title: 'Expenses', for: 'work', screen: ExpenseScreen },
    'salon-profit': { title: 'Profit & Loss', screen: ProfitScreen },
  }),
  ...section('Team', 'business', {
    'salon-attendance': { title: 'Attendance', for: 'work', screen: AttendanceScreen },
    'salon-staff': { title: 'Staff', for: 'owner', screen: StaffScreen },
    'salon-utilisation': { title: 'Utilisation', for: 'day', screen: UtilisationScreen },
    'salon-commission': { title: 'Commission rules', screen: CommissionScreen },
  }),
  ...section('Set-up', 'business', {
    'salon-services': { title: 'Services', for: 'work', screen: ServicesScreen },
    'salon-settings': { title: 'Business settings', for: 'work', screen: SettingsScreen },
    'salon-audit': { title: 'Audit log', screen: AuditScreen },
  }),
};
