import type { ScreenTable } from '../../../kit';
import { OWNERS } from '../roles';
import { DaycareAddScreen } from './add';
import { DaycareAuditScreen, DaycareDashboardScreen } from './dashboard';
import { DaycareEnrolScreen } from './enrol';
import { DaycareExpenseScreen } from './expenses';
import { DaycareMessageScreen } from './messages';
import { DaycareProfitScreen } from './profit';
import { DaycareStaffRotaScreen } from './rota';
import { DaycareTransportScreen } from './transport';

export const officeScreens: ScreenTable = {
  'daycare-messages': { title: 'Messages', menu: 'Office', screen: DaycareMessageScreen },
  'daycare-transport': { title: 'Transport', menu: 'Office', screen: DaycareTransportScreen },
  'daycare-enrol': { title: 'Enrol a child', menu: 'Office', screen: DaycareEnrolScreen },
  'daycare-add': { title: 'Add child', parent: 'daycare-checkin', screen: DaycareAddScreen },
  'daycare-rota': {
    title: 'Rota and certificates',
    menu: 'Office',
    screen: DaycareStaffRotaScreen,
  },

  'daycare-dashboard': {
    title: 'Dashboard',
    menu: 'Business',
    roles: OWNERS,
    screen: DaycareDashboardScreen,
  },
  'daycare-profit': {
    title: 'Profit & loss',
    menu: 'Business',
    roles: OWNERS,
    screen: DaycareProfitScreen,
  },
  'daycare-expenses': {
    title: 'Expenses',
    menu: 'Business',
    roles: OWNERS,
    screen: DaycareExpenseScreen,
  },
  'daycare-audit': {
    title: 'Audit log',
    menu: 'Business',
    roles: OWNERS,
    screen: DaycareAuditScreen,
  },
};
