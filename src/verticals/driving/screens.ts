/*
 * Gathers the screens of the driving vertical in one table, under the keys that the screens use to
 * reach one another. Each section gives a heading, an audience word and its entries, and the
 * spreads merge the sections into one object. A key must therefore be unique across the whole
 * table, or the later entry would replace the earlier one. The titles here are separate from those
 * that the pages draw themselves: StaffRegister is 'Instructors' in this table and 'Staff' on its
 * own page.
 */
import { type ScreenTable, section } from '../../kit';
import { AttendanceScreen, TodayLessonsScreen, WeeklyScheduleScreen } from './lessons/lessons';
import { ScheduleLessonScreen } from './lessons/schedule';
import { TheoryAttendanceScreen } from './lessons/theory';
import {
  ArrearsAgingScreen,
  ArrearsScreen,
  InstalmentsScreen,
  PackageBalancesScreen,
} from './money/owed';
import { DailyTakingsScreen, TakePaymentScreen } from './money/payments';
import {
  CollectionRateScreen,
  PnlScreen,
  RevenuePerInstructorScreen,
  VehicleCostsScreen,
} from './money/reports';
import { ShiftCloseScreen, VarianceScreen } from './money/shift';
import { DashboardScreen } from './school/dashboard';
import { FuelLogScreen } from './school/fuel';
import {
  CommissionRulesScreen,
  InstructorEarningsScreen,
  InstructorLessonLogScreen,
  LessonFeeReconScreen,
  StaffRegisterScreen,
} from './school/instructors';
import { BusinessSettingsScreen } from './school/settings';
import { BusinessProfileScreen, ClassesPackagesScreen, SetupProgressScreen } from './school/setup';
import {
  AddVehicleScreen,
  ServiceDueScreen,
  VehicleRegisterScreen,
  VehicleUtilisationScreen,
} from './school/vehicles';
import { NewStudentScreen } from './students/enrol';
import { BulkMessageScreen, MessageHistoryScreen, SendReminderScreen } from './students/messages';
import { StudentProgressScreen } from './students/progress';
import { AtRiskScreen, LapsedScreen, NearEndScreen, OverdueScreen } from './students/retention';
import { StudentProfileScreen, StudentRegisterScreen } from './students/students';

/**
 * The keys are also written as plain strings elsewhere, as in link('NearEnd'),
 * go('InstructorLessonLog') and the opens values of the dashboard alerts, so renaming one means
 * changing those as well. A parent is another key of this table, such as 'Arrears' for
 * SendReminder. The names under optional are parameters that a screen can do without:
 * InstructorLessonLog opens with or without an instructor_id. Those under ids are listed for
 * screens about given records, as id is for StudentProfile. An entry can carry its own for, as
 * VehicleCosts does with 'business' inside a 'work' section.
 */
export const screens: ScreenTable = {
  ...section('Today', 'work', {
    Dashboard: { title: 'Dashboard', screen: DashboardScreen },
    TodayLessons: { title: "Today's Lessons", screen: TodayLessonsScreen },
    Attendance: { title: 'Lesson Attendance', screen: AttendanceScreen },
    TakePayment: { title: 'Take Payment', optional: ['student_id'], screen: TakePaymentScreen },
    DailyTakings: { title: 'Daily Takings', for: 'day', screen: DailyTakingsScreen },
    ShiftClose: { title: 'Close the Shift', for: 'day', screen: ShiftCloseScreen },
  }),
  ...section('Students', 'work', {
    StudentRegister: { title: 'Students', screen: StudentRegisterScreen },
    PackageBalances: { title: 'Package Balances', screen: PackageBalancesScreen },
    AtRisk: { title: 'At-Risk Students', screen: AtRiskScreen },
    NearEnd: { title: 'Near Package End', screen: NearEndScreen },
    Lapsed: { title: 'Win Back / Lapsed', screen: LapsedScreen },
    NewStudent: {
      title: 'Enrol a Student',
      menu: false,
      parent: 'StudentRegister',
      screen: NewStudentScreen,
    },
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
  }),
  ...section('Lessons', 'work', {
    ScheduleLesson: {
      title: 'Schedule a Lesson',
      optional: ['student_id'],
      screen: ScheduleLessonScreen,
    },
    WeeklySchedule: { title: 'This Week', screen: WeeklyScheduleScreen },
    TheoryAttendance: { title: 'Theory Attendance', screen: TheoryAttendanceScreen },
  }),
  ...section('Fees', 'work', {
    Arrears: { title: 'Fees Due', screen: ArrearsScreen },
    Overdue: { title: 'Overdue on Fees', screen: OverdueScreen },
    ArrearsAging: { title: 'Arrears Aging', for: 'day', screen: ArrearsAgingScreen },
    Instalments: { title: 'Instalments', screen: InstalmentsScreen },
  }),
  ...section('Messages', 'work', {
    BulkMessage: { title: 'Bulk Message', screen: BulkMessageScreen },
    MessageHistory: { title: 'Message History', screen: MessageHistoryScreen },
    SendReminder: {
      title: 'Send Reminder',
      parent: 'Arrears',
      ids: ['student_ids'],
      screen: SendReminderScreen,
    },
  }),
  ...section('Vehicles', 'work', {
    VehicleRegister: { title: 'Vehicles', screen: VehicleRegisterScreen },
    VehicleUtilisation: { title: 'Vehicle Utilisation', screen: VehicleUtilisationScreen },
    FuelLog: { title: 'Fuel Log', screen: FuelLogScreen },
    ServiceDue: { title: 'Service Due', screen: ServiceDueScreen },
    VehicleCosts: { title: 'Vehicle Costs', for: 'business', screen: VehicleCostsScreen },
    AddVehicle: {
      title: 'Add Vehicle',
      menu: false,
      parent: 'VehicleRegister',
      screen: AddVehicleScreen,
    },
  }),
  ...section('Instructors', 'work', {
    StaffRegister: { title: 'Instructors', screen: StaffRegisterScreen },
    InstructorLessonLog: {
      title: 'Instructor Lesson Log',
      optional: ['instructor_id'],
      screen: InstructorLessonLogScreen,
    },
    /** Instructors see their own. */
    InstructorEarnings: {
      title: 'Instructor Earnings',
      optional: ['instructor_id'],
      screen: InstructorEarningsScreen,
    },
    LessonFeeRecon: {
      title: 'Lesson-Fee Reconciliation',
      for: 'business',
      screen: LessonFeeReconScreen,
    },
    RevenuePerInstructor: {
      title: 'Revenue per Instructor',
      for: 'business',
      screen: RevenuePerInstructorScreen,
    },
  }),
  ...section('Reports', 'business', {
    Pnl: { title: 'Profit & Loss', screen: PnlScreen },
    CollectionRate: { title: 'Collection Rate', screen: CollectionRateScreen },
    Variance: { title: 'Variance', for: 'day', screen: VarianceScreen },
  }),
  ...section('Set-up', 'work', {
    BusinessProfile: { title: 'Business Profile', screen: BusinessProfileScreen },
    ClassesPackages: { title: 'Classes & Packages', screen: ClassesPackagesScreen },
    CommissionRules: { title: 'Commission Rules', for: 'business', screen: CommissionRulesScreen },
    BusinessSettings: { title: 'Business Settings', screen: BusinessSettingsScreen },
    SetupProgress: { title: 'Setup Progress', screen: SetupProgressScreen },
  }),
};
