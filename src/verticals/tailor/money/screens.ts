import type { ScreenTable } from '../../../kit';
import { ExpensesScreen, NewExpenseScreen } from './expenses';
import {
  BelowCostScreen,
  HoursScreen,
  LossScreen,
  PayrollCostScreen,
  PerJobScreen,
} from './jobCosts';
import { AgingScreen, BalancesScreen, DepositsScreen } from './owed';
import { ProfitScreen, TaxScreen } from './profit';
import { CloseDayScreen } from './shift';

const report = { menu: 'Reports', roles: ['owner'] };

export const moneyScreens: ScreenTable = {
  shift: { title: 'Close the day', menu: 'Money', screen: CloseDayScreen },
  balances: { title: 'Balances owed', menu: 'Money', screen: BalancesScreen },
  deposits: { title: 'Deposits held', menu: 'Money', screen: DepositsScreen },
  'new-expense': { title: 'New expense', menu: 'Money', screen: NewExpenseScreen },
  expenses: { title: 'Expenses', menu: 'Money', screen: ExpensesScreen },

  profit: { title: 'Profit & Loss', ...report, screen: ProfitScreen },
  'per-job': { title: 'Margin per job', ...report, screen: PerJobScreen },
  loss: { title: 'Jobs done at a loss', ...report, screen: LossScreen },
  'below-cost': { title: 'Priced below cost', ...report, screen: BelowCostScreen },
  hours: { title: 'Quoted against actual', ...report, screen: HoursScreen },
  'payroll-cost': { title: 'Payroll cost', ...report, screen: PayrollCostScreen },
  aging: { title: 'Aging of balances', ...report, screen: AgingScreen },
  tax: { title: 'Turnover tax', ...report, screen: TaxScreen },
};
