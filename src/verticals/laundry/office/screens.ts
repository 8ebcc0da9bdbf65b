/*
 * Gathers the office screens into one table, keyed by screen id and grouped into sections for
 * customers, money and set-up. The sections are spread into the same object, so an id has to be
 * unique across all of them: a repeated one would silently replace the earlier entry.
 */
import { type ScreenTable, section } from '../../../kit';
import { ConsumablesScreen } from './consumables';
import { CorporateScreen } from './corporate';
import { CustomersScreen } from './customers';
import { ExpensesScreen } from './expenses';
import { MachinesScreen } from './machines';
import { MoneyScreen, ProfitScreen } from './money';
import { PrepaidScreen } from './prepaid';
import { ServicesScreen, TurnaroundScreen } from './services';
import { ShiftScreen } from './shift';
import { StaffOutputScreen } from './staffOutput';
import { VarianceScreen } from './variance';

/**
 * An entry names its own `for` where it differs from the second argument of its section:
 * 'laundry-shift' says 'day' inside a 'business' section, 'laundry-corporate' says 'day' inside a
 * 'work' one. Check that value again when moving an entry to another section.
 */
export const officeScreens: ScreenTable = {
  ...section('Customers', 'work', {
    'laundry-customers': { title: 'Customers', screen: CustomersScreen },
    'laundry-corporate': { title: 'Corporate accounts', for: 'day', screen: CorporateScreen },
    'laundry-prepaid': { title: 'Prepaid packages', screen: PrepaidScreen },
  }),
  ...section('Money', 'business', {
    'laundry-money': { title: 'Money today', for: 'day', screen: MoneyScreen },
    'laundry-profit': { title: 'Profit & loss', screen: ProfitScreen },
    'laundry-expenses': { title: 'Expenses', screen: ExpensesScreen },
    'laundry-shift': { title: 'Close shift', for: 'day', screen: ShiftScreen },
    'laundry-variance': { title: 'Variance', screen: VarianceScreen },
  }),
  ...section('Set-up', 'business', {
    'laundry-services': { title: 'Services', for: 'work', screen: ServicesScreen },
    'laundry-turnaround': { title: 'Turnaround times', screen: TurnaroundScreen },
    'laundry-consumables': { title: 'Consumables', for: 'work', screen: ConsumablesScreen },
    'laundry-machines': { title: 'Machines', for: 'work', screen: MachinesScreen },
    'laundry-staff-output': { title: 'Staff output', screen: StaffOutputScreen },
  }),
};
