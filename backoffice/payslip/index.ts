import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { addDays, formatAmount, sum, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/payslip/calls';
import { byId, digits, type Handler, nextId, on, type Practice, refuse } from '../practice';
import { csv, pdf } from './files';
import { payOf, RATES } from './pay';
import {
  costOf,
  isFiled,
  monthOf,
  openRecords,
  type Records,
  referenceOf,
  type StoredFiling,
  type StoredPayslip,
  type StoredRun,
  totalsOf,
} from './records';

export const practice: Practice = {
  name: 'Baraka Millers',
  location: 'Nairobi',
  answers: (staff, profile) => {
    const records = openRecords(staff, profile.business_name ?? '');
    return [
      ...own(records, staff),
      ...people(records),
      ...payroll(records),
      ...returns(records),
      ...reports(records),
    ];
  },
};

const byMonth = <T extends { month: string }>(list: readonly T[]) =>
  list.toSorted((a, b) => b.month.localeCompare(a.month));

const lineOf = ({ id, employee_name, employee_phone, month, gross, net_pay }: StoredPayslip) => ({
  id,
  employee_name,
  employee_phone,
  month,
  gross,
  net_pay,
});

const finalisedIn = ({ runs }: Records, year?: number) =>
  byMonth(runs)
    .reverse()
    .filter(({ state, month }) => state === 'finalised' && (!year || month.startsWith(`${year}-`)));

/** What everybody may ask, each about their own pay. */
function own(records: Records, staff: Person[]): Handler[] {
  const { employees, runs } = records;
  /** A phone number tells who is who; without one, a name that nobody shares. */
  const paidAs = (who: Person) => {
    if (who.phone)
      return employees.filter(({ phone }) => phone && digits(phone) === digits(who.phone));
    const isNamed = ({ name }: { name: string }) => name.trim() === who.name.trim();
    const named = employees.filter(isNamed);
    return named.length === 1 && staff.filter(isNamed).length === 1 ? named : [];
  };
  const seenBy = (who: Person) => (may('owner', who) ? employees : paidAs(who));
  const runOf = (payslip: StoredPayslip) => runs.find(({ payslips }) => payslips.includes(payslip));
  const payslipFor = (who: Person, id: number) => {
    const mine = seenBy(who).map(employee => employee.id);
    const open = runs.filter(({ state }) => may('owner', who) || state === 'finalised');
    return byId(
      open.flatMap(({ payslips }) => payslips).filter(one => mine.includes(one.employee_id)),
      id,
      'payslip',
    );
  };
  return [
    on(calls.payslipEmployees, (_, who) => ({
      employees: seenBy(who).map(({ id, name, phone, gross_salary, active }) => ({
        id,
        name,
        phone,
        gross_salary,
        active,
      })),
    })),
    on(calls.payslipMine, (_, who) => {
      const mine = paidAs(who);
      return {
        payslips: finalisedIn(records)
          .reverse()
          .flatMap(({ payslips }) => payslips)
          .filter(({ employee_id }) => mine.some(({ id }) => id === employee_id))
          .map(lineOf),
      };
    }),
    on(calls.payslipDetail, ({ payslip_id }, who) => {
      const payslip = payslipFor(who, payslip_id);
      return { payslip: { ...payslip, run_state: runOf(payslip)?.state } };
    }),
    on(calls.payslipPdf, ({ payslip_id }, who) => {
      const payslip = payslipFor(who, payslip_id);
      if (runOf(payslip)?.state === 'draft') refuse('Finalise the payroll before you share this');
      return {
        filename: `Payslip ${payslip.employee_name} ${payslip.month}.pdf`,
        pdf_base64: pdf(printed(records.settings.company_name, payslip)),
      };
    }),
    on(
      calls.payslipP9a,
      ({ employee_id, year }, who) => {
        const { name, kra_pin } = byId(seenBy(who), employee_id, 'employee');
        const payslips = finalisedIn(records, year)
          .flatMap(run => run.payslips)
          .filter(one => one.employee_id === Number(employee_id));
        if (!payslips.length) return { p9a_data: undefined };
        const cost = totalsOf(payslips);
        return {
          p9a_data: {
            employee_name: name,
            year,
            kra_pin,
            monthly: payslips.map(({ month, gross, paye_net }) => ({ month, gross, paye_net })),
            totals: {
              gross: cost.total_gross,
              paye: cost.total_paye,
              nssf: cost.total_nssf_employee,
              shif: cost.total_shif,
              housing: cost.total_housing_employee,
              net: cost.total_net,
            },
          },
        };
      },
      'employee_id',
      'year',
    ),
  ];
}

function printed(company: string, payslip: StoredPayslip) {
  const lines: [string, number][] = [
    ['Basic salary', payslip.basic_salary],
    ['Overtime', payslip.overtime],
    ['Bonus', payslip.bonus],
    ['GROSS PAY', payslip.gross],
    ['NSSF', -payslip.nssf_employee],
    ['SHIF', -payslip.shif],
    ['PAYE', -payslip.paye_net],
    ['Housing Levy', -payslip.housing_levy_employee],
    ['Voluntary', -payslip.voluntary_deductions_total],
    ['NET PAY', payslip.net_pay],
  ];
  return [
    company,
    `Payslip for ${payslip.month}`,
    payslip.employee_name,
    '',
    ...lines
      .filter(([, amount]) => amount)
      .map(([label, amount]) => `${label.padEnd(24)}KSh ${formatAmount(amount).padStart(12)}`),
  ];
}

function people({ employees, settings, structures }: Records): Handler[] {
  const check = ({ name, gross_salary, phone }: calls.EmployeeEntry, id?: number) => {
    if (!name.trim()) refuse('Name is required');
    if (!(gross_salary > 0)) refuse('Gross salary must be positive');
    const other = employees.find(
      one => one.id !== id && digits(phone) && digits(one.phone) === digits(phone),
    );
    // The number decides whose payslips somebody sees.
    if (other) refuse(`${other.name} has this phone number already`);
  };

  return [
    on(calls.payslipSettings, () => ({ settings })),
    on(calls.payslipSettingsUpdate, entry => {
      if (!entry.company_name.trim()) refuse('Company name is required');
      return Object.assign(settings, entry);
    }),
    on(calls.payslipEmployee, ({ employee_id }) => ({
      employee: byId(employees, employee_id, 'employee'),
    })),
    on(calls.payslipEmployeeCreate, entry => {
      check(entry);
      const employee = { ...entry, id: nextId(employees), active: true, voluntary_deductions: [] };
      employees.push(employee);
      return { id: employee.id };
    }),
    on(calls.payslipEmployeeUpdate, ({ employee_id, ...entry }) => {
      const employee = byId(employees, employee_id, 'employee');
      check(entry, employee.id);
      return { id: Object.assign(employee, entry).id };
    }),
    on(calls.payslipEmployeeActive, ({ employee_id, active }) =>
      Object.assign(byId(employees, employee_id, 'employee'), { active }),
    ),
    on(calls.payslipStructures, () => ({ structures })),
    on(calls.payslipRates, () => ({ rates: RATES })),
  ];
}

function payroll(records: Records): Handler[] {
  const { employees, runs } = records;
  return [
    on(calls.payslipPreview, payOf),
    on(calls.payslipRun, ({ month }) => {
      if (!/^\d{4}-(0[1-9]|1[0-2])$/.test(month)) refuse(`There is no month ${month}`);
      if (month > monthOf()) refuse(`${month} has not begun yet`);
      const { id, payslips } = records.run(month);
      const { total_gross, total_net } = totalsOf(payslips);
      return {
        run_id: id,
        month,
        totals: { gross: total_gross, net: total_net },
        payslips: payslips.map(lineOf),
      };
    }),
    on(calls.payslipRunDetail, ({ run_id }) => {
      const run = byId(runs, run_id, 'payroll run');
      const { month, state, payslips } = run;
      return {
        run: { month, state, outdated: records.isOutdated(run), ...totalsOf(payslips) },
        payslips: payslips.map(lineOf),
      };
    }),
    on(calls.payslipRunFinalise, ({ run_id }) => {
      const run =
        runs.find(({ id }) => id === run_id) ??
        refuse('This draft was run again since. Review the new one first.');
      return { filings_created: records.finalise(run) };
    }),
    on(calls.payslipRuns, () => ({
      runs: byMonth(runs).map(({ id, month, run_date, state, payslips }) => ({
        id,
        month,
        run_date,
        state,
        total_gross: sum(payslips, one => one.gross),
      })),
    })),
    on(calls.payslipExtra, ({ payslip_id, ...extra }) => {
      const draft = runs.find(({ payslips }) => payslips.some(({ id }) => id === payslip_id));
      if (draft?.state !== 'draft') return refuse('This payslip is no longer a draft');
      draft.payslips = draft.payslips.map(one =>
        one.id === payslip_id
          ? records.payslipOf(byId(employees, one.employee_id), one.month, one.id, extra)
          : one,
      );
      return {};
    }),
    on(calls.payslipAll, () => ({
      payslips: byMonth(runs).flatMap(({ payslips }) => payslips.map(lineOf)),
    })),
  ];
}

/** What is due to the authorities, and the page that everything begins on. */
function returns({ employees, settings, runs, filings, file }: Records): Handler[] {
  const dueFirst = () =>
    filings
      .filter(filing => !isFiled(filing))
      .toSorted((a, b) => a.due_date.localeCompare(b.due_date));
  const isOverdue = (filing: StoredFiling) => !isFiled(filing) && filing.due_date < today();
  return [
    on(calls.payslipDashboard, () => {
      const last = byMonth(runs)[0];
      const soon = addDays(today(), settings.filing_reminder_days);
      return {
        employee_count: employees.filter(({ active }) => active).length,
        last_run: last && { month: last.month, ...totalsOf(last.payslips) },
        next_due: dueFirst().map(filing => ({
          type: filing.type,
          month: filing.month,
          amount: filing.amount,
          date: filing.due_date,
          overdue: isOverdue(filing),
        })),
        alerts: [
          ...runs
            .filter(({ state }) => state === 'draft')
            .map(({ month }) => `The payroll for ${month} is still a draft`),
          ...dueFirst()
            .filter(({ due_date }) => due_date <= soon)
            .map(filing => {
              const is = isOverdue(filing) ? 'was' : 'is';
              return `${filing.type.toUpperCase()} for ${filing.month} ${is} due on ${filing.due_date}`;
            }),
        ].map(message => ({ message })),
      };
    }),
    on(calls.payslipFilings, () => ({
      filings: [...dueFirst(), ...byMonth(filings).filter(isFiled)].map(filing => ({
        ...filing,
        overdue: isOverdue(filing),
      })),
    })),
    on(calls.payslipFilingGenerate, ({ filing_id }) => {
      const filing = byId(filings, filing_id, 'filing');
      const run = runs.find(({ month }) => month === filing.month);
      if (!isFiled(filing)) filing.state = 'generated';
      return {
        filename: `${filing.type.toUpperCase()} ${filing.month}.csv`,
        csv_base64: csv(returnOf(filing, run, employees)),
      };
    }),
    on(calls.payslipFilingSubmit, ({ filing_id, reference }) => {
      const filing = byId(filings, filing_id, 'filing');
      if (isFiled(filing)) refuse(`This was submitted already. Ref: ${filing.reference}`);
      file(filing, reference || referenceOf(filing));
      return { reference: filing.reference ?? '' };
    }),
    on(calls.payslipFilingHistory, () => ({
      filings: byMonth(filings).filter(({ state }) => state !== 'pending'),
    })),
  ];
}

/** One line for each employee, whose last figures add up to the amount due. */
function returnOf({ type }: StoredFiling, run: StoredRun | undefined, employees: calls.Employee[]) {
  const AMOUNTS: Record<calls.FilingType, [string[], (one: StoredPayslip) => number[]]> = {
    paye: [['Taxable income', 'PAYE'], one => [one.taxable_income, one.paye_net]],
    nssf: [['Employee', 'Employer'], one => [one.nssf_employee, one.nssf_employer]],
    shif: [['SHIF'], one => [one.shif]],
    housing: [
      ['Employee', 'Employer'],
      one => [one.housing_levy_employee, one.housing_levy_employer],
    ],
  };
  const [heads, amounts] = AMOUNTS[type];
  return [
    ['KRA PIN', 'ID number', 'NSSF number', 'Name', 'Gross pay', ...heads],
    ...(run?.payslips ?? []).map(one => {
      const { kra_pin, id_number, nssf_number } = byId(employees, one.employee_id, 'employee');
      return [kra_pin, id_number, nssf_number, one.employee_name, one.gross, ...amounts(one)];
    }),
  ];
}

const yearOf = (runs: StoredRun[]) =>
  runs.length ? costOf(runs.flatMap(({ payslips }) => payslips)) : undefined;

function reports(records: Records): Handler[] {
  return [
    on(calls.payslipCostSummary, ({ year }) => {
      const runs = finalisedIn(records, year);
      return {
        periods: runs.map(({ month, payslips }) => ({ month, ...costOf(payslips) })),
        totals: yearOf(runs),
      };
    }),
    on(calls.payslipYtd, ({ year }) => {
      const runs = finalisedIn(records, year);
      return {
        months: runs.map(({ month, payslips }) => ({ month, ...costOf(payslips) })),
        ytd_totals: yearOf(runs),
      };
    }),
    on(calls.payslipEmployeeCost, () => {
      const payslips = finalisedIn(records).at(-1)?.payslips ?? [];
      return {
        employees: payslips.map(payslip => {
          const { nssf, housing, ...cost } = costOf([payslip]);
          return {
            name: payslip.employee_name,
            ...cost,
            nssf_total: nssf,
            housing_total: housing,
          };
        }),
        totals: costOf(payslips),
      };
    }),
  ];
}
