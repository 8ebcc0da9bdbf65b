import { type ScreenTable, section } from '../../kit';
import { AuditScreen, ExpensesScreen, SettingsScreen } from './office/books';
import { DashboardScreen, ProfitScreen, StockScreen } from './office/reports';
import {
  BatchLogScreen,
  MyRecipesScreen,
  RecordBatchScreen,
  WasteScreen,
  YieldReportScreen,
} from './production/batches';
import { OrdersScreen, ProductionListScreen } from './production/orders';
import { IngredientsScreen, PriceChangesScreen } from './recipes/ingredients';
import {
  AffectedRecipesScreen,
  CostingScreen,
  PriceListScreen,
  RangeScreen,
} from './recipes/margins';
import { RecipeScreen } from './recipes/recipeForm';
import { RecipesScreen, RecipeVersionsScreen, ScaleRecipeScreen } from './recipes/recipes';
import { AccountsScreen, CustomersScreen, OwedScreen } from './sales/customers';
import { CloseDayScreen, TakingsScreen } from './sales/day';
import { RecordSaleScreen } from './sales/sell';

/** Demo links hold these keys, so they stay as they are where a screen has another title by now. */
export const screens: ScreenTable = {
  ...section('Recipes', 'work', {
    range: { title: 'Range view', screen: RangeScreen },
    recipes: { title: 'All recipes', screen: RecipesScreen },
    below: { title: 'Price list', screen: PriceListScreen },
    costing: { title: 'Costing', screen: CostingScreen },
    recipe: {
      title: 'Recipe',
      menu: false,
      parent: 'recipes',
      for: 'business',
      optional: ['id', 'sub'],
      screen: RecipeScreen,
    },
    'recipe-scale': { title: 'Scale', parent: 'recipes', ids: ['id'], screen: ScaleRecipeScreen },
    'recipe-versions': {
      title: 'Versions',
      parent: 'recipes',
      ids: ['id'],
      optional: ['name'],
      screen: RecipeVersionsScreen,
    },
  }),
  ...section('Ingredients', 'work', {
    ingredients: { title: 'Raw materials', screen: IngredientsScreen },
    moves: { title: 'Price changes', screen: PriceChangesScreen },
    affected: { title: 'Affected recipes', screen: AffectedRecipesScreen },
  }),
  ...section('Orders', 'work', {
    orders: { title: 'Order book', screen: OrdersScreen },
    'production-list': { title: 'Production list', screen: ProductionListScreen },
  }),
  ...section('Production', 'work', {
    'my-recipes': { title: 'My recipes', screen: MyRecipesScreen },
    'record-batch': { title: 'Record batch', optional: ['recipe'], screen: RecordBatchScreen },
    'batch-log': { title: 'Batch log', screen: BatchLogScreen },
    waste: { title: 'Record waste', screen: WasteScreen },
    deposits: { title: 'Yield vs expected', screen: YieldReportScreen },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: CustomersScreen },
    accounts: { title: 'Wholesale accounts', screen: AccountsScreen },
  }),
  ...section('Sales & money', 'work', {
    'record-sale': { title: 'Record sale', screen: RecordSaleScreen },
    takings: { title: 'Daily takings', for: 'day', screen: TakingsScreen },
    owed: { title: 'Credit & arrears', screen: OwedScreen },
    'close-day': { title: 'Close the day', for: 'day', screen: CloseDayScreen },
  }),
  ...section('Reporting & accounting', 'business', {
    profit: { title: 'Profit & loss', screen: ProfitScreen },
    dashboard: { title: 'Dashboard', for: 'day', screen: DashboardScreen },
    reports: { title: 'Ingredient stock', for: 'work', screen: StockScreen },
    expenses: { title: 'Expenses', for: 'work', screen: ExpensesScreen },
    audit: { title: 'Audit log', screen: AuditScreen },
  }),
  ...section('Settings', 'work', {
    settings: { title: 'Business settings', screen: SettingsScreen },
  }),
};
