/*
 * Gathers the money screens into one table out of two sections: daily money work under 'Money' and
 * the owner's figures under 'Reports'. Each section names a default audience, and an entry can
 * name its own.
 */
import { type ScreenTable, section } from '../../../kit';
import { ExpensesScreen, NewExpenseScreen } from './expenses';
import {
  BelowCostScreen,
  HoursScreen,
  LossScreen,
  PayrollCostScreen,
  PerJobScreen,
} from './jobCosts';
import { AgingScreen, BalancesScreen, DepositsScreen } from './owed';
import { ProfitScreen, TaxScreen, YearScreen } from './profit';
import { CloseDayScreen } from './shift';

/**
 * Both sections are spread into one object, so a key used in both would silently keep the later
 * screen. Recording an expense is set to 'work' while the list of expenses is set to 'business',
 * so the two differ from their section's 'day'.
 */
export const moneyScreens: ScreenTable = {
  ...section('Money', 'day', {
    shift: { title: 'Close the day', screen: CloseDayScreen },
    balances: { title: 'Balances owed', screen: BalancesScreen },
    deposits: { title: 'Deposits held', screen: DepositsScreen },
    'new-expense': { title: 'New expense', for: 'work', screen: NewExpenseScreen },
    expenses: { title: 'Expenses', for: 'business', screen: ExpensesScreen },
  }),
  ...section('Reports', 'business', {
    profit: { title: 'Profit & Loss', screen: ProfitScreen },
    year: { title: 'Orders by year', screen: YearScreen },
    'per-job': { title: 'Margin per job', screen: PerJobScreen },
    loss: { title: 'Jobs done at a loss', screen: LossScreen },
    'below-cost': { title: 'Priced below cost', screen: BelowCostScreen },
    hours: { title: 'Quoted against actual', screen: HoursScreen },
    'payroll-cost': { title: 'Payroll cost', screen: PayrollCostScreen },
    aging: { title: 'Aging of balances', screen: AgingScreen },
    tax: { title: 'Turnover tax', screen: TaxScreen },
  }),
};
