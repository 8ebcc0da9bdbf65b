import { type ScreenTable, section } from '../../kit';
import { BakeryCostsScreen, BakeryRecipeScreen } from './host';
import { Ingredients } from './recipes/ingredients';

/** For a bakery that runs other kinds, too; its own app has all the rest. */
export const screens: ScreenTable = section('Bakery', 'business', {
  bakery: { title: 'What it costs you', screen: BakeryCostsScreen },
  'bakery-ingredients': {
    title: 'Ingredients',
    menu: undefined,
    parent: 'bakery',
    screen: Ingredients,
  },
  'bakery-recipe': {
    title: 'Recipe',
    parent: 'bakery',
    ids: ['recipeId'],
    screen: BakeryRecipeScreen,
  },
});
