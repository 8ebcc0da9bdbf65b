import type { ScreenTable } from '../../../kit';
import { OFFICE } from '../words';
import { DairyExpensesScreen } from './expenses';
import { DairyMessagesScreen } from './messages';
import { DairyAuditScreen, DairyMarginScreen, DairyProfitScreen, DairyTaxScreen } from './reports';
import { DairyRoutesScreen, DairyTransportScreen } from './routes';
import { DairySettingsScreen } from './settings';

export const officeScreens: ScreenTable = {
  'dairy-messages': { title: 'Messages', menu: 'Farmers', screen: DairyMessagesScreen },

  'dairy-expenses': {
    title: 'Expenses',
    menu: 'Money',
    roles: OFFICE,
    screen: DairyExpensesScreen,
  },
  'dairy-profit': {
    title: 'Profit & loss',
    menu: 'Money',
    roles: OFFICE,
    screen: DairyProfitScreen,
  },
  'dairy-margin': {
    title: 'Margin analysis',
    menu: 'Money',
    roles: OFFICE,
    screen: DairyMarginScreen,
  },
  'dairy-tax': { title: 'Tax and levies', menu: 'Money', roles: OFFICE, screen: DairyTaxScreen },

  'dairy-transport': { title: 'Transport', menu: 'Set-up', screen: DairyTransportScreen },
  'dairy-routes': { title: 'Routes', menu: 'Set-up', screen: DairyRoutesScreen },
  'dairy-settings': {
    title: 'Settings',
    menu: 'Set-up',
    roles: OFFICE,
    screen: DairySettingsScreen,
  },
  'dairy-audit': { title: 'Audit log', menu: 'Set-up', roles: OFFICE, screen: DairyAuditScreen },
};
