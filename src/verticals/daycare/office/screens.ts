import { type ScreenTable, section } from '../../../kit';
import { DaycareAddScreen } from './add';
import { DaycareAuditScreen, DaycareDashboardScreen } from './dashboard';
import { DaycareEnrolScreen } from './enrol';
import { DaycareExpenseScreen } from './expenses';
import { DaycareMessageScreen } from './messages';
import { DaycareProfitScreen } from './profit';
import { DaycareStaffRotaScreen } from './rota';
import { DaycareTransportScreen } from './transport';

export const officeScreens: ScreenTable = {
  ...section('Office', 'work', {
    'daycare-messages': { title: 'Messages', screen: DaycareMessageScreen },
    'daycare-transport': { title: 'Transport', screen: DaycareTransportScreen },
    'daycare-enrol': { title: 'Enrol a child', screen: DaycareEnrolScreen },
    'daycare-add': {
      title: 'Add child',
      menu: false,
      parent: 'daycare-checkin',
      screen: DaycareAddScreen,
    },
    'daycare-rota': { title: 'Rota and certificates', screen: DaycareStaffRotaScreen },
  }),
  ...section('Business', 'business', {
    'daycare-dashboard': { title: 'Dashboard', screen: DaycareDashboardScreen },
    'daycare-profit': { title: 'Profit & loss', screen: DaycareProfitScreen },
    'daycare-expenses': { title: 'Expenses', screen: DaycareExpenseScreen },
    'daycare-audit': { title: 'Audit log', screen: DaycareAuditScreen },
  }),
};
