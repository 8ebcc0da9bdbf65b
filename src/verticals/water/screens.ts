/*
 * Lists the screens of the water business under the names by which the app opens them. The entries
 * are grouped by section, and all groups are spread into one flat table. An entry ties a name to a
 * title and a component, and where needed to a parent, to the ids it takes and to who it is for.
 * Nothing runs here beyond building the table; the loading and saving happen in the screens
 * themselves.
 */
import { type ScreenTable, section } from '../../kit';
import { AccountsScreen, PaymentScreen } from './counter/accounts';
import { CustomersScreen } from './counter/customers';
import { MessagesScreen } from './counter/messages';
import { ProductsScreen } from './counter/products';
import { RefillScreen, SellScreen } from './counter/sell';
import { LimitsScreen, PrepaidScreen } from './counter/terms';
import { ContainersOutScreen, ContainersScreen } from './office/containers';
import { DashboardScreen } from './office/dashboard';
import { ExpensesScreen, MoneyScreen, ProfitScreen } from './office/money';
import { ProductionScreen, QualityScreen } from './office/plant';
import { VehiclesScreen } from './office/vehicles';
import { DeliverScreen, MyRoundScreen } from './rounds/myRound';
import { FailedScreen, OrdersScreen } from './rounds/plan';
import { ReconcileScreen } from './rounds/reconcile';
import { AdHocScreen, IssueScreen } from './rounds/send';
import { RoundsScreen, VarianceScreen } from './rounds/today';

/**
 * The keys are used as plain text elsewhere, as in go('water-deliver'), goInstead('water-rounds')
 * and link('water-reconcile'), so a new name has to be carried over there. They must also differ
 * across sections, because in a spread the later entry silently replaces the earlier one. The ids
 * of 'water-deliver' name the same id that MyRoundScreen passes and DeliverScreen reads.
 * 'water-rounds-today' stands outside the sections, with 'water' as its parent, and shows the same
 * component as 'water-rounds', including its choice between all rounds and the rider's own.
 */
export const screens: ScreenTable = {
  ...section('Counter', 'work', {
    water: { title: 'Today', for: 'business', screen: DashboardScreen },
    'water-sell': { title: 'Record sale', screen: SellScreen },
    'water-refill': { title: 'Record refill', screen: RefillScreen },
    'water-payment': {
      title: 'Record payment',
      for: 'day',
      optional: ['customer_id'],
      screen: PaymentScreen,
    },
  }),
  ...section('Rounds', 'work', {
    'water-rounds': { title: 'Rounds', screen: RoundsScreen },
    'water-issue': { title: 'Issue stock', screen: IssueScreen },
    'water-adhoc': { title: 'Ad-hoc order', screen: AdHocScreen },
    'water-reconcile': { title: 'Reconcile round', for: 'day', screen: ReconcileScreen },
    'water-my-round': { title: 'My round', screen: MyRoundScreen },
    'water-deliver': {
      title: 'Delivery',
      parent: 'water-my-round',
      ids: ['id'],
      screen: DeliverScreen,
    },
    'water-orders': { title: 'Standing orders', screen: OrdersScreen },
    'water-failed': { title: 'Failed deliveries', for: 'day', screen: FailedScreen },
  }),
  'water-rounds-today': {
    title: "Today's rounds",
    for: 'day',
    parent: 'water',
    screen: RoundsScreen,
  },
  ...section('Customers', 'work', {
    'water-customers': { title: 'Customers', screen: CustomersScreen },
    'water-accounts': { title: 'Accounts', for: 'day', screen: AccountsScreen },
    'water-prepaid': { title: 'Prepaid packages', screen: PrepaidScreen },
    'water-limits': { title: 'Credit limits', screen: LimitsScreen },
    'water-messages': {
      title: 'Send message',
      optional: ['customer_id'],
      screen: MessagesScreen,
    },
  }),
  ...section('Containers and water', 'work', {
    'water-container-recon': {
      title: 'Containers',
      for: 'business',
      screen: ContainersScreen,
    },
    'water-containers-out': {
      title: 'Containers out',
      for: 'business',
      screen: ContainersOutScreen,
    },
    'water-production': { title: 'Record production', screen: ProductionScreen },
    'water-quality': { title: 'Quality tests', screen: QualityScreen },
  }),
  ...section('Money', 'business', {
    'water-money': { title: 'Money today', for: 'day', screen: MoneyScreen },
    'water-variance': { title: 'Cash variance', for: 'day', screen: VarianceScreen },
    'water-expenses': { title: 'Expenses', screen: ExpensesScreen },
    'water-profit': { title: 'Profit & loss', screen: ProfitScreen },
  }),
  ...section('Set-up', 'work', {
    'water-products': { title: 'Products', screen: ProductsScreen },
    'water-vehicles': { title: 'Vehicles', screen: VehiclesScreen },
  }),
};
