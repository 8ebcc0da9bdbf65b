import { type ScreenTable, section, type VerticalApp } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { Aging, Arrears, Balances, Escalation, Reminders } from './arrears';
import { Assignments, Bikes, NewBike, Papers, Status } from './bikes';
import { Dashboard, MyDay, NotIn, Today } from './day';
import { Agreements, HirePurchase } from './hirePurchase';
import { Message, MessageHistory, Templates } from './messages';
import { Audit, Expenses, Profit, RecordExpense } from './money';
import { Record } from './record';
import {
  Advances,
  Exits,
  Guarantors,
  NewRider,
  RiderStatement,
  Riders,
  Statements,
} from './riders';
import { SAMPLES } from './samples';
import { Incident, LogRepair, RepairHistory } from './upkeep';

const screens: ScreenTable = {
  ...section('Collections', 'day', {
    record: { title: 'Record', for: 'work', screen: Record },
    today: { title: 'Today', screen: Today },
    notremitted: { title: 'Not in', screen: NotIn },
    dashboard: { title: 'Dashboard', for: 'business', screen: Dashboard },
    myday: { title: 'My day', screen: MyDay },
  }),
  ...section('Arrears', 'business', {
    arrears: { title: 'Arrears', screen: Arrears },
    aging: { title: 'Aging', screen: Aging },
    balances: { title: 'Balances', screen: Balances },
    reminders: { title: 'Reminders', screen: Reminders },
    escalation: { title: 'Escalation', screen: Escalation },
    message: { title: 'Message', for: 'day', screen: Message },
    templates: { title: 'Templates', for: 'day', screen: Templates },
    msghistory: { title: 'Message history', for: 'day', screen: MessageHistory },
  }),
  ...section('Riders', 'business', {
    riders: { title: 'Riders', for: 'work', screen: Riders },
    statements: { title: 'Statements', screen: Statements },
    'rider-statement': {
      title: 'Statement',
      parent: 'statements',
      ids: ['id'],
      screen: RiderStatement,
    },
    advances: { title: 'Advances', screen: Advances },
    guarantors: { title: 'Guarantors', screen: Guarantors },
    newrider: { title: 'New rider', screen: NewRider },
    exits: { title: 'Exits', screen: Exits },
  }),
  ...section('Bikes', 'day', {
    bikes: { title: 'Bikes', screen: Bikes },
    assignments: { title: 'Assignments', screen: Assignments },
    status: { title: 'Bike status', screen: Status },
    docs: { title: 'Bike documents', screen: Papers },
    newbike: { title: 'New bike', for: 'business', screen: NewBike },
    hp: { title: 'Hire purchase', for: 'business', screen: HirePurchase },
    agreements: { title: 'Agreements', for: 'business', screen: Agreements },
  }),
  ...section('Repairs', 'work', {
    logrepair: { title: 'Log a repair', screen: LogRepair },
    repairhistory: { title: 'Repair history', for: 'business', screen: RepairHistory },
    incident: { title: 'Report an incident', screen: Incident },
  }),
  ...section('Money', 'business', {
    recordexp: { title: 'Record an expense', for: 'day', screen: RecordExpense },
    expenses: { title: 'Expenses', screen: Expenses },
    profit: { title: 'Profit', screen: Profit },
  }),
  ...section('Office', 'business', {
    audit: { title: 'Audit log', screen: Audit },
  }),
  ...sampleScreens(SAMPLES),
};

/** What a demo link opens: the fleet in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: { menu: 'Office' },
  start: 'record',
  darkMode: true,
  tabs: [
    { key: 'record', label: 'Record' },
    { key: 'today', label: 'Today' },
    { key: 'notremitted', label: 'Not in' },
    { key: 'arrears', label: 'Arrears' },
    { key: 'riders', label: 'Riders' },
    { key: 'bikes', label: 'Bikes' },
    { key: 'repairs', label: 'Repairs' },
  ],
};
