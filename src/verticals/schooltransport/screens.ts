/*
 * Builds the table that ties each screen key of school transport to a title, a component and the
 * conditions for opening it. The table is put together from six section calls, each with a
 * heading, a default audience and its own entries. The components come from the sibling modules
 * and are only referenced here, not rendered. The keys and parameter names are what other screens
 * navigate by: trips.tsx goes to markAttendance with a routeId, and vehicles.tsx goes to
 * vehicleDetail and vehicleForm with a vehicleId. Renaming a key or a parameter here means
 * changing those calls as well.
 */
import { type ScreenTable, section } from '../../kit';
import {
  AbsentChildrenScreen,
  AttendanceRegisterScreen,
  AttendanceReportScreen,
  AttendanceSummaryScreen,
} from './attendance';
import { ChildDetailScreen, ChildFormScreen, ChildrenScreen } from './children';
import { GenerateFeesScreen, InstalmentsScreen, TermsScreen } from './fees';
import {
  ArrearsAgingScreen,
  ArrearsReportScreen,
  CollectionRateScreen,
  CollectionReportScreen,
  ExpensesScreen,
  ParentStatementScreen,
  ParentsScreen,
  PaymentHistoryScreen,
  ProfitAndLossScreen,
  RouteUtilizationScreen,
  WhoOwesScreen,
} from './money';
import {
  AuditLogScreen,
  DashboardScreen,
  SettingsScreen,
  SetupProgressScreen,
  StaffScreen,
} from './office';
import { AdjustmentsScreen, RecordPaymentScreen } from './payments';
import { ManageStopsScreen, RouteDetailScreen, RouteFormScreen, RoutesScreen } from './routes';
import { MarkAttendanceScreen, MyAttendanceScreen, MyRouteScreen, TodayTripsScreen } from './trips';
import {
  ComplianceScreen,
  VehicleDetailScreen,
  VehicleFormScreen,
  VehiclesScreen,
} from './vehicles';

/**
 * Spreads merge from left to right, so a key used in two sections would keep only the later entry:
 * keys must be unique over the whole table, not just within a section. An entry's own "for" stands
 * beside the audience of its section: under Fees, which says day, whoOwes has none, recordPayment
 * says work and adjustments says business. Names under ids are parameters a screen needs, as
 * VehicleDetailScreen needs vehicleId; names under optional may be left out, as vehicleForm
 * without a vehicleId adds a vehicle. A parent is itself a key of this table, so both must be
 * renamed together.
 */
export const screens: ScreenTable = {
  ...section('Dashboard', 'work', {
    dashboard: { title: 'Dashboard', for: 'day', screen: DashboardScreen },
    myRoute: { title: 'My route', for: 'route', screen: MyRouteScreen },
    myAttendance: { title: 'My attendance', for: 'route', screen: MyAttendanceScreen },
    todayTrips: { title: "Today's trips", screen: TodayTripsScreen },
    markAttendance: {
      title: 'Mark attendance',
      optional: ['routeId'],
      screen: MarkAttendanceScreen,
    },
    absentChildren: { title: 'Absent children', screen: AbsentChildrenScreen },
  }),
  ...section('Children', 'work', {
    children: { title: 'Children', screen: ChildrenScreen },
    childDetail: {
      title: 'Child',
      parent: 'children',
      ids: ['childId'],
      screen: ChildDetailScreen,
    },
    childForm: {
      title: 'Child',
      menu: false,
      parent: 'children',
      optional: ['childId'],
      screen: ChildFormScreen,
    },
    parents: { title: 'Parents', screen: ParentsScreen },
    parentStatement: {
      title: 'Parent statement',
      parent: 'parents',
      ids: ['phone'],
      screen: ParentStatementScreen,
    },
    attendanceRegister: { title: 'Attendance register', screen: AttendanceRegisterScreen },
    attendanceSummary: { title: 'Attendance summary', screen: AttendanceSummaryScreen },
  }),
  ...section('Fees', 'day', {
    recordPayment: {
      title: 'Record payment',
      for: 'work',
      optional: ['childId', 'childName'],
      screen: RecordPaymentScreen,
    },
    whoOwes: { title: 'Who owes', screen: WhoOwesScreen },
    paymentHistory: { title: 'Payment history', screen: PaymentHistoryScreen },
    instalments: { title: 'Instalments', for: 'work', screen: InstalmentsScreen },
    adjustments: {
      title: 'Credits & adjustments',
      for: 'business',
      optional: ['childId'],
      screen: AdjustmentsScreen,
    },
    generateFees: { title: 'Generate term fees', screen: GenerateFeesScreen },
    terms: { title: 'Terms', for: 'work', screen: TermsScreen },
  }),
  ...section('Routes & vehicles', 'work', {
    routes: { title: 'Routes', screen: RoutesScreen },
    routeDetail: { title: 'Route', parent: 'routes', ids: ['routeId'], screen: RouteDetailScreen },
    routeForm: {
      title: 'Route',
      menu: false,
      parent: 'routes',
      optional: ['routeId'],
      screen: RouteFormScreen,
    },
    manageStops: {
      title: 'Stops',
      parent: 'routes',
      ids: ['routeId'],
      screen: ManageStopsScreen,
    },
    vehicles: { title: 'Vehicles', screen: VehiclesScreen },
    vehicleDetail: {
      title: 'Vehicle',
      parent: 'vehicles',
      ids: ['vehicleId'],
      screen: VehicleDetailScreen,
    },
    vehicleForm: {
      title: 'Vehicle',
      menu: false,
      parent: 'vehicles',
      optional: ['vehicleId'],
      screen: VehicleFormScreen,
    },
    compliance: { title: 'Compliance alerts', screen: ComplianceScreen },
  }),
  ...section('Reports', 'business', {
    expenses: { title: 'Expenses', for: 'day', screen: ExpensesScreen },
    pl: { title: 'Profit & loss', screen: ProfitAndLossScreen },
    collectionRate: { title: 'Collection rate', screen: CollectionRateScreen },
    collectionReport: { title: 'Fee collection', screen: CollectionReportScreen },
    arrearsAging: { title: 'Arrears aging', for: 'day', screen: ArrearsAgingScreen },
    arrearsReport: { title: 'Arrears', for: 'day', screen: ArrearsReportScreen },
    attendanceReport: { title: 'Attendance', for: 'work', screen: AttendanceReportScreen },
    routeUtilization: { title: 'Route utilization', for: 'work', screen: RouteUtilizationScreen },
  }),
  ...section('Business', 'work', {
    settings: { title: 'Settings', screen: SettingsScreen },
    team: { title: 'Who works here', screen: StaffScreen },
    auditLog: { title: 'Audit log', for: 'business', screen: AuditLogScreen },
    setupProgress: { title: 'Setup progress', screen: SetupProgressScreen },
  }),
};
