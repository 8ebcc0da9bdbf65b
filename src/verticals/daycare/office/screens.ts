/*
 * Gathers the office screens into one table, keyed by the name each is opened under, in a group
 * for daily work and one for the business. Both groups are spread into the same object, so of two
 * equal keys the later would win.
 */
import { type ScreenTable, section } from '../../../kit';
import { AddScreen } from './add';
import { AuditScreen, DashboardScreen } from './dashboard';
import { EnrolScreen } from './enrol';
import { ExpenseScreen } from './expenses';
import { MessageScreen } from './messages';
import { ProfitScreen } from './profit';
import { StaffRotaScreen } from './rota';
import { TransportScreen } from './transport';

/**
 * 'daycare-add' is kept off the menu and names 'daycare-checkin' as its parent. That key is not
 * defined in this table, so the two must be kept in step.
 */
export const officeScreens: ScreenTable = {
  ...section('Office', 'work', {
    'daycare-messages': { title: 'Messages', screen: MessageScreen },
    'daycare-transport': { title: 'Transport', screen: TransportScreen },
    'daycare-enrol': { title: 'Enrol a child', screen: EnrolScreen },
    'daycare-add': {
      title: 'Add child',
      menu: false,
      parent: 'daycare-checkin',
      screen: AddScreen,
    },
    'daycare-rota': { title: 'Rota and certificates', screen: StaffRotaScreen },
  }),
  ...section('Business', 'business', {
    'daycare-dashboard': { title: 'Dashboard', screen: DashboardScreen },
    'daycare-profit': { title: 'Profit & loss', screen: ProfitScreen },
    'daycare-expenses': { title: 'Expenses', screen: ExpenseScreen },
    'daycare-audit': { title: 'Audit log', screen: AuditScreen },
  }),
};
