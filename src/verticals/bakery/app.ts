/*
 * Puts the bakery together as an app: its own screens, the cost screens it shows under `together`,
 * and the tabs and main button that lead to them. The demo variant is spread from the same object,
 * so a change to `app` reaches both, except for `staff` and the screens, which it sets itself.
 */
import { section, type VerticalApp } from '../../kit';
import { samplePage, sampleScreens } from '../../kit/samples';
import { screens } from './screens';
import { CostsScreen, IngredientCostsScreen, RecipeScreen } from './together';

/**
 * `start`, the tabs and the target of `cta` name screens by key, so renaming a key in the table
 * means changing it here too. In `standalone` the sample screens are spread last, so the sample
 * `staff` page wins over one of the same key.
 */
export const app: VerticalApp = {
  screens,
  together: section('Bakery', 'work', {
    bakery: { title: 'What it costs you', screen: CostsScreen },
    'bakery-ingredients': {
      title: 'Ingredients',
      menu: false,
      parent: 'bakery',
      screen: IngredientCostsScreen,
    },
    'bakery-recipe': {
      title: 'Recipe',
      parent: 'bakery',
      ids: ['recipeId'],
      screen: RecipeScreen,
    },
  }),
  staff: { title: 'Staff & roles', menu: 'Settings' },
  start: 'production-list',
  open: ['Orders', 'Sales & money'],
  tabs: [
    { key: 'production-list', label: 'Production' },
    { key: 'record-batch', label: 'Batch' },
    { key: 'record-sale', label: 'Sale' },
    { key: 'takings', label: 'Takings' },
    { key: 'owed', label: 'Owed' },
    { key: 'close-day', label: 'Close' },
    { key: 'range', label: 'Range' },
  ],
  cta: { label: 'Record sale', target: 'record-sale' },
  darkMode: true,
};

/** What a demo link opens: nobody's staff are changed there. */
export const standalone: VerticalApp = {
  ...app,
  staff: false,
  screens: {
    ...screens,
    ...sampleScreens({
      staff: samplePage('Business', 'Staff & roles', 'Who works here, and as what', {
        'rows People': [
          'Mercy Wanjiku | Owner | Sees all the money',
          'Peter Otieno | Baker | Records batches',
          'Faith Chebet | Counter | Records sales',
        ],
      }),
    }),
  },
};
