import { type ScreenTable, section } from '../../../kit';
import { DairyBuyersScreen } from './buyers';
import { DairyDeliverScreen } from './deliver';
import { DairyPaymentScreen } from './payment';
import { DairyAgingScreen, DairyReconciliationScreen } from './reports';

export const buyerScreens: ScreenTable = {
  ...section('Buyers', 'day', {
    'dairy-deliver': { title: 'Deliver to buyer', for: 'work', screen: DairyDeliverScreen },
    'dairy-payment': { title: 'Buyer payment', optional: ['buyer_id'], screen: DairyPaymentScreen },
    'dairy-buyers': { title: 'Buyers', screen: DairyBuyersScreen },
    'dairy-aging': { title: 'Buyer aging', for: 'business', screen: DairyAgingScreen },
  }),
  ...section('Quality and losses', 'business', {
    'dairy-reconciliation': { title: 'Loss reconciliation', screen: DairyReconciliationScreen },
  }),
};
