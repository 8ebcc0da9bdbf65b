/*
 * Declares the payroll's server calls, each with the type of what goes in and of what comes back.
 * Screens hand these values to the loading, saving and form helpers, while the tests await them
 * directly. A month moves through them in order: a run makes a draft, finalising it creates the
 * filings, and each filing is then generated and submitted by its id. The `for` and `only` options
 * mark what belongs to the owner, so a new call or a new amount needs a decision there.
 */
import { call } from '../../api/call';

/** Amounts are in shillings, months are "YYYY-MM". */

/** What the owner writes down about an employee. */
interface EmployeeEntry {
  name: string;
  id_number: string;
  kra_pin: string;
  nssf_number: string;
  phone: string;
  email: string;
  gross_salary: number;
  bank_name: string;
  bank_account: string;
  /**
   * Written "YYYY-MM-DD" as the form's label asks, or an empty string when nothing was typed.
   */
  start_date: string;
  disability_exempt: boolean;
  /**
   * An amount per month, like the mortgage interest below; the form sends 0 for either when it is
   * left empty.
   */
  insurance_premium: number;
  mortgage_interest: number;
}

/**
 * What was written down, plus what the employee form has no field for: the id, whether they are
 * active, and the voluntary deductions.
 */
export interface Employee extends EmployeeEntry {
  id: number;
  active: boolean;
  voluntary_deductions: { id: number; name: string; amount: number }[];
}

/**
 * Just enough for a row of the register and for choosing an employee; the full record needs
 * `payslipEmployee`.
 */
type EmployeeLine = Pick<Employee, 'id' | 'name' | 'phone' | 'gross_salary' | 'active'>;

export interface CompanySettings {
  company_name: string;
  kra_pin: string;
  nssf_employer_number: string;
  shif_employer_code: string;
  physical_address: string;
  payment_day: number;
  payroll_month_end: number;
  filing_reminder_days: number;
}

/**
 * Names no employee, so pay can be worked out for a salary that nobody has.
 */
export interface PreviewEntry {
  gross: number;
  insurance_premium: number;
  mortgage_interest: number;
  disability_exempt: boolean;
}

/** What a month's gross pay comes to. */
interface Pay {
  /**
   * Net pay is this less the employee's NSSF, SHIF, net PAYE and levy: 45,000 - 2,700 - 1,238 -
   * 4,702 - 675 = 35,685. The employer's cost adds the employer's two shares instead: 45,000 +
   * 2,700 + 675 = 48,375.
   */
  gross: number;
  nssf_employee: number;
  shif: number;
  taxable_income: number;
  paye_gross: number;
  personal_relief: number;
  insurance_relief: number;
  mortgage_relief: number;
  paye_net: number;
  housing_levy_employee: number;
  net_pay: number;
  nssf_employer: number;
  housing_levy_employer: number;
  employer_cost: number;
}

/**
 * Adds the steps behind the result, such as the tax for each band, so that a screen can explain
 * the sums.
 */
export interface Preview extends Pay {
  nssf_tier1: number;
  nssf_tier2: number;
  paye_bands: { rate: number; taxable: number; tax: number }[];
  disability_exemption: number;
}

export interface Payslip extends Pay {
  employee_name: string;
  month: string;
  basic_salary: number;
  overtime: number;
  bonus: number;
  /**
   * Comes off `net_pay` as well, so on a payslip the net can be lower than a preview of the same
   * gross.
   */
  voluntary_deductions_total: number;
}

interface PayslipLine {
  id: number;
  employee_name: string;
  gross: number;
  net_pay: number;
}

/**
 * Goes one way: a finalised month can be neither run nor finalised again.
 */
export type RunState = 'draft' | 'finalised';

export interface RunTotals {
  total_gross: number;
  total_paye: number;
  total_nssf_employee: number;
  total_nssf_employer: number;
  total_shif: number;
  total_housing_employee: number;
  total_housing_employer: number;
  total_net: number;
  total_employer_cost: number;
}

interface Run extends RunTotals {
  month: string;
  state: RunState;
}

/**
 * One row in the list of runs. It has the `id` that the detail call asks for, whereas `Run` has
 * all the totals and no id.
 */
interface RunLine {
  id: number;
  month: string;
  run_date: string;
  total_gross: number;
  state: RunState;
}

/**
 * The totals are called `gross` and `net` here, not `total_gross` and `total_net` as in a stored
 * run.
 */
export interface DraftRun {
  run_id: number;
  month: string;
  totals: { gross: number; net: number };
  payslips: PayslipLine[];
}

/**
 * These words also key the table of returns and make up the screen keys, as in "nssf-filing", so a
 * new one needs both.
 */
export type FilingType = 'paye' | 'nssf' | 'shif' | 'housing';

export interface Filing {
  id: number;
  type: FilingType;
  month: string;
  amount: number;
  /**
   * Left as a plain string, so whoever reads it needs a fallback for a state they don't know.
   */
  state: string;
  due_date: string;
  overdue: boolean;
}

export interface FiledReturn {
  id: number;
  type: FilingType;
  month: string;
  amount: number;
  state: string;
  filed_date?: string;
  reference?: string;
}

export interface Dashboard {
  employee_count: number;
  /**
   * Missing until there has been a payroll.
   */
  last_run?: Pick<Run, 'month' | 'total_gross' | 'total_net' | 'total_employer_cost'>;
  /**
   * The due day is called `date` here and `due_date` in `Filing`, so `dueRow` takes it as a
   * separate argument.
   */
  next_due: (Pick<Filing, 'type' | 'month' | 'amount' | 'overdue'> & { date: string })[];
  alerts: { message: string }[];
}

/** What was paid and withheld; NSSF and Housing Levy with the employer's share, but for a certificate. */
export interface YearTotals {
  gross: number;
  paye: number;
  nssf: number;
  shif: number;
  housing: number;
  net: number;
}

interface EmployeeCost {
  name: string;
  gross: number;
  paye: number;
  nssf_total: number;
  shif: number;
  housing_total: number;
  net: number;
  employer_cost: number;
}

export interface Certificate {
  employee_name: string;
  year: number;
  kra_pin?: string;
  monthly: { month: string; gross: number; paye_net: number }[];
  totals: YearTotals;
}

export interface Structure {
  id: number;
  name: string;
  /**
   * Optional, so a reader must allow for a structure without one.
   */
  basic_percentage?: number;
  /**
   * `value` can't be read without `type`, which tells a percentage from a fixed amount.
   */
  allowances: { name: string; type: 'percentage' | 'fixed'; value: number }[];
  active: boolean;
}

export interface Rates {
  effective_date: string;
  /** A `max` of 0 is no upper limit. */
  paye_bands: { min: number; max: number; rate: number }[];
  personal_relief: number;
  nssf_rate: number;
  nssf_tier1_limit: number;
  nssf_tier2_limit: number;
  shif_rate: number;
  shif_min: number;
  housing_levy_rate: number;
  insurance_relief_rate: number;
  insurance_relief_cap: number;
  mortgage_relief_cap: number;
  disability_exemption_cap: number;
}

/** Everybody comes in here, and only the owner sees what all pay comes to. */
export const payslipDashboard = call<void, Dashboard>('/payslip/dashboard', {
  only: { owner: ['total_gross', 'total_net', 'total_employer_cost', 'amount'] },
});

export const payslipSettings = call<void, { settings: CompanySettings }>('/payslip/settings');
export const payslipSettingsUpdate = call<CompanySettings>('/payslip/settings/update', {
  for: 'owner',
  once: true,
});

/** Everybody for the owner, and nobody but themselves for an employee. */
export const payslipEmployees = call<void, { employees: EmployeeLine[] }>('/payslip/employees', {
  only: { owner: ['gross_salary'] },
});
/**
 * Takes the owner's rights, as the answer holds bank details and the ID number.
 */
export const payslipEmployee = call<{ employee_id: number }, { employee: Employee }>(
  '/payslip/employee/detail',
  { for: 'owner' },
);
export const payslipEmployeeCreate = call<EmployeeEntry>('/payslip/employee/create', {
  for: 'owner',
});
/**
 * The id is optional in the type because the form builds one entry for adding and updating alike;
 * an update has to fill it.
 */
export const payslipEmployeeUpdate = call<EmployeeEntry & { employee_id?: number }>(
  '/payslip/employee/update',
  { for: 'owner', once: true },
);

/**
 * Has no `for`, since employees may open the preview too.
 */
export const payslipPreview = call<PreviewEntry, Preview>('/payslip/preview');
export const payslipRun = call<{ month: string }, DraftRun>('/payslip/run', { for: 'owner' });
export const payslipRunDetail = call<{ run_id: number }, { run: Run; payslips: PayslipLine[] }>(
  '/payslip/run/detail',
  { for: 'owner' },
);
/**
 * Creates the month's filings, one for each `FilingType`; before this there is nothing to file for
 * the month.
 */
export const payslipRunFinalise = call<{ run_id: number }, { filings_created: unknown[] }>(
  '/payslip/run/finalise',
  { for: 'owner', once: true },
);
export const payslipRuns = call<void, { runs: RunLine[] }>('/payslip/runs', { for: 'owner' });

/**
 * Open to employees for their own payslips; an id that belongs to somebody else is refused.
 */
export const payslipDetail = call<{ payslip_id: number }, { payslip: Payslip }>(
  '/payslip/payslip/detail',
);
/**
 * The file comes as base64 text, the form in which `sharePdf` takes it.
 */
export const payslipPdf = call<{ payslip_id: number }, { pdf_base64: string; filename: string }>(
  '/payslip/payslip/pdf',
);
export const payslipAll = call<void, { payslips: (PayslipLine & { month: string })[] }>(
  '/payslip/payslips',
  { for: 'owner' },
);
/**
 * Leaves out the name, as each payslip here belongs to the person asking.
 */
export const payslipMine = call<
  void,
  { payslips: (Omit<PayslipLine, 'employee_name'> & { month: string })[] }
>('/payslip/my/payslips');

export const payslipFilings = call<void, { filings: Filing[] }>('/payslip/filings', {
  for: 'owner',
});
export const payslipFilingGenerate = call<{ filing_id: number }>('/payslip/filing/generate', {
  for: 'owner',
  once: true,
});
/**
 * The reference may be left out of the entry; the answer brings the one to show.
 */
export const payslipFilingSubmit = call<
  { filing_id: number; reference?: string },
  { reference: string }
>('/payslip/filing/submit', { for: 'owner', once: true });
export const payslipFilingHistory = call<void, { filings: FiledReturn[] }>(
  '/payslip/filings/history',
  { for: 'owner' },
);

export const payslipCostSummary = call<
  { year: number },
  {
    periods: { month: string; gross: number; net: number; employer_cost: number }[];
    totals?: YearTotals & { employer_cost: number };
  }
>('/payslip/reports/cost-summary', { for: 'owner' });
export const payslipEmployeeCost = call<
  void,
  { employees: EmployeeCost[]; totals: { gross: number; net: number; employer_cost: number } }
>('/payslip/reports/employee-cost', { for: 'owner' });
/**
 * Its totals for a year must agree with those of the cost summary, which a test compares.
 */
export const payslipYtd = call<
  { year: number },
  { months: { month: string; gross: number; net: number }[]; ytd_totals?: YearTotals }
>('/payslip/reports/ytd', { for: 'owner' });
/**
 * Has no `for`, as employees may ask for their own. An answer without `p9a_data` means there is no
 * certificate for that year, not a failure.
 */
export const payslipP9a = call<{ employee_id: number; year: number }, { p9a_data?: Certificate }>(
  '/payslip/p9a',
);

export const payslipStructures = call<void, { structures: Structure[] }>('/payslip/structures', {
  for: 'owner',
});
export const payslipRates = call<void, { rates: Rates }>('/payslip/rates');
