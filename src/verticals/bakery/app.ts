import type { ScreenTable, VerticalApp } from '../../kit';
import { Audit, Expenses, Settings } from './office/books';
import { Dashboard, Profit, Stock } from './office/reports';
import { BatchLog, MyRecipes, RecordBatch, Waste, YieldReport } from './production/batches';
import { Orders, ProductionList } from './production/orders';
import { Ingredients, PriceChanges } from './recipes/ingredients';
import { AffectedRecipes, Costing, PriceList, Range } from './recipes/margins';
import { RecipeScreen } from './recipes/recipeForm';
import { Recipes, RecipeVersions, ScaleRecipe } from './recipes/recipes';
import { Accounts, Customers, Owed } from './sales/customers';
import { CloseDay, Takings } from './sales/day';
import { RecordSale } from './sales/sell';

const screens: ScreenTable = {
  'production-list': { title: 'Production list', menu: 'Production', screen: ProductionList },
  'record-batch': {
    title: 'Record batch',
    menu: 'Production',
    optional: ['recipe'],
    screen: RecordBatch,
  },
  'my-recipes': { title: 'My recipes', menu: 'Production', screen: MyRecipes },
  'batch-log': { title: 'Batch log', menu: 'Production', screen: BatchLog },
  waste: { title: 'Record waste', menu: 'Production', screen: Waste },
  deposits: { title: 'Yield vs expected', menu: 'Production', screen: YieldReport },

  'record-sale': { title: 'Record sale', menu: 'Sales & money', screen: RecordSale },
  takings: { title: 'Daily takings', menu: 'Sales & money', screen: Takings },
  owed: { title: 'Credit & arrears', menu: 'Sales & money', screen: Owed },
  'close-day': { title: 'Close the day', menu: 'Sales & money', screen: CloseDay },

  orders: { title: 'Order book', menu: 'Orders & customers', screen: Orders },
  customers: { title: 'Customers', menu: 'Orders & customers', screen: Customers },
  accounts: { title: 'Wholesale accounts', menu: 'Orders & customers', screen: Accounts },

  recipes: { title: 'All recipes', menu: 'Recipes', screen: Recipes },
  recipe: { title: 'Recipe', parent: 'recipes', optional: ['id', 'sub'], screen: RecipeScreen },
  'recipe-scale': { title: 'Scale', parent: 'recipes', ids: ['id'], screen: ScaleRecipe },
  'recipe-versions': {
    title: 'Versions',
    parent: 'recipes',
    ids: ['id'],
    optional: ['name'],
    screen: RecipeVersions,
  },
  range: { title: 'Range view', menu: 'Recipes', screen: Range },
  below: { title: 'Price list', menu: 'Recipes', screen: PriceList },
  costing: { title: 'Costing', menu: 'Recipes', screen: Costing },

  ingredients: { title: 'Raw materials', menu: 'Ingredients', screen: Ingredients },
  moves: { title: 'Price changes', menu: 'Ingredients', screen: PriceChanges },
  affected: { title: 'Affected recipes', menu: 'Ingredients', screen: AffectedRecipes },

  dashboard: { title: 'Dashboard', menu: 'Reporting & accounting', screen: Dashboard },
  profit: { title: 'Profit & loss', menu: 'Reporting & accounting', screen: Profit },
  expenses: { title: 'Expenses', menu: 'Reporting & accounting', screen: Expenses },
  reports: { title: 'Ingredient stock', menu: 'Reporting & accounting', screen: Stock },
  audit: { title: 'Audit log', menu: 'Reporting & accounting', screen: Audit },

  settings: { title: 'Business settings', menu: 'Business', screen: Settings },
};

export const app: VerticalApp = {
  screens,
  start: 'production-list',
  tabs: [
    { key: 'production-list', label: 'Production' },
    { key: 'record-batch', label: 'Batch' },
    { key: 'record-sale', label: 'Sale' },
    { key: 'takings', label: 'Takings' },
    { key: 'close-day', label: 'Close' },
  ],
  cta: { label: 'Record sale', target: 'record-sale' },
  darkMode: true,
};
