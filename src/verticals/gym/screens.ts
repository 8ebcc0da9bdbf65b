/*
 * Gathers the gym's screens into one table, where a key such as checkin leads to a title and the
 * component that draws it. Groups of entries go through section, which takes a heading, a word
 * such as 'work' or 'business', and the entries. The results are spread side by side into a single
 * flat object, so the headings leave no nesting and a key has to be unique across the whole table.
 * The sample screens are built from SAMPLES and spread in after the rest. No component is called
 * here; the table only holds references to them.
 */
import { type ScreenTable, section } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { CheckinScreen } from './desk/checkin';
import { EnrollScreen } from './desk/enroll';
import { DeskCheckinScreen, DeskTakeScreen } from './desk/sampleForms';
import { TakeScreen } from './desk/take';
import { DashboardScreen, InNowScreen } from './desk/today';
import { DaypassScreen, LockersScreen } from './desk/visitors';
import { EquipmentFaultsScreen, QuietHoursScreen, ShopScreen } from './floor/screens';
import { AddMemberScreen, MembersScreen } from './members/list';
import { MessageScreen, WinbackScreen } from './members/message';
import { RemindersScreen, RenewalsScreen } from './members/renewals';
import { ArrearsScreen, AtRiskScreen, CohortsScreen } from './members/retention';
import { CollectionRateScreen, ProfitScreen, RecurringRevenueScreen } from './money/reports';
import { ShiftScreen, ShiftsScreen } from './money/shift';
import { ExpensesScreen, RefundsScreen } from './money/spending';
import { SAMPLES } from './samples';
import { ManageTemplateScreen, TemplateScreen } from './setup/receipt';
import {
  ManagePlansScreen,
  ManageProfileScreen,
  ManageRulesScreen,
  OwnerAuditScreen,
} from './setup/screens';
import { ClassAttendanceScreen, ClassesScreen } from './training/classes';
import { MyClientsScreen, MySessionsScreen, TrainerCommissionScreen } from './training/trainers';

/**
 * Later spreads win: a key that sampleScreens returns would replace the same key from a section
 * above it, and a key repeated in two sections would keep only the later entry. An entry can carry
 * its own for that differs from its section's word: under Money, passed as 'business', shift says
 * 'day' while shifts and recordexp say 'work', so moving an entry between sections means checking
 * that word too. The entry gym-add stands outside the sections and names members as its parent, so
 * renaming the members key means changing it there as well. The optional lists name the parameters
 * a screen can be opened without, such as member, amount and method.
 */
export const screens: ScreenTable = {
  ...section('Check-in', 'work', {
    checkin: { title: 'Check in', screen: CheckinScreen },
    take: { title: 'Payment', optional: ['member', 'amount', 'method'], screen: TakeScreen },
    innow: { title: 'In now', screen: InNowScreen },
    dashboard: { title: 'Today', screen: DashboardScreen },
    enroll: { title: 'New member', screen: EnrollScreen },
    daypass: { title: 'Day pass', screen: DaypassScreen },
    lockers: { title: 'Lockers', screen: LockersScreen },
  }),
  ...section('Members', 'work', {
    members: { title: 'Members', screen: MembersScreen },
    renewals: { title: 'Renewals', screen: RenewalsScreen },
    reminders: { title: 'Reminders', screen: RemindersScreen },
    arrears: { title: 'Arrears', optional: ['all'], screen: ArrearsScreen },
    atrisk: { title: 'At risk', screen: AtRiskScreen },
    winback: { title: 'Win back', screen: WinbackScreen },
    message: { title: 'Message members', screen: MessageScreen },
    cohort: { title: 'Cohorts', for: 'business', screen: CohortsScreen },
  }),
  'gym-add': { title: 'Add member', for: 'work', parent: 'members', screen: AddMemberScreen },
  ...section('Classes and training', 'work', {
    classes: { title: 'Classes', screen: ClassesScreen },
    classatt: { title: 'Class attendance', screen: ClassAttendanceScreen },
    sessions: { title: 'My sessions', screen: MySessionsScreen },
    pt: { title: 'My clients', screen: MyClientsScreen },
    trainercomm: { title: 'Trainer commission', for: 'business', screen: TrainerCommissionScreen },
  }),
  ...section('Money', 'business', {
    shift: { title: 'Close the shift', for: 'day', screen: ShiftScreen },
    shifts: { title: 'Drawer handovers', for: 'work', screen: ShiftsScreen },
    recordexp: { title: 'Expenses', for: 'work', screen: ExpensesScreen },
    refunds: { title: 'Refunds', screen: RefundsScreen },
    profit: { title: 'Profit', screen: ProfitScreen },
    mrr: { title: 'Recurring revenue', screen: RecurringRevenueScreen },
    rate: { title: 'Collection rate', screen: CollectionRateScreen },
  }),
  ...section('Equipment and shop', 'work', {
    retail: { title: 'Shop', screen: ShopScreen },
    fault: { title: 'Equipment faults', screen: EquipmentFaultsScreen },
    empty: { title: 'Quiet hours', for: 'business', screen: QuietHoursScreen },
  }),
  ...section('Settings', 'work', {
    'manage-profile': { title: 'Business profile', screen: ManageProfileScreen },
    'manage-plans': { title: 'Membership plans', screen: ManagePlansScreen },
    'manage-rules': { title: 'Freeze rules', screen: ManageRulesScreen },
    'manage-template': { title: 'Receipt template', screen: ManageTemplateScreen },
    'owner-audit': { title: 'Audit log', for: 'business', screen: OwnerAuditScreen },
  }),
  ...section('Examples', 'work', {
    'desk-checkin': { title: 'Quick check-in', screen: DeskCheckinScreen },
    'desk-take': { title: 'Quick payment', screen: DeskTakeScreen },
    template: { title: 'Receipt', screen: TemplateScreen },
  }),
  ...sampleScreens(SAMPLES),
};
