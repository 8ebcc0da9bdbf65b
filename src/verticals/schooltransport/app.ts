import { makeTheme, type ScreenTable, section, type VerticalApp } from '../../kit';
import {
  AbsentChildren,
  AttendanceRegister,
  AttendanceReport,
  AttendanceSummary,
} from './attendance';
import { ChildDetail, ChildForm, Children } from './children';
import { GenerateFees, Instalments, Terms } from './fees';
import {
  ArrearsAging,
  ArrearsReport,
  CollectionRate,
  CollectionReport,
  Expenses,
  ParentStatement,
  Parents,
  PaymentHistory,
  ProfitAndLoss,
  RouteUtilization,
  WhoOwes,
} from './money';
import { AuditLog, Dashboard, Settings, SetupProgress, Staff } from './office';
import { Adjustments, RecordPayment } from './payments';
import { ManageStops, RouteDetail, RouteForm, Routes } from './routes';
import { MarkAttendance, MyAttendance, MyRoute, TodayTrips } from './trips';
import { Compliance, VehicleDetail, VehicleForm, Vehicles } from './vehicles';

export const screens: ScreenTable = {
  ...section('Today', 'work', {
    dashboard: { title: 'Dashboard', for: 'day', screen: Dashboard },
    myRoute: { title: 'My route', for: 'route', screen: MyRoute },
    myAttendance: { title: 'My attendance', for: 'route', screen: MyAttendance },
    todayTrips: { title: "Today's trips", screen: TodayTrips },
    markAttendance: { title: 'Mark attendance', optional: ['routeId'], screen: MarkAttendance },
    absentChildren: { title: 'Absent children', screen: AbsentChildren },
  }),
  ...section('Children', 'work', {
    children: { title: 'Children', screen: Children },
    childDetail: { title: 'Child', parent: 'children', ids: ['childId'], screen: ChildDetail },
    childForm: {
      title: 'Child',
      menu: false,
      parent: 'children',
      optional: ['childId'],
      screen: ChildForm,
    },
    parents: { title: 'Parents', for: 'day', screen: Parents },
    parentStatement: {
      title: 'Parent statement',
      for: 'day',
      parent: 'parents',
      ids: ['phone'],
      screen: ParentStatement,
    },
    attendanceRegister: { title: 'Attendance register', for: 'day', screen: AttendanceRegister },
    attendanceSummary: { title: 'Attendance summary', for: 'day', screen: AttendanceSummary },
  }),
  ...section('Fees', 'business', {
    recordPayment: {
      title: 'Record payment',
      for: 'work',
      optional: ['childId', 'childName'],
      screen: RecordPayment,
    },
    whoOwes: { title: 'Who owes', for: 'day', screen: WhoOwes },
    paymentHistory: { title: 'Payment history', for: 'day', screen: PaymentHistory },
    instalments: { title: 'Instalments', for: 'day', screen: Instalments },
    adjustments: { title: 'Credits & adjustments', optional: ['childId'], screen: Adjustments },
    generateFees: { title: 'Generate term fees', screen: GenerateFees },
    terms: { title: 'Terms', screen: Terms },
  }),
  ...section('Routes & vehicles', 'work', {
    routes: { title: 'Routes', screen: Routes },
    routeDetail: { title: 'Route', parent: 'routes', ids: ['routeId'], screen: RouteDetail },
    routeForm: {
      title: 'Route',
      for: 'business',
      menu: false,
      parent: 'routes',
      optional: ['routeId'],
      screen: RouteForm,
    },
    manageStops: {
      title: 'Stops',
      for: 'business',
      parent: 'routes',
      ids: ['routeId'],
      screen: ManageStops,
    },
    vehicles: { title: 'Vehicles', screen: Vehicles },
    vehicleDetail: {
      title: 'Vehicle',
      parent: 'vehicles',
      ids: ['vehicleId'],
      screen: VehicleDetail,
    },
    vehicleForm: {
      title: 'Vehicle',
      for: 'business',
      menu: false,
      parent: 'vehicles',
      optional: ['vehicleId'],
      screen: VehicleForm,
    },
    compliance: { title: 'Compliance alerts', screen: Compliance },
  }),
  ...section('Reports', 'business', {
    expenses: { title: 'Expenses', screen: Expenses },
    pl: { title: 'Profit & loss', screen: ProfitAndLoss },
    collectionRate: { title: 'Collection rate', screen: CollectionRate },
    collectionReport: { title: 'Fee collection', screen: CollectionReport },
    arrearsAging: { title: 'Arrears aging', screen: ArrearsAging },
    arrearsReport: { title: 'Arrears', screen: ArrearsReport },
    attendanceReport: { title: 'Attendance', screen: AttendanceReport },
    routeUtilization: { title: 'Route utilization', screen: RouteUtilization },
  }),
  ...section('Business', 'business', {
    settings: { title: 'Settings', screen: Settings },
    team: { title: 'Who works here', for: 'day', screen: Staff },
    auditLog: { title: 'Audit log', screen: AuditLog },
    setupProgress: { title: 'Setup progress', screen: SetupProgress },
  }),
};

/** What a business opens that drives children to school. */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  cta: { label: 'Record payment', target: 'recordPayment' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'myRoute', label: 'My route' },
    { key: 'myAttendance', label: 'Attendance' },
    { key: 'todayTrips', label: 'Trips' },
    { key: 'children', label: 'Children' },
    { key: 'recordPayment', label: 'Payment' },
  ],
  theme: mode => makeTheme(mode, '#1D4ED8'),
};
