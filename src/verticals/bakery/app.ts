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
import { BakeryCostsScreen, BakeryRecipeScreen } from './together';

/** Demo links hold these keys, so they stay as they are where a screen has another title by now. */
const screens: ScreenTable = {
  ...section('Production', 'work', {
    'production-list': { title: 'Production list', screen: ProductionList },
    'record-batch': { title: 'Record batch', optional: ['recipe'], screen: RecordBatch },
    'my-recipes': { title: 'My recipes', screen: MyRecipes },
    'recipe-scale': { title: 'Scale', parent: 'my-recipes', ids: ['id'], screen: ScaleRecipe },
    waste: { title: 'Record waste', screen: Waste },
    'batch-log': { title: 'Batch log', for: 'business', screen: BatchLog },
    deposits: { title: 'Yield vs expected', for: 'business', screen: YieldReport },
  }),
  ...section('Sales & money', 'day', {
    'record-sale': { title: 'Record sale', for: 'work', screen: RecordSale },
    below: { title: 'Price list', for: 'work', screen: PriceList },
    takings: { title: 'Daily takings', screen: Takings },
    owed: { title: 'Credit & arrears', screen: Owed },
    'close-day': { title: 'Close the day', screen: CloseDay },
  }),
  ...section('Orders & customers', 'day', {
    orders: { title: 'Order book', for: 'work', screen: Orders },
    customers: { title: 'Customers', screen: Customers },
    accounts: { title: 'Wholesale accounts', screen: Accounts },
  }),
  ...section('Recipes', 'business', {
    recipes: { title: 'All recipes', screen: Recipes },
    range: { title: 'Range view', screen: Range },
    costing: { title: 'Costing', screen: Costing },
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
      screen: RecipeVersions,
    },
  }),
  ...section('Ingredients', 'business', {
    ingredients: { title: 'Raw materials', screen: Ingredients },
    moves: { title: 'Price changes', screen: PriceChanges },
    affected: { title: 'Affected recipes', screen: AffectedRecipes },
  }),
  ...section('Reporting & accounting', 'business', {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    profit: { title: 'Profit & loss', screen: Profit },
    expenses: { title: 'Expenses', screen: Expenses },
    reports: { title: 'Ingredient stock', screen: Stock },
    audit: { title: 'Audit log', screen: Audit },
  }),
  ...section('Business', 'business', {
    settings: { title: 'Business settings', screen: Settings },
  }),
};

export const app: VerticalApp = {
  screens,
  together: section('Bakery', 'business', {
    bakery: { title: 'What it costs you', screen: BakeryCostsScreen },
    'bakery-ingredients': {
      title: 'Ingredients',
      menu: false,
      parent: 'bakery',
      screen: Ingredients,
    },
    'bakery-recipe': {
      title: 'Recipe',
      parent: 'bakery',
      ids: ['recipeId'],
      screen: BakeryRecipeScreen,
    },
  }),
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
