import { type ScreenTable, section } from '../../../kit';
import { DairyExpensesScreen } from './expenses';
import { DairyMessagesScreen } from './messages';
import { DairyAuditScreen, DairyMarginScreen, DairyProfitScreen, DairyTaxScreen } from './reports';
import { DairyRoutesScreen, DairyTransportScreen } from './routes';
import { DairySettingsScreen } from './settings';

export const officeScreens: ScreenTable = {
  ...section('Farmers', 'day', {
    'dairy-messages': { title: 'Messages', screen: DairyMessagesScreen },
  }),
  ...section('Money', 'business', {
    'dairy-expenses': { title: 'Expenses', screen: DairyExpensesScreen },
    'dairy-profit': { title: 'Profit & loss', screen: DairyProfitScreen },
    'dairy-margin': { title: 'Margin analysis', screen: DairyMarginScreen },
    'dairy-tax': { title: 'Tax and levies', screen: DairyTaxScreen },
  }),
  ...section('Set-up', 'business', {
    'dairy-transport': { title: 'Transport', for: 'day', screen: DairyTransportScreen },
    'dairy-routes': { title: 'Routes', screen: DairyRoutesScreen },
    'dairy-settings': { title: 'Settings', screen: DairySettingsScreen },
    'dairy-audit': { title: 'Audit log', screen: DairyAuditScreen },
  }),
};
