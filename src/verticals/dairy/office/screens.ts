import type { ScreenTable } from '../../../kit';
import { OWNERS } from '../words';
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
    roles: OWNERS,
    screen: DairyExpensesScreen,
  },
  'dairy-profit': {
    title: 'Profit & loss',
    menu: 'Money',
    roles: OWNERS,
    screen: DairyProfitScreen,
  },
  'dairy-margin': {
    title: 'Margin analysis',
    menu: 'Money',
    roles: OWNERS,
    screen: DairyMarginScreen,
  },
  'dairy-tax': { title: 'Tax and levies', menu: 'Money', roles: OWNERS, screen: DairyTaxScreen },

  'dairy-transport': { title: 'Transport', menu: 'Set-up', screen: DairyTransportScreen },
  'dairy-routes': { title: 'Routes', menu: 'Set-up', screen: DairyRoutesScreen },
  'dairy-settings': {
    title: 'Settings',
    menu: 'Set-up',
    roles: OWNERS,
    screen: DairySettingsScreen,
  },
  'dairy-audit': { title: 'Audit log', menu: 'Set-up', roles: OWNERS, screen: DairyAuditScreen },
};
