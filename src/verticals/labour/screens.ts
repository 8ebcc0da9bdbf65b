import type { ScreenTable } from '../../kit';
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
  labour: { title: 'Today', menu: 'Today', screen: DashboardScreen },
  'labour-mark-attendance': {
    title: 'Mark attendance',
    menu: 'Today',
    screen: MarkAttendanceScreen,
  },
  'labour-my-site': { title: 'My site', menu: 'Today', screen: MySiteAttendanceScreen },
  'labour-attendance-today': {
    title: 'Attendance today',
    menu: 'Today',
    screen: AttendanceTodayScreen,
  },
  'labour-alerts': { title: 'Alerts', menu: 'Today', screen: AlertsScreen },

  'labour-deployments': {
    title: 'Deployment board',
    menu: 'Sites & workers',
    screen: DeploymentBoardScreen,
  },
  'labour-deploy-guard': {
    title: 'Deploy',
    parent: 'labour-deployments',
    screen: DeployGuardScreen,
  },
  'labour-sites': { title: 'Client sites', menu: 'Sites & workers', screen: SiteRegisterScreen },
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
  'labour-guards': { title: 'Workers', menu: 'Sites & workers', screen: GuardRegisterScreen },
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
  'labour-guard-status': {
    title: 'Workers by status',
    menu: 'Sites & workers',
    screen: GuardStatusScreen,
  },
  'labour-replacements': {
    title: 'Replacement pool',
    menu: 'Sites & workers',
    screen: ReplacementPoolScreen,
  },

  'labour-invoices': { title: 'Invoices', menu: 'Billing', screen: InvoiceListScreen },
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
  'labour-arrears': { title: 'Arrears', menu: 'Billing', screen: ArrearsScreen },

  'labour-run-payroll': { title: 'Run payroll', menu: 'Payroll', screen: RunPayrollScreen },
  'labour-payroll-summary': {
    title: 'Payroll summary',
    menu: 'Payroll',
    screen: PayrollSummaryScreen,
  },
  'labour-payslip': {
    title: 'Payslip',
    parent: 'labour-payroll-summary',
    ids: ['id'],
    screen: PayslipScreen,
  },
  'labour-statutory': {
    title: 'Statutory summary',
    menu: 'Payroll',
    screen: StatutorySummaryScreen,
  },

  'labour-pnl': { title: 'Profit & loss', menu: 'Reports', screen: PnlScreen },
  'labour-margin': { title: 'Margin per client', menu: 'Reports', screen: MarginScreen },
  'labour-collection-rate': {
    title: 'Collection rate',
    menu: 'Reports',
    screen: CollectionRateScreen,
  },
  'labour-headcount': { title: 'Headcount', menu: 'Reports', screen: HeadcountScreen },
  'labour-attendance-history': {
    title: 'Attendance history',
    menu: 'Reports',
    screen: AttendanceHistoryScreen,
  },
  'labour-reconciliation': {
    title: 'Attendance reconciliation',
    menu: 'Reports',
    screen: AttendanceReconciliationScreen,
  },

  'labour-profile': { title: 'Business profile', menu: 'Set-up', screen: BusinessProfileScreen },
  'labour-rules': { title: 'Billing rules', menu: 'Set-up', screen: RulesScreen },
};
