import type { ScreenTable, VerticalApp } from '../../../kit';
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
  record: { title: 'Record', menu: 'Collections', screen: Record },
  today: { title: 'Today', menu: 'Collections', screen: Today },
  notremitted: { title: 'Not in', menu: 'Collections', screen: NotIn },
  dashboard: { title: 'Dashboard', menu: 'Collections', screen: Dashboard },
  myday: { title: 'My day', menu: 'Collections', screen: MyDay },

  arrears: { title: 'Arrears', menu: 'Arrears', screen: Arrears },
  aging: { title: 'Aging', menu: 'Arrears', screen: Aging },
  balances: { title: 'Balances', menu: 'Arrears', screen: Balances },
  reminders: { title: 'Reminders', menu: 'Arrears', screen: Reminders },
  escalation: { title: 'Escalation', menu: 'Arrears', screen: Escalation },
  message: { title: 'Message', menu: 'Arrears', screen: Message },
  templates: { title: 'Templates', menu: 'Arrears', screen: Templates },
  msghistory: { title: 'Message history', menu: 'Arrears', screen: MessageHistory },

  riders: { title: 'Riders', menu: 'Riders', screen: Riders },
  statements: { title: 'Statements', menu: 'Riders', screen: Statements },
  'rider-statement': {
    title: 'Statement',
    parent: 'statements',
    ids: ['id'],
    screen: RiderStatement,
  },
  advances: { title: 'Advances', menu: 'Riders', screen: Advances },
  guarantors: { title: 'Guarantors', menu: 'Riders', screen: Guarantors },
  newrider: { title: 'New rider', menu: 'Riders', screen: NewRider },
  exits: { title: 'Exits', menu: 'Riders', screen: Exits },

  bikes: { title: 'Bikes', menu: 'Bikes', screen: Bikes },
  assignments: { title: 'Assignments', menu: 'Bikes', screen: Assignments },
  status: { title: 'Bike status', menu: 'Bikes', screen: Status },
  docs: { title: 'Bike documents', menu: 'Bikes', screen: Papers },
  newbike: { title: 'New bike', menu: 'Bikes', screen: NewBike },
  hp: { title: 'Hire purchase', menu: 'Bikes', screen: HirePurchase },
  agreements: { title: 'Agreements', menu: 'Bikes', screen: Agreements },

  logrepair: { title: 'Log a repair', menu: 'Repairs', screen: LogRepair },
  repairhistory: { title: 'Repair history', menu: 'Repairs', screen: RepairHistory },
  incident: { title: 'Report an incident', menu: 'Repairs', screen: Incident },

  recordexp: { title: 'Record an expense', menu: 'Money', screen: RecordExpense },
  expenses: { title: 'Expenses', menu: 'Money', screen: Expenses },
  profit: { title: 'Profit', menu: 'Money', screen: Profit },

  audit: { title: 'Audit log', menu: 'Office', screen: Audit },

  ...sampleScreens(SAMPLES, 'boda'),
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
