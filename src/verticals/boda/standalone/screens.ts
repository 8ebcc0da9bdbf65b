/*
 * Builds the one table in which each screen of this app is registered under a string key, together
 * with its title and its place in the menu sections. The screen components come from the
 * neighbouring modules; nothing is rendered here. Every call of section yields a group of entries,
 * and spreading the groups merges them into a flat object, so the keys share one namespace across
 * all sections. The tests open screens by these same keys, for instance 'record' or
 * 'rider-statement', so renaming a key breaks whoever opens it.
 */
import { type ScreenTable, section } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import {
  AgingScreen,
  ArrearsScreen,
  BalancesScreen,
  EscalationScreen,
  RemindersScreen,
} from './arrears';
import { AssignmentsScreen, BikesScreen, NewBikeScreen, PapersScreen, StatusScreen } from './bikes';
import { DashboardScreen, MyDayScreen, NotInScreen, TodayScreen } from './day';
import { AgreementsScreen, HirePurchaseScreen } from './hirePurchase';
import { MessageHistoryScreen, MessageScreen, TemplatesScreen } from './messages';
import { AuditScreen, ExpensesScreen, ProfitScreen, RecordExpenseScreen } from './money';
import { RecordScreen } from './record';
import {
  AdvancesScreen,
  ExitsScreen,
  GuarantorsScreen,
  NewRiderScreen,
  RiderStatementScreen,
  RidersScreen,
  StatementsScreen,
} from './riders';
import { SAMPLES } from './samples';
import { IncidentScreen, LogRepairScreen, RepairHistoryScreen } from './upkeep';

/**
 * Later spreads win: a key used twice silently replaces the earlier entry, and the sample screens,
 * spread last, would replace an entry above that has the same key. The second argument of section
 * uses the same words as an entry's own `for`, and an entry carries `for` just where its word
 * differs from that of its section, as 'record' does with 'work' inside a 'day' section.
 * 'rider-statement' needs an id to open, hence its `ids`, and names 'statements' as its parent.
 */
export const screens: ScreenTable = {
  ...section('Collections', 'day', {
    record: { title: 'Record', for: 'work', screen: RecordScreen },
    today: { title: 'Today', screen: TodayScreen },
    notremitted: { title: 'Not in', screen: NotInScreen },
    dashboard: { title: 'Dashboard', for: 'business', screen: DashboardScreen },
    myday: { title: 'My day', screen: MyDayScreen },
  }),
  ...section('Arrears', 'business', {
    arrears: { title: 'Arrears', screen: ArrearsScreen },
    aging: { title: 'Aging', screen: AgingScreen },
    balances: { title: 'Balances', screen: BalancesScreen },
    reminders: { title: 'Reminders', screen: RemindersScreen },
    escalation: { title: 'Escalation', screen: EscalationScreen },
    message: { title: 'Message', for: 'day', screen: MessageScreen },
    templates: { title: 'Templates', for: 'day', screen: TemplatesScreen },
    msghistory: { title: 'Message history', for: 'day', screen: MessageHistoryScreen },
  }),
  ...section('Riders', 'business', {
    riders: { title: 'Riders', for: 'work', screen: RidersScreen },
    statements: { title: 'Statements', screen: StatementsScreen },
    'rider-statement': {
      title: 'Statement',
      parent: 'statements',
      ids: ['id'],
      screen: RiderStatementScreen,
    },
    advances: { title: 'Advances', screen: AdvancesScreen },
    guarantors: { title: 'Guarantors', screen: GuarantorsScreen },
    newrider: { title: 'New rider', screen: NewRiderScreen },
    exits: { title: 'Exits', screen: ExitsScreen },
  }),
  ...section('Bikes', 'day', {
    bikes: { title: 'Bikes', screen: BikesScreen },
    assignments: { title: 'Assignments', screen: AssignmentsScreen },
    status: { title: 'Bike status', screen: StatusScreen },
    docs: { title: 'Bike documents', screen: PapersScreen },
    newbike: { title: 'New bike', for: 'business', screen: NewBikeScreen },
    hp: { title: 'Hire purchase', for: 'business', screen: HirePurchaseScreen },
    agreements: { title: 'Agreements', for: 'business', screen: AgreementsScreen },
  }),
  ...section('Repairs', 'work', {
    logrepair: { title: 'Log a repair', screen: LogRepairScreen },
    repairhistory: { title: 'Repair history', for: 'business', screen: RepairHistoryScreen },
    incident: { title: 'Report an incident', screen: IncidentScreen },
  }),
  ...section('Money', 'business', {
    recordexp: { title: 'Record an expense', for: 'day', screen: RecordExpenseScreen },
    expenses: { title: 'Expenses', screen: ExpensesScreen },
    profit: { title: 'Profit', screen: ProfitScreen },
  }),
  ...section('Office', 'business', {
    audit: { title: 'Audit log', screen: AuditScreen },
  }),
  ...sampleScreens(SAMPLES),
};
