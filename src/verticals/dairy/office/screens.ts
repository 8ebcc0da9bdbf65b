/*
 * Lists the office screens under their menu sections, with the right that opens them, as one table
 * for the dairy's screens.
 */
import { type ScreenTable, section } from '../../../kit';
import { ExpensesScreen } from './expenses';
import { MessagesScreen } from './messages';
import { AuditScreen, MarginScreen, ProfitScreen, TaxScreen } from './reports';
import { RoutesScreen, TransportScreen } from './routes';
import { SettingsScreen } from './settings';

/**
 * A section's second argument is the right its screens need, unless an entry names its own:
 * expenses need only 'work' amid 'business' screens. Keys must differ between sections, as a later
 * spread replaces an earlier entry.
 */
export const officeScreens: ScreenTable = {
  ...section('Farmers', 'work', {
    'dairy-messages': { title: 'Messages', screen: MessagesScreen },
  }),
  ...section('Money', 'business', {
    'dairy-expenses': { title: 'Expenses', for: 'work', screen: ExpensesScreen },
    'dairy-profit': { title: 'Profit & loss', screen: ProfitScreen },
    'dairy-margin': { title: 'Margin analysis', screen: MarginScreen },
    'dairy-tax': { title: 'Tax and levies', screen: TaxScreen },
  }),
  ...section('Set-up', 'work', {
    'dairy-transport': { title: 'Transport', screen: TransportScreen },
    'dairy-routes': { title: 'Routes', screen: RoutesScreen },
    'dairy-settings': { title: 'Settings', screen: SettingsScreen },
    'dairy-audit': { title: 'Audit log', for: 'business', screen: AuditScreen },
  }),
};
