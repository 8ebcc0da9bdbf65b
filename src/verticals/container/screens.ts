/*
 * Builds the table that ties each container screen's key to its title and component. The screens
 * come from the neighbouring modules, and section groups them under a heading with an audience of
 * 'work' or 'business'. The groups are then spread into one flat object, so a new screen needs
 * both an import and an entry here.
 */
import { type ScreenTable, section } from '../../kit';
import { CustomerDetailScreen, CustomerRegisterScreen } from './customers';
import { DamageScreen, IssueContainerScreen, ReturnContainerScreen } from './movement';
import { BoardScreen, ContainersOutScreen, ReconciliationScreen, RecoveryListScreen } from './out';
import { AuditLogScreen, DepositLiabilityScreen, LossReportScreen, PnlScreen } from './reports';
import { SettleScreen } from './settle';
import {
  BusinessProfileScreen,
  BusinessRulesScreen,
  SetupProgressScreen,
  TypesScreen,
} from './setup';
import { StaffScreen } from './staff';
import {
  DashboardScreen,
  DepositsTodayScreen,
  StaffLogScreen,
  StaffSummaryScreen,
  TodayLogScreen,
} from './today';

/**
 * The keys share one namespace across the sections: a key used twice would let the later entry
 * silently replace the earlier one. An entry may carry its own for beside the section's audience,
 * as 'ct-settle' does with 'day' inside a 'business' section. The customer detail names
 * 'ct-customers' as its parent and lists customerId under ids, because it shows one customer and
 * has to be told which.
 */
export const screens: ScreenTable = {
  ...section('Every day', 'work', {
    'ct-issue': { title: 'Issue containers', screen: IssueContainerScreen },
    'ct-return': { title: 'Return containers', screen: ReturnContainerScreen },
    'ct-damage': { title: 'Report damage or loss', screen: DamageScreen },
    'ct-customers': { title: 'Customers', screen: CustomerRegisterScreen },
    'ct-customer-detail': {
      title: 'Customer',
      parent: 'ct-customers',
      ids: ['customerId'],
      screen: CustomerDetailScreen,
    },
  }),
  ...section('Today', 'work', {
    ct: { title: 'Today', screen: DashboardScreen },
    'ct-today': { title: "Today's log", screen: TodayLogScreen },
    'ct-deposits': { title: "Today's deposits", for: 'day', screen: DepositsTodayScreen },
    'ct-staff-log': { title: 'My log', screen: StaffLogScreen },
    'ct-staff-summary': { title: 'My summary', screen: StaffSummaryScreen },
  }),
  ...section('Where they are', 'business', {
    'ct-out': { title: 'Containers out', screen: ContainersOutScreen },
    'ct-recovery': { title: 'Recovery list', screen: RecoveryListScreen },
    'ct-board': { title: 'Container board', screen: BoardScreen },
    'ct-reconciliation': { title: 'Reconciliation', screen: ReconciliationScreen },
  }),
  ...section('Money', 'business', {
    'ct-settle': { title: 'Settle deposits', for: 'day', screen: SettleScreen },
    'ct-deposit-liability': { title: 'Deposit liability', screen: DepositLiabilityScreen },
    'ct-loss': { title: 'Loss report', screen: LossReportScreen },
    'ct-pnl': { title: 'Profit & loss', screen: PnlScreen },
    'ct-audit': { title: 'Audit log', screen: AuditLogScreen },
  }),
  ...section('Set-up', 'business', {
    'ct-types': { title: 'Container types', for: 'work', screen: TypesScreen },
    'ct-rules': { title: 'Business rules', for: 'work', screen: BusinessRulesScreen },
    'ct-profile': { title: 'Business profile', for: 'owner', screen: BusinessProfileScreen },
    'ct-staff': { title: 'Staff & roles', for: 'owner', screen: StaffScreen },
    'ct-setup': { title: 'Setup progress', screen: SetupProgressScreen },
  }),
};
