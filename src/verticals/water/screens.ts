import { type ScreenTable, section } from '../../kit';
import { WaterAccountsScreen, WaterPaymentScreen } from './counter/accounts';
import { WaterCustomersScreen } from './counter/customers';
import { WaterMessagesScreen } from './counter/messages';
import { WaterProductsScreen } from './counter/products';
import { WaterRefillScreen, WaterSellScreen } from './counter/sell';
import { WaterLimitsScreen, WaterPrepaidScreen } from './counter/terms';
import { WaterContainersOutScreen, WaterContainersScreen } from './office/containers';
import { WaterDashboardScreen } from './office/dashboard';
import { WaterExpensesScreen, WaterMoneyScreen, WaterProfitScreen } from './office/money';
import { WaterProductionScreen, WaterQualityScreen } from './office/plant';
import { WaterVehiclesScreen } from './office/vehicles';
import { WaterDeliverScreen, WaterMyRoundScreen } from './rounds/myRound';
import { WaterFailedScreen, WaterOrdersScreen } from './rounds/plan';
import { WaterReconcileScreen } from './rounds/reconcile';
import { WaterAdHocScreen, WaterIssueScreen } from './rounds/send';
import { WaterRoundsScreen, WaterVarianceScreen } from './rounds/today';

export const screens: ScreenTable = {
  ...section('Counter', 'work', {
    water: { title: 'Today', for: 'business', screen: WaterDashboardScreen },
    'water-sell': { title: 'Record sale', screen: WaterSellScreen },
    'water-refill': { title: 'Record refill', screen: WaterRefillScreen },
    'water-payment': {
      title: 'Record payment',
      optional: ['customer_id'],
      screen: WaterPaymentScreen,
    },
  }),
  ...section('Rounds', 'day', {
    'water-rounds': { title: 'Rounds', for: 'work', screen: WaterRoundsScreen },
    'water-issue': { title: 'Issue stock', screen: WaterIssueScreen },
    'water-adhoc': { title: 'Ad-hoc order', screen: WaterAdHocScreen },
    'water-reconcile': { title: 'Reconcile round', screen: WaterReconcileScreen },
    'water-my-round': { title: 'My round', for: 'work', screen: WaterMyRoundScreen },
    'water-deliver': {
      title: 'Delivery',
      for: 'work',
      parent: 'water-my-round',
      ids: ['id'],
      screen: WaterDeliverScreen,
    },
    'water-orders': { title: 'Standing orders', screen: WaterOrdersScreen },
    'water-failed': { title: 'Failed deliveries', screen: WaterFailedScreen },
  }),
  'water-rounds-today': {
    title: "Today's rounds",
    for: 'day',
    parent: 'water',
    screen: WaterRoundsScreen,
  },
  ...section('Customers', 'work', {
    'water-customers': { title: 'Customers', screen: WaterCustomersScreen },
    'water-accounts': { title: 'Accounts', for: 'day', screen: WaterAccountsScreen },
    'water-prepaid': { title: 'Prepaid packages', screen: WaterPrepaidScreen },
    'water-limits': { title: 'Credit limits', for: 'business', screen: WaterLimitsScreen },
    'water-messages': {
      title: 'Send message',
      for: 'day',
      optional: ['customer_id'],
      screen: WaterMessagesScreen,
    },
  }),
  ...section('Containers and water', 'work', {
    'water-container-recon': {
      title: 'Containers',
      for: 'business',
      screen: WaterContainersScreen,
    },
    'water-containers-out': {
      title: 'Containers out',
      for: 'business',
      screen: WaterContainersOutScreen,
    },
    'water-production': { title: 'Record production', screen: WaterProductionScreen },
    'water-quality': { title: 'Quality tests', screen: WaterQualityScreen },
  }),
  ...section('Money', 'business', {
    'water-money': { title: 'Money today', for: 'day', screen: WaterMoneyScreen },
    'water-variance': { title: 'Cash variance', for: 'day', screen: WaterVarianceScreen },
    'water-expenses': { title: 'Expenses', screen: WaterExpensesScreen },
    'water-profit': { title: 'Profit & loss', screen: WaterProfitScreen },
  }),
  ...section('Set-up', 'business', {
    'water-products': { title: 'Products', screen: WaterProductsScreen },
    'water-vehicles': { title: 'Vehicles', screen: WaterVehiclesScreen },
  }),
};
