import { type ScreenTable, section } from '../../kit';
import {
  BusinessSettingsScreen,
  PayRatesScreen,
  ProfileScreen,
  StaffListScreen,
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

export const screens: ScreenTable = {
  ...section('Attendance', 'day', {
    Dashboard: { title: 'Dashboard', screen: DashboardScreen },
    ClockInOut: { title: 'Clock in / out', for: 'work', screen: ClockInOutScreen },
    Today: { title: 'Today', for: 'work', screen: TodayScreen },
    WhoIsIn: { title: 'Who is in', for: 'work', screen: WhoIsInScreen },
    History: { title: 'Attendance history', for: 'business', screen: HistoryScreen },
    Late: { title: 'Late arrivals', for: 'business', screen: LateArrivalsScreen },
    Absence: { title: 'Absence log', for: 'business', screen: AbsencesScreen },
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
    Punctuality: { title: 'Punctuality', screen: PunctualityScreen },
    AttendanceRate: { title: 'Attendance rate', screen: AttendanceRateScreen },
    LabourCost: { title: 'Labour cost', screen: LabourCostScreen },
    Overtime: { title: 'Overtime', screen: OvertimeScreen },
  }),
  ...section('Staff', 'owner', { StaffList: { title: 'Staff list', screen: StaffListScreen } }),
  ...section('Settings', 'business', {
    BusinessProfile: { title: 'Business profile', screen: ProfileScreen },
    WorkingHours: { title: 'Working hours & rota', for: 'work', screen: WorkingHoursScreen },
    PayRates: { title: 'Pay rates & rules', screen: PayRatesScreen },
    BusinessSettings: { title: 'Business settings', screen: BusinessSettingsScreen },
  }),
};
