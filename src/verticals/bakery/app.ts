import { type ScreenTable, section, type VerticalApp } from '../../kit';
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
  ...section('Production', undefined, {
    'production-list': { title: 'Production list', screen: ProductionList },
    'record-batch': { title: 'Record batch', optional: ['recipe'], screen: RecordBatch },
    'my-recipes': { title: 'My recipes', screen: MyRecipes },
    'batch-log': { title: 'Batch log', screen: BatchLog },
    waste: { title: 'Record waste', screen: Waste },
    deposits: { title: 'Yield vs expected', screen: YieldReport },
  }),
  ...section('Sales & money', undefined, {
    'record-sale': { title: 'Record sale', screen: RecordSale },
    takings: { title: 'Daily takings', screen: Takings },
    owed: { title: 'Credit & arrears', screen: Owed },
    'close-day': { title: 'Close the day', screen: CloseDay },
  }),
  ...section('Orders & customers', undefined, {
    orders: { title: 'Order book', screen: Orders },
    customers: { title: 'Customers', screen: Customers },
    accounts: { title: 'Wholesale accounts', screen: Accounts },
  }),
  ...section('Recipes', undefined, {
    recipes: { title: 'All recipes', screen: Recipes },
    range: { title: 'Range view', screen: Range },
    below: { title: 'Price list', screen: PriceList },
    costing: { title: 'Costing', screen: Costing },
  }),
  recipe: { title: 'Recipe', parent: 'recipes', optional: ['id', 'sub'], screen: RecipeScreen },
  'recipe-scale': { title: 'Scale', parent: 'recipes', ids: ['id'], screen: ScaleRecipe },
  'recipe-versions': {
    title: 'Versions',
    parent: 'recipes',
    ids: ['id'],
    optional: ['name'],
    screen: RecipeVersions,
  },
  ...section('Ingredients', undefined, {
    ingredients: { title: 'Raw materials', screen: Ingredients },
    moves: { title: 'Price changes', screen: PriceChanges },
    affected: { title: 'Affected recipes', screen: AffectedRecipes },
  }),
  ...section('Reporting & accounting', undefined, {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    profit: { title: 'Profit & loss', screen: Profit },
    expenses: { title: 'Expenses', screen: Expenses },
    reports: { title: 'Ingredient stock', screen: Stock },
    audit: { title: 'Audit log', screen: Audit },
  }),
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
