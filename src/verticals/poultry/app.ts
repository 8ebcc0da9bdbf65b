import { makeTheme, type ScreenTable, section, tw, type VerticalApp } from '../../kit';
import {
  RecordEggs,
  RecordFeed,
  RecordMedication,
  RecordMortality,
  RecordWeight,
  TodayLog,
  WorkLog,
} from './daily';
import {
  BatchProfitability,
  CloseFlock,
  Dashboard,
  FlockDetail,
  FlockEconomics,
  Flocks,
  StartFlock,
} from './flocks';
import {
  BelowCost,
  CostPerEgg,
  CustomerDetail,
  Customers,
  Money,
  Owed,
  RecordExpense,
  RecordSale,
  TodaySales,
} from './money';
import {
  BirdTypes,
  FeedInventory,
  FeedPrograms,
  FlockKeepers,
  SellingPrices,
  Settings,
  SetupProgress,
} from './setup';

export const screens: ScreenTable = {
  ...section('Daily', 'work', {
    Dashboard: { title: 'Dashboard', screen: Dashboard },
    RecordEggs: { title: 'Record Eggs', screen: RecordEggs },
    RecordFeed: { title: 'Record Feed', screen: RecordFeed },
    RecordMortality: { title: 'Record Mortality', screen: RecordMortality },
    RecordWeight: { title: 'Record Weight', screen: RecordWeight },
    TodayLog: { title: "Today's Log", for: 'day', screen: TodayLog },
  }),
  ...section('Flocks', 'business', {
    FlockList: { title: 'Flocks', for: 'work', screen: Flocks },
    FlockDetail: {
      title: 'Flock',
      for: 'work',
      parent: 'FlockList',
      ids: ['flockId'],
      screen: FlockDetail,
    },
    StartFlock: { title: 'Start New Flock', screen: StartFlock },
    CloseFlock: { title: 'Close Flock', screen: CloseFlock },
  }),
  ...section('Sales & Money', 'day', {
    RecordSale: { title: 'Record a Sale', for: 'work', screen: RecordSale },
    TodaySales: { title: "Today's Sales", screen: TodaySales },
    Money: { title: 'Money', for: 'business', screen: Money },
    Owed: { title: 'Owed', screen: Owed },
    RecordExpense: { title: 'Record Expense', for: 'work', screen: RecordExpense },
  }),
  ...section('Economics', 'business', {
    CostPerEgg: { title: 'Cost per Egg', screen: CostPerEgg },
    BelowCost: { title: 'Below-Cost Alerts', screen: BelowCost },
    FeedInventory: { title: 'Feed Inventory', for: 'work', screen: FeedInventory },
  }),
  ...section('Health', 'work', {
    Medication: { title: 'Record Medication', screen: RecordMedication },
  }),
  ...section('Customers', 'day', {
    CustomerList: { title: 'Customers', screen: Customers },
    CustomerDetail: {
      title: 'Customer',
      parent: 'CustomerList',
      ids: ['customerId'],
      screen: CustomerDetail,
    },
  }),
  ...section('Staff', 'work', {
    WorkLog: { title: 'My Work Log', screen: WorkLog },
    FlockKeepers: { title: 'Flock Keepers', for: 'business', screen: FlockKeepers },
  }),
  ...section('Reports', 'business', {
    FlockEconomics: { title: 'Flock Economics', screen: FlockEconomics },
    BatchProfitability: { title: 'Batch Profitability', screen: BatchProfitability },
  }),
  ...section('Settings', 'business', {
    Setup: { title: 'Business Settings', screen: Settings },
    BirdTypes: { title: 'Bird Types', screen: BirdTypes },
    SellingPrices: { title: 'Selling Prices', screen: SellingPrices },
    FeedPrograms: { title: 'Feed Programs', screen: FeedPrograms },
    SetupProgress: { title: 'Setup Progress', screen: SetupProgress },
  }),
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles', menu: 'Staff' },
  start: 'Dashboard',
  cta: { label: 'Record Eggs', target: 'RecordEggs' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'RecordEggs', label: 'Eggs' },
    { key: 'RecordFeed', label: 'Feed' },
    { key: 'RecordMortality', label: 'Deaths' },
    { key: 'RecordSale', label: 'Sell' },
  ],
  theme: mode => makeTheme(mode, tw.blue500),
};
