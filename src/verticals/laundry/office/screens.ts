import type { ScreenTable } from '../../../kit';
import { OWNERS } from '../roles';
import { LaundryConsumablesScreen } from './consumables';
import { LaundryCorporateScreen } from './corporate';
import { LaundryCustomersScreen } from './customers';
import { LaundryDashboardScreen } from './dashboard';
import { LaundryExpensesScreen } from './expenses';
import { LaundryMachinesScreen } from './machines';
import { LaundryMoneyScreen, LaundryProfitScreen } from './money';
import { LaundryPrepaidScreen } from './prepaid';
import { LaundryServicesScreen, LaundryTurnaroundScreen } from './services';
import { LaundryShiftScreen } from './shift';
import { LaundryStaffOutputScreen } from './staffOutput';
import { LaundryVarianceScreen } from './variance';

export const officeScreens: ScreenTable = {
  'laundry-dashboard': { title: 'Dashboard', menu: 'Counter', screen: LaundryDashboardScreen },

  'laundry-customers': { title: 'Customers', menu: 'Customers', screen: LaundryCustomersScreen },
  'laundry-corporate': {
    title: 'Corporate accounts',
    menu: 'Customers',
    roles: OWNERS,
    screen: LaundryCorporateScreen,
  },
  'laundry-prepaid': {
    title: 'Prepaid packages',
    menu: 'Customers',
    screen: LaundryPrepaidScreen,
  },

  'laundry-money': {
    title: 'Money today',
    menu: 'Money',
    roles: OWNERS,
    screen: LaundryMoneyScreen,
  },
  'laundry-profit': {
    title: 'Profit & loss',
    menu: 'Money',
    roles: OWNERS,
    screen: LaundryProfitScreen,
  },
  'laundry-expenses': {
    title: 'Expenses',
    menu: 'Money',
    roles: OWNERS,
    screen: LaundryExpensesScreen,
  },
  'laundry-shift': { title: 'Close shift', menu: 'Money', screen: LaundryShiftScreen },
  'laundry-variance': {
    title: 'Variance',
    menu: 'Money',
    roles: OWNERS,
    screen: LaundryVarianceScreen,
  },

  'laundry-services': {
    title: 'Services',
    menu: 'Set-up',
    roles: OWNERS,
    screen: LaundryServicesScreen,
  },
  'laundry-turnaround': {
    title: 'Turnaround times',
    menu: 'Set-up',
    roles: OWNERS,
    screen: LaundryTurnaroundScreen,
  },
  'laundry-consumables': {
    title: 'Consumables',
    menu: 'Set-up',
    screen: LaundryConsumablesScreen,
  },
  'laundry-machines': { title: 'Machines', menu: 'Set-up', screen: LaundryMachinesScreen },
  'laundry-staff-output': {
    title: 'Staff output',
    menu: 'Set-up',
    screen: LaundryStaffOutputScreen,
  },
};
