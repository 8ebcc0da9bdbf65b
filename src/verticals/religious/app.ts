import { makeTheme, type ScreenTable, section, tw, type VerticalApp } from '../../kit';
import { MyBatches, OfferingBatch } from './batches';
import { History, MpesaMatching, RecordContribution, Today } from './giving';
import { MemberForm, MemberProfile, Members } from './members';
import { ActivePledges, CreatePledge, OutstandingPledges } from './pledges';
import {
  BoardReport,
  CollectionRate,
  CorrectionsLog,
  Dashboard,
  FundReport,
  GivingStatement,
  IncomeSummary,
  MoneyByFund,
  ServiceCollections,
} from './reports';
import {
  FundCategories,
  Groups,
  Profile,
  Rules,
  Services,
  SetupProgress,
  StaffRoles,
} from './setup';

const STARTS: Record<string, string> = { treasurer: 'today', admin: 'member-register' };

export const screens: ScreenTable = {
  ...section('Giving', 'day', {
    dashboard: { title: 'Dashboard', for: 'business', screen: Dashboard },
    'record-contribution': { title: 'Record contribution', screen: RecordContribution },
    today: { title: "Today's contributions", screen: Today },
    'contribution-history': { title: 'Contribution history', for: 'business', screen: History },
    'mpesa-reconciliation': { title: 'M-Pesa reconciliation', screen: MpesaMatching },
  }),
  ...section('Offering', 'work', {
    'my-batches': { title: 'My batches', screen: MyBatches },
    'offering-batch': { title: 'Offering batch', screen: OfferingBatch },
  }),
  ...section('Members', 'business', {
    'member-register': { title: 'Members', for: 'day', screen: Members },
    groups: { title: 'Groups', screen: Groups },
    'add-member': {
      title: 'Member details',
      for: 'day',
      menu: false,
      parent: 'member-register',
      optional: ['memberId'],
      screen: MemberForm,
    },
    'member-profile': {
      title: 'Member',
      parent: 'member-register',
      ids: ['memberId'],
      screen: MemberProfile,
    },
    'giving-statement': {
      title: 'Giving statement',
      optional: ['memberId'],
      screen: GivingStatement,
    },
  }),
  ...section('Pledges', 'business', {
    'active-pledges': { title: 'Active pledges', screen: ActivePledges },
    'outstanding-pledges': { title: 'Outstanding pledges', screen: OutstandingPledges },
    'create-pledge': { title: 'Create pledge', parent: 'active-pledges', screen: CreatePledge },
  }),
  ...section('Reports', 'business', {
    'income-summary': { title: 'Income summary', screen: IncomeSummary },
    'money-by-fund': { title: 'Money by fund', screen: MoneyByFund },
    'fund-report': { title: 'Fund report', optional: ['fundId'], screen: FundReport },
    'service-collections': { title: 'Service collections', screen: ServiceCollections },
    'collection-rate': { title: 'Collection rate', screen: CollectionRate },
    'board-report': { title: 'Board report', screen: BoardReport },
    'corrections-log': { title: 'Corrections log', screen: CorrectionsLog },
  }),
  ...section('Set-up', 'business', {
    'setup-progress': { title: 'Setup progress', for: 'owner', screen: SetupProgress },
    'org-profile': { title: 'Organisation profile', screen: Profile },
    'fund-categories': { title: 'Fund categories', screen: FundCategories },
    'services-events': { title: 'Services and events', screen: Services },
    'staff-roles': { title: 'Staff and roles', for: 'owner', screen: StaffRoles },
    rules: { title: 'Rules', screen: Rules },
  }),
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Who signs in', menu: 'Set-up' },
  start: ({ role = '' } = {}) => STARTS[role] ?? 'dashboard',
  cta: { label: 'Record contribution', target: 'record-contribution' },
  theme: mode => makeTheme(mode, tw.violet600),
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'record-contribution', label: 'Record' },
    { key: 'today', label: 'Today' },
    { key: 'member-register', label: 'Members' },
  ],
  // A role on the staff list counts before the one of the sign-in.
  Gate: ({ me, children }) => children(me?.staff?.role ? { ...me, role: me.staff.role } : me),
};
