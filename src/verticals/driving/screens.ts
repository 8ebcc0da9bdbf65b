import type { ScreenTable } from '../../kit';
import { DashboardScreen } from './dashboard';
import { NewStudentScreen } from './enrol';
import { FuelLogScreen } from './fuel';
import {
  CommissionRulesScreen,
  InstructorEarningsScreen,
  InstructorLessonLogScreen,
  LessonFeeReconScreen,
  StaffRegisterScreen,
} from './instructors';
import { AttendanceScreen, TodayLessonsScreen, WeeklyScheduleScreen } from './lessons';
import { BulkMessageScreen, MessageHistoryScreen, SendReminderScreen } from './messages';
import {
  ArrearsAgingScreen,
  ArrearsScreen,
  InstalmentsScreen,
  PackageBalancesScreen,
} from './owed';
import { DailyTakingsScreen, TakePaymentScreen } from './payments';
import { StudentProgressScreen } from './progress';
import {
  CollectionRateScreen,
  PnlScreen,
  RevenuePerInstructorScreen,
  VehicleCostsScreen,
} from './reports';
import { AtRiskScreen, LapsedScreen, NearEndScreen, OverdueScreen } from './retention';
import { ScheduleLessonScreen } from './schedule';
import { BusinessSettingsScreen } from './settings';
import { BusinessProfileScreen, ClassesPackagesScreen, SetupProgressScreen } from './setup';
import { ShiftCloseScreen, VarianceScreen } from './shift';
import { StudentProfileScreen, StudentRegisterScreen } from './students';
import { TheoryAttendanceScreen } from './theory';
import {
  AddVehicleScreen,
  ServiceDueScreen,
  VehicleRegisterScreen,
  VehicleUtilisationScreen,
} from './vehicles';

export const screens: ScreenTable = {
  Dashboard: { title: 'Dashboard', menu: 'Today', screen: DashboardScreen },
  TodayLessons: { title: "Today's Lessons", menu: 'Today', screen: TodayLessonsScreen },
  Attendance: { title: 'Lesson Attendance', menu: 'Today', screen: AttendanceScreen },
  TakePayment: {
    title: 'Take Payment',
    menu: 'Today',
    optional: ['student_id'],
    screen: TakePaymentScreen,
  },
  DailyTakings: { title: 'Daily Takings', menu: 'Today', screen: DailyTakingsScreen },
  ShiftClose: { title: 'Close the Shift', menu: 'Today', screen: ShiftCloseScreen },

  StudentRegister: { title: 'Students', menu: 'Students', screen: StudentRegisterScreen },
  NewStudent: { title: 'Enrol a Student', parent: 'StudentRegister', screen: NewStudentScreen },
  StudentProfile: {
    title: 'Student',
    parent: 'StudentRegister',
    ids: ['id'],
    screen: StudentProfileScreen,
  },
  StudentProgress: {
    title: 'Progress',
    parent: 'StudentRegister',
    ids: ['id'],
    screen: StudentProgressScreen,
  },
  PackageBalances: { title: 'Package Balances', menu: 'Students', screen: PackageBalancesScreen },
  AtRisk: { title: 'At-Risk Students', menu: 'Students', screen: AtRiskScreen },
  NearEnd: { title: 'Near Package End', menu: 'Students', screen: NearEndScreen },
  Lapsed: { title: 'Win Back / Lapsed', menu: 'Students', screen: LapsedScreen },

  ScheduleLesson: {
    title: 'Schedule a Lesson',
    menu: 'Lessons',
    optional: ['student_id'],
    screen: ScheduleLessonScreen,
  },
  WeeklySchedule: { title: 'This Week', menu: 'Lessons', screen: WeeklyScheduleScreen },
  TheoryAttendance: {
    title: 'Theory Attendance',
    menu: 'Lessons',
    screen: TheoryAttendanceScreen,
  },

  Arrears: { title: 'Fees Due', menu: 'Fees', screen: ArrearsScreen },
  Overdue: { title: 'Overdue on Fees', menu: 'Fees', screen: OverdueScreen },
  ArrearsAging: { title: 'Arrears Aging', menu: 'Fees', screen: ArrearsAgingScreen },
  Instalments: { title: 'Instalments', menu: 'Fees', screen: InstalmentsScreen },

  BulkMessage: { title: 'Bulk Message', menu: 'Messages', screen: BulkMessageScreen },
  MessageHistory: { title: 'Message History', menu: 'Messages', screen: MessageHistoryScreen },
  SendReminder: {
    title: 'Send Reminder',
    parent: 'Arrears',
    ids: ['student_ids'],
    screen: SendReminderScreen,
  },

  VehicleRegister: { title: 'Vehicles', menu: 'Vehicles', screen: VehicleRegisterScreen },
  AddVehicle: { title: 'Add Vehicle', parent: 'VehicleRegister', screen: AddVehicleScreen },
  VehicleUtilisation: {
    title: 'Vehicle Utilisation',
    menu: 'Vehicles',
    screen: VehicleUtilisationScreen,
  },
  FuelLog: { title: 'Fuel Log', menu: 'Vehicles', screen: FuelLogScreen },
  ServiceDue: { title: 'Service Due', menu: 'Vehicles', screen: ServiceDueScreen },
  VehicleCosts: { title: 'Vehicle Costs', menu: 'Vehicles', screen: VehicleCostsScreen },

  StaffRegister: { title: 'Instructors', menu: 'Instructors', screen: StaffRegisterScreen },
  InstructorLessonLog: {
    title: 'Instructor Lesson Log',
    menu: 'Instructors',
    optional: ['instructor_id'],
    screen: InstructorLessonLogScreen,
  },
  InstructorEarnings: {
    title: 'Instructor Earnings',
    menu: 'Instructors',
    optional: ['instructor_id'],
    screen: InstructorEarningsScreen,
  },
  LessonFeeRecon: {
    title: 'Lesson-Fee Reconciliation',
    menu: 'Instructors',
    screen: LessonFeeReconScreen,
  },
  RevenuePerInstructor: {
    title: 'Revenue per Instructor',
    menu: 'Instructors',
    screen: RevenuePerInstructorScreen,
  },

  Pnl: { title: 'Profit & Loss', menu: 'Reports', screen: PnlScreen },
  CollectionRate: { title: 'Collection Rate', menu: 'Reports', screen: CollectionRateScreen },
  Variance: { title: 'Variance', menu: 'Reports', screen: VarianceScreen },

  BusinessProfile: { title: 'Business Profile', menu: 'Set-up', screen: BusinessProfileScreen },
  ClassesPackages: { title: 'Classes & Packages', menu: 'Set-up', screen: ClassesPackagesScreen },
  CommissionRules: { title: 'Commission Rules', menu: 'Set-up', screen: CommissionRulesScreen },
  BusinessSettings: { title: 'Business Settings', menu: 'Set-up', screen: BusinessSettingsScreen },
  SetupProgress: { title: 'Setup Progress', menu: 'Set-up', screen: SetupProgressScreen },
};
