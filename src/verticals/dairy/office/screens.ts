import { type ScreenTable, section } from '../../../kit';
import { ExpensesScreen } from './expenses';
import { MessagesScreen } from './messages';
import { AuditScreen, MarginScreen, ProfitScreen, TaxScreen } from './reports';
import { RoutesScreen, TransportScreen } from './routes';
import { SettingsScreen } from './settings';

export const officeScreens: ScreenTable = {
  ...section('Farmers', 'work', {
    'dairy-messages': { title: 'Messages', screen: MessagesScreen },
  }),
  ...section('Money', 'business', {
    'dairy-expenses': { title: 'Expenses', screen: ExpensesScreen },
    'dairy-profit': { title: 'Profit & loss', screen: ProfitScreen },
    'dairy-margin': { title: 'Margin analysis', screen: MarginScreen },
    'dairy-tax': { title: 'Tax and levies', screen: TaxScreen },
  }),
  ...section('Set-up', 'business', {
    'dairy-transport': { title: 'Transport', for: 'work', screen: TransportScreen },
    'dairy-routes': { title: 'Routes', for: 'work', screen: RoutesScreen },
    'dairy-settings': { title: 'Settings', screen: SettingsScreen },
    'dairy-audit': { title: 'Audit log', screen: AuditScreen },
  }),
};
