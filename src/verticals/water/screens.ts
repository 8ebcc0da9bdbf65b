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
import { DESK, OWNERS } from './roles';
import { WaterDeliverScreen, WaterMyRoundScreen } from './rounds/myRound';
import { WaterFailedScreen, WaterOrdersScreen } from './rounds/plan';
import { WaterReconcileScreen } from './rounds/reconcile';
import { WaterAdHocScreen, WaterIssueScreen } from './rounds/send';
import { WaterRoundsScreen, WaterVarianceScreen } from './rounds/today';

export const screens: ScreenTable = {
  ...section('Counter', undefined, {
    water: { title: 'Today', roles: OWNERS, screen: WaterDashboardScreen },
    'water-sell': { title: 'Record sale', screen: WaterSellScreen },
    'water-refill': { title: 'Record refill', screen: WaterRefillScreen },
    'water-payment': {
      title: 'Record payment',
      optional: ['customer_id'],
      screen: WaterPaymentScreen,
    },
  }),
  ...section('Rounds', undefined, {
    'water-rounds': { title: 'Rounds', screen: WaterRoundsScreen },
    'water-issue': { title: 'Issue stock', roles: DESK, screen: WaterIssueScreen },
    'water-adhoc': { title: 'Ad-hoc order', roles: DESK, screen: WaterAdHocScreen },
    'water-reconcile': { title: 'Reconcile round', roles: DESK, screen: WaterReconcileScreen },
    'water-my-round': { title: 'My round', screen: WaterMyRoundScreen },
    'water-orders': { title: 'Standing orders', roles: DESK, screen: WaterOrdersScreen },
    'water-failed': { title: 'Failed deliveries', roles: DESK, screen: WaterFailedScreen },
  }),
  'water-rounds-today': { title: "Today's rounds", parent: 'water', screen: WaterRoundsScreen },
  'water-deliver': {
    title: 'Delivery',
    parent: 'water-my-round',
    ids: ['id'],
    screen: WaterDeliverScreen,
  },
  ...section('Customers', undefined, {
    'water-customers': { title: 'Customers', screen: WaterCustomersScreen },
    'water-accounts': { title: 'Accounts', screen: WaterAccountsScreen },
    'water-prepaid': { title: 'Prepaid packages', screen: WaterPrepaidScreen },
    'water-limits': { title: 'Credit limits', roles: OWNERS, screen: WaterLimitsScreen },
    'water-messages': {
      title: 'Send message',
      optional: ['customer_id'],
      screen: WaterMessagesScreen,
    },
  }),
  ...section('Containers and water', undefined, {
    'water-container-recon': { title: 'Containers', roles: OWNERS, screen: WaterContainersScreen },
    'water-containers-out': {
      title: 'Containers out',
      roles: OWNERS,
      screen: WaterContainersOutScreen,
    },
    'water-production': { title: 'Record production', screen: WaterProductionScreen },
    'water-quality': { title: 'Quality tests', screen: WaterQualityScreen },
  }),
  ...section('Money', OWNERS, {
    'water-money': { title: 'Money today', screen: WaterMoneyScreen },
    'water-variance': { title: 'Cash variance', screen: WaterVarianceScreen },
    'water-expenses': { title: 'Expenses', screen: WaterExpensesScreen },
    'water-profit': { title: 'Profit & loss', screen: WaterProfitScreen },
  }),
  ...section('Set-up', OWNERS, {
    'water-products': { title: 'Products', screen: WaterProductsScreen },
    'water-vehicles': { title: 'Vehicles', screen: WaterVehiclesScreen },
  }),
};
