import type { ScreenTable, VerticalApp } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { Checkin } from './desk/checkin';
import { Enroll } from './desk/enroll';
import { DeskCheckin, DeskTake } from './desk/sampleForms';
import { Take } from './desk/take';
import { Dashboard, Innow } from './desk/today';
import { Daypass, Lockers } from './desk/visitors';
import { Empty, Fault, Retail } from './floor/screens';
import { GymAddScreen, GymDashboardScreen } from './host/screens';
import { Freeze } from './members/freeze';
import { Message, Winback } from './members/message';
import { Reminders, Renewals } from './members/renewals';
import { Arrears, Atrisk, Cohort } from './members/retention';
import { Mrr, Profit, Rate } from './money/reports';
import { Shift, Shifts } from './money/shift';
import { Recordexp, Refunds } from './money/spending';
import { OWNERS } from './roles';
import { SAMPLES } from './samples';
import { ManageTemplate, Template } from './setup/receipt';
import { ManagePlans, ManageProfile, ManageRules, OwnerAudit } from './setup/screens';
import { Classatt, Classes } from './training/classes';
import { Pt, Sessions, Trainercomm } from './training/trainers';

const screens: ScreenTable = {
  checkin: { title: 'Check in', menu: 'Check-in', screen: Checkin },
  take: { title: 'Payment', menu: 'Check-in', optional: ['member'], screen: Take },
  innow: { title: 'In now', menu: 'Check-in', screen: Innow },
  dashboard: { title: 'Today', menu: 'Check-in', screen: Dashboard },
  enroll: { title: 'New member', menu: 'Check-in', screen: Enroll },
  daypass: { title: 'Day pass', menu: 'Check-in', screen: Daypass },
  lockers: { title: 'Lockers', menu: 'Check-in', screen: Lockers },

  members: { title: 'Members', menu: 'Members', screen: GymDashboardScreen },
  'gym-add': { title: 'Add member', parent: 'members', screen: GymAddScreen },
  renewals: { title: 'Renewals', menu: 'Members', screen: Renewals },
  reminders: { title: 'Reminders', menu: 'Members', screen: Reminders },
  arrears: { title: 'Arrears', menu: 'Members', screen: Arrears },
  atrisk: { title: 'At risk', menu: 'Members', screen: Atrisk },
  freeze: { title: 'Freeze', menu: 'Members', screen: Freeze },
  winback: { title: 'Win back', menu: 'Members', screen: Winback },
  message: { title: 'Message members', menu: 'Members', screen: Message },
  cohort: { title: 'Cohorts', menu: 'Members', screen: Cohort },

  classes: { title: 'Classes', menu: 'Classes and training', screen: Classes },
  classatt: { title: 'Class attendance', menu: 'Classes and training', screen: Classatt },
  sessions: { title: 'My sessions', menu: 'Classes and training', screen: Sessions },
  pt: { title: 'My clients', menu: 'Classes and training', screen: Pt },
  trainercomm: { title: 'Trainer commission', menu: 'Classes and training', screen: Trainercomm },

  shift: { title: 'Close the shift', menu: 'Money', screen: Shift },
  shifts: { title: 'Drawer handovers', menu: 'Money', screen: Shifts },
  recordexp: { title: 'Expenses', menu: 'Money', screen: Recordexp },
  refunds: { title: 'Refunds', menu: 'Money', screen: Refunds },
  profit: { title: 'Profit', menu: 'Money', roles: OWNERS, screen: Profit },
  mrr: { title: 'Recurring revenue', menu: 'Money', roles: OWNERS, screen: Mrr },
  rate: { title: 'Collection rate', menu: 'Money', roles: OWNERS, screen: Rate },

  retail: { title: 'Shop', menu: 'Equipment and shop', screen: Retail },
  fault: { title: 'Equipment faults', menu: 'Equipment and shop', screen: Fault },
  empty: { title: 'Quiet hours', menu: 'Equipment and shop', screen: Empty },

  'manage-profile': {
    title: 'Business profile',
    menu: 'Settings',
    roles: OWNERS,
    screen: ManageProfile,
  },
  'manage-plans': {
    title: 'Membership plans',
    menu: 'Settings',
    roles: OWNERS,
    screen: ManagePlans,
  },
  'manage-rules': { title: 'Freeze rules', menu: 'Settings', roles: OWNERS, screen: ManageRules },
  'manage-template': {
    title: 'Receipt template',
    menu: 'Settings',
    roles: OWNERS,
    screen: ManageTemplate,
  },
  'owner-audit': { title: 'Audit log', menu: 'Settings', roles: OWNERS, screen: OwnerAudit },

  'desk-checkin': { title: 'Quick check-in', menu: 'Examples', screen: DeskCheckin },
  'desk-take': { title: 'Quick payment', menu: 'Examples', screen: DeskTake },
  template: { title: 'Receipt', menu: 'Examples', screen: Template },
  ...sampleScreens(SAMPLES),
};

/** What a business with a gym alone opens, and its demo link. */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  cta: { label: 'Check in', target: 'checkin' },
  darkMode: true,
  tabs: [
    { key: 'checkin', label: 'Check in' },
    { key: 'innow', label: 'In now' },
    { key: 'members', label: 'Members' },
    { key: 'take', label: 'Payment' },
    { key: 'atrisk', label: 'At risk' },
    { key: 'classes', label: 'Classes' },
    { key: 'dashboard', label: 'Today' },
  ],
};
