import type { ScreenTable } from '../../../kit';
import { CollectScreen, ShelfScreen } from './collect';
import { FittingsScreen } from './fittings';
import { AddMaterialScreen, HeldScreen } from './materials';
import { MeasureScreen } from './measure';
import { NewOrderScreen } from './newOrder';
import { QuoteScreen } from './quote';

export const counterScreens: ScreenTable = {
  record: { title: 'New job', menu: 'Counter', screen: NewOrderScreen },
  ready: { title: 'Ready for collection', menu: 'Counter', screen: CollectScreen },
  measure: {
    title: 'Measurements',
    menu: 'Counter',
    optional: ['phone', 'name'],
    screen: MeasureScreen,
  },
  fittings: { title: 'Fittings', menu: 'Counter', optional: ['order_id'], screen: FittingsScreen },
  quote: { title: 'Quote', menu: 'Counter', screen: QuoteScreen },
  'add-material': {
    title: 'Add material',
    menu: 'Counter',
    optional: ['order_id'],
    screen: AddMaterialScreen,
  },
  shelf: { title: 'Ready shelf', menu: 'Counter', screen: ShelfScreen },
  held: { title: 'Customer material', menu: 'Counter', screen: HeldScreen },
};
