/*
 * Gathers the poultry screens into one table, from which they are opened by key. Each `section`
 * call brings a heading, an access level and its entries, and the spreads merge them into a single
 * object. Most of the entries pair a title with a component from the neighbouring modules, while
 * those made by `report` get both from a title and a server call. The keys are shared knowledge:
 * the setup steps link to screens by them and the tests open screens by them, so a renamed key has
 * to be changed there too.
 */
import { type ScreenTable, section } from '../../kit';
import {
  poultryDeaths,
  poultryExpenses,
  poultryFeedPrices,
  poultryFeedUse,
  poultryFlockPl,
  poultryProduction,
  poultryVaccines,
} from './calls';
import {
  RecordEggsScreen,
  RecordFeedScreen,
  RecordMedicationScreen,
  RecordMortalityScreen,
  RecordWeightScreen,
  TodayLogScreen,
  WorkLogScreen,
} from './daily';
import {
  BatchProfitabilityScreen,
  CloseFlockScreen,
  DashboardScreen,
  FlockDetailScreen,
  FlockEconomicsScreen,
  FlocksScreen,
  StartFlockScreen,
} from './flocks';
import {
  BelowCostScreen,
  CostPerEggScreen,
  CustomerDetailScreen,
  CustomersScreen,
  MoneyScreen,
  OwedScreen,
  RecordExpenseScreen,
  RecordSaleScreen,
  TodaySalesScreen,
} from './money';
import { report } from './reports';
import {
  BirdTypesScreen,
  FeedInventoryScreen,
  FeedProgramsScreen,
  SellingPricesScreen,
  SettingsScreen,
  SetupProgressScreen,
  StaffListScreen,
} from './setup';

/**
 * Keys must be unique across all sections, not just within one, since a repeated key in a spread
 * silently keeps the last entry. `FlockDetail` and `CustomerDetail` show one record, so they name
 * the id they need in `ids` and the list they belong to in `parent`, which must be a key of this
 * table. Reports is the one section at the `business` level; the others are at `work`, where
 * `Money` carries a stricter `for` of its own. The tests find menu entries by their titles, so
 * rewording a title affects them as well.
 */
export const screens: ScreenTable = {
  ...section('Daily', 'work', {
    Dashboard: { title: 'Dashboard', screen: DashboardScreen },
    RecordEggs: { title: 'Record Eggs', screen: RecordEggsScreen },
    RecordFeed: { title: 'Record Feed', screen: RecordFeedScreen },
    RecordMortality: { title: 'Record Mortality', screen: RecordMortalityScreen },
    RecordWeight: { title: 'Record Weight', screen: RecordWeightScreen },
    TodayLog: { title: "Today's Log", screen: TodayLogScreen },
  }),
  ...section('Flocks', 'work', {
    FlockList: { title: 'Flocks', screen: FlocksScreen },
    FlockDetail: {
      title: 'Flock',
      parent: 'FlockList',
      ids: ['flockId'],
      screen: FlockDetailScreen,
    },
    StartFlock: { title: 'Start New Flock', screen: StartFlockScreen },
    CloseFlock: { title: 'Close Flock', screen: CloseFlockScreen },
  }),
  ...section('Sales & Money', 'work', {
    RecordSale: { title: 'Record a Sale', screen: RecordSaleScreen },
    TodaySales: { title: "Today's Sales", screen: TodaySalesScreen },
    Money: { title: 'Money', for: 'day', screen: MoneyScreen },
    Owed: { title: 'Owed', screen: OwedScreen },
    RecordExpense: { title: 'Record Expense', screen: RecordExpenseScreen },
  }),
  ...section('Economics', 'work', {
    CostPerEgg: { title: 'Cost per Egg', screen: CostPerEggScreen },
    BelowCost: { title: 'Below-Cost Alerts', screen: BelowCostScreen },
    FeedPrices: report('Feed Prices', poultryFeedPrices),
    FeedInventory: { title: 'Feed Inventory', screen: FeedInventoryScreen },
  }),
  ...section('Health', 'work', {
    Vaccines: report('Vaccination Schedule', poultryVaccines),
    Medication: { title: 'Record Medication', screen: RecordMedicationScreen },
  }),
  ...section('Customers', 'work', {
    CustomerList: { title: 'Customers', screen: CustomersScreen },
    CustomerDetail: {
      title: 'Customer',
      parent: 'CustomerList',
      ids: ['customerId'],
      screen: CustomerDetailScreen,
    },
  }),
  ...section('Staff', 'work', {
    WorkLog: { title: 'My Work Log', screen: WorkLogScreen },
    StaffList: { title: 'Staff & Roles', screen: StaffListScreen },
  }),
  ...section('Reports', 'business', {
    FlockPL: report('Flock P&L', poultryFlockPl),
    FlockEconomics: { title: 'Flock Economics', screen: FlockEconomicsScreen },
    BatchProfitability: { title: 'Batch Profitability', screen: BatchProfitabilityScreen },
    ProductionTrends: report('Production Trends', poultryProduction),
    ExpenseReport: report('Expense Report', poultryExpenses),
    MortalityReport: report('Mortality Report', poultryDeaths),
    FeedReport: report('Feed Consumption', poultryFeedUse),
  }),
  ...section('Settings', 'work', {
    Setup: { title: 'Business Settings', screen: SettingsScreen },
    BirdTypes: { title: 'Bird Types', screen: BirdTypesScreen },
    SellingPrices: { title: 'Selling Prices', screen: SellingPricesScreen },
    FeedPrograms: { title: 'Feed Programs', screen: FeedProgramsScreen },
    SetupProgress: { title: 'Setup Progress', screen: SetupProgressScreen },
  }),
};
