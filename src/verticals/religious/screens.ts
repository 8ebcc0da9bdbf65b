/*
 * Builds the one table that ties a screen key to its title, its component and the parameters it
 * takes. The entries are written in groups, each passed through section with a heading and an
 * audience, and the results are spread into a single object. Since it is one object, a key used in
 * two groups would silently keep only the later entry. The keys are also what screens pass to
 * `go`, for example 'fund-report' from the fund bars or 'staff-roles' from the setup steps, so a
 * rename has to be followed there.
 */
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

/**
 * Parameter names must match the component's props: 'fundId' is what Money by Fund sends and what
 * FundReportScreen reads. Use `optional` where the screen works without the value, as the giving
 * statement does by offering a picker; 'member-profile' lists its memberId under `ids` instead.
 * 'add-member' needs it optional because the setup steps open it with no parameters. A `parent`
 * has to be a key of this same table, such as 'member-register'. An entry may carry its own `for`,
 * as 'dashboard' does with 'business' in a group given 'day'.
 */
export const screens: ScreenTable = {
  ...section('Giving', 'day', {
    dashboard: { title: 'Dashboard', for: 'business', screen: DashboardScreen },
    'record-contribution': {
      title: 'Record Contribution',
      for: 'work',
      screen: RecordContributionScreen,
    },
    today: { title: "Today's Contributions", screen: TodayScreen },
    'contribution-history': {
      title: 'Contribution History',
      for: 'business',
      screen: HistoryScreen,
    },
    'mpesa-reconciliation': { title: 'M-Pesa Reconciliation', screen: MpesaMatchingScreen },
  }),
  ...section('Offering', 'work', {
    'my-batches': { title: 'My Batches', screen: MyBatchesScreen },
    'offering-batch': { title: 'Offering Batch', screen: OfferingBatchScreen },
  }),
  ...section('Members', 'business', {
    'member-register': { title: 'Members', for: 'day', screen: MembersScreen },
    groups: { title: 'Groups', for: 'day', screen: GroupsScreen },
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
      title: 'Giving Statement',
      optional: ['memberId'],
      screen: GivingStatementScreen,
    },
  }),
  ...section('Pledges', 'business', {
    'active-pledges': { title: 'Active Pledges', screen: ActivePledgesScreen },
    'outstanding-pledges': { title: 'Outstanding Pledges', screen: OutstandingPledgesScreen },
    'create-pledge': {
      title: 'Create Pledge',
      parent: 'active-pledges',
      screen: CreatePledgeScreen,
    },
  }),
  ...section('Reports', 'business', {
    'income-summary': { title: 'Income Summary', screen: IncomeSummaryScreen },
    'money-by-fund': { title: 'Money by Fund', screen: MoneyByFundScreen },
    'fund-report': { title: 'Fund Report', optional: ['fundId'], screen: FundReportScreen },
    'service-collections': { title: 'Service Collections', screen: ServiceCollectionsScreen },
    'collection-rate': { title: 'Collection Rate', screen: CollectionRateScreen },
    'board-report': { title: 'Board Report', screen: BoardReportScreen },
    'corrections-log': { title: 'Corrections Log', screen: CorrectionsLogScreen },
  }),
  ...section('Set-up', 'day', {
    'setup-progress': { title: 'Setup Progress', screen: SetupProgressScreen },
    'org-profile': { title: 'Organisation Profile', screen: ProfileScreen },
    'fund-categories': { title: 'Fund Categories', screen: FundCategoriesScreen },
    'services-events': { title: 'Services / Events', screen: ServicesScreen },
    'staff-roles': { title: 'Staff & Roles', screen: StaffRolesScreen },
    rules: { title: 'Rules', screen: RulesScreen },
  }),
};
