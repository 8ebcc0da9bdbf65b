import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { BusinessSettings, PayRates, Profile, StaffList, WorkingHours } from './office';
import { Advances, MyHours, Payroll, PayStatement, PaySummary } from './pay';
import {
  Absences,
  AttendanceRate,
  History,
  HoursVariance,
  LabourCost,
  LateArrivals,
  Overtime,
  Punctuality,
} from './reports';
import { ClockInOut, Dashboard, Today, WhoIsIn } from './today';

export const screens: ScreenTable = {
  ...section('Attendance', 'day', {
    Dashboard: { title: 'Dashboard', screen: Dashboard },
    ClockInOut: { title: 'Clock in / out', for: 'work', screen: ClockInOut },
    Today: { title: 'Today', screen: Today },
    WhoIsIn: { title: 'Who is in', screen: WhoIsIn },
    History: { title: 'Attendance history', for: 'business', screen: History },
    Late: { title: 'Late arrivals', for: 'business', screen: LateArrivals },
    Absence: { title: 'Absence log', for: 'business', screen: Absences },
  }),
  // Everybody sees their own pay, and the manager that of all.
  ...section('Pay', 'work', {
    MyHours: { title: 'My hours', screen: MyHours },
    PaySummary: { title: 'Pay summary', screen: PaySummary },
    Advances: { title: 'Advances & deductions', screen: Advances },
    Payroll: { title: 'Payroll', for: 'business', screen: Payroll },
    PayStatement: {
      title: 'Pay statement',
      parent: 'PaySummary',
      ids: ['staffId'],
      optional: ['staffName'],
      screen: PayStatement,
    },
  }),
  ...section('Reports', 'business', {
    Variance: { title: 'Hours variance', screen: HoursVariance },
    Punctuality: { title: 'Punctuality', screen: Punctuality },
    AttendanceRate: { title: 'Attendance rate', screen: AttendanceRate },
    LabourCost: { title: 'Labour cost', screen: LabourCost },
    Overtime: { title: 'Overtime', screen: Overtime },
  }),
  ...section('Staff', 'owner', { StaffList: { title: 'Staff list', screen: StaffList } }),
  ...section('Settings', 'business', {
    BusinessProfile: { title: 'Business profile', screen: Profile },
    WorkingHours: { title: 'Working hours & rota', screen: WorkingHours },
    PayRates: { title: 'Pay rates & rules', screen: PayRates },
    BusinessSettings: { title: 'Business settings', screen: BusinessSettings },
  }),
};

export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'Dashboard',
  cta: { label: 'Clock in / out', target: 'ClockInOut' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'ClockInOut', label: 'Clock' },
    { key: 'PaySummary', label: 'Pay' },
    { key: 'StaffList', label: 'Staff' },
  ],
};
