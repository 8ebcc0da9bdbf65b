import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { ClientDetail, Clients, EditTerms, NewClient, Statement } from './clients';
import {
  Aging,
  Arrears,
  CollectionRate,
  GenerateInvoice,
  Invoices,
  MonthlyRevenue,
  PaymentsToday,
  RecordPayment,
} from './money';
import {
  BusinessProfile,
  Dashboard,
  Expenses,
  Pnl,
  Profitability,
  RetainerRules,
  RevenueByClient,
  StaffRoles,
  Unprofitable,
  Utilization,
} from './office';
import { AllTimesheets, LogTime, MyTimesheet, TimeByClient } from './time';

const optional = ['clientId'] as const;
const ofClient = { parent: 'rt-client-detail', ids: ['clientId'] } as const;

export const screens: ScreenTable = {
  ...section('Time', 'work', {
    'rt-dashboard': { title: 'Dashboard', for: 'business', screen: Dashboard },
    'rt-log-time': { title: 'Log Time', optional, screen: LogTime },
    'rt-my-timesheet': { title: 'My Timesheet', screen: MyTimesheet },
    'rt-all-timesheets': { title: 'All Timesheets', for: 'business', screen: AllTimesheets },
    'rt-time-by-client': { title: 'Time by Client', for: 'business', screen: TimeByClient },
  }),
  ...section('Clients', 'business', {
    'rt-clients': { title: 'Clients', for: 'work', screen: Clients },
    'rt-new-client': {
      title: 'New Client',
      menu: false,
      parent: 'rt-clients',
      screen: NewClient,
    },
    'rt-client-detail': {
      title: 'Client',
      for: 'work',
      parent: 'rt-clients',
      ids: ['clientId'],
      screen: ClientDetail,
    },
    'rt-client-statement': { title: 'Statement', for: 'day', ...ofClient, screen: Statement },
    'rt-edit-terms': { title: 'Edit Retainer Terms', ...ofClient, screen: EditTerms },
    'rt-profitability': { title: 'Client Profitability', screen: Profitability },
    'rt-unprofitable': { title: 'Unprofitable Clients', screen: Unprofitable },
  }),
  ...section('Money', 'day', {
    'rt-record-payment': { title: 'Record Payment', optional, screen: RecordPayment },
    'rt-payments-today': { title: 'Payments Today', screen: PaymentsToday },
    'rt-arrears': { title: 'Arrears', screen: Arrears },
    'rt-arrears-aging': { title: 'Arrears Aging', screen: Aging },
    'rt-invoices': { title: 'Invoices', for: 'business', screen: Invoices },
    'rt-generate-invoice': {
      title: 'Generate Invoice',
      for: 'business',
      menu: false,
      parent: 'rt-invoices',
      optional,
      screen: GenerateInvoice,
    },
    'rt-expenses': { title: 'Expenses', for: 'business', screen: Expenses },
  }),
  ...section('Reports', 'business', {
    'rt-monthly-revenue': { title: 'Monthly Revenue', screen: MonthlyRevenue },
    'rt-revenue-by-client': { title: 'Revenue by Client', screen: RevenueByClient },
    'rt-collection-rate': { title: 'Collection Rate', screen: CollectionRate },
    'rt-pnl': { title: 'P&L', screen: Pnl },
    'rt-staff-utilization': { title: 'Staff Utilization', screen: Utilization },
  }),
  ...section('Settings', 'business', {
    'rt-staff-roles': { title: 'Staff & Roles', for: 'owner', screen: StaffRoles },
    'rt-business-profile': { title: 'Business Profile', screen: BusinessProfile },
    'rt-retainer-rules': { title: 'Retainer Rules', screen: RetainerRules },
  }),
};

export const app: VerticalApp = {
  screens,
  staff: { menu: 'Settings' },
  start: 'rt-dashboard',
  cta: { label: 'Log Time', target: 'rt-log-time' },
  tabs: [
    { key: 'rt-dashboard', label: 'Home' },
    { key: 'rt-my-timesheet', label: 'Timesheet' },
    { key: 'rt-log-time', label: 'Log' },
    { key: 'rt-clients', label: 'Clients' },
  ],
};
