import type { ScreenTable, VerticalApp } from '../../kit';
import { ClientDetail, Clients, EditTerms, Statement } from './clients';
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

const optional = ['clientId'];
const ofClient = { parent: 'rt-client-detail', ids: ['clientId'] };

export const screens: ScreenTable = {
  'rt-dashboard': {
    title: 'Dashboard',
    menu: 'Time',
    roles: ['owner', 'manager', 'supervisor'],
    screen: Dashboard,
  },
  'rt-log-time': { title: 'Log Time', menu: 'Time', optional, screen: LogTime },
  'rt-my-timesheet': { title: 'My Timesheet', menu: 'Time', screen: MyTimesheet },
  'rt-all-timesheets': { title: 'All Timesheets', menu: 'Time', screen: AllTimesheets },
  'rt-time-by-client': { title: 'Time by Client', menu: 'Time', screen: TimeByClient },

  'rt-clients': { title: 'Clients', menu: 'Clients', screen: Clients },
  'rt-client-detail': {
    title: 'Client',
    parent: 'rt-clients',
    ids: ['clientId'],
    screen: ClientDetail,
  },
  'rt-client-statement': { title: 'Statement', ...ofClient, screen: Statement },
  'rt-edit-terms': { title: 'Edit Retainer Terms', ...ofClient, screen: EditTerms },
  'rt-profitability': { title: 'Client Profitability', menu: 'Clients', screen: Profitability },
  'rt-unprofitable': { title: 'Unprofitable Clients', menu: 'Clients', screen: Unprofitable },

  'rt-record-payment': { title: 'Record Payment', menu: 'Money', optional, screen: RecordPayment },
  'rt-payments-today': { title: 'Payments Today', menu: 'Money', screen: PaymentsToday },
  'rt-invoices': { title: 'Invoices', menu: 'Money', screen: Invoices },
  'rt-generate-invoice': {
    title: 'Generate Invoice',
    parent: 'rt-invoices',
    optional,
    screen: GenerateInvoice,
  },
  'rt-arrears': { title: 'Arrears', menu: 'Money', screen: Arrears },
  'rt-arrears-aging': { title: 'Arrears Aging', menu: 'Money', screen: Aging },
  'rt-expenses': { title: 'Expenses', menu: 'Money', screen: Expenses },

  'rt-monthly-revenue': { title: 'Monthly Revenue', menu: 'Reports', screen: MonthlyRevenue },
  'rt-revenue-by-client': { title: 'Revenue by Client', menu: 'Reports', screen: RevenueByClient },
  'rt-collection-rate': { title: 'Collection Rate', menu: 'Reports', screen: CollectionRate },
  'rt-pnl': { title: 'P&L', menu: 'Reports', screen: Pnl },
  'rt-staff-utilization': { title: 'Staff Utilization', menu: 'Reports', screen: Utilization },

  'rt-staff-roles': { title: 'Rates & Hours', menu: 'Settings', screen: StaffRoles },
  'rt-business-profile': { title: 'Business Profile', menu: 'Settings', screen: BusinessProfile },
  'rt-retainer-rules': { title: 'Retainer Rules', menu: 'Settings', screen: RetainerRules },
};

const WORKERS = ['attendant', 'associate'];

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles', menu: 'Settings' },
  start: me => (WORKERS.includes(me?.role ?? '') ? 'rt-my-timesheet' : 'rt-dashboard'),
  cta: { label: 'Log Time', target: 'rt-log-time' },
  tabs: [
    { key: 'rt-dashboard', label: 'Home' },
    { key: 'rt-log-time', label: 'Log' },
    { key: 'rt-my-timesheet', label: 'Timesheet' },
    { key: 'rt-clients', label: 'Clients' },
  ],
};
