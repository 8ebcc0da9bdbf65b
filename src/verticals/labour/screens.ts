/*
 * Maps each labour screen key to a title and the component that draws it, and holds no logic of
 * its own. The components come from the attendance, money, office and people folders, while
 * `section` takes a heading, an access level and a group of entries. The six results are spread
 * into one flat table, so the grouping here does not follow the folders: attendance screens, for
 * instance, sit partly under Today and partly under Reports. An entry can add to its group's
 * settings with `parent`, `ids`, `menu` or `for`.
 */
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
import { BusinessProfileScreen, RulesScreen, StaffScreen } from './office/business';
import { DashboardScreen } from './office/dashboard';
import {
  AlertsScreen,
  CollectionRateScreen,
  HeadcountScreen,
  MarginScreen,
  PnlScreen,
} from './office/reports';
import { DeploymentBoardScreen, DeployWorkerScreen } from './people/board';
import { AddSiteScreen, EditSiteScreen } from './people/siteForms';
import { SiteDetailScreen, SiteRegisterScreen } from './people/sites';
import { AddWorkerScreen, EditWorkerScreen } from './people/workerForms';
import {
  ReplacementPoolScreen,
  WorkerDetailScreen,
  WorkerRegisterScreen,
  WorkerStatusScreen,
} from './people/workers';

/**
 * Keys must be unique across all six sections, because a later spread silently replaces an earlier
 * entry with the same key. A `parent` is the plain key of a list screen in the same section, so
 * renaming 'labour-sites' means changing its three children too. Each child either names the `ids`
 * it must be opened with, as 'labour-site-detail' does, or has `menu: false`, as 'labour-add-site'
 * does. An entry's `for` can differ from its section's level in both directions:
 * 'labour-edit-site' says business inside a work section, 'labour-headcount' says work inside a
 * business one.
 */
export const screens: ScreenTable = {
  ...section('Today', 'work', {
    labour: { title: 'Today', screen: DashboardScreen },
    'labour-mark-attendance': {
      title: 'Mark attendance',
      screen: MarkAttendanceScreen,
    },
    'labour-my-site': { title: 'My site', screen: MySiteAttendanceScreen },
    'labour-attendance-today': {
      title: 'Attendance today',
      screen: AttendanceTodayScreen,
    },
    'labour-alerts': { title: 'Alerts', screen: AlertsScreen },
  }),
  ...section('Sites & workers', 'work', {
    'labour-deployments': { title: 'Deployment board', screen: DeploymentBoardScreen },
    'labour-deploy-guard': {
      title: 'Deploy',
      menu: false,
      parent: 'labour-deployments',
      screen: DeployWorkerScreen,
    },
    'labour-sites': { title: 'Client sites', screen: SiteRegisterScreen },
    'labour-site-detail': {
      title: 'Site',
      parent: 'labour-sites',
      ids: ['id'],
      screen: SiteDetailScreen,
    },
    'labour-add-site': {
      title: 'Add site',
      menu: false,
      parent: 'labour-sites',
      screen: AddSiteScreen,
    },
    'labour-edit-site': {
      title: 'Edit site',
      parent: 'labour-sites',
      ids: ['id'],
      for: 'business',
      screen: EditSiteScreen,
    },
    'labour-guards': { title: 'Workers', screen: WorkerRegisterScreen },
    'labour-guard-detail': {
      title: 'Worker',
      parent: 'labour-guards',
      ids: ['id'],
      screen: WorkerDetailScreen,
    },
    'labour-add-guard': {
      title: 'Add worker',
      menu: false,
      parent: 'labour-guards',
      for: 'business',
      screen: AddWorkerScreen,
    },
    'labour-edit-guard': {
      title: 'Edit worker',
      parent: 'labour-guards',
      ids: ['id'],
      for: 'business',
      screen: EditWorkerScreen,
    },
    'labour-guard-status': { title: 'Workers by status', screen: WorkerStatusScreen },
    'labour-replacements': { title: 'Replacement pool', screen: ReplacementPoolScreen },
  }),
  ...section('Billing', 'work', {
    'labour-invoices': { title: 'Invoices', screen: InvoiceListScreen },
    'labour-invoice-detail': {
      title: 'Invoice',
      parent: 'labour-invoices',
      ids: ['id'],
      screen: InvoiceDetailScreen,
    },
    'labour-record-payment': {
      title: 'Record payment',
      parent: 'labour-invoices',
      ids: ['id'],
      screen: RecordPaymentScreen,
    },
    'labour-generate-invoices': {
      title: 'Generate invoices',
      menu: false,
      parent: 'labour-invoices',
      screen: GenerateInvoicesScreen,
    },
    'labour-arrears': { title: 'Arrears', screen: ArrearsScreen },
  }),
  ...section('Payroll', 'business', {
    'labour-run-payroll': { title: 'Run payroll', screen: RunPayrollScreen },
    'labour-payroll-summary': { title: 'Payroll summary', screen: PayrollSummaryScreen },
    'labour-payslip': {
      title: 'Payslip',
      parent: 'labour-payroll-summary',
      ids: ['id'],
      screen: PayslipScreen,
    },
    'labour-statutory': { title: 'Statutory summary', screen: StatutorySummaryScreen },
  }),
  ...section('Reports', 'business', {
    'labour-pnl': { title: 'Profit & loss', screen: PnlScreen },
    'labour-margin': { title: 'Margin per client', screen: MarginScreen },
    'labour-collection-rate': { title: 'Collection rate', screen: CollectionRateScreen },
    'labour-headcount': { title: 'Headcount', for: 'work', screen: HeadcountScreen },
    'labour-attendance-history': { title: 'Attendance history', screen: AttendanceHistoryScreen },
    'labour-reconciliation': {
      title: 'Attendance reconciliation',
      screen: AttendanceReconciliationScreen,
    },
  }),
  ...section('Set-up', 'work', {
    'labour-profile': { title: 'Business profile', screen: BusinessProfileScreen },
    'labour-staff': { title: 'Staff & Roles', screen: StaffScreen },
    'labour-rules': { title: 'Billing rules', screen: RulesScreen },
  }),
};
