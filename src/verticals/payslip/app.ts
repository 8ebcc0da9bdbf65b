import type { ComponentType } from 'react';
import type { ScreenTable, VerticalApp } from '../../kit';
import { P9AScreen } from './certificate';
import { DashboardScreen } from './dashboard';
import { AddEmployeeScreen, EmployeeDetailScreen, EmployeeRegisterScreen } from './employees';
import {
  FilingDashboardScreen,
  FilingHistoryScreen,
  HousingFilingScreen,
  NssfFilingScreen,
  PayeFilingScreen,
  ShifFilingScreen,
} from './filings';
import { AllPayslipsScreen, MyPayslipsScreen, PayslipDetailScreen } from './payslips';
import { GrossToNetScreen } from './preview';
import { EmployeeCostScreen, MonthlyCostScreen, YtdSummaryScreen } from './reports';
import { PayrollHistoryScreen, PayrollReviewScreen, RunPayrollScreen } from './run';
import { CompanySettingsScreen, SalaryStructuresScreen, StatutoryRatesScreen } from './setup';
import { OWNER } from './words';

const forOwner = (entries: ScreenTable): ScreenTable =>
  Object.fromEntries(
    Object.entries(entries).map(([key, entry]) => [key, { ...entry, roles: OWNER }]),
  );

const filing = (title: string, screen: ComponentType<{ filingId: number }>) => ({
  title,
  parent: 'filing-dashboard',
  ids: ['filingId'],
  optional: ['month', 'amount'],
  screen,
});

export const screens: ScreenTable = {
  dashboard: { title: 'Dashboard', menu: 'Payroll', screen: DashboardScreen },
  ...forOwner({
    'run-payroll': { title: 'Run payroll', menu: 'Payroll', screen: RunPayrollScreen },
    'payroll-history': { title: 'Payroll history', menu: 'Payroll', screen: PayrollHistoryScreen },
    'payroll-review': {
      title: 'Payroll review',
      parent: 'payroll-history',
      ids: ['runId'],
      screen: PayrollReviewScreen,
    },
    'gross-to-net': { title: 'Payslip preview', menu: 'Payroll', screen: GrossToNetScreen },

    employees: { title: 'Employees', menu: 'Employees', screen: EmployeeRegisterScreen },
    'employee-detail': {
      title: 'Employee',
      parent: 'employees',
      ids: ['employeeId'],
      screen: EmployeeDetailScreen,
    },
    'add-employee': {
      title: 'Add employee',
      parent: 'employees',
      optional: ['employeeId'],
      screen: AddEmployeeScreen,
    },
    'all-payslips': { title: 'All payslips', menu: 'Payslips', screen: AllPayslipsScreen },
  }),
  'my-payslips': { title: 'My payslips', menu: 'Payslips', screen: MyPayslipsScreen },
  'payslip-detail': {
    title: 'Payslip',
    parent: 'dashboard',
    ids: ['payslipId'],
    screen: PayslipDetailScreen,
  },
  p9a: { title: 'P9A', menu: 'Payslips', optional: ['employeeId'], screen: P9AScreen },

  ...forOwner({
    'filing-dashboard': {
      title: 'Filing obligations',
      menu: 'Filings',
      screen: FilingDashboardScreen,
    },
    'filing-history': { title: 'Filing history', menu: 'Filings', screen: FilingHistoryScreen },
    'paye-filing': filing('PAYE', PayeFilingScreen),
    'nssf-filing': filing('NSSF', NssfFilingScreen),
    'shif-filing': filing('SHIF', ShifFilingScreen),
    'housing-filing': filing('Housing Levy', HousingFilingScreen),

    'monthly-cost': { title: 'Monthly cost', menu: 'Reports', screen: MonthlyCostScreen },
    'employee-cost': { title: 'Cost by employee', menu: 'Reports', screen: EmployeeCostScreen },
    'ytd-summary': { title: 'Year to date', menu: 'Reports', screen: YtdSummaryScreen },

    settings: { title: 'Company settings', menu: 'Business', screen: CompanySettingsScreen },
    structures: { title: 'Salary structures', menu: 'Business', screen: SalaryStructuresScreen },
    rates: { title: 'Statutory rates', menu: 'Business', screen: StatutoryRatesScreen },
  }),
};

/** What a business opens that pays people and does nothing else. */
export const app: VerticalApp = {
  screens,
  darkMode: true,
  start: 'dashboard',
  cta: { label: 'Run payroll', target: 'run-payroll' },
  // An employee may open the first of them only, and finds their own screens beside it.
  tabs: [
    { key: 'dashboard', label: 'Dashboard' },
    { key: 'run-payroll', label: 'Run payroll' },
    { key: 'employees', label: 'Employees' },
    { key: 'filing-dashboard', label: 'Filings' },
  ],
};
