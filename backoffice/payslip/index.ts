/*
 * Answers the payroll calls of one practice business, from employees and monthly runs to returns
 * and reports. All groups of handlers work on the same records, so a change made through one shows
 * in the others at once. A month is first run as a draft, then finalised, which creates its
 * filings, and those are then submitted. Yearly reports and certificates count finalised months
 * alone.
 */
import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { money, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/payslip/calls';
import { byId, type Handler, nextId, on, type Practice, refuse } from '../practice';
import { payOf, RATES } from './pay';
import { pdf } from './pdf';
import { costOf, openRecords, type Records, type StoredFiling, totalsOf } from './records';

export const practice: Practice = {
  name: 'Baraka Millers',
  location: 'Nairobi',
  // Each call opens fresh records, so what was changed in an earlier set is not carried over.
  answers: (staff, profile) => {
    const records = openRecords(staff, profile.business_name ?? '');
    return [
      ...own(records),
      ...people(records),
      ...payroll(records),
      ...returns(records),
      ...reports(records),
    ];
  },
};

/**
 * The runs stand latest first and this returns them oldest first. The filter makes a new array, so
 * reverse leaves the order in the records alone. Without a year it takes every finalised run.
 */
const finalisedIn = ({ runs }: Records, year?: number) =>
  runs
    .filter(({ state, month }) => state === 'finalised' && (!year || month.startsWith(`${year}-`)))
    .reverse();

/** What everybody may ask, each about their own pay. */
function own(records: Records): Handler[] {
  const { staff, employees, runs, settings } = records;
  /** Of two with one name, the first on the staff list is the first employee. */
  const paidAs = (who: Person) => {
    const isNamesake = ({ name }: { name: string }) => name === who.name;
    // Employees are tied to staff by name, and by position among equal names: the second of two
    // namesakes has place 1 and gets slice(1, 2), the second employee. Somebody not on the staff
    // list has place -1, and slice(-1, 0) is empty. The comparison goes by id because run passes a
    // copy of the person.
    const place = staff.filter(isNamesake).findIndex(({ id }) => id === who.id);
    return employees.filter(isNamesake).slice(place, place + 1);
  };
  // The owner sees all employees, others only themselves. The handlers below search in this list,
  // so it is also what limits access.
  const seenBy = (who: Person) => (may('owner', who) ? employees : paidAs(who));
  /** A draft may still change: it is the owner's alone. */
  const payslipsFor = (who: Person, some = seenBy(who)) =>
    runs
      .filter(({ state }) => state === 'finalised' || may('owner', who))
      .flatMap(({ payslips }) => payslips)
      .filter(one => some.some(({ id }) => id === one.employee_id));
  return [
    on(calls.payslipEmployees, (_, who) => ({ employees: seenBy(who) })),
    on(calls.payslipMine, (_, who) => ({ payslips: payslipsFor(who, paidAs(who)) })),
    on(calls.payslipDetail, ({ payslip_id }, who) => ({
      payslip: byId(payslipsFor(who), payslip_id, 'payslip'),
    })),
    on(calls.payslipPdf, ({ payslip_id }, who) => {
      // Searches only what this person may see, so the id of a colleague's payslip is treated like
      // one that does not exist.
      const { employee_name, month, gross, net_pay } = byId(
        payslipsFor(who),
        payslip_id,
        'payslip',
      );
      return {
        filename: `Payslip ${employee_name} ${month}.pdf`,
        pdf_base64: pdf([
          settings.company_name,
          `Payslip for ${month}`,
          employee_name,
          `Gross pay: ${money(gross)}`,
          `Net pay: ${money(net_pay)}`,
        ]),
      };
    }),
    on(
      calls.payslipP9a,
      ({ employee_id, year }, who) => {
        const { name, kra_pin } = byId(seenBy(who), employee_id, 'employee');
        // Drafts are left out, even for the owner. The id may arrive as text, hence the conversion
        // to a number in the comparison.
        const monthly = finalisedIn(records, year)
          .flatMap(run => run.payslips)
          .filter(one => one.employee_id === Number(employee_id));
        const { total_nssf_employee, total_housing_employee } = totalsOf(monthly);
        // costOf adds the employer's share to nssf and housing, but the certificate shows what the
        // employee paid. The two fields after the spread replace those sums: for one month at a
        // gross of 45,000, nssf is 2,700 and not 5,400.
        const totals = {
          ...costOf(monthly),
          nssf: total_nssf_employee,
          housing: total_housing_employee,
        };
        // A year without finalised payslips gives no certificate, rather than one full of zeros.
        return {
          p9a_data: monthly.length
            ? { employee_name: name, year, kra_pin, monthly, totals }
            : undefined,
        };
      },
      'employee_id',
      'year',
    ),
  ];
}

/**
 * Changes are made in the shared objects themselves, so the next run picks them up. Payslips
 * already worked out keep their figures.
 */
function people({ employees, settings, structures }: Records): Handler[] {
  return [
    on(calls.payslipSettings, () => ({ settings })),
    on(calls.payslipSettingsUpdate, entry => Object.assign(settings, entry), 'company_name'),
    on(calls.payslipEmployee, ({ employee_id }) => ({
      employee: byId(employees, employee_id, 'employee'),
    })),
    on(
      calls.payslipEmployeeCreate,
      entry => {
        // The entry is spread first, so the caller cannot set the id, the active flag or the
        // deductions of a new employee.
        employees.push({
          ...entry,
          id: nextId(employees),
          active: true,
          voluntary_deductions: [],
        });
        return {};
      },
      'name',
      'gross_salary',
    ),
    on(calls.payslipEmployeeUpdate, ({ employee_id, ...entry }) =>
      Object.assign(byId(employees, employee_id, 'employee'), entry),
    ),
    on(calls.payslipStructures, () => ({ structures })),
    on(calls.payslipRates, () => ({ rates: RATES })),
  ];
}

function payroll({ runs, run, finalise }: Records): Handler[] {
  return [
    on(calls.payslipPreview, payOf),
    on(calls.payslipRun, ({ month }) => {
      // Running a month again replaces the payslips of its draft but keeps the run's id; a
      // finalised month is refused inside run.
      const { id, payslips } = run(month);
      return { run_id: id, month, totals: costOf(payslips), payslips };
    }),
    on(calls.payslipRunDetail, ({ run_id }) => {
      const { month, state, payslips } = byId(runs, run_id, 'payroll run');
      return { run: { month, state, ...totalsOf(payslips) }, payslips };
    }),
    on(calls.payslipRunFinalise, ({ run_id }) => {
      const draft = byId(runs, run_id, 'payroll run');
      // finalise does not check this itself: a second pass would add another set of filings for
      // the same month.
      if (draft.state === 'finalised')
        refuse(`The payroll for ${draft.month} is finalised already`);
      return { filings_created: finalise(draft) };
    }),
    on(calls.payslipRuns, () => ({
      runs: runs.map(({ payslips, ...one }) => ({ ...one, ...totalsOf(payslips) })),
    })),
    on(calls.payslipAll, () => ({ payslips: runs.flatMap(({ payslips }) => payslips) })),
  ];
}

/** What is due to the authorities, and the page that everything begins on. */
function returns({ employees, runs, filings, file }: Records): Handler[] {
  // Dates are compared as text, which works because the year comes first. On the due date itself a
  // filing is not yet overdue.
  const isOverdue = ({ filed_date, due_date }: StoredFiling) => !filed_date && due_date < today();
  return [
    on(calls.payslipDashboard, () => {
      // The latest run, draft or finalised; undefined while there is none, and then last_run is
      // undefined too.
      const [last] = runs;
      // The filter copies, so sorting by due date does not disturb the order of the stored
      // filings. The first one left is the most urgent and gives the only alert.
      const due = filings
        .filter(({ filed_date }) => !filed_date)
        .sort((a, b) => a.due_date.localeCompare(b.due_date));
      return {
        employee_count: employees.filter(({ active }) => active).length,
        last_run: last && { month: last.month, ...totalsOf(last.payslips) },
        next_due: due.map(one => ({ ...one, date: one.due_date, overdue: isOverdue(one) })),
        alerts: due
          .slice(0, 1)
          .map(({ due_date }) => ({ message: `Returns are due on ${due_date}` })),
      };
    }),
    on(calls.payslipFilings, () => ({
      filings: filings.map(one => ({ ...one, overdue: isOverdue(one) })),
    })),
    on(calls.payslipFilingGenerate, ({ filing_id }) => {
      const filing = byId(filings, filing_id, 'filing');
      // A submitted filing keeps its state, and the call still succeeds.
      if (!filing.filed_date) filing.state = 'generated';
      return {};
    }),
    on(calls.payslipFilingSubmit, ({ filing_id }) => {
      const filing = byId(filings, filing_id, 'filing');
      // file would overwrite the date of an earlier submission, so the check has to stand here.
      if (filing.filed_date) refuse(`This was submitted already. Ref: ${filing.reference}`);
      return file(filing);
    }),
    on(calls.payslipFilingHistory, () => ({
      filings: filings.filter(({ state }) => state !== 'pending'),
    })),
  ];
}

function reports(records: Records): Handler[] {
  /** The months of a year, and what they come to. */
  const costsIn = (year: number) => {
    const runs = finalisedIn(records, year);
    const months = runs.map(({ month, payslips }) => ({ month, ...costOf(payslips) }));
    // Totals are worked out from all payslips of the year together, and are undefined when no
    // month is finalised.
    return {
      months,
      totals: months.length ? costOf(runs.flatMap(({ payslips }) => payslips)) : undefined,
    };
  };
  return [
    on(calls.payslipCostSummary, ({ year }) => {
      const { months, totals } = costsIn(year);
      return { periods: months, totals };
    }),
    on(calls.payslipYtd, ({ year }) => {
      const { months, totals } = costsIn(year);
      return { months, ytd_totals: totals };
    }),
    on(calls.payslipEmployeeCost, () => {
      // finalisedIn ends with the latest month, so this takes the last finalised run. With none,
      // the list is empty and the totals are zero.
      const payslips = finalisedIn(records).at(-1)?.payslips ?? [];
      return {
        employees: payslips.map(payslip => {
          // Taken out of the rest to be passed on under other names. Both include the employer's
          // share: a gross of 24,000 gives an nssf_total of 2,880, twice 1,440.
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
