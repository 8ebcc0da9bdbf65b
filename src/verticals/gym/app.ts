import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { Checkin } from './desk/checkin';
import { Enroll } from './desk/enroll';
import { DeskCheckin, DeskTake } from './desk/sampleForms';
import { Take } from './desk/take';
import { Dashboard, InNow } from './desk/today';
import { Daypass, Lockers } from './desk/visitors';
import { EquipmentFaults, QuietHours, Shop } from './floor/screens';
import { GymAddScreen, GymMembersScreen } from './host/screens';
import { Freeze } from './members/freeze';
import { Message, Winback } from './members/message';
import { Reminders, Renewals } from './members/renewals';
import { Arrears, AtRisk, Cohorts } from './members/retention';
import { CollectionRate, Profit, RecurringRevenue } from './money/reports';
import { Shift, Shifts } from './money/shift';
import { Expenses, Refunds } from './money/spending';
import { OWNERS } from './roles';
import { SAMPLES } from './samples';
import { ManageTemplate, Template } from './setup/receipt';
import { ManagePlans, ManageProfile, ManageRules, OwnerAudit } from './setup/screens';
import { ClassAttendance, Classes } from './training/classes';
import { MyClients, MySessions, TrainerCommission } from './training/trainers';

const screens: ScreenTable = {
  ...section('Check-in', undefined, {
    checkin: { title: 'Check in', screen: Checkin },
    take: { title: 'Payment', optional: ['member'], screen: Take },
    innow: { title: 'In now', screen: InNow },
    dashboard: { title: 'Today', screen: Dashboard },
    enroll: { title: 'New member', screen: Enroll },
    daypass: { title: 'Day pass', screen: Daypass },
    lockers: { title: 'Lockers', screen: Lockers },
  }),
  ...section('Members', undefined, {
    members: { title: 'Members', screen: GymMembersScreen },
    renewals: { title: 'Renewals', screen: Renewals },
    reminders: { title: 'Reminders', screen: Reminders },
    arrears: { title: 'Arrears', screen: Arrears },
    atrisk: { title: 'At risk', screen: AtRisk },
    freeze: { title: 'Freeze', screen: Freeze },
    winback: { title: 'Win back', screen: Winback },
    message: { title: 'Message members', screen: Message },
    cohort: { title: 'Cohorts', screen: Cohorts },
  }),
  'gym-add': { title: 'Add member', parent: 'members', screen: GymAddScreen },
  ...section('Classes and training', undefined, {
    classes: { title: 'Classes', screen: Classes },
    classatt: { title: 'Class attendance', screen: ClassAttendance },
    sessions: { title: 'My sessions', screen: MySessions },
    pt: { title: 'My clients', screen: MyClients },
    trainercomm: { title: 'Trainer commission', screen: TrainerCommission },
  }),
  ...section('Money', undefined, {
    shift: { title: 'Close the shift', screen: Shift },
    shifts: { title: 'Drawer handovers', screen: Shifts },
    recordexp: { title: 'Expenses', screen: Expenses },
    refunds: { title: 'Refunds', screen: Refunds },
    profit: { title: 'Profit', roles: OWNERS, screen: Profit },
    mrr: { title: 'Recurring revenue', roles: OWNERS, screen: RecurringRevenue },
    rate: { title: 'Collection rate', roles: OWNERS, screen: CollectionRate },
  }),
  ...section('Equipment and shop', undefined, {
    retail: { title: 'Shop', screen: Shop },
    fault: { title: 'Equipment faults', screen: EquipmentFaults },
    empty: { title: 'Quiet hours', screen: QuietHours },
  }),
  ...section('Settings', OWNERS, {
    'manage-profile': { title: 'Business profile', screen: ManageProfile },
    'manage-plans': { title: 'Membership plans', screen: ManagePlans },
    'manage-rules': { title: 'Freeze rules', screen: ManageRules },
    'manage-template': { title: 'Receipt template', screen: ManageTemplate },
    'owner-audit': { title: 'Audit log', screen: OwnerAudit },
  }),
  ...section('Examples', undefined, {
    'desk-checkin': { title: 'Quick check-in', screen: DeskCheckin },
    'desk-take': { title: 'Quick payment', screen: DeskTake },
    template: { title: 'Receipt', screen: Template },
  }),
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
