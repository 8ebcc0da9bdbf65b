/*
 * Puts together the table of screens for the equipment app: the hand-written screens in named
 * sections, then those made from SAMPLES. Each section call returns an object that is spread into
 * one flat table, so a screen is known by its key alone and not by the section it stands in. The
 * keys must therefore differ across the whole table, since a later spread silently replaces an
 * earlier entry with the same key.
 */
import { type ScreenTable, section } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { NewBookingScreen } from './booking';
import { DamageScreen, DepositSettlementScreen, TakePaymentScreen } from './money';
import { CustomersScreen, ExpensesScreen, ProfitScreen } from './office';
import { RecordExpenseScreen, SendMessageScreen } from './sampleForms';
import { SAMPLES } from './samples';
import { ItemsScreen, SubHireScreen, UtilisationScreen, WriteOffsScreen } from './stock';
import { CheckADateScreen, DashboardScreen, MyLoadsScreen } from './today';
import { CheckoutScreen, CountInScreen, OutRightNowScreen, OverdueScreen } from './yard';

/**
 * The second argument is the section's own audience, and an entry may carry a `for` that differs
 * from it: `dashboard` is 'business' in a 'work' section, and `subhire` is 'day' in a 'business'
 * one. The tests open screens by these keys, so a renamed key has to be changed there too. The
 * samples are spread last and would win over a hand-written screen with the same key.
 */
export const screens: ScreenTable = {
  ...section('Home', 'work', {
    dashboard: { title: 'Today', for: 'business', screen: DashboardScreen },
    checkadate: { title: 'Check', screen: CheckADateScreen },
  }),
  ...section('Bookings', 'work', {
    newbooking: { title: 'New booking', screen: NewBookingScreen },
  }),
  ...section('Out and back', 'work', {
    checkout: { title: 'Dispatch', screen: CheckoutScreen },
    checkinreturncount: { title: 'Count in', screen: CountInScreen },
    outrightnow: { title: 'Out right now', screen: OutRightNowScreen },
    overdue: { title: 'Overdue', screen: OverdueScreen },
    damage: { title: 'Damage', for: 'business', screen: DamageScreen },
  }),
  ...section('Stock', 'business', {
    items: { title: 'Items', screen: ItemsScreen },
    utilisation: { title: 'Utilisation', screen: UtilisationScreen },
    writeoffs: { title: 'Write-offs', screen: WriteOffsScreen },
    subhire: { title: 'Sub-hire', for: 'day', screen: SubHireScreen },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: CustomersScreen },
  }),
  ...section('Money', 'business', {
    takepayment: { title: 'Take payment', screen: TakePaymentScreen },
    depositsettlement: { title: 'Deposit settlement', screen: DepositSettlementScreen },
    expenses: { title: 'Expenses', screen: ExpensesScreen },
    recordexpense: { title: 'Record expense', screen: RecordExpenseScreen },
  }),
  ...section('Crew', 'work', {
    myloadstoday: { title: 'My loads today', screen: MyLoadsScreen },
  }),
  ...section('Messages', 'work', {
    sendmessage: { title: 'Send a message', screen: SendMessageScreen },
  }),
  ...section('Owner', 'business', {
    profit: { title: 'Profit', screen: ProfitScreen },
  }),
  ...sampleScreens(SAMPLES),
};
