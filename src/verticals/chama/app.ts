import { makeTheme, type ScreenTable, type VerticalApp } from '../../kit';
import {
  Arrears,
  ArrearsAging,
  CollectionRate,
  ContributionsThisCycle,
  RecordContribution,
} from './contributions';
import { Alerts, Dashboard } from './dashboard';
import {
  Balance,
  BankReconciliation,
  MoneyIn,
  MoneyOut,
  RotationHistory,
  RotationSchedule,
} from './groupMoney';
import { InvestmentDetail, Investments, RecordInvestment } from './investments';
import {
  ActiveLoans,
  LoanApply,
  LoanApprove,
  LoanDetail,
  LoanRepay,
  LoanRules,
  OverdueLoans,
} from './loans';
import { MeetingAttendance, MeetingRecord, MeetingSchedule } from './meetings';
import { Members, MyStatement } from './members';
import { AnnualReport, GroupPnL, LoanReport, SavingsReport } from './reports';
import { Constitution, ContributionRules, GroupProfile } from './settings';
import { SetupGate } from './setup';
import { SubmitWelfareClaim, WelfareClaims, WelfareFund } from './welfare';

const screens: ScreenTable = {
  dashboard: { title: 'Dashboard', menu: 'Contributions', screen: Dashboard },
  record: { title: 'Record contribution', menu: 'Contributions', screen: RecordContribution },
  'this-cycle': { title: 'This cycle', menu: 'Contributions', screen: ContributionsThisCycle },
  arrears: { title: 'Arrears', menu: 'Contributions', screen: Arrears },
  'arrears-aging': { title: 'Arrears aging', menu: 'Contributions', screen: ArrearsAging },
  'collection-rate': { title: 'Collection rate', menu: 'Contributions', screen: CollectionRate },
  alerts: { title: 'Alerts', menu: 'Contributions', screen: Alerts },

  'loan-repay': { title: 'Loan repayment', menu: 'Loans', screen: LoanRepay },
  'loan-apply': { title: 'Apply for a loan', menu: 'Loans', screen: LoanApply },
  'loan-approve': { title: 'Approve loans', menu: 'Loans', screen: LoanApprove },
  'active-loans': { title: 'Active loans', menu: 'Loans', screen: ActiveLoans },
  'loan-detail': { title: 'Loan', parent: 'active-loans', ids: ['loanId'], screen: LoanDetail },
  overdue: { title: 'Overdue loans', menu: 'Loans', screen: OverdueLoans },
  'loan-rules': { title: 'Loan rules', menu: 'Loans', screen: LoanRules },

  rotation: { title: 'Merry-go-round', menu: 'Group money', screen: RotationSchedule },
  'rotation-history': { title: 'Payout history', menu: 'Group money', screen: RotationHistory },
  balance: { title: 'Balance', menu: 'Group money', screen: Balance },
  'money-in': { title: 'Money in', menu: 'Group money', screen: MoneyIn },
  'money-out': { title: 'Money out', menu: 'Group money', screen: MoneyOut },
  reconciliation: {
    title: 'M-Pesa reconciliation',
    menu: 'Group money',
    screen: BankReconciliation,
  },

  'welfare-claims': {
    title: 'Welfare claims',
    menu: 'Welfare and investments',
    screen: WelfareClaims,
  },
  'submit-claim': {
    title: 'Submit a claim',
    menu: 'Welfare and investments',
    screen: SubmitWelfareClaim,
  },
  'welfare-fund': { title: 'Welfare fund', menu: 'Welfare and investments', screen: WelfareFund },
  investments: { title: 'Investments', menu: 'Welfare and investments', screen: Investments },
  'record-investment': {
    title: 'Record an investment',
    menu: 'Welfare and investments',
    screen: RecordInvestment,
  },
  'investment-detail': {
    title: 'Investment',
    parent: 'investments',
    ids: ['investmentId'],
    screen: InvestmentDetail,
  },

  members: { title: 'Members', menu: 'Members and meetings', screen: Members },
  'my-statement': { title: 'My statement', menu: 'Members and meetings', screen: MyStatement },
  'meeting-schedule': { title: 'Meetings', menu: 'Members and meetings', screen: MeetingSchedule },
  'meeting-record': {
    title: 'Record a meeting',
    menu: 'Members and meetings',
    screen: MeetingRecord,
  },
  'meeting-attendance': {
    title: 'Attendance',
    parent: 'meeting-schedule',
    ids: ['meetingId'],
    screen: MeetingAttendance,
  },

  pnl: { title: 'Profit & loss', menu: 'Reports', screen: GroupPnL },
  'savings-report': { title: 'Savings report', menu: 'Reports', screen: SavingsReport },
  'loan-report': { title: 'Loan report', menu: 'Reports', screen: LoanReport },
  'annual-report': { title: 'Annual report', menu: 'Reports', screen: AnnualReport },

  'group-profile': { title: 'Group profile', menu: 'Group rules', screen: GroupProfile },
  'contribution-rules': {
    title: 'Contribution rules',
    menu: 'Group rules',
    screen: ContributionRules,
  },
  constitution: { title: 'Constitution', menu: 'Group rules', screen: Constitution },
};

/** What a savings group opens. */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  cta: { label: 'Record contribution', target: 'record' },
  theme: mode => makeTheme(mode, '#8B5CF6'),
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'record', label: 'Record' },
    { key: 'this-cycle', label: 'This cycle' },
    { key: 'loan-repay', label: 'Repay' },
  ],
  Gate: SetupGate,
};
