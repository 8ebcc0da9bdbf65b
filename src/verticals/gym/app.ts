import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { Checkin } from './desk/checkin';
import { Enroll } from './desk/enroll';
import { DeskCheckin, DeskTake } from './desk/sampleForms';
import { Take } from './desk/take';
import { Dashboard, InNow } from './desk/today';
import { Daypass, Lockers } from './desk/visitors';
import { EquipmentFaults, QuietHours, Shop } from './floor/screens';
import { AddMember, Members } from './members/list';
import { Message, Winback } from './members/message';
import { Reminders, Renewals } from './members/renewals';
import { Arrears, AtRisk, Cohorts } from './members/retention';
import { CollectionRate, Profit, RecurringRevenue } from './money/reports';
import { Shift, Shifts } from './money/shift';
import { Expenses, Refunds } from './money/spending';
import { SAMPLES } from './samples';
import { ManageTemplate, Template } from './setup/receipt';
import { ManagePlans, ManageProfile, ManageRules, OwnerAudit } from './setup/screens';
import { ClassAttendance, Classes } from './training/classes';
import { MyClients, MySessions, TrainerCommission } from './training/trainers';

const screens: ScreenTable = {
  ...section('Check-in', 'work', {
    checkin: { title: 'Check in', screen: Checkin },
    take: { title: 'Payment', optional: ['member'], screen: Take },
    innow: { title: 'In now', screen: InNow },
    dashboard: { title: 'Today', for: 'day', screen: Dashboard },
    enroll: { title: 'New member', screen: Enroll },
    daypass: { title: 'Day pass', screen: Daypass },
    lockers: { title: 'Lockers', screen: Lockers },
  }),
  ...section('Members', 'day', {
    members: { title: 'Members', for: 'work', screen: Members },
    renewals: { title: 'Renewals', for: 'work', screen: Renewals },
    reminders: { title: 'Reminders', screen: Reminders },
    arrears: { title: 'Arrears', optional: ['all'], screen: Arrears },
    atrisk: { title: 'At risk', screen: AtRisk },
    winback: { title: 'Win back', screen: Winback },
    message: { title: 'Message members', screen: Message },
    cohort: { title: 'Cohorts', for: 'business', screen: Cohorts },
  }),
  'gym-add': { title: 'Add member', for: 'work', parent: 'members', screen: AddMember },
  ...section('Classes and training', 'work', {
    classes: { title: 'Classes', screen: Classes },
    classatt: { title: 'Class attendance', screen: ClassAttendance },
    sessions: { title: 'My sessions', screen: MySessions },
    pt: { title: 'My clients', screen: MyClients },
    trainercomm: { title: 'Trainer commission', for: 'business', screen: TrainerCommission },
  }),
  ...section('Money', 'business', {
    shift: { title: 'Close the shift', for: 'day', screen: Shift },
    shifts: { title: 'Drawer handovers', for: 'day', screen: Shifts },
    recordexp: { title: 'Expenses', screen: Expenses },
    refunds: { title: 'Refunds', screen: Refunds },
    profit: { title: 'Profit', screen: Profit },
    mrr: { title: 'Recurring revenue', screen: RecurringRevenue },
    rate: { title: 'Collection rate', screen: CollectionRate },
  }),
  ...section('Equipment and shop', 'work', {
    retail: { title: 'Shop', screen: Shop },
    fault: { title: 'Equipment faults', screen: EquipmentFaults },
    empty: { title: 'Quiet hours', for: 'business', screen: QuietHours },
  }),
  ...section('Settings', 'business', {
    'manage-profile': { title: 'Business profile', screen: ManageProfile },
    'manage-plans': { title: 'Membership plans', screen: ManagePlans },
    'manage-rules': { title: 'Freeze rules', screen: ManageRules },
    'manage-template': { title: 'Receipt template', screen: ManageTemplate },
    'owner-audit': { title: 'Audit log', screen: OwnerAudit },
  }),
  ...section('Examples', 'business', {
    'desk-checkin': { title: 'Quick check-in', screen: DeskCheckin },
    'desk-take': { title: 'Quick payment', screen: DeskTake },
    template: { title: 'Receipt', screen: Template },
  }),
  ...sampleScreens(SAMPLES),
};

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
