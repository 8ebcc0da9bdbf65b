import { type ScreenTable, section } from '../../kit';
import { P9AScreen } from './certificate';
import { DashboardScreen } from './dashboard';
import { AddEmployeeScreen, EmployeeDetailScreen, EmployeeRegisterScreen } from './employees';
import { FilingDashboardScreen, FilingHistoryScreen, filing } from './filings';
import { AllPayslipsScreen, DetailScreen, MyPayslipsScreen } from './payslips';
import { GrossToNetScreen } from './preview';
import { EmployeeCostScreen, MonthlyCostScreen, YtdSummaryScreen } from './reports';
import { PayrollHistoryScreen, PayrollReviewScreen, RunPayrollScreen } from './run';
import { CompanySettingsScreen, SalaryStructuresScreen, StatutoryRatesScreen } from './setup';

/** What people earn is the owner's. Everybody else is an employee here, a manager too. */
export const screens: ScreenTable = {
  ...section('Payroll', 'owner', {
    dashboard: { title: 'Dashboard', for: 'all', screen: DashboardScreen },
    'run-payroll': { title: 'Run payroll', screen: RunPayrollScreen },
    'payroll-history': { title: 'Payroll history', screen: PayrollHistoryScreen },
    'payroll-review': {
      title: 'Payroll review',
      parent: 'payroll-history',
      ids: ['runId'],
      screen: PayrollReviewScreen,
    },
  }),
  ...section('Employees', 'owner', {
    employees: { title: 'Employees', screen: EmployeeRegisterScreen },
    'employee-detail': {
      title: 'Employee',
      parent: 'employees',
      ids: ['employeeId'],
      screen: EmployeeDetailScreen,
    },
    'add-employee': {
      title: 'Add employee',
      menu: false,
      parent: 'employees',
      optional: ['employeeId'],
      screen: AddEmployeeScreen,
    },
  }),
  ...section('Payslips', 'all', {
    'all-payslips': { title: 'All payslips', for: 'owner', screen: AllPayslipsScreen },
    'my-payslips': { title: 'Payslips', screen: MyPayslipsScreen },
    'payslip-detail': {
      title: 'Payslip',
      parent: 'dashboard',
      ids: ['payslipId'],
      screen: DetailScreen,
    },
    p9a: { title: 'P9A', optional: ['employeeId'], screen: P9AScreen },
    'gross-to-net': { title: 'Payslip preview', screen: GrossToNetScreen },
  }),
  ...section('Filings', 'owner', {
    'filing-dashboard': { title: 'Filing obligations', screen: FilingDashboardScreen },
    'filing-history': { title: 'Filing history', screen: FilingHistoryScreen },
    'paye-filing': filing('paye'),
    'nssf-filing': filing('nssf'),
    'shif-filing': filing('shif'),
    'housing-filing': filing('housing'),
  }),
  ...section('Reports', 'owner', {
    'monthly-cost': { title: 'Monthly cost', screen: MonthlyCostScreen },
    'employee-cost': { title: 'Cost by employee', screen: EmployeeCostScreen },
    'ytd-summary': { title: 'Year to date', screen: YtdSummaryScreen },
  }),
  ...section('Business', 'owner', {
    settings: { title: 'Company settings', for: 'all', screen: CompanySettingsScreen },
    structures: { title: 'Salary structures', screen: SalaryStructuresScreen },
    rates: { title: 'Statutory rates', for: 'all', screen: StatutoryRatesScreen },
  }),
};
