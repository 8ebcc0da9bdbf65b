import type { ScreenTable } from '../../kit';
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
  water: { title: 'Today', menu: 'Counter', roles: OWNERS, screen: WaterDashboardScreen },
  'water-sell': { title: 'Record sale', menu: 'Counter', screen: WaterSellScreen },
  'water-refill': { title: 'Record refill', menu: 'Counter', screen: WaterRefillScreen },
  'water-payment': {
    title: 'Record payment',
    menu: 'Counter',
    optional: ['customer_id'],
    screen: WaterPaymentScreen,
  },

  'water-rounds': { title: 'Rounds', menu: 'Rounds', screen: WaterRoundsScreen },
  'water-rounds-today': { title: "Today's rounds", parent: 'water', screen: WaterRoundsScreen },
  'water-issue': { title: 'Issue stock', menu: 'Rounds', roles: DESK, screen: WaterIssueScreen },
  'water-adhoc': { title: 'Ad-hoc order', menu: 'Rounds', roles: DESK, screen: WaterAdHocScreen },
  'water-reconcile': {
    title: 'Reconcile round',
    menu: 'Rounds',
    roles: DESK,
    screen: WaterReconcileScreen,
  },
  'water-my-round': { title: 'My round', menu: 'Rounds', screen: WaterMyRoundScreen },
  'water-deliver': {
    title: 'Delivery',
    parent: 'water-my-round',
    ids: ['id'],
    screen: WaterDeliverScreen,
  },
  'water-orders': {
    title: 'Standing orders',
    menu: 'Rounds',
    roles: DESK,
    screen: WaterOrdersScreen,
  },
  'water-failed': {
    title: 'Failed deliveries',
    menu: 'Rounds',
    roles: DESK,
    screen: WaterFailedScreen,
  },

  'water-customers': { title: 'Customers', menu: 'Customers', screen: WaterCustomersScreen },
  'water-accounts': { title: 'Accounts', menu: 'Customers', screen: WaterAccountsScreen },
  'water-prepaid': { title: 'Prepaid packages', menu: 'Customers', screen: WaterPrepaidScreen },
  'water-limits': {
    title: 'Credit limits',
    menu: 'Customers',
    roles: OWNERS,
    screen: WaterLimitsScreen,
  },
  'water-messages': {
    title: 'Send message',
    menu: 'Customers',
    optional: ['customer_id'],
    screen: WaterMessagesScreen,
  },

  'water-container-recon': {
    title: 'Containers',
    menu: 'Containers and water',
    roles: OWNERS,
    screen: WaterContainersScreen,
  },
  'water-containers-out': {
    title: 'Containers out',
    menu: 'Containers and water',
    roles: OWNERS,
    screen: WaterContainersOutScreen,
  },
  'water-production': {
    title: 'Record production',
    menu: 'Containers and water',
    screen: WaterProductionScreen,
  },
  'water-quality': {
    title: 'Quality tests',
    menu: 'Containers and water',
    screen: WaterQualityScreen,
  },

  'water-money': { title: 'Money today', menu: 'Money', roles: OWNERS, screen: WaterMoneyScreen },
  'water-variance': {
    title: 'Cash variance',
    menu: 'Money',
    roles: OWNERS,
    screen: WaterVarianceScreen,
  },
  'water-expenses': {
    title: 'Expenses',
    menu: 'Money',
    roles: OWNERS,
    screen: WaterExpensesScreen,
  },
  'water-profit': {
    title: 'Profit & loss',
    menu: 'Money',
    roles: OWNERS,
    screen: WaterProfitScreen,
  },

  'water-products': {
    title: 'Products',
    menu: 'Set-up',
    roles: OWNERS,
    screen: WaterProductsScreen,
  },
  'water-vehicles': {
    title: 'Vehicles',
    menu: 'Set-up',
    roles: OWNERS,
    screen: WaterVehiclesScreen,
  },
};
