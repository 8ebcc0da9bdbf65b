import type { ScreenTable } from '../../../kit';
import { OWNERS } from '../words';
import { DairyAdvancesScreen } from './advances';
import { DairyInputsScreen, DairyStockScreen } from './inputs';
import { DairyPayoutScreen } from './payout';
import { DairyPayrollScreen } from './payroll';
import { DairyStatementScreen } from './statement';

export const payoutScreens: ScreenTable = {
  'dairy-statement': {
    title: 'Farmer statement',
    menu: 'Farmers',
    optional: ['farmer_id'],
    screen: DairyStatementScreen,
  },
  'dairy-inputs': { title: 'Inputs on credit', menu: 'Farmers', screen: DairyInputsScreen },
  'dairy-stock': { title: 'Input stock', menu: 'Farmers', screen: DairyStockScreen },
  'dairy-advances': {
    title: 'Advances & loans',
    menu: 'Farmers',
    roles: OWNERS,
    screen: DairyAdvancesScreen,
  },
  'dairy-payout': {
    title: 'Run payout',
    menu: 'Money',
    roles: OWNERS,
    screen: DairyPayoutScreen,
  },
  'dairy-payroll': {
    title: 'Payroll report',
    menu: 'Money',
    roles: OWNERS,
    screen: DairyPayrollScreen,
  },
};
