/*
 * Lists the screens of the attendance app by section, with the title and the component of each. A
 * section names who it is for, and a single screen may name somebody else with its own `for`.
 * Screens that show one person also name a parent and the ids they need. The table only ties names
 * to components; loading and further checks of rights happen in the screens themselves.
 */
import { type ScreenTable, section } from '../../kit';
import {
  BusinessSettingsScreen,
  PayRatesScreen,
  ProfileScreen,
  StaffListScreen,
  StaffProfileScreen,
  WorkingHoursScreen,
} from './office';
import {
  AdvancesScreen,
  MyHoursScreen,
  PayrollScreen,
  PayStatementScreen,
  PaySummaryScreen,
} from './pay';
import {
  AbsencesScreen,
  AttendanceRateScreen,
  HistoryScreen,
  HoursVarianceScreen,
  LabourCostScreen,
  LateArrivalsScreen,
  OvertimeScreen,
  PunctualityScreen,
} from './reports';
import { ClockInOutScreen, DashboardScreen, TodayScreen, WhoIsInScreen } from './today';

/**
 * The keys are also the names used to move about: the staff list links to 'StaffProfile' and the
 * pay summary goes to 'PayStatement', so renaming one means changing those calls too. The names in
 * `ids` and `optional` have to match the props of the screen, as `staffId` does. `staffName` is
 * optional because the statement can find its title without it.
 */
export const screens: ScreenTable = {
  ...section('Attendance', 'work', {
    Dashboard: { title: 'Dashboard', screen: DashboardScreen },
    ClockInOut: { title: 'Clock in / out', screen: ClockInOutScreen },
    Today: { title: 'Today', screen: TodayScreen },
    WhoIsIn: { title: 'Who is in', screen: WhoIsInScreen },
    History: { title: 'Attendance history', screen: HistoryScreen },
    Late: { title: 'Late arrivals', screen: LateArrivalsScreen },
    Absence: { title: 'Absence log', screen: AbsencesScreen },
  }),
  // Everybody sees their own pay, and the manager that of all.
  ...section('Pay', 'work', {
    MyHours: { title: 'My hours', screen: MyHoursScreen },
    PaySummary: { title: 'Pay summary', screen: PaySummaryScreen },
    Advances: { title: 'Advances & deductions', screen: AdvancesScreen },
    Payroll: { title: 'Payroll', for: 'business', screen: PayrollScreen },
    PayStatement: {
      title: 'Pay statement',
      parent: 'PaySummary',
      ids: ['staffId'],
      optional: ['staffName'],
      screen: PayStatementScreen,
    },
  }),
  ...section('Reports', 'business', {
    Variance: { title: 'Hours variance', screen: HoursVarianceScreen },
    Punctuality: { title: 'Punctuality', for: 'work', screen: PunctualityScreen },
    AttendanceRate: { title: 'Attendance rate', for: 'work', screen: AttendanceRateScreen },
    LabourCost: { title: 'Labour cost', screen: LabourCostScreen },
    Overtime: { title: 'Overtime', screen: OvertimeScreen },
  }),
  ...section('Staff', 'work', {
    StaffList: { title: 'Staff list', screen: StaffListScreen },
    StaffProfile: {
      title: 'Staff profile',
      parent: 'StaffList',
      ids: ['staffId'],
      screen: StaffProfileScreen,
    },
  }),
  ...section('Settings', 'work', {
    BusinessProfile: { title: 'Business profile', screen: ProfileScreen },
    WorkingHours: { title: 'Working hours & rota', screen: WorkingHoursScreen },
    PayRates: { title: 'Pay rates & rules', for: 'business', screen: PayRatesScreen },
    BusinessSettings: { title: 'Business settings', screen: BusinessSettingsScreen },
  }),
};
