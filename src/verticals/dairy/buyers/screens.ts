import type { ScreenTable } from '../../../kit';
import { OWNERS } from '../words';
import { DairyBuyersScreen } from './buyers';
import { DairyDeliverScreen } from './deliver';
import { DairyPaymentScreen } from './payment';
import { DairyAgingScreen, DairyReconciliationScreen } from './reports';

export const buyerScreens: ScreenTable = {
  'dairy-deliver': { title: 'Deliver to buyer', menu: 'Buyers', screen: DairyDeliverScreen },
  'dairy-payment': {
    title: 'Buyer payment',
    menu: 'Buyers',
    optional: ['buyer_id'],
    screen: DairyPaymentScreen,
  },
  'dairy-buyers': { title: 'Buyers', menu: 'Buyers', screen: DairyBuyersScreen },
  'dairy-aging': { title: 'Buyer aging', menu: 'Buyers', roles: OWNERS, screen: DairyAgingScreen },
  'dairy-reconciliation': {
    title: 'Loss reconciliation',
    menu: 'Quality and losses',
    screen: DairyReconciliationScreen,
  },
};
