import { type ScreenTable, section } from '../../kit';
import { MyBatchesScreen, OfferingBatchScreen } from './batches';
import {
  HistoryScreen,
  MpesaMatchingScreen,
  RecordContributionScreen,
  TodayScreen,
} from './giving';
import { MemberFormScreen, MemberProfileScreen, MembersScreen } from './members';
import { ActivePledgesScreen, CreatePledgeScreen, OutstandingPledgesScreen } from './pledges';
import {
  BoardReportScreen,
  CollectionRateScreen,
  CorrectionsLogScreen,
  DashboardScreen,
  FundReportScreen,
  GivingStatementScreen,
  IncomeSummaryScreen,
  MoneyByFundScreen,
  ServiceCollectionsScreen,
} from './reports';
import {
  FundCategoriesScreen,
  GroupsScreen,
  ProfileScreen,
  RulesScreen,
  ServicesScreen,
  SetupProgressScreen,
  StaffRolesScreen,
} from './setup';

export const screens: ScreenTable = {
  ...section('Giving', 'day', {
    dashboard: { title: 'Dashboard', for: 'business', screen: DashboardScreen },
    'record-contribution': { title: 'Record contribution', screen: RecordContributionScreen },
    today: { title: "Today's contributions", screen: TodayScreen },
    'contribution-history': {
      title: 'Contribution history',
      for: 'business',
      screen: HistoryScreen,
    },
    'mpesa-reconciliation': { title: 'M-Pesa reconciliation', screen: MpesaMatchingScreen },
  }),
  ...section('Offering', 'work', {
    'my-batches': { title: 'My batches', screen: MyBatchesScreen },
    'offering-batch': { title: 'Offering batch', screen: OfferingBatchScreen },
  }),
  ...section('Members', 'business', {
    'member-register': { title: 'Members', for: 'day', screen: MembersScreen },
    groups: { title: 'Groups', screen: GroupsScreen },
    'add-member': {
      title: 'Member details',
      for: 'day',
      menu: false,
      parent: 'member-register',
      optional: ['memberId'],
      screen: MemberFormScreen,
    },
    'member-profile': {
      title: 'Member',
      parent: 'member-register',
      ids: ['memberId'],
      screen: MemberProfileScreen,
    },
    'giving-statement': {
      title: 'Giving statement',
      optional: ['memberId'],
      screen: GivingStatementScreen,
    },
  }),
  ...section('Pledges', 'business', {
    'active-pledges': { title: 'Active pledges', screen: ActivePledgesScreen },
    'outstanding-pledges': { title: 'Outstanding pledges', screen: OutstandingPledgesScreen },
    'create-pledge': {
      title: 'Create pledge',
      parent: 'active-pledges',
      screen: CreatePledgeScreen,
    },
  }),
  ...section('Reports', 'business', {
    'income-summary': { title: 'Income summary', screen: IncomeSummaryScreen },
    'money-by-fund': { title: 'Money by fund', screen: MoneyByFundScreen },
    'fund-report': { title: 'Fund report', optional: ['fundId'], screen: FundReportScreen },
    'service-collections': { title: 'Service collections', screen: ServiceCollectionsScreen },
    'collection-rate': { title: 'Collection rate', screen: CollectionRateScreen },
    'board-report': { title: 'Board report', screen: BoardReportScreen },
    'corrections-log': { title: 'Corrections log', screen: CorrectionsLogScreen },
  }),
  ...section('Set-up', 'business', {
    'setup-progress': { title: 'Setup progress', for: 'owner', screen: SetupProgressScreen },
    'org-profile': { title: 'Organisation profile', screen: ProfileScreen },
    'fund-categories': { title: 'Fund categories', screen: FundCategoriesScreen },
    'services-events': { title: 'Services and events', screen: ServicesScreen },
    'staff-roles': { title: 'Staff and roles', for: 'owner', screen: StaffRolesScreen },
    rules: { title: 'Rules', screen: RulesScreen },
  }),
};
