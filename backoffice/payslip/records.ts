/*
 * Builds and keeps the payroll data of one business: employees, settings, monthly runs and the
 * filings that follow from them. On opening it plays through the past months with the same run,
 * finalise and file functions that later calls use, so the history obeys the same rules. A run is
 * a draft that can be worked out again until finalise locks it and adds its filings. Both lists
 * are kept latest first, and readers rely on that.
 */
import type { Person } from '../../src/core/staff';
import { addDays, spanFrom, sum, today } from '../../src/kit/format';
import type {
  CompanySettings,
  Employee,
  FiledReturn,
  Filing,
  FilingType,
  Payslip,
  RunState,
  RunTotals,
  Structure,
} from '../../src/verticals/payslip/calls';
import { nextId, refuse, table, totalOf } from '../practice';
import { payOf } from './pay';

interface StoredPayslip extends Payslip {
  id: number;
  employee_id: number;
}

interface StoredRun {
  id: number;
  month: string;
  state: RunState;
  run_date: string;
  payslips: StoredPayslip[];
}

/**
 * Whether a filing is overdue depends on today's date, so it is not stored but worked out when the
 * filing is read.
 */
export type StoredFiling = Omit<Filing, 'overdue'> & FiledReturn;

export type Records = ReturnType<typeof openRecords>;

/**
 * The month as "YYYY-MM", counted from the current one: 0 is this month, -1 the one before. In
 * this form months can be compared as text.
 */
const monthOf = (steps = 0) => spanFrom(today(), 'month', steps).slice(0, 7);

export const totalsOf = (payslips: readonly Payslip[]): RunTotals => ({
  total_gross: sum(payslips, one => one.gross),
  total_paye: sum(payslips, one => one.paye_net),
  total_nssf_employee: sum(payslips, one => one.nssf_employee),
  total_nssf_employer: sum(payslips, one => one.nssf_employer),
  total_shif: sum(payslips, one => one.shif),
  total_housing_employee: sum(payslips, one => one.housing_levy_employee),
  total_housing_employer: sum(payslips, one => one.housing_levy_employer),
  total_net: sum(payslips, one => one.net_pay),
  total_employer_cost: sum(payslips, one => one.employer_cost),
});

/** The same for the reports and returns, with the employer's share. */
export function costOf(payslips: readonly Payslip[]) {
  const totals = totalsOf(payslips);
  return {
    gross: totals.total_gross,
    paye: totals.total_paye,
    nssf: totals.total_nssf_employee + totals.total_nssf_employer,
    shif: totals.total_shif,
    housing: totals.total_housing_employee + totals.total_housing_employer,
    net: totals.total_net,
    employer_cost: totals.total_employer_cost,
  };
}

/**
 * Each name is also a field of what costOf returns; finalise reads the amount due by it.
 */
const RETURNS: FilingType[] = ['paye', 'nssf', 'shif', 'housing'];

interface Start extends Partial<Employee> {
  gross_salary: number;
  /** How many months ago they began. */
  months: number;
}

/** Those without a name are on the staff list. */
const EMPLOYEES = table<Start>()(`
  name          | phone        | gross_salary | months | bank_name    | insurance_premium | mortgage_interest
                |              | 850000       | 60     | KCB          | 40000
                |              | 95000        | 38     | Equity       | 4000              | 18000
  Grace Njeri   | 0722 410 233 | 62000        | 26     | Co-operative
  Peter Kiptoo  | 0733 118 904 | 45000        | 19     | Equity
  Faith Mwende  | 0711 562 780 | 28500        | 11     | KCB
                |              | 24000        | 7      | Family
  Mary Achieng  |              | 16200        | 1
  Samuel Wekesa | 0729 330 671 | 31000        | 30     | KCB
`);

/**
 * Keyed by the name in the table above, so the two must be spelled alike.
 */
const MORE: Record<string, Partial<Employee>> = {
  'Grace Njeri': { voluntary_deductions: [{ id: 1, name: 'Tujenge SACCO', amount: 5000 }] },
  'Peter Kiptoo': { disability_exempt: true },
  'Samuel Wekesa': { active: false },
};

function employeesOf(staff: Person[]): Employee[] {
  // Rows without a name take the next person here, in staff order. If the staff list is too short,
  // nothing is filled in; staff beyond the nameless rows get no employee.
  const people = staff.map(({ name, phone = '' }) => ({ name, phone }));
  // The id is the row's position plus one, and the extras further down refer to it, so moving a
  // row gives them to somebody else. The letters that end kra_pin are just enough for the eight
  // rows. Later spreads win: the row replaces the defaults, and the name or the additions come
  // last.
  return EMPLOYEES.map(({ months, ...row }, i) => ({
    id: i + 1,
    name: '',
    id_number: String(24518830 + i * 731902),
    kra_pin: `A00${5127340 + i * 18211}${'KLMNPQRS'[i]}`,
    nssf_number: String(2004518300 + i * 9127),
    phone: '',
    email: '',
    bank_name: '',
    bank_account: row.bank_name ? String(1180220046 + i * 5309) : '',
    start_date: `${monthOf(-months)}-01`,
    disability_exempt: false,
    insurance_premium: 0,
    mortgage_interest: 0,
    active: true,
    voluntary_deductions: [],
    ...row,
    ...(row.name ? MORE[row.name] : people.shift()),
  }));
}

const STRUCTURES: Structure[] = [
  {
    id: 1,
    name: 'Office',
    basic_percentage: 0.6,
    allowances: [
      { name: 'House allowance', type: 'percentage', value: 0.3 },
      { name: 'Commuter allowance', type: 'percentage', value: 0.1 },
    ],
    active: true,
  },
  {
    id: 2,
    name: 'Drivers',
    basic_percentage: 0.8,
    allowances: [{ name: 'Night allowance', type: 'fixed', value: 3000 }],
    active: true,
  },
  { id: 3, name: 'Casual workers', allowances: [], active: false },
];

const SETTINGS: Omit<CompanySettings, 'company_name'> = {
  kra_pin: 'P051234876T',
  nssf_employer_number: '0148823',
  shif_employer_code: 'SHA-20771',
  physical_address: 'Enterprise Road, Nairobi',
  payment_day: 28,
  payroll_month_end: 30,
  filing_reminder_days: 7,
};

/** What somebody got beside the salary, by employee. */
type Extra = Record<number, { overtime?: number; bonus?: number }>;

/** The last months, oldest first. */
const EXTRA: Extra[] = [
  {},
  {},
  { 6: { overtime: 3200 } },
  { 5: { bonus: 5000 }, 6: { overtime: 1800 } },
];

/** Runs and filings stand with the latest first. */
export function openRecords(staff: Person[], company_name: string) {
  const employees = employeesOf(staff);
  // A copy, because settings are changed in place and the constant has to stay as it is for the
  // next opening.
  const settings = { ...SETTINGS, company_name };
  const runs: StoredRun[] = [];
  const filings: StoredFiling[] = [];
  let payslipIds = 0;

  /** Works out everybody's pay for a month, as a draft in the place of an earlier one. */
  const run = (month: string, extra: Extra = {}) => {
    const earlier = runs.find(one => one.month === month);
    // Refused before anything is touched, so a locked month keeps its payslips.
    if (earlier?.state === 'finalised') refuse(`The payroll for ${month} is finalised already`);
    // The month must end in 01 to 12 and not lie after the current one, so "2026-13" is refused.
    if (!/-(0[1-9]|1[0-2])$/.test(month) || month > monthOf())
      refuse(`There is no payroll for ${month} yet`);
    const payslips = employees
      .filter(({ active, start_date }) => active && start_date.slice(0, 7) <= month)
      .map(employee => {
        const { id: employee_id, name: employee_name, gross_salary: basic_salary } = employee;
        const { overtime = 0, bonus = 0 } = extra[employee_id] ?? {};
        // Overtime and bonus are part of the gross and are taxed with it: employee 6, with 24,000
        // and 3,200 overtime, is worked out on 27,200.
        const pay = payOf({ ...employee, gross: basic_salary + overtime + bonus });
        const voluntary_deductions_total = totalOf(employee.voluntary_deductions);
        // The result of payOf is spread first, so that the net pay at the end, less the voluntary
        // deductions, replaces its own.
        return {
          ...pay,
          id: ++payslipIds,
          employee_id,
          employee_name,
          month,
          basic_salary,
          overtime,
          bonus,
          voluntary_deductions_total,
          net_pay: pay.net_pay - voluntary_deductions_total,
        };
      });
    const run_date = `${today()} 09:00:00`;
    // An earlier draft keeps its id and stays the same object; only its date and payslips are
    // replaced, and the payslips get new ids.
    const draft = earlier ?? { id: nextId(runs), month, state: 'draft', run_date, payslips };
    if (!earlier) runs.push(draft);
    runs.sort((a, b) => b.month.localeCompare(a.month));
    return Object.assign(draft, { run_date, payslips });
  };

  /** Locks a draft and draws up what is due to the authorities for it. */
  const finalise = (draft: StoredRun) => {
    draft.state = 'finalised';
    const { month, payslips } = draft;
    const cost = costOf(payslips);
    // Due on the 9th of the following month: a run for 2026-01 gives 2026-02-09.
    const due_date = `${spanFrom(`${month}-01`, 'month', 1).slice(0, 7)}-09`;
    const created = RETURNS.map((type, i) => {
      // None of the new filings is in the list yet, so nextId gives the same number each time and
      // i tells them apart: if 5 is next, they get 5 to 8.
      const id = nextId(filings) + i;
      return { id, type, month, amount: cost[type], state: 'pending', due_date };
    });
    // Put in front to keep the latest first. The list holds the same objects that are returned, so
    // filing one of them changes the record.
    filings.unshift(...created);
    return created;
  };

  const file = (filing: StoredFiling, on = today()) => {
    // A PAYE filing with id 5 gets "PAYE-1005".
    const reference = `${filing.type.toUpperCase()}-${1000 + filing.id}`;
    return Object.assign(filing, { state: 'submitted', filed_date: `${on} 10:30:00`, reference });
  };

  EXTRA.forEach((extra, i) => {
    // With four entries this runs from four months ago to last month. Going from old to new
    // matters, because finalise puts each month's filings in front.
    const past = run(monthOf(i - EXTRA.length), extra);
    past.run_date = `${past.month}-26 15:20:00`;
    const due = finalise(past);
    // Older returns are filed three days early, on the 6th. Last month's stay pending, so there is
    // something to submit.
    if (i < EXTRA.length - 1) for (const filing of due) file(filing, addDays(filing.due_date, -3));
  });

  return { staff, employees, settings, structures: STRUCTURES, runs, filings, run, finalise, file };
}
