import type { ScreenTable, VerticalApp } from '../../kit';
import { CustomerDetailScreen, CustomerRegisterScreen } from './customers';
import { DamageScreen, IssueContainerScreen, ReturnContainerScreen } from './movement';
import { BoardScreen, ContainersOutScreen, ReconciliationScreen, RecoveryListScreen } from './out';
import { AuditLogScreen, DepositLiabilityScreen, LossReportScreen, PnlScreen } from './reports';
import { DESK, OWNERS } from './roles';
import { SettleScreen } from './settle';
import {
  BusinessProfileScreen,
  BusinessRulesScreen,
  ContainerTypesScreen,
  SetupProgressScreen,
} from './setup';
import {
  ContainerDashboardScreen,
  DepositsTodayScreen,
  StaffLogScreen,
  StaffSummaryScreen,
  TodayLogScreen,
} from './today';

export const screens: ScreenTable = {
  'ct-issue': { title: 'Issue containers', menu: 'Every day', screen: IssueContainerScreen },
  'ct-return': { title: 'Return containers', menu: 'Every day', screen: ReturnContainerScreen },
  'ct-damage': { title: 'Report damage or loss', menu: 'Every day', screen: DamageScreen },
  'ct-customers': { title: 'Customers', menu: 'Every day', screen: CustomerRegisterScreen },
  'ct-customer-detail': {
    title: 'Customer',
    parent: 'ct-customers',
    ids: ['customerId'],
    screen: CustomerDetailScreen,
  },

  ct: { title: 'Today', menu: 'Today', roles: OWNERS, screen: ContainerDashboardScreen },
  'ct-today': { title: "Today's log", menu: 'Today', roles: DESK, screen: TodayLogScreen },
  'ct-deposits': {
    title: "Today's deposits",
    menu: 'Today',
    roles: DESK,
    screen: DepositsTodayScreen,
  },
  'ct-staff-log': { title: 'My log', menu: 'Today', screen: StaffLogScreen },
  'ct-staff-summary': { title: 'My summary', menu: 'Today', screen: StaffSummaryScreen },

  'ct-out': {
    title: 'Containers out',
    menu: 'Where they are',
    roles: OWNERS,
    screen: ContainersOutScreen,
  },
  'ct-recovery': {
    title: 'Recovery list',
    menu: 'Where they are',
    roles: OWNERS,
    screen: RecoveryListScreen,
  },
  'ct-board': {
    title: 'Container board',
    menu: 'Where they are',
    roles: OWNERS,
    screen: BoardScreen,
  },
  'ct-reconciliation': {
    title: 'Reconciliation',
    menu: 'Where they are',
    roles: OWNERS,
    screen: ReconciliationScreen,
  },

  'ct-settle': { title: 'Settle deposits', menu: 'Money', roles: OWNERS, screen: SettleScreen },
  'ct-deposit-liability': {
    title: 'Deposit liability',
    menu: 'Money',
    roles: OWNERS,
    screen: DepositLiabilityScreen,
  },
  'ct-loss': { title: 'Loss report', menu: 'Money', roles: OWNERS, screen: LossReportScreen },
  'ct-pnl': { title: 'Profit & loss', menu: 'Money', roles: OWNERS, screen: PnlScreen },
  'ct-audit': { title: 'Audit log', menu: 'Money', roles: OWNERS, screen: AuditLogScreen },

  'ct-types': {
    title: 'Container types',
    menu: 'Set-up',
    roles: OWNERS,
    screen: ContainerTypesScreen,
  },
  'ct-rules': {
    title: 'Business rules',
    menu: 'Set-up',
    roles: OWNERS,
    screen: BusinessRulesScreen,
  },
  'ct-profile': {
    title: 'Business profile',
    menu: 'Set-up',
    roles: ['owner'],
    screen: BusinessProfileScreen,
  },
  'ct-setup': {
    title: 'Setup progress',
    menu: 'Set-up',
    roles: OWNERS,
    screen: SetupProgressScreen,
  },
};

/** What a demo link opens: the same screens, for nobody in particular. */
export const app: VerticalApp = {
  screens,
  start: 'ct',
  tabs: [
    { key: 'ct', label: 'Today' },
    { key: 'ct-issue', label: 'Issue' },
    { key: 'ct-return', label: 'Return' },
    { key: 'ct-out', label: 'Out' },
  ],
};
