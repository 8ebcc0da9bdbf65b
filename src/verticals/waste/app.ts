import { makeTheme, type ScreenTable, type VerticalApp } from '../../kit';
import {
  wasteAging,
  wasteArrears,
  wasteCrewPay,
  wasteDashboard,
  wasteDisposal,
  wasteExpenses,
  wasteInvoice,
  wasteMoney,
  wasteMyCollections,
  wasteRates,
  wasteRemind,
  wasteSettings,
  wasteStatement,
  wasteToday,
  wasteZone,
  wasteZones,
} from './calls';
import { DisposalForm, ExpenseForm, FuelForm, ZoneForm } from './forms';
import { Arrears, Household, Households } from './households';
import { Dashboard, MyPay, Profit, Zones } from './office';
import { RecordPayment } from './payment';
import { raw, rawAbout, rawAction } from './raw';
import { CollectionRun, TodaysCollections } from './run';

export const screens: ScreenTable = {
  dashboard: { title: 'Dashboard', menu: 'Collection', screen: Dashboard },
  run: { title: 'Collection Run', menu: 'Collection', screen: CollectionRun },
  today: { title: "Today's Collections", menu: 'Collection', screen: TodaysCollections },
  missed: {
    menu: 'Collection',
    ...raw('Missed Pickups', 'Households not collected today', wasteToday),
  },
  disposal: {
    menu: 'Collection',
    ...raw('Disposal Trip', 'Record a disposal trip', wasteDisposal, DisposalForm),
  },
  history: {
    menu: 'Collection',
    ...raw('Collection History', 'Past collections', wasteMyCollections),
  },

  payment: {
    title: 'Record Payment',
    menu: 'Money',
    optional: ['household_id'],
    screen: RecordPayment,
  },
  money: { menu: 'Money', ...raw('Money Today', 'Payments received today', wasteMoney) },
  arrears: { title: 'Arrears', menu: 'Money', screen: Arrears },
  aging: { menu: 'Money', ...raw('Arrears Aging', '30/60/90 day aging buckets', wasteAging) },
  reminders: {
    menu: 'Money',
    ...rawAction(
      'Payment Reminders',
      'Send payment reminders to overdue households',
      wasteRemind,
      'Every overdue household gets a message.',
    ),
  },
  invoices: {
    menu: 'Money',
    ...rawAction(
      'Generate Invoices',
      'Generate monthly invoices',
      wasteInvoice,
      'Every household is billed for this month, unless it was already.',
    ),
  },
  stop: {
    menu: 'Money',
    ...raw('Stop Collection', 'Suspend or remove households for non-payment', wasteArrears),
  },

  households: { title: 'Households', menu: 'Households', screen: Households },
  household: {
    title: 'Household',
    parent: 'households',
    ids: ['household_id'],
    screen: Household,
  },
  statement: {
    parent: 'households',
    ...rawAbout(
      'household_id',
      'Household Statement',
      'Invoice and payment history',
      wasteStatement,
    ),
  },
  zones: { title: 'Zones', menu: 'Households', screen: Zones },
  zone: {
    parent: 'zones',
    ...rawAbout('zone_id', 'Zone Detail', 'Zone households and performance', wasteZone),
  },

  'my-pay': { title: 'My Pay', menu: 'Crew', screen: MyPay },
  'my-collections': {
    menu: 'Crew',
    ...raw('My Collections', 'Your collection history', wasteMyCollections),
  },
  'crew-pay': { menu: 'Crew', ...raw('Crew Pay', 'Crew wages this period', wasteCrewPay) },

  profit: { title: 'Profit & Loss', menu: 'Reports', screen: Profit },
  expenses: {
    menu: 'Reports',
    ...raw('Expenses', 'Business expenses', wasteExpenses, ExpenseForm),
  },
  vehicles: {
    menu: 'Reports',
    ...raw('Vehicle / Fuel Log', 'Vehicle and fuel expenses', wasteExpenses, FuelForm),
  },
  rates: {
    menu: 'Reports',
    ...raw('Collection Rate', 'Payment collection rate by zone', wasteRates),
  },
  performance: {
    menu: 'Reports',
    ...raw('Zone Performance', 'Collection rate by zone', wasteRates),
  },
  audit: { menu: 'Reports', ...raw('Audit Log', 'Recent actions', wasteDashboard) },

  'zone-setup': {
    menu: 'Settings',
    ...raw('Zone Setup', 'Create and manage zones', wasteZones, ZoneForm),
  },
  fees: { menu: 'Settings', ...raw('Collection Fees', 'Zone fees and pricing', wasteZones) },
  profile: {
    menu: 'Settings',
    ...raw('Business Profile', 'Business name and contact', wasteSettings),
  },
  settings: {
    menu: 'Settings',
    ...raw('Business Settings', 'Billing cycle, grace days, wages', wasteSettings),
  },
  account: {
    menu: 'Settings',
    ...raw('Account', 'Export and account settings', wasteDashboard),
  },
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Crew & Roles', menu: 'Crew' },
  start: 'dashboard',
  cta: { label: 'Collection Run', target: 'run' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'run', label: 'Run' },
    { key: 'payment', label: 'Payment' },
    { key: 'households', label: 'Households' },
  ],
  theme: mode => makeTheme(mode, '#15803D'),
};
