/*
 * Ties the key of each equipment screen to its title and its component, grouped into the sections
 * Bookings, Out and back, Money, Customers, Stock and Set-up. It holds no logic of its own: it
 * imports the screens and gathers what section returns into one flat table. Each section names an
 * access word, 'work' or 'business', and an entry may carry a `for` of its own beside it. A new
 * screen needs its import and an entry in the section where it belongs.
 */
import { type ScreenTable, section } from '../../kit';
import { CorporateScreen } from './customers/corporate';
import { CustomersScreen } from './customers/customers';
import { MessageScreen } from './customers/message';
import { ProfileScreen } from './customers/profile';
import { QuotesScreen } from './customers/quotes';
import { ZonesScreen } from './customers/zones';
import { AvailabilityScreen, HoldScreen } from './hire/availability';
import { ReturnScreen } from './hire/back';
import { BookScreen } from './hire/book';
import { CrewScreen, MyLoadsScreen, MyPayScreen } from './hire/crew';
import { DispatchScreen } from './hire/dispatch';
import { ItemsOutScreen, OverdueScreen } from './hire/out';
import { DashboardScreen } from './hire/today';
import { ExpenseScreen } from './money/expenses';
import { AccountingScreen, ProfitScreen, TakingsScreen } from './money/reports';
import { DamageScreen, SettleScreen } from './money/settle';
import { DepositScreen, PaymentScreen } from './money/take';
import { ItemsScreen, WriteOffScreen } from './stock/items';
import { KitsScreen } from './stock/kits';
import { MaintenanceScreen } from './stock/maintenance';
import { RatesScreen } from './stock/rates';
import { SubhireScreen } from './stock/subhire';
import { UtilisationScreen } from './stock/utilisation';

/**
 * The sections are spread into a single object, so a key has to be unique across all of them: a
 * later section would silently replace an earlier entry with the same key. Apart from 'equipment'
 * itself, the keys start with 'equipment-', which helps to keep them from meeting others. Money is
 * given 'business', yet deposits and takings carry 'day', and payments and expenses carry 'work'.
 * Stock is the other way round: it is given 'work', and write-off and utilisation carry
 * 'business'. Check these words when an entry moves to another section. TakingsScreen also checks
 * for 'business' itself, before it shows its day stepper.
 */
export const screens: ScreenTable = {
  ...section('Bookings', 'work', {
    equipment: { title: 'Today', screen: DashboardScreen },
    'equipment-book': { title: 'Book out', screen: BookScreen },
    'equipment-availability': { title: 'Availability', screen: AvailabilityScreen },
    'equipment-holds': { title: 'Provisional holds', screen: HoldScreen },
    'equipment-quotes': { title: 'Quotes', screen: QuotesScreen },
  }),
  ...section('Out and back', 'work', {
    'equipment-dispatch': { title: 'Dispatch', screen: DispatchScreen },
    'equipment-return': { title: 'Return & count', screen: ReturnScreen },
    'equipment-out': { title: 'Items out', screen: ItemsOutScreen },
    'equipment-overdue': { title: 'Overdue', screen: OverdueScreen },
    'equipment-crew': { title: 'Crew', screen: CrewScreen },
    'equipment-my-loads': { title: 'My loads', screen: MyLoadsScreen },
    'equipment-my-pay': { title: 'My days & pay', screen: MyPayScreen },
  }),
  ...section('Money', 'business', {
    'equipment-deposits': { title: 'Take deposit', for: 'day', screen: DepositScreen },
    'equipment-payments': { title: 'Outstanding payments', for: 'work', screen: PaymentScreen },
    'equipment-damage': { title: 'Damage charges', screen: DamageScreen },
    'equipment-settle': { title: 'Settle deposits', screen: SettleScreen },
    'equipment-takings': { title: 'Daily takings', for: 'day', screen: TakingsScreen },
    'equipment-expenses': { title: 'Expenses', for: 'work', screen: ExpenseScreen },
    'equipment-accounting': { title: 'Accounting', screen: AccountingScreen },
    'equipment-profit': { title: 'Profit & loss', screen: ProfitScreen },
  }),
  ...section('Customers', 'work', {
    'equipment-customers': { title: 'Customers', screen: CustomersScreen },
    'equipment-message': { title: 'Send message', screen: MessageScreen },
    'equipment-corporate': { title: 'Corporate accounts', screen: CorporateScreen },
  }),
  ...section('Stock', 'work', {
    'equipment-items': { title: 'Items', screen: ItemsScreen },
    'equipment-kits': { title: 'Kits', screen: KitsScreen },
    'equipment-maintenance': { title: 'Maintenance', screen: MaintenanceScreen },
    'equipment-subhire': { title: 'Sub-hire', screen: SubhireScreen },
    'equipment-writeoff': { title: 'Write off', for: 'business', screen: WriteOffScreen },
    'equipment-utilisation': { title: 'Utilisation', for: 'business', screen: UtilisationScreen },
  }),
  ...section('Set-up', 'work', {
    'equipment-rates': { title: 'Seasonal rates', screen: RatesScreen },
    'equipment-zones': { title: 'Delivery zones', screen: ZonesScreen },
    'equipment-profile': { title: 'Business profile', screen: ProfileScreen },
  }),
};
