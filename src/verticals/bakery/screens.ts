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
  ...section('Production', 'work', {
    'production-list': { title: 'Production list', screen: ProductionListScreen },
    'record-batch': { title: 'Record batch', optional: ['recipe'], screen: RecordBatchScreen },
    'my-recipes': { title: 'My recipes', screen: MyRecipesScreen },
    'recipe-scale': {
      title: 'Scale',
      parent: 'my-recipes',
      ids: ['id'],
      screen: ScaleRecipeScreen,
    },
    waste: { title: 'Record waste', screen: WasteScreen },
    'batch-log': { title: 'Batch log', for: 'business', screen: BatchLogScreen },
    deposits: { title: 'Yield vs expected', for: 'business', screen: YieldReportScreen },
  }),
  ...section('Sales & money', 'day', {
    'record-sale': { title: 'Record sale', for: 'work', screen: RecordSaleScreen },
    below: { title: 'Price list', for: 'work', screen: PriceListScreen },
    takings: { title: 'Daily takings', screen: TakingsScreen },
    owed: { title: 'Credit & arrears', screen: OwedScreen },
    'close-day': { title: 'Close the day', screen: CloseDayScreen },
  }),
  ...section('Orders & customers', 'day', {
    orders: { title: 'Order book', for: 'work', screen: OrdersScreen },
    customers: { title: 'Customers', for: 'work', screen: CustomersScreen },
    accounts: { title: 'Wholesale accounts', screen: AccountsScreen },
  }),
  ...section('Recipes', 'business', {
    recipes: { title: 'All recipes', screen: RecipesScreen },
    range: { title: 'Range view', screen: RangeScreen },
    costing: { title: 'Costing', screen: CostingScreen },
    recipe: {
      title: 'Recipe',
      menu: false,
      parent: 'recipes',
      optional: ['id', 'sub'],
      screen: RecipeScreen,
    },
    'recipe-versions': {
      title: 'Versions',
      parent: 'recipes',
      ids: ['id'],
      optional: ['name'],
      screen: RecipeVersionsScreen,
    },
  }),
  ...section('Ingredients', 'business', {
    ingredients: { title: 'Raw materials', screen: IngredientsScreen },
    moves: { title: 'Price changes', screen: PriceChangesScreen },
    affected: { title: 'Affected recipes', screen: AffectedRecipesScreen },
  }),
  ...section('Reporting & accounting', 'business', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    profit: { title: 'Profit & loss', screen: ProfitScreen },
    expenses: { title: 'Expenses', screen: ExpensesScreen },
    reports: { title: 'Ingredient stock', screen: StockScreen },
    audit: { title: 'Audit log', screen: AuditScreen },
  }),
  ...section('Business', 'business', {
    settings: { title: 'Business settings', screen: SettingsScreen },
  }),
};
