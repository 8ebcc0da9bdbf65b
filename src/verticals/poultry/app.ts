import { makeTheme, type ScreenTable, type VerticalApp } from '../../kit';
import {
  RecordEggs,
  RecordFeed,
  RecordMedication,
  RecordMortality,
  RecordWeight,
  TodayLog,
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
  ExpenseReport,
  FeedReport,
  FlockProfit,
  MortalityReport,
  ProductionTrends,
  WorkLog,
} from './reports';
import {
  BirdTypes,
  FeedInventory,
  FeedPrices,
  FeedPrograms,
  FlockKeepers,
  SellingPrices,
  Settings,
  SetupProgress,
  Vaccines,
} from './setup';

export const screens: ScreenTable = {
  Dashboard: { title: 'Dashboard', menu: 'Daily', screen: Dashboard },
  RecordEggs: { title: 'Record Eggs', menu: 'Daily', screen: RecordEggs },
  RecordFeed: { title: 'Record Feed', menu: 'Daily', screen: RecordFeed },
  RecordMortality: { title: 'Record Mortality', menu: 'Daily', screen: RecordMortality },
  RecordWeight: { title: 'Record Weight', menu: 'Daily', screen: RecordWeight },
  TodayLog: { title: "Today's Log", menu: 'Daily', screen: TodayLog },

  FlockList: { title: 'Flocks', menu: 'Flocks', screen: Flocks },
  FlockDetail: { title: 'Flock', parent: 'FlockList', ids: ['flockId'], screen: FlockDetail },
  StartFlock: { title: 'Start New Flock', menu: 'Flocks', screen: StartFlock },
  CloseFlock: { title: 'Close Flock', menu: 'Flocks', screen: CloseFlock },

  RecordSale: { title: 'Record a Sale', menu: 'Sales & Money', screen: RecordSale },
  TodaySales: { title: "Today's Sales", menu: 'Sales & Money', screen: TodaySales },
  Money: { title: 'Money', menu: 'Sales & Money', screen: Money },
  Owed: { title: 'Owed', menu: 'Sales & Money', screen: Owed },
  RecordExpense: { title: 'Record Expense', menu: 'Sales & Money', screen: RecordExpense },

  CostPerEgg: { title: 'Cost per Egg', menu: 'Economics', screen: CostPerEgg },
  BelowCost: { title: 'Below-Cost Alerts', menu: 'Economics', screen: BelowCost },
  FeedPrices: { title: 'Feed Prices', menu: 'Economics', screen: FeedPrices },
  FeedInventory: { title: 'Feed Inventory', menu: 'Economics', screen: FeedInventory },

  Vaccines: { title: 'Vaccination Schedule', menu: 'Health', screen: Vaccines },
  Medication: { title: 'Record Medication', menu: 'Health', screen: RecordMedication },

  CustomerList: { title: 'Customers', menu: 'Customers', screen: Customers },
  CustomerDetail: {
    title: 'Customer',
    parent: 'CustomerList',
    ids: ['customerId'],
    screen: CustomerDetail,
  },

  WorkLog: { title: 'My Work Log', menu: 'Staff', screen: WorkLog },
  FlockKeepers: { title: 'Flock Keepers', menu: 'Staff', screen: FlockKeepers },

  FlockPL: { title: 'Flock P&L', menu: 'Reports', screen: FlockProfit },
  FlockEconomics: { title: 'Flock Economics', menu: 'Reports', screen: FlockEconomics },
  BatchProfitability: {
    title: 'Batch Profitability',
    menu: 'Reports',
    screen: BatchProfitability,
  },
  ProductionTrends: { title: 'Production Trends', menu: 'Reports', screen: ProductionTrends },
  ExpenseReport: { title: 'Expense Report', menu: 'Reports', screen: ExpenseReport },
  MortalityReport: { title: 'Mortality Report', menu: 'Reports', screen: MortalityReport },
  FeedReport: { title: 'Feed Consumption', menu: 'Reports', screen: FeedReport },

  Setup: { title: 'Business Settings', menu: 'Settings', screen: Settings },
  BirdTypes: { title: 'Bird Types', menu: 'Settings', screen: BirdTypes },
  SellingPrices: { title: 'Selling Prices', menu: 'Settings', screen: SellingPrices },
  FeedPrograms: { title: 'Feed Programs', menu: 'Settings', screen: FeedPrograms },
  SetupProgress: { title: 'Setup Progress', menu: 'Settings', screen: SetupProgress },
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
  theme: mode => makeTheme(mode, '#3B82F6'),
};
