import { type ScreenTable, section } from '../../../kit';
import { DairyAdvancesScreen } from './advances';
import { DairyInputsScreen, DairyStockScreen } from './inputs';
import { DairyPayoutScreen } from './payout';
import { DairyPayrollScreen } from './payroll';
import { DairyStatementScreen } from './statement';

export const payoutScreens: ScreenTable = {
  ...section('Farmers', 'work', {
    'dairy-statement': {
      title: 'Farmer statement',
      for: 'day',
      optional: ['farmer_id'],
      screen: DairyStatementScreen,
    },
    'dairy-inputs': { title: 'Inputs on credit', screen: DairyInputsScreen },
    'dairy-stock': { title: 'Input stock', for: 'business', screen: DairyStockScreen },
    'dairy-advances': { title: 'Advances & loans', for: 'business', screen: DairyAdvancesScreen },
  }),
  ...section('Money', 'business', {
    'dairy-payout': {
      title: 'Run payout',
      optional: ['date_from', 'date_to'],
      screen: DairyPayoutScreen,
    },
    'dairy-payroll': { title: 'Payroll report', screen: DairyPayrollScreen },
  }),
};
