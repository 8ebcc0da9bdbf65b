/*
 * Builds the table that ties the screen names of the tailor's counter to their titles and
 * components, under one 'Counter' section for 'work'.
 */
import { type ScreenTable, section } from '../../../kit';
import { CollectScreen, ShelfScreen } from './collect';
import { FittingsScreen } from './fittings';
import { AddMaterialScreen, HeldScreen } from './materials';
import { MeasureScreen } from './measure';
import { NewOrderScreen } from './newOrder';
import { QuoteScreen } from './quote';

/**
 * The keys are the names by which a screen is opened, so renaming one means changing its callers
 * too. Parameters listed as optional may be absent, so those screens must cope without them.
 */
export const counterScreens: ScreenTable = section('Counter', 'work', {
  record: { title: 'New job', screen: NewOrderScreen },
  ready: { title: 'Ready for collection', screen: CollectScreen },
  measure: { title: 'Measurements', optional: ['phone', 'name'], screen: MeasureScreen },
  fittings: { title: 'Fittings', optional: ['order_id'], screen: FittingsScreen },
  quote: { title: 'Quote', screen: QuoteScreen },
  'add-material': { title: 'Add material', optional: ['order_id'], screen: AddMaterialScreen },
  shelf: { title: 'Ready shelf', screen: ShelfScreen },
  held: { title: 'Customer material', screen: HeldScreen },
});
