/*
 * Gathers the buyer screens into one table out of two sections; its keys, such as 'dairy-payment',
 * are the names other screens pass to go and link.
 */
import { type ScreenTable, section } from '../../../kit';
import { BuyersScreen } from './buyers';
import { DeliverScreen } from './deliver';
import { PaymentScreen } from './payment';
import { AgingScreen, ReconciliationScreen } from './reports';

/**
 * buyer_id is optional because PaymentScreen also works without one, starting with no buyer
 * picked.
 */
export const buyerScreens: ScreenTable = {
  ...section('Buyers', 'day', {
    'dairy-deliver': { title: 'Deliver to buyer', for: 'work', screen: DeliverScreen },
    'dairy-payment': { title: 'Buyer payment', optional: ['buyer_id'], screen: PaymentScreen },
    'dairy-buyers': { title: 'Buyers', for: 'work', screen: BuyersScreen },
    'dairy-aging': { title: 'Buyer aging', screen: AgingScreen },
  }),
  ...section('Quality and losses', 'business', {
    'dairy-reconciliation': { title: 'Loss reconciliation', screen: ReconciliationScreen },
  }),
};
