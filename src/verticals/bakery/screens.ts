import type { ScreenTable } from '../../kit';
import { BakeryCostsScreen, BakeryRecipeScreen } from './host';
import { Ingredients } from './recipes/ingredients';

/** For a bakery that runs other kinds, too; its own app has all the rest. */
export const screens: ScreenTable = {
  bakery: { title: 'What it costs you', menu: 'Bakery', screen: BakeryCostsScreen },
  'bakery-ingredients': { title: 'Ingredients', parent: 'bakery', screen: Ingredients },
  'bakery-recipe': {
    title: 'Recipe',
    parent: 'bakery',
    ids: ['recipeId'],
    screen: BakeryRecipeScreen,
  },
};
