import { makeTheme, type ScreenTable, section, type VerticalApp } from '../../kit';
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
  ...section('Contributions', 'day', {
    dashboard: { title: 'Dashboard', for: 'business', screen: Dashboard },
    record: { title: 'Record contribution', for: 'work', screen: RecordContribution },
    'this-cycle': { title: 'This cycle', screen: ContributionsThisCycle },
    arrears: { title: 'Arrears', screen: Arrears },
    'arrears-aging': { title: 'Arrears aging', screen: ArrearsAging },
    'collection-rate': { title: 'Collection rate', for: 'business', screen: CollectionRate },
    alerts: { title: 'Alerts', screen: Alerts },
    'meeting-attendance': {
      title: 'Attendance',
      parent: 'alerts',
      ids: ['meetingId'],
      screen: MeetingAttendance,
    },
  }),
  ...section('Loans', 'day', {
    'loan-repay': { title: 'Loan repayment', for: 'work', screen: LoanRepay },
    'loan-apply': { title: 'Apply for a loan', for: 'work', screen: LoanApply },
    'loan-approve': { title: 'Approve loans', screen: LoanApprove },
    'active-loans': { title: 'Active loans', screen: ActiveLoans },
    overdue: { title: 'Overdue loans', screen: OverdueLoans },
    'loan-rules': { title: 'Loan rules', for: 'business', screen: LoanRules },
    'loan-detail': { title: 'Loan', parent: 'active-loans', ids: ['loanId'], screen: LoanDetail },
  }),
  ...section('Group money', 'business', {
    rotation: { title: 'Merry-go-round', for: 'work', screen: RotationSchedule },
    'rotation-history': { title: 'Payout history', screen: RotationHistory },
    balance: { title: 'Balance', screen: Balance },
    'money-in': { title: 'Money in', screen: MoneyIn },
    'money-out': { title: 'Money out', screen: MoneyOut },
    reconciliation: { title: 'M-Pesa reconciliation', for: 'day', screen: BankReconciliation },
  }),
  ...section('Welfare and investments', 'business', {
    'welfare-claims': { title: 'Welfare claims', for: 'work', screen: WelfareClaims },
    'submit-claim': { title: 'Submit a claim', for: 'work', screen: SubmitWelfareClaim },
    'welfare-fund': { title: 'Welfare fund', screen: WelfareFund },
    investments: { title: 'Investments', screen: Investments },
    'record-investment': { title: 'Record an investment', screen: RecordInvestment },
    'investment-detail': {
      title: 'Investment',
      parent: 'investments',
      ids: ['investmentId'],
      screen: InvestmentDetail,
    },
  }),
  ...section('Members and meetings', 'work', {
    members: { title: 'Members', screen: Members },
    'my-statement': { title: 'My statement', screen: MyStatement },
    'meeting-schedule': { title: 'Meetings', screen: MeetingSchedule },
    'meeting-record': { title: 'Record a meeting', screen: MeetingRecord },
  }),
  ...section('Reports', 'business', {
    pnl: { title: 'Profit & loss', screen: GroupPnL },
    'savings-report': { title: 'Savings report', screen: SavingsReport },
    'loan-report': { title: 'Loan report', screen: LoanReport },
    'annual-report': { title: 'Annual report', screen: AnnualReport },
  }),
  ...section('Group rules', 'business', {
    'group-profile': { title: 'Group profile', screen: GroupProfile },
    'contribution-rules': { title: 'Contribution rules', screen: ContributionRules },
    constitution: { title: 'Constitution', for: 'work', screen: Constitution },
  }),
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
