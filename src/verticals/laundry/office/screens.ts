import { type ScreenTable, section } from '../../../kit';
import { LaundryConsumablesScreen } from './consumables';
import { LaundryCorporateScreen } from './corporate';
import { LaundryCustomersScreen } from './customers';
import { LaundryExpensesScreen } from './expenses';
import { LaundryMachinesScreen } from './machines';
import { LaundryMoneyScreen, LaundryProfitScreen } from './money';
import { LaundryPrepaidScreen } from './prepaid';
import { LaundryServicesScreen, LaundryTurnaroundScreen } from './services';
import { LaundryShiftScreen } from './shift';
import { LaundryStaffOutputScreen } from './staffOutput';
import { LaundryVarianceScreen } from './variance';

export const officeScreens: ScreenTable = {
  ...section('Customers', 'work', {
    'laundry-customers': { title: 'Customers', screen: LaundryCustomersScreen },
    'laundry-corporate': {
      title: 'Corporate accounts',
      for: 'business',
      screen: LaundryCorporateScreen,
    },
    'laundry-prepaid': { title: 'Prepaid packages', screen: LaundryPrepaidScreen },
  }),
  ...section('Money', 'business', {
    'laundry-money': { title: 'Money today', for: 'day', screen: LaundryMoneyScreen },
    'laundry-profit': { title: 'Profit & loss', screen: LaundryProfitScreen },
    'laundry-expenses': { title: 'Expenses', screen: LaundryExpensesScreen },
    'laundry-shift': { title: 'Close shift', for: 'day', screen: LaundryShiftScreen },
    'laundry-variance': { title: 'Variance', screen: LaundryVarianceScreen },
  }),
  ...section('Set-up', 'business', {
    'laundry-services': { title: 'Services', screen: LaundryServicesScreen },
    'laundry-turnaround': { title: 'Turnaround times', screen: LaundryTurnaroundScreen },
    'laundry-consumables': { title: 'Consumables', for: 'work', screen: LaundryConsumablesScreen },
    'laundry-machines': { title: 'Machines', for: 'day', screen: LaundryMachinesScreen },
    'laundry-staff-output': { title: 'Staff output', screen: LaundryStaffOutputScreen },
  }),
};
