/*
 * Gathers the screens of the waste vertical in one table, under the keys that `go` and `link` are
 * called with. Some entries name a component of their own; the rest are built by `raw`, `rawAbout`
 * or `rawAction` from a title, a line and a call, and print the answer as text. Renaming a key
 * means changing the calls that use it, such as the dashboard's tiles or the buttons of a
 * household.
 */
import { getStaff } from '../../core/staff';
import { type ScreenTable, section } from '../../kit';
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
  wasteZone,
  wasteZones,
} from './calls';
import { ArrearsScreen, HouseholdScreen, HouseholdsScreen } from './households';
import { DashboardScreen, MyPayScreen, ProfitScreen, ZonesScreen } from './office';
import { RecordPaymentScreen } from './payment';
import { raw, rawAbout, rawAction } from './raw';
import { CollectionRunScreen, MissedPickupsScreen, TodaysCollectionsScreen } from './run';

/**
 * `for` ties an entry to a right, 'day' or 'business', while the second argument of `section` does
 * so for a whole group. `ids` lists the params a screen cannot do without, and `optional` those it
 * can: 'payment' opens with or without a household, 'household' needs one. The names must be those
 * of the props. The raw builders bring title and screen, and `rawAbout` its `ids` too, so the
 * entry around them adds only `for` and `parent`. `parent` names the list a detail screen belongs
 * under. Keys have to differ across sections too, since all are spread into one object and a later
 * one would replace an earlier.
 */
export const screens: ScreenTable = {
  ...section('Collection', 'work', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    run: { title: 'Collection Run', screen: CollectionRunScreen },
    today: { title: "Today's Collections", screen: TodaysCollectionsScreen },
    missed: { title: 'Missed Pickups', screen: MissedPickupsScreen },
    disposal: {
      for: 'business',
      ...raw('Disposal Trip', 'Record a disposal trip', wasteDisposal),
    },
    history: raw('Collection History', 'Past collections', wasteMyCollections),
  }),
  ...section('Money', 'work', {
    payment: {
      title: 'Record Payment',
      optional: ['household_id'],
      screen: RecordPaymentScreen,
    },
    money: { for: 'day', ...raw('Money Today', 'Payments received today', wasteMoney) },
    arrears: { title: 'Arrears', screen: ArrearsScreen },
    aging: {
      for: 'business',
      ...raw('Arrears Aging', '30/60/90 day aging buckets', wasteAging),
    },
    reminders: rawAction(
      'Payment Reminders',
      'Send payment reminders to overdue households',
      wasteRemind,
    ),
    invoices: {
      for: 'business',
      ...rawAction('Generate Invoices', 'Generate monthly invoices', wasteInvoice),
    },
    stop: raw('Stop Collection', 'Suspend or remove households for non-payment', wasteArrears),
  }),
  ...section('Households', 'work', {
    households: { title: 'Households', screen: HouseholdsScreen },
    household: {
      title: 'Household',
      parent: 'households',
      ids: ['household_id'],
      screen: HouseholdScreen,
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
    zones: { title: 'Zones', screen: ZonesScreen },
    zone: {
      parent: 'zones',
      for: 'business',
      ...rawAbout('zone_id', 'Zone Detail', 'Zone households and performance', wasteZone),
    },
  }),
  ...section('Crew', 'work', {
    'my-pay': { title: 'My Pay', screen: MyPayScreen },
    'my-collections': raw('My Collections', 'Your collection history', wasteMyCollections),
    crew: raw('Crew', 'Manage crew members', getStaff),
    'crew-pay': { for: 'business', ...raw('Crew Pay', 'Crew wages this period', wasteCrewPay) },
  }),
  ...section('Reports', 'business', {
    profit: { title: 'Profit & Loss', screen: ProfitScreen },
    expenses: raw('Expenses', 'Business expenses', wasteExpenses),
    vehicles: raw('Vehicle / Fuel Log', 'Vehicle and fuel expenses', wasteExpenses),
    rates: raw('Collection Rate', 'Payment collection rate by zone', wasteRates),
    performance: raw('Zone Performance', 'Collection rate by zone', wasteRates),
    audit: raw('Audit Log', 'Recent actions', wasteDashboard),
  }),
  ...section('Settings', 'work', {
    'zone-setup': raw('Zone Setup', 'Create and manage zones', wasteZones),
    fees: raw('Collection Fees', 'Zone fees and pricing', wasteZones),
    profile: raw('Business Profile', 'Business name and contact', wasteSettings),
    settings: raw('Business Settings', 'Billing cycle, grace days, wages', wasteSettings),
    account: raw('Account', 'Export and account settings', wasteDashboard),
  }),
};
