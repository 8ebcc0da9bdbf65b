import { type ScreenTable, section } from '../../kit';
import { MarkAttendanceScreen } from './attendance/mark';
import {
  AttendanceHistoryScreen,
  AttendanceReconciliationScreen,
  AttendanceTodayScreen,
  MySiteAttendanceScreen,
} from './attendance/reports';
import { ArrearsScreen } from './money/arrears';
import { GenerateInvoicesScreen, InvoiceDetailScreen, InvoiceListScreen } from './money/invoices';
import { RecordPaymentScreen } from './money/payment';
import {
  PayrollSummaryScreen,
  PayslipScreen,
  RunPayrollScreen,
  StatutorySummaryScreen,
} from './money/payroll';
import { BusinessProfileScreen, RulesScreen } from './office/business';
import { DashboardScreen } from './office/dashboard';
import {
  AlertsScreen,
  CollectionRateScreen,
  HeadcountScreen,
  MarginScreen,
  PnlScreen,
} from './office/reports';
import { DeployGuardScreen, DeploymentBoardScreen } from './people/board';
import { AddSiteScreen, EditSiteScreen } from './people/siteForms';
import { SiteDetailScreen, SiteRegisterScreen } from './people/sites';
import { AddGuardScreen, EditGuardScreen } from './people/workerForms';
import {
  GuardDetailScreen,
  GuardRegisterScreen,
  GuardStatusScreen,
  ReplacementPoolScreen,
} from './people/workers';

export const screens: ScreenTable = {
  ...section('Today', undefined, {
    labour: { title: 'Today', screen: DashboardScreen },
    'labour-mark-attendance': { title: 'Mark attendance', screen: MarkAttendanceScreen },
    'labour-my-site': { title: 'My site', screen: MySiteAttendanceScreen },
    'labour-attendance-today': { title: 'Attendance today', screen: AttendanceTodayScreen },
    'labour-alerts': { title: 'Alerts', screen: AlertsScreen },
  }),
  ...section('Sites & workers', undefined, {
    'labour-deployments': { title: 'Deployment board', screen: DeploymentBoardScreen },
    'labour-sites': { title: 'Client sites', screen: SiteRegisterScreen },
    'labour-guards': { title: 'Workers', screen: GuardRegisterScreen },
    'labour-guard-status': { title: 'Workers by status', screen: GuardStatusScreen },
    'labour-replacements': { title: 'Replacement pool', screen: ReplacementPoolScreen },
  }),
  'labour-deploy-guard': {
    title: 'Deploy',
    parent: 'labour-deployments',
    screen: DeployGuardScreen,
  },
  'labour-add-site': { title: 'Add site', parent: 'labour-sites', screen: AddSiteScreen },
  'labour-site-detail': {
    title: 'Site',
    parent: 'labour-sites',
    ids: ['id'],
    screen: SiteDetailScreen,
  },
  'labour-edit-site': {
    title: 'Edit site',
    parent: 'labour-sites',
    ids: ['id'],
    screen: EditSiteScreen,
  },
  'labour-add-guard': { title: 'Add worker', parent: 'labour-guards', screen: AddGuardScreen },
  'labour-guard-detail': {
    title: 'Worker',
    parent: 'labour-guards',
    ids: ['id'],
    screen: GuardDetailScreen,
  },
  'labour-edit-guard': {
    title: 'Edit worker',
    parent: 'labour-guards',
    ids: ['id'],
    screen: EditGuardScreen,
  },
  ...section('Billing', undefined, {
    'labour-invoices': { title: 'Invoices', screen: InvoiceListScreen },
    'labour-arrears': { title: 'Arrears', screen: ArrearsScreen },
  }),
  'labour-generate-invoices': {
    title: 'Generate invoices',
    parent: 'labour-invoices',
    screen: GenerateInvoicesScreen,
  },
  'labour-invoice-detail': {
    title: 'Invoice',
    parent: 'labour-invoices',
    ids: ['id'],
    screen: InvoiceDetailScreen,
  },
  'labour-record-payment': {
    title: 'Record payment',
    parent: 'labour-invoices',
    ids: ['invoiceId'],
    screen: RecordPaymentScreen,
  },
  ...section('Payroll', undefined, {
    'labour-run-payroll': { title: 'Run payroll', screen: RunPayrollScreen },
    'labour-payroll-summary': { title: 'Payroll summary', screen: PayrollSummaryScreen },
    'labour-statutory': { title: 'Statutory summary', screen: StatutorySummaryScreen },
  }),
  'labour-payslip': {
    title: 'Payslip',
    parent: 'labour-payroll-summary',
    ids: ['id'],
    screen: PayslipScreen,
  },
  ...section('Reports', undefined, {
    'labour-pnl': { title: 'Profit & loss', screen: PnlScreen },
    'labour-margin': { title: 'Margin per client', screen: MarginScreen },
    'labour-collection-rate': { title: 'Collection rate', screen: CollectionRateScreen },
    'labour-headcount': { title: 'Headcount', screen: HeadcountScreen },
    'labour-attendance-history': { title: 'Attendance history', screen: AttendanceHistoryScreen },
    'labour-reconciliation': {
      title: 'Attendance reconciliation',
      screen: AttendanceReconciliationScreen,
    },
  }),
  ...section('Set-up', undefined, {
    'labour-profile': { title: 'Business profile', screen: BusinessProfileScreen },
    'labour-rules': { title: 'Billing rules', screen: RulesScreen },
  }),
};
