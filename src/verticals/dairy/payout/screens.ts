/*
 * Maps route names to the screens of this folder, in two groups that are spread into one table.
 */
import { type ScreenTable, section } from '../../../kit';
import { AdvancesScreen } from './advances';
import { InputsScreen, StockScreen } from './inputs';
import { PayoutScreen } from './payout';
import { PayrollScreen } from './payroll';
import { StatementScreen } from './statement';

/**
 * The optional names have to match the props a screen reads: StatementScreen takes farmer_id,
 * PayoutScreen takes date_from and date_to. PayoutScreen skips its choice of period when it gets
 * both dates; one alone is ignored.
 */
export const payoutScreens: ScreenTable = {
  ...section('Farmers', 'work', {
    'dairy-statement': {
      title: 'Farmer statement',
      for: 'day',
      optional: ['farmer_id'],
      screen: StatementScreen,
    },
    'dairy-inputs': { title: 'Inputs on credit', screen: InputsScreen },
    'dairy-stock': { title: 'Input stock', screen: StockScreen },
    'dairy-advances': { title: 'Advances & loans', for: 'business', screen: AdvancesScreen },
  }),
  ...section('Money', 'business', {
    'dairy-payout': {
      title: 'Run payout',
      optional: ['date_from', 'date_to'],
      screen: PayoutScreen,
    },
    'dairy-payroll': { title: 'Payroll report', screen: PayrollScreen },
  }),
};
