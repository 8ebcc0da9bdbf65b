/*
 * All the screens of this group are gathered here into one table that ties a key to a title and a
 * component. Each call to section gives a heading, a default word such as 'work' or 'business',
 * and its entries, and the results are spread into a single object. Keys therefore have to be
 * unique across the whole table and not just within a section, since a later entry would replace
 * an earlier one with the same key. The keys are also what screens pass to go when a row is
 * tapped.
 */
import { type ScreenTable, section } from '../../kit';
import {
  ArrearsAgingScreen,
  ArrearsScreen,
  CollectionRateScreen,
  ContributionsThisCycleScreen,
  RecordContributionScreen,
} from './contributions';
import { AlertsScreen, DashboardScreen } from './dashboard';
import {
  BalanceScreen,
  BankReconciliationScreen,
  MoneyInScreen,
  MoneyOutScreen,
  RotationHistoryScreen,
  RotationScheduleScreen,
} from './groupMoney';
import { InvestmentDetailScreen, InvestmentsScreen, RecordInvestmentScreen } from './investments';
import {
  ActiveLoansScreen,
  LoanApplyScreen,
  LoanApproveScreen,
  LoanDetailScreen,
  LoanRepayScreen,
  LoanRulesScreen,
  OverdueLoansScreen,
} from './loans';
import { MeetingAttendanceScreen, MeetingRecordScreen, MeetingScheduleScreen } from './meetings';
import { MembersScreen, MyStatementScreen } from './members';
import {
  AnnualReportScreen,
  GroupPnLScreen,
  LoanReportScreen,
  SavingsReportScreen,
} from './reports';
import { ConstitutionScreen, ContributionRulesScreen, GroupProfileScreen } from './settings';
import { SubmitWelfareClaimScreen, WelfareClaimsScreen, WelfareFundScreen } from './welfare';

/**
 * An entry carries its own for where its word differs from that of its section; without one, the
 * section's word is the one given. All of 'Group rules' sets 'work' under a 'business' section, so
 * a new entry there needs the same line to match its neighbours. Entries with ids show one record
 * and name the list they belong under as parent. For a loan the chain is go('loan-detail', {
 * loanId: id }), then ids ['loanId'], then the loanId prop of LoanDetailScreen. Renaming a key
 * means changing the go calls and any parent that mentions it.
 */
export const screens: ScreenTable = {
  ...section('Contributions', 'work', {
    dashboard: { title: 'Dashboard', for: 'business', screen: DashboardScreen },
    record: { title: 'Record contribution', screen: RecordContributionScreen },
    'this-cycle': { title: 'This cycle', screen: ContributionsThisCycleScreen },
    arrears: { title: 'Arrears', screen: ArrearsScreen },
    'arrears-aging': { title: 'Arrears aging', for: 'day', screen: ArrearsAgingScreen },
    'collection-rate': { title: 'Collection rate', for: 'business', screen: CollectionRateScreen },
    alerts: { title: 'Alerts', screen: AlertsScreen },
    'meeting-attendance': {
      title: 'Attendance',
      parent: 'alerts',
      ids: ['meetingId'],
      screen: MeetingAttendanceScreen,
    },
  }),
  ...section('Loans', 'work', {
    'loan-repay': { title: 'Loan repayment', screen: LoanRepayScreen },
    'loan-apply': { title: 'Apply for a loan', screen: LoanApplyScreen },
    'loan-approve': { title: 'Approve loans', screen: LoanApproveScreen },
    'active-loans': { title: 'Active loans', screen: ActiveLoansScreen },
    overdue: { title: 'Overdue loans', screen: OverdueLoansScreen },
    'loan-rules': { title: 'Loan rules', screen: LoanRulesScreen },
    'loan-detail': {
      title: 'Loan',
      parent: 'active-loans',
      ids: ['loanId'],
      screen: LoanDetailScreen,
    },
  }),
  ...section('Group money', 'business', {
    rotation: { title: 'Merry-go-round', for: 'work', screen: RotationScheduleScreen },
    'rotation-history': { title: 'Payout history', screen: RotationHistoryScreen },
    balance: { title: 'Balance', screen: BalanceScreen },
    'money-in': { title: 'Money in', screen: MoneyInScreen },
    'money-out': { title: 'Money out', screen: MoneyOutScreen },
    reconciliation: {
      title: 'M-Pesa reconciliation',
      for: 'day',
      screen: BankReconciliationScreen,
    },
  }),
  ...section('Welfare and investments', 'work', {
    'welfare-claims': { title: 'Welfare claims', screen: WelfareClaimsScreen },
    'submit-claim': { title: 'Submit a claim', screen: SubmitWelfareClaimScreen },
    'welfare-fund': { title: 'Welfare fund', for: 'day', screen: WelfareFundScreen },
    investments: { title: 'Investments', screen: InvestmentsScreen },
    'record-investment': { title: 'Record an investment', screen: RecordInvestmentScreen },
    'investment-detail': {
      title: 'Investment',
      parent: 'investments',
      ids: ['investmentId'],
      screen: InvestmentDetailScreen,
    },
  }),
  ...section('Members and meetings', 'work', {
    members: { title: 'Members', screen: MembersScreen },
    'my-statement': { title: 'My statement', screen: MyStatementScreen },
    'meeting-schedule': { title: 'Meetings', screen: MeetingScheduleScreen },
    'meeting-record': { title: 'Record a meeting', screen: MeetingRecordScreen },
  }),
  ...section('Reports', 'business', {
    pnl: { title: 'Profit & loss', screen: GroupPnLScreen },
    'savings-report': { title: 'Savings report', screen: SavingsReportScreen },
    'loan-report': { title: 'Loan report', screen: LoanReportScreen },
    'annual-report': { title: 'Annual report', screen: AnnualReportScreen },
  }),
  ...section('Group rules', 'business', {
    'group-profile': { title: 'Group profile', for: 'work', screen: GroupProfileScreen },
    'contribution-rules': {
      title: 'Contribution rules',
      for: 'work',
      screen: ContributionRulesScreen,
    },
    constitution: { title: 'Constitution', for: 'work', screen: ConstitutionScreen },
  }),
};
