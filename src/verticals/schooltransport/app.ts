import { makeTheme, type ScreenTable, type VerticalApp } from '../../kit';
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
import { AuditLog, Dashboard, Settings, SetupProgress } from './office';
import { Adjustments, RecordPayment } from './payments';
import { ManageStops, RouteDetail, RouteForm, Routes } from './routes';
import { MarkAttendance, MyAttendance, MyRoute, TodayTrips } from './trips';
import { Compliance, VehicleDetail, VehicleForm, Vehicles } from './vehicles';

/** Everybody but the drivers, who have a menu of their own. */
const OFFICE = ['owner', 'manager', 'supervisor', 'attendant', 'staff'];

const office = (screens: ScreenTable): ScreenTable =>
  Object.fromEntries(
    Object.entries(screens).map(([key, entry]) => [key, { roles: OFFICE, ...entry }]),
  );

export const screens: ScreenTable = {
  dashboard: { title: 'Dashboard', menu: 'Today', screen: Dashboard },
  myRoute: { title: 'My route', menu: 'Today', roles: ['driver'], screen: MyRoute },
  myAttendance: { title: 'My attendance', menu: 'Today', roles: ['driver'], screen: MyAttendance },
  /** Drivers come here from the dashboard, for the parent's phone number. */
  childDetail: { title: 'Child', parent: 'children', ids: ['childId'], screen: ChildDetail },

  ...office({
    todayTrips: { title: "Today's trips", menu: 'Today', screen: TodayTrips },
    markAttendance: {
      title: 'Mark attendance',
      menu: 'Today',
      optional: ['routeId'],
      screen: MarkAttendance,
    },
    absentChildren: { title: 'Absent children', menu: 'Today', screen: AbsentChildren },

    children: { title: 'Children', menu: 'Children', screen: Children },
    childForm: { title: 'Child', parent: 'children', optional: ['childId'], screen: ChildForm },
    parents: { title: 'Parents', menu: 'Children', screen: Parents },
    parentStatement: {
      title: 'Parent statement',
      parent: 'parents',
      ids: ['phone'],
      screen: ParentStatement,
    },
    attendanceRegister: {
      title: 'Attendance register',
      menu: 'Children',
      screen: AttendanceRegister,
    },
    attendanceSummary: { title: 'Attendance summary', menu: 'Children', screen: AttendanceSummary },

    recordPayment: {
      title: 'Record payment',
      menu: 'Fees',
      optional: ['childId', 'childName'],
      screen: RecordPayment,
    },
    whoOwes: { title: 'Who owes', menu: 'Fees', screen: WhoOwes },
    paymentHistory: { title: 'Payment history', menu: 'Fees', screen: PaymentHistory },
    instalments: { title: 'Instalments', menu: 'Fees', screen: Instalments },
    adjustments: {
      title: 'Credits & adjustments',
      menu: 'Fees',
      optional: ['childId'],
      screen: Adjustments,
    },
    generateFees: { title: 'Generate term fees', menu: 'Fees', screen: GenerateFees },
    terms: { title: 'Terms', menu: 'Fees', screen: Terms },

    routes: { title: 'Routes', menu: 'Routes & vehicles', screen: Routes },
    routeDetail: { title: 'Route', parent: 'routes', ids: ['routeId'], screen: RouteDetail },
    routeForm: { title: 'Route', parent: 'routes', optional: ['routeId'], screen: RouteForm },
    manageStops: { title: 'Stops', parent: 'routes', ids: ['routeId'], screen: ManageStops },
    vehicles: { title: 'Vehicles', menu: 'Routes & vehicles', screen: Vehicles },
    vehicleDetail: {
      title: 'Vehicle',
      parent: 'vehicles',
      ids: ['vehicleId'],
      screen: VehicleDetail,
    },
    vehicleForm: {
      title: 'Vehicle',
      parent: 'vehicles',
      optional: ['vehicleId'],
      screen: VehicleForm,
    },
    compliance: { title: 'Compliance alerts', menu: 'Routes & vehicles', screen: Compliance },

    expenses: { title: 'Expenses', menu: 'Reports', screen: Expenses },
    pl: { title: 'Profit & loss', menu: 'Reports', screen: ProfitAndLoss },
    collectionRate: { title: 'Collection rate', menu: 'Reports', screen: CollectionRate },
    collectionReport: { title: 'Fee collection', menu: 'Reports', screen: CollectionReport },
    arrearsAging: { title: 'Arrears aging', menu: 'Reports', screen: ArrearsAging },
    arrearsReport: { title: 'Arrears', menu: 'Reports', screen: ArrearsReport },
    attendanceReport: { title: 'Attendance', menu: 'Reports', screen: AttendanceReport },
    routeUtilization: { title: 'Route utilization', menu: 'Reports', screen: RouteUtilization },

    settings: { title: 'Settings', menu: 'Business', screen: Settings },
    auditLog: { title: 'Audit log', menu: 'Business', screen: AuditLog },
    setupProgress: { title: 'Setup progress', menu: 'Business', screen: SetupProgress },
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
