import { section, type VerticalApp } from '../../kit';
import { IngredientsScreen } from './recipes/ingredients';
import { screens } from './screens';
import { CostsScreen, RecipeScreen } from './together';

export const app: VerticalApp = {
  screens,
  together: section('Bakery', 'business', {
    bakery: { title: 'What it costs you', screen: CostsScreen },
    'bakery-ingredients': {
      title: 'Ingredients',
      menu: false,
      parent: 'bakery',
      screen: IngredientsScreen,
    },
    'bakery-recipe': {
      title: 'Recipe',
      parent: 'bakery',
      ids: ['recipeId'],
      screen: RecipeScreen,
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
